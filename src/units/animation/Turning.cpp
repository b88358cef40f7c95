/*
 * Turns transforms by a share of the remaining angle per call, so a turn is quick at first and
 * slows near its goal. The share is the rate times the frame's time.
 */
#include "units/animation/Turning.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/maths/Maths.h"
#include "engine/scene/Client.h"
#include "engine/scene/Transform.h"

namespace Morvik {

namespace {

float PartOfFrame(float rate) { return rate * engine::Client::Current().clock.Delta(); }

engine::Quaternion Turned(const engine::Quaternion& from, const engine::Vector3& direction, float rate) {
  // A zero vector has no direction to look along, so the rotation stays as it is.
  if (direction == engine::Vector3::Zero()) return from;
  // With a rate of 2 and a frame of 0.02 seconds this covers 0.04 of the way.
  return engine::Maths::Slerp(from, engine::Quaternion::LookRotation(direction), PartOfFrame(rate));
}

}  // namespace

float Turning::AngleTo(engine::Transform* root, const engine::Vector3& direction) {
  return ExtensionMethods::AngleSigned(root->Forward(), direction, engine::Vector3::Up());
}

void Turning::Along(engine::Transform* root, const engine::Vector3& direction, float rate) {
  root->SetRotation(Turned(root->Rotation(), direction, rate));
}

void Turning::Face(engine::Transform* root, const engine::Vector3& point, float rate) {
  Along(root, Flat(point - root->Position()), rate);
}

void Turning::InPlace(engine::Transform* root, const engine::Vector3& direction, float rate,
                      bool lookRotation) {
  if (lookRotation) {
    root->SetLocalRotation(Turned(root->LocalRotation(), direction, rate));
  } else {
    root->Turn({0, AngleTo(root, direction) * PartOfFrame(rate), 0});
  }
}

}  // namespace Morvik
