#pragma once

#include "projects/skelvane/hints/conditions/HintProperty.h"
#include "units/controllers/PlayerState.h"

namespace Morvik {

class UnitControllerBase;

// For one team.
class HintByTeam : public HintProperty {
 public:
  int32_t team = 0;  // below 0: both

  int32_t GetPriority() override { return 1; }
  bool Check(IActor* actor) override;
  bool IsLastOne() override { return true; }

  static void Describe(engine::Type& type);
};

// For one team, at a unit of some team.
class HintByPlayerTeam : public HintByTeam {
 public:
  Ref<UnitControllerBase> controller;
  int32_t processorTeam = 0;

  bool Check(IActor* actor) override;
  bool IsLastOne() override { return false; }

  static void Describe(engine::Type& type);
};

// The same while that unit's player is in a state.
class HintByPlayerStates : public HintByPlayerTeam {
 public:
  PlayerState state = PlayerState::Normal;

  int32_t GetPriority() override { return 2; }
  bool Check(IActor* actor) override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
