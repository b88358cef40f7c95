/*
 * Keeps the icons and counters of grenades and turrets in step with their use. Both messages go
 * through Use, which works out what is left from the count before the use and, if something was
 * placed, creates a timer for it.
 */
#include "screens/plates/InteractiveItemController.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "ui/lists/IUIItem.h"
#include "ui/lists/UIItemType.h"
#include "ui/pages/IUI.h"

namespace Morvik {

void InteractiveItemController::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  // The link goes both ways: the component hears the UI, and the UI subscribes to what it sends.
  if (IStatic* ui = OptionalServices::UI()) AddSubscriber(ui);
}

void InteractiveItemController::Reaction(Message message, const Params& parameters) {
  if (message == Message::GrenadesUse) Use(grenadeImage, grenadeCount, parameters);
  if (message == Message::TurretUse) Use(turretImage, turretCount, parameters);
}

void InteractiveItemController::Use(engine::Image* icon, engine::TextGraphic* counter,
                                    const Params& parameters) {
  int32_t left = 0;
  // A count of 3 shows 2 in white and a count of 1 shows 0 in red. A count of 0 also shows 0 in
  // red, but makes no timer.
  if (const int32_t count = parameters.Get<int32_t>(); count >= 1) {
    left = count - 1;
    ExtensionMethods::SafeSetGOstate(icon, true);
    if (auto* placed = parameters.Get<engine::Transform>()) {
      // Index 1 is the seconds, since the count is the first whole number. The timer finds its
      // values by type, so their order here may differ from its own list.
      ExtensionMethods::Create(UIItemType::InteractiveTimer, transform,
                               {placed, parameters.Get<int32_t>(1), parameters.Get<std::string>()});
    }
  }
  ExtensionMethods::SafeSetText(counter, std::to_string(left));
  ExtensionMethods::SafeSetColor(icon, left < 1 ? engine::Color::Red() : engine::Color::White());
}

void InteractiveItemController::Describe(engine::Type& type) {
  type.Field("grenadeImage", &InteractiveItemController::grenadeImage);
  type.Field("turretImage", &InteractiveItemController::turretImage);
  type.Field("grenadeCount", &InteractiveItemController::grenadeCount);
  type.Field("turretCount", &InteractiveItemController::turretCount);
}
ENGINE_TYPE(InteractiveItemController)

}  // namespace Morvik
