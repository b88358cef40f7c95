#pragma once

#include "data/references/Reference.h"

namespace Morvik {

// One of several things of which the player chooses one: a weapon, a unit, a colour.
class ReferenceSelectableObject : public Reference {
 public:
  // The choice of a new player.
  bool isDefault = false;

  bool IsDefault() const { return isDefault; }
  void SetIsDefault(bool value) { isDefault = value; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
