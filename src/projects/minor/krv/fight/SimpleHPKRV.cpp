/*
 * Takes hits for a unit: lowers its hp, halts it for the frame of the hit, and plays either pain
 * or death. Derived classes extend HitBegin, HitEnd and Death, which Damage reaches directly or
 * through the Hit routine.
 */
#include "projects/minor/krv/fight/SimpleHPKRV.h"

#include "engine/animation/Animator.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "media/sound/players/SoundEventsContainerMono.h"

namespace Morvik::KRV {

void SimpleHPKRV::WhenStarted() {
  if (auto* found = object->GetBelow<engine::Animator>()) animator = found;
}

bool SimpleHPKRV::Damage(float damage) {
  hp->Increment(-damage);
  // Further hits in the same frame join the routine that runs, so HitBegin and HitEnd stay in
  // pairs.
  if (!hitRoutine_.IsRunning()) Start(Hit(), &hitRoutine_);
  // A deadly hit returns before the "Hit" trigger and the pain sound. At the minimum, each further
  // hit calls Death again.
  if (hp->Minimum()) {
    Death();
    return true;
  }
  if (animator) animator->SetTrigger("Hit");
  PlaySound("pain");
  return false;
}

Routine SimpleHPKRV::Hit() {
  HitBegin();
  co_await FrameEnd();
  HitEnd();
}

void SimpleHPKRV::Death() {
  PlaySound("death");
  if (!animator) return;
  // Whatever else began in this frame would raise the dead.
  animator->ResetTrigger("Hit");
  animator->ResetTrigger("Attack");
  animator->SetTrigger("Death");
  animator->SetInt("stateID", 0);
}

void SimpleHPKRV::PlaySound(const std::string& event) {
  if (soundEventsContainer) soundEventsContainer->Play(event, {transform, transform->Position()});
}

void SimpleHPKRV::Describe(engine::Type& type) {
  type.Field("hp", &SimpleHPKRV::hp);
  type.Field("speed", &SimpleHPKRV::speed);
  type.Field("soundEventsContainer", &SimpleHPKRV::soundEventsContainer);
}
ENGINE_TYPE(SimpleHPKRV)

}  // namespace Morvik::KRV
