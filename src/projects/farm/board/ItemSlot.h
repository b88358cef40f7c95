#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/messages/Subscriber.h"
#include "core/values/Clamper.h"
#include "engine/maths/Color.h"
#include "media/tweens/Ease.h"
#include "projects/farm/board/IItemSlot.h"
#include "projects/farm/board/PlantCountMode.h"
#include "projects/farm/data/plots/GardenMode.h"
#include "projects/farm/data/plots/IPlotPickups.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"

namespace engine {
class Image;
class Rectangle;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataFarm;
class DataResource;
class DataSlotFarm;
class PlantPair;
class SlotAnimations;

// A plot on the screen. A tap, or a finger that comes over it, plants, collects, adds seeds or harvests.
class ItemSlot : public ListItem, public virtual IItemSlot, public virtual IPlotPickups, public Subscriber {
 public:
  Ref<engine::TextGraphic> incomeLabel;
  Ref<engine::TextGraphic> countLabel;  // the seeds, or how many a tap adds
  engine::Color colorSeeds, colorAdded;
  Ref<engine::TextGraphic> priceLabel;
  Ref<engine::TextGraphic> startPriceLabel;
  Ref<engine::Image> incomeProgressBar;
  Ref<engine::Image> incomeProgressBarBgr;
  Ref<engine::Image> bar;  // towards the number of seeds that raises the income
  Ref<engine::Image> ground;
  Ref<engine::Image> box;
  Ref<engine::Image> coin;  // hops while there is income to collect
  Ref<engine::Image> expIcon;
  Ref<engine::Image> plantIcon;
  // Grey when the seeds are too dear.
  Ref<engine::Image> plantGOBgr;
  Ref<engine::Image> plantGOPriceBgr;
  Ref<engine::Image> plantGOIcon;
  // One of these is shown: for a plot that grows, one that takes seeds, and an empty one.
  Ref<engine::SceneObject> normalGO;
  Ref<engine::SceneObject> plantGO;
  Ref<engine::SceneObject> emptyGO;
  // The templates of all pictures of the plant.
  Ref<engine::Image> plantImageTemplate;
  Ref<engine::Image> shadowImageTemplate;
  Ref<engine::Transform> harvestParent;
  int32_t soundCartHarvest = -1;
  int32_t soundMilestone = -1;
  int32_t soundAddPlants = -1;
  int32_t soundFirstPlant = -1;
  Ref<SlotAnimations> animations;

  // A held press buys seeds again and again: seconds until the first time, the least, and the part of the way
  // to it that each repeat takes.
  float holdModeMax = 0.5f;
  float holdModeMin = 0.1f;
  float holdModeSpeed = 0.6f;
  Ref<Clamper> holdModeValue = New<Clamper>(0.f, 0.5f, 0.5f);  // until the next repeat
  double intervalBetweenClicks = 0.1;                          // a tap that follows sooner doesn't count

  // Takes the DataSlotFarm.
  void Initialize(const Params& parameters) override;
  void Init() override;
  UIItemType ItemType() override { return UIItemType::ItemPlant; }
  std::string Description() override { return ""; }
  void SetDescription(const std::string&) override {}
  engine::Rectangle* Rect() override { return rectTransform; }
  Morvik::DataPlant* DataPlant() override;
  DataSlotFarm* DataSlot() const { return dataSlot_; }

  void ChangeMode(GardenMode mode) override;
  void ChangePCMMode(PlantCountMode mode) override;
  // How many seeds a tap buys.
  int64_t SeedsPerTap() const { return pcmValue_; }

  void Reaction(Message message, const Params& parameters) override;
  void SpawnExp() override;
  void SpawnBox() override;

  // For the template, whose touched part is smaller than the plot.
  void OnPointerDown();
  void OnPointerUp() { ResetHoldMode(); }
  void OnPointerEnter();
  void OnPointerExit() { ResetHoldMode(); }

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
  void EachFrame() override;

 private:
  DataFarm* Farm();
  DataResource* Gold();

  // Taps.
  void OnClick();
  void TapPlanted();
  void BuySeeds();
  void CollectIncome();
  void HarvestOne();
  void ResetHoldMode();
  void RepeatHeldPress(float seconds);

  // Changes of the record.
  void ToggleProperState();
  void ToggleVisualState();
  void ToggleGroundSprite();
  void OnPlantAdded();
  void OnSeedsAdded();
  void OnIncomeIncreased();
  void OnClear();
  void Shake();
  void ListenToPlant();

  // What it shows.
  void UpdatePCMValue();
  void UpdateUI();
  void ShowSeedsFace(bool isAffordable);
  void ShowIncomeBar();
  void PlantImages();
  void SetHarvesting(bool harvesting);

  // Effects.
  void LaunchIconAnimation();
  void CollectAnimation();
  void JumpAnimation();
  void CloneAnimation();
  // In these, a tween keeps its usual speed while the sun hurries all others.
  void Play(int32_t tween, Ease ease, float delay = 0);
  void Fade(engine::Image* image, float alpha, float seconds, Ease ease, float delay = 0);

  Link<DataSlotFarm> dataSlot_;
  Link<Morvik::DataPlant> listenedPlant_;
  Link<DataFarm> farm_;
  Link<DataResource> gold_;
  GardenMode mode_ = GardenMode::Income;
  PlantCountMode pcmMode_ = PlantCountMode::PCM_1;
  int64_t pcmValue_ = 1;
  double pcmMaxTime_ = 0;  // of the label that shows the seeds and the purchase in turn
  bool holdMode_ = false;
  double currentIntervalBetweenClicks_ = 0;
  bool harvestMode_ = false;
  bool milestoneSound_ = false;  // played for the purchase under way, in place of the usual one
  int32_t coinYPosition_ = 0;
  int32_t coinAnimationID_ = -1;
  std::vector<Ref<PlantPair>> animatingPairs_;  // that jump for a collection
};

}  // namespace Morvik
