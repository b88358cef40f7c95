/*
 * Plays many random attempts with one client and checks that each ends at most once, that no body
 * flies out of the world and that the stock of things stays the same. Attempt goes from hangar to
 * hangar and checks the bodies in every frame it drives or runs itself. Rest brings the hangar to
 * one known state after each round, without which two counts could not be compared. The seed fixes
 * the dice, so a failing attempt can be played again.
 */
#include <gtest/gtest.h>

#include "core/messages/Message.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "engine/physics/Body.h"
#include "projects/traffic/data/launch/DataChallengeVelkarro.h"
#include "projects/traffic/data/launch/DataUnitVelkarro.h"
#include "projects/traffic/launch/driver/RagdollController.h"
#include "projects/traffic/launch/driver/UnitPartPhys.h"
#include "projects/traffic/launch/run/GameControllerVelkarro.h"
#include "projects/traffic/launch/vehicle/VehicleVelkarro.h"
#include "tests/projects/traffic/launch/LaunchGame.h"
#include "tests/support/RunLength.h"
#include "tests/support/Stock.h"
#include "ui/pages/Page.h"
#include "world/input/Axis.h"
#include "world/input/IInput.h"

namespace Morvik {
namespace {

// Takes any car, drives, aims and steers at random, and now and then gives up.
class RandomLauncher {
 public:
  explicit RandomLauncher(uint64_t seed) : dice_(seed) {
    // Any car may be drawn in Attempt, so all of them are bought first.
    for (DataUnitVelkarro* car : cars_->ItemsOf<DataUnitVelkarro>()) car->SetBought(true);
  }

  // From the hangar to the hangar.
  void Attempt() {
    // Results counts what was recorded since this call, so the page that Win asked for earlier
    // doesn't count for this attempt.
    game.messages.Clear();
    const auto cars = cars_->ItemsOf<DataUnitVelkarro>();
    cars_->SetCurrent(cars[Roll(static_cast<int32_t>(cars.size()))]);
    game.Start();
    // Five of six attempts throw, and one of five is left before its end.
    const bool throws = Roll(6) != 0, leaves = Roll(5) == 0;
    // Two of three times the car goes nearly straight, else the hand may be anywhere from -1 to 1.
    // It is held for the whole drive.
    const float hand = Roll(3) ? dice_.Float(-0.06f, 0.06f) : dice_.Float(-1, 1);
    game.DriveTo(throws ? dice_.Float(20, 125) : 300, [&] {
      Check();
      return hand;
    });
    if (Roll(6) == 0) Pause();
    if (throws) {
      game.Button(ButtonMode::Down);
      Run(dice_.Float(0, 5));
      // Who leaves may do so with the button still down, so the way to the hangar is tried in the
      // middle of aiming too.
      if (!leaves || Roll(2)) game.Button(ButtonMode::Up);
    }
    Steer(dice_.Float(-1, 1), dice_.Float(-1, 1));
    if (leaves) {
      Run(dice_.Float(0, 6));
    } else {
      EXPECT_TRUE(Run(60)) << "he never comes to rest";
      // The result page is asked for some time after the run has stopped, so the count waits half
      // a second.
      game.client.Run(0.5);
      EXPECT_EQ(game.Results(), 1);
    }
    Steer(0, 0);
    game.ToHangar();
    // An attempt that was left may or may not have had its result, but two are wrong in either
    // case.
    EXPECT_LE(game.Results(), 1);
    Check();
  }

  void Win() {
    game.Start();
    game.Game()->GetBonus(nullptr, BonusType::AddPoints, true, 1000.0f);
    game.Game()->OnResultPage();
  }

  // Passes the challenges until that of the skittles asks for stars, so that the hangar is always the same.
  void Rest() {
    auto* challenges = ExtensionsBase::GetDatas<DataChallengesVelkarro>(ReferenceType::Scenes);
    cars_->SetCurrent(cars_->ItemsOf<DataUnitVelkarro>()[0]);
    // At least one win comes first, as the task is looked at only after the hangar has been
    // entered.
    do {
      Win();
      challenges->SetCurrent(0);
      game.ToHangar();
    } while (challenges->CurrentLevel()->AdditionalTask->Id() != "tasks.stars");
    game.client.Run(5);
  }

  LaunchGame game;

 private:
  // The upper end is left out, as Attempt needs for its index: Roll(6) gives 0 to 5.
  int32_t Roll(int32_t sides) { return dice_.Int(0, sides); }

  void Steer(float x, float y) {
    BehaviourBase::InputController()->SetExternalAxis(Axis::Horizontal, x);
    BehaviourBase::InputController()->SetExternalAxis(Axis::Vertical, y);
  }

  void Pause() {
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::FastMenu, Page::GameMode});
    game.client.Run(1);
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::GameMode});
    game.client.Run(0.5);
  }

  // True when the attempt is over.
  bool Run(double seconds) {
    for (double time = 0; time < seconds && game.Game()->IsRunning(); time += 0.02) {
      game.client.Frame(0.02);
      Check();
    }
    return !game.Game()->IsRunning();
  }

  // Nothing that moves is lost.
  void Check() {
    std::vector<engine::Body*> bodies = {game.Car()->rigidbody};
    for (const UnitPartPhys* part : game.Driver()->Parts()) bodies.push_back(part->rigidbody);
    for (const engine::Body* body : bodies) {
      const engine::Vector3 place = body->Position();
      // Written as what is allowed, so that a place or speed that is not a number fails the
      // comparisons and is reported too.
      if (place.y > -0.3f && place.Length() < 1000 && body->Velocity().Length() < 500) continue;
      ADD_FAILURE() << body->object->name << " is at " << place.x << ", " << place.y << ", " << place.z;
    }
  }

  engine::Random dice_;
  // Declared after game, because members are built in this order and the list is fetched once the
  // client is there.
  DataUnitsVelkarro* cars_ = ExtensionsBase::GetDatas<DataUnitsVelkarro>(ReferenceType::Units);
};

TEST(RandomLaunches, EndOnceAndLeaveNothingBehind) {
  RandomLauncher player(7);
  const auto play = [&](int attempts) {
    for (int i = 1; i <= attempts && !HasFailure(); i++) {
      SCOPED_TRACE("attempt " + std::to_string(i));
      player.Attempt();
      // Every third attempt is followed by a win, so 18 attempts bring six and the challenges move
      // on in between.
      if (i % 3) continue;
      player.Win();
      player.game.ToHangar();
    }
    player.Rest();
  };
  Stock stock;
  player.game.Driver()->SetFire(true);  // sounds stay from their first use, and few drivers burn
  play(18);
  // Rest has closed the round, so this and the last call look at the same kind of hangar.
  stock.ExpectSame();
  play(engine::RunLength(18, 1000));
  stock.ExpectSame();
}

}  // namespace
}  // namespace Morvik
