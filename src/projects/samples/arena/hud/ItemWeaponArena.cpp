/*
 * After the base class has filled the card, this keeps a link to its weapon and sets the mark anew
 * in each frame.
 */
#include "projects/samples/arena/hud/ItemWeaponArena.h"

#include "combat/weapons/IWeaponBehaviour.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik::Samples {

void ItemWeaponArena::Initialize(const Params& parameters) {
  ItemWeaponBattle::Initialize(parameters);
  // The interface alone leads to no scene object; without a component behind it the mark stays
  // off.
  weapon_ = As<engine::Component>(parameters.Get<IWeaponBehaviour>());
}

// Those that are put away are switched off.
void ItemWeaponArena::EachFrame() { drawnMark->SetActive(weapon_ && weapon_->object->IsActiveSelf()); }

void ItemWeaponArena::Describe(engine::Type& type) { type.Field("drawnMark", &ItemWeaponArena::drawnMark); }
ENGINE_TYPE(ItemWeaponArena)

}  // namespace Morvik::Samples
