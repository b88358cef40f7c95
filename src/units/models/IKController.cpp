/*
 * Holds the goals that the current model offers for hands and feet and applies them whenever the
 * animator has posed. Goals come from the model found at the start and later from
 * ModelInstantiated; a reload switches those of the left hand off for a while.
 */
#include "units/models/IKController.h"

#include "engine/animation/Animator.h"
#include "engine/objects/Log.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "units/animation/hands/HandsAnimationType.h"
#include "units/models/IModel.h"

namespace Morvik {

void IKController::WhenStarted() {
  if (!animator) animator = object->Get<engine::Animator>();
  // Hooked up only here, so the animator has to be in place by the start.
  if (animator) animator->posed.Add(this, &IKController::OnAnimatorIK);
  TakeGoalsOf(object->GetBelow<IModel>());
}

void IKController::Reaction(Message message, const Params& parameters) {
  if (message == Message::AnimationRequest) {
    engine::Log::Info("AnimationRequest", this);
    if (parameters.Get<HandsAnimationType>() == HandsAnimationType::Reload)
      Start(Reload(engine::Limb::LeftHand));
  } else if (message == Message::ModelInstantiated) {
    engine::Log::Info("ModelInstantiated", this);
    TakeGoalsOf(parameters.Get<IModel>());
  }
}

void IKController::TakeGoalsOf(IModel* model) {
  // A model without any elements leaves the former goals in force.
  if (model && !model->IKElements().empty()) elements_ = model->GetIKByType(type);
}

Routine IKController::Reload(engine::Limb goal) {
  SetGoalActive(goal, false);
  // A fixed time, whatever the clip. If the model changes meanwhile, the second call works on the
  // new elements.
  co_await Seconds(3);
  SetGoalActive(goal, true);
}

void IKController::SetGoalActive(engine::Limb goal, bool active) {
  for (IIKElement* element : elements_) {
    if (element && element->Goal() == goal) element->SetActive(active);
  }
}

void IKController::OnAnimatorIK() {
  if (!animator) return;
  // The animator keeps its goals: a hand would go on reaching for where a weapon has been.
  using engine::Limb;
  for (Limb limb : {Limb::LeftFoot, Limb::RightFoot, Limb::LeftHand, Limb::RightHand})
    animator->limbs[limb] = {};
  // Comes after the clearing, which would otherwise wipe the new goals. Elements are also called
  // with false, so that they can let go.
  for (IIKElement* element : elements_) {
    if (element) element->Enable(animator, ikActive && IsOn());
  }
}

void IKController::Describe(engine::Type& type) {
  type.Field("animator", &IKController::animator);
  type.Field("ikActive", &IKController::ikActive);
  type.Field("type", &IKController::type);
}
ENGINE_TYPE(IKController)

}  // namespace Morvik
