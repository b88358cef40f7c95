#pragma once

#include <span>
#include <vector>

#include "engine/drawing/DrawList.h"

namespace engine {

class Light;
class Viewpoint;

// The point and spot lights whose light a viewer may see, and which of them reach a thing.
class Lamps {
 public:
  // A box along the axes of the world.
  struct Box {
    Vector3 center;
    Vector3 half;  // of its size
  };
  // A lamp that reaches a box.
  struct Reach {
    uint16_t place;  // in the draw list
    float strength;  // of its light at the nearest point of the box
  };

  // Adds those on these layers to the list, the nearest first.
  void Gather(DrawList& list, const Viewpoint& viewpoint, int32_t layers);
  void Clear();
  const std::vector<const Light*>& All() const { return lights_; }

  // All that reach the box, the nearest to the viewer first. Good until the next call.
  std::span<Reach> Reaching(const Box& box);
  // The first of these, as many as a step takes.
  static DrawList::LampSet First(std::span<const Reach> lamps);
  // The same for the strongest. It changes their order.
  static DrawList::LampSet Strongest(std::span<Reach> lamps);
  // The part of the screen in which the lamps of a set may light a box.
  static Rect AreaLit(const DrawList& list, const Viewpoint& viewpoint, const DrawList::LampSet& set,
                      const Box& box);

 private:
  // What a lamp lights lies in its sphere.
  struct Sphere {
    Vector3 center;
    float radius;
    float depth;  // along the direction in which the viewer looks
  };

  std::vector<const Light*> lights_;
  std::vector<Sphere> spheres_;  // of these
  std::vector<Reach> reaching_;
  Vector3 ahead_;  // the direction in which the viewer looks
  float longestRange_ = 0;
  size_t first_ = 0;  // the place of the first of them in the draw list
};

}  // namespace engine
