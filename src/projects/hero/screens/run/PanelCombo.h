#pragma once

#include "projects/hero/screens/run/PanelNotice.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// How many enemies fell in a row.
class PanelCombo : public PanelNotice {
 public:
  Ref<engine::TextGraphic> comboValueText;
  Ref<engine::Image> timeLeft;  // runs out with the row
  int32_t showTime = 9;         // seconds

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void AfterShow(const Params& parameters) override;
  void EachFrame() override;

 private:
  float shownAt_ = 0;
};

}  // namespace Morvik
