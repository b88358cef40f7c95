/*
 * Runs the squad bar and the two pop-ups that belong to it. Page and panel messages decide through
 * ShowOver whether the bar is seen. Showing it, like an update of the local player, leads to
 * UpdateFriendList, which first fits the number of slots to the squad and then deals the other
 * members out to them. An active missClickArea stands for an open pop-up; the area itself, Escape
 * and hiding the bar all lead to DeactivatePanels, which closes both pop-ups and the area
 * together.
 */
#include "online/friends/panels/PanelFriends.h"

#include <algorithm>
#include <cstdint>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/records/DataCollection.h"
#include "data/references/ReferenceType.h"
#include "engine/device/Input.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "online/friends/Friends.h"
#include "online/friends/items/ItemFriendSlot.h"
#include "online/friends/panels/PanelFriendInfo.h"
#include "online/friends/panels/PanelFriendList.h"
#include "online/players/IPlayer.h"
#include "online/players/IPlayersGroup.h"
#include "ui/pages/IUI.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"
#include "ui/windows/EscapeKey.h"

namespace Morvik {

void PanelFriends::WhenCreated() {
  UTExtensions::SafeSetComplete(missClickArea, this, &PanelFriends::DeactivatePanels);
  UTExtensions::SafeSetPress(buttonLeaveGroup, this,
                             [] { Friends::Publish({FriendsActionType::GroupLeave}); });
  FriendsPanelBase::WhenCreated();
}

void PanelFriends::WhenStarted() {
  if (!Friends::Me()) return;
  if (auto* units = ExtensionsBase::GetDatas<DataCollection>(ReferenceType::Units))
    units->OnChangedCollection.Add(this, &PanelFriends::UpdateMyItem);
  Friends::Me()->OnUpdateUI().Add(this, &PanelFriends::OnGroupUpdate);
  // A page set before this panel subscribed sends it no message, so the current one is checked
  // here.
  if (std::ranges::count(PagesList(), UI()->CurrentPage()) > 0) Show(true);
}

// Escape closes the pop-up, and not the page below it.
void PanelFriends::EachFrame() {
  if (!missClickArea || !missClickArea->object->IsActive()) return;
  EscapeKey::Cover();
  if (engine::Client::Current().Of<engine::Input>().WasReleased(engine::Key::Escape)) DeactivatePanels();
}

void PanelFriends::WhenDisabled() { UTExtensions::SafeAnimate(viewPanel, UIAnimationEvent::Actuate); }

void PanelFriends::Reaction(Message message, const Params& parameters) {
  if (message == Message::SetPage) ShowOver(parameters.Get<Page>());
  if (message == Message::ShowPanel) Hide();
  // The page is asked again instead of just showing the bar, which must not return on a page
  // outside pagesOnListShow.
  if (message == Message::PanelHidden) ShowOver(UI()->CurrentPage());
  // The base turns a FriendsAction into OnAction, so without this call missClickArea would not
  // come on.
  FriendsPanelBase::Reaction(message, parameters);
}

void PanelFriends::OnAction(FriendsActionType action, const Params&) {
  // The pop-ups open through their own OnAction; only the area behind them is switched on here.
  if (action == FriendsActionType::ShowInfo || action == FriendsActionType::ShowList)
    ExtensionMethods::SafeSetGOstate(missClickArea, true);
}

void PanelFriends::ShowOver(Page page) { Show(std::ranges::count(PagesList(), page) > 0); }

void PanelFriends::Show(bool state) {
  UTExtensions::SafeKillAnimations(viewPanel);
  // Without a local player the bar cannot be shown, but it can still be hidden.
  if (state && !Friends::Me()) return;
  if (state) {
    UpdateFriendList();
  } else {
    DeactivatePanels();
  }
  // With a view, hiding leaves the object on so that the closing can play, and the base's
  // completion handler switches it off at the end.
  if (state || !viewPanel) object->SetActive(state);
  UTExtensions::SafeAnimate(viewPanel, state ? UIAnimationEvent::Open : UIAnimationEvent::Close);
  ExtensionMethods::SafeSetAlpha(canvasAlpha, state ? 1 : 0);
}

void PanelFriends::DeactivatePanels() {
  if (panelFriendAdd) panelFriendAdd->Show(false);
  if (panelFriendInfo) panelFriendInfo->Show(false);
  ExtensionMethods::SafeSetGOstate(missClickArea, false);
}

void PanelFriends::UpdateFriendList() {
  IPlayersGroup* squad = Friends::Squad();
  if (!squad) return;
  // Comes before the members are dealt out, because the resize below relies on the final number of
  // slots.
  UpdateItems();
  std::vector<IPlayer*> others;
  for (const auto& [id, player] : squad->Players()) {
    // The local player is left out, as he has ourPlayerSlot.
    if (player && !player->IsMine()) others.push_back(player);
  }
  // Pads with null or cuts off, so that every slot gets a value. With three slots and two others
  // the list becomes A, B, null, and the third slot is told that it has no player.
  others.resize(friendSlotsItems_.size());
  for (size_t i = 0; i < others.size(); i++) {
    if (friendSlotsItems_[i]) friendSlotsItems_[i]->UpdateItem(others[i]);
  }
  ExtensionMethods::SafeSetGOstate(buttonLeaveGroup, !squad->Players().empty());
  // The refresh may come from the very change that took the shown member out of the squad.
  if (panelFriendInfo && panelFriendInfo->IsOutdated()) DeactivatePanels();
}

void PanelFriends::UpdateItems() {
  // The player's own slot needs no squad, so it is updated before the check.
  UpdateMyItem();
  if (!Friends::Squad()) return;
  // One place is the player's own: a squad of 4 gives 3 slots, and a maximum of 0 gives 0 instead
  // of -1.
  const int32_t count = std::max(Friends::Squad()->MaxPlayers() - 1, 0);
  // Only missing slots are made, each with its index: growing from 1 to 3 adds 1 and 2.
  for (auto index = static_cast<int32_t>(friendSlotsItems_.size()); index < count; index++)
    friendSlotsItems_.push_back(
        ExtensionMethods::Create<ItemFriendSlot>(UIItemType::ItemFriendSlot, itemsFriendsPlace, {index}));
  // Surplus slots go from the end, so the rest keep the indices 0 to count - 1. Each is destroyed
  // before its handle is dropped.
  for (; std::ssize(friendSlotsItems_) > count; friendSlotsItems_.pop_back()) {
    if (friendSlotsItems_.back()) friendSlotsItems_.back()->DestroySelf();
  }
}

void PanelFriends::UpdateMyItem() {
  if (ourPlayerSlot) ourPlayerSlot->UpdateItem(Friends::Me());
}

void PanelFriends::Describe(engine::Type& type) {
  type.Field("pagesOnListShow", &PanelFriends::pagesOnListShow);
  type.Field("ourPlayerSlot", &PanelFriends::ourPlayerSlot);
  type.Field("itemsFriendsPlace", &PanelFriends::itemsFriendsPlace);
  type.Field("buttonLeaveGroup", &PanelFriends::buttonLeaveGroup);
  type.Field("missClickArea", &PanelFriends::missClickArea);
  type.Field("panelFriendAdd", &PanelFriends::panelFriendAdd);
  type.Field("panelFriendInfo", &PanelFriends::panelFriendInfo);
  type.Field("canvasAlpha", &PanelFriends::canvasAlpha);
  type.Method("DeactivatePanels", &PanelFriends::DeactivatePanels);
}
ENGINE_TYPE(PanelFriends)

}  // namespace Morvik
