/*
 * Keeps the lobby's slots in step with the team sizes and seats those who join. AfterShow takes
 * the sizes from its request, empties the slots and starts the online counts; after that,
 * Connected and Timer messages drive the display. Slots are looked up through UpdateSurvivorItems
 * and UpdateKillerItems, which first make up what is missing, so a lookup can create items.
 * Whether a place is taken is known by the item itself, and the header's number is counted from
 * there. Leaving by the button or through Close ends in ResetItems.
 */
#include "projects/skelvane/screens/lobby/WindowConnectionSkelvane.h"

#include <algorithm>

#include "core/helpers/DecimalMark.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/references/ReferenceType.h"
#include "engine/maths/Vector3.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "online/connector/IConnector.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/data/characters/DataUnitsSkelvane.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/match/PlayerSkelvane.h"
#include "projects/skelvane/screens/hud/MatchScreens.h"
#include "projects/skelvane/screens/lobby/ItemTeamPlayerSkelvane.h"
#include "screens/start/UserSteps.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"
#include "ui/pages/Page.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"
#include "ui/windows/PanelType.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

void WindowConnectionSkelvane::WhenStarted() {
  WindowSkelvane::WhenStarted();
  UTExtensions::SafeSetComplete(returnButton, this, &WindowConnectionSkelvane::OnReturnClick);
  // Makes the slots for the default team sizes; AfterShow fits them to the sizes of the request.
  InitSlots();
  UTExtensions::SafeSetComplete(viewKiller1, this, [this](UTView*, UIAnimationEvent event) {
    if (event == UIAnimationEvent::Open) viewMain->PlayAnimation(UIAnimationEvent::Custom1);
  });
}

void WindowConnectionSkelvane::Reaction(Message message, const Params& parameters) {
  WindowSkelvane::Reaction(message, parameters);
  if (message == Message::Connected) OnConnected(parameters.Get<PlayerSkelvane>());
  if (message != Message::Timer) return;
  const auto seconds = parameters.Get<float>();
  ExtensionMethods::SafeSetText(
      timerText, DecimalMark::In(engine::ToText(ExtensionMethods::Round(std::max(0.f, seconds), 1))));
  // Tests the time as it came, not the clamped one in the text, so zero and below both hide the
  // place.
  ExtensionMethods::SafeSetGOstate(timerPlace, seconds > 0);  // it runs on when all have come
}

void WindowConnectionSkelvane::AfterShow(const Params& parameters) {
  // Whatever still plays from an earlier showing is finished first. Disable then holds until the
  // header and the emptied slots are ready, and Enable follows. `viewMain` is used unchecked, so
  // it must be set.
  viewMain->CompleteAnimations();
  viewMain->PlayAnimation(UIAnimationEvent::Disable);
  WindowSkelvane::AfterShow(parameters);
  // A squad's match begins when its last member is ready, whatever the others have open.
  ExtensionsBase::Reaction(StaticType::UI, Message::ShowPanel, {PanelType::None});
  // The routine has no end of its own, so without this a second showing could leave two of them
  // writing the same labels.
  onlineCounts_.Stop();
  Start(ShowOnlineCounts(), &onlineCounts_);
  ExtensionMethods::SafeSetGOstate(returnButton, true);

  const int64_t first = MatchScreens::WholeNumber(parameters),
                second = MatchScreens::WholeNumber(parameters, 1);
  // The larger number is taken for the survivors, so requests of 1 and 4 or of 4 and 1 both give
  // four survivors and one hunter. Unless both are positive, the sizes stay as they were.
  if (std::min(first, second) > 0) {
    maxServivoursCount = static_cast<int32_t>(std::max(first, second));
    maxKillersCount = static_cast<int32_t>(std::min(first, second));
  }
  UpdateHeader(0);
  // Must follow the new sizes, since they decide how many slots are made and which are surplus.
  InitSlots();
  viewMain->PlayAnimation(UIAnimationEvent::Enable);
  // The time stays blank and hidden until a Timer message brings a positive one.
  ExtensionMethods::SafeSetText(timerText, "");
  ExtensionMethods::SafeSetGOstate(timerPlace, false);
  UserSteps::Send(5, "show_connections");
}

