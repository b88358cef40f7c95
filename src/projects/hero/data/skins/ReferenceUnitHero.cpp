/*
 * Registers the fields of skins, of their collection and of the group titles with the engine, and
 * checks that a skin's pictures exist. Keys() handles the collider sizes and offsets apart from
 * the rest, since they are kept as three numbers but used as two.
 */
#include "projects/hero/data/skins/ReferenceUnitHero.h"

#include "engine/graphics/Texture.h"
#include "projects/hero/data/skins/EnamNames.h"

namespace Morvik {

void EnamNames::Describe(engine::Type& type) {
  type.Field("group", &EnamNames::group);
  type.Field("nameKey", &EnamNames::nameKey);
}

namespace {

// Carries a flat vector through a three-part one: (2, 3) goes to the keys as (2, 3, 0). Afterwards
// x and y are copied back, so a value that was read reaches the field, and z is dropped.
void FlatKey(RecordKeys& keys, std::string_view key, engine::Vector2& field) {
  engine::Vector3 stored(field.x, field.y, 0);
  keys(key, stored);
  field = {stored.x, stored.y};
}

}  // namespace

void ReferenceUnitHero::Keys(RecordKeys& keys) {
  Reference::Keys(keys);
  FlatKey(keys, "normalColliderSize", normalColliderSize);
  FlatKey(keys, "normalColliderOffset", normalColliderOffset);
  FlatKey(keys, "splashedColliderSize", splashedColliderSize);
  FlatKey(keys, "splashedColliderOffset", splashedColliderOffset);
}

void ReferenceUnitHero::Check(engine::Faults& faults) {
  // The loop goes on after a missing picture, so one skin can report up to four faults, each with
  // its path.
  for (const char* variant : {"", "outline", "dead_splash", "dead_fly"}) {
    const std::string path = GetIcon({variant});
    if (!Load<engine::Sprite>(path)) faults.push_back("There is no picture " + path);
  }
}

void ReferenceUnitHero::Describe(engine::Type& type) {
  type.Stored("group", &ReferenceUnitHero::group);
  type.Field("lightPfb", &ReferenceUnitHero::lightPfb);
  type.Field("weapons", &ReferenceUnitHero::weapons);
  type.Field("galleryId", &ReferenceUnitHero::galleryId);
  type.Field("isDefault", &ReferenceUnitHero::isDefault);
  type.Field("typeUnit", &ReferenceUnitHero::typeUnit);
  type.Field("normalColliderSize", &ReferenceUnitHero::normalColliderSize);
  type.Field("normalColliderOffset", &ReferenceUnitHero::normalColliderOffset);
  type.Field("splashedColliderSize", &ReferenceUnitHero::splashedColliderSize);
  type.Field("splashedColliderOffset", &ReferenceUnitHero::splashedColliderOffset);
  // Check() is private; it can be named here because Describe() is a member of the same class.
  type.Rule<&ReferenceUnitHero::Check>();
}
ENGINE_TYPE(ReferenceUnitHero)

void ReferenceUnitsHero::Describe(engine::Type& type) { type.Field("price", &ReferenceUnitsHero::price); }
ENGINE_TYPE(ReferenceUnitsHero)

}  // namespace Morvik
