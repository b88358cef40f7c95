/*
 * Gives the physics tests a running client, short ways to make colliders, and a log of their
 * contacts. Make() puts a Feeler on each object, which writes what it hears into the trace; Step()
 * runs one frame and hands that text over, so a test compares a whole step with one string.
 */
#pragma once

#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Collision.h"
#include "engine/physics/SphereCollider.h"
#include "tests/support/Probe.h"

namespace engine {

// Notes contacts as "name enters other" and lets a test act in them.
class Feeler : public Component {
 public:
  std::function<void(Collider* other)> act;
  std::function<void(const Collision& collision)> meet;

 protected:
  void WhenTriggerEntered(Collider* other) override { Note(" enters ", other); }
  void WhenTriggerLeft(Collider* other) override { Note(" leaves ", other); }
  void WhenCollisionBegan(const Collision& collision) override {
    Note(" hits ", collision.collider);
    if (meet) meet(collision);
  }
  void WhenCollisionEnded(Collider* other) override { Note(" parts from ", other); }

 private:
  void Note(const char* what, Collider* other) {
    // The note comes before act, since act may destroy or hide the other object whose name is read
    // here.
    test::Trace::Note(object->name + what + other->object->name);
    if (act) act(other);
  }
};

class PhysicsTest : public testing::Test {
 protected:
  template <class T>
  T* Make(std::string name, const Vector3& position, Transform* parent = nullptr) {
    SceneObject* object = SceneObject::Create(std::move(name), parent);
    // The place is in world space even under a parent, and it is set before the collider is added.
    object->transform->SetPosition(position);
    object->Add<Feeler>();
    return object->Add<T>();
  }
  SphereCollider* Trigger(std::string name, const Vector3& position) {
    auto* sphere = Make<SphereCollider>(std::move(name), position);
    sphere->SetTrigger(true);
    return sphere;
  }
  BoxCollider* Box(std::string name, const Vector3& position, const Vector3& size = Vector3::One()) {
    auto* box = Make<BoxCollider>(std::move(name), position);
    box->SetSize(size);
    return box;
  }
  // One metre thick and centred at -0.5, so its upper side is at y = 0.
  BoxCollider* Floor() { return Box("Floor", {0, -0.5f, 0}, {100, 1, 100}); }
  // A trigger that is moved by code.
  SphereCollider* Unit(std::string name, const Vector3& position) {
    SphereCollider* unit = Trigger(std::move(name), position);
    unit->object->Add<Body>()->SetKinematic(true);
    return unit;
  }
  std::string Step() {
    client.Frame(0.02);
    return test::Trace::Take();
  }

  Client client;
};

}  // namespace engine
