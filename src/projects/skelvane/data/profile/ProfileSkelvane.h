#pragma once

#include "data/profile/ProfileBase.h"

namespace Morvik {

class DataAbilitiesBase;
class DataActions;
class DataFeaturesLong;
class DataHints;
class DataLootBoxesUniversal;
class DataMembers;
class DataQuestsSkelvane;
class DataRewardMessages;
class DataScenesSkelvane;
class DataSocialNetworks;
class DataTops;
class DataTutorials;
class DataUnitsSkelvane;
class DataWorkshopSlots;

// Everything that a player of the hunt owns. The collections load in this order.
class ProfileSkelvane : public ProfileBase {
 public:
  Ref<DataUnitsSkelvane> units;
  Ref<DataScenesSkelvane> scenes;
  Ref<DataActions> actions;
  Ref<DataSocialNetworks> socialNetworks;
  Ref<DataQuestsSkelvane> quests;
  Ref<DataLootBoxesUniversal> lootBoxes;
  Ref<DataTops> tops;
  Ref<DataMembers> members;
  Ref<DataRewardMessages> rewardMessages;
  Ref<DataAbilitiesBase> abilities;
  Ref<DataWorkshopSlots> workshop;
  Ref<DataFeaturesLong> features;
  Ref<DataTutorials> tutorials;
  Ref<DataHints> hints;

  ProfileSkelvane();

  void Deserealize(Dictionary* dictionary) override;

 protected:
  // From then on, each change of the loot boxes is saved at once.
  void Loaded() override;
};

}  // namespace Morvik
