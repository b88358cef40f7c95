/*
 * Drives two components by the messages that input sends: a turret turned by the stick's axes, and
 * a flash object switched by the fire button. Each test makes its object from JSON, sends Reaction
 * messages and looks at the direction or the active state that follows.
 */
#include "combat/aiming/AimingSystemManual.h"

#include <gtest/gtest.h>

#include "combat/scenery/ObjectActivator.h"
#include "core/messages/Message.h"
#include "engine/scene/SceneObject.h"
#include "tests/support/ExpectNear.h"
#include "tests/support/TestClient.h"
#include "world/input/ButtonKey.h"
#include "world/input/ButtonMode.h"

namespace Morvik {
namespace {

TEST(Aiming, TheStickTurnsATurretAgainstItsDirection) {
  TestClient client;
  auto* turret =
      client.Make(R"({"AimingSystemManual": {"obj": ".", "speed": 50}})")->Get<AimingSystemManual>();
  // Sends both axes each time, so that nothing remains of the push before.
  const auto push = [&](float x, float y) {
    turret->Reaction(Message::Axis, {Axis::Horizontal, x});
    turret->Reaction(Message::Axis, {Axis::Vertical, y});
    client.Frame(0.02);
    return turret->transform->Forward();
  };
  engine::ExpectNear(push(1, 0), {-1, 0, 0}, 0.001f);
  // A released stick leaves the turret where it points.
  engine::ExpectNear(push(0, 0), {-1, 0, 0}, 0.001f);
  engine::ExpectNear(push(0, -1), {0, 0, 1}, 0.001f);
  turret->speed = 10;
  // At speed 50 a frame of 0.02 seconds covers the whole turn, as 50 * 0.02 = 1. At speed 10 it
  // covers 0.2 of it: 18 of 90 degrees, or 0.314 radians.
  engine::ExpectNear(push(-1, 0), {std::sin(0.314f), 0, std::cos(0.314f)}, 0.01f);
}

TEST(Aiming, AMuzzleFlashIsShownWhileTheFireButtonIsHeld) {
  TestClient client;
  auto* flash = client.Make(R"({"ObjectActivator": {}})")->Get<ObjectActivator>();
  client.Frame(0.02);
  std::string shown;
  for (const auto& [key, mode] : {std::pair{ButtonKey::Fire2, ButtonMode::Down},
                                  {ButtonKey::Fire1, ButtonMode::Down},
                                  {ButtonKey::Fire2, ButtonMode::Up},
                                  {ButtonKey::Fire1, ButtonMode::Press},
                                  {ButtonKey::Fire1, ButtonMode::Up}}) {
    flash->Reaction(Message::Button, {key, mode});
    shown += flash->object->IsActive() ? '1' : '0';
  }
  // One digit for each event: Fire2 neither lights the flash nor, when released, puts it out.
  EXPECT_EQ(shown, "01110");
}

}  // namespace
}  // namespace Morvik
