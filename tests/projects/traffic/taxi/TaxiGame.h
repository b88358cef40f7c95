#pragma once

#include <string_view>
#include <utility>

#include "engine/maths/Vector3.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/TestClient.h"

namespace Morvik {

class DataLevels;
class GameControllerTraffic;
class LevelTraffic;
class VehicleTraffic;
class Way;
enum class Page : int32_t;

// The taxi game in the hands of a player.
class TaxiGame {
 public:
  // What the data folder holds is carried on.
  explicit TaxiGame(int64_t level = 0, uint64_t seed = 1, const std::string& dataFolder = {});

  GameControllerTraffic* Game();
  VehicleTraffic* Taxi();
  LevelTraffic* Level();
  DataLevels* Levels();
  double Money();
  bool IsHeard(std::string_view clip);

  // Builds that level, and waits in the menu.
  void GoTo(int64_t level);
  // Leaves the menu.
  void Start();
  void Hold(bool held);
  // Drives until the run ends or the time is over, with an eye on what crosses the way. True if he arrives.
  bool Drive(double seconds);
  // Halts that many metres before each road, until he sees nobody who comes there. Then he drives without
  // another look. True if he arrives.
  bool DriveFromHalts(double seconds, float before);
  // He may try it some times.
  bool Win();
  // How often that page was asked for since the messages were cleared.
  int32_t Count(Page page) const;
  // Whether he would hit somebody whom he sees on the screen, unless he brakes now.
  bool MustBrake();

  TestClient client;
  MessageRecorder messages{StaticType::UI};

 private:
  // Of the way, on the level of another point.
  float Across(float z);
  // Where the lanes begin and end that he crosses next.
  std::pair<float, float> NextRoad();
  bool SeesSomebodyCome(std::pair<float, float> road);

  Link<GameControllerTraffic> game_;
  Link<LevelTraffic> level_;
};

}  // namespace Morvik
