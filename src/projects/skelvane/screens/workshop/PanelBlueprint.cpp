/*
 * Fills the blueprint panel from the record held by the base panel and answers its buttons.
 * UpdatePanelState redraws everything: pictures and texts first, then the stats of the current and
 * next grade through UpdateSettings, and the buttons last. Which stats appear depends on the item
 * and on the side the player has chosen. StartUpgrade, CanShorten and WarningBox give the base
 * panel what is particular to a blueprint. Blueprint() reads the record anew on each call, so a
 * record must be set before a redraw.
 */
#include "projects/skelvane/screens/workshop/PanelBlueprint.h"

#include <algorithm>
#include <vector>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/profile/IProfileCommon.h"
#include "data/references/ReferenceName.h"
#include "data/references/ReferenceType.h"
#include "data/stats/Setting.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "economy/prices/ReferencePriceResource.h"
#include "economy/prices/ReferencePriceTime.h"
#include "economy/timers/ReferenceGrade.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "projects/skelvane/data/abilities/DataAbilityBase.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/data/characters/DataUnitsSkelvane.h"
#include "projects/skelvane/data/workshop/MissingResourceBox.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/screens/frame/LevelText.h"
#include "projects/skelvane/screens/frame/ReusedItems.h"
#include "projects/skelvane/screens/workshop/ItemInventory.h"
#include "projects/skelvane/screens/workshop/PanelTimedUpgrade.h"
#include "screens/pieces/ItemSettingView.h"
#include "screens/rewards/ItemPrice.h"
#include "ui/lists/UIItemType.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "ui/views/UTExtensions.h"
#include "ui/windows/MessageBoxParams.h"
#include "ui/windows/MessageButton.h"

namespace Morvik {

namespace {

// Read again at each call, so stats and description follow a change of side at the next redraw.
int64_t ChosenTeam() { return ExtensionsBase::GetDatas<DataUnitsSkelvane>(ReferenceType::Units)->Team(); }

// An item for both sides shows each of them its own stats.
bool IsShownStat(ReferenceAbility* item, SettingName stat) {
  // Hidden stats are dropped first, whatever the team.
  if (std::ranges::count(item->hiddenSettings, stat) > 0) return false;
  // A team of -1 marks an item for both sides. An item of a single side shows all its stats that
  // are not hidden.
  if (item->team != -1) return true;
  // The list names the survivors' stats, and a stat missing from it counts as the hunter's. So a
  // stat in the list shows while survivors are chosen and vanishes for the hunter, and no stat of
  // a shared item shows for both.
  const bool isForSurvivors = std::ranges::count(item->settingsForTeam0, stat) > 0;
  return ChosenTeam() == (isForSurvivors ? HuntTeams::survivors : HuntTeams::hunter);
}

}  // namespace

// Adds the arrows and the shop button to what the base sets up. buttonUpgrade is inherited and
// gets no handler here.
void PanelBlueprint::WhenStarted() {
  PanelTimedUpgrade::WhenStarted();
  UTExtensions::SafeSetPress(buttonPreBlueprint, this, &PanelBlueprint::OnPrePlueprintClick);
  UTExtensions::SafeSetPress(buttonNextBlueprint, this, &PanelBlueprint::OnNextPlueprintClick);
  UTExtensions::SafeSetPress(buttonRequireBlueprint, this, &PanelBlueprint::OnRequireClick);
}

DataAbilityBase* PanelBlueprint::Blueprint() const { return As<DataAbilityBase>(record_.Get()); }

void PanelBlueprint::UpdatePanelState() {
  DataAbilityBase* blueprint = Blueprint();
  ReferenceAbility* item = blueprint->Reference();
  ExtensionMethods::SafeSetSprite(imageBlueprint, item->GetIcon({"blueprint"}));
  ExtensionMethods::SafeSetSprite(imageItem, item->GetIcon());
  ExtensionMethods::SafeSetSprite(imageDone, item->GetIcon());
  ExtensionMethods::SafeSetFill(imageItem, ItemInventory::CardsShare(blueprint));
  ExtensionMethods::SafeSetText(textName, ExtensionMethods::Translate(item->GetString({"name"})));
  ExtensionMethods::SafeSetText(textDescription, item->DescriptionFor(ChosenTeam()));

  // At the top grade the next stats, their level, the price and the card count are all left out.
  const bool hasNext = !blueprint->MaxGrade();
  // A grade below zero means the blueprint is not opened yet. There is nothing to compare then, so
  // the current stats and the arrow are hidden.
  ExtensionMethods::SafeSetGOstate(curSettingsPlace, blueprint->Grade >= 0);
  ExtensionMethods::SafeSetGOstate(arrowPlace, blueprint->Grade >= 0);
  UpdateSettings(curSettingsPlace, blueprint->CurrentGrade(), curSettingsItems_);
  ExtensionMethods::SafeSetGOstate(nextSettingsPlace, hasNext);
  if (hasNext) {
    // Levels count from zero in the data, so a stored 2 is shown as 3.
    ExtensionMethods::SafeSetText(textNextGradeLvl, LevelText(levelKey, blueprint->NextGrade()->level + 1));
    UpdateSettings(nextSettingsPlace, blueprint->NextGrade(), nextSettingsItems_);
    if (upgradePriceItem) upgradePriceItem->UpdateItem(blueprint->NextGrade()->price);
  }
  ExtensionMethods::SafeSetText(textBlueprintsAmount, ItemInventory::CardsText(blueprint));
  ExtensionMethods::SafeSetGOstate(blueprintsAmountPlace, hasNext);
  UpdateButtonsState();
}

// Serves both columns. Each column has its own set of reused views, so filling one does not
// disturb the other.
void PanelBlueprint::UpdateSettings(engine::Rectangle* place, ReferenceGrade* grade,
                                    ReusedItems<ItemSettingView>& views) {
  if (!place) return;
  ReferenceAbility* item = Blueprint()->Reference();
  // Works on a copy, because the filter and the sort below would otherwise alter the grade's own
  // list.
  std::vector<Ref<Setting>> stats = grade->settings->list;
  std::erase_if(stats, [&](Setting* stat) { return !IsShownStat(item, stat->settingName); });
  // Ordering by setting name gives both columns the same order, however each grade lists its
  // stats, so that they can be compared row by row.
  std::ranges::stable_sort(stats, {}, [](Setting* stat) { return stat->settingName; });
  for (int32_t i = 0; i < std::ssize(stats); i++) views.Show(i, place, {stats[i], i, item});
  // Hides views left from a longer list. If the last blueprint had 5 stats and this one has 3,
  // views 0 to 2 are filled again and those from 3 on are hidden.
  views.HideFrom(stats.size());
}

void PanelBlueprint::UpdateButtonsState() {
  DataAbilityBase* blueprint = Blueprint();
  // Both buttons need a blueprint that takes an upgrade now. The cards then decide between them,
  // so the shop button and the upgrade button never show together.
  const bool canStart = blueprint->TakesUpgrade();
  const bool hasCards = blueprint->NextGrade()->priceCards->Check(Payer(), 1);
  ExtensionMethods::SafeSetGOstate(buttonRequireBlueprint, canStart && !hasCards);
  ExtensionMethods::SafeSetGOstate(buttonUpgrade,
                                   canStart && hasCards && blueprint->NextGrade()->price->Check(Payer(), 1));
  ExtensionMethods::SafeSetText(upgradeLabel,
                                ExtensionMethods::Translate(blueprint->Grade <= 0 ? openKey : upgradeKey));
}

void PanelBlueprint::StartUpgrade() { Blueprint()->LevelUp(Payer()); }

// Once no time is left there is nothing to shorten.
bool PanelBlueprint::CanShorten() { return Blueprint()->NextGrade()->priceTime->Left() > 0; }

// Builds the box from the amount the player still lacks, not from the full price. The second
// button is reached by index, so the box has to come with at least two.
MessageBoxParams* PanelBlueprint::WarningBox(ReferencePriceResource* price) {
  ReferenceName* money = price->ReferenceResource();
  MessageBoxParams* box =
      MissingResourceBox::For(money, price->GetDelta(Payer()), noResourceCaptionKey, noResourceMessageKey);
  box->messageIcon = money->Icon();
  box->buttons[1]->icon = money->GroupIcon();
  return box;
}

// The panel does not choose the neighbour itself. It sends the ID of its record with a flag, true
// for this arrow and false for the other, and whoever handles the message finds the item.
void PanelBlueprint::OnPrePlueprintClick() {
  if (record_) ExtensionsBase::Reaction(StaticType::UI, Message::NextItem, {record_->ReferenceId(), true});
}

void PanelBlueprint::OnNextPlueprintClick() {
  if (record_) ExtensionsBase::Reaction(StaticType::UI, Message::NextItem, {record_->ReferenceId(), false});
}

void PanelBlueprint::OnRequireClick() {
  // On the shop page itself there is no page to request, and closing the panel is enough.
  // Elsewhere the request carries the page the player is on and the reference for the shop.
  if (UI()->CurrentPage() != Page::Shop)
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage,
                             {Page::Shop, UI()->CurrentPage(), shopLinkReference});
  Show(false);
}

