/*
 * Subscribes to the localization service at the start, writes all labels, and writes them again on
 * each TranslateAll message. Other messages are ignored.
 */
#include "ui/texts/LocalizatorRichTextNoUI.h"

#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"

namespace Morvik {

void LocalizatorRichTextNoUI::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::Localization, this);
  // Doesn't wait for a message, so the labels have their texts even if the language never changes.
  Translate();
}

void LocalizatorRichTextNoUI::Translate() {
  for (const LocalizationLabelRichText& label : labels) label.Localize();
}

void LocalizatorRichTextNoUI::Reaction(Message message, const Params&) {
  if (message == Message::TranslateAll) Translate();
}

void LocalizatorRichTextNoUI::Describe(engine::Type& type) {
  type.Field("labels", &LocalizatorRichTextNoUI::labels);
}
ENGINE_TYPE(LocalizatorRichTextNoUI)

}  // namespace Morvik
