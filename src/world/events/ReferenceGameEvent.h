#pragma once

#include <string>

#include "data/references/ReferenceCollectionOf.h"
#include "data/references/ReferenceSelectableObject.h"
#include "data/stats/Settings.h"

namespace Morvik {

// Something that changes a game for a time: a day of speed, say.
class ReferenceGameEvent : public ReferenceSelectableObject {
 public:
  double weight = 100;  // in a draw
  // Text keys.
  std::string iconCaptionKey = "event_icon_caption";
  std::string descriptionKey = "event_description";
  // Its Duration in seconds, and whatever else the game reads.
  Ref<Settings> settings = New<Settings>();

  static void Describe(engine::Type& type);
};

class ReferenceGameEvents : public ReferenceCollectionOf<ReferenceGameEvent, ReferenceType::GameEvents> {
 public:
  double delay = 86400;  // seconds from the end of one event until the next is drawn

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
