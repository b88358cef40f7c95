/*
 * Keeps a scene behaviour registered in StaticContainer under its own StaticType() while it lives.
 * WhenCreated fills the slot; WhenDestroyed announces the end, empties the slot and leaves the
 * UI's subscribers. A derived class that overrides either one has to call the base version too.
 */
#include "core/StaticBehaviour.h"

#include "core/ExtensionsBase.h"
#include "core/Message.h"
#include "engine/SceneObject.h"
#include "engine/Type.h"

namespace Morvik {

void StaticBehaviour::SaveInstance() { StaticContainer::Set(StaticType(), this); }

void StaticBehaviour::DeleteInstance() {
  // A newer instance may already hold the slot, and the end of an older one must not empty it.
  if (StaticContainer::Get(StaticType()) == this) StaticContainer::Set(StaticType(), nullptr);
}

std::string StaticBehaviour::Description() {
  return "[" + engine::ToText(StaticType()) + "] " + object->name;
}

void StaticBehaviour::SetDescription(const std::string& description) { object->name = description; }

void StaticBehaviour::WhenCreated() {
  if (dontDestroy) transform->Root()->object->KeepAcrossScenes();
  SaveInstance();
}

void StaticBehaviour::WhenDestroyed() {
  // Sent while the slot is still filled, so receivers can look this instance up one last time.
  Event(Message::DestroyStatic, {StaticType()});
  DeleteInstance();
  ExtensionsBase::RemoveSubscriber(StaticType::UI, this);
}

void StaticBehaviour::Describe(engine::Type& type) {
  type.Field("dontDestroy", &StaticBehaviour::dontDestroy);
}

ENGINE_TYPE(StaticBehaviour)

}  // namespace Morvik
