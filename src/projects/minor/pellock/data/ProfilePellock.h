/*
 * Gathers the player's levels, cars and workshops in one profile, each collection owned under its
 * own key.
 */
#pragma once

#include "data/levels/DataLevels.h"
#include "data/profile/ProfileBase.h"
#include "projects/minor/pellock/data/DataUnitPellock.h"
#include "projects/minor/pellock/data/DataWorkshop.h"

namespace Morvik::PELLOCK {

// A finished level is saved at once.
class ProfilePellock : public ProfileBase {
 public:
  Ref<DataLevels> levels = Own<DataLevels>("levels");
  Ref<DataUnitsPellock> units = Own<DataUnitsPellock>("units");
  Ref<DataWorkshops> workshops = Own<DataWorkshops>("workshops");

  void Deserealize(Dictionary* dictionary) override;

 protected:
  void Loaded() override;

 private:
  // Runs on whatever change the levels collection reports, once Loaded has tied it.
  void OnChangeLevels() { SaveImmediate(); }
};

}  // namespace Morvik::PELLOCK
