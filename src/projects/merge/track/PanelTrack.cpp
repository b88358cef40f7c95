/*
 * Keeps the lanes in step with the slots of the board and runs the boost. Each change of the slot
 * collection goes through UpdateWays, which opens lanes, and then UpdateSlots, which makes or
 * removes units. A unit dropped here is only asked to go onto a lane; its runner appears once the
 * slots report the change. A tap restarts the routine Slow, which drives K up and back down.
 */
#include "projects/merge/track/PanelTrack.h"

#include <algorithm>
#include <array>
#include "engine/objects/Type.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/device/Input.h"
#include "engine/scene/Clock.h"
#include "projects/merge/board/ItemUnitDunmarrows.h"
#include "projects/merge/data/board/DataSlots.h"
#include "projects/merge/hud/PanelGold.h"
#include "projects/merge/track/ItemUnitSpawnDunmarrows.h"
#include "projects/merge/track/ItemWayDunmarrows.h"
#include "units/navigation/Way.h"
#include "world/input/IDragAndDropController.h"

namespace Morvik {

namespace {

// The lanes in the order in which they open. The middle fills first.
constexpr std::array<int32_t, 12> openingOrder = {6, 1, 9, 3, 8, 4, 0, 2, 7, 5, 10, 11};

constexpr float boostPause = 1.5f;  // seconds between two taps that count
constexpr float boostMost = 4;
constexpr float boostRise = 6;  // a second
// With these numbers K climbs from 1 to 4 in half a second and takes four seconds to fall back.
constexpr float boostFall = 0.75f;

}  // namespace

void PanelTrack::WhenStarted() {
  for (int32_t i = 0; i < std::ssize(openingOrder); i++) {
    auto* way = ExtensionMethods::Create<ItemWayDunmarrows>(UIItemType::ItemWay, waysRoot, {false, i});
    if (!way) return;
    way->OnDeactivate();
    allWays_.push_back(way);
  }
  dataSlots_ = GetDatas<DataSlots>(ReferenceType::Slots);
  if (!dataSlots_) return;
  dataSlots_->OnChangedCollection.Add(this, &PanelTrack::UpdateWays);
  // The slots that are Busy already get their units now, without waiting for a change.
  UpdateWays();
}

void PanelTrack::WhenDestroyed() {
  if (dataSlots_) dataSlots_->OnChangedCollection.RemoveAll(this);
}

// Lanes and units

void PanelTrack::UpdateWays() {
  for (ItemWayDunmarrows* way : ways_) way->SetActive(way->Unit);
  // The number of open lanes is also the next index into the order: with two open and Spawns at 4,
  // lanes 9 and 3 are added. Open lanes stay open if Spawns falls.
  while (std::ssize(ways_) < std::min<int64_t>(dataSlots_->Spawns, std::ssize(allWays_)))
    ways_.push_back(allWays_[openingOrder[ways_.size()]]);
  UpdateSlots();
}

void PanelTrack::UpdateSlots() {
  for (DataSlot* slot : dataSlots_->ItemsOf<DataSlot>()) {
    const bool isBusy = slot->State == UnitState::Busy && !slot->IsEmpty();
    ItemWayDunmarrows* way = WayOf(slot);
    if (isBusy && !way) PutOn(slot);
    if (!isBusy && way) TakeOff(way);
  }
  // Only units made in the first pass are told that they were there from the start.
  firstUpdate_ = false;
}

void PanelTrack::PutOn(DataSlot* slot) {
  ItemWayDunmarrows* way = GetFreeWay();
  // The slot stays without a lane, so the next UpdateSlots tries it again.
  if (!way) return;
  way->Unit = ExtensionMethods::Create<ItemUnitSpawnDunmarrows>(UIItemType::ItemUnitSpawn, way->unitsRoot,
                                                                {slot, way->way.Get(), firstUpdate_, this});
  way->SetActive(true);
}

void PanelTrack::TakeOff(ItemWayDunmarrows* way) {
  way->Unit->DestroySelf();
  // WayOf and GetFreeWay take a lane without a Unit as free, so the pointer must go along with the
  // unit.
  way->Unit = nullptr;
  way->SetActive(false);
}

ItemWayDunmarrows* PanelTrack::WayOf(DataSlot* slot) {
  for (ItemWayDunmarrows* way : allWays_) {
    if (way->Unit && way->Unit->DataSlot() == slot) return way;
  }
  return nullptr;
}

ItemWayDunmarrows* PanelTrack::GetFreeWay() {
  for (const int32_t row : openingOrder) {
    if (!allWays_[row]->Unit) return allWays_[row];
  }
  return nullptr;
}

void PanelTrack::OnDrop() { DragAndDrop()->DropObject(this); }

void PanelTrack::OnDropObject(IDraggableObject* draggableObject) {
  auto* unit = As<ItemUnitDunmarrows>(draggableObject);
  if (!unit || !dataSlots_) return;
  if (dataSlots_->HasFreeWay()) return unit->PutIntoWay();
  for (ItemWayDunmarrows* way : ways_) way->Blink(3);
}

// The boost

void PanelTrack::SetK(float value) {
  // The exchange stores the new value first, so UpdateEarnings already sees it; an unchanged value
  // tells nobody.
  if (std::exchange(k_, value) != value && panelGold) panelGold->UpdateEarnings();
}

void PanelTrack::OnAccelerate() {
  const float now = engine::Client::Current().clock.Now();
  const bool isTouched = !engine::Client::Current().Of<engine::Input>().Touches().empty();
  // After a tap that counted at 10 s, one at 11 s is ignored and one at 11.5 s counts. Ignored
  // taps don't move time_.
  if (DragAndDrop()->IsOnDrag() || now - time_ < boostPause || !isTouched) return;
  time_ = now;
  // Two routines at once would both change K. The new one goes on from the present K: from 2.5 it
  // needs a quarter of a second to reach 4.
  slow_.Stop();
  PlaySound(soundAccelerate);
  TweenShips();
  OnEndTween();
}

void PanelTrack::TweenShips() {
  for (ItemWayDunmarrows* way : ways_) way->TweenShip();
}

void PanelTrack::OnEndTween() { Start(Slow(), &slow_); }

Routine PanelTrack::Slow() {
  const engine::Clock& clock = engine::Client::Current().clock;
  while (k_ < boostMost) {
    co_await engine::FrameEnd();
    SetK(k_ + boostRise * clock.Delta());
  }
  while (k_ > 1) {
    co_await engine::FrameEnd();
    // Never below 1, since the gold counter shows each value that it catches.
    SetK(std::max(k_ - boostFall * clock.Delta(), 1.0f));
  }
}

void PanelTrack::Describe(engine::Type& type) {
  type.Field("waysRoot", &PanelTrack::waysRoot);
  type.Field("panelGold", &PanelTrack::panelGold);
  type.Field("soundAccelerate", &PanelTrack::soundAccelerate);
  type.Method("OnDrop", &PanelTrack::OnDrop);
}
ENGINE_TYPE(PanelTrack)

}  // namespace Morvik
