#pragma once

#include "combat/weapons/DataWeapon.h"
#include "data/containers/ReferencesContainerBase.h"
#include "data/features/DataFeatureLong.h"
#include "data/levels/DataLevels.h"
#include "data/profile/ProfileBase.h"
#include "data/remote/ITutorialProgress.h"

// The classes of the small game in tests/content/records/.

namespace Morvik {

class TestTutorial : public Data, public virtual ITutorialProgress {
 public:
  bool isCompleted = false;

  bool IsCompleted() override { return isCompleted; }
};

class TestTutorials : public DataCollectionOf<TestTutorial, ReferenceType::Tutorials> {};
class TestTutorialReferences : public ReferenceCollectionOf<ReferenceBase, ReferenceType::Tutorials> {};

class TestContainer : public ReferencesContainerBase {
 public:
  Ref<TestTutorialReferences> tutorials;
  Ref<ReferenceLevels> levels;
  Ref<ReferenceWeapons> weapons;
  Ref<ReferenceFeaturesLong> features;

  static void Describe(engine::Type& type);
};

class TestProfile : public ProfileBase {
 public:
  Ref<TestTutorials> tutorials = Own<TestTutorials>("tutorials");
  Ref<DataLevels> levels = Own<DataLevels>("levels");
  Ref<DataWeapons> weapons = Own<DataWeapons>("weapons");
  Ref<DataFeaturesLong> features = Own<DataFeaturesLong>("features");

  // As the profiles of games do.
  void Deserealize(Dictionary* dictionary) override;
};

}  // namespace Morvik
