/*
 * Plays the offers that give a captain something: the roulette, the earnings made while away, the
 * speed boost and the random bonuses. A test typically opens the offer, clicks its Gems or Advert
 * button and then compares gems, gold, the page or the guide's step. Adverts taken over with
 * TakeOverAdverts stay open until the test calls Finish, with true for watched and false for
 * broken off, which lets it act in between. Some tests restart the game between the offer and the
 * payment, to see that nothing is lost or paid twice.
 */
#include <gmock/gmock.h>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/values/DataString.h"
#include "economy/bonuses/DataRandomBonus.h"
#include "economy/bonuses/DataTimeBonus.h"
#include "economy/boxes/DataLootBox.h"
#include "economy/resources/DataResource.h"
#include "economy/tutorials/DataTutorials.h"
#include "engine/ui/canvas/Pointers.h"
#include "engine/ui/widgets/Button.h"
#include "projects/merge/guide/PanelTutorial.h"
#include "projects/merge/screens/roulette/WindowRoulette.h"
#include "tests/projects/merge/Harbour.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/RunUntil.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik {

namespace {

// A wheel of gems only, so that a prize can be seen in one number.
constexpr const char* wheel = R"({
  "class": "ReferenceLootBoxes",
  "items": [{
    "id": "roulettes.main",
    "price": {"resource": ["Resources", "resources.gems"], "amount": 3, "category": "x"},
    "adsPrice": {"resource": ["Resources", "resources.ads"], "amount": -1, "placementId": "roulette"},
    "resourceTimer": {"timeResource": "resources.timeRoulette", "seconds": 3600},
    "rewards": {"items": [
      {"id": "a", "weight": 0, "resource": ["Resources", "resources.gems"], "amount": 1, "category": "x"},
      {"id": "b", "weight": 0, "resource": ["Resources", "resources.gems"], "amount": 2, "category": "x"},
      {"id": "c", "weight": 9, "resource": ["Resources", "resources.gems"], "amount": 50, "category": "x"}
    ]}
  }]
})";

// Looks the gems up at each call, so that no test carries a pointer across a Restart.
DataResource* Gems() {
  return ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.gems");
}

// Asks for the page by message and then waits 0.6 s, so that the window stands before a test
// clicks in it.
void Open(Harbour& harbour, Page page) {
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {page});
  harbour.Run(0.6);
}

}  // namespace

TEST(MergeRoulette, StopsOnThePrizeThatItPays) {
  // Of the three prizes just c has a weight, 9 against 0 and 0, so the draw is certain: 3 gems go
  // and 50 come.
  Harbour harbour({.files = {{"Catalogue/Roulettes.json", wheel}}});
  Gems()->Set(3);
  Open(harbour, Page::Roulette);
  harbour.Hand().Click("Roulette(Clone)/Window/Gems");
  harbour.Run(1);
  auto* window = harbour.Client().scenes.First<WindowRoulette>();
  ASSERT_TRUE(window->IsSpinning());
  EXPECT_EQ(Gems()->Value(), 0);
  // Nothing interrupts it.
  harbour.Hand().Click("Roulette(Clone)/Window/Advert");
  harbour.Hand().Click("Roulette(Clone)/Window/Close");
  harbour.Run(0.5);
  EXPECT_TRUE(window->OnScreen());
  RunUntil(
      harbour.Client(), "the wheel stops", [&] { return !window->IsSpinning(); }, 20);
  EXPECT_EQ(Gems()->Value(), 50);
  // Place 2 is the entry c. When its Up has a y near 1 it points straight up, so the wheel rests
  // on the prize that was paid.
  const engine::Vector3 prize = window->rewardPlaces[2]->Up();
  EXPECT_NEAR(prize.y, 1, 0.001);
  harbour.Run(0.5);
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::CongratulationRoulette);
}

// A spin takes the price at once and pays when the wheel stops. If the game ends in between, the
// next start must pay the 50, and the start after that must not pay them again.
TEST(MergeRoulette, PaysAfterARestartWhatTheWheelHadNotReached) {
  Harbour harbour({.files = {{"Catalogue/Roulettes.json", wheel}}});
  Gems()->Set(3);
  Open(harbour, Page::Roulette);
  harbour.Hand().Click("Roulette(Clone)/Window/Gems");
  harbour.Run(1.5);
  ASSERT_EQ(Gems()->Value(), 0);
  harbour.Restart(1, true);
  harbour.Run(0.5);
  EXPECT_EQ(Gems()->Value(), 50);
  harbour.Restart();
  harbour.Run(0.5);
  EXPECT_EQ(Gems()->Value(), 50);
}

