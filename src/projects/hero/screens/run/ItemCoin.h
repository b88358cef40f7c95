#pragma once

#include "data/references/ReferenceGetter.h"
#include "engine/objects/Event.h"
#include "ui/lists/ListItem.h"

namespace engine {
class Image;
}

namespace Morvik {

class DataResource;
class IPrice;
class SoundNodeBase;

// A coin that is thrown up, falls, and then flies to its counter. However it goes, it is paid once.
class ItemCoin : public ListItem {
 public:
  Ref<engine::Image> coinImage;
  Ref<SoundNodeBase> coinFlySound;
  ReferenceGetter goldResource{ReferenceType::Resources, "resources.gold"};  // stars aren't coins of the run
  float maxTimeToCollect = 2;                                                // seconds of its flight
  float gravityScale = 3;
  float collectTime = 1;  // seconds before its flight

  // Takes the resource that it adds 1 to, or else a price to pay; the counter, the seconds before the flight,
  // its start as a share of the parent's size, how far it may lie beside that, and a callback for its end.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemCoin; }
  int32_t ID() override { return InstanceId(); }
  // The run's gold that has still to land.
  static int64_t GoldInFlight();
  engine::Rectangle* Target() const { return target_; }
  void SetTarget(engine::Rectangle* target) { target_ = target; }

  static void Describe(engine::Type& type);

 protected:
  void WhenDisabled() override { Pay(); }
  void WhenQuitting() override { Pay(); }

 private:
  bool IsGold();
  void UpdateData();
  Routine CollectEffectController();
  void Pay();

  Ref<DataResource> coinResource_;
  Ref<IPrice> price_;
  Ref<engine::Rectangle> target_;
  engine::Event<> whenCollected_;
  bool isPaid_ = true;  // until it is given what it pays
};

}  // namespace Morvik
