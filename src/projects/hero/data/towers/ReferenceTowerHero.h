#pragma once

#include "data/references/Reference.h"
#include "data/references/ReferenceCollectionOf.h"
#include "data/references/ReferenceGetter.h"
#include "economy/prices/ReferencePriceResource.h"

namespace Morvik {

// A block of a tower. Once built, it gives the hero a weapon at the start of each run.
class ReferenceTowerGradeHero : public Reference {
 public:
  Ref<ReferencePriceResource> price = New<ReferencePriceResource>();
  ReferenceGetter weaponGetter{ReferenceType::Weapons, "weapon.axe"};

  IPrice* Price() const { return price; }
  ReferenceGetter& Weapon() { return weaponGetter; }

  static void Describe(engine::Type& type);
};

class ReferenceTowerGradesHero : public ReferenceCollectionOf<ReferenceTowerGradeHero> {};

class ReferenceTowerHero : public Reference {
 public:
  Ref<ReferenceTowerGradesHero> grades = New<ReferenceTowerGradesHero>();  // from the ground up

  ReferenceTowerGradesHero* Grades() const { return grades; }

  static void Describe(engine::Type& type);

 private:
  void Check(engine::Faults& faults);
};

class ReferenceTowersHero : public ReferenceCollectionOf<ReferenceTowerHero, ReferenceType::Towers> {};

}  // namespace Morvik
