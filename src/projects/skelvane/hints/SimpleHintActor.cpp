/*
 * Tells the hint processors on a touched object that a player's unit has arrived or left. SetActor
 * subscribes to the trigger relay on the parent object, and the two callbacks count the contacts
 * per collider, so that only the first enter and the last exit are passed on. StopListening ends
 * the subscription before the relay is replaced or the object destroyed.
 */
#include "projects/skelvane/hints/SimpleHintActor.h"

#include "combat/health/CollidersProcessor.h"
#include "combat/interaction/IActor.h"
#include "engine/objects/Type.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/hints/IHintProcessor.h"

namespace Morvik {

IPlayer* SimpleHintActor::Player() const { return player_; }

IActor* SimpleHintActor::Actor() const { return actor_; }

void SimpleHintActor::SetActor(IPlayer* player, IActor* actor) {
  if (!player || !actor || !actor->IsMine()) return;
  player_ = player;
  actor_ = actor;
  // Must run while processor still names the old relay: after the next line its callbacks could no
  // longer be removed from there.
  StopListening();
  processor = transform->Parent() ? transform->Parent()->object->Get<CollidersProcessor>() : nullptr;
  if (!processor) return;
  processor->onTriggerEnterCallback.Add(this, &SimpleHintActor::OnTriggerEnterProcess);
  processor->onTriggerExitCallback.Add(this, &SimpleHintActor::OnTriggerExitProcess);
}

void SimpleHintActor::OnTriggerEnterProcess(engine::Collider* other) {
  if (!player_ || !other->object->Get<IHintProcessor>()) return;
  // Each collider of the unit reports its own contact, and the unit is inside until the last one has left.
  if (contacts_[other]++ > 0) return;
  for (IHintProcessor* hints : other->object->GetAll<IHintProcessor>()) hints->OnEnter(player_, actor_);
}

void SimpleHintActor::OnTriggerExitProcess(engine::Collider* other) {
  int32_t* count = contacts_.find(other);
  // An exit that was never counted is ignored. After two enters the first exit leaves 1 and
  // returns, the second reaches 0 and goes on.
  if (!count || --*count > 0) return;
  contacts_.erase(other);
  if (!player_) return;
  for (IHintProcessor* hints : other->object->GetAll<IHintProcessor>()) hints->OnExit(player_, actor_);
}

void SimpleHintActor::StopListening() {
  if (!processor) return;
  processor->onTriggerEnterCallback.RemoveAll(this);
  processor->onTriggerExitCallback.RemoveAll(this);
}

void SimpleHintActor::Disable() { object->SetActive(false); }

void SimpleHintActor::DestroySelf() {
  StopListening();
  engine::Scenes::Destroy(object);
}

ENGINE_TYPE(SimpleHintActor)

}  // namespace Morvik
