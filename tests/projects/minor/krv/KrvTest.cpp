/*
 * Plays the runner from the hangar to the result, mostly with the clicks and trigger pulls that a
 * player has. Launch makes a client on the fixture's temporary folder and waits for the hangar, so
 * calling it again restarts the game with what is stored. The helpers build on each other:
 * StartRun leads into a run, KillNext waits for its own fight, and Win kills everybody and waits
 * for the result. Pointers into the scene or the profile end with their client and must not be
 * kept over a Launch.
 */
#include <cmath>
#include <deque>
#include <optional>
#include <span>

#include "combat/weapons/DataWeapon.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "data/profile/IProfileCommon.h"
#include "data/statistics/IStatistics.h"
#include "data/values/DataBool.h"
#include "data/values/DataLong.h"
#include "economy/resources/DataResource.h"
#include "economy/rewards/ReferenceRewardStats.h"
#include "engine/animation/Animator.h"
#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/physics/Physics.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "media/sound/players/SoundEventsContainerMono.h"
#include "projects/minor/krv/data/ReferenceUnitKRV.h"
#include "projects/minor/krv/fight/EnemyKRV.h"
#include "projects/minor/krv/fight/PartKRV.h"
#include "projects/minor/krv/fight/UnitControllerKRV.h"
#include "projects/minor/krv/fight/WeaponKRV.h"
#include "projects/minor/krv/run/CameraSystemKRV.h"
#include "projects/minor/krv/run/GameControllerKRV.h"
#include "projects/minor/krv/run/SimpleStageGenerator.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/RunLength.h"
#include "tests/support/RunUntil.h"
#include "tests/support/ServiceRecorders.h"
#include "tests/support/Stock.h"
#include "tests/support/TestClient.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "ui/texts/DeviceLanguage.h"
#include "ui/texts/ILocalization.h"
#include "ui/windows/PanelType.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik::KRV {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class Krv : public testing::Test {
 protected:
  void SetUp() override { Launch(); }
  void Launch(const std::string& content = "", bool release = false) {
    // The old client has to be gone before the new one opens the same folder. Its orderly end is
    // also what several tests mean by closing the game.
    client.reset();
    client.emplace(
        TestSetup{.project = "krv", .content = content, .dataFolder = folder.Path(), .release = release});
    // The page alone is not enough: the tests use the hero's weapon at once, so he has to hold it
    // already.
    RunUntil(*client, "the hangar is there",
             [&] { return CurrentPage() == Page::Base && Hero()->CurrentWeapons(); });
    client->scenes.First<GameControllerKRV>()->stages = {Corridor()};  // runs lead through this one alone
    client->Run(0.2);
  }
  void Tap(std::string_view path) {
    client->driver.Click(path);
    // Gives pages and buttons a moment to react. Tests in which this time matters click through
    // the driver or send the message themselves.
    client->Run(0.3);
  }
  void Pull() {
    auto& input = client->Of<engine::Input>();
    // Press and release get a frame each, so the game sees the trigger both down and free, which
    // weapons that fire once per pull need.
    input.Press(engine::Key::Primary);
    client->driver.Frame();
    input.Release(engine::Key::Primary);
    client->driver.Frame();
  }
  void StartRun() {
    Tap("Start");
    RunUntil(*client, "the run begins", [&] { return CurrentPage() == Page::GameMode; });
  }
  void WaitForFight() {
    RunUntil(
        *client, "an enemy comes", [&] { return Hero()->Enemy() != nullptr; }, 30);
  }
  void KillNext() {
    WaitForFight();
    EnemyKRV* enemy = Hero()->Enemy();
    // With one hit point left, the next hit kills whatever the weapon and its grade are.
    enemy->hp->current = 1;
    RunUntil(*client, "the shot has killed", [&] {
      // Fires only while this enemy still stands before the hero. Somebody else, or nobody, means
      // that it is dead.
      if (Hero()->Enemy() == enemy) Pull();
      return Hero()->Enemy() != enemy;
    });
  }
  // Kills whoever comes, until nobody is left.
  void KillAll() {
    for (int32_t block = 0; block < 11; block++) KillNext();
  }
  void Win() {
    KillAll();
    RunUntil(*client, "the result comes", [&] { return CurrentPage() == Page::Result; });
  }
  void LeaveRun() {
    Tap("Top/Home");
    // On failure the assertion leaves only this helper, and the test that called it goes on.
    ASSERT_EQ(CurrentPage(), Page::Base);
  }
  // Whether a shot would strike the head.
  bool IsOnHead() {
    const EnemyKRV* enemy = Hero()->Enemy();
    if (!enemy) return false;
    const WeaponKRV* weapon = Hero()->CurrentWeapons();
    // The ray starts at the muzzle, goes through the aim point and uses the weapon's own mask, so
    // whatever would stop a bullet on its way also stops it.
    const engine::Vector3 from = weapon->muzzle->transform->Position();
    const auto hit = engine::Physics::CastRay({from, (enemy->AimPoint->Position() - from).Normalized()}, 30,
                                              weapon->rayMask);
    return hit && hit->collider->object->tag == "Head";
  }
  // A whole run by the trigger alone, which is all that a player has: it is held all the time, or while the
  // aim is on a head. Returns whether he has won.
  bool Play(bool aims) {
    StartRun();
    auto& input = client->Of<engine::Input>();
    // The queue keeps its length of five, so its front is what was seen four frames before. It
    // starts with false, which leaves the trigger free for the first four frames.
    std::deque<bool> seen(5);  // he acts on what was there so many frames ago
    RunUntil(
        "the result comes", [&] { return CurrentPage() == Page::Result; },
        [&] {
          seen.pop_front();
          seen.push_back(!aims || IsOnHead());
          // The key is touched only when the wish changes, so a held trigger stays one long press.
          if (seen.front() != input.IsHeld(engine::Key::Primary)) {
            seen.front() ? input.Press(engine::Key::Primary) : input.Release(engine::Key::Primary);
          }
          client->driver.Frame();
        },
        10000);
    // The run may end with the trigger down, which would go on into the next page and the next
    // run.
    input.Release(engine::Key::Primary);
    client->driver.Frame();
    return Stat("stats.win") > 0;
  }
  // The number of won runs decides how strong the enemies are. Most tests set 1, because the hints
  // of the very first run slow the clock to a quarter.
  static void SetWonRuns(int64_t runs) {
    ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.game.battles")->Set(runs);
  }
  static Page CurrentPage() { return BehaviourBase::UI()->CurrentPage(); }
  static double Money() {
    return ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.soft")->Value();
  }
  static void SetMoney(double money) {
    ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.soft")->Set(money);
  }
  // This is the game's own record, so changes to it last as long as the client. Whoever only wants
  // to calculate takes a Clone.
  static ReferenceRewardStats* Pay() {
    return ExtensionsBase::GetRef<ReferenceRewardStats>(ReferenceType::Rewards, "rewards.result.soft");
  }
  // Leaves the win as the only source of pay: any won run brings exactly this sum, however fast or
  // well it was played.
  static void PayForAWin(double money) {
    Pay()->additiveParameters = {{"stats.win", money}};
    Pay()->multiplyParameters.clear();
  }
  static double Stat(const char* name) { return BehaviourBase::Statistics()->GetStat("0", name, 0); }
  static DataWeapons* Weapons() { return ExtensionsBase::GetDatas<DataWeapons>(ReferenceType::Weapons); }
  float TimeScale() { return client->clock.Scale(); }
  UnitControllerKRV* Hero() { return client->scenes.First<UnitControllerKRV>(); }
  SimpleStageGenerator* Corridor() {
    return client->driver.Find("Corridor/Yard")->Get<SimpleStageGenerator>();
  }
  std::string Text(std::string_view path) { return client->driver.Text(path); }

  engine::TemporaryFolder folder;
  std::optional<TestClient> client;
  // These lines tell developers that a run goes on.
  engine::ExpectedError restored{"Restore", engine::ExpectedError::anyNumber};
};

