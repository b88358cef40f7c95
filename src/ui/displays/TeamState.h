#pragma once

#include <cstdint>
#include <vector>

#include "engine/objects/Ref.h"
#include "ui/controls/ObjectState.h"

namespace engine {
class Type;
}  // namespace engine

namespace Morvik {

class ImageColorSwitcher;

// The state in which a view shows a team.
struct TeamState {
  int32_t team = -1;
  ObjectState state = ObjectState::None;

  int32_t Team() const { return team; }
  ObjectState State() const { return state; }

  // Of two for one team the later counts; none without one.
  static const TeamState* Find(const std::vector<TeamState>& states, int32_t team);
  // Without a state for the team they stay as they are.
  static void Paint(const std::vector<Ref<ImageColorSwitcher>>& switches,
                    const std::vector<TeamState>& states, int32_t team);

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
