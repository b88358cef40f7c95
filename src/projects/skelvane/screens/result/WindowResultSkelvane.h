#pragma once

#include <string>
#include <vector>

#include "data/references/ReferenceGetter.h"
#include "economy/prices/ReferencePriceAds.h"
#include "engine/maths/Color.h"
#include "engine/maths/Vector2.h"
#include "engine/objects/Object.h"
#include "projects/skelvane/screens/frame/ReusedItems.h"
#include "projects/skelvane/screens/frame/WindowSkelvane.h"
#include "projects/skelvane/screens/result/ResultOptions.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTView.h"
#include "ui/windows/TabNavigator.h"

namespace engine {
class Button;
class Image;
class Rectangle;
class ScrollView;
class Sprite;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataUnitSkelvane;
class DataUnitsSkelvane;
class GameResult;
class IPlayer;
class IPrice;
class ItemLootRewardInfo;
class ItemPrice;
class ItemTopSkelvane;
class LootBoxesReward;

// Which of the 3D rewards stands for a loot box.
class LootBoxIndex : public engine::Object {
 public:
  int32_t index = -1;
  std::string lootboxID;

  static void Describe(engine::Type& type);
};

// The page after a match. It shows the outcome and all players, counts the rewards up, and pays them when the
// player claims them.
class WindowResultSkelvane : public WindowSkelvane {
 public:
  // The outcome

  Ref<ResultOptionsContainer> options = New<ResultOptionsContainer>();
  Ref<TabNavigator> resultTabs = New<TabNavigator>();
  std::string defaultTabID = "MyResults";
  Ref<engine::Rectangle> tabs;  // hidden when nothing is known of the other players
  Ref<engine::TextGraphic> headerCaption, battleTimeText;
  std::vector<Ref<engine::Image>> headerBG, secondaryHeaderBG;  // coloured by the outcome
  Ref<engine::Image> characterIcon;
  Ref<engine::Rectangle> itemsTopPlace;  // the parent of the players' rows

  // The player's achievements

  Ref<engine::Rectangle> resultsPlace;
  Ref<engine::ScrollView> scroll;
  Ref<engine::Button> preResult, nextResult;
  float offsetCoef = 3.05f;                                // divides their step
  std::vector<Ref<engine::Rectangle>> noAchievesDisables;  // shown only if he has some
  Ref<engine::TextGraphic> noAchieveMessage;               // and only if he has none

  // His character's energy

  std::vector<Ref<engine::Image>> energyItems, energyGlowItems;  // one of each for a cell
  Ref<engine::Sprite> spriteFillEnergy, spriteVoidEnergy;
  engine::Color energyVoidColor = engine::Color::White();
  std::string energyColorPrefix = "energy_";
  Ref<UTView> viewEnergy;

  // The count-up

  Ref<engine::TextGraphic> resultPoints, resultMoney, resultExpa, plusCardsText;
  Ref<engine::Image> battleCoeffImage, battleCoeffIcon;  // the badge of the daily tasks' multiplier
  std::vector<Ref<engine::Sprite>> battleCoeffSprites;   // for 1.5, for 2, and for any other
  Ref<engine::TextGraphic> resultBonusValue;
  Ref<engine::Rectangle> pointsPlace;  // at one of these positions, with a loot box and without
  engine::Vector2 rewardsPos, noRewardsPos;
  std::vector<Ref<engine::Rectangle>> noResultDisables;  // shown only with a loot box
  std::vector<Ref<ItemLootRewardInfo>> lootInfoItems;    // the milestones, the cheapest first
  std::vector<Ref<LootBoxIndex>> lootBoxesIndexes;
  Ref<UTView> viewSoft, viewExp, viewCards;
  Ref<UTView> viewReward, viewRewardCard, viewRewardEnergy;

  // The claim

  Ref<engine::Button> simpleRewardButton;
  Ref<engine::TextGraphic> claimCaption;
  Ref<engine::Rectangle>
      completeButtonPlace;  // holds it, at one of these positions, beside the extra reward and alone
  engine::Vector2 buttonPlacePos, noButtonPlacePos;
  Ref<engine::Button> extraRewardButton;
  Ref<engine::Rectangle> extraButtonGO;  // holds it
  Ref<engine::Image> extraRewardImage;
  Ref<UTView> viewExtraReward;
  Ref<ReferencePriceAds> doubleRewardADS = New<ReferencePriceAds>();
  ReferenceGetter battlesCountLong;

  // The 3D reward of a loot box; 3 for one that isn't in the table.
  int32_t GetIndex(const std::string& lootboxID) const;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;
  void WhenDisabled() override;
  void WhenQuitting() override;
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;

 private:
  // WindowResultSkelvane.cpp
  DataUnitsSkelvane* Units();
  DataUnitSkelvane* Character();
  LootBoxesReward* Rewards();
  void UpdateData();
  void UpdateHeader();
  std::string OutcomeKey();
  void UpdateResults();
  void UpdateTopItems(const std::vector<Ref<IPlayer>>& players);
  void UpdateEnergy();
  void PlaySound();
  void OnPreClick();
  void OnNextClick();
  void OnViewEnds(UTView* ended, UIAnimationEvent event);
  void OnComplete();
  void Check(engine::Faults& faults);

  // WindowResultSkelvane.CountUp.cpp
  // One frame's step of a counter.
  static float CountTowards(float shown, float target);
  static void ShowCount(engine::TextGraphic* text, double count);
  void UpdateLootRewardsInfo();
  void UpdateMultiplierBadge();
  void UpdateResultPoints();
  Routine CountPoints(float points, float money, float experience);
  void PassMilestone(float points);
  void FinishCount();
  void ShowCards(int32_t extra);
  void ShowClaimButton();

  // WindowResultSkelvane.Claim.cpp
  void UpdateRewards();
  void OnGetRewardSimpleClick();
  Dictionary FinishReport();
  Dictionary BattleReport();
  bool CanTakeExtra() const;
  void OnGetExtraRewardClick();
  void AfterPayAds(bool success);
  float WithExtra(IPrice* reward);
  Routine ShowExtraReward();

  Ref<GameResult> currentResult_;
  Link<DataUnitsSkelvane> units_;
  Ref<LootBoxesReward> rewards_;
  ReusedItems<ItemPrice> resultItems_{UIItemType::ItemResult};
  ReusedItems<ItemTopSkelvane> topItems_{UIItemType::ItemTop};

  Routine counting_;
  std::vector<Ref<ItemLootRewardInfo>> openMilestones_;
  int32_t counter_ = -1;  // the index of the last milestone passed

  bool extra_ = false;  // the extra reward was taken in this showing
  bool claimed_ = false;
};

}  // namespace Morvik
