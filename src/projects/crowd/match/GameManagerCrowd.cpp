/*
 * Turns messages from the rest of the game into a round trip from the hub through a match and
 * back. Reaction hands each message to one method: a loaded map brings the crowd on show, ToBattle
 * starts a routine that makes this crowd the player's and starts the clock, and the clock or the
 * player's death leads to End, which ranks the crowds and asks for the result page. The steps are
 * spread over many frames, so isMatch_, end_ and levelRequested_ tell each of them how far the
 * others have got. Crowds move from players_ to fallen_ as they drop out, and End joins both
 * lists.
 */
#include "projects/crowd/match/GameManagerCrowd.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/IEventsQueue.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/levels/MapType.h"
#include "data/profile/IProfileCommon.h"
#include "data/stats/Settings.h"
#include "data/values/DataLong.h"
#include "economy/rewards/OwedReward.h"
#include "economy/rewards/ReferenceRewardPlace.h"
#include "economy/rewards/ReferenceRewardStats.h"
#include "engine/device/Screen.h"
#include "engine/graphics/Atmosphere.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Material.h"
#include "engine/scene/Client.h"
#include "engine/scene/Scenes.h"
#include "engine/sound/SoundSource.h"
#include "media/materials/SimpleColorRandomizer.h"
#include "media/sound/ISounds.h"
#include "media/sound/SoundGetter.h"
#include "online/leaderboards/Climbs.h"
#include "online/leaderboards/DataTop.h"
#include "projects/crowd/bots/AIDispatcherSingle.h"
#include "projects/crowd/crowds/ColliderInfo.h"
#include "projects/crowd/crowds/CustomizerCrowd.h"
#include "projects/crowd/crowds/PlayerCrowd.h"
#include "projects/crowd/crowds/PlayerCrowdSimple.h"
#include "projects/crowd/crowds/Recruiter.h"
#include "projects/crowd/data/grades/DataObjectGrade.h"
#include "projects/crowd/data/objects/DataEffectCrowd.h"
#include "projects/crowd/data/objects/DataUnitCrowd.h"
#include "projects/crowd/map/BonusesController.h"
#include "projects/crowd/map/TeamAISpawner.h"
#include "projects/crowd/map/UnitGift.h"
#include "projects/crowd/match/BattleNotice.h"
#include "services/ads/RequestADSType.h"
#include "services/analytics/IAnalytics.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "world/cameras/IMainCamera.h"
#include "world/events/ReferenceGameEvent.h"
#include "world/rules/GamePhase.h"

