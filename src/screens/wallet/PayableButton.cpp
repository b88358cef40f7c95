/*
 * Ties a button's interactable flag to whether a price can be paid. SetPrice puts the component on
 * the button when needed; while enabled, it checks again at each change of the resources.
 */
#include "screens/wallet/PayableButton.h"

#include "core/services/ExtensionsBase.h"
#include "data/profile/IProfileCommon.h"
#include "economy/prices/IPrice.h"
#include "economy/resources/DataResources.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/widgets/Button.h"

namespace Morvik {

void PayableButton::SetPrice(engine::Button* button, IPrice* price) {
  if (!button) return;
  auto* payable = button->object->Get<PayableButton>();
  if (!payable) payable = button->object->Add<PayableButton>();
  payable->price_ = price;
  // A component that was already enabled gets no new WhenEnabled, so a new price is checked here.
  payable->Update();
}

void PayableButton::WhenEnabled() {
  if (auto* resources = ExtensionsBase::GetDatas<DataResources>(ReferenceType::Resources))
    resources->OnChangedCollection.Add(this, &PayableButton::Update);
  // Catches up on changes that came while it was disabled and not subscribed.
  Update();
}

void PayableButton::WhenDisabled() {
  if (auto* resources = ExtensionsBase::GetDatas<DataResources>(ReferenceType::Resources))
    resources->OnChangedCollection.RemoveAll(this);
}

void PayableButton::Update() {
  object->Get<engine::Button>()->interactable = price_ && price_->Check(Payer(), 1);
}

ENGINE_TYPE(PayableButton)

}  // namespace Morvik
