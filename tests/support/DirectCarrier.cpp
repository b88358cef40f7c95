/*
 * Passes messages between the room server and its lines through two queues, one for each
 * direction. Sending and closing only post a parcel; Step moves the clock, hands due parcels to
 * the server, updates it and then serves the clients. With no delay, an answer therefore arrives
 * in the same step.
 */
#include "tests/support/DirectCarrier.h"

namespace engine {

class DirectCarrier::Line : public RoomLine {
 public:
  DirectCarrier* carrier;  // none once the connection has ended
  const RoomServer::Peer peer;
  std::vector<std::string> arrived;

  Line(DirectCarrier* carrier, RoomServer::Peer peer) : carrier(carrier), peer(peer) {}
  ~Line() override {
    if (!carrier) return;
    carrier->lines_.erase(peer);
    carrier->Post(carrier->toServer_, peer, {}, true);
  }

  void Send(std::string_view message, bool) override {
    if (carrier) carrier->Post(carrier->toServer_, peer, message);
  }
  void Flush() override {}
  bool Receive(std::vector<std::string>& messages) override {
    // What arrived before the connection ended is still handed over, together with the false that
    // reports the end.
    for (std::string& message : arrived) messages.push_back(std::move(message));
    arrived.clear();
    return carrier != nullptr;
  }
};

DirectCarrier::~DirectCarrier() {
  for (auto [peer, line] : lines_) line->carrier = nullptr;
}

std::unique_ptr<RoomLine> DirectCarrier::Dial() {
  auto line = std::make_unique<Line>(this, ++lastPeer_);
  lines_[line->peer] = line.get();
  server.Accept(line->peer);
  return line;
}

void DirectCarrier::Step(double seconds) {
  now_ += seconds;
  for (; IsDue(toServer_); toServer_.pop_front()) {
    const Parcel& parcel = toServer_.front();
    parcel.isEnd ? server.Lose(parcel.peer) : server.Receive(parcel.peer, parcel.message);
  }
  server.Update(now_);
  for (; IsDue(toClients_); toClients_.pop_front()) {
    Parcel& parcel = toClients_.front();
    const auto found = lines_.find(parcel.peer);
    // The client may have destroyed its line while the parcel was on its way; the parcel is then
    // dropped.
    if (found == lines_.end()) continue;
    if (parcel.isEnd) {
      found->second->carrier = nullptr;
      lines_.erase(found);
    } else {
      found->second->arrived.push_back(std::move(parcel.message));
    }
  }
}

void DirectCarrier::Send(RoomServer::Peer peer, std::string_view message, bool) {
  Post(toClients_, peer, message);
}

void DirectCarrier::Close(RoomServer::Peer peer) { Post(toClients_, peer, {}, true); }

void DirectCarrier::Post(std::deque<Parcel>& way, RoomServer::Peer peer, std::string_view message,
                         bool isEnd) {
  // At time 0.10 with a delay of 0.04 the parcel is due at 0.14, in the second step of 0.02 from
  // then.
  way.push_back({now_ + delay, peer, std::string(message), isEnd});
}

// Steps that add up to the delay may fall short of it by their rounding.
bool DirectCarrier::IsDue(const std::deque<Parcel>& way) const {
  return !way.empty() && way.front().due <= now_ + 1e-6;
}

}  // namespace engine