namespace Morvik {

using engine::Client;
using engine::Color;

void GameManagerCrowd::Reaction(Message message, const Params& parameters) {
  switch (message) {
    case Message::ProfileLoaded:
      return OnProfileLoaded();
    case Message::LoadingScreenFinalized:
      // Only a loading screen that leads to the base page makes the menu wait. If the crowd isn't
      // there yet, OpenMenu leaves the flag set for a later call.
      menuWaits_ = parameters.Get<Page>() == Page::Base;
      return OpenMenu();
    case Message::ToHangar:
      return ToHangar();
    case Message::LevelLoaded:
      // Frees ToHangar to ask for a map again, and ends one of the three waits at the head of
      // StartBattle.
      levelRequested_ = false;
      ApplyColor();
      if (createUnitsByLevelLoaded) Start(CreateUnits());
      return;
    case Message::SetPage:
      return OnPage(parameters.Get<Page>());
    case Message::ItemClick:
      // What is picked in a shop is tried on at once.
      if (parameters.Get<ReferenceType>() == ReferenceType::Effects)
        DrawEffect(parameters.Get<DataEffectCrowd>());
      if (parameters.Get<ReferenceType>() == ReferenceType::Units)
        SetCurrent(parameters.Get<DataUnitCrowd>());
      return;
    case Message::ToBattle:
      // Saving stays off during a match. It is switched on again by the result page, by
      // KeepEarnings, and on the way back to the hub.
      if (IProfileCommon* profile = Profile()) profile->SetAllowSave(false);
      return ToBattle();
    case Message::Respawn:
      return Revive();
    case Message::GamePhase:
      if (parameters.Get<GamePhase>() == GamePhase::Result) EndGame();
      return;
    case Message::PlayerDie:
      return OnPlayerDie();
    default:
      return;
  }
}

IInterstitialChecker* GameManagerCrowd::InterstitialChecker() { return interstitialChecker_; }

// The hub

void GameManagerCrowd::OnProfileLoaded() {
  dataEffects_ = ExtensionsBase::GetDatas<DataEffectsCrowd>(ReferenceType::Effects);
  dataUnits_ = ExtensionsBase::GetDatas<DataUnitsCrowd>(ReferenceType::Units);
  // Set ahead of the subscriptions below, so that on the first load this change doesn't already
  // call UpdateUnit.
  if (auto* boost = peoplesBonus.GetData<DataLong>()) boost->Set(boostOfStart);

  if (dataUnits_) dataUnits_->OnChangedCollection.Add(this, &GameManagerCrowd::UpdateUnit);
  for (ReferenceGetter* getter : {&peoplesBonus, &weaponBonus, &crowdSettings})
    ExtensionMethods::SafeSubscribe(*getter, this, &GameManagerCrowd::UpdateUnit);
  ExtensionMethods::SafeSubscribe(timerSetting, this, &GameManagerCrowd::OnChangeTimer);
  // Called once by hand, so that timer follows the setting even if that never changes.
  OnChangeTimer();
  Client::Current().Of<engine::Screen>().turned.Add(this, &GameManagerCrowd::OnScreenTurned);

  StopRoutines();
  RequestLevel();
}

// The loading screen stays until there is something to see behind the menu.
void GameManagerCrowd::OpenMenu() {
  if (!menuWaits_ || currentObjects_.empty()) return;
  menuWaits_ = false;
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Base});
  OwedReward::PayAll(Payer());  // by an earlier run
}

void GameManagerCrowd::ToHangar() {
  // A result sends it for its reward and again when it closes.
  if (levelRequested_) return;
  // Cleared before anything is torn down: RemovePlayer then no longer records a removed crowd as
  // fallen, and a late call of End returns at once.
  isMatch_ = false;
  // The player may leave while StartBattle still waits for the map. Left running, it would go on
  // as soon as the next map and crowd are there, and open a match nobody asked for.
  startBattleRoutine_.Stop();
  if (IProfileCommon* profile = Profile()) profile->SetAllowSave(true);
  if (!dataSession_) dataSession_ = ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.sessions");
  if (dataSession_) dataSession_->Increment(1);
  DestroyCurrent();
  eventManager_.Init();
  RequestLevel();  // until it is there, the old map stays in view behind the menu
}

void GameManagerCrowd::RequestLevel() {
  // Raised before the request, so that a LevelLoaded sent in direct answer clears it and isn't
  // overwritten afterwards.
  levelRequested_ = true;
  ExtensionsBase::Reaction(StaticType::UI, Message::LoadLevelRequest, {MapType::Battle});
}

void GameManagerCrowd::OnPage(Page page) {
  switch (page) {
    case Page::Base:
      return ShowHub();
    case Page::Result:
      if (IProfileCommon* profile = Profile()) profile->SetAllowSave(true);
      return EndGame();
    // Saving isn't touched here, because OnPlayerDie has it switched on through KeepEarnings
    // before it asks for this page.
    case Page::Respawn:
      return EndGame();
    case Page::Equipment:
    case Page::CloakRoom:
    case Page::Inventory:
    case Page::Shop:
      return ShowShop();
    default:
      return;
  }
}

