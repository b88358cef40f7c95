#include "combat/interaction/IActor.h"
#include "combat/interaction/InteractiveActor.h"
#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "core/messages/Message.h"
#include "engine/animation/Animator.h"
#include "engine/content/Layers.h"
#include "engine/device/Input.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/renderers/SkinnedRenderer.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/SphereCollider.h"
#include "engine/scene/Instantiate.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/map/cages/MoveToCage.h"
#include "projects/skelvane/map/processors/InteractiveSimpleProcessorTimer.h"
#include "tests/projects/skelvane/units/UnitMatch.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/ServiceRecorders.h"
#include "units/animation/AnimatorSystemBase.h"
#include "units/controllers/UnitCondition.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik {

namespace {

using engine::Vector3;

TEST(UnitControl, TheKeysMoveItAsTheCameraLooksUnlessItIsBlocked) {
  UnitMatch match;
  UnitControllerSkelvane* unit = match.Unit(0);
  match.Move(0, {0, 0, -15});
  match.Client(0).Of<engine::Input>().Press(engine::Key::W);
  match.Run(0.5);
  const Vector3 ahead = BehaviourBase::MainCamera()->Camera()->transform->Forward().Scaled({1, 0, 1});
  EXPECT_GT(unit->GetAxis().Dot(ahead.Normalized()), 0.99f);

  unit->SetCustomBlocker(2);
  unit->SetCustomBlocker(1);
  unit->SetCustomBlocker(-5);
  match.Run(1.9);
  EXPECT_EQ(unit->GetAxis(), Vector3::Zero());
  EXPECT_TRUE(unit->IsBusy());
  match.Run(0.2);
  EXPECT_NE(unit->GetAxis(), Vector3::Zero());

  const struct {
    UnitCondition condition;
    bool moves, uses;
  } cases[] = {{UnitCondition::Stun, false, false},       {UnitCondition::Attack, false, true},
               {UnitCondition::Panic, true, false},       {UnitCondition::ActionOnTheFly, true, false},
               {UnitCondition::ActionFull, false, false}, {UnitCondition::Interaction, true, true}};
  for (const auto& [condition, moves, uses] : cases) {
    unit->AddCondition(condition);
    EXPECT_EQ(unit->AllowInput(), moves) << engine::ToText(condition);
    EXPECT_EQ(As<engine::Component>(unit->Actor())->IsEnabled(), uses) << engine::ToText(condition);
    unit->RemoveCondition(condition);
    EXPECT_TRUE(unit->AllowInput());
  }
}

TEST(UnitControl, ItsLegsMoveInViewWhateverItWears) {
  UnitMatch match;
  match.Move(0, {0, 0, -15});
  match.Client(0).Of<engine::Input>().Press(engine::Key::W);
  engine::SceneObject* unit = match.Unit(0)->object;
  const auto strides = [&] {
    const engine::Transform* thigh = nullptr;
    for (const engine::Transform* place : unit->GetAllBelow<engine::Transform>()) {
      if (place->object->name == "ThighLeft") thigh = place;
    }
    const engine::Quaternion before = thigh->LocalRotation();
    match.Run(0.15);
    return std::abs(before.Dot(thigh->LocalRotation())) < 0.9999f;
  };
  match.Run(0.5);
  EXPECT_TRUE(strides());
  // Clothes take the place of the first look.
  auto* look = unit->GetBelow<engine::SkinnedRenderer>();
  engine::Instantiate(look->object, look->transform->Parent());
  look->object->SetActive(false);
  EXPECT_TRUE(strides());
}

TEST(UnitControl, ItWalksUpToAnObjectAndTurnsToItBeforeItUsesIt) {
  UnitMatch match;
  UnitControllerSkelvane* unit = match.Unit(0);
  const Vector3 start{0, 0, -15};
  const struct {
    Vector3 offset;
    bool atOnce;
    float walks;
  } cases[] = {{{0, 0, 2}, true, 0}, {{0, 0, 0}, true, 0}, {{0.1f, 0, -1}, false, 0}, {{0, 0, 5}, false, 2}};
  for (const auto& [offset, atOnce, walks] : cases) {
    match.Move(0, start);
    InteractiveSimpleBehaviour* lever = match.PutLever(start + offset);
    match.Run(0.1);
    ASSERT_TRUE(unit->StartUse(lever, 1));
    EXPECT_EQ(unit->InInteractionProcess(), !atOnce);
    EXPECT_TRUE(atOnce || !unit->StartUse(lever, 1)) << "a second walk";
    match.RunUntil(
        "it uses the lever", [&] { return unit->CurrentInteractive() == lever; }, 2);
    EXPECT_NEAR(match.PlaceOf(0).DistanceTo(start), walks, 0.2);
    EXPECT_TRUE(unit->AllowInput() && unit->HasCondition({UnitCondition::Interaction}));
    match.RunUntil(
        "it is done", [&] { return lever->Completed(); }, 2);
    EXPECT_FALSE(unit->IsBusy());
    engine::Scenes::Destroy(lever->object);
  }
}

TEST(UnitControl, TheTurnOfItsClipsBendsItsWayUnderRootMotion) {
  UnitMatch match;
  UnitControllerSkelvane* unit = match.Unit(0);
  match.Move(0, {0, 0, -15});
  engine::Animator* animator = unit->AnimatorSystem()->Animator();
  for (auto& state : animator->Controller()->states)
    if (state.clip) state.clip->turn = 2000;
  engine::Quaternion turn;  // of the last frame
  animator->moved.Add(unit, [&](const Vector3&, const engine::Quaternion& turned) { turn = turned; });
  match.Client(0).Of<engine::Input>().Press(engine::Key::W);
  match.Run(1);
  const Vector3 way = unit->GetAxis();
  EXPECT_GT(unit->transform->Forward().Dot(way), 0.95f);
  unit->UseRootMotion(true);
  match.Run(1);
  EXPECT_LT(way.Dot(turn * way), 0.9f);
  EXPECT_GT(unit->transform->Forward().Dot(turn * way), 0.95f);
}

TEST(UnitControl, ItFindsItsWayPastADoorPostButNotAlongAWholeWall) {
  UnitMatch match;
  // A gap of 1.5 metres.
  for (const float side : {-1.0f, 1.0f}) {
    auto* wall = engine::SceneObject::Create("Wall")->Add<engine::BoxCollider>();
    wall->transform->SetPosition({side * 3.75f, 1.2f, -12});
    wall->SetSize({6, 2.4f, 0.4f});
  }
  ExtensionsBase::RemoveSubscriber(StaticType::Input, match.Unit(0));  // which would stop it
  const struct {
    float start;
    bool passes;
  } cases[] = {{0, true}, {0.9f, true}, {-1.2f, true}, {3.5f, false}};
  for (const auto& [start, passes] : cases) {
    match.Move(0, {start, 0, -14});
    match.Unit(0)->SetAxis(0, 1);
    match.Run(2);
    EXPECT_EQ(match.PlaceOf(0).z > -11.5f, passes) << start;
  }
}

TEST(UnitControl, ItFindsItsWayPastALowStone) {
  UnitMatch match;
  auto* stone = engine::SceneObject::Create("Stone")->Add<engine::BoxCollider>();
  stone->transform->SetPosition({0, 0.25f, -12});
  stone->SetSize({1, 0.5f, 0.8f});
  ExtensionsBase::RemoveSubscriber(StaticType::Input, match.Unit(0));  // which would stop it
  for (const float start : {0.0f, 0.3f, -0.4f}) {
    match.Move(0, {start, 0, -14});
    match.Unit(0)->SetAxis(0, 1);
    match.Run(2);
    EXPECT_GT(match.PlaceOf(0).z, -11.5f) << start;
  }
}

TEST(UnitControl, AHunterFindsHisWayPastAClosedCage) {
  UnitMatch match({.characters = {"units.garik"}});
  match.Imprison(1);
  const Vector3 cage = match.CageOf(1)->Transform()->Position();
  ExtensionsBase::RemoveSubscriber(StaticType::Input, match.Unit(0));  // which would stop it
  for (int32_t angle = 0; angle < 360; angle += 90) {
    const Vector3 way = engine::Quaternion::Euler(0, static_cast<float>(angle), 0) * Vector3::Forward();
    match.Move(0, cage - way * 3);
    match.Unit(0)->SetAxis(way.x, way.z);
    match.Run(3);
    EXPECT_GT((match.PlaceOf(0) - cage).Dot(way), 1.5f) << angle;
  }
}

TEST(UnitControl, AHunterTakesHisVictimBeforeWhatLiesBesideHer) {
  UnitMatch match({.characters = {"units.garik"}});
  match.Move(1, match.PlaceOf(0) + Vector3::Forward());
  InteractiveSimpleBehaviour* lever = match.PutLever(match.PlaceOf(0) + Vector3::Forward() * 0.6f);
  const auto* hands = As<InteractiveActor>(match.Unit(0)->Actor());
  match.Run(0.3);
  EXPECT_EQ(hands->Near(), lever);
  match.Wound(1, 1000);
  match.Run(0.3);
  EXPECT_EQ(hands->Near(), match.Unit(1)->MoveToCage()->Interactive());
}

TEST(UnitControl, APressDuringTheBlowThatFellsHisVictimTakesHerAndNotWhatLiesBesideHer) {
  for (const bool hasLever : {true, false}) {
    for (const double time : {0.05, 0.4, 0.75, 0.85}) {  // of the 0.8 seconds that a blow takes
      UnitMatch match({.characters = {"units.garik"}});
      UnitControllerSkelvane* hunter = match.Unit(0);
      match.Move(0, {0, 0, -15});
      if (hasLever)
        match.PutLever({0, 0, -14.5f})->object->Get<InteractiveSimpleProcessorTimer>()->fullTime = 5;
      match.Wound(1, 75);
      match.Move(1, {0, 0, -13.8f});
      match.RunUntil(
          "he strikes", [&] { return hunter->HasCondition({UnitCondition::Attack}); }, 2);
      match.Run(time);
      match.Client(0).Of<engine::Input>().Press(engine::Key::E);
      match.Run(2);
      EXPECT_TRUE(match.Unit(1)->PlayerHasState(PlayerState::Knocked));
      EXPECT_EQ(hunter->CurrentInteractive(), match.Unit(1)->MoveToCage()->Interactive()) << hasLever << time;
    }
  }
}

TEST(UnitControl, AHunterAtWorkLeavesItForWhoeverFallsBesideHim) {
  UnitMatch match({.characters = {"units.garik"}});
  UnitControllerSkelvane* hunter = match.Unit(0);
  match.Move(0, {0, 0, -15});
  InteractiveSimpleBehaviour* lever = match.PutLever({0, 0, -14.5f});
  lever->object->Get<InteractiveSimpleProcessorTimer>()->fullTime = 5;
  match.Run(0.2);
  auto& input = match.Client(0).Of<engine::Input>();
  input.Press(engine::Key::E);
  match.Run(0.2);
  input.Release(engine::Key::E);
  ASSERT_EQ(hunter->CurrentInteractive(), lever);
  match.Wound(1, 1000);
  match.Move(1, {0, 0, -16});
  match.Run(0.2);
  input.Press(engine::Key::E);
  match.Run(1);
  EXPECT_EQ(hunter->CurrentInteractive(), match.Unit(1)->MoveToCage()->Interactive());
}

TEST(UnitControl, MovingEndsAUse) {
  UnitMatch match;
  InteractiveSimpleBehaviour* lever = match.PutLever(match.PlaceOf(0) + Vector3::Forward());
  match.Run(0.1);
  match.Client(0).Of<engine::Input>().Press(engine::Key::E);
  match.Run(0.1);
  ASSERT_EQ(match.Unit(0)->CurrentInteractive(), lever);
  match.Client(0).Of<engine::Input>().Press(engine::Key::D);
  match.Run(0.2);
  EXPECT_FALSE(match.Unit(0)->CurrentInteractive() || lever->IsBeingUsed(nullptr));
}

TEST(UnitControl, WhoeverUsesAThingWhileHeRunsMayLetGoOfTheKeyAMomentLater) {
  const struct {
    float holds;       // seconds after the press
    bool turns, uses;  // he steers elsewhere meanwhile; the use goes on
  } cases[] = {{0.6f, false, true}, {1.3f, false, false}, {0.6f, true, false}};
  for (const auto& [holds, turns, uses] : cases) {
    UnitMatch match;
    auto& input = match.Client(0).Of<engine::Input>();
    match.Move(0, {0, 0, -15});
    InteractiveSimpleBehaviour* lever = match.PutLever(match.PlaceOf(0) + Vector3::Forward());
    lever->object->Get<InteractiveSimpleProcessorTimer>()->fullTime = 5;
    input.Press(engine::Key::W);
    match.Run(0.1);
    input.Press(engine::Key::E);
    match.Run(0.1);
    if (turns) {
      input.Release(engine::Key::W);
      input.Press(engine::Key::S);
    }
    match.Run(holds - 0.1f);
    input.Release(engine::Key::W);
    EXPECT_EQ(match.Unit(0)->CurrentInteractive() == lever, uses) << holds << turns;
  }
}

TEST(UnitControl, WhoeverRunsPastAThingWhileHeTurnsToItGoesBackIntoItsReach) {
  for (const float runs : {0.56f, 0.62f, 0.65f, 0.68f}) {  // seconds until the press
    UnitMatch match;
    auto& input = match.Client(0).Of<engine::Input>();
    match.Move(0, {0, 0, -15});
    InteractiveSimpleBehaviour* lever = match.PutLever({0.5f, 0, -15});
    lever->object->Get<engine::SphereCollider>()->SetRadius(0.7f);
    lever->object->Get<InteractiveSimpleProcessorTimer>()->fullTime = 5;
    input.Press(engine::Key::W);
    match.Run(runs);
    input.Press(engine::Key::E);
    match.Run(0.1);
    input.Release(engine::Key::W);
    match.Run(1);
    EXPECT_EQ(match.Unit(0)->CurrentInteractive(), lever) << runs;
    EXPECT_EQ(As<InteractiveActor>(match.Unit(0)->Actor())->Near(), lever) << runs;
  }
}

// He sees its button, and presses it a moment too late.
TEST(UnitControl, WhoeverHasJustRunPastAThingGoesBackToUseIt) {
  for (const float late : {0.1f, 0.4f, 0.9f}) {  // seconds
    UnitMatch match;
    auto& input = match.Client(0).Of<engine::Input>();
    match.Move(0, {0, 0, -15});
    InteractiveSimpleBehaviour* lever = match.PutLever({0.5f, 0, -15});
    lever->object->Get<InteractiveSimpleProcessorTimer>()->fullTime = 5;
    const auto* hands = As<InteractiveActor>(match.Unit(0)->Actor());
    match.RunUntil("it is offered", [&] { return hands->Near() == lever; });
    input.Press(engine::Key::W);
    match.RunUntil("he has run past it", [&] { return !hands->Near(); });
    input.Release(engine::Key::W);
    match.Run(late);
    input.Press(engine::Key::E);
    match.Run(1.5);
    EXPECT_EQ(match.Unit(0)->CurrentInteractive() == lever, late < 0.6f) << late;
  }
}

TEST(UnitControl, WhoeverRunsUpToAThingMayPressTheKeyAStepTooEarly) {
  const struct {
    float early;       // seconds before it is in his reach
    bool turns, uses;  // he steers elsewhere meanwhile; he uses it
  } cases[] = {{0.1f, false, true}, {0.4f, false, true}, {0.7f, false, false}, {0.4f, true, false}};
  for (const auto& [early, turns, uses] : cases) {
    UnitMatch match;
    auto& input = match.Client(0).Of<engine::Input>();
    match.Move(0, {0, 0, -15});
    input.Press(engine::Key::W);
    match.Run(0.3);
    input.Press(engine::Key::E);
    match.Run(0.05);
    if (turns) {
      input.Release(engine::Key::W);
      input.Press(engine::Key::S);
    }
    match.Run(early - 0.05f);
    InteractiveSimpleBehaviour* lever = match.PutLever(match.PlaceOf(0) + Vector3::Forward() * 0.5f);
    lever->object->Get<InteractiveSimpleProcessorTimer>()->fullTime = 5;
    match.Run(0.1);
    input.Release(turns ? engine::Key::S : engine::Key::W);
    match.Run(0.5);
    EXPECT_EQ(As<InteractiveActor>(match.Unit(0)->Actor())->Near(), lever) << early << turns;
    EXPECT_EQ(match.Unit(0)->CurrentInteractive() == lever, uses) << early << turns;
  }
}

// There he covers more than a metre from one picture to the next.
TEST(UnitControl, APressInTheSlowFrameThatBringsHimIntoReachCounts) {
  UnitMatch match;
  auto& input = match.Client(0).Of<engine::Input>();
  const auto* hands = As<InteractiveActor>(match.Unit(0)->Actor());
  const auto run = [&](int32_t frames) {
    constexpr double slow = 0.33;  // seconds
    for (int32_t i = 0; i < frames; i++) {
      match.network.carrier.Step(slow);
      match.Client(0).Frame(slow);
    }
  };
  int32_t unseen = 0;
  for (float distance = 4; distance < 7; distance += 0.25f) {
    match.Move(0, {0, 0, -15});
    InteractiveSimpleBehaviour* lever = match.PutLever({0, 0, -15 + distance});
    lever->object->Get<InteractiveSimpleProcessorTimer>()->fullTime = 9;
    match.Run(0.3);
    input.Press(engine::Key::W);
    run(2);
    unseen += !hands->Near();
    input.Release(engine::Key::W);
    input.Press(engine::Key::E);
    run(1);
    input.Release(engine::Key::E);
    run(3);
    EXPECT_EQ(match.Unit(0)->CurrentInteractive(), hands->Near()) << distance;
    engine::Scenes::Destroy(lever->object);
    match.Run(0.1);
  }
  EXPECT_GT(unseen, 0);
}

// In slow frames he runs on for a moment after he has begun.
TEST(UnitControl, WhoeverSlidesOutOfReachOfWhatHeHasJustBegunGoesBackToIt) {
  const struct {
    float since;              // seconds
    bool isNimble, goesBack;  // the nimble do it on the run, and run on
  } cases[] = {{0.2f, false, true}, {1, false, false}, {0.2f, true, false}};
  for (const auto& [since, isNimble, goesBack] : cases) {
    UnitMatch match;
    match.Move(0, {0, 0, -15});
    InteractiveSimpleBehaviour* lever = match.PutLever({0.5f, 0, -15});
    lever->object->Get<InteractiveSimpleProcessorTimer>()->fullTime = 9;
    lever->pickUp = lever->heavy = true;
    match.Unit(0)->Actor()->SetInstaPickUp(isNimble);
    match.Run(0.1);
    match.Client(0).Of<engine::Input>().Press(engine::Key::E);
    match.RunUntil("he uses it", [&] { return match.Unit(0)->CurrentInteractive() == lever; });
    match.Run(since);
    match.Move(0, {0, 0, -10});
    match.Run(1.5);
    EXPECT_EQ(match.Unit(0)->CurrentInteractive() == lever, goesBack) << since << isNimble;
  }
}

TEST(UnitControl, APressWhileHisHandsAreBusyCountsWhenTheyAreFree) {
  const struct {
    const char* what;
    float busy;  // seconds after the press
    std::function<void(UnitMatch&, InteractiveSimpleBehaviour*)> meanwhile;
    bool uses;
  } cases[] = {
      {"he waits", 1, [](auto&, auto*) {}, true},
      {"it lasts too long", 2, [](auto&, auto*) {}, false},
      {"he steers away", 1,
       [](auto& match, auto*) { match.Client(0).template Of<engine::Input>().Press(engine::Key::A); }, false},
      {"he is elsewhere", 1,
       [](auto& match, auto*) {
         match.Move(0, {0, 0, -5});
       },
       false},
      {"the lever is gone", 1, [](auto&, auto* lever) { engine::Scenes::Destroy(lever->object); }, false},
  };
  for (const auto& [what, busy, meanwhile, uses] : cases) {
    UnitMatch match;
    match.Move(0, {0, 0, -15});
    InteractiveSimpleBehaviour* lever = match.PutLever(match.PlaceOf(0) + Vector3::Forward());
    lever->object->Get<InteractiveSimpleProcessorTimer>()->fullTime = 5;
    match.Run(0.1);
    UnitControllerSkelvane* unit = match.Unit(0);
    unit->AddCondition(UnitCondition::ActionFull);
    match.Run(0.1);
    match.Client(0).Of<engine::Input>().Press(engine::Key::E);
    match.Run(0.2);
    EXPECT_FALSE(unit->CurrentInteractive()) << what;
    meanwhile(match, lever);
    match.Run(busy - 0.2);
    unit->RemoveCondition(UnitCondition::ActionFull);
    match.Run(0.2);
    EXPECT_EQ(unit->CurrentInteractive() != nullptr, uses) << what;
  }
}

TEST(UnitControl, ItStopsAsSoonAsTheKeyIsLetGoSoThatTheNextOneCanUseAThing) {
  UnitMatch match;
  auto& input = match.Client(0).Of<engine::Input>();
  match.Move(0, {0, 0, -15});
  input.Press(engine::Key::W);
  match.Run(0.5);
  input.Release(engine::Key::W);
  const Vector3 place = match.PlaceOf(0);
  InteractiveSimpleBehaviour* lever = match.PutLever(place);
  match.Run(0.1);
  input.Press(engine::Key::E);
  match.Run(0.3);
  EXPECT_EQ(match.Unit(0)->CurrentInteractive(), lever);
  EXPECT_LT(match.PlaceOf(0).DistanceTo(place), 0.5f);
}

TEST(UnitControl, TheWalkEndsWhenTheObjectIsLostOrTheUnitIsStunned) {
  UnitMatch match;
  UnitControllerSkelvane* unit = match.Unit(0);
  const auto walk = [&](const std::function<void(InteractiveSimpleBehaviour*)>& interrupt) {
    match.Move(0, {0, 0, -20});
    InteractiveSimpleBehaviour* lever = match.PutLever({0, 0, -10}, R"("singleUse": true)");
    match.Run(0.1);
    unit->StartUse(lever, 1);
    match.Run(0.2);
    EXPECT_FALSE(unit->AllowInput());
    interrupt(lever);
    match.Run(0.1);
    EXPECT_FALSE(unit->InInteractionProcess());
    EXPECT_EQ(unit->GetAxis(), Vector3::Zero());
    return unit->AllowInput();
  };
  EXPECT_TRUE(walk([](auto* lever) { engine::Scenes::Destroy(lever->object); }));
  EXPECT_TRUE(walk([&](auto* lever) { match.Unit(1)->Actor()->StartUse(lever, nullptr); }));
  EXPECT_FALSE(walk([&](auto*) { unit->Stun(1); }));
  match.Run(1);
  EXPECT_TRUE(unit->AllowInput());
}

TEST(UnitControl, ASprintRunsStraightOnUntilItHitsAWall) {
  UnitMatch match;
  UnitControllerSkelvane* unit = match.Unit(0);
  match.Move(0, {0, 0, -20});
  match.Client(0).Make(R"({"Transform": {"position": [0, 1, -12]}, "BoxCollider": {"size": [4, 2, 1]}})");
  match.Teach(0, AbilityId::sprint);
  match.Run(0.2);
  EXPECT_FALSE(unit->HasNoTerrainCollision());
  ExtensionsBase::Reaction(StaticType::UI, Message::Use, {AbilityId::sprint});
  EXPECT_TRUE(unit->HasCondition({UnitCondition::Autopilot}));
  match.RunUntil(
      "the sprint ends", [&] { return !unit->IsBusy(); }, 3);
  EXPECT_NEAR(unit->SprintDist(), 7.15, 0.3);
  EXPECT_TRUE(unit->HasNoTerrainCollision());
}

TEST(UnitControl, AJumpCarriesItOverARailingAndCountsForThePlayerAlone) {
  UnitMatch match;
  auto* tasks = ServiceRecorder::Add<TaskRecorder>();
  for (const int32_t player : {0, 1}) {
    UnitControllerSkelvane* unit = match.Unit(player);
    const Vector3 start = match.PlaceOf(player);
    match.Client(0)
        .Make(R"({"layer": "Railing", "BoxCollider": {"size": [4, 4, 0.2]}})")
        ->transform->SetPosition(start + Vector3{0, 1, 0.6f});
    unit->JumpDown(start + Vector3{0, 0, 3});
    match.Run(0.7);
    EXPECT_GT(match.PlaceOf(player).z - start.z, 1.2);
    EXPECT_FALSE(unit->AllowInput());
    match.Run(2.2);
    EXPECT_FALSE(unit->IsBusy());
    EXPECT_EQ(unit->ModelTransform()->object->Layer(), engine::Layers::Find("Player"));
  }
  EXPECT_EQ(tasks->Take(), std::vector<std::string>{"tasks.jumpDown 1"});
}

TEST(UnitControl, TheUpperFloorIsSeenOnlyWhileTheOwnUnitIsOnIt) {
  UnitMatch match;
  const auto put = [&](const std::string& layer, float x) {
    match.Client(0)
        .Make(R"({"layer": ")" + layer + R"(", "BoxCollider": {"trigger": true, "size": [4, 4, 4]}})")
        ->transform->SetPosition({x, 0, -15});
  };
  put("Second Floor", 0);
  put("First Floor", 3);
  const auto seesUpstairs = [&](int32_t player, float x) {
    match.Move(player, {x, 0, -15});
    match.Run(0.1);
    const bool sees =
        BehaviourBase::MainCamera()->Camera()->cullingMask & engine::Layers::Mask({"Second Floor"});
    EXPECT_EQ(match.Unit(0)->MapLevel(), sees ? 1 : 0);
    return sees;
  };
  EXPECT_TRUE(seesUpstairs(0, -1));
  EXPECT_FALSE(seesUpstairs(0, -4));
  EXPECT_FALSE(seesUpstairs(1, -1.5f));
  EXPECT_TRUE(seesUpstairs(0, 0));
  EXPECT_FALSE(seesUpstairs(0, 1.5f)) << "on the stairs down";
}

TEST(UnitControl, TriggersMoveTheCameraAndCountRoundsOfTheFire) {
  UnitMatch match;
  auto* tasks = ServiceRecorder::Add<TaskRecorder>();
  MessageRecorder messages(StaticType::UI);
  const auto put = [&](const std::string& name, float x) {
    engine::SceneObject* trigger =
        match.Client(0).Make(R"({"layer": "CameraPoint", "SphereCollider": {"trigger": true}})");
    trigger->name = name;
    trigger->transform->SetPosition({x, 0.5f, -15});
    return trigger;
  };
  const auto stepTo = [&](float x) {
    match.Move(0, {x, 0, -15});
    match.Run(0.04);
  };
  engine::SceneObject* point = put("Point", -5);
  point->tag = "MainCamera";
  point->transform->SetEulerAngles({350, 90, 0});
  stepTo(-5);
  EXPECT_LT(messages.Last(Message::CameraPointAnimation).Get<Vector3>().DistanceTo({-10, 90, 0}), 0.01f);
  stepTo(-8);
  EXPECT_EQ(messages.Count(Message::CameraPointAnimation), 2);
  EXPECT_TRUE(messages.Last(Message::CameraPointAnimation).empty());

  for (int32_t i = 0; i < 4; i++) put("QuestCollider" + std::to_string(i + 1), 3.0f * static_cast<float>(i));
  for (int32_t i = 0; i <= 4 * 11; i++) {
    stepTo(3.0f * static_cast<float>(i % 4));
    EXPECT_EQ(tasks->Take().size(), i == 4 * 10 ? 1u : 0u) << i;
  }
}

}  // namespace

}  // namespace Morvik
