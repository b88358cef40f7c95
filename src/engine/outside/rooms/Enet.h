#pragma once

#include <enet/enet.h>

#include <chrono>
#include <cstdint>
#include <memory>
#include <string_view>

// What both ends of a connection between programs do alike.
namespace engine::enet {

struct HostEnder {
  void operator()(ENetHost* host) const { enet_host_destroy(host); }
};
using Host = std::unique_ptr<ENetHost, HostEnder>;

ENetAddress OnThisMachine(uint16_t port);
// None when the system has no socket to give, or another program has the port.
Host Open(size_t peers, const ENetAddress& address = OnThisMachine(ENET_PORT_ANY));
// Call it before anything that sends, receives or waits. ENet measures how long a peer is silent by the wall
// clock: without this, a corrected clock or a laptop that slept would end every connection.
void KeepTime();
// Waits for the next event, and returns what enet_host_service returns.
int Await(ENetHost* host, ENetEvent* event, std::chrono::milliseconds wait);
// For a peer that has just been connected.
void Tune(ENetPeer* peer);
// The packet, which ENet keeps until it has been delivered; none when it can't be sent.
ENetPacket* Send(ENetPeer* peer, std::string_view message, bool isSample);
inline std::string_view BytesOf(const ENetPacket* packet) {
  return {reinterpret_cast<const char*>(packet->data), packet->dataLength};
}

}  // namespace engine::enet
