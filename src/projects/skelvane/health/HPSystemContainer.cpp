/*
 * Keeps a table of hit point holders by net id and routes damage and falls through it. A deed by
 * an actor against a holder with an id goes ahead only where that actor is local: that client
 * sends a net event and then applies the deed itself. A fall announced elsewhere enters through
 * DestroyReceive, which looks the holder up and sends nothing on.
 */
#include "projects/skelvane/health/HPSystemContainer.h"

#include "combat/health/IDamageActor.h"
#include "combat/health/IDamageProcessor.h"
#include "core/debug/DebugSubject.h"
#include "core/debug/DebugTools.h"
#include "core/services/OptionalServices.h"
#include "engine/objects/NotImplemented.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "online/connector/IConnector.h"
#include "online/connector/NetEvent.h"
#include "projects/skelvane/health/SimpleHPSystem.h"
#include "projects/skelvane/map/doors/DoorInitializer.h"

namespace Morvik {

void HPSystemContainer::AddHPSystem(IDamageProcessor* processor) {
  // A holder without an id stays out of the table. A second one with the same id takes the place
  // of the first.
  if (std::string id = processor->NetId(); !id.empty()) processors_[id] = processor;
}

void HPSystemContainer::RemoveHPSystem(IDamageProcessor* processor) {
  const auto entry = processors_.find(processor->NetId());
  // One that has lost its id to a newcomer must not take the newcomer out with it.
  if (entry != processors_.end() && (!entry->second || entry->second == processor)) processors_.erase(entry);
}

void HPSystemContainer::Damage(IDamageActor* actor, IDamageProcessor* processor, float damage) {
  if (actor && !processor->NetId().empty()) {
    if (!actor->IsLocal()) return;
    TellOthers(NetEvent::Attack, actor, processor);
  }
  processor->ProcessDamageReceive(actor, damage);
}

void HPSystemContainer::DamageRecieve(IDamageActor*, IDamageProcessor*, float) {
  throw engine::NotImplemented("HPSystemContainer::DamageRecieve");
}

void HPSystemContainer::Destroy(IDamageActor* actor, IDamageProcessor* processor) {
  // With no actor, or no id to name the holder by, nothing is sent and the fall happens on
  // whichever client made the call.
  if (actor && !processor->NetId().empty()) {
    if (!actor->IsLocal()) return;
    TellOthers(NetEvent::DestroyObject, actor, processor);
  }
  processor->DeathReceive(actor);
}

void HPSystemContainer::TellOthers(NetEvent netEvent, IDamageActor* actor, IDamageProcessor* processor) {
  if (IConnector* connector = OptionalServices::Connector())
    connector->SendNetEventToOthers(netEvent, {actor->ViewID(), processor->NetId()});
}

void HPSystemContainer::DestroyReceive(IDamageActor* actor, const std::string& id) {
  if (IDamageProcessor* processor = GetProcessor(id)) processor->DeathReceive(actor);
}

IDamageProcessor* HPSystemContainer::GetProcessor(const std::string& id) {
  const auto entry = processors_.find(id);
  // A link whose holder has been destroyed counts as not found; callers must take null.
  if (entry != processors_.end() && entry->second) return entry->second;
  DebugTools::Error(this, DebugSubject::DEV1, "HpSystem: {0} was not found!", id);
  return nullptr;
}

void HPSystemContainer::InitSystems() {
  int32_t doors = 0, systems = 0;
  for (engine::Transform* root : engine::Client::Current().scenes.Roots()) {
    for (DoorInitializer* door : root->object->GetAllBelow<DoorInitializer>()) {
      door->id = GetUniqueID();
      doors++;
    }
    for (SimpleHPSystem* system : root->object->GetAllBelow<SimpleHPSystem>()) {
      // The table is not rekeyed: a holder already added stays under its old id, so ids are given
      // out before AddHPSystem.
      system->SetNetId(GetUniqueID());
      systems++;
    }
  }
  DebugTools::Log(this, DebugSubject::DEV1, "Inited: {0}", doors);
  DebugTools::Log(this, DebugSubject::DEV1, "Inited: {0}", systems);
}

void HPSystemContainer::Describe(engine::Type& type) {
  type.Method("InitSystems", &HPSystemContainer::InitSystems);
}
ENGINE_TYPE(HPSystemContainer)

}  // namespace Morvik
