#pragma once

#include <cstdint>
#include <limits>
#include <memory>
#include <optional>
#include <vector>

#include "engine/content/Layers.h"
#include "engine/maths/Ray.h"
#include "engine/objects/Ref.h"
#include "engine/physics/Collider.h"

namespace engine {

class Body;
class Collider3D;

// Where a ray, or a sphere that flies along one, meets a collider.
struct RayHit {
  Vector3 point;
  Vector3 normal;      // of the surface there
  float distance = 0;  // along the ray
  Ref<Collider> collider;
};

// The colliders and bodies of a client in three dimensions. What is asked knows every position written so
// far.
class Physics : public ColliderSpace {
 public:
  Physics();
  ~Physics();
  Physics(const Physics&) = delete;

  static constexpr float endless = std::numeric_limits<float>::infinity();
  static constexpr float gravity = 9.81f;  // metres a second, each second

  // The nearest hit on one of these layers. A ray that begins inside a collider doesn't hit that one.
  static std::optional<RayHit> CastRay(const Ray& ray, float length = endless,
                                       int32_t layers = Layers::Usual(), bool triggersToo = true);
  // All that a sphere meets on its way, the nearest first. What it touches from the start has distance 0.
  static std::vector<RayHit> CastSphere(const Ray& ray, float radius, float length = endless,
                                        int32_t layers = Layers::Usual(), bool triggersToo = true);

  // Moves the bodies and finds out what touches. Each physics step does it.
  void Step(float seconds);

  // Colliders and bodies are in it while they are on.
  void Add(Collider3D* collider);
  void Remove(Collider3D* collider);
  void Add(Body* body);
  void Remove(Body* body);

 private:
  struct World;

  // Takes over what has changed in the scene.
  void Update();

  std::unique_ptr<World> world_;
};

}  // namespace engine
