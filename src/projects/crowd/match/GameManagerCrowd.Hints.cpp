#include "projects/crowd/match/GameManagerCrowd.h"

#include <algorithm>
#include <utility>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/values/DataBool.h"
#include "engine/scene/Client.h"
#include "projects/crowd/crowds/PlayerCrowd.h"
#include "projects/crowd/map/TeamAISpawner.h"
#include "projects/crowd/match/BattleNotice.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik {

namespace {

// Whether the player has read it, in this match or an earlier one.
DataBool* Known(const std::string& hint) {
  return ExtensionsBase::GetData<DataBool>(ReferenceType::Bools, "bools." + hint);
}

// Whether there is a hint that he hasn't read.
bool IsNew(const std::string& hint) {
  const DataBool* known = Known(hint);
  return known && !known->Value();
}

// Whether another crowd has the sign of prey, and will have it for as long as he reads about it.
bool IsLastingPrey(PlayerCrowd* mine, PlayerCrowd* other) {
  constexpr int32_t soonGathered = 6;
  const int32_t ours = mine->People(), theirs = other->People();
  return BattleNotice::StakesOf(mine, other, true) == BattleNotice::Stakes::Prey && 3 * theirs <= ours &&
         3 * (theirs + soonGathered) <= 2 * ours;
}

}  // namespace

// What there is to do comes first. The rest waits until he can see what it is about: a tower, the sign over
// another crowd, or his place in the table. Each is told once, and again if the news of a fight or a bonus
// takes its place before he can have grasped it.
Routine GameManagerCrowd::Explain(int64_t battlesBefore) {
  constexpr float timeToGrasp = 2, timeToRead = 3;
  mostPeople_ = 0;
  bool isRead = battlesBefore > 0;
  for (int32_t time = 0; time < 2 && !isRead && BattleNotice::MayShow(); time++) {
    TellHint("battle_hint");
    co_await Seconds(timeToRead);
    isRead = UI()->CurrentPage() == Page::TimeInformer;
    co_await Seconds(timeToRead);
  }
  while (true) {
    co_await Seconds(0.5f);
    const std::string hint = HintInSight();
    if (hint.empty()) continue;
    TellHint(hint);
    co_await Seconds(timeToGrasp);
    if (UI()->CurrentPage() == Page::TimeInformer) Known(hint)->Set(true);
    co_await Seconds(timeToRead - timeToGrasp);
  }
}

// The first of these that is new to him, and whose subject he sees. What he has to do at once is told first.
std::string GameManagerCrowd::HintInSight() {
  using Check = bool (GameManagerCrowd::*)(PlayerCrowd*);
  static constexpr std::pair<const char*, Check> hints[] = {
      {"battle_hint_danger", &GameManagerCrowd::IsDangerNear},
      {"battle_hint_prey", &GameManagerCrowd::IsPreyNear},
      {"battle_hint_barracks", &GameManagerCrowd::IsTowerInSight},
      {"battle_hint_even", &GameManagerCrowd::IsEqualNear},
      {"battle_hint_full", &GameManagerCrowd::IsFullCrowdNear},
      {"battle_hint_again", &GameManagerCrowd::HasToStartAgain},
  };
  auto* mine = As<PlayerCrowd>(GetPlayer(0));
  const bool mayTell = BattleNotice::MayShow() && UI()->CurrentPage() != Page::Congratulation;
  if (!isMatch_ || !mayTell || !mine || mine->IsDead()) return "";
  mostPeople_ = std::max(mostPeople_, mine->People());
  for (const auto& [hint, isDue] : hints) {
    if (IsNew(hint) && (this->*isDue)(mine)) return hint;
  }
  return "";
}

// Whether there is such a crowd where the mark of a stronger one begins to glow. A shield hides the marks.
template <class Condition>
bool GameManagerCrowd::IsRivalNear(PlayerCrowd* mine, const Condition& condition) {
  constexpr float near = 50;
  return std::ranges::any_of(playersAlive_, [&](PlayerCrowd* other) {
    return other && other != mine && !other->Shield() && other->Root() && IsNear(other->Root(), near) &&
           condition(other);
  });
}

bool GameManagerCrowd::IsDangerNear(PlayerCrowd* mine) {
  return IsRivalNear(mine, [&](PlayerCrowd* other) { return other->People() > mine->People(); });
}

// Nobody hunts while he has to run.
bool GameManagerCrowd::IsPreyNear(PlayerCrowd* mine) {
  return !IsDangerNear(mine) &&
         IsRivalNear(mine, [&](PlayerCrowd* other) { return IsLastingPrey(mine, other); });
}

bool GameManagerCrowd::IsEqualNear(PlayerCrowd* mine) {
  return IsRivalNear(mine, [&](PlayerCrowd* other) {
    return BattleNotice::StakesOf(mine, other, true) == BattleNotice::Stakes::Even;
  });
}

bool GameManagerCrowd::IsFullCrowdNear(PlayerCrowd* mine) {
  const auto isFull = [](PlayerCrowd* crowd) { return crowd->Power() >= crowd->MaxRecruitCount(); };
  return isFull(mine) || IsRivalNear(mine, isFull);
}

bool GameManagerCrowd::IsTowerInSight(PlayerCrowd*) {
  return std::ranges::any_of(engine::Client::Current().scenes.All<TeamAISpawner>(), [](TeamAISpawner* tower) {
    return tower->Team() != 0 && IsInSight(tower->transform);
  });
}

// Whoever has lost nearly all his people can still gather others, once he has got away.
bool GameManagerCrowd::HasToStartAgain(PlayerCrowd* mine) {
  constexpr float farEnough = 30;
  const int32_t people = mine->People();
  return 5 * people <= mostPeople_ && std::ranges::none_of(playersAlive_, [&](PlayerCrowd* other) {
           return other && other->Root() && other->People() > people && IsNear(other->Root(), farEnough);
         });
}

bool GameManagerCrowd::IsNear(engine::Transform* thing, float distance) {
  auto* mine = As<PlayerCrowd>(GetPlayer(0));
  return mine && mine->Root() && mine->Root()->Position().DistanceTo(thing->Position()) < distance;
}

// On the screen, and not below the panels at its top.
bool GameManagerCrowd::IsInSight(engine::Transform* thing) {
  constexpr float top = 0.85f;
  const engine::Vector2 seen = ExtensionMethods::From3DToUI(thing->Position(), MainCamera());
  return std::min(seen.x, seen.y) > 0 && seen.x < 1 && seen.y < top;
}

void GameManagerCrowd::TellHint(const std::string& key) {
  constexpr int32_t secondsOnScreen = 5;
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage,
                           {Page::TimeInformer, key, engine::Color::White(), secondsOnScreen});
}

}  // namespace Morvik
