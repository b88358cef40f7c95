/*
 * Signs the player in with a proof from the backend, kept until SignOut.
 */
#include "engine/outside/signin/SignIn.h"

#include "engine/outside/backend/Backend.h"
#include "engine/scene/Client.h"

namespace engine {

void SignIn::Authenticate(Event<bool> result) {
  Client& client = Client::Current();
  isUnreachable_ = false;
  // Posted, so that the answer comes later here too.
  if (!userAgrees) return client.Post([result] { result(false); });
  const auto onProof = [this, result](const std::string& proof) {
    proof_ = proof;
    isAuthenticated_ = true;
    result(true);
  };
  const auto onError = [this, result](const BackendError& error) {
    // A refusal is an answer, so the service was reached.
    isUnreachable_ = !error.isRefusal;
    result(false);
  };
  client.Of<Backend>().IssueSignInProof(kind_, user, {listener_.Get(), onProof}, {listener_.Get(), onError});
}

void SignIn::SignOut() {
  isAuthenticated_ = false;
  proof_.clear();
}

}  // namespace engine
