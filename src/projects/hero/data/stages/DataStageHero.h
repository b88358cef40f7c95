#pragma once

#include "data/records/DataCollectionOf.h"
#include "engine/maths/Vector3.h"
#include "projects/hero/data/stages/ReferenceStageHero.h"

namespace Morvik {

class DataStageHero : public Data {
 public:
  ReferenceStageHero* Reference() override { return As<ReferenceStageHero>(Data::Reference()); }
};

// How far the player has come.
class DataStagesHero : public DataCollectionOf<DataStageHero, ReferenceType::Stages> {
 public:
  ReferenceStagesHero* Reference() override { return As<ReferenceStagesHero>(DataCollection::Reference()); }

  // How many stages he has won; it counts on beyond the end of the list. A new number is saved with the next
  // change.
  int64_t CurrentStage() const { return currentStage_; }
  void SetCurrentStage(int64_t value) { currentStage_ = value; }
  // The one to play. Behind the last one those from `startCycle` on come again; in a list too short for that,
  // the last one.
  DataStageHero* Current();
  void SetCurrent(DataStageHero* stage);

  // Sets the reward of the current stage aside and goes on to the next one; a repeated stage stays the
  // current one.
  void StageComplete(bool recurcive);
  // Until it is taken. It isn't saved.
  ReferenceLootBox* SavedReward() const { return savedReward_; }
  // Has it paid so many times, from this place in the world on. Whoever asks again gets none.
  void TakeSavedReward(const engine::Vector3& rewardPosition, int64_t times, bool withAnimation,
                       bool withLevelCoins);

  using DataCollection::Load;
  void Load(engine::Dictionary* dictionary) override;
  engine::Dictionary* Serialize() override;

 private:
  int64_t currentStage_ = 0;
  Ref<ReferenceLootBox> savedReward_;
};

}  // namespace Morvik
