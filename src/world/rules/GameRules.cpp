/*
 * Picks the processor that fits the chosen rules and forwards the match's events to it. Each entry
 * goes through Processor(), so without a processor the events are dropped and Teams gives null.
 * Once picked, the processor stays in processor_, and a later change of the rules has no effect.
 */
#include "world/rules/GameRules.h"

#include "engine/objects/Type.h"

namespace Morvik {

// Only a found processor is kept. While the rules name none, each call looks again, so rules set
// late still count.
IGameRulesProcessor* GameRules::Processor() {
  if (processor_) return processor_;
  if (rules == Rules::BattleRoyale) processor_ = battleRoyaleProcessor.Get();
  if (rules == Rules::Deathmatch) processor_ = deathmatchProcessor.Get();
  if (rules == Rules::TeamDeathmatch) processor_ = teamDeathmatchProcessor.Get();
  return processor_;
}

engine::Map<int32_t, Ref<TeamNet>>* GameRules::Teams() {
  // The call also fills processor_, which is why the member can be used right after the test, here
  // and in the methods below.
  return Processor() ? &processor_->Teams() : nullptr;
}

void GameRules::WhenStarted() {
  if (Processor()) processor_->Start();
}

void GameRules::WhenDestroyed() {
  StaticBehaviour::WhenDestroyed();
  // Start subscribed the processor to the room's events; this ends that, along with a running
  // countdown.
  if (Processor()) processor_->OnDestroy();
}

void GameRules::OnStartGame() {
  if (Processor()) processor_->OnStartGame();
}

void GameRules::OnPlayerLoaded(INetPlayer* player) {
  if (Processor()) processor_->OnPlayerLoaded(player);
}

void GameRules::OnPlayerDeath(INetPlayer* player, INetPlayer* performer) {
  if (Processor()) processor_->OnPlayerDeath(player, performer);
}

void GameRules::Describe(engine::Type& type) {
  type.Field("rules", &GameRules::rules);
  type.Field("teamDeathmatchProcessor", &GameRules::teamDeathmatchProcessor);
  type.Field("deathmatchProcessor", &GameRules::deathmatchProcessor);
  type.Field("battleRoyaleProcessor", &GameRules::battleRoyaleProcessor);
}
ENGINE_TYPE(GameRules)

}  // namespace Morvik
