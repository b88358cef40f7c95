/*
 * Holds the references to guns, units and levels; code that looks into a collection must include
 * the header of its type.
 */
#pragma once

#include "data/containers/ReferencesContainerBase.h"

namespace Morvik::BELMOTH {

class ReferenceLevelsBelmoth;
class ReferenceUnitsBelmoth;
class ReferenceWeaponsBelmoth;

class ReferencesContainerBelmoth : public ReferencesContainerBase {
 public:
  Ref<ReferenceWeaponsBelmoth> weapons;
  Ref<ReferenceUnitsBelmoth> units;
  Ref<ReferenceLevelsBelmoth> scenes;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik::BELMOTH
