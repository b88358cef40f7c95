#pragma once

#include "online/backend/cloud/ItemFunctions.h"
#include "projects/skelvane/data/cloud/ProgressTerms.h"

namespace Morvik {

// The cloud functions that keep the books of a player's progress. The client has done each step already: they
// take or grant the same, and refuse what he can't have done. The next login then takes that back.
class ProgressFunctions {
 public:
  using Call = engine::store::FunctionCall;
  using Grades = engine::Map<std::string, int32_t>;

  // `startGrades` are the blueprints and slots that every player owns.
  ProgressFunctions(CloudRules rules, ProgressTerms terms, Grades startGrades)
      : items_(std::move(rules)), terms_(std::move(terms)), startGrades_(std::move(startGrades)) {}

  // Besides what it does in every game, it brings the workshop up to date for the login.
  std::string StartRequest(Call& call) const;
  // After the backend has lost it: the workshop as the device knows it.
  void RecoverWorkshop(Call& call) const;

  // Grants the grade at once: the backend never hears of the end of a character's upgrade.
  std::string LevelUpUnit(Call& call) const;
  // Takes the price of finishing that upgrade at once.
  std::string CompleteUpgradeUnit(Call& call) const;
  std::string RestoreEnergy(Call& call) const;

  std::string StartUpgradeItem(Call& call) const;
  // Takes one step off the timer. Clients also send it for an upgrade that has just been completed.
  std::string SpeedUpUpgradeItem(Call& call) const;
  // Takes the price even if that speed-up has ended the upgrade already.
  std::string CompleteUpgradeItem(Call& call) const;

  // Credits the finished pieces of the slot's previous item.
  std::string StartItemCraft(Call& call) const;
  std::string CollectCraftedItems(Call& call) const;
  std::string ConsumeInventoryItem(Call& call) const;

  std::string CompleteTask(Call& call) const;

 private:
  const ProgressTerms::Character& CharacterOf(Call& call) const;

  const ItemFunctions items_;
  const ProgressTerms terms_;
  const Grades startGrades_;
};

}  // namespace Morvik
