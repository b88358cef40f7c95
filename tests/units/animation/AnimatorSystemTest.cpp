/*
 * Drives the animation systems with moves, aims and messages and reads back what they leave in the
 * animator. Apart from the clips test, the tests on AnimatorSystemTest use AddAnimator for an
 * animator with just the parameters they name, so a strategy is judged by numbers alone. The
 * HunterTest group loads a full model instead and follows its actions through the forwarder to the
 * receiver, whose callbacks note what was told and when. Some calls show their effect frames
 * later, so the stage often has to run between a call and its check.
 */
#include "combat/weapons/WeaponClass.h"
#include "engine/animation/ClipPlayer.h"
#include "tests/support/ExpectNear.h"
#include "tests/units/Stage.h"
#include "units/animation/AnimationType.h"
#include "units/animation/AnimatorSystem.h"
#include "units/animation/AnimatorSystemBase.h"
#include "units/animation/AnimatorSystemSimple.h"
#include "units/animation/events/AnimatorEventsForwarder.h"
#include "units/animation/events/AnimatorEventsReceiver.h"
#include "units/animation/hands/AnimatorHands.h"
#include "units/animation/hands/AnimatorSwitcher.h"
#include "units/animation/strategies/AnimatorSimple.h"
#include "units/controllers/UnitControllerBase.h"

namespace Morvik {

namespace {

using engine::Vector3;

class AnimatorSystemTest : public testing::Test {
 protected:
  // The animator goes on the model ahead of the system, and one frame passes before the test gets
  // the system back. With the type None a test chooses the strategy later, or makes one itself.
  AnimatorSystemBase* System(AnimatorLogicType type, const std::string& parameters) {
    animator = AddAnimator(model, parameters);
    auto* system = model->Add<AnimatorSystemBase>();
    system->SetLogicType(type);
    stage.Step();
    return system;
  }

