/*
 * Finds the unit's controller when first asked, and looks again on each call until there is one.
 */
#include "online/sync/NetPlayerBase.h"

#include "engine/scene/SceneObject.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

IUnitController* NetPlayerBase::Controller() {
  if (!controller_) controller_ = object->Get<IUnitController>();
  return controller_;
}

void NetPlayerBase::AddSubscriber(ISubscriber* subscriber) {
  if (subscriber) Sender::AddSubscriber(subscriber);
}

}  // namespace Morvik
