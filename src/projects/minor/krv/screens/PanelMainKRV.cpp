#include "projects/minor/krv/screens/PanelMainKRV.h"

#include <algorithm>
#include <cmath>

#include "combat/weapons/DataWeapon.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/OptionalServices.h"
#include "data/profile/IProfileCommon.h"
#include "data/values/DataLong.h"
#include "data/values/DataString.h"
#include "economy/ranks/IRank.h"
#include "economy/ranks/IRankSystem.h"
#include "economy/resources/DataResource.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/Slider.h"
#include "media/colors/IColorScheme.h"
#include "online/players/PlayerNames.h"
#include "projects/minor/krv/screens/ItemShopKRV.h"
#include "projects/minor/krv/screens/LeaveQuestion.h"
#include "projects/minor/krv/screens/ShortName.h"
#include "screens/pieces/AdvertWait.h"
#include "ui/views/UTExtensions.h"
#include "ui/windows/MessageBoxParams.h"
#include "ui/windows/PanelType.h"

namespace Morvik::UI::KRV {

void PanelMainKRV::WhenStarted() {
  Window::WhenStarted();
  UTExtensions::SafeSetPress(buttonToBattle, this, &PanelMainKRV::OnBattleTween);
  UTExtensions::SafeSetPress(buttonQuit, this, &PanelMainKRV::OnQuitClick);
  UTExtensions::SafeSetPress(buttonShop, this, &PanelMainKRV::OnShopClick);
  UTExtensions::SafeSetPress(buttonGoal, this, &PanelMainKRV::OnGoalClick);
  UTExtensions::SafeSetPress(buttonChange, this, &PanelMainKRV::OnChangeClick);
  UTExtensions::SafeSetPress(button1, this, &PanelMainKRV::OnButton1Click);
  UTExtensions::SafeSetPress(button2, this, &PanelMainKRV::OnButton2Click);
  ExtensionMethods::SafeSubscribe(stringsUsername, this, &PanelMainKRV::UpdateUsername);
  ExtensionMethods::SafeSubscribe(expa, this, &PanelMainKRV::UpdateRank);
  UpdateRank();
  UpdateUsername();
  UpdateStage();
  UpdateCurWeapon();
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Open);
  ExtensionMethods::SafeSubscribe(soft, this, &PanelMainKRV::CheckWeaponAvailable);
  CheckWeaponAvailable();
  freeUpgrade->Follow(card->adsPrice);
}

void PanelMainKRV::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  if (message != Message::TranslateAll) return;
  UpdateRank();
  UpdateUsername();
}

void PanelMainKRV::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  UpdateStage();
  UpdateCurWeapon();
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Open);
}

void PanelMainKRV::AfterHide(const Params& parameters) {
  Window::AfterHide(parameters);
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate);
}

void PanelMainKRV::OnViewComplete(UTView* source, UIAnimationEvent event) {
  if (source == view && event == UIAnimationEvent::Actuate) view->PlayAnimation(UIAnimationEvent::Open);
}

// What it shows

IRank* PanelMainKRV::Rank() {
  auto* ranks = OptionalServices::RankSystem();
  return ranks ? ranks->Current() : nullptr;
}

void PanelMainKRV::UpdateRank() {
  IRank* rank = Rank();
  if (!rank) return;
  ExtensionMethods::SafeSetText(
      userLevel, ExtensionMethods::Translate(lvlKey) + " " + std::to_string(rank->Level() + 1));
  ExtensionMethods::SafeSetValue(userExpSlider, rank->Expa()->Percent());
  UpdateGoal();
}

void PanelMainKRV::UpdateUsername() {
  if (auto* name = stringsUsername.GetData<DataString>()) PlayerNames::Show(userName, name->Value());
}

void PanelMainKRV::UpdateStage() {
  if (auto* stage = longStage.GetData<DataLong>())
    ExtensionMethods::SafeSetText(stageValue, std::to_string(stage->Value() + 1));
}

