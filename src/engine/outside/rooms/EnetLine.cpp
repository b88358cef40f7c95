/*
 * Runs one ENet connection that the frames and a watcher thread share under a mutex. Receive calls
 * the server until it answers, then hands over what Pump has collected. Messages sent before that
 * wait in a list. The watcher takes over the socket when a round passes without messages, and
 * isQuiet_ then lets Receive return without locking.
 */
#include "engine/outside/rooms/EnetLine.h"

#include <poll.h>
#include <sys/eventfd.h>
#include <unistd.h>

namespace engine {

namespace {

constexpr std::chrono::seconds longestCall{15};
constexpr int watchMilliseconds = 250;

}  // namespace

std::unique_ptr<RoomLine> EnetLine::Open(ServerFinder findServer) {
  return Open(enet::Open(1), std::move(findServer));
}

std::unique_ptr<RoomLine> EnetLine::OpenTo(const ENetAddress& server) {
  // Bound to any address, since a socket on the loopback address couldn't reach another machine.
  return Open(enet::Open(1, {ENET_HOST_ANY, ENET_PORT_ANY}), [server] { return std::optional(server); });
}

std::unique_ptr<RoomLine> EnetLine::Open(enet::Host host, ServerFinder findServer) {
  const int stop = host ? eventfd(0, EFD_CLOEXEC) : -1;
  return std::unique_ptr<RoomLine>(stop >= 0 ? new EnetLine(std::move(host), stop, std::move(findServer))
                                             : nullptr);
}

EnetLine::EnetLine(enet::Host host, int stop, ServerFinder findServer)
    : stop_(stop),
      host_(std::move(host)),
      findServer_(std::move(findServer)),
      giveUp_(std::chrono::steady_clock::now() + longestCall),
      watcher_(&EnetLine::Watch, this) {}

EnetLine::~EnetLine() {
  eventfd_write(stop_, 1);
  // The event wakes the poll at once. Only after the join may the descriptor be closed, as the
  // thread polls it.
  watcher_.join();
  close(stop_);
}

void EnetLine::Send(std::string_view message, bool isSample) {
  const std::lock_guard lock(mutex_);
  if (stage_ == Stage::Calling) waiting_.emplace_back(message);
  if (stage_ == Stage::Open) enet::Send(peer_, message, isSample);
  isUnflushed_ = isBusy_ = true;
  isQuiet_.store(false, std::memory_order_relaxed);
}

void EnetLine::Flush() {
  if (!std::exchange(isUnflushed_, false)) return;
  const std::lock_guard lock(mutex_);
  enet::KeepTime();
  enet_host_flush(host_.get());
}

bool EnetLine::Receive(std::vector<std::string>& messages) {
  if (isQuiet_.load(std::memory_order_relaxed)) return true;
  const std::lock_guard lock(mutex_);
  if (isBusy_ || !isWatched_) Pump();
  if (stage_ == Stage::Calling) Call();
  for (std::string& message : arrived_) messages.push_back(std::move(message));
  arrived_.clear();
  isQuiet_.store(stage_ == Stage::Open && isWatched_ && !isBusy_, std::memory_order_relaxed);
  return stage_ != Stage::Ended;
}

void EnetLine::Call() {
  if (std::chrono::steady_clock::now() > giveUp_) {
    stage_ = Stage::Ended;
    return;
  }
  const std::optional<ENetAddress> server = findServer_();
  // A call to the same port is left to go on. Another port means another server, so the old
  // attempt is dropped.
  if (!server || (peer_ && peer_->address.port == server->port)) return;
  if (peer_) enet_peer_reset(peer_);
  peer_ = enet_host_connect(host_.get(), &*server, 1, 0);
  enet_host_flush(host_.get());
}

void EnetLine::Pump() {
  enet::KeepTime();
  ENetEvent event;
  while (stage_ != Stage::Ended && enet_host_service(host_.get(), &event, 0) > 0) {
    if (event.type == ENET_EVENT_TYPE_RECEIVE) {
      isBusy_ = true;
      arrived_.emplace_back(enet::BytesOf(event.packet));
      enet_packet_destroy(event.packet);
    } else if (event.type == ENET_EVENT_TYPE_CONNECT) {
      stage_ = Stage::Open;
      enet::Tune(peer_);
      // Sent as reliable, even those that were given as samples.
      for (const std::string& message : std::exchange(waiting_, {})) enet::Send(peer_, message, false);
    } else {
      stage_ = Stage::Ended;
    }
  }
}

void EnetLine::Watch() {
  std::unique_lock lock(mutex_);
  while (stage_ != Stage::Ended) {
    // Traffic since the last look leaves the socket to the frames for one round. Pump still runs
    // after the timeout, so the server gets answers even when no frame runs.
    isWatched_ = !std::exchange(isBusy_, false);
    pollfd sources[] = {{stop_, POLLIN, 0}, {host_->socket, POLLIN, 0}};
    const nfds_t count = isWatched_ ? 2 : 1;
    lock.unlock();
    poll(sources, count, watchMilliseconds);
    if (sources[0].revents) return;
    lock.lock();
    Pump();
    // Makes the next Receive take the lock and look, so it sees new messages or the end of the
    // line.
    isQuiet_.store(false, std::memory_order_relaxed);
  }
}

}  // namespace engine
