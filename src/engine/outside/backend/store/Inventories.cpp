/*
 * Reads and changes what an owner holds: item rows with their uses, custom texts tied to an item's
 * instance, and currency balances. Read gathers all three into one result, while Grant, Consume
 * and AddCurrency each put their limits into a single statement. Refusals differ: Grant asks the
 * catalogue, Consume and SetCustomData see whether a row was changed, and AddCurrency clamps
 * instead. Characters are looked up and made for the caller, and their ids can serve as owners.
 */
#include "engine/outside/backend/store/Inventories.h"

#include "engine/files/Crypto.h"
#include "engine/outside/backend/store/Bounds.h"

namespace engine::store {

InventoryResult Inventories::Read(Transaction& call, const std::string& owner) {
  InventoryResult inventory;
  for (const Database::Row& row :
       call.db.Query("SELECT instance, item, uses FROM items WHERE owner = ? ORDER BY instance", {owner})) {
    const CatalogItem* item = call.title.FindItem(row.Text(1));
    if (!item) continue;
    TextMap custom;
    for (const Database::Row& entry :
         call.db.Query("SELECT key, value FROM itemData WHERE instance = ?", {row.Whole(0)})) {
      custom.set(entry.Text(0), entry.Text(1));
    }
    inventory.items.push_back({std::to_string(row.Whole(0)), item->itemId, item->itemClass,
                               static_cast<int32_t>(row.Whole(2)), std::move(custom)});
  }
  for (const Database::Row& row :
       call.db.Query("SELECT code, amount FROM balances WHERE player = ?", {owner})) {
    inventory.balances.set(row.Text(0), static_cast<int32_t>(row.Whole(1)));
  }
  return inventory;
}

void Inventories::Grant(Transaction& call, const std::string& owner, const std::string& itemId,
                        int32_t uses) {
  if (!call.title.FindItem(itemId)) throw Refusal("The catalogue has no item " + itemId);
  // Negative uses count as 0. SQLite adds in 64 bits, so the cap works on the true sum: 2147483640
  // + 10 gives 2147483650, stored as 2147483647.
  call.db.Run(
      "INSERT INTO items (owner, item, uses) VALUES (?1, ?2, max(?3, 0)) "
      "ON CONFLICT (owner, item) DO UPDATE SET uses = min(uses + max(?3, 0), 2147483647)",
      {owner, itemId, uses});
}

void Inventories::Consume(Transaction& call, const std::string& owner, const std::string& itemId,
                          int32_t uses) {
  // Test and subtraction are one statement, and no changed row means refusal. With 5 uses,
  // consuming 5 leaves a row with 0, while 6 is refused. The test ?3 > 0 keeps a negative number
  // from adding uses.
  if (!call.db.Run(
          "UPDATE items SET uses = uses - ?3 WHERE owner = ?1 AND item = ?2 AND uses >= ?3 AND ?3 > 0",
          {owner, itemId, uses})) {
    throw Refusal("The player has too few of this item");
  }
}

void Inventories::SetCustomData(Transaction& call, const std::string& owner, const std::string& itemId,
                                const std::string& key, const std::string& value) {
  // The SELECT yields an instance only if the owner has the item; otherwise nothing is written and
  // the refusal follows.
  if (!call.db.Run("REPLACE INTO itemData (instance, key, value) SELECT instance, ?, ? FROM items WHERE "
                   "owner = ? AND item = ?",
                   {key, value, owner, itemId})) {
    throw Refusal("The player has no such item");
  }
}

void Inventories::ClearCustomData(Transaction& call, const std::string& owner, const std::string& itemId) {
  call.db.Run(
      "DELETE FROM itemData WHERE instance IN (SELECT instance FROM items WHERE owner = ? AND item = ?)",
      {owner, itemId});
}

void Inventories::AddCurrency(Transaction& call, const std::string& player, const std::string& code,
                              int32_t amount) {
  // A negative amount takes away, down to 0 and without refusal: 30 with -50 gives 0. A first
  // entry with a negative amount starts at 0.
  call.db.Run(
      "INSERT INTO balances (player, code, amount) VALUES (?1, ?2, max(?3, 0)) "
      "ON CONFLICT (player, code) DO UPDATE SET amount = max(min(amount + ?3, 2147483647), 0)",
      {player, code, amount});
}

std::pair<std::string, bool> Inventories::Character(Transaction& call, const std::string& name) {
  const auto known =
      call.db.Texts("SELECT id FROM characters WHERE player = ? AND name = ?", {call.caller, name});
  if (!known.empty()) return {known[0], false};
  // Length and number are checked only for a new name, so characters already made stay reachable
  // whatever the limits.
  bounds::CheckLength(name);
  if (std::ssize(Characters(call)) >= bounds::mostCharacters)
    throw Refusal("The player has too many characters");
  const std::string id = Crypto::ToHex(Crypto::RandomBytes(12));
  call.db.Run("INSERT INTO characters (id, player, name) VALUES (?, ?, ?)", {id, call.caller, name});
  return {id, true};
}

std::vector<std::string> Inventories::Characters(Transaction& call) {
  return call.db.Texts("SELECT id FROM characters WHERE player = ? ORDER BY rowid", {call.caller});
}

std::vector<std::string> Inventories::CharacterNames(Transaction& call) {
  return call.db.Texts("SELECT name FROM characters WHERE player = ? ORDER BY rowid", {call.caller});
}

}  // namespace engine::store
