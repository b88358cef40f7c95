/*
 * Fits a root canvas to the screen: its rectangle gets a size in canvas units and a scale that
 * together cover the screen. Fit runs on enabling and whenever the fields or the scale factor
 * change, and while enabled the canvas is listed in Canvases.
 */
#include "engine/ui/canvas/Canvas.h"

#include <algorithm>
#include <cmath>

#include "engine/device/Screen.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Canvases.h"
#include "engine/ui/layout/Rectangle.h"

namespace engine {

float Canvas::ScaleFactor() const {
  // A factor set by hand wins; 0 or less means to reckon it from the screen.
  if (scaleFactor_ > 0) return scaleFactor_;
  Vector2 screen = Client::Current().Of<Screen>().Size();
  // Between width and height the scale changes evenly by factors: half and twice lie equally far from 1.
  float width = std::log2(screen.x / referenceResolution.x);
  float height = std::log2(screen.y / referenceResolution.y);
  // With the screen twice the reference width, the same height and a match of 0.5, this is 2^0.5,
  // about 1.41.
  float factor = std::exp2(width + (height - width) * std::clamp(match, 0.0f, 1.0f));
  // A zero size on either side leads to infinity, NaN or 0, which would spoil the division in Fit.
  return std::isfinite(factor) && factor > 0 ? factor : 1;
}

void Canvas::SetScaleFactor(float factor) {
  scaleFactor_ = factor;
  Fit();
}

Canvas* Canvas::Root() {
  Canvas* root = this;
  for (Transform* place = transform->Parent(); place; place = place->Parent()) {
    // Doesn't stop at the nearest canvas: the last one found is the outermost.
    if (Canvas* canvas = place->object->Get<Canvas>()) root = canvas;
  }
  return root;
}

void Canvas::Fit() {
  if (!rectangle || object->IsTemplate() || !IsRoot()) return;
  float scale = ScaleFactor();
  Vector2 screen = Client::Current().Of<Screen>().Size();
  rectangle->SetAnchors({}, {});
  rectangle->SetLocalScale({scale, scale, scale});
  // A screen 1600 wide at scale 2 gives 800 units.
  rectangle->SetSizeDelta(screen / scale);
  // Anchored at the corner, the pivot must move by its share of the screen for the rectangle to
  // cover it.
  rectangle->SetAnchoredPosition3D(Vector3::From(screen.Scaled(rectangle->Pivot())));
}

void Canvas::WhenEnabled() {
  Element::WhenEnabled();
  if (!rectangle)
    Log::Warning(object->name + " has a Canvas but no Rectangle, so that nothing of it shows", this);
  Client::Current().Of<Canvases>().canvases_.push_back(this);
  Fit();
}

void Canvas::WhenDisabled() {
  Element::WhenDisabled();
  std::erase(Client::Current().Of<Canvases>().canvases_, this);
}

void Canvas::WhenFieldsChanged() {
  Element::WhenFieldsChanged();
  Fit();
}

void Canvas::Describe(engine::Type& type) {
  type.Field("referenceResolution", &Canvas::referenceResolution);
  type.Field("match", &Canvas::match);
  type.Field("overrideSorting", &Canvas::overrideSorting);
  type.Field("sortingLayer", &Canvas::sortingLayer);
  type.Field("sortingOrder", &Canvas::sortingOrder);
  type.Field("scaleFactor", &Canvas::scaleFactor_);
}
ENGINE_TYPE(Canvas)

}  // namespace engine
