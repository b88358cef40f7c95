#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "engine/maths/Vector3.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/TestClient.h"
#include "world/input/ButtonMode.h"

namespace Morvik {

class GameControllerVelkarro;
class RagdollController;
class StatisticDataVelkarro;
class VehicleVelkarro;

// The launch game in the hands of a player.
class LaunchGame {
 public:
  // Begins with the challenge of that place in the list, unless the folder has a game that was begun.
  explicit LaunchGame(int32_t challenge = 0, uint64_t seed = 1, const std::string& dataFolder = {});

  GameControllerVelkarro* Game();
  VehicleVelkarro* Car();
  RagdollController* Driver();
  StatisticDataVelkarro* Score();
  engine::Vector3 Place();  // of the driver

  // Without the fly-over.
  void Start();
  // With a full throttle to that distance from the start. The hand steers in each frame, from -1 to 1.
  bool DriveTo(
      float z, const std::function<float()>& hand = [] { return 0.0f; });
  void Button(ButtonMode mode);
  // Lets go when the gauge shows so many degrees.
  void Throw(float degrees);
  // False if the attempt goes on.
  bool RunToResult(double seconds = 60);
  void ToHangar();
  // Of those that were asked for.
  int32_t Results() const;

  TestClient client;
  MessageRecorder messages{StaticType::UI};

 private:
  Link<GameControllerVelkarro> game_;
};

}  // namespace Morvik
