#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "engine/objects/Event.h"
#include "engine/objects/Map.h"
#include "engine/outside/backend/BackendLine.h"
#include "engine/outside/backend/BackendResults.h"

namespace engine {

class Backend;

// A client's calls that change what a player owns. Each is kept until the backend has answered it, and sent
// again for as long as that takes, in the old order. Each player's wait for a session of his, and for those
// that are on their way with an earlier one.
//
// Whoever saves the player's records writes `Text` with them, and so a device never has the effect of a call
// without the call, or the other way round.
class KeptCalls {
 public:
  explicit KeptCalls(Backend& backend);

  // A call was made. Who listens saves it before the player sees its effect, and then calls Send; without a
  // listener it is sent at once.
  Event<> made;
  // The backend has refused a call whose effect the player may have seen.
  Event<const BackendError&> refused;

  // The request of store::Calls has no session. One that waits is replaced by the next with the same subject,
  // unless that is empty.
  void Add(const BackendLine::Call& told, const BackendSession& session, const std::string& subject,
           std::string request, BackendLine::Answer answer);
  // A call that is going to be made. If the game ends before that, it is made at the next start, as of now.
  // The next with the same subject replaces it.
  void Plan(const BackendLine::Call& told, const BackendSession& session, const std::string& subject,
            std::string request);
  void DropPlan(const std::string& subject) { planned_.erase(subject); }
  void Send();
  void LogIn(const BackendSession& session);
  // The account is gone.
  void Forget(const std::string& playerId);

  bool AreWaiting(const std::string& playerId) const;
  // Of all calls of this run. What the backend has told since describes the player as his device does, if it
  // is still the same and none are waiting.
  int64_t Number() const { return number_; }

  std::string Text() const;
  // Adds those of an earlier run.
  void Restore(const std::string& text);

 private:
  struct Entry {
    std::string run;
    int64_t number = 0;  // none yet for a planned one
    std::string playerId;
    double time = 0;  // seconds since 1970, UTC
    BackendLine::Call told;
    std::string request;
    std::string subject = {};
    BackendLine::Answer answer = {};
    std::optional<BackendSession> sentWith = {};  // none while it isn't on its way
  };

  void Send(Entry& entry, const BackendSession& session);
  // The players who have a newer session than calls of theirs that are on their way.
  std::set<std::string> Held() const;
  void OnAnswer(const std::string& run, int64_t number, const BackendSession& session,
                const BackendError* failure, std::string_view bytes);
  void End(const Entry& entry, const KeptCallAnswer& answer);
  void TryAgainLater();
  void Poll();

  Backend& backend_;
  const std::string run_;
  int64_t number_ = 0;
  std::vector<Entry> waiting_;
  Map<std::string, Entry> planned_;            // by subject
  Map<std::string, BackendSession> sessions_;  // by player
  std::shared_ptr<BackendLine::Chain> chain_;
  double pauseEnd_ = 0;  // real time
  bool isPolling_ = false;
};

}  // namespace engine
