#include "projects/crowd/match/MatchHints.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/values/DataBool.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "projects/crowd/bots/AIBrask.h"
#include "projects/crowd/crowds/PlayerCrowd.h"
#include "projects/crowd/crowds/TopDownPController.h"
#include "projects/crowd/map/BonusesController.h"
#include "projects/crowd/map/CrowdBonuses.h"
#include "projects/crowd/map/TeamAISpawner.h"
#include "projects/crowd/match/BattleNotice.h"
#include "projects/crowd/match/GameManagerCrowd.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "world/cameras/IMainCamera.h"
#include "world/rules/GamePhase.h"

namespace Morvik {

namespace {

using Stakes = BattleNotice::Stakes;

// Whether the player has read it, in this match or an earlier one.
DataBool* Known(const std::string& record) {
  return ExtensionsBase::GetData<DataBool>(ReferenceType::Bools, record);
}

// Whether there is no crowd near him any more, or the nearest one surely has another sign. Its label also
// knows whether it was prey before.
bool IsOther(Stakes stakes, PlayerCrowd* mine, PlayerCrowd* nearest) {
  return !nearest || (BattleNotice::StakesOf(mine, nearest, false) != stakes &&
                      BattleNotice::StakesOf(mine, nearest, true) != stakes);
}

// Whether the nearest crowd surely has this sign, and will have it for as long as he reads about it:
// meanwhile it finds some people.
bool IsLasting(Stakes stakes, PlayerCrowd* mine, PlayerCrowd* nearest) {
  constexpr int32_t soonGathered = 6;
  return nearest && BattleNotice::StakesOf(mine, nearest, false) == stakes &&
         BattleNotice::StakesOf(mine, nearest, true) == stakes &&
         BattleNotice::StakesOf(mine->People(), nearest->People() + soonGathered, true) == stakes;
}

// Whether some of his people are at the bonus that is nearest to their leader, but not he.
bool RunsPastBonus(PlayerCrowd* mine, BonusesController* bonuses) {
  constexpr float beside = 1, away = 4;
  const engine::Vector3 leader = mine->Root()->Position();
  const engine::SceneObject* bonus = bonuses ? bonuses->GetNearBonus(leader) : nullptr;
  if (!bonus) return false;
  const engine::Vector3 place = bonus->transform->Position();
  return place.DistanceTo(leader) > away && std::ranges::any_of(mine->Controllers(), [&](const auto& member) {
           const PController* person = member ? member->PController() : nullptr;
           return person && person->transform->Position().DistanceTo(place) < beside;
         });
}

}  // namespace

// The first one that is due is told, and the danger takes the place of any other. Nobody hunts or looks for a
// tower while he has to run. The signs of other crowds are explained by the nearest one, at which he looks.
const MatchHints::Hint MatchHints::hints[] = {
    {"battle_hint_danger", [](const Sight& sight) { return sight.isDanger; },
     [](const Sight& sight) { return !sight.isDanger; }},
    {"battle_hint", [](const Sight&) { return true; }},
    {"battle_hint_own_barracks", [](const Sight& sight) { return sight.isOwnTower; }, nullptr,
     "battle_hint_barracks"},
    {"battle_hint_barracks",
     [](const Sight& sight) { return sight.isTower && !sight.isOwnTower && !sight.isDanger; },
     [](const Sight& sight) { return sight.isOwnTower; }},
    {"battle_hint_water", [](const Sight& sight) { return sight.hasDrowned; }},
    {"battle_hint_prey",
     [](const Sight& sight) { return IsLasting(Stakes::Prey, sight.mine, sight.close) && !sight.isDanger; },
     [](const Sight& sight) { return IsOther(Stakes::Prey, sight.mine, sight.nearest) || sight.isDanger; }},
    {"battle_hint_costly",
     [](const Sight& sight) { return IsLasting(Stakes::Costly, sight.mine, sight.close); },
     [](const Sight& sight) { return IsOther(Stakes::Costly, sight.mine, sight.nearest); }},
    {"battle_hint_even", [](const Sight& sight) { return !IsOther(Stakes::Even, sight.mine, sight.close); },
     [](const Sight& sight) { return IsOther(Stakes::Even, sight.mine, sight.nearest); }},
    {"battle_hint_shield", [](const Sight& sight) { return sight.isShielded && !sight.isDanger; },
     [](const Sight& sight) { return !sight.isShielded; }},
    {"battle_hint_again", [](const Sight& sight) { return sight.hasLostMost && !sight.isDanger; }},
    {"battle_hint_behind", [](const Sight& sight) { return sight.isBehind && !sight.isDanger; }},
    {"battle_hint_leader", [](const Sight& sight) { return sight.isMissed && !sight.isDanger; }},
    {"battle_hint_full", [](const Sight& sight) { return sight.isFull; }},
};

std::string MatchHints::Hint::Record() const { return std::string("bools.") + (same ? same : key); }

void MatchHints::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

void MatchHints::Reaction(Message message, const Params& parameters) {
  if (message == Message::GamePhase) {
    told_ = nullptr;
    mostPeople_ = 0;
    isMatch_ = parameters.Get<Morvik::GamePhase>() == GamePhase::Game;
  }
  if (message == Message::SetPage && told_ && parameters.Get<std::string>() != told_->key) Finish();
}

// Not in a routine, which would run when the labels have already taken their places for this frame.
void MatchHints::EachFrame() {
  constexpr float interval = 0.25f;
  const float now = engine::Client::Current().clock.Now();
  if (!isMatch_ || now < looksAt_) return;
  looksAt_ = now + interval;
  Update();
}

void MatchHints::Update() {
  const Sight sight = Look();
  if (!sight.mine || sight.mine->IsDead() || !BattleNotice::MayShow()) return;
  if (told_ && told_->isOver && told_->isOver(sight))
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::GameMode});
  const Hint* due = FirstDue(sight);
  const bool isFree = UI()->CurrentPage() == Page::GameMode;
  if (due && due != told_ && (isFree || due == hints)) Tell(due);
}

