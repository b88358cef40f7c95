/*
 * Carries an item from lying to held and back. At start it links the object's listeners and
 * senders; a trigger entry then leads to Interact, and a yes there applies the two after-interact
 * flags. The base versions of Interact that take a collider answer true, so derived classes set
 * the conditions. An ItemDropped message leads to Enable(true), which makes the item touchable
 * again.
 */
#include "combat/pickups/PickUpBase.h"

#include "combat/highlights/IInteractiveBehaviour.h"
#include "combat/pickups/IPickUpSender.h"
#include "combat/pickups/IPickUpSubscriber.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/ISubscriber.h"
#include "core/messages/Message.h"
#include "core/messages/Sender.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"
#include "media/effects/IEffectSettings.h"
#include "media/sound/ISoundSettings.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

void PickUpBase::WhenStarted() {
  for (IPickUpSubscriber* listener : object->GetAllBelow<IPickUpSubscriber>()) AddSubscriber(listener);
  for (IPickUpSender* sender : object->GetAllBelow<IPickUpSender>()) sender->AddSubscriber(this);
  ExtensionMethods::AddSubscriberFromChildren<ISoundSettings>(this, this);
  ExtensionMethods::AddSubscriberFromChildren<IEffectSettings>(this, this);
}

void PickUpBase::WhenTriggerEntered(engine::Collider* other) {
  if (!Interact(other)) return;
  // Only the collider on this very object is switched off here, whereas Enable also reaches those
  // below it.
  auto* collider = object->Get<engine::Collider>();
  if (disableColliderAfterInteract && collider) collider->SetEnabled(false);
  if (setActiveAfterInteract) object->SetActive(false);
}

// The collider from GetBelow is passed on unchecked, so an override has to handle null itself, as
// PickUpWeapon does.
bool PickUpBase::Interact(IUnitController* unit) {
  return unit && Interact(unit->Transform()->object->GetBelow<engine::Collider>(), true);
}

void PickUpBase::Enable(bool value) {
  engine::Log::Info(
      engine::Text::Format("[{0}] enable Pick Up: [{1}]",
                           ExtensionMethods::FormatString(object->name, "color:green"),
                           ExtensionMethods::FormatString(engine::ToText(value), "color:white")),
      this);
  // Gravity and forces don't move a kinematic body, so a held item doesn't fall away from its
  // holder.
  if (auto* body = object->Get<engine::Body>()) body->SetKinematic(!value);
  for (engine::Collider* collider : object->GetAllBelow<engine::Collider>(true)) collider->SetEnabled(value);
  // Done for both values, so being held doesn't hide the object, and an earlier SetActive(false)
  // is undone.
  object->SetActive(true);
  if (auto* interactive = object->Get<IInteractiveBehaviour>()) interactive->SetInteractable(value);
}

std::string PickUpBase::Description() { return "[WeaponPickUp] " + object->name; }

void PickUpBase::AddSubscriber(ISubscriber* subscriber) {
  if (subscriber) Sender::AddSubscriber(subscriber);
}

void PickUpBase::Reaction(Message message, const Params&) {
  if (message == Message::ItemDropped) Enable(true);
}

void PickUpBase::Describe(engine::Type& type) {
  type.Field("disableColliderAfterInteract", &PickUpBase::disableColliderAfterInteract);
  type.Field("setActiveAfterInteract", &PickUpBase::setActiveAfterInteract);
}
ENGINE_TYPE(PickUpBase)

}  // namespace Morvik
