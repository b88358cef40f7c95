/*
 * Turns two buttons into requests for another skin and shows the name of the one that was set. A
 * click does not touch the title: it sends NextSkin with 1 or -1 to the UI subscribers, and the
 * title changes only when SkinSet arrives.
 */
#include "screens/menus/SkinSelector.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"

namespace Morvik {

void SkinSelector::WhenCreated() {
  UIBase::WhenCreated();
  if (nextButton) nextButton->clicked.Add(this, &SkinSelector::OnNextButtonClick);
  if (previousButton) previousButton->clicked.Add(this, &SkinSelector::OnPreviousButtonClick);
}

void SkinSelector::OnNextButtonClick() { ExtensionsBase::Reaction(StaticType::UI, Message::NextSkin, {1}); }

void SkinSelector::OnPreviousButtonClick() {
  ExtensionsBase::Reaction(StaticType::UI, Message::NextSkin, {-1});
}

void SkinSelector::Reaction(Message message, const Params& parameters) {
  if (message != Message::SkinSet) return;
  // The name of the texture serves as the translation key. A message without a texture leaves the
  // title as it is.
  if (auto* skin = parameters.Get<engine::Texture>())
    ExtensionMethods::SafeSetText(title, ExtensionMethods::Translate(skin->name));
}

void SkinSelector::Describe(engine::Type& type) {
  type.Field("title", &SkinSelector::title);
  type.Field("nextButton", &SkinSelector::nextButton);
  type.Field("previousButton", &SkinSelector::previousButton);
}
ENGINE_TYPE(SkinSelector)

}  // namespace Morvik
