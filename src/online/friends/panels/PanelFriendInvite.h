#pragma once

#include "online/friends/FriendsActionType.h"
#include "online/friends/panels/FriendsPanelBase.h"

namespace engine {
class Button;
class TextGraphic;
class Type;
}  // namespace engine

namespace Morvik {

// A card with the name of the member whose slot was tapped.
class PanelFriendInvite : public FriendsPanelBase {
 public:
  Ref<engine::TextGraphic> textFriendName;
  Ref<engine::Button> buttonClose;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void OnAction(FriendsActionType action, const Params& parameters) override;
};

}  // namespace Morvik
