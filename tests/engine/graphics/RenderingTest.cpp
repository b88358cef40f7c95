/*
 * Tests rendering without a window, from materials and camera mapping over particles and OBJ files
 * to the finished pixels. The particle cases step the client by hand and then ask for the
 * particles. A system nobody asks has to catch up when it is asked at last, and several cases
 * compare it with one that was asked in each frame. The final case draws small pictures and looks
 * only at their middle pixel.
 */
#include <gmock/gmock.h>

#include <fstream>

#include "engine/content/Fields.h"
#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/drawing/Drawing.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Light.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/renderers/MeshRenderer.h"
#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/maths/Maths.h"
#include "engine/physics/Body.h"
#include "engine/scene/Client.h"

namespace engine {
namespace {

TEST(Renderer, MakesItsOwnMaterialOnce) {
  Client client;
  auto* material = New<Material>();
  material->SetColor(Color::Red());
  auto* a = SceneObject::Create("a")->Add<MeshRenderer>();
  auto* b = SceneObject::Create("b")->Add<MeshRenderer>();
  // Without a shared material there is nothing to copy.
  EXPECT_FALSE(a->OwnMaterial());
  a->SetSharedMaterial(material);
  b->SetSharedMaterial(material);
  // The copy takes the place of the shared material in this renderer only. Asking again must
  // return the same one, or changes made to it would be lost, and the other renderer stays red.
  Material* own = a->OwnMaterial();
  own->SetColor(own->Color().WithAlpha(0.5f));
  EXPECT_EQ(a->OwnMaterial(), own);
  EXPECT_EQ(a->SharedMaterial(), own);
  EXPECT_EQ(b->SharedMaterial()->Color(), Color::Red());
  // Given back, it needs no new copy.
  a->SetSharedMaterial(material);
  a->SetSharedMaterial(own);
  EXPECT_EQ(a->OwnMaterial(), own);
  EXPECT_FALSE(own->Has("_Freq"));
  own->SetVector("_Freq", {1, 2, 3, 4});
  EXPECT_TRUE(own->Has("_Freq"));
}

TEST(Camera, MapsBetweenWorldAndScreen) {
  Client client;
  client.Of<Screen>().width = 400;
  client.Of<Screen>().height = 200;
  auto* camera = SceneObject::Create("camera")->Add<Camera>();
  camera->transform->SetPosition({0, 0, -10});
  camera->fieldOfView = 90;
  // The camera looks at the origin, which therefore lies in the middle of 400 x 200. The third
  // number is the distance in front of the camera; behind it, as below, it is negative.
  Vector3 place = camera->WorldToScreen({0, 0, 0});
  EXPECT_TRUE(Maths::Approximately(place, {200, 100, 10}));
  // 90 degrees show 10 metres up from a distance of 10.
  EXPECT_NEAR(camera->WorldToViewport({0, 10, 0}).y, 1, 1e-5f);
  EXPECT_LT(camera->WorldToViewport({0, 0, -11}).z, 0);

  camera->transform->SetEulerAngles({20, 130, 0});
  // The camera fills the right half of the screen, from x = 200 to 400, so a mapping that ignored
  // the viewport would miss the pixel (250, 60).
  camera->viewport = {0.5f, 0, 0.5f, 1};
  for (bool orthographic : {false, true}) {
    camera->orthographic = orthographic;
    Vector3 point = camera->ScreenToWorld({250, 60, 7});
    EXPECT_LT(camera->WorldToScreen(point).DistanceTo({250, 60, 7}), 0.01f);
    // The ray through a pixel must run through the point found for the same pixel, whichever way
    // the camera projects.
    Ray ray = camera->ScreenToRay({250, 60});
    EXPECT_LT((point - ray.origin).Normalized().DistanceTo(ray.direction), 1e-4f);
  }
}

TEST(ParticleSystem, LivesWithoutAScreen) {
  Client client;
  auto* object = SceneObject::Create("effect");
  auto* particles = object->Add<ParticleSystem>();
  particles->Stop();
  particles->Clear();
  EXPECT_FALSE(particles->IsPlaying());

  // At 10 a second and with half a second to live, about 5 particles exist at once. The last is
  // born near the end of the first second and dies at about 1.5, and until then the system counts
  // as playing.
  particles->looping = false;
  particles->duration = 1;
  particles->startLifetime = 0.5f;
  particles->rate = 10;
  particles->startColor = Color::Blue();
  particles->Play();
  size_t most = 0;
  float played = 0;
  // The limit of 3 seconds makes a system that never ends fail the test instead of hanging it.
  for (; particles->IsPlaying() && played < 3; played += 0.02f) {
    client.Frame(0.02);
    most = std::max(most, particles->Particles().size());
  }
  EXPECT_NEAR(played, 1.5f, 0.1f);
  EXPECT_NEAR(static_cast<double>(most), 5, 1);

  particles->Play();
  client.Run(0.2);
  ASSERT_FALSE(particles->Particles().empty());
  EXPECT_EQ(particles->Particles()[0].color, Color::Blue());
  // Switching the object off takes effect at once, without another frame.
  object->SetActive(false);
  EXPECT_FALSE(particles->IsPlaying());
  EXPECT_TRUE(particles->Particles().empty());
}

TEST(ParticleSystem, FliesTheSameWayWhetherOrNotSomebodyWatches) {
  Client client;
  ParticleSystem* systems[2];
  // A reference to the pointer, so that the array itself is filled.
  for (ParticleSystem*& each : systems) {
    each = SceneObject::Create("spark")->Add<ParticleSystem>();
    // An empty text from FromJson means that there was no error. A single particle without spread
    // leaves chance no part, while gravity and drag make the result depend on how time is cut into
    // steps.
    ASSERT_EQ(Fields::FromJson(each, R"({"rate": 0, "burst": 1, "startSpeed": 3, "spread": 0, "radius": 0,
                                         "startLifetime": 9, "gravity": 1, "drag": 2})"),
              "");
  }
  for (int32_t frame = 0; frame < 45; frame++) {
    client.Frame(0.02);
    // The result is dropped on purpose; asking is the only thing that sets the two systems apart.
    systems[0]->Particles();
  }
  const ParticleSystem::Particle &watched = systems[0]->Particles().at(0),
                                 &other = systems[1]->Particles().at(0);
  EXPECT_LT(watched.position.y, -0.5f);
  EXPECT_LT(watched.position.DistanceTo(other.position), 1e-3f);
  EXPECT_LT(watched.velocity.DistanceTo(other.velocity), 1e-3f);
}

TEST(ParticleSystem, LeavesSheltersFree) {
  Client client;
  auto* snow = SceneObject::Create("snow")->Add<ParticleSystem>();
  ASSERT_EQ(Fields::FromJson(snow, R"({"rate": 500, "box": [20, 0, 20], "startLifetime": 1, "spread": 180,
                                       "shelters": [[-4, 2, 6, 5]]})"),
            "");
  client.Run(1);
  // Without enough flakes the loop below would prove nothing.
  EXPECT_GT(snow->Particles().size(), 300);
  for (const ParticleSystem::Particle& flake : snow->Particles()) {
    // Where the flake will be when its life ends, if it flies straight on. The shelter [-4, 2, 6,
    // 5] is a corner and a size: x from -4 to 2 and z from 2 to 7.
    const Vector3 end = flake.position + flake.velocity * (flake.lifetime - flake.age);
    EXPECT_FALSE(end.x > -4 && end.x < 2 && end.z > 2 && end.z < 7) << end.x << ", " << end.z;
  }
}

