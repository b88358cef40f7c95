#include "engine/outside/rooms/EnetCarrier.h"

#include <algorithm>
#include <stdexcept>

namespace engine {

namespace {

constexpr size_t mostPeers = 512;
constexpr size_t placesKeptFree = 32;
constexpr ptrdiff_t mostPeersOfOneSocket = 16;  // a client has a socket for each connection
// A place is not held longer than the server lets a client take to enter, whatever state it is in.
constexpr double longestWait = protocol::secondsToEnter + 1;
constexpr size_t longestMessage = 512 * 1024;      // either way
constexpr size_t mostUnhandled = 64 * 1024;        // bytes that have come from one client
constexpr size_t mostBacklogs = 32 * 1024 * 1024;  // of all clients together
// Between two updates, so that a flood holds up no lists.
constexpr int32_t mostEventsAtOnce = 256;

size_t BacklogOf(const ENetPacket* packet) { return packet->dataLength + protocol::messageOverhead; }

// Sees each datagram before ENet does, and answers 1 to discard it: a call from a socket that has its share.
int RefuseGreedyCaller(ENetHost* host, ENetEvent*) {
  if (host->receivedDataLength < 2) return 0;
  const int32_t peerId = (host->receivedData[0] << 8 | host->receivedData[1]) & ENET_PROTOCOL_MAXIMUM_PEER_ID;
  if (peerId != ENET_PROTOCOL_MAXIMUM_PEER_ID) return 0;  // it belongs to a connection
  return std::count_if(host->peers, host->peers + host->peerCount, [&](const ENetPeer& peer) {
           return peer.state != ENET_PEER_STATE_DISCONNECTED &&
                  peer.address.port == host->receivedAddress.port &&
                  peer.address.host == host->receivedAddress.host;
         }) >= mostPeersOfOneSocket;
}

}  // namespace

EnetCarrier::EnetCarrier(const ENetAddress& address)
    : places_(mostPeers), host_(enet::Open(mostPeers, address)) {
  if (!host_) throw std::runtime_error("The room server gets no port");
  host_->maximumPacketSize = longestMessage;
  host_->maximumWaitingData = mostUnhandled;
  host_->intercept = RefuseGreedyCaller;
}

void EnetCarrier::Serve(std::chrono::milliseconds wait) {
  ENetEvent event;
  if (enet::Await(host_.get(), &event, wait) > 0) {
    int32_t handled = 0;
    do Handle(event);
    while (++handled < mostEventsAtOnce && enet_host_check_events(host_.get(), &event) > 0);
  }
  const double now =
      std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
  server.Update(now);
  LimitBacklogs();
  FreePlaces(now);
  enet_host_flush(host_.get());
}

void EnetCarrier::Handle(const ENetEvent& event) {
  Place& place = PlaceOf(event.peer);
  if (event.type == ENET_EVENT_TYPE_CONNECT) {
    enet::Tune(event.peer);
    place.peer = ++lastPeer_;
    peers_[place.peer] = event.peer;
    server.Accept(place.peer);
  } else if (event.type == ENET_EVENT_TYPE_RECEIVE) {
    server.Receive(place.peer, enet::BytesOf(event.packet));
    enet_packet_destroy(event.packet);
  } else {
    place.waitsSince.reset();
    peers_.erase(place.peer);
    server.Lose(std::exchange(place.peer, 0));
  }
}

void EnetCarrier::LimitBacklogs() {
  while (true) {
    size_t total = 0;
    for (const Place& place : places_) total += place.backlog;
    Place& worst = *std::ranges::max_element(places_, {}, &Place::backlog);
    if (worst.backlog <= protocol::longestBacklog && total <= mostBacklogs) return;
    Cut(worst, "too much waits for it");
  }
}

void EnetCarrier::FreePlaces(double now) {
  size_t free = 0;
  std::vector<Place*> waiting;
  for (Place& place : places_) {
    const bool isFree = ConnectionOf(place)->state == ENET_PEER_STATE_DISCONNECTED;
    free += isFree;
    if (isFree || server.HasEntered(place.peer)) {
      place.waitsSince.reset();
    } else if (now - *(place.waitsSince = place.waitsSince.value_or(now)) > longestWait) {
      Cut(place, "it has not entered in time");
    } else {
      waiting.push_back(&place);
    }
  }
  // Only a crowd of them is cleared early, or a nearly full server would let nobody in.
  if (free >= placesKeptFree || waiting.size() <= placesKeptFree) return;
  std::ranges::sort(waiting, {}, &Place::waitsSince);
  for (size_t i = 0; i < placesKeptFree - free; i++)
    Cut(*waiting[i], "it has not entered, and its place is needed");
}

void EnetCarrier::Cut(Place& place, const std::string& why) {
  const RoomServer::Peer peer = std::exchange(place.peer, 0);
  place.waitsSince.reset();
  peers_.erase(peer);
  ENetPeer* connection = ConnectionOf(place);
  enet_peer_disconnect_now(connection, 0);
  enet_peer_reset(connection);
  server.Expel(peer, why);
}

void EnetCarrier::Send(RoomServer::Peer peer, std::string_view message, bool isSample) {
  const auto found = peers_.find(peer);
  if (found == peers_.end()) return;
  size_t& backlog = PlaceOf(found->second).backlog;
  // Beyond the bound nothing is added, since it is about to be cut off.
  ENetPacket* packet =
      backlog > protocol::longestBacklog ? nullptr : enet::Send(found->second, message, isSample);
  if (!packet) return;
  backlog += BacklogOf(packet);
  packet->userData = &backlog;
  packet->freeCallback = [](ENetPacket* done) { *static_cast<size_t*>(done->userData) -= BacklogOf(done); };
}

void EnetCarrier::Close(RoomServer::Peer peer) {
  const auto closed = peers_.extract(peer);
  if (!closed) return;
  PlaceOf(closed.mapped()).peer = 0;
  enet_peer_disconnect_later(closed.mapped(), 0);
}

}  // namespace engine
