/*
 * Puts prefabs, leaders and neutral people at chosen places, lets the client run for some game
 * time and reads what became of crowds, counters and materials. The first tests share a fixture
 * whose match has already been started, so they can change a controller or lay a thing at once,
 * but have to run the client before collisions and timers show any effect. The tests with a
 * parameter load a whole map instead and examine it with physics queries, without leading a crowd.
 * Several loops there end with a minimum count, as a search that finds nothing would otherwise
 * pass.
 */
#include <algorithm>

#include "combat/crashing/CrashableObject.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "economy/resources/DataResource.h"
#include "engine/content/Layers.h"
#include "engine/content/Resources.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/renderers/MeshRenderer.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/SphereCollider.h"
#include "engine/scene/Instantiate.h"
#include "media/transparency/TransparenterObject.h"
#include "projects/crowd/crowds/Attacker.h"
#include "projects/crowd/map/BonusesController.h"
#include "projects/crowd/map/CrowdBonuses.h"
#include "projects/crowd/map/DataUnitGift.h"
#include "projects/crowd/map/TeamAISpawner.h"
#include "projects/crowd/map/UnitGift.h"
#include "tests/projects/crowd/CrowdMatch.h"
#include "tests/support/MessageRecorder.h"
#include "units/spawning/Spawn.h"
#include "world/cameras/IMainCamera.h"
#include "world/events/DataGameEvent.h"

namespace Morvik {
namespace {

using engine::Vector3;

// What lies on the streets and stands there.
class CrowdStreets : public testing::Test {
 protected:
  // The member match is built before this body runs, although it is declared further down, so
  // there is a match whose bots can be started.
  CrowdStreets() { CrowdMatch::Bots()->StartGame(); }

  // The thing appears where its prefab puts it; a test that cares about the place moves it before
  // the next run of the client. Without a template argument it is a bonus.
  template <class T = BonusCrowd>
  T* Lay(const std::string& path) {
    return engine::Instantiate(engine::Resources::Load<T>(path));
  }

