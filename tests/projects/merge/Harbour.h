#pragma once

#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "projects/merge/data/board/DataSlots.h"
#include "projects/merge/data/profile/ProfileDunmarrows.h"
#include "tests/support/ServiceRecorders.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/TestClient.h"

namespace Morvik {

// The merge game on a device on which it can be closed and started again:
//
//   Harbour harbour({.step = 10});
//   harbour.Put(0, 1);
//   harbour.Put(1, 1);
//   harbour.Drag(0, 1);
struct HarbourSetup {
  int64_t step = 100;  // of the main tutorial; behind its end the guide is silent
  std::map<std::string, std::string> files = {};
  uint64_t seed = 1;
  bool phone = false;  // with adverts that have to be watched
  bool lies = false;   // the screen
};

class Harbour : private engine::TemporaryFolder {
 public:
  static constexpr double startTime = 1861876800;  // seconds since 1970

  explicit Harbour(HarbourSetup setup = {});

  // Ends the program, in order or by a crash, and starts it again so many seconds later.
  void Restart(double secondsLater = 1, bool crash = false);
  TestClient& Client() { return *client_; }
  engine::Driver& Hand() { return client_->driver; }
  void Run(double seconds) { client_->Run(seconds); }
  // Asks for a page and waits until it is open.
  void Open(const Params& request) {
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, request);
    Run(0.6);
  }

  DataSlots* Slots();
  DataSlot* Slot(int32_t n);
  double Gold();
  // Levels on the board, in its order; 0 for an empty slot.
  std::vector<int64_t> Levels();
  // An open unit of that level.
  void Put(int32_t slot, int64_t level, UnitState state = UnitState::Normal);
  void Drag(int32_t from, int32_t to);
  // Until the next start, adverts run until the test ends them. The game's own always go well.
  AdsRecorder* TakeOverAdverts();
  // Those that opened by themselves: a new ship, a new level.
  void CloseWindows();
  // The one that is open; another may follow.
  void CloseWindow();
  static std::string Berth(int32_t n) { return "Slot[" + std::to_string(n) + "]"; }
  static std::string UnitOfLevel(int64_t level);

 private:
  void Launch(double time);
  // What a player has who has been here before.
  void WritePlayer(const std::string& version) const;

  HarbourSetup setup_;
  std::optional<TestClient> client_;
  double time_ = startTime;
};

}  // namespace Morvik
