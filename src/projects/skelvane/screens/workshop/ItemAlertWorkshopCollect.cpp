/*
 * Keeps a badge lit according to the workshop's finished pieces and its gift. Each change of the
 * slots, and each time the object is enabled, leads to OnChangeSlots, which refreshes the badge
 * and restarts the wait for production. That wait checks again when the shortest timer has run
 * out.
 */
#include "projects/skelvane/screens/workshop/ItemAlertWorkshopCollect.h"

#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "core/services/StaticType.h"
#include "data/profile/IProfileCommon.h"
#include "data/references/ReferenceGetter.h"
#include "data/references/ReferenceType.h"
#include "economy/offers/DataAction.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Image.h"
#include "media/tweens/TweenExtensions.h"
#include "media/tweens/TweenMode.h"
#include "projects/skelvane/data/workshop/DataWorkshopSlot.h"

namespace Morvik {

void ItemAlertWorkshopCollect::WhenStarted() {
  TweenExtensions::TweenScale(transform, {}, 1.15f, 0.2f, TweenMode::PingPong, -1, false);
}

void ItemAlertWorkshopCollect::WhenEnabled() {
  // Looked up and subscribed to once; if the data isn't there yet, the next enabling tries again.
  if (!workshop_) {
    workshop_ = ExtensionsBase::GetDatas<DataWorkshopSlots>(ReferenceType::Workshop);
    if (workshop_) workshop_->OnChangedCollection.Add(this, &ItemAlertWorkshopCollect::OnChangeSlots);
  }
  if (workshop_) OnChangeSlots();
}

void ItemAlertWorkshopCollect::WhenDestroyed() {
  // The tween service may already be gone when the object is destroyed.
  if (OptionalServices::ByKey(StaticType::TweenAnimation)) TweenExtensions::StopAllTweens(transform);
}

void ItemAlertWorkshopCollect::CheckOnItems() {
  DataAction* gift = invGiftAction.IsEmpty() ? nullptr : invGiftAction.GetData<DataAction>();
  if (iconAlert) iconAlert->SetEnabled(workshop_->HasItems() || (gift && gift->HasWarning(Payer())));
}

void ItemAlertWorkshopCollect::OnChangeSlots() {
  CheckOnItems();
  // The old wait was set for the timers before this change, and only one may run at a time.
  watching_.Stop();
  // An inactive object starts no wait; WhenEnabled comes back here when it is shown again.
  if (workshop_->CraftInProcess() && object->IsActive()) Start(WatchProduction(), &watching_);
}

// Once a piece waits, the badge stays lit until the workshop changes.
Routine ItemAlertWorkshopCollect::WatchProduction() {
  while (!workshop_->HasItems()) {
    // The shortest timer is read anew on each turn, so after one wait the next is measured from
    // the remaining production.
    co_await Seconds(static_cast<float>(workshop_->GetMinTimer()));
    CheckOnItems();
  }
}

void ItemAlertWorkshopCollect::Describe(engine::Type& type) {
  type.Field("iconAlert", &ItemAlertWorkshopCollect::iconAlert);
  type.Field("invGiftAction", &ItemAlertWorkshopCollect::invGiftAction);
}
ENGINE_TYPE(ItemAlertWorkshopCollect)

}  // namespace Morvik
