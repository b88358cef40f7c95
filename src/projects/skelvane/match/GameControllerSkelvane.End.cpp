// The units of a match, its end, its results, and the way back to the hangar.

#include "projects/skelvane/match/GameControllerSkelvane.h"

#include <algorithm>
#include <ranges>

#include "combat/quests/IQuest.h"
#include "combat/quests/IQuestDispatcher.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/OptionalServices.h"
#include "data/levels/MapType.h"
#include "data/profile/IPayer.h"
#include "data/profile/IProfileCommon.h"
#include "data/statistics/IStatistics.h"
#include "data/statistics/StatValueChanger.h"
#include "data/values/DataLong.h"
#include "economy/prices/IPrice.h"
#include "economy/quests/ITaskDispatcher.h"
#include "economy/tutorials/RunningTutorial.h"
#include "engine/objects/Text.h"
#include "online/backend/IServer.h"
#include "online/connector/IConnector.h"
#include "online/players/IPlayersGroup.h"
#include "projects/skelvane/bots/AIDispatcherSkelvane.h"
#include "projects/skelvane/camera/CameraSystemSkelvane.h"
#include "projects/skelvane/data/characters/DataUnitsSkelvane.h"
#include "projects/skelvane/match/GameResult.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/match/PlayerSkelvane.h"
#include "projects/skelvane/match/UnpaidMatch.h"
#include "services/analytics/IAnalytics.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "units/controllers/IUnitController.h"
#include "world/levels/IScenesManager.h"

