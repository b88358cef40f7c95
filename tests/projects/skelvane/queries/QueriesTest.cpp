/*
 * The queries that the match asks of its units and points are checked here, together with the
 * choice of escape on the mountain and the illusions that stand among real things. The first two
 * tests place units by hand and compare the answers with plain distances. The mountain test sends
 * messages straight to the quest dispatcher. The illusion tests switch the fakes on and off
 * through the same dispatcher and let frames pass, since fakes and tricks come and go with time.
 */
#include <gmock/gmock.h>

#include "combat/health/IDamageProcessor.h"
#include "combat/quests/IQuestDispatcher.h"
#include "combat/quests/Quest.h"
#include "core/messages/Message.h"
#include "online/connector/NetEvent.h"
#include "projects/skelvane/camera/CameraAnimation.h"
#include "projects/skelvane/data/profile/DataSceneSkelvane.h"
#include "projects/skelvane/map/spawners/SpecialPointsManager.h"
#include "projects/skelvane/match/Corner.h"
#include "projects/skelvane/queries/SpecialDispatcher.h"
#include "tests/projects/skelvane/HuntMatch.h"
#include "tests/support/MessageRecorder.h"
#include "ui/pages/IUI.h"
#include "units/spawning/Spawn.h"

namespace Morvik {
namespace {

using engine::Vector3;

class SpecialDispatcher* Queries() {
  return As<class SpecialDispatcher>(BehaviourBase::SpecialDispatcher());
}

TEST(HuntQueries, CountUnitsByTheirStates) {
  HuntMatch match;
  using enum PlayerState;
  const PlayerState states[] = {Escaped, Dead, Imprisoned, Knocked};
  // The units stand at x = 1 to 5, so a distance from the origin tells which one was found. The
  // fifth gets no new state and is the one free unit.
  for (int32_t player = 0; player < 5; player++) match.Move(player, {player + 1.f, 0, 0});
  for (int32_t player = 0; player < 4; player++) match.Unit(player)->SetState(states[player]);

  float distance = 0;
  // The escaped unit at 1 and the dead one at 2 are passed over, which leaves the prisoner at 3.
  EXPECT_EQ(Queries()->GetClosestUnit({}, distance, -1), match.Unit(2));
  EXPECT_EQ(distance, 3);
  EXPECT_EQ(Queries()->GetClosestUnitDist({}, 1), 5);
  EXPECT_EQ(Queries()->GetFreeUnits(), 1);
  // The range includes its border: the free unit at exactly 5 is found with 5 and missed with 4.9.
  EXPECT_EQ(Queries()->GetMansInRange({}, 5).size(), 1u);
  EXPECT_TRUE(Queries()->GetMansInRange({}, 4.9f).empty());
  EXPECT_EQ(Queries()->MinDistanceToMan({5, 0, 2}), 2);

  // After the hangar is asked for, the query finds nobody and reports the largest float as the
  // distance, so a caller has to check the unit first.
  BehaviourBase::UI()->Reaction(Message::ToHangar, {});
  EXPECT_FALSE(Queries()->GetClosestUnit({}, distance, -1));
  EXPECT_EQ(distance, std::numeric_limits<float>::max());
  EXPECT_EQ(Queries()->GetFreeUnits(), 0);
}

TEST(HuntQueries, APointOnceNearASurvivorStaysOut) {
  HuntMatch match;
  auto* places = engine::SceneObject::Create("Places")->Add<SpecialPointsManager>();
  for (const float x : {-15.f, 15.f}) {
    places->pointsTL.emplace_back(engine::SceneObject::Create("Point")->transform)->SetPosition({x, 0, 10});
  }
  match.Run(0.04);
  // The player is now 9 from the left point and about 31 from the right one, so the right one is
  // handed out. After the next move both have been near him, and the left one stays out although
  // he has gone.
  match.Move(0, {-15, 0, 1});
  EXPECT_EQ(Queries()->GetFreePoint(true, Corner::TL)->Position().x, 15);
  match.Move(0, {15, 0, 1});
  EXPECT_FALSE(Queries()->GetFreePoint(true, Corner::TL));
  EXPECT_FALSE(Queries()->GetFreePoint(true, Corner::None));
}

TEST(HuntQueries, OnTheMountainThePowerDecidesWhichEscapeIsShown) {
  HuntClient client;
  for (const char* id : {"quests.mine.ui", "quests.funicular.ui"})
    BehaviourBase::QuestDispatcher()->Quests().emplace_back(New<Quest>())->id = id;
  auto* mountain = New<ReferenceSceneSkelvane>();
  mountain->id = "scenes.battle.mountain";
  auto* quests = As<ISubscriber>(BehaviourBase::QuestDispatcher());
  quests->Reaction(Message::LevelLoaded, {Data::Fresh<DataSceneSkelvane>(mountain)});

  // The power is the first value of the payload: true and -1 mean that it is on, while false, 1
  // and no value at all mean off. The kind of event is added behind it. Going from off to on and
  // back shows that the choice can be reversed.
  const std::pair<Params, bool> cases[] = {
      {{}, false}, {{true}, true}, {{-1}, true}, {{false}, false}, {{1}, false}};
  for (auto [payload, hasPower] : cases) {
    payload.Add(NetEvent::MapObjectsSync);
    quests->Reaction(Message::NetMessageReceive, payload);
    EXPECT_EQ(BehaviourBase::QuestDispatcher()->GetQuestByID("quests.mine.ui")->Ceased(), hasPower);
    EXPECT_EQ(BehaviourBase::QuestDispatcher()->GetQuestByID("quests.funicular.ui")->Ceased(), !hasPower);
  }
}

// All that stands on the points of cages, generators and first-aid kits.
std::set<engine::Transform*> PlacedThings() {
  std::set<engine::Transform*> things;
  const auto collect = [&](engine::Transform* point) {
    things.insert(point->Children().begin(), point->Children().end());
  };
  auto* places = As<SpecialPointsManager>(Queries()->GetSpecialPointsManager());
  for (engine::Transform* point : places->IllusionPoints()) collect(point);
  for (Spawn* spawn : places->SpawnsGenerator()) collect(spawn->transform);
  for (Spawn* spawn : places->SpawnsHeal()) collect(spawn->transform);
  return things;
}

TEST(HuntIllusions, AppearOutOfSightAndVanishOutOfSight) {
  HuntMatch match({.map = "scenes.battle.mansion"});
  const auto distanceTo = [&](engine::Transform* place) {
    return match.Unit(0)->Transform()->Position().DistanceTo(place->Position());
  };
  // Taken before the illusions appear, so that whatever is new afterwards must be a fake.
  const std::set<engine::Transform*> real = PlacedThings();
  Queries()->SetIllusions(true);
  std::vector<Ref<engine::Transform>> fakes;
  for (engine::Transform* thing : PlacedThings()) {
    if (!real.contains(thing)) fakes.emplace_back(thing);
  }
  ASSERT_GE(fakes.size(), 4u);
  for (engine::Transform* fake : fakes) EXPECT_GE(distanceTo(fake->Parent()), 20);

  const Ref<engine::Transform> near = fakes.front();
  const Vector3 start = match.Unit(0)->Transform()->Position();
  // Four fifths of the way from the origin leaves a fifth of the distance: a fake 50 from the
  // origin is then 10 away, near enough to be seen.
  match.Move(0, near->Position() * 0.8f);
  Queries()->SetIllusions(false);
  match.Run(1.1);
  EXPECT_TRUE(near);
  // What still stands has to be close to the player. The fakes out of his sight have gone.
  for (engine::Transform* fake : fakes) EXPECT_TRUE(!fake || distanceTo(fake) < 20.5f);
  // From the start all fakes were at least 20 away, so the last one may vanish now.
  match.Move(0, start);
  match.Run(1.1);
  EXPECT_FALSE(near);
}

TEST(HuntIllusions, PlayTheirTricksUntilTheHangarLoads) {
  HuntClient client({.client = {.content = "skelvane-field"}});
  // Two of them may come at once.
  engine::ExpectedError busy("is already playing", engine::ExpectedError::anyNumber);
  // Long frames, since the tricks are rare.
  const auto wait = [&](int32_t seconds) {
    for (int32_t i = 0; i < seconds * 4; i++) client.Frame(0.25);
  };
  Queries()->cheatIllusions = true;
  MessageRecorder messages(StaticType::UI);
  std::set<CameraAnimation> seen;
  // The tricks are random, so doses are repeated until three different animations and a spider
  // have come, with 40 as the limit. The recorder isn't cleared between doses, and the set absorbs
  // what is read twice.
  for (int32_t dose = 0; dose < 40 && (seen.size() < 3 || !messages.Count(Message::SpiderEffect)); dose++) {
    Queries()->SetIllusions(true);
    wait(60);
    Queries()->SetIllusions(false);
    wait(8);
    for (const auto& [message, payload] : messages.Entries()) {
      if (message == Message::CameraAnimation && !payload.Get<bool>())
        seen.insert(payload.Get<CameraAnimation>());
    }
  }
  EXPECT_EQ(seen.size(), 3u);
  EXPECT_GT(messages.Count(Message::SpiderEffect), 0);

  // Counted with the illusions off. Loading the hangar has to bring the routines back to this
  // number or below, even though the illusions were just switched on.
  const size_t idle = client.routines.Count();
  Queries()->SetIllusions(true);
  BehaviourBase::UI()->Reaction(Message::LoadLevelRequest, {MapType::Hangar});
  wait(10);
  EXPECT_LE(client.routines.Count(), idle);
}

}  // namespace
}  // namespace Morvik
