/*
 * Drives a run by reacting to messages: it opens and closes the run, asks the UI for the matching
 * pages and keeps the figures. Entering battle resets those figures unless the hero has just
 * respawned. A death schedules the offer to continue, and a respawn request replaces it with a
 * delayed return to battle in the same routine slot. Coins, kills and score arrive through
 * interface calls that store the new value before raising their event. A reload closes the run
 * without clearing its figures.
 */
#include "projects/hero/world/GameControllerHero.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/profile/IProfileCommon.h"
#include "data/requirements/RequirementTimeResource.h"
#include "data/values/DataLong.h"
#include "economy/resources/DataResource.h"
#include "economy/rewards/OwedReward.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/ui/layout/Rectangle.h"
#include "media/sound/SoundGetter.h"
#include "projects/hero/data/stages/DataStageHero.h"
#include "projects/hero/player/IPlayerHero.h"
#include "projects/hero/screens/menus/RateUsHelperHero.h"
#include "ui/pages/Page.h"
#include "world/flow/WorldPause.h"

namespace Morvik {

using engine::Client;

namespace {

void Request(const Params& page) { ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, page); }
void Inform(const Params& notice) { ExtensionsBase::Reaction(StaticType::UI, Message::InformerShow, notice); }

}  // namespace

GameControllerHero::GameControllerHero()
    : rateUs(New<RateUsHelperHero>()), chestCooldown(New<RequirementTimeResource>()) {}

void GameControllerHero::WhenStarted() {
  GameManager::WhenStarted();
  if (auto* hero = OptionalServices::PlayerData<IPlayerHero>())
    hero->OnPlayerDeath().Add(this, &GameControllerHero::EndStreak);
}

void GameControllerHero::Reaction(Message message, const Params& parameters) {
  GameManager::Reaction(message, parameters);
  switch (message) {
    case Message::ProfileLoaded:
      OwedReward::PayAll(Payer());  // what flew when the game was cut off
      break;
    case Message::ToBattle:
      // Continue() sends this same message after a respawn; the flag then keeps the score, coins
      // and time of the run from being reset.
      if (!afterRespawn_) BeginRun();
      Request({Page::GameMode});
      break;
    case Message::Movement:
      AnnounceStage();
      break;
    case Message::PlayerDie:
      afterRespawn_ = true;
      Start(OfferContinue(), &continueRoutine_);
      break;
    case Message::RespawnRequest:
      // An offer still waiting out its delay must not open its page over the resumed run.
      continueRoutine_.Stop();
      Start(Continue(), &continueRoutine_);
      break;
    case Message::Result:
      if (auto* won = wins.GetData<DataLong>()) won->Increment(1);
      hasWon_ = true;
      break;
    case Message::Reload:
      EndRun();
      Request({Page::Base});
      // The exchange clears the flag, so one win leads to one call here, and a reload without a
      // win to none.
      if (std::exchange(hasWon_, false)) rateUs->Init(Payer(), nullptr);
      break;
    case Message::SetPage:
      if (const Page page = parameters.Get<Page>(); page != Page::None) {
        // Battle time runs just while this holds, so any other page stops the count without ending
        // the run.
        isPlaying_ = isInRun_ && page == Page::GameMode;
        if (page == Page::GameMode || page == Page::Base) Pause(false);
      }
      break;
    case Message::PauseGame:
      // Outside a run even a request to pause becomes false, so the hub can't be frozen this way.
      Pause(isInRun_ && parameters.Get<bool>());
      break;
    case Message::AddMoney:
      AddCoins(parameters.Get<int32_t>(), parameters.Get<bool>(0), parameters.Get<bool>(1));
      break;
    default:
      break;
  }
}

void GameControllerHero::BeginRun() {
  isInRun_ = true;
  timesPlayed_++;
  auto* best = bestScore.GetData<DataLong>();
  // Remembers the record as it stood before the run; SetScore() raises the stored one as the run
  // goes on.
  topToBeat_ = best ? best->Value() : 0;
  battleTime_ = 0;
  deathCounter_ = coinsGot_ = enemyKills_ = killStreak_ = 0;
  SetSessionSpawnedCoins(0);
  SetStageProgress(0);
  SetScore(0);
}

void GameControllerHero::EndRun() {
  continueRoutine_.Stop();
  afterRespawn_ = false;
  // A reload can also come with no run open, and that one must not count as an ended battle.
  if (isInRun_) endBattleCount_++;
  isInRun_ = isPlaying_ = false;
  Pause(false);
}

void GameControllerHero::Pause(bool paused) {
  // Repeated requests for the same state stop here, so each WorldPause::Begin() from this class is
  // matched by one End().
  if (std::exchange(isPaused_, paused) == paused) return;
  paused ? WorldPause::Begin() : WorldPause::End();
}

