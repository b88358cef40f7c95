#pragma once

#include "economy/prices/IPrice.h"
#include "media/sound/SoundGetter.h"
#include "ui/lists/UTItem.h"

namespace Morvik {

// A coin that hovers where it was earned, and then flies to its counter. It pays its reward when it lands, or
// when something takes it away before that. It gets the two places, a spread, the reward, a callback and
// three flags that silence it. Games derive their own coins from it.
class FlyingCoin : public UTItem {
 public:
  Ref<SoundGetter> soundOnCreate;
  Ref<SoundGetter> soundOnMove;
  Ref<SoundGetter> soundOnComplete;
  engine::Vector3 offset;  // from the place where it hovers

  void Initialize(const Params& parameters) override;
  void DestroySelf() override;
  UIItemType ItemType() override { return UIItemType::ItemCoin; }

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;
  void WhenDisabled() override;
  // Before the profile is saved for the last time.
  void WhenPaused(bool paused) override;
  void WhenQuitting() override { PayPrice(); }

 private:
  Routine MoveTo(float time, float delay);
  void Land();
  void Pay();
  void PayPrice();

  Ref<engine::Rectangle> coinRect_;
  Ref<engine::Rectangle> targetRect_;
  Ref<IPrice> price_;
  engine::Event<> onComplete_;
  engine::Vector3 deltaPos_;
  bool isMoving_ = false;
  bool noSoundOnMove_ = true;
  bool noSoundOnComplete_ = true;
};

}  // namespace Morvik
