/*
 * Plays matches of the hunt from start to result and checks both the outcome and the map they run
 * on. Bots play the local player's unit too, over several seeds, while idling units are watched
 * second by second. The mansion is then checked by path finding and by walking its stairs with
 * real key presses. The last test drives one survivor through lever and gate to his victory.
 * Throughout, HuntMatch advances the game, and a MessageRecorder must exist before the result page
 * is requested, because the GameResult is read from that message.
 */
#include <gmock/gmock.h>

#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "combat/quests/IQuestDispatcher.h"
#include "combat/quests/IQuestObject.h"
#include "combat/quests/Quest.h"
#include "core/messages/Message.h"
#include "data/profile/IPayer.h"
#include "data/profile/IProfileCommon.h"
#include "engine/content/Layers.h"
#include "engine/device/Input.h"
#include "engine/navigation/Navigation.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/bots/AIDispatcherSkelvane.h"
#include "projects/skelvane/camera/CameraSystemSkelvane.h"
#include "projects/skelvane/match/GameResult.h"
#include "tests/projects/skelvane/places/PlaceMatch.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/RunLength.h"
#include "ui/pages/IUI.h"
#include "units/spawning/Spawn.h"

namespace Morvik {
namespace {

using engine::Vector3;

constexpr const char* mansion = "scenes.battle.mansion";

// Where the units on their feet have been for how long, without using anything.
class Idlers {
 public:
  // Once a second.
  void Watch() {
    for (auto* unit : engine::Client::Current().scenes.All<UnitControllerSkelvane>()) {
      // Stays are keyed by player id, so each unit keeps its own count between calls. A unit met
      // for the first time gets an empty entry with zero seconds.
      Stay& stay = stays_[unit->Player()->Id()];
      const Vector3 place = unit->Transform()->Position();
      const bool isFree =
          unit->PlayerHasState(PlayerState::Normal) || unit->PlayerHasState(PlayerState::Injured);
      // The distance is taken from where the stay began, not from last second's place. A unit at
      // 0, then 0.6, then 1.2 restarts its count in the third second although each step was under
      // 1, while one trembling within 1 unit keeps counting. Units that can't act or are busy with
      // an interactive restart too.
      if (!isFree || unit->CurrentInteractive() || place.DistanceTo(stay.place) > 1) stay = {place, 0};
      // The count rises after a possible reset, so even a fresh stay counts as 1.
      longest = std::max(longest, ++stay.seconds);
    }
  }
  int32_t longest = 0;  // seconds

