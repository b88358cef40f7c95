#include "tests/projects/skelvane/match/MediocreHunter.h"

#include <algorithm>

#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "data/stats/SettingName.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Physics.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/alerts/SimpleAlert.h"
#include "projects/skelvane/map/cages/MoveToCage.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/units/UnitControllerSkelvane.h"
#include "units/animation/Turning.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

using engine::Vector3;

namespace {

constexpr float atHisFeet = 8, sight = 8;  // metres

}  // namespace

void MediocreHunter::Install(UnitControllerSkelvane* hunter) {
  auto* player = Create<MediocreHunter>(hunter->GameObject());
  player->hunter_ = hunter;
  hunter->SetAI(player);
}

void MediocreHunter::Update() {
  Listen();
  if (UnitControllerSkelvane* fallen = Nearest(PlayerState::Knocked, atHisFeet)) {
    if (hunter_->CurrentInteractive() || hunter_->InInteractionProcess()) return;
    if (fallen->Transform()->Position().DistanceTo(transform->Position()) > 1.3f)
      return WalkTo(fallen->Transform()->Position());
    Use(fallen->MoveToCage()->Interactive());
    return;
  }
  UnitControllerSkelvane* prey = Nearest(PlayerState::Normal, sight);
  if (UnitControllerSkelvane* injured = Nearest(PlayerState::Injured, sight)) prey = injured;
  if (prey) return WalkTo(prey->Transform()->Position());
  if (noise_ && noise_->DistanceTo(transform->Position()) < 2) noise_.reset();
  WalkTo(noise_ ? *noise_ : transform->Position());
}

// As far as the arrows on his screen go.
void MediocreHunter::Listen() {
  for (SimpleAlert* alert : engine::Client::Current().scenes.All<SimpleAlert>()) {
    if (alert->Team() == HuntTeams::hunter || std::ranges::count(heard_, alert) > 0) continue;
    heard_.push_back(alert);
    alert->OnAlertTransform().Add(this, [this, alert](engine::Transform*) {
      const Vector3 source = alert->UIPoint()->Position();
      const float reach = 2 * hunter_->GetSettingValue(SettingName::Perception);
      if (source.DistanceTo(transform->Position()) < reach) noise_ = source;
    });
  }
}

void MediocreHunter::WalkTo(const Vector3& place) {
  axes_[0] = axes_[1] = 0;
  if (engine::Navigation::FindPath(transform->Position(), place, path_)) {
    for (const Vector3& corner : path_.corners) {
      const Vector3 way = Turning::Flat(corner - transform->Position());
      if (way.Length() < 0.2f) continue;
      axes_[0] = way.Normalized().x;
      axes_[1] = way.Normalized().z;
      break;
    }
  }
  hunter_->SetAxis(axes_);
}

// Whom he can see.
UnitControllerSkelvane* MediocreHunter::Nearest(PlayerState state, float within) {
  const Vector3 eyes{0, 1.2f, 0}, here = transform->Position();
  UnitControllerSkelvane* nearest = nullptr;
  const auto* survivors = BehaviourBase::GameManager()->GetByTeam(HuntTeams::survivors);
  if (!survivors) return nullptr;
  for (IUnitController* each : *survivors) {
    if (!each || !each->PlayerHasState(state)) continue;
    const Vector3 place = each->Transform()->Position();
    if (place.DistanceTo(here) >= within ||
        engine::Physics::CastLine(here + eyes, place + eyes, engine::Layers::Mask({"Default"}), false))
      continue;
    within = place.DistanceTo(here);
    nearest = As<UnitControllerSkelvane>(each);
  }
  return nearest;
}

}  // namespace Morvik