TEST(ParticleSystem, LooksAsIfItHadAlwaysBeenWatched) {
  Client client;
  const auto add = [](const char* fields) {
    auto* particles = SceneObject::Create("fire")->Add<ParticleSystem>();
    EXPECT_EQ(Fields::FromJson(particles, fields), "");
    return particles;
  };
  const char* fire = R"({"rate": 20, "startLifetime": 2, "startSpeed": 1, "spread": 0})";
  const char* puff = R"({"rate": 0, "burst": 9, "startLifetime": 2, "duration": 1, "looping": false})";
  const char* beat = R"({"rate": 0, "burst": 9, "startLifetime": 1, "duration": 4})";
  // Four lives: a steady fire that is asked in each frame, the same fire left alone, a single
  // burst that is soon over, and a burst that comes every 4 seconds and lives for one.
  ParticleSystem *watched = add(fire), *unseen = add(fire), *over = add(puff), *between = add(beat);
  // 3100 frames of 0.02 seconds make 62 seconds. The last burst of the beat came at 60 and its
  // particles were gone at 61.
  for (int32_t frame = 0; frame < 3100; frame++) {
    client.Frame(0.02);
    watched->Particles();
  }
  const std::vector<ParticleSystem::Particle>&flames = unseen->Particles(), &others = watched->Particles();
  ASSERT_NEAR(static_cast<double>(flames.size()), static_cast<double>(others.size()), 2);
  // Neighbours in the fire are born 0.05 seconds apart and rise at speed 1, so the tolerance
  // allows the two lists to be shifted by two particles.
  for (size_t i = 0; i < std::min(flames.size(), others.size()); i++)
    EXPECT_NEAR(flames[i].position.z, others[i].position.z, 0.15) << i;
  EXPECT_FALSE(over->IsPlaying());
  EXPECT_TRUE(between->Particles().empty());  // two seconds after a burst
  // Leads to 64.5 seconds, half a second after the burst at 64.
  client.Run(2.5);
  EXPECT_EQ(between->Particles().size(), 9);
}

