#include <gtest/gtest.h>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/levels/DataLevels.h"
#include "economy/resources/DataResource.h"
#include "engine/device/Input.h"
#include "engine/physics/Body.h"
#include "engine/scene/Scenes.h"
#include "projects/traffic/taxi/run/GameControllerTraffic.h"
#include "projects/traffic/taxi/vehicle/VehicleTraffic.h"
#include "tests/support/TestClient.h"
#include "ui/pages/Page.h"

namespace Morvik {
namespace {

class TaxiTest : public testing::Test {
 protected:
  TaxiTest() {
    client.Run(2);
    ExtensionsBase::Reaction(StaticType::UI, Message::PrivatePolicyAgreed);
    client.Run(2);
  }
  VehicleTraffic* Taxi() {
    return client.scenes.First<GameControllerTraffic>()->CurrentTransform()->object->Get<VehicleTraffic>();
  }
  DataLevels* Levels() { return ExtensionsBase::GetDatas<DataLevels>(ReferenceType::Scenes); }
  double Money() {
    return ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.money")->Value();
  }
  // Drives with an eye on what comes from the sides, like a player.
  bool Drive(double seconds) {
    bool isHeld = false;
    for (double time = 0; time < seconds; time += 0.1) {
      const bool go = !IsSomethingAhead();
      if (!go && isHeld) client.Picture("taxi-crossing");
      if (go != isHeld)
        go ? client.Of<engine::Input>().Press(engine::Key::Space)
           : client.Of<engine::Input>().Release(engine::Key::Space);
      isHeld = go;
      client.Run(0.1);
      if (!Taxi()->InputOn) break;
    }
    if (isHeld) client.Of<engine::Input>().Release(engine::Key::Space);
    return !Taxi()->IsCrashed;
  }
  bool IsSomethingAhead() {
    const engine::Vector3 taxi = Taxi()->transform->Position();
    for (VehicleTraffic* car : client.scenes.All<VehicleTraffic>()) {
      if (car == Taxi() || !car->object->IsActive()) continue;
      const engine::Vector3 way = car->transform->Position() + car->rigidbody->Velocity() * 0.6f - taxi;
      if (way.z > 1 && way.z < 16 && std::abs(way.x) < 9) return true;
    }
    return false;
  }

  TestClient client{{.project = "taxi"}};
};

TEST_F(TaxiTest, ARunLeadsFromTheMenuToItsPay) {
  client.Picture("taxi-menu");
  client.driver.Click("Touch");
  client.Run(1);
  client.Picture("taxi-run");
  EXPECT_NE(client.driver.Text("Run/Speed/Value"), "");
  const bool hasWon = Drive(90);
  client.Run(2);
  client.Picture("taxi-end");
  ASSERT_TRUE(hasWon);
  client.driver.Click("Window/Next");
  client.Run(3);
  EXPECT_GE(Money(), 100);
  EXPECT_EQ(Levels()->Current(), 1);
  client.Picture("taxi-next");
}

}  // namespace
}  // namespace Morvik
