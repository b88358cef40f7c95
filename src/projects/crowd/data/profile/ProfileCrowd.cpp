/*
 * Creates the player's collections, each under its own key, so that they exist before Deserealize
 * is called. ProfileCrowdMaps adds the scenes in its own constructor, which runs after this one,
 * and inherits the loading unchanged.
 */
#include "projects/crowd/data/profile/ProfileCrowd.h"

#include "data/features/DataFeatureLong.h"
#include "economy/offers/DataABTest.h"
#include "economy/quests/DataQuests.h"
#include "economy/rewards/claims/DataRewardCounter.h"
#include "economy/tutorials/DataTutorials.h"
#include "online/leaderboards/DataTop.h"
#include "projects/crowd/data/objects/DataEffectCrowd.h"
#include "projects/crowd/data/objects/DataUnitCrowd.h"
#include "world/events/DataGameEvent.h"
#include "world/maps/DataScenesBase.h"

namespace Morvik {

ProfileCrowd::ProfileCrowd() {
  // The keys are the names of the members; two collections must not share one.
  units = Own<DataUnitsCrowd>("units");
  quests = Own<DataQuests>("quests");
  rewardsCounter = Own<DataRewardsCounter>("rewardsCounter");
  tops = Own<DataTops>("tops");
  effects = Own<DataEffectsCrowd>("effects");
  events = Own<DataGameEvents>("events");
  features = Own<DataFeaturesLong>("features");
  tests = Own<DataABTests>("tests");
  tutorials = Own<DataTutorials>("tutorials");
}

void ProfileCrowd::Deserealize(Dictionary* dictionary) {
  ProfileBase::Deserealize(dictionary);
  // Comes after the base, so that whatever it starts follows the reading of the dictionary.
  Loaded();
}
ENGINE_TYPE(ProfileCrowd)

ProfileCrowdMaps::ProfileCrowdMaps() { scenes = Own<DataScenesBase>("scenes"); }
ENGINE_TYPE(ProfileCrowdMaps)

}  // namespace Morvik
