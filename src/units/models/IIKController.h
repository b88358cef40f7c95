#pragma once

#include <vector>

#include "core/messages/ISubscriber.h"
#include "engine/objects/Ref.h"

namespace Morvik {

class IIKElement;

// Brings the hands and feet of a character to their goals.
class IIKController : public virtual ISubscriber {
 public:
  // In place of those it had.
  virtual void SetIKElements(const std::vector<Ref<IIKElement>>& elements) = 0;
};

}  // namespace Morvik
