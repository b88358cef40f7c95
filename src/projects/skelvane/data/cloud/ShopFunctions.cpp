/*
 * Carries out the shop's calls for the calling player: each looks up its terms by the id or level
 * that was sent, throws a Refusal for what it doesn't know, and settles the price or limit before
 * it grants. What must last between calls is kept with the player. Notes hold the gift allowance,
 * the number of openings, the paid ranks and the first unpaid period of each leaderboard. The
 * custom data of a box's item holds its unlocking, which StartUnlock writes, SpeedUpUnlock and
 * CompleteUnlock move back in time, and OpenLootBox counts down or clears.
 */
#include "projects/skelvane/data/cloud/ShopFunctions.h"

#include <algorithm>
#include <optional>

#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "engine/outside/backend/store/Inventories.h"
#include "engine/outside/backend/store/Leaderboards.h"
#include "engine/outside/backend/store/PlayerData.h"
#include "engine/scene/Random.h"
#include "online/backend/cloud/ItemFunctions.h"

namespace Morvik {

namespace store = engine::store;

namespace {

using ShopCall = ShopFunctions::Call;

// A box that is unlocking, as its item keeps it and the login reads it.
struct Unlock {
  double start = 0;  // seconds since 1970
  int64_t speedUpsLeft = 0;
  int64_t earlier = 0;  // boxes of its kind that were unlocked before and are still to be opened

