/*
 * Lets simulated players loose on the merge game and checks what must hold over long play: its
 * pace, that a kill loses no ships, that the money adds up, and that pages leave nothing behind.
 * Captain picks the first useful move, while Spender buys, spins and claims by chance; both work
 * on the Harbour they are given, and the checks read the same game data that they change. The dice
 * have fixed seeds, so a failing run can be repeated, and RunLength decides how long the loops go
 * on.
 */
#include <deque>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/values/DataString.h"
#include "economy/bonuses/DataPermanentBonus.h"
#include "economy/bonuses/DataTimeBonus.h"
#include "economy/bonuses/ReferenceRandomBonus.h"
#include "economy/boxes/DataLootBox.h"
#include "economy/quests/DataQuests.h"
#include "economy/resources/DataResource.h"
#include "economy/timers/DataTimeWarp.h"
#include "engine/ui/widgets/Button.h"
#include "projects/merge/data/units/DataUnitMerge.h"
#include "tests/projects/merge/Harbour.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/RunLength.h"
#include "tests/support/Stock.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "ui/windows/Window.h"

namespace Morvik {

namespace {

// Plays like somebody who has understood the game: opens crates, merges, keeps the best ships on the water
// and buys when there is room.
class Captain {
 public:
  explicit Captain(Harbour& harbour) : harbour_(harbour) {}

  // Does one thing, if there is something to do.
  bool Move() { return CloseWindow() || OpenCrate() || Merge() || Launch() || Buy(); }

 private:
  // Closes one window per call and counts that as the move. Windows that belong to the main page
  // are passed over, since closing them would not bring that page back. If nothing can be closed,
  // it returns false and Move tries the other actions.
  bool CloseWindow() {
    const Page page = BehaviourBase::UI()->CurrentPage();
    if (page == Page::Main || page == Page::Base) return false;
    for (Window* window : harbour_.Client().scenes.All<Window>()) {
      if (!window->OnScreen() || window->pages.empty() || window->CheckPage(Page::Main)) continue;
      window->Close();
      harbour_.Run(0.4);
      return true;
    }
    return false;
  }

  bool OpenCrate() {
    for (int32_t place = 0; place < Count(); place++) {
      if (Level(place) <= 0 || Slot(place)->State != UnitState::Hidden) continue;
      harbour_.Run(1.1);  // it may still fall
      // A window may have opened during the wait. Closing it is then the whole move, and the crate
      // is found again at the next call.
      if (CloseWindow()) return true;
      harbour_.Hand().Click(Harbour::Berth(place));
      return true;
    }
    return false;
  }

  // Takes the first pair of equal levels, so with levels 2, 3, 2 it joins places 0 and 2.
  bool Merge() {
    for (int32_t a = 0; a < Count(); a++) {
      for (int32_t b = a + 1; b < Count(); b++) {
        if (Level(a) <= 0 || Level(a) != Level(b)) continue;
        for (const int32_t place : {a, b}) {
          // A busy ship is on the track and has to be called back before it can be dragged. If it
          // is not in its berth at once, the check below leaves the pair for a later call.
          if (Slot(place)->State == UnitState::Busy) harbour_.Hand().Click(Harbour::Berth(place));
        }
        if (Slot(a)->State != UnitState::Normal || Slot(b)->State != UnitState::Normal) continue;
        harbour_.Drag(a, b);
        harbour_.Run(0.4);
        return true;
      }
    }
    return false;
  }

  // Sends out the best ship that lies in its berth, if the track has room. Among equals the first
  // one wins: with levels 2, 4, 4 it is place 1.
  bool Launch() {
    int32_t best = -1;
    for (int32_t place = 0; place < Count(); place++) {
      if (Level(place) > 0 && Slot(place)->State == UnitState::Normal &&
          (best < 0 || Level(place) > Level(best)))
        best = place;
    }
    if (best < 0 || !harbour_.Slots()->HasFreeWay()) return false;
    harbour_.Hand().Drag(Harbour::Berth(best), "Track");
    return true;
  }

  bool Buy() {
    if (!harbour_.Slots()->GetFree() || !harbour_.Hand().Get<engine::Button>("ButtonFastBuy")->interactable)
      return false;
    harbour_.Hand().Click("ButtonFastBuy");
    harbour_.Run(0.1);
    return true;
  }

