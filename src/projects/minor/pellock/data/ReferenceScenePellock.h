#pragma once

#include "data/levels/ReferenceSceneBase.h"
#include "data/references/ReferenceCollectionOf.h"
#include "data/requirements/RequirementAmountValue.h"
#include "economy/rewards/ReferenceRewardUniversal.h"

namespace Morvik::PELLOCK {

// A town that opens after a number of runs.
class ReferenceScenePellock : public ReferenceSceneBase {
 public:
  Ref<ReferenceRewardUniversal> reward;
  int64_t difficult = 0;

  RequirementAmountValue* Requirement() override { return As<RequirementAmountValue>(requirement.Get()); }
  ReferenceRewardUniversal* Reward() const { return reward; }
  int64_t Difficult() const { return difficult; }

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;
};

class ReferenceScenesPellock : public ReferenceCollectionOf<ReferenceScenePellock, ReferenceType::Scenes> {
 public:
  int32_t startCycle = 20;  // where play goes on after the last one

  int32_t StartCycle() const { return startCycle; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik::PELLOCK
