/*
 * Follows the fire button of a weapon by subscribing to its messages, and switches its own object
 * on and off to match. Other messages and buttons are ignored.
 */
#include "combat/scenery/ObjectActivator.h"

#include "combat/weapons/firing/WeaponBehavior.h"
#include "core/messages/Message.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "world/input/ButtonKey.h"
#include "world/input/ButtonMode.h"

namespace Morvik {

void ObjectActivator::WhenStarted() {
  if (weaponBehavior) weaponBehavior->AddSubscriber(this);
  // Hidden until the first shot. The subscription comes first and must go on working while the
  // object is inactive, as only a message switches it on again.
  object->SetActive(false);
}

std::string ObjectActivator::Description() { return object->name; }

void ObjectActivator::Reaction(Message message, const Params& parameters) {
  if (message != Message::Button || parameters.Get<ButtonKey>() != ButtonKey::Fire1) return;
  const ButtonMode mode = parameters.Get<ButtonMode>();
  // Press counts like Down, so the object also appears if the first message to arrive is a Press.
  if (mode == ButtonMode::Down || mode == ButtonMode::Press) object->SetActive(true);
  if (mode == ButtonMode::Up) object->SetActive(false);
}

void ObjectActivator::Describe(engine::Type& type) {
  type.Field("weaponBehavior", &ObjectActivator::weaponBehavior);
}
ENGINE_TYPE(ObjectActivator)

}  // namespace Morvik
