#pragma once

#include <string>

#include "data/references/ReferenceGetter.h"
#include "engine/objects/Map.h"
#include "ui/views/UTView.h"
#include "ui/windows/Window.h"

namespace engine {
class Button;
class Rectangle;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class IPlayer;
class IUIItem;
class PanelFriendRemoveRequest;
class StatesContainers;
class TabNavigator;

// The player's friends and open invites, and his own id. Rows are only created for new entries, and after a
// change of the language, and destroyed for those that are gone.
class WindowFriends : public Window {
 public:
  Ref<StatesContainers> containers;  // for the rows of the friends
  Ref<TabNavigator> tabs;
  Ref<engine::Rectangle> itemsInvitesPlace;
  Ref<engine::Rectangle> noInvitesCaption, noFriendsCaption, invitesWarningPlace;
  Ref<engine::Button> buttonAddFriend;  // shown only while there are friends
  Ref<engine::Button> buttonAddFriend2;
  Ref<engine::TextGraphic> textID;
  Ref<engine::Button> buttonCopyID;
  Ref<UTView> copiedView;  // plays Click when the id has been copied
  Ref<PanelFriendRemoveRequest> panelRemoveRequest;
  Ref<UTView> view;
  ReferenceGetter userIDString;

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;

 private:
  using Rows = engine::Map<std::string, Ref<IUIItem>>;

  void UpdateList(float = 0);
  void UpdateFriendList(IPlayer* me);
  void UpdateInviteList(IPlayer* me);
  void OnAddFriendClick();
  void OnCopyIDToBuffer();
  void OnViewComplete(UTView* completed, UIAnimationEvent event);

  Rows itemsFriends_, itemsInvites_;  // by the keys of the player's maps
  bool hasSubscription_ = false;
  bool isGuest_ = false;  // in the squad of somebody else
};

}  // namespace Morvik