  // Without bots and neutral people from the settings, the numbers that the tests compare come
  // from what they add themselves.
  CrowdMatch match{"\"botsCount\": 0, \"spawnNeutrals\": false"};
};

TEST_F(CrowdStreets, GiveABarracksToWhoStaysInItsRing) {
  auto* barracks = match.client.scenes.First<TeamAISpawner>();
  barracks->StartBattle();
  const Vector3 place = barracks->transform->Position() + Vector3{6, 0, 0};
  std::vector<int32_t> owners;
  // Notes the team of each "catch" in order and drops other messages. It writes through a pointer
  // to the local vector, so the vector has to outlive the last run of the client.
  struct Witness : engine::Object {
    std::vector<int32_t>* owners;
    void Hear(int32_t team, const std::string& what) {
      if (what == "catch") owners->push_back(team);
    }
  };
  auto* witness = New<Witness>();
  witness->owners = &owners;
  barracks->OnTriggered().Add(witness, &Witness::Hear);

  PlayerCrowd* red = match.Lead(1, {-45, 0, -30});
  PlayerCrowd* green = match.Lead(2, {45, 0, -30});
  red->transform->SetPosition(place);
  // The two runs enclose the moment of capture: half a second before neutralCapture the barracks
  // is still nobody's, half a second after it belongs to team 1.
  match.client.Run(barracks->neutralCapture - 0.5f);
  EXPECT_EQ(barracks->Team(), -1);
  match.client.Run(1);
  EXPECT_EQ(barracks->Team(), 1);
  EXPECT_EQ(red->Count(), 1) << "it gives its new owner somebody at once";
  EXPECT_NEAR(barracks->timerSpawn->max, 5.3f, 1e-4f);
  // At most about 0.5 s have passed since the capture, so this ends some 5.9 s after it: past the
  // first period of 5.3 s, but well before the second at 10.6 s. That makes exactly one more
  // person.
  match.client.Run(5.4);
  EXPECT_EQ(red->Count(), 2);

  // Red has to be out of the ring, and the barracks has to notice it, before green comes;
  // otherwise two teams would stand there together.
  red->transform->SetPosition({-45, 0, -30});
  match.client.Run(0.2);
  green->transform->SetPosition(place);
  match.client.Run(barracks->enemyCapture + 0.5f);
  EXPECT_EQ(barracks->Team(), 2);
  EXPECT_NEAR(barracks->timerSpawn->max, 4.4f, 1e-4f);
  // Red lost the barracks before he dies, so his death must neither free it nor send a "catch".
  // Green's death does both, which is why the list ends with a single -1.
  As<TopDownPController>(red->Controller())->Death(nullptr);
  match.client.Run(0.1);
  EXPECT_EQ(barracks->Team(), 2) << "an earlier owner means nothing to it";
  As<TopDownPController>(green->Controller())->Death(nullptr);
  match.client.Run(0.1);
  EXPECT_EQ(owners, (std::vector<int32_t>{1, 2, -1}));
}

TEST_F(CrowdStreets, HaveABonusForEachWish) {
  PlayerCrowd* mine = match.Lead(0, {0, 0, -30});
  ColliderInfo* leader = mine->ColliderInfo();
  MessageRecorder messages(StaticType::UI);
  // Hands the bonus straight to the leader's collider, so that no walking or physics step is
  // needed and the effect can be read in the next line.
  auto take = [&](const char* name) { Lay(std::string("Prefabs/Bonuses/") + name)->Get(leader); };

  take("Magnet");
  EXPECT_EQ(mine->Recruiter()->Collider()->Radius(), 20);
  EXPECT_EQ(messages.Last(Message::RequestPage).Get<std::string>(), "bonuses.magnet");
  take("Speed");
  EXPECT_EQ(mine->Controller()->Speed(), 13);
  // Magnet and speed were taken at nearly the same moment, so one wait of 10.2 s sees both end:
  // the radius falls from 20 to 8, the speed from 13 to 8.
  match.client.Run(10.2);
  EXPECT_EQ(mine->Recruiter()->Collider()->Radius(), 8);
  EXPECT_EQ(mine->Controller()->Speed(), 8);

  take("Twice");
  // One person is recruited and two are counted. Were the friend to bring a friend as well, the
  // count would go beyond 2.
  mine->Recruiter()->SetMine(CrowdMatch::Person({20, 0, -30}), false);
  EXPECT_EQ(mine->Count(), 2) << "everyone brings a friend, who brings nobody";
  take("LevelUp");
  EXPECT_EQ(mine->Power(), 3);
  take("Shield");
  EXPECT_TRUE(mine->Shield());
  auto* money = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.money");
  const double before = money->Value();
  take("Reward");
  EXPECT_EQ(money->Value(), before + 5);
  // Team -1 are the neutral people: the bonus puts ten of them on the streets and doesn't add them
  // to the crowd.
  const int32_t people = CrowdMatch::Bots()->CountOf(-1);
  take("People");
  EXPECT_EQ(CrowdMatch::Bots()->CountOf(-1), people + 10);

  PlayerCrowd* red = match.Lead(1, {-40, 0, -30});
  // The player's own bonuses have requested pages before; without this the count of 0 below would
  // fail because of them.
  messages.Clear();
  Lay("Prefabs/Bonuses/Reward")->Get(red->ColliderInfo());
  EXPECT_EQ(money->Value(), before + 5) << "the crowds of bots aren't paid";
  EXPECT_EQ(messages.Count(Message::RequestPage), 0);
}

TEST_F(CrowdStreets, GiveABonusToTheLeaderWhoseCrowdStandsOnIt) {
  PlayerCrowd* mine = match.Lead(0, {0, 0, -30});
  match.Join(mine, 20);
  auto* bonus = Lay("Prefabs/Bonuses/Speed");
  // The leader is 12 away from the bonus at first, which is too far even with twenty people around
  // him. At x = 7.5 he is still 4.5 away, so he gets it through the room his crowd takes up and
  // not by touching it himself.
  bonus->transform->SetPosition({12, 0, -30});
  match.client.Run(0.5);
  EXPECT_EQ(mine->Controller()->Speed(), 8);
  mine->transform->SetPosition({7.5, 0, -30});
  match.client.Run(0.3);
  EXPECT_EQ(mine->Controller()->Speed(), 13);
}

TEST_F(CrowdStreets, AreStrewnWithBonusesUntilThereAreEnough) {
  auto* bonuses = match.client.scenes.First<BonusesController>();
  // Both values are set before the routines start. Five seconds are ten times the timer, far more
  // than three bonuses need, so a limit that doesn't hold would show. The count may pass it by up
  // to two.
  bonuses->bonusesMax = 3;
  bonuses->bonusesTimer = 0.5f;
  bonuses->StartRoutines();
  match.client.Run(5);
  const auto count = [&] { return match.client.scenes.All<BonusCrowd>().size(); };
  EXPECT_GE(count(), 3u);
  EXPECT_LE(count(), 5u);
  // Empty braces are the origin, so the distance of each bonus is simply the length of its
  // position.
  engine::SceneObject* near = bonuses->GetNearBonus({});
  ASSERT_TRUE(near);
  for (BonusCrowd* other : match.client.scenes.All<BonusCrowd>()) {
    EXPECT_GE(other->transform->Position().Length(), near->transform->Position().Length());
  }
  // Stopping also takes away the bonuses that lie there. The short run lets them disappear before
  // they are counted, and with none left the search for a near one returns null.
  bonuses->StopRoutines();
  match.client.Run(0.1);
  EXPECT_EQ(count(), 0u);
  EXPECT_FALSE(bonuses->GetNearBonus({}));
}

TEST_F(CrowdStreets, NeverHaveTwoBonusesAtOnePlaceNorOneInAStatue) {
  auto* bonuses = match.client.scenes.First<BonusesController>();
  const std::vector<Spawn*> places = match.client.scenes.All<Spawn>();
  std::vector<UnitGift*> statues;
  // A statue on every fifth place leaves the other four free, so there is room for many bonuses
  // while the places to avoid are spread over the map.
  for (size_t i = 0; i < places.size(); i += 5) {
    statues.push_back(Lay<UnitGift>("Prefabs/Gifts/unit_gift"));
    statues.back()->transform->SetPosition(places[i]->transform->Position());
  }
  // Two seconds are 100 times this timer, and so many bonuses crowd the map that a place chosen
  // twice would soon be seen.
  bonuses->bonusesMax = 80;
  bonuses->bonusesTimer = 0.02f;
  bonuses->StartRoutines();
  match.client.Run(2);
  const std::vector<BonusCrowd*> all = match.client.scenes.All<BonusCrowd>();
  ASSERT_GE(all.size(), 80u);
  for (size_t i = 0; i < all.size(); i++) {
    // With j below i each pair is compared once, and no bonus with itself, whose distance of 0
    // would fail.
    for (size_t j = 0; j < i; j++) {
      EXPECT_GT(all[i]->transform->Position().DistanceTo(all[j]->transform->Position()), 2);
    }
    for (UnitGift* statue : statues)
      EXPECT_GT(all[i]->transform->Position().DistanceTo(statue->transform->Position()), 2);
  }
}

TEST_F(CrowdStreets, HaveStatuesThatLeadersPickUp) {
  PlayerCrowd* mine = match.Lead(0, {0, 0, -30});
  const auto members = match.Join(mine, 1);
  auto* gift = Lay<UnitGift>("Prefabs/Gifts/unit_gift");
  gift->Init(CrowdMatch::Game()->dataUnitGifts[0]);
  gift->transform->SetPosition({30, 0, -30});
  match.client.Run(0.1);
  DataLong* counter = CrowdMatch::Counter("longs.gifts.pirate");
  // The member stands exactly on the statue, closer than the leader will come later, so distance
  // can't be the reason that nothing is counted.
  members[0]->transform->SetPosition({30, 0, -30});
  match.client.Run(0.3);
  EXPECT_EQ(counter->Value(), 0) << "members walk past";
  mine->transform->SetPosition({29, 0, -30});
  match.client.Run(0.3);
  EXPECT_EQ(counter->Value(), 1);
  // The statue is switched off and not destroyed, so its object can still be asked here.
  EXPECT_FALSE(gift->object->IsActive());
}

TEST_F(CrowdStreets, HaveStatuesThatOnlyOneLeaderGets) {
  PlayerCrowd* mine = match.Lead(0, {0, 0, -30});
  Attacker* reach = mine->ColliderInfo()->Attacker();
  // The wait is fixed at 0.25 s, so that the rounds below can aim at its end with frames of a
  // millisecond.
  reach->time = 0.25f;
  for (int32_t i = 0; i < 10; i++) {
    auto* gift = Lay<UnitGift>("Prefabs/Gifts/unit_gift");
    gift->Init(CrowdMatch::Game()->dataUnitGifts[0]);
    gift->transform->SetPosition({30, 0, -30});
    mine->transform->SetPosition({0, 0, -30});
    match.client.Run(0.3);
    reach->DelayTime = match.client.clock.Now();  // so that he has to wait for it
    mine->transform->SetPosition({29, 0, -30});
    const auto run = [&](int32_t frames) {
      while (frames-- > 0) match.client.Frame(0.001);
    };
    // The statue vanishes after 245 frames in the first round and after 254 in the last, so the
    // moment moves across the end of the 0.25 s wait one frame at a time. The 50 frames that
    // follow carry each round past that end, when a late pickup would be counted.
    run(245 + i);
    gift->object->SetActive(false);  // another leader was faster
    run(50);
    EXPECT_EQ(CrowdMatch::Counter("longs.gifts.pirate")->Value(), 0) << i;
    // The next round lays its statue at the same place, where this one must not remain.
    engine::Scenes::Destroy(gift->object);
  }
}

// "2/3" promises a look for the third.
TEST_F(CrowdStreets, WinALookWithAsManyStatuesAsTheirCounterSays) {
  for (DataUnitGift* gift : CrowdMatch::Game()->dataUnitGifts) {
    DataLong* counter = gift->DataLong();
    // Starts one short of the maximum: with a maximum of 3 the counter is set to 2 and the look
    // must still be locked, then the increment makes it 3 and the look must be there.
    counter->Set(counter->Reference()->maxValue - 1);
    match.client.Run(0.1);
    EXPECT_FALSE(gift->DataUnit()->Available(nullptr)) << counter->GetText();
    counter->Increment(1);
    match.client.Run(0.1);
    EXPECT_TRUE(gift->DataUnit()->Available(nullptr)) << counter->GetText();
  }
}

TEST_F(CrowdStreets, HaveHousesThatFadeBeforeTheLeader) {
  match.Start();
  As<TopDownPController>(CrowdMatch::Mine()->Controller())->SetAxis(1, 0);
  match.client.Run(1);  // the camera looks ahead of him, past the house
  auto* house = engine::Instantiate(engine::Resources::Load<TransparenterObject>("Maps/Houses/Cottage"));
  const Vector3 ahead = BehaviourBase::MainCamera()->Transform()->Forward();
  // The camera looks down, so the level part of its direction is shorter than 1. Normalizing it
  // makes the distances given to standAt true distances on the ground.
  const Vector3 toCamera = Vector3{-ahead.x, 0, -ahead.z}.Normalized();
  // Reads the leader's position anew at each call, because he keeps walking. A positive distance
  // puts the house between him and the camera, a negative one behind him.
  const auto standAt = [&](float distance) {
    const Vector3 leader = CrowdMatch::Mine()->transform->Position();
    house->transform->SetPosition({leader.x + toCamera.x * distance, 0, leader.z + toCamera.z * distance});
    match.client.Run(0.3);
    return house->Visible();
  };
  EXPECT_FALSE(standAt(6));
  EXPECT_TRUE(standAt(-8)) << "he stands before it";
}

// He stands in its ring to take it, so the tower may be before him.
TEST_F(CrowdStreets, HaveTowersThatShowTheirOwnerFadedOrNot) {
  match.Start();
  match.client.Run(1);
  auto* tower = match.client.scenes.First<TeamAISpawner>();
  auto* fading = tower->renderer->object->Get<TransparenterObject>();
  // Asks the renderer for its material each time, as fading and a change of owner may both put
  // another one there.
  const auto alpha = [&] { return tower->renderer->SharedMaterial()->Color().a; };
  fading->SetVisible(false);
  match.client.Run(1);
  EXPECT_LT(alpha(), 0.5f);
  // The owner's material arrives while the tower is faded. It must not make the tower solid at
  // once, yet it has to be remembered: after the fade ends, the renderer holds this very material
  // and not a copy, since the last line compares pointers.
  fading->SetMaterial(CrowdMatch::Game()->GetMaterial(0));
  match.client.Run(0.1);
  EXPECT_LT(alpha(), 0.5f) << "it still hides him";
  fading->SetVisible(true);
  match.client.Run(1);
  EXPECT_EQ(tower->renderer->SharedMaterial(), CrowdMatch::Game()->GetMaterial(0));
}

TEST_F(CrowdStreets, AreClearedByStrongCrowds) {
  auto* events = ExtensionsBase::GetDatas<DataGameEvents>(ReferenceType::GameEvents);
  events->SetCurrent(events->GetItem<DataGameEvent>("events.luckyDay"));  // no day of force
  PlayerCrowd* mine = match.Lead(0, {0, 0, -30});
  auto* crate = engine::Instantiate(engine::Resources::Load<ColliderInfo>("Maps/Props/Barrels"));
  crate->transform->SetPosition({30, 0, -32});
  match.client.Run(0.1);
  const auto members = match.Join(mine, 8);
  // The member steps 10 away after each touch, so that the next one is a new contact. Twelve
  // touches at a tenth each make 1.2, enough to break the crate if they count at all.
  const auto push = [&] {
    for (int i = 0; i < 12; i++) {  // each takes a tenth
      members[0]->transform->SetPosition({30, 0, -30});
      match.client.Run(0.1);
      members[0]->transform->SetPosition({20, 0, -30});
      match.client.Run(0.1);
    }
  };
  push();
  EXPECT_TRUE(crate->transform->Find("Whole")->object->IsActive()) << "eight are no match for eight";
  // The ninth person is the only difference between the two rounds of pushing.
  match.Join(mine, 1);
  push();
  EXPECT_FALSE(crate->transform->Find("Whole")->object->IsActive());
}

TEST_F(CrowdStreets, AreClearedByAnybodyOnADayOfForce) {
  auto* events = ExtensionsBase::GetDatas<DataGameEvents>(ReferenceType::GameEvents);
  events->SetCurrent(events->GetItem<DataGameEvent>("events.dayOfForce"));
  // He has no crowd at all, so what breaks here breaks because of the day and not because of his
  // strength.
  PlayerCrowd* mine = match.Lead(0, {0, 0, -30});
  for (const char* thing : {"Car", "Kiosk", "Tent", "Barrels"}) {
    auto* obstacle =
        engine::Instantiate(engine::Resources::Load<ColliderInfo>(std::string("Maps/Props/") + thing));
    obstacle->transform->SetPosition({30, 0, -30});
    mine->transform->SetPosition({28, 0, -30});
    match.client.Run(0.3);
    EXPECT_FALSE(obstacle->transform->Find("Whole")->object->IsActive()) << thing;
    // The leader goes away and the obstacle is removed before the next one is laid, so each thing
    // is met by a fresh approach and stands there alone.
    mine->transform->SetPosition({0, 0, -30});
    engine::Scenes::Destroy(obstacle->object);
    match.client.Run(0.3);
  }
}

TEST_F(CrowdStreets, AreFullOfBotsWhoKnowWhatTheyWant) {
  PlayerCrowd* red = match.Lead(1, {-30, 0, -30});
  match.Join(red, 5);
  PlayerCrowd* green = match.Lead(2, {30, 0, -30});
  match.Join(green, 4);
  // This crowd is as large as red's, five against five, so it is no prey. Green with four is the
  // only one that is weaker.
  PlayerCrowd* mine = match.Lead(0, {0, 0, 0});
  match.Join(mine, 5);
  BOTS::AIBrask* brain = red->ColliderInfo()->AI();
  brain->SetEnabled(true);
  brain->AgressionCount = 5;
  // Drops what the brain had in mind, so that the search that follows decides where red goes.
  brain->ClearActions();
  EXPECT_TRUE(brain->Search(true));
  // It hunts the only weaker crowd, until that one isn't weaker any more.
  match.client.Run(1);
  EXPECT_GT(red->transform->Position().x, -29);
  const Vector3 way = green->transform->Position() - red->transform->Position();
  match.client.Run(1);
  EXPECT_LT((green->transform->Position() - red->transform->Position()).Length(), way.Length());

  // Neutral people stroll between the points around them, at a quarter of the speed.
  ColliderInfo* person = CrowdMatch::Person({10, 0, 30});  // at none of them
  ASSERT_FALSE(person->AI()->Spawns.empty());
  match.client.Run(0.1);
  // A leader without a bonus has a speed of 8, and 8 / 4 = 2.
  EXPECT_EQ(person->PController()->Speed(), 2);
  const Vector3 start = person->transform->Position();
  match.client.Run(3);
  EXPECT_GT(person->transform->Position().DistanceTo(start), 0.5f);
}

TEST_F(CrowdStreets, HaveBotsWhoDoNotFollowAPasserByIntoAnotherCrowd) {
  PlayerCrowd* red = match.Lead(1, {-30, 0, -30});
  PlayerCrowd* mine = match.Lead(0, {30, 0, -30});
  ColliderInfo* wanted = CrowdMatch::Person({10, 0, -30});
  BOTS::AIBrask* brain = red->ColliderInfo()->AI();
  brain->SetEnabled(true);
  brain->ClearActions();
  EXPECT_TRUE(brain->Search(false));
  match.client.Run(1);
  EXPECT_GT(red->transform->Position().x, -29);

  // He comes only now, as he is nearer to red's start than the wanted one, 30 against 40, and
  // could have been chosen first. He stands on the opposite side, so red must turn round to reach
  // him.
  ColliderInfo* left = CrowdMatch::Person({-60, 0, -30});
  left->AI()->SetEnabled(false);  // he doesn't stroll away
  mine->Recruiter()->SetMine(wanted, false);
  // Gives red time to give up the chase and turn before the distance is measured. After that he
  // has to gain more than 3 in a second, which drifting wouldn't do.
  match.client.Run(0.5);
  const float distance = red->transform->Position().DistanceTo(left->transform->Position());
  match.client.Run(1);
  EXPECT_LT(red->transform->Position().DistanceTo(left->transform->Position()), distance - 3);
}

// He would have them before he has seen them.
TEST(CrowdPickups, NeverAppearWithinReachOfThePlayer) {
  // Has a match of its own because the places must be moved before the game starts, and the
  // fixture starts it in its constructor.
  CrowdMatch match(R"("botsCount": 0, "spawnNeutrals": false)");
  const Vector3 start = CrowdMatch::Game()->CurrentObjects().front()->transform->Position();
  // Moves the neutral places to a point 7 from the player's start, so whatever appears at one of
  // them would be too near. The places of the teams stay where they are.
  for (Spawn* spawn : match.client.scenes.All<Spawn>()) {
    if (spawn->Team() == -1) spawn->transform->SetPosition(start + Vector3{7, 0, 0});
  }
  match.client.scenes.First<BonusesController>()->bonusesTimer = 0.1f;
  match.Start();
  match.client.Run(1);
  EXPECT_TRUE(match.client.scenes.All<UnitGift>().empty());
  EXPECT_TRUE(match.client.scenes.All<BonusCrowd>().empty());
}

class CrowdMaps : public testing::TestWithParam<const char*> {};

// People who are pushed into a gap that is narrower than they are never come out of it.
TEST_P(CrowdMaps, HaveNoGapThatCatchesPeople) {
  constexpr float widthOfAPerson = 0.7f, touching = 0.05f;
  const engine::ExpectedTraces traces(crowdTraces);
  TestClient client({.project = GetParam()});
  RunUntil(client, "the map is there", [] { return !CrowdMatch::Game()->CurrentObjects().empty(); });
  const int32_t solid = engine::Layers::Mask({"House", "Obstacle"});
  int32_t poles = 0;
  // Looks at fixed capsules. A neighbour within 0.7 of a pole must also be within 0.05 of it: a
  // gap of 0.03 passes as closed, one of 0.4 is reported, and one of 0.9 is wide enough and never
  // found. The pole finds itself in both lists and so passes.
  for (auto* pole : client.scenes.All<engine::CapsuleCollider>()) {
    if (pole->object->Get<engine::Body>()) continue;  // somebody's
    const Vector3 place = pole->transform->Position() + Vector3::Up();
    // The query works in world units, so the radius has to be scaled like the pole.
    const float radius = pole->Radius() * pole->transform->LocalScale().x;
    const auto beside = [&](float gap) {
      return engine::Physics::OverlapSphere(place, radius + gap, solid, false);
    };
    const std::vector<engine::Collider*> grown = beside(touching);
    for (engine::Collider* other : beside(widthOfAPerson)) {
      EXPECT_TRUE(std::ranges::count(grown, other))
          << pole->object->name << " at " << place.x << ", " << place.z << " beside " << other->object->name;
    }
    poles++;
  }
  EXPECT_GT(poles, 20);
}

TEST_P(CrowdMaps, AreFreeWhereAThingIsBroken) {
  const engine::ExpectedTraces traces(crowdTraces);
  TestClient client({.project = GetParam()});
  RunUntil(client, "the map is there", [] { return !CrowdMatch::Game()->CurrentObjects().empty(); });
  std::vector<Vector3> places;
  for (auto* thing : client.scenes.All<CrashableObject>()) {
    // The place is noted before the thing dies and tested after a short run, when its solid
    // collider must be gone although the wreck is shown.
    places.push_back(thing->transform->Position() + Vector3::Up());
    thing->Death();
    for (const engine::SceneObject* wreck : thing->crashModels) EXPECT_TRUE(wreck->IsActive());
  }
  EXPECT_GT(places.size(), 20u);
  client.Run(0.1);
  for (const Vector3& place : places) {
    EXPECT_FALSE(engine::Physics::CheckSphere(place, 0.1f, engine::Layers::Mask({"Obstacle"})))
        << place.x << ", " << place.z;
  }
}

// Houses and walls may be joined, but no car, stall or barrel.
TEST_P(CrowdMaps, HaveNoThingsThatStandInEachOther) {
  const engine::ExpectedTraces traces(crowdTraces);
  TestClient client({.project = GetParam()});
  RunUntil(client, "the map is there", [] { return !CrowdMatch::Game()->CurrentObjects().empty(); });
  const int32_t solid = engine::Layers::Mask({"House", "Obstacle"});
  int32_t things = 0;
  for (auto* thing : client.scenes.All<engine::BoxCollider>()) {
    if (thing->object->Layer() != engine::Layers::Find("Obstacle")) continue;
    // Tests a grid of 9 by 9 points at half the height of the box, edges included: i = 0 is the
    // corner (-0.5, -0.5), i = 40 the middle (0, 0) and i = 80 the corner (0.5, 0.5), as parts of
    // its size. PointToWorld then applies the turn and scale of the thing.
    for (int32_t i = 0; i < 81; i++) {
      const Vector3 part{static_cast<float>(i % 9) / 8 - 0.5f, 0, static_cast<float>(i / 9) / 8 - 0.5f};
      const Vector3 point = thing->transform->PointToWorld(thing->Center() + part.Scaled(thing->Size()));
      for (engine::Collider* other : engine::Physics::OverlapSphere(point, 0.01f, solid, false)) {
        if (other == thing) continue;
        ADD_FAILURE() << thing->object->name << " at " << point.x << ", " << point.z << " stands in "
                      << other->object->name;
        // Ends the loop over the points, so that a box isn't reported again for each further point
        // that lies in its neighbour.
        i = 81;
      }
    }
    things++;
  }
  EXPECT_GT(things, 20);
}

TEST_P(CrowdMaps, HaveRoomWhereverPeopleAppear) {
  constexpr float radiusOfAPerson = 0.35f;
  const engine::ExpectedTraces traces(crowdTraces);
  TestClient client({.project = GetParam()});
  RunUntil(client, "the map is there", [] { return !CrowdMatch::Game()->CurrentObjects().empty(); });
  const int32_t solid = engine::Layers::Mask({"House", "Obstacle", "Quay", "Water"});
  for (auto* spawn : client.scenes.All<Spawn>()) {
    const Vector3 place = spawn->transform->Position();
    // The sphere is raised by 1, so that it tests the room at body height and doesn't touch the
    // ground.
    EXPECT_FALSE(engine::Physics::CheckSphere(place + Vector3::Up(), radiusOfAPerson, solid))
        << place.x << ", " << place.z;
  }
}

// The water ends at the edges, so without a bridge there its banks would be traps.
TEST_P(CrowdMaps, LetWhoFleesAlongAnEdgeCrossTheWater) {
  const engine::ExpectedTraces traces(crowdTraces);
  TestClient client({.project = GetParam()});
  RunUntil(client, "the map is there", [] { return !CrowdMatch::Game()->CurrentObjects().empty(); });
  const int32_t solid = engine::Layers::Mask({"House", "Obstacle", "Quay"});
  for (const float side : {-146.5f, 146.5f}) {
    // Water is left out of the mask, as the line is meant to cross it; what may not stand in the
    // way are houses, obstacles and the quay.
    const auto barrier = engine::Physics::CastLine({side, 0.5f, -16}, {side, 0.5f, 17}, solid);
    EXPECT_FALSE(barrier) << barrier->collider->object->name << " at " << side << ", " << barrier->point.z;
  }
}

// Bonuses lie where people appear.
TEST_P(CrowdMaps, ShowEachBonusBesideTheRoofs) {
  const engine::ExpectedTraces traces(crowdTraces);
  TestClient client({.project = GetParam()});
  RunUntil(client, "the map is there", [] { return !CrowdMatch::Game()->CurrentObjects().empty(); });
  // The upper half of the picture shows them from a lower angle than its middle.
  const auto* camera = engine::Camera::Main();
  // The upper half of the picture spans half the field of view, so its middle lies a quarter above
  // the centre. With a pitch of 50 and a field of view of 40 that gives 40 degrees.
  const Vector3 seen = camera->transform->EulerAngles() - Vector3{camera->fieldOfView / 4, 0, 0};
  // Turns the backward axis by that angle. One direction serves for all places, since it doesn't
  // depend on where the camera stands now.
  const Vector3 toCamera = engine::Quaternion::Euler(seen.x, seen.y, 0) * Vector3{0, 0, -1};
  const int32_t roofs = engine::Layers::Mask({"House", "Fading"});
  int32_t places = 0;
  for (auto* spawn : client.scenes.All<Spawn>()) {
    if (spawn->Team() != -1) continue;
    const Vector3 place = spawn->transform->Position(), item = place + Vector3::Up() * 1.5f;
    const auto hidden = engine::Physics::CastLine(item, item + toCamera * 40, roofs);
    // The message reads the hit only when the check fails, because the macro doesn't evaluate what
    // is streamed into it otherwise. With no hit there would be nothing to read.
    EXPECT_FALSE(hidden) << place.x << ", " << place.z << " is behind "
                         << hidden->collider->transform->Parent()->object->name;
    places++;
  }
  EXPECT_GT(places, 100);
}
// Names each run after its map instead of a number. The names may hold only letters, digits and
// underscores, so a new map needs such a name too.
INSTANTIATE_TEST_SUITE_P(, CrowdMaps, testing::Values("crowd", "corvandel"),
                         [](const auto& info) { return std::string(info.param); });

}  // namespace
}  // namespace Morvik
