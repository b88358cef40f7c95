#pragma once

#include <cstdint>

#include "engine/objects/Params.h"
#include "engine/scene/Component.h"

namespace engine {

class Participant;

// A component whose state its object's owner streams to the copies on the other clients.
class Streamed : public virtual Interface {
 public:
  // On the owner, at the send rate. An empty sample isn't sent, nor one with a number that is not finite.
  virtual void WriteStream(Params& sample) = 0;
  // On a copy. The sample is outside input: it may hold any values that travel.
  virtual void ReadStream(const Params& sample) = 0;
};

// On the root of a template, it lets RoomService::Instantiate copy that on all clients of a room. Each copy
// knows its id, its owner and its data before any of its components is created. It streams the first Streamed
// component beside it.
class NetworkView : public Component {
 public:
  // The same on all clients; 0 for a copy that the room service hasn't made.
  int32_t ViewId() const { return viewId_; }
  // It outlives its maker, and belongs to whoever is the master.
  bool IsRoomObject() const;
  // None outside a room.
  Participant* Owner() const;
  bool IsMine() const;
  const Params& InstantiationData() const { return data_; }

 private:
  friend class RoomService;

  int32_t viewId_ = 0;
  Params data_;
  Link<Streamed> streamed_;
};

}  // namespace engine
