/*
 * Gates on a quest of the player having gone past a grade. DataQuest finds the record by id and
 * keeps it, Goal reads from its reference what the grade asks for, and Percent and Text set the
 * counted amount against that.
 */
#include "data/requirements/RequirementQuestComplete.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "economy/quests/DataQuest.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"

namespace Morvik {

DataQuest* RequirementQuestComplete::DataQuest() {
  if (!dataQuest_ && !questId.empty())
    dataQuest_ = ExtensionsBase::GetData<Morvik::DataQuest>(ReferenceType::Quests, questId);
  return dataQuest_;
}

std::optional<double> RequirementQuestComplete::Goal() {
  // DataQuest fills dataQuest_, so the field may be read right after it. Percent and Text rely on
  // the same: a goal means that the record is there.
  ReferenceQuest* quest = DataQuest() ? dataQuest_->Reference() : nullptr;
  ReferenceQuestGrade* grade = quest ? quest->grades->At(level) : nullptr;
  return grade ? std::optional(grade->amount) : std::nullopt;
}

bool RequirementQuestComplete::IsNull() {
  return Id().empty() || questId.empty() || questId == "quests.empty";
}

bool RequirementQuestComplete::Check(IPayer*) {
  // The grade has to be left behind, not just reached: with level 2 the quest must be at 3. A
  // requirement authored empty passes, but an id without a record fails.
  return IsNull() || (DataQuest() && dataQuest_->Level() > level);
}

double RequirementQuestComplete::Percent(IPayer*) {
  const std::optional<double> goal = Goal();
  // 5 counted of 10 gives 0.5. The share isn't capped at 1, and without a goal it is 1.
  return goal ? dataQuest_->Amount() / *goal : 1;
}

std::string RequirementQuestComplete::Text(IPayer*, bool) {
  const std::optional<double> goal = Goal();
  return goal ? engine::Text::Format("{0}/{1}", dataQuest_->Amount(), *goal)
              : ExtensionMethods::Translate(label);
}

std::string RequirementQuestComplete::Description() {
  ReferenceQuest* quest = DataQuest() ? dataQuest_->Reference() : nullptr;
  return quest ? ExtensionMethods::Translate(quest->Name()) : "";
}

void RequirementQuestComplete::Keys(RecordKeys& keys) {
  Requirement::Keys(keys);
  // Reading may bring another questId, and the kept record would still be that of the former
  // quest.
  if (keys.IsReading()) dataQuest_ = nullptr;
}

void RequirementQuestComplete::Describe(engine::Type& type) {
  type.Stored("questId", &RequirementQuestComplete::questId);
  type.Stored("level", &RequirementQuestComplete::level);
  type.Stored("label", &RequirementQuestComplete::label);
}
ENGINE_TYPE(RequirementQuestComplete)

}  // namespace Morvik