TEST(MergeRoulette, DrawsNothingThatWouldAddNothing) {
  const std::string fields = R"({"items": [
      {"id": "a", "weight": 1000000, "resource": ["TimeBonuses", "timeBonuses.speedboost"], "amount": 1},
      {"id": "b", "weight": 1000000, "resource": ["TimeWarps", "timeWarps.5m"], "amount": 1},
      {"id": "c", "weight": 1, "resource": ["Resources", "resources.gems"], "amount": 50, "category": "x"}
    ]})";
  std::string prizes = wheel;
  // The first match of this text is the start of the rewards, since the outer list does not follow
  // its brace directly. All from there on is replaced, and the added brackets close the roulette,
  // the list and the whole.
  prizes.replace(prizes.find("{\"items\": ["), std::string::npos, fields + "}]}");
  Harbour harbour({.files = {{"Catalogue/Roulettes.json", prizes}}});
  // With the boost filled up below and no ship put in the harbour to earn for a time warp, a and b
  // would add nothing. They must leave the draw: by weight alone c would come once in 2,000,001
  // times.
  auto* boost = ExtensionsBase::GetData<DataTimeBonus>(ReferenceType::TimeBonuses, "timeBonuses.speedboost");
  Gems()->Set(3);
  Open(harbour, Page::Roulette);
  while (!boost->IsFull()) boost->Activate();
  harbour.Hand().Click("Roulette(Clone)/Window/Gems");
  RunUntil(
      harbour.Client(), "it is paid",
      [] { return BehaviourBase::UI()->CurrentPage() == Page::CongratulationRoulette; }, 20);
  EXPECT_EQ(Gems()->Value(), 50);
}

TEST(MergeNight, IsOfferedAtTheNextStartAndPaidByClosing) {
  Harbour harbour;
  harbour.Put(0, 1, UnitState::Busy);
  harbour.Run(0.2);
  const double rate = harbour.Slots()->EarningInSecond();
  const double before = harbour.Gold();
  harbour.Restart(36'000);
  RunUntil(
      harbour.Client(), "it is offered",
      [&] { return BehaviourBase::UI()->CurrentPage() == Page::OfflineEarning; }, 5);
  harbour.Run(0.5);
  harbour.Hand().Click("OfflineEarning(Clone)/Window/Close");
  harbour.Run(0.5);
  // Ten hours away pay for 7,200 s, which is two hours at the rate read before the restart. The
  // margin of five seconds' earnings covers what the ship brings in while the test runs.
  EXPECT_NEAR(harbour.Gold() - before, rate * 7200, rate * 5);
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::Main);
}

TEST(MergeBoost, IsAPresentOnceWhenTheGuideAsksForIt) {
  struct Case {
    int64_t step;
    const char* lesson;
    const char* button;
    std::vector<double> gems;  // after each press
  };
  // In the first two rows the first press leaves 3 gems more than its price explains: 100 - 3 + 3
  // is 100 for gems, and 100 + 3 is 103 for the advert. Later presses cost the plain 3 or nothing,
  // and under the other lesson or at step 30 the first press for gems costs 3 as well.
  const Case cases[] = {
      {20, "tutorials.main", "Gems", {100, 97, 94}},
      {20, "tutorials.main", "Advert", {103, 103, 103}},
      {20, "tutorials.final", "Gems", {97, 94}},
      {30, "tutorials.main", "Gems", {97, 94}},
  };
  for (const auto& [step, lesson, button, gems] : cases) {
    Harbour harbour({.step = step});
    harbour.Client().scenes.First<PanelTutorial>()->ChangeTutorial(lesson);
    Open(harbour, Page::SpeedBoost);
    // Set after opening, since opening alone can bring gems, as the next test shows, and would
    // shift the numbers.
    Gems()->Set(100);
    for (const double left : gems) {
      harbour.Hand().Click(std::string("SpeedBoost(Clone)/Window/") + button);
      harbour.Run(0.3);
      EXPECT_EQ(Gems()->Value(), left) << step << " " << lesson << " " << button;
    }
  }
}

