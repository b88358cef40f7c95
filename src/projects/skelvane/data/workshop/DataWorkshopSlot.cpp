/*
 * Derives a slot's production from the clock instead of counting pieces as they appear. Finished
 * pieces, time left and progress all follow from StartCraftTime, the current time and the Duration
 * and Count of the current grade, so a new grade revalues the whole run. Collecting moves the
 * result into the stock and restarts the clock. Upgrades are paid here and then run through the
 * base class.
 */
#include "projects/skelvane/data/workshop/DataWorkshopSlot.h"

#include <cmath>
#include <limits>

#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "economy/prices/Reports.h"
#include "economy/quests/ITaskDispatcher.h"
#include "economy/resources/InventoryItem.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Log.h"
#include "online/backend/BackendJson.h"
#include "projects/skelvane/data/abilities/DataAbilityBase.h"
#include "projects/skelvane/data/workshop/MissingResourceBox.h"

namespace Morvik {

// Production

DataAbilityBase* DataWorkshopSlot::Item() { return DataAbilityBase::Find(ItemId, item_); }

int32_t DataWorkshopSlot::PiecesAfter(double seconds, float duration, float capacity) {
  // Whole seconds only: 125.9 seconds at a duration of 60 are 125 / 60, about 2.08, which gives 2
  // pieces. The duration must be above 0.
  const float pieces = static_cast<float>(std::trunc(seconds)) / duration;
  // Limited before the conversion, so a very long absence can't overflow the integer: 600 seconds
  // at 60 are 10 pieces, cut to 5 by a capacity of 5. A start in the future gives 0.
  return engine::Maths::ToInt32(std::min(std::max(pieces, 0.0f), capacity));
}

float DataWorkshopSlot::Stat(SettingName name) { return CurrentGrade()->settings->Get(name)->current; }

int32_t DataWorkshopSlot::Finished() {
  if (ItemId.empty()) return 0;
  return PiecesAfter(ExtensionsBase::CurrentTime() - StartCraftTime, Stat(SettingName::Duration),
                     Stat(SettingName::Count));
}

Clamper* DataWorkshopSlot::Crafted() {
  return New<Clamper>(static_cast<float>(Finished()), Stat(SettingName::Count));
}

double DataWorkshopSlot::LeftTimeToNextItem() {
  if (ItemId.empty()) return 0;
  const double duration = Stat(SettingName::Duration);
  // With a start at 1000, a duration of 60 and 2 pieces finished, the next is due at 1180, so 55
  // seconds are left at 1125. In a full slot the number of pieces stops rising, and the result
  // falls below 0 once that moment passes.
  return StartCraftTime + duration * (Finished() + 1) - ExtensionsBase::CurrentTime();
}

double DataWorkshopSlot::SecondsBegun() {
  // In the same example 60 - 55 gives 5 seconds. A full slot is excluded because its falling time
  // left would push this above the duration.
  return ItemId.empty() || Crafted()->Peaked() ? 0 : Stat(SettingName::Duration) - LeftTimeToNextItem();
}

void DataWorkshopSlot::SetItem(const std::string& id) {
  ItemId = id;
  StartCraftTime = ExtensionsBase::CurrentTime();
  Reports::RunScript("StartItemCraft", {{"SlotId", ReferenceId()}, {"ItemId", id}});
  Send();
}

void DataWorkshopSlot::Collect() {
  if (ItemId.empty()) return;
  // Finished counts from StartCraftTime, so the pieces are credited before it is reset. Seconds
  // spent on an unfinished piece don't carry over to the new run.
  if (DataAbilityBase* item = Item()) item->Increment(Finished());
  StartCraftTime = ExtensionsBase::CurrentTime();
  Send();
}

// Upgrades

bool DataWorkshopSlot::LevelUp(IPayer* payer, const engine::Event<>& OnReject, Page pageOnClose) {
  if (!NextGrade()->price->Pay(payer, {}, 1)) {
    MissingResourceBox::ShowForMoney(NextGrade()->price, payer, OnReject, {pageOnClose});
    return false;
  }
  StartUpgrade(payer);
  return true;
}

bool DataWorkshopSlot::InstantUpgrade(IPayer* payer) {
  if (!LevelUp(payer)) return false;
  // LevelUp has left an upgrade running; this ends it without asking the timer.
  OnGradeUp();
  return true;
}

void DataWorkshopSlot::LevelUpInProcess() {
  LevelUpProcess = true;
  Send();
}

bool DataWorkshopSlot::TimeOutAtOnce(IPayer* payer) {
  const std::optional<double> paid = PayForTime(payer);
  if (!paid) return false;
  // The payment is already taken. The literal false picks the overload that charges nothing, and
  // the price read earlier is reported after it.
  TimeOutAtOnce(false);
  ReportCompletion(*paid);
  return true;
}

void DataWorkshopSlot::OnGradeUp() {
  // The upgrade goes ahead even without a task dispatcher; it just isn't counted.
  if (ITaskDispatcher* tasks = OptionalServices::TaskDispatcher())
    tasks->Increment("tasks.upgradeCharacter", 1);
  DataUpgradable::OnGradeUp();
}

void DataWorkshopSlot::OnPayResult(bool value) {
  if (!value) engine::Log::Error("OnPayResult: False");
}

// The backend, and the saved form

void DataWorkshopSlot::Set(const Params& parameters) {
  const InventoryItem item(parameters);
  if (!item.Exists() || !Reference()) return;
  for (ReferenceWorkshopSlotGrade* grade : Reference()->grades->items) {
    Dictionary* terms = TermsOf(grade, item);
    // A grade that the backend doesn't mention keeps its present terms.
    if (!terms) continue;
    ApplyTerms(grade, terms);
    grade->price->amount = ExtensionsBase::ExtractNumber(terms, "price");
  }
  Dictionary* state = item.Inner("inventoryData");
  StartCraftTime = BackendJson::Number(state, "StartCraft").value_or(StartCraftTime);
  ApplyState(state);
}

Dictionary* DataWorkshopSlot::ServerState() {
  Dictionary* state = DataUpgradable::ServerState();
  // An idle slot adds nothing, and a null state from the base class is passed on.
  if (state && !ItemId.empty()) {
    state->Set("ItemId", ItemId);
    state->Set("StartCraft", StartCraftTime);
  }
  return state;
}

void DataWorkshopSlot::Keys(RecordKeys& keys) {
  DataUpgradable::Keys(keys);
  keys("itemId", ItemId);
  keys("craftTime", StartCraftTime);
}

// The whole workshop

void DataWorkshopSlots::Collect() {
  Reports::RunScript("CollectCraftedItems", {});
  for (DataWorkshopSlot* slot : ItemsOf<DataWorkshopSlot>()) {
    slot->TimeOutCheck();  // the backend counts the pieces at the grade that the slot has by now
    slot->Collect();
  }
}

std::vector<Ref<DataWorkshopSlot>> DataWorkshopSlots::Producing() {
  std::vector<Ref<DataWorkshopSlot>> slots = ItemsOf<DataWorkshopSlot>();
  // Works on a vector of its own, so the idle slots stay in the collection.
  std::erase_if(slots, [](DataWorkshopSlot* slot) { return slot->ItemId.empty(); });
  return slots;
}

bool DataWorkshopSlots::CraftInProcess() { return !Producing().empty(); }

bool DataWorkshopSlots::HasItems() {
  return std::ranges::any_of(Producing(),
                             [](DataWorkshopSlot* slot) { return slot->Crafted()->current >= 1; });
}

double DataWorkshopSlots::GetMinTimer() {
  double soonest = std::numeric_limits<double>::infinity();
  // Full slots take part as well, so the minimum can be below 0.
  for (DataWorkshopSlot* slot : Producing()) soonest = std::min(soonest, slot->LeftTimeToNextItem());
  return soonest;
}

}  // namespace Morvik
