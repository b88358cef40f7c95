/*
 * Builds the collections that a profile owns, each under a string key, and finishes loading with
 * Loaded(). ProfileFenwhistle adds the seasons to the five that its base constructor has made by
 * then.
 */
#include "projects/hero/data/profile/ProfileHero.h"

#include "economy/boxes/DataLootBox.h"
#include "economy/rewards/claims/DataRewardCounter.h"
#include "projects/hero/data/seasons/DataSeason.h"
#include "projects/hero/data/skins/DataUnitHero.h"
#include "projects/hero/data/stages/DataStageHero.h"
#include "projects/hero/data/towers/DataTowerHero.h"

namespace Morvik {

ProfileHero::ProfileHero() {
  units = Own<DataUnitsHero>("units");
  roulettes = Own<DataLootBoxes>("roulettes");
  towers = Own<DataTowersHero>("towers");
  counterRewards = Own<DataRewardsCounter>("counterRewards");
  stages = Own<DataStagesHero>("stages");
}

void ProfileHero::Deserealize(Dictionary* dictionary) {
  // The base reads the dictionary first, so Loaded() runs after the reading and not on the fresh
  // state.
  ProfileBase::Deserealize(dictionary);
  Loaded();
}
ENGINE_TYPE(ProfileHero)

ProfileFenwhistle::ProfileFenwhistle() { seasons = Own<DataSeasons>("seasons"); }
ENGINE_TYPE(ProfileFenwhistle)

}  // namespace Morvik
