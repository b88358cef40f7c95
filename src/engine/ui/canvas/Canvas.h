#pragma once

#include <cstdint>

#include "engine/maths/Vector2.h"
#include "engine/ui/layout/Element.h"

namespace engine {

// The root of a UI: it covers the screen, and lengths below it are in its units. A point of the UI in the
// world is a point of the screen in pixels, counted from the lower left corner.
//
// A canvas below another one only gives what stands below it a drawing layer of its own. Any canvas that is
// switched off hides all that it holds.
class Canvas : public Element {
 public:
  // The screen for which the UI was made.
  Vector2 referenceResolution = {1080, 1920};
  // Whose size decides the scale: 0 the width, 1 the height, and anything between.
  float match = 0;

  // Canvases are drawn by layer, then by order, then as they stand in the hierarchy. One below another canvas
  // takes part in this only with overrideSorting; without it, it is drawn in its place.
  bool overrideSorting = false;
  int32_t sortingLayer = 0;
  int32_t sortingOrder = 0;

  // Pixels of the screen for one unit. It follows the two fields above until it is written.
  float ScaleFactor() const;
  void SetScaleFactor(float factor);

  // The outermost canvas above, which may be itself.
  Canvas* Root();
  bool IsRoot() { return Root() == this; }

  // Brings a root canvas in line with the screen. Code that writes the fields calls it; all else that matters
  // does so by itself.
  void Fit();

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override { Fit(); }
  void WhenEnabled() override;
  void WhenDisabled() override;
  void WhenFieldsChanged() override;

 private:
  float scaleFactor_ = 0;  // 0: follows the screen
};

}  // namespace engine
