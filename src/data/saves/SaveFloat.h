/*
 * Gives the float form of SaveValue a name, with its constructors.
 */
#pragma once

#include "data/saves/SaveValue.h"

namespace Morvik {

class SaveFloat : public SaveValue<float> {
 public:
  using SaveValue::SaveValue;
};

}  // namespace Morvik
