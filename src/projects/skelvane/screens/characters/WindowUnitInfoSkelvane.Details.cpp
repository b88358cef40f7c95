/*
 * Fills the character page from showedUnit_: header, parameter rows, abilities, biography, energy
 * and the pop-ups with descriptions. The rows come from reused lists that are filled from index 0
 * and then cut off at the number in use. Two endless routines keep the page fresh while it is
 * open, one for energy every two seconds and one for the upgrade every second. The pop-ups have
 * two routine handles, charDescription_ and abilityDescription_, and a handle that is set means
 * that the pop-up's time is still running. Several helpers expect a shown character and rely on
 * their callers for the null check.
 */
#include "projects/skelvane/screens/characters/WindowUnitInfoSkelvane.h"

#include <algorithm>
#include <cmath>
#include <string>
#include <utility>
#include <vector>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "core/values/Clamper.h"
#include "data/profile/IProfileCommon.h"
#include "data/references/ReferenceType.h"
#include "data/stats/Setting.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "economy/prices/ReferencePriceTime.h"
#include "engine/graphics/Texture.h"
#include "engine/maths/Color.h"
#include "engine/maths/Maths.h"
#include "engine/maths/Vector3.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "media/colors/ColorGetter.h"
#include "projects/skelvane/data/abilities/DataAbilityBindingBase.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/data/characters/DataUnitSkelvane.h"
#include "projects/skelvane/data/characters/ReferenceUnitSkelvane.h"
#include "projects/skelvane/screens/characters/DescriptionRequest.h"
#include "projects/skelvane/screens/characters/EnergyCells.h"
#include "projects/skelvane/screens/characters/ItemAbilityMenuSkelvane.h"
#include "projects/skelvane/screens/characters/ItemBiography.h"
#include "projects/skelvane/screens/characters/ItemParameterViewSkelvane.h"
#include "projects/skelvane/screens/frame/WindowSkelvane.h"
#include "projects/skelvane/screens/growth/ItemUnitUgrade.h"
#include "ui/lists/UIItemType.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"
#include "ui/views/UTView.h"
#include "ui/windows/PanelType.h"

