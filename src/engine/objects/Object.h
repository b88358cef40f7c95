#pragma once

#include <cstdint>
#include <string>

namespace engine {

class Object;
class Type;
class Records;

namespace detail {

// What is known of an object to those who refer to it. It outlives the object for as long as anybody still
// refers to it, so a dead reference keeps its identity.
struct Tether {
  Object* object;              // none once the object's memory is gone
  Records* records = nullptr;  // the client's book of shared objects; none for those that others own
  uint32_t place = 0;          // in that book
  uint32_t owners = 0;         // references that keep a shared object alive
  uint32_t links = 0;          // references that don't
  bool alive = true;           // what references answer; destroying a scene object turns it off
  bool cleared = false;        // its destroy callbacks have run
  bool shared = false;         // lives for as long as it has owners; otherwise somebody else ends it
  bool unowned = false;        // listed to be freed when the frame ends, unless it finds an owner until then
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
