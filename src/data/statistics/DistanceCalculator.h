#pragma once

#include <cmath>

#include "core/messages/Sender.h"
#include "core/services/BehaviourBase.h"

namespace Morvik {

// Reports how its object moves to the statistics of the match.
class DistanceCalculator : public BehaviourBase, public Sender {
 public:
  float timer = 1;  // seconds between two reports

  // The root of the sum of the squares of each frame's step: not the length of the way.
  float Distance() const { return std::sqrt(distanceSqr_); }
  std::string Description() override;
  void SetDescription(const std::string& description) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;

 private:
  Routine Report(float period);

  float distanceSqr_ = 0;
  engine::Vector3 lastPosition_;
};

}  // namespace Morvik
