/*
 * Plays whole matches on a running client and checks what they leave behind in hit points, pages,
 * pictures and recorded UI messages. The usual pattern is to build a Contestant, start a match on
 * a map, then take turns between acting (keys, mouse, messages or direct damage) and running the
 * client for a while, because most effects show only after some frames. Recorders are created
 * before the step whose messages a test wants to see, and mostly after the start of the match, so
 * that its opening messages stay out of the counts. The waits are tuned to the match's own
 * timings, such as the time until a figure rises, and have to change along with those.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "combat/aiming/AutoAimer.h"
#include "combat/aiming/IAimingTarget.h"
#include "combat/health/HitPointsSystem.h"
#include "combat/shells/ShellBehavior.h"
#include "core/services/ExtensionsBase.h"
#include "core/values/Clamper.h"
#include "data/levels/IMapEntity.h"
#include "data/levels/MapType.h"
#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/renderers/LineRenderer.h"
#include "engine/maths/Maths.h"
#include "engine/outside/rooms/RoomService.h"
#include "engine/physics/Physics.h"
#include "engine/scene/SceneObject.h"
#include "online/players/PlayerHero.h"
#include "projects/samples/arena/fighters/Fighter.h"
#include "projects/samples/arena/fighters/Guard.h"
#include "projects/samples/arena/fighters/Turret.h"
#include "projects/samples/arena/lobby/ProfileArena.h"
#include "projects/samples/arena/match/MatchArena.h"
#include "screens/pieces/ItemUnit.h"
#include "screens/plates/ITeamManager.h"
#include "screens/shop/ItemShop.h"
#include "tests/support/ArenaClient.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/RunUntil.h"
#include "ui/pages/Page.h"
#include "world/cameras/FirstPersonCamera.h"
#include "world/flow/GameMode.h"
#include "world/flow/ResultContext.h"
#include "world/levels/Scenes.h"

namespace Morvik {

namespace {

using engine::Key;
using Samples::MatchArena;
using Samples::ProfileArena;

// Sets the screen to 1280 by 720 in the prepare hook, so the pictures and the screen positions of
// each test have one known size. GoTo, Fire and Hurt run the client before they return, so the
// caller reads the state after the effect and not before it. That time counts towards the phases
// of the match too.
class Contestant : public ArenaClient {
 public:
  // Designated initialisers such as {.game = 12} change one phase and leave the others at their
  // defaults.
  explicit Contestant(MatchTimes times = {}, bool release = false, std::string content = "arena-range")
      : ArenaClient({.content = std::move(content),
                     .release = release,
                     .prepare =
                         [](engine::Client& client) {
                           client.Of<engine::Screen>().width = 1280;
                           client.Of<engine::Screen>().height = 720;
                         }},
                    times) {}

  // Sets him down at height 0 without walking there, so walls on the way don't matter. The run
  // afterwards gives whatever waits at the place, such as a weapon to pick up, time to act.
  void GoTo(float x, float z) {
    Fighter("Player")->transform->SetPosition({x, 0, z});
    Run(0.2);
  }
  // Holds the button for the given time and runs another 0.1 seconds after letting go, so
  // Fire(0.04) takes 0.14 seconds in all. With the rifle 0.04 is short enough for exactly one
  // shot, which several tests count on.
  void Fire(double seconds) {
    input.Press(Key::Primary);
    Run(seconds);
    input.Release(Key::Primary);
    Run(0.1);
  }
  // As if a shot had done it.
  void Hurt(const char* performer, const char* target, float damage) {
    // The performer comes before the target. No aim, weapon or distance plays a part here, but the
    // match still applies its own rules, so a hit between guards or outside the game phase takes
    // nothing.
    MatchArena::Current()->Damage(Fighter(performer)->ViewID(), Fighter(target)->ViewID(), damage,
                                  ColliderType::Body);
    Run(0.06);
  }
  float HitPoints(const char* name) { return Fighter(name)->HitPoints()->HitPoints()->current; }
  bool IsInRoom() { return Of<engine::RoomService>().CurrentRoom() != nullptr; }

  // Members are built after the base class, so the client that Of asks already exists when this
  // reference is bound.
  engine::Input& input = Of<engine::Input>();
};

// Sends a message to the UI directly, without looking for a button to click.
void TellUI(Message message, const Params& parameters = {}) {
  ExtensionsBase::Reaction(StaticType::UI, message, parameters);
}

TEST(Match, TheOutpostsGuardsFellAPlayerWhoComesTooNear) {
  Contestant client;
  client.StartMatch("outpost");
  MessageRecorder messages(StaticType::UI);
  // Six seconds leave the guards time to shoot, if any of them could see him from there.
  client.Run(6);
  EXPECT_EQ(client.HitPoints("Player"), 100);  // where he begins nobody reaches him
  client.Picture("outpost-start");
  client.GoTo(2, -3);
  client.LookAt(client.Fighter("Boris")->Chest());
  client.Run(1.2);
  client.Picture("outpost-guard");
  // How long the guards need depends on their aim and their walk, so this waits for the death
  // itself, up to a limit of 40, instead of a fixed time.
  RunUntil(
      client, "the player dies", [&] { return !client.Fighter("Player")->IsAlive(); }, 40);
  client.Run(0.5);
  EXPECT_EQ(messages.Last(Message::Result).Get<ResultContext>(), ResultContext::PlayerDead);
  // The first number is the score of the guards' side. The player's own score is number 1, as the
  // test of the frags shows.
  EXPECT_EQ(messages.Last(Message::SetTeamScore).Get<int32_t>(), 1);
  EXPECT_EQ(messages.Last(Message::BattleMessageRequest).Get<std::string>(1), "Player");
}

TEST(Match, NobodyShootsThroughTheFirsOfTheOutpost) {
  Contestant client;
  client.StartMatch("outpost");
  // At about eye height, the line runs along z from -19.5 to -13.5 through the branch. It has to
  // hit something on the Default layer, or guards and player could shoot each other through the
  // tree.
  const engine::Vector3 branch{-4.8f, 1.6f, -16.5f}, aside{0, 0, 3};
  EXPECT_TRUE(engine::Physics::CastLine(branch - aside, branch + aside, engine::Layers::Mask({"Default"})));
}

TEST(Match, WhoLeavesEarlyKeepsThePayForHisFrags) {
  Contestant client;
  client.StartMatch();
  // 1000 is far above the full 100 hit points, so one call fells a guard whatever he has left.
  client.Hurt("Player", "Boris", 1000);
  client.Hurt("Player", "Dario", 1000);
  client.driver.Press(engine::Key::Escape);
  client.LeaveMatch();
  // Read after he has left, with the match never having reached its result, so the pay can't come
  // from there.
  EXPECT_EQ(ProfileArena::Current()->Credits(), 170);
  EXPECT_EQ(ProfileArena::Current()->Experience(), 20);
}

TEST(Match, TheNextOneIsOnAnotherMap) {
  ArenaClient client;
  client.StartMatch("outpost");
  // Four rounds, because a choice that may repeat a map could still miss it once or twice by luck.
  for (int i = 0; i < 4; i++) {
    // A copy, since the name is compared after the next scene has taken the place of this one.
    const std::string last(client.scenes.Name());
    client.driver.Press(engine::Key::Escape);
    client.LeaveMatch();
    // With a single map open there would be no other one to go to, so all battle maps are opened
    // before the next match is asked for.
    for (IMapEntity* map : As<Morvik::Scenes>(BehaviourBase::ScenesManager())->GetMapsByType(MapType::Battle))
      map->SetIsAvailable(true);
    ExtensionsBase::Reaction(StaticType::UI, Message::ToBattle, {GameMode::Solo, true});
    client.RunUntilLoaded();
    EXPECT_NE(client.scenes.Name(), last);
  }
}

// Nothing stands in their ways.
TEST(Match, TheGuardsOfAllMapsWalkTheirBeats) {
  for (const char* map : {"arena", "outpost", "works"}) {
    SCOPED_TRACE(map);
    // A new client for each map, so nothing from the match before can stand in the way or change
    // the start.
    Contestant client({}, false, "");
    client.StartMatch(map);
    const std::vector<const char*> names{"Boris", "Dario", "Hugo", "Nils", "Pavel"};
    std::vector<engine::Vector3> starts;
    for (const char* name : names) {
      SCOPED_TRACE(name);
      auto* guard = client.Fighter(name)->object->Get<Samples::Guard>();
      const engine::Vector3 start = guard->transform->Position();
      // Swapping x and z and negating one gives a direction square to the beat on the ground: a
      // beat of (6, 0, 0) becomes (0, 0, -6), then (0, 0, -1), then (0, 0, -0.35).
      const engine::Vector3 aside = engine::Vector3{guard->beat.z, 0, -guard->beat.x}.Normalized() * 0.35f;
      // Two heights and two sides make four lines along the edges of a corridor 0.7 wide. One line
      // down the middle would miss a crate that only catches a shoulder or a foot.
      for (const float height : {0.4f, 1.2f}) {
        for (const float side : {-1.0f, 1.0f}) {
          const engine::Vector3 from = start + aside * side + engine::Vector3::Up() * height;
          EXPECT_FALSE(
              engine::Physics::CastLine(from, from + guard->beat, engine::Layers::Mask({"Default"}), false));
        }
      }
      // The beat must leave room for the check below, which wants each guard more than 2 away from
      // his start after two seconds.
      EXPECT_GT(guard->beat.Length(), 5);
      starts.push_back(start);
    }
    client.Run(2);
    for (size_t i = 0; i < starts.size(); i++)
      EXPECT_GT(client.Fighter(names[i])->transform->Position().DistanceTo(starts[i]), 2) << names[i];
    client.Run(3);
    EXPECT_EQ(client.HitPoints("Player"), 100);  // where he begins nobody reaches him
    client.Picture(std::string("arena-first-look-") + map);
  }
}

TEST(Match, RunsThroughItsPhasesAndEndsInTheLobby) {
  // The waits below fit these phases. Hurt adds 0.06 each time, so the first Run ends at 2.06,
  // past the countdown of 2, and the second at 5.18, past the end of the game at 5. The third ends
  // at 8.24, still short of 9, when the result closes, so he must be in the room there.
  Contestant client({.countdown = 2, .game = 3, .result = 4});
  // Created before the match starts, because the messages about who has come are sent while it
  // loads.
  MessageRecorder messages(StaticType::UI);
  const auto phase = [&] { return messages.Last(Message::GamePhase).Get<GamePhase>(); };
  client.StartMatch();
  EXPECT_EQ(phase(), GamePhase::WaitingForStart);
  EXPECT_EQ(messages.Count(Message::BattleMessageRequest), 6);  // all have come
  // Enough to fell him, but the countdown is still running and hits don't count yet.
  client.Hurt("Player", "Boris", 100);
  EXPECT_EQ(client.HitPoints("Boris"), 100);

  client.Run(2);
  EXPECT_EQ(phase(), GamePhase::Game);
  // Both are guards, so even with the game on, one takes nothing from the other.
  client.Hurt("Dario", "Boris", 100);
  EXPECT_EQ(client.HitPoints("Boris"), 100);
  // The only hit that counts in this match. It makes the victory and the single frag in the table
  // below.
  client.Hurt("Player", "Boris", 100);

  client.Run(3);
  EXPECT_EQ(phase(), GamePhase::Result);
  EXPECT_EQ(messages.Last(Message::BattleInformation).Get<std::string>(), "Victory!");
  EXPECT_EQ(client.driver.Text("ItemTeamPlayer(Clone)/Frags"), "1");
  // The result is showing, so hits have stopped counting again.
  client.Hurt("Player", "Dario", 100);
  EXPECT_EQ(client.HitPoints("Dario"), 100);
  client.Run(3);
  ASSERT_TRUE(client.IsInRoom());

  client.RunUntilLoaded();
  // The third parameter carries the key of a label and not its translated text.
  EXPECT_EQ(messages.Last(Message::BattleMessageRequest).Get<std::string>(2), "label_disconnected");
  EXPECT_EQ(client.scenes.Name(), "lobby");
  EXPECT_FALSE(client.IsInRoom());
}

TEST(Match, AFragReachesFeedScoreAndRankEachTimeTheFigureHasRisen) {
  Contestant client;
  client.StartMatch();
  MessageRecorder messages(StaticType::UI);
  // This one listens to the hit points of Boris and not to the UI, to see that his own system
  // reports the hit as well.
  MessageRecorder boris(client.Fighter("Boris")->HitPoints());
  client.TakeTheRifle();
  // Low on the body, where a rifle hit takes about 20. The shots in the loop go to 1.62, the
  // height of the head, where one is enough even from full hit points.
  client.LookAt(client.Fighter("Boris")->transform->Position() + engine::Vector3{0, 0.6f, 0});
  client.Fire(0.04);
  const float damage = 100 - client.HitPoints("Boris");
  EXPECT_NEAR(damage, 20, 2);
  EXPECT_EQ(messages.Count(Message::Shot), 1);
  EXPECT_EQ(messages.Last(Message::Hit).Get<float>(), damage);
  // A whole number is compared with a float here, so this also holds the damage to a value without
  // a fraction.
  EXPECT_EQ(messages.Last(Message::BattleAchieveRequest).Get<int32_t>(), damage);
  EXPECT_EQ(boris.Last(Message::Hit).Get<Clamper>()->current, 100 - damage);

  for (int32_t frags = 1; frags <= 2; frags++) {
    // Lets the weapon and the view settle after the last shot before he aims again.
    client.Run(0.5);
    client.LookAt(client.Fighter("Boris")->transform->Position() + engine::Vector3{0, 1.62f, 0});
    client.Fire(0.04);
    const Params line = messages.Last(Message::BattleMessageRequest);
    EXPECT_EQ(line.Get<std::string>(0) + " " + line.Get<std::string>(1), "Player Boris");
    EXPECT_EQ(messages.Last(Message::BattleAchieveRequest).Get<std::string>(), "iHeadShot");
    EXPECT_EQ(messages.Last(Message::SetTeamScore).Get<int32_t>(1), frags);
    EXPECT_EQ(messages.Last(Message::FragUp).Get<int32_t>(), frags);
    // Long enough for Boris to rise, so the second round finds a living target with full hit
    // points.
    client.Run(7);
  }
  EXPECT_EQ(messages.Last(Message::RankUp).Get<int32_t>(), 1);
  const auto table = As<ITeamManager>(ExtensionsBase::Instance(StaticType::TeamManager))->Players();
  // Boris is the only one felled and the player the only one with frags, so the table has Boris at
  // its front and the player at its back.
  EXPECT_EQ(table.front().Deaths(), 2);
  EXPECT_EQ(table.back().Frags(), 2);
}

TEST(Match, ThePlayerRisesOnceAtHisWishAndNeverOverTheResult) {
  // The game has to last beyond the first wait of 8 seconds and end within the second one, so that
  // the last death falls into the game and the last wish to rise into the result.
  Contestant client({.game = 12});
  client.StartMatch();
  MessageRecorder messages(StaticType::UI);
  client.TakeTheRifle();
  client.Hurt("Nils", "Player", 100);
  // He is dead, so even a button held for 0.3 seconds must not fire.
  client.Fire(0.3);
  EXPECT_EQ(messages.Count(Message::Shot), 0);

  TellUI(Message::Respawn);
  EXPECT_EQ(client.HitPoints("Player"), 100);
  EXPECT_NEAR(client.Fighter("Player")->transform->Position().z, -21, 0.1);
  client.Run(0.3);
  client.Fire(0.04);
  EXPECT_EQ(messages.Count(Message::Shot), 1);
  client.Hurt("Nils", "Player", 30);
  // Had the rising by itself still been pending after he rose at his wish, it would come in this
  // time and fill him up to 100. The 70 below shows that it was dropped.
  client.Run(8);
  EXPECT_EQ(client.HitPoints("Player"), 70);

  client.Hurt("Nils", "Player", 70);
  client.Run(8);
  // Comes after the game has ended. Rising now would take the result off the screen.
  TellUI(Message::Respawn);
  EXPECT_EQ(messages.Last(Message::Result).Get<ResultContext>(), ResultContext::CalculatedResult);
  EXPECT_EQ(messages.Last(Message::BattleInformation).Get<std::string>(), "Defeat");
}

TEST(Match, AWayOfTheMouseTurnsHimAsFarAtAnyFrameRate) {
  Contestant client;
  client.StartMatch();
  engine::Transform* eye = client.scenes.First<FirstPersonCamera>()->transform;
  // The same four moves of 25 take 0.4 seconds at 10 frames per second and about 0.03 at 144, yet
  // they have to turn him equally far.
  for (const double framesPerSecond : {10, 50, 60, 144}) {
    const float before = eye->EulerAngles().y;
    for (int frame = 0; frame < 4; frame++) {
      client.input.ShiftMouse({25, 0});
      client.Frame(1 / framesPerSecond);
    }
    // The mouse is smoothed, so part of the turn is still to come after the last move.
    client.Run(0.06);
    // 100 units of the mouse make 16 degrees, or 0.16 for each. DeltaAngle keeps this right when
    // the angle passes 360.
    EXPECT_NEAR(engine::Maths::DeltaAngle(before, eye->EulerAngles().y), 16, 0.1) << framesPerSecond;
  }
}

TEST(Match, HisViewMovesEvenlyThoughSomeFramesHaveNoPhysicsStep) {
  Contestant client;
  client.StartMatch();
  const engine::Camera* eye = client.scenes.First<FirstPersonCamera>()->camera;
  const engine::Vector3 boris = client.Fighter("Boris")->Chest();
  client.input.Press(Key::D);
  engine::Vector3 place, angles;
  for (int frame = 0; frame < 50; frame++) {
    client.input.ShiftMouse({3, 0});
    client.Frame(1 / 60.0);
    // Taken before Smooth and turned back into the world after it. The two agree only if the
    // camera already reckons with the smoothed place when it projects, as labels placed in a frame
    // need.
    const engine::Vector3 mark = eye->WorldToScreen(boris);
    client.Of<engine::Physics>().Smooth();
    EXPECT_LT(eye->ScreenToWorld(mark).DistanceTo(boris), 0.01f) << "a label would miss him";
    // exchange stores the new place and hands back the one of the frame before. In the first frame
    // there is none yet, which does no harm because the early frames are skipped.
    const engine::Vector3 oldPlace = std::exchange(place, eye->transform->Position());
    const engine::Vector3 oldAngles = std::exchange(angles, eye->transform->EulerAngles());
    // Has to follow each Smooth, so that the next frame goes on from the real places and not from
    // the drawn ones.
    client.Of<engine::Physics>().EndSmoothing();
    if (frame < 20) continue;  // by then he runs, and the mouse is smoothed
    // At 5 units a second he moves 0.083 in each frame, and 3 units of the mouse at 0.16 degrees
    // make the 0.48 below. A frame without a physics step would show up as a move near 0, and the
    // next as one too long.
    EXPECT_NEAR(place.DistanceTo(oldPlace), 5 / 60.0f, 1e-3f) << frame;
    EXPECT_NEAR(engine::Maths::DeltaAngle(oldAngles.y, angles.y), 0.48f, 1e-2f) << frame;
  }
}

TEST(Match, HeStandsSoonAfterHisKeyIsReleased) {
  Contestant client;
  client.StartMatch();
  client.input.Press(Key::A);
  client.Run(0.5);
  client.input.Release(Key::A);
  const float released = client.Fighter("Player")->transform->Position().x;
  client.Run(0.5);
  // Shows that he did run, as a player who never moved would pass the check below.
  EXPECT_LT(released, 1);
  // At full speed he would go 2.5 further in this half second.
  EXPECT_NEAR(client.Fighter("Player")->transform->Position().x, released, 0.5);
}

TEST(Match, HeRisesWithHisFaceToTheField) {
  Contestant client;
  client.StartMatch();
  // Behind his starting place and above it, so both the turn and the tilt of the view have to be
  // undone.
  client.LookAt({3, 5, -30});
  client.Hurt("Nils", "Player", 100);
  client.Run(1.2);
  client.driver.Click("Result/Window/Respawn");
  client.Run(0.2);
  // The direction has length 1, so a z this close to 1 leaves almost nothing for x and y: he looks
  // along the field and level.
  EXPECT_NEAR(client.scenes.First<FirstPersonCamera>()->transform->Forward().z, 1, 0.01);
}

TEST(Match, OnlyTheWeaponInHisHandsFiresAndNoneBehindTheMenu) {
  Contestant client;
  client.StartMatch();
  MessageRecorder messages(StaticType::UI);
  // He now carries two weapons, of which the rifle, taken last, is in his hands.
  client.GoTo(5, -17);  // the bazooka
  client.TakeTheRifle();
  client.LookAt({3, 30, 0});
  client.driver.Press(Key::Escape);
  const engine::Quaternion look = client.scenes.First<engine::Camera>()->transform->Rotation();
  client.input.ShiftMouse({100, 0});
  client.Fire(1.5);
  EXPECT_EQ(messages.Count(Message::Shot), 0);
  EXPECT_EQ(client.scenes.First<engine::Camera>()->transform->Rotation(), look);

  client.Run(0.4);  // that was a click on one of its buttons
  TellUI(Message::ExitMenuReturn);
  client.Run(0.4);
  client.Fire(0.04);
  // One press, one shot. A second weapon firing along with the rifle would make it 2.
  EXPECT_EQ(messages.Count(Message::Shot), 1);
}

TEST(Match, HeIsTheHeroOfTheLobbyAndCarriesItsSlotsInTheirOrder) {
  Contestant client;
  // The third hero in the lobby gets a name of his own, so that the driver can click him by it.
  client.scenes.All<ItemUnit>().at(2)->object->name = "Heavy";
  for (const char* button : {"Heavy", "Cards/Rifle/Buy", "Answers/Yes", "Cards/Club/Buy", "Answers/Yes"}) {
    client.driver.Click(button);
    client.Run(0.6);
  }
  client.StartMatch("outpost");
  // The hero chosen in the lobby has 140 hit points, where the one of the other tests has 100.
  EXPECT_EQ(client.HitPoints("Player"), 140);
  EXPECT_EQ(client.driver.Text("Magazine/Weapon"), "Rifle");
  client.input.Press(Key::Tab);
  client.Run(0.3);
  EXPECT_EQ(client.driver.Find("Slots/Cards")->GetAllBelow<ItemShop>().size(), 2u)
      << "An empty slot invites clicks that do nothing";
  client.input.Release(Key::Tab);
  client.Run(0.3);
  client.input.TurnWheel({0, -1});
  client.input.Press(Key::W);
  // Brings him up to full speed before his way is measured.
  client.Run(0.5);
  EXPECT_EQ(client.driver.Text("Magazine/Weapon"), "Club");
  const float before = client.Fighter("Player")->transform->Position().z;
  client.Run(1);
  EXPECT_NEAR(client.Fighter("Player")->transform->Position().z - before, 4, 0.1);
}

TEST(Match, TheArcOfAGrenadeGoesHoweverTheAimEnds) {
  Contestant client;
  for (const char* button : {"Cards/Launcher/Buy", "Answers/Yes"}) {
    client.driver.Click(button);
    client.Run(0.6);
  }
  client.StartMatch();
  const auto expectArc = [&](bool isSeen, const char* moment) {
    EXPECT_EQ(client.driver.Get<engine::LineRenderer>("Line_Launcher(Clone)")->IsEnabled(), isSeen) << moment;
  };
  // Starts an aim, ends it by the given action while the button is still held, and looks twice:
  // the arc must be gone at once and must not come back when the button is let go.
  const auto endAim = [&](const char* moment, auto end) {
    client.input.Press(Key::Primary);
    client.Run(0.2);
    expectArc(true, "the button is held");
    end();
    client.Run(0.2);
    expectArc(false, moment);
    client.input.Release(Key::Primary);
    client.Run(0.1);
    expectArc(false, moment);
  };
  client.Run(0.7);
  endAim("reload", [&] { client.driver.Press(Key::R); });
  // Reloading has to be over, or the next aim would show no arc to begin with.
  client.Run(1.6);
  endAim("menu", [&] { client.driver.Press(Key::Escape); });
  TellUI(Message::ExitMenuReturn);
  client.Run(0.5);
  endAim("another weapon", [&] { client.input.TurnWheel({0, -1}); });
  // Back to the launcher, since the last step has left another weapon in his hands.
  client.input.TurnWheel({0, 1});
  client.Run(1);
  // Comes last, because a dead player can't aim again.
  endAim("death", [&] { client.Hurt("Boris", "Player", 1000); });
}

TEST(Match, HeHasAGunInHisHandsWhateverHeHasBought) {
  Contestant client;
  for (const char* button : {"Cards/Beacon/Buy", "Answers/Yes"}) {
    client.driver.Click(button);
    client.Run(0.6);
  }
  client.StartMatch("outpost");
  // A beacon is all he has bought, so the pistol must have been given to him.
  EXPECT_EQ(client.driver.Text("Magazine/Weapon"), "Pistol");
}

TEST(Match, TheScopeNarrowsTheViewAndFiresByItself) {
  Contestant client;
  client.StartMatch();
  MessageRecorder messages(StaticType::UI);
  client.TakeTheRifle();
  client.LookAt(client.Fighter("Boris")->Chest());
  client.driver.Press(Key::Secondary);
  client.Run(0.3);
  EXPECT_EQ(client.driver.Get<engine::Camera>("Player/Body/Eye")->fieldOfView, 28);
  // After 0.3 seconds the timer should be about half way. The wide margin only asks that it is
  // neither just starting nor nearly done.
  EXPECT_THAT(messages.Last(Message::AutoShotTimer).Get<Clamper>()->Percent(),
              testing::FloatNear(0.5f, 0.2f));
  client.Picture("arena-scope");
  client.Run(0.5);
  // Nobody has pressed Primary, so this hit comes from the timer of the scope.
  EXPECT_LT(client.HitPoints("Boris"), 100);
  EXPECT_FALSE(client.driver.IsActive("Scope/Timer")) << "it fires";
  const engine::Transform* eye = client.scenes.First<FirstPersonCamera>()->transform;
  const engine::Vector3 chest = client.Fighter("Boris")->Chest();
  // The point on his line of sight as far away as the chest, so that its height can be compared
  // with the chest directly.
  const engine::Vector3 sight = eye->Position() + eye->Forward() * chest.DistanceTo(eye->Position());
  EXPECT_NEAR(sight.y, chest.y, 0.25f) << "the assist and the kicks together";
  client.Hurt("Nils", "Player", 100);
  // Death has to close the scope, or he would rise with a narrow view.
  EXPECT_FALSE(messages.Last(Message::Zoom).Get<bool>());
}

TEST(Match, TheViewComesBackFromTheKickOfAShotThroughTheScope) {
  Contestant client;
  client.StartMatch();
  client.TakeTheRifle();
  client.LookAt(client.Fighter("Boris")->Chest());
  client.driver.Press(Key::Secondary);
  client.Run(0.1);
  const auto pitch = [&] {
    const auto* eye = client.driver.Get<engine::Camera>("Player/Body/Eye");
    // Turns an angle between 0 and 360 into a signed one: 350 becomes -10. Looking up is negative,
    // so a kick makes the pitch smaller.
    return engine::Maths::DeltaAngle(0, eye->transform->LocalEulerAngles().x);
  };
  const float before = pitch();
  // The kick is sent alone, without a shot, so its size is known.
  client.scenes.First<FirstPersonCamera>()->Reaction(Message::Recoil, {8.0f});
  RunUntil(client, "the assist follows the kick", [&] { return pitch() < before - 2; });
  // With Boris fallen the assist has nobody to hold, and the view must find its way back from
  // where it followed the kick.
  client.Hurt("Player", "Boris", 100);
  client.Run(1);
  EXPECT_NEAR(pitch(), before, 1);
}

TEST(Match, TheAimAssistLetsGoOfTheFallenUntilTheyRise) {
  Contestant client;
  client.StartMatch();
  AutoAimer* aimer = client.scenes.First<FirstPersonCamera>()->autoAimer;
  const auto holdsBoris = [&] {
    client.LookAt(client.Fighter("Boris")->Chest());
    client.Run(0.1);
    // Active is asked first because there may be no target otherwise. The target hangs below the
    // figure, so its parent is what tells whose it is.
    return aimer->Active() && aimer->Target()->Transform()->Parent() == client.Fighter("Boris")->transform;
  };
  EXPECT_TRUE(holdsBoris());
  client.Hurt("Player", "Boris", 100);
  EXPECT_FALSE(holdsBoris());
  client.LookAt({3, 30, 0});  // or he would hold a guard who walks by
  // Time enough for Boris to rise again.
  client.Run(7);
  EXPECT_TRUE(holdsBoris());
}

TEST(Match, GrenadesAndTheTurretAreCountedAndFightForThePlayer) {
  Contestant client;
  client.StartMatch();
  MessageRecorder messages(StaticType::UI);
  client.GoTo(3, -22);
  client.LookAt(client.Fighter("Boris")->transform->Position());
  client.driver.Press(Key::G);
  const Params thrown = messages.Last(Message::GrenadesUse);
  EXPECT_EQ(thrown.Get<int32_t>(0), 3);
  EXPECT_EQ(thrown.Get<int32_t>(1), 3);
  client.Run(2.8);
  // The grenade bursts about three seconds after the throw: nothing may have happened at 2.8, and
  // at 3.3 Boris must be down.
  EXPECT_EQ(client.Fighter("Player")->frags, 0);
  client.Run(0.5);
  EXPECT_FALSE(client.Fighter("Boris")->IsAlive());
  const int32_t frags = client.Fighter("Player")->frags;
  // More than one guard may stand near the burst, so the number is only known to be above 0.
  EXPECT_GT(frags, 0);

  // Leaves Pavel with 20, so the turret needs little time to fell him.
  client.Hurt("Player", "Pavel", 80);
  client.GoTo(4, -14);
  // He has one turret, so the second press must not place another or take the count below 0.
  for (int i = 0; i < 2; i++) client.driver.Press(Key::T);
  EXPECT_EQ(messages.Last(Message::TurretUse).Get<int32_t>(), 0);
  EXPECT_EQ(client.scenes.All<Samples::Turret>().size(), 1u);
  client.Run(8);
  client.Picture("arena-turret");
  // Together with the 8 seconds above this makes 20.1, by which time the turret has to be gone.
  client.Run(12.1);
  EXPECT_GT(client.Fighter("Player")->frags, frags);
  EXPECT_TRUE(client.scenes.All<Samples::Turret>().empty());
}

TEST(Match, WhomTheServerRefusesIsToldSoAndMayTryAgain) {
  Contestant client;
  // From here the server refuses everyone. The real check is kept to be put back before the second
  // try.
  const auto check = std::exchange(client.carrier.server.check, [](auto&&...) { return std::nullopt; });
  TellUI(Message::ToBattle, {GameMode::Solo, true});
  client.Run(1);
  EXPECT_EQ(client.scenes.Name(), "lobby");

  EXPECT_EQ(client.driver.Text("Warning(Clone)/Window/Title"), "Connection lost");
  client.RunUntilLoaded();  // even if he presses nothing
  client.carrier.server.check = check;
  client.StartMatch();
  EXPECT_TRUE(client.IsInRoom());
}

TEST(Match, AGrenadeInTheAirEndsWithIt) {
  Contestant client;
  client.StartMatch();
  client.driver.Press(Key::G);
  // A Link turns false when its object is destroyed, where a plain pointer would be left dangling
  // and could not be asked.
  const Link<ShellBehavior> grenade = client.scenes.First<ShellBehavior>();
  ASSERT_TRUE(grenade);
  TellUI(Message::Disconnect);
  client.RunUntilLoaded();
  EXPECT_FALSE(grenade);
}

TEST(Match, WhoHasLeftIsNotFelledAnyMore) {
  Contestant client;
  client.StartMatch();
  TellUI(Message::Disconnect);
  // No frame has run since he left, so his figure is still in the scene and can be asked for its
  // hit points.
  client.Hurt("Nils", "Player", 100);
  EXPECT_EQ(client.HitPoints("Player"), 100);
}

TEST(Match, TheLanguageCanBeChangedAfterTheHintOfTheKeysHasGone) {
  Contestant client;
  client.StartMatch();
  client.input.Press(Key::W);
  client.Run(0.6);
  // The hint must really be gone first, or the translation would still find its labels and the
  // test would prove nothing.
  ASSERT_FALSE(client.scenes.Find("Controls"));
  TellUI(Message::TranslateAll);  // a label that is missed is an error
}

// A press acts a moment later, whatever has become of its page by then.
TEST(Match, RepeatedAndLatePressesLeadToPagesThatAreThere) {
  using enum Message;
  Contestant client;
  client.StartMatch();
  MessageRecorder messages(StaticType::UI);
  // Sends the presses one after another without a pause of its own, so a later one can meet a page
  // that an earlier one has already closed. CancelPage stands for a real press of Escape.
  const auto pageAfter = [&](std::initializer_list<Message> presses) {
    for (const Message press : presses)
      press == CancelPage ? client.driver.Press(Key::Escape) : TellUI(press);
    return messages.Last(SetPage).Get<Page>();
  };
  // The second ToSettings must not put the settings on the way back twice, or Escape would end
  // there and not in the menu.
  EXPECT_EQ(pageAfter({ExitMenu, ToSettings, ToSettings, CancelPage}), Page::ExitMenu);
  EXPECT_EQ(pageAfter({ToSettings, OptionOk, OptionOk}), Page::ExitMenu);
  EXPECT_EQ(pageAfter({BattleMenuToBase, BattleMenuToBase, ApplyWindowCancel}), Page::ExitMenu);
  EXPECT_EQ(pageAfter({CancelPage, ToSettings, OptionCancel}), Page::ExitMenu);
  TellUI(Disconnect);
  client.RunUntilLoaded();
  // No window is open here, so the cancel comes late and must leave the base page as it is.
  EXPECT_EQ(pageAfter({ApplyWindowCancel}), Page::Base);
  EXPECT_EQ(pageAfter({ToGameMode, MainMenuToExit, CancelPage, ApplyWindowCancel}), Page::Base);
}

}  // namespace

}  // namespace Morvik
