#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/services/ExtensionsBase.h"
#include "engine/objects/Text.h"
#include "projects/skelvane/match/GameControllerSkelvane.h"
#include "projects/skelvane/network/ConnectorSkelvanePUN2.h"
#include "projects/skelvane/units/UnitControllerSkelvane.h"
#include "tests/projects/skelvane/HuntClient.h"
#include "tests/support/Network.h"
#include "ui/pages/Page.h"

namespace Morvik {

// What a test wants of a match; everything may be left out.
struct HuntMatchSetup {
  // One client for each. The first makes the room and is its master; a hunter joins no room, so he must be
  // first.
  std::vector<std::string> characters = {"units.mona"};
  // The id of a real map. None: a flat field of 60 by 60 metres with cages, generators and the gates, and
  // figures without a mesh, which load much faster. It is tests/content/skelvane-field/, and takes the
  // mansion's id and quests.
  std::string map = {};
  double delay = 0;                               // seconds from one client to another
  bool botsThink = false;                         // else they stand where they are, and the test moves them
  int64_t battles = 12;                           // that each player has behind him
  std::map<std::string, std::string> files = {};  // content of the test's own
  uint64_t seed = 1;
  // On each client when it has logged in: to give it items, say.
  std::function<void(HuntClient&)> prepare = {};
  // Else the test takes the steps itself: EnterLobby, FillLobby, LoadMap, Spawn.
  bool starts = true;
};

// One to five clients of the hunt in one match, around a room server of their own. Bots fill the other
// places.
//
//   HuntMatch match({.characters = {"units.garik", "units.mona"}, .delay = 0.1});
//   match.Move(1, {0, 0, 5});
//   match.Run(1);
//   auto on = match.On(0);  // the hunter's client
//   EXPECT_EQ(match.Unit(1)->Transform()->Position().z, 5);
//
// Players are numbered like `characters`, and the bots follow them: survivors first, then the hunter.
class HuntMatch {
 public:
  static constexpr int32_t places = 5;

  explicit HuntMatch(HuntMatchSetup setup = {});
  // For HuntMatchSetup::files: leaves out the meshes of the characters.
  static std::map<std::string, std::string> WithoutFigures();

  // The steps into the match. All clients enter the room; bots fill it.
  void EnterLobby();
  void FillLobby();
  // One bot joins at once. The current client must be the master.
  static void AddBot();
  // Until every client shows the countdown; and until it has its unit and the objectives have begun.
  void LoadMap();
  void Spawn();

  void Run(double seconds);
  // Fails the test if the condition doesn't hold in time.
  void RunUntil(std::string_view what, const std::function<bool()>& holds, double seconds = 30);
  // Until nobody panics. The hunter may frighten the survivors as soon as an objective is completed.
  void WaitForCalm();
  void SetDelay(double seconds) { network.carrier.delay = seconds / 2; }
  // Closes the client's window.
  void Quit(int32_t client);

  // Makes a client the current one for as long as the result lives. Otherwise the last one is.
  [[nodiscard]] engine::Client::Scope On(int32_t client) { return engine::Client::Scope(Client(client)); }
  HuntClient& Client(int32_t client) { return *clients_.at(client); }
  // Calls the function on each client that hasn't quit, with its number.
  void OnAll(const std::function<void(int32_t)>& act);
  // Whether the condition holds on each of them.
  bool OnEach(const std::function<bool()>& holds);

  // These answer for the current client.
  static GameControllerSkelvane* Game();
  static ConnectorSkelvanePUN2* Connector();
  static Page CurrentPage();
  // Its copy of a player's unit; none before the spawn and after he has left.
  UnitControllerSkelvane* Unit(int32_t player);
  static UnitControllerSkelvane* Hunter();

  const std::string& Id(int32_t player) const { return ids_.at(player); }
  // The client that runs the player's unit: his own, or the master for a bot.
  int32_t HostOf(int32_t player);
  // Puts the unit there at once, on all clients.
  void Move(int32_t player, const engine::Vector3& position, float yaw = 0);
  // Wounds a survivor as a blast would.
  void Wound(int32_t player, float damage);

  engine::Network<HuntClient> network;

 private:
  void AddClient(const std::string& character);
  void SkipUntil(std::string_view what, const std::function<bool()>& holdsOnClient);
  void StopBots();

  HuntMatchSetup setup_;
  std::shared_ptr<engine::BackendStore> store_ = std::make_shared<engine::BackendStore>();
  std::vector<HuntClient*> clients_;  // none for one that has quit
  std::vector<std::string> ids_;
};

}  // namespace Morvik
