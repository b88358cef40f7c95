#include "projects/skelvane/screens/markers/HunterObjectives.h"

#include <algorithm>
#include <cstdint>
#include <limits>

#include "combat/alerts/IAlertPoint.h"
#include "combat/interaction/IContextObject.h"
#include "combat/interaction/IInteractive.h"
#include "combat/interaction/LocalUnit.h"
#include "combat/quests/IQuest.h"
#include "combat/quests/IQuestDispatcher.h"
#include "combat/quests/IQuestObject.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "engine/content/Layers.h"
#include "engine/objects/Type.h"
#include "engine/physics/Physics.h"
#include "projects/skelvane/map/cages/CagesContainer.h"
#include "projects/skelvane/map/cages/ICage.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/screens/markers/ItemAlert.h"
#include "units/bots/IInterestPointAI.h"
#include "units/controllers/IUnitController.h"
#include "units/controllers/PlayerState.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

// One trail at a time. What he hears meanwhile doesn't turn him back halfway.
std::optional<Objective> HunterObjectives::Next(IUnitController* unit) {
  if (IsAtWork(unit)) return std::nullopt;
  const std::optional<Objective> victim = Victim();
  IUnitController* seen = SeenPrey();
  if (seen) {
    prey_ = seen;
    lastSeen_ = engine::Client::Current().clock.Now();
  }
  if (victim || seen) {
    trail_.reset();
    return victim;
  }
  if (auto exit = FirstOf(quests, unit->Team(), beside)) return exit;
  if (auto chase = Chase()) return chase;
  if (trail_ && (!IsAhead(trail_->place) || (trail_->work && trail_->work->GetCompleted()))) trail_.reset();
  LookForRescue();
  Listen();
  if (!trail_) LookForWork();
  return trail_ ? std::optional(Objective{trail_->place, trail_->sign}) : std::nullopt;
}

// Whoever lies on the ground gets up again if nobody comes for him.
std::optional<Objective> HunterObjectives::Victim() {
  constexpr float worthIt = 14;  // metres; from further away he would come too late
  const engine::Vector3 here = LocalUnit::Current()->Transform()->Position();
  const auto* survivors = GameManager()->GetByTeam(HuntTeams::survivors);
  std::optional<engine::Vector3> nearest;
  for (IUnitController* each : survivors ? *survivors : std::vector<Ref<IUnitController>>()) {
    if (!each || !each->PlayerHasState(PlayerState::Knocked)) continue;
    const engine::Vector3 place = each->Transform()->Position();
    if (place.DistanceTo(here) < (nearest ? nearest->DistanceTo(here) : worthIt)) nearest = place;
  }
  return nearest ? std::optional(Objective{*nearest, victimSign, beside}) : std::nullopt;
}

bool HunterObjectives::IsOnScreen(const engine::Vector3& place) {
  constexpr float margin = 0.1f;  // of the screen; nobody looks there
  const engine::Vector2 share = ExtensionMethods::From3DToUI(place, MainCamera());
  return std::min(share.x, share.y) > margin && std::max(share.x, share.y) < 1 - margin;
}

// The nearest one on his screen who is beside him or plainly before him.
IUnitController* HunterObjectives::SeenPrey() {
  constexpr float sight = 12;  // metres
  const engine::Vector3 eyes{0, 1.2f, 0}, here = LocalUnit::Current()->Transform()->Position();
  const auto* survivors = GameManager()->GetByTeam(HuntTeams::survivors);
  IUnitController* nearest = nullptr;
  float least = sight;
  for (IUnitController* each : survivors ? *survivors : std::vector<Ref<IUnitController>>()) {
    if (!each || !each->GetAvailable()) continue;
    const engine::Vector3 place = each->Transform()->Position();
    const float distance = place.DistanceTo(here);
    if (distance > least || !IsOnScreen(place)) continue;
    if (way_.LengthTo(place) >= nearby &&
        engine::Physics::CastLine(here + eyes, place + eyes, engine::Layers::Mask({"Default"}), false))
      continue;
    least = distance;
    nearest = each;
  }
  return nearest;
}

