#pragma once

#include <string>

#include "engine/objects/Event.h"
#include "engine/outside/backend/BackendResults.h"

namespace engine {

// Base of the accounts that a player has outside the game. They stand in for those of a phone: nobody is
// asked, and the user is the machine's, so that all his clients sign in as the same person.
class SignIn {
 public:
  std::string user = "user";
  bool userAgrees = true;  // else he cancels when he is asked

  bool IsAuthenticated() const { return isAuthenticated_; }
  // Empty while nobody is signed in.
  std::string UserId() const { return isAuthenticated_ ? user : ""; }
  // Tells at the start of a later frame whether he is signed in.
  void Authenticate(Event<bool> result);
  // The last attempt has failed although he agreed: its service couldn't be reached.
  bool IsUnreachable() const { return isUnreachable_; }
  void SignOut();

 protected:
  explicit SignIn(LoginKind kind) : kind_(kind) {}

  // The secret by which the backend knows the user; empty while nobody is signed in.
  const std::string& Proof() const { return proof_; }

 private:
  const LoginKind kind_;
  Ref<Object> listener_ = New<Object>();
  std::string proof_;
  bool isAuthenticated_ = false;
  bool isUnreachable_ = false;
};

}  // namespace engine