DataWeapons* PanelMainKRV::Weapons() {
  if (!weapons_) {
    weapons_ = GetDatas<DataWeapons>(ReferenceType::Weapons);
    weapons_->OnChangedCollection.Add(this, &PanelMainKRV::UpdateCurWeapon);
  }
  return weapons_;
}

void PanelMainKRV::UpdateCurWeapon() {
  if (DataWeapon* weapon = Weapons()->Current())
    ExtensionMethods::SafeSetSprite(curWeaponIcon, weapon->Reference()->Icon());
  CheckWeaponAvailable();
}

// Whoever has skipped one doesn't want it any more.
DataWeapon* PanelMainKRV::NextWeapon() {
  DataWeapon* next = nullptr;
  for (Data* item : Weapons()->ItemsSorted()) {
    auto* weapon = As<DataWeapon>(item);
    if (weapon->Bought()) {
      next = nullptr;
    } else if (!next) {
      next = weapon;
    }
  }
  return next;
}

DataWeapon* PanelMainKRV::Goal() {
  DataWeapon* next = NextWeapon();
  return next ? next : Weapons()->Current();
}

void PanelMainKRV::UpdateGoal() {
  const DataWeapon* next = NextWeapon();
  DataWeapon* goal = Goal();
  if (!goal) return;
  ReferenceWeapon* reference = goal->Reference();
  ExtensionMethods::SafeSetSprite(goalIcon, reference->Icon());
  ExtensionMethods::SafeSetText(goalName, ShortName(goal));

  const double price = reference->price->GetAmount(Payer(), 1);
  const double money = std::min(soft.GetData<DataResource>()->Value(), price);
  const auto shown = [](double value) { return ExtensionMethods::ToFormatNumber(std::trunc(value), 5); };
  const auto showProgress = [&](double reached, double needed, bool isMoney) {
    ExtensionMethods::SafeSetValue(goalSlider, static_cast<float>(reached / needed));
    ExtensionMethods::SafeSetText(goalPrice, shown(reached) + " / " + shown(needed));
    ExtensionMethods::SafeSetGOstate(goalCoin, isMoney);
  };
  showProgress(money, price, true);
  const bool hasLevel = !next || reference->requirement->Check(Payer());
  ExtensionMethods::SafeSetGOstate(goalAlert, next && hasLevel && money >= price);

  const auto need = [&](const char* key, int64_t number = 0) {
    ExtensionMethods::SafeSetText(goalNeed, engine::Text::Format(ExtensionMethods::Translate(key), number));
  };
  if (!hasLevel) {
    const int64_t level = reference->requirement->Level() + 1;
    IRank* rank = Rank();
    if (rank && money >= price) showProgress(rank->Level() + 1, level, false);  // the money waits for it
    return need("krv_goal_level", level);
  }
  if (money >= price) return need(next ? "krv_goal_buy" : "krv_goal_upgrade");
  if (next) return need("krv_goal_save");
  need("krv_goal_grade", goal->Grade() + 2);  // the shop counts them from 1
}

void PanelMainKRV::CheckWeaponAvailable() {
  UpdateGoal();
  DataWeapon* weapon = weapons_ ? weapons_->Current() : nullptr;
  if (!weapon) return;
  const bool isAffordable = weapon->Reference()->price->Check(Payer(), 1);
  alert->SetActive(isAffordable);
  freeUpgrade->object->SetActive(!isAffordable);
  if (isAffordable) {
    UTExtensions::SafeAnimate(viewAlert, UIAnimationEvent::Hold);
  } else if (viewAlert && std::exchange(lastsAlert_, false)) {
    viewAlert->PlayAnimation(UIAnimationEvent::Close);
  }
}

// The buttons

void PanelMainKRV::OnBattleTween() { ExtensionsBase::Reaction(StaticType::UI, Message::ToBattle); }

