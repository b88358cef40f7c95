#pragma once

#include <cstdint>

#include "core/services/ExtensionsBase.h"
#include "data/values/DataLong.h"
#include "projects/skelvane/match/HuntTeams.h"

namespace Morvik {

// How many matches the player has finished on a side. Whoever knows one of them may be new to the other.
inline int64_t BattlesPlayedBy(int32_t team) {
  const auto count = [](const char* id) {
    auto* record = ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, id);
    return record ? record->Value() : 0;
  };
  const int64_t hunts = count("longs.battles.hunter");
  return team == HuntTeams::hunter ? hunts : count("longs.battles") - hunts;
}

}  // namespace Morvik
