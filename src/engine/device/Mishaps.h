#pragma once

#include <deque>
#include <map>
#include <optional>
#include <set>
#include <string>

#include "engine/objects/Enum.h"

namespace engine {

// What can go wrong with the player's progress or account. Each has its texts in Texts/Mishaps.texts.
ENGINE_ENUM(Mishap, int32_t, NotSaved, FileRestored, ProgressLost, SettingsLost, AccountLost, CopyLoaded,
            BackendUnreachable, BackendLocked, BackendFailed, BackendRestored, BackendNew, SignInTaken,
            ServerIsAnother, ServerOfOtherVersion, CallRefused)

// What the player has yet to be told. Whoever reports a mishap also logs its file and cause.
class Mishaps {
 public:
  // For the current client. He is told of each kind once a run.
  static void Report(Mishap mishap);
  // For the answer to something that he has just tried: he is told each time.
  static void Repeat(Mishap mishap);
  // With something for the place in its text that is marked "{0}".
  static void Repeat(Mishap mishap, const std::string& details);

  // Whether it has been reported in this run.
  bool Has(Mishap mishap) const { return reported_.contains(mishap); }
  bool AreTold() const { return untold_.empty(); }
  // The oldest one that he hasn't been told of.
  std::optional<Mishap> Take();
  // Those of the last one that was taken.
  const std::string& Details() const { return details_; }

 private:
  std::set<Mishap> reported_;
  std::deque<Mishap> untold_;
  std::map<Mishap, std::string> untoldDetails_;
  std::string details_;
};

}  // namespace engine
