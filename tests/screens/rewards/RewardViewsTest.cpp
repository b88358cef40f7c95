/*
 * Opens reward windows, price cells and place rows the way the game does, by messages and prefab
 * creation, then checks the texts, visible parts and data that result. The window tests put a page
 * into the scene, request it, press its buttons and look at the page that follows. The cell tests
 * create a single item and feed it a reward object directly.
 */
#include "data/values/DataBool.h"
#include "economy/offers/DataAction.h"
#include "economy/rewards/ReferenceRewardPlace.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "screens/rewards/ItemPrice.h"
#include "screens/rewards/ItemPriceView.h"
#include "screens/rewards/ItemRewardPlace.h"
#include "tests/screens/CommonWindowsTest.h"
#include "tests/support/ServiceRecorders.h"
#include "ui/views/UTView.h"

namespace Morvik {
namespace {

using testing::ElementsAre;

// Adds a maker of gold rewards to the common window fixture.
class RewardViews : public CommonWindowsTest {
 protected:
  // Each call makes a new object, so a test may set textRight or round on it without changing
  // another reward.
  static ReferenceRewardUniversal* Gold(double amount) {
    return New<ReferenceRewardUniversal>(ReferenceType::Resources, "resources.gold", amount);
  }
};

TEST_F(RewardViews, ARewardIsAcceptedStepByStepAndOnce) {
  Place("Reward");
  // The message names the page to show and the page that follows it. With no box there is no
  // reward, so the Shop comes at once.
  Send(Message::RequestPage, {Page::Congratulation, Page::Shop});
  EXPECT_EQ(ui->CurrentPage(), Page::Shop) << "there is nothing to show";

  MessageBoxParams* box = Box("message.compensation.title", {"Take"});
  box->rewards = {Gold(1500)};
  // The callback writes down the page that is current at the moment of closing, so the test can
  // tell that the box closes before the page changes.
  box->OnCloseEvent().Add(ui, [this] { heard.push_back("closing " + engine::ToText(ui->CurrentPage())); });
  driver.Get<UTView>("Prize")->OnAnimationCompleted.Add(
      ui, [this](UTView*, UIAnimationEvent event) { heard.push_back(engine::ToText(event)); });
  Send(Message::RequestPage, {Page::Congratulation, Page::Shop, box});
  driver.Wait(0.2);
  EXPECT_EQ(driver.Text("Prize/Amount"), "1,500");
  client.Picture("window-reward");

  // Drops the animation events of the opening, so that what follows counts just the acceptance.
  heard.clear();
  Tap("Accept");
  Choose("Accept");
  // Accept is pressed twice, yet exactly three entries may come. "Take" must be the first; the
  // next two checks name the others and leave their order open.
  EXPECT_THAT(heard, ElementsAre("Take", testing::_, testing::_));
  EXPECT_THAT(heard, testing::Contains("Actuate"));
  EXPECT_THAT(heard, testing::Contains("closing Congratulation"));
  EXPECT_EQ(ui->CurrentPage(), Page::Shop);
}

TEST_F(RewardViews, TheSocialPagePaysAndReports) {
  auto* analytics = ServiceRecorder::Add<AnalyticsRecorder>();
  Place("SocialPage", R"("WindowInstagram": {"companyInstagramUrl": "https://example.com/us",
        "reward": {"resource": ["Resources", "resources.credits"], "amount": 50}})");
  Send(Message::RequestPage, {Page::Instagram});
  EXPECT_EQ(driver.Text("SocialPage/Window/Message"), "Visit our page and get 50 coins as a gift.");
  client.Picture("window-social");
  Choose("Follow");
  EXPECT_THAT(Addresses(), ElementsAre("https://example.com/us"));
  // The balance includes the 50 credits of the reward configured above, so it depends on that
  // amount and on the credits the test starts with.
  EXPECT_EQ(ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.credits")->Value(),
            1250);
  EXPECT_TRUE(ExtensionsBase::GetData<DataBool>(ReferenceType::Bools, "bools.instagramOpen")->Value());
  EXPECT_THAT(analytics->Take(), ElementsAre("instagram_opened reward=50"));
}

TEST_F(RewardViews, AnOfferHasItsBadgeAndItsCongratulation) {
  for (bool isAction : {true, false}) {
    // The string is the inside of a JSON object, so either tail has to close both the dataToCheck
    // list and the WarningChecker object. The two objects differ in the data they watch and in
    // their name.
    Make(
        "Checker",
        std::string(
            R"("children": {"Badge": {}}, "WarningChecker": {"warningPlace": "Badge", "dataToCheck": [)") +
            (isAction ? R"(["Actions", "actions.goldtopremium"]]})" : R"(["Resources", "resources.gold"]]})"))
        ->name = isAction ? "Offer" : "Gold";
  }
  EXPECT_TRUE(driver.IsActive("Offer/Badge"));
  EXPECT_FALSE(driver.IsActive("Gold/Badge"));

  Place("PurchaseCongratulate");
  Send(Message::RequestPage, {Page::PurchaseBought, ExtensionsBase::GetData<DataAction>(
                                                        ReferenceType::Actions, "actions.goldtopremium")});
  EXPECT_EQ(driver.Text("Reward/Amount"), "1");
  client.Picture("window-purchase");
  Choose("Accept");
  EXPECT_EQ(ui->CurrentPage(), Page::Base);
}

TEST_F(RewardViews, APriceFillsItsFormatAndMaySwapItsLabels) {
  ReferenceRewardUniversal* price = Gold(40);
  // The amount takes the place of {0}, so 40 becomes "x40".
  price->textRight = "x{0}";
  auto* view = ExtensionMethods::Create<ItemPriceView>(UIItemType::ItemPriceView, ui->transform, {price});
  EXPECT_EQ(driver.Text(view->object->name + "/Amount"), "x40");
  EXPECT_FALSE(driver.IsActive(view->object->name + "/Caption"));
  // The same view is filled a second time. With the flag the text goes to Caption, which was
  // hidden before.
  view->Initialize({price, true});
  EXPECT_EQ(driver.Text(view->object->name + "/Caption"), "x40");
  // The expectation has to exist before the call that causes the error.
  engine::ExpectedError error("Error of update ItemPriceView by null IPrice for item ItemPriceView[");
  view->UpdateItem(nullptr);
}

TEST_F(RewardViews, AnExtraRewardCountsUp) {
  auto* cell = client.Make(R"({"template": "UI/Items/Price"})", ui->transform)->Get<ItemPrice>();
  cell->object->name = "Cell";
  cell->UpdateItem(Gold(40));
  // The factor applies to the 40 already shown: 40 * 3 = 120.
  cell->SetExtraReward(3);
  driver.Wait(0.2);
  // Both bounds are strict, so after 0.2 seconds the count must have begun and must not have
  // ended.
  EXPECT_THAT(std::stoi(driver.Text("Cell/Amount")), testing::AllOf(testing::Gt(40), testing::Lt(120)));
  driver.Wait(1);
  EXPECT_EQ(driver.Text("Cell/Amount"), "120");

  ReferenceRewardUniversal* little = Gold(0.7);
  // With this rounding 0.7 counts as zero, and hideZeroAmount then leaves the text empty instead
  // of "0".
  little->round = 1;
  cell->hideZeroAmount = true;
  cell->UpdateItem(little);
  EXPECT_EQ(driver.Text("Cell/Amount"), "");
}

TEST_F(RewardViews, APlaceRowNamesARange) {
  // From place 4, a maxPlace of 10 gives "4-10". Zero, or the same place again, gives the single
  // number.
  for (auto [last, text] : {std::pair{10, "4-10"}, {0, "4"}, {4, "4"}}) {
    auto* row = New<ReferenceRewardPlace>();
    row->place = 4;
    row->maxPlace = last;
    auto* item = ExtensionMethods::Create<ItemRewardPlace>(UIItemType::ItemRewardPlace, ui->transform, {row});
    // The earlier rows stay in the scene, so each needs a name of its own to be found by.
    item->object->name = "Row" + std::to_string(last);
    EXPECT_EQ(driver.Text(item->object->name + "/Caption"), text);
  }
}

}  // namespace
}  // namespace Morvik
