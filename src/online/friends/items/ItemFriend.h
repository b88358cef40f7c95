#pragma once

#include <string>

#include "online/connector/PlayerNetworkState.h"
#include "online/friends/items/ItemFriendBase.h"

namespace engine {
class Button;
class Image;
class Sprite;
class TextGraphic;
class Type;
}  // namespace engine

namespace Morvik {

class IPlayer;
class StatesContainers;

// A row of the window of friends. It takes the friend and the window's StatesContainers, and moves to the
// container of his state.
class ItemFriend : public ItemFriendBase {
 public:
  Ref<engine::Image> imageFriendIcon, imageBG;
  Ref<engine::Sprite> defaultIcon, spriteBGOdd, spriteBGEven;
  Ref<engine::TextGraphic> textLevel, textState, textAdditionalMessage;
  std::string stringFriendRequestSended = "message_sended";
  Ref<engine::Button> buttonDeleteFriend;

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemFriend; }
  using ItemFriendBase::UpdateItem;
  void UpdateItem(IPlayer* player, StatesContainers* containers);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenEnabled() override;
  void WhenDisabled() override;
  void UpdateData() override;
  void UpdateNetworkState(PlayerNetworkState state) override;
  void UpdateGroup() override;

 private:
  void UpdateContainer();

  Ref<StatesContainers> containers_;
};

}  // namespace Morvik