  int32_t Count() const { return static_cast<int32_t>(harbour_.Slots()->Items().size()); }
  DataSlot* Slot(int32_t place) const { return harbour_.Slot(place); }
  // An empty slot gives 0. Callers therefore test for a level above 0 first, or two empty slots
  // would look like a pair.
  int64_t Level(int32_t place) const {
    DataUnitMerge* unit = Slot(place)->DataUnit();
    return unit ? unit->UnitLevel() : 0;
  }

  Harbour& harbour_;
};

int64_t Best(Harbour& harbour) { return std::ranges::max(harbour.Levels()); }

// What the ships on the board are worth in rafts.
double Worth(Harbour& harbour) {
  // A ship of level n counts as 2^(n-1) rafts. Two of level 3 are worth 4 + 4 = 8, as much as the
  // one of level 4 they become, so a merge leaves the sum unchanged and a lost ship lowers it.
  double worth = 0;
  for (const int64_t level : harbour.Levels()) worth += level > 0 ? std::exp2(level - 1) : 0;
  return worth;
}

// Something without a price was free and counts as 0.
double Paid(ReferencePrice* price, double times) { return price ? price->Amount() * times : 0; }

// Each spin wins as many gems, so that spins can be counted in the purse.
constexpr double prizeOfSpin = 7;
// The amounts here are tied to the sums below: the 7 must equal prizeOfSpin, and the 3 is the cost
// that GemsOfWheel takes off. The price ids "gems" and "advert" are the keys by which it asks for
// the number of spins. With a single reward, the outcome of a spin is certain.
constexpr const char* wheel = R"({
  "class": "ReferenceLootBoxes",
  "items": [{
    "id": "roulettes.main", "maxADS": 1000,
    "price": {"id": "gems", "resource": ["Resources", "resources.gems"], "amount": 3, "category": "x"},
    "adsPrice": {"id": "advert", "resource": ["Resources", "resources.ads"], "amount": -1, "placementId": "roulette"},
    "resourceTimer": {"timeResource": "resources.timeRoulette", "seconds": 1},
    "rewards": {"items": [{"id": "a", "weight": 1, "resource": ["Resources", "resources.gems"], "amount": 7, "category": "x"}]}
  }]
})";

DataLootBox* Wheel() {
  return ExtensionsBase::GetData<DataLootBox>(ReferenceType::LootBoxes, "roulettes.main");
}

// What the wheel has won, less what its spins have cost.
double GemsOfWheel() {
  // While this string is not empty, one spin has been counted whose prize is not in the purse yet.
  // With two paid spins, one watched advert and a prize still owed, the result is 7 * (3 - 1) - 3
  // * 2 = 8.
  const auto* owed = ExtensionsBase::GetData<DataString>(ReferenceType::Strings, "strings.rouletteReward");
  const auto paid = static_cast<double>(Wheel()->Boughts().Of("gems"));
  const auto watched = static_cast<double>(Wheel()->Boughts().Of("advert"));
  return prizeOfSpin * (paid + watched - (owed->Value().empty() ? 0 : 1)) - 3 * paid;
}

// The rewards that the player has collected.
double GemsOfQuests() {
  double gems = 0;
  for (DataQuest* quest : ExtensionsBase::GetDatas<DataQuests>(ReferenceType::Quests)->ItemsOf<DataQuest>()) {
    // Nobody pays for the places on the way to the first one.
    const bool isRating = quest->Reference()->QuestType() == "quest.rating";
    for (ReferenceQuestGrade* grade : quest->Reference()->grades->items) {
      // A quest stands at one grade, and the grades below it have been collected on the way. Its
      // own grade counts once the state is Collected: at level 3 that makes grades 1 to 3, but in
      // any other state just 1 and 2.
      const bool isPassed = !isRating && grade->level < quest->Level();
      const bool isLast = quest->State() == QuestState::Collected && grade->level == quest->Level();
      if (isPassed || isLast) gems += grade->reward->Amount();
    }
  }
  return gems;
}

