/*
 * Passes a clip's DoDamage call on to the damage actor of the unit.
 */
#include "combat/health/SimpleDamageReceiver.h"

#include "combat/health/IDamageActor.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void SimpleDamageReceiver::Init(IDamageActor* simpleDamage) { simpleDamage_ = simpleDamage; }

void SimpleDamageReceiver::DoDamage() {
  // The search waits for the first call and its result is kept. With no parent, or no actor found,
  // the call does nothing and the next one searches again.
  if (!simpleDamage_ && transform->Parent())
    simpleDamage_ = transform->Parent()->object->GetBelow<IDamageActor>();
  if (simpleDamage_) simpleDamage_->DoDamage();
}

void SimpleDamageReceiver::Describe(engine::Type& type) {
  type.Method("DoDamage", &SimpleDamageReceiver::DoDamage);
}
ENGINE_TYPE(SimpleDamageReceiver)

}  // namespace Morvik
