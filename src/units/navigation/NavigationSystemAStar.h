#pragma once

#include "core/services/StaticBehaviour.h"
#include "units/navigation/INavigation.h"

namespace Morvik {

// The navigation of a scene in which bots find no paths.
class NavigationSystemAStar : public StaticBehaviour, public virtual INavigation {
 public:
  Morvik::StaticType StaticType() override { return StaticType::Navigation; }

  std::vector<engine::Vector3> GetWay(const engine::Vector3&, const engine::Vector3&, IAI*) override {
    return {};
  }
  int32_t GetWayNonAlloc(const engine::Vector3&, const engine::Vector3&, IAI*,
                         std::span<engine::Vector3>) override {
    return -1;
  }
  // Raises an error.
  bool GetPoint(const engine::Vector3& position, const engine::Vector3& target,
                engine::Vector3& point) override;
  // The nearest walkable place within 5 metres, or else the point itself.
  engine::Vector3 GetPoint(const engine::Vector3& point);
};

}  // namespace Morvik
