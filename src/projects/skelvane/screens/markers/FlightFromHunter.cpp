#include "projects/skelvane/screens/markers/FlightFromHunter.h"

#include <algorithm>
#include <cstdint>
#include <limits>

#include "combat/interaction/LocalUnit.h"
#include "combat/quests/IQuestDispatcher.h"
#include "core/services/OptionalServices.h"
#include "engine/maths/Maths.h"
#include "engine/maths/Quaternion.h"
#include "engine/navigation/Navigation.h"
#include "engine/scene/Client.h"
#include "projects/skelvane/hints/ExtensionsSkelvane.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/screens/markers/WayAhead.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

namespace {

constexpr float reached = 5;      // metres from a refuge
constexpr float tooNarrow = 75;   // degrees between the first step of a flight and the hunter
constexpr float pastHunter = 45;  // the same for whoever has no other way
constexpr float behindWall = 30;  // and for whom he doesn't see

}  // namespace

void FlightFromHunter::Stop() {
  isRunning_ = false;
  refuge_.reset();
  heading_ = {};
}

const std::optional<engine::Vector3>& FlightFromHunter::RunFrom(const engine::Vector3& threat) {
  constexpr float atLeast = 1.5f;  // seconds, or the arrow would flicker while the hunter wavers
  if (!isRunning_) runsUntil_ = engine::Client::Current().clock.Now() + atLeast;
  isRunning_ = true;
  if (!refuge_ || !IsRefugeFrom(threat)) refuge_ = RefugeFrom(threat);
  if (refuge_)
    heading_ = (way_.FirstStep(*refuge_) - LocalUnit::Current()->Transform()->Position()).Normalized();
  return refuge_;
}

bool FlightFromHunter::HasJustBegun() const {
  return isRunning_ && engine::Client::Current().clock.Now() < runsUntil_;
}

bool FlightFromHunter::CanReach(const engine::Vector3& exit, const engine::Vector3& threat, float lead) {
  return HeadStart(exit, threat) > lead && !way_.IsBarred(exit) &&
         (way_.LengthTo(exit) < reached || LeadsAside(exit, threat));
}

bool FlightFromHunter::TurnsBack(const engine::Vector3& place, const engine::Vector3& threat) {
  return LeadsTowards(place, threat) || LiesAhead(place) < 0;
}

// He reads either where to run, or what helps where he can't.
void FlightFromHunter::Advise(const std::string& hint) {
  for (const std::string other : {"hints.unit.hunter", "hints.unit.cornered"}) {
    if (other != hint) ExtensionsSkelvane::HideHint(other);
  }
  ExtensionsSkelvane::SendHint(hint, LocalUnit::Current()->Transform());
}

// By how many metres the player is nearer to a place than the hunter, who then can't cut him off either.
float FlightFromHunter::HeadStart(const engine::Vector3& place, const engine::Vector3& threat) {
  return WayAhead::LengthBetween(threat, place) - way_.LengthTo(place);
}

// By how many degrees the first step to a place leads aside from him.
float FlightFromHunter::TurnFrom(const engine::Vector3& threat, const engine::Vector3& place) {
  const engine::Vector3 here = LocalUnit::Current()->Transform()->Position();
  return engine::Maths::Angle(way_.FirstStep(place) - here, threat - here);
}

// Behind a wall he may start a little more towards him if he is there first, or nobody would be led out of a
// room by its other door.
bool FlightFromHunter::LeadsAside(const engine::Vector3& place, const engine::Vector3& threat) {
  const float turn = TurnFrom(threat, place);
  const bool isBehindWall =
      engine::Navigation::CastRay(LocalUnit::Current()->Transform()->Position(), threat).has_value();
  return turn >= pastHunter || (turn >= behindWall && isBehindWall && HeadStart(place, threat) > 0);
}

// Also if only the first step does, around the end of a wall.
bool FlightFromHunter::LeadsTowards(const engine::Vector3& place, const engine::Vector3& threat) {
  return TurnFrom(threat, place) < tooNarrow || HeadStart(place, threat) <= 0;
}

// Still. Whoever has a refuge goes on to it on a way that wouldn't have been chosen, or the arrow would turn
// with each step of the hunter.
bool FlightFromHunter::IsRefugeFrom(const engine::Vector3& threat) {
  constexpr float arrived = 2;  // metres
  return refuge_->DistanceTo(LocalUnit::Current()->Transform()->Position()) > arrived &&
         LeadsAside(*refuge_, threat) && !way_.IsBarred(*refuge_) &&
         (HeadStart(*refuge_, threat) > 0 || !way_.LeadsPast(threat, *refuge_, ClearanceOf(threat)));
}

// By how much he has to be avoided when there is no other way than past him.
float FlightFromHunter::ClearanceOf(const engine::Vector3& threat) {
  return std::min(3.0f, LocalUnit::Current()->Transform()->Position().DistanceTo(threat) * 0.65f);
}

// From 1 for a place that lies on his way to -1 for one to which he would have to turn round.
float FlightFromHunter::LiesAhead(const engine::Vector3& place) {
  const engine::Vector3 here = LocalUnit::Current()->Transform()->Position();
  return heading_.Dot((way_.FirstStep(place) - here).Normalized());
}

