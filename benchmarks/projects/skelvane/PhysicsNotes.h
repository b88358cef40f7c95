#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/maths/Quaternion.h"
#include "engine/maths/Vector3.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

// All that a client's game asks of physics and navigation in a frame, and all that it changes there.
struct PhysicsFrame {
  // A thing with a collider, a body or an obstacle on it or below it.
  struct Thing {
    int32_t parent;
    engine::Vector3 position;
    engine::Quaternion rotation;
    engine::Vector3 scale;
    int32_t layer;
    bool isActive, isColliding, isKinematic, isCarving;

    bool operator==(const Thing&) const = default;
  };
  struct Change {
    int32_t id;
    std::string name;
    Thing thing;
  };

  std::vector<std::function<void()>> requests;  // rays, spheres, paths and pushes
  std::vector<Change> changes;                  // since the end of the frame before
};

// Notes it, from the first call of TakeFrame on. Each client has one: client.Of<PhysicsNotes>().
class PhysicsNotes {
 public:
  PhysicsFrame TakeFrame();
  template <class Request>
  void Add(const Request& request) {
    if (isOpen_) frame_.requests.push_back(request);
  }

 private:
  struct Known {
    PhysicsFrame::Thing thing;
    int64_t seen = 0;  // at which look
  };

  // Answers whether the physics has to do with this one.
  bool Look(const engine::Transform* place);

  bool isOpen_ = false;
  int64_t looks_ = 0;
  PhysicsFrame frame_;
  std::unordered_map<int32_t, Known> things_;  // by their ids
};

// Does it again in a client that was in the same state and has nothing but its physics left.
class PhysicsTwin {
 public:
  // Destroys all components but colliders, bodies and what paths lead round.
  void Strip();
  // With a frame of the client between the requests and the changes: most requests come before its physics
  // steps, and most changes after them.
  void Repeat(const PhysicsFrame& frame, double seconds);
  engine::SceneObject* Find(int32_t id) const;

 private:
  engine::SceneObject* Make(const PhysicsFrame::Change& change);

  std::unordered_map<int32_t, engine::SceneObject*> things_;  // by the ids of the originals
};

}  // namespace Morvik
