/*
 * Poses each limb of two bones by the law of cosines, then blends in the rotation of its end.
 * Reach saves the local rotations before it turns the bones and Relax puts them back. Relax must
 * run between two Reaches: it restores in the order of saving, so the later, already bent
 * rotations would win.
 */
#include "engine/animation/Limbs.h"

#include <algorithm>
#include <cmath>

#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"

namespace engine {

namespace {

// Turns a bone so that a point below it lies in the direction of another.
void Swing(Transform* bone, const Vector3& from, const Vector3& to) {
  const Vector3 joint = bone->Position();
  bone->SetRotation(Quaternion::FromTo(from - joint, to - joint) * bone->Rotation());
}

// The joint in the middle stays on the side to which it is bent; a straight one bends towards `hint`.
void Bend(Transform* upper, Transform* lower, Transform* end, const Vector3& goal, const Vector3& hint) {
  const Vector3 root = upper->Position(), joint = lower->Position();
  const float first = root.DistanceTo(joint), second = joint.DistanceTo(end->Position());
  const float wanted = root.DistanceTo(goal);
  // Written as a negation so that NaN is turned away too.
  if (!(wanted > 1e-4f) || !std::isfinite(wanted) || first < 1e-4f || second < 1e-4f) return;
  // Bones of 3 and 4 can span 1 to 7; a goal beyond that leaves the limb straight and short of it.
  const float distance = Maths::Clamp(wanted, std::abs(first - second), first + second);
  const Vector3 way = (goal - root) / wanted;

  const Vector3 posedWay = (end->Position() - root).Normalized();
  // The hint is small enough to count only when the joint lies almost on the line from root to
  // end.
  const Vector3 bent = joint - root + hint * 0.01f;
  const Vector3 side =
      Quaternion::FromTo(posedWay, way) * (bent - posedWay * bent.Dot(posedWay)).Normalized();
  // With bones of 3 and 4 and a distance of 5, the joint lies 1.8 along the way and 2.4 beside it.
  const float along = (first * first - second * second + distance * distance) / (2 * distance);
  const float across = std::sqrt(std::max(first * first - along * along, 0.0f));
  Swing(upper, joint, root + way * along + side * across);
  // Must follow the upper swing, which has moved both the joint and the end.
  Swing(lower, end->Position(), goal);
}

}  // namespace

void Limbs::Reach() {
  for (size_t i = 0; i < std::min(ends.size(), goals_.size()); i++) {
    const Goal& goal = goals_[i];
    Transform* end = ends[i];
    Transform* lower = end ? end->Parent() : nullptr;
    Transform* upper = lower ? lower->Parent() : nullptr;
    if (!upper || (goal.positionWeight <= 0 && goal.rotationWeight <= 0)) continue;
    for (Transform* bone : {upper, lower, end}) posed_.push_back({bone, bone->LocalRotation()});
    // Knees point forward, elbows back.
    const Vector3 hint = static_cast<Limb>(i) <= Limb::RightFoot ? upper->Forward() : -upper->Forward();
    Bend(upper, lower, end, Maths::Lerp(end->Position(), goal.position, goal.positionWeight), hint);
    // Comes after Bend, because turning the bones above turns the end as well.
    end->SetRotation(Maths::Slerp(end->Rotation(), goal.rotation, goal.rotationWeight));
  }
}

void Limbs::Relax() {
  for (const auto& [bone, rotation] : posed_) {
    if (bone) bone->SetLocalRotation(rotation);
  }
  posed_.clear();
}

void Limbs::Describe(engine::Type& type) { type.Field("ends", &Limbs::ends); }

}  // namespace engine
