#pragma once

#include <string>
#include <vector>

#include "data/references/ReferenceGetter.h"

namespace Morvik {

class ReferenceGameEvent;

// Watches one event. It stands by value in its owner:
//
//   GameEventProcessor speed{"events.dayOfSpeed"};
//   float factor = speed.Check() ? speed.Reference()->settings->Get(SettingName::Count)->current : 1;
class GameEventProcessor {
 public:
  ReferenceGetter eventReference{ReferenceType::GameEvents, "events"};
  std::vector<std::string> filterBonusTypes;  // the bonuses that the event forbids

  GameEventProcessor() = default;
  explicit GameEventProcessor(const std::string& referenceId) { eventReference.SetReferenceId(referenceId); }

  ReferenceGameEvent* Reference();
  // The event is running.
  bool Check();
  bool CheckBonusType(const std::string& bonusType) const;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
