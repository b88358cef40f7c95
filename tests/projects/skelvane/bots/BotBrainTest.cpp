/*
 * Checks what bots of both sides choose to do in a simulated match. The fixture supplies its own
 * priorities; a test then places points and units, wakes the bots it needs, may order one to a
 * point with ExecuteInterest, and lets time pass. Results are read from the bot's current interest
 * point, its place or the state of a unit. A bot that is not woken does not think, so a sleeping
 * hunter serves as a threat that stays where it was put.
 */
#include "combat/health/IDamageProcessor.h"
#include "combat/interaction/IActor.h"
#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "projects/skelvane/abilities/AbilitiesController.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/bots/AISkelvane.h"
#include "projects/skelvane/map/cages/ICage.h"
#include "projects/skelvane/map/doors/BarricadeManager.h"
#include "tests/projects/skelvane/units/UnitMatch.h"
#include "units/bots/InterestPointAI.h"
#include "units/controllers/UnitCondition.h"

namespace Morvik {

namespace {

using engine::Vector3;

// These are places in the match: 0 is the player, whom bots rescue or hunt, 1 to 3 are survivors
// and 4 is the hunter.
constexpr int32_t survivorBot = 1, hunterBot = 4;

// Only the bots that a test wakes think.
class BotMatch : public UnitMatch {
 public:
  // The text is static and constexpr, so it can be handed to the base constructor before this
  // object's own members exist.
  BotMatch() : UnitMatch({.botsThink = true, .files = {{"Records/Priorities.json", priorities}}}) {}

  AISkelvane* Brain(int32_t bot) { return As<AISkelvane>(Unit(bot)->AI()); }
  void Wake(int32_t bot) { AISkelvane::Install(Unit(bot)); }
  // The type is pasted into the JSON unescaped, so it must not contain quotes. It has to match an
  // id in the priorities below for the weight given there to apply.
  InterestPointAI* PutPoint(const Vector3& place, const std::string& type = "lookout") {
    engine::SceneObject* point = Client(0).Make(
        R"({"layer": "Neutral", "SphereCollider": {"trigger": true}, "InterestPointAI": {"team": -1, "typePoint": ")" +
        type + "\"}}");
    point->transform->SetPosition(place);
    return point->Get<InterestPointAI>();
  }

  // Its only way out is to the east, and this thing stands in it.
  engine::SceneObject* PutCloset(const std::string& door) {
    // Three sides are closed. The two short eastern walls cover z from 1 to 3 and from -3 to -1,
    // which leaves a gap 2 wide between them. Their outer face is at x 3.2, so the tests count a
    // bot as outside once its x exceeds 3.3. The door is pasted in as JSON text.
    return Client(0).Make(R"({"BoxCollider": [
        {"center": [-3, 1.5, 0], "size": [0.4, 3, 6]}, {"center": [0, 1.5, 3], "size": [6, 3, 0.4]},
        {"center": [0, 1.5, -3], "size": [6, 3, 0.4]}, {"center": [3, 1.5, 2], "size": [0.4, 3, 2]},
        {"center": [3, 1.5, -2], "size": [0.4, 3, 2]}],
      "children": {"Door": )" +
                          door + "}}");
  }

  // Finds a generator by its z alone, with a tolerance of 1, and gives null if there is none. The
  // tests ask for -15, -5, 5 and 15 and use the result unchecked.
  IInterestPointAI* Generator(float z) {
    for (auto* each : Client(0).scenes.All<InteractiveSimpleBehaviour>()) {
      if (each->TypePoint() == "repair" && std::abs(each->transform->Position().z - z) < 1) return each;
    }
    return nullptr;
  }

 private:
  // Ordinary points weigh 100 where a weight is given, while 1e9 makes an urgent point, a caged
  // ally or the way to the cage win practically every draw against them.
  static constexpr const char* priorities =
      R"({"class": "ReferenceAIPriorities", "fullInitialize": false, "items": [
    {"id": "survivor", "settings": {"items": [
      {"id": "default"}, {"id": "lookout", "weight": [100, 100, 100]}, {"id": "repair", "weight": [100, 100, 100]},
      {"id": "interactive"}, {"id": "gate"}, {"id": "exit"}, {"id": "illusion"}, 
      {"id": "help_cage", "weight": [1e9, 1e9, 1e9], "checkOnAdd": true},
      {"id": "local", "interactDistance": 25}, {"id": "urgent", "weight": [1e9, 1e9, 1e9], "checkOnAdd": true}]}},
    {"id": "hunter", "team": 1, "settings": {"items": [
      {"id": "default"}, {"id": "lookout"}, {"id": "local"}, {"id": "cage_upgrade"}, {"id": "wreck"}, {"id": "crash_door"},
      {"id": "attack", "interactDistance": 14},
      {"id": "move_to_cage", "weight": [1e9, 1e9, 1e9]}]}}]})";
};

