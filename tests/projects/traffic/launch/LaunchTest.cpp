#include <gtest/gtest.h>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/device/Input.h"
#include "engine/physics/Body.h"
#include "engine/scene/Scenes.h"
#include "projects/traffic/launch/driver/RagdollController.h"
#include "projects/traffic/launch/run/GameControllerVelkarro.h"
#include "projects/traffic/launch/vehicle/VehicleVelkarro.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/TestClient.h"
#include "ui/pages/Page.h"
#include "world/input/ButtonKey.h"
#include "world/input/ButtonMode.h"

namespace Morvik {
namespace {

class LaunchTest : public testing::Test {
 protected:
  LaunchTest() {
    client.Run(2);
    ExtensionsBase::Reaction(StaticType::UI, Message::PrivatePolicyAgreed);
    client.Run(2);
  }
  GameControllerVelkarro* Game() { return client.scenes.First<GameControllerVelkarro>(); }
  VehicleVelkarro* Car() { return As<VehicleVelkarro>(Game()->currentUnit.Get()); }
  RagdollController* Driver() { return Car()->ragdolls.front(); }
  void Button(ButtonMode mode) {
    ExtensionsBase::Event(StaticType::Input, Message::Button, {ButtonKey::Space, mode});
  }

  TestClient client{{.project = "launch"}};
};

TEST_F(LaunchTest, TheDriverFliesOffTheRamp) {
  ASSERT_TRUE(Car());
  ExtensionsBase::Reaction(StaticType::UI, Message::ToBattle);
  ExtensionsBase::Reaction(StaticType::UI, Message::SetPage, {Page::GameMode});
  client.Of<engine::Input>().Press(engine::Key::W);
  for (int i = 0; i < 60 && Car()->transform->Position().z < 80; i++) {
    client.Run(0.25);
    printf("%.1f %.1f %.1f speed %.1f\n", Car()->transform->Position().x, Car()->transform->Position().y,
           Car()->transform->Position().z, Car()->rigidbody->Velocity().Length());
  }
  client.Picture("launch-ramp");
  Button(ButtonMode::Down);
  client.Run(0.6);
  client.Picture("launch-aim");
  Button(ButtonMode::Up);
  for (int i = 0; i < 60; i++) {
    client.Run(0.25);
    const engine::Vector3 place = Driver()->transform->Position();
    printf("driver %.1f %.1f %.1f speed %.1f\n", place.x, place.y, place.z,
           Driver()->rigidbody->Velocity().Length());
    if (i == 2) client.Picture("launch-flight");
  }
  client.Picture("launch-rest");
}

}  // namespace
}  // namespace Morvik
