/*
 * Holds what content says about an interest point and answers the questions bots ask of it. Visits
 * leave no trace here: the point is neither reserved nor used up.
 */
#pragma once

#include "core/services/BehaviourBase.h"
#include "core/values/Clamper.h"
#include "units/bots/IInterestPointAI.h"

namespace Morvik {

// A place in a level that bots like to visit.
class InterestPointAI : public BehaviourBase, public virtual IInterestPointAI {
 public:
  std::string typePoint;
  std::string name;
  Ref<engine::Transform> transformInterest;  // left out, its own
  // Only handed out by PointInterest(); Execute heads for transformInterest.
  engine::Vector3 pointInterest;
  int32_t team = 0;
  Ref<Clamper> waitAfterExecute = New<Clamper>(0.5f, 0.5f, 1.5f);
  float weightFactor = 1;

  std::string TypePoint() override { return typePoint; }
  std::string Name() override { return name; }
  int32_t Team() override { return team; }
  engine::Transform* TransformInterest() override { return transformInterest; }
  Clamper* WaitAfterExecute() override { return waitAfterExecute; }
  void SetWaitAfterExecute(Clamper* wait) override { waitAfterExecute = wait; }
  engine::Vector3 PointInterest() override { return pointInterest; }
  float WeightFactor() override { return weightFactor; }
  void SetWeightFactor(float factor) override { weightFactor = factor; }
  // Several bots may head for the same point at once.
  bool IsBeingUsed(IActor*) override { return false; }
  bool GetAvailable(IActor*) override { return GetAvailable(); }
  // With team 2, asking as 2 gives true and as 3 false; with team -1 both give true. Whether the
  // object is active plays no part.
  bool GetAvailable(int64_t asking) override { return asking == team || team == -1; }
  // While its object is on.
  bool GetAvailable() override;
  bool GetCompleted() override { return false; }
  bool Execute(IAI* ai) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
};

}  // namespace Morvik
