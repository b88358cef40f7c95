/*
 * Keeps two sets of rows, for friends and for invites, in step with the maps of the local player.
 * AfterShow fills them and, the first time, subscribes UpdateList to the player's updates, so
 * later changes take the same path while the window is on screen. Each pass matches rows to
 * entries by key, then switches the captions and buttons that depend on an empty list. It also
 * watches Master() and requests the base page when that turns from true to false.
 */
#include "projects/skelvane/screens/people/WindowFriends.h"

#include <utility>
#include <vector>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/values/DataString.h"
#include "engine/device/Device.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "online/friends/Friends.h"
#include "online/friends/IInvite.h"
#include "online/friends/items/ItemFriend.h"
#include "online/friends/items/ItemFriendInvite.h"
#include "online/friends/panels/PanelFriendRequest.h"
#include "online/players/IPlayer.h"
#include "online/players/StatesContainers.h"
#include "ui/lists/IUIItem.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"
#include "ui/windows/TabNavigator.h"

namespace Morvik {

namespace {

// Works in two passes: the first drops rows that are null or whose key has left entries, the
// second makes rows for the keys that have none. With rows a and b and entries b and c, a is
// destroyed, b is kept untouched and c is made. A kept row is not told about a new entry under its
// old key.
template <class Entry, class MakeRow>
void MatchRows(engine::Map<std::string, Ref<IUIItem>>& rows,
               const engine::Map<std::string, Ref<Entry>>& entries, MakeRow makeRow) {
  // The keys are gathered first so that the map is not changed while it is being iterated.
  std::vector<std::string> gone;
  for (const auto& [key, row] : rows) {
    if (!row || !entries.contains(key)) gone.push_back(key);
  }
  for (const std::string& key : gone) {
    if (rows[key]) rows[key]->DestroySelf();
    rows.erase(key);
  }
  for (const auto& [key, entry] : entries) {
    if (!rows.contains(key)) rows.set(key, makeRow(entry));
  }
}

}  // namespace

void WindowFriends::WhenStarted() {
  Window::WhenStarted();
  UTExtensions::SafeSetPress(buttonAddFriend, this, &WindowFriends::OnAddFriendClick);
  UTExtensions::SafeSetPress(buttonAddFriend2, this, &WindowFriends::OnAddFriendClick);
  UTExtensions::SafeSetPress(buttonCopyID, this, &WindowFriends::OnCopyIDToBuffer);
  UTExtensions::SafeSetComplete(copiedView, this, &WindowFriends::OnViewComplete);
  UTExtensions::SafeAnimate(copiedView, UIAnimationEvent::Close);
  if (tabs) tabs->Init(UI());
}

void WindowFriends::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  if (message != Message::TranslateAll) return;
  // The keys stay in the map here; MatchRows removes and refills those whose row tests as null.
  for (auto [id, row] : itemsFriends_) {
    if (row) row->DestroySelf();  // made anew when next shown
  }
}

void WindowFriends::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  if (panelRemoveRequest) panelRemoveRequest->Show(false);
  IPlayer* me = Friends::Me();
  // Without a local player there is nothing to list, so the window closes before it draws or
  // subscribes.
  if (!me) return Close();
  // Set before UpdateList, so that a player who is already a guest when the window opens is not
  // sent to the base page. Only a change while the window is shown does that.
  isGuest_ = !me->Master();
  UpdateList();
  if (const auto* id = userIDString.GetData<DataString>()) ExtensionMethods::SafeSetText(textID, id->Value());
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate);
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Open);
  // The exchange returns the old flag, so the handler is added once and not at each showing.
  // AfterHide leaves it in place, and UpdateList returns early while the window is off the screen.
  if (!std::exchange(hasSubscription_, true)) me->OnUpdateUI().Add(this, &WindowFriends::UpdateList);
}

void WindowFriends::AfterHide(const Params& parameters) {
  Window::AfterHide(parameters);
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Close);
}

// Called by AfterShow and by the player's updates; the float is ignored. When isGuest_ is false
// and Master() has just become false, the exchange returns false and leaves isGuest_ true, so the
// page is requested. The next call gets true from the exchange and requests nothing.
void WindowFriends::UpdateList(float) {
  IPlayer* me = Friends::Me();
  if (!onScreen || !me) return;
  UpdateFriendList(me);
  UpdateInviteList(me);
  // Whoever accepts an invite here meets his squad in the camp.
  if (!std::exchange(isGuest_, !me->Master()) && isGuest_)
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Base});
}

void WindowFriends::UpdateFriendList(IPlayer* me) {
  MatchRows(itemsFriends_, me->Friends(), [&](IPlayer* player) {
    return ExtensionMethods::Create<ItemFriend>(UIItemType::ItemFriend, containers->defaultContainer,
                                                {player, containers.Get()});
  });
  // After MatchRows the rows have the same keys as the player's friends, so an empty row map means
  // an empty friend list.
  ExtensionMethods::SafeSetGOstate(noFriendsCaption, itemsFriends_.empty());
  ExtensionMethods::SafeSetGOstate(buttonAddFriend, !itemsFriends_.empty());
}

void WindowFriends::UpdateInviteList(IPlayer* me) {
  MatchRows(itemsInvites_, me->Invites(), [&](IInvite* invite) {
    return ExtensionMethods::Create<ItemFriendInvite>(UIItemType::ItemFriendInvite, itemsInvitesPlace,
                                                      {invite});
  });
  ExtensionMethods::SafeSetGOstate(noInvitesCaption, itemsInvites_.empty());
  ExtensionMethods::SafeSetGOstate(invitesWarningPlace, !itemsInvites_.empty());
}

void WindowFriends::OnAddFriendClick() {
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::FriendsAdd, FirstPage()});
}

void WindowFriends::OnCopyIDToBuffer() {
  const auto* id = userIDString.GetData<DataString>();
  // The stored id is preferred; without it the text on screen is copied, and without a text field
  // an empty string.
  engine::Client::Current().Of<engine::Device>().SetClipboard(id       ? id->Value()
                                                              : textID ? textID->Text()
                                                                       : "");
  UTExtensions::SafeAnimate(copiedView, UIAnimationEvent::Click);
}

void WindowFriends::OnViewComplete(UTView* completed, UIAnimationEvent event) {
  // Only the end of Click leads on to Actuate, so the end of Actuate does not start it again.
  if (event == UIAnimationEvent::Click) completed->PlayAnimation(UIAnimationEvent::Actuate);
}

void WindowFriends::Describe(engine::Type& type) {
  type.Field("containers", &WindowFriends::containers);
  type.Field("tabs", &WindowFriends::tabs);
  type.Field("itemsInvitesPlace", &WindowFriends::itemsInvitesPlace);
  type.Field("noInvitesCaption", &WindowFriends::noInvitesCaption);
  type.Field("noFriendsCaption", &WindowFriends::noFriendsCaption);
  type.Field("invitesWarningPlace", &WindowFriends::invitesWarningPlace);
  type.Field("buttonAddFriend", &WindowFriends::buttonAddFriend);
  type.Field("buttonAddFriend2", &WindowFriends::buttonAddFriend2);
  type.Field("textID", &WindowFriends::textID);
  type.Field("buttonCopyID", &WindowFriends::buttonCopyID);
  type.Field("copiedView", &WindowFriends::copiedView);
  type.Field("panelRemoveRequest", &WindowFriends::panelRemoveRequest);
  type.Field("view", &WindowFriends::view);
  type.Field("userIDString", &WindowFriends::userIDString);
}
ENGINE_TYPE(WindowFriends)

}  // namespace Morvik