TEST(ParticleSystem, PausesBetweenTwoRoundsWhileNobodyTouchesTheGame) {
  Client client;
  auto* fountain = SceneObject::Create("fountain")->Add<ParticleSystem>();
  ASSERT_EQ(Fields::FromJson(fountain, R"({"rate": 20, "startLifetime": 0.5, "duration": 2, "pause": 6})"),
            "");
  // Takes 80 samples over 8 seconds. That is a full round of 2 seconds of play and 6 of pause, so
  // the count doesn't depend on where in the round it starts.
  const auto countIn8Seconds = [&] {
    int32_t count = 0;
    for (int32_t i = 0; i < 80; i++) {
      client.Run(0.1);
      if (!fountain->Particles().empty()) count++;
    }
    return count;
  };
  // The pause doesn't begin right away: the first 8 seconds pass without a gap, although no input
  // has come.
  EXPECT_EQ(countIn8Seconds(), 80);
  client.Run(8);
  // Out of 8 seconds, 2 of play and the last particle's 0.5 leave 2.5 with something to see, or 25
  // samples.
  EXPECT_NEAR(countIn8Seconds(), 25, 3);  // until the last particles of a round are gone
  // One turn of the wheel is enough to end the pauses.
  client.Of<Input>().TurnWheel({0, 1});
  client.Run(0.1);
  EXPECT_EQ(countIn8Seconds(), 80);
}

TEST(ParticleSystem, LeavesATrailBehindWhatMoves) {
  Client client;
  auto* particles = SceneObject::Create("smoke")->Add<ParticleSystem>();
  ASSERT_EQ(Fields::FromJson(particles, R"({"rate": 10, "startSpeed": 0, "startLifetime": 9})"), "");
  for (int32_t frame = 0; frame < 100; frame++) {
    // 0.02 in each 0.02 seconds is one metre a second. With 10 births a second the particles lie
    // 0.1 apart, and the 2 seconds leave 20 of them. The tolerance is one frame's way, since a
    // birth may fall a frame early or late.
    particles->transform->Move({0.02f, 0, 0});
    client.Frame(0.02);
  }
  const std::vector<ParticleSystem::Particle>& trail = particles->Particles();
  EXPECT_NEAR(static_cast<double>(trail.size()), 20, 1);
  for (size_t i = 1; i < trail.size(); i++)
    EXPECT_NEAR(trail[i].position.x - trail[i - 1].position.x, 0.1f, 0.021f);
}

