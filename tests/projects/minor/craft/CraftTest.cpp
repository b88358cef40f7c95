/*
 * Plays a game of building with cubes: hits sent as messages place and take cubes, while keys and
 * the wheel change the layer and the view. Start makes a client on the fixture's temporary folder,
 * waits for the base page and fetches the field, so a second call is a restart with the stored
 * data. The field pointer belongs to the current client and is renewed with it.
 */
#include <gtest/gtest.h>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/device/Input.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/renderers/Renderer.h"
#include "projects/minor/craft/data/DataCube.h"
#include "projects/minor/craft/field/FieldController.h"
#include "tests/support/RunUntil.h"
#include "tests/support/TestClient.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik {

namespace {

class CraftTest : public testing::Test {
 protected:
  CraftTest() { Start(); }

  void Start() {
    // The old client has to go before the new one comes, since both use the same data folder.
    client.reset();
    client.emplace(TestSetup{.project = "craft", .dataFolder = folder.Path()});
    RunUntil(*client, "the field opens", [] { return BehaviourBase::UI()->CurrentPage() == Page::Base; });
    client->Run(0.1);
    field = client->driver.Get<FieldController>("Field");
  }
  void Tap(const engine::Vector3& point, engine::SceneObject* cube = nullptr) {
    // The hit is handed over ready-made, without a ray from the camera. A null cube means that
    // none was struck.
    ExtensionsBase::Reaction(StaticType::UI, Message::Hit, {point, cube});
  }
  static float Alpha(engine::SceneObject* cube) {
    return cube->GetBelow<engine::Renderer>(true)->OwnMaterial()->Color().a;
  }

  engine::TemporaryFolder folder;
  std::optional<TestClient> client;
  FieldController* field = nullptr;
};

TEST_F(CraftTest, PlacesAndTakesCubes) {
  Tap({2.4f, 0.2f, -0.5f});
  ASSERT_EQ(field->Field().size(), 1u);
  engine::SceneObject* cube = field->Field()[0];
  // Each coordinate is rounded down, not towards zero: 2.4 gives 2 and -0.5 gives -1.
  EXPECT_EQ(cube->transform->Position(), engine::Vector3(2, 0, -1));
  // Another point of the same cell, (2, 0, -1), so this tap takes the cube away.
  Tap({2.6f, 0.1f, -0.7f});
  EXPECT_TRUE(field->Field().empty());
  EXPECT_FALSE(cube->IsActive());
  Tap({2.4f, 0.2f, -0.5f});
  // A cube that was taken is only switched off and is used again for the next one.
  EXPECT_EQ(field->Field()[0], cube);

  // On a finer grid too.
  field->size = 0.5f;
  // With cells of 0.5, 0.7 goes down to 0.5 and -0.2 to -0.5.
  EXPECT_EQ(field->GetPosition({0.7f, 0, -0.2f}), engine::Vector3(0.5f, 0, -0.5f));
  field->size = 1;

  // There is no layer below the ground.
  client->driver.Press(engine::Key::Left);
  client->Run(0.5);
  EXPECT_EQ(field->stage, 0);
  EXPECT_EQ(field->transform->Position().y, 0);

  // One layer up it fades and stays.
  client->driver.Press(engine::Key::Right);
  client->Run(2);
  EXPECT_EQ(field->stage, 1);
  EXPECT_EQ(Alpha(cube), 0.5f);
  Tap({2.4f, 0.9f, -0.5f}, cube);
  // The tap on the faded cube of the layer below neither takes it nor adds another.
  EXPECT_EQ(field->Field().size(), 1u);
  client->driver.Press(engine::Key::E);
  EXPECT_EQ(Alpha(cube), 1);
}

TEST_F(CraftTest, TheWheelForwardBringsTheBoardNearer) {
  engine::Transform* eye = client->driver.Find("View/Tilt/Arm/Camera")->transform;
  const auto turn = [&](float steps) {
    const float before = eye->Position().Length();
    client->Of<engine::Input>().TurnWheel({0, steps});
    client->driver.Frame();
    return eye->Position().Length() - before;
  };
  EXPECT_NEAR(turn(1), -6, 0.1f);
  EXPECT_NEAR(turn(-1), 6, 0.1f);
}

// A house of two colours, by clicks on the ground and the guide.
TEST_F(CraftTest, AHouseIsBuiltByClicks) {
  for (int32_t layer = 0; layer < 3; layer++) {
    // The entry gets its name inside the argument, because Click looks its target up by name.
    // Layers 0 and 2 use the first kind, layer 1 the second.
    client->driver.Click(
        client->driver.Find("Cubes")->transform->Children()[layer == 1 ? 1 : 0]->object->name =
            "Kind" + std::to_string(layer));
    for (int32_t x = -2; x <= 2; x++) {
      for (int32_t z = -2; z <= 2; z++) {
        // Only cells on the edge of a square pass. The half width is 2 on the lower layers, which
        // gives 25 - 9 = 16 cubes, and 1 on the top one, which gives 9 - 1 = 8.
        if (std::max(std::abs(x), std::abs(z)) == 2 - (layer == 2)) {
          // Half a cell aims at the middle, and 0.02 lifts the point just above the floor of its
          // layer, so rounding down finds the right cell.
          Tap({static_cast<float>(x) + 0.5f, static_cast<float>(layer) + 0.02f,
               static_cast<float>(z) + 0.5f});
        }
      }
    }
    client->driver.Press(engine::Key::Right);
    client->Run(2);
  }
  EXPECT_EQ(field->Field().size(), 16u + 16 + 8);
  client->driver.Press(engine::Key::E);
  client->driver.Press(engine::Key::Tab);
  client->Picture("craft-house");

  // The last kind is still chosen after a restart.
  auto* cubes = ExtensionsBase::GetDatas<DataCubes>(ReferenceType::Cubes);
  // Kept as a copy, because Start destroys the client to which the record belongs.
  const std::string chosen = cubes->Current()->Id();
  client->Run(2);
  Start();
  EXPECT_EQ(ExtensionsBase::GetDatas<DataCubes>(ReferenceType::Cubes)->Current()->Id(), chosen);
}

}  // namespace

}  // namespace Morvik
