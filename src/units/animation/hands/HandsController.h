#pragma once

#include <string>

#include "engine/objects/Ref.h"
#include "engine/scene/Component.h"

namespace Morvik {

// Puts a model of hands below a point when it starts.
class HandsController : public engine::Component {
 public:
  Ref<engine::Transform> point;
  std::string path = "Models/Hands/HandsMilitary";

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
};

// Marks the body that a player sees of himself. It does nothing.
class FPBodyAnimator : public engine::Component {};

}  // namespace Morvik
