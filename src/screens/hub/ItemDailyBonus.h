#pragma once

#include <cstdint>
#include <string>

#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"

namespace engine {
class ParticleSystem;
class TextGraphic;
class Transform;
}  // namespace engine

namespace Morvik {

class DataLong;
class ReferenceRewardUniversal;

// A day of the week of presents. It gets its reward, and its place from 0.
class ItemDailyBonus : public ListItem {
 public:
  Ref<engine::Transform> opendChestIconPlace;
  Ref<engine::Transform> closedChestIconPlace;
  Ref<engine::Transform> selectedIconPlace;  // marks a day that is collected
  Ref<engine::Transform> costPlace;          // seen until then
  Ref<engine::Transform> blinckPlace;        // marks the next day to collect
  Ref<engine::ParticleSystem> coinsGetEffect;
  Ref<engine::TextGraphic> dayCaption;
  Ref<engine::TextGraphic> bonusAmountText;
  std::string dailyLongsId = "longs.daily";

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemDailyBonus; }
  int32_t ID() override { return InstanceId(); }

  // Shows that it is being collected; it grants nothing.
  void OnItemClick();
  void Select() { OnItemClick(); }

  static void Describe(engine::Type& type);

 private:
  void Redraw();
  void ShowCollected(bool collected);

  Ref<ReferenceRewardUniversal> dataBonus_;
  int32_t dayNumber_ = 0;
  Link<DataLong> dailyCurrent_;
};

}  // namespace Morvik
