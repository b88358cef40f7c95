#pragma once

#include <string>

#include "data/references/Reference.h"
#include "data/references/ReferenceCollectionOf.h"
#include "projects/skelvane/hints/HintPositioningType.h"

namespace Morvik {

// A short text that tells a new player what to do.
class ReferenceHint : public Reference {
 public:
  int64_t showCount = 1;     // it is shown until it was seen more often than this
  int64_t battlesCount = 1;  // to players with at most so many battles, unless they ask for hints
  float showTime = 1;        // only stored: a hint stays for as long as its text needs
  float cooldown = 1;        // seconds from the end of one showing to the next
  HintPositioningType positioningType = HintPositioningType::Panel;
  std::string textKey;

  int64_t ShowCount() const { return showCount; }
  int64_t BattlesCount() const { return battlesCount; }
  float Cooldown() const { return cooldown; }
  HintPositioningType PositioningType() const { return positioningType; }
  const std::string& TextKey() const { return textKey; }
  // Logs its kind, id and text.
  void Print();

  static void Describe(engine::Type& type);
};

class ReferenceHintsSkelvane : public ReferenceCollectionOf<ReferenceHint, ReferenceType::Hints> {};

}  // namespace Morvik
