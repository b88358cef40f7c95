/*
 * Declares a component that moves its transform between two positions, with timing taken from
 * TweenBase.
 */
#pragma once

#include "engine/maths/Vector3.h"
#include "media/tweens/TweenBase.h"

namespace Morvik {

class TweenPosition : public TweenBase {
 public:
  engine::Vector3 startValue{1, 1, 1};
  engine::Vector3 targetValue{1.1f, 1.1f, 1.1f};

  bool Start() override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
