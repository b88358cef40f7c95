#pragma once

#include <string>

#include "engine/objects/Dictionary.h"

namespace Morvik {

// What the economy tells the world outside. Without the service, nothing is told.
class Reports {
 public:
  static void SendEvent(const std::string& name, Dictionary values);
  // A gain or a spending of "soft_currency" or "hard_currency". Its "item_id" is "CATEGORY/ITEM".
  static void SendCurrency(const std::string& name, const std::string& category, const std::string& item,
                           double value);
  // The level of the player's rank as analytics gets it: -1 where there is none.
  static int64_t AccountLevel();
  // A function of the backend, whose answer nobody waits for.
  static void RunScript(const std::string& name, Dictionary payload);
};

}  // namespace Morvik
