#pragma once

#include "economy/quests/ReferenceQuest.h"

namespace Morvik {

// Own so many units of one kind.
class ReferenceQuestUnit : public ReferenceQuest {
 public:
  std::string unitId;

  // With the level of the unit as {1}.
  std::string Name() override;
  std::string QuestType() override { return "quest.unit"; }
  void Init(IPayer* payer) override;
  void Check() override;

  static void Describe(engine::Type& type);

 private:
  Morvik::Data* Unit();

  Link<Morvik::Data> dataUnit_;
};

}  // namespace Morvik
