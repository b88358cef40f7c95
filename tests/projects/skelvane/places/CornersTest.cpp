#include <algorithm>
#include <cmath>
#include <deque>

#include "engine/content/Layers.h"
#include "engine/navigation/Navigation.h"
#include "engine/navigation/NavigationSettings.h"
#include "engine/physics/Physics.h"
#include "tests/projects/skelvane/places/PlaceMatch.h"

namespace Morvik {
namespace {

using engine::Navigation;
using engine::Physics;
using engine::Vector3;

// All places of a map to which a unit can get, in steps of a quarter of a metre: where its body fits, whether
// or not a path leads there.
class Ground {
 public:
  struct Place {
    Vector3 point;
    bool isOnMesh;
  };

  explicit Ground(const Vector3& start) {
    Visit(start);
    start_ = places_.begin()->first;
    for (; !open_.empty(); open_.pop_front()) {
      const Vector3 here = open_.front();
      for (const Vector3& side : {Vector3{step, 0, 0}, {-step, 0, 0}, {0, 0, step}, {0, 0, -step}})
        Visit(here + side);
    }
    FindWideWays();
  }

  // Those from which a bot doesn't get away, or where no hunter gets at it.
  std::vector<Vector3> Traps() {
    std::vector<Vector3> traps;
    for (const auto& [key, place] : places_) {
      const bool hasPath = place.isOnMesh ? IsConnected(key) : LeadsOut(place.point);
      if (!hasPath || !IsNearWideWay(key, place.point)) traps.push_back(place.point);
    }
    return traps;
  }

  size_t Count() const { return places_.size(); }

 private:
  using Key = std::array<int32_t, 3>;

  static constexpr float step = 0.25f, radius = 0.345f;  // of a body, just not touching

  // Doors open, and units move away.
  static int32_t Solids() {
    return engine::Layers::MetBy(engine::Layers::Find("Player")) &
           ~engine::Layers::Mask({"DoorPhysics", "Player", "PlayerJump", "Fallen", "Unit", "AI"});
  }

  static Key KeyOf(const Vector3& point) {
    return {static_cast<int32_t>(std::lround(point.x / step)), static_cast<int32_t>(std::lround(point.y / 2)),
            static_cast<int32_t>(std::lround(point.z / step))};
  }

  void Visit(Vector3 point) {
    constexpr float knee = 0.5f;
    const auto floor = Physics::CastRay({point + Vector3{0, knee, 0}, {0, -1, 0}}, 2 * knee, Solids(), false);
    if (!floor) return;
    point.y = floor->point.y;
    if (places_.contains(KeyOf(point))) return;
    if (!HasRoom(point, radius)) return;
    places_.emplace(KeyOf(point), Place{point, Navigation::NearestPoint(point, 0.05f).has_value()});
    open_.push_back(point);
  }

  bool HasPath(const Vector3& point) {
    engine::NavigationPath path;
    return Navigation::FindPath(places_.at(start_).point, point, path) &&
           path.status == engine::PathStatus::Complete;
  }

  static bool IsFree(const Vector3& from, const Vector3& to) {
    const Vector3 way = to - from;
    const Vector3 chest{0, 1, 0};
    return Physics::CastSphere({from + chest, way.Normalized()}, radius - 0.05f, way.Length(), Solids(),
                               false)
        .empty();
  }

  // A bot walks straight to the nearest point of the mesh, and the hunter comes no nearer than that.
  bool LeadsOut(const Vector3& point) {
    const auto mesh = Navigation::NearestPoint(point, 2 * Navigation::Settings().radius);
    if (!mesh || !HasPath(*mesh)) return false;
    return IsFree(point, *mesh);
  }

  static bool HasRoom(const Vector3& point, float around) {
    for (const float height : {around + 0.15f, 1.3f}) {
      if (Physics::CheckSphere(point + Vector3{0, height, 0}, around, Solids(), false)) return false;
    }
    return true;
  }

  // A path may lead through a gap in which a bot gets stuck all the same, since it cuts its corners.
  void FindWideWays() {
    constexpr float comfortable = 0.45f;
    std::deque<Key> open = {start_};
    wide_.insert(start_);
    for (; !open.empty(); open.pop_front()) {
      const auto [x, y, z] = open.front();
      const float height = places_.at(open.front()).point.y;
      for (const int32_t level : {y, y - 1, y + 1}) {
        for (const Key& next :
             {Key{x + 1, level, z}, {x - 1, level, z}, {x, level, z + 1}, {x, level, z - 1}}) {
          const auto place = places_.find(next);
          if (place == places_.end() || wide_.contains(next) ||
              std::abs(place->second.point.y - height) > 0.5f || !HasRoom(place->second.point, comfortable))
            continue;
          wide_.insert(next);
          open.push_back(next);
        }
      }
    }
  }

  bool IsNearWideWay(const Key& key, const Vector3& point) {
    constexpr int32_t steps = 4;
    if (wide_.contains(key)) return true;
    for (int32_t x = -steps; x <= steps; x++) {
      for (int32_t z = -steps; z <= steps; z++) {
        const Key near = {key[0] + x, key[1], key[2] + z};
        if (wide_.contains(near) && IsFree(point, places_.at(near).point)) return true;
      }
    }
    return false;
  }

  // One path is enough for each part of the mesh.
  bool IsConnected(const Key& key) {
    if (const auto known = connected_.find(key); known != connected_.end()) return known->second;
    const bool isConnected = HasPath(places_.at(key).point);
    std::deque<Key> same = {key};
    connected_[key] = isConnected;
    for (; !same.empty(); same.pop_front()) {
      const auto [x, y, z] = same.front();
      for (const Key& next : {Key{x + 1, y, z}, {x - 1, y, z}, {x, y, z + 1}, {x, y, z - 1}}) {
        const auto place = places_.find(next);
        if (place == places_.end() || !place->second.isOnMesh || connected_.contains(next) ||
            Navigation::CastRay(places_.at({x, y, z}).point, place->second.point))
          continue;
        connected_[next] = isConnected;
        same.push_back(next);
      }
    }
    return isConnected;
  }

  std::map<Key, Place> places_;
  std::set<Key> wide_;  // from where a body with room to spare gets everywhere among them
  std::map<Key, bool> connected_;
  std::deque<Vector3> open_;
  Key start_;
};

class Corners : public testing::TestWithParam<const char*> {};

TEST_P(Corners, WhereverAUnitCanStandTheHunterReachesItAndItGetsAway) {
  HuntMatch match({.map = GetParam()});
  Ground ground(match.Unit(0)->Transform()->Position());
  EXPECT_GT(ground.Count(), 50'000u);
  for (const Vector3& trap : ground.Traps()) ADD_FAILURE() << "a trap at " << Value(trap).ToText();
}

INSTANTIATE_TEST_SUITE_P(Maps, Corners,
                         testing::Values("scenes.battle.mansion", PlaceMatch::mountain,
                                         PlaceMatch::hospital));

}  // namespace
}  // namespace Morvik
