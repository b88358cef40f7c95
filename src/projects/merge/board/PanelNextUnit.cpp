#include "projects/merge/board/PanelNextUnit.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "economy/tutorials/DataTutorial.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Slider.h"
#include "projects/merge/board/ItemUnitDunmarrows.h"
#include "projects/merge/board/PanelSlots.h"
#include "projects/merge/data/board/DataSlots.h"
#include "projects/merge/data/units/DataUnitMerge.h"

namespace Morvik {

void PanelNextUnit::WhenStarted() {
  dataUnits_ = GetDatas<DataUnitsMerge>(ReferenceType::Units);
  if (!dataUnits_) return;
  dataUnits_->OnChangedCollection.Add(this, &PanelNextUnit::OnChangeUnits);
  dataSlots_ = GetDatas<DataSlots>(ReferenceType::Slots);
  if (dataSlots_) dataSlots_->OnChangedCollection.Add(this, &PanelNextUnit::OnChangeUnits);
  if (Morvik::DataTutorial* guide = DataTutorial())
    guide->OnChangedItem.Add(this, &PanelNextUnit::OnChangeUnits);
  OnChangeUnits();
}

void PanelNextUnit::OnChangeUnits() {
  DataUnitMerge* current = dataUnits_->CurrentUnit();
  ExtensionMethods::SafeSetGOstate(currentUnit, current != nullptr);
  ExtensionMethods::SafeSetGOstate(nextUnit, current != nullptr);
  DataUnitMerge* next = current ? current->NextUnit() : nullptr;
  ExtensionMethods::SafeSetValue(progress, Progress());
  engine::Transform* advice = next ? FindAdvice() : nullptr;
  for (engine::Transform* text : {hint.Get(), ready.Get(), crate.Get(), homecoming.Get(), room.Get()})
    ExtensionMethods::SafeSetGOstate(text, text == advice);
  Call(advice && advice == homecoming ? FindAway() : nullptr);
  if (!current) return;
  ExtensionMethods::SafeSetSprite(currentUnit, current->Reference()->GetSprite({"slot", "hr"}));
  ExtensionMethods::SafeSetText(curLevel, engine::ToText(current->UnitLevel()));
  ExtensionMethods::SafeSetGOstate(nextUnit, next != nullptr);
  ExtensionMethods::SafeSetText(nextLevel, next ? engine::ToText(next->UnitLevel()) : "");
  if (next) ExtensionMethods::SafeSetSprite(nextUnit, next->Reference()->GetSprite({"hidden", "hr"}));
}

engine::Transform* PanelNextUnit::FindAdvice() {
  if (!dataSlots_) return hint;
  if (dataSlots_->NeedsBin()) return room;
  const auto call = [this] { return IsSentToSea() ? hint : homecoming; };
  if (const DataSlot* step = FindStep()) {
    if (step->State == UnitState::Busy) return call();
    return step->State == UnitState::Hidden ? crate : ready;
  }
  if (dataSlots_->FindPair().first) return hint;
  if (dataSlots_->FindCrate()) return crate;  // it may hold more than small ships that are away
  return dataSlots_->FindTwinOnTrack() ? call() : hint;
}

// The largest units are merged last, and equal ones are taken from the board before the track.
DataSlot* PanelNextUnit::FindStep() {
  DataSlot *pair = nullptr, *closed = nullptr, *away = nullptr;
  int64_t missing = 1;
  for (int64_t level = dataUnits_->CurrentUnit()->UnitLevel(); level > 0 && missing > 0; level--) {
    missing *= 2;
    int32_t open = 0;
    for (const UnitState state : {UnitState::Normal, UnitState::Hidden, UnitState::Busy}) {
      for (DataSlot* slot : dataSlots_->ItemsOf<DataSlot>()) {
        const bool isTaken =
            slot->State == state && slot->DataUnit() && slot->DataUnit()->UnitLevel() == level;
        if (!isTaken || missing == 0) continue;
        missing--;
        if (state == UnitState::Normal && ++open == 2) pair = slot;
        if (state == UnitState::Hidden) closed = slot;
        if (state == UnitState::Busy) away = slot;
      }
    }
  }
  if (missing > 0) return nullptr;
  return pair ? pair : closed ? closed : away;
}

// Whose return the next merge needs, when it needs one.
DataSlot* PanelNextUnit::FindAway() {
  DataSlot* step = FindStep();
  return step ? step : dataSlots_->FindTwinOnTrack();
}

void PanelNextUnit::Call(DataSlot* slot) {
  auto* board = slot ? transform->Root()->object->GetBelow<PanelSlots>(true) : nullptr;
  const engine::Transform* berth = board ? board->PlaceOf(slot) : nullptr;
  auto* ship = berth ? berth->object->GetBelow<ItemUnitDunmarrows>() : nullptr;
  if (called_ && called_ != ship) called_->SetCalled(false);
  if (ship) ship->SetCalled(true);
  called_ = ship;
}

// The guide's hand takes a ship there, and the bar doesn't call it back.
bool PanelNextUnit::IsSentToSea() {
  Morvik::DataTutorial* guide = DataTutorial();
  const ReferenceTutorialStep* step = guide ? guide->CurrentStep() : nullptr;
  return step && step->message == Message::PutUnitToWay;
}

float PanelNextUnit::Progress() {
  DataUnitMerge* current = dataUnits_ ? dataUnits_->CurrentUnit() : nullptr;
  if (!current) return 0;
  if (!current->NextUnit()) return 1;
  float sum = 0, worth = 1;
  for (int64_t level = current->UnitLevel(); level > 0; level--) {
    worth /= 2;
    if (DataUnitMerge* unit = dataUnits_->OfLevel(level)) sum += worth * static_cast<float>(unit->Amount());
  }
  return sum;
}

void PanelNextUnit::Describe(engine::Type& type) {
  type.Field("currentUnit", &PanelNextUnit::currentUnit);
  type.Field("nextUnit", &PanelNextUnit::nextUnit);
  type.Field("nextLevel", &PanelNextUnit::nextLevel);
  type.Field("curLevel", &PanelNextUnit::curLevel);
  type.Field("progress", &PanelNextUnit::progress);
  type.Field("hint", &PanelNextUnit::hint);
  type.Field("ready", &PanelNextUnit::ready);
  type.Field("crate", &PanelNextUnit::crate);
  type.Field("homecoming", &PanelNextUnit::homecoming);
  type.Field("room", &PanelNextUnit::room);
}
ENGINE_TYPE(PanelNextUnit)

}  // namespace Morvik
