/*
 * Declares a catalogue of references and a profile of the player's data for economy tests. Most
 * sections exist in both under the same name, the catalogue describing what there is and the
 * profile holding the player's part in it. The tops and units of the profile are made of
 * CountedRecord, whose number a test sets directly in order to move the quests that watch it.
 */
#pragma once

#include "data/containers/ReferencesContainerBase.h"
#include "data/features/DataFeature.h"
#include "data/profile/ProfileBase.h"
#include "data/values/ReferenceLong.h"
#include "economy/bonuses/DataPermanentBonus.h"
#include "economy/bonuses/DataRandomBonuses.h"
#include "economy/bonuses/DataTimeBonus.h"
#include "economy/boxes/DataLootBoxUniversal.h"
#include "economy/offers/DataABTest.h"
#include "economy/offers/DataAction.h"
#include "economy/offers/ReferenceActionADS.h"
#include "economy/quests/DataQuests.h"
#include "economy/quests/IDataTop.h"
#include "economy/quests/IDataUnitMerge.h"
#include "economy/quests/ReferenceQuests.h"
#include "economy/ranks/ReferenceRanks.h"
#include "economy/rewards/ReferenceRewardCard.h"
#include "economy/rewards/claims/DataRewardCounter.h"
#include "economy/rewards/claims/DataRewardMessage.h"
#include "economy/tutorials/DataTutorials.h"

namespace Morvik {

// For quests to watch: a leaderboard on which the player has that place, or so many units of level 4.
class CountedRecord : public Data, public virtual IDataTop, public virtual IDataUnitMerge {
 public:
  // The number is stored before Send, so whoever is told reads the new one. Setting the same
  // number again sends again.
  void SetNumber(int64_t number) {
    number_ = number;
    Send();
  }

  // Holds from the start, even while the number is still 0.
  bool Entered() override { return true; }
  // Both interfaces read the one number: after SetNumber(3) the record is third on a leaderboard
  // and also stands for three units.
  int64_t Place() override { return number_; }
  int64_t OwnNumber() override { return number_; }
  int64_t UnitLevel() override { return 4; }

 private:
  int64_t number_ = 0;
};

// The catalogue and the profile of the small game in tests/content/economy/.

class EconomyContainer : public ReferencesContainerBase {
 public:
  // Rewards, cards and ranks have no counterpart in EconomyProfile.
  Ref<ReferenceRewardsUniversal> rewards;
  Ref<ReferenceRewardCards> cards;
  Ref<ReferenceRewardsCounter> rewardsCounter;
  Ref<ReferenceRewardMessages> rewardMessages;
  Ref<ReferenceLootBoxesUniversal> lootBoxes;
  Ref<ReferenceActionsADS> actions;
  Ref<ReferenceABTests> tests;

  Ref<ReferencePermanentBonuses> permanentBonuses;
  Ref<ReferenceTimeBonuses> timeBonuses;
  Ref<ReferenceRandomBonuses> randomBonuses;
  Ref<ReferenceRanks> ranks;
  Ref<ReferenceTutorials> tutorials;
  Ref<ReferenceFeatures> features;
  // Tops and units share a type here, so only their field names tell them apart.
  Ref<ReferenceLongs> tops;
  Ref<ReferenceLongs> units;
  Ref<ReferenceQuests> quests;

  static void Describe(engine::Type& type);
};

class EconomyProfile : public ProfileBase {
 public:
  // Own runs as the profile is constructed, in the order of declaration, so the members are set
  // before a test can reach them.
  Ref<DataRewardsCounter> rewardsCounter = Own<DataRewardsCounter>("rewardsCounter");
  Ref<DataRewardMessages> rewardMessages = Own<DataRewardMessages>("rewardMessages");
  Ref<DataLootBoxesUniversal> lootBoxes = Own<DataLootBoxesUniversal>("lootBoxes");
  Ref<DataActions> actions = Own<DataActions>("actions");
  Ref<DataABTests> tests = Own<DataABTests>("tests");

  Ref<DataPermanentBonuses> permanentBonuses = Own<DataPermanentBonuses>("permanentBonuses");
  Ref<DataTimeBonuses> timeBonuses = Own<DataTimeBonuses>("timeBonuses");
  Ref<DataRandomBonuses> randomBonuses = Own<DataRandomBonuses>("randomBonuses");
  Ref<DataTutorials> tutorials = Own<DataTutorials>("tutorials");
  Ref<DataFeatures> features = Own<DataFeatures>("features");
  // The record type is the same as for units; the ReferenceType argument makes them different
  // collections.
  Ref<DataCollection> tops = Own<DataCollectionOf<CountedRecord, ReferenceType::Tops>>("tops");
  Ref<DataCollection> units = Own<DataCollectionOf<CountedRecord, ReferenceType::Units>>("units");
  Ref<DataQuests> quests = Own<DataQuests>("quests");
};

}  // namespace Morvik
