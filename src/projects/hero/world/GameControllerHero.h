#pragma once

#include "data/references/ReferenceGetter.h"
#include "projects/hero/player/GameSettingsHero.h"
#include "projects/hero/world/IGameController.h"
#include "world/flow/GameManager.h"

namespace Morvik {

class RateUsHelperHero;
class SoundGetter;

// Leads the player through the pages of a run, and counts what happens in it. The figures of a run stay until
// the next one begins: the pages at its end report them.
class GameControllerHero : public GameManager, public virtual IGameController {
 public:
  GameSettingsHero gameSettings;
  bool devMode = false;
  bool loopStage = false;
  float continueDelay = 0.8f;  // seconds for which he sees his death first
  float comboTime = 9;         // seconds between two kills of a streak: as long as its notice is shown
  ReferenceGetter gold{ReferenceType::Resources, "resources.gold"};
  ReferenceGetter bestScore{ReferenceType::Longs, "longs.bestScore"};
  ReferenceGetter wins{ReferenceType::Longs, "longs.wins"};
  Ref<RateUsHelperHero> rateUs;
  Ref<RequirementTimeResource> chestCooldown;
  int32_t chestCoins = 75;
  Ref<SoundGetter> coinSound;

  GameControllerHero();

  void Reaction(Message message, const Params& parameters) override;

  engine::Event<float>& OnChangedSessionCoins() override { return onChangedSessionCoins_; }
  engine::Event<float>& OnChangedStageProgress() override { return onChangedStageProgress_; }
  engine::Event<int64_t>& OnChangedScore() override { return onChangedScore_; }
  engine::Event<float>& OnPlayerKilledSomebody() override { return onPlayerKilledSomebody_; }

  bool CheatBuild() override { return devMode; }
  bool AfterRespawn() override { return afterRespawn_; }
  void SetAfterRespawn(bool value) override { afterRespawn_ = value; }
  bool DevMode() override { return devMode; }
  bool LoopStage() override { return loopStage; }
  float StageProgress() override { return stageProgress_; }
  void SetStageProgress(float value) override;
  int64_t TimesPlayed() override { return timesPlayed_; }
  int64_t EndBattleCount() override { return endBattleCount_; }
  int64_t DeathCounter() override { return deathCounter_; }
  void SetDeathCounter(int64_t value) override { deathCounter_ = value; }
  int64_t BattleTime() override { return static_cast<int64_t>(battleTime_); }
  int64_t Score() override { return score_; }
  void SetScore(int64_t value) override;
  int64_t SessionSpawnedCoins() override { return sessionSpawnedCoins_; }
  void SetSessionSpawnedCoins(int64_t value) override;
  int64_t CoinsGotLong() override { return coinsGot_; }
  void SetCoinsGotLong(int64_t value) override { coinsGot_ = value; }
  int64_t EnemyKillsLong() override { return enemyKills_; }
  void SetEnemyKillsLong(int64_t value) override { enemyKills_ = value; }
  int64_t KillStreak() override { return killStreak_; }
  int64_t WinBattleCount() override;
  engine::Rectangle* CoinHolderTransform() override;
  void SetCoinHolderTransform(engine::Rectangle* value) override;
  GameSettingsHero* GameSettings() override { return &gameSettings; }

  void AddCoins(int32_t count, bool coinsInGame, bool withSound) override;
  void AddDeath() override { deathCounter_++; }
  void AddKill() override;
  void OpenChest() override;
  RequirementTimeResource* ChestCooldown() override { return chestCooldown; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;

 private:
  void BeginRun();
  void EndRun();
  void Pause(bool paused);
  Routine OfferContinue();
  Routine Continue();
  void AnnounceStage();
  void EndStreak() { killStreak_ = 0; }

  engine::Event<float> onChangedSessionCoins_;
  engine::Event<float> onChangedStageProgress_;
  engine::Event<int64_t> onChangedScore_;
  engine::Event<float> onPlayerKilledSomebody_;

  bool afterRespawn_ = false;
  bool isInRun_ = false;    // from its start until the hub is shown again
  bool isPlaying_ = false;  // and no page covers it
  bool isPaused_ = false;
  bool hasWon_ = false;  // the hub may ask for a rating
  float stageProgress_ = 0;
  double battleTime_ = 0;
  int64_t timesPlayed_ = 0;
  int64_t endBattleCount_ = 0;
  int64_t deathCounter_ = 0;
  int64_t score_ = 0;
  int64_t topToBeat_ = 0;  // 0 once that is announced
  int64_t sessionSpawnedCoins_ = 0;
  int64_t coinsGot_ = 0;
  int64_t enemyKills_ = 0;
  int64_t killStreak_ = 0;
  double lastKill_ = 0;
  int64_t announcedStage_ = -1;
  Ref<engine::Rectangle> coinHolder_;
  Routine continueRoutine_;
};

}  // namespace Morvik
