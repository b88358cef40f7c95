#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <unordered_map>
#include <utility>
#include <variant>
#include <vector>

#include "engine/maths/Quaternion.h"
#include "engine/maths/Vector3.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider3D.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

// All that a client's game asks of physics and navigation in a frame, and all that it changes there.
struct PhysicsFrame {
  // A ray, or a ball with a radius.
  struct Cast {
    engine::Vector3 from, to;
    float radius;
    int32_t layers;
    bool triggersToo;
  };
  struct Way {
    engine::Vector3 from, to;
    int32_t areas;
    bool isStraight;
  };
  struct Push {
    int32_t id;
    engine::Vector3 push;
    engine::PushMode mode;
  };
  using Request = std::variant<Cast, Way, Push>;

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

  // A collider that is on, as it stands in the world.
  struct Solid {
    engine::Shape shape;
    int32_t layer;
    int32_t carrier;  // the object with its body; 0: it stands fast
    bool isTrigger;

    explicit Solid(const engine::Collider3D* collider);
    bool operator==(const Solid&) const = default;
  };

  std::vector<Request> requests;
  // Since the end of the frame before. What has gone is no solid any more.
  std::vector<Change> changes;
  std::vector<std::pair<int32_t, std::optional<Solid>>> solids;  // by the ids of their objects
};

// Notes it, from the first call of TakeFrame on. Each client has one: client.Of<PhysicsNotes>().
class PhysicsNotes {
 public:
  PhysicsFrame TakeFrame();
  void Add(const PhysicsFrame::Request& request) {
    if (isOpen_) frame_.requests.push_back(request);
  }

 private:
  struct Known {
    PhysicsFrame::Thing thing;
    std::optional<PhysicsFrame::Solid> solid;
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
  void Repeat(const PhysicsFrame& frame);
  engine::SceneObject* Find(int32_t id) const;

 private:
  void Ask(const PhysicsFrame::Cast& cast);
  void Ask(const PhysicsFrame::Way& way);
  void Ask(const PhysicsFrame::Push& push);
  engine::SceneObject* Make(const PhysicsFrame::Change& change);

  std::unordered_map<int32_t, engine::SceneObject*> things_;  // by the ids of the originals
};

}  // namespace Morvik
