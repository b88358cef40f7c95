/*
 * Plays the crowd of a beginner by pressing the movement keys. Each look takes a goal from Goal,
 * turns the first stretch of the way there into a direction on the screen and holds the keys that
 * fit it best. Update is meant to be called again and again while the client runs; between looks
 * the keys simply stay as they are.
 */
#include "tests/projects/crowd/MediocreLeader.h"

#include <algorithm>
#include <array>
#include <limits>

#include "core/services/OptionalServices.h"
#include "engine/device/Input.h"
#include "tests/projects/crowd/CrowdMatch.h"
#include "units/navigation/INavigation.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik {

using engine::Vector3;

void MediocreLeader::Update() {
  constexpr float timeToRead = 4, betweenLooks = 0.5f;
  const float now = engine::Client::Current().clock.Now();
  if (start_ < 0) start_ = now;
  PlayerCrowd* mine = CrowdMatch::Mine();
  // A negative start_ means that the clock has not been read yet. Until the reading time is over
  // no key is touched.
  if (!mine || mine->IsDead() || now < start_ + timeToRead || now < nextLook_) return;
  nextLook_ = now + betweenLooks;

  const Vector3 place = mine->transform->Position();
  const Vector3 goal = Goal(place);
  std::array<Vector3, 3> way;
  auto* navigation = OptionalServices::ByKey<INavigation>(StaticType::Navigation);
  // The second point of the way is used only if more than one was written; otherwise he heads
  // straight for the goal.
  const bool hasPath = navigation && navigation->GetWayNonAlloc(place, goal, nullptr, way) > 1;
  const Vector3 step = (hasPath ? way[1] : goal) - place;
  // The stick goes by the screen.
  const float turn = BehaviourBase::MainCamera()->Transform()->EulerAngles().y;
  const Vector3 stick = engine::Quaternion::Euler(0, -turn, 0) * step.Scaled({1, 0, 1});
  // A step of (3, 0, 1) has the limit 1.26 and holds D alone, (3, 0, 2) has 1.44 and holds D and
  // W. A step of zero releases the four keys.
  const float least = 0.4f * stick.Length();  // he has the keys for eight directions
  const auto hold = [](engine::Key key, bool isHeld) {
    auto& input = engine::Client::Current().Of<engine::Input>();
    isHeld ? input.Press(key) : input.Release(key);
  };
  hold(engine::Key::D, stick.x > least);
  hold(engine::Key::A, stick.x < -least);
  hold(engine::Key::W, stick.z > least);
  hold(engine::Key::S, stick.z < -least);
}

Vector3 MediocreLeader::Goal(const Vector3& place) {
  constexpr float alarm = 14, chase = 40;
  PlayerCrowd* mine = CrowdMatch::Mine();
  stronger_.clear();
  const PlayerCrowd* prey = nullptr;
  float nearest = chase;
  Vector3 away;
  for (int32_t team = 1; team < 10; team++) {
    auto* other = As<PlayerCrowd>(CrowdMatch::Game()->GetPlayer(team));
    if (!other || other->IsDead()) continue;
    const Vector3 way = other->transform->Position() - place;
    const float distance = way.Length();
    if (other->Power() > mine->Power()) {
      stronger_.push_back(other->transform->Position());
      // Near crowds weigh more: one at a distance of 3 pushes with 0.3, one at 10 with about 0.1.
      if (distance < alarm) away -= way * (1 / (distance * distance + 1));
    } else if (2 * other->Power() <= mine->Power() && distance < nearest) {
      nearest = distance;
      prey = other;
    }
  }
  if (away != Vector3::Zero()) return place + away.Normalized() * 30;
  if (prey) return prey->transform->Position();
  const engine::SceneObject* bonus = CrowdMatch::Game()->GetNearBonus(place);
  const Vector3 person = NearestPerson(place);
  // With a person 5 away a bonus may be up to 25 away. If no person was found, person equals place
  // and the limit is 15.
  const bool isWorthIt = bonus && IsSafe(bonus->transform->Position()) &&
                         bonus->transform->Position().DistanceTo(place) < 15 + 2 * person.DistanceTo(place);
  return isWorthIt ? bonus->transform->Position() : person;
}

bool MediocreLeader::IsSafe(const Vector3& place) const {
  constexpr float keptAway = 18;
  return std::ranges::none_of(stronger_,
                              [&](const Vector3& other) { return other.DistanceTo(place) < keptAway; });
}

// Relies on stronger_, which Goal has to fill first, and returns place itself if nobody can be
// reached safely.
Vector3 MediocreLeader::NearestPerson(const Vector3& place) {
  Vector3 nearest = place;
  float shortest = std::numeric_limits<float>::max();
  for (IAI* bot : CrowdMatch::Bots()->Bots()) {
    auto* brain = As<BOTS::AIBrask>(bot);
    if (!brain || !brain->Neutral() || !brain->PController()) continue;
    const Vector3 person = brain->PController()->transform->Position();
    const float distance = person.DistanceTo(place);
    if (distance >= shortest || !IsSafe(person)) continue;
    shortest = distance;
    nearest = person;
  }
  return nearest;
}

}  // namespace Morvik
