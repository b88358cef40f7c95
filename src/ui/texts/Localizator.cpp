/*
 * Localizes each label once at the start and subscribes to nothing, so these texts keep their
 * language until the component starts anew.
 */
#include "ui/texts/Localizator.h"

#include "engine/objects/Type.h"

namespace Morvik {

void Localizator::WhenStarted() {
  for (const LocalizationLabel& label : labels) label.Localize();
}

void Localizator::Describe(engine::Type& type) { type.Field("labels", &Localizator::labels); }
ENGINE_TYPE(Localizator)

}  // namespace Morvik