 private:
  struct Stay {
    Vector3 place;
    int32_t seconds = 0;
  };
  std::map<std::string, Stay> stays_;
};

class WholeHunt : public testing::TestWithParam<const char*> {};

// In full, with ten seeds on each map. Usually the generators are repaired at once, and the mansion's place
// is taken by the small field.
TEST_P(WholeHunt, BotsPlayAMatchToItsResult) {
  const int32_t matches = engine::RunLength(1, 10);
  const bool isShort = matches == 1;
  // A hallucination may begin while the view still recovers from the last one.
  const engine::ExpectedError stillWide("Animation of type FieldOfView is already playing",
                                        engine::ExpectedError::anyNumber);
  int32_t won = 0;
  for (int32_t seed = 1; seed <= matches; seed++) {
    SCOPED_TRACE(seed);
    // GetParam() is a plain character pointer. Wrapping the constant in a string makes this
    // compare text and not addresses.
    const std::string map = isShort && GetParam() == std::string(mansion) ? "" : GetParam();
    HuntMatch match({.map = map,
                     .botsThink = true,
                     .files = isShort ? PlaceMatch::WithoutScenery() : std::map<std::string, std::string>(),
                     .seed = static_cast<uint64_t>(seed)});
    // A brain plays the local player's unit too.
    As<AIDispatcherSkelvane>(BehaviourBase::AIDispacther())->InitAI(match.Unit(0));
    if (isShort && !map.empty())
      BehaviourBase::QuestDispatcher()->GetQuestByID("quests.fixMain")->ForceComplete();
    // Created before the loop, since the message with the result is sent while the match still
    // runs.
    MessageRecorder messages(StaticType::UI);
    Idlers idlers;
    // A match gets at most 900 simulated seconds. Ending by that limit leaves another page open,
    // which the assertion below reports.
    for (int32_t second = 0; second < 900 && HuntMatch::CurrentPage() != Page::Result; second++) {
      match.Run(1);
      // Once the end sequence has begun, units have reason to stand still, so they are no longer
      // counted.
      if (!HuntMatch::Game()->EndCoroutineStarted()) idlers.Watch();
    }
    ASSERT_EQ(HuntMatch::CurrentPage(), Page::Result);
    EXPECT_LT(idlers.longest, 60);
    auto* result = messages.Last(Message::RequestPage).Get<GameResult>();
    // A missing result adds nothing to the wins. The page check above doesn't cover it.
    won += result && result->Result() == BattleResult::Victory;
    BehaviourBase::UI()->Reaction(Message::ToHangar, {});
    match.RunUntil("the hub is shown", [] { return HuntMatch::CurrentPage() == Page::Base; });
  }
  RecordProperty("survivorsWon", won);
  // Only the long run can judge balance: of ten matches the survivors must win between 1 and 9. A
  // single match would always break one of the two bounds.
  if (!isShort) {
    EXPECT_GT(won, 0);
    EXPECT_LT(won, matches);
  }
}

INSTANTIATE_TEST_SUITE_P(Maps, WholeHunt,
                         testing::Values(mansion, PlaceMatch::mountain, PlaceMatch::hospital));

TEST(Mansion, EveryPlaceOfUseCanBeReached) {
  HuntMatch match({.map = mansion});
  const engine::Scenes& scenes = match.Client(0).scenes;
  const Vector3 start = match.Unit(0)->Transform()->Position();
  engine::NavigationPath path;
  // The last corner is compared with the goal as well, because a path may be found and still end
  // short of it. A failed assertion leaves only this lambda, so the remaining places are still
  // checked.
  const auto expectWayTo = [&](engine::Transform* place, float reach) {
    SCOPED_TRACE(place->Parent()->object->name + "/" + place->object->name +
                 Value(place->Position()).ToText());
    ASSERT_TRUE(engine::Navigation::FindPath(start, place->Position(), path));
    EXPECT_LT(path.corners.back().DistanceTo(place->Position()), reach);
  };
  // Items may lie on tables and barrels.
  for (Spawn* spawn : scenes.All<Spawn>()) expectWayTo(spawn->transform, spawn->team < 0 ? 1.9f : 0.3f);
  for (auto* thing : scenes.All<InteractiveSimpleBehaviour>()) {
    // Only these kinds need a way to them, and it must lead to the point where a user stands, not
    // to the thing's centre.
    if (thing->typePointAI == "repair" || thing->typePointAI == "gate" || thing->typePointAI == "help_cage")
      expectWayTo(thing->TransformInterest(), 1);
  }
}

TEST(Mansion, ThePlayerWalksUpstairsAndSeesTheUpperFloorOnlyThere) {
  HuntMatch match({.map = mansion});
  const auto seesUpperFloor = [] {
    // The floor's visibility is read from the camera's culling mask: a zero result means that its
    // layer isn't drawn.
    return (HuntMatch::Game()->cameraSystem->camera->cullingMask & engine::Layers::Mask({"Second Floor"})) !=
           0;
  };
  // The camera looks north-east, so two keys lead north.
  const auto walk = [&](engine::Key first, engine::Key second) {
    auto& input = match.Client(0).Of<engine::Input>();
    for (const engine::Key key : {first, second}) input.Press(key);
    // The keys are held long enough for the whole flight, then half a second without input lets
    // the unit come to rest before its height is read.
    match.Run(3.5);
    input.ReleaseAll();
    match.Run(0.5);
  };
  // These are the feet of two separate stairs. Each is climbed and descended, so the second round
  // also starts from a hidden upper floor.
  for (const Vector3& foot : {Vector3{4.5f, 0, -3.4f}, Vector3{19.6f, 0, 4}}) {
    match.Move(0, foot);
    walk(engine::Key::W, engine::Key::A);
    EXPECT_NEAR(match.Unit(0)->Transform()->Position().y, 3.2f, 0.1f);
    EXPECT_TRUE(seesUpperFloor());
    walk(engine::Key::S, engine::Key::D);
    EXPECT_LT(match.Unit(0)->Transform()->Position().y, 0.5f);
    EXPECT_FALSE(seesUpperFloor());
  }
}

TEST(Mansion, AfterFourGeneratorsOneGateOpensAndWhoRunsThroughItWins) {
  HuntMatch match;
  IQuestDispatcher* quests = BehaviourBase::QuestDispatcher();
  const auto& gates = quests->GetQuestByID("quests.gates.open")->Objects();
  // The list may hold null entries, so the first gate that exists is taken.
  IQuestObject* controls = *std::ranges::find_if(gates, [](IQuestObject* gate) { return gate != nullptr; });
  auto* lever = controls->Transform()->object->GetAbove<InteractiveSimpleBehaviour>();
  engine::Transform* gate = lever->transform->Parent();
  EXPECT_FALSE(lever->Available());
  // The loop runs over a copy, so it doesn't depend on what completing a generator does to the
  // quest's own list.
  for (IQuestObject* generator : std::vector(quests->GetQuestByID("quests.fixMain")->Objects()))
    generator->ForceCompletion(nullptr, true);

  match.Move(0, lever->TransformInterest()->Position());
  match.Run(0.3);
  const auto isOpen = [&] { return quests->GetQuestByID("quests.exit")->Active(); };
  // The hunter may frighten him away from it.
  for (int32_t attempt = 0; attempt < 3 && !isOpen(); attempt++) {
    match.WaitForCalm();
    match.Client(0).driver.Press(engine::Key::E);
    match.RunUntil(
        "he is done", [&] { return isOpen() || !match.Unit(0)->CurrentInteractive(); }, 25);
  }
  ASSERT_TRUE(isOpen());
  match.Run(0.1);
  MessageRecorder messages(StaticType::UI);
  // The point lies 4 units along the gate's own axis, so it holds however the gate is turned in
  // the world.
  match.Move(0, gate->PointToWorld({0, 0, 4}));
  match.RunUntil(
      "the result is shown", [] { return HuntMatch::CurrentPage() == Page::Result; }, 4);
  GameResult* result = messages.Last(Message::RequestPage).Get<GameResult>();
  EXPECT_EQ(result->Result(), BattleResult::Victory);
  EXPECT_EQ(result->GetPoints(BehaviourBase::Payer()), 250 + 700);
}

}  // namespace
}  // namespace Morvik
