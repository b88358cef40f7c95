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

// What the sign over another crowd means, if it has one. None for prey that might outgrow its sign while he
// reads about it.
std::string HintOf(PlayerCrowd* mine, PlayerCrowd* other) {
  switch (BattleNotice::StakesOf(mine, other, true)) {
    case BattleNotice::Stakes::Prey:
      return 3 * other->People() <= mine->People() ? "battle_hint_prey" : "";
    case BattleNotice::Stakes::Danger:
      return "battle_hint_danger";
    default:
      return "";
  }
}

}  // namespace

// What there is to do comes first. The rest waits until he can see what it is about: a tower, the sign over
// another crowd, or his place in the table. Each is told once, and again if the news of a fight takes its
// place before he can have grasped it.
Routine GameManagerCrowd::Explain(int64_t battlesBefore) {
  constexpr float timeToGrasp = 2, timeToRead = 3;
  mostPeople_ = 0;
  if (battlesBefore == 0) {
    TellHint("battle_hint");
    co_await Seconds(2 * timeToRead);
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
  constexpr float nearRival = 50;  // where the mark of a stronger crowd begins to glow
  const std::string towers = "battle_hint_barracks";
  auto* mine = As<PlayerCrowd>(GetPlayer(0));
  const bool mayTell = BattleNotice::MayShow() && UI()->CurrentPage() != Page::Congratulation;
  if (!isMatch_ || !mayTell || !mine || mine->IsDead()) return "";

  for (PlayerCrowd* other : playersAlive_) {
    if (!other || other == mine || other->Shield() || !other->Root()) continue;  // a shield hides the sign
    if (!IsNear(other->Root(), nearRival)) continue;
    const std::string hint = HintOf(mine, other);
    if (IsNew(hint)) return hint;
  }
  if (const std::string hint = HintOnPlace(mine); IsNew(hint)) return hint;
  if (!IsNew(towers)) return "";
  for (TeamAISpawner* tower : engine::Client::Current().scenes.All<TeamAISpawner>()) {
    if (tower->Team() != 0 && IsInSight(tower->transform)) return towers;
  }
  return "";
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
