/*
 * Decides where the player goes while the hunter is before an open exit: on towards it, into
 * cover, or elsewhere once his patience has run out. Approach notes the exit and the time limit,
 * then hands over to TakeCover, which keeps one hideout from call to call and searches for one
 * only when none is kept. Giving up leaves exit_ set, so IsLeft stays true for that exit.
 */
#include "projects/skelvane/screens/markers/GuardedExit.h"

#include <algorithm>
#include <cstdint>
#include <limits>

#include "combat/interaction/LocalUnit.h"
#include "engine/maths/Quaternion.h"
#include "engine/navigation/Navigation.h"
#include "engine/scene/Client.h"
#include "engine/scene/Transform.h"
#include "projects/skelvane/hints/ExtensionsSkelvane.h"
#include "projects/skelvane/screens/markers/FlightFromHunter.h"
#include "units/bots/IInterestPointAI.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

void GuardedExit::Forget() {
  exit_ = nullptr;
  hideout_.reset();
}

void GuardedExit::Open(IInterestPointAI* exit) {
  // Must come before Forget, which clears the exit that IsLeft compares with.
  if (IsLeft(exit)) ExtensionsSkelvane::SendHint("hints.exit.free", LocalUnit::Current()->Transform());
  Forget();
}

void GuardedExit::Silence() { ExtensionsSkelvane::HideHint("hints.exit.free"); }

void GuardedExit::AskToWait(bool isThere) {
  FlightFromHunter::Advise(isThere ? "hints.unit.between" : "hints.unit.cover");
}

void GuardedExit::LeaveCover() {
  // The exit and its time limit stay, so leaving cover doesn't start the patience anew.
  hideout_.reset();
  for (const char* hint : {"hints.unit.between", "hints.unit.cover"}) ExtensionsSkelvane::HideHint(hint);
}

void GuardedExit::ProlongWait() {
  constexpr float rest = 8;  // seconds
  hideout_.reset();
  // This can only lengthen the wait: 20 seconds left stay 20, but 3 become 8.
  waitsUntil_ = std::max(waitsUntil_, engine::Client::Current().clock.Now() + rest);
}

std::optional<Objective> GuardedExit::Approach(const Objective& exit, const engine::Vector3& threat) {
  const float now = engine::Client::Current().clock.Now();
  if (exit_ != way_.favourite) {
    // With a danger of 10 metres he goes on while the way to the hunter is over 30. Once the exit
    // is noted, this is skipped, so he doesn't waver at that border.
    if (way_.LengthTo(threat) > danger_ * 3) return exit;
    exit_ = way_.favourite;
    waitsUntil_ = now + patience_;
  }
  if (now >= waitsUntil_) return std::nullopt;
  return TakeCover(threat, exit.quest);
}

Objective GuardedExit::TakeCover(const engine::Vector3& threat, const std::string& quest) {
  constexpr float arrived = 1.5f;   // metres
  constexpr float towardsHim = 60;  // degrees
  const engine::Vector3 here = LocalUnit::Current()->Transform()->Position();
  if (!hideout_) {
    hideout_ = HideoutFrom(threat);
    hasHidden_ = false;
  } else if (hasHidden_ || !IsHidden(*hideout_, threat) || way_.TurnFrom(threat, *hideout_) < towardsHim) {
    hideout_ = here;  // from one hideout to the next, he would only run to and fro
  }
  // A hideout right here counts as reached at once. From then on it moves along with him until
  // hideout_ is reset.
  hasHidden_ = hasHidden_ || hideout_->DistanceTo(here) <= arrived;
  return {*hideout_, waitSign_, arrived, false, quest, false, true};
}

bool GuardedExit::IsHidden(const engine::Vector3& place, const engine::Vector3& threat) const {
  // With a danger of 10 metres, a place 16 metres off is hidden even in the open, while at 15 the
  // ray decides.
  const float inSight = danger_ * 1.5f;
  return place.DistanceTo(threat) > inSight || engine::Navigation::CastRay(place, threat);
}

// As near as possible, but neither towards the hunter nor back to where the player has just run from him:
// right here, if he can't see the player, or would see him everywhere.
engine::Vector3 GuardedExit::HideoutFrom(const engine::Vector3& threat) {
  constexpr int32_t directions = 12;
  constexpr float near = 1;    // metres
  constexpr float aside = 90;  // degrees
  const engine::Vector3 here = LocalUnit::Current()->Transform()->Position();
  if (IsHidden(here, threat)) return here;
  engine::Vector3 hideout = here;
  // Also the limit for the way there: with a danger of 10 metres, a hideout must be less than 15
  // away.
  float least = danger_ * 1.5f;
  for (const float distance : {4.0f, 8.0f, 12.0f}) {
    for (int32_t i = 0; i < directions; i++) {
      const engine::Quaternion turn = engine::Quaternion::Euler(0, 360.0f / directions * i, 0);
      const auto place =
          engine::Navigation::NearestPoint(here + turn * engine::Vector3{0, 0, distance}, near);
      if (!place || !IsHidden(*place, threat)) continue;
      const float length = way_.LengthTo(*place);
      if (length >= least || way_.LeadsPast(threat, *place, danger_) ||
          way_.TurnFrom(threat, *place) < aside || flight_.TurnsBack(*place, threat))
        continue;
      least = length;
      hideout = *place;
    }
  }
  return hideout;
}

}  // namespace Morvik