  // Both the start and the speed-ups must be there, or the box counts as not unlocking. A missing
  // "unlocked" is 0, and so is any number that can't be parsed.
  static std::optional<Unlock> Read(ShopCall& call, const std::string& boxId) {
    for (const engine::ItemInstance& item : store::Inventories::Read(call, call.caller).items) {
      const std::string* start = item.customData.find("startUnlockTime");
      const std::string* left = item.customData.find("speedUpCount");
      const std::string* earlier = item.customData.find("unlocked");
      if (item.itemId == boxId && start && left)
        return Unlock{engine::Text::ParseDouble(*start).value_or(0),
                      engine::Text::ParseInt64(*left).value_or(0),
                      earlier ? engine::Text::ParseInt64(*earlier).value_or(0) : 0};
    }
    return {};
  }
  void Write(ShopCall& call, const std::string& boxId) const {
    // In whole seconds, so up to half a second is lost or gained by rounding. CompleteUnlock
    // leaves room for that.
    store::Inventories::SetCustomData(call, call.caller, boxId, "startUnlockTime",
                                      engine::Text::Fixed(start, 0));
    store::Inventories::SetCustomData(call, call.caller, boxId, "speedUpCount", engine::ToText(speedUpsLeft));
    store::Inventories::SetCustomData(call, call.caller, boxId, "unlocked", engine::ToText(earlier));
  }
};

void GrantGoods(ShopCall& call, const Goods& goods) {
  // Drawn amounts are fractions, so they are rounded here: 2.7 becomes 3. What rounds to 0 or less
  // grants nothing.
  const int32_t amount = engine::Maths::RoundToInt32(goods.amount);
  if (amount <= 0) return;
  if (goods.currency.empty()) {
    store::Inventories::Grant(call, call.caller, goods.itemId, amount);
  } else {
    store::Inventories::AddCurrency(call, call.caller, goods.currency, amount);
  }
}

// A missing note and one that is no number both give `missing`.
int64_t NotedNumber(ShopCall& call, const std::string& key, int64_t missing) {
  return engine::Text::ParseInt64(store::PlayerData::Note(call, call.caller, key).value_or(""))
      .value_or(missing);
}

// A device gives a gift, or shows the advert for one, every few hours. Its clock may run differently and its
// calls may come late, but neither explains any number of gifts.
void CountGift(ShopCall& call) {
  // The note is a time up to which gifts are used up, and each gift moves it on by 600 seconds. It
  // may be at most 12000 seconds ahead: from a fresh start the 20th gift just reaches that, and
  // the 21st is refused. From then on one more fits in every 600 seconds.
  constexpr double secondsPerGift = 600, mostAtOnce = 20;
  const double latest = call.now + mostAtOnce * secondsPerGift;
  auto until = static_cast<double>(NotedNumber(call, "gifts until", 0));
  // Only times within the limit are ever noted, so a later one means that `now` has gone back
  // since.
  if (until > latest) until = 0;  // the clock was ahead
  // Counting from now at the earliest keeps a long pause from saving up more than the 20 gifts.
  until = std::max(until, call.now) + secondsPerGift;
  // Refused before the note is set, so a refused gift uses up nothing.
  if (until > latest) throw store::Refusal("There are too many gifts at once");
  store::PlayerData::SetNote(call, call.caller, "gifts until", engine::Text::Fixed(until, 0));
}

// Each opening has dice of its own, also among those of one second.
engine::Random DiceForOpening(ShopCall& call) {
  // The count is raised and noted before the dice are made, so that the next opening hashes
  // another text even with the same `now`.
  const int64_t openings = NotedNumber(call, "openings", 0) + 1;
  store::PlayerData::SetNote(call, call.caller, "openings", engine::ToText(openings));
  return engine::Random(
      std::hash<std::string>()(engine::Text::Format("{0} {1} {2}", call.caller, openings, call.now)));
}

void DrawContent(ShopCall& call, const ShopTerms::Box& box) {
  // All rows draw from the same dice, so their order decides what an opening gives.
  engine::Random dice = DiceForOpening(call);
  for (const ShopTerms::Chance& row : box.table) {
    for (int64_t draw = 0; draw < row.draws; draw++) {
      // Skips this one draw, not the row. With a probability of 0.25, a fraction of 0.1 wins and
      // one of 0.25 doesn't.
      if (dice.Fraction() >= row.probability) continue;
      Goods drawn = row.goods;
      // Evenly between the least and the largest amount: for 10 to 20, a fraction of 0.5 gives 15.
      drawn.amount += dice.Fraction() * (row.maxAmount - drawn.amount);
      GrantGoods(call, drawn);
    }
  }
}

// From 1; none for a player without a score.
std::optional<int64_t> PlaceOfCaller(ShopCall& call, const std::string& statistic, int64_t version) {
  for (const engine::LeaderboardEntry& entry :
       store::Leaderboards::AroundCaller(call, statistic, 1, version).entries) {
    // Positions count from 0, places from 1. The entry must be the caller's own, since the one
    // returned is not taken for granted to be his.
    if (entry.playerId == call.caller && entry.value > 0) return entry.position + 1;
  }
  return {};
}

}  // namespace

std::string ShopFunctions::UseAction(Call& call) const {
  const ShopTerms::Offer* offer = terms_.offers.find(call.Text("ItemId"));
  if (!offer) throw store::Refusal("There is no such offer");
  // A price without a currency marks a gift, which is limited by its number instead. Either check
  // may throw, and the reward comes only after it.
  if (offer->price.currency.empty()) {
    CountGift(call);
  } else {
    ItemFunctions::TakeMoney(call, offer->price.currency, offer->price.amount);
  }
  GrantGoods(call, offer->reward);
  return "{}";
}

std::string ShopFunctions::GetLevelUpReward(Call& call) const {
  const int64_t level = engine::Maths::ToInt64(call.Number("Level"));
  const std::vector<Goods>* rewards = terms_.rankRewards.find(level);
  if (!rewards) throw store::Refusal("No such rank has a reward");
  // One note for each rank, such as "paid rank 7". That it exists is what counts, not its text,
  // and it is set before the goods are granted.
  const std::string paidKey = "paid rank " + engine::ToText(level);
  if (store::PlayerData::Note(call, call.caller, paidKey)) throw store::Refusal("That rank is paid already");
  store::PlayerData::SetNote(call, call.caller, paidKey, "1");
  for (const Goods& reward : *rewards) GrantGoods(call, reward);
  return "{}";
}

// Boxes

const ShopTerms::Box& ShopFunctions::BoxOf(Call& call) const {
  const ShopTerms::Box* box = terms_.boxes.find(call.Text("ItemId"));
  if (!box) throw store::Refusal("There is no such box");
  return *box;
}

std::string ShopFunctions::StartUnlock(Call& call) const {
  const ShopTerms::Box& box = BoxOf(call);
  // A device unlocks one after the other: the last one has ended.
  const std::optional<Unlock> last = Unlock::Read(call, call.Text("ItemId"));
  // The box that was unlocking until now joins those waiting to be opened. The first has 0 earlier
  // ones, a second started before any is opened has 1, a third 2.
  const int64_t earlier = last ? last->earlier + 1 : 0;
  Unlock{call.now, box.speedUps, earlier}.Write(call, call.Text("ItemId"));
  return "{}";
}

void ShopFunctions::CorrectUnlocks(Call& call) {
  for (const engine::ItemInstance& item : store::Inventories::Read(call, call.caller).items) {
    const std::string* start = item.customData.find("startUnlockTime");
    // A start that can't be parsed compares as false and is left alone. The speed-ups and earlier
    // boxes aren't touched.
    if (start && engine::Text::ParseDouble(*start) > call.now)
      store::Inventories::SetCustomData(call, call.caller, item.itemId, "startUnlockTime",
                                        engine::Text::Fixed(call.now, 0));
  }
}

std::string ShopFunctions::SpeedUpUnlock(Call& call) const {
  const ShopTerms::Box& box = BoxOf(call);
  const std::string boxId = call.Text("ItemId");
  // Moving the start back has the effect of a shorter wait: with a start of 10000 and a speed-up
  // of 600 seconds, it becomes 9400. With none left the call changes nothing but still succeeds.
  if (const std::optional<Unlock> unlock = Unlock::Read(call, boxId); unlock && unlock->speedUpsLeft > 0)
    Unlock{unlock->start - box.speedUpTime, unlock->speedUpsLeft - 1, unlock->earlier}.Write(call, boxId);
  return "{}";
}

std::string ShopFunctions::CompleteUnlock(Call& call) const {
  const ShopTerms::Box& box = BoxOf(call);
  const std::string boxId = call.Text("ItemId");
  const std::optional<Unlock> unlock = Unlock::Read(call, boxId);
  if (!unlock) throw store::Refusal("That box isn't unlocking");
  // Capped at the dearest price first, then raised to the cheapest. With limits of 10 and 50, a
  // sent 80 costs 50, a 5 costs 10 and a 30 stays.
  const double price = std::max(box.cheapestFinish.amount, std::min(call.Number("Price"), box.dearestFinish));
  ItemFunctions::TakeMoney(call, box.cheapestFinish.currency, price);
  // Sets the start so far back that the time is over: at 10000, a box of 3600 seconds gets 6399.
  // The extra second makes up for the rounding in Write.
  Unlock{call.now - box.seconds - 1, 0, unlock->earlier}.Write(call, boxId);
  return "{}";
}

std::string ShopFunctions::OpenLootBox(Call& call) const {
  const std::string itemId = call.Text("ItemId");
  // The item is used up first, whichever of the three kinds it turns out to be.
  store::Inventories::Consume(call, call.caller, itemId, 1);
  if (const Goods* reward = terms_.socialPages.find(itemId)) {
    GrantGoods(call, *reward);
  } else if (const std::vector<Goods>* gift = terms_.gifts.find(itemId)) {
    for (const Goods& goods : *gift) GrantGoods(call, goods);
  } else {
    // While earlier boxes of this kind wait, one of those is opened and the running unlock must
    // stay. Otherwise the opened box is the unlocked one itself, and its data goes with it.
    if (std::optional<Unlock> unlock = Unlock::Read(call, itemId); unlock && unlock->earlier > 0) {
      unlock->earlier--;
      unlock->Write(call, itemId);
    } else {
      store::Inventories::ClearCustomData(call, call.caller, itemId);
    }
    // An id that is neither page, gift nor box is refused here.
    DrawContent(call, BoxOf(call));
  }
  return "{}";
}

// Leaderboards

void ShopFunctions::PayPlaces(Call& call) const {
  // A player can only have scored in the period of his last start, and in those that began while he played
  // on.
  constexpr int64_t mostPeriodsOfOneRun = 8;
  for (const auto& [statistic, prizes] : terms_.prizes) {
    const std::string unpaidKey = "unpaid " + statistic;
    // The period that is still running. It is never paid in this call.
    const int64_t current = store::Leaderboards::AroundCaller(call, statistic, 1, {}).version;
    // Without a note the count starts at the current period, so a new player is paid for nothing
    // before it.
    const int64_t unpaid = NotedNumber(call, unpaidKey, current);
    // With 3 unpaid and 5 running, periods 3 and 4 are paid. With 20 running, only 3 to 10 are,
    // and the note moves on past the rest.
    for (int64_t version = unpaid; version < std::min(current, unpaid + mostPeriodsOfOneRun); version++) {
      const std::optional<int64_t> place = PlaceOfCaller(call, statistic, version);
      for (const ShopTerms::Prize& prize : prizes) {
        // Both ends belong to the range. Without a place the first comparison is false, so nothing
        // is granted. Each range that holds the place pays its own reward.
        if (place >= prize.firstPlace && place <= prize.lastPlace) GrantGoods(call, prize.reward);
      }
    }
    // After the clock was ahead, this period may be paid already.
    store::PlayerData::SetNote(call, call.caller, unpaidKey,
                               engine::ToText(std::clamp(unpaid, current, current + 1)));
  }
}

}  // namespace Morvik
