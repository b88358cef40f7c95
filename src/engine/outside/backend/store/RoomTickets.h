#pragma once

#include <chrono>
#include <mutex>
#include <string>
#include <unordered_map>

namespace engine::store {

// Each lets a player into the rooms once, within a minute. They are not in the store's file, so that the
// rooms never wait for it. Any thread may use them.
class RoomTickets {
 public:
  using Clock = std::chrono::steady_clock;

  std::string Issue(const std::string& applicationId, const std::string& playerId,
                    Clock::time_point now = Clock::now());
  // False when it isn't good. It is used up in any case.
  bool Take(const std::string& applicationId, const std::string& playerId, const std::string& ticket,
            Clock::time_point now = Clock::now());

 private:
  struct Ticket {
    std::string applicationId, playerId;
    Clock::time_point end;
  };

  std::mutex mutex_;
  std::unordered_map<std::string, Ticket> tickets_;
  Clock::time_point nextCleaning_;
};

}  // namespace engine::store
