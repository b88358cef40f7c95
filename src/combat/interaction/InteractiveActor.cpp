/*
 * Tracks the objects in a unit's zone and runs its use of one of them. Zone entry fills the lists;
 * each frame then offers the usable objects in sight and picks the nearest. StartUse leads to
 * StartUseReceive, which is also the way in for starts announced by other clients, and completion
 * comes back through OnUsedObjectComplete. Leaving the zone, completing, switching and disabling
 * end the use through StopUseCurrentObject, which works on usedObject_ and so must run before that
 * link is changed.
 */
#include "combat/interaction/InteractiveActor.h"

#include <algorithm>
#include <limits>

#include "combat/health/CollidersProcessor.h"
#include "combat/interaction/IInteractive.h"
#include "core/debug/DebugTools.h"
#include "core/services/OptionalServices.h"
#include "core/values/Clamper.h"
#include "engine/content/Layers.h"
#include "engine/objects/Type.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/scene/SceneObject.h"
#include "online/backend/IServer.h"
#include "units/controllers/IAbilitiesController.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

std::string InteractiveActor::Name() { return object->name; }

void InteractiveActor::SetOwner(IUnitController* owner) { owner_ = owner; }

void InteractiveActor::SetAbilities(IAbilitiesController* abilities) { abilities_ = abilities; }

void InteractiveActor::WhenStarted() {
  mask_ = engine::Layers::Mask({"Default", "Second Floor"});
  if (!collidersProcessor) return;
  collidersProcessor->onTriggerEnterCallback.Add(this, &InteractiveActor::OnZoneEnter);
  collidersProcessor->onTriggerExitCallback.Add(this, &InteractiveActor::OnZoneExit);
}

void InteractiveActor::WhenDestroyed() {
  // Else the object would stay taken for the rest of the match. Nothing is sent: each client sees the unit
  // go.
  if (usedObject_ && usedObject_->Transform()) usedObject_->StopInteractReceive(this);
}

void InteractiveActor::Offer(IInteractive* interactive, bool offered) {
  interactive->SetVisible(offered);
  interactive->SetInteractable(offered);
}

bool InteractiveActor::IsThere(IInteractive* interactive) {
  engine::Transform* place = interactive ? interactive->Transform() : nullptr;
  return place && place->object->IsActive();
}

bool InteractiveActor::Sees(IInteractive* interactive) {
  if (interactive->IgnoreRaycast()) return true;
  const engine::Vector3 eyes = rayPoint ? rayPoint->Position() : transform->Position();
  // Aiming 0.2 above the origin keeps the floor that an object stands on from hiding it.
  const engine::Vector3 offTheGround = interactive->Transform()->Position() + engine::Vector3{0, 0.2f, 0};
  return !engine::Physics::CastLine(eyes, offTheGround, mask_);
}

// Objects join the list only while isMine_ is set, so a unit that never had it gets false.
bool InteractiveActor::Reaches(IInteractive* interactive) {
  const auto end = currentInteractives_.end();
  return std::find(currentInteractives_.begin(), end, interactive) != end && Sees(interactive);
}

bool InteractiveActor::TakesAtOnce(IInteractive* interactive) const {
  return instaPickUp && interactive->PickUp() && !interactive->Heavy() && !interactive->UseOnPickup();
}

void InteractiveActor::OnZoneEnter(engine::Collider* other) {
  auto* interactive = other->object->Get<IInteractive>();
  if (!interactive || !interactive->Transform()) return;
  // Team -1 is open to any team: for a unit of team 1, objects of team -1 or 1 go on to the checks
  // below, while one of team 2 goes to the enemy list.
  if (interactive->Team() != -1 && interactive->Team() != team_) {
    enemyInteractives_.emplace_back(interactive);
  } else if (!interactive->GetAvailable(this)) {
    // It is in use, so it is shown without being made interactable, and it does not join the list.
    if (interactive->IsSingleUse() && interactive->ActorsCount() > 0) interactive->SetVisible(true);
  } else if (isMine_) {
    // What is done may be there to be used again later, as an elevator is to be called.
    if (IsEnabled() && !interactive->Completed()) Offer(interactive, true);
    currentInteractives_.emplace(currentInteractives_.begin(), interactive);
    if (TakesAtOnce(interactive) && Sees(interactive)) StartUse(interactive, New<Clamper>(1.f, 1.f, 1.f));
  }
}

void InteractiveActor::OnZoneExit(engine::Collider* other) {
  auto* interactive = other->object->Get<IInteractive>();
  if (!interactive) return;
  if (isMine_) Offer(interactive, false);
  // A copy of another client's unit may stray for a moment; that client tells when it stops.
  if (isLocal_ && usedObject_ == interactive) StopUseCurrentObject();
  for (auto* list : {&currentInteractives_, &enemyInteractives_}) {
    const auto found = std::find(list->begin(), list->end(), interactive);
    if (found != list->end()) list->erase(found);
  }
}

