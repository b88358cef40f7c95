/*
 * Shows the weapon with a given id on a character and passes its shots on as messages. SetWeaponId
 * instantiates the model at weaponPoint and subscribes the effects and sounds found below it;
 * Attack then reaches them with its two requests.
 */
#include "combat/weapons/WeaponSync.h"

#include "combat/weapons/IWeaponEntity.h"
#include "combat/weapons/WeaponPoint.h"
#include "core/messages/ISubscriber.h"
#include "core/messages/Message.h"
#include "core/messages/Sender.h"
#include "core/services/OptionalServices.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "media/effects/EffectTarget.h"
#include "media/effects/IEffectSettings.h"
#include "media/sound/ISoundSettings.h"
#include "units/models/IIKController.h"
#include "units/models/IModel.h"
#include "world/flow/IEntitiesContainer.h"

namespace Morvik {

void WeaponSync::Attack() {
  Event(Message::EffectRequest, {EffectTarget::Shot});
  Event(Message::SoundRequest, {EffectTarget::Shot});
}

void WeaponSync::SetWeaponId(int32_t id) {
  if (id == currentWeapon_) return;
  if (!weaponPoint)
    return engine::Log::Error(engine::Text::Format("{0} has not point for weapon!", object->name), this);
  auto* entities = OptionalServices::Entities();
  if (!entities) return;
  IWeaponEntity* entity = entities->GetWeaponByID(id);
  if (!entity) return engine::Log::Error(engine::Text::Format("Entity id '{0}' was not found!", id), this);

  // Before ModelInstantiated, so that the controller hears of this model.
  AddSubscriber(object->Get<IIKController>());
  // Set only once the entity is found, so an id that failed is tried again at the next call.
  currentWeapon_ = id;
  Event(Message::ModelInstantiated, {weaponPoint->InstantiateModel(entity)});
  // Sought only now, because they can come with the model just instantiated.
  AddSubscriber(weaponPoint->object->GetBelow<IEffectSettings>());
  AddSubscriber(weaponPoint->object->GetBelow<ISoundSettings>());
}

void WeaponSync::AddSubscriber(ISubscriber* subscriber) {
  if (subscriber) Sender::AddSubscriber(subscriber);
}

void WeaponSync::Describe(engine::Type& type) { type.Field("weaponPoint", &WeaponSync::weaponPoint); }
ENGINE_TYPE(WeaponSync)

}  // namespace Morvik
