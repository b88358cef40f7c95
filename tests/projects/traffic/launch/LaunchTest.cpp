/*
 * Plays each chosen stage with four aiming angles and prints what came of every throw, as a table
 * for tuning by eye. It has no expectations, so its use lies in the printed lines and in the
 * pictures taken at an aim of 20. STAGE in the environment picks one stage, and TRACE adds the
 * driver's path once a second.
 */
#include <gtest/gtest.h>

#include "engine/maths/Maths.h"
#include "engine/physics/Body.h"
#include "projects/traffic/launch/driver/RagdollController.h"
#include "projects/traffic/launch/run/GameControllerVelkarro.h"
#include "projects/traffic/launch/run/StatisticDataVelkarro.h"
#include "projects/traffic/launch/vehicle/VehicleVelkarro.h"
#include "tests/projects/traffic/launch/LaunchGame.h"

namespace Morvik {
namespace {

TEST(LaunchTest, Scratch) {
  const char* only = std::getenv("STAGE");
  // Without STAGE the stages 0 to 5 are played; with STAGE=3 the loop begins at 3 and ends before
  // 4.
  for (int stage = only ? atoi(only) : 0; stage < (only ? atoi(only) + 1 : 6); stage++) {
    for (float aim : {5.0f, 20.0f, 40.0f, 60.0f}) {
      LaunchGame game(stage);
      const std::string name = "launch-" + std::to_string(stage) + "-" + std::to_string(int(aim));
      game.Start();
      if (aim == 20) game.client.Run(0.5);
      if (aim == 20) game.client.Picture(name + "-start");
      game.DriveTo(104, [&] {
        const engine::Vector3 p = game.Car()->transform->Position();
        // A slalom: the car heads for x = 2.6 from z = 34 to 50, for -2.6 up to 66, and for the
        // middle elsewhere. Stages 1 and 4 are driven straight.
        const float goal = stage == 1 || stage == 4 || p.z < 34 || p.z > 66 ? 0 : p.z < 50 ? 2.6f : -2.6f;
        const float yaw = engine::Maths::DeltaAngle(0, game.Car()->transform->EulerAngles().y);
        // The yaw term keeps the car from swinging past its goal: at x = 0 with a goal of 2.6 the
        // hand is 0.78, and 10 degrees of yaw towards it leave 0.28.
        return std::clamp((goal - p.x) * 0.3f - yaw * 0.05f, -1.0f, 1.0f);
      });
      const engine::Vector3 p = game.Car()->transform->Position();
      const float nitro = game.Car()->Nitro()->current, speed = game.Car()->rigidbody->Velocity().Length();
      game.Throw(aim);
      engine::Vector3 top = game.Place();
      bool over = false;
      const float thrown = game.Driver()->rigidbody->Velocity().Length();
      int i = 0;
      // 200 steps of 0.25 s give a throw 50 s before it is printed as NONE.
      for (; i < 200 && !over; i++) {
        over = game.RunToResult(0.25);
        if (game.Place().y > top.y) top = game.Place();
        if ((i == 3 || i == 8 || i == 16) && aim == 20) game.client.Picture(name + "-" + std::to_string(i));
        if (i % 4 == 0 && std::getenv("TRACE"))
          printf("   %.1f %.1f %.1f speed %.1f score %.1f\n", game.Place().x, game.Place().y, game.Place().z,
                 game.Driver()->rigidbody->Velocity().Length(), game.Score()->ResultCurrent());
      }
      if (aim == 20) game.client.Picture(name + "-end");
      printf(
          "STAGE %d aim %.0f car x %.1f speed %.1f nitro %.0f thrown %.1f top %.1f at %.0f end %.1f %.1f "
          "%.1f after %.1f s: %s total %.1f of %.0f\n",
          stage, aim, p.x, speed, nitro, thrown, top.y, top.z, game.Place().x, game.Place().y, game.Place().z,
          i * 0.25, over ? "result" : "NONE", game.Score()->Result()->current, game.Score()->Result()->max);
      fflush(stdout);
    }
  }
}

}  // namespace
}  // namespace Morvik
