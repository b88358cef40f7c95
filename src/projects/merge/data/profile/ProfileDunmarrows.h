#pragma once

#include "data/profile/ProfileBase.h"

namespace Morvik {

class DataActions;
class DataFeaturesMerge;
class DataLootBoxes;
class DataPermanentBonuses;
class DataQuests;
class DataRandomBonuses;
class DataSlots;
class DataTimeBonuses;
class DataTimeWarps;
class DataTops;
class DataTutorials;
class DataUnitsMerge;

// Everything that a player of the merge game owns. The collections load in this order.
class ProfileDunmarrows : public ProfileBase {
 public:
  Ref<DataTimeBonuses> timeBonuses;
  Ref<DataUnitsMerge> units;
  Ref<DataSlots> slots;
  Ref<DataPermanentBonuses> permanentBonuses;
  Ref<DataRandomBonuses> randomBonuses;
  Ref<DataActions> actions;
  Ref<DataTimeWarps> timeWarps;
  Ref<DataLootBoxes> roulettes;
  Ref<DataTops> tops;
  Ref<DataQuests> quests;
  Ref<DataTutorials> tutorials;
  Ref<DataFeaturesMerge> features;

  // What must not be cut in half by a save ends now.
  engine::Event<> BeforeSave;

  ProfileDunmarrows();

  void SaveImmediate() override;
  void Deserealize(Dictionary* dictionary) override;
};

}  // namespace Morvik

namespace VANTREL {

// The same for a sister game.
class ProfileVantrel : public Morvik::ProfileDunmarrows {};

}  // namespace VANTREL
