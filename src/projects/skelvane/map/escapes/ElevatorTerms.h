#pragma once

#include <string>

#include "core/services/BehaviourBase.h"
#include "projects/skelvane/map/ITerms.h"

namespace Morvik {

// On the objective of an elevator, which leaves soon after each call, and can be called again a while later.
// In its texts for survivors, {0} is how long that takes.
class ElevatorTerms : public BehaviourBase, public virtual ITerms {
 public:
  std::string Lack() override;
  float Wait() override;
  std::string Fill(const std::string& text) override;
};

}  // namespace Morvik
