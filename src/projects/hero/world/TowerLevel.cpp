/*
 * Puts the picture of the weapon that a grade gives on its tower block, once at the start. After
 * that it looks each frame whether the block above is active and shows or hides the roof
 * accordingly, since Tower switches the blocks without telling them.
 */
#include "projects/hero/world/TowerLevel.h"

#include "engine/graphics/Texture.h"
#include "engine/graphics/renderers/SpriteRenderer.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/hero/data/towers/ReferenceTowerHero.h"

namespace Morvik {

void TowerLevel::WhenStarted() {
  auto* reference = tower.GetRef<ReferenceTowerHero>();
  // A level outside the grades leaves Grade() null and the pictures as they were.
  if (!reference || level < 0 || level >= std::ssize(reference->grades->items)) return;
  grade_ = reference->grades->items[level];
  auto* weapon = grade_->weaponGetter.GetRef<ReferenceIcon>();
  if (!weapon) return;
  if (renderers.empty()) {
    for (auto* renderer : object->GetAllBelow<engine::SpriteRenderer>()) renderers.push_back(renderer);
  }
  auto* picture = ReferenceIcon::Load<engine::Sprite>(weapon->GetIcon({""}));
  for (engine::SpriteRenderer* renderer : renderers) renderer->sprite = picture;
}

void TowerLevel::EachFrame() {
  if (!top) return;
  // With no block above, this one counts as the highest. The roof is switched only when its state
  // differs, not each frame.
  const bool isHighest = !nextGrade || !nextGrade->IsActiveSelf();
  if (top->IsActiveSelf() != isHighest) top->SetActive(isHighest);
}

void TowerLevel::Describe(engine::Type& type) {
  type.Field("tower", &TowerLevel::tower);
  type.Field("level", &TowerLevel::level);
  type.Field("renderers", &TowerLevel::renderers);
  type.Field("top", &TowerLevel::top);
  type.Field("nextGrade", &TowerLevel::nextGrade);
}
ENGINE_TYPE(TowerLevel)

}  // namespace Morvik
