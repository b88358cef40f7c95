#pragma once

#include <btBulletCollisionCommon.h>

#include <cstdint>
#include <memory>
#include <unordered_map>

#include "benchmarks/projects/skelvane/PhysicsNotes.h"

namespace Morvik {

// Does in Bullet and Detour alone what another client's game has asked of physics and navigation. Each client
// has one, whose own game stands still: client.Of<BareTwin>(). It only finds what touches and what is hit: no
// body is pushed, and no path leads round the things that have moved.
class BareTwin {
 public:
  BareTwin();
  ~BareTwin();

  void Repeat(const PhysicsFrame& frame);

 private:
  struct Part {
    explicit Part(const PhysicsFrame::Solid& solid);
    // Whether the two differ only in their place.
    bool IsLike(const PhysicsFrame::Solid& other) const;

    const PhysicsFrame::Solid solid;
    const std::unique_ptr<btConvexShape> shape;
    btCollisionObject object;
  };
  // Leaves out pairs that both stand fast, or that belong to one body.
  struct Filter : btOverlapFilterCallback {
    bool needBroadphaseCollision(btBroadphaseProxy* a, btBroadphaseProxy* b) const override;
  };

  void Put(int32_t id, const PhysicsFrame::Solid& solid);
  void Remove(int32_t id);
  void Cast(const PhysicsFrame::Cast& cast) const;

  Filter filter_;
  btDefaultCollisionConfiguration configuration_;
  btCollisionDispatcher dispatcher_{&configuration_};
  btDbvtBroadphase broadphase_;
  btCollisionWorld world_{&dispatcher_, &broadphase_, &configuration_};
  std::unordered_map<int32_t, Part> parts_;  // by the ids of their objects
};

}  // namespace Morvik
