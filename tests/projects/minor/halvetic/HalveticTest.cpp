/*
 * Walks a duel game from the choice of weapons to the duel and back. Start makes a client on the
 * fixture's temporary folder and waits for the page with the weapons; a second call restarts the
 * game with what the first one stored. Some tests click cards and buttons, others send messages
 * straight to one part, such as the curtain or the connector. What Weapons, Cards and Opponents
 * return has to be fetched anew after Start.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "combat/weapons/DataWeapon.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "engine/animation/Animator.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/widgets/Toggle.h"
#include "online/connector/ConnectorFake.h"
#include "projects/crowd/crowds/ColliderInfo.h"
#include "projects/minor/halvetic/data/ProfileHalvetic.h"
#include "projects/minor/halvetic/duel/AIHalvetic.h"
#include "projects/minor/halvetic/duel/Curtain.h"
#include "projects/minor/halvetic/duel/MasterHalvetic.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/RunUntil.h"
#include "tests/support/TestClient.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "units/bots/AIBehaviour.h"
#include "units/controllers/UnitControllerBase.h"

namespace Morvik {

namespace {

// One that knows no bots.
class RefusingConnector : public ConnectorFake {
 public:
  // The return type is qualified because the method hides the type of the same name inside the
  // class. SpawnWithTeam is left to the base, so a request for bots ends in the base's error.
  Morvik::StaticType StaticType() override { return StaticType::Connector; }
};
ENGINE_TYPE(RefusingConnector)

class HalveticTest : public testing::Test {
 protected:
  HalveticTest() { Start(); }

  void Start() {
    client.reset();
    // The extra file is an animator controller with a single number, State, for the curtain test.
    client.emplace(TestSetup{.project = "halvetic",
                             .files = {{"Moves.json", R"({"class": "AnimatorController",
                                 "parameters": [{"name": "State", "kind": "Int"}], "states": [{"name": "Closed"}]})"}},
                             .dataFolder = folder.Path()});
    RunUntil(*client, "the choice of weapons opens",
             [] { return BehaviourBase::UI()->CurrentPage() == Page::Login; });
    client->Run(0.2);
  }
  DataWeapons* Weapons() { return ExtensionsBase::GetDatas<DataWeapons>(ReferenceType::Weapons); }
  std::vector<engine::Transform*> Cards() {
    return client->driver.Find("Weapons(Clone)/Weapons")->transform->Children();
  }
  std::vector<UnitControllerBase*> Opponents() { return client->scenes.All<UnitControllerBase>(); }

  engine::TemporaryFolder folder;
  std::optional<TestClient> client;
};

TEST_F(HalveticTest, TheChosenWeaponLiesOnTheTableAndStaysChosen) {
  ASSERT_EQ(Cards().size(), 3u);
  EXPECT_EQ(Weapons()->Current()->ReferenceId(), "weapons.forester");
  // Looked up at each call, since a new choice replaces the model on the table.
  const auto onTable = [&] { return client->driver.Find("Rest/Rifle")->transform->Children(); };
  EXPECT_EQ(onTable().front()->object->name, "Forester(Clone)");

  // The card gets a name of its own, by which Click can find it.
  Cards()[2]->object->name = "Third";
  client->driver.Click("Third");
  client->Run(0.1);
  EXPECT_EQ(Weapons()->Current()->ReferenceId(), "weapons.thunder");
  // Exactly one child shows that the old rifle was removed and not merely joined by the new one.
  ASSERT_EQ(onTable().size(), 1u);
  EXPECT_EQ(onTable().front()->object->name, "Thunder(Clone)");
  EXPECT_FALSE(Cards()[0]->object->Get<engine::Toggle>()->Value());
  client->Picture("halvetic");

  Start();
  EXPECT_EQ(Weapons()->Current()->ReferenceId(), "weapons.thunder");
  EXPECT_TRUE(Cards()[2]->object->Get<engine::Toggle>()->Value());
}

// The way to the duel and back, twice.
TEST_F(HalveticTest, FiveOpponentsWaitBehindTheCurtain) {
  engine::Transform* curtain = client->driver.Find("Curtain")->transform;
  // The second round shows that the first left nothing behind: opponents that stayed would make
  // ten instead of five.
  for (int32_t round = 0; round < 2; round++) {
    client->driver.Click("Start");
    client->Run(0.5);
    // The curtain is still up while the opponents already stand behind it, so nobody sees them
    // appear.
    EXPECT_FLOAT_EQ(curtain->Position().y, 0);
    ASSERT_EQ(Opponents().size(), 5u);
    for (UnitControllerBase* unit : Opponents()) {
      auto* brain = As<BOTS::AIHalvetic>(unit->AI());
      ASSERT_TRUE(brain);
      EXPECT_TRUE(brain->Main());
      EXPECT_TRUE(brain->GetBehaviour(AIBehaviourName::Calmness));
      EXPECT_TRUE(unit->object->Get<ColliderInfo>());
      EXPECT_EQ(client->driver.Find("Hips/Chest/Rifle")->transform->Children().size(), 1u);
    }
    client->Run(3);
    // After 3.5 s in all it has come down by 10 and the duel is in view.
    EXPECT_NEAR(curtain->Position().y, -10, 0.2);
    EXPECT_THAT(client->driver.Text("Duel(Clone)/Nothing"), testing::HasSubstr("The sketch ends here"));
    if (round == 0) client->Picture("halvetic-duel");

    client->driver.Press(engine::Key::Escape);
    client->Run(0.5);
    EXPECT_FLOAT_EQ(curtain->Position().y, 0);
    EXPECT_TRUE(Opponents().empty());
    EXPECT_EQ(Cards().size(), 3u);
  }
}

TEST_F(HalveticTest, AConnectorWithoutBotsIsReportedOnce) {
  auto* connector = client->Make("{}")->Add<RefusingConnector>();
  // The connector is made by the test, so the bots' service has to be subscribed to it by hand to
  // hear of the room.
  ExtensionsBase::AddSubscriber(
      StaticType::Connector, As<ISubscriber>(client->driver.Find("Services/Bots")->Get<StaticBehaviour>()));
  engine::ExpectedError error("ConnectorFake::SpawnWithTeam");
  connector->Event(Message::CreateRoom, {});
  // A second room asks for bots again, but the error is expected once, so it may not be reported
  // anew.
  connector->Event(Message::CreateRoom, {});
  EXPECT_TRUE(Opponents().empty());
}

TEST_F(HalveticTest, TheCurtainFollowsPhaseAndTimer) {
  auto* curtain = client->driver.Get<Duel::Curtain>("Curtain");
  const auto height = [&] { return curtain->transform->Position().y; };
  // The curtain falls in phase 1 and when the timer is below 3 with a second value of 3. Exactly
  // 3.0, a second value of 1 and phase 2 leave it up.
  const struct {
    Message message;
    Params parameters;
    bool falls;
  } cases[] = {
      {Message::GamePhase, {1}, true},    {Message::GamePhase, {2}, false},
      {Message::Timer, {2.9f, 3}, true},  {Message::Timer, {3.0f, 3}, false},
      {Message::Timer, {2.9f, 1}, false},
  };
  for (const auto& one : cases) {
    curtain->Reaction(one.message, one.parameters);
    client->Run(0.9);
    // After 0.9 s even a curtain that is going to fall has not moved yet.
    EXPECT_FLOAT_EQ(height(), 0);
    // The timer goes on while it falls.
    curtain->Reaction(one.message, one.parameters);
    client->Run(1.1);
    // Two seconds after the first message it is halfway down. If the repeated message began the
    // wait anew, it would still hang near the top.
    EXPECT_NEAR(height(), one.falls ? -5 : 0, 0.3);
    // Put back in the middle of its fall, it stays there.
    curtain->Reaction(Message::GamePhase, {3});
    client->Run(0.5);
    // Phase 3 also ends the fall. Otherwise it would go on sinking in this half second and the
    // next case would not begin at the top.
    EXPECT_FLOAT_EQ(height(), 0);
  }

  curtain->animator = client->Make(R"({"Animator": {"controller": "Moves"}})")->Get<engine::Animator>();
  curtain->Reaction(Message::GamePhase, {1});
  // Once it has an animator, the curtain also tells it the state: 1 for falling, 0 for put back.
  EXPECT_EQ(curtain->animator->GetInt("State"), 1);
  curtain->Reaction(Message::GamePhase, {3});
  EXPECT_EQ(curtain->animator->GetInt("State"), 0);
}

TEST_F(HalveticTest, ACopyFromTheBackendIsAnnounced) {
  auto* profile = As<ProfileHalvetic>(BehaviourBase::Profile());
  // The copy is taken while the forester is chosen, and the choice is changed afterwards, so
  // loading has something to bring back.
  Dictionary* copy = profile->Serialize();
  Weapons()->SetCurrent(As<DataWeapon>(Weapons()->Items()[1].Get()));
  // Attached after the change of weapon, whose own messages would otherwise be counted too.
  MessageRecorder messages(profile);
  profile->Deserealize(copy);
  EXPECT_EQ(messages.Texts(), std::vector<std::string>{"ProfileLoaded"});
  EXPECT_EQ(Weapons()->Current()->ReferenceId(), "weapons.forester");
}

}  // namespace

}  // namespace Morvik
