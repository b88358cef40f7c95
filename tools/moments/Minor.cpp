#include "Hold.h"
#include "Moments.h"
#include "core/messages/Message.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "data/levels/DataLevels.h"
#include "data/values/DataLong.h"
#include "projects/minor/krv/fight/EnemyKRV.h"
#include "projects/minor/krv/fight/UnitControllerKRV.h"
#include "projects/minor/krv/run/GameControllerKRV.h"
#include "projects/minor/krv/run/SimpleStageGenerator.h"
#include "projects/minor/wendrake/road/GameControllerResque.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/RunUntil.h"
#include "tests/support/TestClient.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik {

namespace {

void Tap(TestClient& client, std::string_view button) {
  client.driver.Click(button);
  client.Run(0.5);
}

}  // namespace

// A shot on the first run, one on a later run, and one at the boss.
void ShowKrv(Picture& picture) {
  const engine::ExpectedError told("Restore", engine::ExpectedError::anyNumber);
  constexpr int32_t all = 100;  // but for the boss
  for (const auto& [place, runs, killed] :
       {std::tuple{"Corridor/Yard", 0, 1}, {"Corridor/Tunnel", 4, 4}, {"Corridor/Pass", 8, all}}) {
    TestClient client({.project = "krv"});
    client.Run(1);
    client.scenes.First<KRV::GameControllerKRV>()->stages = {
        client.driver.Find(place)->Get<SimpleStageGenerator>()};
    ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.game.battles")->Set(int64_t{runs});
    Tap(client, "Main(Clone)/Start");
    auto* hero = client.scenes.First<KRV::UnitControllerKRV>();
    const auto meet = [&] {
      RunUntil(
          client, "an enemy comes", [&] { return hero->Enemy() != nullptr; }, 30);
      client.Run(0.6);
      return hero->Enemy();
    };
    const auto shoot = [&] {
      Hold(engine::Key::Primary, true);
      client.Run(0.04);
      Hold(engine::Key::Primary, false);
    };
    for (int32_t i = 0; i < killed; i++) {
      KRV::EnemyKRV* enemy = meet();
      if (enemy->IsBoss()) break;
      enemy->hp->current = 1;
      for (; hero->Enemy() == enemy; client.Run(0.1)) shoot();
    }
    meet();
    shoot();
    picture.Take(client);
  }
}

// The menu, the street with a train, and the end of a level.
void ShowPellock(Picture& picture) {
  TestClient client({.project = "pellock"});
  client.Run(3);
  picture.Take(client);
  Tap(client, "Menu(Clone)/Start");
  const auto train = [&] {
    const auto trains = client.scenes.FindTagged("Collider");
    return trains.empty() ? 100 : trains.front()->transform->Position().x;
  };
  const auto drive = [&](const std::function<bool()>& isThere) {
    RunUntil(
        client, "the cars arrive",
        [&] {
          const bool isGreen = train() > 27 || train() < -10;  // long enough to get over the rails
          Hold(engine::Key::Primary, isGreen);
          return isThere();
        },
        200);
  };
  const double start = client.clock.Now();
  drive([&] { return client.clock.Now() > start + 20 && std::abs(train()) < 3; });
  picture.Take(client);
  drive([] { return BehaviourBase::UI()->CurrentPage() == Page::Result; });
  client.Run(2.2);  // the first car is at the door
  picture.Take(client);
}

// A maze, a rink and a rink by night, each half painted.
void ShowPlimsk(Picture& picture) {
  const engine::ExpectedError told("", engine::ExpectedError::anyNumber);  // the game tells much as errors
  for (const auto& [level, swipes] : {std::pair{10, 9}, {18, 6}, {59, 8}}) {
    TestClient client({.project = "plimsk"});
    client.Run(1);
    ExtensionsBase::GetDatas<DataLevels>(ReferenceType::Scenes)->SetCurrent(level);
    Tap(client, "Tiles/Settings");
    Tap(client, "Settings(Clone)/Window/Close");
    Tap(client, "Base(Clone)/Play");
    const engine::Vector2 ways[] = {{0, -90}, {-90, 0}, {0, 90}, {90, 0}};
    for (int32_t i = 0; i < swipes; i++) {
      client.Run(0.8);
      const engine::Vector2 start{540, 960};
      auto& input = client.Of<engine::Input>();
      input.BeginTouch(0, start);
      client.driver.Frame();
      input.MoveTouch(0, start + ways[i % 4]);
      client.driver.Frame();
      input.EndTouch(0, start + ways[i % 4]);
      client.Run(0.2);
    }
    picture.Take(client);
  }
}

// A column on its way over a road, in each of the landscapes.
void ShowWendrake(Picture& picture) {
  TestClient client({.project = "wendrake"});
  client.Run(1);  // the profile loads
  auto* game = client.scenes.First<WENDRAKE::GameControllerResque>();
  const auto isOnItsWay = [&] {
    game->counts = 11 - game->counts;  // so that the road is laid anew
    if (game->currentLevel) game->currentLevel->started = false;
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Base});
    client.Run(6);
    Tap(client, client.driver.IsActive("Menu(Clone)/Start") ? "Menu(Clone)/Start" : "Menu(Clone)/Next");
    Hold(engine::Key::Primary, true);
    client.Run(0.7);
    Hold(engine::Key::Primary, false);
    return BehaviourBase::UI()->CurrentPage() == Page::GameMode;  // else somebody was hit
  };
  for (const auto& look : std::vector(game->presets)) {
    game->presets = {look};
    RunUntil(
        "the column crosses the road", isOnItsWay, [] {}, 20);
    picture.Take(client);
  }
}

}  // namespace Morvik
