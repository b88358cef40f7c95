/*
 * Declares the catalogue and the profile of a small test game. Both have the same four kinds of
 * records: the container refers to their definitions, and the profile owns the player's data for
 * them.
 */
#pragma once

#include "combat/weapons/DataWeapon.h"
#include "data/containers/ReferencesContainerBase.h"
#include "data/features/DataFeatureLong.h"
#include "data/levels/DataLevels.h"
#include "data/profile/ProfileBase.h"
#include "economy/tutorials/DataTutorials.h"

// The classes of the small game in tests/content/records/.

namespace Morvik {

class TestContainer : public ReferencesContainerBase {
 public:
  Ref<ReferenceTutorials> tutorials;
  Ref<ReferenceLevels> levels;
  Ref<ReferenceWeapons> weapons;
  Ref<ReferenceFeaturesLong> features;

  static void Describe(engine::Type& type);
};

class TestProfile : public ProfileBase {
 public:
  // Each key names its record within the profile, so saved data is found only while the keys stay
  // the same.
  Ref<DataTutorials> tutorials = Own<DataTutorials>("tutorials");
  Ref<DataLevels> levels = Own<DataLevels>("levels");
  Ref<DataWeapons> weapons = Own<DataWeapons>("weapons");
  Ref<DataFeaturesLong> features = Own<DataFeaturesLong>("features");

  // As the profiles of games do.
  void Deserealize(Dictionary* dictionary) override;
};

}  // namespace Morvik
