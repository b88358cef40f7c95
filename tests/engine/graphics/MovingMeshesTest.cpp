/*
 * Checks geometry that is computed rather than just loaded: meshes bent by bones, normals smoothed
 * across faces and trails behind moving objects, and also textures of floats that go to bytes and
 * back. Most meshes are written as short OBJ texts, so that the expected points can be worked out
 * by hand. The skinning cases first build the figure and its bones, then let it enter, and only
 * then move the bones and bake.
 */
#include <gmock/gmock.h>

#include <fstream>

#include "engine/graphics/FloatTexture.h"
#include "engine/graphics/Geometry.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/renderers/SkinnedRenderer.h"
#include "engine/graphics/renderers/TrailRenderer.h"
#include "engine/scene/Client.h"
#include "tests/support/TemporaryFolder.h"

namespace engine {
namespace {

// The stream is a temporary that closes at the end of its statement, so the text is on the disk
// before it is read. The folder goes when the function returns; the mesh must not need its file
// after that.
Mesh* MeshOf(const std::string& text) {
  const TemporaryFolder folder;
  std::ofstream(folder.Path() + "/mesh.obj") << text;
  return Mesh::Read(folder.Path() + "/mesh.obj");
}

TEST(SkinnedRenderer, FindsItsBonesAndBakesTheirPose) {
  Client client;
  SceneObject* figure = SceneObject::CreateTemplate("Figure");
  SceneObject::CreateTemplate("Arm")->transform->SetParent(figure->transform);
  Transform* arm = figure->transform->Find("Arm");
  arm->SetLocalPosition({0, 1, 0});
  auto* skin = figure->Add<SkinnedRenderer>();
  // The arm's point "p 1" lies at (0, 1, 0), just where the arm itself stands, so the figure at
  // rest bakes to the mesh as written. Both groups name the same points but get vertices of their
  // own: 0 to 2 for Arm, 3 to 5 for Tail.
  skin->mesh = MeshOf(
      "v 0 1 0\nv 0 2 0\nv 0 1 1\nvn 0 1 0\n"
      "g Arm\np 1\nf 1//1 2//1 3//1\n"
      "g Tail\nf 1//1 2//1 3//1\n");
  figure->Enter();
  // No child is called Tail, so its bone is null.
  EXPECT_THAT(skin->bones, testing::ElementsAre(arm, nullptr));
  figure->transform->SetPosition({5, 0, 0});
  figure->transform->SetLocalScale({2, 2, 2});
  // Moving and scaling the whole figure changes nothing, as the baked points stay in its own
  // space.
  EXPECT_LT(skin->Bake()->vertices[1].DistanceTo({0, 2, 0}), 1e-5f);

  // Vertex 1 lies one above the joint. A quarter turn about x carries that upward metre to z, from
  // (0, 2, 0) to (0, 1, 1), while vertex 0 on the joint stays.
  arm->SetLocalEulerAngles({90, 0, 0});
  const Mesh* baked = skin->Bake();
  EXPECT_LT(baked->vertices[0].DistanceTo({0, 1, 0}), 1e-5f);
  EXPECT_LT(baked->vertices[1].DistanceTo({0, 1, 1}), 1e-5f);
  EXPECT_LT(baked->normals[1].DistanceTo({0, 0, 1}), 1e-5f);
  EXPECT_LT(baked->vertices[4].DistanceTo({0, 2, 0}), 1e-5f);  // its bone is missing
  // Baking must leave the mesh it starts from untouched.
  EXPECT_EQ(skin->mesh->vertices[1], (Vector3{0, 2, 0}));
}

TEST(SkinnedRenderer, SharesAVertexBetweenTwoBones) {
  Client client;
  SceneObject* figure = SceneObject::CreateTemplate("Figure");
  for (const char* bone : {"Arm", "Hand"}) {
    SceneObject::CreateTemplate(bone)->transform->SetParent(figure->transform);
  }
  auto* skin = figure->Add<SkinnedRenderer>();
  // A "w" line holds for the vertices after it. The second vertex belongs to Hand by a quarter and
  // to Arm for the rest: 0.75 * 4 + 0.25 * 8 = 5. The bare "w" ends this, so the third vertex
  // stays in place.
  skin->mesh = MeshOf("w Arm\nv 0 0 0\nw Arm Hand .25\nv 0 1 0\nw\nv 0 0 1\nf 1 2 3\n");
  figure->Enter();
  figure->transform->Find("Arm")->SetLocalPosition({4, 0, 0});
  figure->transform->Find("Hand")->SetLocalPosition({8, 0, 0});
  EXPECT_THAT(skin->Bake()->vertices,
              testing::ElementsAre(Vector3{4, 0, 0}, Vector3{5, 1, 0}, Vector3{0, 0, 1}));
}

TEST(Mesh, SmoothsAGroupAcrossTheBorderOfTwoColours) {
  Client client;
  // The ridge is there twice, with and without a colour, so its points can't be shared. Smoothing
  // group 1 must still join their normals by place, which makes them point straight up. A lower
  // corner belongs to one slope only and keeps its tilt.
  const Mesh* roof = MeshOf(
      "v 0 0 0 1 0 0\nv 0 0 1 1 0 0\nv 1 -2 0 1 0 0\nv 0 0 0\nv 0 0 1\nv -1 -2 0\ns 1\nf 1 2 3\nf 4 6 5\n");
  EXPECT_EQ(roof->colors[0], Color::Red());
  EXPECT_EQ(roof->colors[3], Color::White());
  EXPECT_LT(roof->normals[0].DistanceTo(Vector3::Up()), 1e-5f);
  EXPECT_LT(roof->normals[3].DistanceTo(Vector3::Up()), 1e-5f);
  EXPECT_LT(roof->normals[2].y, 0.5f);
}

TEST(Geometry, RoundsOffOnlyWhatMeetsAtASmallAngle) {
  Client client;
  const std::string roof = "v 0 0 0\nv 0 0 1\nv 1 0 0\nv -1 HEIGHT 0\nf 1 2 3\nf 1 4 2\n";
  auto make = [&](const char* height) {
    return *MeshOf(std::string(roof).replace(roof.find("HEIGHT"), 6, height))->Geometry();
  };
  // The faces meet at about 11 degrees in the flat roof, which shares its two ridge points and
  // leaves 4 vertices. At about 63 degrees in the steep one each face keeps its own three.
  const Geometry flat = make("-0.2"), steep = make("-2");
  EXPECT_EQ(flat.vertices.size(), 4);
  EXPECT_NEAR(flat.vertices[0].normal.x, 0.1f, 0.01f);
  EXPECT_EQ(steep.vertices.size(), 6);
  EXPECT_EQ(steep.vertices[0].normal, Vector3::Up());
}

TEST(TrailRenderer, KeepsTheWayOfItsLastSeconds) {
  Client client;
  auto* trail = SceneObject::Create("runner")->Add<TrailRenderer>();
  trail->duration = 0.25f;
  auto points = [&] {
    std::vector<Vector3> world;
    trail->AddPoints(world);
    return world;
  };
  for (float x = 1; x <= 10; x++) {
    trail->transform->SetPosition({x, 0, 0});
    client.Frame(0.1);
  }
  // The points are 0, 0.1 and 0.2 seconds old; the one at 7 would be 0.3 and is past the duration.
  EXPECT_THAT(points(), testing::ElementsAre(Vector3{10, 0, 0}, Vector3{9, 0, 0}, Vector3{8, 0, 0}));
  client.Run(0.3);
  EXPECT_EQ(points().size(), 1);
  // Switching off forgets the way, otherwise a line would lead from 10 to -50.
  trail->object->SetActive(false);
  trail->transform->SetPosition({-50, 0, 0});
  trail->object->SetActive(true);
  client.Frame(0.1);
  EXPECT_THAT(points(), testing::ElementsAre(Vector3{-50, 0, 0}));
}

TEST(FloatTexture, ComesBackFromItsFileAndRefusesBrokenOnes) {
  Client client;
  FloatTexture* texture = FloatTexture::Create(3, 2);
  texture->At(2, 0) = {0.5f, -2, 0.25f, 1};
  texture->At(0, 1).r = 0.3f;
  const std::string bytes = texture->EncodeExr();
  FloatTexture* read = FloatTexture::Decode(bytes);
  EXPECT_EQ(std::pair(read->width, read->height), std::pair(3, 2));
  // These four numbers are powers of two and must return exactly, whereas 0.3 may lose a little.
  EXPECT_EQ(read->At(2, 0), texture->At(2, 0));
  EXPECT_NEAR(read->At(0, 1).r, 0.3f, 1e-3f);

  std::string huge = bytes;
  // Skips the attribute's name and type with their closing zeros and the four bytes of its length,
  // then changes the third byte of the right edge. That adds 0x10 << 16 = 1048576 to the width.
  huge[huge.find("dataWindow") + sizeof "dataWindow" + sizeof "box2i" + 4 + 10] = 0x10;
  for (const std::string& broken : {std::string("rubbish"), bytes.substr(0, bytes.size() - 9), huge}) {
    EXPECT_THROW(FloatTexture::Decode(broken), std::exception);
  }
}

}  // namespace
}  // namespace engine
