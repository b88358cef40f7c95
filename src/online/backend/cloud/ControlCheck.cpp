/*
 * Tells a client what the backend keeps if the two disagree. Verdict gathers currencies, cards and
 * character levels from the store as maps of whole numbers, then looks up each key among the
 * client's values. The JSON is built along the way and dropped if no value differs.
 */
#include "online/backend/cloud/ControlCheck.h"

#include <algorithm>

#include "engine/outside/backend/store/Inventories.h"
#include "engine/outside/backend/store/JsonObject.h"
#include "online/backend/cloud/ItemFunctions.h"
#include "online/backend/items/ItemClass.h"

namespace Morvik {

namespace store = engine::store;

namespace {

using KeptAmounts = engine::Map<std::string, int32_t>;

// Every card of the catalogue starts at 0 and then gets the uses that the player owns. Without the
// zeros, a device that claims 3 of a card he doesn't own would go unnoticed.
KeptAmounts CardsOf(store::Transaction& call, const engine::InventoryResult& owned) {
  KeptAmounts cards;
  for (const engine::CatalogItem& item : call.title.catalog) {
    if (ItemClass::RecordType(item.itemClass) == ReferenceType::Resources) cards.set(item.itemId, 0);
  }
  for (const engine::ItemInstance& item : owned.items) {
    if (cards.contains(item.itemId)) cards.set(item.itemId, item.remainingUses.value_or(0));
  }
  return cards;
}

// That of its highest grade item; -1 without one.
int32_t LevelOf(store::Transaction& call, const std::string& character) {
  // Grades 0, 2 and 1 give level 2, in whatever order they are stored. An owned item that the
  // catalogue lacks is passed over.
  int32_t level = -1;
  for (const engine::ItemInstance& item : store::Inventories::Read(call, character).items) {
    const engine::CatalogItem* sold = call.title.FindItem(item.itemId);
    if (const std::optional<int64_t> grade = sold ? ItemFunctions::GradeOf(*sold) : std::nullopt)
      level = std::max(level, static_cast<int32_t>(*grade));
  }
  return level;
}

KeptAmounts LevelsOf(store::Transaction& call) {
  KeptAmounts levels;
  // The inventory is read by the character's id, the first of the pair, but the level is kept
  // under the name.
  for (const std::string& name : store::Inventories::CharacterNames(call))
    levels.set(name, LevelOf(call, store::Inventories::Character(call, name).first));
  return levels;
}

}  // namespace

std::optional<std::string> ControlCheck::Verdict(store::FunctionCall& call) {
  const engine::InventoryResult owned = store::Inventories::Read(call, call.caller);
  const std::pair<std::string_view, KeptAmounts> kinds[] = {
      {"Currencies", owned.balances}, {"Cards", CardsOf(call, owned)}, {"Characters", LevelsOf(call)}};
  // One flat map for all three kinds, so a currency, a card and a character are told apart by
  // their keys alone.
  const engine::Map<std::string, double> told = call.Amounts();
  store::JsonObject verdict;
  bool agree = true;
  for (const auto& [kind, amounts] : kinds) {
    store::JsonObject values;
    for (const auto& [key, amount] : amounts) {
      values.Whole(key, amount);
      // A key that the client leaves out is no disagreement. The loop goes on after a difference,
      // because the verdict must hold all the values.
      if (const double* own = told.find(key); own && *own != amount) agree = false;
    }
    verdict.Raw(kind, values.End());
  }
  return agree ? std::nullopt : std::optional(verdict.End());
}

}  // namespace Morvik
