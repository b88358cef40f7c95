/*
 * Puts crowds into small staged scenes and checks how members stand, fight, change sides, drown,
 * follow and are shown. Each test builds its own match, places people by coordinates and lets the
 * client run briefly, so that contacts and movement take effect before anything is compared. Where
 * a crowd may be destroyed, a Ref is taken first, because it can still be asked afterwards whether
 * the crowd exists.
 */
#include "core/messages/Message.h"
#include "economy/resources/DataResource.h"
#include "engine/content/Layers.h"
#include "engine/device/Device.h"
#include "engine/device/Input.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/renderers/MeshRenderer.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/SphereCollider.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundSource.h"
#include "projects/crowd/crowds/Attacker.h"
#include "projects/crowd/crowds/CustomizerCrowd.h"
#include "projects/crowd/data/objects/ReferenceUnitCrowd.h"
#include "tests/projects/crowd/CrowdMatch.h"
#include "tests/support/ExpectNear.h"
#include "tests/support/MessageRecorder.h"

namespace Morvik {
namespace {

using engine::Vector3;

TEST(Crowds, SizeTheMatchByTheDevice) {
  CrowdMatch match("\"agression\": [80, 80, 80], \"botsCount\": 1");
  auto& device = match.client.Of<engine::Device>();
  device.memoryMegabytes = 1536;
  device.processorMegahertz = 2048;
  device.graphicsMegabytes = 1024;
  AIDispatcherSingle* bots = CrowdMatch::Bots();
  bots->maxNeutralsCount->current = 10;
  match.Start();
  for (int frame = 0; frame < 90; frame++) match.client.Frame(1 / 60.0);
  bots->EndGame();
  auto* stored = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.perfomance");
  EXPECT_EQ(stored->Value(), 0.5);

  bots->DestroyBots();
  bots->StartGame();
  match.client.Frame(0.02);
  match.client.Frame(0.02);
  const size_t pooled = bots->Waiting().size();
  EXPECT_GE(pooled, 1998u);
  EXPECT_LE(pooled, 2000u);
  // People come at about one a frame, so 25 frames give about 25; those already recruited are
  // added from the player's crowd, or the sum would fall short.
  for (int frame = 0; frame < 25; frame++) match.client.Frame(0.02);
  // Some have been recruited at once.
  EXPECT_NEAR(bots->CountOf(-1) + CrowdMatch::Mine()->Count(), 25, 2);
  RunUntil(
      match.client, "there are enough people", [&] { return bots->CountOf(-1) >= 419; }, 60);
  match.client.Run(1);
  EXPECT_LE(bots->CountOf(-1), 422);

  // Against a beginner leaders are slower to attack, but not in every third battle.
  const auto draw = [&] {
    BOTS::AIBrask* brain = bots->InstantiateBot(1, CrowdMatch::Neutral())->AI();
    return std::pair(brain->AgressionCount, brain->SearchDistance());
  };
  EXPECT_EQ(draw(), std::pair(240, 70.0f));
  // Six is a multiple of three, so this bot gets the 80 from the settings of the match; the one
  // before had three times as much and searched twice as far, 70 instead of 35.
  CrowdMatch::Counter("longs.battles")->Set(6);
  EXPECT_EQ(draw(), std::pair(80, 35.0f));
}

TEST(Crowds, StandInRingsAroundTheirLeader) {
  CrowdMatch match;
  MessageRecorder messages(StaticType::UI);
  PlayerCrowd* crowd = match.Lead(0, {-8, 0, -30});
  messages.Clear();
  std::vector<engine::Transform*> places;
  for (int i = 0; i < 14; i++) {
    places.push_back(crowd->Recruiter()->SetMine(CrowdMatch::Person({20, 0, -30}), false));
    ASSERT_TRUE(places.back());
  }
  // Place 12 falls on the same spot as place 0, at a distance of 1.85. Place 13 stands twice as
  // far out and is turned by 0.174533 radians, or 10 degrees, which puts it near (3.64, 0, -0.64).
  engine::ExpectNear(places[0]->LocalPosition(), {1.85f, 0, 0});
  engine::ExpectNear(places[12]->LocalPosition(), {1.85f, 0, 0});
  engine::ExpectNear(places[13]->LocalPosition(),
                     Vector3{std::cos(-0.174533f), 0, std::sin(-0.174533f)} * 3.7f);
  EXPECT_EQ(messages.Count(Message::Zoom), 1);
  EXPECT_FLOAT_EQ(messages.Last(Message::Zoom).Get<float>(), 9 / 199.0f);
  EXPECT_EQ(crowd->Power(), 14);
  // One grade adds half of the strength again: 14 * 1.5 is 21.
  crowd->GradeUp(1);
  EXPECT_EQ(crowd->Power(), 21);

  // Whoever stands farthest out moves up, and only for somebody who stood nearer.
  BOTS::AIBrask* outer = crowd->Controllers().back();
  // The gap at place 3 is filled by the last in the list, who gets it as his new target. When he
  // is removed too, place 3 is free again and goes to the next recruit.
  crowd->Remove(crowd->Controllers()[3]);
  EXPECT_EQ(outer->MainTarget, places[3]);
  crowd->Remove(outer);
  EXPECT_EQ(crowd->Recruiter()->NextPosition(), places[3]);
}

// Otherwise a player would see a handful of people where he has a dozen.
TEST(Crowds, SpreadOutAgainAfterANarrowWay) {
  CrowdMatch match;
  PlayerCrowd* crowd = match.Lead(0, {-40, 0, -30});
  const auto members = match.Join(crowd, 12);
  // Puts the members on the leader's own spot, so the width starts at zero and a spread measured
  // later comes from their moving apart.
  const auto press = [&] {
    for (ColliderInfo* member : members) member->PController()->PutAt(crowd->transform->Position());
  };
  // Only the spread along z counts, so a file stretched out along x would still have no width.
  const auto width = [&] {
    const auto [first, last] = std::ranges::minmax(
        members, {}, [](ColliderInfo* member) { return member->transform->Position().z; });
    return last->transform->Position().z - first->transform->Position().z;
  };
  for (ColliderInfo* member : members) member->AI()->SetEnabled(true);
  press();
  match.client.Run(1.5);
  EXPECT_GT(width(), 2) << "while the leader stands";

  press();
  auto* leader = As<TopDownPController>(crowd->Controller());
  leader->ResetSender();
  leader->SetAxis(1, 0);
  match.client.Run(1.5);
  EXPECT_GT(width(), 1) << "while he runs";
}

TEST(Crowds, DrawStragglersAlongButNotThroughWalls) {
  CrowdMatch match;
  PlayerCrowd* crowd = match.Lead(0, {-8, 0, -30});
  ColliderInfo* straggler = match.Join(crowd, 1)[0];
  // Tells how far a single call of Follow moves the straggler towards x = -5. No time runs between
  // the call and the measurement, so his own walking has no part in it.
  const auto draw = [&] {
    straggler->transform->SetPosition({10, 0, -30});
    match.client.Run(0.1);
    const float start = straggler->transform->Position().x;
    straggler->AI()->Follow({-5, 0, -30}, 0);
    return start - straggler->transform->Position().x;
  };
  EXPECT_GT(draw(), 0.1f);
  auto* wall = engine::SceneObject::Create("Wall");
  wall->SetLayer(engine::Layers::Find("House"));
  // The wall reaches from x = 2.5 to 3.5 and from z = -35 to -25, right across the straight line
  // from the straggler to his goal.
  wall->transform->SetPosition({3, 0, -30});
  wall->Add<engine::BoxCollider>()->SetSize({1, 5, 10});
  EXPECT_EQ(draw(), 0);
}

TEST(Crowds, FightOneForOneUntilALeaderFalls) {
  CrowdMatch match("\"botsCount\": 0, \"spawnNeutrals\": false");
  CrowdMatch::Bots()->StartGame();
  PlayerCrowd* red = match.Lead(1, {-30, 0, -30});
  PlayerCrowd* green = match.Lead(2, {30, 0, -30});
  const auto reds = match.Join(red, 3);
  const auto greens = match.Join(green, 2);
  // A strong crowd loses as many as a weak one.
  reds[0]->transform->SetPosition({0, 0, -30});
  greens[0]->transform->SetPosition({1, 0, -30});
  match.client.Run(0.3);
  EXPECT_EQ(red->Power(), 2);
  EXPECT_EQ(green->Power(), 1);

  // The second pair stands just as close as the first, but the shield keeps the last green member
  // alive until it is taken off below.
  green->SetShield(true);
  reds[1]->transform->SetPosition({0, 0, -30});
  greens[1]->transform->SetPosition({1, 0, -30});
  match.client.Run(0.3);
  EXPECT_EQ(green->Power(), 1);

  const Ref<PlayerCrowd> loser = green;
  green->SetShield(false);
  match.client.Run(0.5);
  EXPECT_FALSE(loser) << "its leader went with his last member";
  EXPECT_EQ(red->Recruiter()->Kills(), 1);
  // Red had 2 people left, gives one for the last green and gets the bonus for the fallen leader,
  // which makes 1 + killBonus.
  EXPECT_EQ(red->Power(), 1 + CrowdMatch::Bots()->killBonus);
}

TEST(Crowds, TakeOverWeakerOnesWhenToldTo) {
  CrowdMatch match;
  PlayerCrowd* red = match.Lead(1, {-30, 0, -30});
  PlayerCrowd* green = match.Lead(2, {30, 0, -30});
  const auto reds = match.Join(red, 2);
  const auto greens = match.Join(green, 2);
  for (ColliderInfo* member : reds) member->Attacker()->force = false;
  for (ColliderInfo* member : greens) member->Attacker()->force = false;
  // The green member is first taken 20 away and time runs, so that the two come into contact anew
  // at each call instead of simply staying side by side.
  const auto meet = [&] {
    greens[0]->transform->SetPosition({20, 0, -30});
    match.client.Run(0.3);
    reds[0]->transform->SetPosition({0, 0, -30});
    greens[0]->transform->SetPosition({1, 0, -30});
    match.client.Run(0.3);
  };
  meet();
  EXPECT_EQ(green->Count(), 2) << "equal crowds take nobody from each other";
  // It is three against two now: one green changes sides, which makes it four against one.
  match.Join(red, 1);
  meet();
  EXPECT_EQ(green->Count(), 1);
  EXPECT_EQ(red->Count(), 4);
  EXPECT_EQ(greens[0]->AI()->Player(), red);
  EXPECT_EQ(greens[0]->Attacker()->object->Layer(), engine::Layers::Find("Player_1"));
}

TEST(Crowds, LoseTheirMembersInTheWater) {
  CrowdMatch match;
  PlayerCrowd* crowd = match.Lead(1, {-30, 0, -30});
  const auto members = match.Join(crowd, 2);
  const Vector3 canal{-40, 0, 9};
  const Ref<PlayerCrowd> alive = crowd;
  crowd->transform->SetPosition(canal);
  for (ColliderInfo* member : members) member->transform->SetPosition({-40, 0, 0});
  match.client.Run(0.2);
  ASSERT_TRUE(alive) << "a leader wades through";
  members[0]->transform->SetPosition(canal);
  match.client.Run(0.2);
  EXPECT_EQ(crowd->Count(), 1);
  crowd->SetShield(true);
  members[1]->transform->SetPosition(canal);
  match.client.Run(0.2);
  EXPECT_EQ(crowd->Count(), 1);
  crowd->SetShield(false);
  // He has been standing in the water with the shield, so he is taken out and put in again to
  // enter it without one.
  members[1]->transform->SetPosition({-40, 0, 0});
  match.client.Run(0.2);
  members[1]->transform->SetPosition(canal);
  match.client.Run(0.2);
  EXPECT_FALSE(alive) << "with the last one the leader goes too";
}

TEST(Crowds, RunOverABridgeAfterTheirLeader) {
  CrowdMatch match;
  PlayerCrowd* crowd = match.Lead(1, {-10, 0, 0});
  ColliderInfo* member = match.Join(crowd, 1).front();
  member->AI()->SetEnabled(true);
  crowd->transform->SetPosition({-10, 0, 20});  // the canal is in between
  // The canal of the test above is at z = 9, so beyond 14 he has crossed it. A step into the water
  // would have cost the crowd its only member, which is why the count is checked too.
  RunUntil(match.client, "he is over there", [&] { return member->transform->Position().z > 14; });
  EXPECT_EQ(crowd->Count(), 1);
}

TEST(Crowds, SetTheirPeopleFreeWhenTheyDie) {
  CrowdMatch match;
  PlayerCrowd* crowd = match.Lead(1, {-30, 0, -30});
  const auto members = match.Join(crowd, 3);
  int32_t beaten = 0;
  struct Witness : engine::Object {
    int32_t* count;
    void Count() { ++*count; }
  };
  auto* witness = New<Witness>();
  witness->count = &beaten;
  crowd->OnDeadByPlayer.Add(witness, &Witness::Count);
  PlayerCrowd* mine = match.Lead(0, {30, 0, -30});
  MessageRecorder messages(StaticType::UI);
  crowd->SetDead(mine);
  // The second call must not be reported again: the listener is told once, however often the crowd
  // is declared dead.
  crowd->SetDead(mine);
  EXPECT_EQ(beaten, 1);
  EXPECT_EQ(messages.Last(Message::Disconnected).Get<int32_t>(), 1);
  EXPECT_EQ(crowd->Power(), 0);
  // Whoever is set free loses the marks of his old crowd: team, owner, parent, layer and material.
  // Having no parent, he also outlives the crowd's object, which is destroyed below.
  for (ColliderInfo* member : members) {
    EXPECT_EQ(member->PController()->Team(), -1);
    EXPECT_FALSE(member->AI()->Owner());
    EXPECT_FALSE(member->transform->Parent());
    EXPECT_EQ(member->object->Layer(), engine::Layers::Find("Neutral"));
    EXPECT_EQ(member->Customizer()->Material(), CrowdMatch::Neutral()->Reference()->Material());
  }
  engine::Scenes::Destroy(crowd->object);
  match.client.Run(0.2);
  EXPECT_TRUE(mine->Recruiter()->SetMine(members[0], false)) << "and somebody else may have them";
}

TEST(Crowds, MayHaveModelsWhoseMaterialsMove) {
  const std::string material = R"({"class": "Material"})";
  // The match gets content of its own: a unit whose renderer sits on the child Look, and two
  // materials for team 2. The crowd is led as team 2, so its member must wear the idle one of
  // these.
  CrowdMatch match(R"("maxNeutralsCount": [12, 12, 12])", {{"Materials/mat_char1_idle_team_2.json", material},
                                                           {"Materials/mat_char1_run_team_2.json", material},
                                                           {"Prefabs/Units/unit_model.json", R"({
                        "GPUAnimationSystem": {"renderer": "Look", "defaultAnimation": "idle"},
                        "CustomizerCrowdGPU": {"gpuAnimation": ".", "renderer": "Look"},
                        "children": {"Look": {"MeshRenderer": {"mesh": "Models/Props/Bag"}}}})"}});
  PlayerCrowd* crowd = match.Lead(2, {-30, 0, -30});
  ColliderInfo* member = match.Join(crowd, 1).front();
  const auto look = member->Customizer()->renderer;
  ASSERT_TRUE(look->SharedMaterial());
  EXPECT_EQ(look->SharedMaterial()->name, "mat_char1_idle_team_2");
}

TEST(Crowds, ApproveNewMembersWhenTheyHaveArrived) {
  CrowdMatch match;
  PlayerCrowd* crowd = match.Lead(1, {-40, 0, -30});
  crowd->SetNeedToApproveByDistance(true);
  ColliderInfo* late = CrowdMatch::Person({20, 0, -30});
  match.client.Run(0.2);
  // With his AI off he stays where the test puts him, 60 away from the leader, and arrives only
  // when he is moved to x = -36, which is 4 away. Until then he counts as a member but adds no
  // strength, and he has twice his usual speed.
  late->AI()->SetEnabled(false);
  crowd->Recruiter()->SetMine(late, false);
  match.client.Run(1.5);
  EXPECT_EQ(crowd->Count(), 1);
  EXPECT_EQ(crowd->Power(), 0);
  const float hurried = late->PController()->Speed();
  late->transform->SetPosition({-36, 0, -30});
  match.client.Run(1.1);
  EXPECT_EQ(crowd->Power(), 1);
  EXPECT_FLOAT_EQ(late->PController()->Speed(), hurried / 2);

  ColliderInfo* lost = CrowdMatch::Person({20, 0, -30});
  lost->AI()->SetEnabled(false);
  crowd->Recruiter()->SetMine(lost, false);
  // He leaves before he has arrived. The wait below is twice as long as the one that was enough
  // above, so a late approval would show.
  crowd->Remove(lost->AI());
  lost->transform->SetPosition({-36, 0, -30});
  match.client.Run(2.2);
  EXPECT_EQ(crowd->Power(), 1) << "who has left meanwhile doesn't count";
}

TEST(Crowds, FollowTheStickOfTheirLeader) {
  CrowdMatch match;
  PlayerCrowd* crowd = match.Lead(0, {-40, 0, -30});
  const auto members = match.Join(crowd, 2);
  for (ColliderInfo* member : members) member->AI()->SetEnabled(true);
  match.client.Run(1);
  auto* leader = As<TopDownPController>(crowd->Controller());
  const Vector3 start = leader->transform->Position();
  const Vector3 offset = members[0]->transform->Position() - start;
  leader->ResetSender();
  leader->SetAxis(1, 0);
  match.client.Run(0.8);
  const Vector3 way = leader->transform->Position() - start;
  EXPECT_NEAR(way.Length(), 0.8f * leader->Speed(), 0.6f);
  const Vector3 now = members[0]->transform->Position() - leader->transform->Position();
  EXPECT_LT(now.DistanceTo(offset), 1) << "they keep their places on the way";
}

TEST(Crowds, ShowTheirNameOverTheLeaderAndKeepTheViewOnHimWhileAMemberIsCaught) {
  CrowdMatch match;
  PlayerCrowd* crowd = match.Lead(0, {-40, 0, -30});
  const auto members = match.Join(crowd, 2);
  members[0]->PController()->PutAt({-10, 0, -30});
  match.client.Run(1);
  const Vector3 leader = crowd->transform->Position();
  // The member is 30 away from the leader, so a name or a view placed midway between them would be
  // 15 off, beyond both limits.
  EXPECT_LT(crowd->Root()->Position().DistanceTo(leader + Vector3::Up() * 4), 0.5f);
  EXPECT_LT(crowd->Root()->Parent()->Position().DistanceTo(leader), 12);
}

// The view looks ahead of a member, who may be ahead of the leader himself.
TEST(Crowds, KeepTheirLeaderAwayFromTheEdgeOfTheView) {
  CrowdMatch match;
  PlayerCrowd* crowd = match.Lead(0, {-40, 0, -30});
  match.Join(crowd, 1).front()->PController()->PutAt({-31, 0, -30});
  auto* leader = As<TopDownPController>(crowd->Controller());
  leader->ResetSender();
  // The leader runs for 1.2 seconds one way and then turns back without a stop. The limit is
  // checked in each frame, so even a short slip of the view at the turn is noticed.
  for (const float way : {1.0f, -1.0f}) {
    leader->SetAxis(way, 0);
    for (int frame = 0; frame < 60; frame++) {
      match.client.Frame(0.02);
      const Vector3 view = crowd->Root()->Parent()->Position();
      EXPECT_LT(view.DistanceTo(leader->Interpolator()->Position()), 5.1f);
    }
  }
}

TEST(Crowds, CrownTheStrongestAlsoWhenItHasNotChanged) {
  CrowdMatch match(R"("botsCount": 0, "spawnNeutrals": false)");
  match.Start();
  PlayerCrowd* other = match.Lead(1, CrowdMatch::Mine()->transform->Position() + Vector3{40, 0, 0});
  // Having a child under the root is not enough, because a crown may be there and be hidden; it
  // has to be active as well.
  const auto isCrowned = [](PlayerCrowd* crowd) {
    engine::Transform* root = crowd->ColliderInfo()->Customizer()->CrownRoot();
    return root->ChildCount() > 0 && root->Child(0)->object->IsActive();
  };
  match.Join(other, CrowdMatch::Mine()->Count() + 2);
  EXPECT_TRUE(isCrowned(other));
  EXPECT_FALSE(isCrowned(CrowdMatch::Mine()));
  other->RemoveAll();
  match.client.Run(0.1);
  EXPECT_TRUE(isCrowned(CrowdMatch::Mine()));
  EXPECT_TRUE(std::ranges::any_of(match.client.scenes.All<engine::SoundSource>(), [](auto* source) {
    return source->IsPlaying() && source->Clip()->name.ends_with("Fanfare");
  }));
}

TEST(Crowds, StopWhenTheKeyIsLetGo) {
  CrowdMatch match;
  match.Start();
  auto& input = match.client.Of<engine::Input>();
  input.Press(engine::Key::S);
  match.client.Run(0.5);
  input.Release(engine::Key::S);
  match.client.Run(0.5);
  // Half a second after the release he should be at rest. From here on 5 seconds pass, 2 and then
  // ten times 0.3, in which he may move less than 0.1.
  const Vector3 place = CrowdMatch::Mine()->transform->Position();
  match.client.Run(2);
  const engine::Transform* view = CrowdMatch::Mine()->Root()->Parent();
  const Vector3 seen = view->Position();
  for (int i = 0; i < 10; i++) {
    match.client.Run(0.3);
    EXPECT_LT(view->Position().DistanceTo(seen), 2) << "the view turns with those who stand";
  }
  EXPECT_LT(CrowdMatch::Mine()->transform->Position().DistanceTo(place), 0.1f);
}

TEST(Crowds, RunEvenlyFromPictureToPicture) {
  CrowdMatch match;
  PlayerCrowd* crowd = match.Lead(0, {-40, 0, -30});
  const auto members = match.Join(crowd, 6);
  for (ColliderInfo* member : members) member->AI()->SetEnabled(true);
  auto* leader = As<TopDownPController>(crowd->Controller());
  leader->ResetSender();
  leader->SetAxis(1, 0);
  match.client.Run(1);
  auto& physics = match.client.Of<engine::Physics>();
  std::vector<Vector3> places(members.size()), steps(members.size());
  int32_t jerks = 0;
  for (int frame = 0; frame < 60; frame++) {
    match.client.Frame(1 / 60.0);  // some have a step of the physics and some have none
    physics.Smooth();
    for (size_t i = 0; i < members.size(); i++) {
      const Vector3 place = members[i]->Model()->transform->Position();
      // Places and steps start at zero, so the step of frame 0 is the whole way from the origin,
      // and frame 1 would be compared with it. Counting from frame 2 on leaves 58 frames of 6
      // members, which are the 348 comparisons named below.
      const Vector3 step = place - std::exchange(places[i], place);
      const Vector3 before = std::exchange(steps[i], step);
      // A jerk is a change of more than half the previous step, in length or direction: after a
      // step of 0.1 a change of 0.06 counts.
      if (frame > 1 && step.DistanceTo(before) > 0.5f * before.Length()) jerks++;
    }
    physics.EndSmoothing();
  }
  EXPECT_LT(jerks, 10) << "of 348";
}

}  // namespace
}  // namespace Morvik
