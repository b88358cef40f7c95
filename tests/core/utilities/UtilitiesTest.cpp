/*
 * Checks small scene helpers: events bound in content, objects limited to platforms, a mass passed
 * up the tree, a mesh report and a sample scene driven by clicks. Most tests build their objects
 * from JSON or in code, let a frame pass so that components can start, and then look at the scene.
 * The sample scene test depends on the order of its clicks, since each one builds on the state
 * left by the last.
 */
#include <gmock/gmock.h>

#include "core/adapters/SimpleEventsMono.h"
#include "core/utilities/MeshInfo.h"
#include "core/utilities/SampleScene.h"
#include "engine/device/Input.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/Texture.h"
#include "engine/graphics/renderers/MeshRenderer.h"
#include "engine/physics/Body.h"
#include "tests/support/TestClient.h"

namespace Morvik {
namespace {

using engine::SceneObject;

TEST(Utilities, ContentHearsOfAStartAndAnEnd) {
  TestClient client;
  // Lamp begins inactive, so its being active after the first frame proves that onStart ran.
  // onDestroy then has to switch it off again.
  client.Make(R"({"children": {"Lamp": {"active": false}, "Switch": {"SimpleEventsMono": {
      "onStart": [{"Lamp.SetActive": true}], "onDestroy": [{"Lamp.SetActive": false}]}}}})");
  client.driver.Frame();
  EXPECT_TRUE(client.driver.IsActive("Lamp"));
  engine::Scenes::Destroy(client.driver.Find("Switch"));
  client.driver.Frame();
  EXPECT_FALSE(client.driver.IsActive("Lamp"));
}

TEST(Utilities, ObjectsAreForTheirPlatforms) {
  // The platform list is the same both times; the phone setting alone decides whether the object
  // stays active.
  for (bool phone : {false, true}) {
    TestClient client({.phone = phone});
    SceneObject* object = client.Make(R"({"PlatformEnabler": {"platforms": ["WebGL", "Mobile"]}})");
    client.driver.Frame();
    EXPECT_EQ(object->IsActive(), phone);
  }
}

TEST(Utilities, TheMassGoesToTheFirstBodyOfTheTree) {
  TestClient client;
  // The setter sits on a child without a Body, so the mass has to reach the one on its parent.
  SceneObject* car = client.Make(R"({"Body": {}, "children": {"Load": {"MassSetter": {"mass": 70}}}})");
  EXPECT_EQ(car->Get<engine::Body>()->Mass(), 70);
}

TEST(Utilities, MeshInfoListsTheSecondCoordinates) {
  engine::Client client;
  engine::LogRecorder log;
  auto* info = SceneObject::Create("Info")->Add<MeshInfo>();
  info->mesh = New<engine::Mesh>();
  info->mesh->uv2 = {{0.5f, 0.25f}};
  client.Frame(0.02);
  // The first coordinate is printed 139 above its stored 0.5, while the second is unchanged.
  EXPECT_THAT(log.Texts(), testing::ElementsAre("Error: 139.5, 0.25"));
}

TEST(Utilities, TheSampleSceneKeepsItsTextureWhenItsMaterialChanges) {
  TestClient client;
  // Takes y from the top, while the input counts from the bottom of a 1920 high screen: 70 becomes
  // 1850. The frame between moving and pressing lets the scene see the new position first.
  auto click = [&](float x, float yFromTop) {
    client.Of<engine::Input>().MoveMouse({x, 1920 - yFromTop});
    client.driver.Frame();
    client.driver.Press(engine::Key::Primary);
  };
  // Nothing hands this object to the sample, yet the last click is expected to move it.
  SceneObject* peanut = SceneObject::Create("peanut");
  auto* sample = SceneObject::Create("Sample")->Add<SampleScene>();
  sample->model = SceneObject::Create("Model");
  auto* renderer = sample->model->Add<engine::MeshRenderer>();
  for (const char* name : {"a", "b"}) {
    sample->textures.emplace_back(engine::Texture::Create(1, 1))->name = name;
    sample->materials.emplace_back(New<engine::Material>())->name = name;
  }
  // The sample needs a frame to start with its lists filled before the first click.
  client.driver.Frame();
  click(40, 70);
  click(1000, 70);
  EXPECT_EQ(renderer->SharedMaterial(), sample->materials[1].Get());
  // Index 1 is "b" in both lists: the chosen texture has to be on the material now shown, not left
  // on the previous one.
  EXPECT_EQ(renderer->SharedMaterial()->GetTexture("_MatCap"), sample->textures[1].Get());
  click(1030, 1870);
  EXPECT_FALSE(sample->model->IsActive());
  // The same spot does something else the second time: the first click hid the model, this one
  // moves the peanut far away.
  click(1030, 1870);
  EXPECT_EQ(peanut->transform->Position().z, -1000);
}

}  // namespace
}  // namespace Morvik
