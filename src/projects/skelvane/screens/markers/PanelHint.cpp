#include "projects/skelvane/screens/markers/PanelHint.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "projects/skelvane/hints/HintPositioningType.h"
#include "projects/skelvane/hints/ReferenceHint.h"
#include "projects/skelvane/screens/hud/ItemWithDescriptor.h"

namespace Morvik {

void PanelHint::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  ExtensionMethods::SafeSetGOstate(labelSize, false);
}

// Until the pop-up has closed. It opens just after its message.
Routine PanelHint::GiveWay() {
  co_await FrameEnd();
  while (IsCovered()) {
    ExtensionMethods::SafeSetGOstate(labelSize, false);
    co_await NextFrame();
  }
  ExtensionMethods::SafeSetGOstate(labelSize, isShown_);
}

bool PanelHint::IsCovered() const {
  return std::ranges::any_of(icons, [](engine::Rectangle* row) {
    return std::ranges::any_of(row->Children(), [](engine::Transform* icon) {
      auto* item = icon->object->Get<ItemWithDescriptor>();
      return item && item->IsExplained();
    });
  });
}

void PanelHint::Reaction(Message message, const Params& parameters) {
  if (message == Message::HintEnd || message == Message::ToBattle) {
    isShown_ = false;
    ExtensionMethods::SafeSetGOstate(labelSize, false);
  }
  if (message == Message::HideDescriptor) {
    givingWay_.Stop();
    Start(GiveWay(), &givingWay_);
  }
  auto* hint = message == Message::HintBegin ? parameters.Get<ReferenceHint>() : nullptr;
  if (!hint || hint->positioningType != HintPositioningType::Panel || hint->textKey.empty()) return;
  const std::string text = ExtensionMethods::Translate(hint->textKey);
  ExtensionMethods::SafeSetText(label, text);
  ExtensionMethods::SafeSetText(labelSize, text);
  isShown_ = true;
  ExtensionMethods::SafeSetGOstate(labelSize, !IsCovered());
}

void PanelHint::Describe(engine::Type& type) {
  type.Field("label", &PanelHint::label);
  type.Field("labelSize", &PanelHint::labelSize);
  type.Field("icons", &PanelHint::icons);
}
ENGINE_TYPE(PanelHint)

}  // namespace Morvik