namespace Morvik {

// The header and the lists

void WindowUnitInfoSkelvane::UpdateCharacters() {
  if (!showedUnit_) return;
  ReferenceUnitSkelvane* character = showedUnit_->Reference();
  std::string profession = character->GetString({"profession"});
  // A value of -1 adds no suffix. Otherwise the number becomes part of the translation key, so 2
  // turns the key into the base string followed by ".2".
  if (showedUnit_->CurrentProfession() != -1)
    profession += "." + engine::ToText(showedUnit_->CurrentProfession());
  ExtensionMethods::SafeSetText(charactersHeader,
                                ExtensionMethods::Translate(character->GetString({"name"})));
  ExtensionMethods::SafeSetText(charactersProfession, ExtensionMethods::Translate(profession));
  // Levels are counted from 0 but displayed from 1.
  ExtensionMethods::SafeSetText(characterLevel, engine::ToText(showedUnit_->Level + 1));
  UpdateLevelBadge();
  UpdateCharacterItems();
  UpdateAbilities();
  if (btnUpgradeItem) btnUpgradeItem->UpdateData(showedUnit_);
}

void WindowUnitInfoSkelvane::UpdateLevelBadge() {
  // The null check is needed here because a colour scheme message can arrive before any character
  // is shown.
  const bool isAtTop = showedUnit_ && showedUnit_->MaxLevel() && activeButtonColor;
  ExtensionMethods::SafeSetColor(characterLevelBgr,
                                 isAtTop ? activeButtonColor->Color() : currentLightTeamColor_);
}

void WindowUnitInfoSkelvane::UpdateCharacterItems() {
  Settings* stats = showedUnit_ ? showedUnit_->Settings() : nullptr;
  // Without a character or his settings all rows are hidden, and EnergyColor, which needs a
  // character, is never reached.
  if (!stats) return charactersList_.HideFrom(0);
  ExtensionMethods::SafeSetGOstate(energyPlace, showedUnit_->Available(Payer()));
  ExtensionMethods::SafeSetGOstate(levelPlace, showedUnit_->Available(Payer()));

  const float bonus = showedUnit_->RestCoefficient();
  int32_t index = 0;
  for (Setting* stat : stats->list) {
    // A row keeps the colour with which it was created.
    const engine::Color tint = EnergyColor().WithAlpha(index < std::ssize(charactersList_.All()) ? 0 : 1);
    const float value = stat->value->Percent();
    // Each row gets the plain value and the value changed by rest. With a value of 0.5 and a bonus
    // of 0.2 these are 0.5 and 0.6, and with a bonus of -0.2 they are 0.5 and 0.4.
    charactersList_.Show(index, charactersPlacer,
                         ItemParameterViewSkelvane::ParametersFor(stat->settingName, value,
                                                                  value + value * bonus, index, tint));
    index++;
  }
  charactersList_.HideFrom(index);
}

void WindowUnitInfoSkelvane::UpdateAbilities() {
  int32_t index = 0;
  // Needs a shown character. UpdateCharacters has checked that before it calls this.
  for (DataAbilityBindingBase* binding : showedUnit_->Abilities->Bindings()) {
    abilities_.Show(index, abilitiesPlacer, {binding, showedUnit_.Get(), false, index});
    index++;
  }
  abilities_.HideFrom(index);
}

void WindowUnitInfoSkelvane::UpdateUnitBiography() {
  // A missing character or a negative count gives no chapters, so that DestroyFrom below removes
  // them all. A count of 3 reads the texts with the numbers 0, 1 and 2.
  const int64_t chapters = showedUnit_ ? std::max<int64_t>(showedUnit_->BiographyCount, 0) : 0;
  for (int64_t i = 0; i < chapters; i++) {
    ItemBiography* chapter = biographies_.Show(
        i, biographyRoot, {showedUnit_->Reference()->GetString({"biography", engine::ToText(i)})});
    // Above whatever else the root holds.
    if (chapter && chapter->transform->SiblingIndex() != i)
      chapter->transform->SetSiblingIndex(static_cast<int32_t>(i));
  }
  biographies_.DestroyFrom(chapters);
}

// Energy

void WindowUnitInfoSkelvane::WhenEnabled() {
  WindowSkelvane::WhenEnabled();
  // Besides the repaint this starts the refresh routine again if it is not running.
  UpdateEnergyData();
  UTExtensions::SafeAnimate(energyItemsViews, UIAnimationEvent::Click);
}

engine::Color WindowUnitInfoSkelvane::EnergyColor() {
  // Needs a shown character, so callers check showedUnit_ first. Without an energyVoidColor the
  // cells are given white for it.
  return EnergyCells(showedUnit_->Rest()->Percent(), energyItems.size())
      .Color(energyColorPrefix, energyVoidColor ? energyVoidColor->Color() : engine::Color::White());
}

void WindowUnitInfoSkelvane::UpdateEnergyData() {
  // The routine calls this method itself, so the IsRunning test is what keeps it from starting
  // another copy of itself on each round. AfterHide stops it, and the next update on an open page
  // starts it again.
  if (!energyRefresh_.IsRunning() && onScreen && object->IsActive()) Start(UpdateEnergy(), &energyRefresh_);
  if (!showedUnit_) return;
  UpdateEnergyCells();
  // Rest is a share where 1 means full. The timer, its icon and the button for more energy are
  // shown only below that.
  const bool isMissing = showedUnit_->Rest()->Percent() < 1;
  if (isMissing)
    ExtensionMethods::SafeSetText(newEnergyTimer,
                                  ExtensionMethods::ToTime(showedUnit_->Reference()->restPrice->Left()));
  ExtensionMethods::SafeSetGOstate(newEnergyTimer, isMissing);
  ExtensionMethods::SafeSetGOstate(newEnergyIcon, isMissing);
  ExtensionMethods::SafeSetGOstate(getEnergyButton, isMissing);
  UpdateEnergyBonus();
}

Routine WindowUnitInfoSkelvane::UpdateEnergy() {
  while (true) {
    // The wait comes first because the caller that started the routine is already painting the
    // current state. The parameter rows are refreshed too, as their bonus depends on rest.
    co_await Seconds(2);
    UpdateEnergyData();
    UpdateCharacterItems();
  }
}

// The block with the upgrade has no timer of its own.
Routine WindowUnitInfoSkelvane::WatchUpgrade() {
  while (true) {
    co_await Seconds(1);
    if (btnUpgradeItem && showedUnit_ && showedUnit_->LevelUpProcess) btnUpgradeItem->UpdateData(showedUnit_);
    // A box that lies over this page would vanish unread, and so would the news beneath an open panel.
    const bool isTopmost = UI()->CurrentPage() == FirstPage() && UI()->CurrentPanel() == PanelType::None;
    // GradeUpCheck stands last in the condition, so it is not called while another page or panel
    // is on top. The question is put again a second later.
    if (isTopmost && showedUnit_ && showedUnit_->GradeUpCheck())
      ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage,
                               {Page::UnitLevelUp, Page::UnitInfo, showedUnit_.Get()});
  }
}

