#pragma once

#include <optional>

#include "engine/outside/backend/store/Transaction.h"

namespace engine::store {

// Which of the calls that clients keep have been carried out. Each run of a client numbers those that it
// makes, and they come in their order; so of each run only the last one is remembered, with its answer.
class KeptCallBook {
 public:
  // None when the call is new. Of one before the last, the answer is no longer known: its client had heard
  // it.
  static std::optional<KeptCallAnswer> Find(Transaction& call, const KeptCall& kept);
  // For each login, before it is noted: nothing that the player does is older than his account.
  static void Begin(Transaction& call);
  // When it was made, but never before the player's last one: nobody gains time by what he says.
  static double TimeOf(Transaction& call, const KeptCall& kept);
  // The transaction has that time.
  static void Note(Transaction& call, const KeptCall& kept, const KeptCallAnswer& answer);
};

}  // namespace engine::store
