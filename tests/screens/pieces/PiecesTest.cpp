/*
 * Drives reward, picture, stat and advert pieces of the interface through bus messages, direct
 * calls and simulated time, and checks balances, objects and label texts. The reward tests share a
 * fixture with a panel, a counter and the balance at the start; a rank sent over the bus goes
 * through a delay, a burst and coins to a payment. A separate test runs two clients in turn on one
 * data folder. The other tests share just the setup and make their pieces themselves.
 */
#include "core/values/Clamper.h"
#include "data/stats/Setting.h"
#include "data/values/DataLong.h"
#include "economy/prices/ReferencePriceAds.h"
#include "economy/ranks/ReferenceRank.h"
#include "economy/resources/DataResource.h"
#include "engine/graphics/Texture.h"
#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/objects/Dictionary.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "screens/pieces/AdvertWait.h"
#include "screens/pieces/ItemCharacterView.h"
#include "screens/pieces/ItemImage.h"
#include "screens/pieces/PanelAddResources.h"
#include "tests/ui/UiTest.h"
#include "ui/displays/DataView.h"
#include "ui/pages/Page.h"

namespace Morvik {

// Keeps what it was made with.
class PayloadItem : public ListItem {
 public:
  void Initialize(const Params& parameters) override { payload = parameters; }

  Params payload;
};
ENGINE_TYPE(PayloadItem)

namespace {

TestSetup PiecesSetup(const std::string& dataFolder = "") {
  const std::string item = R"({"Rectangle": {}, "PayloadItem": {}})";
  // The waits in the reward tests lean on these defaults: delay 2, time 1 and ten sprites. Change
  // one, and the checks at 2.3 or 2.8 seconds may no longer meet the flight where they expect it.
  return {
      .project = "hub",
      .files = {{"Scenes/boot.json", R"({"objects": {"Services": {"template": "System/Services"}}})"},
                {"UI/Items/ItemType/ItemCoin.json", item},
                {"UI/Items/ItemType/ItemMessage.json", item},
                {"Catalogue/Longs.json", R"({"class": "ReferenceLongs", "items": [{"id": "longs.language"},
                      {"id": "longs.delay", "defaultValue": 2}, {"id": "longs.time", "defaultValue": 1},
                      {"id": "longs.sprites", "defaultValue": 10}, {"id": "longs.daily"}, {"id": "longs.daily.days"},
                      {"id": "longs.adsmediation"}, {"id": "longs.adsmediation.order"}]})"}},
      .dataFolder = dataFolder};
}

DataResource* GoldRecord() {
  return ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.gold");
}

ReferenceRewardUniversal* FiftyGold() {
  auto* reward = New<ReferenceRewardUniversal>(ReferenceType::Resources, "resources.gold", 50);
  reward->category = "rank";
  return reward;
}

class RewardFlight : public UiTest {
 protected:
  // The members below are made before this body runs, so the counter already exists here. It has
  // to be registered for gold, because without an active counter the payment comes without waiting
  // for a flight.
  RewardFlight() : UiTest(PiecesSetup()) {
    Request({Page::Main});
    ui->Reaction(Message::RegisterResourceElements, {GoldRecord(), counter});
  }

  void Grant(int32_t rewards = 1) {
    auto* rank = New<ReferenceRank>();
    for (; rewards > 0; rewards--) rank->rewards->items.push_back(FiftyGold());
    ui->Reaction(Message::AnimateResources, {rank});
  }
  double Gained() { return GoldRecord()->Value() - before; }
  // The template Coin has an Image too, but it is inactive and not counted, so zero means that no
  // coin is under the panel.
  size_t Coins() { return panel->object->GetAllBelow<engine::Image>().size(); }

  PanelAddResources* panel =
      Make<PanelAddResources>("Flight", R"("PanelAddResources": {"coinTemplate": "Coin", "part": "Burst",
      "delay": ["Longs", "longs.delay"], "time": ["Longs", "longs.time"], "sprites": ["Longs", "longs.sprites"]},
      "children": {"Coin": {"active": false, "Image": {}}, "Burst": {"ParticleSystem": {}}})");
  engine::Image* counter =
      Make<engine::Image>("Counter", R"("Rectangle": {"position": [300, 800]}, "Image": {})");
  double before = GoldRecord()->Value();
};