void WindowUnitInfoSkelvane::UpdateEnergyCells() {
  const EnergyCells cells(showedUnit_->Rest()->Percent(), energyItems.size());
  const engine::Color color = EnergyColor();
  for (size_t i = 0; i < energyItems.size(); i++) {
    // A full cell gets the filled sprite and a glow, any other the void sprite with its share of
    // filling. The border turns white only on a partly filled cell: 0.4 gives white, while 0 and 1
    // give the energy colour.
    const float fill = cells.Fill(i);
    ExtensionMethods::SafeSetSprite(energyItems[i], cells.IsFull(i) ? energyFill : energyVoid);
    ExtensionMethods::SafeSetFill(energyItems[i], fill);
    ExtensionMethods::SafeSetColor(energyItems[i], color);
    // The borders and glows are read with the index of the cell, so both lists must be as long as
    // energyItems. Check reports it when they are not.
    ExtensionMethods::SafeSetColor(energyItemsBorders.at(i),
                                   fill > 0 && fill < 1 ? engine::Color::White() : color);
    ExtensionMethods::SafeSetGOstate(energyItemsGlows.at(i), cells.IsFull(i));
    ExtensionMethods::SafeSetColor(energyItemsGlows.at(i), color);
  }
}

void WindowUnitInfoSkelvane::UpdateEnergyBonus() {
  // A coefficient of 0.1 is shown as "+10%" with hiEnergyKey and -0.25 as "-25%" with
  // lowEnergyKey, where the minus comes from the number itself. Anything that rounds to 0, such as
  // 0.004, clears the text.
  const int32_t percent = engine::Maths::RoundToInt32(showedUnit_->RestCoefficient() * 100);
  if (percent == 0) return ExtensionMethods::SafeSetText(textUnitEnergyState, "");
  const std::string value = (percent > 0 ? "+" : "") + engine::ToText(percent) + "%";
  ExtensionMethods::SafeSetText(textUnitEnergyState,
                                ExtensionMethods::Translate(percent > 0 ? hiEnergyKey : lowEnergyKey) + ": " +
                                    ExtensionMethods::Color(value, EnergyColor()));
}

void WindowUnitInfoSkelvane::OnGetEnergyClick() {
  if (!showedUnit_)
    return engine::Log::Error("WindowUnitInfoSkelv OnGetEnergyClick -> Showed unit is NULL!", this);
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage,
                           {Page::GetEnergy, showedUnit_.Get(), Page::UnitInfo});
}

// The pop-ups

void WindowUnitInfoSkelvane::OnShowDescription(const DescriptionRequest& request) {
  // Parameters have a pop-up and a handle of their own, so they do not interrupt an ability.
  // Abilities and alerts share the other handle, and a new one of either replaces the one before.
  // Other kinds are ignored.
  if (request.kind == UIItemType::ItemParameterView) {
    // Otherwise the timer of the earlier description would run on and close the new one too soon.
    charDescription_.Stop();
    Start(ShowCharDescription(request), &charDescription_);
  } else if (request.kind == UIItemType::ItemAbilityMenu || request.kind == UIItemType::ItemAlert) {
    // The routine that is stopped by the next call never reaches its own closing line, so its
    // pop-up has to be hidden here.
    ExtensionMethods::SafeSetGOstate(notAvailableDescription, false);
    ShowAbilityDescriptor(false);
    Start(request.kind == UIItemType::ItemAlert ? ShowNoAvailableDescription(request)
                                                : ShowAbilityDescription(request),
          &abilityDescription_);
  }
}

