#pragma once

#include "core/services/BehaviourBase.h"
#include "core/values/Clamper.h"

namespace engine {
class LineRenderer;
}

namespace Morvik::Samples {

class Fighter;
class IOpponent;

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
  std::string icon;                      // the picture of its weapon, for the feed

  static void Describe(engine::Type& type);

 protected:
  // For whom it fights; none while it can't.
  virtual Fighter* Owner() = 0;
  // How far off it notices opponents, in metres.
  virtual float Reach() { return reach; }
  // Asked before each shot.
  virtual bool MayFire() { return true; }
  IOpponent* Target() const;
  // For a moment with each shot.
  bool IsFiring() const;

  void WhenStarted() override { Start(Watch()); }
  void EachFrame() override;

 private:
  Routine Watch();
  IOpponent* Look();
  void Fire();

  Link<IOpponent> target_;
};

}  // namespace Morvik::Samples
