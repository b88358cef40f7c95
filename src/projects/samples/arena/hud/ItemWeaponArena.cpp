#include "projects/samples/arena/hud/ItemWeaponArena.h"

#include <string>

#include "combat/weapons/IWeaponBehaviour.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/samples/arena/player/WeaponKeys.h"

namespace Morvik::Samples {

void ItemWeaponArena::Initialize(const Params& parameters) {
  ItemWeaponBattle::Initialize(parameters);
  weapon_ = As<engine::Component>(parameters.Get<IWeaponBehaviour>());
  const auto* keys = weapon_ ? weapon_->object->GetAbove<WeaponKeys>() : nullptr;
  const size_t number = keys ? keys->NumberOf(weapon_->object) : 0;
  keyMark->SetActive(number > 0);
  keyName->SetText(std::to_string(number));
}

// Those that are put away are switched off.
void ItemWeaponArena::EachFrame() { drawnMark->SetActive(weapon_ && weapon_->object->IsActiveSelf()); }

void ItemWeaponArena::Describe(engine::Type& type) {
  type.Field("drawnMark", &ItemWeaponArena::drawnMark);
  type.Field("keyMark", &ItemWeaponArena::keyMark);
  type.Field("keyName", &ItemWeaponArena::keyName);
}
ENGINE_TYPE(ItemWeaponArena)

}  // namespace Morvik::Samples
