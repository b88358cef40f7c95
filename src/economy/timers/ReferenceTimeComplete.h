#pragma once

#include "data/references/Reference.h"
#include "economy/prices/ReferencePriceAds.h"
#include "economy/prices/ReferencePriceTime.h"

namespace Morvik {

// Something that takes a fixed time once it is started: the unlocking of a box, an upgrade. Its timer is that
// of `priceTime`, whose start stands in one of the player's resources.
class ReferenceTimeComplete : public Reference {
 public:
  // For one speed-up.
  Ref<ReferencePriceAds> priceAds;
  // To start it; the same in keys; and to finish it at once.
  Ref<ReferencePriceResource> price;
  Ref<ReferencePriceResource> priceKeys;
  Ref<ReferencePriceTime> priceTime;
  // How often a run may be sped up; each time by this share of its length, but at least by so many seconds.
  int64_t speedUpCount = 1;
  double speedUpPercentage = 0.1f;
  double minSpeedUpTime = 1200;
  // A box that is granted opens its page.
  bool showOnReward = false;

  ReferenceTimeComplete();

  RequirementTimeResource* Timer() const { return priceTime->Requirement(); }
  // Seconds that one speed-up saves.
  double SpeedUpTime() const;
  // These move the player's time stamp back: by one speed-up, and so that no time is left.
  void DownTime() { MoveStartBack(SpeedUpTime()); }
  void FullDownTime() { MoveStartBack(priceTime->Left()); }
  // When the run started, in seconds since 1970.
  double GetTime() const;

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  void MoveStartBack(double seconds);
  void CompletePrices();
};

}  // namespace Morvik
