// Whatever somebody does, he finds his way back to the main page and into the next run.

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <map>
#include <optional>

#include "economy/resources/DataResource.h"
#include "engine/content/Project.h"
#include "engine/device/Screen.h"
#include "engine/graphics/renderers/Renderer.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "tests/projects/FirstGames.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/RunLength.h"
#include "tests/support/TemporaryFolder.h"

namespace Morvik {
namespace {

void TapTheMiddle(Newcomer& player) {
  player.input.MoveMouse(player.client.Of<engine::Screen>().Size() / 2);
  player.Tap(0.3);
}

// He buys and opens ships, merges two that have the same number, lets one earn, or throws it away, which he
// has to while the dock is blocked.
void PlayInTheHarbour(Newcomer& player) {
  RandomPlayer& hands = player.hands;
  std::vector<std::string> ships;
  std::map<std::string, std::vector<std::string>> alike;  // by their number
  for (int32_t i = 0; engine::SceneObject* berth = hands.Shown("Slot[" + std::to_string(i) + "]"); i++) {
    auto* number = berth->GetBelow<engine::TextGraphic>();
    if (!number) {
      hands.ClickOn(berth->name);  // a crate
      continue;
    }
    ships.push_back(berth->name);
    alike[number->Text()].push_back(berth->name);
  }
  hands.ClickOn("Dock/ButtonFastBuy");
  if (ships.empty()) return;
  std::string from = ships[hands.Roll(ships.size())], to = hands.Any({"Track", "Track", "Dock/Bin"});
  if (hands.Shown("Dock/Blocker")) {
    to = "Dock/Bin";
  } else if (hands.Roll(6)) {
    const std::vector<std::string>& equals = std::next(alike.begin(), hands.Roll(alike.size()))->second;
    from = equals.front();
    to = equals.back();
  }
  if (from == to || !hands.Reach(hands.Shown(from)) || !hands.Shown(to)) return;
  engine::Driver& finger = player.client.driver;
  finger.Press(from);
  finger.MoveBy({20, 0});
  if (to == "Dock/Bin") hands.Wait(1.2);  // until it has grown
  finger.MoveTo(to);
  finger.Release();
}

// Those without runs: here the last button opens another page, and the result closes it. Where there is only
// one page, both are missing, and each move in the game must show.
const FirstGame otherGames[] = {
    {.project = "arena",
     .buttons = {"SignIn", "Main(Clone)/Start"},
     .play = [](Newcomer& player) { player.hands.Tap(Key::Escape); },
     .result = "Menu(Clone)/Window/Leave",
     .traces = {"!!!!", "transform is null!", "Performer is null!", "OnStartWaiting", "OnStartGame"}},
    {.project = "farm",
     .buttons = {"PickPlant(Clone)/Window/Cards/ItemPickPlant(Clone)", "TopRight(Clone)/Upper/Settings"},
     .play =
         [](Newcomer& player) {
           for (const char* plot : {"Slot_0/Touch", "Slot_1/Touch"}) player.hands.ClickOn(plot);
         },
     .result = "Settings(Clone)/Window/Close",
     .traces = {"Can't buy 'timeWarps."},
     .goal = "Slot_1/Signs/Normal"},
    {.project = "merge",
     .buttons = {"PrivacyPolicy(Clone)/Window/Agree", "Gear"},
     .play = PlayInTheHarbour,
     .result = "Settings(Clone)/Window/Close",
     .traces = {"Can't buy unit!"},
     .home = "Dock/ButtonFastBuy"},
    {.project = "taxi",
     .buttons = {"PrivacyPolicy(Clone)/Window/Agree", "Start(Clone)/Start"},
     .play = [](Newcomer& player) { player.Hold(Key::W, true); },
     .result = "Result(Clone)/Window/Leave",
     .scene = "pursuit"},
    {.project = "hub",
     .buttons = {"PrivacyPolicy(Clone)/Window/Agree", "ToShop"},
     .play = [](Newcomer&) {},
     .result = "Shop(Clone)/Window/Close"},
    {.project = "office",
     .buttons = {"Base(Clone)/Pages/ToStore"},
     .play = [](Newcomer&) {},
     .result = "Store(Clone)/Window/Close",
     .traces = {"data.Rooms.Add(reference.RoomReference);"}},
    {.project = "quenmar",
     .buttons = {"Menu(Clone)/Menu/Handbook"},
     .play = [](Newcomer&) {},
     .result = "Menu(Clone)/Book/Window/Close"},
    {.project = "halvetic",
     .buttons = {"Weapons(Clone)/Start"},
     .play = [](Newcomer&) {},
     .result = "Duel(Clone)/Back"},
    {.project = "craft", .play = TapTheMiddle},
    {.project = "belmoth", .play = TapTheMiddle},
};

std::vector<FirstGame> AllGames() {
  std::vector<FirstGame> games(std::begin(otherGames), std::end(otherGames));
  for (const FirstGame& game : firstGames) {
    if (game.isButton) games.push_back(game);
  }
  return games;
}

std::string NameOf(const FirstGame& game) {
  return game.project + (game.scene.empty() ? "" : "_" + game.scene);
}

class WayBack : public testing::TestWithParam<FirstGame> {
 protected:
  // Starts the program, again with what was saved, up to a month later. A killed one leaves its files as they
  // are at that moment.
  void Open(uint64_t seed, bool kills = false) {
    utc += player ? Hands().Any({5, 3600, 86400, 30 * 86400}) : 0;
    std::optional<engine::TemporaryFolder> left;
    if (kills) CopyFiles(folder->Path(), left.emplace().Path());
    player.reset();
    if (kills) CopyFiles(left->Path(), folder->Path());
    // Adverts come only on a phone.
    const bool isPhone = (seed + seed / 4 + seed / 16) % 2;
    player.emplace(TestSetup{.project = game.project, .scene = game.scene, .phone = isPhone, .seed = seed},
                   folder->Path(), utc);
    player->client.driver.frameTime = 0.04;
    // No time passes while the backend's thread works, so that a busy machine changes nothing.
    Hands().afterFrame = [this, step = Hands().afterFrame] {
      step();
      while (!player->client.Of<engine::Backend>().line.IsIdle()) player->client.Frame(0);
    };
    Hands().keys = {Key::Enter, Key::Space, Key::W, Key::A, Key::D, Key::E, Key::Tab};
    Hands().moves = {[this] { LeaveInADrag(); }, [this] { TouchWithTwoFingers(); },
                     [this] { PressEscapeTwice(); }, [this] { Resize(); }};
  }

