#pragma once

#include <cstdint>
#include <string>

#include "engine/maths/Color.h"
#include "engine/objects/Object.h"

namespace engine {
class Transform;
}

namespace Morvik {

// What lights up under the crosshair and has a name plate. It stands on the root of its tree, where the
// highlighter looks for it.
class IHighlightable : public virtual engine::Interface {
 public:
  // The name that is shown over it.
  virtual std::string Label() = 0;
  // What its plate follows.
  virtual engine::Transform* Pivot() = 0;
  virtual int32_t Team() = 0;
  virtual bool IsOn() = 0;
  virtual void On(const engine::Color& color) = 0;
  virtual void Off() = 0;
};

}  // namespace Morvik
