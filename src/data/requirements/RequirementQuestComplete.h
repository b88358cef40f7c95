#pragma once

#include <optional>

#include "data/requirements/Requirement.h"

namespace Morvik {

class DataQuest;

// The player is beyond a grade of a quest. Without a record of that quest he isn't.
class RequirementQuestComplete : public Requirement {
 public:
  std::string questId;
  int64_t level = 0;
  // The key of the text that stands in for the progress where that is unknown.
  std::string label;

  Morvik::DataQuest* DataQuest();

  std::string RequirementType() override { return "requirement.quest"; }
  bool IsNull() override;
  bool Check(IPayer* payer) override;
  double Percent(IPayer* payer) override;
  // "3/10"
  std::string Text(IPayer* payer, bool formated) override;
  // The name of the quest, translated.
  std::string Description() override;

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  // What the grade asks for; nothing without a record, a reference or such a grade.
  std::optional<double> Goal();

  Link<Morvik::DataQuest> dataQuest_;
};

}  // namespace Morvik
