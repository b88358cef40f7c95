#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/objects/Map.h"
#include "online/backend/cloud/CloudRules.h"

namespace engine {
struct TitleSettings;
}

namespace Morvik {

// What one step of progress costs on the backend.
struct ProgressCost {
  std::string currency;  // a short code
  double amount = 0;
  std::string cardId;  // an item of the catalogue
  double cards = 0;
};

// One grade of a blueprint or of a workshop slot.
struct WorkshopGradeTerms {
  ProgressCost cost;
  std::string timeCurrency;  // in which finishing at once is paid
  double seconds = 0;        // that the upgrade takes
  double speedUpShare = 0;
  double minSpeedUp = 0;  // seconds
  float duration = 0;     // of a slot: seconds for one piece
  float capacity = 0;     // and how many pieces it holds
};

// The prices and rewards of the hunt as plain data, since cloud functions can't touch a record. They are
// copied from the records, and overridden by the backend's catalogue just as the records are at each login,
// so that both sides go by the same numbers.
struct ProgressTerms {
  using WorkshopGrades = std::vector<WorkshopGradeTerms>;

  struct CharacterGrade {
    std::string itemId;  // what the character is granted
    ProgressCost cost;
  };
  struct Character {
    std::vector<CharacterGrade> grades;
    ProgressCost refill;
    ProgressCost cheapestFinish;  // of an upgrade that is finished at once
  };

  engine::Map<std::string, Character> characters;
  engine::Map<std::string, WorkshopGrades> items;
  engine::Map<std::string, WorkshopGrades> slots;
  engine::Map<int64_t, CloudGrant> taskRewards;  // by difficulty

  // From the references of the current client.
  static ProgressTerms Gather(const engine::TitleSettings& title);
};

}  // namespace Morvik
