/*
 * Derives a canvas scale from the screen and a reference resolution, then lays rectangles over the
 * safe area in units of that scale. The first fitting is at the start; later ones follow when the
 * screen's size differs from the one last fitted.
 */
#include "ui/pages/CanvasMonoHelper.h"

#include <algorithm>
#include <utility>

#include "engine/device/Screen.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Canvas.h"

namespace Morvik {

namespace {

const engine::Screen& TheScreen() { return engine::Client::Current().Of<engine::Screen>(); }

}  // namespace

float CanvasMonoHelper::ScaleFactor() const {
  const engine::Vector2 screen = TheScreen().Size();
  // A 1080 x 2400 screen with a 1080 x 1920 reference gives 1 and 1.25. The smaller keeps the full
  // width in view, while 1.25 leaves 864 of its 1080 units.
  const float byWidth = screen.x / referenceResolution.x, byHeight = screen.y / referenceResolution.y;
  if (keepReferenceInView) return std::min(byWidth, byHeight);
  return Horizontal() ? byWidth : byHeight;
}

bool CanvasMonoHelper::Horizontal() const { return TheScreen().IsLying(); }

void CanvasMonoHelper::SwitchRef() { std::swap(referenceResolution.x, referenceResolution.y); }

void CanvasMonoHelper::WhenStarted() {
  startSizeDelta = rectTransform->SizeDelta();
  Fit();
}

void CanvasMonoHelper::EachFrame() {
  // Without a canvas the fitting at the start is the only one.
  if (canvasScaler && TheScreen().Size() != lastResolution) Fit();
}

void CanvasMonoHelper::Fit() {
  const engine::Vector2 screen = lastResolution = TheScreen().Size();
  // The product is negative only if one is wider than tall and the other taller than wide; a
  // square gives 0 and no turn. This comes before ScaleFactor, which reads the turned reference.
  if (!keepsOrientation && (screen.x - screen.y) * (referenceResolution.x - referenceResolution.y) < 0)
    SwitchRef();

  const float scale = ScaleFactor();
  if (canvasScaler) canvasScaler->SetScaleFactor(scale);
  const engine::Rect safe = TheScreen().SafeArea();
  // Pixels become units, and a shortened side is then stretched: a safe height of 1800 on a 1920
  // screen at scale 1 gives 1800 * 1.35 = 2430.
  const engine::Vector2 size = {safe.width / scale * (safe.width != screen.x ? coefficients.x : 1),
                                safe.height / scale * (safe.height != screen.y ? coefficients.y : 1)};
  for (engine::Rectangle* fitted : {debugTransform.Get(), rectTransform.Get()}) {
    if (!fitted) continue;
    fitted->SetAnchoredPosition({safe.x, safe.y});
    fitted->SetSizeDelta(size);
  }
  // The rectangle of a root canvas covers the screen, whatever was written to it.
  if (canvasScaler) canvasScaler->Fit();
}

void CanvasMonoHelper::Describe(engine::Type& type) {
  type.Field("canvasScaler", &CanvasMonoHelper::canvasScaler);
  type.Field("referenceResolution", &CanvasMonoHelper::referenceResolution);
  type.Field("coefficients", &CanvasMonoHelper::coefficients);
  type.Field("keepReferenceInView", &CanvasMonoHelper::keepReferenceInView);
  type.Field("keepsOrientation", &CanvasMonoHelper::keepsOrientation);
  type.Field("debugTransform", &CanvasMonoHelper::debugTransform);
}
ENGINE_TYPE(CanvasMonoHelper)

}  // namespace Morvik
