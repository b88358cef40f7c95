/*
 * Checks the parts that tell whose unit an object is and show it accordingly: identity, team,
 * visible body parts, animation messages and containers by state. Each test has a TestClient build
 * objects from JSON, runs frames where parts need to start or react, and then reads the objects or
 * the recorded messages. Small components stand in for the network identity, for a part that has a
 * team, and for an owner of StatesContainers.
 */
#include <gmock/gmock.h>

#include "combat/health/ITeam.h"
#include "engine/content/Layers.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/layout/Rectangle.h"
#include "online/players/StatesContainers.h"
#include "online/sync/AnimatorHandler.h"
#include "online/sync/ISync.h"
#include "online/sync/NetObjectsDisabler.h"
#include "online/sync/SimpleNetPlayer.h"
#include "online/sync/SingleNetPlayer.h"
#include "online/sync/TeamController.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/TestClient.h"
#include "units/animation/AnimatorHandler.h"
#include "units/bots/AI.h"
#include "units/controllers/UnitControllerBase.h"

namespace Morvik::test {
namespace {

using engine::SceneObject;

// Gives fixed answers that differ from a player's own defaults, so a test can tell which of the
// two an identity was read from.
class RemoteIdentity : public engine::Component, public SenderAndSubscriber, public virtual ISync {
 public:
  std::string Description() override { return {}; }
  void SetDescription(const std::string&) override {}
  void Reaction(Message, const Params&) override {}
  bool IsLocal() override { return false; }
  bool IsMine() override { return false; }
  int32_t ViewID() override { return 2001; }
  std::string NickName() override { return "Bob"; }
  int32_t Team() override { return 1; }
};

class TeamPart : public engine::Component, public virtual ITeam {
 public:
  int32_t Team() override { return team_; }
  void SetTeam(int32_t team) override { team_ = team; }

