#pragma once

#include "online/connector/PlayerNetworkState.h"
#include "online/friends/items/ItemPlayerBase.h"

namespace engine {
class Button;
class Image;
class TextGraphic;
class Type;
}  // namespace engine

namespace Morvik {

class ColorGetter;

// The row of a friend: his name, a lamp for his state, and the button that invites him into the squad.
class ItemFriendBase : public ItemPlayerBase {
 public:
  Ref<engine::TextGraphic> textNickName;
  Ref<engine::Image> imageFriendState;
  Ref<engine::Button> buttonAddGroupFriend;
  Ref<ColorGetter> colorOffline, colorOnline, colorBusy, colorInGroup;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void UpdateData() override;
  // The lamp, and the state in words.
  void ShowState(PlayerNetworkState state, engine::TextGraphic* text);
  // Of the local player.
  static bool IsLeader();
  static bool HasRoom();
};

}  // namespace Morvik
