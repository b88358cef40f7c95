#pragma once

#include "data/records/DataSelectableObjects.h"
#include "projects/skelvane/data/characters/DataUnitSkelvane.h"

namespace Morvik {

// The player's characters. Each team has a selected one of its own.
class DataUnitsSkelvane : public DataSelectableObjectsOf<DataUnitSkelvane, ReferenceType::Units> {
 public:
  using Characters = std::vector<Ref<DataUnitSkelvane>>;

  // The side that was chosen last: 0 survivors, 1 the hunter. Setting it tells nobody.
  int64_t Team() const { return team_; }
  void SetTeam(int64_t team);

  // In their sorted order; all of them for -1.
  Characters GetByTeam(int64_t team);
  // The selected character of a team, else its first one, else null. -1 stands for Team.
  DataUnitSkelvane* GetCurrent(int64_t team);
  // Selects him within his team, and chooses that side. Null clears the selection of both teams.
  void SetCurrent(DataUnitSkelvane* unit);

  // Any character but those given, and any that the player owns; null when there is none.
  DataUnitSkelvane* GetRandom(const Characters& inScene);
  DataUnitSkelvane* GetRandomAvailable(IPayer* payer);

  // How many upgrades ended while the game was closed. They are answered only once: the characters load
  // before the daily tasks, which count them later.
  int32_t TakeOfflineUpgrades() { return std::exchange(offlineUpgrades_, 0); }

  using DataSelectableObjectsOf::Create;
  // Finishes an upgrade that ended while the game was closed.
  Data* Create(engine::Dictionary* dictionary) override;
  using DataCollection::Load;
  void Load(engine::Dictionary* dictionary) override;
  engine::Dictionary* Serialize() override;

 private:
  int64_t team_ = 0;
  int32_t offlineUpgrades_ = 0;
};

}  // namespace Morvik
