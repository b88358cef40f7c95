/*
 * Drives a unit by keys, clicks and direct calls, and checks where it goes, what it uses and when
 * it accepts input. The usual path is to place the unit, press a key or start a use, let the match
 * run for a span that ends just before or just after a change, and then read the axis, the
 * conditions or the current interactive. A pressed key stays down until it is released, so the
 * steps of a test build on one another. Later tests add colliders on named layers to check the
 * sprint, the jump, the floors and the triggers.
 */
#include "combat/interaction/IActor.h"
#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "core/messages/Message.h"
#include "engine/animation/Animator.h"
#include "engine/content/Layers.h"
#include "engine/device/Input.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/renderers/SkinnedRenderer.h"
#include "engine/scene/Instantiate.h"
#include "projects/skelvane/abilities/AbilityIds.h"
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
  // The camera's direction is flattened to the ground before it is normalised, since the unit's
  // axis is horizontal and any tilt of the camera would lower the dot product.
  const Vector3 ahead = BehaviourBase::MainCamera()->Camera()->transform->Forward().Scaled({1, 0, 1});
  EXPECT_GT(unit->GetAxis().Dot(ahead.Normalized()), 0.99f);

  // Blocks neither add up nor cut each other short. After 2, 1 and -5 the longest one counts, so
  // the unit is still held at 1.9 seconds and moves again at 2.1, with W down all the while.
  unit->SetCustomBlocker(2);
  unit->SetCustomBlocker(1);
  unit->SetCustomBlocker(-5);
  match.Run(1.9);
  EXPECT_EQ(unit->GetAxis(), Vector3::Zero());
  EXPECT_TRUE(unit->IsBusy());
  match.Run(0.2);
  EXPECT_NE(unit->GetAxis(), Vector3::Zero());

  // Moving and using are separate permissions: an attack stops the legs but leaves the actor
  // enabled, panic does the reverse, and an interaction takes away neither.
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
    // Taken away again so that the next condition is judged alone.
    unit->RemoveCondition(condition);
    EXPECT_TRUE(unit->AllowInput());
  }
}

TEST(UnitControl, ItsLegsMoveInViewWhateverItWears) {
  UnitMatch match;
  match.Move(0, {0, 0, -15});
  match.Client(0).Of<engine::Input>().Press(engine::Key::W);
  engine::SceneObject* unit = match.Unit(0)->object;
  // Compares the rotation of a thigh 0.15 seconds apart. Two quaternions with a dot product of 1
  // or -1 are the same rotation, hence the absolute value; anything under 0.9999 counts as
  // movement.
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
  // The copy joins the first look under the same parent before that one is switched off, so the
  // legs must go on moving although the renderer they began with is hidden.
  engine::Instantiate(look->object, look->transform->Parent());
  look->object->SetActive(false);
  EXPECT_TRUE(strides());
}

TEST(UnitControl, ItWalksUpToAnObjectAndTurnsToItBeforeItUsesIt) {
  UnitMatch match;
  UnitControllerSkelvane* unit = match.Unit(0);
  const Vector3 start{0, 0, -15};
  // A lever 2 metres ahead is in reach and used at once, and so is one at the unit's own place,
  // where there is no direction to turn to. The one behind needs a turn but no step. The one 5
  // metres away needs a walk of 2, which ends 3 metres short of it.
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
    // While the unit walks or turns, another use is refused. The short circuit skips this second
    // call when the use has already begun.
    EXPECT_TRUE(atOnce || !unit->StartUse(lever, 1)) << "a second walk";
    match.RunUntil(
        "it uses the lever", [&] { return unit->CurrentInteractive() == lever; }, 2);
    EXPECT_NEAR(match.PlaceOf(0).DistanceTo(start), walks, 0.2);
    EXPECT_TRUE(unit->AllowInput() && unit->HasCondition({UnitCondition::Interaction}));
    match.RunUntil(
        "it is done", [&] { return lever->Completed(); }, 2);
    EXPECT_FALSE(unit->IsBusy());
    // Removed so that the next case has only its own lever around.
    engine::Scenes::Destroy(lever->object);
  }
}

