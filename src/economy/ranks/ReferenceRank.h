#pragma once

#include "core/values/Clamper.h"
#include "data/references/ReferenceName.h"
#include "economy/ranks/IRank.h"
#include "economy/rewards/ReferenceRewardUniversal.h"

namespace Morvik {

// A rank of the account: the experience at which it is reached, and what the player gets for passing it.
class ReferenceRank : public ReferenceName, public virtual IRank {
 public:
  int64_t level = 1;
  double exp = -1;
  Ref<ReferenceRewardsUniversal> rewards = New<ReferenceRewardsUniversal>();
  // A rank that is derived from this one costs so many times as much.
  double coeff = 1;

  engine::Event<>& OnUpdate() override { return onUpdate_; }
  std::string Name() override { return ReferenceName::Name(); }
  std::string Icon() override { return ReferenceName::Icon(); }
  engine::Sprite* IconSprite() override;
  void SetIconSprite(engine::Sprite* sprite);
  double Cost() override { return exp; }
  Clamper* Expa() override { return expa_; }
  void SetExpa(Clamper* expa) override { expa_ = expa; }
  int64_t Level() override { return level; }
  // The number becomes its name too.
  void SetLevel(int64_t value) override;
  ReferenceRewardsUniversal* Rewards() override { return rewards; }
  void SetCoeff(double value) { coeff = value; }

  void Reward(IPayer* payer) { rewards->Pay(payer); }
  // Through the stored form, which gives it an id and a cost of its own.
  ReferenceRank* Clone();

  // "ranks.007"
  static std::string IdOf(int64_t level);

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  engine::Event<> onUpdate_;
  Ref<engine::Sprite> iconSprite_;
  Ref<Clamper> expa_;
};

}  // namespace Morvik
