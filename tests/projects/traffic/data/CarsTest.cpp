/*
 * Checks the records a player has of the cars: progress towards unlocking, prices, purchases, the
 * saved choice and the upgrades. Car fills a list of references and Garage builds fresh player
 * records from it, so a test adds its cars first and calls Garage afterwards. A second call to
 * Garage acts like a new session over the same cars, into which the stored state is then loaded.
 */
#include <gtest/gtest.h>

#include "core/helpers/ExtensionMethods.h"
#include "engine/graphics/Mesh.h"
#include "projects/traffic/data/cars/DataUnitTraffic.h"
#include "tests/support/TestClient.h"

namespace Morvik {
namespace {

class CarsTest : public testing::Test {
 protected:
  ReferenceUnitTraffic* Car(const std::string& id, int64_t rare, PageUnlock page = PageUnlock::Buy) {
    auto* car = New<ReferenceUnitTraffic>();
    car->SetId(id);
    car->rare = rare;
    car->page = page;
    car->prefab = "Cars/" + id;
    // Prices follow the order of the calls: the first car of a test costs 100, the second 200, and
    // so on. The tests tell by the price which car is meant, so the order in which they add cars
    // matters.
    car->price = New<ReferencePriceResource>(ReferenceType::Resources, "resources.money", 100 * (prices_++));
    for (const char* color : {"colors.red", "colors.blue"}) {
      auto* paint = New<ReferenceColorTraffic>();
      paint->SetId(color);
      paint->isDefault = paint->Id() == "colors.red";
      car->colors->items.push_back(paint);
    }
    garage_->items.push_back(car);
    return car;
  }
  // The player's records of these cars.
  DataUnitsTraffic* Garage() {
    // The fixture lets go of the records of an earlier call here, so take pointers to cars anew
    // from the result.
    cars_ = New<DataUnitsTraffic>();
    cars_->SetReference(garage_);
    cars_->Initialization();
    return cars_;
  }

