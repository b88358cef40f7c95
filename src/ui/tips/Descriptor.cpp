/*
 * Shows a pop-up for a limited time after a press of a button. Show restarts a single routine,
 * which renews the text if the language has changed, opens the pop-up, waits and closes it.
 */
#include "ui/tips/Descriptor.h"

#include <utility>

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "ui/texts/ILocalization.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void Descriptor::WhenStarted() {
  SetShown(false);
  UTExtensions::SafeSetPress(buttonShowDescriptor, this, &Descriptor::Show);
}

void Descriptor::Show() {
  // Ends the earlier wait, which would otherwise close the pop-up too soon. With timeToShow at 2,
  // a second press after 1.5 seconds keeps it open until about 3.5.
  showPlay_.Stop();
  if (object->IsActive()) Start(ShowForAWhile(), &showPlay_);
}

Routine Descriptor::ShowForAWhile() {
  const DeviceLanguage language = Localizator() ? Localizator()->CurrentLanguage() : DeviceLanguage::English;
  // lastLang_ is empty before the first show, which differs from any language, so the text is
  // written then. Later shows translate only after a change.
  if (std::exchange(lastLang_, language) != language && textDescriptor) {
    textDescriptor->SetText(ExtensionMethods::Translate(descriptionKey));
  }
  co_await FrameEnd();
  SetShown(true);
  co_await Seconds(timeToShow);
  SetShown(false);
}

void Descriptor::SetShown(bool shown) {
  if (descriptorRect) descriptorRect->object->SetActive(shown);
}

void Descriptor::Describe(engine::Type& type) {
  type.Field("descriptorRect", &Descriptor::descriptorRect);
  type.Field("textDescriptor", &Descriptor::textDescriptor);
  type.Field("descriptionKey", &Descriptor::descriptionKey);
  type.Field("buttonShowDescriptor", &Descriptor::buttonShowDescriptor);
  type.Field("timeToShow", &Descriptor::timeToShow);
}
ENGINE_TYPE(Descriptor)

}  // namespace Morvik