// The easy bot gives the point at 20 three of five shares, or 300 of the sum of 500. The hard one
// splits 550 into 100 for the point at 20, 300 for that at 5 and 150 for that at 10. The local
// point is 30 away, beyond its interactDistance of 25, and gets nothing.
TEST(BotBrain, AnEasyBotPrefersFarPointsAndAHardOneNearOnes) {
  BotMatch match;
  const Vector3 here = match.PlaceOf(survivorBot);
  const AISkelvane::Points points = {
      match.PutPoint(here + Vector3{20, 0, 0}), match.PutPoint(here + Vector3{5, 0, 0}),
      match.PutPoint(here + Vector3{10, 0, 0}), match.PutPoint(here + Vector3{30, 0, 0}, "local")};
  AISkelvane* brain = match.Brain(survivorBot);
  // The sum of the weights is swept evenly, so the shares are exact.
  const auto choices = [&](int32_t difficulty, float sum, int32_t draws) {
    brain->SetDifficult(difficulty);
    std::vector<int32_t> counts(points.size());
    for (int32_t i = 0; i < draws; i++) {
      // Each draw falls in the middle of its step, never on the border between two weights: five
      // draws over 500 give 50, 150, 250, 350 and 450.
      match.Client(0).random.Script({sum * (i + 0.5) / draws});
      counts[std::find(points.begin(), points.end(), brain->GetInterestPoint(points)) - points.begin()]++;
    }
    return counts;
  };
  EXPECT_EQ(choices(1, 500, 5), (std::vector{3, 1, 1, 0}));
  EXPECT_EQ(choices(3, 550, 11), (std::vector{2, 6, 3, 0}));
}

TEST(BotBrain, ItNoticesWhatComesNearButNeverGoesForAnIllusion) {
  BotMatch match;
  match.Wake(survivorBot);
  match.Run(0.2);
  AISkelvane* brain = match.Brain(survivorBot);
  // He must be busy with something else first, or reaching the urgent point would not show that he
  // gave up his work for it.
  ASSERT_EQ(brain->CurrentInterestPoint()->TypePoint(), "repair");
  const Vector3 here = match.PlaceOf(survivorBot);
  InterestPointAI* fake = match.PutPoint(here + Vector3{3, 0, 0}, "illusion");
  // The urgent point lies on the other side and twice as far away as the illusion, so walking to
  // it cannot be mistaken for following the nearer one.
  InterestPointAI* urgent = match.PutPoint(here + Vector3{-6, 0, 0}, "urgent");
  match.RunUntil(
      "it is there", [&] { return match.PlaceOf(survivorBot).DistanceTo(urgent->transform->Position()) < 1; },
      3);
  EXPECT_EQ(std::count(brain->InterestPoints().begin(), brain->InterestPoints().end(), fake), 0);
}

TEST(BotBrain, ASurvivorRepairsUntilTheHunterComesNear) {
  BotMatch match;
  match.Wake(survivorBot);
  match.Run(0.1);
  // Of the generators he goes to the nearest, so that the last one is far enough to flee to.
  match.Brain(survivorBot)->ExecuteInterest(match.Generator(-15));
  UnitControllerSkelvane* bot = match.Unit(survivorBot);
  match.RunUntil("it repairs", [&] { return bot->CurrentInteractive() != nullptr; });
  const Vector3 generator = match.PlaceOf(survivorBot);
  // The bot stands at the generator by now, so this puts the hunter about 5.7 away from him.
  const Vector3 hunter = generator + Vector3{4, 0, -4};
  match.Move(hunterBot, hunter);
  match.Run(6);
  EXPECT_FALSE(bot->CurrentInteractive());
  EXPECT_GT(
      match.Brain(survivorBot)->CurrentInterestPoint()->TransformInterest()->Position().DistanceTo(hunter),
      24);
}

