/*
 * Puts the same step, HoldBack, behind each of the three forms of Play, so that a request is
 * delayed whether it comes plain, with an event or with a path.
 */
#pragma once

#include "media/MinMaxRandomize.h"
#include "media/sound/nodes/SoundNodeSimple.h"

namespace Morvik {

// Holds its sounds back for a moment.
class SoundNodeDelay : public SoundNodeSimple {
 public:
  MinMaxRandomize delay{0.05f, 0.1f};  // seconds

  // The routine stands in for sources that are still waiting; a repeater above might otherwise
  // play again during the pause.
  bool IsPlaying() override { return waiting_.IsRunning() || SoundNodeSimple::IsPlaying(); }
  bool KeepsSources() const override { return true; }
  HeldSources Play(const Params& parameters) override;
  HeldSources Play(std::vector<std::string>& ids, const Params& parameters) override {
    return HoldBack(PlayOutput(ids, parameters));
  }
  HeldSources Play(const std::string& id, const Params& parameters) override {
    return HoldBack(PlayOutput(id, parameters));
  }

  static void Describe(engine::Type& type);

 private:
  HeldSources HoldBack(HeldSources sources);
  Routine Wait(float seconds);

  Routine waiting_;
};

}  // namespace Morvik
