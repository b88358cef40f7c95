/*
 * Keeps breakable objects by id and passes crashes and repairs on to them. Objects register
 * themselves, DestroyObjectReceive then kills one by its id, ToHangar restores those that still
 * exist, and loading a hangar map empties the list.
 */
#include "combat/crashing/CrashableContainerSingle.h"

#include "combat/crashing/ICrashable.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/levels/IMapEntity.h"
#include "data/levels/MapType.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"

namespace Morvik {

void CrashableContainerSingle::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

void CrashableContainerSingle::AddCrashableObject(ICrashable* obj) {
  // An object that was given no id has -1. Such objects would share one key and push each other
  // out, so they are refused.
  if (obj->Id() == -1)
    return engine::Log::Error(
        engine::Text::Format("Crashable object '{0}' has '-1' id!!! Recalculate id!", obj->Name()), this);
  objects_.set(obj->Id(), obj);
}

ICrashable* CrashableContainerSingle::Find(int32_t id) {
  const Link<ICrashable>* found = objects_.find(id);
  // An entry whose object is gone reads as none and counts as unknown.
  if (found && *found) return *found;
  engine::Log::Warning(
      engine::Text::Format("Crashable Container does not contain crashable object id '{0}'", id), this);
  return nullptr;
}

void CrashableContainerSingle::DestroyReceive(int32_t id) {
  if (ICrashable* crashable = Find(id)) crashable->Death();
}

void CrashableContainerSingle::Restore() {
  for (const auto& [id, crashable] : objects_) {
    if (crashable) crashable->Restore();
  }
}

void CrashableContainerSingle::Reaction(Message message, const Params& parameters) {
  if (message == Message::DestroyObjectReceive) {
    DestroyReceive(parameters.Count<int32_t>() ? parameters.Get<int32_t>() : -1);  // which nothing has
  } else if (message == Message::ToHangar) {
    Restore();
  } else if (message == Message::LevelLoaded) {
    IMapEntity* map = parameters.Get<IMapEntity>();
    // Other maps leave the list as it is, so entries of vanished objects may stay until the next
    // hangar.
    if (map && map->MapType() == MapType::Hangar) objects_.clear();
  }
}

ENGINE_TYPE(CrashableContainerSingle)

}  // namespace Morvik
