/*
 * Runs the main menu: the player's name and rank, the weapon in hand, and an alert when that
 * weapon's price can be paid. WhenStarted connects the buttons and the stored values, then draws
 * everything once; later changes call the same Update methods. The weapons are fetched by
 * UpdateCurWeapon, and the alert relies on that having happened. Most buttons send a message to
 * the UI or play an animation, without changing any data here.
 */
#include "projects/minor/krv/screens/PanelMainKRV.h"

#include "combat/weapons/DataWeapon.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/OptionalServices.h"
#include "data/profile/IProfileCommon.h"
#include "data/values/DataString.h"
#include "economy/ranks/IRank.h"
#include "economy/ranks/IRankSystem.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/Slider.h"
#include "online/players/PlayerNames.h"
#include "ui/views/UTExtensions.h"
#include "ui/windows/PanelType.h"

namespace Morvik::UI::KRV {

void PanelMainKRV::WhenStarted() {
  Window::WhenStarted();
  UTExtensions::SafeSetPress(buttonToBattle, this, &PanelMainKRV::OnBattleTween);
  UTExtensions::SafeSetPress(buttonQuit, this, &PanelMainKRV::OnQuitClick);
  UTExtensions::SafeSetPress(buttonShop, this, &PanelMainKRV::OnShopClick);
  UTExtensions::SafeSetPress(buttonChange, this, &PanelMainKRV::OnChangeClick);
  UTExtensions::SafeSetPress(button1, this, &PanelMainKRV::OnButton1Click);
  UTExtensions::SafeSetPress(button2, this, &PanelMainKRV::OnButton2Click);
  ExtensionMethods::SafeSubscribe(stringsUsername, this, &PanelMainKRV::UpdateUsername);
  ExtensionMethods::SafeSubscribe(expa, this, &PanelMainKRV::UpdateRank);
  UpdateRank();
  UpdateUsername();
  // Comes before CheckWeaponAvailable because it fetches the weapons; until then weapons_ is empty
  // and the check would return without touching the alert.
  UpdateCurWeapon();
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Open);
  ExtensionMethods::SafeSubscribe(soft, this, &PanelMainKRV::CheckWeaponAvailable);
  CheckWeaponAvailable();
}

void PanelMainKRV::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  // Only a change of language matters here. The rank's label is put together from translated text,
  // so it has to be built again.
  if (message != Message::TranslateAll) return;
  UpdateRank();
  UpdateUsername();
}

void PanelMainKRV::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  // Another weapon may have been chosen while the panel was hidden; this renews the icon and,
  // through it, the alert.
  UpdateCurWeapon();
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Open);
}

void PanelMainKRV::AfterHide(const Params& parameters) {
  Window::AfterHide(parameters);
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate);
}

void PanelMainKRV::OnViewComplete(UTView* source, UIAnimationEvent event) {
  // The end of Actuate leads back to Open, so hiding the panel leaves its view set to open again.
  // Other views and events are ignored.
  if (source == view && event == UIAnimationEvent::Actuate) view->PlayAnimation(UIAnimationEvent::Open);
}

// What it shows

void PanelMainKRV::UpdateRank() {
  // Ranks are an optional service. Without it, or with no current rank, the label and the slider
  // keep what they show.
  auto* ranks = OptionalServices::RankSystem();
  IRank* rank = ranks ? ranks->Current() : nullptr;
  if (!rank) return;
  // The level counts from 0 and is shown from 1: level 0 reads as 1 after the translated label.
  ExtensionMethods::SafeSetText(
      userLevel, ExtensionMethods::Translate(lvlKey) + " " + std::to_string(rank->Level() + 1));
  ExtensionMethods::SafeSetValue(userExpSlider, rank->Expa()->Percent());
}

void PanelMainKRV::UpdateUsername() {
  if (auto* name = stringsUsername.GetData<DataString>()) PlayerNames::Show(userName, name->Value());
}

DataWeapons* PanelMainKRV::Weapons() {
  if (!weapons_) {
    weapons_ = GetDatas<DataWeapons>(ReferenceType::Weapons);
    // Subscribing sits inside the first fetch so that it happens once, however often Weapons is
    // called; a repeated one would run UpdateCurWeapon several times for one change.
    weapons_->OnChangedCollection.Add(this, &PanelMainKRV::UpdateCurWeapon);
  }
  return weapons_;
}

