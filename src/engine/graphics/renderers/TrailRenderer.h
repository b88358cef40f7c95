#pragma once

#include <vector>

#include "engine/graphics/renderers/StripRenderer.h"

namespace engine {

// The way that its object has come. It starts at the object, and is forgotten when that is switched off.
class TrailRenderer : public StripRenderer {
 public:
  float duration = 5;        // seconds of game time for which a place is kept
  float minDistance = 0.1f;  // metres between two places

  void Clear() { marks_.clear(); }
  void AddPoints(std::vector<Vector3>& world) const override;

  // Notes where the objects of all that are on have got to. Each frame does it.
  static void AdvanceAll(float seconds);

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
  void WhenDisabled() override;

 private:
  struct Mark {
    Vector3 position;
    float age;
  };

  void Advance(float seconds);

  std::vector<Mark> marks_;  // the oldest first
};

}  // namespace engine
