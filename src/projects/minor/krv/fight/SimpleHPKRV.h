#pragma once

#include <string>

#include "core/services/BehaviourBase.h"
#include "core/values/Clamper.h"

namespace engine {
class Animator;
}

namespace Morvik {
class SoundEventsContainerMono;
}

namespace Morvik::KRV {

// Whoever can be hurt: the player's unit and its enemies.
class SimpleHPKRV : public BehaviourBase {
 public:
  Ref<engine::Animator> animator;  // the first one on its object or below
  Ref<Clamper> hp = New<Clamper>(0, 3, 3);
  Ref<Clamper> speed = New<Clamper>(0, 1, 1);  // metres a second
  Ref<SoundEventsContainerMono> soundEventsContainer;

  Clamper* HP() const { return hp; }
  Clamper* Speed() const { return speed; }
  void SetHP(float value) { hp = New<Clamper>(value); }
  // True if it was deadly, also for who was dead already.
  virtual bool Damage(float damage);
  virtual void Death();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  // Around the frame of a hit.
  virtual void HitBegin() { speed->current = 0; }
  virtual void HitEnd() { speed->current = speed->max; }
  void PlaySound(const std::string& event);

 private:
  Routine Hit();

  Routine hitRoutine_;
};

}  // namespace Morvik::KRV