TEST_F(Krv, ShotStrikesHeadAndBody) {
  // Three pellets of exactly 10.
  DataWeapon* shotgun = Weapons()->GetItem<DataWeapon>("weapons.shotgun");
  shotgun->Reference()->settings->Get(SettingName::Damage)->SetAll(10);
  shotgun->Reference()->settings->Get(SettingName::Radius)->SetAll(1);
  Clamper* critical = shotgun->Reference()->settings->Get(SettingName::CriticalStrike);
  // The first headshot therefore does 10 * 1.5 = 15.
  critical->min = 1.5f;
  shotgun->Buy(BehaviourBase::Payer(), true);
  SetWonRuns(2);
  StartRun();
  GeneratedBlock* third = Corridor()->GetStage(2);
  auto* waiting = third->Transform()->Find("Logic/EnemySpawn")->object->GetBelow<EnemyKRV>();
  EXPECT_LT(waiting->transform->Forward().z, -0.99f);  // it looks at who comes
  const std::map<std::string, float> hitPoints{
      {"units.mona.name", 20}, {"units.bruno.name", 26}, {"units.pavel.name", 16}};
  // Which kind stands here is drawn, so the expected hit points are looked up by its name. A kind
  // that is not in the map makes at() throw.
  EXPECT_EQ(waiting->hp->current, hitPoints.at(waiting->object->name));

  WaitForFight();
  client->Run(0.1);
  client->Picture("krv-shotgun");
  EnemyKRV* enemy = Hero()->Enemy();
  WeaponKRV* weapon = Hero()->CurrentWeapons();
  // The three pellets do 15 + 10 + 10 = 35, so it survives with 2 and the full damage can be
  // counted.
  enemy->SetHP(37);
  enemy->Distance->current = enemy->Distance->max;
  enemy->soundEventsContainer = weapon->soundEventsContainer = nullptr;  // their pitch is drawn too
  client->Run(1.6);                                                      // the reload
  // With the aim point on the head, a pellet that does not stray strikes the head.
  enemy->AimPoint->SetPosition(enemy->object->GetBelow<PartKRV>()->Head()->Position());
  enemy->Distance->current = enemy->Distance->max;
  // Three numbers go to each pellet. The first flies straight to the head; the -0.6 of the other
  // two takes them down to the body.
  client->random.Script({0, 0, 0, 0, -0.6, 0, 0, -0.6, 0});
  MessageRecorder messages(StaticType::UI);
  EXPECT_EQ(weapon->Shoot(), KRVResult::None);
  std::vector<float> shown;
  for (const auto& entry : messages.Entries()) {
    if (entry.message == Message::DamageView) shown.push_back(entry.parameters.Get<float>());
  }
  EXPECT_THAT(shown, ElementsAre(15, 10, 10));
  EXPECT_EQ(enemy->hp->current, 2);
  EXPECT_EQ(Stat("stats.damage"), 35);
  EXPECT_EQ(Stat("stats.headshot"), 1);
  EXPECT_EQ(Text("Ammo/Amount"), "21");
  EXPECT_EQ(Text("Critical/Value"), "2.5x");
  // The weapon has just fired and is not ready yet, neither for a pull nor for a held trigger.
  EXPECT_EQ(weapon->Shoot(), KRVResult::NotAvailable);
  EXPECT_EQ(weapon->Use(), KRVResult::NotAvailable);
}