TEST(ParticleSystem, TwoOfAKindScatterDifferently) {
  Client client;
  auto* first = SceneObject::Create("first")->Add<ParticleSystem>();
  auto* second = SceneObject::Create("second")->Add<ParticleSystem>();
  client.Run(0.2);
  // Both have the same settings and the same age, so nothing but chance can tell them apart.
  EXPECT_NE(first->Particles().at(0).velocity, second->Particles().at(0).velocity);
}

TEST(ParticleSystem, DrawsFromItsRangesButNotFromTheGamesRandomSource) {
  Client client;
  auto* particles = SceneObject::Create("effect")->Add<ParticleSystem>();
  ASSERT_EQ(Fields::FromJson(particles, R"({"rate": 0, "burst": 200, "startSize": [1, 3], "startSpeed": 2,
                                            "spread": [80, 90], "colorChoices": ["#ff0000", "#0000ff"]})"),
            "");
  // A copy of the game's random source. If the particles drew from the original, the two would
  // give different numbers after the frame.
  Random twin = client.random;
  client.Frame(0.01);
  EXPECT_EQ(client.random.Float(0, 1), twin.Float(0, 1));

  const auto [small, large] =
      std::ranges::minmax(particles->Particles(), {}, &ParticleSystem::Particle::size);
  // Among 200 sizes drawn from 1 to 3 the smallest should come within 0.1 of the lower end and the
  // largest within 0.1 of the upper.
  EXPECT_NEAR(small.size, 1.05, 0.05);
  EXPECT_NEAR(large.size, 2.95, 0.05);
  int32_t reds = 0;
  for (const ParticleSystem::Particle& particle : particles->Particles()) {
    EXPECT_NEAR(particle.velocity.Length(), 2, 1e-4);
    // The nearest a particle may fly to the axis is 80 degrees, and 2 * cos(80°) is about 0.347.
    EXPECT_LT(particle.velocity.z, 0.35f);
    reds += particle.color == Color::Red();
  }
  // Two colours share 200 particles by chance, so the count is only near 100.
  EXPECT_NEAR(reds, 100, 25);
}

TEST(ParticleSystem, ChangesSizeAndColourOverALife) {
  Client client;
  auto* particles = SceneObject::Create("effect")->Add<ParticleSystem>();
  ASSERT_EQ(Fields::FromJson(particles, R"({"rate": 1, "startLifetime": 4, "startSize": 2, "prewarm": true,
      "fades": false, "sizeOverLife": [[0, 0], [1, 2]], "colorOverLife": ["#ff0000", "#00ff00", "#0000ff"]})"),
            "");
  client.Frame(0.01);
  ASSERT_GE(particles->Particles().size(), 3);  // as if it had been playing all along
  // A copy, so that its age can be set freely.
  ParticleSystem::Particle particle = particles->Particles()[0];
  particle.age = 3;
  // At age 3 of 4 the curve from 0 to 2 stands at 1.5, times the start size of 2. The three
  // colours lie at 0, 0.5 and 1, so 0.75 is halfway from green to blue.
  EXPECT_FLOAT_EQ(particles->SizeOf(particle), 3);
  EXPECT_EQ(particles->ColorOf(particle), (Color{0, 0.5f, 0.5f, 1}));
  particle.age = 4;
  EXPECT_EQ(particles->ColorOf(particle), Color::Blue());
}

