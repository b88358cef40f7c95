#pragma once

#include <cstdint>

#include "engine/navigation/NavigationPath.h"
#include "engine/scene/Component.h"

namespace engine {

// Walks its object to a destination, facing where it goes. Without one it leaves the object alone.
class NavigationAgent : public Component {
 public:
  float speed = 3.5f;        // metres a second
  float angularSpeed = 120;  // degrees a second
  float acceleration = 8;    // also when it slows down at the end
  bool avoidance = true;     // it steps round other agents

  // False if there is no path, not even a partial one. The path is found anew when the ground changes.
  bool SetDestination(const Vector3& destination);
  void Stop();
  bool IsWalking() const { return next_ < path_.corners.size(); }
  const Vector3& Velocity() const { return velocity_; }

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
  void WhenDisabled() override;
  void EachFrame() override;

 private:
  float RestOfPath() const;
  Vector3 Advance(float distance);
  Vector3 Sidestep(const Vector3& place, const Vector3& direction) const;

  Vector3 destination_;
  NavigationPath path_;
  size_t next_ = 0;           // corner
  uint32_t meshVersion_ = 0;  // on which the path was found
  float pace_ = 0;            // its present speed
  Vector3 velocity_;
};

}  // namespace engine