  Stage stage;
  Ref<engine::SceneObject> model = engine::SceneObject::Create("Model");
  Ref<engine::Animator> animator;
};

TEST_F(AnimatorSystemTest, TheMagnitudeIsSampledEveryFourFramesAndLagsByAsMany) {
  AnimatorSystemBase* system = System(AnimatorLogicType::Skelvane, "f:InputMagnitude f:SprintFactor");
  std::vector<int32_t> tenths;
  for (int32_t frame = 1; frame <= 12; frame++) {
    system->Move(Vector3::Forward(), static_cast<float>(frame) / 10);
    stage.Step();
    tenths.push_back(static_cast<int32_t>(std::lround(animator->GetFloat("InputMagnitude") * 10)));
    EXPECT_EQ(animator->GetFloat("SprintFactor"), frame > 9 ? 1 : 0);
  }
  // Frame n asks for n tenths. The value of frame 1 shows at frame 4, that of frame 5 at frame 8
  // and that of frame 9 at frame 12; what was asked in between is skipped. SprintFactor has no
  // such lag: it turns to 1 in frame 10, as soon as the magnitude is 1.
  EXPECT_THAT(tenths, testing::ElementsAre(0, 0, 0, 1, 1, 1, 1, 5, 5, 5, 5, 9));
}

TEST_F(AnimatorSystemTest, AModelThatWasHiddenWhileItSampledWalksAgain) {
  AnimatorSystemBase* system = System(AnimatorLogicType::Skelvane, "f:InputMagnitude");
  system->Move({}, 0.2f);
  // Hides the model while the sample of 0.2 is still under way. A new sample has to begin
  // afterwards, or 0.7 would not reach the animator.
  model->SetActive(false);
  model->SetActive(true);
  system->Move({}, 0.7f);
  stage.Run(0.1);
  EXPECT_EQ(animator->GetFloat("InputMagnitude"), 0.7f);

  system->Move({}, 0.1f);
  engine::Scenes::Destroy(model);
  stage.Run(0.2);  // the sample that is under way touches nothing
}

TEST_F(AnimatorSystemTest, MessagesBecomeTheParametersOfSoldiers) {
  AnimatorSystemBase* system = System(AnimatorLogicType::ToonSoldiers,
                                      "f:Speed f:Vertical f:Horizontal f:Death f:ClimbDirection i:ShootState "
                                      "i:AirState i:State i:WeaponClass b:Climb b:Crouch");
  system->SetLogicType(AnimatorLogicType::None);  // keeps the strategy
  // The direction is scaled to length 1 before it is written: (3, 0, -4) has length 5, which gives
  // 0.6 and -0.8. Horizontal comes out with its sign turned, as -0.6. Speed is the second value of
  // the message, not the length of the first.
  system->Reaction(Message::Movement, {Vector3{3, 0, -4}, 2.0f});
  system->Reaction(Message::WeaponUsed, {7});
  for (const Params& request : std::initializer_list<Params>{{AnimationType::Shoot, 3, 9},
                                                             {AnimationType::Attack, 5},
                                                             {AnimationType::Jump, 2},
                                                             {AnimationType::State, 1},
                                                             {AnimationType::Crouch, true},
                                                             {AnimationType::Climb, true, -1.0f}})
    system->Reaction(Message::AnimationRequest, request);

  for (const auto& [name, value] :
       {std::pair("Speed", 2.0f), {"Vertical", -0.8f}, {"Horizontal", -0.6f}, {"ClimbDirection", -1.0f}})
    EXPECT_FLOAT_EQ(animator->GetFloat(name), value) << name;
  // ShootState is still the 3 of the Shoot request, although an Attack with 5 came after it.
  for (const auto& [name, value] :
       {std::pair("ShootState", 3), {"AirState", 2}, {"State", 1}, {"WeaponClass", 1}})
    EXPECT_EQ(animator->GetInt(name), value) << name;
  EXPECT_TRUE(animator->GetBool("Climb") && animator->GetBool("Crouch"));

  // The kind of death is drawn at random, so the draw is fixed to 4 before Destroy asks for it.
  // Respawn puts Death back to -1, because 0 is a kind of death as well.
  stage.random.Script({4});
  system->Reaction(Message::Destroy, {});
  EXPECT_EQ(animator->GetFloat("Death"), 4);
  system->Reaction(Message::Respawn, {});
  EXPECT_EQ(animator->GetFloat("Death"), -1);
}

TEST_F(AnimatorSystemTest, TheRiflemanStartsRunsAndStopsAtHisThresholds) {
  AnimatorSystemBase* system =
      System(AnimatorLogicType::RifleAnimsetPro,
             "f:InputAngle f:Horizontal f:WalkStartAngle f:WalkStopAngle b:Running b:IsStopRU");
  // The calls build on each other, so their order matters. The angles have the opposite sign to
  // Horizontal: a move to the right gives -90 and 1.
  system->Move(Vector3::Right(), 0.51f);
  EXPECT_NEAR(animator->GetFloat("InputAngle"), -90, 0.01);
  EXPECT_NEAR(animator->GetFloat("WalkStartAngle"), -90, 0.01);
  EXPECT_NEAR(animator->GetFloat("Horizontal"), 1, 0.01);
  system->Move(Vector3::Left(), 0.05f);
  EXPECT_NEAR(animator->GetFloat("WalkStopAngle"), 90, 0.01);
  // The slow move to the left records the stop angle but leaves Running as it was. Running ends
  // with the move at exactly 0.5, and IsStopRU waits for a speed of 0.
  EXPECT_TRUE(animator->GetBool("Running"));
  EXPECT_FALSE(animator->GetBool("IsStopRU"));
  system->Move({}, 0.5f);
  EXPECT_FALSE(animator->GetBool("Running"));
  system->Move({}, 0);
  EXPECT_TRUE(animator->GetBool("IsStopRU"));
}

TEST_F(AnimatorSystemTest, EachStrategyTurnsAtItsRate) {
  auto* unit = model->Add<UnitControllerBase>();
  AnimatorSystemBase* system = System(AnimatorLogicType::None, "f:Speed");
  using enum AnimatorLogicType;
  for (const auto& [type, rate] :
       {std::pair(Skelvane, 10), {ToonSoldiers, 2}, {SimplePack, 2}, {Animation, 2}}) {
    // The same model serves for four strategies, so its rotation is reset, and the new strategy is
    // set up again with the unit before it aims.
    model->transform->SetEulerAngles({});
    system->SetLogicType(type);
    system->InitSimple(unit);
    system->InitLogic();
    system->Aim({5, 3, 0});
    system->Aim({0, 3, 0});  // straight above is no direction
    // One call turns by the rate times the frame time, as a share of the angle that is left: 90 *
    // 0.02 * 10 = 18 degrees for Skelvane and 3.6 for the others. The height of the aim point
    // doesn't tilt the model.
    ExpectNear(model->transform->EulerAngles(), {0, 90 * 0.02f * static_cast<float>(rate), 0}, 0.05f);
  }
}

TEST_F(AnimatorSystemTest, TheSimpleStrategyWalksFlinchesAndDies) {
  AnimatorSystemBase* system = System(AnimatorLogicType::None, "f:Speed f:AngleMovement b:Hit b:Dead");
  Ref<AnimatorSimple> simple = New<AnimatorSimple>();
  // The strategy is called directly here, not through the system. The 2 is its turn rate, which
  // the check after Aim uses again: 90 * 0.02 * 2 = 3.6 degrees.
  simple->Init(system, {2.0f});
  simple->Move({3, 5, 0}, 0.1f);
  EXPECT_EQ(animator->GetFloat("Speed"), 0.1f);
  // At a speed of 0.1 the angle is left alone; at 0.2 it follows the direction. The 5 in y has no
  // part in it.
  EXPECT_EQ(animator->GetFloat("AngleMovement"), 0);
  simple->Move({3, 5, 0}, 0.2f);
  EXPECT_NEAR(animator->GetFloat("AngleMovement"), 90, 0.01);
  simple->Aim({5, 3, 0});
  ExpectNear(model->transform->EulerAngles(), {0, 90 * 0.02f * 2, 0}, 0.05f);

  simple->Hit();
  // The flinch is still on after 0.16 seconds and has gone by 0.26, without a call to end it.
  stage.Run(0.16);
  EXPECT_TRUE(animator->GetBool("Hit"));
  stage.Run(0.1);
  EXPECT_FALSE(animator->GetBool("Hit"));
  simple->Death(false);
  EXPECT_TRUE(animator->GetBool("Dead"));
  simple->Respawn();
  EXPECT_FALSE(animator->GetBool("Dead"));
}

TEST_F(AnimatorSystemTest, ClipsArePlayedBySpeed) {
  auto* player = model->Add<engine::ClipPlayer>();
  for (const char* name : {"idle", "walk", "run"}) {
    player->clips.emplace_back(New<engine::AnimationClip>())->name = name;
    player->clips.back()->length = 1;
  }
  auto* system = model->Add<AnimatorSystemBase>();
  system->animation = player;
  system->SetLogicType(AnimatorLogicType::Animation);
  stage.Step();
  // The border belongs to walking: 0.5 walks and 0.51 runs. A negative speed counts as standing.
  for (const auto& [speed, clip] : {std::pair(0.5f, "walk"), {0.51f, "run"}, {-1.0f, "idle"}}) {
    system->Move({}, speed);
    EXPECT_TRUE(player->IsPlaying(clip)) << clip;
  }
}

TEST_F(AnimatorSystemTest, TheSystemsWithoutAStrategyWriteTheirOwnParameters) {
  // Both systems write to this one animator, so the list holds the parameters of the two together.
  animator = AddAnimator(model, "f:Speed f:Angle f:HorAimAngle f:VerAimAngle b:Hit b:IsDead");
  auto* simple = model->Add<AnimatorSystemSimple>();
  auto* aiming = model->Add<AnimatorSystem>();
  stage.Step();
  simple->Reaction(Message::Movement, {Vector3::Right(), 0.1f});
  EXPECT_EQ(animator->GetFloat("Speed"), 0.1f);
  EXPECT_EQ(animator->GetFloat("Angle"), 0);
  simple->Reaction(Message::Hit, {});
  stage.Run(0.1);
  EXPECT_TRUE(animator->GetBool("Hit"));
  stage.Run(0.14);
  EXPECT_FALSE(animator->GetBool("Hit"));

  aiming->Reaction(Message::Aiming, {Vector3{0, 1, 1}});
  aiming->Reaction(Message::Aiming, {Vector3{1, 0, 0}});
  EXPECT_NEAR(animator->GetFloat("HorAimAngle"), 90, 0.01);  // he stands, so he hasn't turned
  // The second direction is level, yet the vertical angle still reads the 45 degrees of (0, 1, 1),
  // while the horizontal one is already at 90.
  EXPECT_NEAR(animator->GetFloat("VerAimAngle"), 45, 0.01);
  aiming->Reaction(Message::Destroy, {});
  EXPECT_TRUE(animator->GetBool("IsDead"));
  aiming->Reaction(Message::Respawn, {});
  EXPECT_FALSE(animator->GetBool("IsDead"));
}

TEST_F(AnimatorSystemTest, HandsShowThemselvesForAWeaponAndHideAfterItsUse) {
  animator = AddAnimator(model, "i:State i:WeaponClass");
  auto* hands = model->Add<ANIMATOR::AnimatorHands>();
  hands->animator = animator;
  auto* switcher = model->Add<AnimatorSwitcher>();
  switcher->Init(Message::WeaponChase, "WeaponClass");
  stage.Step();
  // The switcher sits on the very object that it hides, so it must still answer the next message
  // while that object is inactive.
  switcher->Reaction(Message::WeaponChase, {WeaponClass::None});
  EXPECT_FALSE(model->IsActive());
  switcher->Reaction(Message::WeaponChase, {WeaponClass::Shotgun});
  stage.Step();
  EXPECT_EQ(animator->GetInt("WeaponClass"), 5);

  hands->Reaction(Message::WeaponUsed, {});
  EXPECT_EQ(animator->GetInt("State"), 2);
  // The two effects of a use end apart: State is back at 0 after 0.6 seconds with the hands still
  // shown, and they are hidden by 1.1 seconds.
  stage.Run(0.6);
  EXPECT_EQ(animator->GetInt("State"), 0);
  EXPECT_TRUE(model->IsActive());
  stage.Run(0.5);
  EXPECT_FALSE(model->IsActive());
}

// Notes when a blow lands. No test calls DoDamage itself: it is registered by name so that the
// engine can reach it. A later blow overwrites the time of the one before.
class ImpactClock : public engine::Component {
 public:
  float struck = 0;
  void DoDamage() { struck = engine::Client::Current().clock.Now(); }
  static void Describe(engine::Type& type) { type.Method("DoDamage", &ImpactClock::DoDamage); }
};
ENGINE_TYPE(ImpactClock)

// The hunter as a unit loads him.
class HunterTest : public testing::Test {
 protected:
  HunterTest() {
    model->transform->SetParent(unit->transform);
    receiver->OnAnimationStart.Add(unit.Get(),
                                   [this](const std::string& key, int32_t type) { Hear("+" + key, type); });
    receiver->OnAnimationEnd.Add(unit.Get(),
                                 [this](const std::string& key, int32_t type) { Hear("-" + key, type); });
    stage.Step();
  }
  // Kept out of the constructor, so that a test decides from which moment the unit hears its
  // model.
  void Connect() { model->Get<AnimatorEventsForwarder>()->SetAnimatorEventsReceiver(receiver); }
  // Adds to both lists at once, so an entry such as "+attack 1" and its time share an index.
  void Hear(const std::string& what, int32_t type) {
    heard.push_back(what + " " + std::to_string(type));
    times.push_back(stage.clock.Now());
  }

