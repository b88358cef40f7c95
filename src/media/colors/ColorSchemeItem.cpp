/*
 * Makes the built-in colours and describes the fields of a named colour.
 */
#include "media/colors/ColorSchemeItem.h"

#include "engine/objects/Type.h"

namespace Morvik {

// Creates new items at every call, so changing a colour in one list leaves the other lists as they
// are.
std::vector<Ref<ColorSchemeItem>> ColorSchemeItem::BuiltIn() {
  return {New<ColorSchemeItem>("positive", engine::Color::Green()),
          New<ColorSchemeItem>("negative", engine::Color::Red()),
          New<ColorSchemeItem>("neutral", engine::Color::Gray()),
          New<ColorSchemeItem>("friend", engine::Color::Blue()),
          New<ColorSchemeItem>("squad", engine::Color::Cyan())};
}

void ColorSchemeItem::Describe(engine::Type& type) {
  type.Field("id", &ColorSchemeItem::id);
  type.Field("color", &ColorSchemeItem::color);
}
ENGINE_TYPE(ColorSchemeItem)

}  // namespace Morvik
