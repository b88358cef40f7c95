/*
 * Runs a bot's actions one at a time and has its unit use objects. Actions wait in one queue per
 * behaviour name; each Update takes a single step, which picks the behaviour, continues the
 * running action, begins the one handed over or hands over the next. Using an object is separate
 * from the queues: an action asks Use repeatedly until it answers true.
 */
#include "units/bots/AI.h"

#include "combat/interaction/IActor.h"
#include "combat/interaction/IInteractive.h"
#include "core/messages/Message.h"
#include "core/services/OptionalServices.h"
#include "engine/maths/Ray.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/objects/Log.h"
#include "engine/objects/NotImplemented.h"
#include "units/animation/Turning.h"
#include "units/bots/AIBehaviour.h"
#include "units/bots/actions/AIActionBase.h"
#include "units/controllers/IUnitController.h"
#include "world/flow/IGameManager.h"
#include "world/input/ButtonKey.h"
#include "world/input/ButtonMode.h"

namespace Morvik {

std::string AI::Description() { return "[AI] " + (object ? object->name : "NULL"); }

float AI::PanicDistance() { throw engine::NotImplemented("AI::PanicDistance"); }

void AI::SetPanicDistance(float) { throw engine::NotImplemented("AI::SetPanicDistance"); }

void AI::Start() {
  // Looked up anew at each call, so a second Start finds components that were added after the
  // first.
  unit = object->Get<IUnitController>();
  pathTimer->Reset();
  Event(Message::Button, {ButtonKey::Tab, ButtonMode::Down});
  Event(Message::Button, {ButtonKey::Walk, ButtonMode::Down});
  transform = object->transform;
  interactiveActor = object->GetBelow<IActor>();
}

void AI::Update() {
  SetCurrentAction();
  Check();
}

// An action is handed over in one thought, and begins in the next.
void AI::SetCurrentAction() {
  if (!enabled_ || aiBehaviour_.empty()) return;
  IGameManager* game = OptionalServices::GameManager();
  if (!game || !game->Current()) return;

  if (!currentBehaviour_) {
    // This stays null while actions wait only under other names, and is then tried again in the
    // next thought.
    SetCurrentBehavior(GetBehaviour(status));
  } else if (currentAction_ && !currentAction_->Ended) {
    currentAction_->Process();
  } else if (handedOver_) {
    currentAction_ = std::exchange(handedOver_, nullptr);
    // Until now the action was still first in its queue. If it stayed there, it would be handed
    // over again after its end.
    currentBehaviour_->RemoveAction(currentAction_);
    currentAction_->Process();
  } else {
    // If an action ends in thought 5, the next is handed over in thought 6 and first processed in
    // thought 7.
    handedOver_ = PriorityAction();
  }
}

AIBehaviour* AI::GetBehaviour(AIBehaviourName name) const {
  // Unlike the lookup in BehaviourFor, this adds no entry for an unknown name.
  const Ref<AIBehaviour>* behaviour = aiBehaviour_.find(name);
  return behaviour ? behaviour->Get() : nullptr;
}

void AI::SetCurrentBehavior(AIBehaviour* behaviour) {
  currentBehaviour_ = behaviour;
  // An action that was handed over before the change keeps its turn.
  if (!handedOver_) handedOver_ = PriorityAction();
}

AIActionBase* AI::PriorityAction() const {
  return currentBehaviour_ ? currentBehaviour_->PriorityAction() : nullptr;
}

AIBehaviour* AI::BehaviourFor(AIBehaviourName name, AIActionBase* action) {
  if (!action) {
    engine::Log::Error("Action is null for [" + engine::ToText(name) + "] action  to " + object->name,
                       object);
    return nullptr;
  }
  // The index operator adds an empty entry for a new name, which the next line fills. A null
  // action has returned before that and leaves no entry behind.
  Ref<AIBehaviour>& behaviour = aiBehaviour_[name];
  if (!behaviour) behaviour = New<AIBehaviour>(name);
  return behaviour;
}

void AI::AddAction(AIBehaviourName name, AIActionBase* action, bool stopCurrent) {
  if (AIBehaviour* behaviour = BehaviourFor(name, action)) behaviour->AddAction(action, stopCurrent);
}

void AI::AppendAction(AIBehaviourName name, AIActionBase* action) {
  if (AIBehaviour* behaviour = BehaviourFor(name, action)) behaviour->AppendAction(action);
}

// Takes back an action that waits or was handed over. A running one stays in currentAction_ until
// its Ended flag lets the next one in.
void AI::EndAction(AIActionBase* action) {
  if (handedOver_ == action) handedOver_ = nullptr;
  if (AIBehaviour* behaviour = GetBehaviour(status)) behaviour->RemoveAction(action);
}

void AI::ClearActions() {
  handedOver_ = nullptr;
  // Only the queue of the current behaviour is emptied; those under other names keep their
  // actions.
  if (currentBehaviour_) currentBehaviour_->ClearActions();
  currentAction_ = nullptr;
}

bool AI::Follow(const engine::Vector3& target, float) {
  point = target;
  // The target is only remembered. False tells the action to go on asking.
  return false;
}

bool AI::Use(IInteractive* target) {
  constexpr float reach = 3;
  // A unit that is busy gives false, so the action asks again later.
  if (!unit || unit->InInteractionProcess()) return false;
  if (!target || !transform || !target->Transform()) return false;
  // Along the ground, since some things have their place high above it.
  const float distance = Turning::Flat(target->Transform()->Position() - transform->Position()).Length();
  // True also means that there is nothing to be done, so that the action doesn't wait forever for
  // an object it can't use.
  if (distance > reach || target->Completed() || !target->GetAvailable()) return true;
  if (interactive) {
    // Repeated calls during a use end here and don't start it anew.
    if (interactive == target && target->IsBeingUsed(interactiveActor)) return target->Completed();
    // Reached for another object, or for the same one when the actor no longer uses it. The old
    // use is let go before a new one starts.
    ReleaseInteractive();
    if (interactiveActor) interactiveActor->StopUseCurrentObject();
  }
  interactive = target;
  if (!unit->StartUse(target, 1)) {
    interactive = nullptr;
    return true;
  }
  // Added only once the unit has accepted, so a refusal leaves no handler to remove.
  target->OnComplete().Add(this, &AI::OnCompleteInteractive);
  return target->Completed();
}

void AI::OnCompleteInteractive() { ReleaseInteractive(); }

void AI::ReleaseInteractive() {
  // Must come before the pointer is cleared. A handler left on an old object would release the new
  // one when the old completes.
  if (interactive) interactive->OnComplete().Remove(this, &AI::OnCompleteInteractive);
  interactive = nullptr;
}

void AI::AimintToPoint(const engine::Vector3& target) {
  // Needs Start to have run, which sets the transform.
  const engine::Vector3 position = transform->Position();
  Event(Message::Aiming, {engine::Ray{position, (target - position).Normalized()}, target});
}

engine::NavigationAgent* AI::Agent() {
  if (agent) return agent;
  agent = object->Get<engine::NavigationAgent>();
  if (!agent) agent = object->Add<engine::NavigationAgent>();
  // Copied once, when the agent is first asked for. A speed set after that doesn't reach the agent
  // from here.
  if (speed) agent->speed = speed->current;
  agent->angularSpeed = 1000;
  agent->acceleration = 30;
  agent->avoidance = false;
  return agent;
}

}  // namespace Morvik
