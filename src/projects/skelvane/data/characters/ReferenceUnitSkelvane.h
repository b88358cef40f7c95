#pragma once

#include "data/references/ReferenceSelectableObject.h"
#include "data/requirements/RequirementUserLevel.h"
#include "economy/prices/ReferencePriceAds.h"
#include "economy/prices/ReferencePriceTime.h"
#include "media/sound/SoundGetter.h"
#include "projects/skelvane/data/abilities/ReferenceAbilityBinding.h"
#include "projects/skelvane/data/characters/ReferenceUnitGradeSkelvane.h"

namespace Morvik {

// A playable character.
class ReferenceUnitSkelvane : public ReferenceSelectableObject {
 public:
  int64_t team = 0;                                                              // 0 survivor, 1 hunter
  Ref<ReferenceUnitGradesSkelvane> grades = New<ReferenceUnitGradesSkelvane>();  // by level
  Ref<RequirementUserLevel> requirement = New<RequirementUserLevel>();  // the rank that windows ask for
  Ref<ReferenceAbilitiesBindings> abilities = New<ReferenceAbilitiesBindings>();
  bool bought = false;  // owned from the start
  bool male = true;     // effects and animations go by it
  // Stands for the character in the keys of his tips and of the captions of the result.
  std::string labelHelper;
  int32_t partingWordsCount = 0;       // how many tips he has
  int32_t defaultProfessionCount = 0;  // unlocked for a saved character who has none
  int32_t endGameCountWin = 0;         // how many captions he has for a victory
  int32_t endGameCountLose = 0;        // and for a defeat
  float restKoefficient = 0.3f;        // how much his energy counts in a match
  bool canPlayWithoutEnergy = true;    // only stored
  // The timer of his energy with the price of a refill, and the advert that refills it instead.
  Ref<ReferencePriceTime> restPrice =
      New<ReferencePriceTime>(ReferenceType::Resources, "resources.hard", 1, 100, 4800);
  Ref<ReferencePriceAds> restADSPrice =
      New<ReferencePriceAds>(ReferenceType::Resources, "resources.ads", -1, "rest");
  Ref<SoundGetter> maniacLaunchVoice = New<SoundGetter>();  // played when a hunter appears in the lobby
  int64_t biographyCount = 10;                              // chapters of his biography

  int64_t Team() const { return team; }
  ReferenceUnitGradesSkelvane* Grades() const { return grades; }
  ReferenceAbilitiesBindings* Abilities() const { return abilities; }
  RequirementUserLevel* Requirement() const { return requirement; }
  bool Bought() const { return bought; }
  bool Male() const { return male; }
  const std::string& LabelHelper() const { return labelHelper; }
  int32_t PartingWordsCount() const { return partingWordsCount; }
  int32_t DefaultProfessionCount() const { return defaultProfessionCount; }
  int32_t EndGameCountWin() const { return endGameCountWin; }
  int32_t EndGameCountLose() const { return endGameCountLose; }
  float RestKoefficient() const { return restKoefficient; }
  bool CanPlayWithoutEnergy() const { return canPlayWithoutEnergy; }
  ReferencePriceTime* RestPrice() const { return restPrice; }
  ReferencePriceAds* RestADS() const { return restADSPrice; }
  SoundGetter* ManiacLaunchVoice() const { return maniacLaunchVoice; }
  int64_t BiographyCount() const { return biographyCount; }

  // The highest level among his grades; -1 without grades.
  int64_t MaxLevel();
  // A level outside the list gives the nearest grade; null without grades.
  ReferenceUnitGradeSkelvane* GetGrade(int64_t level) const;

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  void EnergyKeys(RecordKeys& keys);
  void CompleteGrades();
  void CompleteBindings();
  void Check(engine::Faults& faults);

  int64_t maxLevel_ = -1;
};

// All characters.
class ReferenceUnitsSkelvane : public ReferenceCollectionOf<ReferenceUnitSkelvane, ReferenceType::Units> {
 public:
  ReferenceCollectionContainerBase* AddContainerScript(engine::SceneObject* object) override;
};

}  // namespace Morvik
