#pragma once

#include "combat/weapons/DataWeapon.h"
#include "data/containers/ReferencesContainerBase.h"
#include "data/profile/ProfileBase.h"

namespace Morvik {

class ReferenceRanks;
class ReferenceScenes;

// The catalogue and the player's records of the duel.
class ReferencesContainerHalvetic : public ReferencesContainerBase {
 public:
  Ref<ReferenceRanks> ranks;
  Ref<ReferenceScenes> scenes;
  Ref<ReferenceWeapons> weapons;

  static void Describe(engine::Type& type);
};

class ProfileHalvetic : public ProfileBase {
 public:
  Ref<DataWeapons> weapons = Own<DataWeapons>("weapons");

  // Announces the player's data with each copy from the backend.
  void Deserealize(Dictionary* dictionary) override;
};

}  // namespace Morvik
