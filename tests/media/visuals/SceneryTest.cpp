/*
 * Builds small scenes from JSON and checks components that change how things look: walls that fade
 * before the camera, materials that are swapped or recoloured, quality limits, random places and
 * rotations, lights and captions. Many tests turn on whether a renderer holds the shared material
 * from the resources or a copy of its own, which they tell by comparing pointers with what Load
 * returns. Time passes only where a test runs the client.
 */
#include <gtest/gtest.h>

#include "core/messages/Message.h"
#include "engine/content/Resources.h"
#include "engine/device/Device.h"
#include "engine/graphics/Light.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/graphics/renderers/Renderer.h"
#include "engine/ui/canvas/Label.h"
#include "media/materials/MaterialsContainer.h"
#include "media/materials/SimpleColorRandomizer.h"
#include "media/transparency/TransparenterObjectMR.h"
#include "media/tweens/AlphaTweener.h"
#include "media/visuals/QualityEnabler.h"
#include "tests/support/TestClient.h"

namespace Morvik {
namespace {

class Scenery : public testing::Test {
 protected:
  // The position belongs to the outer object and the renderer to its child "Wall", so moving the
  // returned renderer shifts the child with its collider and leaves the parent in place.
  engine::Renderer* Wall(float z) {
    return client
        .Make(R"({"Transform": {"position": [0, 0, )" + std::to_string(z) + R"(]}, "children": {"Wall": {
        "BoxCollider": {}, "MeshRenderer": {"mesh": "Meshes/box", "materials": ["World/Materials/Red"]},
        "TransparenterObject": {"renderers": [{"renderer": "Wall"}]}}}})")
        ->GetBelow<engine::Renderer>();
  }
  static engine::Material* Load(const std::string& name) {
    return engine::Resources::Load<engine::Material>("World/Materials/" + name);
  }

  TestClient client;
};

TEST_F(Scenery, WallsInTheThickRayFadeAndComeBackTogether) {
  client.Make(R"({"TransparenterDetail": {"mask": ["Default"]}})");
  Ref<engine::Renderer> near = Wall(5), far = Wall(9);
  client.Run(0.3);
  EXPECT_TRUE(near->IsEnabled());
  // After 0.3 s the fade is about halfway, and the wall is still drawn. After 0.6 s its renderer
  // is off.
  EXPECT_NEAR(near->SharedMaterial()->Color().a, 0.5, 0.1);
  EXPECT_NEAR(near->SharedMaterial()->GetFloat("_Cutoff"), 0.5, 0.1);
  // The shared material keeps its alpha, so the wall must be fading a copy; otherwise everything
  // in red would fade with it.
  EXPECT_EQ(Load("Red")->Color().a, 1);
  client.Run(0.3);
  EXPECT_FALSE(near->IsEnabled());

  near->transform->Move({5, 0, 0});
  client.Run(0.6);
  // The near wall has left the ray but stays hidden, because the far one still stands in it. They
  // come back only when none of them is hit.
  EXPECT_FALSE(near->IsEnabled());
  engine::Scenes::Destroy(far->object);
  client.Run(0.1);
  EXPECT_TRUE(near->IsEnabled());
  client.Run(0.5);
  // After the fade the wall holds the shared material again and not the copy.
  EXPECT_EQ(near->SharedMaterial(), Load("Red"));
}

TEST_F(Scenery, TheThinRaySwapsTheMaterialOfTheNearestWall) {
  client.Make(
      R"({"Transparenter": {"mask": ["Default"], "transparentMaterial": "World/Materials/Glass", "normalMaterial": "World/Materials/Ground"}})");
  Ref<engine::Renderer> near = Wall(5), far = Wall(9);
  client.Run(0.08);
  EXPECT_EQ(near->SharedMaterial(), Load("Glass"));
  // Compared by name, so a copy of the red material would pass too.
  EXPECT_EQ(far->SharedMaterial()->name, "Red");
  near->transform->Move({5, 0, 0});
  client.Run(0.08);
  // The wall gets the configured normal material, not the red one it had before. The far wall is
  // now the nearest and turns to glass.
  EXPECT_EQ(near->SharedMaterial(), Load("Ground"));
  EXPECT_EQ(far->SharedMaterial(), Load("Glass"));
}

TEST_F(Scenery, WhatHidesAnAimIsFaintWhileItsOwnerZooms) {
  auto* tweener = client
                      .Make(R"({"children": {"Gun": {"MeshRenderer": {"materials": ["World/Materials/Red"]}}},
      "AlphaTweener": {"renderers": ["Gun", null], "alpha": 0.25}})")
                      ->Get<AlphaTweener>();
  for (const auto& [zooms, alpha] : {std::pair(true, 0.25f), {false, 1.0f}}) {
    tweener->Reaction(Message::Zoom, {zooms});
    // Aiming carries the opposite value and comes last, so a tweener that obeyed it would end with
    // the two alphas exchanged.
    tweener->Reaction(Message::Aiming, {!zooms});
    EXPECT_EQ(tweener->renderers[0]->SharedMaterial()->Color().a, alpha);
    EXPECT_EQ(Load("Red")->Color().a, 1);
  }
}

