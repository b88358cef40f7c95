#pragma once

#include "projects/minor/wendrake/road/TargetPointResque.h"

namespace Morvik::PELLOCK {

// A slot, where one car at a time can stand.
class TargetPointResque : public WENDRAKE::TargetPointResque {
 public:
  Ref<engine::SceneObject> lit;  // shown while a car is on its way here

  static void Describe(engine::Type& type);
};

}  // namespace Morvik::PELLOCK
