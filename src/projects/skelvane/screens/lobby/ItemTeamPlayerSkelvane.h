#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
class Image;
class Rectangle;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class ColorGetter;
class IPlayer;
class PlayerSkelvane;
class SoundGetter;

// One place of the lobby: a silhouette while it waits, then the player who has taken it.
class ItemTeamPlayerSkelvane : public ListItem {
 public:
  Ref<engine::Image> playerIcon;
  Ref<engine::Rectangle> waitingProcessor;  // shown while it is empty
  Ref<engine::Rectangle> nickNamePlace;     // shown while it is filled
  Ref<engine::Rectangle> loadingPlace;      // shown once it has been empty
  Ref<engine::TextGraphic> unitNameText, nicknameText, levelText;
  Ref<ColorGetter> colorTextCommon, colorTextInGroup;  // of the character's name
  std::string levelKey = "label_level";                // its text has a gap for the level
  std::vector<std::string> darkIcons;                  // silhouettes in UI/Icons/Units/
  Ref<UTView> viewMain;
  Ref<SoundGetter> maniac;                // played when a hunter has been revealed
  Ref<SoundGetter> soundPlayerConnected;  // played when a survivor joins
  bool selfDestroyable = true;            // else DestroySelf only empties it
  Ref<engine::Button> buttonAddFriend, buttonAddToGroup;
  Ref<engine::Image> playerNameBG;
  Ref<ColorGetter> colorInGroup, colorOutGroup;  // of that background

  void Initialize(const Params& parameters) override;
  void DestroySelf() override;
  UIItemType ItemType() override { return UIItemType::ItemTeamPlayer; }
  int32_t ID() override { return InstanceId(); }

  bool Filled() const { return player_ != nullptr; }
  // No player leaves it empty.
  void UpdateData(PlayerSkelvane* player, IPlayer* ourPlayer);
  // Begins to wait anew, with another silhouette.
  void Actuate();
  // Empties it, and does the same.
  void Deactivate();

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;
  void WhenDestroyed() override;

 private:
  void ShowSilhouette();
  void ShowPlayer();
  void RevealCharacter();
  void UpdatePlayerFriendStates();
  void OnAddFriend();
  void OnAddToGroup();
  void OnViewAnimationComplete(UTView* source, UIAnimationEvent event);

  Ref<PlayerSkelvane> player_;
  Link<IPlayer> myPlayer_;
};

}  // namespace Morvik