// The place farthest from him to which one doesn't have to run towards him, rather straight away from him
// than across his way, rather one from which one gets on without turning back, and rather behind a door,
// which he has to break, but not through a barricade, which takes too long to pull down. It counts far less
// if he catches up a good deal on the way there, as through a door to the corridor in which he comes. Whoever
// has no way to any of them runs where there is room, and if there is none, past him to the one to which he
// has the longest head start. In a dead end there is none at all.
std::optional<engine::Vector3> FlightFromHunter::RefugeFrom(const engine::Vector3& threat) {
  constexpr float preferred = 1000, behindDoor = 25, straightAway = 100, ahead = 100, onward = 100;  // metres
  constexpr float catchingUp = 300, keptLead = 0.7f;  // metres, and the share of his distance
  constexpr float turningBack = 100;                  // degrees
  std::optional<engine::Vector3> refuge;
  float most = std::numeric_limits<float>::lowest();
  IQuestDispatcher* dispatcher = OptionalServices::QuestDispatcher();
  if (!dispatcher) return refuge;
  const engine::Vector3 here = LocalUnit::Current()->Transform()->Position();
  const float clearance = ClearanceOf(threat), leastLead = way_.LengthTo(threat) * keptLead;
  for (engine::Transform* place : dispatcher->GetPotentialPoints(HuntTeams::hunter, "")) {
    if (!place) continue;
    const engine::Vector3 position = place->Position();
    // The hunter himself is one of the points.
    if (std::min(position.DistanceTo(here), position.DistanceTo(threat)) < reached) continue;
    const float turn = TurnFrom(threat, position);
    const float lead = HeadStart(position, threat);
    float safety = lead;
    if (turn >= tooNarrow && lead > 0) {
      safety =
          preferred + position.DistanceTo(threat) + straightAway * turn / 180 + ahead * LiesAhead(position);
      if (way_.LeadsThroughDoor(position)) safety += behindDoor;
      if (lead <= leastLead) safety -= catchingUp;
    } else if (!LeadsAside(position, threat) || way_.LeadsPast(threat, position, clearance)) {
      continue;
    }
    if (safety + onward <= most || way_.IsBarred(position)) continue;
    if (LeadsOn(position, threat, turningBack)) safety += onward;
    if (safety <= most) continue;
    most = safety;
    refuge = position;
  }
  if (most >= preferred) return refuge;
  const std::optional<engine::Vector3> room = RoomAwayFrom(threat);
  return room ? room : refuge;
}

// Whether the player gets on from a place, turning by less than so many degrees, before the hunter has closed
// it behind him.
bool FlightFromHunter::LeadsOn(const engine::Vector3& place, const engine::Vector3& threat, float turn) {
  constexpr float lead = 2, nextPlace = 30;  // metres
  const engine::Vector3 here = LocalUnit::Current()->Transform()->Position();
  const float length = way_.LengthTo(place);
  const engine::Vector3 arrival = place - WayAhead::PlaceBetween(here, place, length - 1);
  const engine::Vector3 follower = WayAhead::PlaceBetween(threat, place, length);
  return std::ranges::any_of(
      OptionalServices::QuestDispatcher()->GetPotentialPoints(HuntTeams::hunter, ""),
      [&](engine::Transform* each) {
        const engine::Vector3 next = each ? each->Position() : place;
        const float distance = next.DistanceTo(place);
        if (distance < reached || distance > nextPlace) return false;
        return engine::Maths::Angle(WayAhead::PlaceBetween(place, next, 1) - place, arrival) < turn &&
               WayAhead::LengthBetween(place, next) + lead < WayAhead::LengthBetween(follower, next);
      });
}

// The place close by that is the farthest from him, but no dead end.
std::optional<engine::Vector3> FlightFromHunter::RoomAwayFrom(const engine::Vector3& threat) {
  constexpr float far = 12, near = 7, aside = 2;  // metres
  constexpr float anyTurn = 181;                  // degrees
  constexpr int32_t directions = 12;
  const engine::Vector3 here = LocalUnit::Current()->Transform()->Position();
  std::optional<engine::Vector3> room;
  for (const float distance : {far, near}) {
    float most = 0;
    for (int32_t i = 0; i < directions; i++) {
      const engine::Quaternion turn = engine::Quaternion::Euler(0, 360.0f / directions * i, 0);
      const auto ground =
          engine::Navigation::NearestPoint(here + turn * engine::Vector3{0, 0, distance}, aside);
      if (!ground) continue;
      // Only as far as one gets: it may lie behind a fence.
      const engine::Vector3 place = WayAhead::PlaceBetween(here, *ground, distance);
      if (place.DistanceTo(here) < reached || LeadsTowards(place, threat)) continue;
      const float safety = place.DistanceTo(threat) + far * (1 + LiesAhead(place));
      if (safety <= most || way_.IsBarred(place) || !LeadsOn(place, threat, anyTurn)) continue;
      most = safety;
      room = place;
    }
    if (room) break;
  }
  return room;
}

}  // namespace Morvik
