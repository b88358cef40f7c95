#pragma once

#include <btBulletDynamicsCommon.h>

#include <optional>
#include <vector>

#include "engine/physics/Physics.h"
#include "engine/physics/bullet/BodyProxy.h"
#include "engine/physics/bullet/BroadPhase.h"
#include "engine/physics/bullet/CapsuleOnBox.h"
#include "engine/physics/bullet/ColliderProxy.h"
#include "engine/physics/bullet/JointProxy.h"
#include "engine/physics/bullet/Pairs.h"
#include "engine/physics/bullet/WheelProxy.h"
#include "engine/scene/Scratch.h"

namespace engine {
class Contacts;
}

namespace engine::detail {

// Bullet's world and the proxies in it, which enter and leave by themselves.
class PhysicsWorld {
  // Made before the space, which uses them.
  btDefaultCollisionConfiguration configuration_;
  CapsuleOnBox::Maker capsuleOnBox_;
  btCollisionDispatcher dispatcher_;
  Pairs pairs_;
  BroadPhase broadphase_;
  btSequentialImpulseConstraintSolver solver_;

 public:
  class Space : public btDiscreteDynamicsWorld {
   public:
    using btDiscreteDynamicsWorld::btDiscreteDynamicsWorld;
    // Bodies for the solver. Each knows its place in both lists, and needn't be searched.
    void Take(btRigidBody& body);
    void Release(btRigidBody& body);

   protected:
    // Both are known by then.
    void updateAabbs() override {}
    void computeOverlappingPairs() override {}
    void saveKinematicState(btScalar) override {}  // their proxies give them their velocities
  };

  // Which colliders a question is about.
  struct Choice {
    int32_t layers;
    bool triggersToo;
    const SceneObject* except = nullptr;  // a carrier, whose own colliders don't count

    bool Takes(const ColliderProxy* collider) const;
  };

  PhysicsWorld();

  // A collider or a body is near others, for pairs and questions. Bullet's own lists, through which it goes
  // in each step, have only the bodies that the solver needs.
  void Enter(btCollisionObject& object, int32_t layers, int32_t metLayers);
  void Leave(btCollisionObject& object);
  void Move(btCollisionObject& object);  // to its new place
  void Move(btCollisionObject& object, const btVector3& low,
            const btVector3& high);  // where its box is known
  static std::pair<btVector3, btVector3> BoxRound(const btCollisionObject& object);

  void MoveBodies(float seconds, Contacts& contacts);
  void FindContacts(Contacts& contacts);
  void Smooth(float part);
  void EndSmoothing();

  std::optional<RayHit> CastRay(const Ray& ray, float length, Choice choice);
  std::vector<RayHit> CastSphere(const Ray& ray, float radius, float length, Choice choice);
  std::vector<Collider*> OverlapSphere(const Vector3& center, float radius, Choice choice);
  // Those whose boxes reach into this one, in the order of their creation.
  Scratch<ColliderProxy*> Near(const Bounds& box, Choice choice);
  // How much of its way, 0 to 1, a ball flies before it hits something that would stop this part of a body.
  float FreePart(const ColliderProxy& part, const btVector3& from, const btVector3& to, float radius);
  std::vector<Collider3D*> Scenery();

  Space space;
  std::vector<BodyProxy*> dynamicBodies;
  std::vector<BodyProxy*> kinematicBodies;
  std::vector<WheelProxy*> wheels;
  std::vector<JointProxy*> joints;
  uint32_t sceneryVersion = 0, sceneryMoves = 0;
  std::vector<BodyProxy*> smoothed;  // that are shown between their last two steps

 private:
  float Reach(const Vector3& origin, float length);
  int CountParts(float seconds) const;
  void Solve(float seconds, Contacts& contacts);
  void FindNeighbours();
  void ShareFreeParts();
  void TellSolids(Contacts& contacts, bool onlyNew);

  std::vector<BodyProxy*> moved_;  // in the current step
};

}  // namespace engine::detail
