/*
 * Describes a kind of enemy by its stats, its way of moving and whether it is a boss, and collects
 * these kinds under ReferenceType::Units.
 */
#pragma once

#include "data/references/Reference.h"
#include "data/references/ReferenceCollectionOf.h"
#include "data/stats/Settings.h"
#include "engine/objects/Enum.h"

namespace Morvik::BELMOTH {

// The records hold the pattern as text, so a renamed value would no longer match those already
// written.
ENGINE_ENUM(UnitMovePattern, int32_t, Run = 0, Jump = 1)

// A kind of enemy.
class ReferenceUnitBelmoth : public Reference {
 public:
  Ref<Morvik::Settings> settings = New<Morvik::Settings>();
  UnitMovePattern movePattern = UnitMovePattern::Run;
  bool isBoss = false;

  Morvik::Settings* Settings() const { return settings; }
  UnitMovePattern MovePattern() const { return movePattern; }
  bool IsBoss() const { return isBoss; }

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;
};

class ReferenceUnitsBelmoth : public ReferenceCollectionOf<ReferenceUnitBelmoth, ReferenceType::Units> {};

}  // namespace Morvik::BELMOTH
