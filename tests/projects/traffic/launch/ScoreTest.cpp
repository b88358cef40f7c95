/*
 * Checks how the launch game turns contacts into points, multipliers and completed extra tasks,
 * and what is forgotten or put back between attempts. Some tests call the controller's bonus
 * methods with made-up contacts, where the sums can be followed by hand. Others set bodies moving
 * in the real stages, so that the colliders and their masks take part. Lengths count from a line
 * at z = 110, and heights from the point given to SetShoot. The last test looks at adverts and the
 * rating page, which depend on the number of challenges passed.
 */
#include <gtest/gtest.h>

#include "core/messages/Message.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "data/values/DataLong.h"
#include "engine/physics/Body.h"
#include "engine/physics/SphereCollider.h"
#include "projects/traffic/data/launch/DataChallengeVelkarro.h"
#include "projects/traffic/launch/driver/RagdollController.h"
#include "projects/traffic/launch/props/IRestorableContainer.h"
#include "projects/traffic/launch/props/SkittleCollisionController.h"
#include "projects/traffic/launch/run/GameControllerVelkarro.h"
#include "projects/traffic/launch/run/GameResultVelkarro.h"
#include "projects/traffic/launch/run/StatisticDataVelkarro.h"
#include "projects/traffic/launch/stages/AdditionalTasksController.h"
#include "projects/traffic/launch/stages/SelectionPlaceExtraTasks.h"
#include "projects/traffic/launch/stages/StageLogic.h"
#include "screens/hud/BattleResult.h"
#include "tests/projects/traffic/launch/LaunchGame.h"
#include "tests/support/ExpectNear.h"
#include "tests/support/MessageRecorder.h"
#include "ui/pages/Page.h"

