/*
 * Puts the sprites, collider sizes, light and trail of the current unit onto the hero's renderer,
 * collider and trail objects. SetCurrentUnit chooses the unit; ShowAlive and ShowDeath then switch
 * picture and collider between the two states. A new light and a new trail start switched off, so
 * EnableVisual and EnableTrails have to be called after a change of unit for them to appear.
 */
#include "projects/hero/player/HeroSkin.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/graphics/Texture.h"
#include "engine/graphics/renderers/SpriteRenderer.h"
#include "engine/physics/BoxCollider2D.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/Scenes.h"
#include "projects/hero/data/skins/DataUnitHero.h"
#include "projects/hero/player/PlayerHero.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik::HERO {

using engine::Vector2;

HeroSkin::HeroSkin(PlayerHero* hero) : hero_(hero) {}

void HeroSkin::SetCurrentUnit(DataUnitHero* unit) {
  currentUnit_ = unit;
  // Without a unit the picture, light and trail stay those of the previous one, and ShowAlive does
  // nothing.
  if (!unit) return;
  ReferenceUnitHero* skin = unit->Reference();
  if (hero_->playerSkin) hero_->playerSkin->sprite = ReferenceIcon::Load<engine::Sprite>(skin->GetIcon({""}));
  UpdateLight();
  SetTrail(skin->galleryId);
}

// Needs currentUnit_ to be set; SetCurrentUnit has made sure of that before the call.
void HeroSkin::UpdateLight() {
  if (light_) engine::Scenes::Destroy(light_);
  // The field first holds the loaded prefab and then its copy under the hero. If nothing loads it
  // stays null, and the unit has no light.
  light_ = BehaviourBase::ResourcesLoader()->Load<engine::SceneObject>(currentUnit_->Reference()->lightPfb);
  if (!light_) return;
  light_ = engine::Instantiate(light_, hero_->transform);
  light_->SetActive(false);
}

void HeroSkin::SetTrail(int64_t number) {
  const auto& trails = hero_->trails;
  for (engine::SceneObject* trail : trails) ExtensionMethods::SafeSetGOstate(trail, false);
  // A number outside the list means no trail: with three trails 0 to 2 are valid, while 3 or -1
  // gives null.
  currentTrail_ = number >= 0 && number < std::ssize(trails) ? trails[number].Get() : nullptr;
}

void HeroSkin::SetCollider(const Vector2& offset, const Vector2& size) {
  if (!hero_->playerCollider) return;
  hero_->playerCollider->SetOffset(offset);
  hero_->playerCollider->SetSize(size);
}

void HeroSkin::ShowAlive() {
  if (!currentUnit_) return;
  ReferenceUnitHero* skin = currentUnit_->Reference();
  if (hero_->playerSkin) hero_->playerSkin->sprite = ReferenceIcon::Load<engine::Sprite>(skin->GetIcon({""}));
  SetCollider(skin->normalColliderOffset, skin->normalColliderSize);
}

void HeroSkin::ShowDeath(DeathType type) {
  ReferenceUnitHero* skin = currentUnit_ ? currentUnit_->Reference() : nullptr;
  // For None, or without a unit, the collider stays as it is and the picture of the last death is
  // shown again.
  if (skin && type != DeathType::None) {
    // Fly and Bang keep the normal collider, as he is thrown through the air; the other deaths
    // squash him and need the splashed one.
    const bool isFlat = type != DeathType::Fly && type != DeathType::Bang;
    heroDeathSprite_ =
        ReferenceIcon::Load<engine::Sprite>(skin->GetIcon({isFlat ? "dead_splash" : "dead_fly"}));
    if (isFlat) SetCollider(skin->splashedColliderOffset, skin->splashedColliderSize);
  }
  if (hero_->playerSkin) hero_->playerSkin->sprite = heroDeathSprite_;
}

void HeroSkin::EnableVisual(bool value) {
  if (hero_->playerSkin) hero_->playerSkin->SetEnabled(value);
  ExtensionMethods::SafeSetGOstate(light_, value);
}

void HeroSkin::EnableTrails(bool value) {
  ExtensionMethods::SafeSetGOstate(currentTrail_, value);
  ExtensionMethods::SafeSetGOstate(hero_->trailLog, value);
}

void HeroSkin::RestartTrails() {
  for (engine::SceneObject* trail : {currentTrail_.Get(), hero_->trailLog.Get()}) {
    if (!trail || !trail->IsActiveSelf()) continue;
    // Switching the object off and on makes the trail begin anew; one that is already off is left
    // alone, or this would turn it on.
    trail->SetActive(false);
    trail->SetActive(true);
  }
}

}  // namespace Morvik::HERO
