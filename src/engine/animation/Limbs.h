#pragma once

#include <array>
#include <cstdint>
#include <utility>
#include <vector>

#include "engine/maths/Quaternion.h"
#include "engine/objects/Enum.h"
#include "engine/objects/Ref.h"

namespace engine {

class Transform;
class Type;

ENGINE_ENUM(Limb, int32_t, LeftFoot = 0, RightFoot = 1, LeftHand = 2, RightHand = 3)

// Bends the arms and legs of a posed figure so that hands and feet reach their goals.
class Limbs {
 public:
  // In the world. With a weight of 0 the limb keeps its pose, with 1 it goes all the way.
  struct Goal {
    Vector3 position;
    Quaternion rotation = Quaternion::Identity();
    float positionWeight = 0, rotationWeight = 0;
  };

  // The bones of the feet and hands, in the order of Limb. The two bones above each are its limb.
  std::vector<Ref<Transform>> ends;

  Goal& operator[](Limb limb) { return goals_.at(static_cast<size_t>(limb)); }

  void Reach();
  // Takes back what Reach has done.
  void Relax();

  static void Describe(engine::Type& type);

 private:
  std::array<Goal, 4> goals_;
  std::vector<std::pair<Link<Transform>, Quaternion>> posed_;
};

}  // namespace engine
