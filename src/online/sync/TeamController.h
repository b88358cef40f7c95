#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/objects/Ref.h"
#include "engine/scene/Component.h"

namespace Morvik {

class ITeam;

// Gives all parts of an object the same team.
class TeamController : public engine::Component {
 public:
  int32_t team = 0;

  // To those that the object and all below it had at the first call.
  void SetTeam(int32_t value);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override { SetTeam(team); }

 private:
  std::optional<std::vector<Link<ITeam>>> teams_;
};

}  // namespace Morvik
