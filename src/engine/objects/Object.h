#pragma once

#include <cstdint>
#include <string>

namespace engine {

class Object;
class Type;
class Records;

// How far a scene object or a component has come towards its end. Everything else is Alive until it is Gone.
// Scenes::SetLife alone moves them on.
enum class Life : uint8_t {
  Alive,
  // Destroyed, itself or with something above it, and waiting for the changeover. References read none.
  Doomed,
  // It is being cleared away with its tree, whose callbacks find their references set. Up to here, what is
  // moved out of a destroyed tree is Alive again.
  Clearing,
  // Its destroy callback runs.
  Ending,
  // Nothing calls it any more, though the rest of its tree still finds it.
  Ended,
  // References read none for good. Its memory lasts until the frame ends.
  Gone,
};

// Whether the engine and its lists call something. The end of what it has heard beginning, like a press, is
// told to a destroyed one too.
constexpr bool MayBeCalled(Life life, bool destroyedToo = false) {
  return life == Life::Alive || (life < Life::Ended && (destroyedToo || life != Life::Doomed));
}

namespace detail {

// What is known of an object to those who refer to it. It outlives the object for as long as anybody still
// refers to it, so a dead reference keeps its identity.
struct Tether {
  Object* object;              // none once the object's memory is gone
  Records* records = nullptr;  // the client's book of shared objects; none for those that others own
  uint32_t place = 0;          // in that book
  uint32_t owners = 0;         // references that keep a shared object alive
  uint32_t links = 0;          // references that don't
  Life life = Life::Alive;
  bool mayBeHeld = false;  // it is known to be shared, or to belong to a scene or a client
  bool shared = false;     // lives for as long as it has owners; otherwise somebody else ends it
  bool unowned = false;    // listed to be freed when the frame ends, unless it finds an owner until then
};

Tether* TetherOf(Object* object);

}  // namespace detail

// The root of everything polymorphic: scene objects, components, services, records, assets.
class Object {
 public:
  Object() = default;
  // A copy has the fields of the other, never its identity.
  Object(const Object&) {}
  Object& operator=(const Object&) { return *this; }
  virtual ~Object();

  // A text for people, in logs and debug output; by default the full name of the class.
  virtual std::string ToString();

  // The table of the object's own class.
  const engine::Type& ObjectType() const;

 private:
  friend detail::Tether* detail::TetherOf(Object* object);

  detail::Tether* tether_ = nullptr;  // made when somebody first refers to the object
};

// Base of every interface. Interfaces derive from it and from each other virtually, and have pure functions
// only; a class that implements one derives from Object too.
class Interface {
 public:
  virtual ~Interface() = default;

  // The object that implements this interface.
  Object* AsObject() const;
};

}  // namespace engine
