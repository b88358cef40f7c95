/*
 * Runs one tab of a leaderboard window. A ShowTab message opens the panel whose tabID it names and
 * closes the others, with animations where there are any. While the panel is enabled it listens to
 * its leaderboard and redraws the member rows at each change; rewards are redrawn on enabling,
 * showing and refreshing. Rows are kept in two vectors and reused by index, with the surplus
 * hidden. A countdown routine, held in timer_, runs from the time the tab is shown.
 */
#include "online/leaderboards/views/PanelTop.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/routines/ICoroutines.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "core/services/StaticType.h"
#include "data/references/IReference.h"
#include "economy/rewards/ReferenceRewardPlace.h"
#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/ScrollView.h"
#include "online/backend/IServer.h"
#include "online/leaderboards/DataMember.h"
#include "online/leaderboards/DataTop.h"
#include "online/leaderboards/views/ItemTopEvent.h"
#include "ui/displays/ImageColorSwitcher.h"
#include "ui/lists/ListItem.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

namespace {

// Shows the row at an index, which is made first if there is none.
template <class Row>
void ShowRow(std::vector<Ref<Row>>& rows, int32_t index, UIItemType type, engine::Transform* parent,
             const Params& parameters) {
  // New slots are empty, which sends them to the creation branch below.
  if (index >= std::ssize(rows)) rows.resize(index + 1);
  if (rows[index]) {
    rows[index]->Initialize(parameters);
  } else {
    rows[index] = ExtensionMethods::Create<Row>(type, parent, parameters);
  }
  // A reused row may have been hidden by HideFrom when the list was shorter.
  ExtensionMethods::SafeSetGOstate(rows[index], true);
}

// Surplus rows are hidden, not destroyed, so that a longer list can use them again: with 5 rows
// and index 3, rows 3 and 4 go dark and the vector keeps its 5. Empty slots are dropped
// afterwards.
template <class Row>
void HideFrom(std::vector<Ref<Row>>& rows, size_t index) {
  for (; index < rows.size(); index++) ExtensionMethods::SafeSetGOstate(rows[index], false);
  std::erase_if(rows, [](Row* row) { return !row; });
}

}  // namespace

void PanelTop::WhenCreated() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  UTExtensions::SafeSetPress(buttonRefreshList, this, &PanelTop::Refresh);
  // Closing has to leave the object active until its animation ends, so the deactivation waits for
  // this event.
  UTExtensions::SafeSetComplete(viewPanel, this, [this](UTView*, UIAnimationEvent event) {
    if (event == UIAnimationEvent::Close) object->SetActive(false);
  });
}

void PanelTop::WhenEnabled() {
  UpdateRewardItems();
  UpdateItems();
  // Subscribed only while enabled; WhenDisabled removes it. Changes missed in between are made up
  // for by the two updates above.
  if (Top()) Top()->OnChangedItem.Add(this, &PanelTop::UpdateItems);
}

void PanelTop::WhenDisabled() {
  if (Top()) Top()->OnChangedItem.Remove(this, &PanelTop::UpdateItems);
  UTExtensions::SafeAnimate(viewPanel, UIAnimationEvent::Actuate);
  // Hides all reward rows; UpdateRewardItems shows the needed ones at the next enabling.
  HideFrom(rewardRows_, 0);
}

// Null if no leaderboard is set, so callers check it before use.
DataTop* PanelTop::Top() { return topInfo.IsEmpty() ? nullptr : topInfo.GetData<DataTop>(); }

void PanelTop::Reaction(Message message, const Params& parameters) {
  // Each panel gets the message, and the ones with another tabID take it as an order to close.
  if (message == Message::ShowTab) Show(parameters.Get<std::string>() == tabID);
}

void PanelTop::Show(bool state) {
  // Stopped for both states: a hidden tab needs no countdown, and showing a tab twice must not
  // leave two running.
  timer_.Stop();
  if (state) {
    TeamState::Paint(colorSwitches, teamStates, topTeam);
    if (viewPanel) {
      viewPanel->KillAnimations();  // the end of a closing would hide it again
      UpdateItems();
      UpdateRewardItems();
    }
    object->SetActive(true);
    // Not on this object: the tab may be chosen before its window has opened.
    if (Top()) Coroutines()->StartStaticCoroutine(this, CountDown(), &timer_);
  }
  // If no animation was started, the object is switched at once. Otherwise a closing panel stays
  // active until the handler from WhenCreated turns it off.
  if (!UTExtensions::SafeAnimate(viewPanel, state ? UIAnimationEvent::Open : UIAnimationEvent::Close))
    object->SetActive(state);
}