// UpdateUnit is left out only if the crowd is built on LevelLoaded and that map is still on its
// way, since CreateUnits then follows anyway.
void GameManagerCrowd::ShowHub() {
  if (IProfileCommon* profile = Profile()) profile->SetAllowSave(true);
  eventManager_.Init();
  AnnounceNew(dataUnits_, "skin_unlock", "skin_name");
  AnnounceNew(dataEffects_, "effect_unlock", "effect_name");
  // The shop may have left a look on show that was only tried on.
  if (!createUnitsByLevelLoaded || !levelRequested_) UpdateUnit();

  for (UnitGift* gift : gifts_) {
    if (gift) engine::Scenes::Destroy(gift->object);
  }
  gifts_.clear();
  ShowFollowers(true);
  Start(CheckTopsRoutine());
  DrawCurrentEffect();
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestADS,
                           {RequestADSType::Banner, std::string("banner"), true});
}

// Only the leader is there to be dressed, and he is seen from close by.
void GameManagerCrowd::ShowShop() { ShowFollowers(false); }

// True is the view of the hub, false that of the shop. The first object is the leader: he is never
// hidden, but changes quality, size and direction with the view.
void GameManagerCrowd::ShowFollowers(bool show) {
  for (size_t i = 0; i < currentObjects_.size(); i++) {
    auto* info = currentObjects_[i] ? currentObjects_[i]->Get<ColliderInfo>() : nullptr;
    if (!info) continue;
    if (i > 0) {
      ExtensionMethods::SafeSetGOstate(info->Model(), show);
      continue;
    }
    if (info->Customizer()) info->Customizer()->SetQuality(!show);
    // Among his people he is as tall as in a match. Alone in the shop he must fit above its window.
    info->Model()->transform->SetLocalScale(Vector3::One() * (show ? PlayerCrowd::leaderSize : 1.0f));
    LookAt(info, !show);
  }
}

void GameManagerCrowd::AnnounceNew(DataObjectsCrowd* records, const std::string& event,
                                   const std::string& key) {
  if (!records) return;
  const DataCollection::Records items = records->Items();  // listeners may change what they hear of
  for (Data* item : items) {
    auto* record = As<DataObjectCrowd>(item);
    ReferenceObjectCrowd* reference = record ? record->Reference() : nullptr;
    // A record is announced only if it is no default, hasn't been announced before and is
    // available to the player now.
    if (!reference || reference->isDefault || record->Show() || !record->Available(Payer())) continue;
    record->FirstTimeAvailable = true;
    if (IEventsQueue* queue = EventsQueue())
      queue->AddToQueue(StaticType::UI, Message::RequestPage, true, {Page::Congratulation, record});
    // Marks the record even when there was no queue to take the page, so that the next visit to
    // the hub passes it over.
    record->SetShow(true);
    if (IAnalytics* analytics = Analytics()) {
      auto* data = New<Dictionary>();
      data->Set(key, record->ReferenceId());
      data->Set("unlock_reason", std::string("quest"));
      analytics->SendEvent(event, data);
    }
  }
}

// Each map that is loaded has its own haze, so it is coloured once it is there.
void GameManagerCrowd::ApplyColor() {
  SimpleColorRandomizer* randomizer = colorRandomizer;
  if (!randomizer) randomizer = Client::Current().scenes.First<SimpleColorRandomizer>();
  if (!randomizer) return;
  // Asked once and used for fog, horizon and background alike, so that the far edge of the map has
  // the same colour as what lies behind it.
  const Color color = randomizer->Do();
  if (auto* atmosphere = engine::Atmosphere::Current()) {
    atmosphere->fogColor = color;
    if (atmosphere->sky) atmosphere->sky->sky.horizon = color;
  }
  IMainCamera* camera = MainCamera();
  if (camera && camera->Camera()) camera->Camera()->background = color;
}

// Returns to the unit chosen in the collection, whatever was tried on since. Does nothing until
// the profile has loaded.
void GameManagerCrowd::UpdateUnit() {
  if (dataUnits_) SetCurrent(dataUnits_->Current());
}

