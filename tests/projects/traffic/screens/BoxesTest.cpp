#include <gtest/gtest.h>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/levels/DataLevels.h"
#include "data/values/DataLong.h"
#include "economy/resources/DataResource.h"
#include "engine/device/Input.h"
#include "engine/scene/Scenes.h"
#include "projects/traffic/data/cars/DataUnitTraffic.h"
#include "projects/traffic/screens/boxes/ItemLootboxTraffic.h"
#include "projects/traffic/taxi/run/GameControllerTraffic.h"
#include "projects/traffic/taxi/vehicle/VehicleTraffic.h"
#include "tests/support/TestClient.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik {
namespace {

class TaxiBoxesTest : public testing::Test {
 protected:
  TaxiBoxesTest() {
    client.Run(2);
    ExtensionsBase::Reaction(StaticType::UI, Message::PrivatePolicyAgreed);
    client.Run(2);
  }
  Page CurrentPage() { return BehaviourBase::UI()->CurrentPage(); }
  DataLong* Keys() { return ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.keys"); }
  DataResource* Money() {
    return ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.money");
  }
  DataResource* Parts() {
    return ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.parts");
  }
  DataUnitTraffic* Legendary() {
    return ExtensionsBase::GetDatas<DataUnitsTraffic>(ReferenceType::Units)->NextLegendaryUnit();
  }
  void OpenPage() {
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::LootBoxProcessing, Legendary()});
    client.Run(1);
  }
  std::vector<UI::TRAFFIC::ItemLootboxTraffic*> Boxes() {
    std::vector<UI::TRAFFIC::ItemLootboxTraffic*> boxes;
    for (auto* box : client.scenes.All<UI::TRAFFIC::ItemLootboxTraffic>()) boxes.push_back(box);
    return boxes;
  }
  // Presses it twice. In each frame, whoever has lost a key has its prize.
  void OpenBox(UI::TRAFFIC::ItemLootboxTraffic* box) {
    const int64_t keys = Keys()->Value();
    const double wealth = Money()->Value() + Parts()->Value();
    box->TweenOpenBtn();
    for (int32_t frame = 0; frame < 150; frame++) {
      if (frame == 1) box->TweenOpenBtn();
      client.Frame(0.02);
      const bool isPaid = Keys()->Value() < keys;
      ASSERT_EQ(isPaid, Money()->Value() + Parts()->Value() > wealth);
    }
    EXPECT_EQ(Keys()->Value(), std::max<int64_t>(keys - 1, 0));
  }

  TestClient client{{.project = "taxi"}};
};

TEST_F(TaxiBoxesTest, AWonRunWithTwoKeysLeadsToTheBoxes) {
  Keys()->Set(int64_t{2});
  client.Picture("taxi-keys");
  client.driver.Click("Touch");
  client.Run(1);
  auto* game = client.scenes.First<GameControllerTraffic>();
  game->OnEndMove(game->CurrentTransform()->object->Get<VehicleTraffic>(), true);
  client.Run(3);
  client.driver.Click("Result(Clone)/Window/Next");
  client.Run(4);
  ASSERT_EQ(CurrentPage(), Page::LootBoxProcessing);
  client.Picture("taxi-boxes");

  ASSERT_EQ(Boxes().size(), 9);
  OpenBox(Boxes()[0]);
  client.Picture("taxi-box-opened");
  OpenBox(Boxes()[4]);
  EXPECT_EQ(Keys()->Value(), 0);
  OpenBox(Boxes()[8]);  // without a key
  client.Picture("taxi-boxes-no-key");
  client.Run(5);

  client.driver.Click("LootBoxes(Clone)/Window/Free");
  client.Run(1);
  EXPECT_EQ(Keys()->Value(), 2);
  OpenBox(Boxes()[8]);
  EXPECT_EQ(Keys()->Value(), 1);
}

TEST_F(TaxiBoxesTest, TheTaxiPicksUpTheKeyOnItsRoad) {
  ExtensionsBase::GetDatas<DataLevels>(ReferenceType::Scenes)->SetLevel(2);
  ExtensionsBase::Reaction(StaticType::UI, Message::ToHangar, {Page::Base});
  client.Run(3);
  client.driver.Click("Touch");
  client.Of<engine::Input>().Press(engine::Key::Space);
  for (int32_t i = 0; i < 100 && Keys()->Value() == 0; i++) {
    if (i == 36) client.Picture("taxi-road-key");
    client.Run(0.1);
  }
  client.Of<engine::Input>().Release(engine::Key::Space);
  EXPECT_EQ(Keys()->Value(), 1);
  client.Picture("taxi-got-key");
  client.Run(1);
  EXPECT_EQ(Keys()->Value(), 1);
}

TEST_F(TaxiBoxesTest, AllBoxesHoldWhatTheListPromises) {
  Keys()->Set(int64_t{9});
  OpenPage();
  for (auto* box : Boxes()) box->TweenOpenBtn();
  client.Run(0.5);
  client.Picture("taxi-boxes-flight");
  client.Run(7);
  EXPECT_EQ(Keys()->Value(), 0);
  EXPECT_EQ(Parts()->Value(), 4);
  EXPECT_GE(Money()->Value(), 530);
  EXPECT_LE(Money()->Value(), 730);
  client.Picture("taxi-boxes-all");

  DataUnitTraffic* car = Legendary();
  client.driver.Click("LootBoxes(Clone)/Window/Exit");
  client.Run(1);
  EXPECT_TRUE(car->Bought);
  EXPECT_EQ(Parts()->Value(), 0);
  EXPECT_EQ(CurrentPage(), Page::UnitFreeUpgrade);
  client.Picture("taxi-legendary");
  client.driver.Click("NewCar(Clone)/Window/Select");
  client.Run(1);
  EXPECT_EQ(CurrentPage(), Page::Base);
}

}  // namespace
}  // namespace Morvik