MatchHints::Sight MatchHints::Look() {
  constexpr float near = 50;    // where the mark of a stronger crowd begins to glow
  constexpr float marked = 65;  // where the label of one that was farther off gets its mark
  constexpr float justNow = 3;  // seconds
  auto* game = GameManager<GameManagerCrowd>();
  Sight sight;
  sight.mine = game ? As<PlayerCrowd>(game->GetPlayer(0)) : nullptr;
  PlayerCrowd* mine = sight.mine;
  if (!mine || !mine->Root()) return sight;
  float nearest = marked;
  const auto isFull = [](PlayerCrowd* crowd) { return crowd->Power() >= crowd->MaxRecruitCount(); };
  sight.isFull = isFull(mine);
  for (const auto& [team, other] : game->PlayersDict()) {
    if (!other || other == mine || !other->Root()) continue;
    if (other->Shield()) {  // which hides the other marks
      sight.isShielded |= GameManagerCrowd::IsInSight(other->Root()->Position());
      continue;
    }
    const float distance = other->Root()->Position().DistanceTo(mine->Root()->Position());
    sight.isDanger |= BattleNotice::StakesOf(mine, other, true) == Stakes::Danger && distance < near;
    sight.isFull |= isFull(other) && distance < marked;
    if (distance >= nearest) continue;
    nearest = distance;
    sight.nearest = other;
    sight.close = distance < near ? other : nullptr;
  }
  for (TeamAISpawner* tower : engine::Client::Current().scenes.All<TeamAISpawner>()) {
    if (!GameManagerCrowd::IsInSight(tower->transform->Position())) continue;
    sight.isTower = true;
    sight.isOwnTower |= tower->Team() == 0;
  }
  const engine::SceneObject* goal = game->GetNearBonus(mine->Root()->Position());
  sight.isBehind = game->IsBehind() && goal && goal->Get<BonusPlus10>();
  sight.hasDrowned = engine::Client::Current().clock.Now() < mine->DrownedAt() + justNow;
  sight.isMissed = RunsPastBonus(mine, game->bonusesController);
  mostPeople_ = std::max(mostPeople_, mine->People());
  sight.hasLostMost = 5 * mine->People() <= mostPeople_;
  return sight;
}

const MatchHints::Hint* MatchHints::FirstDue(const Sight& sight) {
  const auto* due = std::ranges::find_if(hints, [&](const Hint& hint) {
    const DataBool* known = Known(hint.Record());
    return known && !known->Value() && hint.isDue(sight);
  });
  return due == std::end(hints) ? nullptr : due;
}

void MatchHints::Tell(const Hint* hint) {
  const std::string text = ExtensionMethods::Translate(hint->key);
  const auto lines = static_cast<int32_t>(std::ranges::count(text, '\n')) + 1;
  Finish();
  told_ = hint;
  readAt_ = engine::Client::Current().clock.Now() + static_cast<float>(lines) + 1;
  const int32_t secondsOnScreen = lines + 2;
  ExtensionsBase::Reaction(
      StaticType::UI, Message::RequestPage,
      {Page::TimeInformer, std::string(hint->key), engine::Color::White(), secondsOnScreen});
}

// Something else is on the screen now.
void MatchHints::Finish() {
  if (told_ && engine::Client::Current().clock.Now() >= readAt_) Known(told_->Record())->Set(true);
  told_ = nullptr;
}

ENGINE_TYPE(MatchHints)

}  // namespace Morvik
