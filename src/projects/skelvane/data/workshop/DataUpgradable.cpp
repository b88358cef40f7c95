/*
 * Carries a timed upgrade from its start to the next grade and exchanges its state with the
 * backend and the saved file. StartUpgrade sets the next grade's timer and LevelUpProcess,
 * speed-ups shorten that timer, and OnTimeOut clears the flag and raises Grade. NextGrade moves on
 * together with Grade, so work on the running timer has to come before OnTimeOut.
 */
#include "projects/skelvane/data/workshop/DataUpgradable.h"

#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "data/profile/IProfileCommon.h"
#include "economy/prices/Reports.h"
#include "economy/resources/DataResource.h"
#include "economy/resources/InventoryItem.h"
#include "engine/maths/Maths.h"
#include "online/backend/BackendJson.h"

namespace Morvik {

void DataUpgradable::StartUpgrade(IPayer* payer) {
  NextGrade()->Timer()->Update(payer);
  LevelUpProcess = true;
  SpeedUpCount = 0;
  // The backend first: a listener may end a short upgrade at once, and begin the next.
  Report("StartUpgradeItem");
  Send();
}

bool DataUpgradable::SpeedUp() {
  // With speedUpCount at 3, the third call raises SpeedUpCount from 2 to 3, and a fourth returns
  // false.
  if (!SpeedUpAvailable()) return false;
  SpeedUpCount++;
  NextGrade()->DownTime();
  Report("SpeedUpUpgradeItem");
  return true;
}

std::optional<double> DataUpgradable::PayForTime(IPayer* payer) {
  ReferencePriceTime* price = NextGrade()->priceTime;
  // Read before paying, so that the caller can still report it after the grade has moved on.
  const double amount = price->GetAmount(payer, 1);
  return price->Pay(payer, {}, 1) ? std::optional(amount) : std::nullopt;
}

void DataUpgradable::TimeOutAtOnce(bool) {
  Report("SpeedUpUpgradeItem");
  // Has to precede OnTimeOut: once Grade has risen, NextGrade would give another grade's timer.
  NextGrade()->FullDownTime();
  OnTimeOut();
}

bool DataUpgradable::TimeOutCheck() {
  // The flag is tested first, so a timer that ran out earlier can't raise the grade a second time.
  if (!LevelUpProcess || !NextGrade()->Timer()->Check(BehaviourBase::Payer())) return false;
  OnTimeOut();
  return true;
}

void DataUpgradable::OnTimeOut() {
  // Both fields change before Send, so listeners see the finished upgrade.
  LevelUpProcess = false;
  Grade++;
  Send();
}

void DataUpgradable::OnGradeUp() {
  SpeedUpCount = 0;
  // The qualified name calls this class's version directly, so an override of OnTimeOut doesn't
  // run on this path.
  DataUpgradable::OnTimeOut();
}

// What the backend is told

void DataUpgradable::Report(const char* function) {
  Reports::RunScript(function, {{"ItemId", ReferenceId()}, {"Group", Group()}});
}

void DataUpgradable::ReportCompletion(double price) {
  Reports::RunScript("CompleteUpgradeItem",
                     {{"ItemId", ReferenceId()}, {"Price", price}, {"Group", Group()}});
}

// What the backend says

Dictionary* DataUpgradable::TermsOf(ReferenceGrade* grade, const InventoryItem& item) {
  // The entries are keyed by the level as text: level 2 is found under "2".
  return BackendJson::Inner(item.Inner("grades"), std::to_string(grade->level));
}

void DataUpgradable::ApplyTerms(ReferenceGrade* grade, Dictionary* terms) {
  constexpr double unlimitedSpeedUps = 100;
  grade->priceTime->SetSeconds(engine::Maths::ToInt64(ExtensionsBase::ExtractNumber(terms, "time")));
  grade->priceTime->maxAmount = ExtensionsBase::ExtractNumber(terms, "hard");
  grade->speedUpPercentage = static_cast<float>(ExtensionsBase::ExtractNumber(terms, "speedUpPercent"));
  // Only a missing number becomes 100; a 0 from the backend stays 0 and rules out speed-ups.
  grade->speedUpCount =
      engine::Maths::ToInt64(BackendJson::Number(terms, "speedUpCount").value_or(unlimitedSpeedUps));
}

Dictionary* DataUpgradable::ServerState() {
  if (!Reference()) return nullptr;
  auto* state = New<Dictionary>(Dictionary{{"Grade", Grade}, {"UpgradeInProcess", LevelUpProcess}});
  // The start time is sent only while an upgrade runs. These are the names that ApplyState reads
  // back.
  DataResource* start = LevelUpProcess ? NextGrade()->Timer()->DataResource() : nullptr;
  if (start) state->Set("StartUpgrade", start->Value());
  return state;
}

void DataUpgradable::Keys(RecordKeys& keys) {
  Data::Keys(keys);
  // Older files lack one or both.
  const auto isThere = [&](const char* key) { return !keys.IsReading() || keys.dictionary->Contains(key); };
  // When writing, isThere is always true, so both fields are stored. When reading a file without a
  // grade, the item counts as not owned.
  if (isThere("grade")) {
    keys("grade", Grade);
  } else {
    Grade = -1;
  }
  if (isThere("levelUpProcess")) {
    keys("levelUpProcess", LevelUpProcess);
  } else {
    LevelUpProcess = false;
  }
}

void DataUpgradable::ApplyState(Dictionary* state) {
  // Each refresh of the inventory, as after opening a box, brings the state of the login again. That would
  // undo the upgrades made since.
  if (state && state == appliedState_) return;
  appliedState_ = state;
  // The grade comes first because NextGrade below depends on it: with Grade 2, the start time
  // belongs to the timer of grade 3.
  Grade = engine::Maths::ToInt32(BackendJson::Number(state, "Grade").value_or(-1));
  if (!state) {
    LevelUpProcess = false;
    return;
  }
  if (const std::optional<double> start = BackendJson::Number(state, "StartUpgrade"))
    NextGrade()->Timer()->Set(*start);
  // A state without this entry leaves the flag as it is.
  if (state->Contains("UpgradeInProcess")) LevelUpProcess = state->Get<bool>("UpgradeInProcess");
  Send();
}

}  // namespace Morvik
