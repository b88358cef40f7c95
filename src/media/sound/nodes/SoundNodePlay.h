#pragma once

#include "media/sound/nodes/SoundNodeSimple.h"

namespace Morvik {

// The root of an event.
class SoundNodePlay : public SoundNodeSimple {
 public:
  bool KeepsSources() const override { return true; }
  // An event that still loops is not started a second time.
  HeldSources Play(const Params& parameters) override;
  HeldSources Play(std::vector<std::string>& ids, const Params& parameters) override {
    return sources_ = PlayOutput(ids, parameters);
  }
  HeldSources Play(const std::string& id, const Params& parameters) override {
    return sources_ = PlayOutput(id, parameters);
  }
};

}  // namespace Morvik
