#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "data/references/Reference.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "screens/pieces/IStatSentences.h"
#include "units/models/items/ITeamItem.h"

namespace Morvik {

// An ability or an item of the hunt.
class ReferenceAbility : public Reference, public virtual ITeamItem, public virtual IStatSentences {
 public:
  std::string logic = "speed";              // the id of the time bonus that runs it
  std::vector<SettingName> settingsForLoc;  // the stats that fill the gaps of its description, in order
  int64_t team = -1;                        // -1: both
  Ref<Morvik::Settings> settings = New<Morvik::Settings>();

  int64_t Team() override { return team; }
  bool HasOwnSentence(SettingName stat) override { return std::ranges::count(settingsForLoc, stat) > 0; }
  // The stats with which it acts.
  virtual Morvik::Settings* Settings() { return settings; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
