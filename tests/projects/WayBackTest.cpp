// Whatever somebody clicks, he finds his way back to the main page and into the next run.

#include <gtest/gtest.h>

#include <map>
#include <optional>

#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "tests/projects/FirstGames.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/RunLength.h"
#include "tests/support/TemporaryFolder.h"

namespace Morvik {
namespace {

class WayBack : public testing::TestWithParam<FirstGame> {
 protected:
  // Starts the program, again with what was saved.
  void Open(uint64_t seed) {
    player.reset();
    player.emplace(game.project, folder->Path(), seed, utc += 3600);
    player->client.driver.frameTime = 0.04;
    // No time passes while the backend's thread works, so that a busy machine changes nothing.
    player->hands.afterFrame = [this, step = player->hands.afterFrame] {
      step();
      while (!player->client.Of<engine::Backend>().line.IsIdle()) player->client.Frame(0);
    };
  }

  RandomPlayer& Hands() { return player->hands; }
  double Now() { return player->client.clock.RealNowExact(); }
  bool CanClick(const std::string& path) { return Hands().Reach(Hands().Shown(path)).has_value(); }
  // The button that begins a run is there, and stays.
  bool IsHome() {
    if (!CanClick(game.buttons.back())) return false;
    Hands().Wait(0.6);
    return CanClick(game.buttons.back());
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
    }
    player->input.ReleaseAll();
  }

  // A patient person has a minute. He takes the ways that he knows, plays on, presses Escape, and tries the
  // buttons one after the other. Closing the program doesn't help him.
  bool ComesHome() {
    std::vector<std::string> ways(game.buttons.begin(), game.buttons.end() - 1);
    ways.push_back(game.result);
    std::map<std::string, int32_t> tries;
    const double end = Now() + 60;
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
    player->client.Picture(std::string("way-back-") + game.project);
    return false;
  }

  bool BeginsARun() {
    for (const double end = Now() + 20; Now() < end;) {
      Hands().ClickOn(game.buttons.back());
      Hands().Wait(1.5);
      if (!CanClick(game.buttons.back())) return true;
    }
    return false;
  }

  const FirstGame& game = GetParam();
  std::optional<engine::TemporaryFolder> folder;
  std::optional<Newcomer> player;
  double utc = 1861876800;
};

TEST_P(WayBack, IsFoundAfterAnyClicks) {
  const engine::ExpectedTraces traces(game.traces);
  const char* seed = std::getenv("SEED");  // runs that one alone
  const int32_t first = seed ? std::atoi(seed) : 0;
  const int32_t runs = seed ? 1 : engine::RunLength(2, 300);
  for (int32_t run = first; run < first + runs && !HasFailure(); run++) {
    player.reset();
    folder.emplace();
    Open(run);
    // He begins on the main page or in a run, and now and then before anything is loaded.
    if (run % 3 < 2) {
      ASSERT_TRUE(ComesHome()) << "He doesn't get to the main page at first.";
    }
    if (run % 3 == 1) {
      ASSERT_TRUE(BeginsARun());
    }
    ClickWildly(30);
    const std::string steps = "SEED=" + std::to_string(run) + ", after these steps:\n" + Hands().LastSteps();
    if (player->client.IsQuitRequested()) Open(run);
    ASSERT_TRUE(ComesHome()) << "He finds no way back. " << steps;
    ASSERT_TRUE(BeginsARun()) << "No run begins. " << steps;
    ASSERT_TRUE(ComesHome()) << "He finds no way back from the next run. " << steps;
    Open(run);
    ASSERT_TRUE(ComesHome()) << "He finds no way back after a restart. " << steps;
  }
  player.reset();
}

std::vector<FirstGame> GamesWithRuns() {
  std::vector<FirstGame> games;
  for (const FirstGame& game : firstGames) {
    if (game.isButton) games.push_back(game);
  }
  return games;
}

INSTANTIATE_TEST_SUITE_P(, WayBack, testing::ValuesIn(GamesWithRuns()),
                         [](const auto& info) { return std::string(info.param.project); });

}  // namespace
}  // namespace Morvik
