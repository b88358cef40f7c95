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
  bool urgent = false;       // it replaces the one on the screen, while others wait for their turn
  bool forFlight = false;    // where to run from the hunter, or to stay: nothing replaces it but another one
  bool lasting = false;      // it holds for the rest of the match, so only where to run comes before it
  bool momentary = false;    // it is over with the effect that it explains
  bool prompt = false;       // it comes at once or not at all
  bool patient = false;      // it waits while a rival is near
  bool afterLesson = false;  // in the guided match it would confuse or contradict what the guide says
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
