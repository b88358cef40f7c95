#pragma once

#include <memory>

#include "engine/physics/Collider.h"

namespace engine {

class Body2D;
class Collider2D;

// The colliders and bodies of a client in the plane of x and y.
class Physics2D : public ColliderSpace {
 public:
  Physics2D();
  ~Physics2D();
  Physics2D(const Physics2D&) = delete;

  // Moves the bodies and finds out what touches. Each physics step does it.
  void Step(float seconds);
  // See Physics::Smooth.
  void Smooth(float part);

  // Colliders and bodies are in it while they are on.
  void Add(Collider2D* collider);
  void Remove(Collider2D* collider);
  void Add(Body2D* body);
  void Remove(Body2D* body);
  void Change(Body2D* body);

 private:
  struct World;

  std::unique_ptr<World> world_;
};

}  // namespace engine