// Whatever was paid can be counted in what was bought. So the money is what the player had and was given, and
// what his ships have earned, less these payments; also after a crash.
void ExpectBooksBalance(double givenGems) {
  double gold = 0, gems = 0;
  const auto& units =
      ExtensionsBase::GetDatas<DataUnitsMerge>(ReferenceType::Units)->ItemsOf<DataUnitMerge>();
  for (DataUnitMerge* unit : units) {
    ReferencePriceGeometryProgression* price = unit->Reference()->price;
    // Adds up the price of each purchase, rounded one by one. With an amount of 100 and a factor
    // of 1.1, three purchases cost 100 + 110 + 121 = 331.
    for (int64_t i = 0; i < unit->BuyNumber; i++)
      gold += std::nearbyint(price->amount * std::pow(price->q, i));
  }
  for (DataPermanentBonus* bonus :
       ExtensionsBase::GetDatas<DataPermanentBonuses>(ReferenceType::PermatentBonuses)
           ->ItemsOf<DataPermanentBonus>()) {
    // A bonus at grade 3 has been paid for three times, at the prices of grades 1, 2 and 3.
    for (int64_t level = 1; level <= bonus->Grade(); level++)
      gold += Paid(bonus->Reference()->grades->OfLevel(level)->price, 1);
  }
  for (DataTimeWarp* warp :
       ExtensionsBase::GetDatas<DataTimeWarps>(ReferenceType::TimeWarps)->ItemsOf<DataTimeWarp>())
    gems += Paid(warp->Reference()->price, static_cast<double>(warp->Count()));
  const auto resource = [](const std::string& id) {
    return ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, id);
  };
  DataResource* purse = resource("resources.gold");
  // Gold is a large sum of fractions, so a difference of 1 plus a millionth of the purse is
  // allowed: 6 for a purse of 5,000,000. Gems are whole numbers and must match exactly.
  EXPECT_NEAR(purse->Value(), purse->Reference()->defaultValue + resource("resources.earned")->Value() - gold,
              1 + purse->Value() * 1e-6);
  DataResource* stones = resource("resources.gems");
  EXPECT_EQ(stones->Value(),
            stones->Reference()->defaultValue + givenGems - gems + GemsOfWheel() + GemsOfQuests());
}

}  // namespace

TEST(MergePlay, ReachesTheFifthShipInTenMinutesWithoutALull) {
  const double length = engine::RunLength(100, 600);
  Harbour harbour;
  Captain captain(harbour);
  const auto now = [&] { return harbour.Client().clock.NowExact(); };
  const double begin = now();
  double lastMove = begin, lull = 0;
  while (now() - begin < length) {
    if (captain.Move()) {
      // Measures the time from one successful move to the next, so it grows while the captain
      // finds nothing to do and the loop below just lets time pass.
      lull = std::max(lull, now() - lastMove);
      lastMove = now();
    } else {
      harbour.Run(0.2);
    }
  }
  EXPECT_LT(lull, 60);
  // The short run is too brief for the fifth ship and asks for the third.
  EXPECT_GE(Best(harbour), length < 600 ? 3 : 5);
}

// The speed boost runs all the time, and every two minutes the helicopter brings golden crates or the other
// boost.
TEST(MergePlay, WhoTakesEachFreeOfferIsNotNearTheEndAfterAQuarterOfAnHour) {
  Harbour harbour;
  Captain captain(harbour);
  const auto boost = [](const char* id) {
    return ExtensionsBase::GetData<DataTimeBonus>(ReferenceType::TimeBonuses, id);
  };
  const auto now = [&] { return harbour.Client().clock.NowExact(); };
  const double begin = now();
  for (int32_t offers = 0; now() - begin < 900;) {
    harbour.Run(1);
    if (!captain.Move()) harbour.Run(1);
    // The offers come 115 s apart, after 240, 355, 470, 585, 700 and 815 s; the next would be at
    // 930, after the end. The even ones bring the earning boost and the odd ones the crates, three
    // of each.
    if (now() - begin < 240 + 115 * offers) continue;
    boost("timeBonuses.speedboost")->Activate();
    if (offers++ % 2 == 0) {
      boost("timeBonuses.earningboost")->Activate();
    } else {
      ExtensionsBase::GetRefs<ReferenceRandomBonuses>(ReferenceType::RandomBonuses)
          ->GetRef<ReferenceRandomBonus>("randomBonuses.goldboxes4")
          ->Activate();
    }
  }
  // Bounded on both sides: too slow is a failure, and so is coming near the last ships this early.
  EXPECT_GE(Best(harbour), 10);
  EXPECT_LE(Best(harbour), 14);
}

