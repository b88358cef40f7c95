#pragma once

#include <string>

#include "data/requirements/RequirementTimeResource.h"
#include "economy/quests/QuestSection.h"
#include "economy/quests/ReferenceQuestGrade.h"

namespace Morvik {

class DataQuest;

// A goal outside of matches, with a ladder of targets. Each kind watches one of the player's records and
// turns that into an amount; the player's progress is a DataQuest.
class ReferenceQuest : public Reference {
 public:
  QuestSection section = QuestSection::Achievements;
  // Its period. With a time record, the amount begins at 0 at the first start after each period, and a
  // collected quest begins anew.
  Ref<RequirementTimeResource> requirement = New<RequirementTimeResource>();
  Ref<ReferenceQuestGrades> grades = New<ReferenceQuestGrades>();
  // For windows: a smaller amount is the better one.
  bool lowerBetter = false;
  // A grade that is reached is passed at once, without a reward.
  bool nextGradeOnComplete = false;
  // It begins to watch when the profile loads.
  bool checkOnInit = true;
  // For the daily tasks: it begins anew with each match.
  bool sessionQuest = false;

  QuestSection Section() const { return section; }
  ReferenceQuestGrades* Grades() const { return grades; }
  bool LowerBetter() const { return lowerBetter; }
  bool NextGradeOnComplete() const { return nextGradeOnComplete; }
  bool CheckOnInit() const { return checkOnInit; }
  bool SessionQuest() const { return sessionQuest; }
  bool IsActive() const { return false; }

  // Its Data, as what it is.
  DataQuest* Progress();
  // None without the player's record, and past the end of the ladder.
  ReferenceQuestGrade* CurrentGrade();
  ReferenceQuestGrade* NextGrade();

  // Names its kind in the stored form: "quest.ads".
  virtual std::string QuestType() = 0;
  // Kinds begin to watch their record; this one looks after the period. It may be called again.
  virtual void Init(IPayer* payer);
  // Completes the quest if its target is reached.
  virtual void Check();
  virtual void Complete();
  // Pays the current grade, if its target was reached.
  virtual void GetReward(IPayer* payer);

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;

  // Each change of the record calls Check from now on, once. None is ignored.
  void Watch(Morvik::Data* record);
  // For the Check of a kind: the amount that the player has now. A collected quest stays at its target.
  void Reach(double amount);
  // For Name: translated, with the current target as {0}; without one, the key.
  std::string NameWithTarget(int64_t more = 0);
  virtual bool IsReached(ReferenceQuestGrade* grade);
  // For GetReward: its reward is due.
  bool IsEarned(ReferenceQuestGrade* grade);

 private:
  void CheckGrades(engine::Faults& faults);

  Link<Morvik::Data> watched_;
};

}  // namespace Morvik