TEST_F(Scenery, ADrawnMaterialSetsSharedValuesUntilItsSetterEnds) {
  Ref<engine::SceneObject> setter =
      client.Make(R"({"children": {"Floor": {"MeshRenderer": {}}}, "RandomMaterialSetter": {
      "randomMaterials": ["World/Materials/Glass"], "renderers": ["Floor"],
      "materialSettings": [["Glass", ["World/Materials/Red"], 0.8], ["default", ["World/Materials/Red"], 0.1]]}})");
  client.Frame(0.02);
  // There is one material to draw from, so the result doesn't depend on chance.
  EXPECT_EQ(setter->GetBelow<engine::Renderer>()->SharedMaterial(), Load("Glass"));
  // The entry named after the drawn material applies, and it writes to the shared red material
  // itself. Once the setter is gone, the "default" entry puts 0.1 there.
  EXPECT_EQ(Load("Red")->GetFloat("_SnowAmount"), 0.8f);
  engine::Scenes::Destroy(setter);
  client.Frame(0.02);
  EXPECT_EQ(Load("Red")->GetFloat("_SnowAmount"), 0.1f);
}

TEST_F(Scenery, AMaterialGetsOneOfTheColours) {
  auto* painter = client
                      .Make(R"({"SimpleColorRandomizer": {"material": "World/Materials/Red",
                                "colors": ["#102030", "#405060"]}})")
                      ->Get<SimpleColorRandomizer>();
  // The two colours differ in red, 0x10 against 0x40, so the number of reds tells how many colours
  // were drawn. With even odds, 30 draws miss one of them about once in 500 million runs.
  std::set<float> reds;
  for (int32_t i = 0; i < 30; i++) {
    const engine::Color color = painter->Do();
    EXPECT_EQ(painter->material->Color(), color);
    reds.insert(color.r);
  }
  EXPECT_EQ(reds.size(), 2u);
  painter->colors.clear();
  // With no colours left the call still has to return, and the material must keep one of the
  // earlier reds.
  painter->Do();
  EXPECT_TRUE(reds.contains(painter->material->Color().r)) << "nothing to choose from";
}

TEST_F(Scenery, AShaderValueRampsAfterItsDelayEachTimeAnew) {
  // Set before the object is made. The first three numbers must come through unchanged, as only w
  // is ramped.
  Load("Red")->SetVector("_Freq", {1, 2, 3, 1});
  Ref<engine::SceneObject> object = client.Make(R"({"ShaderVector4Controller": {"renderers": ["Skin"]},
      "children": {"Skin": {"MeshRenderer": {"materials": ["World/Materials/Red"]}}}})");
  // Fetches the material on each call, so it follows the renderer if that has changed to another
  // one.
  auto value = [&] { return object->GetBelow<engine::Renderer>()->SharedMaterial()->GetVector("_Freq"); };
  client.Run(1.1);
  EXPECT_NEAR(value().w, 0.5, 0.04);
  client.Run(1);
  EXPECT_EQ(value(), engine::Vector4(1, 2, 3, 0.99f));
  object->SetActive(false);
  object->SetActive(true);
  client.Run(0.4);
  // Still 0 after 0.4 s: switching the object on starts with the delay again instead of going on
  // from 0.99.
  EXPECT_EQ(value().w, 0);
}

TEST_F(Scenery, ASlowDeviceLosesWhatItCantAfford) {
  // The quality has to be low before the first frame, in which the sets are judged.
  client.Of<engine::Device>().SetQuality(0);
  Ref<engine::SceneObject> place =
      client.Make(R"({"children": {"Grass": {}, "Lamp": {"Light": {}}}, "QualityEnabler": {
      "sets": [{"gameObjects": ["Grass"]}, {"gameObjects": ["Lamp"], "quality": 0}]}})");
  Ref<engine::Light> light = place->GetBelow<engine::Light>();
  // Set in code, between the creation of the object and its first frame.
  place->Get<QualityEnabler>()->setsComponents = {{.components = {light}, .quality = 1}};
  client.Frame(0.02);
  // The light component is gone, while its object "Lamp" stays active because its own set asks for
  // quality 0.
  EXPECT_FALSE(light);
  EXPECT_FALSE(client.driver.IsActive("Grass"));
  EXPECT_TRUE(client.driver.IsActive("Lamp"));
}

