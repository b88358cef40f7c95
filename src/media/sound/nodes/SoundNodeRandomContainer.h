#pragma once

#include "media/sound/RecentPicks.h"
#include "media/sound/nodes/SoundNodeList.h"

namespace Morvik {

// Plays one of its children, by chance.
class SoundNodeRandomContainer : public SoundNodeList {
 public:
  int32_t uniqueRandomElementsCount = 1;  // so many picks in a row differ

  HeldSources Play(const Params& parameters) override;

  static void Describe(engine::Type& type);

 private:
  void Check(std::vector<std::string>& faults) { picks_.Check(events, uniqueRandomElementsCount, faults); }

  RecentPicks<Ref<SoundNodeBase>> picks_;
};

}  // namespace Morvik
