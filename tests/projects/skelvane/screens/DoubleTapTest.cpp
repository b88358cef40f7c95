/*
 * A hasty second tap must not spend anything on a button that the first tap has just brought up.
 * The fixture gives the player enough to pay with, and the tests open a page and tap pairs of
 * buttons. What he owns on the device is compared before and after the second tap. A paid tap on
 * the same button follows later in each test, which proves that the button was live and that the
 * player could afford it.
 */
#include <string>

#include "core/services/ExtensionsBase.h"
#include "data/references/ReferenceType.h"
#include "economy/boxes/DataLootBoxUniversal.h"
#include "economy/prices/ReferencePriceTime.h"
#include "projects/skelvane/data/abilities/DataAbilityBase.h"
#include "projects/skelvane/data/workshop/DataWorkshopSlot.h"
#include "tests/projects/skelvane/screens/ScreensClient.h"
#include "tests/support/ServiceRecorders.h"
#include "ui/pages/Page.h"

namespace Morvik {
namespace {

class HuntDoubleTap : public testing::Test {
 protected:
  HuntDoubleTap() {
    client.Give("resources.soft", 5000);
    client.Give("resources.hard", 500);
  }

  // The first tap brings up the second button, whose price nobody has read yet.
  void ExpectToPayNothing(const std::string& first, const std::string& second) {
    client.driver.Click(first);
    client.Run(0.16);
    // An advert that the first tap started is watched to its end, so that its reward is in place
    // before the possessions are noted.
    if (client.ads->IsShowing()) client.ads->Finish(true);
    client.Run(0.2);
    // Noted after the first tap, which may itself cost something. Only the second one has to be
    // free.
    const auto owned = client.OwnedHere();
    client.driver.Click(second);
    client.Run(0.5);
    EXPECT_EQ(client.OwnedHere(), owned) << second << " after " << first;
  }
  void ExpectToPay(const std::string& button) {
    const auto owned = client.OwnedHere();
    client.Tap(button);
    EXPECT_NE(client.OwnedHere(), owned) << button;
    client.Run(0.2);  // what has come up takes no tap at first
  }

  ScreensClient client;
};

TEST_F(HuntDoubleTap, LearnsAndUpgradesNoItem) {
  const std::string upgrade = "Blueprint(Clone)/Window/Actions/Upgrade";
  client.Give("resources.cards.items.sedative", 100);
  client.Item("items.sedative")->Reference()->GetGrade(1)->priceTime->SetSeconds(900);  // one advert ends it
  client.Open(Page::Workshop);
  ExpectToPayNothing(client.Child("Store/Blueprints", 1), upgrade);
  ExpectToPayNothing(upgrade, upgrade);
  // The grade is still 0 after the double tap, so the second tap has not begun an upgrade that
  // could end at once.
  EXPECT_EQ(client.Item("items.sedative")->Grade, 0);
  ExpectToPay(upgrade);
  ExpectToPayNothing("Blueprint(Clone)/Window/Actions/Advert", upgrade);
  EXPECT_EQ(client.Item("items.sedative")->Grade, 1);
  ExpectToPay(upgrade);
  client.Run(0.6);
  ExpectToPayNothing("Blueprint(Clone)/Window/Actions/Advert", "Blueprint(Clone)/Window/Actions/Finish");
  ExpectToPay("Blueprint(Clone)/Window/Actions/Finish");
}

TEST_F(HuntDoubleTap, FinishesNoSlot) {
  const std::string actions = "WorkshopSlot(Clone)/Window/Actions/";
  auto* slot = ExtensionsBase::GetData<DataWorkshopSlot>(ReferenceType::Workshop, "workshop.0");
  // Two hours are more than one advert takes off, so there is still something left to pay for at
  // Finish.
  slot->NextGrade()->priceTime->SetSeconds(7200);
  client.Open(Page::Workshop);
  client.Tap(client.Child("Workshop(Clone)/Window/Body/Slots", 0));
  client.Run(0.6);
  ExpectToPay(actions + "Upgrade");
  client.Run(0.6);
  ExpectToPayNothing(actions + "Advert", actions + "Finish");
  ExpectToPay(actions + "Finish");
}

TEST_F(HuntDoubleTap, FinishesNoChest) {
  const std::string actions = "BoxInfo(Clone)/Window/Actions/";
  // The box that was given is also the payload of the page, so the window shows a box that the
  // player owns.
  client.Open(Page::LootBoxInfo, client.GiveBoxes("lootboxes.1", 1));
  ExpectToPayNothing(actions + "Unlock", actions + "Finish");
  ExpectToPayNothing(actions + "Advert", actions + "Finish");
  ExpectToPay(actions + "Finish");
}

TEST_F(HuntDoubleTap, BuysNoCoins) {
  const std::string coins = "Offers/ItemShop(Clone)";
  client.Open(Page::LootBoxInfo,
              ExtensionsBase::GetData<DataLootBoxUniversal>(ReferenceType::LootBoxes, "lootboxes.3"));
  ExpectToPayNothing("BoxInfo(Clone)/Window/Actions/Buy", coins);
  ExpectToPay(coins);
  // The Ok of the window that confirms the purchase must not let a second tap through to the same
  // offer.
  ExpectToPayNothing("Bought(Clone)/Window/Ok", coins);
}

TEST_F(HuntDoubleTap, UpgradesNoCharacterAgain) {
  client.Give("resources.cards.units.mona", 50);
  client.Open(Page::UnitInfo);
  ExpectToPay("Offer/Buy");
  ExpectToPayNothing("Upgrade(Clone)/Window/Actions/Ok", "Offer/Buy");
  ExpectToPay("Offer/Buy");
}

}  // namespace
}  // namespace Morvik