// The first opening at step 19 brings 3 gems. Two restarts and openings later the sum is still 3
// above the start, not 6 or 9.
TEST(MergeBoost, TheGuidePaysForItOnce) {
  Harbour harbour({.step = 19});
  const double before = Gems()->Value();
  for (int32_t start = 0; start < 3; start++) {
    Open(harbour, Page::SpeedBoost);
    EXPECT_EQ(Gems()->Value(), before + 3) << start;
    harbour.Restart();
  }
}

TEST(MergeBoost, TakesTheGuideOnForGemsAndForAnAdvert) {
  for (const char* button : {"Gems", "Advert"}) {
    Harbour harbour({.step = 20});
    const auto* guide =
        ExtensionsBase::GetData<DataTutorial>(ReferenceType::Tutorials, DataTutorials::mainId);
    Open(harbour, Page::SpeedBoost);
    harbour.Hand().Click(std::string("SpeedBoost(Clone)/Window/") + button);
    harbour.Run(0.3);
    EXPECT_EQ(guide->Step(), 21) << button;
    EXPECT_EQ(harbour.Hand().Text("SpeedBoost(Clone)/Window/Message"),
              ExtensionMethods::Translate("speed_text"))
        << button;
  }
}

TEST(MergeBoost, IsFreeAgainAfterAWhileAndAtOnceForGems) {
  Harbour harbour;
  Gems()->Set(100);
  const auto end = [] {
    return ExtensionsBase::GetData<DataTimeBonus>(ReferenceType::TimeBonuses, "timeBonuses.speedboost")
        ->EndTS();
  };
  // A press counts when it moves the end of the boost further out; a refused one leaves it where
  // it was.
  const auto press = [&](const char* button) {
    const double before = end();
    harbour.Hand().Click(std::string("SpeedBoost(Clone)/Window/") + button);
    harbour.Run(0.3);
    return end() > before;
  };
  Open(harbour, Page::SpeedBoost);
  EXPECT_TRUE(press("Advert"));
  EXPECT_FALSE(press("Advert"));
  EXPECT_THAT(harbour.Hand().Text("SpeedBoost(Clone)/Window/Advert/Wait"), testing::StartsWith("Free in 0"));
  harbour.Client().Picture("merge-boost-wait");
  EXPECT_TRUE(press("Gems"));
  // After the 110 s the advert still has to wait, and after 10 more it is free, so the end of the
  // wait lies between the two.
  harbour.Restart(110);
  Open(harbour, Page::SpeedBoost);
  EXPECT_FALSE(press("Advert"));
  harbour.Run(10);
  EXPECT_TRUE(press("Advert"));
}

TEST(MergeBoost, TheGuideNeverWaitsForIt) {
  Harbour harbour({.step = 20});
  AdsRecorder* ads = harbour.TakeOverAdverts();
  const auto* guide = ExtensionsBase::GetData<DataTutorial>(ReferenceType::Tutorials, DataTutorials::mainId);
  Open(harbour, Page::SpeedBoost);
  // The broken-off advert comes first: it must leave the guide at step 20 and start no wait, so
  // that the second can be shown at once. The watched one then moves the guide and starts the
  // wait.
  for (const bool isWatched : {false, true}) {
    harbour.Hand().Click("SpeedBoost(Clone)/Window/Advert");
    harbour.Run(0.3);
    ASSERT_TRUE(ads->IsShowing());
    ads->Finish(isWatched);
    harbour.Run(1.1);
    EXPECT_EQ(guide->Step(), isWatched ? 21 : 20);
    EXPECT_EQ(harbour.Hand().IsActive("SpeedBoost(Clone)/Window/Advert/Wait"), isWatched);
  }
}

// But for the crates, of which they bring more.
TEST(MergeBoost, GemsBuyOnPhonesOnlyWhatIsFreeAtOnceElsewhere) {
  for (const bool isPhone : {false, true}) {
    Harbour harbour({.phone = isPhone});
    harbour.Put(0, 2);
    // Tells whether the window sells for gems, and checks on the way that the advert is there and
    // that Or stands exactly when Gems does.
    const auto sellsForGems = [&](const std::string& window, const Params& request) {
      harbour.Open(request);
      const std::string path = window + "(Clone)/Window/";
      EXPECT_TRUE(harbour.Hand().IsActive(path + "Advert"));
      EXPECT_EQ(harbour.Hand().IsActive(path + "Or"), harbour.Hand().IsActive(path + "Gems"));
      return harbour.Hand().IsActive(path + "Gems");
    };
    const auto bonus = [](const char* id) {
      return ExtensionsBase::GetData<DataRandomBonus>(ReferenceType::RandomBonuses, id);
    };
    EXPECT_EQ(sellsForGems("FreeUpgrade", {Page::UnitFreeUpgrade, harbour.Slot(0)}), isPhone);
    EXPECT_EQ(sellsForGems("RandomBonus", {Page::RandomBonus, bonus("randomBonuses.earnings")}), isPhone);
    // Both bonuses share one window, so the first offer is closed before the second is opened in
    // it.
    harbour.CloseWindow();
    harbour.Run(0.5);
    EXPECT_TRUE(sellsForGems("RandomBonus", {Page::RandomBonus, bonus("randomBonuses.goldboxes")}));
  }
}