 private:
  // Differs from the teams 1 and 2 that the test sets, so a part that was never reached can be
  // recognised.
  int32_t team_ = -1;
};

// Exists so that a StatesContainers can be filled from JSON. The name given in Describe must match
// the key "states" there.
class FriendsList : public engine::Component {
 public:
  Ref<StatesContainers> states;
  static void Describe(engine::Type& type) { type.Field("states", &FriendsList::states); }
};
ENGINE_TYPE(FriendsList)

std::string IdentityOf(INetPlayer* player) {
  // Puts the five answers into one line for comparison, such as "2001 mine remote [Bob] 1". The
  // brackets keep an empty name visible.
  return engine::Text::Format("{0} {1} {2} [{3}] {4}", player->PlayerID(),
                              player->IsMine() ? "mine" : "other", player->IsLocal() ? "local" : "remote",
                              player->NickName(), player->TeamID());
}

TEST(NetPlayers, KnowWhoseUnitItIs) {
  TestClient client;
  // Asks for the common base, so one helper serves both SingleNetPlayer and SimpleNetPlayer.
  const auto make = [&](const std::string& json) { return client.Make(json)->Get<NetPlayerBase>(); };
  NetPlayerBase* own = make(R"({"SingleNetPlayer": {}})");
  NetPlayerBase* enemy = make(R"({"SingleNetPlayer": {"TeamID": 1}})");
  NetPlayerBase* simple = make(R"({"SimpleNetPlayer": {}, "UnitControllerBase": {"isMine": true}})");
  client.Frame(0.02);
  EXPECT_EQ(IdentityOf(own), "0 mine local [Player 0] 0");
  EXPECT_EQ(IdentityOf(enemy), "0 other local [Player 1] 1");
  EXPECT_EQ(IdentityOf(simple), "0 mine local [] 0");
  // From now on number, locality, name and team come from the added identity. "mine" does not:
  // RemoteIdentity answers false, yet the controller's isMine still decides.
  simple->object->Add<RemoteIdentity>();
  EXPECT_EQ(IdentityOf(simple), "2001 mine remote [Bob] 1");
}

TEST(NetObjectsDisabler, SetsUpTheOwnUnitABotAndARemoteOne) {
  // The test compares layers by name, so the table has to contain LocalPlayer and RemotePlayer.
  TestClient client({.files = {{"layers.json", R"({"class": "LayerTable",
      "layers": [{"name": "Default"}, {"name": "LocalPlayer"}, {"name": "RemotePlayer"}]})"}}});
  const struct {
    bool isMine, isBot;
    std::string suffix;
  } cases[] = {{true, false, "[MINE]"}, {true, true, "[AI]"}, {false, false, "[REMOTE]"}};
  for (const auto& each : cases) {
    SceneObject* unit = client.Make(R"({"UnitControllerBase": {},
        "NetObjectsDisabler": {"mineObjects": ["Hands"], "otherObjects": ["Body"]}, "children": {"Hands": {}, "Body": {}}})");
    auto* controller = unit->Get<UnitControllerBase>();
    // Ownership and AI have to be set before Init, which chooses the name suffix, the active
    // objects and the layer by them.
    controller->SetIsMine(each.isMine);
    if (each.isBot) {
      controller->SetAI(AI::Create(unit));
      controller->AI()->SetMain(true);
    }
    unit->Get<NetObjectsDisabler>()->Init();
    // A bot has isMine set as well, but it is shown like somebody else's unit: Hands off, Body on,
    // layer RemotePlayer.
    const bool isOwn = each.suffix == "[MINE]";
    EXPECT_THAT(unit->name, testing::EndsWith(each.suffix));
    EXPECT_EQ(unit->transform->Find("Hands")->object->IsActive(), isOwn);
    EXPECT_EQ(unit->transform->Find("Body")->object->IsActive(), !isOwn);
    EXPECT_EQ(engine::Layers::Name(unit->transform->Find("Body")->object->Layer()),
              isOwn ? "LocalPlayer" : "RemotePlayer");
  }
}

TEST(NetAnimatorHandler, TurnsWhatItsPlayerTellsIntoAnimation) {
  TestClient client;
  // Two classes share this name. The plain one in JSON must give the outer class, and the one
  // under test needs its NET:: prefix.
  EXPECT_TRUE(client.Make(R"({"AnimatorHandler": {}})")->Get<AnimatorHandler>())
      << "the outer one of that name";
  SceneObject* unit = client.Make(R"({"NET::AnimatorHandler": {}, "SingleNetPlayer": {}})");
  auto* handler = unit->Get<NET::AnimatorHandler>();
  auto* player = unit->Get<INetPlayer>();
  MessageRecorder messages(handler);
  client.Frame(0.02);
  // Without a player the handler sends nothing, even though a frame has passed.
  EXPECT_EQ(messages.Count(Message::Aiming), 0);

  handler->SetPlayer(player);
  // The velocity goes out times 0.33, and the speed follows from the result within limits: 10
  // gives 3.3 but a speed of 0.6, 1 gives 0.33 for both, and 0.1 gives 0.033 but a speed of 0.
  for (auto [velocity, speed] : {std::pair(10.0f, 0.6f), {1.0f, 0.33f}, {0.1f, 0.0f}}) {
    player->Event(Message::Movement, {engine::Vector3{0, 0, velocity}});
    client.Frame(0.02);
    EXPECT_FLOAT_EQ(messages.Last(Message::Movement).Get<engine::Vector3>().z, velocity * 0.33f);
    EXPECT_FLOAT_EQ(messages.Last(Message::Movement).Get<float>(), speed);
  }
  // One for each of the three frames since SetPlayer.
  EXPECT_EQ(messages.Count(Message::Aiming), 3);

  // No frame runs after this, so the list below holds only the direct answers to the events.
  messages.Clear();
  for (int32_t weapon : {2, 3}) player->Event(Message::WeaponUsed, {weapon});
  // All four carry a 7, but only AnimationRequest passes it on: Destroy names the Animator
  // instead, Respawn goes out bare, and Zoom is not forwarded.
  for (Message message : {Message::Destroy, Message::Respawn, Message::AnimationRequest, Message::Zoom})
    player->Event(message, {7});
  EXPECT_THAT(messages.Texts(), testing::ElementsAre("WeaponUsed HandGun", "WeaponUsed AssaultRifle",
                                                     "Destroy Animator", "Respawn", "AnimationRequest 7"));
}

TEST(TeamController, ReachesThePartsThatWereThereAtItsStart) {
  TestClient client;
  SceneObject* tank = client.Make(R"({"TeamController": {"team": 1}})");
  auto* hull = tank->Add<TeamPart>();
  auto* gun = SceneObject::Create("Gun", tank->transform)->Add<TeamPart>();
  // The controller starts in this frame and takes in the parts on its own object and on children.
  client.Frame(0.02);
  EXPECT_EQ(gun->Team(), 1);
  // Added after the start, so SetTeam(2) leaves it at -1.
  auto* late = tank->Add<TeamPart>();
  // The controller has already taken in this part, so the later SetTeam must also cope with one
  // that is gone.
  engine::Scenes::Destroy(gun->object);
  client.Frame(0.02);
  tank->Get<TeamController>()->SetTeam(2);
  EXPECT_EQ(hull->Team(), 2);
  EXPECT_EQ(late->Team(), -1);
}

TEST(StatesContainers, TheLaterEntryOfAStateCountsAndTheRestHaveTheDefault) {
  TestClient client;
  StatesContainers& states =
      *client
           .Make(R"({"Rectangle": {}, "children": {"First": {}, "Second": {}, "Rest": {}},
      "FriendsList": {"states": {"defaultContainer": "Rest", "containers": [
        {"state": "InGame", "containerPlace": "First"}, {"state": "InGame", "containerPlace": "Second"}]}}})")
           ->Get<FriendsList>()
           ->states;
  // Both entries name InGame and the later one wins. Offline has no entry and gets the default.
  EXPECT_EQ(states.GetContainer(PlayerNetworkState::InGame)->object->name, "Second");
  EXPECT_EQ(states.GetContainer(PlayerNetworkState::Offline)->object->name, "Rest");
}

}  // namespace
}  // namespace Morvik::test