// Covers the public fields. The two sets of reused stat views stay out, as they are filled only at
// run time.
void PanelBlueprint::Describe(engine::Type& type) {
  type.Field("imageBlueprint", &PanelBlueprint::imageBlueprint);
  type.Field("imageItem", &PanelBlueprint::imageItem);
  type.Field("imageDone", &PanelBlueprint::imageDone);
  type.Field("textName", &PanelBlueprint::textName);
  type.Field("textDescription", &PanelBlueprint::textDescription);
  type.Field("curSettingsPlace", &PanelBlueprint::curSettingsPlace);
  type.Field("arrowPlace", &PanelBlueprint::arrowPlace);
  type.Field("nextSettingsPlace", &PanelBlueprint::nextSettingsPlace);
  type.Field("textNextGradeLvl", &PanelBlueprint::textNextGradeLvl);
  type.Field("levelKey", &PanelBlueprint::levelKey);
  type.Field("blueprintsAmountPlace", &PanelBlueprint::blueprintsAmountPlace);
  type.Field("textBlueprintsAmount", &PanelBlueprint::textBlueprintsAmount);
  type.Field("upgradePriceItem", &PanelBlueprint::upgradePriceItem);
  type.Field("upgradeLabel", &PanelBlueprint::upgradeLabel);
  type.Field("upgradeKey", &PanelBlueprint::upgradeKey);
  type.Field("openKey", &PanelBlueprint::openKey);
  type.Field("buttonPreBlueprint", &PanelBlueprint::buttonPreBlueprint);
  type.Field("buttonNextBlueprint", &PanelBlueprint::buttonNextBlueprint);
  type.Field("buttonRequireBlueprint", &PanelBlueprint::buttonRequireBlueprint);
  type.Field("shopLinkReference", &PanelBlueprint::shopLinkReference);
}
ENGINE_TYPE(PanelBlueprint)

}  // namespace Morvik
