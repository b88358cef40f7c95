/*
 * Prepares a symbol for one tap: the base binds the button, then the opening animation starts and
 * the image gets its angle and sprite.
 */
#include "projects/skelvane/screens/minigames/ItemMiniGameCageDamage.h"

#include "engine/graphics/Texture.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void ItemMiniGameCageDamage::Initialize(const Params& parameters) {
  ItemMiniGameButton::Initialize(parameters);
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Open);
  // Turns about the z axis only. The arrow is used directly, so the authored item must have it
  // assigned.
  arrow->transform->SetLocalEulerAngles({0, 0, parameters.Get<float>()});
  arrow->SetSprite(parameters.Get<engine::Sprite>());
}

void ItemMiniGameCageDamage::Describe(engine::Type& type) {
  type.Field("arrow", &ItemMiniGameCageDamage::arrow);
}
ENGINE_TYPE(ItemMiniGameCageDamage)

}  // namespace Morvik
