/*
 * Drives the camera rig and the match music of a running client with messages, lets time pass, and
 * checks where the view or the reported distance ends up. The camera tests send requests through
 * Ask and judge them by Plays and IsAtRest, which answer different questions: an animation can
 * still hold its system while the view already rests. The music test puts DistanceEar in place of
 * the match's sound and reads back the distance it was last told.
 */
#include <gmock/gmock.h>

#include "core/messages/Message.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "engine/physics/SphereCollider.h"
#include "engine/sound/SoundSource.h"
#include "media/music/MusicSettingNode.h"
#include "media/sound/SoundGetter.h"
#include "media/sound/nodes/SoundNodeBase.h"
#include "projects/skelvane/camera/CameraSystemSkelvane.h"
#include "projects/skelvane/data/profile/DataSceneSkelvane.h"
#include "projects/skelvane/match/MusicControllerSkelvane.h"
#include "tests/projects/skelvane/HuntMatch.h"
#include "tests/support/ExpectedError.h"
#include "ui/pages/IUI.h"
#include "units/controllers/UnitControllerBase.h"

namespace Morvik {
namespace {

using engine::Vector3;

class Watcher : public UnitControllerBase {
 public:
  int32_t side = 0;
  float perception = 0;

  int32_t Team() override { return side; }
  // Answers with perception whatever setting is asked for, so a unit needs no real settings behind
  // it.
  float GetSettingValue(SettingName) override { return perception; }
};

class HuntCamera : public testing::Test {
 protected:
  // Team and perception are set before the unit becomes current, so the game never gets a
  // half-prepared one. It is made current twice, as controller and as transform. Units of earlier
  // calls stay in the scene but are no longer current.
  static Watcher* Follow(int32_t team, float perception = 0) {
    auto* unit = engine::SceneObject::Create("Unit")->Add<Watcher>();
    unit->side = team;
    unit->perception = perception;
    HuntMatch::Game()->SetCurrent(static_cast<IUnitController*>(unit));
    HuntMatch::Game()->SetCurrent(unit->transform);
    return unit;
  }
  static void Ask(const Params& request) { BehaviourBase::UI()->Reaction(Message::CameraAnimation, request); }
  bool Plays(CameraAnimation animation) {
    // HasAnimationOfType demands a place for an index; only its yes or no matters here.
    int32_t index = 0;
    return rig->HasAnimationOfType(animation, index);
  }
  // At rest means the full viewport, a field of view of 45 and no offset or turn left in any of
  // the systems, not just in the one that played last.
  bool IsAtRest() {
    return rig->camera->viewport == engine::Rect{0, 0, 1, 1} &&
           std::abs(rig->camera->fieldOfView - 45) < 0.01f &&
           std::ranges::all_of(rig->systems, [](engine::Transform* system) {
             return system->LocalPosition().Length() < 0.001f &&
                    system->LocalRotation().AngleTo(engine::Quaternion::Identity()) < 0.1f;
           });
  }

