#pragma once

#include <vector>

#include "engine/device/Key.h"
#include "engine/maths/Vector3.h"

namespace Morvik {

class TestClient;
class VehiclePursuit;

// Somebody at the wheel of the hunted car. Every 0.3 seconds he thinks of where all cars will be in the next
// ones, and 0.2 seconds later he steers.
class PursuitDriver {
 public:
  // Without luring, he looks only where he drives.
  PursuitDriver(TestClient& client, bool lures) : client_(client), lures_(lures) {}

  // To be called ten times a second.
  void Steer();

 private:
  // A car as he expects it to go on.
  struct Mover {
    engine::Vector3 place;
    float heading, turn, speed;  // degrees, degrees and metres a second

    explicit Mover(const VehiclePursuit* car);
    void Drive(float turnWanted, float mostSpeed);
    float AngleTo(const engine::Vector3& other) const;
  };

  // -1 is left, 1 is right.
  int32_t Choose() const;
  // What it is worth to turn to this side for so many seconds.
  float Value(std::vector<Mover> hunters, int32_t side, float seconds) const;
  void Hold(engine::Key key, bool held);

  TestClient& client_;
  bool lures_;
  int32_t tick_ = 0, chosen_ = 0, steered_ = 0;
};

}  // namespace Morvik