// Redraws at once from the data at hand and then asks the server, if there is one. Later changes
// to the leaderboard reach the rows through OnChangedItem.
void PanelTop::Refresh() {
  UTExtensions::SafeKillAnimations(viewButton);
  UTExtensions::SafeAnimate(viewButton, UIAnimationEvent::Click);
  UpdateItems();
  UpdateRewardItems();
  if (IServer* server = OptionalServices::Server()) server->GetTops();
}

// Needs a leaderboard, which Show checks before it starts this. The time left is read afresh at
// every pass, so delays between passes do not add up. The loop also ends if the text is gone, and
// the timer's place is then hidden.
Routine PanelTop::CountDown() {
  ExtensionMethods::SafeSetGOstate(timerPlace, true);
  while (textTimeLeft && Top()->Left() > 0) {
    textTimeLeft->SetText(ExtensionMethods::ToTimeFull(Top()->Left()));
    co_await Seconds(1);
  }
  ExtensionMethods::SafeSetGOstate(timerPlace, false);
}

void PanelTop::UpdateItems() {
  if (!Top()) return;
  if (itemOwnPlayer) {
    // Has to come before UpdateData, which hides the row again if the player is not among the
    // members.
    itemOwnPlayer->object->SetActive(true);
    itemOwnPlayer->UpdateData(Top()->Members()->Me(), topTeam, 0);
  }
  // If no member is the player, own stays 0 and the list scrolls to its top.
  int32_t count = 0, own = 0;
  for (DataMember* member : Top()->Members()->ItemsOf<DataMember>()) {
    const int32_t index = count++;
    ShowRow(memberRows_, index, UIItemType::ItemTopEvent, itemsMembersPlace, {member, topTeam, index});
    // Keeps the order on screen equal to the order of the members, for new and reused rows alike.
    if (memberRows_[index]) memberRows_[index]->transform->SetSiblingIndex(index);
    if (member->IsMe) own = index;
  }
  // 1 is the top and 0 the bottom. With 11 members and the player at index 5 this gives 1 - 5/10 =
  // 0.5; the last index, 10, gives 0. The lower bound of 1 avoids a division by zero for lists of
  // one or no member.
  if (scroll)
    scroll->SetVerticalPosition(1 - static_cast<float>(own) / static_cast<float>(std::max(count - 1, 1)));
  HideFrom(memberRows_, count);
  ExtensionMethods::SafeSetGOstate(noRateItemsPlace, count == 0);
}

void PanelTop::UpdateRewardItems() {
  ReferenceRewardsPlace* table = Top() && Top()->Reference() ? Top()->Reference()->Rewards() : nullptr;
  // Without a table the reward rows stay as they are.
  if (!table) return;
  int32_t index = 0;
  for (IReference* reward : table->ItemsSorted()) {
    ShowRow(rewardRows_, index, UIItemType::ItemRewardPlace, itemsRewardsPlace, {reward, index});
    index++;
  }
  HideFrom(rewardRows_, index);
}

void PanelTop::Describe(engine::Type& type) {
  type.Field("tabID", &PanelTop::tabID);
  type.Field("topTeam", &PanelTop::topTeam);
  type.Field("topInfo", &PanelTop::topInfo);
  type.Field("itemsMembersPlace", &PanelTop::itemsMembersPlace);
  type.Field("itemsRewardsPlace", &PanelTop::itemsRewardsPlace);
  type.Field("textTimeLeft", &PanelTop::textTimeLeft);
  type.Field("timerPlace", &PanelTop::timerPlace);
  type.Field("itemOwnPlayer", &PanelTop::itemOwnPlayer);
  type.Field("noRateItemsPlace", &PanelTop::noRateItemsPlace);
  type.Field("scroll", &PanelTop::scroll);
  type.Field("buttonRefreshList", &PanelTop::buttonRefreshList);
  type.Field("colorSwitches", &PanelTop::colorSwitches);
  type.Field("teamStates", &PanelTop::teamStates);
  type.Field("viewButton", &PanelTop::viewButton);
  type.Field("viewPanel", &PanelTop::viewPanel);
}
ENGINE_TYPE(PanelTop)

}  // namespace Morvik
