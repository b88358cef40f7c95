/*
 * Plays the offer to rate the game through to its end: cancelled in two ways, offered again after
 * a wait, then answered. The helper decides whether to offer and the window takes the stars; the
 * results are read from messages, the noted event and the addresses that the device opened. One
 * window and one helper serve throughout, so each step builds on the last.
 */
#include "data/profile/IProfileCommon.h"
#include "data/requirements/RequirementTimeResource.h"
#include "engine/device/Device.h"
#include "engine/ui/widgets/Button.h"
#include "services/rateus/RateUsHelperBase.h"
#include "services/rateus/WindowRateUs.h"
#include "tests/services/PhoneGame.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik {

namespace {

using RateUsTest = PhoneGame;

TEST_F(RateUsTest, IsOfferedUntilThePlayerHasRated) {
  client.Run(0.5);
  IUI* ui = BehaviourBase::UI();
  Publish(Message::RequestPage, {Page::Base});
  auto* window =
      client
          .Make(
              R"({"template": "UI/Windows/RateUs", "WindowRateUs": {"playGoogleUrl": "https://store.example/game"}})",
              ui->Root())
          ->Get<WindowRateUs>();
  // The button paths below begin with this name.
  window->object->name = "Rating";
  const Ref<RateUsHelperBase> helper = New<RateUsHelperBase>();
  helper->refRateUsTime = New<RequirementTimeResource>(5);
  helper->refRateUsTime->SetTimeResource("resources.time.rate");
  const auto isOffered = [&] {
    helper->Init(BehaviourBase::Payer(), nullptr);
    client.Run(0.5);
    return window->OnScreen();
  };
  client.Run(0.1);

  for (const char* cancel : {"Rating/Window/Close", "Rating/Dim"}) {
    ASSERT_TRUE(isOffered());
    EXPECT_TRUE(messages.Last(Message::PauseGame).Get<bool>());
    client.driver.Get<engine::Button>(cancel)->clicked();
    client.Run(0.5);
    EXPECT_EQ(ui->CurrentPage(), Page::Base);
    EXPECT_FALSE(messages.Last(Message::PauseGame).Get<bool>());
    EXPECT_FALSE(isOffered());
    // Since the cancel 0.5 + 0.5 + 4 = 5 seconds have passed, which is the requirement's time, so
    // the next offer succeeds.
    client.Run(4);
  }
  EXPECT_EQ(messages.Count(Message::CancelPage), 2);

  ASSERT_TRUE(isOffered());
  // Pressed without a star it settles nothing: the window stays for the clicks below, and a single
  // event is noted in the end.
  window->OkButtonClick();
  client.driver.Click("Stars/3");
  client.Picture("rating");
  // The last star chosen counts: the result is 1, not 3.
  client.driver.Click("Stars/1");
  client.driver.Click("Rating/Window/Ok");
  // Longer than the 5 seconds of waiting, so the final refusal comes from the rating.
  client.Run(6);
  EXPECT_THAT(client.Of<engine::Device>().OpenedAddresses(),
              testing::ElementsAre("https://store.example/game"));
  EXPECT_EQ(messages.Last(Message::Rate).Get<int32_t>(), 1);
  EXPECT_THAT(events->names, testing::ElementsAre("rateUs"));
  EXPECT_EQ(events->last->Get<int32_t>("rate_result"), 1);
  EXPECT_FALSE(isOffered());
}

}  // namespace

}  // namespace Morvik
