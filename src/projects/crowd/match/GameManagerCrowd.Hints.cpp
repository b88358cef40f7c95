#include "projects/crowd/match/GameManagerCrowd.h"

#include <algorithm>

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
  const DataBool* known = hint.empty() ? nullptr : Known(hint);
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

std::string GameManagerCrowd::HintInSight() {
  const std::string towers = "battle_hint_barracks";
  auto* mine = As<PlayerCrowd>(GetPlayer(0));
  const bool mayTell = BattleNotice::MayShow() && UI()->CurrentPage() != Page::Congratulation;
  if (!isMatch_ || !mayTell || !mine || mine->IsDead()) return "";

  for (const std::string& hint : {HintOnRivals(mine), HintOnPlace(mine)}) {
    if (IsNew(hint)) return hint;
  }
  if (!IsNew(towers)) return "";
  for (TeamAISpawner* tower : engine::Client::Current().scenes.All<TeamAISpawner>()) {
    if (tower->Team() != 0 && IsInSight(tower->transform)) return towers;
  }
  return "";
}

// What the sign over a crowd near him means. Nobody hunts while he has to run, so danger comes first.
std::string GameManagerCrowd::HintOnRivals(PlayerCrowd* mine) {
  constexpr float nearRival = 50;  // where the mark of a stronger crowd begins to glow
  std::string hint;
  for (PlayerCrowd* other : playersAlive_) {
    if (!other || other == mine || other->Shield() || !other->Root()) continue;  // a shield hides the sign
    if (!IsNear(other->Root(), nearRival)) continue;
    const BattleNotice::Stakes stakes = BattleNotice::StakesOf(mine, other, true);
    if (stakes == BattleNotice::Stakes::Danger) return "battle_hint_danger";
    if (IsLastingPrey(mine, other)) hint = "battle_hint_prey";
    if (stakes == BattleNotice::Stakes::Even && hint.empty()) hint = "battle_hint_even";
  }
  return hint;
}

// Whoever has lost nearly all his people can still gather others, once he has got away.
std::string GameManagerCrowd::HintOnPlace(PlayerCrowd* mine) {
  constexpr float farEnough = 30;
  const int32_t people = mine->People();
  mostPeople_ = std::max(mostPeople_, people);
  if (5 * people > mostPeople_) return "";
  const bool isChased = std::ranges::any_of(playersAlive_, [&](PlayerCrowd* other) {
    return other && other->Root() && other->People() > people && IsNear(other->Root(), farEnough);
  });
  return isChased ? "" : "battle_hint_again";
}

bool GameManagerCrowd::IsNear(engine::Transform* thing, float distance) {
  auto* mine = As<PlayerCrowd>(GetPlayer(0));
  return mine && mine->Root() && mine->Root()->Position().DistanceTo(thing->Position()) < distance;
}

// On the screen, and neither at its edge nor below the panels at its top.
bool GameManagerCrowd::IsInSight(engine::Transform* thing) {
  constexpr float margin = 0.12f, top = 0.75f;
  const engine::Vector2 seen = ExtensionMethods::From3DToUI(thing->Position(), MainCamera());
  return std::min(seen.x, seen.y) > margin && seen.x < 1 - margin && seen.y < top;
}

void GameManagerCrowd::TellHint(const std::string& key) {
  constexpr int32_t secondsOnScreen = 5;
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage,
                           {Page::TimeInformer, key, engine::Color::White(), secondsOnScreen});
}

}  // namespace Morvik
