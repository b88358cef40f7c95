#include <gtest/gtest.h>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/levels/DataLevels.h"
#include "economy/resources/DataResource.h"
#include "engine/scene/Scenes.h"
#include "projects/traffic/data/cars/DataUnitTraffic.h"
#include "projects/traffic/screens/garage/ItemUnitUpgradeTraffic.h"
#include "projects/traffic/screens/garage/UnitPreview.h"
#include "projects/traffic/taxi/run/GameControllerTraffic.h"
#include "projects/traffic/taxi/vehicle/VehicleTraffic.h"
#include "tests/support/TestClient.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik {
namespace {

class GarageTest : public testing::Test {
 protected:
  GarageTest() {
    client.Run(2);
    ExtensionsBase::Reaction(StaticType::UI, Message::PrivatePolicyAgreed);
    client.Run(2);
  }
  Page CurrentPage() { return BehaviourBase::UI()->CurrentPage(); }
  DataUnitsTraffic* Cars() { return ExtensionsBase::GetDatas<DataUnitsTraffic>(ReferenceType::Units); }
  DataSettingTraffic* Line(size_t index) {
    return Cars()->Current()->SettingsGrades->ItemsOf<DataSettingTraffic>().at(index);
  }
  DataResource* Money() {
    return ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.money");
  }
  UI::TRAFFIC::ItemUnitUpgradeTraffic* Shown(DataSettingTraffic* line) {
    for (auto* item : client.scenes.All<UI::TRAFFIC::ItemUnitUpgradeTraffic>()) {
      if (item->object->IsActive() && item->Shows(line)) return item;
    }
    return nullptr;
  }
  void Request(const Params& parameters) {
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, parameters);
    client.Run(1);
  }

  void WinFifthLevel() {
    ExtensionsBase::GetDatas<DataLevels>(ReferenceType::Scenes)->SetLevel(4);
    ExtensionsBase::Reaction(StaticType::UI, Message::ToHangar, {Page::Base});
    client.Run(3);
    client.driver.Click("Touch");
    client.Run(1);
    auto* game = client.scenes.First<GameControllerTraffic>();
    game->OnEndMove(game->CurrentTransform()->object->Get<VehicleTraffic>(), true);
    client.Run(3);
    client.driver.Click("Result(Clone)/Window/Next");
    client.Run(4);
  }

  TestClient client{{.project = "taxi"}};
};

TEST_F(GarageTest, AWonFifthLevelLeadsThroughTheUpgradesBackToTheMenu) {
  // A new car would come first.
  for (DataUnitTraffic* car : Cars()->ItemsOf<DataUnitTraffic>()) car->SetBought(true);
  WinFifthLevel();
  ASSERT_EQ(CurrentPage(), Page::Upgrade);
  client.Picture("taxi-upgrade");

  // One grade for money, and the next stat for an advert, as there is none left.
  Money()->Set(500.0);
  client.driver.Click("Upgrade(Clone)/Window/Lines/ItemUnitUpgrade(Clone)/Price/Buy");
  client.Run(0.5);
  EXPECT_EQ(Line(0)->Grade, 1);
  EXPECT_EQ(Money()->Value(), 50);
  EXPECT_TRUE(Shown(Line(0))->Upgraded());
  EXPECT_FALSE(Shown(Line(1))->Upgrade());
  Request({Page::ADSOffer, Page::Upgrade, Cars()->Current(), Line(1)});
  ASSERT_EQ(CurrentPage(), Page::ADSOffer);
  client.Picture("taxi-offer");
  client.driver.Click("ADSOffer(Clone)/Window/Watch");
  client.Run(1);
  ASSERT_EQ(CurrentPage(), Page::Upgrade);
  EXPECT_EQ(Line(1)->Grade, 1);
  EXPECT_TRUE(Shown(Line(0))->Upgraded());
  EXPECT_TRUE(Shown(Line(1))->Upgraded());
  client.Picture("taxi-upgraded");

  client.driver.Click("Upgrade(Clone)/Window/Back");
  client.Run(1);
  EXPECT_EQ(CurrentPage(), Page::Base);
  client.Picture("taxi-after-upgrade");
}

TEST_F(GarageTest, ANewCarAndItsColourAreDriven) {
  DataUnitTraffic* car = Cars()->NextUsualUnit();
  Request({Page::UnitFreeUpgrade, car});
  client.Picture("taxi-new-car");
  client.driver.Click("NewCar(Clone)/Window/Buy");
  client.Run(0.5);
  EXPECT_TRUE(car->Bought);
  EXPECT_NE(Cars()->Current(), car);
  client.driver.Click("NewCar(Clone)/Window/Select");
  client.Run(1);
  EXPECT_EQ(Cars()->Current(), car);
  EXPECT_EQ(CurrentPage(), Page::Base);

  const Ref<DataColorTraffic> color = car->Colors->AvailableToBuy().front();
  Money()->Set(1000.0);
  Request({Page::NewColor, car});
  client.Picture("taxi-new-color");
  client.driver.Click("NewColor(Clone)/Window/Buy");
  client.Run(1);
  EXPECT_EQ(car->Colors->Current(), color);
  EXPECT_EQ(Money()->Value(), 1000 - color->Reference()->Price()->Amount());
  EXPECT_EQ(CurrentPage(), Page::Base);
}

TEST_F(GarageTest, AWonRunThatUnlocksACarOffersIt) {
  DataUnitTraffic* car = Cars()->NextUsualUnit();
  car->Progress = 0.99;
  WinFifthLevel();
  ASSERT_EQ(CurrentPage(), Page::UnitFreeUpgrade);
  EXPECT_TRUE(car->Unlocked());
  EXPECT_FALSE(car->Bought);
  client.Picture("taxi-won-car");
  client.driver.Click("NewCar(Clone)/Window/Skip");
  client.Run(1);
  EXPECT_EQ(CurrentPage(), Page::Base);
}

TEST_F(GarageTest, ThePreviewHoldsOneCar) {
  auto* preview = client.scenes.First<TRAFFIC::UnitPreview>();
  preview->Set(Cars()->NextUsualUnit());
  preview->Set("units.sedan");
  client.Run(0.1);
  EXPECT_EQ(preview->root->ChildCount(), 1);
  EXPECT_EQ(preview->Unit()->name, "Sedan");
  preview->Clear();
  client.Run(0.1);
  EXPECT_EQ(preview->root->ChildCount(), 0);
}

}  // namespace
}  // namespace Morvik
