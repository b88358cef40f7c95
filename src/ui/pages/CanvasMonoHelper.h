#pragma once

#include "ui/pages/UIBase.h"

namespace engine {
class Canvas;
}

namespace Morvik {

// Scales a canvas to the screen, upright or lying, and fits its own rectangle to the safe area.
class CanvasMonoHelper : public UIBase {
 public:
  Ref<engine::Canvas> canvasScaler;
  engine::Vector2 referenceResolution = {1080, 1920};  // turns with the screen
  engine::Vector2 coefficients = {1.5f, 1.35f};        // for each side along which the safe area is shorter
  Ref<engine::Rectangle> debugTransform;               // is placed alike, to show the area
  // A screen that is longer than the reference gets more room along its long side, and not less across it.
  bool keepReferenceInView = false;
  // The reference doesn't turn, so that pages made for upright screens keep their shape on a lying one, or
  // the reverse.
  bool keepsOrientation = false;

  engine::Vector2 ReferenceResolution() const { return referenceResolution; }
  // Pixels for a unit: by the width of a lying screen, else by the height; or by the tighter of the two.
  float ScaleFactor() const;
  bool Horizontal() const;
  void SwitchRef();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;

  engine::Vector2 startSizeDelta;  // before the first fitting
  engine::Vector2 lastResolution;  // of the screen at the last one

 private:
  void Fit();
};

}  // namespace Morvik
