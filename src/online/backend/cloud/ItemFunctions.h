#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "engine/outside/backend/store/FunctionCall.h"
#include "online/backend/cloud/CloudRules.h"

namespace Morvik {

// The cloud functions that give a player his items and characters.
class ItemFunctions {
 public:
  using Call = engine::store::FunctionCall;

  explicit ItemFunctions(CloudRules rules) : rules_(std::move(rules)) {}

  // Gives the items to the owner, who is the caller or one of his characters, and the money to the caller.
  static void Grant(engine::store::Transaction& call, const std::string& owner, const CloudGrant& grant);
  // From the caller. Refuses more than he has.
  static void TakeMoney(engine::store::Transaction& call, const std::string& currency, double price);

  // An amount as the backend keeps it: whole, and never below 0.
  static int32_t WholeAmount(double amount);
  // The level that the item stands for, if it is a character's grade.
  static std::optional<int64_t> GradeOf(const engine::CatalogItem& item);

  // Grants, once each, what a new account owns.
  std::string StartRequest(Call& call) const;
  // Uses one up and grants what is in it. A container that the catalogue lacks is the device's own affair.
  std::string OpenLootBox(Call& call) const;
  // Answers with the backend's id of a character, and the time when it last left a match.
  std::string CheckAccount(Call& call) const;
  std::string BattleResult(Call& call) const;
  std::string BattleExit(Call& call) const;

 private:
  const CloudRules rules_;
};

}  // namespace Morvik
