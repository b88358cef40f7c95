#pragma once

#include "data/records/DataCollectionOf.h"
#include "projects/skelvane/data/workshop/DataUpgradable.h"
#include "projects/skelvane/data/workshop/ReferenceWorkshopSlot.h"
#include "ui/pages/Page.h"

namespace Morvik {

class Clamper;
class DataAbilityBase;

// The player's workshop slot. It produces one piece of its item in each interval, until it is full.
class DataWorkshopSlot : public DataUpgradable {
 public:
  std::string ItemId;         // what it produces; empty while it is idle
  double StartCraftTime = 0;  // when the current run began, in seconds since 1970

  DataWorkshopSlot() { Grade = -1; }

  ReferenceWorkshopSlot* Reference() override { return As<ReferenceWorkshopSlot>(Data::Reference()); }
  ReferenceWorkshopSlotGrade* CurrentGrade() override { return Reference()->GetGrade(Grade); }
  ReferenceWorkshopSlotGrade* NextGrade() override { return Reference()->GetGrade(Grade + 1); }
  // Whether the player's rank lets him use it.
  bool GetAvailable(IPayer* payer) { return Reference()->requirement->Check(payer); }
  bool GetAvailable() const { return true; }

  // The player's record of what it produces; null while it is idle.
  DataAbilityBase* Item();
  // The finished pieces, out of how many it holds.
  Clamper* Crafted();
  // Seconds until the next piece is finished; 0 while it is idle.
  double LeftTimeToNextItem();
  // Seconds of work on the piece that isn't finished yet; 0 while it is idle or full.
  double SecondsBegun();
  // Begins to produce this item. Collect first: the backend credits the pieces that were waiting.
  void SetItem(const std::string& id);
  // Moves the finished pieces into the stock, and begins a new run.
  void Collect();
  // How many pieces are finished so many seconds into a run. The backend counts them in the same way.
  static int32_t PiecesAfter(double seconds, float duration, float capacity);

  // Pays for the next grade and starts its timer. When the player can't pay, a message box tells him so: its
  // red button calls `OnReject`, and the shop that its green one opens goes back to `pageOnClose`.
  bool LevelUp(IPayer* payer, const engine::Event<>& OnReject = {}, Page pageOnClose = Page::None);
  // The same, and the grade is reached without waiting.
  bool InstantUpgrade(IPayer* payer);
  // Marks an upgrade as running, without touching its timer.
  void LevelUpInProcess();
  using DataUpgradable::TimeOutAtOnce;
  bool TimeOutAtOnce(IPayer* payer) override;
  // Also counts for the daily task.
  void OnGradeUp() override;
  // A callback for payments, which logs those that fail.
  void OnPayResult(bool value);

  // Takes over the prices of the grades and the state of the slot from the backend.
  void Set(const Params& parameters) override;
  Dictionary* ServerState() override;

 protected:
  const char* Group() const override { return "Slots"; }
  void Keys(RecordKeys& keys) override;

 private:
  float Stat(SettingName name);
  int32_t Finished();

  Link<DataAbilityBase> item_;
};

// The player's workshop.
class DataWorkshopSlots : public DataCollectionOf<DataWorkshopSlot, ReferenceType::Workshop> {
 public:
  // Collects every slot, and tells the backend.
  void Collect();
  // Some slot has an item to produce.
  bool CraftInProcess();
  // Some slot has a finished piece.
  bool HasItems();
  // Seconds until the next piece of any slot; infinite when all are idle.
  double GetMinTimer();

 private:
  std::vector<Ref<DataWorkshopSlot>> Producing();
};

}  // namespace Morvik
