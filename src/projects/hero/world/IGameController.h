#pragma once

#include <cstdint>

#include "core/services/IStatic.h"
#include "engine/objects/Event.h"

namespace engine {
class Rectangle;
}

namespace Morvik {

class GameSettingsHero;
class RequirementTimeResource;

// The rules and figures of a run over the islands. Each event is raised after its value has changed.
class IGameController : public virtual IStatic {
 public:
  virtual engine::Event<float>& OnChangedSessionCoins() = 0;
  virtual engine::Event<float>& OnChangedStageProgress() = 0;
  virtual engine::Event<int64_t>& OnChangedScore() = 0;
  // Gets the kills of this life.
  virtual engine::Event<float>& OnPlayerKilledSomebody() = 0;

  // The run goes on after a continue: the hero keeps his place and his weapons.
  virtual bool AfterRespawn() = 0;
  virtual void SetAfterRespawn(bool value) = 0;
  // Developers see more.
  virtual bool DevMode() = 0;
  // A won stage is played again.
  virtual bool LoopStage() = 0;
  // From 0 at the start to 1 at the last checkpoint.
  virtual float StageProgress() = 0;
  virtual void SetStageProgress(float value) = 0;

  // Since the client started: runs begun and ended.
  virtual int64_t TimesPlayed() = 0;
  virtual int64_t EndBattleCount() = 0;
  // Of the run.
  virtual int64_t DeathCounter() = 0;
  virtual void SetDeathCounter(int64_t value) = 0;
  virtual int64_t BattleTime() = 0;  // seconds
  virtual int64_t Score() = 0;
  virtual void SetScore(int64_t value) = 0;
  virtual int64_t SessionSpawnedCoins() = 0;
  virtual void SetSessionSpawnedCoins(int64_t value) = 0;
  // Of the hero's present life.
  virtual int64_t CoinsGotLong() = 0;
  virtual void SetCoinsGotLong(int64_t value) = 0;
  virtual int64_t EnemyKillsLong() = 0;
  virtual void SetEnemyKillsLong(int64_t value) = 0;
  virtual int64_t KillStreak() = 0;  // in quick succession
  // Stages that the player has ever won.
  virtual int64_t WinBattleCount() = 0;

  // The counter to which coins fly.
  virtual engine::Rectangle* CoinHolderTransform() = 0;
  virtual void SetCoinHolderTransform(engine::Rectangle* value) = 0;
  virtual GameSettingsHero* GameSettings() = 0;

  // Gives the player gold; `coinsInGame` also counts it for this run and life.
  virtual void AddCoins(int32_t count, bool coinsInGame, bool withSound) = 0;
  virtual void AddDeath() = 0;
  // The hero has killed an enemy.
  virtual void AddKill() = 0;

  // Opens the page with the chest of gold, which fills up again after its cooldown.
  virtual void OpenChest() = 0;
  virtual RequirementTimeResource* ChestCooldown() = 0;
};

}  // namespace Morvik