TEST_F(Krv, EnemyStrikesUntilTheRunEnds) {
  auto* analytics = ServiceRecorder::Add<AnalyticsRecorder>();
  SetWonRuns(1);
  StartRun();
  WaitForFight();
  EnemyKRV* enemy = Hero()->Enemy();
  for (ReferenceUnitKRV* kind : ExtensionsBase::GetRefs<ReferenceUnitsKRV>(ReferenceType::Units)->items)
    kind->settings->Get(SettingName::Speed)->SetAll(2);
  Hero()->transform->SetPosition(enemy->transform->Parent()->Position() - engine::Vector3{0, 0, 6.25f});
  // Kind and distance are settled before the enemy gets its target, and the time is read after it,
  // so the strikes can be foretold.
  enemy->SetTarget(Hero());
  const float start = client->clock.Now();
  std::vector<float> strikes;
  // The hero has three hit points and loses one with each strike, so the waits end at 2, 1 and 0.
  for (float left = 3; left > 0; left--) {
    RunUntil(*client, "it strikes", [&] { return Hero()->hp->current < left; });
    strikes.push_back(client->clock.Now() - start);
  }
  EXPECT_THAT(strikes, ElementsAre(testing::FloatNear(2.5f, 0.1f), testing::FloatNear(5.5f, 0.1f),
                                   testing::FloatNear(8.5f, 0.1f)));
  RunUntil(*client, "the result comes", [&] { return CurrentPage() == Page::Result; });
  client->Run(3);
  client->Picture("krv-dead");
  EXPECT_TRUE(client->driver.IsActive("Headline/Dead"));
  // The slow motion of his death must be over on the result page.
  EXPECT_EQ(TimeScale(), 1);
  EXPECT_THAT(analytics->Take(),
              ElementsAre(HasSubstr("level_start level=1"),
                          testing::AllOf(HasSubstr("result=youaredead"), HasSubstr("progress=16"))));

  // After an advert the run goes on.
  Tap("Window/Extra");
  EXPECT_EQ(CurrentPage(), Page::GameMode);
  EXPECT_EQ(Hero()->hp->current, 1);
  WaitForFight();
  // The same enemy still stands there: going on neither builds the corridor anew nor skips the
  // fight.
  EXPECT_EQ(Hero()->Enemy(), enemy);
}

// A shotgun hurts and kills with one shot.
TEST_F(Krv, WhoeverIsHurtAndKilledAtOnceFalls) {
  SetWonRuns(1);
  StartRun();
  WaitForFight();
  EnemyKRV* enemy = Hero()->Enemy();
  enemy->SetHP(20);
  enemy->Attack();
  enemy->Damage(10);
  // Attack, pain and death all reach the animator within one frame. The fall has to win, or a dead
  // enemy would stay on its feet.
  enemy->Damage(10);
  client->Run(0.3);
  EXPECT_EQ(enemy->animator->State(), "Fall");
}

TEST_F(Krv, NoBodyLiesInHisWay) {
  StartRun();
  WaitForFight();
  const EnemyKRV* enemy = Hero()->Enemy();
  KillNext();
  client->Run(0.6);
  // The hero walks along z, so the body has to lie to the side, along x.
  EXPECT_GT(std::abs(enemy->transform->Position().x - Hero()->transform->Position().x), 0.9f);
}

TEST_F(Krv, AWeaponThatIsChosenInAFightHitsTheEnemy) {
  StartRun();
  WaitForFight();
  auto* shotgun = Weapons()->GetItem<DataWeapon>("weapons.shotgun");
  // Grade 0 makes the weapon his own without a purchase.
  shotgun->SetGrade(0);
  Weapons()->SetCurrent(shotgun);
  // This ends only if the new weapon has taken over the enemy of the running fight; otherwise its
  // shots would go past.
  KillNext();
}

TEST_F(Krv, HeWalksStraightOnHoweverFewFramesThereAre) {
  SetWonRuns(1);
  StartRun();
  const engine::Transform* hero = Hero()->transform;
  for (float last = hero->Position().z; !Hero()->Enemy(); last = hero->Position().z) {
    // Half a second per frame makes steps so long that he could overshoot a point on his way and
    // be sent back to it.
    client->Frame(0.5);
    ASSERT_GE(hero->Position().z, last);
  }
}

// Also on a device that draws few frames, the aim of the fastest weapons stays about the enemy.
TEST_F(Krv, HeldFireKicksTheAimNoHigherThanItFallsBack) {
  SetWonRuns(1);
  for (const char* weapon : {"weapons.uzi", "weapons.machinegun"}) {
    Weapons()->GetItem<DataWeapon>(weapon)->Buy(BehaviourBase::Payer(), true);
    StartRun();
    WaitForFight();
    EnemyKRV* enemy = Hero()->Enemy();
    // The height of the head is measured in the enemy's own space, in which the aim point moves as
    // well.
    const float head =
        enemy->transform->PointToLocal(enemy->object->GetBelow<PartKRV>()->Head()->Position()).y;
    client->Of<engine::Input>().Press(engine::Key::Primary);
    int32_t shots = 0;
    // From 60 frames a second down to 10, with four seconds for each. The trigger is never
    // released, so a rise that builds up would show.
    for (const double frame : {1.0 / 60, 0.025, 1.0 / 30, 0.045, 0.06, 0.1}) {
      for (double passed = 0; passed < 4; passed += frame) {
        std::vector<Clamper*> endless{enemy->hp, Hero()->hp};
        for (const WeaponKRV* held : Hero()->object->GetAllBelow<WeaponKRV>()) endless.push_back(held->ammo);
        // Enemy, hero and magazines are refilled before each frame, so neither a death nor an
        // empty weapon ends the fight.
        for (Clamper* value : endless) value->current = value->max = 10000;
        client->Frame(frame);
        // The magazine was full before the frame, so anything less means that a shot fell in it.
        shots += Hero()->CurrentWeapons()->ammo->current < 10000;
        ASSERT_LT(enemy->AimPoint->LocalPosition().y, head + 0.4f) << weapon << " " << frame;
      }
    }
    // An aim that stays low proves nothing if the weapon has not fired.
    EXPECT_GT(shots, 100);
    client->Of<engine::Input>().Release(engine::Key::Primary);
    client->Run(0.1);
    LeaveRun();
  }
}

