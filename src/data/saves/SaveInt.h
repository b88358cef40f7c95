/*
 * Gives the int32 form of SaveValue a name, with its constructors.
 */
#pragma once

#include "data/saves/SaveValue.h"

namespace Morvik {

class SaveInt : public SaveValue<int32_t> {
 public:
  using SaveValue::SaveValue;
};

}  // namespace Morvik
