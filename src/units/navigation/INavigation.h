#pragma once

#include <span>
#include <vector>

#include "core/services/IStatic.h"
#include "engine/maths/Vector3.h"

namespace Morvik {

class IAI;

// Answers what bots ask about the ground.
class INavigation : public virtual IStatic {
 public:
  // The corners of a path, with its start and its end; empty when there is none.
  virtual std::vector<engine::Vector3> GetWay(const engine::Vector3& origin, const engine::Vector3& point,
                                              IAI* ai) = 0;
  // The first of them, as many as `way` holds. Answers their number.
  virtual int32_t GetWayNonAlloc(const engine::Vector3& origin, const engine::Vector3& point, IAI* ai,
                                 std::span<engine::Vector3> way) = 0;
  // Whether a straight walk leaves the walkable ground, and where.
  virtual bool GetPoint(const engine::Vector3& position, const engine::Vector3& target,
                        engine::Vector3& point) = 0;
};

}  // namespace Morvik
