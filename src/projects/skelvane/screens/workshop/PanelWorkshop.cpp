#include "projects/skelvane/screens/workshop/PanelWorkshop.h"

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "economy/prices/ReferencePriceResource.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/skelvane/data/workshop/DataWorkshopSlot.h"
#include "projects/skelvane/data/workshop/MissingResourceBox.h"
#include "projects/skelvane/screens/workshop/PanelTimedUpgrade.h"
#include "screens/rewards/ItemPrice.h"
#include "ui/pages/IUI.h"
#include "ui/windows/MessageBoxParams.h"

namespace Morvik {

DataWorkshopSlot* PanelWorkshop::Slot() const { return As<DataWorkshopSlot>(record_.Get()); }

void PanelWorkshop::UpdatePanelState() {
  DataWorkshopSlot* slot = Slot();
  if (upgradePriceItem && !slot->MaxGrade()) upgradePriceItem->UpdateItem(slot->NextGrade()->price);
  ExtensionMethods::SafeSetGOstate(buttonUpgrade,
                                   !slot->MaxGrade() && !slot->LevelUpProcess && !slot->Item());
  ExtensionMethods::SafeSetText(upgradeButtonLabel,
                                ExtensionMethods::Translate(slot->Grade <= 0 ? openTextKey : upgradeTextKey));
}

void PanelWorkshop::StartUpgrade() {
  if (Slot()->Item() || !Slot()->GetAvailable(Payer())) return;
  if (!Slot()->LevelUp(Payer(), {this, [this] { OnRejectHardBuy(); }}, UI()->CurrentPage())) Show(false);
}

bool PanelWorkshop::CanShorten() {
  return Slot()->GetAvailable(Payer()) && Slot()->NextGrade()->GetTime() > 0;
}

MessageBoxParams* PanelWorkshop::WarningBox(ReferencePriceResource* price) {
  return MissingResourceBox::For(price->ReferenceResource(), price->GetDelta(Payer()), noResourceCaptionKey,
                                 noResourceMessageKey, {UI()->CurrentPage()});
}

void PanelWorkshop::Describe(engine::Type& type) {
  type.Field("upgradePriceItem", &PanelWorkshop::upgradePriceItem);
  type.Field("upgradeButtonLabel", &PanelWorkshop::upgradeButtonLabel);
  type.Field("upgradeTextKey", &PanelWorkshop::upgradeTextKey);
  type.Field("openTextKey", &PanelWorkshop::openTextKey);
}
ENGINE_TYPE(PanelWorkshop)

}  // namespace Morvik
