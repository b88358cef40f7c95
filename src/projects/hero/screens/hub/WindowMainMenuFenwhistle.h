#pragma once

#include <string>
#include <vector>

#include "data/references/ReferenceGetter.h"
#include "engine/objects/Map.h"
#include "ui/windows/Window.h"

namespace engine {
class Camera;
class Image;
class ParticleSystem;
class Slider;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class ItemResource;
class ObjectToObjectMover;
class SoundEventsContainerMono;
class Tower;

// The page between the stages: the hero in his skin, how far the stars go towards the next block of the
// tower, and the way to the next stage.
class WindowMainMenuFenwhistle : public Window {
 public:
  float openTime = 1;  // seconds of its fades
  float hideTime = 1;
  Ref<engine::Group> alphaCanvas;  // what is faded
  Ref<engine::Rectangle> resourceItemsPlacer;
  Ref<engine::Image> skinIcon;
  Ref<engine::Image> skinOutlineImage;
  // The effect that hides and shows the skin stands below one of them, with its scale.
  Ref<engine::Transform> effectRootLandscape;
  Ref<engine::Transform> effectRootPortrait;
  Ref<engine::TextGraphic> nextLevelNumber;
  Ref<engine::Rectangle> nextGradeParent;  // follows the tower; tied to the lower left corner
  Ref<engine::Slider> nextGradeAmount;
  Ref<engine::TextGraphic> nextGradeLabel;
  Ref<engine::Rectangle> starPosition;
  int32_t newStarEffectId = 1;
  int32_t showSkinEffectId = 0;
  int32_t nextStageButtonEffectId = 0;
  Ref<ObjectToObjectMover> starMover;
  Ref<SoundEventsContainerMono> soundsContainer;  // "StarAppearance" and "StarAdded"
  Ref<SoundGetter> soundShinobi;                  // of the effect on the skin
  ReferenceGetter towerData{ReferenceType::Towers, "towers.main"};
  ReferenceGetter goldResource{ReferenceType::Resources, "resources.gold"};
  ReferenceGetter starsResource{ReferenceType::Resources, "resources.stars"};
  ReferenceGetter playDayLong;             // the day of the year on which it was last seen
  ReferenceGetter lastProcessedStarsLong;  // how many stars the player has seen arrive
  Ref<engine::Button> startNextStageButton;
  Ref<engine::Button> inventoryButton;
  Ref<engine::Button> settingsButton;
  Ref<engine::Button> chestButton;
  Ref<engine::Rectangle> nextStageButtonPlace;  // pulses before the second stage
  Ref<engine::Rectangle> bgDark;                // behind it then

  void SendLastPage();
  void UpdateData();
  // Where the hero stands beside his tower; none without one in the scene.
  engine::Transform* TowerPoint();
  const engine::Map<std::string, Ref<ItemResource>>& Items() const { return items_; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;
  void ProcessClose(const Params& parameters) override;
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;

 private:
  bool IsFirstStage();
  void CreateResourceItem(const ReferenceGetter& resource, int32_t index);
  void LockButtons(bool locked);
  void Open();
  Routine StartUI();
  Routine StopUI(Params parameters);

  double Stars();
  // How much of the next block they pay.
  float StarsShare();
  void UpdateStarsProgress();
  Routine ProgressUp();
  void UpdateNextLevelNumber();
  void UpdateNextGradeAmount();
  void StarMove();
  void PlayNewStarEffect(bool state);
  Routine ShowEffectNewStar();

  void NextStageChecker();
  void SetDarkBG();
  void OnStartNextStage();
  Routine StartStageEffects();
  void FinishTower();
  void OnInventory();
  void OnSettings();
  void OnChest();
  void UpdateUnitIcon(bool state);
  Routine RevealUnitIcon(bool state);
  void SetSkin(bool visible);
  void FitSkin(const engine::Camera* camera);

  std::vector<Ref<engine::Button>> lockElements_;
  engine::Map<std::string, Ref<ItemResource>> items_;  // by the ids of their records
  Link<Morvik::Tower> tower_;
  Ref<engine::ParticleSystem> nextStageEffect_;
  // One of each kind.
  Routine fading_;
  Routine progressPlay_;
  Routine newStarPlay_;
  Routine startStagePlay_;
  Routine showSkinPlay_;
};

}  // namespace Morvik
