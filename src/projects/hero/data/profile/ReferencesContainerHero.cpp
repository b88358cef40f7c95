/*
 * Registers the sections of the catalogue by name with the engine, in two steps: the common ones
 * for ReferencesContainerHero, then the two extra ones for ReferencesContainerFenwhistle. The
 * collection classes are only declared in the header, so their full definitions are included here.
 */
#include "projects/hero/data/profile/ReferencesContainerHero.h"

#include "economy/boxes/ReferenceLootBox.h"
#include "economy/offers/ReferenceActionADS.h"
#include "economy/rewards/claims/ReferenceRewardCounter.h"
#include "projects/hero/data/profile/ReferencePlayerHero.h"
#include "projects/hero/data/seasons/ReferenceSeason.h"
#include "projects/hero/data/skins/ReferenceUnitHero.h"
#include "projects/hero/data/stages/ReferenceStageHero.h"
#include "projects/hero/data/towers/ReferenceTowerHero.h"
#include "projects/hero/data/weapons/ReferenceWeaponHero.h"

namespace Morvik {

// A section that is added to the class needs a line here too, since the engine is told of the
// fields one by one.
void ReferencesContainerHero::Describe(engine::Type& type) {
  type.Field("units", &ReferencesContainerHero::units);
  type.Field("advertisements", &ReferencesContainerHero::advertisements);
  type.Field("counterRewards", &ReferencesContainerHero::counterRewards);
  type.Field("towers", &ReferencesContainerHero::towers);
  type.Field("players", &ReferencesContainerHero::players);
  type.Field("weapons", &ReferencesContainerHero::weapons);
  type.Field("stages", &ReferencesContainerHero::stages);
}
ENGINE_TYPE(ReferencesContainerHero)

void ReferencesContainerFenwhistle::Describe(engine::Type& type) {
  // Only the fields of this class are named; Describe() of the base is not called from here.
  type.Field("roulettes", &ReferencesContainerFenwhistle::roulettes);
  type.Field("seasons", &ReferencesContainerFenwhistle::seasons);
}
ENGINE_TYPE(ReferencesContainerFenwhistle)

}  // namespace Morvik
