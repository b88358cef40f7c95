/*
 * Holds the settings of an editing window and answers lookups by name. Sizes and FieldSettings
 * turn the list `settings` into maps by field, while GetStyle asks the skin and falls back to a
 * default GUIStyle.
 */
#include "core/editor/EditorWindowSettings.h"

#include "data/files/FileSettings.h"
#include "engine/content/Resources.h"
#include "engine/objects/Type.h"

namespace Morvik {

// The header only declares ReferenceType and FileSettings, so the constructor and the destructor
// stand here, where their definitions are included.
EditorWindowSettings::EditorWindowSettings() : type(ReferenceType::None) {}
EditorWindowSettings::~EditorWindowSettings() = default;

// The list is read again at each call, so a changed size is seen at the next one. The reference
// leads to the member itself, which later calls update.
const engine::Map<std::string, int32_t>& EditorWindowSettings::Sizes() {
  for (const Morvik::FieldSettings& column : settings) sizes_.set(column.field, column.size);
  return sizes_;
}

const engine::Map<std::string, FieldSettings>& EditorWindowSettings::FieldSettings() {
  for (const Morvik::FieldSettings& column : settings) fieldSettings_.set(column.field, column);
  return fieldSettings_;
}

GUIStyle EditorWindowSettings::GetStyle(std::string_view name) {
  // The default skin is loaded on first need and kept in the field; if none was loaded, the next
  // call tries again.
  if (!skin) skin = engine::Resources::Load<EditorWindowStyle>("EditorWindowSettings/style");
  const GUIStyle* style = skin ? skin->GetStyle(name) : nullptr;
  return style ? *style : GUIStyle();
}

void EditorWindowSettings::Describe(engine::Type& type) {
  type.Field("files", &EditorWindowSettings::files);
  type.Field("type", &EditorWindowSettings::type);
  type.Field("referenceId", &EditorWindowSettings::referenceId);
  type.Field("resourcePath", &EditorWindowSettings::resourcePath);
  type.Field("height", &EditorWindowSettings::height);
  type.Field("width", &EditorWindowSettings::width);
  type.Field("offset", &EditorWindowSettings::offset);
  type.Field("startX", &EditorWindowSettings::startX);
  type.Field("symbolSize", &EditorWindowSettings::symbolSize);
  type.Field("fields", &EditorWindowSettings::fields);
  type.Field("title", &EditorWindowSettings::title);
  type.Field("settings", &EditorWindowSettings::settings);
  type.Field("keys", &EditorWindowSettings::keys);
  type.Field("back", &EditorWindowSettings::back);
  type.Field("colors", &EditorWindowSettings::colors);
  type.Field("skin", &EditorWindowSettings::skin);
}

ENGINE_TYPE(EditorWindowSettings)

}  // namespace Morvik
