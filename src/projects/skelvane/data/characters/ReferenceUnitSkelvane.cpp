/*
 * Reads and writes a character's record and fills in what the record leaves out. Keys runs in both
 * directions, and only after reading do CompleteGrades and CompleteBindings derive resource ids,
 * grade ids and ability bindings from the character's own id. MaxLevel and GetGrade then answer
 * from the grades, and Check reports content that can't work.
 */
#include "projects/skelvane/data/characters/ReferenceUnitSkelvane.h"

#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/skelvane/data/NearestGrade.h"
#include "projects/skelvane/data/characters/ReferenceCollectionContainerUnitsSV.h"

namespace Morvik {

int64_t ReferenceUnitSkelvane::MaxLevel() {
  // -1 marks a maximum that isn't known yet. Without grades it stays -1, and the next call looks
  // again.
  if (maxLevel_ != -1) return maxLevel_;
  for (ReferenceUnitGradeSkelvane* grade : grades->items) maxLevel_ = std::max(maxLevel_, grade->level);
  return maxLevel_;
}

ReferenceUnitGradeSkelvane* ReferenceUnitSkelvane::GetGrade(int64_t level) const {
  return NearestGrade(grades->items, level);
}

// The stored form

void ReferenceUnitSkelvane::Keys(RecordKeys& keys) {
  ReferenceSelectableObject::Keys(keys);
  // Reading starts with a fresh collection, so no grade held before remains among those of the
  // record.
  if (keys.IsReading()) grades = New<ReferenceUnitGradesSkelvane>();
  keys("grades", grades);
  EnergyKeys(keys);
  keys("biography", biographyCount);
  if (!keys.IsReading()) return;
  CompleteGrades();
  CompleteBindings();
}

// The record keeps the energy values side by side, though they live in restPrice and in its time
// requirement.
void ReferenceUnitSkelvane::EnergyKeys(RecordKeys& keys) {
  RequirementTimeResource* timer = restPrice->Requirement();
  std::string start = timer->timeResource;
  keys("restResource", start);
  // Without a restResource each character gets a timer of his own: the id "x" gives
  // "resources.time.rest.x".
  if (keys.IsReading()) timer->SetTimeResource(start.empty() ? "resources.time.rest." + Id() : start);
  keys("restPrice", restPrice->maxAmount);
  keys("restTime", timer->seconds);
  keys("restKoefficient", restKoefficient);
  keys("canPlayWithoutEnergy", canPlayWithoutEnergy);
}

void ReferenceUnitSkelvane::CompleteGrades() {
  for (ReferenceUnitGradeSkelvane* grade : grades->items) {
    grade->priceCards->SetResourceId("resources.cards." + Id());
    // Grade ids follow the level and not the place in the list: level 3 of "x" becomes
    // "x.grades.3".
    grade->SetId(engine::Text::Format("{0}.grades.{1}", Id(), grade->level));
  }
}

void ReferenceUnitSkelvane::CompleteBindings() {
  abilities->SetType(ReferenceType::AbilitiesBindings);
  if (abilities->items.empty()) {
    // A character without bindings gets the same ability twice, at levels 4 and 9. The id takes
    // the size before the push, so they end in 0 and 1.
    for (const int64_t level : {4, 9}) {
      auto* binding = New<ReferenceAbilityBinding>();
      binding->SetId(engine::Text::Format("{0}.ability.{1}", Id(), abilities->items.size()));
      binding->SetType(ReferenceType::AbilitiesBindings);
      binding->ability.referenceId = "ability.survivor.healing";
      binding->level = level;
      abilities->items.push_back(binding);
    }
  }
  // The place in the list decides the order, whatever the bindings held before.
  int64_t place = 0;
  for (ReferenceAbilityBinding* binding : abilities->items) binding->order = place++;
}

// Content

void ReferenceUnitSkelvane::Check(engine::Faults& faults) {
  // Without grades MaxLevel gives -1 and GetGrade gives null.
  if (grades->items.empty()) faults.push_back("A character needs a grade");
  for (ReferenceUnitGradeSkelvane* grade : grades->items) {
    if (grade->priceTime->Seconds() > 0 && grade->Timer()->timeResource.empty())
      faults.push_back("An upgrade that takes time needs a timeResource, or it ends at once");
  }
}

// Some names differ from those in the record: "restPrice" is the whole price here but only its
// maxAmount in EnergyKeys, and "biographyCount" is "biography" there.
void ReferenceUnitSkelvane::Describe(engine::Type& type) {
  using Character = ReferenceUnitSkelvane;
  type.Stored("team", &Character::team);
  type.Field("grades", &Character::grades);
  type.Field("requirement", &Character::requirement);
  type.Stored("abilities", &Character::abilities);
  type.Field("bought", &Character::bought);
  type.Field("male", &Character::male);
  type.Field("labelHelper", &Character::labelHelper);
  type.Field("partingWordsCount", &Character::partingWordsCount);
  type.Field("defaultProfessionCount", &Character::defaultProfessionCount);
  type.Field("endGameCountWin", &Character::endGameCountWin);
  type.Field("endGameCountLose", &Character::endGameCountLose);
  type.Field("restKoefficient", &Character::restKoefficient);
  type.Field("canPlayWithoutEnergy", &Character::canPlayWithoutEnergy);
  type.Field("restPrice", &Character::restPrice);
  type.Field("restADSPrice", &Character::restADSPrice);
  type.Field("maniacLaunchVoice", &Character::maniacLaunchVoice);
  type.Field("biographyCount", &Character::biographyCount);
  type.Rule<&Character::Check>();
}
ENGINE_TYPE(ReferenceUnitSkelvane)

ReferenceCollectionContainerBase* ReferenceUnitsSkelvane::AddContainerScript(engine::SceneObject* object) {
  return object->Add<ReferenceCollectionContainerUnitsSV>();
}
ENGINE_TYPE(ReferenceUnitsSkelvane)

}  // namespace Morvik
