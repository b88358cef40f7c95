#include <array>
#include <cmath>
#include <deque>
#include <unordered_map>
#include <unordered_set>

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
    // The same grid wherever the unit has come in.
    Visit({std::round(start.x / step) * step, start.y, std::round(start.z / step) * step});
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
  // A place in the grid of steps, two metres high, as one number: neighbours differ by these.
  using Key = int64_t;
  static constexpr Key east = 1, north = 1 << 16, up = Key{1} << 32;
  static constexpr std::array<Key, 4> sides = {east, -east, north, -north};

  static constexpr float step = 0.25f, radius = 0.345f;  // of a body, just not touching

  // Doors open, and units move away.
  static int32_t Solids() {
    return engine::Layers::MetBy(engine::Layers::Find("Player")) &
           ~engine::Layers::Mask({"DoorPhysics", "Player", "PlayerJump", "Fallen", "Unit", "AI"});
  }

  static Key KeyOf(const Vector3& point) {
    return std::lround(point.x / step) * east + std::lround(point.z / step) * north +
           std::lround(point.y / 2) * up;
  }

  void Visit(Vector3 point) {
    constexpr float knee = 0.5f;
    const auto floor = Physics::CastRay({point + Vector3{0, knee, 0}, {0, -1, 0}}, 2 * knee, solids_, false);
    if (!floor) return;
    point.y = floor->point.y;
    const Key key = KeyOf(point);
    if (places_.contains(key) || !HasRoom(point, radius)) return;
    places_.emplace(key, Place{point, Navigation::NearestPoint(point, 0.05f).has_value()});
    open_.push_back(point);
  }

  bool HasPath(const Vector3& point) {
    engine::NavigationPath path;
    return Navigation::FindPath(places_.at(start_).point, point, path) &&
           path.status == engine::PathStatus::Complete;
  }

  bool IsFree(const Vector3& from, const Vector3& to) const {
    const Vector3 way = to - from;
    const Vector3 chest{0, 1, 0};
    return Physics::CastSphere({from + chest, way.Normalized()}, radius - 0.05f, way.Length(), solids_, false)
        .empty();
  }

  // A bot walks straight to the nearest point of the mesh, and the hunter comes no nearer than that.
  bool LeadsOut(const Vector3& point) {
    const auto mesh = Navigation::NearestPoint(point, 2 * Navigation::Settings().radius);
    if (!mesh || !HasPath(*mesh)) return false;
    return IsFree(point, *mesh);
  }

  bool HasRoom(const Vector3& point, float around) const {
    for (const float height : {around + 0.15f, 1.3f}) {
      if (Physics::CheckSphere(point + Vector3{0, height, 0}, around, solids_, false)) return false;
    }
    return true;
  }

  // A path may lead through a gap in which a bot gets stuck all the same, since it cuts its corners.
  void FindWideWays() {
    constexpr float comfortable = 0.45f;
    std::deque<Key> open = {start_};
    wide_.insert(start_);
    for (; !open.empty(); open.pop_front()) {
      const Key here = open.front();
      const float height = places_.at(here).point.y;
      for (const Key level : {here, here - up, here + up}) {
        for (const Key side : sides) {
          const Key next = level + side;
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

  bool IsNearWideWay(Key key, const Vector3& point) {
    constexpr int32_t steps = 4;
    if (wide_.contains(key)) return true;
    for (int32_t x = -steps; x <= steps; x++) {
      for (int32_t z = -steps; z <= steps; z++) {
        const Key near = key + x * east + z * north;
        if (wide_.contains(near) && IsFree(point, places_.at(near).point)) return true;
      }
    }
    return false;
  }

  // One path is enough for each part of the mesh.
  bool IsConnected(Key key) {
    if (const auto known = connected_.find(key); known != connected_.end()) return known->second;
    const bool isConnected = HasPath(places_.at(key).point);
    std::deque<Key> same = {key};
    connected_[key] = isConnected;
    for (; !same.empty(); same.pop_front()) {
      const Key here = same.front();
      for (const Key side : sides) {
        const Key next = here + side;
        const auto place = places_.find(next);
        if (place == places_.end() || !place->second.isOnMesh || connected_.contains(next) ||
            Navigation::CastRay(places_.at(here).point, place->second.point))
          continue;
        connected_[next] = isConnected;
        same.push_back(next);
      }
    }
    return isConnected;
  }

  const int32_t solids_ = Solids();
  std::unordered_map<Key, Place> places_;
  std::unordered_set<Key> wide_;  // from where a body with room to spare gets everywhere among them
  std::unordered_map<Key, bool> connected_;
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
