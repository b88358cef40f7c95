#include "online/backend/cloud/AccountRecovery.h"

#include <algorithm>

#include "engine/outside/backend/store/Accounts.h"
#include "engine/outside/backend/store/Inventories.h"
#include "engine/outside/backend/store/JsonObject.h"
#include "engine/outside/backend/store/PlayerData.h"
#include "online/backend/cloud/ItemFunctions.h"

namespace Morvik {

namespace store = engine::store;

namespace {

// Of one currency and of one item: more than years of play bring.
constexpr int32_t mostMoney = 1'000'000, mostUses = 1'000;

bool MayRecover(store::FunctionCall& call) {
  const std::string former = call.Text("Former");
  if (former == call.caller) return store::Accounts::TakeOutdatedMark(call);
  const bool isBlank = store::PlayerData::Notes(call, call.caller, "").empty() &&
                       store::PlayerData::Read(call, call.caller, {}).size() <= 1;  // his last activity
  if (!isBlank || store::Accounts::Exists(call, former)) return false;
  store::PlayerData::SetNote(call, call.caller, "recovered from", former);
  return true;
}

// What to add to an amount that the backend has. A device may say anything.
int32_t Lacking(double amount, int32_t owned, int32_t most) {
  return std::min(ItemFunctions::WholeAmount(amount), std::max(owned, most)) - owned;
}

// A resource has a code only if the backend keeps it.
void RecoverCurrencies(store::FunctionCall& call) {
  engine::Map<std::string, int32_t> balances = store::Inventories::Read(call, call.caller).balances;
  for (const auto& [code, amount] : call.Amounts("Currencies"))
    store::Inventories::AddCurrency(call, call.caller, code, Lacking(amount, balances[code], mostMoney));
}

void RecoverItems(store::FunctionCall& call) {
  engine::Map<std::string, int32_t> owned;
  for (const engine::ItemInstance& item : store::Inventories::Read(call, call.caller).items)
    owned.set(item.itemId, item.remainingUses.value_or(0));
  for (const auto& [itemId, amount] : call.Amounts("Items")) {
    if (!call.title.FindItem(itemId)) continue;
    const int32_t lacking = Lacking(amount, owned[itemId], mostUses);
    if (lacking > 0) store::Inventories::Grant(call, call.caller, itemId, lacking);
    if (lacking < 0) store::Inventories::Consume(call, call.caller, itemId, -lacking);
  }
}

// A locked character has the level -1, and gets none.
void RecoverGrades(const CloudRules& rules, store::FunctionCall& call) {
  for (const auto& [name, level] : call.Amounts("Characters")) {
    for (const engine::CatalogItem& item : call.title.catalog) {
      const std::optional<int64_t> grade = ItemFunctions::GradeOf(item);
      if (!grade || static_cast<double>(*grade) != level) continue;
      const auto [character, isNew] = store::Inventories::Character(call, name);
      if (const CloudGrant* start = rules.newCharacters.find(name); start && isNew) {
        for (const auto& [itemId, uses] : start->items)
          store::Inventories::Grant(call, character, itemId, uses);
      }
      store::Inventories::Grant(call, character, item.itemId, 1);
    }
  }
}

}  // namespace

std::string AccountRecovery::Run(const CloudRules& rules, store::FunctionCall& call) {
  const bool mayRecover = MayRecover(call);
  if (mayRecover) {
    // First, or what a new account starts with would come on top later.
    ItemFunctions(rules).StartRequest(call);
    RecoverCurrencies(call);
    RecoverItems(call);
    RecoverGrades(rules, call);
  }
  const bool isKnown = store::Accounts::Exists(call, call.Text("Former"));
  return store::JsonObject()
      .Raw("Recovered", mayRecover ? "true" : "false")
      .Raw("FormerExists", isKnown ? "true" : "false")
      .End();
}

}  // namespace Morvik
