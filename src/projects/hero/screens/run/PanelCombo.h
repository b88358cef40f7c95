#pragma once

#include "projects/hero/screens/run/PanelNotice.h"

namespace engine {
class TextGraphic;
}

namespace Morvik {

// How many enemies fell in a row.
class PanelCombo : public PanelNotice {
 public:
  Ref<engine::TextGraphic> comboValueText;
  int32_t showTime = 9;  // seconds

  static void Describe(engine::Type& type);

 protected:
  void AfterShow(const Params& parameters) override;
};

}  // namespace Morvik
