#pragma once

#include "data/stats/SettingName.h"
#include "engine/objects/Object.h"

namespace Morvik {

// A reference record, such as an ability, that describes some of its stats in sentences of its own.
class IStatSentences : public virtual engine::Interface {
 public:
  virtual bool HasOwnSentence(SettingName stat) = 0;
};

}  // namespace Morvik