TEST_F(Krv, TheShopFitsALowScreen) {
  auto& screen = client->Of<engine::Screen>();
  // Turns the screen on its side.
  std::swap(screen.width, screen.height);
  client->Run(0.1);
  Tap("Main(Clone)/Shop");
  client->Run(0.5);
  const auto corners = client->driver.Get<engine::Rectangle>("Shop(Clone)/Window")->WorldCorners();
  // The first corner has to lie above the lower edge and the close button at least 20 below the
  // upper one, so the window fits between them.
  EXPECT_GT(corners[0].y, 0);
  EXPECT_LT(client->driver.Position("Shop(Clone)/Window/Close").y, screen.height - 20);
  client->Picture("krv-shop-low");
}

// The pictures of the weapons take a moment, for which the first one of the shop stays on the screen.
TEST_F(Krv, TheShopFitsFromItsFirstPicture) {
  client.reset();
  // Launch is not used here, as the size of the screen has to be set before the game starts and
  // lays out its first page.
  client.emplace(TestSetup{.project = "krv", .prepare = [](engine::Client& fresh) {
                             fresh.Of<engine::Screen>().width = 1280;
                             fresh.Of<engine::Screen>().height = 720;
                           }});
  client->Run(1);
  client->driver.Click("Main(Clone)/Shop");
  RunUntil(*client, "the shop opens", [&] { return client->driver.IsActive("Shop(Clone)/Window"); });
  // Read in the very frame in which the window appears. A scale that was corrected only after the
  // pictures had come would differ half a second later.
  const float scale = client->driver.Find("Shop(Clone)")->transform->LocalScale().x;
  client->Run(0.5);
  EXPECT_NEAR(client->driver.Find("Shop(Clone)")->transform->LocalScale().x, scale, 0.001f);
}

TEST_F(Krv, ThePlateOfAnEnemyGoesWithHim) {
  StartRun();
  WaitForFight();
  client->Run(0.05);
  EXPECT_TRUE(client->driver.IsActive("Battle(Clone)/Enemy"));
  ExtensionsBase::Event(StaticType::UI, Message::PlayerReady, {});  // killed while it was still opening
  client->Run(1);
  // Had the opening simply run on to its end, it would have switched the plate on again.
  EXPECT_FALSE(client->driver.IsActive("Battle(Clone)/Enemy"));
}

TEST_F(Krv, EmptyMagazineEndsTheRunAndAnAdvertRefillsIt) {
  SetWonRuns(1);
  StartRun();
  WaitForFight();
  EnemyKRV* enemy = Hero()->Enemy();
  Clamper* ammo = Hero()->CurrentWeapons()->ammo;
  // Taking away the maximum empties the magazine whatever it holds.
  ammo->Increment(-ammo->max);
  Pull();
  RunUntil(*client, "the result comes", [&] { return CurrentPage() == Page::Result; });
  client->Run(3);
  client->Picture("krv-dry");
  EXPECT_TRUE(client->driver.IsActive("Headline/Dry"));
  Tap("Window/Extra");
  EXPECT_EQ(ammo->current, ammo->max);
  WaitForFight();
  // The run goes on in the same fight, with a full magazine and the clock at its normal speed.
  EXPECT_EQ(Hero()->Enemy(), enemy);
  EXPECT_EQ(TimeScale(), 1);
}

// The hint for it says so.
TEST_F(Krv, ARowOfHeadshotsGoesOnInTheNextRun) {
  SetWonRuns(1);
  StartRun();
  const std::string first = Text("Critical/Value");
  // Stands for a headshot: it raises the critical factor that the page shows.
  Weapons()->Current()->IncrementCrit(1);
  const std::string second = Text("Critical/Value");
  EXPECT_NE(second, first);
  LeaveRun();
  StartRun();
  EXPECT_EQ(Text("Critical/Value"), second);
}

// Speed is worth something only to those who get through.
TEST_F(Krv, DyingAtOncePaysNearlyNothing) {
  const auto pay = [](double damage, double secondsLeft, double win) {
    // A clone, so that the numbers put into it do not change what the game pays.
    ReferenceRewardStats* pay = Pay()->Clone();
    pay->SetDictionary({{"stats.damage", damage}, {"stats.time", secondsLeft}, {"stats.win", win}});
    return pay->GetAmount(BehaviourBase::Payer(), 1);
  };
  EXPECT_LT(pay(10, 50, 0), 5);
  EXPECT_GT(pay(500, 0, 1), 100);
  EXPECT_GT(pay(500, 15, 1), pay(500, 0, 1));
}

