// Random clicks in both garages, by somebody who watches some adverts and breaks others off.
// GTEST_RANDOM_SEED=7 makes him another.

#include <gtest/gtest.h>

#include <algorithm>
#include <map>
#include <memory>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "economy/resources/DataResource.h"
#include "projects/traffic/data/cars/DataUnitTraffic.h"
#include "projects/traffic/data/launch/DataUnitVelkarro.h"
#include "tests/support/RandomPlayer.h"
#include "tests/support/RunLength.h"
#include "tests/support/ServiceRecorders.h"
#include "tests/support/TestClient.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik {
namespace {

// In each frame the money falls by the prices of what is new.
class Shopper : public TestClient, public RandomPlayer {
 public:
  // What is owned, with its price.
  using Goods = std::map<std::string, double>;

  // TestClient comes first among the bases, so the client is running when RandomPlayer receives
  // it. Both get the same seed, which makes a run repeatable.
  Shopper(const std::string& project, const std::string& money, double start)
      : TestClient({.project = project, .seed = static_cast<uint64_t>(GTEST_FLAG_GET(random_seed))}),
        RandomPlayer(*this, GTEST_FLAG_GET(random_seed)),
        money_(money) {
    Run(2);
    ExtensionsBase::Reaction(StaticType::UI, Message::PrivatePolicyAgreed);
    Run(2);
    adverts_ = ServiceRecorder::Add<AdsRecorder>();
    Money(money_)->Set(start);
    // On the base page he clicks nothing, since Shop leads him back to the garage from there.
    mayClick = [](engine::SceneObject*) { return CurrentPage() != Page::Base; };
  }

  static Page CurrentPage() { return BehaviourBase::UI()->CurrentPage(); }
  static DataResource* Money(const std::string& name) {
    return ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, name);
  }

  void Shop(int32_t steps) {
    // The stock must be taken before the check is hooked in, or the first frame would take
    // everything he owns for new.
    TakeStock();
    const size_t before = owned_.size();
    afterFrame = [this] { CheckPurchase(); };
    for (int32_t i = 0; i < steps && !testing::Test::HasFailure(); i++) {
      if (CurrentPage() == Page::Base) {
        ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Shop});
      } else if (const int32_t choice = Roll(12); choice == 0) {
        Tap(engine::Key::Escape);
      } else if (choice < 4 && adverts_->IsShowing()) {
        EndAdvert(Roll(2) == 0);
      } else {
        // Now and then no advert can be had, so the buttons for them are tried in that state, too.
        adverts_->isAvailable = Roll(5) > 0;
        ClickAnywhere();
      }
      Wait(Any({0.0, 0.1, 0.1, 0.4}));
    }
    while (adverts_->IsShowing()) EndAdvert(true);
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Base});
    Wait(1);
    // Without a purchase, the price checks would have passed without comparing anything.
    EXPECT_GT(owned_.size(), before) << "He has bought nothing:\n" << LastSteps();
  }

 protected:
  // Each thing needs an id that stays the same while he owns it, because a new id counts as a
  // purchase. An id that begins with "surprise " marks a drawn car, whose price is looked up in
  // SurprisePrices instead.
  virtual Goods Owned() = 0;
  // Of a car that is drawn.
  virtual std::vector<double> SurprisePrices() { return {}; }

 private:
  void TakeStock() {
    owned_ = Owned();
    prices_ = SurprisePrices();
    held_ = Money(money_)->Value();
  }

  // Compares this frame with the stock of the last one. If he had 9000, has 8700 and a colour for
  // 300 is new, paid and due are both 300. If nothing is new, due is 0 and the money must not have
  // changed.
  void CheckPurchase() {
    double due = 0;
    bool isSurprise = false;
    for (const auto& [id, price] : Owned()) {
      if (owned_.contains(id)) continue;
      Note("has got " + id);
      due += price;
      isSurprise |= id.starts_with("surprise ");
    }
    const double paid = held_ - Money(money_)->Value();
    if (isSurprise) {
      // What remains after the things with a known price must be one of the prices for a draw.
      // They are those from before the purchase, since it may change them.
      EXPECT_TRUE(std::ranges::count(prices_, paid - due)) << paid << "\n" << LastSteps();
    } else {
      EXPECT_EQ(paid, due) << LastSteps();
    }
    TakeStock();
  }

  void EndAdvert(bool isWatched) {
    Note(isWatched ? "has watched an advert" : "breaks an advert off");
    adverts_->Finish(isWatched);
    // An advert that is broken off must bring nothing, and neither way may cost money.
    EXPECT_TRUE(isWatched || Owned() == owned_);
    EXPECT_GE(Money(money_)->Value(), held_);
    // Takes in what the advert brought, so that the next check doesn't hold it for part of a
    // purchase.
    TakeStock();
  }

  std::string money_;
  AdsRecorder* adverts_ = nullptr;
  Goods owned_;
  std::vector<double> prices_;
  double held_ = 0;
};

