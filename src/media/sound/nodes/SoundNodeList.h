#pragma once

#include "media/sound/nodes/SoundNodeBase.h"

namespace Morvik {

// Base of the nodes with several children.
class SoundNodeList : public SoundNodeBase {
 public:
  std::vector<Ref<SoundNodeBase>> events;

  std::vector<int32_t> GetIds() override;
  using SoundNodeBase::UpdateParameter;
  void UpdateParameter(const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  // With an error where it hasn't.
  bool HasEvents();
};

}  // namespace Morvik