void PanelMainKRV::UpdateCurWeapon() {
  // With no weapon in hand the last icon stays. The alert is checked all the same, since its price
  // belongs to the weapon in hand.
  if (DataWeapon* weapon = Weapons()->Current())
    ExtensionMethods::SafeSetSprite(curWeaponIcon, weapon->Reference()->Icon());
  CheckWeaponAvailable();
}

void PanelMainKRV::CheckWeaponAvailable() {
  // Reads the field and not Weapons(), so a check made too early does nothing instead of fetching
  // the collection.
  DataWeapon* weapon = weapons_ ? weapons_->Current() : nullptr;
  if (!weapon) return;
  // Runs when the soft resource changes as well as when the weapon does, as either can make the
  // price payable. It looks at the weapon in hand alone, not at the others in the shop.
  const bool isAffordable = weapon->Reference()->price->Check(Payer(), 1);
  alert->SetActive(isAffordable);
  if (isAffordable) {
    UTExtensions::SafeAnimate(viewAlert, UIAnimationEvent::Hold);
  } else if (viewAlert && std::exchange(lastsAlert_, false)) {
    viewAlert->PlayAnimation(UIAnimationEvent::Close);
  }
}

// The buttons

void PanelMainKRV::OnBattleTween() { ExtensionsBase::Reaction(StaticType::UI, Message::ToBattle); }

void PanelMainKRV::OnShopClick() {
  // The shop is a panel of its own, so the UI is asked to show it and nothing is opened directly.
  ExtensionsBase::Reaction(StaticType::UI, Message::ShowPanel, {PanelType::ItemList});
}

void PanelMainKRV::OnQuitClick() { engine::Client::Current().RequestQuit(); }

// This button and the next two only play a Click on their own views.
void PanelMainKRV::OnChangeClick() { UTExtensions::SafeAnimate(viewChange, UIAnimationEvent::Click); }

void PanelMainKRV::OnButton1Click() { UTExtensions::SafeAnimate(viewB1, UIAnimationEvent::Click); }

void PanelMainKRV::OnButton2Click() { UTExtensions::SafeAnimate(viewB2, UIAnimationEvent::Click); }

void PanelMainKRV::Describe(engine::Type& type) {
  type.Field("userName", &PanelMainKRV::userName);
  type.Field("userLevel", &PanelMainKRV::userLevel);
  type.Field("userExpSlider", &PanelMainKRV::userExpSlider);
  type.Field("curWeaponIcon", &PanelMainKRV::curWeaponIcon);
  type.Field("buttonToBattle", &PanelMainKRV::buttonToBattle);
  type.Field("buttonQuit", &PanelMainKRV::buttonQuit);
  type.Field("buttonShop", &PanelMainKRV::buttonShop);
  type.Field("buttonChange", &PanelMainKRV::buttonChange);
  type.Field("button1", &PanelMainKRV::button1);
  type.Field("button2", &PanelMainKRV::button2);
  type.Field("curWeaponName", &PanelMainKRV::curWeaponName);
  type.Field("weaponCharPlacer", &PanelMainKRV::weaponCharPlacer);
  type.Field("buttonUpgradeWeapon", &PanelMainKRV::buttonUpgradeWeapon);
  type.Field("lvlKey", &PanelMainKRV::lvlKey);
  type.Field("stringsUsername", &PanelMainKRV::stringsUsername);
  type.Field("expa", &PanelMainKRV::expa);
  type.Field("soft", &PanelMainKRV::soft);
  type.Field("alert", &PanelMainKRV::alert);
  type.Field("view", &PanelMainKRV::view);
  type.Field("viewAlert", &PanelMainKRV::viewAlert);
  type.Field("viewChange", &PanelMainKRV::viewChange);
  type.Field("viewB1", &PanelMainKRV::viewB1);
  type.Field("viewB2", &PanelMainKRV::viewB2);
  // WhenStarted does not connect OnViewComplete to the view; this entry makes it available by
  // name, so the text has to stay in step with whatever refers to it.
  type.Method("OnViewComplete", &PanelMainKRV::OnViewComplete);
  type.Method("UpdateExpRank", &PanelMainKRV::UpdateExpRank);
}
ENGINE_TYPE(PanelMainKRV)

}  // namespace Morvik::UI::KRV
