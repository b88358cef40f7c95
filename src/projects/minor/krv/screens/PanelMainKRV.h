#pragma once

#include <string>

#include "data/references/ReferenceGetter.h"
#include "ui/views/UTView.h"
#include "ui/windows/Window.h"

namespace engine {
class Image;
class Slider;
class TextGraphic;
}  // namespace engine

namespace Morvik {
class DataWeapons;
}

namespace Morvik::UI::KRV {

// The hangar: who plays, with which weapon, and the way into a run and into the shop.
class PanelMainKRV : public Window {
 public:
  Ref<engine::TextGraphic> userName;
  Ref<engine::TextGraphic> userLevel;
  Ref<engine::Slider> userExpSlider;
  Ref<engine::Image> curWeaponIcon;
  Ref<engine::Button> buttonToBattle;
  Ref<engine::Button> buttonQuit;
  Ref<engine::Button> buttonShop;
  Ref<engine::Button> buttonChange;
  Ref<engine::Button> button1;
  Ref<engine::Button> button2;
  Ref<engine::TextGraphic> curWeaponName;
  Ref<engine::Rectangle> weaponCharPlacer;
  Ref<engine::Button> buttonUpgradeWeapon;
  std::string lvlKey = "label_lvl";
  ReferenceGetter stringsUsername;
  ReferenceGetter expa{ReferenceType::Resources, "resources.experience"};
  ReferenceGetter soft{ReferenceType::Resources, "resources.soft"};
  Ref<engine::SceneObject> alert;  // while the weapon's next grade can be paid
  Ref<UTView> view;
  Ref<UTView> viewAlert;
  Ref<UTView> viewChange;
  Ref<UTView> viewB1;
  Ref<UTView> viewB2;

  void UpdateExpRank() { UpdateRank(); }
  // For the completion event of the view.
  void OnViewComplete(UTView* source, UIAnimationEvent event);

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;

 private:
  void UpdateRank();
  void UpdateUsername();
  void UpdateCurWeapon();
  void CheckWeaponAvailable();
  DataWeapons* Weapons();

  void OnBattleTween();
  void OnShopClick();
  void OnQuitClick();
  void OnChangeClick();
  void OnButton1Click();
  void OnButton2Click();

  Link<DataWeapons> weapons_;
  bool lastsAlert_ = true;  // the alert has yet to play its end
};

}  // namespace Morvik::UI::KRV