TEST(UnitControl, TheTurnOfItsClipsBendsItsWayUnderRootMotion) {
  UnitMatch match;
  UnitControllerSkelvane* unit = match.Unit(0);
  match.Move(0, {0, 0, -15});
  engine::Animator* animator = unit->AnimatorSystem()->Animator();
  // All states that have a clip get the turn, so it does not matter which of them plays while the
  // unit runs.
  for (auto& state : animator->Controller()->states)
    if (state.clip) state.clip->turn = 2000;
  engine::Quaternion turn;  // of the last frame
  animator->moved.Add(unit, [&](const Vector3&, const engine::Quaternion& turned) { turn = turned; });
  match.Client(0).Of<engine::Input>().Press(engine::Key::W);
  match.Run(1);
  const Vector3 way = unit->GetAxis();
  EXPECT_GT(unit->transform->Forward().Dot(way), 0.95f);
  // Until now the turn had no effect and the unit faced its axis. From here on it must face the
  // axis as turned by the last frame. That turned way has to differ clearly from the axis, with a
  // dot product below 0.9, or the last check would pass without any bending.
  unit->UseRootMotion(true);
  match.Run(1);
  EXPECT_LT(way.Dot(turn * way), 0.9f);
  EXPECT_GT(unit->transform->Forward().Dot(turn * way), 0.95f);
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
  // Both sides have to let go, the unit of the lever and the lever of its user.
  EXPECT_FALSE(match.Unit(0)->CurrentInteractive() || lever->IsBeingUsed(nullptr));
  // E is still down, so a use that took itself up again after the step would show here.
  match.Client(0).Of<engine::Input>().Release(engine::Key::D);
  match.Run(0.1);
  EXPECT_FALSE(match.Unit(0)->CurrentInteractive()) << "he has stepped away on purpose";
}

TEST(UnitControl, WhatARunnerBeginsToUseHeUsesWhenHeStopsBesideItAMomentLater) {
  const struct {
    bool tapsIt;
    float runsOn;  // seconds
    bool uses;
  } cases[] = {{false, 0.2f, true}, {true, 0.2f, true}, {false, 0.6f, false}};
  for (const auto& [tapsIt, runsOn, uses] : cases) {
    // Each case needs its own match, because E is not released and a lever may still be in use at
    // the end.
    UnitMatch match;
    auto& input = match.Client(0).Of<engine::Input>();
    match.Move(0, {0, 0, -15});
    input.Press(engine::Key::W);
    match.Run(0.5);
    const Vector3 place = match.PlaceOf(0), way = match.Unit(0)->GetAxis();
    InteractiveSimpleBehaviour* lever = match.PutLever(place + way * 0.4f);
    match.PutLever(place + way * 1.2f);  // the nearer one when he stops
    match.Run(0.1);
    tapsIt ? lever->OnClick() : input.Press(engine::Key::E);
    // W stays down, so he runs on past the first lever. A stop 0.2 seconds later still leads to
    // the use, while after 0.6 seconds it is forgotten. In no case may he take the second lever
    // instead.
    match.Run(runsOn);
    input.Release(engine::Key::W);
    match.Run(0.8);
    EXPECT_EQ(match.Unit(0)->CurrentInteractive(), uses ? lever : nullptr) << tapsIt << runsOn;
  }
}

