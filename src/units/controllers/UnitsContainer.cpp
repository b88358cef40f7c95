/*
 * Relays a unit's arrival. Once started it subscribes to the units loader; on UnitInstantiated it
 * sends HeroChase with the unit's transform to its own subscribers, then asks the UI for the
 * battle page.
 */
#include "units/controllers/UnitsContainer.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "ui/pages/Page.h"

namespace Morvik {

void UnitsContainer::WhenCreated() {
  object->KeepAcrossScenes();
  PlainService::WhenCreated();
}

void UnitsContainer::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UnitsLoader, this); }

void UnitsContainer::AddSubscriber(ISubscriber* subscriber) {
  // A null subscriber stops here and does not reach the sender's list.
  if (subscriber) Sender::AddSubscriber(subscriber);
}

void UnitsContainer::Reaction(Message message, const Params& parameters) {
  if (message != Message::UnitInstantiated) return;
  Event(Message::HeroChase, {parameters.Get<engine::Transform>()});
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Battle});
}

ENGINE_TYPE(UnitsContainer)

}  // namespace Morvik
