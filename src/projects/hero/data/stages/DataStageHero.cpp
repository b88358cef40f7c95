/*
 * Tracks the player's way through the stages with one running number, from which Current() works
 * out the stage to play. StageComplete() puts the reward aside and raises the number, and
 * TakeSavedReward() hands the reward to the UI later. Load() and Serialize() carry the number
 * under the key "current".
 */
#include "projects/hero/data/stages/DataStageHero.h"

#include <algorithm>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"

namespace Morvik {

DataStageHero* DataStagesHero::Current() {
  const int64_t count = std::ssize(Items());
  if (count == 0) return nullptr;
  int64_t place = currentStage_;
  if (place >= count) {
    ReferenceStagesHero* reference = Reference();
    const int64_t cycleStart = reference ? reference->startCycle : count;
    // With 10 stages and a cycle from 6, number 10 gives 6 + 4 % 4 = 6, 13 gives 6 + 7 % 4 = 9,
    // and 14 is back at 6. With 5 stages the cycle can't start, so the last place, 4, is used.
    place = cycleStart < count ? cycleStart + (place - cycleStart) % (count - cycleStart) : count - 1;
  }
  // A negative number, which SetCurrentStage() would accept, leads to the first stage.
  return As<DataStageHero>(Items()[std::max<int64_t>(place, 0)].Get());
}

void DataStagesHero::SetCurrent(DataStageHero* stage) {
  // Current() uses this number as a place in the list, so orders have to match places, counted
  // from 0.
  if (stage && stage->Reference()) currentStage_ = stage->Reference()->order;
}

void DataStagesHero::StageComplete(bool recurcive) {
  DataStageHero* current = Current();
  ReferenceStageHero* reference = current ? current->Reference() : nullptr;
  // Read before the number goes up, or the reward would be that of the next stage. One that wasn't
  // taken yet is replaced.
  savedReward_ = reference ? reference->reward.Get() : nullptr;
  if (!recurcive) currentStage_++;
  Send();
}

void DataStagesHero::TakeSavedReward(const engine::Vector3& rewardPosition, int64_t times, bool withAnimation,
                                     bool withLevelCoins) {
  // Emptied before the message goes out, so a handler that asks again finds nothing. The message
  // is sent even when the reward is null.
  const Ref<ReferenceLootBox> reward = std::exchange(savedReward_, nullptr);
  ExtensionsBase::Reaction(StaticType::UI, Message::Reward,
                           {reward, rewardPosition, times, withAnimation, withLevelCoins});
}

void DataStagesHero::Load(engine::Dictionary* dictionary) {
  DataCollection::Load(dictionary);
  // A copy from the backend that lacks the stages must not send the player back to the first.
  if (dictionary)
    currentStage_ =
        std::clamp<int64_t>(ExtensionsBase::Extract<int64_t>(dictionary, "current"), 0, INT32_MAX);
}

engine::Dictionary* DataStagesHero::Serialize() {
  engine::Dictionary* dictionary = DataCollection::Serialize();
  dictionary->Set("current", currentStage_);
  return dictionary;
}

}  // namespace Morvik