Routine GameManagerCrowd::CheckTopsRoutine() {
  co_await FrameEnd();
  CheckTops();
}

void GameManagerCrowd::CheckTops() {
  if (!dataTops_) dataTops_ = ExtensionsBase::GetDatas<DataTops>(ReferenceType::Tops);
  if (!dataTops_) return;
  const std::vector<Ref<DataTop>> tops = dataTops_->ItemsOf<DataTop>();
  for (DataTop* top : tops) {
    // Places count from 1, so anything lower means there is no reward to show. The mark set next
    // keeps the same reward from being queued again on the next visit.
    if (top->RewardPlace < 1 || top->Show) continue;
    top->Show = true;
    if (IEventsQueue* queue = EventsQueue())
      queue->AddToQueue(StaticType::UI, Message::RequestPage, true, 0, {Page::CongratulationReward, top});
  }
  Climbs::Announce(dataTops_);
}

// The start of a match

void GameManagerCrowd::ToBattle() {
  end_ = false;
  isMatch_ = true;
  CountBattle();
  // If an earlier press still waits for the map, its routine is dropped, so that only one goes on
  // to prepare the crowd.
  startBattleRoutine_.Stop();
  Start(StartBattle(), &startBattleRoutine_);
}

void GameManagerCrowd::CountBattle() {
  auto* battles = eventsScoreLongData.GetData<DataLong>();
  auto* lastDay = lastPlayDayLongData.GetData<DataLong>();
  const int64_t today = Client::Current().clock.Local().dayOfYear;
  // Any other day counts as new, so day 1 after day 365 does too. If the last battle was on day 41
  // and today is 42, the score is reset and then incremented; a second battle on day 42 only
  // increments it.
  if (lastDay && lastDay->Value() != today) {
    if (battles) battles->Reset(Payer());
    lastDay->Set(today);
  }
  if (battles) battles->Increment(1);
}

Routine GameManagerCrowd::StartBattle() {
  // The player may press the button while the map still loads.
  while (levelRequested_ || currentObjects_.empty() || !current_) co_await NextFrame();

  co_await FrameEnd();
  // All four are emptied before a crowd of this match is prepared. The lookup must go with the
  // lists, because PlayersDict compares only sizes and would take old entries of the same number
  // for current ones.
  players_.clear();
  playersAlive_.clear();
  playersDict_.clear();
  fallen_.clear();
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::GameMode});

  co_await FrameEnd();
  // The leader on show becomes the player's crowd, as team 0. GetPlayer(0) finds the player by
  // that number.
  PrepareToBattle(currentObjects_.front(), current_->ReferenceId(), true, 0);

  // Before the next picture, which would show a crowd of nobody.
  co_await NextFrame();
  Gather();
  // Stops what may still run from the match before, so that two clocks never count side by side.
  StopRoutines();
  // Needs the player's crowd to be listed already, since the radius of the magnet event is given
  // only to crowds found in players_.
  StartRoutines();
  ExtensionsBase::Reaction(StaticType::UI, Message::GamePhase, {GamePhase::Game});
  for (TeamAISpawner* spawner : Client::Current().scenes.All<TeamAISpawner>()) spawner->StartBattle();
  ExtensionMethods::SafePlay(soundStart);
  ReportStart();
  ExplainFirstMatch();
}

// The followers of the crowd on show are the first whom the leader recruits.
void GameManagerCrowd::Gather() {
  auto* recruiter = currentObjects_.front()->GetBelow<Recruiter>();
  if (!recruiter) return;
  recruiter->Init();
  IAIDispacther* dispatcher = AIDispacther();
  // Starts at 1, because the first object is the leader himself.
  for (size_t i = 1; i < currentObjects_.size(); i++) {
    auto* follower = currentObjects_[i] ? currentObjects_[i]->Get<ColliderInfo>() : nullptr;
    if (!follower || !dispatcher) continue;
    // Each follower first becomes a neutral person, team -1, and is then claimed by the recruiter
    // like anyone met on the map.
    dispatcher->SetBot(follower, -1, current_);
    recruiter->SetMine(follower, false);
  }
}

