#pragma once

#include "data/references/Reference.h"
#include "data/references/ReferenceCollectionOf.h"
#include "economy/boxes/ReferenceLootBox.h"

namespace Morvik {

class SoundGetter;

// A stage: islands in a row, with a captive on the last one. Its template is what the player crosses.
class ReferenceStageHero : public Reference {
 public:
  Ref<SoundGetter> soundEvent;
  std::string backgroundImagePath = "BGImages/bg_default";
  std::string menuPrefab = "Prefabs/Stages/stage.mainmenu";
  std::string backgroundSmokeImagePath = "BGImages/bg_smoke_default";
  bool isDefault = false;
  Ref<ReferenceLootBox> reward = New<ReferenceLootBox>();  // all of its rows are paid

  ReferenceStageHero();

  SoundGetter* SoundEvent() const;
  const std::string& BackgroundImagePath() const { return backgroundImagePath; }
  const std::string& PrefabMenu() const { return menuPrefab; }
  const std::string& BackgroundSmokeImagePath() const { return backgroundSmokeImagePath; }
  bool IsDefault() const { return isDefault; }
  ReferenceLootBox* Reward() const { return reward; }

  static void Describe(engine::Type& type);
};

class ReferenceStagesHero : public ReferenceCollectionOf<ReferenceStageHero, ReferenceType::Stages> {
 public:
  int32_t startCycle = 6;  // after the last stage those from this one on come again and again

  int32_t StartCycle() const { return startCycle; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