namespace Morvik {
namespace {

using engine::Vector3;

float Multiplier(LaunchGame& game) {
  // This ends the run, so the multiplier is read as the last step of a test. It comes from the
  // result that travels with the request for the page.
  game.Game()->OnResultPage();
  return game.messages.Last(Message::RequestPage).Get<GameResultVelkarro>()->Multiplier;
}

TEST(Score, MultipliesWhatIsBanked) {
  LaunchGame game;
  game.Start();
  GameControllerVelkarro* score = game.Game();
  score->GetBonus(nullptr, BonusType::AddPoints, true, 30.0f);
  score->GetBonus(nullptr, BonusType::IncreaseMultiplier, true, 1.0f);
  // The multiplier is 2 by now, so a lower one of 1.5 changes nothing and the 30 points become 60.
  score->GetBonus(nullptr, BonusType::SetMultiplierIfMax, true, 1.5f);
  score->OnResultPage();
  EXPECT_FLOAT_EQ(game.Score()->Result()->current, 60);
}

TEST(Score, ABurningRingCountsNearItsRimToo) {
  // One pass 3 above the centre of the ring and one 3 beside it, as a hit in the middle would say
  // nothing about the rim.
  for (const Vector3& aside : {Vector3(0, 3, 0), Vector3(-3, 0, 0)}) {
    SCOPED_TRACE(aside.x);
    LaunchGame game(3);
    game.Start();
    ASSERT_TRUE(game.DriveTo(104));
    game.Throw(60);
    game.client.Run(0.5);
    const engine::Transform* ring = game.Game()->CurrentStage()->transform->Find("Scenery/Hoop/Ring");
    ASSERT_TRUE(ring);
    // He starts 3 before the ring at 25 a second, so the 0.3 s below carry him about 7.5, well
    // through it.
    game.Driver()->rigidbody->SetPosition(ring->Position() + aside - Vector3(0, 0, 3));
    game.Driver()->rigidbody->SetVelocity({0, 0, 25});
    game.client.Run(0.3);
    EXPECT_FLOAT_EQ(Multiplier(game), 1.5f);
  }
}

TEST(Score, ABurningRingAndTheTargetBehindItAddUp) {
  // Both challenges have the hoop, but what lies behind it differs.
  for (const auto& [challenge, target] : {std::pair{5, "Scenery/Target"}, {3, "Scenery/Island"}}) {
    SCOPED_TRACE(target);
    LaunchGame game(challenge);
    game.Start();
    ASSERT_TRUE(game.DriveTo(104));
    game.Throw(60);
    game.client.Run(0.5);
    const engine::Transform* stage = game.Game()->CurrentStage()->transform;
    for (const char* thing : {"Scenery/Hoop/Ring", target}) {
      game.Driver()->rigidbody->SetPosition(stage->Find(thing)->Position() + Vector3(0, 3, -3));
      game.Driver()->rigidbody->SetVelocity({0, -5, 25});
      game.client.Run(0.5);
    }
    // The ring alone is worth 1.5 in the test above, so the target has added another 1 instead of
    // being dropped as a second hit.
    EXPECT_FLOAT_EQ(Multiplier(game), 2.5f);
  }
}

TEST(Score, CountsHeightsFromTheThrowAndLengthsFromTheLine) {
  LaunchGame game;
  game.Start();
  GameControllerVelkarro* score = game.Game();
  score->SetShoot({3, 10, 100});
  // This contact is 6 below the throw at height 10, and a fall brings no points.
  score->GetBonus(nullptr, BonusType::GetHeightIfMax, false, Vector3{0, 4, 120});
  EXPECT_EQ(game.Score()->ResultCurrent(), 0);
  score->GetBonus(nullptr, BonusType::GetHeightIfMax, false, Vector3{0, 24, 120});
  // 24 less the 10 of the throw. The distance of the contact plays no part.
  EXPECT_EQ(game.Score()->ResultCurrent(), 14);
  score->GetBonus(nullptr, BonusType::GetLengthIfMax, false, Vector3{8, 24, 150});
  // 150 less the line at 110: neither the z of the throw, which is 100, nor the sideways 8 counts.
  // The 40 takes the place of the 14 and is not added to it.
  EXPECT_EQ(game.Score()->ResultCurrent(), 40);
}

TEST(Score, ShowsWhatIsBankedWhileTheDriverFallsBack) {
  LaunchGame game;
  game.Start();
  GameControllerVelkarro* score = game.Game();
  score->SetShoot({3, 10, 100});
  const Vector3 contact = {0, 1, 150};
  score->GetBonus(game.client.scenes.First<CollisionController>(), BonusType::GetLengthIfMax, false, contact);
  score->SetContext(contact);
  // This place is worth 39, less than the 40 of the contact, so the number shown must not drop.
  score->ShowDistance({0, 1, 149});
  EXPECT_EQ(game.Score()->ResultCurrent(), 40);
  score->ShowDistance({0, 1, 152});
  // Past the contact the distance counts again: 152 - 110 = 42.
  EXPECT_EQ(game.Score()->ResultCurrent(), 42);
}

TEST(Score, ForgetsAnAttemptThatWasBrokenOff) {
  LaunchGame game;
  // The second attempt is the shorter one on purpose: if the 60 of the first were kept as the
  // best, it would hide the 42.
  for (const float end : {170.0f, 152.0f}) {
    game.Start();
    game.Game()->SetShoot({3, 10, 100});
    game.Game()->SetContext({0, 1, 150});
    game.Game()->ShowDistance({0, 1, end});
    EXPECT_EQ(game.Score()->ResultCurrent(), end - 110);
    game.ToHangar();
  }
}

// A stage with ten skittles, which are knocked over by giving them a speed instead of throwing the
// driver. Standing looks them up again at each call, so no pointers are carried from one attempt
// to the next.
class Skittles : public testing::Test {
 protected:
  std::vector<SkittleCollisionController*> Standing() {
    return game.Game()->CurrentStage()->object->GetAllBelow<SkittleCollisionController>();
  }
  void Knock(size_t from, size_t to) {
    const auto skittles = Standing();
    // Neighbours go to opposite sides, so that they leave their places instead of leaning on each
    // other. The range leaves out its end: 0 and 9 leave the tenth alone.
    for (size_t i = from; i < to; i++) skittles[i]->rig->SetVelocity({i % 2 ? 9.0f : -9.0f, 3, 9});
    game.client.Run(2);
  }

