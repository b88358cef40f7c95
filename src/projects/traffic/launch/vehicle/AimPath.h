#pragma once

#include <optional>

#include "core/services/BehaviourBase.h"
#include "engine/maths/Vector3.h"

namespace engine {
struct RayHit;
}  // namespace engine

namespace Morvik {

// Dots along the way that the driver would fly if he were thrown now, and a mark where it ends.
class AimPath : public BehaviourBase {
 public:
  Ref<engine::SceneObject> dot;  // the template of all dots
  int32_t count = 35;            // of them
  float interval = 0.2f;         // seconds of flight from one to the next
  Ref<engine::Transform> mark;

  void Show(const engine::Vector3& start, engine::Vector3 velocity);
  // Where that way ends, without showing it. None if it ends nowhere.
  std::optional<engine::Vector3> End(engine::Vector3 start, engine::Vector3 velocity) const;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;

 private:
  // One interval of the flight, which ends where he hits something.
  std::optional<engine::RayHit> Fly(engine::Vector3& place, engine::Vector3& velocity) const;

  int32_t solid_ = 0;  // the layers on which he lands
  float kept_ = 1;     // what an interval leaves of his speed
  std::vector<Ref<engine::Transform>> dots_;
};

}  // namespace Morvik
