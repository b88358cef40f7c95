/*
 * Turns the game's rules into changes of a player's inventory, statistics and notes. The functions
 * look up or work out a CloudGrant and pass it to Grant, which adds items and currencies. Notes
 * carry state from one call to the next: which start goods were given, and when a character last
 * left a match, which BattleExit writes and CheckAccount reads. Input that can't be served ends in
 * a Refusal.
 */
#include "online/backend/cloud/ItemFunctions.h"

#include <algorithm>
#include <limits>

#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "engine/outside/backend/store/Inventories.h"
#include "engine/outside/backend/store/JsonObject.h"
#include "engine/outside/backend/store/Leaderboards.h"
#include "engine/outside/backend/store/PlayerData.h"
#include "online/backend/items/ItemClass.h"

namespace Morvik {

namespace store = engine::store;

namespace {

// With the extra reward of a match.
constexpr double extraShare = 1.5;

// True the first time for each player and key.
bool FirstTime(store::Transaction& call, const std::string& key) {
  // It is the existence of the note that counts; its text stays empty.
  if (store::PlayerData::Note(call, call.caller, key)) return false;
  store::PlayerData::SetNote(call, call.caller, key, "");
  return true;
}

std::string CharacterNamed(store::FunctionCall& call) {
  const std::string name = call.Text("CharacterId");
  if (name.empty()) throw store::Refusal("No character is named");
  return name;
}

}  // namespace

int32_t ItemFunctions::WholeAmount(double amount) {
  // Clamped before the cast, since converting a double beyond the range of int32_t is undefined.
  // 2.9 becomes 2, -3 becomes 0 and 5e9 becomes 2147483647.
  return static_cast<int32_t>(std::clamp<double>(amount, 0, std::numeric_limits<int32_t>::max()));
}

std::optional<int64_t> ItemFunctions::GradeOf(const engine::CatalogItem& item) {
  if (!ItemClass::IsGrade(item.itemClass)) return std::nullopt;
  // None also for a grade item whose data can't be parsed or has no "grade".
  const engine::JsonTree data(item.customData);
  const engine::JsonNode* grade = data.Root() ? data.Root()->Find("grade") : nullptr;
  return grade ? std::optional(grade->AsWhole()) : std::nullopt;
}

void ItemFunctions::Grant(store::Transaction& call, const std::string& owner, const CloudGrant& grant) {
  for (const auto& [itemId, uses] : grant.items) store::Inventories::Grant(call, owner, itemId, uses);
  for (const auto& [code, amount] : grant.currencies)
    store::Inventories::AddCurrency(call, call.caller, code, amount);
}

void ItemFunctions::TakeMoney(store::Transaction& call, const std::string& currency, double price) {
  // Rounded first, so that the check and the payment use the same number: a price of 99.6 is 100,
  // and a balance of 99 is refused. A price of 0 passes without a write.
  const int32_t amount = engine::Maths::RoundToInt32(price);
  if (amount < 0) throw store::Refusal("A price can't be negative");
  if (amount > store::Inventories::Read(call, call.caller).balances[currency])
    throw store::Refusal("The player has too little " + currency);
  if (amount > 0) store::Inventories::AddCurrency(call, call.caller, currency, -amount);
}

std::string ItemFunctions::StartRequest(Call& call) const {
  // Each entry has a note of its own, so one added to the rules later is still due to an old
  // account. Raising the amount of an entry gives nothing to players who already have its note.
  CloudGrant due;
  for (const auto& [itemId, uses] : rules_.newAccount.items) {
    if (FirstTime(call, "start item " + itemId)) due.items.set(itemId, uses);
  }
  for (const auto& [code, amount] : rules_.newAccount.currencies) {
    if (FirstTime(call, "start currency " + code)) due.currencies.set(code, amount);
  }
  Grant(call, call.caller, due);
  return "{}";
}

std::string ItemFunctions::OpenLootBox(Call& call) const {
  const std::string itemId = call.Text("ItemId");
  // Checked before anything is used up. A container that is in the catalogue but not in the rules
  // is consumed and gives nothing.
  if (!call.title.FindItem(itemId)) return "{}";
  store::Inventories::Consume(call, call.caller, itemId, 1);
  if (const CloudGrant* content = rules_.containers.find(itemId)) Grant(call, call.caller, *content);
  return "{}";
}

std::string ItemFunctions::CheckAccount(Call& call) const {
  const std::string name = CharacterNamed(call);
  const auto [id, isNew] = store::Inventories::Character(call, name);
  // Only the call that creates the character brings its start items; later ones just answer.
  if (const CloudGrant* start = rules_.newCharacters.find(name); start && isNew) Grant(call, id, *start);
  // "0" until the character has left a match. The key must stay the same as in BattleExit.
  const std::string timer = store::PlayerData::Note(call, call.caller, "energy " + name).value_or("0");
  return store::JsonObject().Text("Id", id).Raw("energyTimer", timer).End();
}

std::string ItemFunctions::BattleResult(Call& call) const {
  const double points = WholeAmount(call.Number("Scores"));
  const bool isExtra = call.Flag("ExtraResources");
  // Compared as a double before the cast to an index. With two statistics, teams 0 and 1 count;
  // for -1 or 2 no points are added, but the reward below is still paid.
  if (const double team = call.Number("Team");
      team >= 0 && team < static_cast<double>(rules_.teamStatistics.size())) {
    const std::string& statistic = rules_.teamStatistics[static_cast<size_t>(team)];
    // The points are a double, so the sum can't overflow before WholeAmount caps it.
    const int32_t before = store::Leaderboards::StatisticsOf(call, call.caller)[statistic];
    store::Leaderboards::Set(call, call.caller, statistic, WholeAmount(before + points));
  }

  CloudGrant reward;
  if (call.Flag("ResourcesRewards")) {
    // Cut to a whole only at the end: 70 points at a rate of 0.25 pay 17, and with the extra share
    // 26.
    for (const auto& [code, rate] : rules_.currenciesPerPoint)
      reward.currencies.set(code, WholeAmount(points * rate * (isExtra ? extraShare : 1)));
  }
  const std::string* card = rules_.cards.find(call.Text("CharacterId"));
  // The extra reward doubles the card, while the money grows by half.
  if (card && call.Flag("AddCard")) reward.items.set(*card, isExtra ? 2 : 1);
  Grant(call, call.caller, reward);
  return "{}";
}

std::string ItemFunctions::BattleExit(Call& call) const {
  // Each exit overwrites the note, so it holds the latest time.
  store::PlayerData::SetNote(call, call.caller, "energy " + CharacterNamed(call),
                             engine::ToText(static_cast<int64_t>(call.now)));
  return "{}";
}

}  // namespace Morvik
