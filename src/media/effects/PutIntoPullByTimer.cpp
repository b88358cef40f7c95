#include "media/effects/PutIntoPullByTimer.h"

#include "core/routines/ICoroutines.h"
#include "engine/graphics/ParticleSystem.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "media/effects/IEffects.h"

namespace Morvik {

void PutIntoPullByTimer::SetTimer(float seconds) {
  left_ += seconds - timer_;
  timer_ = seconds;
}

void PutIntoPullByTimer::Put() {
  FindParticles();
  if (ICoroutines* runner = Coroutines()) runner->StartStaticCoroutine(this, CountDown());
}

void PutIntoPullByTimer::FindParticles() {
  if (!particleSystem) particleSystem = object->Get<engine::ParticleSystem>();
}

Routine PutIntoPullByTimer::CountDown() {
  left_ = timer_;
  while (left_ >= 0) {
    co_await FrameEnd();
    left_ -= engine::Client::Current().clock.Delta();
  }
  if (IEffects* effects = Effects()) effects->PutIntoPool(id, particleSystem);
}

void PutIntoPullByTimer::Describe(engine::Type& type) {
  type.Field("id", &PutIntoPullByTimer::id);
  type.Field("timer", &PutIntoPullByTimer::timer_);
  type.Field("particleSystem", &PutIntoPullByTimer::particleSystem);
}
ENGINE_TYPE(PutIntoPullByTimer)

}  // namespace Morvik
