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
    client.reset();
    client.emplace(
        TestSetup{.project = "krv", .content = content, .dataFolder = folder.Path(), .release = release});
    RunUntil(*client, "the hangar is there",
             [&] { return CurrentPage() == Page::Base && Hero()->CurrentWeapons(); });
    client->scenes.First<GameControllerKRV>()->stages = {Corridor()};  // runs lead through this one alone
    client->Run(0.2);
  }
  void Tap(std::string_view path) {
    client->driver.Click(path);
    client->Run(0.3);
  }
  void Pull() {
    auto& input = client->Of<engine::Input>();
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
    enemy->hp->current = 1;
    RunUntil(*client, "the shot has killed", [&] {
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
    Tap("Answers/First");
    RunUntil(*client, "the result comes", [&] { return CurrentPage() == Page::Result; });
    client->Run(1);
    Tap("Window/Hangar");
  }
  void WaitForAdvert(const std::string& kind) {
    ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.time." + kind)->Set(0);
    client->Run(1.1);
  }
  // Whether a shot would strike the head.
  bool IsOnHead() {
    const EnemyKRV* enemy = Hero()->Enemy();
    if (!enemy) return false;
    const WeaponKRV* weapon = Hero()->CurrentWeapons();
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
    std::deque<bool> seen(5);  // he acts on what was there so many frames ago
    RunUntil(
        "the result comes", [&] { return CurrentPage() == Page::Result; },
        [&] {
          seen.pop_front();
          seen.push_back(!aims || IsOnHead());
          if (seen.front() != input.IsHeld(engine::Key::Primary)) {
            seen.front() ? input.Press(engine::Key::Primary) : input.Release(engine::Key::Primary);
          }
          client->driver.Frame();
        },
        10000);
    input.Release(engine::Key::Primary);
    client->driver.Frame();
    return Stat("stats.win") > 0;
  }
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
  static ReferenceRewardStats* Pay() {
    return ExtensionsBase::GetRef<ReferenceRewardStats>(ReferenceType::Rewards, "rewards.result.soft");
  }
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
  critical->min = 1.5f;
  shotgun->Buy(BehaviourBase::Payer(), true);
  SetWonRuns(2);
  StartRun();
  GeneratedBlock* third = Corridor()->GetStage(2);
  auto* waiting = third->Transform()->Find("Logic/EnemySpawn")->object->GetBelow<EnemyKRV>();
  EXPECT_LT(waiting->transform->Forward().z, -0.99f);  // it looks at who comes
  const std::map<std::string, float> hitPoints{
      {"units.mona.name", 20}, {"units.bruno.name", 26}, {"units.pavel.name", 16}};
  EXPECT_EQ(waiting->hp->current, hitPoints.at(waiting->object->name));

  WaitForFight();
  client->Run(0.1);
  client->Picture("krv-shotgun");
  EnemyKRV* enemy = Hero()->Enemy();
  WeaponKRV* weapon = Hero()->CurrentWeapons();
  enemy->SetHP(37);
  enemy->Distance->current = enemy->Distance->max;
  enemy->soundEventsContainer = weapon->soundEventsContainer = nullptr;  // their pitch is drawn too
  client->Run(1.6);                                                      // the reload
  enemy->AimPoint->SetPosition(enemy->object->GetBelow<PartKRV>()->Head()->Position());
  enemy->Distance->current = enemy->Distance->max;
  client->random.Script({0, 0, 0, 0, -0.6, 0, 0, -0.6, 0});
  MessageRecorder messages(StaticType::UI);
  EXPECT_EQ(weapon->Shoot(), KRVResult::None);
  std::vector<float> shown;
  for (const auto& entry : messages.Entries()) {
    if (entry.message == Message::DamageView) shown.push_back(entry.parameters.Get<float>());
  }
  EXPECT_THAT(shown, ElementsAre(15, 10, 10));
  // Their numbers stand above each other.
  engine::Transform* numbers = client->driver.Find("Numbers")->transform;
  ASSERT_EQ(numbers->ChildCount(), 3);
  for (int32_t i = 1; i < 3; i++) {
    EXPECT_GT(numbers->Child(i)->LocalPosition().y - numbers->Child(i - 1)->LocalPosition().y, 80);
  }
  EXPECT_EQ(enemy->hp->current, 2);
  EXPECT_EQ(Stat("stats.damage"), 35);
  EXPECT_EQ(Stat("stats.headshot"), 1);
  EXPECT_EQ(Text("Ammo/Amount"), "21");
  EXPECT_EQ(Text("Critical/Value"), "2.5x");
  EXPECT_EQ(weapon->Shoot(), KRVResult::NotAvailable);
  EXPECT_EQ(weapon->Use(), KRVResult::NotAvailable);
}

TEST_F(Krv, TheHeadshotsOfOneShotShareAStarBehindTheirNumbers) {
  SetWonRuns(1);
  StartRun();
  WaitForFight();
  engine::Transform* aim = Hero()->Enemy()->AimPoint;
  for (const bool isHead : {false, true, true})
    BehaviourBase::UI()->Reaction(Message::DamageView, {10.0f, isHead, aim, engine::Vector2{0, 100}});
  engine::Transform* numbers = client->driver.Find("Numbers")->transform;
  ASSERT_EQ(numbers->ChildCount(), 3);
  const auto hasStar = [&](int32_t i) { return numbers->Child(i)->Find("Back")->object->IsActive(); };
  EXPECT_TRUE(hasStar(0));
  EXPECT_FALSE(hasStar(1));
  EXPECT_FALSE(hasStar(2));
}

// Eleven numbers a second would cover each other.
TEST_F(Krv, TheNumbersOfABurstAddUp) {
  Weapons()->GetItem<DataWeapon>("weapons.uzi")->Buy(BehaviourBase::Payer(), true);
  client->Run(0.1);
  SetWonRuns(1);
  StartRun();
  WaitForFight();
  engine::Transform* aim = Hero()->Enemy()->AimPoint;
  const auto strike = [&](float damage, bool isHead) {
    BehaviourBase::UI()->Reaction(Message::DamageView, {damage, isHead, aim, engine::Vector2{0, 100}});
  };
  const engine::Transform* numbers = client->driver.Find("Numbers")->transform;
  strike(10, false);
  strike(10, false);  // from the other hand
  for (int32_t shot = 0; shot < 20; shot++) {
    client->Run(0.1);
    strike(1, shot == 10);
    strike(2, false);
    ASSERT_EQ(numbers->ChildCount(), 1);
  }
  EXPECT_EQ(Text("ItemDamageContext(Clone)/Value"), "80");
  EXPECT_TRUE(client->driver.IsActive("ItemDamageContext(Clone)/Back")) << "One was a headshot";
  client->Run(0.5);
  strike(7, false);  // another burst
  client->driver.Frame();
  EXPECT_EQ(numbers->ChildCount(), 1);
  EXPECT_EQ(Text("ItemDamageContext(Clone)/Value"), "7");
}

TEST_F(Krv, TheNumberOverAnEnemyIsWhatItLoses) {
  Weapons()->Current()->Reference()->settings->Get(SettingName::Damage)->SetAll(6.8f);
  SetWonRuns(1);
  StartRun();
  WaitForFight();
  EnemyKRV* enemy = Hero()->Enemy();
  enemy->SetHP(100);
  RunUntil(*client, "a shot has hit", [&] {
    Pull();
    return enemy->hp->current < 100;
  });
  EXPECT_EQ(Text("ItemDamageContext(Clone)/Value"), std::to_string(std::lround(100 - enemy->hp->current)));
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
  enemy->SetTarget(Hero());
  const float start = client->clock.Now();
  std::vector<float> strikes;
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
  EXPECT_EQ(TimeScale(), 1);
  EXPECT_THAT(analytics->Take(),
              ElementsAre(HasSubstr("level_start level=1"),
                          testing::AllOf(HasSubstr("result=youaredead"), HasSubstr("progress=16"))));

  // After an advert the run goes on.
  Tap("Window/Extra");
  EXPECT_EQ(CurrentPage(), Page::GameMode);
  EXPECT_EQ(Hero()->hp->current, 1);
  WaitForFight();
  EXPECT_EQ(Hero()->Enemy(), enemy);

  // But not for ever: the next advert keeps its place, and says when it comes.
  Hero()->Damage(1);
  RunUntil(*client, "the result comes", [&] { return CurrentPage() == Page::Result; });
  client->Run(1);
  EXPECT_THAT(Text("Window/Extra/Caption"), HasSubstr("Revive\n<size=40>ready in "));
  EXPECT_TRUE(client->driver.IsActive("Window/Extra/Clock"));
  Tap("Window/Extra");
  EXPECT_EQ(CurrentPage(), Page::Result);
  WaitForAdvert("extra");
  EXPECT_EQ(Text("Window/Extra/Caption"), "Revive");
  Tap("Window/Extra");
  EXPECT_EQ(CurrentPage(), Page::GameMode);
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
  EXPECT_GT(std::abs(enemy->transform->Position().x - Hero()->transform->Position().x), 0.9f);
}

TEST_F(Krv, HeWalksStraightOnHoweverFewFramesThereAre) {
  SetWonRuns(1);
  StartRun();
  const engine::Transform* hero = Hero()->transform;
  for (float last = hero->Position().z; !Hero()->Enemy(); last = hero->Position().z) {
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
    const float head =
        enemy->transform->PointToLocal(enemy->object->GetBelow<PartKRV>()->Head()->Position()).y;
    client->Of<engine::Input>().Press(engine::Key::Primary);
    int32_t shots = 0;
    for (const double frame : {1.0 / 60, 0.025, 1.0 / 30, 0.045, 0.06, 0.1}) {
      for (double passed = 0; passed < 4; passed += frame) {
        std::vector<Clamper*> endless{enemy->hp, Hero()->hp};
        for (const WeaponKRV* held : Hero()->object->GetAllBelow<WeaponKRV>()) endless.push_back(held->ammo);
        for (Clamper* value : endless) value->current = value->max = 10000;
        client->Frame(frame);
        shots += Hero()->CurrentWeapons()->ammo->current < 10000;
        ASSERT_LT(enemy->AimPoint->LocalPosition().y, head + 0.4f) << weapon << " " << frame;
      }
    }
    EXPECT_GT(shots, 100);
    client->Of<engine::Input>().Release(engine::Key::Primary);
    client->Run(0.1);
    LeaveRun();
  }
}

TEST_F(Krv, TheShopFitsALowScreen) {
  auto& screen = client->Of<engine::Screen>();
  std::swap(screen.width, screen.height);
  client->Run(0.1);
  Tap("Main(Clone)/Shop");
  client->Run(0.5);
  const auto corners = client->driver.Get<engine::Rectangle>("Shop(Clone)/Window")->WorldCorners();
  EXPECT_GT(corners[0].y, 0);
  EXPECT_LT(client->driver.Position("Shop(Clone)/Window/Close").y, screen.height - 20);
  client->Picture("krv-shop-low");
}

// The pictures of the weapons take a moment, for which the first one of the shop stays on the screen.
TEST_F(Krv, TheShopFitsFromItsFirstPicture) {
  client.reset();
  client.emplace(TestSetup{.project = "krv", .prepare = [](engine::Client& fresh) {
                             fresh.Of<engine::Screen>().width = 1280;
                             fresh.Of<engine::Screen>().height = 720;
                           }});
  client->Run(1);
  client->driver.Click("Main(Clone)/Shop");
  RunUntil(*client, "the shop opens", [&] { return client->driver.IsActive("Shop(Clone)/Window"); });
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
  EXPECT_FALSE(client->driver.IsActive("Battle(Clone)/Enemy"));
}

TEST_F(Krv, EmptyMagazineEndsTheRunAndAnAdvertRefillsIt) {
  SetWonRuns(1);
  StartRun();
  WaitForFight();
  EnemyKRV* enemy = Hero()->Enemy();
  EXPECT_FALSE(client->driver.IsActive("Hint"));
  Clamper* ammo = Hero()->CurrentWeapons()->ammo;
  ammo->Increment(-ammo->max);
  EXPECT_THAT(Text("Hint/Text"), HasSubstr("Out of ammo!"));
  Pull();
  EXPECT_FALSE(client->driver.IsActive("Hint")) << "As if the click had done nothing";
  RunUntil(*client, "the result comes", [&] { return CurrentPage() == Page::Result; });
  client->Run(3);
  client->Picture("krv-dry");
  EXPECT_TRUE(client->driver.IsActive("Headline/Dry"));
  Tap("Window/Extra");
  EXPECT_EQ(ammo->current, ammo->max);
  WaitForFight();
  EXPECT_EQ(Hero()->Enemy(), enemy);
  EXPECT_EQ(TimeScale(), 1);
  EXPECT_FALSE(client->driver.IsActive("Hint"));
}

TEST_F(Krv, WhoeverFellsTheBossWithHisLastRoundIsNotToldToGetMore) {
  SetWonRuns(1);
  StartRun();
  for (int32_t block = 0; block < 10; block++) KillNext();
  WaitForFight();
  ASSERT_TRUE(Hero()->Enemy()->IsBoss());
  auto* ammo = Hero()->CurrentWeapons()->Ammo();
  ammo->Increment(1 - ammo->current);
  KillNext();
  ASSERT_EQ(ammo->current, 0);
  EXPECT_FALSE(client->driver.IsActive("Hint"));
}

TEST_F(Krv, WhoStandsUpHasEnoughToShootWith) {
  SetWonRuns(1);
  StartRun();
  Clamper* ammo = Hero()->CurrentWeapons()->ammo;
  const float full = ammo->max;
  for (const auto& [before, after] : {std::pair{20.0f, 20.0f}, {1, full}, {0, full}}) {
    WaitForFight();
    ammo->Increment(before - ammo->current);
    Hero()->Damage(3);
    RunUntil(*client, "the result comes", [&] { return CurrentPage() == Page::Result; });
    client->Run(1);
    WaitForAdvert("extra");
    Tap("Window/Extra");
    EXPECT_EQ(Hero()->hp->current, 1);
    EXPECT_EQ(ammo->current, after);
  }
}

TEST_F(Krv, WhoStandsUpHasTimeForSomeShots) {
  SetWonRuns(1);
  StartRun();
  WaitForFight();
  Hero()->Damage(3);
  RunUntil(*client, "the result comes", [&] { return CurrentPage() == Page::Result; });
  client->Run(1);
  Tap("Window/Extra");
  WaitForFight();
  Hero()->Enemy()->Distance->min = 100;  // as if it were there already
  client->Run(3);
  EXPECT_EQ(Hero()->hp->current, 1);
  RunUntil(*client, "it strikes", [&] { return Hero()->hp->current == 0; });
}

// The hint for it says so.
TEST_F(Krv, ARowOfHeadshotsGoesOnInTheNextRun) {
  SetWonRuns(1);
  StartRun();
  const std::string first = Text("Critical/Value");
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
  price->amount = 100;
  price->q = 2;
  SetMoney(0);
  EXPECT_FALSE(client->driver.IsActive("Shop/Alert"));
  SetMoney(60);  // the pistol's next grade
  EXPECT_TRUE(client->driver.IsActive("Shop/Alert"));
  SetMoney(0);
  EXPECT_FALSE(client->driver.IsActive("Shop/Alert"));
  SetMoney(130);  // enough for one grade, but not for the one after it
  Weapons()->Current()->Buy(BehaviourBase::Payer(), false);
  EXPECT_EQ(Money(), 70);
  EXPECT_FALSE(client->driver.IsActive("Shop/Alert"));
  SetMoney(100);
  EXPECT_TRUE(client->driver.IsActive("Shop/Alert"));
  Weapons()->GetItem<DataWeapon>("weapons.uzi")->SetBought(true);
  Weapons()->SetCurrent(Weapons()->GetItem<DataWeapon>("weapons.uzi"));
  EXPECT_FALSE(client->driver.IsActive("Shop/Alert"));
  Weapons()->SetCurrent(Weapons()->GetItem<DataWeapon>("weapons.pistol"));
  EXPECT_TRUE(client->driver.IsActive("Shop/Alert"));
  SetMoney(0);

  SetWonRuns(1);
  StartRun();
  Win();
  for (int32_t i = 0; i < 30; i++) client->Frame(0.1);  // the numbers need no more time on a slow device
  EXPECT_EQ(Text("Money/Amount"), "100");
  EXPECT_EQ(Text("Experience/Amount"), Text("Experience/Amount"));
  client->Picture("krv-won");
  Tap("Window/Extra");
  client->Run(3);
  EXPECT_EQ(Text("Window/Money/Amount"), "200");
  EXPECT_FALSE(client->driver.IsActive("Window/Extra"));
  client->driver.Click("Window/Hangar");
  Tap("Window/Hangar");
  EXPECT_EQ(Money(), 200);
  EXPECT_EQ(CurrentPage(), Page::Base);

  ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.experience")->Set(400);
  Tap("Main(Clone)/Shop");
  client->Run(0.5);
  client->Picture("krv-shop");
  const auto card = [&](const std::string& path) {
    auto* row = client->driver.Find("Weapons/Rows")->transform->Child(1);
    return row->Find(path)->object;
  };
  const auto buy = [&] {
    card("Offer/Buy")->Get<engine::Button>()->clicked();
    client->Run(0.4);
  };
  const auto text = [&](const std::string& path) {
    return card(path)->GetBelow<engine::TextGraphic>(true)->Text();
  };
  const auto ofUzis = [&](const std::string& path) {
    auto* row = client->driver.Find("Weapons/Rows")->transform->Child(2);
    return row->Find(path)->object->Get<engine::TextGraphic>()->Text();
  };
  const auto gradeOfUzis = [&] {
    Weapons()->GetItem<DataWeapon>("weapons.uzi")->Buy(BehaviourBase::Payer(), true);
    return ofUzis("Damage");
  };
  const std::string bought = gradeOfUzis();
  EXPECT_NE(gradeOfUzis(), bought) << "An upgrade that changes nothing";
  EXPECT_EQ(text("Ammo"), "22") << "What the magazine holds for a run";
  EXPECT_EQ(ofUzis("Ammo"), "50") << "As in a run";
  EXPECT_FALSE(card("Owned")->IsActive());
  buy();
  EXPECT_TRUE(card("Owned")->IsActive());
  EXPECT_EQ(Money(), 100);
  EXPECT_FALSE(card("Grade")->IsActive());
  buy();
  EXPECT_EQ(Money(), 0);
  EXPECT_TRUE(card("Grade")->IsActive());
  EXPECT_EQ(text("Grade/Number"), "2");
  EXPECT_EQ(text("Price/Amount"), "200");
  EXPECT_FALSE(card("Offer/Buy")->Get<engine::Button>()->interactable);
  auto* pistol = client->driver.Find("Weapons/Rows")->transform->Child(0);
  EXPECT_FALSE(pistol->Find("Offer/Buy")->object->Get<engine::Button>()->interactable);
  auto* machineGun = client->driver.Find("Weapons/Rows")->transform->Child(4);
  EXPECT_TRUE(machineGun->Find("Locked")->object->IsActive());
  EXPECT_TRUE(machineGun->Find("Price")->object->IsActive()) << "Nobody knows what to save for";
  const auto colorOfPrice = [](engine::Transform* row) {
    return row->Find("Price/Amount")->object->Get<engine::TextGraphic>()->color;
  };
  EXPECT_NE(colorOfPrice(pistol), colorOfPrice(machineGun)) << "Nobody knows why the button is grey";
  EXPECT_EQ(Weapons()->Current()->ReferenceId(), "weapons.shotgun");
  EXPECT_FALSE(client->driver.IsActive("Main(Clone)/Shop/Alert"));
  client->Picture("krv-shop-bought");

  // One advert upgrades one weapon.
  EXPECT_TRUE(pistol->Find("Advert")->object->IsActive());
  EXPECT_THAT(pistol->Find("Advert")->object->GetBelow<engine::TextGraphic>()->Text(),
              HasSubstr("and equip"));
  EXPECT_THAT(text("Advert"), HasSubstr("for free"));
  client->Run(0.5);  // or it is taken for the second half of a double click
  card("Advert/Watch")->Get<engine::Button>()->clicked();
  client->Run(0.4);
  EXPECT_FALSE(pistol->Find("Advert")->object->IsActive());
  EXPECT_THAT(text("Wait/Watch/Caption"), HasSubstr("free in "));
  WaitForAdvert("upgrade");
  EXPECT_FALSE(card("Wait")->IsActive());
  EXPECT_TRUE(pistol->Find("Advert")->object->IsActive());

  // All of it is there after a restart.
  client->driver.Press(engine::Key::Escape);
  client->Run(11);
  Launch();
  EXPECT_EQ(Weapons()->Current()->ReferenceId(), "weapons.shotgun");
  EXPECT_EQ(Weapons()->Current()->Grade(), 2);
}

TEST_F(Krv, WhoClosesTheGameOnTheResultKeepsItsPay) {
  PayForAWin(100);
  SetMoney(0);
  SetWonRuns(1);
  StartRun();
  Win();
  client->Run(0.1);
  client->Kill();
  Launch();
  EXPECT_EQ(Money(), 100);
}

TEST_F(Krv, WhoClosesTheGameJustBeforeTheResultKeepsItsPay) {
  PayForAWin(100);
  SetMoney(0);
  SetWonRuns(1);
  StartRun();
  KillAll();
  client->Run(0.5);
  ASSERT_EQ(CurrentPage(), Page::GameMode);
  Launch();
  EXPECT_EQ(Money(), 100);
  EXPECT_EQ(ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.game.battles")->Value(), 2);

  // Also when it is killed there.
  const double pay = Pay()->additiveParameters.back().value;
  StartRun();
  KillAll();
  client->Kill();
  Launch();
  client->Run(1);
  EXPECT_TRUE(client->driver.IsActive("Headline/Won"));
  EXPECT_GT(Money(), 100 + pay);
  EXPECT_EQ(ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.game.battles")->Value(), 3);
}

TEST_F(Krv, WhoIsCutOffInARunSeesItsResultAtTheNextStart) {
  Pay()->additiveParameters = {{"stats.damage", 1}};
  Pay()->multiplyParameters.clear();
  SetMoney(0);
  SetWonRuns(1);
  StartRun();
  KillNext();
  const double first = Stat("stats.damage");
  EXPECT_GT(first, 0);

  // What a result has paid isn't paid again when the run goes on.
  WaitForFight();
  Hero()->Damage(3);
  RunUntil(*client, "the result comes", [&] { return CurrentPage() == Page::Result; });
  client->Run(1);
  EXPECT_EQ(Money(), std::round(first));
  Tap("Window/Extra");
  KillNext();
  const double second = Stat("stats.damage") - first;
  EXPECT_GT(second, 0);
  client->Kill();

  // Nor is it by a second start.
  for (const bool isFirst : {true, false}) {
    client.reset();
    client.emplace(TestSetup{.project = "krv", .dataFolder = folder.Path()});
    Pay()->additiveParameters = {{"stats.damage", 1}};
    Pay()->multiplyParameters.clear();
    RunUntil(*client, "the hangar is there", [&] { return CurrentPage() == Page::Base; });
    client->Run(2);
    EXPECT_EQ(CurrentPage(), isFirst ? Page::Result : Page::Base);
    EXPECT_EQ(Money(), std::round(first) + std::round(second));
    if (isFirst) client->Picture("krv-cut-off");
    client->Kill();
  }
}

TEST_F(Krv, TheResultTellsOfANewLevel) {
  PayForAWin(100);
  SetWonRuns(1);
  ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.experience")->Set(99);
  StartRun();
  Win();
  client->Run(2);
  EXPECT_THAT(Text("Experience/Caption"), HasSubstr("Now on sale: Shotgun</size>"));
  client->Picture("krv-new-level");
  Tap("Window/Hangar");
  StartRun();
  LeaveRun();
  EXPECT_EQ(Text("Experience/Caption"), "Experience");
}

TEST_F(Krv, WhoStandsUpIsStillToldOfTheLevelThatHeReached) {
  SetWonRuns(1);
  ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.experience")->Set(99);
  StartRun();
  WaitForFight();
  BehaviourBase::Statistics()->IncrementStat("0", "stats.damage", 100);
  Hero()->Damage(3);
  RunUntil(*client, "the result comes", [&] { return CurrentPage() == Page::Result; });
  client->Run(1);
  EXPECT_THAT(Text("Experience/Caption"), HasSubstr("Now on sale: Shotgun</size>"));
  Tap("Window/Extra");
  client->Run(0.5);
  LeaveRun();
  EXPECT_THAT(Text("Experience/Caption"), HasSubstr("Now on sale: Shotgun</size>"));
}

TEST_F(Krv, TheHangarTellsOfAFreeUpgrade) {
  const auto signs = [&] {
    return std::pair(client->driver.IsActive("Shop/Alert"), client->driver.IsActive("Shop/Free/Icon"));
  };
  SetMoney(60);
  EXPECT_EQ(signs(), std::pair(true, false)) << "Whoever can pay gets none";
  SetMoney(0);
  EXPECT_EQ(signs(), std::pair(false, true));
  Tap("Main(Clone)/Shop");
  client->Run(1);
  Tap("Weapons/Rows/ItemShop(Clone)/Advert/Watch");
  EXPECT_EQ(Weapons()->Current()->Grade(), 1);
  EXPECT_EQ(signs(), std::pair(false, false));
  WaitForAdvert("upgrade");
  EXPECT_EQ(signs(), std::pair(false, true));
}

// The advert takes the place of the upgrade that the player can't pay any more.
TEST_F(Krv, ASecondClickOnAnUpgradeStartsNoAdvert) {
  SetMoney(60);
  Tap("Main(Clone)/Shop");
  client->Run(1);
  const std::string pistol = "Weapons/Rows/ItemShop(Clone)/";
  client->driver.Click(pistol + "Offer/Buy");
  client->Run(0.5);
  EXPECT_EQ(Weapons()->Current()->Grade(), 1);
  EXPECT_TRUE(client->driver.IsActive(pistol + "Advert")) << "The upgrade stays grey for a while";
  Tap(pistol + "Advert/Watch");
  EXPECT_EQ(Weapons()->Current()->Grade(), 1);
  Tap("Shop(Clone)/Window/Close");
  client->Run(1);
  Tap("Main(Clone)/Shop");
  Tap(pistol + "Advert/Watch");
  EXPECT_EQ(Weapons()->Current()->Grade(), 2) << "Nothing comes of a click as soon as the shop is there";
}

// By the time that he can pay for it, the player has upgraded the one before a few times.
TEST_F(Krv, EachWeaponIsWorthItsPrice) {
  Tap("Main(Clone)/Shop");
  const engine::Transform* rows = client->driver.Find("Weapons/Rows")->transform;
  ASSERT_EQ(rows->ChildCount(), 9);
  double last = 0;
  for (int32_t i = 0; i < rows->ChildCount(); i++) {
    std::string shown = rows->Child(i)->Find("PerSecond/Value")->object->Get<engine::TextGraphic>()->Text();
    std::erase(shown, ',');
    EXPECT_GE(std::stod(shown), 1.35 * last)
        << rows->Child(i)->Find("Name")->object->Get<engine::TextGraphic>()->Text();
    last = std::stod(shown);
  }
}

TEST_F(Krv, TheOwnerOfAnAutomaticWeaponIsToldToHoldTheButton) {
  const auto isTold = [&] { return client->driver.IsActive("Hint"); };
  SetWonRuns(1);
  StartRun();
  WaitForFight();
  EXPECT_FALSE(isTold()) << "He has a pistol";
  LeaveRun();
  Weapons()->GetItem<DataWeapon>("weapons.uzi")->Buy(BehaviourBase::Payer(), true);
  StartRun();
  WaitForFight();
  client->Run(0.5);
  client->Picture("krv-hint-hold");
  ASSERT_TRUE(isTold());
  EXPECT_THAT(Text("Hint/Text"), HasSubstr("Hold the button"));
  KillNext();  // by clicks
  WaitForFight();
  EXPECT_TRUE(isTold());
  Hero()->Enemy()->SetHP(1000);
  client->Of<engine::Input>().Press(engine::Key::Primary);
  client->Run(0.5);
  client->Of<engine::Input>().Release(engine::Key::Primary);
  EXPECT_FALSE(isTold());
  KillNext();
  WaitForFight();
  EXPECT_FALSE(isTold());
}

TEST_F(Krv, WhoHoldsTheButtonAfterHisDeathHasLearnedNothing) {
  const auto* learned = ExtensionsBase::GetData<DataBool>(ReferenceType::Bools, "bools.krv.burst");
  SetWonRuns(1);
  Weapons()->GetItem<DataWeapon>("weapons.uzi")->Buy(BehaviourBase::Payer(), true);
  StartRun();
  WaitForFight();
  Hero()->Damage(3);
  client->Of<engine::Input>().Press(engine::Key::Primary);
  RunUntil(*client, "the result comes", [&] { return CurrentPage() == Page::Result; });
  client->Run(1);
  EXPECT_FALSE(learned->Value());
}

TEST_F(Krv, WhoStandsUpKeepsThePayThatHeWasShown) {
  Pay()->additiveParameters = {{"stats.time", 1}};  // the seconds that are left
  Pay()->multiplyParameters.clear();
  SetMoney(0);
  SetWonRuns(1);
  StartRun();
  const auto die = [&] {
    WaitForFight();
    Hero()->Damage(3);
    RunUntil(*client, "the result comes", [&] { return CurrentPage() == Page::Result; });
    client->Run(3);
    return std::stod(Text("Window/Money/Amount"));
  };
  const double shown = die();
  EXPECT_GT(shown, 30);
  const double time = Stat("stats.timer");
  client->Run(20);  // the page is no part of the run
  Tap("Window/Extra");
  client->clock.SetUtc(client->clock.Utc() + 60);  // until there is another advert
  EXPECT_EQ(die(), shown) << "It pays less than before";
  EXPECT_LT(Stat("stats.timer"), time + 15);
  Tap("Window/Extra");
  client->Run(0.5);
  LeaveRun();
  EXPECT_EQ(CurrentPage(), Page::Base);
  EXPECT_EQ(Money(), std::trunc(shown));

  StartRun();
  EXPECT_GT(die(), 0);
  EXPECT_GT(Money(), std::trunc(shown)) << "The next run pays for itself";
}

// Whoever plays each run twice, and puts all pay into the last weapon, can kill everybody in the next
// corridor.
TEST_F(Krv, ThePayKeepsPaceWithTheEnemies) {
  SetMoney(0);
  DataWeapon* weapon = Weapons()->GetItem<DataWeapon>("weapons.minigun");
  for (int32_t grade = 0; grade < 3; grade++) weapon->Buy(BehaviourBase::Payer(), true);
  client->Run(0.1);
  const float bullets = Hero()->CurrentWeapons()->ammo->max;
  SimpleStageGenerator* corridor = Corridor();
  for (int32_t won = 28; won <= 60; won++) {
    SetWonRuns(won);
    corridor->Generate();
    float hitPoints = 0;
    for (const EnemyKRV* enemy : corridor->object->GetAllBelow<EnemyKRV>(true))
      hitPoints += enemy->hp->current;
    // Two bullets of three strike the head, halfway up the row.
    const float bullet = weapon->Damage()->current * (1 + weapon->Crit()->min + weapon->Crit()->max) / 3;
    EXPECT_GT(bullets * bullet, hitPoints) << won;

    ReferenceRewardStats* pay = Pay()->Clone();
    pay->SetDictionary({{"stats.damage", hitPoints}, {"stats.time", 0}, {"stats.win", 1}});
    SetMoney(Money() + 2 * pay->GetAmount(BehaviourBase::Payer(), 1));
    while (weapon->Buy(BehaviourBase::Payer(), false)) continue;
  }
}

TEST_F(Krv, TheHangarSaysWhatToReachNext) {
  const auto goal = [&] { return Text("Goal/Name") + ": " + Text("Goal/Need"); };
  EXPECT_EQ(goal(), "Shotgun: From level 2");
  EXPECT_EQ(Text("Goal/Price/Amount"), "50 / 250");
  EXPECT_TRUE(client->driver.IsActive("Goal/Price/Coin"));
  auto* experience = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.experience");
  experience->Set(100);
  EXPECT_EQ(goal(), "Shotgun: Save up for it");
  EXPECT_FALSE(client->driver.IsActive("Goal/Alert"));
  SetMoney(250);
  EXPECT_EQ(goal(), "Shotgun: Buy it now!");
  EXPECT_TRUE(client->driver.IsActive("Goal/Alert"));
  DataWeapon* uzi = Weapons()->GetItem<DataWeapon>("weapons.uzi");
  uzi->Buy(BehaviourBase::Payer(), true);
  EXPECT_EQ(goal(), "Carbine: From level 6") << "Nobody needs a shotgun after the Uzis";
  EXPECT_EQ(Text("Goal/Price/Amount"), "250 / 1,000");
  SetMoney(1000);
  EXPECT_EQ(Text("Goal/Price/Amount"), "2 / 6") << "A full bar for what can't be bought yet";
  EXPECT_FALSE(client->driver.IsActive("Goal/Price/Coin"));
  SetMoney(250);
  for (DataWeapon* weapon : Weapons()->ItemsOf<DataWeapon>()) weapon->SetBought(true);
  EXPECT_EQ(goal(), "Twin Uzis: Save for grade 2");
  SetMoney(10000);
  EXPECT_EQ(goal(), "Twin Uzis: Upgrade it now!");
  Tap("Goal");
  EXPECT_TRUE(client->driver.IsActive("Shop(Clone)"));
}

TEST_F(Krv, ABrightCrosshairMeansThatAClickFires) {
  const auto isBright = [&] {
    return client->driver.Find("CrossHair/Ring")->Get<engine::Image>()->color.a == 1;
  };
  SetWonRuns(1);
  StartRun();
  client->Run(0.5);
  EXPECT_FALSE(isBright()) << "There is nobody to shoot at";
  WaitForFight();
  Hero()->Enemy()->SetHP(1000);
  Clamper* ammo = Hero()->CurrentWeapons()->ammo;
  for (int32_t shot = 0; shot < 2; shot++) {
    const float before = ammo->current;
    client->driver.Frame();
    EXPECT_FALSE(isBright());
    Pull();
    EXPECT_EQ(ammo->current, before);
    EXPECT_NE(client->driver.Find("CrossHair")->Get<engine::Rectangle>()->AnchoredPosition().x, 0)
        << "Nobody sees that he has clicked too early";
    RunUntil(*client, "the weapon is ready", isBright);
    Pull();
    EXPECT_EQ(ammo->current, before - 1);
  }
}

// The ammunition is for those who wait for the heads. Each weapon is played where it has just been bought.
TEST_F(Krv, BurstsAtTheHeadsWinRunsInWhichHeldFireRunsDry) {
  struct Case {
    const char* weapon;
    int32_t won;
    int32_t grade;
  };
  const Case cases[] = {{"weapons.machinegun", 12, 2},
                        {"weapons.minigun", 32, 6},
                        {"weapons.uzi", 4, 1},
                        {"weapons.drumshotgun", 23, 1}};
  for (const Case& played : std::span(cases).first(engine::RunLength(2, 4))) {
    DataWeapon* weapon = Weapons()->GetItem<DataWeapon>(played.weapon);
    Weapons()->SetCurrent(weapon);
    weapon->SetGrade(played.grade);
    for (const bool aims : {false, true}) {
      SetWonRuns(played.won);
      client->Run(0.1);
      EXPECT_EQ(Play(aims), aims) << played.weapon;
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
      const float headshot = weapon->Damage()->current * weapon->Bullets() * weapon->Crit()->max;
      EXPECT_GT(boss->hp->current, 2 * headshot) << played.weapon << " " << corridor->object->name;
      corridor->Clear();
    }
  }
}

TEST_F(Krv, AsksBeforeItEnds) {
  Tap("Main(Clone)/Quit");
  client->Run(0.5);
  client->Picture("krv-quit");
  EXPECT_FALSE(client->IsQuitRequested());
  Tap("Answers/Second");
  EXPECT_FALSE(client->IsQuitRequested());
  client->Run(0.5);
  Tap("Main(Clone)/Quit");
  client->Run(0.5);
  client->driver.Press(engine::Key::Escape);
  client->Run(0.5);
  EXPECT_FALSE(client->driver.IsActive("Answers/First"));
  EXPECT_FALSE(client->IsQuitRequested());
  Tap("Main(Clone)/Quit");
  client->Run(0.5);
  Tap("Answers/First");
  EXPECT_TRUE(client->IsQuitRequested());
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
  EXPECT_EQ(Text("Main(Clone)/Money/Amount"), "12 345");
}

TEST_F(Krv, PayThatIsDoubledWhileItCountsShowsWhatIsPaid) {
  PayForAWin(100);
  SetWonRuns(1);
  StartRun();
  Win();
  RunUntil(*client, "the pay has counted to 80", [&] {
    const std::string pay = Text("Window/Money/Amount");
    return pay.size() == 2 && pay >= "80";
  });
  Tap("Window/Extra");
  client->Run(3);
  EXPECT_EQ(Text("Window/Money/Amount"), "200");
}

// The button is still there for two frames.
TEST_F(Krv, ARunIsSeenFromItsStartAtOnce) {
  BehaviourBase::UI()->Reaction(Message::ToBattle, {});
  client->driver.Frame();
  ASSERT_EQ(CurrentPage(), Page::Base);
  const engine::Transform* start = Corridor()->GetStage(0)->Transform()->Find("Logic/PlayerPoint");
  const engine::Transform* rig = client->scenes.First<CameraSystemKRV>()->transform;
  EXPECT_LT(rig->Position().DistanceTo(start->Position()), 0.1f);
}

TEST_F(Krv, HintsSlowTheFirstRunDown) {
  StartRun();
  for (int32_t fight = 0; fight < 6; fight++) {
    EXPECT_EQ(TimeScale(), 1);
    WaitForFight();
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
  EXPECT_LT(TimeScale(), 1);
  BehaviourBase::UI()->Reaction(Message::ToHangar, {});
  EXPECT_EQ(TimeScale(), 1);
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
    Tap("Window/Hangar");
    EXPECT_EQ(CurrentPage(), Page::Result) << shot;
  }
}

TEST_F(Krv, WhoeverHasWonGoesHomeWithHisPay) {
  PayForAWin(100);
  SetWonRuns(1);
  StartRun();
  KillAll();
  client->driver.Frame();
  EXPECT_FALSE(client->driver.Get<engine::Button>("Top/Home")->interactable) << "As if it led home";
  Tap("Top/Home");
  EXPECT_EQ(CurrentPage(), Page::GameMode);
  RunUntil(*client, "the result comes", [&] { return CurrentPage() == Page::Result; });
  client->Run(1);
  Tap("Window/Hangar");
  EXPECT_EQ(CurrentPage(), Page::Base);
  EXPECT_GE(Money(), 100);
}

TEST_F(Krv, AsksBeforeARunIsLeftAndPaysForIt) {
  StartRun();
  WaitForFight();
  client->Run(0.5);
  const float slow = TimeScale();  // there is a hint
  EnemyKRV* enemy = Hero()->Enemy();
  Tap("Top/Home");
  client->Picture("krv-leave");
  const float distance = enemy->Distance->current;
  client->Run(5);
  EXPECT_NEAR(enemy->Distance->current, distance, 0.01f) << "The enemy comes closer during the question";
  Tap("Answers/Second");
  EXPECT_EQ(CurrentPage(), Page::GameMode);
  EXPECT_EQ(TimeScale(), slow);
  client->Run(0.5);
  client->driver.Press(engine::Key::Escape);
  EXPECT_LT(TimeScale(), slow / 10) << "Escape asks too";
  client->Run(0.5);
  client->driver.Press(engine::Key::Escape);
  EXPECT_EQ(TimeScale(), slow) << "Escape leaves the run standing still";
  client->Run(1);

  BehaviourBase::Statistics()->IncrementStat("0", "stats.damage", 1000);
  SetMoney(0);
  Tap("Top/Home");
  Tap("Answers/First");
  EXPECT_EQ(CurrentPage(), Page::Result);
  EXPECT_EQ(TimeScale(), 1);
  EXPECT_FALSE(client->driver.IsActive("Window/Extra"));
  client->Run(10);  // the enemy lets him be
  EXPECT_EQ(Hero()->hp->current, 3);
  client->Picture("krv-left");
  Tap("Window/Hangar");
  EXPECT_EQ(CurrentPage(), Page::Base);
  EXPECT_GE(Money(), 150);
  EXPECT_TRUE(BehaviourBase::Profile()->AllowSave());
  StartRun();
  WaitForFight();
}

TEST_F(Krv, WhoLeavesInTheFrameOfAHitAndAShotCanPlayOn) {
  SetWonRuns(1);
  StartRun();
  WaitForFight();
  client->Run(1);
  Hero()->Damage(1);
  ASSERT_EQ(Hero()->CurrentWeapons()->Shoot(), KRVResult::None);
  EXPECT_TRUE(Hero()->CurrentWeapons()->muzzle->IsActive());
  BehaviourBase::UI()->Reaction(Message::ToHangar, {});
  client->Run(0.2);
  EXPECT_FALSE(Hero()->CurrentWeapons()->muzzle->IsActive());
  StartRun();
  WaitForFight();
}

TEST_F(Krv, TheTimberYardIsWalkedToItsBossToo) {
  auto* timber = client->driver.Find("Corridor/Timber")->Get<SimpleStageGenerator>();
  client->scenes.First<GameControllerKRV>()->stages = {timber};
  StartRun();
  EXPECT_TRUE(timber->Level().back()->IsBoss());
  Win();
}

TEST_F(Krv, BlockWithoutAKindOfEnemyIsWalkedThrough) {
  engine::ExpectedError missing("has no enemy for a block", engine::ExpectedError::anyNumber);
  SimpleStageGenerator* corridor = Corridor();
  corridor->allEnemies = {{ReferenceType::Units, "units.goran"}};
  corridor->blocksCount = 2;
  StartRun();
  WaitForFight();
  EXPECT_TRUE(Hero()->Enemy()->IsBoss());
  EXPECT_EQ(corridor->Level().size(), 4);
}

TEST_F(Krv, NothingPilesUpOverManyRuns) {
  // The first sound of each kind leaves its node behind.
  for (const char* event : {"happy", "pain", "death"}) Hero()->soundEventsContainer->Play(event);
  Stock stock;
  const auto play = [&](int32_t runs) {
    for (int32_t i = 0; i < runs; i++) {
      StartRun();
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
    client->Run(4);
    stock.ExpectSame();
  };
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
    EXPECT_EQ(Hero()->Enemy()->hp->current == 10000, !release);
    EXPECT_EQ(Hero()->CurrentWeapons()->ammo->current == 10000, !release);
  }
}

// What the game's own content has no use for.
TEST_F(Krv, NumbersPopUpForWhatIsFound) {
  Launch("krv-more");
  StartRun();
  client->random.Script({57});
  BehaviourBase::UI()->Reaction(Message::AddMoney, {});
  EXPECT_EQ(Text("ItemEarningView(Clone)/Value"), "+60");
  BehaviourBase::UI()->Reaction(Message::GetItem, {});
  EXPECT_TRUE(client->driver.IsActive("ItemEquipmentIcon(Clone)"));
  client->Run(1.5);
  EXPECT_EQ(client->scenes.Find("ItemEarningView(Clone)"), nullptr);
  EXPECT_FALSE(client->driver.IsActive("WeaponPanel(Clone)"));
  BehaviourBase::UI()->Reaction(Message::ShowPanel, {PanelType::Weapon});
  EXPECT_TRUE(client->driver.IsActive("WeaponPanel(Clone)"));
}

}  // namespace
}  // namespace Morvik::KRV
