/*
 * Shows a button with the number of waiting boxes and hides it at zero. The count is read at the
 * start and after each reported change. When the button's tween ends, it requests the page that
 * opens the boxes.
 */
#include "projects/traffic/screens/boxes/UIButtonSurprise.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "economy/boxes/DataLootBoxUniversal.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "ui/pages/Page.h"

namespace Morvik {

void UIButtonSurprise::WhenStarted() {
  UIButtonBase::WhenStarted();
  ExtensionMethods::SafeSubscribe(box, this, &UIButtonSurprise::UpdateState);
  UpdateState();
}

void UIButtonSurprise::UpdateState() {
  const auto* boxes = box.GetData<DataLootBoxUniversal>();
  // Without the data the count is 0, and the button is hidden.
  const double waiting = boxes ? boxes->Opened() : 0;
  object->SetActive(waiting > 0);
  ExtensionMethods::SafeSetText(count, engine::Text::Fixed(waiting, 0));
}

void UIButtonSurprise::OnTweenComplete() {
  UIButtonBase::OnTweenComplete();
  // PriceBase::Granted tells the window that these boxes were found, and it closes at once if none
  // is left by then.
  ExtensionsBase::Reaction(
      StaticType::UI, Message::RequestPage,
      {Page::LootBoxProcessing, box.GetData<DataLootBoxUniversal>(), PriceBase::Granted});
}

void UIButtonSurprise::Describe(engine::Type& type) {
  type.Field("box", &UIButtonSurprise::box);
  type.Field("count", &UIButtonSurprise::count);
}
ENGINE_TYPE(UIButtonSurprise)

}  // namespace Morvik