TEST_F(RewardFlight, ItIsPaidOnceWithTheLastCoin) {
  panel->part->Stop();
  Grant();
  driver.Wait(1);
  EXPECT_FALSE(panel->part->IsPlaying());
  driver.Wait(0.2);
  EXPECT_TRUE(panel->part->IsPlaying());
  driver.Wait(0.8);
  EXPECT_EQ(Coins(), 0u);
  driver.Wait(0.8);
  ASSERT_EQ(Coins(), 10u);
  // Coins are numbered from 0, so 9 is the last of ten. The link turns false when the coin is
  // destroyed, which ends the loop below.
  const Link<engine::Image> tenth = driver.Get<engine::Image>("resources.gold 9");
  bool reachedCounter = false;
  for (int32_t frame = 0; frame < 200 && tenth; frame++) {
    // Nothing may be paid while the tenth coin exists, so the 50 found after the loop arrives in
    // the frame that removes it.
    ASSERT_EQ(Gained(), 0);
    reachedCounter = tenth->transform->IsBelow(counter->transform);
    driver.Frame();
  }
  EXPECT_TRUE(reachedCounter);
  EXPECT_EQ(Gained(), 50);
  driver.Wait(1);
  EXPECT_EQ(Coins(), 0u);
  EXPECT_EQ(counter->transform->ChildCount(), 0);
  panel->object->SetActive(false);
  EXPECT_EQ(Gained(), 50);
}

TEST_F(RewardFlight, TwoAtOnceAreStaggered) {
  Grant(2);
  // Running times from the grant: no coins at 4.0, ten and not twenty at 4.8, one payment of 50 at
  // 7.0 and both at 9.5.
  driver.Wait(4);
  EXPECT_EQ(Coins(), 0u);
  driver.Wait(0.8);
  EXPECT_EQ(Coins(), 10u);
  driver.Wait(2.2);
  EXPECT_EQ(Gained(), 50);
  driver.Wait(2.5);
  EXPECT_EQ(Gained(), 100);
}

TEST_F(RewardFlight, ItWaitsForTheMainPage) {
  Request({Page::Shop});
  Grant();
  driver.Wait(6);
  EXPECT_EQ(Coins(), 0u);
  EXPECT_EQ(Gained(), 0);
  Request({Page::Main});
  driver.Wait(6);
  EXPECT_EQ(Gained(), 50);
}

TEST_F(RewardFlight, NothingIsLostOrPaidTwice) {
  const std::function<void()> interruptions[] = {
      [&] { client.Pause(true), driver.Frame(), client.Pause(false); },
      [&] { panel->object->SetActive(false), panel->object->SetActive(true); },
      [&] { engine::Scenes::DestroyNow(panel->object); }};
  for (const auto& interrupt : interruptions) {
    before = GoldRecord()->Value();
    Grant();
    driver.Wait(2.3);
    ASSERT_EQ(Gained(), 0);
    interrupt();
    // Checked with no further frame in between, so in the second and third cases the payment has
    // to happen inside SetActive or DestroyNow itself.
    EXPECT_EQ(Gained(), 50);
    driver.Wait(3);
    EXPECT_EQ(Gained(), 50);
    EXPECT_EQ(counter->transform->ChildCount(), 0);
  }
}

TEST_F(RewardFlight, ItIsPaidWithoutACounter) {
  counter->object->SetActive(false);
  Grant();
  driver.Wait(0.2);
  EXPECT_EQ(Gained(), 50);
  counter->object->SetActive(true);
  before = GoldRecord()->Value();
  Grant();
  driver.Wait(2.3);
  engine::Scenes::Destroy(counter->object);
  driver.Wait(3);
  EXPECT_EQ(Gained(), 50);
  EXPECT_EQ(Coins(), 0u);
  Grant();
  // No frame passes after Grant, so with the counter gone the payment is immediate: 50 from before
  // plus 50.
  EXPECT_EQ(Gained(), 100);
}