class TaxiShopper : public Shopper {
 public:
  TaxiShopper() : Shopper("taxi", "resources.money", 9000) {}
  static DataUnitsTraffic* Cars() { return ExtensionsBase::GetDatas<DataUnitsTraffic>(ReferenceType::Units); }

 protected:
  Goods Owned() override {
    Goods goods;
    for (DataUnitTraffic* car : Cars()->ItemsOf<DataUnitTraffic>()) {
      const std::string id = car->ReferenceId();
      // Cars are drawn here, so the price stays 0 and the check asks SurprisePrices.
      if (car->Bought) goods["surprise " + id] = 0;
      for (DataColorTraffic* color : car->Colors->ItemsOf<DataColorTraffic>()) {
        if (color->Bought) goods[id + " " + color->ReferenceId()] = color->Price()->Amount();
      }
      for (DataSettingTraffic* line : car->SettingsGrades->ItemsOf<DataSettingTraffic>()) {
        // Each grade reached is a thing of its own, so going from 1 to 2 adds one entry with the
        // price of grade 2.
        for (int64_t grade = 1; grade <= line->Grade; grade++)
          goods[id + " " + line->ReferenceId() + std::to_string(grade)] =
              line->GetGrade(grade)->price->Amount();
      }
    }
    return goods;
  }
  std::vector<double> SurprisePrices() override {
    std::vector<double> prices;
    for (const auto& [rare, price] : Cars()->PriceByRare()) prices.push_back(price->Amount());
    return prices;
  }
};

class LaunchShopper : public Shopper {
 public:
  LaunchShopper() : Shopper("launch", "resources.soft", 9000) {}
  static DataUnitsVelkarro* Cars() {
    return ExtensionsBase::GetDatas<DataUnitsVelkarro>(ReferenceType::Units);
  }

 protected:
  Goods Owned() override {
    Goods goods;
    for (DataUnitVelkarro* car : Cars()->ItemsOf<DataUnitVelkarro>()) {
      if (car->Bought) goods[car->ReferenceId()] = car->Reference()->Price()->Amount();
      for (DataItemsVelkarro* items : {car->Kits.Get(), car->Jets.Get(), car->Colors.Get()}) {
        for (DataItemVelkarro* item : items->ItemsOf<DataItemVelkarro>()) {
          if (item->Bought) goods[item->ReferenceId()] = item->Price()->Amount();
        }
        // Checked in every frame through Owned: trying something on must not make it the current
        // item before it is paid for.
        EXPECT_TRUE(items->Current()->Bought) << "What is only tried on isn't worn";
      }
    }
    // The value is part of the id, so each change of the factor looks like a new thing that costs
    // 800. The value he starts with is already in the first stock.
    goods["factor " + std::to_string(Money("resources.resultModificator")->Value())] = 800;
    return goods;
  }
};

template <class Player>
void ShopAround() {
  const auto player = std::make_unique<Player>();
  player->Shop(engine::RunLength(200, 1000));
  // Stops here if there is no current car, as the next line reads from it.
  ASSERT_TRUE(Player::Cars()->Current());
  EXPECT_TRUE(Player::Cars()->Current()->Bought);
}

TEST(GarageSoak, TheTaxiGarageTakesExactlyItsPrices) { ShopAround<TaxiShopper>(); }
TEST(GarageSoak, TheLaunchGarageTakesExactlyItsPrices) { ShopAround<LaunchShopper>(); }

}  // namespace
}  // namespace Morvik
