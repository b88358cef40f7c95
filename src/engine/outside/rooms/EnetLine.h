#pragma once

#include <atomic>
#include <chrono>
#include <mutex>
#include <optional>
#include <thread>

#include "engine/outside/rooms/Enet.h"
#include "engine/outside/rooms/RoomLine.h"

namespace engine {

// The line to an EnetCarrier. While messages flow, the frames ask the socket themselves, which is the
// fastest. When it is quiet a thread watches it for them, so that a frame costs no call of the system. That
// thread also answers the server while no frames run, as during a long load: a few seconds of silence do mean
// death.
class EnetLine final : public RoomLine {
 public:
  // Asked again and again until the server answers, since one may be starting or ending just now.
  using ServerFinder = std::function<std::optional<ENetAddress>()>;

  // None when the system has no socket to give.
  static std::unique_ptr<RoomLine> Open(ServerFinder findServer);
  // To a server that may be on another machine.
  static std::unique_ptr<RoomLine> OpenTo(const ENetAddress& server);

  ~EnetLine() override;

  void Send(std::string_view message, bool isSample) override;
  void Flush() override;
  bool Receive(std::vector<std::string>& messages) override;

 private:
  enum class Stage : uint8_t { Calling, Open, Ended };

  static std::unique_ptr<RoomLine> Open(enet::Host host, ServerFinder findServer);
  EnetLine(enet::Host host, int stop, ServerFinder findServer);
  void Call();
  void Pump();
  void Watch();

  const int stop_;            // an event of the system that ends the watcher
  bool isUnflushed_ = false;  // the frames' own
  // The watcher has the socket, and nothing for the frames: they needn't even lock.
  std::atomic<bool> isQuiet_ = false;
  std::mutex mutex_;  // for all below
  enet::Host host_;
  ServerFinder findServer_;
  ENetPeer* peer_ = nullptr;
  Stage stage_ = Stage::Calling;
  std::chrono::steady_clock::time_point giveUp_;
  std::vector<std::string> waiting_, arrived_;
  bool isBusy_ = false;  // a message has come or gone since the watcher last looked
  bool isWatched_ = false;
  std::thread watcher_;
};

}  // namespace engine