TEST_F(Scenery, PropsStandAtOneOfTheirPlacesAndFaceOneWay) {
  int32_t near = 0;
  for (int32_t i = 0; i < 40; i++) {
    engine::SceneObject* bin = client.Make(
        R"({"PositionRandomizer": {"positions": [[5, 0, 0], [0, 0, 9]], "delta": [[1, 0, 2]]}, "StayStaticRotation": {}})");
    client.Frame(0.02);
    const engine::Vector3 place = bin->transform->Position();
    EXPECT_NEAR(bin->transform->EulerAngles().y, 225, 0.01f);
    // `delta` has one entry, for the first place, so props at the second stand exactly there.
    // Those at the first may be off by 1 in x and 2 in z.
    if (place == engine::Vector3(0, 0, 9)) continue;
    near++;
    EXPECT_LE(std::abs(place.x - 5), 1);
    EXPECT_LE(std::abs(place.z), 2);
  }
  // With even odds about 20 of the 40 land here. The wide bounds leave room for chance and still
  // notice a place that is hardly ever taken.
  EXPECT_GT(near, 5);
  EXPECT_LT(near, 35);
}

TEST_F(Scenery, SplintersOfABurstTurnAlikeAndEachTimeAnew) {
  engine::SceneObject* burst =
      client.Make(R"({"ParticleStartRotation3DRandom": {"particles": ["Wood", "Dust"]},
      "children": {"Wood": {"ParticleSystem": {}}, "Dust": {"ParticleSystem": {}}}})");
  // Checks that both systems share one rotation and returns it, so the comparison below covers
  // them both.
  const auto turn = [&] {
    const auto systems = burst->GetAllBelow<engine::ParticleSystem>();
    EXPECT_EQ(systems[0]->startRotation, systems[1]->startRotation);
    EXPECT_TRUE(systems[0]->startRotation3D);
    return systems[0]->startRotation;
  };
  const engine::Vector3 first = turn();
  burst->SetActive(false);
  // Switching the object off and on must draw a new rotation.
  burst->SetActive(true);
  EXPECT_NE(turn(), first);
}

TEST_F(Scenery, AnOccluderTakesItsGlassAndItsOwnMaterialBack) {
  auto* roof = client
                   .Make(R"({"MeshRenderer": {"materials": ["World/Materials/Red"]},
      "TransparenterObjectMR": {"invisibleMaterial": "World/Materials/Glass"}})")
                   ->Get<TransparenterObjectMR>();
  // The JSON names no renderer, yet `roof->renderer` is read below, so it must be known once Reset
  // has run.
  roof->Reset();
  for (const auto& [visible, material] :
       {std::pair{true, "Red"}, {false, "Glass"}, {false, "Glass"}, {true, "Red"}}) {
    roof->SetVisible(visible);
    EXPECT_EQ(roof->renderer->SharedMaterial(), Load(material));
  }
}

TEST_F(Scenery, AModelsMaterialsLeaveOutShadowsAndEffects) {
  auto* model = client
                    .Make(R"({"MaterialsContainer": {}, "children": {
      "Body": {"active": false, "MeshRenderer": {"materials": ["World/Materials/Red", "World/Materials/Glass"]}},
      "BlobShadow": {"MeshRenderer": {}}, "Badge": {"tag": "IgnoreMaterials", "MeshRenderer": {}}, "Dust": {"ParticleSystem": {}}}})")
                    ->Get<MaterialsContainer>();
  // "Body" counts although it is inactive. "BlobShadow" is left out by its name, "Badge" by its
  // tag, and "Dust" because it is a particle system.
  EXPECT_EQ(model->Renderers().size(), 1u);
  ASSERT_EQ(model->Materials().size(), 2u);
  // The materials are copies, so changing them leaves the shared ones alone.
  EXPECT_NE(model->Materials()[0], Load("Red"));
  EXPECT_EQ(*model->MaterialsDict().find(model->Renderers()[0]), model->Materials()[0]);
}

TEST_F(Scenery, LightsAndCaptionsGoRoundAndRound) {
  Ref<engine::SceneObject> sign = client.Make(
      R"({"Light": {}, "LightBehaviorAuto": {"LightCurve": [[0, 0], [1, 4]], "GraphScaleX": 0.5, "GraphScaleY": 2},
      "ClassesTextBlincker": {"captionLabel": "Words"}, "children": {"Words": {"Rectangle": {}, "Label": {"color": "#00ff00"}}}})");
  client.Run(0.2);
  EXPECT_NEAR(sign->Get<engine::Light>()->intensity, 0.8, 0.01);
  EXPECT_EQ(sign->GetBelow<engine::Label>()->color, engine::Color::Red());
  client.Run(0.42);
  // The curve only rises, so an intensity that has dropped from 0.8 to about 0.4 shows that it has
  // begun again.
  EXPECT_NEAR(sign->Get<engine::Light>()->intensity, 0.4, 0.1);
  EXPECT_EQ(sign->GetBelow<engine::Label>()->color, engine::Color::White());
}

}  // namespace
}  // namespace Morvik
