/*
 * Keeps the spawn points of each team in a map, hands them out, and can lay a grid of new ones.
 * Points come and go through Register and UnRegister, while the requests read a team's list
 * through PointsOf, which first drops destroyed points. GetOwnPoint draws until a point is free of
 * units or its attempts are used up. Init works apart from the requests: it clears the root and
 * has LayPoint test each place of the grid.
 */
#include "units/spawning/RespawnController.h"

#include <algorithm>
#include <cmath>

#include "engine/maths/Maths.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/physics/Physics.h"
#include "engine/scene/SceneObject.h"
#include "units/spawning/Spawn.h"

namespace Morvik {

void RespawnController::Register(Spawn* spawn) { dictionary_[spawn->Team()].push_back(spawn); }

void RespawnController::UnRegister(Spawn* spawn) {
  Points* points = dictionary_.find(spawn->Team());
  if (!points) return;
  const auto place = std::find(points->begin(), points->end(), spawn);
  if (place != points->end()) points->erase(place);
}

RespawnController::Points* RespawnController::PointsOf(int32_t team) {
  Points* points = dictionary_.find(team);
  // One that has changed its team can't take itself off its first list.
  if (points) std::erase(*points, nullptr);
  return points;
}

// As player 0 of 1 the step is 1 and the first point 0, so the whole list can be drawn.
engine::Transform* RespawnController::GetPoint(int32_t team, float checkDistance) {
  return GetOwnPoint(team, checkDistance, 0, 1);
}

engine::Transform* RespawnController::GetOwnPoint(int32_t team, float checkDistance, int32_t player,
                                                  int32_t playersCount) {
  constexpr int32_t attempts = 100;
  const Points* points = PointsOf(team);
  if (!points || points->empty()) {
    engine::Log::Error(engine::Text::Format("Spawns team '{0}' is ABSENT!", team), this);
    return nullptr;
  }
  // Every client has registered them in the same order.
  const auto count = static_cast<int32_t>(points->size());
  // Each player draws from every step-th point, beginning at his own number: with 10 points and 4
  // players, player 1 has points 1, 5 and 9. With more players than points, everyone draws from
  // the whole list. playersCount must be at least 1 and player below it.
  const int32_t step = playersCount <= count ? playersCount : 1, first = step > 1 ? player : 0;
  const int32_t units = engine::Layers::Mask({"Player", "Neutral", "Unit"});
  engine::Random& random = engine::Client::Current().random;
  for (int32_t attempt = 0;; attempt++) {
    // The bound is how many points are his: (10 - 1 - 1) / 4 + 1 = 3 for player 1 of 4, but 2 for
    // player 3, who has points 3 and 7.
    const int32_t drawn = first + step * random.Int(0, (count - 1 - first) / step + 1);
    engine::Transform* point = (*points)[drawn]->transform;
    // After 100 occupied draws the next one is returned unchecked, so a unit may stand there.
    // Draws can repeat, so a free point may have been missed.
    if (attempt == attempts || !engine::Physics::CheckSphere(point->Position(), checkDistance, units))
      return point;
  }
}

std::optional<std::vector<Ref<engine::Transform>>> RespawnController::GetNear(int32_t team,
                                                                              const engine::Vector3& position,
                                                                              float radius, int32_t count) {
  const Points* points = PointsOf(team);
  // A team whose points are all gone still has its list and gets an empty answer, not this error.
  if (!points) {
    engine::Log::Error(engine::Text::Format("Dictionary is not contain {0}", team), this);
    return std::nullopt;
  }
  std::vector<Ref<engine::Transform>> near;
  for (Spawn* point : *points) {
    if (point->position.DistanceTo(position) < radius) near.push_back(point->transform);
    // Points are taken in the order of the list, not by distance, so a nearer one further down can
    // be left out.
    if (std::ssize(near) >= count) break;
  }
  return near;
}

void RespawnController::Init() {
  if (!startCorner) startCorner = transform->Find("Root/StartCorner");
  if (!endCorner) endCorner = transform->Find("Root/EndCorner");
  // The step is a divisor below. Checking before ClearRoot also keeps the old points when
  // something is missing.
  if (!startCorner || !endCorner || step == 0) {
    return engine::Log::Error("A grid of spawn points needs two corners and a step", this);
  }
  ClearRoot();
  const engine::Vector3 start = startCorner->Position();
  const engine::Vector3 size = endCorner->Position() - start;
  // A size of 40 with a step of 10 gives columns 0 to 4, five in all, as the loops include the
  // last one.
  const int32_t lastColumn = engine::Maths::ToInt32(std::abs(size.x / step));
  const int32_t lastRow = engine::Maths::ToInt32(std::abs(size.z / step));
  // The counts above ignore the sign, and the direction is chosen here, so the corners may lie
  // either way round: from x = 20 to -20 the columns stand at 20, 10, 0, -10 and -20.
  const engine::Vector3 across = {size.x < 0 ? -step : step, 0, 0};
  const engine::Vector3 along = {0, 0, size.z < 0 ? -step : step};
  for (int32_t i = 0; i <= lastColumn; i++) {
    for (int32_t j = 0; j <= lastRow; j++) {
      LayPoint(start + across * i + along * j, engine::Text::Format("Spawn_{0}_{1}", i, j));
    }
  }
}

void RespawnController::ClearRoot() {
  if (!spawnsRoot) spawnsRoot = transform->Find("Root/Spawns");
  if (!spawnsRoot) spawnsRoot = engine::SceneObject::Create("Spawns")->transform;
  spawnsRoot->SetParent(transform);
  // The list is taken before the loop, because destroying a point removes it from the root's
  // children.
  const std::vector<engine::Transform*> old = spawnsRoot->Children();
  for (engine::Transform* point : old) engine::Scenes::DestroyNow(point->object);
}

void RespawnController::LayPoint(const engine::Vector3& place, const std::string& name) {
  constexpr engine::Vector3 up = engine::Vector3::Up();
  const auto ground = engine::Physics::CastRay({place + up * 10, -up}, 20);
  // The ray runs from 10 above the place to 10 below, but for a place at height 5, ground at 5.8
  // is accepted and at 6.5 it is not.
  if (!ground || std::abs(ground->point.y - place.y) > 1) return;
  // With its centre 2.2 up and a radius of 2, the sphere ends 0.2 above the place, so level ground
  // doesn't count as an obstacle.
  if (engine::Physics::CheckSphere(place + up * 2.2f, 2, engine::Layers::all)) return;
  engine::SceneObject* point = engine::SceneObject::Create(name, spawnsRoot);
  point->transform->SetPosition(ground->point + up * 0.1f);
  point->Add<Spawn>()->SetTeam(-1);
}

void RespawnController::Describe(engine::Type& type) {
  type.Field("step", &RespawnController::step);
  type.Field("startCorner", &RespawnController::startCorner);
  type.Field("endCorner", &RespawnController::endCorner);
  type.Field("spawnsRoot", &RespawnController::spawnsRoot);
  type.Method("Init", &RespawnController::Init);
}
ENGINE_TYPE(RespawnController)

}  // namespace Morvik
