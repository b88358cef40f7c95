/*
 * Fills the timed upgrade panel for a workshop slot with the price of the next grade, the button's
 * label and a text about the slot, and pays for the upgrade. The base class calls these methods
 * when it redraws or a button is pressed, and they reach the slot through its record_. A Grade
 * below zero means that the slot isn't built yet.
 */
#include "projects/skelvane/screens/workshop/PanelWorkshop.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "data/profile/IProfileCommon.h"
#include "data/references/ReferenceType.h"
#include "economy/prices/ReferencePriceResource.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/skelvane/data/abilities/DataAbilityBase.h"
#include "projects/skelvane/data/characters/DataUnitsSkelvane.h"
#include "projects/skelvane/data/workshop/DataWorkshopSlot.h"
#include "projects/skelvane/data/workshop/MissingResourceBox.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/screens/workshop/ItemInventory.h"
#include "projects/skelvane/screens/workshop/PanelTimedUpgrade.h"
#include "screens/rewards/ItemPrice.h"
#include "ui/pages/IUI.h"
#include "ui/windows/MessageBoxParams.h"

namespace Morvik {

// Callers don't test the result. The base runs the methods that use it only while record_ is set,
// and the record has to be a DataWorkshopSlot.
DataWorkshopSlot* PanelWorkshop::Slot() const { return As<DataWorkshopSlot>(record_.Get()); }

void PanelWorkshop::UpdatePanelState() {
  DataWorkshopSlot* slot = Slot();
  if (upgradePriceItem && !slot->MaxGrade()) upgradePriceItem->UpdateItem(slot->NextGrade()->price);
  // A slot that holds an item gets no upgrade button, and StartUpgrade tests the same again.
  ExtensionMethods::SafeSetGOstate(buttonUpgrade, slot->TakesUpgrade() && !slot->Item());
  ExtensionMethods::SafeSetText(upgradeButtonLabel,
                                ExtensionMethods::Translate(slot->Grade < 0 ? openTextKey : upgradeTextKey));
  ExtensionMethods::SafeSetText(aboutText, ExtensionMethods::Translate(AboutKey()));
}

// Two slots never make the same item, so whoever has learned one only would build the second slot in vain.
std::string PanelWorkshop::AboutKey() {
  const int64_t team = ExtensionsBase::GetDatas<DataUnitsSkelvane>(ReferenceType::Units)->Team();
  const auto isReady = [](const auto& record) { return record->Grade >= 0; };
  const auto slots =
      ExtensionsBase::GetDatas<DataWorkshopSlots>(ReferenceType::Workshop)->ItemsOf<DataWorkshopSlot>();
  // With two learned items and one built slot, 2 > 1 and a further slot has something to make.
  // With one of each, 1 > 1 fails and the text tells him so.
  const bool isOfUse = std::ranges::count_if(ItemInventory::ItemsOfTeam(team), isReady) >
                       std::ranges::count_if(slots, isReady);
  // A slot that is built or being built keeps the usual text, whatever the counts say.
  if (Slot()->Grade >= 0 || Slot()->LevelUpProcess || isOfUse) return "workshop_slot_about";
  return team == HuntTeams::hunter ? "workshop_slot_idle_hunter" : "workshop_slot_idle_survivor";
}

void PanelWorkshop::StartUpgrade() {
  if (Slot()->Item() || !Slot()->GetAvailable(Payer())) return;
  // When LevelUp returns false the panel is hidden, and the callback can open it again with the
  // same slot.
  if (!Slot()->LevelUp(Payer(), {this, [this] { OnRejectHardBuy(); }}, UI()->CurrentPage())) Show(false);
}

bool PanelWorkshop::CanShorten() {
  // The base asks this only during an upgrade, so there is a next grade. One that takes no time
  // has nothing to shorten.
  return Slot()->GetAvailable(Payer()) && Slot()->NextGrade()->GetTime() > 0;
}

MessageBoxParams* PanelWorkshop::WarningBox(ReferencePriceResource* price) {
  return MissingResourceBox::For(price->ReferenceResource(), price->GetDelta(Payer()), noResourceCaptionKey,
                                 noResourceMessageKey, {UI()->CurrentPage()});
}

void PanelWorkshop::Describe(engine::Type& type) {
  type.Field("upgradePriceItem", &PanelWorkshop::upgradePriceItem);
  type.Field("upgradeButtonLabel", &PanelWorkshop::upgradeButtonLabel);
  type.Field("aboutText", &PanelWorkshop::aboutText);
  type.Field("upgradeTextKey", &PanelWorkshop::upgradeTextKey);
  type.Field("openTextKey", &PanelWorkshop::openTextKey);
}
ENGINE_TYPE(PanelWorkshop)

}  // namespace Morvik
