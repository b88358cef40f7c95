/*
 * Moves an agent along the corners of a path, frame by frame. SetDestination finds the path, and
 * EachFrame finds it again when the mesh version differs, sets the pace, advances, steps aside for
 * others, returns to the ground and turns. next_ is the corner it heads for; once it is past the
 * last, the agent no longer walks. The agents that are on share a list in the client, by which
 * they see each other.
 */
#include "engine/navigation/NavigationAgent.h"

#include <cmath>

#include "engine/maths/Maths.h"
#include "engine/navigation/Navigation.h"
#include "engine/navigation/NavigationSettings.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/Transform.h"

namespace engine {

namespace {

// All of a client that are on.
struct Agents {
  // Bare pointers: an agent enters when enabled and has to leave when disabled, before it is gone.
  std::vector<const NavigationAgent*> all;
};

}  // namespace

void NavigationAgent::WhenEnabled() {
  Client::Current().Of<Agents>().all.push_back(this);
  Client::Current().Of<Navigation>().SceneryChanged();  // its colliders are none
}

void NavigationAgent::WhenDisabled() {
  std::erase(Client::Current().Of<Agents>().all, this);
  Client::Current().Of<Navigation>().SceneryChanged();
  Stop();
}

bool NavigationAgent::SetDestination(const Vector3& destination) {
  destination_ = destination;
  // Corner 0 is where the path starts.
  next_ = 1;
  meshVersion_ = Navigation::Version();
  if (Navigation::FindPath(transform->Position(), destination, path_)) return true;
  Stop();
  return false;
}

void NavigationAgent::Stop() {
  // Without corners IsWalking is false whatever next_ is.
  path_.corners.clear();
  pace_ = 0;
  velocity_ = Vector3::Zero();
}

void NavigationAgent::EachFrame() {
  if (IsWalking() && meshVersion_ != Navigation::Version()) SetDestination(destination_);
  if (!IsWalking()) return Stop();
  const float seconds = Client::Current().clock.Delta();
  // While the clock stands still there is no move, and no division by zero for the velocity.
  if (seconds <= 0) return;
  // The least of three: speeding up, top speed, and the speed from which it can still brake in
  // time. With an acceleration of 8 and 0.25 metres left, that is the root of 4, so 2 metres a
  // second.
  pace_ = std::min({pace_ + acceleration * seconds, speed, std::sqrt(2 * acceleration * RestOfPath())});

  const Vector3 start = transform->Position();
  Vector3 place = Advance(pace_ * seconds);
  const Vector3 direction = Vector3{place.x - start.x, 0, place.z - start.z}.Normalized();
  if (avoidance) place += Sidestep(place, direction) * (pace_ * seconds);
  // Between two corners the ground may rise and fall.
  place = Navigation::NearestPoint(place, Navigation::Settings().height / 2).value_or(place);
  transform->SetPosition(place);
  // From the real move, with sidestep and slope, not from the pace.
  velocity_ = (place - start) / seconds;

  if (direction == Vector3::Zero()) return;
  const float yaw = transform->EulerAngles().y;
  const float turn = Maths::DeltaAngle(yaw, Quaternion::LookRotation(direction).EulerAngles().y);
  // Turns by at most angularSpeed: 120 degrees a second allow 2.4 in a frame of 0.02 seconds.
  // Pitch and roll become 0.
  transform->SetEulerAngles({0, yaw + Maths::MoveToward(0, turn, angularSpeed * seconds), 0});
}

float NavigationAgent::RestOfPath() const {
  // Reads the next corner unchecked, so the agent must be walking.
  float length = transform->Position().DistanceTo(path_.corners[next_]);
  for (size_t i = next_ + 1; i < path_.corners.size(); i++)
    length += path_.corners[i - 1].DistanceTo(path_.corners[i]);
  return length;
}

// Where it is after so many metres of its path.
Vector3 NavigationAgent::Advance(float distance) {
  Vector3 place = transform->Position();
  for (; IsWalking(); next_++) {
    const Vector3 way = path_.corners[next_] - place;
    const float length = std::hypot(way.x, way.z);
    // Distances are measured on the plan, while the height follows in proportion. With 5 metres to
    // go and corners after 3 and 4 more, 2 remain for the second stretch, and it ends halfway
    // along it.
    if (length > distance) return place + way * (distance / length);
    distance -= length;
    place = path_.corners[next_];
  }
  return place;
}

// Across its direction, away from those who are near ahead or beside it; at most 1 long.
Vector3 NavigationAgent::Sidestep(const Vector3& place, const Vector3& direction) const {
  // Two agents this far apart just touch.
  const float width = 2 * Navigation::Settings().radius;
  // Who stands at its goal mustn't keep it from arriving.
  if (!IsWalking() || place.DistanceTo(path_.corners[next_]) < width) return Vector3::Zero();
  const Vector3 right = Vector3::Up().Cross(direction);
  float step = 0;
  for (const NavigationAgent* other : Client::Current().Of<Agents>().all) {
    const Vector3 way = other->transform->Position() - place;
    const float ahead = way.Dot(direction), aside = way.Dot(right);
    // With a radius of 0.5 only those count who are within 3 metres, at most 0.5 behind and at
    // most 1 to the side.
    if (other == this || way.Length() > 3 * width || ahead < -width / 2 || std::abs(aside) > width) continue;
    // Someone on the right sends it left. Someone straight ahead sends it right, so two who meet
    // head-on each go to their own right and pass.
    step += aside > 0.01f ? -1 : 1;
  }
  return right * Maths::Clamp(step, -1.0f, 1.0f);
}

void NavigationAgent::Describe(engine::Type& type) {
  type.Field("speed", &NavigationAgent::speed);
  type.Field("angularSpeed", &NavigationAgent::angularSpeed);
  type.Field("acceleration", &NavigationAgent::acceleration);
  type.Field("avoidance", &NavigationAgent::avoidance);
}
ENGINE_TYPE(NavigationAgent)

}  // namespace engine