void WindowConnectionSkelvane::AfterHide(const Params& parameters) {
  WindowSkelvane::AfterHide(parameters);
  // The next showing starts from the normal size, whatever scale this one has left.
  killerPlace->SetLocalScale(engine::Vector3::One());
}

// None while nobody else is there: a count of himself would tell the player nothing.
Routine WindowConnectionSkelvane::ShowOnlineCounts() {
  const auto show = [](engine::TextGraphic* label, const char* key, int32_t count) {
    ExtensionMethods::SafeSetText(
        label, count > 1 ? ExtensionMethods::Translate(key) + ": " + std::to_string(count) : "");
  };
  while (true) {
    show(online, "label_current_online", Connector()->OnlineCount());
    show(ingame, "label_current_ingame", Connector()->InGameCount());
    co_await Seconds(2.5f);
  }
}

// Slots

void WindowConnectionSkelvane::InitSlots() {
  UpdateSurvivorItems(true);
  UpdateKillerItems(true);
}

// With `empty` the items that exist are cleared; without it those who have joined keep their
// places, and just the missing items are made.
WindowConnectionSkelvane::Slots WindowConnectionSkelvane::UpdateSurvivorItems(bool empty) {
  UpdateSlots(survivoursInformers_, maxServivoursCount, empty);
  return survivoursInformers_;
}

// The first two hunters have slots of their own under `killerPlace`, and the rest go into the
// list. With `maxKillersCount` 1, `killerItem` is in use and `killer2Item` is hidden; with 3, both
// are in use and the list has one more.
WindowConnectionSkelvane::Slots WindowConnectionSkelvane::UpdateKillerItems(bool empty) {
  Slots inUse;
  for (Ref<ItemTeamPlayerSkelvane>* slot : {&killerItem, &killer2Item}) {
    // `inUse` grows as slots are accepted, so its size is the number of hunters placed so far.
    const bool isNeeded = std::ssize(inUse) < maxKillersCount;
    if (isNeeded) {
      UpdateSlot(*slot, killerPlace, empty);
      inUse.push_back(*slot);
    }
    ExtensionMethods::SafeSetGOstate(slot->Get(), isNeeded);
  }
  // For one hunter the difference is -1; unclamped, it would turn into a huge size in UpdateSlots.
  UpdateSlots(killerInformers_, std::max(0, maxKillersCount - 2), empty);
  inUse.insert(inUse.end(), killerInformers_.begin(), killerInformers_.end());
  return inUse;
}

void WindowConnectionSkelvane::UpdateSlots(Slots& slots, int32_t count, bool empty) {
  // Surplus items are destroyed before the resize, after which the list no longer reaches them.
  // With six slots and a count of 4, those at 4 and 5 go.
  for (size_t surplus = count; surplus < slots.size(); surplus++) {
    if (slots[surplus]) slots[surplus]->DestroySelf();
  }
  // When the list grows, the new entries are null, and UpdateSlot makes their items.
  slots.resize(count);
  for (Ref<ItemTeamPlayerSkelvane>& slot : slots) UpdateSlot(slot, survivorsPlacer, empty);
}

void WindowConnectionSkelvane::UpdateSlot(Ref<ItemTeamPlayerSkelvane>& slot, engine::Transform* parent,
                                          bool empty) {
  // A new item has no player yet, so `empty` matters just for one that exists already.
  if (!slot) {
    slot = ExtensionMethods::Create<ItemTeamPlayerSkelvane>(UIItemType::ItemTeamPlayer, parent);
  } else if (empty) {
    slot->Deactivate();
  }
}

