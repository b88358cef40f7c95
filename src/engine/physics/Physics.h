#pragma once

#include <cstdint>
#include <limits>
#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "engine/content/Layers.h"
#include "engine/maths/Ray.h"
#include "engine/objects/Ref.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Smoothing.h"

namespace engine {

class BallJoint;
class Body;
class Collider3D;
class Wheel;

namespace detail {
class PhysicsWorld;
}

// Where a ray, or a sphere that flies along one, meets a collider.
struct RayHit {
  Vector3 point;
  Vector3 normal;      // of the surface there
  float distance = 0;  // along the ray
  Ref<Collider> collider;
};

// The colliders and bodies of a client in three dimensions. What is asked knows every position written so
// far, and nothing of what is destroyed.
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
  // The same between two points.
  static std::optional<RayHit> CastLine(const Vector3& from, const Vector3& to,
                                        int32_t layers = Layers::Usual(), bool triggersToo = true);
  // All that a sphere meets on its way, the nearest first. What it touches from the start has distance 0.
  static std::vector<RayHit> CastSphere(const Ray& ray, float radius, float length = endless,
                                        int32_t layers = Layers::Usual(), bool triggersToo = true);

  // Whether any collider reaches into a sphere.
  static bool CheckSphere(const Vector3& center, float radius, int32_t layers = Layers::Usual(),
                          bool triggersToo = true);
  // All that do, in the order of their creation.
  static std::vector<Collider*> OverlapSphere(const Vector3& center, float radius,
                                              int32_t layers = Layers::Usual(), bool triggersToo = true);
  // The first of those, as many as the buffer holds; the rest of it stays as it is. Answers their number.
  static int32_t OverlapSphere(const Vector3& center, float radius, std::span<Ref<Collider>> buffer,
                               int32_t layers = Layers::Usual(), bool triggersToo = true);

  // What is solid and stands fast, in the order of its creation. One number differs when others belong to it
  // or have another form, and one when any of them was moved.
  std::vector<Collider3D*> Scenery();
  uint32_t SceneryVersion();
  uint32_t SceneryMoves();

  // For the frame, after the callbacks of each step.
  void Step(float seconds);
  // How much of the last step the next picture shows, 0 to 1. More steps a second than pictures make it 1.
  float PartOfStep();
  // Called before code moves or turns an object without a body as a part of a step, once in each: pictures
  // then show that one like a smoothed body.
  void SmoothMove(Transform* object);
  // Where an object that was moved so, or anything below it, will be in the next picture.
  Smoothing::Pose DrawnPose(const Transform* object);
  // For drawing: between these two calls the objects of smoothed bodies stand on their way.
  void Smooth();
  void EndSmoothing();

 private:
  friend class BallJoint;
  friend class Body;
  friend class CharacterController;
  friend class Collider3D;
  friend class Wheel;

  // Each is in it while it is on.
  void Add(Collider3D* collider);
  void Remove(Collider3D* collider);
  void Add(Body* body);
  void Remove(Body* body);
  void Add(Wheel* wheel);
  void Remove(Wheel* wheel);
  void Add(BallJoint* joint);
  void Remove(BallJoint* joint);
  void ShowBetweenSteps(float part);
  // Puts a body together from the colliders that it has by now.
  void Complete(const Body* body);
  // With all that has changed in the scene.
  detail::PhysicsWorld& World();

  struct Moved {
    Ref<Transform> object;
    Smoothing smoothing;
  };

  std::unique_ptr<detail::PhysicsWorld> world_;  // made when it is first needed
  std::vector<Moved> moving_, moved_;            // by code, in this step and in the last one
  double stepped_ = 0;                           // game time
};

}  // namespace engine