  // The two lists stand ahead of the stage and so outlive it, which keeps them valid for a
  // callback that comes while the stage is taken down. The fields below the stage depend on it and
  // on each other in this order.
  std::vector<std::string> heard;
  std::vector<float> times;
  Stage stage{"skelvane"};
  Ref<UnitControllerBase> unit = engine::SceneObject::Create("Unit")->Add<UnitControllerBase>();
  Ref<engine::SceneObject> model = stage.Put("Models/Units/Hunter", {}, 130);
  Ref<AnimatorSystemBase> system = model->Get<AnimatorSystemBase>();
  Ref<AnimatorEventsReceiver> receiver = AnimatorEventsReceiver::Init(unit);
};

TEST_F(HunterTest, TheEndOfASwingIsToldAfterItsLengthWithAScreenAndWithout) {
  Connect();
  Ref<ImpactClock> impact = model->Add<ImpactClock>();
  for (bool isWatched : {false, true}) {
    heard.clear();
    times.clear();
    system->Attack(1, 0);
    stage.Run(0.3);
    if (isWatched) stage.Picture("hunter_lifts");
    // Calling the attack off after 0.3 seconds doesn't cut the swing short: the blow still lands
    // at 0.4 and the end is told at 0.8.
    system->Attack(0, 0);
    stage.Run(0.14);
    if (isWatched) stage.Picture("hunter_strikes");
    stage.Run(0.6);
    // Has to stop the test on a mismatch, since times[1] is read next. The tolerance of 0.011 is
    // about half a step of 0.02.
    ASSERT_THAT(heard, testing::ElementsAre("+attack 1", "-attack 1"));
    EXPECT_NEAR(times[1] - times[0], 0.8, 0.011);
    EXPECT_NEAR(impact->struck - times[0], 0.4, 0.011);
  }
}

TEST_F(HunterTest, WhatHappensBeforeTheUnitListensIsLost) {
  system->UseType(6);
  stage.Run(0.1);
  Connect();
  system->UseType(0);
  stage.Run(0.1);
  system->Jump(0);
  stage.Run(2);
  // The start of the use fell before Connect and isn't told later, but its end is, with type 1
  // rather than the 6 that was asked for. The jump is heard by its end alone.
  EXPECT_THAT(heard, testing::ElementsAre("-use 1", "-jump -1"));
}

TEST_F(HunterTest, AUnitThatIsDestroyedInMidSwingHearsNothingMore) {
  Connect();
  system->Attack(1, 0);
  stage.Run(0.2);
  // The model is a child of the unit and goes with it, 0.2 seconds into a swing of 0.8.
  engine::Scenes::Destroy(unit->object);
  stage.Run(1);
  EXPECT_THAT(heard, testing::ElementsAre("+attack 1"));
}

TEST_F(HunterTest, RootMotionGoesToTheOwnerAndMovesNothing) {
  system->Move({}, 0.9f);
  stage.Run(0.3);
  float way = 0;
  // For the first 0.3 seconds nobody takes the motion, and after that the action does. The model
  // ends at the origin, so it moved itself in neither part. A way of 2 in 0.5 seconds is 4 units
  // per second.
  system->SetMoveAction(
      {unit.Get(), [&](Vector3 distance, engine::Quaternion) { way += distance.Length(); }});
  stage.Run(0.5);
  EXPECT_NEAR(way, 2, 0.1);
  ExpectNear(model->transform->Position(), {});
}

}  // namespace

}  // namespace Morvik
