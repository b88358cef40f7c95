#pragma once

#include "data/containers/ReferencesContainerBase.h"
#include "data/profile/ProfileBase.h"
#include "economy/bonuses/DataPermanentBonus.h"
#include "economy/boxes/DataLootBoxUniversal.h"
#include "economy/offers/DataABTest.h"
#include "economy/offers/DataAction.h"
#include "economy/offers/ReferenceActionADS.h"
#include "economy/rewards/ReferenceRewardCard.h"
#include "economy/rewards/claims/DataRewardCounter.h"
#include "economy/rewards/claims/DataRewardMessage.h"

namespace Morvik {

// The catalogue and the profile of the small game in tests/content/economy/.

class EconomyContainer : public ReferencesContainerBase {
 public:
  Ref<ReferenceRewardsUniversal> rewards;
  Ref<ReferenceRewardCards> cards;
  Ref<ReferenceRewardsCounter> rewardsCounter;
  Ref<ReferenceRewardMessages> rewardMessages;
  Ref<ReferenceLootBoxesUniversal> lootBoxes;
  Ref<ReferenceActionsADS> actions;
  Ref<ReferenceABTests> tests;

  Ref<ReferencePermanentBonuses> permanentBonuses;

  static void Describe(engine::Type& type);
};

class EconomyProfile : public ProfileBase {
 public:
  Ref<DataRewardsCounter> rewardsCounter = Own<DataRewardsCounter>("rewardsCounter");
  Ref<DataRewardMessages> rewardMessages = Own<DataRewardMessages>("rewardMessages");
  Ref<DataLootBoxesUniversal> lootBoxes = Own<DataLootBoxesUniversal>("lootBoxes");
  Ref<DataActions> actions = Own<DataActions>("actions");
  Ref<DataABTests> tests = Own<DataABTests>("tests");

  Ref<DataPermanentBonuses> permanentBonuses = Own<DataPermanentBonuses>("permanentBonuses");
};

}  // namespace Morvik
