#pragma once

#include "media/sound/nodes/SoundNodeSimple.h"

namespace Morvik {

// Plays its output again whenever that has ended, until it is destroyed. The output must keep its sources.
class SoundNodeRepeater : public SoundNodeSimple {
 public:
  bool KeepsSources() const override { return true; }
  HeldSources Play(const Params& parameters) override;

  static void Describe(engine::Type& type);

 private:
  Routine Repeat(Params parameters);
  void Check(std::vector<std::string>& faults);
};

}  // namespace Morvik