// The pop-up stays open when the time is over. Only the back step no longer waits for it.
Routine WindowUnitInfoSkelvane::ShowAbilityDescription(DescriptionRequest request) {
  UpdateAbilityDescription(request);
  if (abilityArrow) {
    // Only x follows the item that asked. The arrow keeps its own height.
    const engine::Vector3 place = request.Place({-420, 0});
    abilityArrow->SetPosition({place.x, abilityArrow->Position().y, 0});
  }
  ShowAbilityDescriptor(true);
  co_await Seconds(request.seconds);
  abilityDescription_ = {};
}

// The request is taken by value, as in the other two routines, because the routine goes on after
// its caller has returned and a reference could then point to nothing.
Routine WindowUnitInfoSkelvane::ShowNoAvailableDescription(DescriptionRequest request) {
  ExtensionMethods::SafeSetText(notAvailableAbilityText, request.text);
  ExtensionMethods::SafeSetPosition(notAvailableDescription, request.Place({0, 48}));
  ShowPopUp(notAvailableDescription, true);
  co_await Seconds(request.seconds);
  ShowPopUp(notAvailableDescription, false);
  // An empty handle tells OnBackClick that no description is waiting to be closed.
  abilityDescription_ = {};
}

Routine WindowUnitInfoSkelvane::ShowCharDescription(DescriptionRequest request) {
  if (!request.text.empty())
    ExtensionMethods::SafeSetText(charDescriptorText, ExtensionMethods::Translate(request.text));
  engine::Vector3 place = request.Place({0, 30});
  // Keeps the pop-up from going too far to the right. With a K of 1.5 the limit is 300, so an x of
  // 350 becomes 300 and an x of 120 stays.
  place.x = std::min(place.x, 200 * UI()->K());
  ExtensionMethods::SafeSetPosition(charDescriptor, place);
  ShowPopUp(charDescriptor, true);
  co_await Seconds(request.seconds);
  ShowPopUp(charDescriptor, false);
  charDescription_ = {};
}

void WindowUnitInfoSkelvane::UpdateAbilityDescription(const DescriptionRequest& request) {
  ExtensionMethods::SafeSetText(abilityNameText, ExtensionMethods::Translate(request.name));
  ExtensionMethods::SafeSetText(notAvailableText, request.availability);
  // A request without text changes the name and the availability but leaves the previous
  // description in place.
  if (request.text.empty()) return;
  auto* abilities = GetRefs<ReferenceAbilities>(ReferenceType::Abilities);
  ReferenceAbility* ability = nullptr;
  const bool isKnown = abilities && abilities->TryGetReferenceAbility(request.abilityId, ability);
  // A known ability describes itself. For an unknown id the text of the request serves as the
  // translation key.
  ExtensionMethods::SafeSetText(abilityDescriptorText,
                                isKnown ? ability->Description() : ExtensionMethods::Translate(request.text));
}

void WindowUnitInfoSkelvane::ShowAbilityDescriptor(bool show) {
  // Hiding also ends the timer, so every path that closes the descriptor through here leaves no
  // routine behind.
  if (!show) abilityDescription_.Stop();
  ShowPopUp(abilityDescriptor, show);
  UTExtensions::SafeAnimate(viewDescriptor, show ? UIAnimationEvent::Open : UIAnimationEvent::Close);
}

void WindowUnitInfoSkelvane::ShowPopUp(engine::Rectangle* popUp, bool show) {
  // The largest index asks for the last place among the siblings.
  if (popUp && show) popUp->SetSiblingIndex(INT32_MAX);
  ExtensionMethods::SafeSetGOstate(popUp, show);
  // The pop-ups share this one object, and it follows whichever call came last.
  ExtensionMethods::SafeSetGOstate(missKlickPlacer, show);
}

void WindowUnitInfoSkelvane::OnHideDescriptor() {
  StopAllDescriptors();
  ShowAbilityDescriptor(false);  // also one whose time is over
}

void WindowUnitInfoSkelvane::StopAllDescriptors() {
  // The handle is empty once the time of an ability description is over, so this block leaves such
  // a pop-up open. OnHideDescriptor and AfterHide close it with a call of their own.
  if (abilityDescription_) {
    ShowAbilityDescriptor(false);
    ExtensionMethods::SafeSetGOstate(notAvailableDescription, false);
    abilityDescription_ = {};
  }
  std::exchange(charDescription_, {}).Stop();
  ShowPopUp(charDescriptor, false);
}

}  // namespace Morvik
