#pragma once

#include "data/requirements/IQuestProgress.h"
#include "data/requirements/Requirement.h"

namespace Morvik {

// The player is beyond a grade of a quest. Without a record of that quest he isn't.
class RequirementQuestComplete : public Requirement {
 public:
  std::string questId;
  int64_t level = 0;
  // The key of the text that stands in for the progress where that is unknown.
  std::string label;

  IQuestProgress* DataQuest();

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
  std::optional<double> Goal();

  Link<IQuestProgress> dataQuest_;
};

}  // namespace Morvik
