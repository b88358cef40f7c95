#pragma once

#include <chrono>
#include <map>
#include <optional>
#include <vector>

#include "engine/outside/rooms/Enet.h"
#include "engine/outside/rooms/RoomServer.h"

namespace engine {

// A room server for other programs. It bounds what waits for each of them, and always keeps
// places free for newcomers.
class EnetCarrier final : private RoomServer::Carrier {
 public:
  RoomServer server{*this};

  // By default only for those of this machine. Raises an error when it gets no port.
  explicit EnetCarrier(const ENetAddress& address = enet::OnThisMachine(ENET_PORT_ANY));

  uint16_t Port() const { return host_->address.port; }
  // Handles what has come, or else what comes first within the time.
  void Serve(std::chrono::milliseconds wait);

 private:
  // What is known of one of ENet's peers, which it uses again and again.
  struct Place {
    RoomServer::Peer peer = 0;              // none while the connection is being made or ended
    size_t backlog = 0;                     // bytes that haven't been delivered
    std::optional<double> waitsSince = {};  // for its client to enter, or to take note of the end
  };

  void Send(RoomServer::Peer peer, std::string_view message, bool isSample) override;
  void Close(RoomServer::Peer peer) override;
  void Handle(const ENetEvent& event);
  Place& PlaceOf(const ENetPeer* connection) { return places_[connection - host_->peers]; }
  ENetPeer* ConnectionOf(const Place& place) { return &host_->peers[&place - places_.data()]; }
  void LimitBacklogs();
  void FreePlaces(double now);
  // At once, with all that waits for it.
  void Cut(Place& place, const std::string& why);

  std::vector<Place> places_;  // the host's packets refer to them until it has ended
  enet::Host host_;
  RoomServer::Peer lastPeer_ = 0;
  std::map<RoomServer::Peer, ENetPeer*> peers_;
};

}  // namespace engine
