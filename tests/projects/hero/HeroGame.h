#pragma once

#include <map>
#include <optional>
#include <string>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/TestClient.h"
#include "ui/pages/Page.h"

namespace Morvik {

class DataStagesHero;
class DataTowerHero;
class DataUnitsHero;

// The jumping hero on a device on which he can be closed and started again:
//
//   HeroGame game;
//   game.Give("resources.gold", 500);
//   game.Open(Page::Inventory);
//   game.Hand().Click("Lying/Row/List/Random");
class HeroGame : private engine::TemporaryFolder {
 public:
  // The files lie over those of the game, by their paths.
  explicit HeroGame(std::map<std::string, std::string> files = {});
  // For the first stage: a long meadow with nobody on it.
  static std::map<std::string, std::string> Meadow();

  void Restart(double secondsLater = 1);
  TestClient& Client() { return *client_; }
  engine::Driver& Hand() { return client_->driver; }
  void Run(double seconds) { client_->Run(seconds); }
  // Asks for a page and waits until it is open.
  void Open(Page page, const Params& payload = {});
  void Send(Message message, const Params& parameters = {});

  static DataUnitsHero* Units();
  static DataStagesHero* Stages();
  static DataTowerHero* Tower();
  static double Amount(const std::string& resource);
  static void Give(const std::string& resource, double amount);

 private:
  void Launch();

  std::map<std::string, std::string> files_;
  double time_ = 1861876800;  // seconds since 1970
  std::optional<TestClient> client_;
};

// Only the services and the records, for rules that need no scene.
class HeroRecords : public TestClient {
 public:
  explicit HeroRecords(std::map<std::string, std::string> files = {});
};

}  // namespace Morvik
