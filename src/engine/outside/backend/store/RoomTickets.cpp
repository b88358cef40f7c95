/*
 * Hands out random tickets bound to an application and a player, and accepts each at most once; a
 * mutex guards the table that both methods share. Expired tickets are swept during Issue.
 */
#include "engine/outside/backend/store/RoomTickets.h"

#include "engine/files/Crypto.h"

namespace engine::store {

namespace {

constexpr std::chrono::minutes lifetime(1);
constexpr std::chrono::seconds timeBetweenCleanings(10);

}  // namespace

std::string RoomTickets::Issue(const std::string& applicationId, const std::string& playerId,
                               Clock::time_point now) {
  std::string ticket = Crypto::ToHex(Crypto::RandomBytes(24));
  const std::lock_guard lock(mutex_);
  if (now >= nextCleaning_) {
    std::erase_if(tickets_, [&](const auto& entry) { return entry.second.end < now; });
    nextCleaning_ = now + timeBetweenCleanings;
  }
  tickets_.insert_or_assign(ticket, Ticket{applicationId, playerId, now + lifetime});
  return ticket;
}

bool RoomTickets::Take(const std::string& applicationId, const std::string& playerId,
                       const std::string& ticket, Clock::time_point now) {
  const std::lock_guard lock(mutex_);
  // Removed before the checks, so a try with the wrong player or application also uses the ticket
  // up. One issued at second 0 still passes at second 60.
  const auto taken = tickets_.extract(ticket);
  return taken && taken.mapped().applicationId == applicationId && taken.mapped().playerId == playerId &&
         now <= taken.mapped().end;
}

}  // namespace engine::store