void InteractiveActor::EachFrame() {
  if (usedObject_.IsSet() && !usedObject_) StopUseCurrentObject();  // its player has left the match, say
  // A destroyed object is dropped once it reaches the front, one a frame; further back, IsThere
  // skips it.
  if (!currentInteractives_.empty() && !currentInteractives_.front()) {
    currentInteractives_.erase(currentInteractives_.begin());
    return;
  }
  IInteractive* nearest = nullptr;
  float best = std::numeric_limits<float>::max();
  for (size_t i = 0; i < currentInteractives_.size(); i++) {
    IInteractive* each = currentInteractives_[i];
    if (!IsThere(each) || !each->GetAvailable(this) || !each->GetAvailable()) continue;
    const float distance = each->Transform()->Position().DistanceTo(transform->Position());
    const bool seen = Sees(each);
    // Runs for each usable object, so several may be shown at once while a single one is the
    // nearest; losing sight of one withdraws it.
    Offer(each, seen);
    // With objects at distances 1, 2 and 3 of which the first is hidden, the one at 2 wins. On a
    // tie the earlier in the list stays, which is the one entered later.
    if (seen && distance < best) {
      best = distance;
      nearest = each;
    }
  }
  // The next press is meant for what he does already.
  const auto isUsed = [this](IInteractive* each) { return each && each == usedObject_; };
  // isUsed tests each entry for null first, as a destroyed one would otherwise match an empty
  // usedObject_.
  SetNear(std::ranges::any_of(currentInteractives_, isUsed) ? usedObject_.Get() : nearest);
}

void InteractiveActor::SetNear(IInteractive* nearest) {
  // One that was destroyed reads as none, but its loss has yet to be told.
  if (nearest ? nearObject_ == nearest : !nearObject_.IsSet()) return;
  nearObject_ = nearest;
  onNearObjectChanged_(nearest);
}

// Null stands for the near object. True means that a new use began; a press on the object already
// in use is passed on as a repeat and gives false.
bool InteractiveActor::StartUse(IInteractive* interactive, Clamper* speed) {
  if (!interactive) interactive = nearObject_;
  if (!IsEnabled() || !interactive) return false;
  if (usedObject_ == interactive) {
    interactive->RepeatInteract(this);
    return false;
  }
  StartUseReceive(interactive, speed);
  return true;
}

void InteractiveActor::StartUseReceive(IInteractive* interactive, Clamper* speed) {
  if (!interactive) {
    engine::Log::Error("StartUseReceive NULL", this);
    return StopUseCurrentObject();
  }
  if (IServer* server = OptionalServices::Server(); server && server->DebugEnabled()) {
    DebugTools::Log(this, DebugSubject::DEV1, "{0} StartUseReceive: {1}=>{2}===>{3}",
                    transform->Parent() ? transform->Parent()->object->name : "null", interactive->Name(),
                    interactive->Id(), interactive->AnimationType());
  }
  StopUseCurrentObject();
  // Link and listener are in place before StartInteract, so that an object completing within that
  // call is still handled.
  usedObject_ = interactive;
  onStartUse_(interactive);
  // StopUseCurrentObject takes this back, so it lasts for one use.
  if (TakesAtOnce(interactive)) interactive->Insta(true);
  interactive->OnComplete().Add(this, &InteractiveActor::OnUsedObjectComplete);
  interactive->StartInteract(this, speed ? speed : New<Clamper>(1.f, 1.f, 1.f));
  lastInteractive_ = interactive;
}

void InteractiveActor::StopUseCurrentObject() {
  // Lets callers stop without asking first: onStopUse fires once for a use.
  if (!usedObject_.IsSet()) return;
  // The unit hears of the stop also when the object was destroyed under its hands.
  if (IInteractive* used = usedObject_) {
    if (instaPickUp && used->PickUp()) used->Insta(false);
    used->OnComplete().Remove(this, &InteractiveActor::OnUsedObjectComplete);
    used->StopInteract(this);
  }
  // Cleared before the event, so a listener sees no current object and may start another use.
  usedObject_ = nullptr;
  onStopUse();
}

void InteractiveActor::OnUsedObjectComplete() {
  // The link is still set here, so listeners can ask which object was finished; the stop follows.
  onCompleteInteract_(usedObject_.Reach());
  StopUseCurrentObject();
}

void InteractiveActor::SetEnabled(bool enabled) {
  // The base changes first, so when disabling, a listener of the stop that calls StartUse is
  // already refused.
  Component::SetEnabled(enabled);
  if (!enabled) {
    StopUseCurrentObject();
    SetNear(nullptr);
  }
  for (size_t i = 0; i < currentInteractives_.size(); i++) {
    // Sight is not checked here; the next EachFrame withdraws usable objects that are hidden.
    if (IInteractive* each = currentInteractives_[i]; IsThere(each)) Offer(each, enabled);
  }
}

void InteractiveActor::Describe(engine::Type& type) {
  type.Field("collidersProcessor", &InteractiveActor::collidersProcessor);
  type.Field("rayPoint", &InteractiveActor::rayPoint);
  type.Field("male", &InteractiveActor::male);
  type.Field("instaPickUp", &InteractiveActor::instaPickUp);
  type.Field("onStopUse", &InteractiveActor::onStopUse);
  type.Method("StopUseCurrentObject", &InteractiveActor::StopUseCurrentObject);
}
ENGINE_TYPE(InteractiveActor)

}  // namespace Morvik
