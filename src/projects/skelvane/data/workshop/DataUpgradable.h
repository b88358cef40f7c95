#pragma once

#include "data/records/Data.h"
#include "data/records/IServerState.h"
#include "economy/timers/ReferenceGrade.h"

namespace Morvik {

class InventoryItem;

// What blueprints and workshop slots have in common: a grade that rises by timed upgrades. The backend keeps
// the grade and the running upgrade, and is told of every step. Nothing watches the timer: windows call
// TimeOutCheck, and so does each match for the items that go into it.
class DataUpgradable : public Data, public virtual IServerState {
 public:
  int64_t Grade = 0;            // -1: the player doesn't own it yet
  bool LevelUpProcess = false;  // an upgrade to the next grade is running
  int64_t SpeedUpCount = 0;     // speed-ups used on the running upgrade

  // Both are the first grade while the player doesn't own it, and the last one at the top.
  virtual ReferenceGrade* CurrentGrade() = 0;
  virtual ReferenceGrade* NextGrade() = 0;
  // The player owns the last grade.
  bool MaxGrade() { return Grade >= 0 && CurrentGrade() == NextGrade(); }
  // There is a next grade, and no upgrade to it is running.
  bool TakesUpgrade() { return !MaxGrade() && !LevelUpProcess; }

  bool SpeedUpAvailable() { return SpeedUpCount < NextGrade()->speedUpCount; }
  // Seconds that one speed-up saves.
  double SpeedUpTime() { return NextGrade()->SpeedUpTime(); }
  // One more speed-up would finish the upgrade.
  bool CompleteByAds() { return NextGrade()->priceTime->Left() <= SpeedUpTime(); }
  // Shortens the upgrade by one step; false when all steps are used.
  bool SpeedUp();

  // Finishes the upgrade for its time price; false, with nothing changed, when the player can't pay that.
  virtual bool TimeOutAtOnce(IPayer* payer) = 0;
  // Finishes it for nothing. The flag only says how the caller got here.
  void TimeOutAtOnce(bool ads);
  // Ends an upgrade whose time is over; true when it did.
  bool TimeOutCheck();
  // The timer has ended: the next grade is reached.
  virtual void OnTimeOut();
  // The next grade is reached without a timer.
  virtual void OnGradeUp();
  Dictionary* ServerState() override;

 protected:
  // The backend has the last word on them, unless it has lost them.
  void Keys(RecordKeys& keys) override;
  // The name under which the backend keeps records of this kind.
  virtual const char* Group() const = 0;

  // Starts the timer of an upgrade that has been paid.
  void StartUpgrade(IPayer* payer);
  // Pays for finishing at once. Answers what it cost, or nothing when the player can't pay.
  std::optional<double> PayForTime(IPayer* payer);
  void ReportCompletion(double price);

  // The backend's entry for a grade in the "grades" of a catalogue item, or null.
  static Dictionary* TermsOf(ReferenceGrade* grade, const InventoryItem& item);
  // Takes over the timer and the speed-up rules from such an entry.
  static void ApplyTerms(ReferenceGrade* grade, Dictionary* terms);
  // Takes over the grade and the running upgrade from the backend's "inventoryData", which may be null.
  void ApplyState(Dictionary* state);

 private:
  void Report(const char* function);

  Ref<Dictionary> appliedState_;
};

}  // namespace Morvik
