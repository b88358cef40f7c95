#pragma once

#include <cstdint>

#include "ui/controls/ToggleContainer.h"

namespace Morvik {

enum class WeaponSlot : int32_t;

// The choice of a weapon for one slot, which each hero keeps for himself.
class WeaponToggleContainer : public ToggleContainer {
 public:
  WeaponSlot slot{};

  void Reaction(Message heard, const Params& parameters) override;
  void SelectToggle(int32_t index) override;

  static void Describe(engine::Type& type);

 private:
  Routine LoadFor(int32_t hero);
};

}  // namespace Morvik