  static void CopyFiles(const std::string& from, const std::string& to) {
    std::filesystem::remove_all(to);
    std::filesystem::copy(from, to, std::filesystem::copy_options::recursive);
  }

  RandomPlayer& Hands() { return player->hands; }
  double Now() { return player->client.clock.RealNowExact(); }
  bool CanClick(const std::string& path) { return Hands().Reach(Hands().Shown(path)).has_value(); }
  bool IsHome() {
    if (game.buttons.empty()) return MovesShow();
    if (!CanClick(Home())) return false;
    Hands().Wait(0.6);  // it must stay
    return CanClick(Home());
  }
  const std::string& Home() const { return game.home.empty() ? game.buttons.back() : game.home; }
  bool MovesShow() {
    const auto seen = [&] { return player->client.scenes.All<engine::Renderer>(); };
    const auto before = seen();
    game.play(*player);
    return seen() != before;
  }

  std::vector<engine::SceneObject*> Buttons() {
    std::vector<engine::SceneObject*> found;
    for (auto* button : player->client.scenes.All<engine::Button>()) {
      engine::SceneObject* object = button->object;
      if (As<engine::Rectangle>(object->transform) && Hands().Reach(object)) found.push_back(object);
    }
    return found;
  }
  void ClickAnyButton() {
    const auto buttons = Buttons();
    if (!buttons.empty()) Hands().Click(buttons[Hands().Roll(buttons.size())]);
  }

  // What happens to a device beside clicks

