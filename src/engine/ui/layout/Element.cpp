/*
 * Has an element's rectangle laid out again when the element changes, comes on or goes off;
 * without a rectangle nothing happens.
 */
#include "engine/ui/layout/Element.h"

#include "engine/objects/Cast.h"
#include "engine/scene/Client.h"
#include "engine/ui/layout/Layout.h"
#include "engine/ui/layout/Rectangle.h"

namespace engine {

Element::Element() : rectangle(As<Rectangle>(transform)) {}

void Element::LayoutChanged() {
  if (rectangle && IsOn()) Client::Current().Of<Layout>().Change(rectangle);
}

void Element::WhenEnabled() {
  if (!rectangle) return;
  rectangle->CollectElements();
  LayoutChanged();
}

void Element::WhenDisabled() {
  if (!rectangle) return;
  rectangle->CollectElements();
  // Calls Change directly, as LayoutChanged() does nothing for an element that is off.
  Client::Current().Of<Layout>().Change(rectangle);
}

}  // namespace engine
