/*
 * Looks up the text of a key through ExtensionMethods::Translate and writes it into a text
 * component. The two label types differ in how they treat a missing component: one stays silent,
 * the other logs the key.
 */
#include "ui/texts/LocalizationLabel.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"

namespace Morvik {

void LocalizationLabel::Localize() const {
  if (text) text->SetText(ExtensionMethods::Translate(key));
}

void LocalizationLabel::Describe(engine::Type& type) {
  type.Field("key", &LocalizationLabel::key);
  type.Field("text", &LocalizationLabel::text);
}

void LocalizationLabelRichText::Localize() const {
  // Leaves before the lookup, so a label without a component asks for no translation.
  if (!text) return engine::Log::Error(engine::Text::Format("Text field for key '{0}' was not found!", key));
  text->SetText(ExtensionMethods::Translate(key));
}

void LocalizationLabelRichText::Describe(engine::Type& type) {
  type.Field("key", &LocalizationLabelRichText::key);
  type.Field("text", &LocalizationLabelRichText::text);
}

}  // namespace Morvik
