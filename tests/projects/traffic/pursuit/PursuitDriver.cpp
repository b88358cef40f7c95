/*
 * Plays the hunted car in a test by trying out plans before it steers. Steer holds the keys and,
 * at every third call, has Choose compare going straight, left and right for three lengths of
 * time. Value runs each plan on Mover copies of the cars and scores walls, catches and hunters
 * that meet. A choice passes through chosen_ and steered_ before it reaches a key, so each plan
 * begins with the old steering.
 */
#include "tests/projects/traffic/pursuit/PursuitDriver.h"

#include <algorithm>
#include <cmath>

#include "engine/device/Input.h"
#include "engine/maths/Maths.h"
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "engine/scene/SceneObject.h"
#include "projects/traffic/pursuit/GameControllerPursuit.h"
#include "projects/traffic/pursuit/VehiclePursuit.h"
#include "tests/support/TestClient.h"

namespace Morvik {

using engine::Maths;
using engine::Vector3;

namespace {

constexpr float step = 0.1f;  // seconds
constexpr float delay = 0.2f;

// What the cars do at their usual speed, in degrees a second.
constexpr float sharpestTurn = 67, sharpestTurnOfHunters = 52;

}  // namespace

PursuitDriver::Mover::Mover(const VehiclePursuit* car)
    : place(car->transform->Position().Scaled({1, 0, 1})),
      heading(car->transform->EulerAngles().y),
      turn(car->rigidbody->AngularVelocity().y * Maths::radiansToDegrees),
      speed(car->rigidbody->Velocity().Length()) {}

void PursuitDriver::Mover::Drive(float turnWanted, float mostSpeed) {
  turn += (turnWanted - turn) * 0.4f;
  heading += turn * step;
  speed = std::min(speed + 0.6f, mostSpeed);
  place += engine::Quaternion::Euler(0, heading, 0) * Vector3::Forward() * (speed * step);
}

float PursuitDriver::Mover::AngleTo(const Vector3& other) const {
  return Maths::SignedAngle(engine::Quaternion::Euler(0, heading, 0) * Vector3::Forward(), other - place,
                            Vector3::Up());
}

void PursuitDriver::Steer() {
  Hold(engine::Key::W, true);
  Hold(engine::Key::A, steered_ < 0);
  Hold(engine::Key::D, steered_ > 0);
  // The keys above are set before steered_ changes: a choice made at tick 0 is taken over at the
  // end of tick 1 and pressed at tick 2, which is the 0.2 seconds of delay.
  if (tick_ % 3 == 0) chosen_ = Choose();
  if (tick_ % 3 == 1) steered_ = chosen_;
  tick_++;
}

int32_t PursuitDriver::Choose() const {
  const auto* game = client_.scenes.First<GameControllerPursuit>();
  std::vector<Mover> hunters;
  for (const VehiclePursuit* car : game->Enemies()) {
    if (lures_ && car && !car->IsCrashed) hunters.emplace_back(car);
  }
  float best = -1000;
  int32_t chosen = 0;
  // Straight comes first and only a higher value replaces it, so a tie keeps the earlier plan.
  for (const int32_t side : {0, -1, 1}) {
    for (const float seconds : {0.4f, 1.0f, 2.0f}) {
      const float value = Value(hunters, side, seconds);
      if (value <= best) continue;
      best = value;
      chosen = side;
    }
  }
  return chosen;
}

float PursuitDriver::Value(std::vector<Mover> hunters, int32_t side, float seconds) const {
  constexpr float foreseen = 3.5f;  // seconds
  const VehiclePursuit* car = client_.scenes.First<GameControllerPursuit>()->currentUnit;
  Mover me(car);
  float value = side == steered_ ? 1 : 0;  // he doesn't dither
  for (float time = step; time < foreseen; time += step) {
    const int32_t turn = time <= delay ? steered_ : time <= delay + seconds ? side : 0;
    me.Drive(static_cast<float>(turn) * sharpestTurn, car->maxMagnitude);
    // The place lies at height 0, so this sphere reaches from 0.8 to 5.2 and leaves out ground at
    // that height.
    const Vector3 above = me.place + Vector3::Up() * 3;
    if (engine::Physics::CheckSphere(above, 2.2f, engine::Layers::Mask({"Default"})))
      return value - 100 / time;
    for (Mover& hunter : hunters) {
      // Beyond about 9 degrees off, a hunter already turns as sharply as it can.
      hunter.Drive(Maths::Clamp(6 * hunter.AngleTo(me.place), -sharpestTurnOfHunters, sharpestTurnOfHunters),
                   car->maxMagnitude);
      if (hunter.place.DistanceTo(me.place) < 4.5f) return value - 80 / time;
    }
    if (hunters.size() < 2 || hunters[0].place.DistanceTo(hunters[1].place) > 2.5f) continue;
    value += 30 / (1 + time);
    // The first two have met, so the bonus counts once, 15 after one second, and the remaining
    // steps only look for walls.
    hunters.clear();
  }
  // They meet if they are equally far away.
  if (hunters.size() >= 2)
    value -= 0.1f * std::abs(hunters[0].place.DistanceTo(me.place) - hunters[1].place.DistanceTo(me.place));
  return value;
}

void PursuitDriver::Hold(engine::Key key, bool held) {
  auto& input = client_.Of<engine::Input>();
  if (input.IsHeld(key) != held) held ? input.Press(key) : input.Release(key);
}

}  // namespace Morvik
