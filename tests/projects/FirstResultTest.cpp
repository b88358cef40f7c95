/*
 * Plays each of firstGames without earlier saves until its result shows. Where that result is a
 * button, it then clicks its way back until the button that begins a game can be clicked again.
 */
#include <gtest/gtest.h>

#include "tests/projects/FirstGames.h"
#include "tests/support/ExpectedError.h"

namespace Morvik {
namespace {

class FirstResult : public testing::TestWithParam<FirstGame> {};

TEST_P(FirstResult, ComesByClicksAndKeys) {
  const FirstGame& game = GetParam();
  const engine::ExpectedTraces traces(game.traces);
  Newcomer player({.project = game.project});
  RandomPlayer& hands = player.hands;
  const auto click = [&](const std::string& button) { return hands.ClickOn(button); };
  const auto canClick = [&](const std::string& button) {
    return hands.Reach(hands.Shown(button)).has_value();
  };
  // Ten times a second he looks for them, since that takes a search of the whole scene.
  double nextLook = 0;
  // Set by the condition below and read by the action, which just plays on between two looks.
  bool isLooking = false;
  hands.Until(
      "to the first result",
      [&] {
        const double now = player.client.clock.RealNowExact();
        isLooking = now >= nextLook;
        if (!isLooking) return false;
        nextLook = now + 0.1;
        return game.isButton ? canClick(game.result) : hands.Shown(game.result) != nullptr;
      },
      [&] {
        // none_of stops at the first click that succeeds, so a look clicks one button at most, and
        // he plays only if there was none.
        if (!isLooking || std::ranges::none_of(game.buttons, click)) game.play(player);
      },
      400);
  player.input.ReleaseAll();
  player.client.Picture(std::string("first-result-") + game.project);
  if (!game.isButton) return;

  // Over whatever else is announced.
  const std::vector<std::string> others(game.buttons.begin(), game.buttons.end() - 1);
  // The last button is only waited for, since clicking it would begin another game.
  hands.Until(
      "back", [&] { return canClick(game.buttons.back()); },
      [&] { click(game.result) || std::ranges::any_of(others, click); });
}

INSTANTIATE_TEST_SUITE_P(, FirstResult, testing::ValuesIn(firstGames),
                         [](const auto& info) { return std::string(info.param.project); });

}  // namespace
}  // namespace Morvik
