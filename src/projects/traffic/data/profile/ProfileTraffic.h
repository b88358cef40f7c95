#pragma once

#include "data/profile/ProfileBase.h"

namespace Morvik {

class DataLevels;
class DataLootBoxesUniversal;
class DataUnitsTraffic;

// What a player of the taxi game owns. Cars and levels are saved with each change.
class ProfileTraffic : public ProfileBase {
 public:
  Ref<DataLevels> levels;
  Ref<DataUnitsTraffic> units;
  Ref<DataLootBoxesUniversal> lootboxes;

  ProfileTraffic();

  void Deserealize(Dictionary* dictionary) override;

 protected:
  void Loaded() override;

 private:
  void SaveAfterChange();
};

}  // namespace Morvik