void GameManagerCrowd::ReportStart() {
  IAnalytics* analytics = Analytics();
  auto* battles = battlesGetter.GetData<DataLong>();
  if (!analytics) return;
  auto* data = New<Dictionary>();
  // This is the counter of battlesGetter, not the one that CountBattle resets with the day.
  // Without it, 0 is reported.
  data->Set("level_number", battles ? battles->Value() : int64_t{0});
  analytics->SendEvent("level_start", data);
  analytics->SendBuffer();
}

void GameManagerCrowd::ExplainFirstMatch() {
  constexpr int32_t secondsOnScreen = 5;
  auto* battles = battlesGetter.GetData<DataLong>();
  if (!battles || battles->Value() > 0) return;
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage,
                           {Page::TimeInformer, std::string("battle_hint"), Color::White(), secondsOnScreen});
}

void GameManagerCrowd::StartRoutines() {
  int64_t seconds = timer;
  // While the event is on, its length replaces the usual one, cut to whole seconds: 90.5 gives 90.
  if (timeEventProcessor.Check())
    seconds =
        static_cast<int64_t>(timeEventProcessor.Reference()->settings->Get(SettingName::LifeTime)->current);
  Start(timerDown ? TimerDown(seconds) : TimerUp(), &timerRoutine_);
  if (useGifts) Start(CreateGifts(), &giftsRoutine_);
  if (bonusesEnable && bonusesController) bonusesController->StartRoutines();
  // Returns when there is no such event, so whatever has to start in every match belongs above
  // this line.
  if (!magnetEventProcessor.Check()) return;
  const float radius = magnetEventProcessor.Reference()->settings->Get(SettingName::Radius)->current;
  for (PlayerCrowd* player : players_) {
    if (player && player->IsMine()) player->SetRadius(radius);
  }
}

// Leaves startBattleRoutine_ alone, because StartBattle calls this itself and would end its own
// run before the clock starts.
void GameManagerCrowd::StopRoutines() {
  giftsRoutine_.Stop();
  timerRoutine_.Stop();
  if (bonusesEnable && bonusesController) bonusesController->StopRoutines();
}

// The clock

void GameManagerCrowd::OnChangeTimer() {
  constexpr int64_t usual = 120;
  auto* setting = timerSetting.GetData<DataLong>();
  // A missing setting or one below 1 gives 120 seconds, so 0 becomes 120 while 90 stays 90. A
  // clock that already runs keeps the seconds it was started with; the new length counts from the
  // next match.
  timer = setting && setting->Value() >= 1 ? setting->Value() : usual;
}

Routine GameManagerCrowd::TimerDown(int64_t seconds) {
  // Counts down before it tells: from 120 the first number sent is 119 and the last is 0, after
  // which the match ends.
  while (seconds >= 1) {
    co_await Seconds(1);
    seconds--;
    TellTime(seconds);
    ExtensionsBase::Reaction(StaticType::UI, Message::Timer, {static_cast<int32_t>(seconds)});
  }
  End();
}

Routine GameManagerCrowd::TimerUp() {
  int32_t seconds = 0;
  // Looks at end_ once a second, so the result can come up to a second after the last rival is
  // gone. If End itself has set it, the call below finds no match and returns.
  while (!end_) {
    co_await Seconds(1);
    seconds++;
    ExtensionsBase::Reaction(StaticType::UI, Message::Timer, {seconds});
  }
  End();
}

