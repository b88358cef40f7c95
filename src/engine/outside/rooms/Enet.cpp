#include "engine/outside/rooms/Enet.h"

#include <fcntl.h>

namespace engine::enet {

Host Open(size_t peers, const ENetAddress& address) {
  static const bool isReady = enet_initialize() == 0;
  // One channel: so a sample never overtakes the making of its object.
  Host host(isReady ? enet_host_create(&address, peers, 1, 0, 0) : nullptr);
  // A browser that the client opens must not keep the port.
  if (host) fcntl(host->socket, F_SETFD, FD_CLOEXEC);
  return host;
}

ENetAddress OnThisMachine(uint16_t port) { return {ENET_HOST_TO_NET_32(INADDR_LOOPBACK), port}; }

void Tune(ENetPeer* peer) {
  // Who hasn't answered for 3 to 5 s is dead.
  enet_peer_timeout(peer, 0, 3000, 5000);
  // Clients answer once a frame. ENet would take uneven frames for a crowded network, and drop samples.
  enet_peer_throttle_configure(peer, ENET_PEER_PACKET_THROTTLE_INTERVAL,
                               ENET_PEER_PACKET_THROTTLE_ACCELERATION, 0);
}

ENetPacket* Send(ENetPeer* peer, std::string_view message, bool isSample) {
  ENetPacket* packet =
      enet_packet_create(message.data(), message.size(), isSample ? 0 : ENET_PACKET_FLAG_RELIABLE);
  if (packet && enet_peer_send(peer, 0, packet) == 0) return packet;
  enet_packet_destroy(packet);
  return nullptr;
}

}  // namespace engine::enet