// Gives the first empty slot of the side, or null when it is full. A team other than the survivors
// counts as the hunters'.
ItemTeamPlayerSkelvane* WindowConnectionSkelvane::GetFreePlace(int32_t team) {
  for (ItemTeamPlayerSkelvane* slot :
       team == HuntTeams::survivors ? UpdateSurvivorItems(false) : UpdateKillerItems(false)) {
    if (!slot->Filled()) return slot;
  }
  return nullptr;
}

// Not a plain read: the lookup may make or destroy items to match the team size before it counts.
int32_t WindowConnectionSkelvane::SurvivorsCount() {
  return static_cast<int32_t>(std::ranges::count_if(
      UpdateSurvivorItems(false), [](ItemTeamPlayerSkelvane* slot) { return slot->Filled(); }));
}

int32_t WindowConnectionSkelvane::KillersCount() {
  return static_cast<int32_t>(std::ranges::count_if(
      UpdateKillerItems(false), [](ItemTeamPlayerSkelvane* slot) { return slot->Filled(); }));
}

// Without a player, the search has begun anew.
void WindowConnectionSkelvane::OnConnected(PlayerSkelvane* player) {
  // Emptying comes before the count below, so the header falls back to 0.
  if (!player) InitSlots();
  if (ItemTeamPlayerSkelvane* place = player ? GetFreePlace(player->Team()) : nullptr)
    place->UpdateData(player, GameManager()->MyPlayer());
  // Counted from the slots rather than added up, so a player who found no free place is not in the
  // number.
  UpdateHeader(SurvivorsCount() + KillersCount());
}

// The colour opens in the first value and closes in the second, so it also covers the text between
// the gaps. With 2 joined of 4 and 1 places, the values are "<color=#DCDCDC>2" and "5</color>";
// the translated text must keep them in this order.
void WindowConnectionSkelvane::UpdateHeader(int32_t joined) {
  ExtensionMethods::SafeSetText(
      header,
      engine::Text::Format(ExtensionMethods::Translate(headerKey), "<color=#DCDCDC>" + std::to_string(joined),
                           std::to_string(maxServivoursCount + maxKillersCount) + "</color>"));
}

// Leaving

void WindowConnectionSkelvane::OnReturnClick() {
  const bool isHunter = GetDatas<DataUnitsSkelvane>(ReferenceType::Units)->Team() != HuntTeams::survivors;
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::UnitInfo, isHunter});
  ExtensionsBase::Reaction(StaticType::UI, Message::ToHangar);
  ResetItems();
}

void WindowConnectionSkelvane::Close(float timeout, const Params& parameters) {
  WindowSkelvane::Close(timeout, parameters);
  ResetItems();
}

// The two hunters' own items are emptied and kept, while those in the lists are destroyed;
// InitSlots makes the missing ones again at the next showing.
void WindowConnectionSkelvane::ResetItems() {
  ListItem::DestroyAll(survivoursInformers_);
  if (killerItem) killerItem->Deactivate();
  if (killer2Item) killer2Item->Deactivate();
  ListItem::DestroyAll(killerInformers_);
}

void WindowConnectionSkelvane::Describe(engine::Type& type) {
  using Self = WindowConnectionSkelvane;
  type.Field("headerKey", &Self::headerKey);
  type.Field("header", &Self::header);
  type.Field("online", &Self::online);
  type.Field("ingame", &Self::ingame);
  type.Field("timerText", &Self::timerText);
  type.Field("timerPlace", &Self::timerPlace);
  type.Field("returnButton", &Self::returnButton);
  type.Field("survivorsPlacer", &Self::survivorsPlacer);
  type.Field("killerPlace", &Self::killerPlace);
  type.Field("maxServivoursCount", &Self::maxServivoursCount);
  type.Field("maxKillersCount", &Self::maxKillersCount);
  type.Field("killerItem", &Self::killerItem);
  type.Field("killer2Item", &Self::killer2Item);
  type.Field("viewMain", &Self::viewMain);
  type.Field("viewKiller1", &Self::viewKiller1);
}
ENGINE_TYPE(WindowConnectionSkelvane)

}  // namespace Morvik
