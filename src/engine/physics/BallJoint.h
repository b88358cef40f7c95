#pragma once

#include "engine/maths/Quaternion.h"
#include "engine/maths/Vector3.h"
#include "engine/objects/Ref.h"
#include "engine/scene/Component.h"

namespace engine {

class Body;

namespace detail {
class JointProxy;
}

// Ties the body of its object to another one at a point, about which it turns within limits. The pose before
// its first physics step is the middle of these limits. Bodies tied to each other don't touch each other. It
// stays when one of them is off for a while or is moved by code.
class BallJoint : public Component {
 public:
  Ref<Body> to;                  // without one the nearest body above
  Vector3 point;                 // about which it turns, seen from its own object
  Vector3 axis = Vector3::Up();  // along the limb
  float swing = 45;              // how far the limb leans to any side, degrees
  float twist = 20;              // how far it turns about its axis, to each side

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
  void WhenDisabled() override;

 private:
  friend class detail::JointProxy;
  friend class Physics;

  Body* Other() const;
  void NoteRest(const Body* other);

  detail::JointProxy* proxy_ = nullptr;  // while it is on
  bool hasRest_ = false;
  Vector3 restPoint_;  // the point and its own object, as they are first seen from the other body
  Quaternion restTurn_ = Quaternion::Identity();
};

}  // namespace engine
