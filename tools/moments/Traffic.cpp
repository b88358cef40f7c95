#include "Moments.h"
#include "projects/traffic/taxi/level/LevelTraffic.h"
#include "projects/traffic/taxi/run/GameControllerTraffic.h"
#include "projects/traffic/taxi/vehicle/VehicleTraffic.h"
#include "tests/projects/traffic/launch/LaunchGame.h"
#include "tests/projects/traffic/taxi/TaxiGame.h"

namespace Morvik {

// In a bend, before a busy road, and before a train.
void ShowTaxi(Picture& picture) {
  for (const auto& [level, seconds] : {std::pair{3, 8}, {5, 7}, {7, 5}}) {
    TaxiGame game(level);
    game.Start();
    for (int32_t i = 0; i < seconds; i++) game.Drive(1);
    picture.Take(game.client);
  }
}

// The driver flies under balloons.
void ShowLaunch(Picture& picture) {
  LaunchGame game;
  game.Start();
  game.DriveTo(104);  // on the ramp
  game.Throw(45);
  game.client.Run(1.1);
  picture.Take(game.client);
}

}  // namespace Morvik