// The chest of a new level opens before its gems have reached the counter.
TEST(MergeBoost, GemsThatComeInWhileAnOfferIsOpenPayForIt) {
  Harbour harbour;
  Gems()->Set(0);
  harbour.Open({Page::RandomBonus, ExtensionsBase::GetData<DataRandomBonus>(ReferenceType::RandomBonuses,
                                                                            "randomBonuses.goldboxes")});
  const auto* button = harbour.Hand().Find("RandomBonus(Clone)/Window/Gems")->Get<engine::Button>();
  EXPECT_FALSE(button->interactable);
  // No time runs between this and the check, so the button has to follow the counter itself. The
  // offer costs 6: of the 20 gems 14 are left.
  Gems()->Increment(20);
  EXPECT_TRUE(button->interactable);
  harbour.Hand().Click("RandomBonus(Clone)/Window/Gems");
  harbour.Run(0.3);
  EXPECT_EQ(Gems()->Value(), 14);
}

// A tap would lead to the quests, and from there back to a window that has lost its offer.
TEST(MergeNight, TheCounterOfGemsTakesNoTapDuringAnOffer) {
  Harbour harbour;
  harbour.Put(0, 1, UnitState::Busy);
  harbour.Put(1, 2);
  harbour.Run(0.2);
  harbour.Restart(36'000);
  // Hits the screen where the counter stands and asks whether the counter takes the tap. If
  // something else lies above it or nothing is hit, the answer is no.
  const auto takesTap = [&] {
    harbour.Run(1);
    const std::string counter = "ItemResource [resources.gems]";
    const engine::SceneObject* hit = engine::Pointers::Hit(harbour.Hand().Position(counter));
    return hit && hit->transform->IsBelow(harbour.Hand().Find(counter)->transform);
  };
  EXPECT_FALSE(takesTap());
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::OfflineEarning);
  harbour.Open({Page::UnitFreeUpgrade, harbour.Slot(1)});
  EXPECT_FALSE(takesTap());
  // The shop is the counter-proof: without an offer the same spot takes the tap, so the two
  // refusals above do not come from a wrong position.
  harbour.Open({Page::Shop});
  EXPECT_TRUE(takesTap());
}

// Adverts that are missing, broken off or late

TEST(MergeRoulette, SpinsOnlyForAnAdvertThatWasWatched) {
  Harbour harbour({.files = {{"Catalogue/Roulettes.json", wheel}}});
  AdsRecorder* ads = harbour.TakeOverAdverts();
  Open(harbour, Page::Roulette);
  auto* window = harbour.Client().scenes.First<WindowRoulette>();
  auto* roulette = ExtensionsBase::GetData<DataLootBox>(ReferenceType::LootBoxes, "roulettes.main");
  const double spins = roulette->GetCount(BehaviourBase::Payer());
  // Finish ends the advert that the click has opened. A broken-off one must use up no spin, a
  // watched one exactly one.
  const auto watch = [&](bool toTheEnd) {
    harbour.Hand().Click("Roulette(Clone)/Window/Advert");
    harbour.Run(0.2);
    ads->Finish(toTheEnd);
    harbour.Run(0.1);
  };
  watch(false);
  EXPECT_FALSE(window->IsSpinning());
  EXPECT_EQ(roulette->GetCount(BehaviourBase::Payer()), spins);
  watch(true);
  EXPECT_TRUE(window->IsSpinning());
  EXPECT_EQ(roulette->GetCount(BehaviourBase::Payer()), spins - 1);
  RunUntil(
      harbour.Client(), "the wheel stops", [&] { return !window->IsSpinning(); }, 20);

  // A spin ends on the page with its prize, so the roulette is opened again for the last case: no
  // advert at hand, which brings an error and leaves the wheel still.
  Open(harbour, Page::Roulette);
  ads->isAvailable = false;
  engine::ExpectedError error("Can't ads bonus: roulette");
  harbour.Hand().Click("Roulette(Clone)/Window/Advert");
  harbour.Run(0.2);
  EXPECT_FALSE(window->IsSpinning());
}

