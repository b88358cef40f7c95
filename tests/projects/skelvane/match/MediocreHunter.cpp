/*
 * Decides about once a second what the hunter does and walks there in between. A look goes through
 * the choices by rank: a door that holds him up, somebody who has fallen, somebody he sees, the
 * last noise, and at last a random place. Head remembers the choice in heading_, which the updates
 * until the next look follow. Noises come in between looks, through the handlers that Listen adds
 * to the alerts.
 */
#include "tests/projects/skelvane/match/MediocreHunter.h"

#include <algorithm>
#include <cmath>

#include "combat/interaction/InteractiveActor.h"
#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "combat/quests/IQuestDispatcher.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "data/stats/SettingName.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/alerts/SimpleAlert.h"
#include "projects/skelvane/map/cages/MoveToCage.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "units/controllers/UnitCondition.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

using engine::Vector3;

namespace {

constexpr float atHisFeet = 8, sight = 8;  // metres

}  // namespace

void MediocreHunter::Update() {
  const float now = engine::Client::Current().clock.Now();
  Listen();
  // With a rest of 4 he stands at second 31, which is 1 into its 15, and walks from 34 to 45.
  // Walking to his own place sets the axes to zero.
  if (std::fmod(now, 15.0f) < rest) return WalkTo(transform->Position());
  if (own_->HasCondition({UnitCondition::Autopilot})) return;
  if (now < nextLook_) return heading_ ? WalkTo(*heading_) : void();
  nextLook_ = now + reaction;
  // Only Head sets it again. After a look that ends in using something, he isn't steered until the
  // next one.
  heading_.reset();
  if (BreaksThrough()) return;
  if (UnitControllerSkelvane* fallen = Nearest(PlayerState::Knocked, atHisFeet)) {
    if (own_->CurrentInteractive() || own_->InInteractionProcess()) return;
    if (fallen->Transform()->Position().DistanceTo(transform->Position()) > 1.3f)
      return Head(fallen->Transform()->Position());
    Use(fallen->MoveToCage()->Interactive());
    return;
  }
  UnitControllerSkelvane* prey = Nearest(PlayerState::Normal, sight);
  // Somebody injured goes before anybody unhurt, even if he is farther away.
  if (UnitControllerSkelvane* injured = Nearest(PlayerState::Injured, sight)) prey = injured;
  if (prey) return Head(prey->Transform()->Position());
  if (noise_ && noise_->DistanceTo(transform->Position()) < 2) noise_.reset();
  if (noise_) return Head(*noise_);
  Search();
}

void MediocreHunter::Search() {
  if (!search_ || search_->DistanceTo(transform->Position()) < 3) {
    auto places = OptionalServices::QuestDispatcher()->GetPotentialPoints(HuntTeams::hunter, "");
    std::erase_if(places, [](engine::Transform* place) { return !place; });
    search_ = ExtensionMethods::RandomElement(places)->Position();
  }
  Head(*search_);
}

void MediocreHunter::Head(const Vector3& place) {
  heading_ = place;
  WalkTo(place);
}

// As far as the arrows on his screen go.
void MediocreHunter::Listen() {
  // New ones are rare, and the search goes through the whole scene.
  const float now = engine::Client::Current().clock.Now();
  if (now < nextSearch_) return;
  nextSearch_ = now + 0.5f;
  for (SimpleAlert* alert : engine::Client::Current().scenes.All<SimpleAlert>()) {
    if (alert->Team() == HuntTeams::hunter || std::ranges::count(heard_, alert) > 0) continue;
    // Keeps each alert from getting a second handler at the next search. The address is only
    // compared.
    heard_.push_back(alert);
    alert->OnAlertTransform().Add(this, [this, alert](engine::Transform*) {
      const Vector3 source = alert->UIPoint()->Position();
      const float reach = 2 * own_->GetSettingValue(SettingName::Perception);
      if (source.DistanceTo(transform->Position()) < reach) noise_ = source;
    });
  }
}

bool MediocreHunter::BreaksThrough() {
  if (interactive && own_->CurrentInteractive() == interactive) return true;
  const float now = engine::Client::Current().clock.Now();
  if (now < placeTime_ + 1) return false;
  // Checked at least a second after the last place was stored: if he has come just 0.6 metres
  // since then, he is stuck.
  const bool isStuck = place_.DistanceTo(transform->Position()) < 1;  // he slides along a door
  place_ = transform->Position();
  placeTime_ = now;
  IInteractive* ahead = As<InteractiveActor>(interactiveActor.Get())->Near();
  auto* obstacle = As<IInterestPointAI>(ahead);
  if (!isStuck || !obstacle || obstacle->TypePoint().find("crash") == std::string::npos) return false;
  Use(ahead);
  return true;
}

// Whom he can see.
UnitControllerSkelvane* MediocreHunter::Nearest(PlayerState state, float within) {
  UnitControllerSkelvane* nearest = nullptr;
  const auto* survivors = BehaviourBase::GameManager()->GetByTeam(HuntTeams::survivors);
  if (!survivors) return nullptr;
  for (IUnitController* each : *survivors) {
    if (!each || !each->PlayerHasState(state)) continue;
    const Vector3 place = each->Transform()->Position();
    if (!Sees(place, within)) continue;
    // The range shrinks to each one found, so the last match is the nearest: after one at 5
    // metres, one at 6 no longer counts.
    within = place.DistanceTo(transform->Position());
    nearest = As<UnitControllerSkelvane>(each);
  }
  return nearest;
}

}  // namespace Morvik