TEST(UnitControl, ItStopsAsSoonAsTheKeyIsLetGoSoThatTheNextOneCanUseAThing) {
  UnitMatch match;
  auto& input = match.Client(0).Of<engine::Input>();
  match.Move(0, {0, 0, -15});
  input.Press(engine::Key::W);
  match.Run(0.5);
  input.Release(engine::Key::W);
  // Taken at the moment of release, so the last check measures how far he slides after it: less
  // than half a metre, even with the use that follows.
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
  // Starts a walk to a lever 10 metres away, breaks it off on the way and tells whether the unit
  // accepts input afterwards. After 0.2 seconds it is still walking, which is why input is refused
  // before the interruption.
  const auto walk = [&](const std::function<void(InteractiveSimpleBehaviour*)>& interrupt) {
    match.Move(0, {0, 0, -20});
    // A lever for a single use is lost to the walker as soon as somebody else begins to use it,
    // which the second case relies on.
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
  // The stun ends the walk like the others but keeps the input blocked. Its one second is over
  // after the 0.1 inside the walk and the further 1 below.
  EXPECT_FALSE(walk([&](auto*) { unit->Stun(1); }));
  match.Run(1);
  EXPECT_TRUE(unit->AllowInput());
}

TEST(UnitControl, ASprintRunsStraightOnUntilItHitsAWall) {
  UnitMatch match;
  UnitControllerSkelvane* unit = match.Unit(0);
  match.Move(0, {0, 0, -20});
  // The near face of the wall is at -12 - 0.5 = -12.5, which is 7.5 metres from the start. The
  // expected 7.15 leaves 0.35 between the wall and the middle of the unit.
  match.Client(0).Make(R"({"Transform": {"position": [0, 1, -12]}, "BoxCollider": {"size": [4, 2, 1]}})");
  match.Teach(0, AbilityId::sprint);
  match.Run(0.2);
  EXPECT_FALSE(unit->HasNoTerrainCollision());
  ExtensionsBase::Reaction(StaticType::UI, Message::Use, {AbilityId::sprint});
  // The condition is set before the reaction returns, so no run is needed in between.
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
    // The far face of the railing is 0.6 + 0.1 = 0.7 metres ahead, so a gain of more than 1.2
    // proves that the unit is past it and not merely pressed against it.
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
  // Taken after both jumps, so a jump of the bot that counted would show as a second entry.
  EXPECT_EQ(tasks->Take(), std::vector<std::string>{"tasks.jumpDown 1"});
}

TEST(UnitControl, TheUpperFloorIsSeenOnlyWhileTheOwnUnitIsOnIt) {
  UnitMatch match;
  const auto put = [&](const std::string& layer, float x) {
    match.Client(0)
        .Make(R"({"layer": ")" + layer + R"(", "BoxCollider": {"trigger": true, "size": [4, 4, 4]}})")
        ->transform->SetPosition({x, 0, -15});
  };
  // The upper trigger covers x from -2 to 2 and the lower one from 1 to 5. At 1.5 the unit is in
  // both, and the floor it entered last decides, so the upper one is hidden there.
  put("Second Floor", 0);
  put("First Floor", 3);
  const auto seesUpstairs = [&](int32_t player, float x) {
    match.Move(player, {x, 0, -15});
    match.Run(0.1);
    const bool sees =
        BehaviourBase::MainCamera()->Camera()->cullingMask & engine::Layers::Mask({"Second Floor"});
    // The level is that of the player's own unit, so it must agree with the camera even when it is
    // the bot that moves.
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
  // The pitch of 350 degrees arrives as -10, the same angle given with a sign.
  EXPECT_LT(messages.Last(Message::CameraPointAnimation).Get<Vector3>().DistanceTo({-10, 90, 0}), 0.01f);
  stepTo(-8);
  // Entering the point and leaving it send one message each, and the one for leaving carries
  // nothing.
  EXPECT_EQ(messages.Count(Message::CameraPointAnimation), 2);
  EXPECT_TRUE(messages.Last(Message::CameraPointAnimation).empty());

  for (int32_t i = 0; i < 4; i++) put("QuestCollider" + std::to_string(i + 1), 3.0f * static_cast<float>(i));
  // Round n closes at step 4 * n, when the unit is back at the first trigger. The task is reported
  // at step 40, the tenth round, and the eleventh, which closes at step 44, reports nothing more.
  for (int32_t i = 0; i <= 4 * 11; i++) {
    stepTo(3.0f * static_cast<float>(i % 4));
    EXPECT_EQ(tasks->Take().size(), i == 4 * 10 ? 1u : 0u) << i;
  }
}

}  // namespace

}  // namespace Morvik
