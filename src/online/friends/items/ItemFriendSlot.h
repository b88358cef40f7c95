#pragma once

#include "online/connector/PlayerNetworkState.h"
#include "online/friends/items/ItemPlayerBase.h"

namespace engine {
class Button;
class Image;
class Rectangle;
class Sprite;
class Type;
}  // namespace engine

namespace Morvik {

class ColorGetter;
class IPlayer;

// A place in the squad bar, empty or with a member. It takes its index, and may take a player.
class ItemFriendSlot : public ItemPlayerBase {
 public:
  Ref<engine::Image> imageFriendIcon, imageBG, imageSelectedBG, imageGameReadyStatus, imageReadyIcon;
  Ref<engine::Sprite> spriteReady, spriteMaster;
  Ref<engine::Rectangle> readyStatusPlace;
  Ref<engine::Button> buttonInfo;
  Ref<engine::Sprite> spriteUnselected, spriteNoneCharacter;
  Ref<ColorGetter> colorUnselected, colorManiac, colorSurvivor;

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemFriendSlot; }
  void UpdateItem(IPlayer* player) override;
  // Takes the empty look.
  void Actuate();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenEnabled() override;
  void UpdateData() override;
  void UpdateNetworkState(PlayerNetworkState) override;
  void DestroyFriend() override { UpdateItem(nullptr); }

 private:
  void OnInfoClick();
};

}  // namespace Morvik
