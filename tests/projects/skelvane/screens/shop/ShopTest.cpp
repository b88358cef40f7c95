/*
 * Plays the shop the way a player would: each test builds a hub client, gives it resources, taps
 * paths in the scene and reads back pages, texts and balances. Recorders for messages, analytics
 * and adverts are put in place after the set-up steps, so that what they hold comes from the
 * action under test. Where something is paid or given, the device's balances are often compared
 * with the server's as well. Waiting is done in two ways: PassTime jumps the clock over a
 * cooldown, and Run then lets the screens play on and notice it.
 */
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/references/ReferenceType.h"
#include "data/values/DataString.h"
#include "economy/offers/DataAction.h"
#include "economy/offers/ReferenceActionBase.h"
#include "economy/resources/DataResource.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/content/Resources.h"
#include "engine/device/Key.h"
#include "engine/outside/backend/Backend.h"
#include "engine/outside/backend/store/Calls.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundSource.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "screens/wallet/ItemActionInfo.h"
#include "tests/projects/skelvane/screens/HubClient.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/RunUntil.h"
#include "tests/support/ServiceRecorders.h"
#include "ui/pages/Page.h"

namespace Morvik {

namespace {

using testing::Contains;
using testing::HasSubstr;
using testing::Not;
using testing::StartsWith;

// The saved value is the id of the gift on offer. It is looked up afresh on each call, because one
// test has two clients in turn and a pointer kept from the first would outlive it.
DataString* SavedGift() {
  return ExtensionsBase::GetData<DataString>(ReferenceType::Strings, "strings.gift");
}

// The shop is left twice on the About tab, so that a remembered tab would show when it is next
// opened.
TEST(HuntShop, ACounterOpensItsTabAndAnOfferIsPaidOnceOnBothSides) {
  HubClient client;
  client.Give("resources.hard", 230);
  client.Tap("ToShop");
  client.Tap("Tabs/About");
  client.Tap("Shop(Clone)/Window/Close");
  client.Tap("ToShop");
  EXPECT_TRUE(client.driver.IsActive("Body/Offers")) << "The default tab, wherever the shop was left";
  client.Tap("Tabs/About");
  client.Tap("Shop(Clone)/Window/Close");
  // Hung up after the visits above, so their page requests are not among the recorded texts.
  MessageRecorder messages(StaticType::UI);
  client.driver.Click("ItemResource [resources.soft]/Plus");
  // The sound is told by its clip, since other sources may be playing. It is awaited before the
  // longer run below, by the end of which it might be over.
  const auto* counter = engine::Resources::Load<engine::Sound>("Sounds/Hub/Counter");
  RunUntil(client, "the counter is heard", [&] {
    return std::ranges::any_of(client.scenes.All<engine::SoundSource>(), [&](engine::SoundSource* source) {
      return source->Clip() == counter && source->IsPlaying();
    });
  });
  client.Run(0.6);
  EXPECT_THAT(messages.Texts(), Contains("RequestPage Shop, Base, resources.soft, resources.soft"));
  // The counter decides the tab: the one for hard resources leads to About, the one for soft
  // resources to Offers. Hard goes first, so that each tap has to change the tab.
  client.Tap("ItemResource [resources.hard]/Plus");
  EXPECT_TRUE(client.driver.IsActive("Body/About"));
  client.Tap("ItemResource [resources.soft]/Plus");
  EXPECT_TRUE(client.driver.IsActive("Body/Offers"));

  auto* analytics = ServiceRecorder::Add<AnalyticsRecorder>();
  // The second offer gets a name of its own, so that the path "Offers/Bag" can mean no other row.
  // From the reports below it is actions.soft.medium.
  client.driver.Find("Body/Offers")->transform->Children()[1]->object->name = "Bag";
  // Both taps land on the offer, and the second must buy nothing. One purchase takes 100 of the
  // 230 hard and brings 1000 soft, which leaves 130; a second would leave 30 and 2000.
  client.DoubleTap("Offers/Bag");
  EXPECT_EQ(client.CurrentPage(), Page::PurchaseBought);
  client.Picture("hunt-bought");
  // Further reports may stand beside these three, in any order. That the purchase happened once is
  // proved by the balances that follow.
  EXPECT_THAT(analytics->Take(),
              testing::IsSupersetOf(
                  {"soft_currency category=iap item_id=iap/actions.soft.medium value=1000 account_level=0",
                   "hard_currency category=iap item_id=iap/actions.soft.medium value=-100 account_level=0",
                   "item_shop_click item_id=actions.soft.medium type=action"}));
  EXPECT_EQ(client.Resource("resources.soft")->Value(), 1000);
  EXPECT_EQ(client.Resource("resources.hard")->Value(), 130);
  EXPECT_EQ(client.OwnedOnServer(), client.OwnedHere());
  client.Tap("Bought(Clone)/Window/Ok");
  EXPECT_EQ(client.CurrentPage(), Page::Shop);
}

TEST(HuntShop, SaysWhatIsMissingOverAnyPageUntilItIsAnswered) {
  HubClient client;
  client.Give("resources.hard", 10);
  client.Tap("ToShop");
  client.Tap("Offers/ItemShop(Clone)");
  // The caption is the shortfall, not the price: with 10 in hand and 15 missing, the offer costs
  // 25.
  EXPECT_EQ(client.driver.Text("NoResource(Clone)/Window/Answers/Get/Caption"), "15");
  EXPECT_FALSE(client.driver.IsActive("Warning(Clone)"));
  client.Picture("hunt-no-money");
  // The page changes underneath while the window stays open. Its answer must therefore lead to the
  // shop from wherever the player is by then, here from Settings.
  client.Open(Page::Settings);
  client.Tap("NoResource(Clone)/Window/Answers/Get");
  EXPECT_EQ(client.CurrentPage(), Page::Shop);
  EXPECT_FALSE(client.driver.IsActive("NoResource(Clone)"));
  EXPECT_TRUE(client.driver.IsActive("Body/About")) << "It says where gems come from";

  // The answer above has left the shop on About, so the offers have to be brought back before one
  // can be tapped.
  client.Tap("Tabs/Offers");
  client.Tap("Offers/ItemShop(Clone)");
  // The first Escape closes the window and leaves the shop open, the second leaves the shop for
  // Base. The run in between gives each closing its time.
  for (const Page expected : {Page::Shop, Page::Base}) {
    client.driver.Press(engine::Key::Escape);
    client.Run(0.6);
    EXPECT_FALSE(client.driver.IsActive("NoResource(Clone)"));
    EXPECT_EQ(client.CurrentPage(), expected) << "Each Escape closes one thing";
  }
}

TEST(HuntShop, TheGiftStaysUntilItIsTakenOnceAndThenTheNextIsLocked) {
  engine::TemporaryFolder data;
  // Both clients use this folder, so the second finds what the first has saved. The folder is
  // declared before them and so outlives both.
  const HuntSetup setup{.client = {.dataFolder = data.Path()}};
  std::string drawn;
  {
    // The inner block ends the first client before the second starts, as when the game is closed
    // and opened again. A gift that was drawn anew at each start could differ from the one noted
    // here.
    HubClient before(setup);
    before.Tap("ToShop");
    drawn = SavedGift()->Value();
  }
  HubClient client(setup);
  EXPECT_EQ(SavedGift()->Value(), drawn);
  EXPECT_TRUE(client.driver.IsActive("ToShop/Mark"));
  auto* analytics = ServiceRecorder::Add<AnalyticsRecorder>();
  client.Tap("ToShop");
  // The amount is given a fraction on purpose: 250.7 has to be reported as 250.
  ExtensionsBase::GetRef<ReferenceActionBase>(ReferenceType::Actions, drawn)->reward->SetAmount(250.7);
  client.DoubleTap("ItemShopGift(Clone)");
  // The space after 250 belongs to the check, as "value=250.7" would otherwise begin the same way.
  // Times(1) answers the double tap.
  EXPECT_THAT(analytics->Take(), Contains(StartsWith("get_gift item_id=" + drawn + " value=250 ")).Times(1));
  ASSERT_EQ(client.CurrentPage(), Page::PurchaseBought);

  client.Tap("Bought(Clone)/Window/Ok");
  EXPECT_TRUE(client.driver.IsActive("ItemShopGift(Clone)/Pay/Wait"));
  EXPECT_FALSE(client.driver.IsActive("ToShop/Mark"));
  EXPECT_NE(SavedGift()->Value(), "");
  // One second more than the four hours of the lock. The run that follows lasts over a second, so
  // that a countdown drawn once a second gets its turn.
  client.PassTime(4 * 3600 + 1);
  client.Run(1.1);
  EXPECT_TRUE(client.driver.IsActive("ItemShopGift(Clone)/Pay/Take"));
}

TEST(HuntShop, OnlyAnAdvertThatIsWatchedBringsTheGiftAndOnlyOnce) {
  HubClient client;
  // Puts a gift that costs an advert in place of whatever was drawn. This comes before the shop is
  // opened, so the item is built for it.
  SavedGift()->Set("actions.gift.video");
  auto* ads = ServiceRecorder::Add<AdsRecorder>();
  auto* analytics = ServiceRecorder::Add<AnalyticsRecorder>();
  client.Tap("ToShop");
  client.Tap("ItemShopGift(Clone)");
  // An advert broken off brings nothing and uses nothing up: no gift is reported and the same one
  // stays on offer.
  ads->Finish(false);
  EXPECT_THAT(analytics->Take(), Not(Contains(HasSubstr("get_gift"))));
  EXPECT_EQ(SavedGift()->Value(), "actions.gift.video");

  // Two taps may ask for two adverts, so the loop watches as many as come up. The balance of 15 is
  // one gift's worth, however many were watched.
  client.Tap("ItemShopGift(Clone)");
  client.Tap("ItemShopGift(Clone)");
  while (ads->IsShowing()) ads->Finish(true);
  client.Run(0.3);
  EXPECT_EQ(client.Resource("resources.hard")->Value(), 15);
  EXPECT_EQ(client.OwnedOnServer(), client.OwnedHere());
}

// Each round makes 100 calls, of which the backend accepts 20. Between the rounds the clock goes
// back 30 days, so the first 20 uses then lie in the future. They must not block the player, and
// the second round has to accept 20 again.
TEST(HuntShop, TheBackendRefusesManyGiftsAtOnceButNotAfterTheClockWasAhead) {
  HubClient client;
  for (int32_t month = 0; month < 2; month++) {
    int32_t given = 0;
    client.OnServer([&](engine::store::Transaction& call) {
      for (int32_t i = 0; i < 100; i++) {
        const engine::FunctionResult result = client.Of<engine::Backend>().AllCalls()->RunFunction(
            call, "UseAction", R"({"ItemId": "actions.gift.video"})");
        // A call without an error adds one, a refused call adds nothing.
        given += result.error.empty();
      }
    });
    EXPECT_EQ(given, 20);
    client.PassTime(-30 * 86400);
  }
}

TEST(SpecialOffer, IsLockedAfterItsPurchaseUntilItsCountdownEnds) {
  HubClient client;
  auto* offer = ExtensionsBase::GetData<DataAction>(ReferenceType::Actions, "actions.gift.soft");
  // Builds a bare item from a description in which fields name child objects. "Locked" is named
  // twice, because that one child is both the area shown during the lock and the label with the
  // time left.
  auto* item =
      client
          .Make(
              R"({"ItemActionInfo": {"rectPriced": "Priced", "rectTimeLocked": "Locked", "textTimeLeft": "Locked"},
    "Rectangle": {}, "children": {"Priced": {}, "Locked": {"Label": {}}}})")
          ->Get<ItemActionInfo>();
  // This page travels in the request to open PurchaseBought and appears there as "Base".
  item->pageOnCongratReturn = Page::Base;
  item->Initialize({offer});
  MessageRecorder messages(StaticType::UI);
  // The handler is called twice with no frame between, so the second call cannot count on the
  // screen having hidden the button.
  item->OnBuyClick();
  item->OnBuyClick();
  EXPECT_THAT(messages.Texts(), Contains("RequestPage PurchaseBought, Base, actions.gift.soft").Times(1));
  EXPECT_THAT(item->textTimeLeft->Text(), HasSubstr("4"));

  // Switching the object off and on is like leaving the page and coming back. The lock has to be
  // worked out again from the saved purchase, not just remembered by the display.
  item->object->SetActive(false);
  item->object->SetActive(true);
  EXPECT_FALSE(item->rectPriced->object->IsActive());
  client.PassTime(4 * 3600 + 1);
  client.Run(1.1);
  EXPECT_TRUE(item->rectPriced->object->IsActive());
}

}  // namespace

}  // namespace Morvik