// Uses plain clients instead of the fixture, because one client must end before the next begins.
// The folder is declared outside the block and outlives both.
TEST(RewardFlightAtTheEnd, WhatStillFliesIsSaved) {
  engine::TemporaryFolder folder;
  double expected = 0;
  {
    TestClient client(PiecesSetup(folder.Path()));
    client.driver.Wait(0.5);
    auto* counter =
        client.Make(R"({"Rectangle": {}, "Image": {}, "PanelAddResources": {}})")->Get<engine::Image>();
    client.driver.Frame();
    auto* rank = New<ReferenceRank>();
    rank->rewards->items.push_back(FiftyGold());
    expected = GoldRecord()->Value() + 50;
    ExtensionsBase::Reaction(StaticType::UI, Message::RegisterResourceElements, {GoldRecord(), counter});
    ExtensionsBase::Reaction(StaticType::UI, Message::AnimateResources, {rank});
    // Still unpaid here, so the 50 that the second client reads must be added and saved while the
    // first one is torn down.
    ASSERT_LT(GoldRecord()->Value(), expected);
  }
  TestClient client(PiecesSetup(folder.Path()));
  client.driver.Wait(0.5);
  EXPECT_EQ(GoldRecord()->Value(), expected);
}

class Pieces : public UiTest {
 protected:
  Pieces() : UiTest(PiecesSetup()) {}
};

TEST_F(Pieces, CoinsAndMessagesAreSpawnedOnRequest) {
  engine::SceneObject* panel =
      Make("Coins", R"("PanelCoinsAnimator": {"itemsRoot": ".", "targetRect": "."})");
  engine::Transform* origin = Make("Origin", R"("Image": {})")->transform;
  ui->Reaction(Message::SpawnCoin, {3});
  ui->Reaction(Message::RespawnMessage, {"+5"});
  for (int32_t count : {-1, 0, 3}) ui->Reaction(Message::SpawnCoin, {origin, count, false, true});
  ui->Reaction(Message::RespawnMessage, {origin, "+5"});
  const std::vector<PayloadItem*> items = panel->GetAllBelow<PayloadItem>();
  ASSERT_EQ(items.size(), 5u);
  // Get counts among the values of the asked type: transform 0 is the origin, transform 1 the
  // target, here the panel itself, and bool 1 the second flag.
  EXPECT_EQ(items[3]->payload.Get<engine::Transform>(0), origin);
  EXPECT_EQ(items[3]->payload.Get<engine::Transform>(1), panel->transform);
  EXPECT_TRUE(items[3]->payload.Get<bool>(1));
  EXPECT_EQ(items[4]->payload.Get<std::string>(), "+5");
}

TEST_F(Pieces, APictureAlwaysComesHome) {
  for (const std::string view : {"", R"(, "UTView": {})"}) {
    auto* item = Make<ItemImage>("Picture", R"("Image": {}, "ItemImage": {})" + view);
    const engine::Vector3 home = item->transform->Position();
    const auto distance = [&] { return std::abs(item->transform->Position().x - home.x); };
    int32_t ends = 0;
    const auto fly = [&] {
      item->AnimateMovingFrom(home + engine::Vector3(200, 0, 0), "", {ui, [&] { ends++; }});
    };
    item->SetState(false, "");
    EXPECT_EQ(item->Image()->color.a, 0);
    fly();
    EXPECT_EQ(item->Image()->color.a, 1);
    // The picture waits at its start, 200 away, for at least 0.9 seconds, so the second flight
    // begins while it is displaced. If that flight took the current place for home, it would end
    // 200 off.
    driver.Wait(0.9);
    EXPECT_NEAR(distance(), 200, 0.01);
    fly();
    driver.Wait(5);
    EXPECT_NEAR(distance(), 0, 0.01);
    EXPECT_EQ(ends, 1);

    fly();
    driver.Wait(1.1);
    // Switching it off in mid flight brings it home at once and still reports the end, so a caller
    // that waits for the end is not left hanging.
    item->object->SetActive(false);
    EXPECT_NEAR(distance(), 0, 0.01);
    EXPECT_EQ(ends, 2);
  }
}

