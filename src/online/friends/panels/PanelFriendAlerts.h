#pragma once

#include "online/friends/FriendsActionType.h"
#include "online/friends/panels/FriendsPanelBase.h"

namespace engine {
class Button;
class TextGraphic;
class Type;
}  // namespace engine

namespace Morvik {

// Shows the text of an Alert action.
class PanelFriendAlerts : public FriendsPanelBase {
 public:
  Ref<engine::TextGraphic> textFriendAlert;
  Ref<engine::Button> buttonClose;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void OnAction(FriendsActionType action, const Params& parameters) override;
};

}  // namespace Morvik