TEST(MergePlay, LosesNoShipWhenItIsKilled) {
  Harbour harbour;
  harbour.Slots()->IncrementSlots(4);
  engine::Random dice(7);
  for (int32_t run = 0; run < engine::RunLength(3, 1000); run++) {
    Captain captain(harbour);
    // A second passes between two saves.
    std::deque<std::pair<double, double>> worth;
    const int32_t moves = dice.Int(2, 9);
    for (int32_t i = 0; i < moves; i++) {
      worth.emplace_back(harbour.Client().clock.NowExact(), Worth(harbour));
      if (!captain.Move()) harbour.Run(0.5);
      // Merging keeps the worth, and buying and crates add to it, so no move may lower it.
      EXPECT_GE(Worth(harbour), worth.back().second) << "run " << run;
    }
    // A random number of frames moves the kill to different moments between two saves.
    for (int32_t frame = dice.Int(0, 20); frame > 0; frame--) harbour.Hand().Frame();
    while (worth.size() > 1 && harbour.Client().clock.NowExact() - worth.back().first < 1.1) worth.pop_back();
    harbour.Restart(1, true);
    // Entries younger than 1.1 s have been dropped, because the save may have missed them. The
    // newest one left is the least that must come back; the first, with which the run began, is
    // kept in any case.
    ASSERT_GE(Worth(harbour), worth.back().second) << "run " << run;
  }
}

namespace {

// Buys, spins, claims and watches whatever comes to his mind, and breaks off every second advert.
class Spender {
 public:
  Spender(Harbour& harbour, engine::Random& dice)
      : harbour_(harbour), dice_(dice), ads_(harbour.TakeOverAdverts()) {}

  void Act() {
    // A full board would stop all buying, so a random slot is emptied. That does not upset the
    // books, which count purchases and not the ships still there.
    if (!harbour_.Slots()->GetFree()) harbour_.Slot(dice_.Int(0, 8))->SetUnit("", UnitAction::Removed);
    switch (dice_.Int(0, 7)) {
      case 0:
        return Buy(ReferenceType::Units, Harbour::UnitOfLevel(dice_.Int(1, 3)));
      case 1:
        // There is no next grade once the last is reached, and one that cannot be paid for is left
        // alone.
        if (auto* next = Upgrade()->NextGrade(); next && next->price->Check(BehaviourBase::Payer(), 1))
          Buy(ReferenceType::PermatentBonuses, Upgrade()->ReferenceId());
        return;
      // The time warp is tried when there are gems enough and something is being earned.
      case 2:
        if (Gems() >= 30 && harbour_.Slots()->EarningPerSecond() > 0)
          Buy(ReferenceType::TimeWarps, "timeWarps.5m");
        return;
      case 3:
        return Spin(Gems() >= 3 ? "Gems" : "Advert");
      case 4:
        return Spin("Advert");
      case 5:
        return Claim();
      default:
        return harbour_.Hand().Frame();
    }
  }

 private:
  static DataPermanentBonus* Upgrade() {
    return ExtensionsBase::GetData<DataPermanentBonus>(ReferenceType::PermatentBonuses,
                                                       "permanentBonuses.trackEarning");
  }
  static double Gems() {
    return ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.gems")->Value();
  }
  // Sends the shop's own message without opening its page. Units are ordered without a look at the
  // purse, which is why the test expects the error about buying.
  static void Buy(ReferenceType type, const std::string& id) {
    ExtensionsBase::Reaction(StaticType::UI, Message::ItemShopBuy, {type, id});
  }

  void Spin(const std::string& button) {
    harbour_.Open({Page::Roulette});
    // Another page may have come up in place of the wheel. Its buttons are then not there to
    // click, and the action ends without a spin.
    if (BehaviourBase::UI()->CurrentPage() != Page::Roulette) return;
    harbour_.Hand().Click("Roulette(Clone)/Window/" + button);
    harbour_.Run(0.2);
    // A spin for gems shows no advert and skips this. Otherwise the dice decide whether the advert
    // is watched to the end, and the books must balance either way.
    if (ads_->IsShowing()) ads_->Finish(dice_.Int(0, 2) == 0);
  }

