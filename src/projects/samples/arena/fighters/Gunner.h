#pragma once

#include "core/services/BehaviourBase.h"
#include "core/values/Clamper.h"

namespace engine {
class LineRenderer;
}

namespace Morvik::Samples {

class Fighter;

// Turns to the nearest opponent whom it sees during the game, and fires at him.
class Gunner : public BehaviourBase {
 public:
  Ref<engine::Transform> muzzle;
  Ref<engine::LineRenderer> tracer;
  Ref<Clamper> damage = New<Clamper>();  // a hit does between its bounds
  float reach = 20;                      // metres
  float aimTime = 1.2f;                  // seconds from the first sight to the first shot
  float interval = 0.8f;                 // and between shots
  float accuracy = 0.6f;                 // the share of shots that hit

  static void Describe(engine::Type& type);

 protected:
  // For whom it fights; none while it can't.
  virtual Fighter* Owner() = 0;
  Fighter* Target() const;
  // For a moment with each shot.
  bool IsFiring() const;

  void WhenStarted() override { Start(Watch()); }
  void EachFrame() override;

 private:
  Routine Watch();
  Fighter* Look();
  void Fire();

  Link<Fighter> target_;
};

}  // namespace Morvik::Samples
