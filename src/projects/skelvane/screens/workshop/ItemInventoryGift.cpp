/*
 * Shows whether the workshop's gift can be taken, and the remaining requirement until then.
 * UpdateState is the one place that draws this; it also starts CountDown, which calls it again
 * each second until the gift is available. `lastState_` keeps what was shown last, so that the
 * opening animation plays only on a change, and OnViewEnds follows it with the idle animation that
 * fits.
 */
#include "projects/skelvane/screens/workshop/ItemInventoryGift.h"

#include <utility>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/profile/IProfileCommon.h"
#include "data/requirements/IRequirement.h"
#include "economy/offers/DataAction.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"
#include "ui/views/UTView.h"
#include "ui/windows/PanelType.h"

namespace Morvik {

void ItemInventoryGift::WhenStarted() {
  UTExtensions::SafeSetPress(button, this, &ItemInventoryGift::OnItemClick);
  UTExtensions::SafeSetComplete(view, this, &ItemInventoryGift::OnViewEnds);
}

void ItemInventoryGift::WhenEnabled() {
  // Set beforehand so that UpdateState sees no change; otherwise it would play the opening
  // animation, and the line below would play it again.
  lastState_ = IsAvailable();
  UpdateState();
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Open);
}

void ItemInventoryGift::WhenDisabled() { UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate); }

void ItemInventoryGift::Initialize(const Params& parameters) {
  // Compared with the old gift before that is overwritten, or each refresh would shuffle the
  // shelf.
  auto* gift = parameters.Get<DataAction>();
  // The same one stays where it is on the shelf.
  if (gift != giftData_) transform->SetSiblingIndex(ExtensionMethods::GetRnd(3));
  giftData_ = gift;
  UpdateState();
}

bool ItemInventoryGift::IsAvailable() { return giftData_ && giftData_->HasWarning(Payer()); }

void ItemInventoryGift::UpdateState() {
  if (!giftData_) return;
  const bool available = IsAvailable();
  if (!available)
    ExtensionMethods::SafeSetText(timeLeftText, giftData_->Reference()->Requirement()->Text(Payer(), true));
  ExtensionMethods::SafeSetGOstate(timerPlace, !available);
  ExtensionMethods::SafeSetGOstate(glowBG, available);
  // UpdateState is also called from inside CountDown, so the check for a running routine keeps a
  // second one from starting. An inactive object waits for WhenEnabled.
  if (!available && !refreshing_.IsRunning() && object->IsActive()) Start(CountDown(), &refreshing_);
  // Stores the new state and compares the old one in a single step, so each change is animated
  // once.
  if (std::exchange(lastState_, available) != available)
    UTExtensions::SafeAnimate(view, UIAnimationEvent::Open);
}

Routine ItemInventoryGift::CountDown() {
  do {
    co_await Seconds(1);
    // Updates `lastState_`, which the loop tests next: it ends once the gift is available or gone.
    UpdateState();
  } while (giftData_ && !lastState_);
}

void ItemInventoryGift::OnItemClick() {
  ExtensionsBase::Reaction(StaticType::UI, Message::ShowPanel, {PanelType::InventoryGift, giftData_.Get()});
  UpdateState();
}

// Only the end of the opening leads on to another animation. Availability is asked for again here,
// as it may have changed while the opening played.
void ItemInventoryGift::OnViewEnds(UTView* ended, UIAnimationEvent event) {
  if (event == UIAnimationEvent::Open)
    ended->PlayAnimation(IsAvailable() ? UIAnimationEvent::Hold : UIAnimationEvent::Custom1);
}

void ItemInventoryGift::Describe(engine::Type& type) {
  type.Field("glowBG", &ItemInventoryGift::glowBG);
  type.Field("timerPlace", &ItemInventoryGift::timerPlace);
  type.Field("timeLeftText", &ItemInventoryGift::timeLeftText);
  type.Field("button", &ItemInventoryGift::button);
  type.Field("view", &ItemInventoryGift::view);
}
ENGINE_TYPE(ItemInventoryGift)

}  // namespace Morvik
