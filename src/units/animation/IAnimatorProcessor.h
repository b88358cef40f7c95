#pragma once

#include "units/animation/IAnimatorSender.h"
#include "units/animation/IAnimatorSubscriber.h"

namespace Morvik {

// Plays animations on request, and answers.
class IAnimatorProcessor : public virtual IAnimatorSender, public virtual IAnimatorSubscriber {
 public:
  // The two bases share them.
  std::string Description() override = 0;
  void SetDescription(const std::string& description) override = 0;
};

}  // namespace Morvik
