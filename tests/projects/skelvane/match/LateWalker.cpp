/*
 * Each update stores where the arrow points and when, then walks by the newest entry at least half
 * a second old.
 */
#include "tests/projects/skelvane/match/LateWalker.h"

#include <cmath>
#include <numbers>

#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/layout/Rectangle.h"
#include "projects/skelvane/screens/markers/ObjectivePointer.h"
#include "tests/projects/skelvane/match/ArrowOnGround.h"

namespace Morvik {

void LateWalker::Update() {
  constexpr float reaction = 0.5f;                       // seconds
  constexpr float step = std::numbers::pi_v<float> / 4;  // from one direction to the next
  const float now = engine::Client::Current().clock.Now();
  const auto* way = engine::Client::Current().scenes.First<ObjectivePointer>();
  const bool isShown = way && way->pointer->object->IsActive();
  // A zero vector records that no arrow was shown, and he stands still when its turn comes.
  seen_.emplace_back(now, isShown ? ArrowOnGround(*way, transform->Position()) : engine::Vector3());
  if (seen_.front().first > now - reaction) return Walk({});
  while (seen_.size() > 1 && seen_[1].first <= now - reaction) seen_.pop_front();
  const engine::Vector3 wanted = seen_.front().second;
  if (wanted == engine::Vector3()) return Walk({});
  // An angle of 0.6 is 0.76 steps, which rounds to 1: he walks at 45 degrees.
  const float angle = std::round(std::atan2(wanted.z, wanted.x) / step) * step;
  Walk({std::cos(angle), 0, std::sin(angle)});
}

}  // namespace Morvik