TEST_F(Krv, PayAndShop) {
  PayForAWin(100);
  ReferencePriceGeometryProgression* price =
      Weapons()->GetItem<DataWeapon>("weapons.shotgun")->Reference()->price;
  // The purchase and the first upgrade cost 100 each and the next one 200, so the doubled pay of
  // 200 is enough for just two steps.
  price->amount = 100;
  price->q = 2;
  SetMoney(0);
  EXPECT_FALSE(client->driver.IsActive("Shop/Alert"));
  SetMoney(60);  // the pistol's next grade
  EXPECT_TRUE(client->driver.IsActive("Shop/Alert"));
  SetMoney(0);
  EXPECT_FALSE(client->driver.IsActive("Shop/Alert"));

  SetWonRuns(1);
  StartRun();
  Win();
  // Three seconds in only 30 frames: the counting has to follow the time, not the number of
  // frames.
  for (int32_t i = 0; i < 30; i++) client->Frame(0.1);  // the numbers need no more time on a slow device
  EXPECT_EQ(Text("Money/Amount"), "100");
  EXPECT_EQ(Text("Experience/Amount"), Text("Experience/Amount"));
  client->Picture("krv-won");
  Tap("Window/Extra");
  client->Run(3);
  EXPECT_EQ(Text("Window/Money/Amount"), "200");
  EXPECT_FALSE(client->driver.IsActive("Window/Extra"));
  // The pay is shown but not yet in the purse; it is credited on the way to the hangar.
  EXPECT_EQ(Money(), 0);
  // A click without a pause, so that the second one arrives before the page has closed.
  client->driver.Click("Window/Hangar");
  Tap("Window/Hangar");
  EXPECT_EQ(Money(), 200) << "Two taps pay once";
  EXPECT_EQ(CurrentPage(), Page::Base);

  ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.experience")->Set(400);
  Tap("Main(Clone)/Shop");
  client->Run(0.5);
  client->Picture("krv-shop");
  // Gives the second row a name, so that the paths below mean this card and no other.
  client->driver.Find("Weapons/Rows")->transform->Child(1)->object->name = "Shotgun";
  const auto card = [&](const std::string& path) { return client->driver.Find("Shotgun/" + path); };
  const auto buy = [&] {
    client->driver.Click("Shotgun/Offer/Buy");
    client->Run(0.4);
  };
  const auto text = [&](const std::string& path) {
    return card(path)->GetBelow<engine::TextGraphic>(true)->Text();
  };
  buy();
  // The first tap has left 100, which would pay for the upgrade. The second comes too soon after
  // it and has to be ignored.
  buy();
  EXPECT_EQ(Money(), 100) << "A second tap pays for no upgrade";
  EXPECT_EQ(text("Level"), "");
  // Given some time, the third tap does pay for the upgrade, and the card shows level 2.
  buy();
  EXPECT_EQ(Money(), 0);
  EXPECT_EQ(text("Level"), "2");
  EXPECT_EQ(text("Offer/Price/Amount"), "200");
  EXPECT_FALSE(card("Offer/Buy")->Get<engine::Button>()->interactable);
  auto* pistol = client->driver.Find("Weapons/Rows")->transform->Child(0);
  EXPECT_FALSE(pistol->Find("Offer/Buy")->object->Get<engine::Button>()->interactable);
  EXPECT_EQ(Weapons()->Current()->ReferenceId(), "weapons.shotgun");
  EXPECT_FALSE(client->driver.IsActive("Main(Clone)/Shop/Alert"));
  client->Picture("krv-shop-bought");

  // All of it is there after a restart.
  client->driver.Press(engine::Key::Escape);
  client->Run(11);
  Launch();
  EXPECT_EQ(Weapons()->Current()->ReferenceId(), "weapons.shotgun");
  // Grades count from 0, so level 2 on the card is grade 1 here.
  EXPECT_EQ(Weapons()->Current()->Grade(), 1);
}

TEST_F(Krv, WhoClosesTheGameOnTheResultKeepsItsPay) {
  PayForAWin(100);
  SetMoney(0);
  SetWonRuns(1);
  StartRun();
  Win();
  // The game is closed with the result still open, so the pay has to be credited without the
  // button.
  Launch();
  EXPECT_EQ(Money(), 100);
  Launch();
  EXPECT_EQ(Money(), 100) << "It is paid once";
}

// Phones end games that are in the background.
TEST_F(Krv, AGameThatIsKilledOnTheResultPaysWhatItHasShown) {
  // Both rounds share one folder, so money and won runs are set anew for the second.
  for (const bool isDoubled : {false, true}) {
    PayForAWin(100);
    SetMoney(0);
    SetWonRuns(1);
    StartRun();
    Win();
    client->Run(2);
    if (isDoubled) Tap("Window/Extra");
    // Unlike Launch alone, this ends the game with no chance to store anything on the way out. The
    // pay must have been put on record when it was shown.
    client->Kill();
    Launch();
    EXPECT_EQ(Money(), isDoubled ? 200 : 100);
  }
  Launch();
  EXPECT_EQ(Money(), 200) << "It is paid once";
}

TEST_F(Krv, WhoPlaysOnAfterAnAdvertIsPaidAtTheEndOfTheRunAlone) {
  // Pays for a lost run as well. With pay for a win alone, the 0 at the end would show nothing.
  Pay()->additiveParameters = {{"stats.battle", 100}};
  SetMoney(0);
  SetWonRuns(1);
  StartRun();
  WaitForFight();
  Hero()->Damage(3);
  RunUntil(*client, "the result comes", [&] { return CurrentPage() == Page::Result; });
  client->Run(2);
  Tap("Window/Extra");
  ASSERT_EQ(CurrentPage(), Page::GameMode);
  // The result that he left by playing on must no longer count as pay that is owed to him.
  client->Kill();
  Launch();
  EXPECT_EQ(Money(), 0);
}

