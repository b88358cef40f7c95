#include "screens/start/ItemLanguage.h"

#include <string>

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "ui/texts/DeviceLanguage.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void ItemLanguage::WhenCreated() {
  ListItem::WhenCreated();
  UTExtensions::SafeSetComplete(view, this, [](UTView* reporting, UIAnimationEvent event) {
    if (event == UIAnimationEvent::Open) reporting->PlayAnimation(UIAnimationEvent::Hold);
  });
}

void ItemLanguage::WhenEnabled() {
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Open);
  TakeSize();
}

void ItemLanguage::Initialize(const Params& parameters) {
  const std::string key = engine::Text::ToLower("lang_" + engine::ToText(parameters.Get<DeviceLanguage>()));
  ExtensionMethods::SafeSetText(textLanguageName, ExtensionMethods::Translate(key));
  pRect_ = parameters.Get<engine::Rectangle>();
  TakeSize();  // it was enabled before it had the rectangle
}

void ItemLanguage::TakeSize() {
  if (pRect_) rectTransform->SetSizeDelta(pRect_->Size());
}

void ItemLanguage::Describe(engine::Type& type) {
  type.Field("textLanguageName", &ItemLanguage::textLanguageName);
  type.Field("view", &ItemLanguage::view);
}
ENGINE_TYPE(ItemLanguage)

}  // namespace Morvik
