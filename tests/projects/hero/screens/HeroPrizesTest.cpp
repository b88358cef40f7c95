/*
 * Checks the two prize screens, a wheel that sells skins for gold and a chest that pays coins, by
 * what the player owns afterwards. The tests set the gold, open the page, click, and let the
 * animation play before they compare balances and skins. Leaving halfway is covered for both: the
 * wheel then takes and gives nothing, while the chest pays in full.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "data/requirements/RequirementTimeResource.h"
#include "projects/hero/data/skins/DataUnitHero.h"
#include "projects/hero/screens/HeroScreens.h"
#include "projects/hero/screens/prizes/WindowFortuneHero.h"
#include "projects/hero/world/GameControllerHero.h"
#include "tests/projects/hero/HeroGame.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/RunUntil.h"
#include "ui/pages/IUI.h"

namespace Morvik {
namespace {

constexpr const char* spinButton = "Wheel(Clone)/Window/Foot/Spin";

// Buys every drawn skin from index count on, so the first ones drawn stay unowned. If count is as
// large as the list, nothing is bought.
void LeaveUnowned(size_t count) {
  auto unowned = HeroGame::Units()->DrawUnowned(99);
  for (size_t i = count; i < unowned.size(); i++) unowned[i]->SetBought(true);
}

// The number is the size of a draw of up to 99, so it is right only while no more skins than that
// are unowned.
size_t Unowned() { return HeroGame::Units()->DrawUnowned(99).size(); }

TEST(HeroWheel, GivesAwayTheLastSkinsAndThenOffersNone) {
  HeroGame game;
  LeaveUnowned(2);
  game.Give("resources.gold", 9600);
  // Two skins are unowned, so one must be left after the first spin and none after the second. The
  // two spins together cost 9600 - 200 = 9400 gold.
  for (size_t left : {1, 0}) {
    game.Open(Page::Roulette);
    game.Hand().Click(spinButton);
    RunUntil(
        game.Client(), "a skin is won", [&] { return Unowned() == left; }, 60);
    game.Run(2);
    EXPECT_TRUE(game.Hand().IsActive("Prize(Clone)/Window"));
    // Escape must close the prize alone, with the wheel still open behind it.
    game.Hand().Press(engine::Key::Escape);
    game.Run(1);
    EXPECT_FALSE(game.Hand().IsActive("Prize(Clone)/Window"));
    EXPECT_TRUE(game.Hand().IsActive("Wheel(Clone)/Window"));
  }
  EXPECT_EQ(game.Amount("resources.gold"), 200);
  game.Open(Page::Roulette);
  EXPECT_FALSE(game.Hand().IsActive(spinButton));
  EXPECT_TRUE(game.Hand().IsActive("Wheel(Clone)/Window/Foot/AllOwned"));
}

TEST(HeroWheel, LetsNobodyLeaveWhileItTurnsAndForgetsASpinThatIsCutShort) {
  HeroGame game;
  const size_t unowned = Unowned();
  game.Give("resources.gold", 650);
  game.Open(Page::Roulette);
  game.Hand().Click(spinButton);
  game.Run(2);
  auto* wheel = game.Client().scenes.First<WindowFortuneHero>();
  // Escape is ignored during a spin, but the Open below leaves the page all the same and cuts the
  // spin short.
  game.Hand().Press(engine::Key::Escape);
  game.Run(1);
  EXPECT_TRUE(wheel->IsSpinning());
  game.Open(Page::Base);
  game.Run(15);
  // The test fixes only the outcome: after 15 more seconds the balance is whole and no skin was
  // won.
  EXPECT_EQ(game.Amount("resources.gold"), 650);
  EXPECT_EQ(Unowned(), unowned);

  game.Open(Page::Roulette);
  game.Hand().Click(spinButton);
  game.Run(0.2);
  // The pointer from the first visit is used again, so the window must be the same object after it
  // is reopened. A spin left over from that visit would block this one.
  EXPECT_TRUE(wheel->IsSpinning());
}

TEST(HeroWheel, TellsHowMuchGoldIsMissing) {
  HeroGame game;
  game.Give("resources.gold", 100);
  game.Open(Page::Roulette);
  EXPECT_FALSE(game.Hand().IsActive(spinButton));
  // With 100 gold in hand and 50 missing, the first spin costs 150.
  EXPECT_EQ(game.Hand().Text("Wheel(Clone)/Window/Foot/Missing/Amount"), "50");
  game.Give("resources.gold", 150);
  EXPECT_TRUE(game.Hand().IsActive(spinButton));
  const size_t unowned = Unowned();
  game.Hand().Click(spinButton);
  RunUntil(
      game.Client(), "a skin is won", [&] { return Unowned() < unowned; }, 60);
  game.Run(0.5);
  EXPECT_FALSE(game.Hand().IsActive("Wheel(Clone)/Window/Foot/Missing")) << "He waits for his prize.";
  game.Run(1.5);
  game.Hand().Press(engine::Key::Escape);
  game.Run(1);
  // The 150 gold went into the spin, so the missing 250 is the whole price of the next one.
  EXPECT_EQ(game.Hand().Text("Wheel(Clone)/Window/Foot/Missing/Amount"), "250") << "for the next one";
}

// Members are built in their order here, so the game exists before the cooldown and outlives it.
class HeroChest : public testing::Test {
 protected:
  // Ties the current cooldown to its saved resource again, since a test may have replaced it. Gold
  // is set to 0, so the balance afterwards is just what the chest has paid.
  void OpenIt(int32_t coins) {
    cooldown->SetTimeResource("resources.chest");
    game.Give("resources.gold", 0);
    game.Open(Page::ChestOpen, {cooldown, coins});
  }

  HeroGame game;
  Ref<RequirementTimeResource> cooldown = New<RequirementTimeResource>(3600);
};

TEST_F(HeroChest, PaysAllItsCoinsAtThirtyPicturesASecond) {
  OpenIt(120);
  game.Hand().frameTime = 1.0 / 30;
  game.Hand().Click("Chest(Clone)/Window/Foot/Open");
  double passed = 0;
  // Frames are counted by hand until the page closes, with 10 seconds as the limit if it never
  // does. One coin a picture would take 120 / 30 = 4 seconds, more than the 3.7 allowed.
  for (; BehaviourBase::UI()->CurrentPage() == Page::ChestOpen && passed < 10; passed += 1.0 / 30)
    game.Hand().Frame();
  EXPECT_NEAR(passed, 3.4, 0.3);
  game.Hand().Wait(1);
  EXPECT_EQ(game.Amount("resources.gold"), 120);
  EXPECT_GT(cooldown->Left(), 3500);

  // The opening above started the hour again, so this click must pay nothing and the balance stays
  // at 120.
  game.Open(Page::ChestOpen, {cooldown, 50});
  EXPECT_THAT(game.Hand().Text("Chest(Clone)/Window/Foot/Open/Caption"), testing::StartsWith("Opens in 59m"));
  game.Hand().Click("Chest(Clone)/Window/Foot/Open");
  game.Run(5);
  EXPECT_EQ(game.Amount("resources.gold"), 120);
}

TEST_F(HeroChest, WaitsNoLongerAfterAClockWasSetBack) {
  auto* controller = As<GameControllerHero>(HeroScreens::GameController());
  // The end of the wait lies 1e6 ahead, as if it was saved under a later clock. OpenChest must cut
  // the rest to at most 14400 seconds, which is four hours.
  controller->chestCooldown->Set(ExtensionsBase::CurrentTime() + 1e6);
  controller->OpenChest();
  EXPECT_LE(controller->chestCooldown->Left(), 14400);
}

TEST_F(HeroChest, PaysTheRestToWhoLeavesEarly) {
  const std::function<void()> ways[] = {[&] { game.Open(Page::Base); }, [&] { game.Restart(); },
                                        [&] {  // minimises it, and the phone ends it
                                          game.Client().Pause(true);
                                          game.Hand().Frame();
                                          game.Client().Kill();
                                          game.Restart();
                                        }};
  for (const auto& leave : ways) {
    // A cooldown of 0 makes the chest ready in each round, whatever the round before has left
    // behind.
    cooldown = New<RequirementTimeResource>(0);
    OpenIt(200);
    game.Hand().Click("Chest(Clone)/Window/Foot/Open");
    game.Run(0.8);
    // Proves that the payment is still under way. Otherwise the check after leaving would pass
    // without any rest to pay.
    EXPECT_LT(game.Amount("resources.gold"), 200);
    leave();
    EXPECT_EQ(game.Amount("resources.gold"), 200);
  }
}

}  // namespace
}  // namespace Morvik
