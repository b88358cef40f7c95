/*
 * Lets a spot in a level send bots to itself: a bot whose team may use it is given a follow
 * action, made by the actions factory, towards the spot's transform. Content supplies the team,
 * weight and pause through Describe.
 */
#include "units/bots/InterestPointAI.h"

#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "units/bots/AIBehaviourName.h"
#include "units/bots/IAI.h"
#include "units/bots/IActionsFactory.h"

namespace Morvik {

void InterestPointAI::WhenCreated() {
  // Execute needs something to follow, so an unset transform becomes the component's own.
  if (!transformInterest) transformInterest = transform;
}

bool InterestPointAI::GetAvailable() { return object->IsActive(); }

bool InterestPointAI::Execute(IAI* ai) {
  constexpr float patience = 15;  // seconds
  IActionsFactory* factory = ActionsFactory();
  if (!GetAvailable(int64_t{ai->Team()}) || !factory) return false;
  // The follow ends within 1 of the transform or after 15 seconds, so a spot out of reach can't
  // hold a bot for good.
  ai->AddAction(AIBehaviourName::Calmness, factory->CreateFollow(transformInterest, ai, patience, 1), false);
  return true;
}

void InterestPointAI::Describe(engine::Type& type) {
  type.Field("typePoint", &InterestPointAI::typePoint);
  type.Field("name", &InterestPointAI::name);
  type.Field("transformInterest", &InterestPointAI::transformInterest);
  type.Field("pointInterest", &InterestPointAI::pointInterest);
  type.Field("team", &InterestPointAI::team);
  type.Field("waitAfterExecute", &InterestPointAI::waitAfterExecute);
  type.Field("weightFactor", &InterestPointAI::weightFactor);
}
ENGINE_TYPE(InterestPointAI)

}  // namespace Morvik
