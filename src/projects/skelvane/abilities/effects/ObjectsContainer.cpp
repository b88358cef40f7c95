/*
 * Copies map objects from templates, finds them by id and removes them after a fade. A Host call
 * acts here and also sends a SpawnEffect event to the other clients, while a Local call acts on
 * this client alone. Delays run as routines that hold Links, because an object or its owner may be
 * gone when the wait ends. The return to the hangar stops these routines and empties the list.
 */
#include "projects/skelvane/abilities/effects/ObjectsContainer.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Transform.h"
#include "media/effects/ObjectControllerType.h"
#include "online/connector/IConnector.h"
#include "online/connector/NetEvent.h"
#include "projects/skelvane/abilities/AbilitiesController.h"
#include "projects/skelvane/map/traps/ObjectController.h"
#include "projects/skelvane/network/MatchEvents.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

namespace {

// FadeOut uses it twice, for the object's own timer and for the wait before it is destroyed, and
// the two must agree.
constexpr float effectFadeTime = 5;  // seconds

void SendSpawnEffect(const Params& payload) {
  if (IConnector* connector = OptionalServices::Connector())
    connector->SendNetEventToOthers(NetEvent::SpawnEffect, payload);
}

}  // namespace

void ObjectsContainer::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

void ObjectsContainer::Reaction(Message message, const Params& parameters) {
  StaticBehaviour::Reaction(message, parameters);
  if (message != Message::ToHangar) return;
  // The objects go with the map, and a late one must not appear in the hangar.
  StopAllRoutines();
  instances_.clear();
}

ObjectController* ObjectsContainer::GetInstance(const std::string& id) const {
  for (ObjectController* instance : instances_) {
    if (instance && instance->ID() == id) return instance;
  }
  return nullptr;
}

// The first match wins, so a second template of the same type is not used.
ObjectController* ObjectsContainer::TemplateOf(ObjectControllerType type) const {
  for (ObjectController* effect : effects) {
    if (effect && effect->type == type) return effect;
  }
  return nullptr;
}

// Spawning

IObjectController* ObjectsContainer::SpawnHost(ObjectControllerType effect, const engine::Vector3& position,
                                               float delay, IUnitController* owner) {
  // With a delay nothing is sent yet. The id and the event are made when the wait ends, so the
  // other clients have no delay to wait out.
  if (delay != 0) {
    Start(SpawnLater(effect, position, delay, owner));
    return nullptr;
  }
  const std::string id = GetUniqueID();
  // The owner travels as a view id, and 0 stands for none.
  const EffectEvent event{
      .type = effect, .id = id, .position = position, .owner = owner ? owner->ViewID() : 0};
  SendSpawnEffect(event.Write());
  return SpawnLocal(id, effect, position, owner);
}

// Takes the position by value, since the routine outlives the call that started it. After a delay
// of 3 it calls SpawnHost with 0, which takes the direct path and so starts no further wait.
Routine ObjectsContainer::SpawnLater(ObjectControllerType effect, engine::Vector3 position, float delay,
                                     Link<IUnitController> owner) {
  co_await Seconds(delay);
  SpawnHost(effect, position, 0, owner);
}

IObjectController* ObjectsContainer::SpawnLocal(const std::string& id, ObjectControllerType effect,
                                                const engine::Vector3& position, IUnitController* owner) {
  ObjectController* original = TemplateOf(effect);
  if (!original) return nullptr;
  ObjectController* instance = engine::Instantiate(original, position, original->transform->Rotation());
  instance->SetID(id);
  instance->object->SetActive(true);
  instances_.push_back(instance);
  instance->SetOwner(owner);
  // Comes after SetID and SetOwner, so that the owner's abilities get an object that already has
  // both.
  if (auto* abilities = owner ? owner->Transform()->object->Get<AbilitiesController>() : nullptr)
    abilities->ArmEffectObject(instance);
  return instance;
}

// Removing

void ObjectsContainer::DestroyHost(const std::string& id, float delay) {
  DestroyLocal(id, delay);
  // Unlike in SpawnHost, the delay goes along with the id, because the fade is timed on each
  // client.
  SendSpawnEffect({id, delay});
}

void ObjectsContainer::DestroyLocal(const std::string& id, float delay) {
  if (ObjectController* instance = GetInstance(id)) Start(FadeOut(instance, delay));
}

// With a delay of 2 the effect stops at second 2 and the object is destroyed at second 7; until
// then GetInstance still finds it.
Routine ObjectsContainer::FadeOut(Link<ObjectController> instance, float delay) {
  co_await Seconds(delay);
  if (!instance) co_return;
  if (instance->effect) instance->effect->Stop();
  instance->DestoyrIn(effectFadeTime);
  co_await Seconds(effectFadeTime);
  // A second FadeOut for the same object may have destroyed it during the wait.
  if (!instance) co_return;
  std::erase(instances_, instance);
  engine::Scenes::Destroy(instance->object);
}

void ObjectsContainer::Describe(engine::Type& type) {
  type.Field("debugEnabled", &ObjectsContainer::debugEnabled);
  type.Field("effects", &ObjectsContainer::effects);
}
ENGINE_TYPE(ObjectsContainer)

}  // namespace Morvik
