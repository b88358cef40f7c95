#pragma once

#include "ui/windows/PanelBase.h"

namespace engine {
class TextGraphic;
}

namespace Morvik::Samples {

// Asks for a tip each time it opens, and shows it.
class PanelTip : public PanelBase {
 public:
  Ref<engine::TextGraphic> text;

  void UpdateData() override;
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik::Samples
