#pragma once

#include <memory>
#include <optional>

#include "engine/outside/backend/Backend.h"
#include "engine/outside/backend/BackendStore.h"
#include "projects/skelvane/data/profile/ProfileSkelvane.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/TestClient.h"

namespace Morvik {

class DataAbilityBase;
class DataResource;
class DataUnitSkelvane;

// What a test wants of a client of the hunt; everything may be left out.
struct HuntSetup {
  TestSetup client = {};  // it needs no project
  // In memory. Clients that share it see each other's accounts.
  std::shared_ptr<engine::BackendStore> store = std::make_shared<engine::BackendStore>();
  std::string device = "device";  // the same id finds the same account
  double utc = 1'800'000'000;     // the time at the start
  bool startsFirstMatch = false;  // as the main page does for a new player
  bool logsIn = true;             // else the test calls LogIn, after it has changed what it likes
};

// The framework writes an error line for each row of a leaderboard that it creates.
struct HuntTraces {
  engine::ExpectedError memberCreated{"Create: members.", engine::ExpectedError::anyNumber};
};

// The whole project "skelvane": started, logged in, and past the question for consent.
class HuntClient : private HuntTraces, public TestClient {
 public:
  explicit HuntClient(const HuntSetup& setup = {});

  // Runs frames until the player's data has arrived and the main page is open. It fails the test if that
  // never happens.
  void LogIn();
  // Moves the calendar on, and runs a frame. Calls to the backend that were under way end first.
  void PassTime(double seconds);

  // The player's records, by the ids of their references.
  ProfileSkelvane* Profile();
  DataUnitSkelvane* Character(const std::string& id);
  DataAbilityBase* Item(const std::string& id);
  DataResource* Resource(const std::string& id);

  // Gives the player money, cards or items, on the device and on the backend alike.
  void Give(const std::string& id, int32_t amount);
  // Puts a character at this level on both sides, and selects him.
  void Choose(const std::string& character, int32_t level = 0);
  // Works on the store as the backend would in a call of this player.
  void OnServer(const std::function<void(engine::store::Transaction&)>& work);

 private:
  const bool startsFirstMatch_;
};

// A device on which the game can be closed and started again, with its files and its account:
//
//   HuntDevice device;
//   device->Character("units.mona")->LevelUp(device->Profile());
//   device.Restart(3600);
class HuntDevice {
 public:
  explicit HuntDevice(HuntSetup setup = {});

  HuntClient* operator->() { return &*client_; }
  // Closes the game, and starts it so many seconds later. That is a new login.
  void Restart(double secondsLater = 0);
  // The same, but the game was killed after its last frame.
  void Kill();
  // Like Restart, with an empty data folder, so that everything comes from the backend.
  void Reinstall();
  // Like Restart, with an empty backend, so that everything comes from the device.
  void LoseStore();

 private:
  HuntSetup setup_;
  std::optional<engine::TemporaryFolder> folder_;
  std::optional<HuntClient> client_;
};

}  // namespace Morvik
