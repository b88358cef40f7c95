/*
 * Counts frags over the whole level and compares them with the running sum of what the ranks take.
 * Reaction resets both counters when a level is loaded and passes each frag update to CountFrag,
 * which tells the progress first and then a new rank, if one is reached.
 */
#include "data/statistics/BattleRankSystem.h"

#include <numeric>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/statistics/StatisticChange.h"
#include "data/statistics/StatisticParameter.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "ui/pages/IUI.h"

namespace Morvik {

void BattleRankSystem::WhenCreated() {
  // Its object has to outlive the scene change to hear LevelLoaded and reset.
  transform->Root()->object->KeepAcrossScenes();
  PlainService::WhenCreated();
}

void BattleRankSystem::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::ScenesManager, this);
  if (IStatic* ui = OptionalServices::UI()) AddSubscriber(ui);
}

void BattleRankSystem::Reaction(Message message, const Params& parameters) {
  if (message == Message::LevelLoaded) currentLevel_ = currentFrags_ = 0;
  if (message == Message::StatisticUpdate &&
      StatisticChange::Read(parameters).parameter == StatisticParameter::Frags)
    CountFrag();
}

int32_t BattleRankSystem::GetData() { return currentLevel_ < std::ssize(levels) ? levels[currentLevel_] : 0; }

int32_t BattleRankSystem::Summ() {
  // Adds the ranks already passed to the current one: for levels 3 and 5 it gives 3 at rank 0 and
  // 8 at rank 1.
  return std::accumulate(levels.begin(), levels.begin() + currentLevel_, GetData());
}

void BattleRankSystem::CountFrag() {
  // After the last rank frags are neither counted nor told.
  if (currentLevel_ >= std::ssize(levels)) return;
  currentFrags_++;
  // Takes off the frags of earlier ranks: with levels 3 and 5, the fifth frag is 5 - (8 - 5) = 2.
  Event(Message::FragUp, {currentFrags_ - (Summ() - GetData())});
  if (currentFrags_ < Summ() || currentLevel_ >= std::ssize(levels)) return;
  currentLevel_++;
  // GetData now speaks of the new rank, and is 0 after the last.
  Event(Message::RankUp, {currentLevel_, GetData()});
}

void BattleRankSystem::Describe(engine::Type& type) { type.Field("levels", &BattleRankSystem::levels); }
ENGINE_TYPE(BattleRankSystem)

}  // namespace Morvik
