/*
 * Checks how lamps, the sun, glow, fog-free sky and round shadows colour the pixels of a small
 * world. Tests place objects and lights, change a property and draw again, mostly reading the
 * upper row of six pixels as letters, where the pixel x shows the place x in the world. Ambient
 * light is black from the start, so a test that wants it, or the sun, turns it on itself.
 */
#include <gtest/gtest.h>

#include "engine/drawing/DrawList.h"
#include "engine/graphics/renderers/RoundShadow.h"
#include "engine/physics/BoxCollider.h"
#include "tests/engine/drawing/SmallWorld.h"

namespace engine {
namespace {

// The small world at night.
class LightingTest : public testing::Test, protected SmallWorld {
 protected:
  LightingTest() { atmosphere->ambient = {Color::Black(), Color::Black(), Color::Black()}; }

  // It lights the pixel at x, and not its neighbours.
  Light* AddLamp(float x, const Color& color) {
    auto* lamp = SceneObject::Create("lamp")->Add<Light>();
    lamp->kind = LightKind::Point;
    lamp->color = color;
    lamp->intensity = 4;
    // The front of a box at z = 0 lies at -0.5, half a metre from the lamp. The middle of the next
    // pixel is about 1.12 away, the root of 1 + 0.25, and so out of range.
    lamp->range = 1;
    lamp->transform->SetPosition({x, 0, -1});
    return lamp;
  }
  // Six wide around 2.5, it reaches from -0.5 to 5.5 and fills the upper row.
  void AddWall() { Add({2.5f, 0, 0}, Color::White())->transform->SetLocalScale({6, 1, 1}); }
};

// The same six lamps must give the same row on six boxes with a lamp each, and on a single wall
// that needs all of them.
TEST_F(LightingTest, LightsAWallWithAllItsLampsAndSmallThingsWithTheirOwn) {
  const Color colors[] = {Color::Red(), Color::Green(), Color::Blue()};
  for (int32_t x = 0; x < 6; x++) AddLamp(static_cast<float>(x), colors[x % 3]);
  std::vector<MeshRenderer*> boxes;
  for (float x = 0; x < 6; x++) boxes.push_back(Add({x, 0, 0}, Color::White()));
  EXPECT_EQ(Show(), "RGBRGB");
  for (MeshRenderer* box : boxes) box->SetEnabled(false);
  AddWall();
  EXPECT_EQ(Show(), "RGBRGB");
  drawing.fixedDetail = Detail::Best;
  EXPECT_EQ(Show(), "RGBRGB");
}

TEST_F(LightingTest, EnlargesACoarseWorldToItsPlace) {
  client.Of<Screen>().width = 61;
  client.Of<Screen>().height = 20;
  drawing.fixedDetail = Detail::Coarse;
  AddWall();
  for (float x = 0; x < 6; x++) AddLamp(x, std::fmod(x, 2) == 0 ? Color::Red() : Color::Blue());
  EXPECT_EQ(drawing.Record(Detail::Coarse).steps.back().action, DrawList::Action::Filter);
  const std::string picture = Letters(drawing.Draw());
  auto row = [&](int32_t y) {
    std::string letters;
    // A row of the text has 62 characters, 61 pixels and a line break. A metre is about ten
    // pixels, so the samples fall in the middle of each lamp's part.
    for (int32_t x = 5; x < 60; x += 10) letters += picture[62 * y + x];
    return letters;
  };
  EXPECT_EQ(row(5), "RBRBRB");
  // The wall is one metre high and ends near row 10, so a picture enlarged to a slightly wrong
  // place would show here.
  EXPECT_EQ(row(12), "......");
}

TEST_F(LightingTest, GivesASmallThingTheStrongestOfManyLamps) {
  Add({0, 0, 0}, Color::White());
  for (int32_t i = 0; i < 8; i++) {
    Light* faint = AddLamp(0, Color::Green());
    faint->intensity = 0.01f;
    faint->transform->Move({0, 0, -0.1f});  // nearer to the viewer
  }
  // The strong lamp comes last and is farther from the viewer, so taking the first few lamps or
  // the nearest ones would miss it.
  AddLamp(0, Color::Red());
  EXPECT_EQ(Show(), "R.....");
}

TEST_F(LightingTest, KeepsASpotLightInsideItsConeAndOffOtherLayers) {
  AddWall();
  Light* spot = AddLamp(2, Color::Red());
  spot->range = 40;
  spot->transform->Move({0, 0, -3});
  EXPECT_EQ(Show(), "RRRRRR");
  spot->kind = LightKind::Spot;
  // The lamp is 3.5 from the wall's front, and half the angle is 25 degrees: 3.5 * tan 25° is
  // about 1.6, so the cone covers 0.4 to 3.6, the pixels 1 to 3.
  spot->spotAngle = 50;
  EXPECT_EQ(Show(), ".RRR..");
  spot->object->SetLayer(3);
  camera->cullingMask = 1;
  EXPECT_EQ(Show(), "......");
}

TEST_F(LightingTest, DrawsAgainForAFlickerOnlyWhileItIsInView) {
  AddWall();
  Light* lamp = AddLamp(50, Color::Red());
  lamp->flicker = 0.3f;
  auto drawsAgain = [&] {
    // This first drawing takes in what the test has just changed, so that the count afterwards
    // tells only what the passing time does.
    drawing.Draw();
    const int64_t count = drawing.DrawnCount();
    client.Run(0.1);
    drawing.Draw();
    return drawing.DrawnCount() > count;
  };
  EXPECT_FALSE(drawsAgain());
  lamp->transform->SetPosition({0, 0, -1});
  EXPECT_TRUE(drawsAgain());
  lamp->flicker = 0;
  EXPECT_FALSE(drawsAgain());
}

TEST_F(LightingTest, ShowsWhatGlowsInTheDarkWithItsHalo) {
  Material* material = Add({2, 0, 0}, Color::Red())->SharedMaterial();
  EXPECT_EQ(Show(), "......");
  material->glow = 1;
  EXPECT_EQ(Show(), "..R...");
  material->halo = 2.5f;
  // The halo reaches the neighbouring pixel but has ended three pixels away.
  EXPECT_GT(Red(3, 0), 30);
  EXPECT_EQ(Red(5, 0), 0);
}

TEST_F(LightingTest, AddsTheLightOfAdditiveMaterials) {
  Add({0, 0, 2}, Color::Red())->SharedMaterial()->glow = 1;
  Material* beam = Add({0, 0, 0}, Color::Green())->SharedMaterial();
  beam->glow = 1;
  EXPECT_EQ(Red(0, 0), 0);
  // Until now the green box hid the red one behind it; added up, both channels are full.
  beam->additive = true;
  EXPECT_EQ(Red(0, 0), 255);
  EXPECT_EQ(drawing.Draw().pixels[1], 255);
}

TEST_F(LightingTest, PutsTheRimAtTheOutlineAndTheHighlightInTheMiddle) {
  client.Of<Screen>().width = client.Of<Screen>().height = 100;
  sun->intensity = 1;
  MeshRenderer* ball = Add({2.5f, -0.5f, 0}, Color::Black(), "sphere");
  ball->transform->SetLocalScale({2, 2, 2});
  ball->SharedMaterial()->highlight = 1;
  // The ball is black and fills the height of the picture, so red comes from the highlight or the
  // rim alone. Column 96 is 46 pixels from the middle, close to the outline at 50.
  EXPECT_GT(Red(50, 50), 200);
  EXPECT_LT(Red(96, 50), 5);
  ball->SharedMaterial()->highlight = 0;
  ball->SharedMaterial()->rim = Color::Red();
  EXPECT_LT(Red(50, 50), 5);
  EXPECT_GT(Red(96, 50), 40);
}

TEST_F(LightingTest, ShadesNeighbouringUprightFacesDifferently) {
  atmosphere->ambient.equator = Color::Gray();
  Transform* pillar = Add({0.5f, 0, 0}, Color::Red())->transform;
  pillar->SetLocalScale({1.5f, 1, 1.5f});
  for (float turn = 0; turn < 360; turn += 90) {
    const Quaternion rotation = Quaternion::Euler(0, turn + 45, 0);
    // Seen from here the pillar stands two metres left of the middle, on the border of the pixels
    // 0 and 1. Turned by 45 degrees, it shows an edge there and one face in each pixel.
    camera->transform->SetPosition(pillar->Position() + rotation * Vector3{2, -0.5f, -10});
    camera->transform->SetRotation(rotation);
    EXPECT_GT(std::abs(Red(0, 0) - Red(1, 0)), 10) << turn;
  }
}

TEST_F(LightingTest, DrawsTheSkyBehindTheSolidsWithItsDiscWhereTheSunIs) {
  client.Of<Screen>().width = client.Of<Screen>().height = 60;
  camera->orthographic = false;
  camera->fieldOfView = 90;
  atmosphere->sky = New<Material>();
  atmosphere->sky->sky = {.top = Color::Blue(), .horizon = Color::Green(), .disc = Color::Red()};
  sun->transform->SetRotation(Quaternion::LookRotation({-0.5f, -0.5f, -1}));
  Add({2.5f, -3, -5}, Color::Black());
  const std::string picture = Letters(drawing.Draw());
  auto at = [&](int32_t x, int32_t y) { return picture[61 * y + x]; };
  // With a view of 90 degrees, the sun's direction backwards, (0.5, 0.5, 1), falls half way to the
  // right and upper borders: (45, 15). The black box lies as far below the middle, at (30, 45),
  // and covers the sky.
  EXPECT_EQ(std::string({at(15, 1), at(15, 30), at(45, 15), at(30, 45)}), "BGR.");
}

TEST_F(LightingTest, KeepsARoundShadowOnTheGroundDuringAJump) {
  atmosphere->ambient.sky = Color::White();
  camera->transform->SetPosition({2.5f, 10, -0.5f});
  camera->transform->SetEulerAngles({90, 0, 0});
  MeshRenderer* ground = Add({0, -0.5f, 0}, Color::Red());
  ground->transform->SetLocalScale({20, 1, 20});
  ground->object->Add<BoxCollider>();
  auto* shadow = SceneObject::Create("figure")->Add<RoundShadow>();
  shadow->size = {4, 4};
  client.Run(0.1);
  const int standing = Red(0, 0);
  EXPECT_LT(standing, 160);
  // The shadow is four metres wide, so it ends two metres from the figure and leaves this pixel
  // alone.
  EXPECT_EQ(Red(3, 0), 255);

  shadow->transform->SetPosition({0, 2, 0});
  client.Run(0.1);
  // In the air the shadow is fainter than at rest, yet still there.
  EXPECT_GT(Red(0, 0), standing);
  EXPECT_LT(Red(0, 0), 230);
  EXPECT_NEAR(shadow->Height(), 2, 0.05);
}

}  // namespace
}  // namespace engine
