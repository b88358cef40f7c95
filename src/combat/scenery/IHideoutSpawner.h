#pragma once

#include <cstdint>

#include "combat/scenery/HideoutSize.h"
#include "engine/maths/Color.h"
#include "engine/maths/Quaternion.h"
#include "engine/maths/Vector3.h"
#include "engine/objects/Object.h"

namespace Morvik {

// A place on a map where a hideout may stand.
class IHideoutSpawner : public virtual engine::Interface {
 public:
  // -1 for none. Groups from 1 on hold a limited number of hideouts.
  virtual int32_t Group() = 0;
  // For tools that show a map to its author.
  virtual engine::Color GizmosColor() = 0;
  virtual engine::Vector3 Position() = 0;
  virtual engine::Quaternion Rotation() = 0;
  // One of those that fit here.
  virtual HideoutSize RandomSize() = 0;
};

}  // namespace Morvik
