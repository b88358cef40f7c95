#include "engine/outside/rooms/EnetCarrier.h"

#include <stdexcept>

namespace engine {

namespace {

constexpr size_t mostPeers = 256;
// Between two updates, so that a flood holds up no lists.
constexpr int32_t mostEventsAtOnce = 256;

}  // namespace

EnetCarrier::EnetCarrier() : host_(enet::Open(mostPeers)) {
  if (!host_) throw std::runtime_error("The room server gets no port");
}

void EnetCarrier::Serve(std::chrono::milliseconds wait) {
  ENetEvent event;
  if (enet_host_service(host_.get(), &event, static_cast<uint32_t>(wait.count())) > 0) {
    int32_t handled = 0;
    do Handle(event);
    while (++handled < mostEventsAtOnce && enet_host_check_events(host_.get(), &event) > 0);
  }
  server.Update(std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count());
  enet_host_flush(host_.get());
}

void EnetCarrier::Handle(const ENetEvent& event) {
  // ENet uses its peers again; the numbers that they carry here are given once.
  if (event.type == ENET_EVENT_TYPE_CONNECT)
    event.peer->data = reinterpret_cast<void*>(uintptr_t{++lastPeer_});
  const auto peer = static_cast<RoomServer::Peer>(reinterpret_cast<uintptr_t>(event.peer->data));
  if (event.type == ENET_EVENT_TYPE_CONNECT) {
    enet::Tune(event.peer);
    peers_[peer] = event.peer;
    server.Accept(peer);
  } else if (event.type == ENET_EVENT_TYPE_RECEIVE) {
    server.Receive(peer, enet::BytesOf(event.packet));
    enet_packet_destroy(event.packet);
  } else {
    peers_.erase(peer);
    server.Lose(peer);
  }
}

void EnetCarrier::Send(RoomServer::Peer peer, std::string_view message, bool isSample) {
  if (const auto found = peers_.find(peer); found != peers_.end())
    enet::Send(found->second, message, isSample);
}

void EnetCarrier::Close(RoomServer::Peer peer) {
  if (const auto closed = peers_.extract(peer)) enet_peer_disconnect_later(closed.mapped(), 0);
}

}  // namespace engine
