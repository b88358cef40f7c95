#pragma once

#include <vector>

#include "data/stats/SettingName.h"
#include "economy/bonuses/DataBonusInfo.h"

namespace Morvik {

// What several records give for one stat, as one factor. In content:
//
//   {"settingName": "Earning", "bonuses": [["timeBonuses.earningboost", "TimeBonuses"]]}
class DataBonusSummary : public engine::Object {
 public:
  Morvik::SettingName settingName = Morvik::SettingName::Earning;
  std::vector<Ref<DataBonusInfo>> bonuses;
  // Each bonus counts so much more.
  float addition = 1;
  // Otherwise they are added to 1.
  bool multiply = true;
  // One of the records has changed; from Init on.
  engine::Event<> OnChanged;

  // When the profile has loaded.
  void Init();
  double Bonus() { return Combine(false); }
  // Without those that are over after a while.
  double LastingBonus() { return Combine(true); }
  Morvik::SettingName SettingName() const { return settingName; }

  static void Describe(engine::Type& type);

 private:
  double Combine(bool onlyLasting);
  void Tell() { OnChanged(); }
};

}  // namespace Morvik
