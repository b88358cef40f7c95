#include "engine/outside/rooms/Enet.h"

#include <fcntl.h>

#include <algorithm>
#include <cstdlib>
#include <mutex>

namespace engine::enet {

using std::chrono::milliseconds;
using std::chrono::steady_clock;

Host Open(size_t peers, const ENetAddress& address) {
  static const bool isReady = enet_initialize() == 0;
  // One channel: so a sample never overtakes the making of its object.
  Host host(isReady ? enet_host_create(&address, peers, 1, 0, 0) : nullptr);
  // A browser that the client opens must not keep the port.
  if (host) fcntl(host->socket, F_SETFD, FD_CLOEXEC);
  return host;
}

ENetAddress OnThisMachine(uint16_t port) { return {ENET_HOST_TO_NET_32(INADDR_LOOPBACK), port}; }

void KeepTime() {
  constexpr milliseconds longestStep{1000};  // whoever calls less often was stopped meanwhile
  constexpr int32_t tolerance = 50;

  static std::mutex mutex;
  static steady_clock::time_point last = steady_clock::now();
  static uint32_t time = enet_time_get();
  const std::lock_guard lock(mutex);
  const auto step = std::chrono::duration_cast<milliseconds>(steady_clock::now() - last);
  last += step;
  time += static_cast<uint32_t>(std::min(step, longestStep).count());
  if (std::abs(static_cast<int32_t>(enet_time_get() - time)) > tolerance) enet_time_set(time);
}

int Await(ENetHost* host, ENetEvent* event, milliseconds wait) {
  KeepTime();
  if (const int found = enet_host_service(host, event, 0)) return found;
  enet_uint32 condition = ENET_SOCKET_WAIT_RECEIVE;
  enet_socket_wait(host->socket, &condition, static_cast<uint32_t>(wait.count()));
  KeepTime();
  return enet_host_service(host, event, 0);
}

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
