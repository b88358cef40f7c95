/*
 * Reads a JSON file of texts, checks its two levels of dictionaries and each language code, and
 * wraps the parsed dictionary in an asset. The asset is created after all checks, so a file with a
 * mistake yields an exception and no half-filled asset.
 */
#include "ui/texts/TextFile.h"

#include <stdexcept>

#include "core/services/ExtensionsBase.h"
#include "engine/files/Json.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "ui/texts/DeviceLanguage.h"

namespace Morvik {

TextFile* TextFile::Read(const std::string& file) {
  const engine::Json::Result json = engine::Json::Read(ReadBytes(file));
  if (!json)
    throw std::runtime_error(engine::Text::Format("{0}:{1}: {2}", json.line, json.column, json.error));
  auto* texts = As<Dictionary>(json.value.Get<engine::Object>());
  if (!texts) throw std::runtime_error("Texts stand in braces, each under its key");
  for (auto [key, item] : *texts) {
    auto* languages = As<Dictionary>(item.Get<engine::Object>());
    if (!languages)
      throw std::runtime_error("\"" + key + "\" needs its texts in braces, each under its language");
    for (auto [code, text] : *languages) {
      // A result of Afrikaans counts as an unknown code unless the code itself spells that name,
      // so "afrikaans" passes in any case of letters.
      const bool isUnknown = ExtensionsBase::ToLanguage(code) == DeviceLanguage::Afrikaans &&
                             !engine::Text::EqualsIgnoringCase(code, "Afrikaans");
      if (isUnknown) throw std::runtime_error("\"" + key + "\": there is no language \"" + code + "\"");
    }
  }

  auto* asset = New<TextFile>();
  asset->texts = texts;
  // With the content folder "content", "content/common/ui.texts" is common. The closing slash
  // keeps a folder such as "content/commonplace" out.
  asset->isCommon = file.starts_with(engine::Client::Current().settings.contentFolder + "/common/");
  return asset;
}

ENGINE_TYPE(TextFile)
ENGINE_ASSET(TextFile, ".texts")

}  // namespace Morvik
