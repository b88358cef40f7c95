#include "engine/outside/backend/store/KeptCallBook.h"

#include <algorithm>

#include "engine/files/Crypto.h"
#include "engine/outside/backend/Packing.h"

namespace engine::store {

namespace {

constexpr int64_t longestRun = 64;  // its name, in bytes

}  // namespace

std::optional<KeptCallAnswer> KeptCallBook::Find(Transaction& call, const KeptCall& kept) {
  if (std::ssize(kept.run) > longestRun) throw Refusal("The call has no good name");
  const auto last = call.db.Query("SELECT number, answer FROM keptCalls WHERE player = ? AND run = ?",
                                  {call.caller, kept.run});
  if (last.empty() || last[0].Whole(0) < kept.number) return std::nullopt;
  if (last[0].Whole(0) > kept.number) return KeptCallAnswer();
  return Unpacker(Crypto::FromBase64(last[0].Text(1)).value_or("")).Take<KeptCallAnswer>();
}

// Its first entry stands for no call. Accounts from before there was one get it with their last login.
void KeptCallBook::Begin(Transaction& call) {
  call.db.Run(
      "INSERT INTO keptCalls (player, run, number, time, answer) "
      "SELECT id, '', 0, ifnull(lastLogin, ?2), '' FROM players "
      "WHERE id = ?1 AND NOT EXISTS (SELECT 1 FROM keptCalls WHERE player = ?1)",
      {call.caller, call.now});
}

double KeptCallBook::TimeOf(Transaction& call, const KeptCall& kept) {
  const double last =
      call.db.Query("SELECT max(time) FROM keptCalls WHERE player = ?", {call.caller})[0].Real(0);
  // A number that is none fails both comparisons.
  const double made = kept.age > 0 ? call.now - kept.age : call.now;
  return made > last ? made : std::min(last, call.now);
}

void KeptCallBook::Note(Transaction& call, const KeptCall& kept, const KeptCallAnswer& answer) {
  const bool isNewRun =
      !call.db.Any("SELECT 1 FROM keptCalls WHERE player = ? AND run = ?", {call.caller, kept.run});
  call.db.Run("REPLACE INTO keptCalls (player, run, number, time, answer) VALUES (?, ?, ?, ?, ?)",
              {call.caller, kept.run, kept.number, call.now, Crypto::ToBase64(Packer::Pack(answer))});
  // A device that was away while the others had so many runs would have its last call carried out again.
  if (isNewRun)
    call.db.Run(
        "DELETE FROM keptCalls WHERE rowid IN "
        "(SELECT rowid FROM keptCalls WHERE player = ? ORDER BY rowid DESC LIMIT -1 OFFSET 200)",
        {call.caller});
}

}  // namespace engine::store
