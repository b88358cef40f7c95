#include <functional>
#include <optional>
#include <ostream>
#include <vector>

#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "data/values/DataLong.h"
#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/physics/Body.h"
#include "engine/scene/Scenes.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/RandomPlayer.h"
#include "tests/support/TestClient.h"
#include "world/flow/IGameManager.h"

namespace Morvik {
namespace {

using engine::Key;
using engine::Vector2;
using engine::Vector3;

// Somebody who plays a game for the first time. He looks at the scene, but acts only with his mouse and keys.
class Newcomer {
 public:
  explicit Newcomer(const char* project)
      : client(
            {.project = project, .prepare = [](engine::Client& fresh) { fresh.clock.SetUtc(1861876800); }}) {}

  void Hold(Key key, bool down) {
    if (input.IsHeld(key) == down) return;
    down ? input.Press(key) : input.Release(key);
  }
  void Swipe(const Vector2& way) {
    const auto& screen = client.Of<engine::Screen>();
    const Vector2 middle = Vector2(screen.width, screen.height) / 2;
    input.MoveMouse(middle);
    Hold(Key::Primary, true);
    hands.Wait(0.04);
    input.MoveMouse(middle + way);
    hands.Wait(0.04);
    Hold(Key::Primary, false);
    hands.Wait(0.8);
  }
  // Of his car; at first there is none.
  Vector3 Place() {
    engine::Transform* unit = BehaviourBase::GameManager<IGameManager>()->CurrentTransform();
    return unit ? unit->Position() : Vector3();
  }
  // Straight ahead, in a match of some seconds instead of two minutes.
  void LeadCrowd() {
    if (auto* seconds = ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.time.battle"))
      seconds->Set(12);
    Hold(Key::W, true);
  }
  // Whether other cars leave him room.
  bool HasRoom() {
    for (engine::SceneObject* car : client.scenes.FindTagged("Collider")) {
      const auto* body = car->Get<engine::Body>();
      if (!body) continue;
      const Vector3 way = car->transform->Position() + body->Velocity() * 0.6f - Place();
      if (way.z > 1 && way.z < 16 && std::abs(way.x) < 9) return false;
    }
    return true;
  }

  TestClient client;
  engine::Input& input = client.Of<engine::Input>();
  RandomPlayer hands{client, 1};
};

struct FirstGame {
  const char* project;
  std::vector<std::string> buttons;     // he clicks them whenever he sees them. The last one begins the game
  std::function<void(Newcomer&)> play;  // what he does while there is none
  std::string result;                   // what he sees at last
  bool isButton = true;                 // which leads him back to the beginning
  bool traces = false;                  // a run writes error lines for its developers
};

void PrintTo(const FirstGame& game, std::ostream* out) { *out << game.project; }

class FirstResult : public testing::TestWithParam<FirstGame> {};

TEST_P(FirstResult, ComesByClicksAndKeys) {
  const FirstGame& game = GetParam();
  std::optional<engine::ExpectedError> traces;
  if (game.traces) traces.emplace("", engine::ExpectedError::anyNumber);
  Newcomer player(game.project);
  RandomPlayer& hands = player.hands;
  const auto click = [&](const std::string& button) { return hands.ClickOn(button); };
  const auto canClick = [&](const std::string& button) {
    return hands.Reach(hands.Shown(button)).has_value();
  };
  hands.Until(
      "to the first result",
      [&] { return game.isButton ? canClick(game.result) : hands.Shown(game.result) != nullptr; },
      [&] {
        if (std::ranges::none_of(game.buttons, click)) game.play(player);
      },
      200);
  player.input.ReleaseAll();
  player.client.Picture(std::string("first-result-") + game.project);
  if (!game.isButton) return;

  // Over whatever else is announced.
  const std::vector<std::string> others(game.buttons.begin(), game.buttons.end() - 1);
  hands.Until(
      "back", [&] { return canClick(game.buttons.back()); },
      [&] { click(game.result) || std::ranges::any_of(others, click); });
}

const FirstGame games[] = {
    {"plimsk",
     {"Base(Clone)/Play"},
     [](Newcomer& player) {
       for (const Vector2& way : {Vector2{0, -90}, Vector2{-90, 0}, Vector2{0, 90}, Vector2{90, 0}})
         player.Swipe(way);
     },
     "Result(Clone)/Window/Next",
     true,
     true},
    {"wendrake",
     {"Menu(Clone)/Start"},
     [](Newcomer& player) { player.Hold(Key::Primary, true); },  // whatever comes
     "Fail(Clone)/Window/Restart"},
    {"pellock",
     {"Menu(Clone)/Start"},
     [](Newcomer& player) {
       const auto trains = player.client.scenes.FindTagged("Collider");
       const float place = trains.empty() ? 0 : trains.front()->transform->Position().x;
       player.Hold(Key::Primary, place > 27 || place < -10);
     },
     "Result(Clone)/Window/Next"},
    {"taxi",
     {"PrivacyPolicy(Clone)/Window/Agree", "Fail(Clone)/Window/Home", "Main(Clone)/Touch"},
     [](Newcomer& player) { player.Hold(Key::Space, player.HasRoom()); },
     "Result(Clone)/Window/Next"},
    {"launch",
     {"PrivacyPolicy(Clone)/Window/Agree", "Main(Clone)/Start"},
     [](Newcomer& player) {
       const float place = player.Place().z;
       player.Hold(Key::W, place < 104);
       player.Hold(Key::Space, place > 104 && place < 105);
     },
     "Result(Clone)/Window/Buttons/Accept"},
    {"krv",
     {"Main(Clone)/Start"},
     [](Newcomer& player) {
       player.hands.Tap(Key::Primary);
       player.hands.Wait(0.3);
     },
     "Result(Clone)/Window/Hangar"},
    {"hero",
     {"Base(Clone)/Content/Next/Button"},
     [](Newcomer& player) {
       player.hands.Tap(Key::Primary);
       player.hands.Wait(0.5);
     },
     "Result(Clone)/Continue"},
    {"crowd",
     {"Daily(Clone)/Window/Take", "Reward(Clone)/Window/Ok", "Feature(Clone)/Window/Ok", "Base(Clone)/Start"},
     [](Newcomer& player) { player.LeadCrowd(); },
     "Result(Clone)/Window/Rewards/Single",
     true,
     true},
    {"corvandel",
     {"Daily(Clone)/Window/Take", "Reward(Clone)/Window/Ok", "Feature(Clone)/Window/Ok", "Main(Clone)/Start"},
     [](Newcomer& player) { player.LeadCrowd(); },
     "Result(Clone)/Window/Rewards/Single",
     true,
     true},
    {"merge",
     {"PrivacyPolicy(Clone)/Window/Agree"},
     [](Newcomer& player) {
       for (const char* berth : {"Slot[0]", "Slot[1]"}) player.hands.ClickOn(berth);
       if (player.hands.Reach(player.hands.Shown("Slot[0]"))) player.client.driver.Drag("Slot[0]", "Slot[1]");
     },
     "NewResearch(Clone)/Window/Accept",
     false},
    {"farm",
     {"PickPlant(Clone)/Window/Cards/ItemPickPlant(Clone)"},
     [](Newcomer& player) {
       for (const char* plot : {"Slot_0/Touch", "Slot_1/Touch"}) player.hands.ClickOn(plot);
     },
     "Slot_1/Signs/Normal",
     false},
    {"belmoth",
     {},
     [](Newcomer& player) { player.Hold(Key::Primary, !player.input.IsHeld(Key::Primary)); },
     "Ball(Clone)",
     false},
};

INSTANTIATE_TEST_SUITE_P(, FirstResult, testing::ValuesIn(games),
                         [](const auto& info) { return std::string(info.param.project); });

}  // namespace
}  // namespace Morvik
