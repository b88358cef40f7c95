#pragma once

#include <cstdint>
#include <functional>

#include "engine/maths/Vector3.h"
#include "tests/support/TestClient.h"
#include "ui/pages/Page.h"
#include "world/input/ButtonMode.h"

namespace Morvik {

class GameControllerVelkarro;
class RagdollController;
class StatisticDataVelkarro;
class VehicleVelkarro;

// The launch game in the hands of a player who says the messages of its windows himself.
class LaunchGame {
 public:
  // Begins with the challenge of that place in the list.
  explicit LaunchGame(int32_t challenge = 0, uint64_t seed = 1);

  GameControllerVelkarro* Game() { return client.scenes.First<GameControllerVelkarro>(); }
  VehicleVelkarro* Car();
  RagdollController* Driver();
  StatisticDataVelkarro* Score();
  engine::Vector3 Place();  // of the driver

  void Page(Morvik::Page page);
  // Without the fly-over.
  void Start();
  // With a full throttle, to that distance from the start; a step of the steering hand in each frame.
  bool DriveTo(
      float z, const std::function<float()>& hand = [] { return 0.0f; });
  void Button(ButtonMode mode);
  // Lets go when the gauge shows so many degrees.
  void Throw(float degrees);
  // False if there is none in this time.
  bool RunToResult(double seconds = 60);
  void ToHangar();

  TestClient client;
};

}  // namespace Morvik
