/*
 * Serves as the data of the weapon on its object: name and picture come from the entity, the
 * settings from the object's own container.
 */
#include "projects/samples/arena/player/WeaponCard.h"

#include "combat/weapons/IWeaponBehaviour.h"
#include "combat/weapons/storage/WeaponEntity.h"
#include "data/stats/ISettingsContainer.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "screens/shop/ShopEntries.h"

namespace Morvik::Samples {

void WeaponCard::WhenCreated() { object->Get<IWeaponBehaviour>()->SetWeaponData(this); }

// PlayerDataArena finds the held weapon in the loadout by this name, so it has to remain the
// entity's.
std::string WeaponCard::Name() { return entity->Name(); }

std::string WeaponCard::Icon() { return ShopEntries::Picture(entity->Icon()); }

Settings* WeaponCard::Settings() { return object->Get<ISettingsContainer>()->GetSettings(); }

void WeaponCard::Describe(engine::Type& type) { type.Field("entity", &WeaponCard::entity); }
ENGINE_TYPE(WeaponCard)

}  // namespace Morvik::Samples
