#pragma once

#include <chrono>
#include <map>

#include "engine/outside/rooms/Enet.h"
#include "engine/outside/rooms/RoomServer.h"

namespace engine {

// A room server for the programs of this machine.
class EnetCarrier final : private RoomServer::Carrier {
 public:
  RoomServer server{*this};

  // Raises an error when it gets no port.
  EnetCarrier();

  uint16_t Port() const { return host_->address.port; }
  // Handles what has come, or else what comes first within the time.
  void Serve(std::chrono::milliseconds wait);

 private:
  void Send(RoomServer::Peer peer, std::string_view message, bool isSample) override;
  void Close(RoomServer::Peer peer) override;
  void Handle(const ENetEvent& event);

  enet::Host host_;
  RoomServer::Peer lastPeer_ = 0;
  std::map<RoomServer::Peer, ENetPeer*> peers_;
};

}  // namespace engine
