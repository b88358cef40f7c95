#pragma once

#include <string>

#include "tests/support/DirectCarrier.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/TestClient.h"

namespace Morvik {

namespace Samples {
class Fighter;
}

// What must outlive the client.
struct ArenaSurroundings {
  engine::DirectCarrier carrier;
  // The line to the room server breaks, once.
  bool cutsLine = false;
  // The rules write each change of phase as an error.
  engine::ExpectedError traces[4] = {
      engine::ExpectedError("OnStartWaiting", engine::ExpectedError::anyNumber),
      engine::ExpectedError("OnStartGame", engine::ExpectedError::anyNumber),
      engine::ExpectedError("OnEndGame", engine::ExpectedError::anyNumber),
      engine::ExpectedError("OnStartExit", engine::ExpectedError::anyNumber)};
  // So do hit points a hit on what has fallen: a blast and the barrel that it sets off may both reach the
  // dummy.
  engine::ExpectedError lateBlasts{"Dummy Damage", engine::ExpectedError::anyNumber};
};

// The seconds of a match's phases, where they shall not be those of the game.
struct MatchTimes {
  int32_t countdown = 0, game = 180, result = 12;
};

// A client of the project "arena", in its lobby, with a room server of its own that checks the login.
class ArenaClient : public ArenaSurroundings, public TestClient {
 public:
  // The setup needs no project. In the content "arena-range" the desert's recruits only stand, before a row
  // of weapons that lie there.
  explicit ArenaClient(TestSetup setup = {.content = "arena-range"}, MatchTimes times = {},
                       bool signsIn = true);

  // Goes to a map, as the start button would, and runs until the game, or else its countdown, has begun.
  void StartMatch(const std::string& map = "arena");
  // From the open battle menu to the lobby, by its buttons.
  void LeaveMatch();
  // Until the next level has arrived and its windows have opened.
  void RunUntilLoaded(double seconds = 5);
  // By the name of his scene object: "Player", "Boris".
  Samples::Fighter* Fighter(const std::string& name);
  // The player steps on the range's pad with the rifle, and from there into the gap of the row, before Boris.
  void TakeTheRifle();
  // Turns the player's eye to a point, by the mouse.
  void LookAt(const engine::Vector3& point);
};

}  // namespace Morvik
