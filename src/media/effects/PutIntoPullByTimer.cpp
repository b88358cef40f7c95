/*
 * Counts down in game time, then hands the particle system and its id to the effects service. Put
 * fixes the end as a point in time and each countdown waits for what is left until then, so
 * SetTimer can move the end and restart the routine without losing the time already passed.
 */
#include "media/effects/PutIntoPullByTimer.h"

#include "core/routines/ICoroutines.h"
#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "media/effects/IEffects.h"

namespace Morvik {

void PutIntoPullByTimer::SetTimer(float seconds) {
  if (seconds == timer_) return;
  // When 1.5 becomes 2 after one second, the end moves by 0.5 and the new countdown waits one more
  // second.
  end_ += seconds - timer_;
  timer_ = seconds;
  if (countdown_.IsRunning()) Restart();
}

void PutIntoPullByTimer::Put() {
  FindParticles();
  end_ = engine::Client::Current().clock.NowExact() + timer_;
  Restart();
}

void PutIntoPullByTimer::Restart() {
  if (ICoroutines* runner = Coroutines()) runner->StartStaticCoroutine(this, CountDown(), &countdown_);
}

void PutIntoPullByTimer::FindParticles() {
  if (!particleSystem) particleSystem = object->Get<engine::ParticleSystem>();
}

Routine PutIntoPullByTimer::CountDown() {
  // Negative when SetTimer has moved the end into the past.
  const double left = end_ - engine::Client::Current().clock.NowExact();
  co_await Seconds(static_cast<float>(left));
  if (IEffects* effects = Effects()) effects->PutIntoPool(id, particleSystem);
}

void PutIntoPullByTimer::Describe(engine::Type& type) {
  type.Field("id", &PutIntoPullByTimer::id);
  type.Field("timer", &PutIntoPullByTimer::timer_);
  type.Field("particleSystem", &PutIntoPullByTimer::particleSystem);
}
ENGINE_TYPE(PutIntoPullByTimer)

}  // namespace Morvik