TEST(BotBrain, ASurvivorTurnsBackFromTheHunterOnHisWay) {
  BotMatch match;
  InterestPointAI* ahead = match.PutPoint({0, 0, 28});
  InterestPointAI* behind = match.PutPoint({0, 0, -28});
  match.Wake(survivorBot);
  for (InterestPointAI* point : {ahead, behind}) {
    match.Move(survivorBot, point->transform->Position() * 0.9f);
    match.Run(0.1);  // he notices it
  }
  // The hunter now stands between the survivor at -10 and his goal at 28. Staying below a z of 1
  // shows that he never got past.
  match.Move(hunterBot, {0, 0, 3});
  match.Move(survivorBot, {0, 0, -10});
  match.Brain(survivorBot)->ExecuteInterest(ahead);
  match.Run(2.1);
  EXPECT_NE(match.Brain(survivorBot)->CurrentInterestPoint(), ahead);
  EXPECT_LT(match.PlaceOf(survivorBot).z, 1);
}

TEST(BotBrain, WhoeverGetsUpBesideTheHunterRunsAway) {
  BotMatch match;
  InterestPointAI* ahead = match.PutPoint({0, 0, 28});
  ahead->waitAfterExecute = New<Clamper>(20.0f, 20.0f, 20.0f);
  match.Wake(survivorBot);
  match.Move(survivorBot, {0, 0, 26});
  match.Run(0.1);  // he notices it
  match.Move(survivorBot, {0, 0, -8});
  const Vector3 hunter{0, 0, -11};
  // The hunter sleeps, so his first place can still be used to measure the distance at the end.
  match.Move(hunterBot, hunter);
  match.Brain(survivorBot)->ExecuteInterest(ahead);
  match.Run(0.3);
  match.Wound(survivorBot, 200);
  match.Run(1);
  match.Unit(survivorBot)->DamageProcessor()->RespawnLocal(false);
  match.Run(8);
  EXPECT_GT(match.PlaceOf(survivorBot).DistanceTo(hunter), 8);
}

TEST(BotBrain, ASurvivorFleesToAPlaceForWhichHeWouldWalkSoFar) {
  BotMatch match;
  const Vector3 corner{28, 0, -20};
  // These three outnumber the refuge and are slightly nearer to the survivor at (-2, 0, 0), about
  // 34 to 36 against 38. But they are local points with an interactDistance of 25, so at that
  // range they must not draw him.
  for (float z : {0, 2, 4}) match.PutPoint(corner + Vector3{0, 0, z}, "local");
  InterestPointAI* refuge = match.PutPoint({28, 0, 24});
  match.Wake(survivorBot);
  for (const Vector3& place : {corner, refuge->transform->Position()}) {
    match.Move(survivorBot, place * 0.9f);
    match.Run(0.1);  // he notices what is there
  }
  match.Move(hunterBot, {-10, 0, 0});
  match.Move(survivorBot, {-2, 0, 0});
  match.Brain(survivorBot)->ExecuteInterest(match.Generator(-5));
  match.Run(2.1);
  EXPECT_EQ(match.Brain(survivorBot)->CurrentInterestPoint(), refuge);
}

// The hunter is asleep in a far corner, so only the way to the cage and the work there take time.
// A freed player is Injured, not healthy.
TEST(BotBrain, ASurvivorFreesACagedAllyWhereverHeIs) {
  BotMatch match;
  match.Imprison(0);
  match.Move(hunterBot, {-28, 0, 28});
  match.Wake(survivorBot);
  match.RunUntil(
      "the player is free", [&] { return match.Unit(0)->PlayerHasState(PlayerState::Injured); }, 35);
}

TEST(BotBrain, OneSurvivorLeavesHisWorkForAnAllyWhoHasJustBeenCaged) {
  BotMatch match;
  match.Move(hunterBot, {-28, 0, 28});
  for (const int32_t bot : {1, 2, 3}) match.Wake(bot);
  const auto isRepairing = [&](int32_t bot) { return match.Unit(bot)->CurrentInteractive() != nullptr; };
  // All three have to be at work at the same moment, so that each of them has something to leave
  // when the ally is caged.
  match.RunUntil(
      "they repair", [&] { return isRepairing(1) && isRepairing(2) && isRepairing(3); }, 30);
  match.Imprison(0);
  match.Run(5);
  int32_t helpers = 0;
  for (const int32_t bot : {1, 2, 3})
    helpers += match.Brain(bot)->CurrentInterestPoint()->TypePoint() == "help_cage";
  // The weight of 1e9 holds for all three, yet exactly one may go; a count of 0 or 3 would both be
  // wrong.
  EXPECT_EQ(helpers, 1);
  match.RunUntil(
      "he is free", [&] { return !match.Unit(0)->PlayerHasState(PlayerState::Imprisoned); }, 60);
}

