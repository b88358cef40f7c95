/*
 * Conditions that depend on the state of one object or of a list, each handing a fixed state to
 * the static HintProperty::Check. The list conditions do so through IsIn and differ in the state
 * and in whether one match is enough. HintCompleteInteractives goes to AllCompleted instead, where
 * an object that is gone counts as done and an empty list fails.
 */
#include "projects/skelvane/hints/conditions/InteractiveHints.h"

#include <algorithm>

#include "combat/interaction/IActor.h"
#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "engine/objects/Type.h"
#include "projects/skelvane/map/MapEvents.h"

namespace Morvik {

namespace {

// A test of one object, for the algorithms.
auto IsIn(HintInteractiveState state, IActor* actor) {
  // Copies state and actor, because the lambda is used after this function has returned and
  // references to its parameters would dangle.
  return [=](InteractiveSimpleBehaviour* interactable) {
    return HintProperty::Check(actor, interactable, state);
  };
}

}  // namespace

bool HintWithInteractive::Check(IActor* actor) {
  return HintProperty::Check(actor, interactable, HintInteractiveState::Active);
}

void HintWithInteractive::Describe(engine::Type& type) {
  type.Field("interactable", &HintWithInteractive::interactable);
}
ENGINE_TYPE(HintWithInteractive)

bool HintOfOtherTeam::Check(IActor* actor) {
  // Here team narrows whose actors see the hint, while the object's own team decides about
  // Unavailable. With team 0 and an object of team 1, an actor of team 0 passes both tests. An
  // object open to both sides never passes.
  return (team < 0 || actor->Team() == team) &&
         HintProperty::Check(actor, interactable, HintInteractiveState::Unavailable);
}

void HintOfOtherTeam::Describe(engine::Type& type) { type.Field("team", &HintOfOtherTeam::team); }
ENGINE_TYPE(HintOfOtherTeam)

bool HintWithInteractiveByScene::Check(IActor* actor) {
  // MapId is empty while no map is in play, so a scene that is set doesn't match then.
  return MapEvents::MapId() == scene && HintWithInteractive::Check(actor);
}

void HintWithInteractiveByScene::Describe(engine::Type& type) {
  type.Field("scene", &HintWithInteractiveByScene::scene);
}
ENGINE_TYPE(HintWithInteractiveByScene)

bool HintWithInteractiveOngoing::Check(IActor* actor) {
  return HintProperty::Check(actor, interactable, HintInteractiveState::Ongoing);
}

void HintWithInteractiveOngoing::Describe(engine::Type& type) {
  type.Field("interactable", &HintWithInteractiveOngoing::interactable);
}
ENGINE_TYPE(HintWithInteractiveOngoing)

bool HintAnyInteractives::Check(IActor* actor) {
  // An object that is gone is in no state and is passed over. An empty list gives false.
  return std::ranges::any_of(Interactables, IsIn(HintInteractiveState::Active, actor));
}

void HintAnyInteractives::Describe(engine::Type& type) {
  type.Field("Interactables", &HintAnyInteractives::Interactables);
}
ENGINE_TYPE(HintAnyInteractives)

bool HintWithInteractives::Check(IActor* actor) {
  // One object that is gone makes this false, while an empty list gives true.
  return std::ranges::all_of(interactables, IsIn(HintInteractiveState::Active, actor));
}

void HintWithInteractives::Describe(engine::Type& type) {
  type.Field("interactables", &HintWithInteractives::interactables);
}
ENGINE_TYPE(HintWithInteractives)

bool HintWithInteractivesInactive::Check(IActor* actor) {
  // One completed object is enough to fail, as is one that this actor is using or that belongs to
  // another team, since none of these is Inactive.
  return std::ranges::all_of(interactables, IsIn(HintInteractiveState::Inactive, actor));
}

void HintWithInteractivesInactive::Describe(engine::Type& type) {
  type.Field("interactables", &HintWithInteractivesInactive::interactables);
}
ENGINE_TYPE(HintWithInteractivesInactive)

void HintCompleteInteractives::Describe(engine::Type& type) {
  type.Field("Interactables", &HintCompleteInteractives::Interactables);
}
ENGINE_TYPE(HintCompleteInteractives)

}  // namespace Morvik
