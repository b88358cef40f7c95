#pragma once

#include <vector>

#include "engine/maths/Vector2.h"
#include "projects/skelvane/screens/frame/WindowSkelvane.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
class Group;
class Rectangle;
}  // namespace engine

namespace Morvik {

class DataLootBoxUniversal;
class IPrice;
class ItemLootBoxReward;
class LootBoxReward;
class MessageBoxParams;
class SoundGetter;

// Opens one ready box. It waits for the backend, which grants the rewards, and then lets them fly out one by
// one.
class WindowLootBoxProcessing : public WindowSkelvane {
 public:
  Ref<engine::Rectangle> itemsPlace;
  std::vector<Ref<engine::Rectangle>>
      points;                       // where the rewards land, from the middle outwards; at least nine
  Ref<engine::Button> buttonGet;    // shown when all rewards are out
  Ref<engine::Group> rewardsGroup;  // fades after the last one
  Ref<UTView> chestView;
  Ref<UTView> waiterView;  // plays until the backend has answered
  Ref<SoundGetter> soundLootBoxOpen, soundLootboxReward, soundLootboxHide;
  Ref<MessageBoxParams> refusedWarning;  // shown when the box can't be opened
  Ref<MessageBoxParams> delayedWarning;  // and when the backend will open it only later
  float longestWait = 6;                 // seconds, for the backend

  // Shows the collect button if the box's record is completed.
  void UpdateButtons();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;

 private:
  void OnRewardsGot(std::vector<Ref<IPrice>> rewards);
  void OnRefused();
  Routine LimitWait(int32_t opening);
  void Free(MessageBoxParams* warning);
  Routine Reveal(std::vector<Ref<IPrice>> rewards);
  void ShowModel();
  std::vector<Ref<engine::Rectangle>> PlacesFor(size_t count) const;
  void ThrowReward(IPrice* reward, int32_t index, const engine::Vector2& place);
  void OnViewAnimationComplete(UTView* completed, UIAnimationEvent event);
  void OnGetClick();
  void GetRewards();

  Link<DataLootBoxUniversal> dataLootBox_;
  Ref<LootBoxReward> lootBoxReward_;
  std::vector<Ref<ItemLootBoxReward>> items_;
  int32_t openings_ = 0;
  Routine revealing_, waiting_;
};

}  // namespace Morvik