TEST(BotBrain, SurvivorsFinishTheGeneratorsOpenAGateAndEscape) {
  BotMatch match;
  match.Move(hunterBot, {28, 0, 0});
  // Little work is left on each of the four generators, so the time limit goes mostly to walking,
  // the gate and the escape.
  for (const float z : {-15, -5, 5, 15}) As<IInteractive>(match.Generator(z))->ForceTime(0.98f);
  for (const int32_t bot : {1, 2, 3}) {
    // Spreads the bots along z: bot 1 at -10, bot 2 at 0 and bot 3 at 10.
    match.Move(bot, {-20, 0, 10.0f * static_cast<float>(bot - 2)});
    match.Wake(bot);
  }
  match.RunUntil(
      "they are out",
      [&] {
        return std::ranges::all_of(std::array{1, 2, 3},
                                   [&](int32_t bot) { return !match.Unit(bot)->IsActive(); });
      },
      90);
}

TEST(BotBrain, ADoorOpensForASurvivorAndIsBrokenByTheHunter) {
  BotMatch match;
  match.PutCloset(
      R"({"template": "Props/Door", "Transform": {"position": [3, 0, 0]}, "DoorInitializer": {"id": "closet"}})");
  InterestPointAI* outside = match.PutPoint({9, 0, 0});
  // The survivor has to go first: the hunter strikes his way out and might leave no door to be
  // opened.
  for (const int32_t bot : {survivorBot, hunterBot}) {
    match.Move(bot, {-1, 0, 1.5f});
    match.Wake(bot);
    match.Run(0.1);
    match.Brain(bot)->ExecuteInterest(outside);
    bool struck = false;
    match.RunUntil(
        "it is out",
        [&] {
          // The attack may be over before the bot is outside, so it is remembered from every
          // check, not just read at the end.
          struck = struck || match.Unit(bot)->HasCondition({UnitCondition::Attack});
          return match.PlaceOf(bot).x > 3.3f;
        },
        15);
    EXPECT_EQ(struck, bot == hunterBot);
    // Both rounds share one match, so the first bot is switched off, stopped and taken away before
    // the next one starts.
    match.Brain(bot)->SetEnabled(false);
    match.Unit(bot)->ResetMovement();
    match.Move(bot, {-25, 0, 25});
    match.Run(2);
  }
}

TEST(BotBrain, AHunterDoesNotWaitBesideAWallForWhoStandsBehindIt) {
  BotMatch match;
  match.Client(0).Make(R"({"BoxCollider": {"center": [0, 1.5, 0], "size": [6, 3, 0.2]}})");
  match.Move(0, {0, 0, 0.6f});
  match.Move(hunterBot, {0, 0, -0.6f});
  match.Run(0.1);
  match.Wake(hunterBot);
  match.RunUntil(
      "he walks",
      [&] {
        return match.PlaceOf(hunterBot).DistanceTo({0, 0, -0.6f}) > 3;
      },
      10);
}

TEST(BotBrain, ABarricadeIsRemovedByASurvivorAndBrokenByTheHunter) {
  // Each bot gets a match of its own, because the barricade is gone after one round.
  for (const int32_t bot : {survivorBot, hunterBot}) {
    SCOPED_TRACE(bot);
    BotMatch match;
    engine::SceneObject* closet = match.PutCloset(R"({"template": "Things/Barricade",
      "Transform": {"position": [3, 0, 0]}, "children": {
        "Build": {"InteractiveSimpleBehaviour": {"id": "build"}, "InteractiveSimpleProcessorTimer": {"fullTime": 0.1}},
        "Remove": {"InteractiveSimpleBehaviour": {"id": "remove"}},
        "Break": {"InteractiveSimpleBehaviour": {"id": "break"}},
        "Body": {"children": {"HitPoints": {"SimpleHPSystem": {"netId": "barricade"}}}}}})");
    engine::SceneObject* built = closet->transform->FindBelow("Built")->object;
    match.Run(0.1);
    // The player builds the barricade first, and the bot is put into the closet only once it
    // stands. The fullTime of 0.1 keeps the building short.
    match.Unit(0)->Actor()->StartUse(closet->GetBelow<BarricadeManager>()->behaviour,
                                     match.Unit(0)->UseMultiplier());
    match.RunUntil("it stands", [&] { return built->IsActive(); });

    match.Move(bot, {-1, 0, 1.5f});
    match.Wake(bot);
    match.Run(0.1);
    match.Brain(bot)->ExecuteInterest(match.PutPoint({9, 0, 0}));
    bool struck = false;
    match.RunUntil(
        "it is gone",
        [&] {
          struck = struck || match.Unit(bot)->HasCondition({UnitCondition::Attack});
          return !built->IsActive();
        },
        15);
    EXPECT_EQ(struck, bot == hunterBot);
    match.RunUntil(
        "the bot is out", [&] { return match.PlaceOf(bot).x > 3.3f; }, 10);
  }
}