  engine::Vector2 AnyPlace() {
    const auto buttons = Buttons();
    if (!buttons.empty() && Hands().Roll(3)) return *Hands().Reach(buttons[Hands().Roll(buttons.size())]);
    const engine::Vector2 size = player->client.Of<engine::Screen>().Size();
    return {Hands().dice.Float(0, size.x), Hands().dice.Float(0, size.y)};
  }
  void LeaveInADrag() {
    Hands().Note("drags, and turns to another program");
    player->input.MoveMouse(AnyPlace());
    player->input.Press(Key::Primary);
    Hands().Wait(0.08);
    player->input.MoveMouse(AnyPlace());
    Hands().Wait(0.08);
    player->input.ReleaseAll();
    Hands().Wait(0.04);
  }
  void TouchWithTwoFingers() {
    Hands().Note("touches with two fingers");
    const engine::Vector2 places[] = {AnyPlace(), AnyPlace()};
    for (int32_t finger : {0, 1}) player->input.BeginTouch(finger, places[finger]);
    Hands().Wait(0.08);
    for (int32_t finger : {0, 1}) player->input.EndTouch(finger, places[finger]);
    Hands().Wait(0.04);
    player->input.SetTouchScreen(false);  // his mouse goes on being a finger where the game asks for one
  }
  void PressEscapeTwice() {
    Hands().Tap(Key::Escape);
    Hands().Wait(Hands().Any({0.0, 0.1}));
    Hands().Tap(Key::Escape);
  }
  void Resize() {
    auto& screen = player->client.Of<engine::Screen>();
    if (Hands().Roll(2)) std::swap(screen.width, screen.height);
    screen.width = screen.width * Hands().Any({3, 4, 5}) / 4;
    Hands().Note("makes the window " + std::to_string(screen.width) + "x" + std::to_string(screen.height));
  }

  // He watches an advert to its end, or breaks it off.
  void WatchAdvert() {
    engine::SceneObject* cross = Hands().Shown("Advert(Clone)/Cross");
    if (!cross) return;
    if (Hands().Roll(2)) Hands().Wait(Hands().Any({0.5, 3.0, 5.5}));
    Hands().Roll(4) ? void(Hands().Click(cross)) : Hands().Tap(Key::Escape);
  }

  // All shops are open to him. In the hunt the server keeps the money, and would take it back.
  void GetRich() {
    if (game.project == std::string("skelvane")) return;
    for (const char* money : {"gold", "gems", "money", "soft", "experience"}) {
      const std::string id = std::string("resources.") + money;
      if (auto* owned = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, id))
        owned->Increment(20000);
    }
  }

  // Until he has closed the program, or enough.
  void ClickWildly(int32_t steps) {
    for (int32_t i = 0; i < steps && !player->client.IsQuitRequested(); i++) {
      if (Hands().Roll(3)) {
        Hands().Fumble(1);
      } else {  // the second button while the first one still leads away
        ClickAnyButton();
        Hands().Wait(Hands().dice.Float(0.1f, 1));
        ClickAnyButton();
      }
      WatchAdvert();
    }
    player->input.ReleaseAll();
  }

  // Clicks, and every third time an end of the program at any moment. Gives what he did.
  std::string LiveWildly(uint64_t seed) {
    const bool ends = !Hands().Roll(3);
    ClickWildly(ends ? Hands().Roll(30) : 30);
    std::string steps = "He did this:\n" + Hands().LastSteps();
    if (!ends && !player->client.IsQuitRequested()) return steps;
    const bool isKilled = Hands().Roll(2);
    steps += isKilled ? "\nThen the program was killed." : "\nThen the program was closed.";
    Open(seed, isKilled);
    return steps;
  }

  // Some runs don't get there, which doesn't matter here.
  void PlayToTheResult() {
    for (const double end = Now() + 200; Now() < end && !CanClick(game.result);) {
      game.play(*player);
      Hands().Wait(0.04);
    }
    player->input.ReleaseAll();
  }

  // A patient person has some time: the farm's sun shines for a minute, and leaves only that to look at. He
  // takes the ways that he knows, plays on, presses Escape, and tries the buttons one after the other.
  // Closing the program doesn't help him.
  bool ComesHome() {
    std::vector<std::string> ways;
    if (!game.buttons.empty()) ways.assign(game.buttons.begin(), game.buttons.end() - 1);
    if (!game.result.empty()) ways.push_back(game.result);
    std::map<std::string, int32_t> tries;
    const double end = Now() + 90;
    for (int32_t step = 0; Now() < end; step++) {
      if (IsHome()) return true;
      const auto click = [&](const std::string& way) { return Hands().ClickOn(way); };
      if (step % 2 == 0 && std::ranges::any_of(ways, click)) continue;
      std::string choice = "play";
      engine::SceneObject* button = nullptr;
      if (tries["Escape"] < tries[choice]) choice = "Escape";
      for (engine::SceneObject* each : Buttons()) {
        const std::string name = each->transform->Parent()->object->name + "/" + each->name;
        if (tries[name] >= tries[choice]) continue;
        choice = name;
        button = each;
      }
      tries[choice]++;
      if (button) {
        Hands().Click(button);
      } else if (choice == "Escape") {
        Hands().Tap(Key::Escape);
      } else {
        for (const double pause = Now() + 4; Now() < pause; Hands().Wait(0.04))
          (game.lose ? game.lose : game.play)(*player);
        player->input.ReleaseAll();
      }
      Hands().Wait(0.5);
    }
    player->client.Picture("way-back-" + NameOf(game));
    return false;
  }