void GameManagerCrowd::TellTime(int64_t left) {
  if (timeSounds.empty()) return;
  const auto sounds = std::ssize(timeSounds);
  // These notices take the fourth sound, or the last one if there are fewer. They pass on its
  // number and leave the playing to the page.
  if (left == 60 || left == 30 || left == 10)
    TellTime(left, left > 30 ? Color{1, 1, 1, 1} : Color::Yellow(),
             timeSounds[std::min<int64_t>(3, sounds - 1)]);
  if (left < 1 || left > 3) return;
  ISounds* player = Sounds();
  // With 3 seconds left this is the third sound, with 1 the first; a shorter list repeats its
  // last. It is played while the arguments are worked out, so it is heard even if the notice
  // itself may not show.
  TellTime(left, Color::Red(),
           player ? player->Play(timeSounds[std::min<int64_t>(left, sounds) - 1], {}) : nullptr);
}

void GameManagerCrowd::TellTime(int64_t left, const Color& color, const Value& sound) {
  constexpr int32_t secondsOnScreen = 2;
  // Only the notice is dropped here. The clock has its own message, sent by TimerDown.
  if (!BattleNotice::MayShow()) return;
  const std::string text = std::to_string(left) + " " + ExtensionMethods::Translate("label_sec");
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage,
                           {Page::TimeInformer, text, color, secondsOnScreen, sound});
}

// The end of a match

void GameManagerCrowd::OnPlayerDie() {
  // The page of the offer tells it again when its time has run out.
  if (offersRevive && isMatch_ && UI() && UI()->CurrentPage() != Page::Respawn) {
    auto* own = As<PlayerCrowd>(GetPlayer(0));
    if (own) KeepEarnings(own);
    return ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Respawn});
  }
  // Reached without an offer, or when the offer has lapsed. isMatch_ stays true while the offer is
  // open, so End still does its work then.
  End();
}

// The lost match pays whatever the player chooses, and also if the game is cut off before he has chosen.
void GameManagerCrowd::KeepEarnings(PlayerCrowd* own) {
  // Comes first, since saving has been off since the match began and the amounts kept below have
  // to outlast a sudden end of the game.
  if (IProfileCommon* profile = Profile()) profile->SetAllowSave(true);
  if (ReferenceRewardStats* money = own->Reward())
    OwedReward::Keep(money->ResourceId(), money->GetAmount(Payer(), 1));
  if (ReferenceRewardPlace* stars = own->RewardPlace())
    OwedReward::Keep(stars->ResourceId(), stars->GetAmount(Payer(), 1));
}

// A revival is a whole new match: bots and crowd are cleared away, the crowd is built again, and
// ToBattle counts another battle.
void GameManagerCrowd::Revive() {
  // Pays what KeepEarnings put aside, while saving is still on; the next line switches it off.
  OwedReward::PayAll(Payer());
  if (IProfileCommon* profile = Profile()) profile->SetAllowSave(false);
  if (auto* bots = As<AIDispatcherSingle>(AIDispacther())) bots->DestroyBots();
  DestroyCurrent();
  UpdateUnit();
  ToBattle();
}

void GameManagerCrowd::End() {
  // Both the clock and a death may call this. The first call clears the flag, and later ones do
  // nothing.
  if (!isMatch_) return;
  isMatch_ = false;
  ExtensionsBase::Reaction(StaticType::UI, Message::GamePhase, {GamePhase::Result});

  // A copy, not the reference that GetPlayers returns, so that a crowd removed meanwhile doesn't
  // disturb the loops.
  const std::vector<Ref<PlayerCrowd>> ranking = GetPlayers();
  std::vector<Ref<IPlayerBase>> results;
  for (size_t i = 0; i < ranking.size(); i++) {
    ranking[i]->SetPosition(static_cast<int32_t>(i) + 1);
    ranking[i]->Final(true);
  }
  for (PlayerCrowd* player : ranking) results.push_back(New<PlayerCrowdSimple>(player));
  // Walks backwards, because whoever fell last held out longest. With two crowds standing and A
  // fallen before B, B gets place 3 and A place 4.
  for (auto fallen = fallen_.rbegin(); fallen != fallen_.rend(); ++fallen) {
    (*fallen)->SetPosition(static_cast<int32_t>(results.size()) + 1);
    results.push_back(*fallen);
  }
  players_.clear();
  fallen_.clear();
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Result, results});
  // Lets TimerUp run out, and keeps RemovePlayer from changing the list of the living from here
  // on.
  end_ = true;
}

