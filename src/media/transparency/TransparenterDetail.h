#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"

namespace Morvik {

class ITransparenterObject;

// Hides all marked scenery in a thick ray, which begins behind its origin. All of it comes back together,
// once the ray hits nothing at all. It looks in every third frame.
class TransparenterDetail : public BehaviourBase {
 public:
  int32_t mask = 0;               // layers
  Ref<engine::Transform> origin;  // its own unless set

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;

 private:
  std::vector<Link<ITransparenterObject>> transparents_;
  uint64_t frame_ = 0;
};

}  // namespace Morvik
