/*
 * Looks once a second for upgrades whose time is over and has them ended: characters first, then
 * abilities and workshop slots. Only a character whose GradeUpCheck succeeds goes on to Announce,
 * which requests the level-up page at once or puts the request in the events queue.
 */
#include "projects/skelvane/screens/growth/UpgradeWatch.h"

#include "core/messages/IEventsQueue.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"
#include "projects/skelvane/data/abilities/DataAbilityBase.h"
#include "projects/skelvane/data/characters/DataUnitsSkelvane.h"
#include "projects/skelvane/data/workshop/DataWorkshopSlot.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "ui/windows/PanelType.h"

namespace Morvik {

void UpgradeWatch::WhenStarted() { Start(Watch()); }

Routine UpgradeWatch::Watch() {
  while (true) {
    // The wait comes first, so the first check is made a second after the start.
    co_await Seconds(1);
    // That page ends the upgrade which it shows by itself.
    if (UI()->CurrentPage() != Page::UnitUpgrade) EndDueUpgrades();
  }
}

void UpgradeWatch::EndDueUpgrades() {
  // Each collection may be missing, and the others are still checked.
  if (auto* units = ExtensionsBase::GetDatas<DataUnitsSkelvane>(ReferenceType::Units)) {
    for (DataUnitSkelvane* unit : units->GetByTeam(-1)) {
      if (unit->GradeUpCheck()) Announce(unit);
    }
  }
  if (auto* items = ExtensionsBase::GetDatas<DataAbilitiesBase>(ReferenceType::Abilities)) {
    for (DataAbilityBase* item : items->ItemsOf<DataAbilityBase>()) item->TimeOutCheck();
  }
  if (auto* workshop = ExtensionsBase::GetDatas<DataWorkshopSlots>(ReferenceType::Workshop)) {
    for (DataWorkshopSlot* slot : workshop->ItemsOf<DataWorkshopSlot>()) slot->TimeOutCheck();
  }
}

void UpgradeWatch::Announce(DataUnitSkelvane* unit) {
  const Page page = UI()->CurrentPage();
  const bool isCovered = UI()->CurrentPanel() != PanelType::None;  // which would hide it until it has closed
  if (page == Page::UnitInfo && !isCovered)
    return ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::UnitLevelUp, page, unit});
  // The third argument is true only on the main page with no panel open. Base is passed on
  // whatever page the player is on.
  EventsQueue()->AddToQueue(StaticType::UI, Message::RequestPage, page == Page::Base && !isCovered,
                            {Page::UnitLevelUp, Page::Base, unit});
}

void UpgradeWatch::Describe(engine::Type&) {}
ENGINE_TYPE(UpgradeWatch)

}  // namespace Morvik