void PanelMainKRV::OnShopClick() {
  ExtensionsBase::Reaction(StaticType::UI, Message::ShowPanel, {PanelType::ItemList});
}

void PanelMainKRV::OnGoalClick() {
  ExtensionsBase::Reaction(StaticType::UI, Message::ShowPanel, {PanelType::ItemList, Goal()});
}

void PanelMainKRV::OnQuitClick() {
  MessageBoxParams* question = LeaveQuestion("iExitCaption");
  question->buttons[0]->onClick.Add(this, [] { engine::Client::Current().RequestQuit(); });
  ExtensionsBase::Reaction(StaticType::UI, Message::Alert, {question});
}

void PanelMainKRV::OnChangeClick() { UTExtensions::SafeAnimate(viewChange, UIAnimationEvent::Click); }

void PanelMainKRV::OnButton1Click() { UTExtensions::SafeAnimate(viewB1, UIAnimationEvent::Click); }

void PanelMainKRV::OnButton2Click() { UTExtensions::SafeAnimate(viewB2, UIAnimationEvent::Click); }

void PanelMainKRV::Describe(engine::Type& type) {
  type.Field("userName", &PanelMainKRV::userName);
  type.Field("userLevel", &PanelMainKRV::userLevel);
  type.Field("userExpSlider", &PanelMainKRV::userExpSlider);
  type.Field("curWeaponIcon", &PanelMainKRV::curWeaponIcon);
  type.Field("buttonToBattle", &PanelMainKRV::buttonToBattle);
  type.Field("stageValue", &PanelMainKRV::stageValue);
  type.Field("buttonQuit", &PanelMainKRV::buttonQuit);
  type.Field("buttonShop", &PanelMainKRV::buttonShop);
  type.Field("buttonChange", &PanelMainKRV::buttonChange);
  type.Field("button1", &PanelMainKRV::button1);
  type.Field("button2", &PanelMainKRV::button2);
  type.Field("curWeaponName", &PanelMainKRV::curWeaponName);
  type.Field("weaponCharPlacer", &PanelMainKRV::weaponCharPlacer);
  type.Field("buttonUpgradeWeapon", &PanelMainKRV::buttonUpgradeWeapon);
  type.Field("buttonGoal", &PanelMainKRV::buttonGoal);
  type.Field("goalIcon", &PanelMainKRV::goalIcon);
  type.Field("goalName", &PanelMainKRV::goalName);
  type.Field("goalNeed", &PanelMainKRV::goalNeed);
  type.Field("goalPrice", &PanelMainKRV::goalPrice);
  type.Field("goalCoin", &PanelMainKRV::goalCoin);
  type.Field("goalSlider", &PanelMainKRV::goalSlider);
  type.Field("goalAlert", &PanelMainKRV::goalAlert);
  type.Field("lvlKey", &PanelMainKRV::lvlKey);
  type.Field("stringsUsername", &PanelMainKRV::stringsUsername);
  type.Field("longStage", &PanelMainKRV::longStage);
  type.Field("expa", &PanelMainKRV::expa);
  type.Field("soft", &PanelMainKRV::soft);
  type.Field("alert", &PanelMainKRV::alert);
  type.Field("freeUpgrade", &PanelMainKRV::freeUpgrade);
  type.Field("card", &PanelMainKRV::card);
  type.Field("view", &PanelMainKRV::view);
  type.Field("viewAlert", &PanelMainKRV::viewAlert);
  type.Field("viewChange", &PanelMainKRV::viewChange);
  type.Field("viewB1", &PanelMainKRV::viewB1);
  type.Field("viewB2", &PanelMainKRV::viewB2);
  type.Method("OnViewComplete", &PanelMainKRV::OnViewComplete);
  type.Method("UpdateExpRank", &PanelMainKRV::UpdateExpRank);
}
ENGINE_TYPE(PanelMainKRV)

}  // namespace Morvik::UI::KRV