TEST(BotBrain, TheHunterTurnsOnTheNearerSurvivorFellsHimAndCagesHim) {
  BotMatch match;
  match.Move(hunterBot, {0, 0, -15});
  match.Move(0, {13, 0, -15});
  match.Move(2, {-28, 0, 28});
  match.Move(3, {-26, 0, 28});
  match.Wake(hunterBot);
  match.Run(0.1);
  match.Brain(hunterBot)->ExecuteInterest(match.Unit(0));
  match.Run(1.7);
  match.Move(survivorBot, match.PlaceOf(hunterBot) + Vector3{0, 0, 4});
  match.Move(0, {28, 0, 28});
  match.Run(0.4);
  EXPECT_EQ(match.Brain(hunterBot)->CurrentInterestPoint(), match.Unit(survivorBot));
  match.RunUntil(
      "he is caged", [&] { return match.Unit(survivorBot)->PlayerHasState(PlayerState::Imprisoned); }, 20);
}

TEST(BotBrain, TheHunterLeavesThePlaceFromWhichAFallenSurvivorWasTakenAlong) {
  BotMatch match;
  match.Wound(0, 200);
  match.Wake(hunterBot);
  match.Run(0.2);
  // Having no point at all counts as still being after him, so the wait below ends only when the
  // hunter has found another aim.
  const auto isAfterHim = [&] {
    IInterestPointAI* point = match.Brain(hunterBot)->CurrentInterestPoint();
    return !point || point->TypePoint() == "move_to_cage";
  };
  ASSERT_TRUE(isAfterHim());
  match.Unit(0)->EscapedHost();
  match.RunUntil(
      "he does something else", [&] { return !isAfterHim(); }, 30);
}

TEST(BotBrain, TheHunterLooksAroundAtAnotherPlaceEachTime) {
  BotMatch match;
  for (const int32_t bot : {0, 1, 2, 3}) match.Move(bot, {-28, 0, 28});
  match.Move(hunterBot, {22, 0, -22});
  for (float z : {-26.0f, -22.0f, -18.0f, -14.0f}) match.PutPoint({26, 0, z});
  match.Wake(hunterBot);
  match.Brain(hunterBot)->SetDifficult(3);  // he prefers near ones
  std::vector<IInterestPointAI*> visited;
  for (int32_t i = 0; i < 600 && visited.size() < 4; i++) {
    match.Run(0.1);
    IInterestPointAI* point = match.Brain(hunterBot)->CurrentInterestPoint();
    // A point is noted only when it differs from the one before. Going A, B, A, C therefore fills
    // the list with four entries but the set with three, and the test fails. It also fails if 60
    // seconds bring fewer than four.
    if (point && (visited.empty() || point != visited.back())) visited.push_back(point);
  }
  EXPECT_EQ(std::set(visited.begin(), visited.end()).size(), 4);
}

TEST(BotBrain, TheHunterSoonComesForTheLastSurvivorHoweverLittleHeWeighs) {
  BotMatch match;
  for (const int32_t bot : {1, 2, 3}) match.Unit(bot)->EscapedHost();
  // With so small a factor he would hardly ever win a draw by weight, so something other than luck
  // has to bring the hunter to him within 40 seconds.
  match.Unit(0)->SetWeightFactor(1e-6f);
  engine::SceneObject* gone = match.PutPoint(match.PlaceOf(hunterBot))->object;
  match.Wake(hunterBot);
  match.Run(0.2);
  engine::Scenes::Destroy(gone);  // he still knows it
  match.RunUntil(
      "he comes for him",
      [&] {
        match.Move(0, match.PlaceOf(hunterBot) + Vector3{10, 0, 0});  // seen, and never in his way
        return match.Brain(hunterBot)->CurrentInterestPoint() == match.Unit(0);
      },
      40);
}

}  // namespace

}  // namespace Morvik