  // Declared first, so it exists before the objects below are made and is destroyed after them.
  TestClient client;
  Ref<ReferenceUnitsTraffic> garage_ = New<ReferenceUnitsTraffic>();
  Ref<DataUnitsTraffic> cars_;
  int32_t prices_ = 1;
};

TEST_F(CarsTest, RunsBringACarNearer) {
  struct Case {
    int64_t carLevel, played;
    double progress;
  };
  // A car of level 5 is already unlocked after 4 played, and one of level 0 from the start.
  const Case cases[] = {{5, 0, 0.2}, {5, 2, 0.33}, {5, 4, 1}, {20, 10, 0.25}, {10, 3, 0.4}, {0, 0, 1}};
  for (const Case& test : cases) {
    ReferenceUnitTraffic* reference = Car("car", 0);
    reference->level = test.carLevel;
    const Ref<DataUnitTraffic> car = Data::Fresh<DataUnitTraffic>(reference);
    car->IncrementProgress(test.played);
    EXPECT_DOUBLE_EQ(car->Progress, test.progress) << test.carLevel << " " << test.played;
    EXPECT_EQ(car->Unlocked(), test.progress == 1);
  }
}

TEST_F(CarsTest, TheNextPriceIsThatOfThePlaceInItsGroup) {
  Car("first", 0)->isDefault = true;
  Car("second", 0);
  Car("third", 0);
  Car("epic", 1, PageUnlock::Ads);
  Car("legend", 5);
  DataUnitsTraffic* cars = Garage();
  const auto price = [&](size_t group) { return cars->PriceByRare()[group].second->Amount(); };
  // The default car is owned already, so the price is that of the second place, 200. Each purchase
  // moves it on by one place, and once all three cars are owned it is back at the first one's 100.
  EXPECT_EQ(price(0), 200);
  cars->GetByModel("second")->BuyByADS();
  EXPECT_EQ(price(0), 300);
  EXPECT_EQ(cars->NextUsualUnit()->ReferenceId(), "third");
  cars->GetByModel("third")->BuyByADS();
  EXPECT_EQ(price(0), 100);
  EXPECT_EQ(cars->NextUsualUnit(), nullptr);
  EXPECT_EQ(cars->NextLegendaryUnit()->ReferenceId(), "legend");
  // The order of the cars is a ring: after the last comes the first, and before the first the
  // last.
  EXPECT_EQ(cars->NextCar(cars->GetByModel("legend"))->ReferenceId(), "first");
  EXPECT_EQ(cars->PreCar(cars->GetByModel("first"))->ReferenceId(), "legend");

  DataUnitTraffic* epic = cars->GetByModel("epic");
  // Three ads are not enough for this car; the fourth makes it the player's.
  for (int i = 0; i < 3; i++) epic->IncrementAds();
  EXPECT_FALSE(epic->Bought);
  epic->IncrementAds();
  EXPECT_TRUE(epic->Bought);
}

TEST_F(CarsTest, AChosenCarThatIsNotThePlayersGivesWay) {
  Car("first", 0)->isDefault = true;
  Car("second", 0);
  DataUnitsTraffic* cars = Garage();
  cars->SetCurrent(cars->GetByModel("second"));
  cars->GetByModel("second")->Progress = 1;  // unlocked, but not bought
  // Red is the default, so the first colour left to buy is blue. Buying it also selects it, as the
  // loaded records show.
  cars->GetByModel("first")->Colors->AvailableToBuy().front()->Buy();
  const Ref<engine::Dictionary> stored = cars->Serialize();

  cars = Garage();
  cars->Load(stored);
  EXPECT_EQ(cars->Current()->ReferenceId(), "first");
  EXPECT_EQ(cars->Current()->Colors->Current()->ReferenceId(), "colors.blue");
  EXPECT_EQ(cars->Current()->Progress, 1);
}

TEST_F(CarsTest, OldGradesBecomeALineForEachStat) {
  ReferenceUnitTraffic* car = Car("old", 0);
  for (int64_t level : {0, 1}) {
    auto* grade = New<ReferenceUnitGradeTraffic>();
    grade->level = level;
    for (SettingName name : {SettingName::Speed, SettingName::Accelerate})
      grade->settings->list.push_back(New<Setting>(name, New<Clamper>(1.0f)));
    car->grades->items.push_back(grade);
  }
  // Has to be set before Deserealize, which turns the grades into lines and makes the draw.
  client.random.Script({1});  // Speed is sold for money alone
  car->Deserealize(Ref<engine::Dictionary>(New<engine::Dictionary>()));

  ASSERT_EQ(car->settings->items.size(), 2u);
  ReferenceUnitSettingTraffic* speed = car->settings->items[0];
  EXPECT_EQ(speed->Id(), "settings.speed");
  // Only grades 0 and 1 exist, so asking for 9 gives the last one.
  EXPECT_EQ(speed->GetGrade(9)->Id(), "settings.speed.grade.1");
  EXPECT_EQ(speed->GetGrade(1)->price->Amount(), 450);
  EXPECT_FALSE(speed->GetGrade(1)->buyByADS);
  EXPECT_TRUE(car->settings->items[1]->GetGrade(1)->buyByADS);

  const Ref<DataUnitTraffic> owned = Data::Fresh<DataUnitTraffic>(car);
  EXPECT_EQ(owned->Settings()->Get(SettingName::Speed)->current, 86);
  DataSettingTraffic* line = owned->SettingsGrades->ItemsOf<DataSettingTraffic>().front();
  // One step from grade 0 reaches grade 1, the last of this line. The car can still be upgraded,
  // since the line for Accelerate has not moved.
  line->LevelUp();
  EXPECT_EQ(owned->Settings()->Get(SettingName::Speed)->current, 93);
  EXPECT_TRUE(line->MaxGrade());
  EXPECT_TRUE(owned->CanUpgrade());
}

}  // namespace
}  // namespace Morvik
