/*
 * An interface for whatever can give a single colour when asked for it.
 */
#pragma once

#include "engine/maths/Color.h"
#include "engine/objects/Object.h"

namespace Morvik {

class IColorSchemeItem : public virtual engine::Interface {
 public:
  virtual engine::Color Color() = 0;
};

}  // namespace Morvik
