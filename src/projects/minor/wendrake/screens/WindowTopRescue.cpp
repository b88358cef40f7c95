/*
 * Registers the place and the items under their names, and otherwise leaves the window as Window
 * makes it.
 */
#include "projects/minor/wendrake/screens/WindowTopRescue.h"

#include "engine/objects/Type.h"

namespace Morvik::UI::RESQUE {

void WindowTopRescue::Describe(engine::Type& type) {
  type.Field("place", &WindowTopRescue::place);
  type.Field("items", &WindowTopRescue::items);
}
ENGINE_TYPE(WindowTopRescue)

}  // namespace Morvik::UI::RESQUE
