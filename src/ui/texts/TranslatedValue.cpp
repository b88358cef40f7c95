/*
 * Creates and serializes a single text of one language, stored under the code that
 * ExtensionsBase::ToSmall gives.
 */
#include "ui/texts/TranslatedValue.h"

#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"

namespace Morvik {

TranslatedValue::TranslatedValue(DeviceLanguage language)
    : TranslatedValue(language, "TODO: " + engine::ToText(language)) {}

Dictionary* TranslatedValue::Serialize() const {
  auto* dictionary = New<Dictionary>();
  dictionary->Set(ExtensionsBase::ToSmall(language), value);
  return dictionary;
}

void TranslatedValue::Describe(engine::Type& type) {
  type.Field("language", &TranslatedValue::language);
  type.Field("value", &TranslatedValue::value);
}
ENGINE_TYPE(TranslatedValue)

}  // namespace Morvik
