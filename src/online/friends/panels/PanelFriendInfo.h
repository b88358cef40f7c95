#pragma once

#include "online/friends/FriendsActionType.h"
#include "online/friends/panels/FriendsPanelBase.h"

namespace engine {
class Button;
class Image;
class Sprite;
class TextGraphic;
class Type;
}  // namespace engine

namespace Morvik {

class IPlayer;

// The card of a member of the squad, beside his slot.
class PanelFriendInfo : public FriendsPanelBase {
 public:
  Ref<engine::Image> imageFriendState;
  Ref<engine::TextGraphic> textFriendName;
  Ref<engine::Button> buttonAddFriend;
  Ref<engine::Button> buttonClose;  // the leader removes him from the squad
  Ref<engine::Sprite> spriteAcceptedState, spriteSendedState;

  void Show(bool state) override;
  // It is open, and he has left the squad meanwhile.
  bool IsOutdated() const;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void OnAction(FriendsActionType action, const Params& parameters) override;

 private:
  void Publish(FriendsActionType action);

  Ref<IPlayer> friend_;
};

}  // namespace Morvik
