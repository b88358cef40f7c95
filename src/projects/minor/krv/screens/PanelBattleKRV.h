#pragma once

#include <vector>

#include "data/references/ReferenceGetter.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UTView.h"
#include "ui/windows/Window.h"

namespace engine {
class Image;
class Slider;
class TextGraphic;
}  // namespace engine

namespace Morvik {
class ColorGetter;
class GeneratedBlock;
}  // namespace Morvik

namespace Morvik::KRV {
class EnemyKRV;
class UnitControllerKRV;
}  // namespace Morvik::KRV

namespace Morvik::UI::KRV {

class ItemLevelState;

// The HUD of a run: life and ammunition, the enemy, the strip of blocks, hints, and numbers that pop up.
class PanelBattleKRV : public Window {
 public:
  Ref<engine::Button> buttonToHangar;
  Ref<engine::SceneObject> enemyInfo;
  Ref<engine::TextGraphic> stageValue;
  Ref<engine::Image> crossHairImage;
  Ref<engine::Slider> sliderEnemyHP;
  Ref<engine::Slider> sliderLevelTimeout;  // the enemy's distance
  Ref<engine::Rectangle> levelsItemsPlace;
  Ref<ColorGetter> criticalDamage;
  Ref<ColorGetter> commonDamage;
  Ref<engine::TextGraphic> textEnemyName;
  Ref<engine::TextGraphic> textEnemyHP;
  Ref<engine::TextGraphic> textTimeLeft;  // the enemy's distance
  Ref<engine::TextGraphic> textAmmoAmount;
  Ref<engine::TextGraphic> lifeAmount;
  Ref<engine::Rectangle> contextPlace;  // of the numbers that pop up
  int32_t damageDigitsCont = 5;         // digits before a number is shortened
  ReferenceGetter longStage;            // the number of the stage, from 0
  Ref<engine::Rectangle> tutorPlace;
  Ref<engine::TextGraphic> tutorText;
  Ref<engine::Image> tutorIcon;
  Ref<UTView> view;
  Ref<UTView> viewTutorText;
  Ref<UTView> viewHealth;
  Ref<UTView> viewAmmo;
  Ref<UTView> viewEnemy;
  Ref<UTView> viewBoss;
  Ref<engine::SceneObject> bossPlacer;

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;

 private:
  // For the changes of values; what they tell doesn't matter.
  void UpdateHealth(float);
  void UpdateAmmo(float);
  void UpdateEnemy(float);
  void UpdateEnemyInfo(float);

  void UpdatePlayerState();
  void UpdateAmmoInfo();
  void UpdateEnemyState();
  void UpdateLevelsInfo();
  void ShowStage();
  void ShowCrossHair();
  void Follow(Morvik::KRV::UnitControllerKRV* player);
  void SetEnemy(Morvik::KRV::EnemyKRV* enemy);
  void ShowTutor(const Params& parameters);
  void PopUp(UIItemType type, const Params& parameters);
  void PopUpItem(UIItemType type);
  void PopUpDamage(const Params& parameters);

  void OnHangarTween();
  void OnViewComplete(UTView* source, UIAnimationEvent event);

  bool healthInited_ = false;  // their views have opened
  bool enemyInited_ = false;
  std::vector<Ref<ItemLevelState>> levelStates_;
  std::vector<Ref<GeneratedBlock>> blocks_;
  Ref<Morvik::KRV::EnemyKRV> enemy_;
  Ref<Morvik::KRV::UnitControllerKRV> player_;
};

}  // namespace Morvik::UI::KRV
