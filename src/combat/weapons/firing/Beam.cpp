/*
 * Draws a beam from origin to the first thing its ray meets and hides it while Fire1 is up.
 * WhenStarted prepares the material, subscribes to the weapon and hides the object; Reaction shows
 * it again, so messages must reach it while the object is inactive. While it is shown, EachFrame
 * scrolls the texture and moves the end.
 */
#include "combat/weapons/firing/Beam.h"

#include <optional>

#include "combat/weapons/firing/WeaponBehavior.h"
#include "core/messages/Message.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/renderers/LineRenderer.h"
#include "engine/objects/Type.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "world/input/ButtonKey.h"
#include "world/input/ButtonMode.h"

namespace Morvik {

void Beam::WhenStarted() {
  if (!origin) origin = transform;
  if (line) material_ = line->OwnMaterial();
  if (weaponBehavior) weaponBehavior->AddSubscriber(this);
  Enable(false);
}

void Beam::Enable(bool shown) { object->SetActive(shown); }

void Beam::Reaction(Message message, const Params& parameters) {
  if (message == Message::Button && parameters.Get<ButtonKey>() == ButtonKey::Fire1)
    Enable(parameters.Get<ButtonMode>() != ButtonMode::Up);
}

void Beam::EachFrame() {
  constexpr float reach = 50;
  if (!line || !origin) return;
  offset.x += speed * engine::Client::Current().clock.Delta();
  if (material_) material_->SetTextureOffset(engine::Material::mainTexture, offset);

  const std::optional<engine::RayHit> hit =
      engine::Physics::CastRay({origin->Position(), origin->Forward()}, reach, mask);
  // A wall 12 metres off gives 12, no hit gives 50; x and y keep their set values.
  position.z = hit ? hit->distance : reach;
  // The second point is written next, so the line must have two; the first is left as it is.
  if (line->points.size() < 2) line->points.resize(2);
  line->points[1] = position;
  if (impact) impact->SetLocalPosition(position);
}

void Beam::Describe(engine::Type& type) {
  type.Field("line", &Beam::line);
  type.Field("weaponBehavior", &Beam::weaponBehavior);
  // Registered as "transform", not by the name of the member.
  type.Field("transform", &Beam::origin);
  type.Field("mask", &Beam::mask);
  type.Field("impact", &Beam::impact);
  type.Field("speed", &Beam::speed);
  type.Field("offset", &Beam::offset);
  type.Field("position", &Beam::position);
}
ENGINE_TYPE(Beam)

}  // namespace Morvik
