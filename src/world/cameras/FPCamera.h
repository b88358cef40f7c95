#pragma once

#include "engine/maths/Vector2.h"
#include "world/cameras/CameraBehaviour.h"

namespace Morvik {

// Looks around with a locked cursor, and nothing more. It reads one message for each axis.
class FPCamera : public CameraBehaviour {
 public:
  engine::Vector2 sensitive = {10, 5};  // to the side; up and down
  engine::Vector3 localEuler;           // of the rig

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;

 private:
  engine::Vector2 axis_;
};

}  // namespace Morvik
