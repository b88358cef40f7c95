#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/values/Clamper.h"
#include "engine/objects/Ref.h"

namespace Morvik {

class IHideoutSpawner;

// Places that share a limit.
struct HideoutsGroup {
  std::string name = "Team";
  Ref<Clamper> setting = New<Clamper>(1, 0, 3);  // how many hideouts it has, and may have
  int32_t group = 0;                             // for tools; what counts is its place in the list
  std::vector<Link<IHideoutSpawner>> spawners;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
