#pragma once

#include "data/references/Reference.h"
#include "data/references/ReferenceCollectionOf.h"
#include "data/references/ReferenceGetter.h"
#include "economy/prices/ReferencePriceResource.h"
#include "engine/maths/Vector2.h"
#include "projects/hero/data/skins/SkinGroupHero.h"

namespace Morvik {

// A skin of the jumping hero. Beside its picture there are those with "_", "_outline", "_dead_splash" and
// "_dead_fly" behind the path.
class ReferenceUnitHero : public Reference {
 public:
  SkinGroupHero group = SkinGroupHero::None;
  std::string lightPfb = "Prefabs/Units/Glow/char_blue";  // the template of the glow around him
  std::vector<ReferenceGetter> weapons;                   // those that he can carry
  int64_t galleryId = 0;                                  // its number, also that of its trail
  bool isDefault = false;
  std::string typeUnit;
  engine::Vector2 normalColliderSize;  // in metres, as is the place of its middle
  engine::Vector2 normalColliderOffset;
  engine::Vector2 splashedColliderSize;
  engine::Vector2 splashedColliderOffset;

  SkinGroupHero Group() const { return group; }
  const std::string& LightPrefab() const { return lightPfb; }
  std::vector<ReferenceGetter>& Weapons() { return weapons; }
  int64_t GalleryId() const { return galleryId; }
  bool IsDefault() const { return isDefault; }
  const std::string& TypeUnit() const { return typeUnit; }
  const engine::Vector2& NormalColliderSize() const { return normalColliderSize; }
  const engine::Vector2& NormalColliderOffset() const { return normalColliderOffset; }
  const engine::Vector2& SplashedColliderSize() const { return splashedColliderSize; }
  const engine::Vector2& SplashedColliderOffset() const { return splashedColliderOffset; }

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  void Check(engine::Faults& faults);
};

class ReferenceUnitsHero : public ReferenceCollectionOf<ReferenceUnitHero, ReferenceType::Units> {
 public:
  Ref<ReferencePriceResource> price = New<ReferencePriceResource>();  // of any one skin

  IPrice* Price() const { return price; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
