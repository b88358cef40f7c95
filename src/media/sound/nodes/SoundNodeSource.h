#pragma once

#include "media/sound/nodes/SoundNodeBase.h"

namespace Morvik {

// A leaf: one sound of the sound service.
class SoundNodeSource : public SoundNodeBase {
 public:
  int32_t soundId = -1;

  std::vector<int32_t> GetIds() override { return {soundId}; }
  bool KeepsSources() const override { return true; }
  HeldSources Play(const Params& parameters) override;
  void UpdateParameter(const Params&) override {}

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
