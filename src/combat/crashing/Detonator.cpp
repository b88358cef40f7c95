/*
 * Throws the parts of a unit off it on Destroy and puts them back on Respawn. At the start each
 * part gets an anchor, an empty object that stays behind and remembers its place. parts and
 * baseTransforms_ are then matched by index, so neither may be reordered or shortened on its own.
 * A Body on a part marks one that has flown: Detonate adds it, Restore removes it, and
 * WhenDestroyed looks for it.
 */
#include "combat/crashing/Detonator.h"

#include "combat/health/HitPointsSystem.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/OptionalServices.h"
#include "engine/content/Layers.h"
#include "engine/objects/Type.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Client.h"
#include "engine/scene/Random.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Transform.h"
#include "media/effects/IEffects.h"

namespace Morvik {

namespace {

void PutPartOnLayer(engine::Collider* part, std::string_view name) {
  // A name without a layer gives a negative number, and the part then stays on the layer it had.
  if (const int32_t layer = engine::Layers::Find(name); layer >= 0) part->object->SetLayer(layer);
}

}  // namespace

std::string Detonator::Description() { return object->name; }

void Detonator::WhenStarted() {
  if (auto* hitPoints = object->Get<HitPointsSystem>()) hitPoints->AddSubscriber(this);
  // Empty entries must go before the anchors are made, or the indices of the two lists would drift
  // apart.
  std::erase(parts, nullptr);
  for (engine::Collider* part : parts) {
    engine::Transform* anchor =
        engine::SceneObject::Create(part->object->name + " Base", part->transform->Parent())->transform;
    // The anchor has the same parent as the part, so local values can be copied as they are.
    anchor->SetLocalPosition(part->transform->LocalPosition());
    anchor->SetLocalRotation(part->transform->LocalRotation());
    baseTransforms_.emplace_back(anchor);
  }
}

// Parts that have flown off lie below the effects, which outlive the level.
void Detonator::WhenDestroyed() {
  for (engine::Collider* part : parts) {
    if (part && part->object->Get<engine::Body>()) engine::Scenes::Destroy(part->object);
  }
}

void Detonator::Reaction(Message message, const Params&) {
  if (message != Message::Destroy && message != Message::Respawn) return;
  // Counts anchors, not parts: a message that comes before WhenStarted finds none and does
  // nothing.
  for (size_t i = 0; i < baseTransforms_.size(); i++) {
    if (!parts[i] || !baseTransforms_[i]) continue;
    if (message == Message::Destroy) {
      Detonate(parts[i]);
    } else {
      Restore(parts[i], baseTransforms_[i]);
    }
  }
}

void Detonator::Detonate(engine::Collider* part) {
  constexpr float mass = 300, force = 150'000, scatter = 3, radius = 10, torque = 300'000;
  engine::Random& random = engine::Client::Current().random;
  // Rolled for each part on its own: at 0.25 about one part in four flies, at 1 all do.
  if (random.Float(0, 1) > probability) return;
  part->SetEnabled(true);
  auto* effects = OptionalServices::Effects();
  part->transform->SetParent(effects ? effects->Container() : nullptr);
  PutPartOnLayer(part, "Parallel");
  // A second Destroy without a Respawn between them finds the Body of the first and pushes it
  // again.
  auto* body = ExtensionMethods::GetOrAdd<engine::Body>(part->object);
  body->SetMass(mass);
  // The centre of the push is a random point within 3 units of this object, drawn anew for each
  // part, so that they scatter differently.
  body->PushByExplosion(force, transform->Position() + random.InsideUnitSphere() * scatter, radius);
  body->AddTorque(random.InsideUnitSphere() * torque, engine::PushMode::Impulse);
}

void Detonator::Restore(engine::Collider* part, engine::Transform* anchor) {
  part->SetEnabled(false);
  // Gone at once, so that physics has no hold on the part when it is set back in place. A part
  // that the roll spared has no Body.
  if (auto* body = part->object->Get<engine::Body>()) engine::Scenes::DestroyNow(body);
  part->transform->SetParent(anchor->Parent());
  part->transform->SetLocalPosition(anchor->LocalPosition());
  part->transform->SetLocalRotation(anchor->LocalRotation());
  PutPartOnLayer(part, "Unit_Ally");
}

void Detonator::Describe(engine::Type& type) {
  type.Field("parts", &Detonator::parts);
  type.Field("probability", &Detonator::probability);
}
ENGINE_TYPE(Detonator)

}  // namespace Morvik
