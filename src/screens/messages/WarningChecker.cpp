/*
 * Switches a badge according to whether some action has a warning for the current payer.
 * WhenStarted collects the actions, and UpdateState runs on their changes, on enabling and once a
 * second.
 */
#include "screens/messages/WarningChecker.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "economy/offers/DataAction.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void WarningChecker::WhenStarted() {
  for (ReferenceGetter& getter : dataToCheck) {
    auto* action = getter.GetData<DataAction>();
    // References to other kinds of data are passed over.
    if (!action) continue;
    actions_.push_back(action);
    action->OnChangedItem.Add(this, &WarningChecker::UpdateState);
  }
  // An update made before this loop had no actions to look at.
  UpdateState();
}

void WarningChecker::WhenEnabled() {
  UpdateState();
  // Keeps a single loop running however often the object is enabled.
  checkPlay_.Stop();
  Start(CheckEachSecond(), &checkPlay_);
}

// A cooldown ends without a change of its record.
Routine WarningChecker::CheckEachSecond() {
  while (true) {
    co_await Seconds(1);
    UpdateState();
  }
}

void WarningChecker::UpdateState() {
  const bool hasWarning =
      std::ranges::any_of(actions_, [](DataAction* action) { return action && action->HasWarning(Payer()); });
  ExtensionMethods::SafeSetGOstate(warningPlace, hasWarning);
}

void WarningChecker::Describe(engine::Type& type) {
  type.Field("warningPlace", &WarningChecker::warningPlace);
  type.Field("dataToCheck", &WarningChecker::dataToCheck);
}
ENGINE_TYPE(WarningChecker)

}  // namespace Morvik
