/*
 * Finds, creates and changes the accounts of a title within a transaction. A login's key becomes a
 * hashed identity, which leads to a player through the table of devices or that of other sign-ins.
 * LogIn and Admit set the caller, on whom Link, Unlink and SetDisplayName then work, so one of
 * them has to come first. What isn't allowed raises a Refusal, and some methods rely on the
 * transaction to take back what they had already written.
 */
#include "engine/outside/backend/store/Accounts.h"

#include "engine/files/Crypto.h"
#include "engine/objects/Text.h"
#include "engine/outside/backend/store/Bounds.h"
#include "engine/outside/backend/store/KeptCallBook.h"
#include "engine/outside/backend/store/PlayerData.h"
#include "engine/outside/backend/store/Tickets.h"

namespace engine::store {

namespace {

// The value of this note lists the devices that have taken the mark, each followed by a semicolon.
constexpr std::string_view outdatedNote = "outdated";

// With the title in it, a ticket for one title is no session in another. MarkAllOutdated finds the
// sessions of all titles by the word in front, so the two must change together.
std::string SessionPurpose(const Transaction& call) { return "session " + call.title.id; }

// A device is the same whether it logs in as a desktop or as a phone.
bool IsDevice(LoginKind kind) {
  return kind == LoginKind::CustomId || kind == LoginKind::AndroidDevice || kind == LoginKind::IosDevice;
}

std::vector<std::string> PlayersBehind(Transaction& call, LoginKind kind, const std::string& identity) {
  if (IsDevice(kind)) {
    // The newest row comes first, so element 0 is the device's current account.
    return call.db.Texts("SELECT player FROM devices WHERE title = ? AND identity = ? ORDER BY rowid DESC",
                         {call.title.id, identity});
  }
  return call.db.Texts("SELECT player FROM logins WHERE title = ? AND kind = ? AND identity = ?",
                       {call.title.id, static_cast<int64_t>(kind), identity});
}

bool HasLogin(Transaction& call, const std::string& player, LoginKind kind) {
  return call.db.Any("SELECT 1 FROM logins WHERE player = ? AND kind = ?",
                     {player, static_cast<int64_t>(kind)});
}

}  // namespace

LoginResult Accounts::LogIn(Transaction& call, LoginKind kind, const std::string& key) {
  const std::string identity = Identity(call, kind, key);
  const std::vector<std::string> known = PlayersBehind(call, kind, identity);
  // Enter and the statements below work on the caller, so he must be known first.
  call.caller = known.empty() ? Create(call) : known[0];
  call.isNewAccount = known.empty();
  if (known.empty()) Enter(call, kind, identity);
  KeptCallBook::Begin(call);
  call.db.Run("UPDATE players SET lastLogin = ? WHERE id = ?", {call.now, call.caller});
  PlayerData::NoteActivity(call);
  // This only looks at the mark; TakeOutdatedMark is what records that a device has taken it.
  return {.session = {call.caller, Tickets::Issue(call.db, SessionPurpose(call), call.caller)},
          .newlyCreated = known.empty(),
          .isOutdated = PlayerData::Note(call, call.caller, outdatedNote).has_value()};
}

// Unlike LogIn it creates no account, sets no caller and leaves the last login as it was. It
// issues a session for each account found, for a device the current one first.
std::vector<BackendSession> Accounts::Find(Transaction& call, LoginKind kind, const std::string& key) {
  std::vector<BackendSession> sessions;
  for (const std::string& player : PlayersBehind(call, kind, Identity(call, kind, key)))
    sessions.push_back({player, Tickets::Issue(call.db, SessionPurpose(call), player)});
  return sessions;
}

void Accounts::MarkAllOutdated(Database& db) {
  // Who plays on would be taken back to what the store has. With a new session he brings it up to date.
  db.Run("DELETE FROM tickets WHERE purpose LIKE 'session %'");
  db.Run("REPLACE INTO notes (player, key, value) SELECT id, ?, '' FROM players", {outdatedNote});
}

bool Accounts::TakeOutdatedMark(Transaction& call, const std::string& device) {
  const std::optional<std::string> takers = PlayerData::Note(call, call.caller, outdatedNote);
  // With "phone;" in the note, the tablet gets true and leaves "phone;tablet;"; when it asks again
  // it gets false. The mark itself stays for other devices.
  const std::string taker = device + ";";
  if (!takers || takers->find(taker) != std::string::npos) return false;
  PlayerData::SetNote(call, call.caller, outdatedNote, *takers + taker);
  return true;
}

// A player of another title counts as unknown.
bool Accounts::Exists(Transaction& call, const std::string& player) {
  return call.db.Any("SELECT 1 FROM players WHERE id = ? AND title = ?", {player, call.title.id});
}

void Accounts::Admit(Transaction& call, const BackendSession& session) {
  // An unknown ticket has no holder, and that equals no player id. KeptCalls looks for this very
  // message to tell an ended session from other refusals.
  if (Tickets::Holder(call.db, SessionPurpose(call), session.ticket) != session.playerId) {
    throw Refusal(BackendError::notLoggedIn);
  }
  call.caller = session.playerId;
  PlayerData::NoteActivity(call);
}

void Accounts::Link(Transaction& call, LoginKind kind, const std::string& key, bool force) {
  const std::string identity = Identity(call, kind, key);
  // A device may have several accounts, so it is entered without asking who else has it.
  if (IsDevice(kind)) return Enter(call, kind, identity);
  const std::vector<std::string> holders = PlayersBehind(call, kind, identity);
  // Linking the same sign-in again changes nothing and is no error.
  if (!holders.empty() && holders[0] == call.caller) return;
  if (!force && !holders.empty()) throw Refusal(BackendError::signInTaken);
  if (!force && HasLogin(call, call.caller, kind))
    throw Refusal("The account has another sign-in of this kind");
  // With force, both checks are passed over and the REPLACE in Enter decides which rows give way.
  Enter(call, kind, identity);
}

void Accounts::Unlink(Transaction& call, LoginKind kind) {
  int64_t removed = call.db.Run("DELETE FROM logins WHERE player = ? AND kind = ?",
                                {call.caller, static_cast<int64_t>(kind)});
  // This removes all devices of the player, not just the one that he is using.
  if (IsDevice(kind)) removed += call.db.Run("DELETE FROM devices WHERE player = ?", {call.caller});
  if (removed == 0) throw Refusal("The account has no such sign-in");
  // Checked after the deletion, when the tables show what would remain. The refusal must get out
  // to Transact, whose rollback brings the rows back.
  if (!call.db.Any("SELECT 1 FROM logins WHERE player = ?1 UNION SELECT 1 FROM devices WHERE player = ?1",
                   {call.caller})) {
    throw Refusal("This sign-in is the only way into the account");
  }
}

void Accounts::Require(Transaction& call, const std::string& player) {
  if (!Exists(call, player)) throw Refusal("There is no such player");
}

AccountInfo Accounts::Info(Transaction& call, const std::string& player) {
  // Without this an unknown player would give an empty list below, and its element 0 doesn't
  // exist.
  Require(call, player);
  return {.playerId = player,
          .titleAccountId = player,
          .displayName = call.db.Texts("SELECT name FROM players WHERE id = ?", {player})[0],
          .hasGoogle = HasLogin(call, player, LoginKind::Google),
          .hasGameCenter = HasLogin(call, player, LoginKind::GameCenter),
          .hasFacebook = HasLogin(call, player, LoginKind::Facebook)};
}

void Accounts::SetDisplayName(Transaction& call, const std::string& name) {
  // cmp_greater compares the signed limit with the unsigned length by value; a plain comparison
  // would turn a negative limit into a huge one. With a limit of 32, a name of 33 is refused.
  if (name.empty() || !Text::IsValid(name) || std::cmp_greater(Text::Length(name), call.title.longestName)) {
    throw Refusal(Text::Format("A name has 1 to {0} characters", call.title.longestName));
  }
  call.db.Run("UPDATE players SET name = ? WHERE id = ?", {name, call.caller});
}

std::string Accounts::Identity(Transaction& call, LoginKind kind, const std::string& key) {
  if (key.empty()) throw Refusal("The login has no id");
  // The kind may have been read from bytes, where any number passes as an enum.
  if (kind < LoginKind::CustomId || kind > LoginKind::Facebook) throw Refusal("There is no such sign-in");
  if (kind != LoginKind::Google && kind != LoginKind::Facebook) return Tickets::Hash(key);
  // For these two the key is a ticket that was issued after a sign-in. The user behind it is
  // hashed, not the ticket, so a later ticket leads to the same account.
  const std::optional<std::string> user = Tickets::Holder(call.db, Tickets::ForSignIn(kind), key);
  if (!user) throw Refusal("The sign-in is not confirmed");
  return Tickets::Hash(*user);
}

// Ids are short, since players type those of their friends.
std::string Accounts::Create(Transaction& call) {
  while (true) {
    // Four bytes make eight hex digits.
    const std::string id = Text::ToUpper(Crypto::ToHex(Crypto::RandomBytes(4)));
    // An id that is already taken inserts no row, and the loop tries another.
    if (call.db.Run("INSERT OR IGNORE INTO players (id, title) VALUES (?, ?)", {id, call.title.id}))
      return id;
  }
}

// Among the accounts of a device the last one that was entered is current.
void Accounts::Enter(Transaction& call, LoginKind kind, const std::string& identity) {
  if (IsDevice(kind)) {
    // The offset skips one less than the limit, so a row comes back only if that many others
    // exist: with a limit of 3, the third is let in and the fourth refused. A pair that is already
    // there isn't counted, and so can be entered again at the limit.
    if (call.db.Any("SELECT 1 FROM devices WHERE player = ? AND identity <> ? LIMIT 1 OFFSET ?",
                    {call.caller, identity, bounds::mostDevices - 1}) ||
        call.db.Any("SELECT 1 FROM devices WHERE title = ? AND identity = ? AND player <> ? LIMIT 1 OFFSET ?",
                    {call.title.id, identity, call.caller, bounds::mostDevices - 1}))
      throw Refusal("The account has too many devices, or the device too many accounts");
    // REPLACE writes a new row even for a known pair, and its higher rowid makes this account the
    // first in PlayersBehind.
    call.db.Run("REPLACE INTO devices (title, identity, player) VALUES (?, ?, ?)",
                {call.title.id, identity, call.caller});
    return;
  }
  call.db.Run("REPLACE INTO logins (title, kind, identity, player) VALUES (?, ?, ?, ?)",
              {call.title.id, static_cast<int64_t>(kind), identity, call.caller});
}

}  // namespace engine::store