  LaunchGame game{1};
};

TEST_F(Skittles, AllOfThemAreWorthMoreInEachAttempt) {
  for (int attempt = 0; attempt < 3; attempt++) {
    SCOPED_TRACE(attempt);
    game.Start();
    ASSERT_EQ(Standing().size(), 10u);
    game.client.Run(1);
    EXPECT_EQ(game.Score()->ResultCurrent(), 0) << "they stand by themselves";
    Knock(0, 9);
    const float some = game.Score()->ResultCurrent();
    // Nine are surely down, each worth a point. They may take the tenth with them, which is why up
    // to 30 is accepted.
    EXPECT_GE(some, 9);
    EXPECT_LE(some, 30);
    Knock(0, 10);
    // All ten bring 30 instead of 10, and the skittles that had already fallen are not counted a
    // second time.
    EXPECT_EQ(game.Score()->ResultCurrent(), 30);
    game.Game()->OnResultPage();
    // Not on to the next challenge
    ExtensionsBase::GetDatas<DataChallengesVelkarro>(ReferenceType::Scenes)->SetCurrent(0);
    // The next round expects ten standing skittles and no points, so going to the hangar has to
    // restore both.
    game.ToHangar();
  }
}

TEST_F(Skittles, EachCountsOnceItHasLeftItsPlace) {
  game.Start();
  game.client.Run(1);
  engine::Body* skittle = Standing().back()->rig;
  // The second step goes from 1.5 on one side to 1.5 on the other, so the skittle passes its place
  // and is away from it once more. It still counts once.
  for (const float way : {1.5f, -3.0f}) {
    skittle->SetPosition(skittle->transform->Position() + Vector3{way, 0, 0});
    game.client.Run(1);
    EXPECT_EQ(game.Score()->ResultCurrent(), 1);
  }
}

TEST(Prop, PaysOnceAndStandsAgainAsBefore) {
  LaunchGame game(1);
  game.Start();
  auto* barrel = game.client
                     .Make(R"({
                       "Transform": {"position": [14, 0, 170]}, "Body": {"mass": 20, "collisionMode": "Continuous"},
                       "BoxCollider": {"center": [0, 1, 0], "size": [1.6, 2, 1.6]},
                       "CollisionController": {"bonus": 5, "mask": ["Player"]}
                     })")
                     ->Get<CollisionController>();
  // The barrel settles first, as its place is what the restored one is compared with.
  game.client.Run(1);
  const Vector3 place = barrel->transform->Position();
  const auto hit = [&] {
    engine::SceneObject* ball = game.client.Make(
        R"({"layer": "Player", "SphereCollider": {"radius": 0.4}, "Body": {"mass": 20, "useGravity": false, "collisionMode": "Continuous"}})");
    // The ball starts 4 before wherever the barrel lies now, so the second hit finds it even after
    // the first has moved it.
    ball->Get<engine::Body>()->SetPosition(barrel->transform->Position() + Vector3{0, 1, -4});
    ball->Get<engine::Body>()->SetVelocity({0, 0, 25});
    game.client.Run(0.4);
    // A ball left lying about could touch the barrel again after it has been restored.
    engine::Scenes::Destroy(ball);
    game.client.Run(0.1);
  };
  hit();
  EXPECT_EQ(game.Score()->ResultCurrent(), 5);
  EXPECT_GT(barrel->transform->Position().DistanceTo(place), 0.5f);
  hit();
  EXPECT_EQ(game.Score()->ResultCurrent(), 5);
  // Restoring has to undo the place, the speed and the tilt, and also make the barrel pay again:
  // the last hit brings 5 to 10.
  BehaviourBase::RestorableContainer()->RestoreAllItems();
  engine::ExpectNear(barrel->transform->Position(), place, 0.01f);
  EXPECT_LT(barrel->rig->Velocity().Length(), 0.1f);
  EXPECT_GT(barrel->transform->Up().y, 0.999f);
  hit();
  EXPECT_EQ(game.Score()->ResultCurrent(), 10);
}

TEST(ExtraTask, CountsTouchesHeightsAndLengths) {
  struct Case {
    TasksTypes type;
    float target;
    std::vector<Vector3> touches;  // of which the last completes the task
  };
  LaunchGame game;
  game.Start();
  // With the throw at height 10, a contact at 20 makes 10 of the 15 asked for and one at 26 makes
  // 16. In the third case a contact at 1 is 9 away from the throw, enough for 8.
  for (const Case& task : {Case{TasksTypes::pick, 3, {{}, {}, {}}},
                           Case{TasksTypes::jumpToHigh, 15, {{0, 20, 120}, {0, 26, 120}}},
                           Case{TasksTypes::jumpToHigh, 8, {{0, 12, 120}, {0, 1, 120}}},  // below counts too
                           Case{TasksTypes::jumpToLong, 80, {{0, 20, 185}, {0, 1, 191}}}}) {
    StatisticDataVelkarro* data = game.Score();
    data->AddTaskType = task.type;
    data->AdditionalTargetToComplete = task.target;
    // All cases share one game, so the touches of the case before are cleared.
    data->AddResultCurrent = 0;
    // The throw is at z = 105, before the line. A touch at 185 would make 80 from here and
    // complete the long jump, but from the line it is only 75; 191 makes 81.
    game.Game()->SetShoot({0, 10, 105});
    for (size_t i = 0; i < task.touches.size(); i++) {
      game.Game()->GetAdditionalBonus(nullptr, task.touches[i]);
      EXPECT_EQ(data->SubResultComplete(), i + 1 == task.touches.size()) << engine::ToText(task.type);
    }
  }
}

// Starts the run with this one among the extra tasks of its stage.
void StartWith(LaunchGame& game, TasksTypes type) {
  auto* level = ExtensionsBase::GetDatas<DataChallengesVelkarro>(ReferenceType::Scenes)->CurrentLevel();
  // If several tasks have this type, the last is taken; if none has, the level keeps the one it
  // had.
  for (const auto& task : level->Reference()->additionalTasks->items) {
    if (task->taskType == type) level->AdditionalTask = task;
  }
  SelectionPlaceExtraTasks* places = game.Game()->CurrentStage()->PlaceExtraTask();
  // The things of the former task go first, so that Tasks holds only those of the new one.
  places->DestroyTasks();
  places->Initialize(level);
  game.client.Run(2.5);
  ASSERT_FALSE(places->Tasks.empty());
  game.Start();
  game.Score()->AddTaskType = type;
  game.Score()->AdditionalTargetToComplete = static_cast<float>(level->AdditionalTask->targetToComplete);
}

TEST(ExtraTask, WhoeverFliesThroughTheGateHasDoneIt) {
  for (const int32_t challenge : {0, 3}) {
    LaunchGame game(challenge);
    StartWith(game, TasksTypes::jumpToLong);
    const auto& gates = game.Game()->CurrentStage()->PlaceExtraTask()->Tasks;
    engine::SceneObject* ball = game.client.Make(
        R"({"layer": "Player", "SphereCollider": {"radius": 0.4}, "Body": {"useGravity": false}})");
    // Without gravity the ball flies level, 5 above the foot of the gate. In 0.6 s it covers 15
    // and so ends well behind it.
    ball->Get<engine::Body>()->SetPosition(gates.front()->transform->Position() + Vector3{0, 5, -6});
    ball->Get<engine::Body>()->SetVelocity({0, 0, 25});
    game.client.Run(0.6);
    EXPECT_TRUE(game.Score()->SubResultComplete()) << game.Game()->CurrentStage()->object->name;
  }
}

// There is no nitro in those stages.
TEST(ExtraTask, AHighThrowTouchesABalloonOnItsWayToTheSkittles) {
  for (const int32_t challenge : {1, 4}) {
    LaunchGame game(challenge);
    StartWith(game, TasksTypes::jumpToHigh);
    ASSERT_TRUE(game.DriveTo(104));
    // No help is given after this: the angle alone has to bring him to a balloon.
    game.Throw(55);
    while (game.Driver()->controlled) game.client.Frame(0.02);  // until he touches something
    EXPECT_TRUE(game.Score()->SubResultComplete()) << game.Game()->CurrentStage()->object->name;
  }
}

TEST(ExtraTask, LiesAtItsPlacesAndIsBackAfterALostAttempt) {
  LaunchGame game;
  // The things are not there at once, so the test waits before it asks for them.
  game.client.Run(2.5);
  StageLogic* stage = game.Game()->CurrentStage();
  auto& things = stage->PlaceExtraTask()->Tasks;
  ASSERT_FALSE(things.empty());
  for (AdditionalTasksController* thing : things) {
    EXPECT_GT(thing->transform->Position().z, 110);
    // A local position of zero means that each thing lies exactly at the place that is its parent.
    engine::ExpectNear(thing->transform->LocalPosition(), {});
  }
  game.Start();
  AdditionalTasksController* first = things.front();
  // Some things vanish when touched and others stay. What this one does is noted before the touch
  // and compared after it.
  const bool stays = first->IsActive();
  engine::SceneObject* ball = game.client.Make(
      R"({"layer": "Player", "SphereCollider": {"radius": 0.4}, "Body": {"kinematic": true}})");
  for (int attempt = 0; attempt < 2; attempt++) {
    ball->transform->SetPosition(first->transform->Position());
    game.client.Run(0.2);
    EXPECT_GT(game.Score()->AddResultCurrent, 0) << "attempt " << attempt;
    EXPECT_EQ(first->object->IsActive(), stays);
    // The ball leaves before the thing comes back, or it would touch it at once and spoil the next
    // attempt.
    ball->transform->SetPosition({});
    game.Game()->OnResultPage();
    game.ToHangar();
    EXPECT_TRUE(first->object->IsActive());
    game.Start();
  }
}

TEST(LaunchGates, AdvertsAndTheRatingWaitForSomeChallenges) {
  LaunchGame game;
  auto* challenges = ExtensionsBase::GetDatas<DataChallengesVelkarro>(ReferenceType::Scenes);
  auto* passed = ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.challenges");
  std::string adverts, ratings;
  for (int32_t i = 0; i <= 18; i++) {
    challenges->SetCurrent(i);
    passed->Set(i);
    game.client.clock.SetUtc(game.client.clock.Utc() + 90'000);
    // Only the pages of this round may be counted, so the earlier ones are dropped.
    game.messages.Clear();
    if (game.Game()->InterstitialChecker()->Check(nullptr)) adverts += std::to_string(i) + " ";
    game.Game()->AfterLoading();
    game.client.Run(0.5);
    for (const auto& entry : game.messages.Entries()) {
      if (entry.message == Message::RequestPage && entry.parameters.Get<Page>() == Page::RateUs)
        ratings += std::to_string(i) + " ";
    }
    // Back to the base page, so that a rating page from this round isn't still open in the next.
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Base});
    game.client.Run(0.5);
  }
  EXPECT_EQ(adverts, "3 4 5 6 7 8 9 10 11 12 13 14 15 16 17 18 ");
  // Every sixth challenge asks for a rating, but 0 must not, though it divides by six as well.
  EXPECT_EQ(ratings, "6 12 18 ");
}

}  // namespace
}  // namespace Morvik