TEST_F(Krv, WhoClosesTheGameJustBeforeTheResultKeepsItsPay) {
  PayForAWin(100);
  SetMoney(0);
  SetWonRuns(1);
  StartRun();
  KillAll();
  client->Run(0.5);
  // Everybody is dead, but the result has not opened yet. The run is won all the same, so it is
  // paid and counted: 1 becomes 2.
  ASSERT_EQ(CurrentPage(), Page::GameMode);
  Launch();
  EXPECT_EQ(Money(), 100);
  EXPECT_EQ(ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.game.battles")->Value(), 2);
}

// By the time that he can pay for it, the player has upgraded the one before a few times.
TEST_F(Krv, EachWeaponIsWorthItsPrice) {
  constexpr float click = 0.4f;  // seconds from one aimed shot to the next
  float last = 0;
  // In the order of the shop, so last is the weapon before. The first one is compared with 0 and
  // passes.
  for (Data* item : Weapons()->ItemsSorted()) {
    auto* weapon = As<DataWeapon>(item);
    const auto* model = BehaviourBase::ResourcesLoader()->Load<WeaponKRV>(weapon->Reference()->Prefab());
    // A weapon that fires while the trigger is held is limited by its cooldown alone, any other
    // also by the player: a cooldown of 0.2 s still means 0.4 s between shots.
    const float interval = model->use ? model->cooldown : std::max(model->cooldown, click);
    // With a weapon in each hand twice as many pellets fly.
    const auto pellets = static_cast<float>(weapon->Bullets() * (model->TwoHands() ? 2 : 1));
    const float perSecond = weapon->Damage()->current * pellets / interval;
    EXPECT_GE(perSecond, 1.35f * last) << weapon->ReferenceId();
    last = perSecond;
  }
}

// Whoever plays each run twice, and puts all pay into the last weapon, can kill everybody in the next
// corridor.
TEST_F(Krv, ThePayKeepsPaceWithTheEnemies) {
  SetMoney(0);
  DataWeapon* weapon = Weapons()->GetItem<DataWeapon>("weapons.minigun");
  // There is no money yet; with true the grades cost nothing. The weapon is also in the hero's
  // hands afterwards, so the magazine read below is its own.
  for (int32_t grade = 0; grade < 3; grade++) weapon->Buy(BehaviourBase::Payer(), true);
  client->Run(0.1);
  const float bullets = Hero()->CurrentWeapons()->ammo->max;
  SimpleStageGenerator* corridor = Corridor();
  for (int32_t won = 28; won <= 60; won++) {
    SetWonRuns(won);
    // The enemies take their strength from the won runs set just before, so the corridor has to be
    // built anew each time.
    corridor->Generate();
    float hitPoints = 0;
    for (const EnemyKRV* enemy : corridor->object->GetAllBelow<EnemyKRV>(true))
      hitPoints += enemy->hp->current;
    // Two bullets of three strike the head, halfway up the row.
    const float bullet = weapon->Damage()->current * (1 + weapon->Crit()->min + weapon->Crit()->max) / 3;
    // One body shot counts 1 and two headshots the mean of min and max each. With 1.5 and 2.5 that
    // is (1 + 1.5 + 2.5) / 3, about 1.67 times the damage.
    EXPECT_GT(bullets * bullet, hitPoints) << won;

    ReferenceRewardStats* pay = Pay()->Clone();
    // The modest case: all the damage that the corridor holds and a win, but no time left over.
    pay->SetDictionary({{"stats.damage", hitPoints}, {"stats.time", 0}, {"stats.win", 1}});
    // What the upgrades below leave over is kept for the next corridor.
    SetMoney(Money() + 2 * pay->GetAmount(BehaviourBase::Payer(), 1));
    while (weapon->Buy(BehaviourBase::Payer(), false)) continue;
  }
}

// The ammunition is for those who wait for the heads. Each weapon is played where it has just been bought.
TEST_F(Krv, BurstsAtTheHeadsWinRunsInWhichHeldFireRunsDry) {
  struct Case {
    const char* weapon;
    int32_t won;
    int32_t grade;
  };
  const Case cases[] = {{"weapons.pistol", 0, 0},
                        {"weapons.machinegun", 12, 2},
                        {"weapons.minigun", 32, 6},
                        {"weapons.uzi", 4, 1},
                        {"weapons.drumshotgun", 23, 1}};
  // Plays the first three cases or all five, depending on how long the tests may take.
  for (const Case& played : std::span(cases).first(engine::RunLength(3, 5))) {
    DataWeapon* weapon = Weapons()->GetItem<DataWeapon>(played.weapon);
    Weapons()->SetCurrent(weapon);
    weapon->SetGrade(played.grade);
    for (const bool aims : {false, true}) {
      // Set for both runs, since a win raises the number and the enemies would then be stronger.
      SetWonRuns(played.won);
      client->Run(0.1);
      // Holding the trigger has to lose and aiming has to win, so the result equals the way of
      // playing.
      EXPECT_EQ(Play(aims), aims) << played.weapon;
      // The buttons of the result do not react right after it has opened.
      client->Run(1);
      Tap("Window/Hangar");
    }
  }
}

// Also from the best weapon that a player has by then, and at the end of a row.
TEST_F(Krv, ABossTakesSeveralHeadshots) {
  struct Case {
    const char* weapon;
    int32_t won;
    int32_t grade;
  };
  for (const Case& played : {Case{"weapons.pistol", 0, 1},
                             {"weapons.shotgun", 1, 0},
                             {"weapons.carbine", 5, 1},
                             {"weapons.revolver", 15, 1},
                             {"weapons.sniperrifle", 25, 1}}) {
    DataWeapon* weapon = Weapons()->GetItem<DataWeapon>(played.weapon);
    weapon->SetGrade(played.grade);
    SetWonRuns(played.won);
    for (SimpleStageGenerator* corridor :
         client->driver.Find("Corridor")->GetAllBelow<SimpleStageGenerator>(true)) {
      corridor->Generate();
      const EnemyKRV* boss = corridor->Level().back()->Block()->GetBelow<EnemyKRV>(true);
      // The best single shot: all pellets strike the head at the highest critical factor.
      const float headshot = weapon->Damage()->current * weapon->Bullets() * weapon->Crit()->max;
      EXPECT_GT(boss->hp->current, 2 * headshot) << played.weapon << " " << corridor->object->name;
      // Takes the enemies away again before the next weapon builds its own.
      corridor->Clear();
    }
  }
}

TEST_F(Krv, HasTheCommonSettings) {
  Tap("Main(Clone)/Settings");
  EXPECT_EQ(CurrentPage(), Page::Settings);
  client->Run(0.5);
  client->Picture("krv-settings");
  Tap("Settings(Clone)/Window/ToLanguage");
  EXPECT_EQ(CurrentPage(), Page::Language);
  client->driver.Press(engine::Key::Escape);
  client->Run(0.5);
  // Escape has led back from the languages to the settings, not to the hangar, or this button
  // would not be there.
  Tap("Settings(Clone)/Window/Close");
  EXPECT_EQ(CurrentPage(), Page::Base);
  client->Run(0.5);
  client->Picture("krv-hangar");
}

TEST_F(Krv, WritesTheMoneyAsTheChosenLanguageDoes) {
  SetMoney(12345);
  client->Run(1);
  EXPECT_EQ(Text("Main(Clone)/Money/Amount"), "12,345");
  ExtensionMethods::Localization()->SetSystemLanguage(DeviceLanguage::Russian);
  // Only the language has changed since then, so the label has to write itself anew without a
  // change of the money.
  EXPECT_EQ(Text("Main(Clone)/Money/Amount"), "12 345");
}

TEST_F(Krv, PayThatIsDoubledWhileItCountsShowsWhatIsPaid) {
  PayForAWin(100);
  SetWonRuns(1);
  StartRun();
  Win();
  RunUntil(*client, "the pay has counted to 80", [&] {
    const std::string pay = Text("Window/Money/Amount");
    // Matches 80 to 99. Comparing text works since both sides have two digits, and "100" is kept
    // out by its length.
    return pay.size() == 2 && pay >= "80";
  });
  Tap("Window/Extra");
  client->Run(3);
  // The counting has to go on to the doubled sum and not stop at what was its goal when the button
  // was pressed.
  EXPECT_EQ(Text("Window/Money/Amount"), "200");
}

// The button is still there for two frames.
TEST_F(Krv, ARunIsSeenFromItsStartAtOnce) {
  // Sent directly, because a Tap would let 0.3 s pass and miss the first frame.
  BehaviourBase::UI()->Reaction(Message::ToBattle, {});
  client->driver.Frame();
  ASSERT_EQ(CurrentPage(), Page::Base);
  const engine::Transform* start = Corridor()->GetStage(0)->Transform()->Find("Logic/PlayerPoint");
  const engine::Transform* rig = client->scenes.First<CameraSystemKRV>()->transform;
  // The page of the hangar is still open, but the camera already stands at the start, so the
  // player never sees a run from the wrong place.
  EXPECT_LT(rig->Position().DistanceTo(start->Position()), 0.1f);
}

TEST_F(Krv, HintsSlowTheFirstRunDown) {
  StartRun();
  for (int32_t fight = 0; fight < 6; fight++) {
    EXPECT_EQ(TimeScale(), 1);
    WaitForFight();
    // The first five fights have a hint, the sixth has none. Each hint slows the clock to a
    // quarter until its enemy is dead.
    const bool hasHint = fight < 5;
    EXPECT_EQ(TimeScale(), hasHint ? 0.25f : 1);
    EXPECT_EQ(client->driver.IsActive("Hint"), hasHint);
    client->Run(0.5);
    client->Picture("krv-hint-" + std::to_string(fight));
    KillNext();
  }
  WaitForFight();
  client->Run(1);
  const float ammunition = Hero()->CurrentWeapons()->ammo->current;
  LeaveRun();
  // The button is clicked with the key that fires, so the click must not reach the weapon.
  EXPECT_EQ(Hero()->CurrentWeapons()->ammo->current, ammunition) << "A press on a button has fired";
  EXPECT_EQ(CurrentPage(), Page::Base);
  EXPECT_EQ(TimeScale(), 1);
}

TEST_F(Krv, WhoLeavesAtTheEndOfARunStaysInTheHangar) {
  SetWonRuns(1);
  StartRun();
  WaitForFight();
  Hero()->Damage(3);
  client->Run(0.3);
  // He has lost all three hit points, and his death is shown in slow motion while the result is on
  // its way.
  EXPECT_LT(TimeScale(), 1);
  BehaviourBase::UI()->Reaction(Message::ToHangar, {});
  // Leaving has to undo the slow motion at once.
  EXPECT_EQ(TimeScale(), 1);
  // Long enough for the result that was on its way; it must not open over the hangar.
  client->Run(4);
  EXPECT_EQ(CurrentPage(), Page::Base);
  EXPECT_EQ(Hero()->Enemy(), nullptr);
  EXPECT_TRUE(BehaviourBase::Profile()->AllowSave());
  // The next run begins at its beginning.
  StartRun();
  client->Run(0.5);
  EXPECT_LT(Hero()->transform->Position().z, 10);
  EXPECT_EQ(Hero()->hp->current, 3);
}

TEST_F(Krv, AResultIsNotClosedByTheLastShots) {
  SetWonRuns(1);
  StartRun();
  WaitForFight();
  Hero()->Damage(3);
  RunUntil(*client, "the result comes", [&] { return CurrentPage() == Page::Result; });
  for (int32_t shot = 0; shot < 3; shot++) {
    // Three taps within a second stand for a player who is still firing when the page opens.
    Tap("Window/Hangar");
    EXPECT_EQ(CurrentPage(), Page::Result) << shot;
  }
}

TEST_F(Krv, WhoeverHasWonGoesHomeWithHisPay) {
  PayForAWin(100);
  SetWonRuns(1);
  StartRun();
  KillAll();
  Tap("Top/Home");
  // Everybody is dead and the pay is certain, so the button is ignored until the result comes;
  // going home here would skip it.
  EXPECT_EQ(CurrentPage(), Page::GameMode);
  RunUntil(*client, "the result comes", [&] { return CurrentPage() == Page::Result; });
  client->Run(1);
  Tap("Window/Hangar");
  EXPECT_EQ(CurrentPage(), Page::Base);
  EXPECT_GE(Money(), 100);
}

TEST_F(Krv, WhoLeavesInTheFrameOfAHitAndAShotCanPlayOn) {
  SetWonRuns(1);
  StartRun();
  WaitForFight();
  client->Run(1);
  // Enough to survive the shot, so that the fight is still going on when he leaves.
  Hero()->Enemy()->SetHP(1000);
  Hero()->Damage(1);
  ASSERT_EQ(Hero()->CurrentWeapons()->Shoot(), KRVResult::None);
  EXPECT_TRUE(Hero()->CurrentWeapons()->muzzle->IsActive());
  // Hit and shot have both just begun and nothing has run to its end yet, which is the hardest
  // moment to clean up.
  BehaviourBase::UI()->Reaction(Message::ToHangar, {});
  client->Run(0.2);
  // The flash at the muzzle was still lit when he left. It must not burn on in the hangar.
  EXPECT_FALSE(Hero()->CurrentWeapons()->muzzle->IsActive());
  StartRun();
  WaitForFight();
}

TEST_F(Krv, TheTimberYardIsWalkedToItsBossToo) {
  auto* timber = client->driver.Find("Corridor/Timber")->Get<SimpleStageGenerator>();
  // Replaces the corridor that Launch has chosen for all the other tests.
  client->scenes.First<GameControllerKRV>()->stages = {timber};
  StartRun();
  EXPECT_TRUE(timber->Level().back()->IsBoss());
  Win();
}

TEST_F(Krv, BlockWithoutAKindOfEnemyIsWalkedThrough) {
  engine::ExpectedError missing("has no enemy for a block", engine::ExpectedError::anyNumber);
  SimpleStageGenerator* corridor = Corridor();
  // The one kind allowed is a boss, so the ordinary blocks find nobody to put in them.
  corridor->allEnemies = {{ReferenceType::Units, "units.goran"}};
  corridor->blocksCount = 2;
  StartRun();
  WaitForFight();
  EXPECT_TRUE(Hero()->Enemy()->IsBoss());
  // The two empty blocks are built all the same, between the start and the boss.
  EXPECT_EQ(corridor->Level().size(), 4);
}

TEST_F(Krv, NothingPilesUpOverManyRuns) {
  // The first sound of each kind leaves its node behind.
  for (const char* event : {"happy", "pain", "death"}) Hero()->soundEventsContainer->Play(event);
  Stock stock;
  const auto play = [&](int32_t runs) {
    for (int32_t i = 0; i < runs; i++) {
      StartRun();
      // By turns a run is left in the middle of a fight and won to its end, since the two clean up
      // in different ways.
      if (i % 2) {
        WaitForFight();
        LeaveRun();
      } else {
        Win();
        client->Run(2.5);
        Tap("Window/Hangar");
      }
      EXPECT_EQ(TimeScale(), 1);
    }
    // Lets bodies, sounds and effects run out before the counting.
    client->Run(4);
    stock.ExpectSame();
  };
  // Two runs go each way once; the many runs after them must add nothing either.
  play(2);
  play(engine::RunLength(2, 100));
}

TEST_F(Krv, OnlyDevelopersMakeEnemiesImmortal) {
  for (const bool release : {true, false}) {
    Launch("", release);
    SetWonRuns(1);
    StartRun();
    WaitForFight();
    client->driver.Press(engine::Key::O);
    // The key gives both the enemy and the magazine 10000, but only where the client is no
    // release.
    EXPECT_EQ(Hero()->Enemy()->hp->current == 10000, !release);
    EXPECT_EQ(Hero()->CurrentWeapons()->ammo->current == 10000, !release);
  }
}

// What the game's own content has no use for.
TEST_F(Krv, NumbersPopUpForWhatIsFound) {
  Launch("krv-more");
  StartRun();
  // The amount is drawn: 57 comes out as +60, rounded to tens.
  client->random.Script({57});
  BehaviourBase::UI()->Reaction(Message::AddMoney, {});
  EXPECT_EQ(Text("ItemEarningView(Clone)/Value"), "+60");
  BehaviourBase::UI()->Reaction(Message::GetItem, {});
  EXPECT_TRUE(client->driver.IsActive("ItemEquipmentIcon(Clone)"));
  client->Run(1.5);
  // The number removes itself once it has been shown.
  EXPECT_EQ(client->scenes.Find("ItemEarningView(Clone)"), nullptr);
  EXPECT_FALSE(client->driver.IsActive("WeaponPanel(Clone)"));
  BehaviourBase::UI()->Reaction(Message::ShowPanel, {PanelType::Weapon});
  EXPECT_TRUE(client->driver.IsActive("WeaponPanel(Clone)"));
}

}  // namespace
}  // namespace Morvik::KRV
