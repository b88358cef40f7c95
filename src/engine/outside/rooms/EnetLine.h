#pragma once

#include <chrono>
#include <condition_variable>
#include <mutex>
#include <optional>
#include <thread>

#include "engine/outside/rooms/Enet.h"
#include "engine/outside/rooms/RoomLine.h"

namespace engine {

// The line to an EnetCarrier. While no frames run, as during a long load, a thread of its own keeps answering
// the server: so that can take a few seconds of silence for a death.
class EnetLine final : public RoomLine {
 public:
  // Asked again and again until the server answers, since one may be starting or ending just now.
  using PortFinder = std::function<std::optional<uint16_t>()>;

  // None when the system has no socket to give.
  static std::unique_ptr<RoomLine> Open(PortFinder findPort);

  void Send(std::string_view message, bool isSample) override;
  void Flush() override;
  bool Receive(std::vector<std::string>& messages) override;

 private:
  enum class Stage : uint8_t { Calling, Open, Ended };

  EnetLine(enet::Host host, PortFinder findPort);
  void Call();
  void Pump();
  void KeepAlive(std::stop_token stop);

  std::mutex mutex_;  // for all below
  enet::Host host_;
  PortFinder findPort_;
  ENetPeer* peer_ = nullptr;
  Stage stage_ = Stage::Calling;
  std::chrono::steady_clock::time_point giveUp_;
  std::vector<std::string> waiting_, arrived_;
  bool isUnflushed_ = false;
  std::jthread keeper_;  // last, so that it ends first
};

}  // namespace engine