// Whoever has just run out of his sight has left fresh footprints, and no noise leads away from them.
std::optional<Objective> HunterObjectives::Chase() {
  constexpr float fresh = 3;  // seconds
  if (!prey_ || !prey_->GetAvailable() || engine::Client::Current().clock.Now() > lastSeen_ + fresh)
    return std::nullopt;
  return Objective{prey_->Transform()->Position(), preySign};
}

// A way leads there, and he hasn't been there yet.
bool HunterObjectives::IsAhead(const engine::Vector3& place) {
  const float length = way_.LengthTo(place);
  return length >= nearby && length < std::numeric_limits<float>::max();
}

// A surer trail replaces the one that he follows if it is shorter, and one of the same kind if it is much
// shorter. A guess is dropped for anything that he hears, or the arrow would seem to lead him away from it.
void HunterObjectives::Follow(const Trail& next) {
  constexpr float muchShorter = 0.5f;
  if (!IsAhead(next.place)) return;
  if (trail_ && !trail_->work) {
    const float share = next.kind > trail_->kind ? 1 : next.kind == trail_->kind ? muchShorter : 0;
    if (way_.LengthTo(next.place) >= way_.LengthTo(trail_->place) * share) return;
  }
  trail_ = next;
}

void HunterObjectives::LookForRescue() {
  std::vector<IInterestPointAI*> rescues;
  for (ICage* cage : CagesContainer::OfPrisoners(HuntTeams::survivors)) {
    auto* thing = As<IInterestPointAI>(cage->Interactive());
    if (thing && thing->IsBeingUsed(nullptr)) rescues.push_back(thing);
  }
  if (IInterestPointAI* rescue = way_.NearestOf(rescues))
    Follow({Trail::Kind::Rescue, rescue->PointInterest(), As<IContextObject>(rescue)->Icon()});
}

// Of several noises to the nearest. Whoever goes on making it may walk about meanwhile.
void HunterObjectives::Listen() {
  IAlertPoint* nearest = nullptr;
  float least = std::numeric_limits<float>::max();
  for (ItemAlert* alert : engine::Client::Current().scenes.All<ItemAlert>()) {
    IAlertPoint* source = alert->ShownNoise();
    if (!source || alert->IsOfPrisoner()) continue;
    const engine::Vector3 place = source->UIPoint()->Position();
    if (trail_ && trail_->noise == source) trail_->place = place;
    const float length = way_.LengthTo(place);
    if (length < nearby || length >= least) continue;
    least = length;
    nearest = source;
  }
  if (nearest)
    Follow({Trail::Kind::Noise, nearest->UIPoint()->Position(), nearest->Icon(), nullptr, nearest});
}

// The generator nearest to one of them.
void HunterObjectives::LookForWork() {
  IQuestDispatcher* dispatcher = OptionalServices::QuestDispatcher();
  IQuest* repairs = dispatcher ? dispatcher->GetQuestByID(work) : nullptr;
  const auto* survivors = GameManager()->GetByTeam(HuntTeams::survivors);
  if (!repairs || !survivors) return;
  IInterestPointAI* nearest = nullptr;
  float least = std::numeric_limits<float>::max();
  for (IQuestObject* object : repairs->Objects()) {
    IInterestPointAI* thing = object && object->Available() ? object->InterestPoint() : nullptr;
    if (!thing || thing->GetCompleted() || !IsAhead(thing->PointInterest())) continue;
    for (IUnitController* each : *survivors) {
      if (!each || !each->GetAvailable()) continue;
      const float distance = thing->PointInterest().DistanceTo(each->Transform()->Position());
      if (distance >= least) continue;
      least = distance;
      nearest = thing;
    }
  }
  if (nearest) Follow({Trail::Kind::Work, nearest->PointInterest(), repairs->Icon(), nearest});
}

void HunterObjectives::Describe(engine::Type& type) {
  type.Field("victimSign", &HunterObjectives::victimSign);
  type.Field("preySign", &HunterObjectives::preySign);
  type.Field("quests", &HunterObjectives::quests);
  type.Field("work", &HunterObjectives::work);
  type.Field("nearby", &HunterObjectives::nearby);
  type.Field("beside", &HunterObjectives::beside);
}
ENGINE_TYPE(HunterObjectives)

}  // namespace Morvik
