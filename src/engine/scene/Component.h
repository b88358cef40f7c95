#pragma once

#include <cstdint>
#include <string_view>

#include "engine/objects/Object.h"
#include "engine/scene/Routine.h"

namespace engine {

class Collider;
class SceneObject;
class Transform;
struct Collision;

// A part of a scene object that gives it a behaviour. It is made by its object (`object->Add<Crane>()`), by
// content and by copies. The engine's callbacks are named When... and Each..., since names with On... belong
// to the events that game classes offer; each has a harmless default.
class Component : public Object {
 public:
  SceneObject* const object;   // to which it belongs
  Transform* const transform;  // of that object

  ~Component() override;

  // A disabled component gets no start, frame or step callback. Its routines, messages and listeners go on.
  bool IsEnabled() const { return enabled_; }
  void SetEnabled(bool enabled);
  // Enabled, on an active object, and created.
  bool IsOn() const { return on_; }
  // Whether it was destroyed and merely waits to be cleared away.
  bool IsDestroyed() const { return life_ != Life::Alive; }

  // Starts a routine that ends with this component or when its object is switched off. The handle is stored
  // before the first part runs; it is none on an inactive object, where nothing starts.
  Routine Start(Routine routine, Routine* handle = nullptr);
  void StopAllRoutines();
  // Calls a described method without parameters after `delay`, then every `period` game seconds, at most once
  // a frame. It goes on for the component's life, also while that is switched off.
  void CallRepeatedly(std::string_view method, float delay, float period);

  // To be called after writing to its described fields by their table, as animations do.
  void FieldsChanged();

  std::string ToString() override;

  static void Describe(engine::Type& type);

 protected:
  Component();

  // Once, inside the call that makes the object: parents before children, with all fields set.
  virtual void WhenCreated() {}
  // Each time it is switched on, after the creations of the whole tree; and off, also before its end.
  virtual void WhenEnabled() {}
  virtual void WhenDisabled() {}
  // Once, before its first frame.
  virtual void WhenStarted() {}
  // At each physics step and each frame while it is on.
  virtual void EachStep() {}
  virtual void EachFrame() {}
  // A collider of this object has come into another one, or has left it, and one of the two is a trigger; or
  // two solid ones have met and parted. An object with a body is also told of the colliders below it.
  virtual void WhenTriggerEntered(Collider* /*other*/) {}
  virtual void WhenTriggerLeft(Collider* /*other*/) {}
  virtual void WhenCollisionBegan(const Collision&) {}
  virtual void WhenCollisionEnded(Collider* /*other*/) {}
  // When it is cleared away, if it was ever created.
  virtual void WhenDestroyed() {}
  // Its described fields were written by their table: for those who keep something that depends on them.
  virtual void WhenFieldsChanged() {}
  // The application goes to the background (true) or comes back; and ends.
  virtual void WhenPaused(bool) {}
  virtual void WhenQuitting() {}
  // When all have been told that the application goes to the background or ends: for those who write files.
  virtual void WhenSaving() {}

 private:
  friend class Callout;
  friend class Contacts;
  friend class FieldCopier;
  friend class Routines;
  friend class Scenes;
  friend class SceneObject;
  friend class Ticks;

  enum class Stage : uint8_t { New, Created, Started };

  // The callbacks that a class has, as bits.
  enum Callback : int32_t { Frame = 1, Step = 2 };
  int32_t Callbacks();

  detail::RoutineState* routines_ = nullptr;
  Component* copy_ = nullptr;  // while its object is copied
  uint64_t order_;             // of creation, below the order number of the class
  Stage stage_ = Stage::New;
  Life life_ = Life::Alive;
  bool destroyedItself_ = false;  // else its life is that of its object
  bool enabled_ = true;
  bool on_ = false;
  bool listed_ = false;  // for frames and steps
};

}  // namespace engine
