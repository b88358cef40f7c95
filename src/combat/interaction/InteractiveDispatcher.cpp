/*
 * Finds interactive objects by id and relays their starts, stops and completions between clients.
 * StartInteract and StopInteract announce the step if the unit is local, then apply it to the
 * object here; CompleteInteract just announces. The Receive methods take in what others announced:
 * starts and stops go through the unit, completions straight to the object. Completions are
 * numbered per object, so that one reported by several clients is not applied again.
 */
#include "combat/interaction/InteractiveDispatcher.h"

#include <cmath>

#include "combat/interaction/IActor.h"
#include "combat/interaction/InteractionEvent.h"
#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "combat/interaction/LocalUnit.h"
#include "core/debug/DebugTools.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "core/values/Clamper.h"
#include "data/levels/MapType.h"
#include "engine/objects/Type.h"
#include "online/connector/IConnector.h"
#include "online/connector/NetEvent.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

void InteractiveDispatcher::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

void InteractiveDispatcher::Reaction(Message message, const Params& parameters) {
  if (message != Message::LevelLoaded) return;
  const MapType map = parameters.Get<MapType>();
  if (map != MapType::Battle && map != MapType::Hangar) return;
  // A wait left from the previous level would otherwise go on beside the new one.
  takingCurrent_.Stop();
  // Counting starts at 1 again in each match, or completions of the new one would be taken for
  // known.
  completions_.clear();
  if (map == MapType::Battle) {
    Start(TakeCurrent(), &takingCurrent_);
  } else {
    // Objects of a battle may have registered before this message, so they are dropped only on the
    // way to the hangar.
    items_.clear();
  }
}

Routine InteractiveDispatcher::TakeCurrent() {
  Routine arrival = LocalUnit::Arrival();
  co_await arrival;
  current_ = LocalUnit::Current();
}

void InteractiveDispatcher::AddInteractive(IInteractive* interactive) {
  // An object without an id can't be named in a message, so it stays out.
  if (!interactive->Id().empty()) items_.set(interactive->Id(), interactive);
}

void InteractiveDispatcher::RemoveInteractive(IInteractive* interactive) { items_.erase(interactive->Id()); }

IInteractive* InteractiveDispatcher::Find(const std::string& id) {
  // Null for an unknown id and for an object destroyed since; unlike GetByID this reports nothing.
  const Ref<IInteractive>* found = items_.find(id);
  return found ? found->Get() : nullptr;
}

IInteractive* InteractiveDispatcher::GetByID(const std::string& id) {
  IInteractive* found = Find(id);
  if (!found) DebugTools::ErrorTo(DebugSubject::DEV1, DebugSubject::DEV2, "Interactive NULL! {0}", id);
  return found;
}

void InteractiveDispatcher::ForceState(const std::string& id, InteractiveState* state) {
  if (IInteractive* found = Find(id)) return found->ForceState(state);
  DebugTools::Error(DebugSubject::DEV2, "ForceState error: can't find interactive {0}", id);
}

void InteractiveDispatcher::ForceTime(const std::string& id, float percent) {
  // A NaN or an infinity would otherwise go straight on to the object's timers.
  if (!std::isfinite(percent))
    return DebugTools::Warning(this, DebugSubject::DEV2, "A progress of {0} is ignored", percent);
  if (IInteractive* found = GetByID(id)) found->ForceTime(percent);
}

void InteractiveDispatcher::Announce(const InteractionEvent& event) {
  // An object without an id, such as an illusion, exists on this client alone.
  IConnector* connector = event.interactive.empty() ? nullptr : OptionalServices::Connector();
  if (connector) connector->SendNetEventToOthers(NetEvent::InteractiveAction, event.Write());
}

void InteractiveDispatcher::StartInteract(IActor* actor, IInteractive* interactive, Clamper* multiplier) {
  // Other clients have copies of the unit, and without this check each of them would announce the
  // same start again.
  if (actor->IsLocal()) {
    Announce({.action = InteractionAction::Start,
              .actor = actor->ViewID(),
              .interactive = interactive->Id(),
              .multiplier = multiplier->Serialize()});
  }
  interactive->StartInteractReceive(actor, multiplier);
}

void InteractiveDispatcher::StartInteractReceive(IActor* actor, const std::string& id, Clamper* multiplier) {
  if (actor) Start(StartOnceRegistered(actor, id, multiplier));
}

// Taken by value, since the routine outlives the call that started it and references could dangle.
Routine InteractiveDispatcher::StartOnceRegistered(Ref<IActor> actor, std::string id,
                                                   Ref<Clamper> multiplier) {
  if (!Find(id)) {
    DebugTools::Error(DebugSubject::DEV2, "Interactive Start Coroutine {0}", id);
    // The start may arrive before the object is registered here. The search repeats every 0.1
    // seconds, without a limit, until the object appears or the unit is gone.
    do {
      co_await Seconds(0.1f);
      if (!actor) co_return;
    } while (!Find(id));
    DebugTools::Log(DebugSubject::DEV2, "Interactive Start Coroutine {0} DONE!!!", id);
  }
  // Goes through the unit, so that its previous use ends first.
  actor->StartUseReceive(Find(id), multiplier);
}

void InteractiveDispatcher::StopInteract(IActor* actor, IInteractive* interactive) {
  if (actor->IsLocal()) {
    Announce({.action = InteractionAction::Stop, .actor = actor->ViewID(), .interactive = interactive->Id()});
  }
  interactive->StopInteractReceive(actor);
}

// The id is not needed: a unit uses one object at a time.
void InteractiveDispatcher::StopInteractReceive(IActor* actor, const std::string&) {
  if (actor) actor->StopUseCurrentObject();
}

void InteractiveDispatcher::CompleteInteract(IInteractive* interactive) {
  // The first completion of an object is sent as 1, the next as 2.
  Announce({.action = InteractionAction::Complete,
            .completion = ++completions_[interactive->Id()],
            .interactive = interactive->Id()});
}

void InteractiveDispatcher::CompleteInteractReceive(const std::string& id, int32_t completion) {
  IInteractive* found = Find(id);
  if (!found) {
    return DebugTools::Error(DebugSubject::DEV2,
                             "CompleteInteractReceived, but can't find interactive with id {0}", id);
  }
  if (completion != 0) {  // older clients don't number them, and so nobody counts theirs
    int32_t& known = completions_[id];
    // If two clients finish the same use, both count 1 and send 1; each then finds 1 <= 1 and
    // drops the other's word. A 2 would pass and raise the count.
    if (completion <= known) return;
    known++;
  }
  found->CompleteNet();
}

void InteractiveDispatcher::InitInteracts() {
  const engine::Scenes& scenes = engine::Client::Current().scenes;
  int32_t count = 0;
  for (InteractiveSimpleBehaviour* each : scenes.All<InteractiveSimpleBehaviour>()) {
    // Ids follow the order of listing: three objects get 0, 1 and 2, so a rerun after adding one
    // may renumber the rest.
    each->SetId(scenes.Name() + ".interactive." + std::to_string(count++));
  }
  DebugTools::Log(DebugSubject::DEV1, "Inited: {0}", count);
}

void InteractiveDispatcher::Describe(engine::Type& type) {
  type.Field("debugEnabled", &InteractiveDispatcher::debugEnabled);
  type.Method("InitInteracts", &InteractiveDispatcher::InitInteracts);
}
ENGINE_TYPE(InteractiveDispatcher)

}  // namespace Morvik
