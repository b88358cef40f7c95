/*
 * Finds styles by id through a map that is built from the serialised list when needed. GetStyle
 * goes through Styles, so callers need not prepare anything.
 */
#include "core/editor/EditorWindowStyle.h"

#include "engine/objects/Type.h"

namespace Morvik {

const engine::Map<std::string, GUIStyleBinding>& EditorWindowStyle::Styles() {
  // A differing size means that the map must be filled. Three bindings of which two share an id
  // give a map of two, which is then refilled at each call.
  if (styles_.size() != stylesList.size()) {
    for (const GUIStyleBinding& binding : stylesList) styles_.set(binding.id, binding);
  }
  return styles_;
}

const GUIStyle* EditorWindowStyle::GetStyle(std::string_view name) {
  // The result points into the map, so it should be used at once and not stored.
  const GUIStyleBinding* binding = Styles().find(name);
  return binding ? &binding->style : nullptr;
}

void GUIStyle::Describe(engine::Type& type) {
  type.Field("name", &GUIStyle::name);
  type.Field("fontSize", &GUIStyle::fontSize);
  type.Field("textColor", &GUIStyle::textColor);
}

void GUIStyleBinding::Describe(engine::Type& type) {
  type.Field("id", &GUIStyleBinding::id);
  type.Field("style", &GUIStyleBinding::style);
}

void EditorWindowStyle::Describe(engine::Type& type) {
  type.Field("stylesList", &EditorWindowStyle::stylesList);
}

ENGINE_TYPE(EditorWindowStyle)

}  // namespace Morvik
