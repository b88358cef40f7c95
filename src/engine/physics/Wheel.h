#pragma once

#include "engine/maths/Quaternion.h"
#include "engine/maths/Vector3.h"
#include "engine/scene/Component.h"

namespace engine {

namespace detail {
class WheelProxy;
}

// A sprung wheel that carries the nearest body above it. Its object is the upper end of the suspension, from
// which the hub hangs down; forward is the way it rolls. What it stands on needs a collider, the wheel none.
class Wheel : public Component {
 public:
  float radius = 0.35f;   // metres
  float travel = 0.2f;    // how far the hub hangs down while nothing is under the wheel
  float spring = 35'000;  // newtons for each metre that the suspension is pressed in
  float damping = 4'500;  // newtons against each metre a second
  float grip = 1;         // the share of its load with which it holds the ground

  // Newton metres. Wheels that neither drive nor brake roll freely. A brake never turns a wheel back.
  float motorTorque = 0;
  float brakeTorque = 0;
  float steerAngle = 0;  // degrees to the right

  // As the last physics step found it.
  bool IsOnGround() const { return onGround_; }

  // Where the hub is and how the wheel is turned, in the picture that is drawn next.
  Vector3 HubPosition() const;
  Quaternion HubRotation() const;
  // Puts a visible wheel there. That is quickest for one beside this object.
  void PlaceAtHub(Transform* visible) const;

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
  void WhenDisabled() override;

 private:
  friend class detail::WheelProxy;
  friend class Physics;

  // Of the hub at the end of a step.
  struct Pose {
    float drop = 0;   // metres below its object
    float steer = 0;  // degrees
    float roll = 0;

    Quaternion Turn() const { return Quaternion::Euler(roll, steer, 0); }
  };

  Pose Drawn() const;

  detail::WheelProxy* proxy_ = nullptr;  // while it is on
  Pose start_, end_;                     // of the last step
  bool onGround_ = false;
};

}  // namespace engine