namespace Morvik {

namespace {

// The total shown for the hunt, and the count that makes a match perfect for either side.
constexpr int32_t allSurvivors = 4;
constexpr float fadeTime = 3, prolongation = 7;  // seconds between the last objective and the result

// Also keeps other numbers from being used as an index into the arrays by team.
bool IsTeam(int64_t team) { return team == HuntTeams::survivors || team == HuntTeams::hunter; }

bool IsCaught(IPlayer* player) {
  return player->State() == PlayerState::Imprisoned || player->State() == PlayerState::Dead;
}

}  // namespace

// The units

std::vector<Ref<IUnitController>>* GameControllerSkelvane::GetByTeam(int64_t team) {
  // Null means that no unit of this team has been added yet, while an empty list means that its
  // units have gone.
  return IsTeam(team) && hasTeam_[team] ? &controllers_[team] : nullptr;
}

void GameControllerSkelvane::AddController(IUnitController* unit) {
  const int32_t team = unit->Team();
  if (!IsTeam(team)) return;
  hasTeam_[team] = true;
  controllers_[team].emplace_back(unit);
  IPlayer* player = unit->Player();
  if (!player) return;
  // Stays when the unit goes, so that NeedsUnit does not ask for a second one for the same
  // survivor.
  spawnedPlayers_.insert(player->Id());
  // The results are made from the room's records, which outlast the units.
  if (const Ref<IPlayer>* participant = Connector()->Players().find(player->Id())) {
    (*participant)->SetState(player->State());
    player->OnUpdateState().Add(this, [this, record = *participant](PlayerState state) {
      // Too late to change the result.
      const bool breaksOut = IsCaught(record) && state != PlayerState::Dead;
      // Once the end has begun, a caught survivor stays caught: a change from Imprisoned to Normal
      // is dropped, while one from Imprisoned to Dead is still recorded.
      if (!endCoroutineStarted_ || !breaksOut) record->SetState(state);
      ShowCaught();
    });
  }
}

void GameControllerSkelvane::ShowCaught() {
  IQuestDispatcher* quests = OptionalServices::QuestDispatcher();
  IQuest* hunt = quests ? quests->GetQuestByID("quests.massacre") : nullptr;
  if (!hunt) return;
  const int32_t caught = CountRecords({PlayerState::Dead, PlayerState::Imprisoned});
  const std::string progress = engine::Text::Format("{0} / {1}", caught, allSurvivors);
  // State updates that leave the count alone, such as Normal to Injured, come here too; the text
  // is then not set again.
  if (hunt->CustomString() != progress) hunt->SetCustomString(progress);
}

void GameControllerSkelvane::RemoveController(IUnitController* unit) {
  // Entries that have become empty are dropped along with the unit.
  if (Units* team = GetByTeam(unit->Team()))
    std::erase_if(*team, [&](IUnitController* known) { return !known || known == unit; });
  if (current_ == unit) current_ = nullptr;
}

void GameControllerSkelvane::Destroyed(IUnitController* unit, const engine::Vector3& position,
                                       const engine::Quaternion& rotation) {
  // Units that vanish after LeaveMatch stop here, because it has cleared current_ and the teams.
  if (!current_ || !GetByTeam(unit->Team()) || !unit->Player()) return;
  RemoveController(unit);
  // Once the end has begun, a lost unit is neither marked as disconnected nor replaced.
  if (ended_ || endCoroutineStarted_) return;
  if (!unit->Player()->IsComplete()) unit->SetState(PlayerState::Disconnected);
  // A lost survivor is not replaced. The hunter's place goes to a bot, which appears where his
  // unit was.
  if (unit->Team() != HuntTeams::hunter) return;
  DebugTools::Error(this, DebugSubject::DEV1, "SPAWN BOT!! {0}", unit->Player()->Name());
  As<AIDispatcherSkelvane>(AIDispacther())->SpawnBot(unit->Player(), position, rotation);
}

bool GameControllerSkelvane::NeedsUnit(IPlayer* player) {
  if (ended_ || endCoroutineStarted_ || hasLeft_) return false;
  // A survivor gets one unit in a match, so whoever has died or escaped does not come back. A
  // hunter is needed whenever no unit of his team is left, whoever played the last one.
  if (player->Team() != HuntTeams::hunter) return !spawnedPlayers_.contains(player->Id());
  return std::ranges::none_of(controllers_[HuntTeams::hunter], [](IUnitController* unit) { return unit; });
}

// Who has escaped may have left since, and his unit with him; and whoever sees the end first leaves before
// the others count.
int32_t GameControllerSkelvane::CountRecords(std::initializer_list<PlayerState> states) {
  int32_t count = 0;
  // Adds 1 for a survivor whose state is in the list and 0 for anyone else, so the hunter's own
  // state does not count.
  for (auto [id, player] : Connector()->Players())
    count += player->Team() == HuntTeams::survivors && std::ranges::count(states, player->State()) > 0;
  return count;
}

// The end

float GameControllerSkelvane::SessionLength() {
  return static_cast<float>(engine::Client::Current().clock.NowExact() - startTime_);
}

void GameControllerSkelvane::OnEndGame(IQuest* quest) {
  // When the player leaves the room, all units vanish, and the objectives take that for an end too.
  if (!endCoroutine_.IsRunning() && !ended_ && !hasLeft_) {
    // Set before the coroutine runs: from here on caught survivors stay caught in the records,
    // lost units are not replaced, and EndFading may finish the match.
    endCoroutineStarted_ = true;
    // Kept from this moment, because the connection may change during the fade. A match that was
    // cut off ends as a draw.
    isCutOff_ = !Connector()->IsConnected();
    Start(EndCoroutine(quest), &endCoroutine_);
  }
  cameraSystem->StopAnimation(CameraAnimation::Sprint, 0);
}

Routine GameControllerSkelvane::EndCoroutine(Ref<IQuest> quest) {
  // Decided before the fade, so that EndFading has the outcome if the game closes meanwhile. An
  // end without a quest is a win, unless the connection was lost.
  hasWon_ = !isCutOff_ && (!quest || HasWon(quest));
  if (mine_ && mine_->PlayerHasState(PlayerState::Escaped))
    ExtensionMethods::SafePlay(soundEscape, {transform, transform->Position()});
  // A lost connection takes his unit too.
  if (LocalPlayer()->Team() == HuntTeams::hunter) CreditHunter();
  UI()->Reaction(Message::EndGameAnimation,
                 {hasWon_ ? engine::Color::White() : engine::Color::Black(), fadeTime});

  co_await Seconds(fadeTime);
  // Read after the fade, so it can still be set during it. The result comes after 3 seconds, or
  // after 3 + 7 = 10 with the prolongation.
  const float extraTime = endCoroutineProlongation_ ? prolongation : 0;
  co_await Seconds(extraTime);
  // Does nothing if EndFading has been here during the wait.
  End(hasWon_);
  Profile()->SetAllowSave(true);
}

void GameControllerSkelvane::WhenQuitting() {
  // Else his squad would wait for the end of his match.
  if (myPlayer_ && myPlayer_->NetworkState() == PlayerNetworkState::InGame)
    myPlayer_->SetNetworkState(PlayerNetworkState::InMenu);
  EndFading();
}

void GameControllerSkelvane::WhenPaused(bool paused) {
  if (paused) EndFading();  // a phone may end the game without another call
}

// Whoever leaves the game while the match fades out has earned its pay.
void GameControllerSkelvane::EndFading() {
  // Before the end has begun there is no outcome to pay for, and after End or LeaveMatch the match
  // is settled.
  if (!endCoroutineStarted_ || ended_ || hasLeft_) return;
  Profile()->SetAllowSave(true);
  End(hasWon_);
}

bool GameControllerSkelvane::HasWon(IQuest* quest) {
  const int64_t team = DataUnits()->Team();
  // A quest without a dynamic status carries its own verdict: it must be won, and belong to the
  // player's team.
  if (!quest->DynamicStatus()) return quest->Team() == team && quest->IsVictory();
  if (!mine_) return false;
  // Otherwise a survivor wins by his own escape, whatever becomes of the others, and the hunter
  // wins only if nobody got out: three caught and one escaped is a defeat for him.
  if (team != HuntTeams::hunter) return mine_->PlayerHasState(PlayerState::Escaped);
  return CountRecords({PlayerState::Escaped}) == 0;
}

// Runs before the fade, so SessionLength does not yet include the seconds until the result.
void GameControllerSkelvane::CreditHunter() {
  constexpr float quickMatch = 181;  // seconds
  // Survivors who disconnected are credited here, while ShowCaught and LocalResult leave them out:
  // two imprisoned, one dead and one disconnected make 4 here and 3 there.
  const int32_t caught =
      CountRecords({PlayerState::Imprisoned, PlayerState::Dead, PlayerState::Disconnected});
  if (statDeathComplete) statDeathComplete->Increment(LocalPlayer()->Id(), caught);
  if (TaskDispatcher()->GetQuest("tasks.killSession"))
    TaskDispatcher()->Increment("tasks.killSession", caught);
  if (!isCutOff_ && SessionLength() < quickMatch) TaskDispatcher()->Increment("tasks.killAllIn3Minutes", 1);
}

// The results

void GameControllerSkelvane::End(bool win) {
  // EndCoroutine and EndFading can both get here. The flag is set in the same step as it is read,
  // so the match is counted and paid once.
  if (std::exchange(ended_, true)) return;
  createCoroutine_.Stop();
  battles.GetData<DataLong>()->Increment(1);
  // Made before the ranking, because LocalResult may add the stat for a perfect match, and
  // RankedResults reads the statistics again.
  GameResult* result = LocalResult(win);
  UnpaidMatch::Keep(result);
  const std::vector<Ref<IPlayer>> ranking = RankedResults(win);
  SendUserStep(9, "session_end");
  // He may leave the page of the result open, and play on another device meanwhile.
  Server()->SetSendPeriodic(true);
  LocalPlayer()->SetNetworkState(PlayerNetworkState::InMenu);
  UI()->Reaction(Message::RequestPage, {Page::Result, result, ranking});

  // Each list is copied, so a unit that takes itself off the list while it is disabled does not
  // disturb the loop.
  for (Units units : controllers_) {
    for (IUnitController* unit : units | std::views::reverse) {
      if (unit) unit->SetEnabled(false);
    }
  }
}

GameResult* GameControllerSkelvane::NewResult(const std::string& playerId, bool win) {
  auto* result = New<GameResult>();
  // A match that was cut off is a draw for everyone, whatever the caller passes as win.
  result->SetOutcome(isCutOff_ ? BattleResult::Draw : win ? BattleResult::Victory : BattleResult::Defeat);
  if (isCutOff_) result->SetReason("disconnect");
  result->SetAdsAvailable(true);
  result->SetTime(SessionLength());
  result->Achievements() = Statistics()->GetStats(playerId);
  // The shares of a whole piece of work add up to slightly less than 1.
  std::erase_if(result->Achievements(), [](IPrice* achievement) { return achievement->Amount() < 0.99; });
  result->SetScores(Statistics()->GetReward(playerId, &scores));
  return result;
}

GameResult* GameControllerSkelvane::LocalResult(bool win) {
  PlayerSkelvane* me = LocalPlayer();
  const int32_t kills = CountRecords({PlayerState::Dead, PlayerState::Imprisoned});
  const int32_t escapes = CountRecords({PlayerState::Escaped});
  // Four caught make it perfect for the hunter, four escapes for a survivor. The stat must be
  // added before NewResult, which reads the statistics.
  if ((me->Team() == HuntTeams::hunter ? kills : escapes) == allSurvivors)
    Statistics()->IncrementStat(me->Id(), "stats.common.perfect", 1);

  GameResult* result = NewResult(me->Id(), win);
  result->SetKills(kills);
  result->SetEscape(escapes);
  // The two stats are added before the fraction is cut off: 0.5 and 0.5 give 1, where cutting each
  // of them first would give 0.
  result->SetExempt(static_cast<int64_t>(Statistics()->GetStat(me->Id(), "stats.survivor.escape_ally", 0) +
                                         Statistics()->GetStat(me->Id(), "stats.survivor.escape", 0)));
  result->CalculateResult(Payer(), me->RefId());
  return result;
}

// A survivor's own end leaves the others in the match for as long as one of them is free.
bool GameControllerSkelvane::PlaysOn(IPlayer* player) {
  using enum PlayerState;
  // At least one survivor must still be free. Once all are escaped, dead, imprisoned or
  // disconnected, nobody plays on, the hunter included.
  return !isCutOff_ && !player->IsMine() && !player->IsComplete() && player->State() != Disconnected &&
         CountRecords({Normal, Injured, Knocked}) > 0;
}

// The hunter comes first, then the survivors by their points.
std::vector<Ref<IPlayer>> GameControllerSkelvane::RankedResults(bool win) {
  const int32_t myTeam = LocalPlayer()->Team();
  const bool hasHunter = !IsTutorialRunning();  // the guide keeps him from the map
  std::vector<Ref<IPlayer>> ranking;
  for (auto [id, player] : Connector()->Players()) {
    if (!hasHunter && player->Team() == HuntTeams::hunter) continue;
    // The outcome passed in is that of the local player: his team shares it, and the other side
    // gets the opposite.
    ranking.emplace_back(AddPlayerResult(player, player->Team() == myTeam ? win : !win));
  }
  // Both parts of the pair sort downwards, so the hunter comes first only as long as his team has
  // the greater number. Players with equal points keep the order of the room.
  std::ranges::stable_sort(ranking, std::greater(), [](const Ref<IPlayer>& player) {
    return std::pair(player->Team(), player->Result()->GetPoints(Payer()));
  });
  int64_t position = 0;
  // Positions follow the sorted order and start at 1.
  for (IPlayer* player : ranking) player->Result()->SetPosition(++position);
  return ranking;
}

PlayerSkelvane* GameControllerSkelvane::AddPlayerResult(IPlayer* player, bool win) {
  // The result goes into a copy, which leaves the room's record as it is. State and ownership are
  // set on top of the serialized data.
  auto* copy = New<PlayerSkelvane>(*player->Serialize());
  copy->SetState(player->State());
  copy->SetIsMine(player->IsMine());
  // Set on the copy alone, to show in the ranking who is still in the match.
  if (PlaysOn(player)) copy->SetNetworkState(PlayerNetworkState::InGame);
  GameResult* result = NewResult(player->Id(), win);
  // The copies get only their scores, that of the local player too; CalculateResult is called in
  // LocalResult alone.
  result->CalculateResultScores(Payer());
  copy->SetResult(result);
  return copy;
}

void GameControllerSkelvane::SendUserStep(int64_t id, const std::string& name) {
  auto* highest = userStep.GetData<DataLong>();
  // Steps only go up: once 9 is stored, another 9 or an 8 is not sent.
  if (!highest || id <= highest->Value()) return;
  highest->Set(id);
  Analytics()->SendEvent("user_step", New<Dictionary>(Dictionary{{"step_id", id}, {"step_name", name}}));
}

// Leaving

void GameControllerSkelvane::LeaveMatch(bool gaveUp) {
  // Set before anything is taken down, because OnEndGame, NeedsUnit and EndFading check it and
  // must do nothing from now on.
  hasLeft_ = true;
  Profile()->SetAllowSave(true);
  PlayerSkelvane* me = LocalPlayer();
  me->SetReady(false);
  // They were ready for this match; the backend tells when they are for the next.
  for (auto [id, member] : me->Group()->Players()) member->SetReady(false);
  Server()->SetSendPeriodic(true);
  // An end that is still fading out must not go on to End, or it would ask for the result page
  // after the player has left.
  for (const Routine& routine :
       {waitForStartCoroutine_, connectionCoroutine_, createCoroutine_, endCoroutine_})
    routine.Stop();

  for (Units& units : controllers_) units.clear();
  hasTeam_ = {};
  // Otherwise a survivor known from this match would get no unit in the next one.
  spawnedPlayers_.clear();
  current_ = nullptr;
  rotateFrom = 45;
  rotateDelta = 0;
  me->SetNetworkState(PlayerNetworkState::InMenu);

  // Outside a battle scene there is no level to leave, and changing the page is enough.
  if (ScenesManager()->InBattle()) {
    Start(ReturnToHangar());
  } else {
    UI()->Reaction(Message::RequestPage, {Page::Base});
  }
  // Only giving up costs the character rest; leaving in another way does not.
  if (gaveUp) me->DataUnit()->IncrementRest(-0.5f);
}

// The scene service ignores a request until the frame after its last load.
Routine GameControllerSkelvane::ReturnToHangar() {
  // With no load under way the request goes out at once; otherwise the extra frame comes after the
  // flag has cleared.
  if (isLoading_) {
    while (isLoading_) co_await NextFrame();
    co_await NextFrame();
  }
  // Asked again, because the load that was waited for may have changed the scene.
  if (ScenesManager()->InBattle()) UI()->Reaction(Message::LoadLevelRequest, {MapType::Hangar});
}

}  // namespace Morvik
