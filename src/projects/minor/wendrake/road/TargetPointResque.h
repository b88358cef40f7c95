#pragma once

#include "engine/objects/Ref.h"
#include "engine/scene/Component.h"

namespace Morvik::WENDRAKE {

class RoadUnit;

// A place where one unit at a time can stand.
class TargetPointResque : public engine::Component {
 public:
  Ref<RoadUnit> Owner;  // who has arrived there and not left yet; none while it is free
};

}  // namespace Morvik::WENDRAKE