  // Merges count as if they had been made.
  void Claim() {
    for (DataQuest* quest :
         ExtensionsBase::GetDatas<DataQuests>(ReferenceType::Quests)->ItemsOf<DataQuest>()) {
      if (quest->State() == QuestState::Completed) quest->Collect(BehaviourBase::Payer());
      // The state is read again after collecting, so a quest that has just gone on to its next
      // grade gets merges in the same pass. A quest completed by them is collected at a later
      // claim.
      if (quest->State() != QuestState::Started || quest->Reference()->QuestType() != "quest.merge") continue;
      quest->IncrementAmount(dice_.Int(5, 50));
      quest->Reference()->Check();
    }
  }

  Harbour& harbour_;
  engine::Random& dice_;
  AdsRecorder* ads_;
};

}  // namespace

TEST(MergePlay, KeepsItsBooksWhateverIsBoughtAndWhenItIsKilled) {
  Harbour harbour({.files = {{"Catalogue/Roulettes.json", wheel}}});
  harbour.Slots()->IncrementSlots(4);
  const engine::ExpectedError poor("Can't buy unit!", engine::ExpectedError::anyNumber);
  engine::Random dice(11);
  double given = 0;
  for (int32_t run = 0; run < engine::RunLength(3, 100); run++) {
    ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.gold")->Increment(5'000);
    ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.gems")->Increment(20);
    given += 20;
    // Saved at once, because a kill before the next regular save could take back the 20 gems that
    // given has already counted.
    As<ProfileDunmarrows>(BehaviourBase::Profile())->SaveImmediate();
    Spender spender(harbour, dice);
    for (int32_t i = 0; i < 20; i++) {
      spender.Act();
      // Checked after each action and not just at the end, so that the failure names the action
      // that broke the books.
      ExpectBooksBalance(given);
      ASSERT_FALSE(testing::Test::HasFailure()) << "run " << run << ", action " << i;
    }
    for (int32_t frame = dice.Int(0, 80); frame > 0; frame--) harbour.Hand().Frame();
    harbour.Restart(1, true);
    ExpectBooksBalance(given);
    ASSERT_FALSE(testing::Test::HasFailure()) << "run " << run;
  }
}

TEST(MergePlay, PagesThatOpenAndCloseLeaveNothingBehind) {
  Harbour harbour;
  constexpr Page pages[] = {Page::Shop,        Page::BoostShop,   Page::TycoonBooster, Page::Roulette,
                            Page::Quests,      Page::Career,      Page::SpeedBoost,    Page::CurrencyExchange,
                            Page::RandomBonus, Page::EditUserName};
  for (int32_t place = 0; place < 4; place++) harbour.Put(place, place + 1);  // no room for crates
  Stock stock;
  for (int32_t round = 0; round < engine::RunLength(3, 1000); round++) {
    harbour.Hand().Click("Track");  // or the game thinks that the player needs a hint
    for (const Page page : pages) {
      ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {page});
      harbour.Run(0.3);
      // Makes sure that the page really opened; otherwise the comparison of the stock would prove
      // nothing about it.
      EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), page);
      ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Main});
      harbour.Run(0.3);
    }
    if (round > 0) stock.ExpectSame();  // lists are made at the first opening
  }
}

TEST(MergePlay, TheSisterGameIsTheSame) {
  Harbour harbour(
      {.files = {{"System/Profile.json",
                  R"({"ProfileVantrel": {"registrationDate": ["Resources", "resources.registration"]}})"},
                 {"SystemInstantiator/ReferencesContainer.json",
                  R"({"ReferencesContainerVantrel": {"catalogue": "Catalogue"}})"}}});
  // Shows that the replaced files took effect, so that the merge and the restart below test the
  // other profile and not the usual one.
  EXPECT_TRUE(As<VANTREL::ProfileVantrel>(BehaviourBase::Profile()));
  harbour.Put(0, 1);
  harbour.Put(1, 1);
  harbour.Drag(0, 1);
  harbour.Run(0.4);
  harbour.Restart();
  EXPECT_EQ(Best(harbour), 2);
}

}  // namespace Morvik
