#pragma once

#include <string>

#include "engine/maths/Vector3.h"
#include "media/tweens/TweenBase.h"

namespace Morvik {

class TweenScale : public TweenBase {
 public:
  std::string id;  // for logs; numbered by itself when empty
  engine::Vector3 startValue{1, 1, 1};
  engine::Vector3 targetValue{1.1f, 1.1f, 1.1f};
  bool setOnStart = false;  // takes the start value before the delay

  bool Start() override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