  // In a game without runs he makes progress.
  bool PlaysOn() {
    if (game.goal.empty()) return true;
    for (const double end = Now() + 400; Now() < end; Hands().Wait(0.04)) {
      if (Hands().Shown(game.goal)) return ComesHome();
      if (IsHome()) {
        game.play(*player);
      } else if (!ComesHome()) {
        return false;
      }
    }
    player->client.Picture("plays-on-" + NameOf(game));
    return false;
  }

  bool BeginsARun() {
    if (game.buttons.empty()) return true;
    for (const double end = Now() + 20; Now() < end;) {
      Hands().ClickOn(game.buttons.back());
      Hands().Wait(1.5);
      if (!CanClick(Home())) return true;
    }
    return false;
  }

  const FirstGame& game = GetParam();
  std::optional<engine::TemporaryFolder> folder;
  std::optional<Newcomer> player;
  double utc = 0;
};

TEST_P(WayBack, IsFoundAfterAnything) {
  const engine::ExpectedTraces traces(game.traces);
  // The press of a button whose scene ends.
  const engine::ExpectedError cutShort("transform is null!", engine::ExpectedError::anyNumber);
  const char* seed = std::getenv("SEED");  // runs that one alone
  const int32_t first = seed ? std::atoi(seed) : 0;
  const int32_t runs = seed ? 1 : engine::RunLength(2, 300);
  for (int32_t run = first; run < first + runs && !HasFailure(); run++) {
    SCOPED_TRACE("SEED=" + std::to_string(run));
    player.reset();
    folder.emplace();
    utc = 1861876800;
    Open(run);
    if (run % 4 < 3) {  // else he clicks before anything is loaded
      ASSERT_TRUE(ComesHome()) << "He doesn't get to the main page at first.";
    }
    if (run / 8 % 2 == 1) GetRich();
    if (run % 4 == 1 || run % 4 == 2) {
      ASSERT_TRUE(BeginsARun());
    }
    if (run % 4 == 2) PlayToTheResult();
    // Now and then a whole career: much opens only after many runs.
    const bool isCareer = run % 8 == 7;
    for (int32_t round = engine::RunLength(1, isCareer ? 20 : 3); round > 0; round--) {
      if (isCareer && Hands().Roll(2)) PlayToTheResult();
      const std::string steps = LiveWildly(run);
      ASSERT_TRUE(ComesHome()) << "He finds no way back. " << steps;
      ASSERT_TRUE(BeginsARun()) << "No run begins. " << steps;
      if (round > 1) continue;
      ASSERT_TRUE(ComesHome()) << "He finds no way back from the next run. " << steps;
      ASSERT_TRUE(PlaysOn()) << "He gets no further. " << steps;
      Open(run);
      ASSERT_TRUE(ComesHome()) << "He finds no way back after a restart. " << steps;
    }
  }
  player.reset();
}

INSTANTIATE_TEST_SUITE_P(, WayBack, testing::ValuesIn(AllGames()),
                         [](const auto& info) { return NameOf(info.param); });

TEST(WayBackGames, AreAllThatThereAre) {
  std::vector<std::string> names;
  for (const FirstGame& game : AllGames()) {
    if (game.scene.empty()) names.emplace_back(game.project);
  }
  EXPECT_THAT(names, testing::UnorderedElementsAreArray(engine::Project::All("content")))
      << "A new game needs an entry in otherGames, in this file. One with runs belongs in FirstGames.h.";
}

}  // namespace
}  // namespace Morvik
