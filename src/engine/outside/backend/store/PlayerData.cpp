/*
 * Keeps two sets of texts for each player, data and notes, and limits their size together. Write
 * and SetNote store first and then call NoteGrowth, so the measured sum includes the new text, and
 * a refusal relies on the transaction being undone. For the caller this only sets hasGrown, so
 * CheckGrowth has to run before the work is final.
 */
#include "engine/outside/backend/store/PlayerData.h"

#include "engine/objects/Text.h"
#include "engine/outside/backend/store/Bounds.h"

namespace engine::store {

TextMap PlayerData::Read(Transaction& call, const std::string& player, const std::vector<std::string>& keys) {
  // Bound into the query as 1 or 0: the owner sees each entry, others only public ones. What is
  // hidden is left out without an error, like a missing key.
  const int64_t isOwn = player == call.caller;
  TextMap entries;
  for (const std::string& key :
       keys.empty() ? call.db.Texts("SELECT key FROM data WHERE player = ?", {player}) : keys) {
    if (entries.contains(key)) continue;
    for (std::string& value :
         call.db.Texts("SELECT value FROM data WHERE player = ? AND key = ? AND (isPublic OR ?)",
                       {player, key, isOwn})) {
      entries.set(key, std::move(value));
    }
  }
  return entries;
}

void PlayerData::Write(Transaction& call, const std::string& player, std::string_view key,
                       std::string_view value, DataPermission permission) {
  call.db.Run("REPLACE INTO data (player, key, value, isPublic) VALUES (?, ?, ?, ?)",
              {player, key, value, int64_t{permission == DataPermission::Public}});
  // lastActive is exempt, so a player at his limit can still be noted as active.
  if (key != lastActive) NoteGrowth(call, player, key);
}

void PlayerData::NoteGrowth(Transaction& call, const std::string& player, std::string_view newKey) {
  bounds::CheckLength(newKey);
  if (player != call.caller) return CheckSize(call, player);
  call.hasGrown = true;
}

void PlayerData::CheckGrowth(Transaction& call) {
  // The exchange clears the flag, so a second check measures nothing until more is written.
  if (std::exchange(call.hasGrown, false)) CheckSize(call, call.caller);
}

void PlayerData::CheckSize(Transaction& call, const std::string& player) {
  // The casts make length count bytes rather than characters. A sum equal to mostData is still
  // allowed.
  const Database::Row bytes = call.db.Query(
      "SELECT ifnull(sum(length(CAST(key AS BLOB)) + length(CAST(value AS BLOB))), 0) FROM "
      "(SELECT key, value FROM data WHERE player = ?1 UNION ALL SELECT key, value FROM notes WHERE player = "
      "?1)",
      {player})[0];
  if (bytes.Whole(0) > bounds::mostData) throw Refusal("The player has too much data");
}

void PlayerData::Remove(Transaction& call, const std::string& player, std::string_view key) {
  call.db.Run("DELETE FROM data WHERE player = ? AND key = ?", {player, key});
}

void PlayerData::NoteActivity(Transaction& call) {
  // Calls come in bursts, and the store is faster with one that changes nothing.
  const std::string now = ToText(static_cast<int64_t>(call.now));
  // Whole seconds let this test save writes: calls at 1000.2 and 1000.9 both give 1000, and the
  // second changes nothing.
  if (!call.db.Any("SELECT 1 FROM data WHERE player = ? AND key = ? AND value = ?",
                   {call.caller, lastActive, now}))
    Write(call, call.caller, lastActive, now, DataPermission::Public);
}

std::optional<std::string> PlayerData::Note(Transaction& call, const std::string& player,
                                            std::string_view key) {
  const auto values = call.db.Texts("SELECT value FROM notes WHERE player = ? AND key = ?", {player, key});
  return values.empty() ? std::nullopt : std::optional(values[0]);
}

TextMap PlayerData::Notes(Transaction& call, const std::string& player, std::string_view prefix) {
  TextMap notes;
  // instr takes the prefix literally, where LIKE would treat % and _ as wildcards.
  for (const Database::Row& row :
       call.db.Query("SELECT key, value FROM notes WHERE player = ? AND instr(key, ?) = 1 ORDER BY rowid",
                     {player, prefix})) {
    notes.set(row.Text(0), row.Text(1));
  }
  return notes;
}

void PlayerData::SetNote(Transaction& call, const std::string& player, std::string_view key,
                         std::string_view value) {
  // REPLACE makes a new row, so a rewritten note moves to the end of the order in Notes.
  call.db.Run("REPLACE INTO notes (player, key, value) VALUES (?, ?, ?)", {player, key, value});
  NoteGrowth(call, player, key);
}

void PlayerData::RemoveNote(Transaction& call, const std::string& player, std::string_view key) {
  call.db.Run("DELETE FROM notes WHERE player = ? AND key = ?", {player, key});
}

}  // namespace engine::store
