#pragma once

#include <deque>
#include <map>
#include <memory>

#include "engine/outside/rooms/RoomLine.h"
#include "engine/outside/rooms/RoomServer.h"

namespace engine {

// A room server for clients in one process, with a time of its own: a run with it can be repeated exactly.
//
//   client.Of<RoomService>().dial = carrier.Dialer();
//   carrier.Step(0.02);  // beside each frame of the clients
class DirectCarrier final : private RoomServer::Carrier {
 public:
  RoomServer server{*this};
  // Seconds that a message takes, each way.
  double delay = 0;

  DirectCarrier() = default;
  DirectCarrier(const DirectCarrier&) = delete;
  // Lines that are still open break.
  ~DirectCarrier();

  std::unique_ptr<RoomLine> Dial();
  RoomDialer Dialer() {
    return [this] { return Dial(); };
  }
  void Step(double seconds);

 private:
  class Line;

  // What is on its way in one direction.
  struct Parcel {
    double due;
    RoomServer::Peer peer;
    std::string message;
    bool isEnd;  // of the connection
  };

  void Send(RoomServer::Peer peer, std::string_view message, bool isSample) override;
  void Close(RoomServer::Peer peer) override;
  void Post(std::deque<Parcel>& way, RoomServer::Peer peer, std::string_view message, bool isEnd = false);
  bool IsDue(const std::deque<Parcel>& way) const;

  double now_ = 0;
  RoomServer::Peer lastPeer_ = 0;
  std::deque<Parcel> toServer_, toClients_;
  std::map<RoomServer::Peer, Line*> lines_;
};

}  // namespace engine
