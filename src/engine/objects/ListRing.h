#pragma once

#include <cstddef>

namespace engine {

// A list of listeners or subscribers. Such lists keep records alive, also in circles, so a client holds all
// of them in a ring and empties them when it ends.
class ListRing {
 public:
  ListRing() = default;
  ListRing(const ListRing&) = delete;
  ListRing& operator=(const ListRing&) = delete;
  virtual ~ListRing() { Leave(); }

  // Enters the ring of the current client, unless it stands in one.
  void JoinClient();
  // Takes all others out of the ring and empties them.
  void EmptyAll();
  // The living members of all others.
  size_t CountAll() const;

 protected:
  virtual void Empty() {}
  virtual size_t Living() const { return 0; }

 private:
  void Leave();

  ListRing* next_ = this;
  ListRing* previous_ = this;
};

}  // namespace engine
