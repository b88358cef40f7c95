#pragma once

#include "media/sound/nodes/SoundNodeBase.h"

namespace Morvik {

// Base of the nodes with one output.
class SoundNodeSimple : public SoundNodeBase {
 public:
  Ref<SoundNodeBase> output;

  std::vector<int32_t> GetIds() override;
  using SoundNodeBase::UpdateParameter;
  void UpdateParameter(const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  // Plays the output in the form that the arguments choose; an error where there is none.
  template <class... Arguments>
  HeldSources PlayOutput(Arguments&... arguments) {
    if (output) return output->Play(arguments...);
    Complain("Output '{0}' is null!");
    return {};
  }
};

}  // namespace Morvik
