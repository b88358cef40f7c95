/*
 * Answers the calls that change characters, the workshop and daily tasks, taking costs and
 * granting items by the terms gathered beforehand. Calls about blueprints and slots share one
 * pattern: open a WorkshopBook, change an entry through the reference that Find returns, and Save
 * once at the end. Character grades live as items in inventories instead. A call that breaks a
 * rule throws Refusal before the book is saved.
 */
#include "projects/skelvane/data/cloud/ProgressFunctions.h"

#include <algorithm>

#include "engine/maths/Maths.h"
#include "engine/outside/backend/store/Inventories.h"
#include "projects/skelvane/data/cloud/WorkshopBook.h"
#include "projects/skelvane/data/workshop/DataWorkshopSlot.h"

namespace Morvik {

namespace {

using engine::Maths;
using engine::store::Inventories;
using engine::store::Refusal;

// Cards are kept as a fraction and rounded here, so 0.4 cards take nothing and Consume isn't
// called for zero.
void TakeCost(engine::store::Transaction& call, const ProgressCost& cost) {
  ItemFunctions::TakeMoney(call, cost.currency, cost.amount);
  if (const int32_t cards = Maths::RoundToInt32(cost.cards); cards > 0)
    Inventories::Consume(call, call.caller, cost.cardId, cards);
}

// That of the highest grade that the character owns; -1 without one.
int64_t OwnedLevel(engine::store::Transaction& call, const std::string& owner,
                   const ProgressTerms::Character& character) {
  int64_t level = -1;
  for (const engine::ItemInstance& item : Inventories::Read(call, owner).items) {
    const auto grade =
        std::ranges::find(character.grades, item.itemId, &ProgressTerms::CharacterGrade::itemId);
    // A grade's level is its place in the list: owning the items at places 0 and 2 gives 2.
    if (grade != character.grades.end()) level = std::max<int64_t>(level, grade - character.grades.begin());
  }
  return level;
}

// Moves the finished pieces into the stock, and begins a new run.
void CollectPieces(engine::store::Transaction& call, WorkshopBook::Entry& slot) {
  // The start moves to now even for a slot without a product, so its idle time doesn't count for
  // the product chosen next.
  const double seconds = call.now - std::exchange(slot.craftStart, call.now);
  // Returns before the grade is looked up, since a slot that the player doesn't own can come here
  // with an empty product.
  if (slot.product.empty()) return;
  const WorkshopGradeTerms& grade = slot.Current();
  Inventories::Grant(call, call.caller, slot.product,
                     DataWorkshopSlot::PiecesAfter(seconds, grade.duration, grade.capacity));
}

}  // namespace

std::string ProgressFunctions::StartRequest(Call& call) const {
  WorkshopBook book(call, terms_);
  for (const auto& [id, grade] : startGrades_) {
    WorkshopBook::Entry& entry = book.Find(terms_.slots.contains(id) ? "Slots" : "Items", id);
    // Raises a grade but never lowers it: with a start grade of 0, an entry at -1 becomes 0 and
    // one at 3 stays.
    entry.grade = std::max<int64_t>(entry.grade, grade);
  }
  // Saved before items_ answers, so the start grades are already written by then.
  book.Save();
  return items_.StartRequest(call);
}

void ProgressFunctions::RecoverWorkshop(Call& call) const {
  WorkshopBook book(call, terms_);
  book.Recover(call.Find("States"));
  book.Save();
}

// Characters

const ProgressTerms::Character& ProgressFunctions::CharacterOf(Call& call) const {
  const ProgressTerms::Character* character = terms_.characters.find(call.Text("CharacterId"));
  if (!character) throw Refusal("There is no such character");
  return *character;
}

std::string ProgressFunctions::LevelUpUnit(Call& call) const {
  const ProgressTerms::Character& character = CharacterOf(call);
  const std::string owner = Inventories::Character(call, call.Text("CharacterId")).first;
  // With level 2 owned the highest that can be asked for is 3, and without a grade it is 0. The
  // bounds also keep the index into the grades valid.
  const int64_t level = Maths::ToInt64(call.Number("Level"));
  // The grade that he has already is the one of a running upgrade, which the client has paid again.
  if (level < 0 || level >= std::ssize(character.grades) || level > OwnedLevel(call, owner, character) + 1)
    throw Refusal("The character can't reach this level");
  TakeCost(call, character.grades[level].cost);
  // The grade goes into the character's own inventory, while the cards were taken from the
  // caller's.
  Inventories::Grant(call, owner, character.grades[level].itemId, 1);
  return "{}";
}

std::string ProgressFunctions::CompleteUpgradeUnit(Call& call) const {
  const ProgressCost& cheapest = CharacterOf(call).cheapestFinish;
  // Takes at least the cheapest finish: if that is 5, a price of 3 takes 5 and one of 8 takes 8.
  // No grade is granted here, as LevelUpUnit gave it when the upgrade began.
  ItemFunctions::TakeMoney(call, cheapest.currency, std::max(cheapest.amount, call.Number("Price")));
  return "{}";
}

std::string ProgressFunctions::RestoreEnergy(Call& call) const {
  const ProgressTerms::Character& character = CharacterOf(call);
  // Only the price is settled here; no energy is written. A refill by advert takes nothing.
  if (!call.Flag("ADS")) TakeCost(call, character.refill);
  return "{}";
}

// Upgrades of blueprints and slots

std::string ProgressFunctions::StartUpgradeItem(Call& call) const {
  WorkshopBook book(call, terms_);
  WorkshopBook::Entry& entry = book.Find(call.Text("Group"), call.Text("ItemId"));
  // Must come before Next, which needs a grade after the current one.
  if (!entry.HasNext()) throw Refusal("The last grade is reached");
  TakeCost(call, entry.Next().cost);
  entry.isUpgrading = true;
  entry.upgradeStart = call.now;
  book.Save();
  return "{}";
}

std::string ProgressFunctions::SpeedUpUpgradeItem(Call& call) const {
  WorkshopBook book(call, terms_);
  WorkshopBook::Entry& entry = book.Find(call.Text("Group"), call.Text("ItemId"));
  const WorkshopGradeTerms& next = entry.Next();
  // Moving the start back shortens the wait. With a minimum of 60 and a share of 0.5, an upgrade
  // of 600 seconds gains 300, and one of 100 gains 60 instead of 50. It may be due after that,
  // hence the next call.
  entry.upgradeStart -= std::max(next.minSpeedUp, next.speedUpShare * next.seconds);
  book.FinishDueUpgrades();
  book.Save();
  return "{}";
}

std::string ProgressFunctions::CompleteUpgradeItem(Call& call) const {
  WorkshopBook book(call, terms_);
  WorkshopBook::Entry& entry = book.Find(call.Text("Group"), call.Text("ItemId"));
  ItemFunctions::TakeMoney(call, entry.Next().timeCurrency, call.Number("Price"));
  entry.FinishUpgrade();
  book.Save();
  return "{}";
}

// Production, and the stock

std::string ProgressFunctions::StartItemCraft(Call& call) const {
  WorkshopBook book(call, terms_);
  WorkshopBook::Entry& slot = book.Find("Slots", call.Text("SlotId"));
  const std::string product = call.Text("ItemId");
  // A grade below 0 means not owned. An empty product stops the slot and needs neither grade.
  if (!product.empty() && (slot.grade < 0 || book.Find("Items", product).grade < 0))
    throw Refusal("The player lacks the slot or the blueprint");
  // Must run while the slot still names the old product, or its pieces would be granted as the new
  // one.
  CollectPieces(call, slot);
  slot.product = product;
  book.Save();
  return "{}";
}

std::string ProgressFunctions::CollectCraftedItems(Call& call) const {
  WorkshopBook book(call, terms_);
  // Changes the entries of the book in place, so one Save after the loop stores all the new
  // starts.
  for (auto&& [id, slot] : book.slots) CollectPieces(call, slot);
  book.Save();
  return "{}";
}

std::string ProgressFunctions::ConsumeInventoryItem(Call& call) const {
  const std::string itemId = call.Text("ItemId");
  // Limits the call to the ids in the terms, so other things in the inventory can't be consumed
  // through it.
  if (!terms_.items.contains(itemId)) throw Refusal("There is no such item");
  Inventories::Consume(call, call.caller, itemId, Maths::ToInt32(call.Number("Amount")));
  return "{}";
}

// Daily tasks

std::string ProgressFunctions::CompleteTask(Call& call) const {
  // The call names only the difficulty; what is granted comes from the terms.
  const CloudGrant* reward = terms_.taskRewards.find(Maths::ToInt64(call.Number("Difficult")));
  if (!reward) throw Refusal("No task has this difficulty");
  ItemFunctions::Grant(call, call.caller, *reward);
  return "{}";
}

}  // namespace Morvik
