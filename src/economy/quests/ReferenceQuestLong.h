/*
 * A quest whose amount is the value of one long record.
 */
#pragma once

#include "economy/quests/ReferenceQuest.h"

namespace Morvik {

// Bring a counter to the target.
class ReferenceQuestLong : public ReferenceQuest {
 public:
  std::string longId;

  std::string QuestType() override { return "quest.long"; }
  void Init(IPayer* payer) override;
  void Check() override;

  static void Describe(engine::Type& type);

 private:
  Morvik::Data* Counter();

  // Once Counter() has filled it, a new longId has no effect while the link holds.
  Link<Morvik::Data> dataLong_;
};

}  // namespace Morvik
