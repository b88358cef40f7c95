/*
 * Tells the layout when an element changes or is switched on or off. WhenDisabled goes to Layout
 * directly, as LayoutChanged does nothing for an element that is off.
 */
#include "engine/Element.h"

#include "engine/Cast.h"
#include "engine/Client.h"
#include "engine/Layout.h"
#include "engine/Rectangle.h"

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
  Client::Current().Of<Layout>().Change(rectangle);
}

}  // namespace engine
