/*
 * Keeps each of the first three flags twice, as a bool and as a pair of opposite entries in
 * states, which UTView::IsPerformed reads.
 */
#include "ui/views/UTViewState.h"

#include <utility>

namespace RUDevuz {

UTViewState::UTViewState(std::string id, bool opened, bool enabled, bool selected)
    : id(std::move(id)), selected_(selected), active_(enabled), opened_(opened) {
  // Unconditional, so all six entries exist from the start.
  Mirror(ViewEvent::Select, ViewEvent::Deselect, selected);
  Mirror(ViewEvent::Enable, ViewEvent::Disable, enabled);
  Mirror(ViewEvent::Open, ViewEvent::Close, opened);
}

void UTViewState::SetOpened(bool opened) {
  // exchange returns the old value, so an unchanged flag writes nothing.
  if (std::exchange(opened_, opened) != opened) Mirror(ViewEvent::Open, ViewEvent::Close, opened);
}

void UTViewState::SetEnabled(bool enabled) {
  if (std::exchange(active_, enabled) != enabled) Mirror(ViewEvent::Enable, ViewEvent::Disable, enabled);
}

void UTViewState::SetSelected(bool selected) {
  if (std::exchange(selected_, selected) != selected)
    Mirror(ViewEvent::Select, ViewEvent::Deselect, selected);
}

void UTViewState::Mirror(ViewEvent on, ViewEvent off, bool value) {
  // Closing gives Open = false and Close = true.
  states.set(on, value);
  states.set(off, !value);
}

}  // namespace RUDevuz