  HuntClient client{{.client = {.content = "skelvane-field"}}};
  // Has to stay below client: members are initialised in the order of their declaration, and the
  // rig is taken from the game.
  Ref<CameraSystemSkelvane> rig = HuntMatch::Game()->cameraSystem;
};

TEST_F(HuntCamera, FollowsAtADistanceThatSuitsTheRole) {
  // For team 1 the distance grows with perception, but not without end: the slope from 14 to 56
  // would give about -16.7 at 200, where -12 is expected. The same z also serves as the unit's x,
  // so each case makes the rig travel to a new place, half a unit beyond the player's z of 3.
  for (const auto& [team, perception, z] :
       {std::tuple{0, 56.f, -8.f}, {1, 14, -6.75f}, {1, 56, -9}, {1, 200, -12}}) {
    Follow(team, perception)->transform->SetPosition({z, 0, 3});
    client.Run(2);
    EXPECT_FLOAT_EQ(rig->camera->transform->LocalPosition().z, z);
    EXPECT_LT(rig->transform->Position().DistanceTo({z, 0, 3.5f}), 0.01f);
  }
}

TEST_F(HuntCamera, AnAnimationKeepsItsSystemUntilItHasReturned) {
  Ask({CameraAnimation::SpeedUp});
  client.Run(0.2);
  {
    engine::ExpectedError refused("Animation of type SpeedUp is already playing");
    Ask({CameraAnimation::SpeedUp});
  }
  // With the 0.2 from before this makes a full second since the first request, by which time the
  // same animation is accepted again.
  client.Run(0.8);
  Ask({CameraAnimation::SpeedUp});

  Ask({CameraAnimation::WindowEscape});
  // SpeedUp and WindowEscape now hold all the systems there are, so a third animation is refused
  // and must not count as playing.
  engine::ExpectedError full("No available camera systems!");
  Ask({CameraAnimation::DoorRam});
  EXPECT_FALSE(Plays(CameraAnimation::DoorRam));
}

TEST_F(HuntCamera, EveryAnimationMovesTheViewAndEndsAtRest) {
  using enum CameraAnimation;
  const std::pair<Params, bool> cases[] = {{{Sprint}, false},
                                           {{Heli}, false},
                                           {{Concentration, engine::Vector2{0, 900}}, false},
                                           {{WindowEscape}, false},
                                           {{DeltaplanEscape}, false},
                                           {{SpeedUp}, true},
                                           {{DoorCutThrough}, true},
                                           {{DoorRam}, true},
                                           {{HeadStrike, 40.f, 1.f}, true},
                                           {{FieldOfView, 1.f}, true},
                                           {{ViewPort}, true}};
  // All cases share one rig, so each one starts from the rest that the case before it had to
  // reach.
  for (const auto& [request, stopsByItself] : cases) {
    const auto animation = request.Get<CameraAnimation>();
    SCOPED_TRACE(engine::ToText(animation));
    Ask(request);
    bool hasMoved = false;
    // The view is looked at before each frame and a single departure from rest is enough, since a
    // short animation may be over again before the 50 frames are.
    for (int32_t frame = 0; frame < 50; frame++, client.driver.Frame()) hasMoved = hasMoved || !IsAtRest();
    EXPECT_TRUE(hasMoved);
    if (!stopsByItself) Ask({animation, true});
    client.Run(animation == FieldOfView ? 7.2 : 0.8);
    EXPECT_TRUE(IsAtRest());
    EXPECT_FALSE(Plays(animation));
  }
}

TEST_F(HuntCamera, AResetLeavesASprintItsSystemUntilTheAbilityEnds) {
  BehaviourBase::UI()->Reaction(Message::AbilityBegin, {"settings.sprint"});
  client.Run(0.3);
  // The reset brings the view to rest but does not free the system. If it did, the sprint would
  // lose its place while the ability still runs; only AbilityEnd gives it back.
  rig->Reset(0);
  client.Run(0.3);
  EXPECT_TRUE(IsAtRest());
  EXPECT_TRUE(Plays(CameraAnimation::Sprint));
  BehaviourBase::UI()->Reaction(Message::AbilityEnd, {"settings.sprint"});
  client.Run(0.7);
  EXPECT_FALSE(Plays(CameraAnimation::Sprint));
}

TEST_F(HuntCamera, TheNextMatchHasItsSystemsFreeAfterAnEscape) {
  auto* hangar = ExtensionsBase::GetData<DataSceneSkelvane>(ReferenceType::Scenes, "scenes.hangar");
  // WindowEscape comes twice, with Heli between, to show that an escape can play again after the
  // reset that cut it short.
  for (const CameraAnimation escape :
       {CameraAnimation::WindowEscape, CameraAnimation::Heli, CameraAnimation::WindowEscape}) {
    Ask({escape});
    client.Run(6);
    EXPECT_FALSE(IsAtRest());
    BehaviourBase::UI()->Reaction(Message::LevelLoaded, {hangar});
    // Nothing runs between the reset and the checks, so the view has to be at rest and the system
    // free at once, without a fade.
    rig->Reset(0);
    EXPECT_TRUE(IsAtRest());
    EXPECT_FALSE(Plays(escape));
  }
}

TEST_F(HuntCamera, TheShearFadesOutAndLeavesAnOrdinaryProjection) {
  const engine::Projection plain = rig->camera->Projection();
  Ask({CameraAnimation::Matrix});
  client.Run(1);
  EXPECT_NE(rig->camera->Projection(), plain);
  client.Run(2.1);
  Ask({CameraAnimation::Matrix, true});
  // The fade lasts about three seconds from the request to stop: 2.8 after it the shear is still
  // there, and at 3.2 the projection equals the first one exactly, not just nearly.
  client.Run(2.8);
  EXPECT_TRUE(rig->Matrix());
  client.Run(0.4);
  EXPECT_EQ(rig->camera->Projection(), plain);
}

TEST_F(HuntCamera, TurnsTowardsAPointByHowNearThePlayerIs) {
  Watcher* unit = Follow(0);
  auto* point = engine::SceneObject::Create("Point")->Add<engine::SphereCollider>();
  point->SetRadius(4);
  BehaviourBase::UI()->Reaction(Message::CameraPointAnimation, {point->transform, Vector3{0, 85, 0}, true});
  // The yaw goes from 45 at the edge of the radius of 4 to the point's 85 at its centre, 10
  // degrees for each unit: x = 3 gives 45 + 40 * (1 - 3 / 4) = 55, x = 1 gives 75, and x = 9 lies
  // outside and leaves 45.
  for (const auto& [x, yaw] : {std::pair{0.f, 85}, {3, 55}, {9, 45}, {1, 75}}) {
    unit->transform->SetPosition({x, 0, 0});
    client.Run(1.6);
    EXPECT_NEAR(rig->transform->EulerAngles().y, yaw, 0.1f);
  }
  HuntMatch::Game()->RotateCamera(30, 4, false);
  // A turn starts from the yaw that the point has brought about, 75 at x = 1, and not from the
  // ordinary 45.
  EXPECT_NEAR(HuntMatch::Game()->rotateFrom, 75, 0.1f);
  // Empty parameters let go of the point: the yaw returns to 45 although the player still stands
  // within the radius.
  BehaviourBase::UI()->Reaction(Message::CameraPointAnimation, {});
  client.Run(1.6);
  EXPECT_NEAR(rig->transform->EulerAngles().y, 45, 0.001f);
}

// Stands in the place of the match's music, and notes what it is told.
class DistanceEar : public SoundNodeBase {
 public:
  // Stays at -1 until a distance arrives, which no real distance can be mistaken for.
  float metres = -1;

