#pragma once

#include "projects/samples/arena/fighters/Gunner.h"

namespace Morvik::Samples {

// Fights for the player, for a while.
class Turret : public Gunner {
 public:
  int32_t lifeTime = 20;       // seconds
  Ref<engine::Transform> top;  // where its countdown stands

  static void Describe(engine::Type& type);

 protected:
  Fighter* Owner() override;
  void WhenStarted() override;

 private:
  Routine Expire();
};

}  // namespace Morvik::Samples
