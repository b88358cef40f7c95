/*
 * Two tests drive the "hub" project on a simulated phone. The first walks one long path of clicks
 * and Escape presses through consent, shop, adverts, rating and settings, and compares the gold,
 * the open page and the texts on the way; each step starts from the page the last one left, so
 * their order matters. The second counts the vibrations the device has recorded, before and after
 * the setting is turned off.
 */
#include "core/helpers/ExtensionMethods.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "data/records/Data.h"
#include "data/values/DataBool.h"
#include "engine/device/Device.h"
#include "engine/device/Screen.h"
#include "engine/outside/notices/Notice.h"
#include "media/vibration/IVibrationSystem.h"
#include "tests/support/TestClient.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik {

namespace {

TEST(HubOnAPhone, PaysForVideosAndAsksForARatingOnce) {
  TestClient client({.project = "hub", .phone = true, .prepare = [](engine::Client& fresh) {
                       fresh.clock.SetUtc(1'700'000'000);
                       fresh.Of<engine::Screen>().width = 405;
                       fresh.Of<engine::Screen>().height = 720;
                     }});
  // Half a second of frames follows the click, so that the page it opens is there for the next
  // step.
  const auto tap = [&](std::string_view path) {
    client.driver.Click(path);
    client.Run(0.5);
  };
  const auto back = [&] {
    client.driver.Press(engine::Key::Escape);
    client.Run(0.4);
  };
  const auto gold = [] {
    return ExtensionsBase::GetData<Data>(ReferenceType::Resources, "resources.gold")->AmountValue();
  };
  client.Run(2);
  tap("Agree");
  // Another page may have opened after the consent; the walk has to start from the main one.
  if (BehaviourBase::UI()->CurrentPage() != Page::Base) back();
  client.Run(2);
  client.Picture("phone_main");
  // The products are 42 and 48.75, so the button passes only with y above 90.75.
  EXPECT_GT(client.driver.Position("ToShop").y - 112 * 0.375, 130 * 0.375) << "clear of the banner";

  tap("ToShop");
  tap("Video");
  client.Picture("phone_video");
  // Escape here acts on the page behind the advert, which itself stays until "Cross" is tapped.
  back();
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::Shop) << "closed behind the advert";
  tap("Cross");
  // The advert ran for about a second only, so nothing is paid. The second one below gets 5 s more
  // and brings 20: 250 becomes 270.
  EXPECT_EQ(gold(), 250);
  client.Picture("phone_broken_off");
  EXPECT_EQ(client.driver.Text("Warning(Clone)/Window/Message"),
            ExtensionMethods::Translate("caption_ads_no_available"));
  tap("Warning(Clone)/Window/Accept");
  client.Run(3);
  tap("Video");
  client.Run(5);
  tap("Cross");
  EXPECT_EQ(gold(), 270);
  client.Picture("phone_shop");

  back();
  client.clock.SetUtc(1'700'001'000);
  int32_t adverts = 0;
  // An advert shows itself by its "Cross" after the shop is left. Closing it brings the next visit
  // back to the main page; one in five visits may have it.
  for (int visit = 0; visit < 5; visit++) {
    client.Run(3);
    tap("ToShop");
    back();
    if (!client.scenes.Find("Cross")) continue;
    adverts++;
    tap("Cross");
  }
  EXPECT_EQ(adverts, 1);

  tap("ToShop");
  tap("Exchange");
  back();
  // The taps below need this page, so the test stops here without it.
  ASSERT_EQ(BehaviourBase::UI()->CurrentPage(), Page::RateUs);
  tap("Stars/4");
  client.Picture("phone_rating");
  tap("RateUs(Clone)/Window/Ok");
  tap("ToSettings");
  client.Picture("phone_settings");
  back();
  tap("ToShop");
  back();
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::Base);
}

// Its records come from the backend.
TEST(HubOnAPhone, VibratesUnlessThePlayerHasSaidNo) {
  TestClient client({.project = "hub", .phone = true});
  client.Run(2);
  client.driver.Click("Agree");
  client.Run(2);
  // Returns the total so far, its own pulse included. Pulses from the login are thus part of
  // "before", and only differences count.
  const auto pulses = [&] {
    BehaviourBase::VibrationSystem()->Vibrate(40);
    return client.Of<engine::Device>().Vibrations().size();
  };
  const size_t before = pulses();
  EXPECT_EQ(pulses(), before + 1);
  ExtensionsBase::GetData<DataBool>(ReferenceType::Bools, "bools.settings.vibration")->Set(false);
  EXPECT_EQ(pulses(), before + 1);
}

}  // namespace

}  // namespace Morvik
