/*
 * Keeps the breakable objects by id and passes their breaking through the network.
 * ExplosionRequest only announces the wish to subscribers; the object breaks when FracturedReceive
 * comes back and Reaction hands it to ExplosionReceive. Objects must be added with their final id
 * before either call can find them. The container outlives scenes, so it is emptied when the
 * hangar loads.
 */
#include "combat/explosions/FracturedContainer.h"

#include "combat/explosions/IFractured.h"
#include "core/messages/ISubscriber.h"
#include "core/messages/Message.h"
#include "core/messages/Sender.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "core/services/StaticType.h"
#include "data/levels/IMapEntity.h"
#include "data/levels/MapType.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "world/rules/INetEventsDispatcher.h"

namespace Morvik {

using engine::Log;
using engine::Text;

void FracturedContainer::WhenCreated() {
  object->KeepAcrossScenes();
  PlainService::WhenCreated();
}

void FracturedContainer::WhenStarted() {
  // The link goes both ways: the dispatcher hears the requests from here, and the next line lets
  // this container hear what the dispatcher receives.
  AddSubscriber(OptionalServices::NetEventsDispatcher());
  ExtensionsBase::AddSubscriber(StaticType::NetEventsDispatcher, this);
}

void FracturedContainer::AddSubscriber(ISubscriber* subscriber) {
  // Optional services may be absent, so null is passed over here and callers need no test.
  if (subscriber) Sender::AddSubscriber(subscriber);
}

void FracturedContainer::AddFracturedObject(IFractured* obj) {
  // Objects without a number would all share the key -1 and push each other out, so they are
  // refused with an error.
  if (obj->Id() == -1)
    return Log::Error(Text::Format("Fractured object '{0}' has '-1' id!!! Recalculate id!", obj->Name()),
                      this);
  // A second object with the same id takes the place of the first.
  objects_.set(obj->Id(), obj);
}

IFractured* FracturedContainer::Find(int32_t id) {
  const Ref<IFractured>* found = objects_.find(id);
  return found ? found->Get() : nullptr;
}

bool FracturedContainer::ExplosionRequest(int32_t id, const engine::Vector3& point, float force,
                                          float radius) {
  // Asked first, so that nothing is sent for an id that is unknown here.
  if (!Find(id)) {
    Log::Warning(Text::Format("Fractured Container does not contain Fractured object id '{0}'", id), this);
    return false;
  }
  Log::Info(Text::Format("Fractured Container contains Fractured object id '{0}'", id), this);
  Event(Message::FracturedRequest, {id, point, force, radius});
  // True means that the request was announced, not that the object has broken.
  return true;
}

void FracturedContainer::ExplosionReceive(int32_t id, const engine::Vector3& point, float force,
                                          float radius) {
  IFractured* fractured = Find(id);
  if (!fractured)
    return Log::Warning(Text::Format("Crashable Container does not contain crashable object id '{0}'", id),
                        this);
  // Breaks it with effects but without sound.
  fractured->Explode(point, force, radius, /*playSound=*/false, /*spawnEffects=*/true, /*alsoFree=*/false,
                     /*checkStructure=*/true);
}

void FracturedContainer::Reaction(Message message, const Params& parameters) {
  if (message == Message::FracturedReceive) {
    // The two floats are told apart by their order: index 0 is the force, 1 the radius.
    ExplosionReceive(parameters.Get<int32_t>(), parameters.Get<engine::Vector3>(), parameters.Get<float>(0),
                     parameters.Get<float>(1));
  } else if (message == Message::LevelLoaded) {
    auto* map = parameters.Get<IMapEntity>();
    // Other maps leave the list as it is, and so does a LevelLoaded that carries no map.
    if (map && map->MapType() == MapType::Hangar) objects_.clear();
  }
}

ENGINE_TYPE(FracturedContainer)

}  // namespace Morvik