void GameManagerCrowd::EndGame() {
  // StartBattle waits for a unit here, so the next match can't begin until the crowd has been set
  // up again.
  current_ = nullptr;
  StopRoutines();
}

// The crowds that take part

void GameManagerCrowd::AddPlayer(engine::SceneObject* object) {
  auto* player = object->Get<PlayerCrowd>();
  // The lookup by team isn't filled here. The lists now differ in size, which makes PlayersDict
  // fill it at the next call.
  players_.push_back(player);
  playersAlive_.push_back(player);
}

void GameManagerCrowd::RemovePlayer(engine::SceneObject* object) {
  auto* player = object->Get<PlayerCrowd>();
  if (!player) return;
  playersDict_.erase(player->Team());
  if (!end_) {
    std::erase(playersAlive_, Ref<PlayerCrowd>(player));
    // Exactly one crowd is left. Only TimerUp ends the match on this; TimerDown runs to its last
    // second.
    end_ = playersAlive_.size() == 1;
  }

  const auto listed = std::find(players_.begin(), players_.end(), Ref<PlayerCrowd>(player));
  if (listed == players_.end()) return;
  // The crowd is still listed, so the size is its place: the first of five to fall gets 5, the
  // next 4. It must therefore be erased only after this.
  if (isMatch_) {
    // The results show it too, and nothing else is left of it by then.
    player->SetPosition(static_cast<int32_t>(players_.size()));
    player->Final(true);
    fallen_.push_back(New<PlayerCrowdSimple>(player));
  }
  players_.erase(listed);
}

std::vector<Ref<PlayerCrowd>>& GameManagerCrowd::GetPlayers() {
  // Sorts the member itself, so references into the list may show another crowd after any call.
  // Crowds of equal power keep their order, and their places don't jump.
  std::stable_sort(players_.begin(), players_.end(), [](const auto& a, const auto& b) {
    // With one dead, the living goes first. With both dead this is false either way round, which
    // makes them equal, as the sort demands.
    if (a->IsDead() || b->IsDead()) return !a->IsDead();
    return a->Power() > b->Power();
  });
  return players_;
}

int32_t GameManagerCrowd::GetPosition(IPlayer* player) {
  const auto& ranking = GetPlayers();
  const auto place = std::find(ranking.begin(), ranking.end(), Ref<PlayerCrowd>(As<PlayerCrowd>(player)));
  // Counts from 0, unlike SetPosition, which gets places from 1. A crowd that isn't listed gives
  // -1.
  return place == ranking.end() ? -1 : static_cast<int32_t>(place - ranking.begin());
}

engine::Map<int32_t, Ref<PlayerCrowd>>& GameManagerCrowd::PlayersDict() {
  // Fills the lookup only when the numbers differ. Code that swaps one crowd for another without
  // changing their number has to update the lookup itself.
  if (playersDict_.size() != playersAlive_.size()) {
    for (PlayerCrowd* player : playersAlive_) {
      if (player) playersDict_.set(player->Team(), player);
    }
  }
  return playersDict_;
}

IPlayer* GameManagerCrowd::GetPlayer(int32_t team) {
  const Ref<PlayerCrowd>* player = PlayersDict().find(team);
  // Null for a team that has no crowd in the lookup, so callers must check.
  return player ? player->Get() : nullptr;
}

engine::SceneObject* GameManagerCrowd::GetNearBonus(const engine::Vector3& position) {
  // A map may go without bonuses; then there is never a near one, and RemoveBonus does nothing.
  return bonusesController ? bonusesController->GetNearBonus(position) : nullptr;
}

void GameManagerCrowd::RemoveBonus(engine::SceneObject* bonus) {
  if (bonusesController) bonusesController->RemoveBonus(bonus);
}

}  // namespace Morvik
