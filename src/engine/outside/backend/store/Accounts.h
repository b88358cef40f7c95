#pragma once

#include <string>
#include <vector>

#include "engine/outside/backend/store/Transaction.h"

namespace engine::store {

// The players of a title, and the ways into their accounts: sign-ins, of which each belongs to one account,
// and devices. A device may have several accounts, and logs in to the one that was last linked to it.
class Accounts {
 public:
  // Makes the account when there is none. The key is an id, or the proof that a sign-in has yielded.
  static LoginResult LogIn(Transaction& call, LoginKind kind, const std::string& key);
  // Sessions for the accounts that the key opens, the current one first. It makes none.
  static std::vector<BackendSession> Find(Transaction& call, LoginKind kind, const std::string& key);
  // Names the caller, and notes that he is active. Refuses a session that isn't good.
  static void Admit(Transaction& call, const BackendSession& session);

  // A device keeps its other accounts. With `force` it takes the sign-in from another account, and the place
  // of one of its kind.
  static void Link(Transaction& call, LoginKind kind, const std::string& key, bool force);
  // Never the last way into the account.
  static void Unlink(Transaction& call, LoginKind kind);

  // Refuses an id that no player of the title has.
  static void Require(Transaction& call, const std::string& player);
  static AccountInfo Info(Transaction& call, const std::string& player);
  static void SetDisplayName(Transaction& call, const std::string& name);
  // Whether the title has this player.
  static bool Exists(Transaction& call, const std::string& player);
  // For a store that has gone back to an earlier copy: each account is told so at its logins. Each of its
  // devices may take the mark once, which answers whether it could.
  static void MarkAllOutdated(Database& db);
  static bool TakeOutdatedMark(Transaction& call, const std::string& device);

 private:
  // Whom a key stands for, in the form in which that is stored.
  static std::string Identity(Transaction& call, LoginKind kind, const std::string& key);
  static std::string Create(Transaction& call);
  static void Enter(Transaction& call, LoginKind kind, const std::string& identity);
};

}  // namespace engine::store