Routine GameControllerHero::OfferContinue() {
  co_await Seconds(continueDelay);
  Request({Page::BattleContinue});
}

// Whoever hears the request later than this would hide the hero again.
Routine GameControllerHero::Continue() {
  co_await NextFrame();
  ExtensionsBase::Reaction(StaticType::UI, Message::ToBattle);
}

void GameControllerHero::AnnounceStage() {
  auto* stages = ExtensionsBase::GetDatas<DataStagesHero>(ReferenceType::Stages);
  // Movement may be reported many times, but a stage is announced once. Starting from -1, stage 0
  // passes too; after 3 was announced, another 3 or a lower stage is ignored.
  if (!stages || stages->CurrentStage() <= announcedStage_) return;
  announcedStage_ = stages->CurrentStage();
  Inform({Page::NewIsland});
}

void GameControllerHero::EachFrame() {
  if (isPlaying_) battleTime_ += Client::Current().clock.Delta();
}

void GameControllerHero::SetStageProgress(float value) {
  stageProgress_ = value;
  onChangedStageProgress_(value);
}

void GameControllerHero::SetScore(int64_t value) {
  score_ = value;
  onChangedScore_(value);
  auto* best = bestScore.GetData<DataLong>();
  if (!best || value <= best->Value()) return;
  // With an old record of 120, a score of 121 shows the notice and sets topToBeat_ to 0; 122 then
  // raises the record silently. A first record, from 0, gets no notice.
  if (std::exchange(topToBeat_, 0) > 0) Inform({Page::NewTop});
  best->Set(value);
}

void GameControllerHero::SetSessionSpawnedCoins(int64_t value) {
  // Only a rise counts as coins got: going from 10 to 15 adds 5, while a reset to 0 takes nothing
  // away.
  if (value > sessionSpawnedCoins_) coinsGot_ += value - sessionSpawnedCoins_;
  sessionSpawnedCoins_ = value;
  onChangedSessionCoins_(static_cast<float>(value));
}

int64_t GameControllerHero::WinBattleCount() {
  auto* won = wins.GetData<DataLong>();
  return won ? won->Value() : 0;
}

engine::Rectangle* GameControllerHero::CoinHolderTransform() { return coinHolder_; }
void GameControllerHero::SetCoinHolderTransform(engine::Rectangle* value) { coinHolder_ = value; }

void GameControllerHero::AddCoins(int32_t count, bool coinsInGame, bool withSound) {
  auto* owned = gold.GetData<DataResource>();
  if (!owned || count <= 0) return;
  owned->Increment(count);
  // Goes through the setter, so that coinsGot_ grows by the same count and listeners hear of it.
  if (coinsInGame) SetSessionSpawnedCoins(sessionSpawnedCoins_ + count);
  if (withSound) ExtensionMethods::SafePlay(coinSound);
}

void GameControllerHero::AddKill() {
  const double now = Client::Current().clock.NowExact();
  // The time is measured from the previous kill, not from the start of the streak. With a
  // comboTime of 9, kills at 0, 8 and 16 seconds make a streak of 3, and one at 26 starts again at
  // 1.
  killStreak_ = now - lastKill_ <= comboTime ? killStreak_ + 1 : 1;
  lastKill_ = now;
  enemyKills_++;
  onPlayerKilledSomebody_(static_cast<float>(enemyKills_));
  if (killStreak_ > 1) Inform({Page::ComboInfo, static_cast<int32_t>(killStreak_)});
}

void GameControllerHero::OpenChest() {
  // One that began while the clock was ahead would last until the clock is there again.
  if (chestCooldown->Left() > static_cast<double>(chestCooldown->Seconds())) chestCooldown->Update(nullptr);
  Request({Page::ChestOpen, Page::Base, chestCooldown, chestCoins});
}

void GameControllerHero::Describe(engine::Type& type) {
  type.Field("gameSettings", &GameControllerHero::gameSettings);
  type.Field("devMode", &GameControllerHero::devMode);
  type.Field("loopStage", &GameControllerHero::loopStage);
  type.Field("continueDelay", &GameControllerHero::continueDelay);
  type.Field("comboTime", &GameControllerHero::comboTime);
  type.Field("gold", &GameControllerHero::gold);
  type.Field("bestScore", &GameControllerHero::bestScore);
  type.Field("wins", &GameControllerHero::wins);
  type.Field("rateUs", &GameControllerHero::rateUs);
  type.Field("chestCooldown", &GameControllerHero::chestCooldown);
  type.Field("chestCoins", &GameControllerHero::chestCoins);
  type.Field("coinSound", &GameControllerHero::coinSound);
}
ENGINE_TYPE(GameControllerHero)

}  // namespace Morvik