  HeldSources Play(const Params&) override { return {}; }
  void UpdateParameter(const Params& parameters) override {
    if (parameters.Get<std::string>() == "distMusic") metres = parameters.Get<float>();
  }
};
ENGINE_TYPE(DistanceEar)

TEST(HuntMusic, HearsHowFarTheHunterSeems) {
  HuntMatch match({.prepare = [](HuntClient& client) {
    auto* ear = client.Make(R"({"DistanceEar": {}})")->Get<DistanceEar>();
    ear->object->KeepAcrossScenes();
    for (MusicSettingNode* music : As<MusicControllerSkelvane>(BehaviourBase::MusicController())->settings) {
      if (music->placement == "match") {
        music->sound = New<SoundGetter>(ear);
        music->sound->containerPath.clear();
      }
    }
  }});
  match.Move(0, {0, 0, -15});
  match.Move(4, {0, 0, 15});
  const auto heardAfter = [&](double seconds) {
    match.Run(seconds);
    float metres = -1;
    for (DistanceEar* ear : match.Client(0).scenes.All<DistanceEar>(true))
      metres = std::max(metres, ear->metres);
    // Rounded, so that small shifts of the two players do not matter.
    return std::round(metres);
  };
  const auto publish = [](Message message, const Params& payload) {
    BehaviourBase::UI()->Reaction(message, payload);
  };
  EXPECT_EQ(heardAfter(0.1), 30);
  publish(Message::AbilityBegin, {"settings.teleport"});
  // The players stand at z = -15 and 15, so 30 is the true distance. Teleport makes it 50 for
  // about ten seconds: still so at 9.8, over at 10.1.
  EXPECT_EQ(heardAfter(9.8), 50);
  EXPECT_EQ(heardAfter(0.3), 30);

  publish(Message::AbilityBegin, {"settings.concentration"});
  // This message must not cut the concentration's false distance short; only the end of the
  // ability does.
  publish(Message::ResetDistanceError, {});
  EXPECT_EQ(heardAfter(0.2), 50);
  publish(Message::AbilityEnd, {"settings.concentration"});
  EXPECT_EQ(heardAfter(0.1), 30);

  publish(Message::AbilityBegin, {"settings.teleport"});
  publish(Message::AbilityBegin, {"settings.concentration"});
  EXPECT_EQ(heardAfter(9), 50);
  publish(Message::EndGame, {});
  publish(Message::AbilityEnd, {"settings.concentration"});
  // The teleport began 9 seconds before the end of the game, so its ten seconds run out within
  // these 1.5. Neither that nor the AbilityEnd may replace the 130 of a finished match, and
  // abilities that begin later may not either.
  EXPECT_EQ(heardAfter(1.5), 130);
  for (const char* late : {"settings.teleport", "settings.concentration"}) {
    publish(Message::AbilityBegin, {late});
    EXPECT_EQ(heardAfter(0.6), 130) << late;
  }
}

}  // namespace
}  // namespace Morvik