TEST(Mesh, ReadsObjFiles) {
  Client client;
  std::string file = testing::TempDir() + "mesh_test.obj";
  // Mixes tabs and spaces, and names the last corner as -1, which counts back from the newest
  // point.
  std::ofstream(file) << "v\t1 0 0\nv 0 1 0\nv 0 0 1\nv 0 0 0\nvt 0.5 \t1\nf 1/1\t2/1 3/1 -1/1\n";
  Mesh* mesh = Mesh::Read(file);
  EXPECT_EQ(mesh->vertices.size(), 4);
  // Reading mirrors x. That would turn the faces inside out, so the corners of each triangle are
  // put in the opposite order as well: the square becomes 0 2 1 and 0 3 2.
  EXPECT_EQ(mesh->vertices[0], (Vector3{-1, 0, 0}));
  EXPECT_EQ(mesh->uv[3], (Vector2{0.5f, 1}));
  EXPECT_THAT(mesh->triangles, testing::ElementsAre(0, 2, 1, 0, 3, 2));
  std::ofstream(file) << "v 1 0 0\n\nf 1 2 3\n";
  try {
    Mesh::Read(file);
    ADD_FAILURE();
  } catch (const std::exception& error) {
    EXPECT_STREQ(error.what(), "Line 3 names a missing point");
  }
}

TEST(Drawing, ShowsTheNearestThingFromOutside) {
  Client client;
  // An odd size gives the picture a pixel in its exact middle.
  client.Of<Screen>().width = client.Of<Screen>().height = 9;
  SceneObject::Create("camera")->Add<Camera>()->transform->SetPosition({0, 0, -3});
  auto add = [&](const char* shape, const Vector3& place, const Color& color) {
    auto* renderer = SceneObject::Create(shape)->Add<MeshRenderer>();
    renderer->mesh = Mesh::Read("content/common/Meshes/" + std::string(shape) + ".obj");
    renderer->transform->SetPosition(place);
    auto* material = New<Material>();
    material->SetColor(color);
    renderer->SetSharedMaterial(material);
    return renderer;
  };
  auto middle = [&] {
    // Row 4 and column 4 of 9, with four bytes a pixel. The answer is the letter of the strongest
    // of the first three bytes.
    const uint8_t* pixel = &client.Of<Drawing>().Draw().pixels[4 * (9 * 4 + 4)];
    return std::string(1, "RGB"[std::max_element(pixel, pixel + 3) - pixel]);
  };
  EXPECT_EQ(middle(), "B");  // the background
  auto* box = add("box", {0, 0, 0}, Color::Red());
  add("sphere", {0, 0, 1}, Color::Green());
  EXPECT_EQ(middle(), "R");
  // At an alpha of 0.2 the red only tints the green sphere behind it.
  box->SharedMaterial()->SetColor({1, 0, 0, 0.2f});
  EXPECT_EQ(middle(), "G");
  // A box around the camera is seen from inside, that is, not at all.
  box->SharedMaterial()->SetColor(Color::Red());
  box->transform->SetPosition({0, 0, -3});
  EXPECT_EQ(middle(), "G");
  box->transform->SetPosition({0, 0, 0});
  box->SetEnabled(false);
  EXPECT_EQ(middle(), "G");

  // A smoothed body is drawn on its way, not where the step has left it.
  box->SetEnabled(true);
  // The body flies from -2 to 2 in one physics step, that is 4 metres at 200 a second, or 0.02
  // seconds. The frame of 0.03 leaves 0.01 over, half a step, so the box is drawn at 0 and covers
  // the middle.
  box->transform->SetPosition({-2, 0, 0});
  auto* body = box->object->Add<Body>();
  body->smoothing = true;
  body->useGravity = false;
  body->SetVelocity({200, 0, 0});
  client.Frame(0.03);
  EXPECT_EQ(middle(), "R");
  EXPECT_NEAR(box->transform->Position().x, 2, 1e-4f);
  // The time left over grows to 0.019, just short of another step. The box is now drawn near 1.8
  // and lets the sphere show.
  client.Frame(0.009);
  EXPECT_EQ(middle(), "G");
}

}  // namespace
}  // namespace engine
