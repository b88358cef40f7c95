#include <btBulletCollisionCommon.h>

#include <deque>
#include <random>
#include <vector>

#include "Compare.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/SphereCollider.h"
#include "engine/scene/Client.h"

namespace engine {
namespace {

btVector3 ToBullet(const Vector3& v) { return {v.x, v.y, v.z}; }

// Bullet alone, with objects of one shape.
struct BareWorld {
  btDefaultCollisionConfiguration configuration;
  btCollisionDispatcher dispatcher{&configuration};
  btDbvtBroadphase broadphase;
  std::deque<btCollisionObject> objects;
  btCollisionWorld world{&dispatcher, &broadphase, &configuration};

  void Add(btCollisionShape* shape, const Vector3& position) {
    btCollisionObject& object = objects.emplace_back();
    object.setCollisionShape(shape);
    object.setCollisionFlags(btCollisionObject::CF_NO_CONTACT_RESPONSE);
    object.getWorldTransform().setOrigin(ToBullet(position));
    world.addCollisionObject(&object);
  }
};

// Ten crowds of 250 members and 330 bystanders, each with a trigger and moved by code.
struct Crowds {
  Client client;
  std::vector<Transform*> units;

  Crowds() {
    for (int i = 0; i < 2830; i++) {
      SceneObject* unit = SceneObject::Create("unit");
      unit->Add<Body>()->SetKinematic(true);
      unit->Add<SphereCollider>()->SetTrigger(true);
      units.push_back(unit->transform);
    }
    Move(0);
    client.Frame(0.02);
  }
  // Each crowd walks as a square of members that just touch.
  static Vector3 Place(size_t unit, float time) {
    const size_t crowd = unit / 250, place = unit % 250;
    return {static_cast<float>(crowd * 20) + static_cast<float>(place % 16) * 0.95f + time, 0,
            static_cast<float>(crowd % 3 * 20) + static_cast<float>(place / 16) * 0.95f -
                time * static_cast<float>(crowd)};
  }
  void Move(float time) {
    for (size_t i = 0; i < units.size(); i++) units[i]->SetPosition(Place(i, time));
  }
};

void StepOfMovingTriggers(benchmark::State& state) {
  Crowds crowds;
  btSphereShape sphere(0.5f);
  BareWorld bare;
  bare.broadphase.m_deferedcollide = true;
  for (size_t i = 0; i < crowds.units.size(); i++) bare.Add(&sphere, Crowds::Place(i, 0));
  float time = 0, bareTime = 0;
  constexpr int steps = 10;
  const auto ours = [&] {
    for (int step = 0; step < steps; step++) {
      crowds.Move(time += 0.02f);
      crowds.client.Frame(0.02);
    }
  };
  Compare(state, steps, ours, [&] {
    for (int step = 0; step < steps; step++) {
      bareTime += 0.02f;
      for (size_t i = 0; i < bare.objects.size(); i++) {
        bare.objects[i].getWorldTransform().setOrigin(ToBullet(Crowds::Place(i, bareTime)));
      }
      bare.world.performDiscreteCollisionDetection();
    }
  });
}
COMPARISON(StepOfMovingTriggers);

// Between random points in a wood of 900 posts.
void LineTests(benchmark::State& state) {
  Client client;
  btBoxShape box({0.5f, 0.5f, 0.5f});
  BareWorld bare;
  for (int i = 0; i < 900; i++) {
    const Vector3 position{static_cast<float>(i % 30 * 4), 0, static_cast<float>(i / 30 * 4)};
    SceneObject::Create("post")->Add<BoxCollider>()->transform->SetPosition(position);
    bare.Add(&box, position);
  }
  client.Run(0.1);
  for (int step = 0; step < 5; step++) bare.world.performDiscreteCollisionDetection();
  std::mt19937 random(1);
  std::uniform_real_distribution<float> along(0, 120);
  std::vector<Vector3> points(1001);
  for (Vector3& point : points) point = {along(random), 0.2f, along(random)};
  const auto ours = [&] {
    for (size_t i = 0; i < 1000; i++) benchmark::DoNotOptimize(Physics::CastLine(points[i], points[i + 1]));
  };
  Compare(state, 1000, ours, [&] {
    for (size_t i = 0; i < 1000; i++) {
      btCollisionWorld::ClosestRayResultCallback hit(ToBullet(points[i]), ToBullet(points[i + 1]));
      bare.world.rayTest(hit.m_rayFromWorld, hit.m_rayToWorld, hit);
      benchmark::DoNotOptimize(hit.m_closestHitFraction);
    }
  });
}
COMPARISON(LineTests);

// A frame with 2,000 crates on the floor, of which this many are kept awake.
void RestingBodies(benchmark::State& state) {
  Client client;
  auto* floor = SceneObject::Create("floor")->Add<BoxCollider>();
  floor->SetSize({400, 1, 400});
  std::vector<Body*> crates;
  for (int i = 0; i < 2000; i++) {
    SceneObject* crate = SceneObject::Create("crate");
    crate->transform->SetPosition({static_cast<float>(i % 50 * 2), 1, static_cast<float>(i / 50 * 2)});
    crate->Add<BoxCollider>();
    crates.push_back(crate->Add<Body>());
  }
  client.Run(2);
  for (auto _ : state) {
    for (int i = 0; i < state.range(); i++) crates[i]->Wake();
    client.Frame(0.02);
  }
}
BENCHMARK(RestingBodies)->Name("Physics/Resting")->Arg(0)->Arg(1)->Arg(2000)->Unit(benchmark::kMicrosecond);

// Each time one of them has moved before.
void Rays(benchmark::State& state) {
  Crowds crowds;
  size_t unit = 0;
  for (auto _ : state) {
    crowds.units[unit++ % crowds.units.size()]->Move({0.01f, 0, 0});
    benchmark::DoNotOptimize(Physics::CastRay({{-10, 0.2f, -10}, {1, 0, 0.5f}}, 100));
  }
}
BENCHMARK(Rays)->Name("Physics/Ray");

}  // namespace
}  // namespace engine
