#pragma once

#include <cstdint>
#include <vector>

#include "core/services/BehaviourBase.h"
#include "engine/maths/Color.h"
#include "units/looks/IStepController.h"

namespace engine {
class ParticleSystem;
}  // namespace engine

namespace Morvik {

class Clamper;
class IDamageProcessor;
class SoundEventsContainerMono;

// The footsteps of a model, which its clips call for: a sound, and a print that others can follow. The prints
// of a wounded unit are red and last twice as long.
class StepControllerBase : public BehaviourBase, public virtual IStepController {
 public:
  std::vector<Ref<engine::Transform>> points;  // of the feet, by the number of the step
  int32_t effectId = -1;
  engine::Color color = engine::Color::White();  // until it hears of its hit points
  float duration = 4;                            // seconds
  float startSize = 0.32f;
  Ref<SoundEventsContainerMono> container;  // that of its object unless set
  bool drawSteps = true;
  engine::Color normalColor = {0, 1, 0, 1};
  engine::Color injuredColor = {138 / 255.0f, 3 / 255.0f, 3 / 255.0f, 1};

  // Seconds for which the next print will last.
  float Duration() const { return duration * coeffHP_ * coeffAbility_; }
  float CoeffAbility() const { return coeffAbility_; }
  void SetCoeffAbility(float coeff) { coeffAbility_ = coeff; }
  bool DrawSteps() override { return drawSteps; }
  void SetDrawSteps(bool draw) override { drawSteps = draw; }

  // Follows these hit points.
  void Init(IDamageProcessor* damageProcessor);
  void OnChangeHP(Clamper* hp);
  // For clips: with a print and without. The same foot twice in a row is one step, since clips that go over
  // into each other may both call.
  void Step(int32_t step);
  bool SndStep(int32_t step);
  void SoundStep();
  void DrawStep(int32_t step);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  Routine SetStepSettings(Ref<engine::ParticleSystem> print);

  float coeffHP_ = 1;
  float coeffAbility_ = 1;
  int32_t old_ = -1;
  Routine setStepSettingsCoroutine_;
  Link<IDamageProcessor> damageProcessor_;
};

}  // namespace Morvik
