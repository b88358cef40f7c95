/*
 * Runs a daily task on the first grade alone. Reset turns the wanted gain into an absolute target,
 * progress is measured from StartAmount, and Collect ends the task without a next grade.
 */
#include "economy/quests/DataQuestWithDifficulties.h"

#include <algorithm>

#include "economy/prices/Reports.h"

namespace Morvik {

ReferenceQuestGrade* DataQuestWithDifficulties::FirstGrade() {
  ReferenceQuest* task = Reference();
  return task && !task->grades->items.empty() ? task->grades->items.front().Get() : nullptr;
}

double DataQuestWithDifficulties::ResourceValue() {
  ReferenceQuestResource* task = Reference();
  return task ? task->ResourceValue() : 0;
}

double DataQuestWithDifficulties::TargetAmount() {
  ReferenceQuestGrade* grade = FirstGrade();
  return grade ? grade->amount : 0;
}

float DataQuestWithDifficulties::CurrentProgress() {
  // Capped by the amount but not from below: with a start of 40 and an amount of 5, a resource at
  // 43 gives 3, at 50 gives 5, and at 38 gives -2.
  return std::min(static_cast<float>(amount), static_cast<float>(ResourceValue() - StartAmount));
}

void DataQuestWithDifficulties::Reset(IPayer* payer) {
  StartAmount = ResourceValue();
  // A resource at 40 and an amount of 5 make the target 45. This comes before Init, which may set
  // the amount to 0.
  if (ReferenceQuestGrade* grade = FirstGrade()) grade->amount = StartAmount + amount;
  Init(payer);
  SetState(QuestState::Started);
  DataQuest::Reset(payer);
}

bool DataQuestWithDifficulties::Collect(IPayer* payer) {
  ReferenceQuest* task = Reference();
  if (!task || State() == QuestState::Collected) return false;
  // Paid while the state may still be Completed, which alone makes the reward due even if the
  // resource has fallen since.
  task->GetReward(payer);
  SetState(QuestState::Collected);
  Reports::RunScript("CompleteTask", {{"Difficult", difficulty}});
  return true;
}

void DataQuestWithDifficulties::Keys(RecordKeys& keys) {
  DataQuest::Keys(keys);
  keys("difficulty", difficulty);
  keys("replaceAvailable", replaceAvailable);
}

}  // namespace Morvik
