/*
 * Draws a small world and checks which colour reaches which pixel, from camera order and
 * transparency to skinning, fog and filters. Most tests set up objects, read the picture as
 * letters, change one thing and read again, so later expectations build on earlier steps. Others
 * look at the recorded list instead, or at the count of pictures drawn, to see that unchanged
 * parts are not drawn anew. Unless a test resizes the screen, it has six by two pixels, a pixel is
 * a metre, and the first shows the world's origin.
 */
#include "engine/drawing/SceneDrawing.h"

#include <gtest/gtest.h>

#include "engine/content/Resources.h"
#include "engine/device/Device.h"
#include "engine/device/Screen.h"
#include "engine/drawing/ChangedAreas.h"
#include "engine/drawing/DrawList.h"
#include "engine/drawing/Drawing.h"
#include "engine/graphics/Atmosphere.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/FloatTexture.h"
#include "engine/graphics/Light.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/renderers/LineRenderer.h"
#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/graphics/renderers/SkinnedRenderer.h"
#include "engine/graphics/renderers/SpriteRenderer.h"
#include "engine/scene/Client.h"
#include "tests/engine/drawing/SmallWorld.h"

namespace engine {
namespace {

// Each test gets a fresh object of this class, and so a world of its own whose helpers and members
// it uses directly.
class SceneDrawingTest : public testing::Test, protected SmallWorld {};

TEST_F(SceneDrawingTest, DrawsCamerasInTheirOrderWithTheirLayersAndParts) {
  Add({0, 0, 0}, Color::Red())->transform->SetLocalScale({3, 1, 1});
  Add({1, 0, 5}, Color::Green())->object->SetLayer(3);
  camera->cullingMask = 1;
  Camera* second = AddCamera();
  second->cullingMask = 1 << 3;
  // A clear background keeps what the first camera has drawn; a solid one would wipe it out.
  second->background = Color::Clear();
  EXPECT_EQ(Show(), "RG....");  // although it stands behind
  second->order = -1;
  EXPECT_EQ(Show(), "RR....");
  second->order = 1;
  second->background = Color::Blue();
  // Parts of the screen count from the lower left, so this is the upper right quarter: columns 3
  // to 5 of the first row. The camera sees no layer and shows its blue background alone.
  second->viewport = {0.5f, 0.5f, 0.5f, 0.5f};
  second->cullingMask = 0;
  EXPECT_EQ(Letters(drawing.Draw()), "RR.BBB\n......\n");
  Scenes::Destroy(second->object);
  EXPECT_EQ(Show(), "RR....");
}

TEST_F(SceneDrawingTest, DrawsWhatLetsLightThroughFromFarToNear) {
  Texture* white = Texture::Create(100, 100);
  std::fill(white->pixels.begin(), white->pixels.end(), 255);
  auto* sprite = SceneObject::Create("sprite")->Add<SpriteRenderer>();
  sprite->sprite = Sprite::Create(white);
  sprite->color = Color::Blue();
  sprite->transform->SetPosition({0, 0, 4});
  // The nearer box is added first, so drawing in the order of creation would leave green on top.
  Add({0, 0, 0}, {1, 0, 0, 0.9f});
  Add({0, 0, 2}, {0, 1, 0, 0.9f});
  EXPECT_EQ(Show(), "R.....");
  // The sorting order goes before the distance: the sprite is the farthest of the three and still
  // ends on top.
  sprite->sortingOrder = 1;
  EXPECT_EQ(Show(), "B.....");
  Add({0, 0, 3}, Color::Black());  // a solid hides it all the same
  EXPECT_EQ(Show(), "R.....");
}

TEST_F(SceneDrawingTest, ShowsOnlyTheOutsideOfSceneryThatFades) {
  MeshRenderer* house = Add({0, 0, 0}, {1, 0, 0, 0.5f});
  Mesh* mesh = house->OwnMesh();
  // A copy, because the loops below add to the mesh while they read the old vertices and
  // triangles.
  const Mesh outside = *mesh;
  for (const Vector3& vertex : outside.vertices) mesh->vertices.push_back(vertex * 0.6f);
  mesh->normals.insert(mesh->normals.end(), outside.normals.begin(), outside.normals.end());
  mesh->uv.clear();
  for (int32_t vertex : outside.triangles) {
    // The second set of triangles must point at the smaller vertices, which begin behind the first
    // ones.
    mesh->triangles.push_back(vertex + static_cast<int32_t>(outside.vertices.size()));
  }
  mesh->Changed();
  // The outer face gives half of 255, and the inner one behind it adds half of the rest: 0.75 *
  // 255 is 191. With the outer face alone it is 128.
  EXPECT_NEAR(Red(0, 0), 191, 2) << "glass shows what is in it";
  house->SharedMaterial()->SetFloat("_Cutoff", 0.5f);
  EXPECT_NEAR(Red(0, 0), 128, 2);
}

TEST_F(SceneDrawingTest, OpensAWallAroundWhomItHides) {
  Add({2.5f, 0, 8}, Color::Blue())->transform->SetLocalScale({20, 20, 1});
  // The blue wall far behind tells a real opening from a black hole.
  MeshRenderer* wall = Add({2.5f, 0, 0}, Color::Red());
  wall->transform->SetLocalScale({20, 9, 0.3f});
  Transform* person = SceneObject::Create("person")->transform;
  person->SetPosition({0, -1.5f, 1});
  camera->subject = person;
  EXPECT_EQ(Show(), "RRRRRR") << "it doesn't give way";
  wall->givesWay = 1;
  const std::string seen = Show();
  // Pixel 2 is left out, as the edge of the opening runs there.
  EXPECT_EQ(seen.substr(0, 2) + seen.substr(3), "BBRRR");
  // The row now lies a mere 0.1 above the person's position, where before it was 1.5 above, and so
  // the wall stays closed.
  person->SetPosition({0, -0.1f, 1});
  EXPECT_EQ(Show(), "RRRRRR") << "its foot stays";
  person->SetPosition({0, -1.5f, -1});
  EXPECT_EQ(Show(), "RRRRRR") << "he stands in front of it";
}

TEST_F(SceneDrawingTest, ShowsAMirroredMeshFromOutside) {
  // Mirroring reverses the order of the corners. The red front lies at -1.5, before the green one
  // at -0.5; if the inside were shown instead, it would lie at 1.5 and green would win.
  Add({0, 0, 0}, Color::Red())->transform->SetLocalScale({-1, 1, 3});
  Add({0, 0, 0}, Color::Green());
  EXPECT_EQ(Show(), "R.....");
}

TEST_F(SceneDrawingTest, DrawsAnOutlineAroundAMesh) {
  Add({0, 0, 0}, Color::Blue());
  MeshRenderer* ball = Add({2, 0, 0}, Color::Red(), "sphere");
  ball->SharedMaterial()->SetColor("_OutlineColor", Color::Green());
  EXPECT_EQ(Show(), "B.R...");
  // The colour alone draws nothing. With a width the outline covers the pixels on both sides of
  // the ball but leaves the blue box as it is.
  ball->SharedMaterial()->SetFloat("_OutWidth", 1);
  EXPECT_EQ(Show(), "BGRG..");
}

TEST_F(SceneDrawingTest, DrawsEqualMeshesAtOnceAndLeavesOutWhatIsNotSeen) {
  for (float x = 0; x < 20; x++) {
    Mesh* own = Add({x, 0, 0}, std::fmod(x, 2) == 0 ? Color::Red() : Color::Blue())->OwnMesh();
    // The meshes are separate copies that differ in this value, and they must still go into one
    // step.
    own->uv2.assign(own->vertices.size(), {0, x});
  }
  const DrawList& list = drawing.Record(Detail::Plain);
  EXPECT_EQ(std::count_if(list.steps.begin(), list.steps.end(), [](auto& step) { return step.count > 0; }),
            1);
  // Six of the twenty boxes are in the picture; one more at its border is allowed.
  EXPECT_LE(list.instances.size(), 7);
  EXPECT_EQ(Show(), "RBRBRB");
}

TEST_F(SceneDrawingTest, DrawsAgainOnlyWhenSomethingVisibleHasChanged) {
  MeshRenderer* box = Add({0, 0, 0}, Color::White());
  MeshRenderer* far = Add({50, 0, 0}, Color::Green());
  Ref<Texture> texture = Texture::Create(1, 1);
  texture->pixels = {255, 0, 0, 255};
  box->SharedMaterial()->SetTexture(texture);
  EXPECT_EQ(Show(), "R.....");
  far->transform->Move({1, 0, 0});
  client.Run(0.1);
  EXPECT_EQ(Show(), "R.....");
  // The green box moved outside the view, so the second look reuses the first picture.
  EXPECT_EQ(drawing.DrawnCount(), 1);

  // Nobody sees how a body trembles at rest, but a slow one moves.
  for (int i = 0; i < 2; i++) {
    box->transform->Move({0.02f, 0, 0});  // or as many pixels
    camera->transform->Move({0, 2e-5f, 0});
    drawing.Draw();
  }
  EXPECT_EQ(drawing.DrawnCount(), 1);
  // The distance counts from where the box was last drawn, not from the last call. It stands at
  // 0.04 already, so the next move makes 0.06 and draws; then every third move does. Four drawings
  // in ten moves make five in all.
  for (int i = 0; i < 10; i++) {
    box->transform->Move({0.02f, 0, 0});
    drawing.Draw();
  }
  EXPECT_EQ(drawing.DrawnCount(), 5);

  box->transform->Move({1, 0, 0});
  EXPECT_EQ(Show(), ".R....");
  texture->pixels = {0, 0, 255, 255};
  // Pixels written directly are noticed through this call.
  texture->Changed();
  EXPECT_EQ(Show(), ".B....");
  for (Vector3& vertex : box->OwnMesh()->vertices) vertex.x += 2;
  EXPECT_EQ(Show(), "...B..");
  box->object->SetActive(false);
  far->transform->SetPosition({5, 0, 0});
  EXPECT_EQ(Show(), ".....G");
}

TEST_F(SceneDrawingTest, RepeatsATextureAndMovesIt) {
  Texture* texture = Texture::Create(3, 1);
  texture->pixels = {255, 0, 0, 255, 0, 255, 0, 255, 0, 0, 0, 0};
  MeshRenderer* wall = Add({2.5f, 0, 0}, Color::White());
  wall->transform->SetLocalScale({6, 1, 1});
  // The texture is repeated twice over six metres, so each of its three pixels covers one metre
  // and the clear third one leaves a hole at 2 and at 5.
  wall->SharedMaterial()->textures = {{"_MainTex", texture, {}, {2, 1}}};
  Add({2, 0, 3}, Color::Blue());  // seen through a hole
  EXPECT_EQ(Show(), "RGBRG.");
  // A third of the texture is one pixel of it: the row starts with green, and the holes move to 1
  // and 4, away from the blue box.
  wall->SharedMaterial()->SetTextureOffset("_MainTex", {1 / 3.0f, 0});
  EXPECT_EQ(Show(), "G.RG.R");
}

TEST_F(SceneDrawingTest, KeepsTwoClientsApart) {
  Add({0, 0, 0}, Color::Red());
  EXPECT_EQ(Show(), "R.....");
  {
    SmallWorld other;
    other.Add({2, 0, 0}, Color::Green());
    EXPECT_EQ(other.Show(), "..G...");
    {
      // Two worlds exist here, and the scope makes the first client the current one. When it ends,
      // things are added to the other world again.
      Client::Scope scope(client);
      EXPECT_EQ(Show(), "R.....");
    }
    other.Add({3, 0, 0}, Color::Blue());
    EXPECT_EQ(other.Show(), "..GB..");
  }
  Add({5, 0, 0}, Color::Blue());
  EXPECT_EQ(Show(), "R....B");
}

// After each change the picture must be as if all of it were drawn anew.
TEST_F(SceneDrawingTest, DrawsOnlyWhereMeshesAndTheirShadowsHaveChanged) {
  // Every change is applied to a picture that already exists, and the outcome is compared byte by
  // byte with one drawn from nothing. The objects cover different ways to be drawn: equal meshes,
  // an outline, a skin, a lamp, a long beam, a lone mesh and an empty one.
  client.Of<Screen>().width = client.Of<Screen>().height = 200;
  camera->orthographic = false;
  camera->transform->SetPosition({0, 10, -10});
  camera->transform->SetEulerAngles({45, 0, 0});
  sun->intensity = 1;
  sun->transform->SetEulerAngles({50, 30, 0});
  atmosphere->ambient = {Color::Gray(), Color::Gray(), Color::Gray()};
  Add({0, -0.5f, 0}, Color::Green())->transform->SetLocalScale({16, 1, 16});
  Camera* second = AddCamera();  // with a shadow map of its own
  second->orthographic = false;
  second->order = 1;
  second->viewport = {0.7f, 0.7f, 0.3f, 0.3f};
  second->transform->SetPosition({10, 8, 0});
  second->transform->SetEulerAngles({40, -90, 0});
  // A fixed start makes the changes the same in each run, so a failure can be repeated.
  Random random(3);
  std::vector<MeshRenderer*> things;
  for (int i = 0; i < 10; i++)
    things.push_back(
        Add({random.Float(-5, 5), 0.5f, random.Float(-5, 5)}, Color::Red(), i % 2 ? "box" : "sphere"));
  things[0]->SharedMaterial()->SetFloat("_OutWidth", 0.1f);

  Ref<Mesh> mesh = New<Mesh>(*Resources::Load<Mesh>("Meshes/box"));
  mesh->bones.resize(1);
  // The right half follows the bone and the left half follows none, so moving the bone stretches
  // the mesh.
  for (const Vector3& vertex : mesh->vertices) mesh->bindings.push_back({vertex.x > 0 ? 0 : -1});
  mesh->Changed();
  auto* skin = Add<SkinnedRenderer>({2, 0.5f, 0}, Color::Blue());
  skin->mesh = mesh;
  skin->bones = {SceneObject::Create("bone", skin->transform)->transform};
  auto* lamp = SceneObject::Create("lamp")->Add<Light>();
  lamp->kind = LightKind::Point;
  lamp->range = 3;
  lamp->transform->SetPosition({-3, 2, 0});
  MeshRenderer* beam = Add({4, 1, 0}, Color::Blue());  // reaches behind the viewer
  beam->transform->SetLocalScale({0.3f, 0.3f, 60});
  // The only cylinder, so switching it off takes a whole mesh out of the list and not just one of
  // several instances.
  MeshRenderer* single = Add({-4, 1, 3}, Color::Blue(), "cylinder");
  Add({0, 1, 0}, Color::Blue())->mesh = New<Mesh>();  // without a triangle

  for (const Detail detail : {Detail::Coarse, Detail::Plain, Detail::Filtered, Detail::Shadowed}) {
    int32_t partial = 0;
    for (int i = 0; i < 20; i++) {
      drawing.fixedDetail = detail;
      drawing.Draw();
      // Kept as a copy, since the list is recorded again below once the change is made.
      const DrawList before = drawing.Record(detail);
      MeshRenderer* thing = things[random.Int(0, static_cast<int32_t>(things.size()))];
      // Two changes can fall together: the remainder by five picks lamp, bone, beam or cylinder,
      // while the remainder by four decides whether a random thing is recoloured or moved.
      if (i % 5 == 0) lamp->intensity = random.Float(0.5f, 2);
      if (i % 5 == 1) skin->bones[0]->SetLocalPosition({random.Float(0, 2), random.Float(0, 2), 0});
      if (i % 5 == 2) beam->transform->Move({0, random.Float(-0.2f, 0.2f), 0});
      if (i % 5 == 3) single->object->SetActive(!single->object->IsActive());
      if (i % 4 == 0) {
        thing->SharedMaterial()->SetColor({random.Float(0, 1), random.Float(0, 1), 0, 1});
      } else {
        thing->transform->Move({random.Float(-1, 1), random.Float(-0.2f, 0.5f), random.Float(-1, 1)});
        thing->transform->SetEulerAngles({random.Float(0, 360), random.Float(0, 360), 0});
      }
      const std::vector<Rect> areas = ChangedAreas::Between(before, drawing.Record(detail));
      // Counts the changes that needed less than the full width. Without it, drawing everything
      // each time would pass as well.
      partial += areas.empty() || areas[0].width < 200;
      const std::vector<uint8_t> shown = drawing.Draw().pixels;
      if (i % 3 == 0) continue;            // what has changed twice
      // The picture in between forces the next one to be drawn whole, which gives the pixels to
      // compare with.
      drawing.fixedDetail = Detail::Best;  // no picture builds on one of another detail
      drawing.Draw();
      drawing.fixedDetail = detail;
      ASSERT_EQ(shown, drawing.Draw().pixels) << "detail " << static_cast<int>(detail) << ", change " << i;
    }
    // At least 16 of the 20 changes must have been drawn in part.
    EXPECT_GT(partial, 15);
  }
}

TEST_F(SceneDrawingTest, WhatTremblesStaysWhereItIsThoughOthersCome) {
  MeshRenderer* thing = Add({2, 0, 0}, Color::Red());
  const auto places = [](const DrawList& list) {
    std::vector<float> found;
    for (const DrawList::Instance& instance : list.instances) {
      // Found by colour, because the added sphere may shift the places in the list.
      if (instance.color == Color::Red()) found.push_back(instance.world.position.x);
    }
    return found;
  };
  const DrawList before = drawing.Record(Detail::Plain);
  Add({4, 0, 0}, Color::Blue(), "sphere");
  // From 2 to 2.3 is less than the pixel allowed and is taken back; from 2 to 3.5 is more and
  // stays.
  for (const auto& [place, settled] : {std::pair(2.3f, 2.0f), std::pair(3.5f, 3.5f)}) {
    thing->transform->SetPosition({place, 0, 0});
    DrawList now = drawing.Record(Detail::Plain);
    now.Settle(before, 1);
    EXPECT_EQ(places(now), std::vector{settled});
  }
}

TEST_F(SceneDrawingTest, LeavesShadowsAsTheyAreThatNobodySees) {
  camera->transform->SetPosition({2.5f, 10, 0});
  camera->transform->SetEulerAngles({90, 0, 0});
  sun->transform->SetEulerAngles({50, 30, 0});
  Add({0, -0.5f, 0}, Color::Green())->transform->SetLocalScale({100, 1, 100});
  Add({2, 0.5f, 0}, Color::Red());
  MeshRenderer* thing = Add({2, 0.5f, 0}, Color::Blue());
  const auto drawnShadows = [&](const Vector3& place) {
    const DrawList before = drawing.Record(Detail::Shadowed);
    thing->transform->SetPosition(place);
    const DrawList& now = drawing.Record(Detail::Shadowed);
    // Looks at the steps needed to go from one list to the next and counts those that draw
    // shadows.
    const auto steps = ChangedAreas::StepsIn(before, now, ChangedAreas::Between(before, now));
    return std::ranges::count(steps, DrawList::Action::Shadows, &DrawList::Step::action);
  };
  // The calls build on each other, as each starts where the last one left the box. Leaving the
  // view still needs new shadows, for the old one must vanish; a move from outside to outside
  // needs none.
  EXPECT_GT(drawnShadows({3, 0.5f, 0}), 0);
  EXPECT_GT(drawnShadows({3, 0.5f, 8}), 0);  // out of view
  EXPECT_EQ(drawnShadows({2, 0.5f, 8}), 0);
  EXPECT_GT(drawnShadows({2, 0.5f, 0}), 0);

  drawing.fixedDetail = Detail::Shadowed;
  const auto isDrawnAt = [&](float z) {
    thing->transform->SetPosition({2, 0.5f, z});
    const int64_t count = drawing.DrawnCount();
    drawing.Draw();
    return drawing.DrawnCount() > count;
  };
  EXPECT_TRUE(isDrawnAt(8));
  EXPECT_FALSE(isDrawnAt(9));
  EXPECT_TRUE(isDrawnAt(0));
}

TEST_F(SceneDrawingTest, HasShadowsAndSmoothEdgesInHighQuality) {
  atmosphere->ambient.equator = Color::Black();
  sun->intensity = 1;
  sun->transform->SetEulerAngles({45, 0, 0});
  Add({1.5f, 0, 0.5f}, Color::Red())->transform->SetLocalScale({4.5f, 9, 1});
  // Out of the picture, between the sun and the first two pixels.
  Add({0, 5, -5}, Color::Red())->transform->SetLocalScale({3, 1, 1});
  EXPECT_EQ(Show(), "RRRR..");
  client.Of<Device>().SetQuality(1);
  // The wall ends at 3.75 and covers a quarter of pixel 4. Its centre is outside, so the plain
  // picture leaves it black, while smooth edges give it a faint red.
  EXPECT_EQ(Show(), "..RRr.");
  sun->shadowDistance = 0;
  // No distance means no shadows, but the edges stay smooth.
  EXPECT_EQ(Show(), "RRRRr.");
}

TEST_F(SceneDrawingTest, LightsRoundThingsSmoothly) {
  client.Of<Screen>().width = client.Of<Screen>().height = 100;
  atmosphere->ambient = {Color::Black(), Color::Black(), Color::Black()};
  sun->intensity = 1;
  Add({2.5f, -0.5f, 0}, Color::Red(), "sphere")->transform->SetLocalScale({2, 2, 2});
  EXPECT_GT(Red(50, 50), 245);
  // Column 80 is 30 pixels from the middle of a ball with a radius of 50. The surface there faces
  // the light by 0.8, the root of 1 - 0.36, which makes about 204.
  EXPECT_NEAR(Red(80, 50), 200, 15);
  // Flat faces would show as jumps between neighbours.
  for (int32_t x = 50; x < 80; x++) EXPECT_NEAR(Red(x, 50), Red(x + 1, 50), 6) << x;
}

TEST_F(SceneDrawingTest, HidesFarThingsInFog) {
  atmosphere->fogColor = Color::Blue();
  atmosphere->fogStart = 10;
  atmosphere->fogEnd = 30;
  // The fronts lie 10, 20 and 30 from the viewer: where the fog starts, half way into it and where
  // it is full.
  for (float x = 0; x < 3; x++) Add({x, 0, 10 * x + 0.5f}, Color::Red());
  EXPECT_EQ(Red(0, 0), 255);
  EXPECT_NEAR(Red(1, 0), 128, 3);
  EXPECT_EQ(Show()[2], 'B');
}

TEST_F(SceneDrawingTest, DarkensTheCornersWithPostProcessing) {
  client.Of<Screen>().width = client.Of<Screen>().height = 20;
  camera->background = Color::Red();
  EXPECT_EQ(Red(0, 0), 255);
  camera->postProcessing = true;
  // The corner gets darker while the middle keeps its full colour.
  EXPECT_LT(Red(0, 0), 150);
  EXPECT_EQ(Red(10, 10), 255);
}

TEST_F(SceneDrawingTest, MovesSkinnedMeshesWithTheirOwnBones) {
  Ref<Mesh> mesh = New<Mesh>(*Resources::Load<Mesh>("Meshes/box"));
  mesh->bones.resize(200);  // those of the second lie in another row of joints
  for (const Vector3& vertex : mesh->vertices) mesh->bindings.push_back({vertex.x > 0 ? 199 : -1});
  mesh->Changed();
  auto add = [&](float x, const Color& color) {
    auto* skin = Add<SkinnedRenderer>({x, 0, 0}, color);
    skin->mesh = mesh;
    // All bones but the last stay unset, and no vertex refers to them.
    skin->bones.resize(200);
    return skin->bones.back() = SceneObject::Create("bone", skin->transform)->transform;
  };
  Transform* outside = add(-20, Color::Red());
  Transform* inside = add(3, Color::Green());
  EXPECT_EQ(Show(), "...G..");
  // The red box itself stays at -20, out of view. Its right half moves to 1.5 and stretches the
  // mesh across the first two pixels, so visibility has to follow the bones.
  outside->Move({21, 0, 0});
  inside->Move({1, 0, 0});
  EXPECT_EQ(Show(), "RR.GG.");
}

TEST_F(SceneDrawingTest, PlaysBakedClips) {
  MeshRenderer* box = Add({1, 0, 0}, Color::Red());
  const auto count = static_cast<int32_t>(box->mesh->vertices.size());
  Material::Clip& clip = box->SharedMaterial()->clip;
  // A stored value v stands for a shift of 4 * v - 1 metres: 0.25 is none, 0.75 is two and 0 is
  // minus one.
  clip = {FloatTexture::Create(count, 4), -1, 3, 4};
  // At rest, two metres right, one metre down, one metre left.
  const Color frames[] = {{0.25f, 0.25f, 0.25f}, {0.75f, 0.25f, 0.25f}, {0.25f, 0.25f, 0}, {0, 0.25f, 0.25f}};
  // Each vertex has a column, and the frames lie in the rows backwards: frame 0 in row 0, then 1
  // in row 3, 2 in row 2 and 3 in row 1.
  for (int32_t i = 0; i < 4 * count; i++) clip.texture->At(i / 4, (4 - i % 4) % 4) = frames[i % 4];
  EXPECT_EQ(Show(), ".R....");
  client.Run(0.5);
  // Half way between rest and two metres to the right, so positions are blended between frames.
  EXPECT_EQ(Show(), "..R...");
  client.Run(0.5);
  EXPECT_EQ(Show(), "...R..");
  client.Run(1);
  EXPECT_EQ(Letters(drawing.Draw()), "......\n.R....\n");
  // A quarter of the clip is one frame, so this box runs ahead and shows the last one, a metre to
  // the left.
  box->OwnMesh()->uv2.assign(count, {0, 0.25f});
  EXPECT_EQ(Show(), "R.....");
}

TEST_F(SceneDrawingTest, DrawsLinesFromColourToColour) {
  auto* line = SceneObject::Create("line")->Add<LineRenderer>();
  // The repeated point makes a piece without length, which must neither break the line nor disturb
  // its colours.
  line->points = {{-0.5f, 0, 0}, {0, 0, 0}, {0, 0, 0}, {3.5f, 0, 0}};
  line->startWidth = line->endWidth = 1;
  line->startColor = Color::Red();
  line->endColor = Color::Blue();
  line->transform->SetPosition({2, 0, 0});
  EXPECT_EQ(Letters(drawing.Draw()), "RRBB..\n......\n");
  // The points now count from the object, two metres to the right; before, its position was
  // ignored.
  line->isInWorld = false;
  // The width grows along the line. At the last pixel it is about 2.3, more than a metre to each
  // side, and so reaches the second row; one pixel earlier it falls just short.
  line->endWidth = 2.5f;
  EXPECT_EQ(Letters(drawing.Draw()), "..RRBB\n.....B\n");
}

TEST_F(SceneDrawingTest, ALineThinnerThanAPixelGetsFainterButHasNoGaps) {
  auto* line = SceneObject::Create("line")->Add<LineRenderer>();
  line->points = {{-1, -0.9f, 0}, {6, 0.5f, 0}};
  line->startWidth = line->endWidth = 0.3f;
  line->startColor = line->endColor = Color::Red();
  // The line climbs from the lower row into the upper, so the stronger of the two counts. A width
  // of 0.3 pixels gives 0.3 of the full colour in every column.
  for (int32_t x = 0; x < 6; x++) EXPECT_NEAR(std::max(Red(x, 0), Red(x, 1)), 0.3f * 255, 2) << x;
}

TEST_F(SceneDrawingTest, ShowsAParticleThatLiesOnTheGround) {
  camera->transform->SetPosition({2.5f, 10, -0.5f});
  camera->transform->SetRotation(Quaternion::Euler({90, 0, 0}));
  // The ground rises by a hair from one end to the other.
  MeshRenderer* ground = Add({2.5f, -0.5f, 0}, Color::Blue());
  ground->transform->SetLocalScale({10, 1, 10});
  // Five metres from the middle the ground is about 4 millimetres higher, enough to hide one half
  // of a flat particle at height 0 if depths were compared strictly.
  ground->transform->SetRotation(Quaternion::Euler({0, 0, 0.05f}));
  auto* ring = SceneObject::Create("ring")->Add<ParticleSystem>();
  ring->transform->SetPosition({2.5f, 0, 0});
  ring->liesFlat = true;
  ring->startSpeed = 0;
  ring->startSize = 12;
  ring->startColor = Color::Green();
  // A thousand a second makes about 20 in the single frame that follows.
  ring->rate = 1000;
  client.Frame(0.02);
  EXPECT_EQ(Show(), "GGGGGG");
}

TEST_F(SceneDrawingTest, StretchesAndTilesASpriteInsideItsBorder) {
  Texture* texture = Texture::Create(4, 1);
  texture->pixels = {255, 0, 0, 255, 0, 255, 0, 255, 0, 0, 255, 255, 255, 0, 0, 255};
  auto* island = SceneObject::Create("island")->Add<SpriteRenderer>();
  // The pivot is at the left edge and the sprite stands at -0.5, so it starts exactly with the
  // first pixel.
  island->sprite = Sprite::Create(texture, {0, 0, 4, 1}, {0, 0.5f});
  island->sprite->pixelsPerUnit = 1;
  island->sprite->border = {1, 0, 1, 0};
  island->transform->SetPosition({-0.5f, 0, 0});
  // Simple ignores the size. Sliced keeps the two red ends and stretches what is between them;
  // tiled repeats it and cuts the last piece, as at the width 5. At 2 there is room for the ends
  // alone.
  const std::tuple<SpriteDrawMode, float, const char*> cases[] = {
      {SpriteDrawMode::Simple, 6, "RGBR.."}, {SpriteDrawMode::Sliced, 6, "RGGBBR"},
      {SpriteDrawMode::Tiled, 6, "RGBGBR"},  {SpriteDrawMode::Tiled, 5, "RGBGR."},
      {SpriteDrawMode::Tiled, 2, "RR...."},  {SpriteDrawMode::Tiled, 0, "......"}};
  for (const auto& [mode, width, wanted] : cases) {
    island->drawMode = mode;
    island->size = {width, 1};
    EXPECT_EQ(Show(), wanted) << width;
  }
}

TEST_F(SceneDrawingTest, DissolvesAMeshMoreAndMore) {
  client.Of<Screen>().width = client.Of<Screen>().height = 40;
  MeshRenderer* wall = Add({2.5f, -0.5f, 0}, Color::Red());
  // Two metres square, the wall fills the picture, so every black pixel is a hole.
  wall->transform->SetLocalScale({2, 2, 1});
  auto holesAt = [&](float dissolved) {
    wall->SharedMaterial()->SetFloat("_Clip", dissolved);
    return std::ranges::count(Letters(drawing.Draw()), '.');
  };
  EXPECT_EQ(holesAt(0), 0);
  EXPECT_GT(holesAt(0.35f), 0);
  EXPECT_GT(holesAt(0.65f), holesAt(0.35f));
  EXPECT_LT(holesAt(0.65f), 40 * 40);
  EXPECT_EQ(holesAt(1), 40 * 40);
}

TEST_F(SceneDrawingTest, MakesThePictureWaveInEveryDetail) {
  client.Of<Screen>().width = client.Of<Screen>().height = 60;
  Add({2, -0.5f, 0}, Color::Red())->transform->SetLocalScale({1, 9, 1});  // the left half
  Material* waves = Add({2.5f, -0.5f, -5}, Color::Green())->SharedMaterial();
  for (Detail detail : {Detail::Coarse, Detail::Plain, Detail::Filtered, Detail::Best}) {
    drawing.fixedDetail = detail;
    auto redRowsAt = [&](float strength, int32_t x) {
      // The last number is the strength; at 0 the picture must stay as it is.
      waves->SetVector("_Freq", {2, 1, 2, strength});
      int32_t count = 0;
      for (int32_t y = 0; y < 60; y++) count += Red(x, y) > 128;
      return count;
    };
    EXPECT_EQ(redRowsAt(0, 27), 60);
    EXPECT_EQ(redRowsAt(0, 32), 0);
    // The red edge is at column 30. Waves carry it over the columns 27 and 32 in about as many
    // rows, so what one loses the other gains: 60 - 22 is 38.
    EXPECT_NEAR(redRowsAt(1, 27), 38, 8);
    EXPECT_NEAR(redRowsAt(1, 32), 22, 8);
  }
}

TEST_F(SceneDrawingTest, SoftensSlantedEdgesWithTheFilter) {
  client.Of<Screen>().width = client.Of<Screen>().height = 40;
  Add({2.5f, -0.5f, 0}, Color::Red())->transform->SetEulerAngles({0, 0, 15});
  auto halfTonesAt = [&](Detail detail) {
    drawing.fixedDetail = detail;
    return std::ranges::count_if(drawing.Draw().pixels,
                                 [](uint8_t value) { return value > 30 && value < 225; });
  };
  EXPECT_EQ(halfTonesAt(Detail::Plain), 0);
  EXPECT_GT(halfTonesAt(Detail::Filtered), 20);
  EXPECT_EQ(Red(20, 20), 255);
}

TEST_F(SceneDrawingTest, SurvivesWildNumbersAndBrokenMeshes) {
  client.Of<Device>().SetQuality(1);
  MeshRenderer* box = Add({0, 0, 0}, Color::Red());
  // Indices beyond the vertices and below zero, and a total that is no multiple of three. The
  // mesh's own triangles must still be drawn.
  box->OwnMesh()->triangles.insert(box->mesh->triangles.end(), {0, 1, 9999, -1, 0, 1, 2});
  box->mesh->normals.pop_back();
  Add({1, 0, 0}, Color::Green())->mesh = New<Mesh>();
  MeshRenderer* glass = Add({2, 0, 0}, {0, 0, 1, 0.5f});
  Camera* wild = AddCamera();
  // The camera with the wild numbers draws first, so the ordinary one must still give its usual
  // picture afterwards.
  wild->order = -1;
  for (float number : {0.0f, -1e30f, 1e30f, INFINITY, NAN}) {
    glass->transform->SetPosition({number, 9, number});
    wild->orthographicSize = wild->nearPlane = wild->viewport.x = number;
    EXPECT_EQ(Show(), "R.....") << number;
  }
}

}  // namespace
}  // namespace engine
