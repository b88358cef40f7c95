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
class AdvertWait;
class DataWeapon;
class DataWeapons;
class IRank;
}  // namespace Morvik

namespace Morvik::UI::KRV {

class ItemShopKRV;

// The hangar: who plays, with which weapon, and the way into a run and into the shop.
class PanelMainKRV : public Window {
 public:
  Ref<engine::TextGraphic> userName;
  Ref<engine::TextGraphic> userLevel;
  Ref<engine::Slider> userExpSlider;
  Ref<engine::Image> curWeaponIcon;
  Ref<engine::Button> buttonToBattle;
  Ref<engine::TextGraphic> stageValue;  // the run that it begins
  Ref<engine::Button> buttonQuit;
  Ref<engine::Button> buttonShop;
  Ref<engine::Button> buttonChange;
  Ref<engine::Button> button1;
  Ref<engine::Button> button2;
  Ref<engine::TextGraphic> curWeaponName;
  Ref<engine::Rectangle> weaponCharPlacer;
  Ref<engine::Button> buttonUpgradeWeapon;
  // What the player can reach next: a weapon, or another grade of his own when he has them all.
  Ref<engine::Button> buttonGoal;  // opens the shop at that weapon
  Ref<engine::Image> goalIcon;
  Ref<engine::TextGraphic> goalName;
  Ref<engine::TextGraphic> goalNeed;
  Ref<engine::TextGraphic> goalPrice;
  Ref<engine::SceneObject> goalCoin;   // while that counts money, not levels
  Ref<engine::Slider> goalSlider;      // how much of the price he has
  Ref<engine::SceneObject> goalAlert;  // while he can buy it
  std::string lvlKey = "label_lvl";
  ReferenceGetter stringsUsername;
  ReferenceGetter longStage;  // the runs that were won
  ReferenceGetter expa{ReferenceType::Resources, "resources.experience"};
  ReferenceGetter soft{ReferenceType::Resources, "resources.soft"};
  Ref<engine::SceneObject> alert;  // while the weapon's next grade can be paid
  Ref<AdvertWait> freeUpgrade;     // a sign in its place, while an advert brings that grade
  Ref<ItemShopKRV> card;           // the shop's template, which has this advert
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
  IRank* Rank();  // the player's, if there are ranks
  void UpdateRank();
  void UpdateUsername();
  void UpdateStage();
  void UpdateCurWeapon();
  void CheckWeaponAvailable();
  DataWeapon* NextWeapon();
  DataWeapon* Goal();
  void UpdateGoal();
  DataWeapons* Weapons();

  void OnBattleTween();
  void OnShopClick();
  void OnGoalClick();
  void OnQuitClick();
  void OnChangeClick();
  void OnButton1Click();
  void OnButton2Click();

  Link<DataWeapons> weapons_;
  bool lastsAlert_ = true;  // the alert has yet to play its end
};

}  // namespace Morvik::UI::KRV
