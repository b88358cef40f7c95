#pragma once

#include "combat/quests/QuestObject.h"

namespace Morvik {

// Below the power lever: a pull helps a quest only while the power isn't as that quest needs it.
class PowerQuestObject : public QuestObject {
 public:
  bool needsPower = true;

  bool Available() override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
