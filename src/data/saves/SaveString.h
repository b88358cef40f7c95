/*
 * Gives the text form of SaveValue a name, with its constructors.
 */
#pragma once

#include "data/saves/SaveValue.h"

namespace Morvik {

class SaveString : public SaveValue<std::string> {
 public:
  using SaveValue::SaveValue;
};

}  // namespace Morvik