TEST(MergeRoulette, PaysBothPrizesWhenAnAdvertEndsDuringTheSpin) {
  Harbour harbour({.files = {{"Catalogue/Roulettes.json", wheel}}});
  AdsRecorder* ads = harbour.TakeOverAdverts();
  Gems()->Set(3);
  Open(harbour, Page::Roulette);
  auto* window = harbour.Client().scenes.First<WindowRoulette>();
  // The advert is still showing when the gems start the wheel. Finish then pays one 50 on the
  // spot, without waiting for the wheel, and the other 50 follow when it stops: 3 - 3 + 50 + 50.
  harbour.Hand().Click("Roulette(Clone)/Window/Advert");
  harbour.Hand().Click("Roulette(Clone)/Window/Gems");
  harbour.Run(1);
  ASSERT_TRUE(window->IsSpinning());
  ads->Finish(true);
  EXPECT_EQ(Gems()->Value(), 50);
  EXPECT_TRUE(window->IsSpinning());
  RunUntil(
      harbour.Client(), "the wheel stops", [&] { return !window->IsSpinning(); }, 20);
  EXPECT_EQ(Gems()->Value(), 100);
}

TEST(MergeNight, StaysOnOfferWithoutGemsAndWhenItsAdvertIsBrokenOff) {
  Harbour harbour;
  harbour.Put(0, 1, UnitState::Busy);
  harbour.Run(0.2);
  harbour.Restart(36'000);
  AdsRecorder* ads = harbour.TakeOverAdverts();
  harbour.Run(1);
  const double before = harbour.Gold();
  Gems()->Set(0);
  harbour.Hand().Click("OfflineEarning(Clone)/Window/Gems");
  harbour.Run(0.6);
  harbour.Hand().Click("OfflineEarning(Clone)/Window/Advert");
  harbour.Run(0.6);
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::Main);
  ads->Finish(false);  // the window has closed long since
  // Breaking off must pay nothing; the bound of 100 leaves room for what the ship earns meanwhile.
  // The offer has to survive, so the next start shows it again with more than 10,000.
  EXPECT_LT(harbour.Gold() - before, 100);
  harbour.Restart();
  harbour.Run(1);
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::OfflineEarning);
  EXPECT_GT(harbour.Slots()->OfflineEarned, 10'000);
}

TEST(MergeNight, PaysWhoeverTriesToTripleItWithoutGems) {
  Harbour harbour;
  harbour.Put(0, 1, UnitState::Busy);
  harbour.Run(0.2);
  Gems()->Set(0);
  harbour.Restart(36'000);
  harbour.Run(1);
  ASSERT_EQ(BehaviourBase::UI()->CurrentPage(), Page::OfflineEarning);
  const double before = harbour.Gold();
  // With 0 gems this click buys nothing, and it must not use up the offer either: Close still pays
  // the earnings.
  harbour.Hand().Click("OfflineEarning(Clone)/Window/Gems");
  harbour.Run(0.6);
  harbour.Hand().Click("OfflineEarning(Clone)/Window/Close");
  harbour.Run(0.6);
  EXPECT_GT(harbour.Gold() - before, 10'000);
}

TEST(MergeNight, TakesTheGemsForTwoClicksOnce) {
  Harbour harbour;
  harbour.Put(0, 1, UnitState::Busy);
  harbour.Run(0.2);
  harbour.Restart(36'000);
  harbour.Run(1);
  ASSERT_EQ(BehaviourBase::UI()->CurrentPage(), Page::OfflineEarning);
  const double price =
      harbour.Slots()->Reference()->offLineEarningGemsPrice->GetAmount(BehaviourBase::Payer(), 1);
  // Five prices and not one: with just one, a second charge could fail for want of gems and go
  // unseen.
  Gems()->Set(5 * price);
  harbour.Hand().Click("OfflineEarning(Clone)/Window/Gems");
  harbour.Hand().Click("OfflineEarning(Clone)/Window/Gems");
  harbour.Run(0.6);
  EXPECT_EQ(Gems()->Value(), 4 * price);
}

}  // namespace Morvik
