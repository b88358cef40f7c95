/*
 * Ties a service's entry in StaticContainer to the life of its component, and does so only while
 * the game plays. Creation makes the tree lasting, if wanted, and then registers; destruction
 * tells the subscribers, clears the key and leaves the UI service.
 */
#include "core/services/StaticBehaviour.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/device/Device.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void StaticBehaviour::SaveInstance() { StaticContainer::Set(StaticType(), this); }

void StaticBehaviour::DeleteInstance() {
  if (StaticContainer::Get(StaticType()) == this) StaticContainer::Set(StaticType(), nullptr);
}

std::string StaticBehaviour::Description() {
  return "[" + engine::ToText(StaticType()) + "] " + object->name;
}

void StaticBehaviour::SetDescription(const std::string& description) { object->name = description; }

namespace {

// A tool that works on the content has no services.
bool IsPlaying() { return engine::Client::Current().Of<engine::Device>().isPlaying; }

}  // namespace

void StaticBehaviour::WhenCreated() {
  if (!IsPlaying()) return;
  if (dontDestroy) transform->Root()->object->KeepAcrossScenes();
  SaveInstance();
}

void StaticBehaviour::WhenDestroyed() {
  if (!IsPlaying()) return;
  // Goes out before the key is cleared, so subscribers hear of the end while the entry still
  // stands.
  Event(Message::DestroyStatic, {StaticType()});
  DeleteInstance();
  // Does nothing without a UI service, as when this was the UI service and has just cleared its
  // own key.
  ExtensionsBase::RemoveSubscriber(StaticType::UI, this);
}

void StaticBehaviour::Describe(engine::Type& type) {
  type.Field("dontDestroy", &StaticBehaviour::dontDestroy);
}

ENGINE_TYPE(StaticBehaviour)

}  // namespace Morvik
