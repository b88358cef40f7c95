/*
 * Holds the steps of a tutorial; their collection is created with it, so a new tutorial has an
 * empty one rather than null.
 */
#pragma once

#include "economy/tutorials/ReferenceTutorialStep.h"

namespace Morvik {

class ReferenceTutorial : public ReferenceBase {
 public:
  Ref<ReferenceTutorialSteps> steps = New<ReferenceTutorialSteps>();
  bool keepPage = false;

  static void Describe(engine::Type& type);

 private:
  void Check(engine::Faults& faults);
};

class ReferenceTutorials : public ReferenceCollectionOf<ReferenceTutorial, ReferenceType::Tutorials> {};

}  // namespace Morvik
