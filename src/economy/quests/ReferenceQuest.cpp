/*
 * Drives a quest from a watched record to its reward. Watch ties Check to the changes of a record,
 * Check compares the amount with the current grade, and Complete hands over to the DataQuest.
 * Collecting there comes back to GetReward. The current grade follows from the level in the
 * DataQuest, so without one there is no grade.
 */
#include "economy/quests/ReferenceQuest.h"

#include "core/helpers/ExtensionMethods.h"
#include "economy/quests/DataQuest.h"
#include "engine/objects/Text.h"

namespace Morvik {

DataQuest* ReferenceQuest::Progress() { return As<DataQuest>(Data()); }

ReferenceQuestGrade* ReferenceQuest::CurrentGrade() {
  DataQuest* progress = Progress();
  return progress ? grades->At(progress->Level()) : nullptr;
}

ReferenceQuestGrade* ReferenceQuest::NextGrade() {
  DataQuest* progress = Progress();
  return progress ? grades->At(progress->Level() + 1) : nullptr;
}

void ReferenceQuest::Init(IPayer* payer) {
  DataQuest* progress = Progress();
  // Without a time record the quest has no period, and its amount is left as it is.
  if (!progress || !requirement->DataResource() || !requirement->Check(payer)) return;
  // At 0 the reward that waits would not be paid: the new period begins when it is collected.
  if (progress->State() == QuestState::Completed) return;
  // The period is renewed only after the test for a waiting reward, so a completed quest doesn't
  // use it up.
  requirement->Update(payer);
  if (progress->State() == QuestState::Collected) {
    progress->SetLevel(0);
    // Set quietly because SetAmount sends right after, when level, state and amount fit together.
    progress->SetStateQuietly(QuestState::Started);
  }
  progress->SetAmount(0);
}

void ReferenceQuest::Watch(Morvik::Data* record) {
  // Left alone when it listens already, so that it keeps its place among the listeners.
  if (!record || record == watched_) return;
  // Only one record is watched at a time. Without this, changes of the former one would still call
  // Check.
  if (watched_) watched_->OnChangedItem.RemoveAll(this);
  watched_ = record;
  record->OnChangedItem.Add(this, &ReferenceQuest::Check);
}

void ReferenceQuest::Reach(double amount) {
  DataQuest* progress = Progress();
  // A collected quest is left alone, since DataQuest::Collect has set its amount to the last
  // target.
  if (progress && progress->State() != QuestState::Collected) progress->SetAmount(amount);
}

// Needs the player's record. Callers get their grade from CurrentGrade, which gives one only where
// that record exists.
bool ReferenceQuest::IsReached(ReferenceQuestGrade* grade) { return grade->amount <= Progress()->amount; }

void ReferenceQuest::Check() {
  ReferenceQuestGrade* grade = CurrentGrade();
  // Only a Started quest can complete, so further changes of the record don't complete the same
  // grade twice.
  if (grade && Progress()->State() == QuestState::Started && IsReached(grade)) Complete();
}

void ReferenceQuest::Complete() {
  if (DataQuest* progress = Progress()) progress->Complete();
}

// What has been reached once is paid, also when the player has spent it since.
bool ReferenceQuest::IsEarned(ReferenceQuestGrade* grade) {
  return grade && (Progress()->State() == QuestState::Completed || IsReached(grade));
}

void ReferenceQuest::GetReward(IPayer* payer) {
  ReferenceQuestGrade* grade = CurrentGrade();
  // Nothing is paid, and nobody is told, when the grade isn't earned or has no reward.
  if (IsEarned(grade) && grade->reward) grade->reward->Pay(payer, {}, 1);
}

std::string ReferenceQuest::NameWithTarget(int64_t more) {
  ReferenceQuestGrade* grade = CurrentGrade();
  // The target fills {0} and `more` fills {1}. Without a grade the name is returned untranslated.
  return grade ? engine::Text::Format(ExtensionMethods::Translate(name), grade->amount, more) : name;
}

void ReferenceQuest::Keys(RecordKeys& keys) {
  Reference::Keys(keys);
  keys.Write("questType", QuestType());
  // The rest fills in what the stored form leaves out, so it is needed only when reading.
  if (!keys.IsReading()) return;

  const std::string description = QuestType() + ".description";
  for (ReferenceQuestGrade* grade : grades->items) {
    // The id is built from the grade's level, not its place in the list: level 2 of the quest "a"
    // becomes "a.grades.2".
    grade->SetId(engine::Text::Format("{0}.grades.{1}", Id(), grade->level));
    if (grade->name.empty()) grade->name = description;
  }
  // Unnamed quests of one kind share a text: "quest.ads" gives "quest.ads.description".
  if (name.empty()) name = description;
}

void ReferenceQuest::CheckGrades(engine::Faults& faults) {
  // An empty ladder passes. Only the first grade is looked at, not the order or gaps of the rest.
  if (!grades->items.empty() && grades->items.front()->level != 0)
    faults.push_back("The first grade of a quest needs the level 0, at which players begin");
}

void ReferenceQuest::Describe(engine::Type& type) {
  type.Stored("section", &ReferenceQuest::section);
  type.Stored("requirement", &ReferenceQuest::requirement);
  type.Stored("grades", &ReferenceQuest::grades);
  type.Field("lowerBetter", &ReferenceQuest::lowerBetter);
  type.Stored("nextGradeOnComplete", &ReferenceQuest::nextGradeOnComplete);
  type.Field("checkOnInit", &ReferenceQuest::checkOnInit);
  type.Field("sessionQuest", &ReferenceQuest::sessionQuest);
  type.Rule<&ReferenceQuest::CheckGrades>();
}

ENGINE_TYPE(ReferenceQuest)

}  // namespace Morvik
