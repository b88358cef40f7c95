#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "core/editor/EditorWindowStyle.h"
#include "core/editor/FieldSettings.h"
#include "engine/graphics/Texture.h"

namespace Morvik {

class FileSettings;
enum class ReferenceType : int32_t;

// What a tool needs for one window in which references are edited. The client itself never reads it.
class EditorWindowSettings : public engine::Asset {
 public:
  // What is edited.
  std::vector<FileSettings> files;
  ReferenceType type;
  std::string referenceId;
  std::string resourcePath = "SystemInstantiator/ReferencesContainer";
  std::vector<std::string> keys = {"items"};  // of the collections in the files
  std::vector<std::string> fields;            // that are shown
  std::vector<Morvik::FieldSettings> settings;

  // How it looks; lengths in pixels.
  std::string title = "Units";
  int32_t height = 32;  // of a row
  int32_t width = 256;  // of a column
  int32_t offset = 8;   // between them
  int32_t startX = 16;
  int32_t symbolSize = 4;  // the width of a character
  Ref<engine::Texture> back;
  // Of the rows, in turn.
  std::vector<engine::Color> colors = {{0.2196f, 0.2196f, 0.2196f, 1}, {0.3451f, 0.3451f, 0.3451f, 1}};
  Ref<EditorWindowStyle> skin;  // none: EditorWindowSettings/style

  EditorWindowSettings();
  ~EditorWindowSettings() override;

  // The `settings` by field; of two for the same one the later counts.
  const engine::Map<std::string, int32_t>& Sizes();
  const engine::Map<std::string, Morvik::FieldSettings>& FieldSettings();
  // That of a button where the skin has no such style.
  GUIStyle GetStyle(std::string_view name);

  static void Describe(engine::Type& type);

 private:
  engine::Map<std::string, int32_t> sizes_;
  engine::Map<std::string, Morvik::FieldSettings> fieldSettings_;
};

}  // namespace Morvik