TEST_F(Pieces, SegmentsLightUpWithTheStat) {
  auto* bar =
      Make<ItemCharacterView>("Bar", R"("ItemCharacterView": {"rectValues": ".", "textAmount": "Amount"},
      "children": {"Amount": {"Label": {}}})");
  const auto lit = [&] {
    return std::ranges::count_if(bar->object->GetAllBelow<ItemImage>(), &ItemImage::Enabled);
  };
  // One segment is lit even at 0 and another is added per full 20: 79 holds 3 full steps, which
  // gives 4 segments, while 80 gives 5.
  for (auto [value, segments] : {std::pair{0.0f, 1}, {20.0f, 2}, {79.0f, 4}, {80.0f, 5}}) {
    bar->Initialize({New<Setting>(SettingName::Speed, New<Clamper>(0.0f, value, 100.0f))});
    EXPECT_EQ(lit(), segments) << value;
  }
  EXPECT_EQ(driver.Text("Bar/Amount"), "80 ");

  // The first segment is destroyed and the limit set to three; the refill has to restore the lost
  // place at the front. The amount 2.6 gives the key that ends in 3.
  bar->object->GetBelow<ItemImage>()->DestroySelf();
  bar->maxValuesItems = 3;
  bar->needsTranslateValues = {SettingName::Speed};
  bar->UpdateItem(New<Setting>(SettingName::Speed, New<Clamper>(0.0f, 2.6f, 100.0f)));
  driver.Frame();
  EXPECT_EQ(bar->object->GetAllBelow<ItemImage>().size(), 3u);
  EXPECT_TRUE(bar->object->GetBelow<ItemImage>()->Enabled()) << "the new one stands where the lost one stood";
  EXPECT_EQ(driver.Text("Bar/Amount"), "settings.speed.3");
}

TEST_F(Pieces, TheButtonForAnAdvertCountsTheTimeUntilTheNext) {
  client.clock.SetUtc(client.clock.Utc());  // from now on it goes with the frames
  const Ref<ReferencePriceAds> price = New<ReferencePriceAds>();
  price->requirement->SetTimeResource("resources.time.daily");
  price->requirement->SetSeconds(3);
  auto* wait = Make<AdvertWait>("Advert", R"("AdvertWait": {"cover": "Clock", "offer": "Film",
      "text": "Text", "waitKey": "{1} in {0}", "offerKey": "Upgrade"},
      "children": {"Clock": {}, "Film": {}, "Text": {"Label": {}}})");
  int32_t ends = 0;
  wait->ended.Add(ui, [&] { ends++; });
  const auto expect = [&](const std::string& text, bool isOn) {
    EXPECT_EQ(driver.Text("Advert/Text"), text);
    EXPECT_EQ(driver.IsActive("Advert/Clock"), isOn);
    EXPECT_EQ(driver.IsActive("Advert/Film"), !isOn);
  };
  wait->Follow(price);
  expect("Upgrade", false);
  price->requirement->Update(nullptr);  // an advert is watched, maybe on another page
  expect("Upgrade in 00:03", true);
  // Leaves 1.5 of 3 seconds, shown as 00:02; the next wait makes 3.2 in all and passes the end.
  driver.Wait(1.5);
  expect("Upgrade in 00:02", true);
  driver.Wait(1.7);
  expect("Upgrade", false);
  EXPECT_EQ(ends, 1);

  price->requirement->Update(nullptr);
  wait->object->SetActive(false);
  // The time runs out while the piece is switched off; once shown again it has the offer and has
  // reported this second end once.
  driver.Wait(4);
  wait->object->SetActive(true);
  expect("Upgrade", false);
  EXPECT_EQ(ends, 2);
}

TEST_F(Pieces, ARowOfLabelsStopsAtItsLast) {
  const Ref<DataView> view = New<DataView>();
  view->dataTexts = {Make<engine::TextGraphic>("Level", R"("Label": {})")};
  auto* values = New<engine::Dictionary>();
  // Two values for one label: 7 goes to the label and 250 finds none, which must not run past the
  // list.
  values->Set("level", 7);
  values->Set("gold", 250);
  view->Set(values);
  EXPECT_EQ(driver.Text("Level"), "7");
}

}  // namespace
}  // namespace Morvik
