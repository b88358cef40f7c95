/*
 * Adds 1 to resources for an actor, depending on whose actor it is, its team and the state of the
 * game. Increment goes through the pairs and asks Counts about each, so one actor can raise
 * several resources. Counts leans on three helpers that answer no when the game, the unit or its
 * health can't be found, so a rule that needs them then counts nobody.
 */
#include "economy/resources/ResourceChanger.h"

#include "combat/health/IDamageProcessor.h"
#include "combat/interaction/IActor.h"
#include "core/services/OptionalServices.h"
#include "economy/resources/DataResource.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "units/controllers/IUnitController.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

void ResourceChangerPair::Describe(engine::Type& type) {
  type.Field("resource", &ResourceChangerPair::resource);
  type.Field("type", &ResourceChangerPair::type);
}

void ResourceChanger::Increment(IActor* actor) {
  if (!actor) return;
  for (ResourceChangerPair& pair : items) {
    if (!Counts(pair.type, actor)) continue;
    if (DataResource* resource = pair.resource.Data()) resource->Increment(1);
  }
}

void ResourceChanger::Increment(const std::vector<Ref<IActor>>& actors) {
  // An actor listed twice counts twice; an empty entry is skipped by the other overload.
  for (IActor* actor : actors) Increment(actor);
}

bool ResourceChanger::Counts(ResourceChangerType rule, IActor* actor) {
  constexpr int32_t survivors = 0;
  constexpr int32_t hunter = 1;
  const bool isMine = actor->IsMine();
  const int32_t team = actor->Team();
  switch (rule) {
    case ResourceChangerType::Mine:
      return isMine;
    case ResourceChangerType::Ally:
      return !isMine && IsInOwnTeam(actor);
    case ResourceChangerType::Team:
      return IsInOwnTeam(actor);
    case ResourceChangerType::MineSurv:
      // This excludes the hunter rather than asking for team 0, so an own actor of some third team
      // counts here and for MineMan, but not for MineSurvFullHP.
      return isMine && team != hunter;
    case ResourceChangerType::MineMan:
      return isMine && team != survivors;
    case ResourceChangerType::AllySurv:
      return !isMine && team == survivors && IsInOwnTeam(actor);
    case ResourceChangerType::AllyMan:
      return !isMine && team == hunter && IsInOwnTeam(actor);
    case ResourceChangerType::MineSurvFullHP:
      return isMine && team == survivors && IsUnhurt(actor);
    case ResourceChangerType::Mine3Minutes:
      return isMine && HasJustBegun();
    // None and values without a case count every actor.
    default:
      return true;
  }
}

bool ResourceChanger::IsInOwnTeam(IActor* actor) {
  IGameManager* game = OptionalServices::GameManager();
  IUnitController* mine = game ? game->Mine() : nullptr;
  // Compares with the team of the player's own unit, so an own actor passes too; the Ally rules
  // exclude it themselves.
  return mine && mine->Team() == actor->Team();
}

bool ResourceChanger::HasJustBegun() {
  IGameManager* game = OptionalServices::GameManager();
  // The limit is inclusive: a session length of exactly 180 still counts.
  return game && game->SessionLength() <= 180;
}

bool ResourceChanger::IsUnhurt(IActor* actor) {
  // The search for health starts at the parent of the actor's transform, since it may sit beside
  // the actor rather than below it.
  engine::Transform* unit = actor->Transform()->Parent();
  IDamageProcessor* health = unit ? unit->object->GetBelow<IDamageProcessor>() : nullptr;
  return health && health->IsAtFullHealth();
}

void ResourceChanger::Describe(engine::Type& type) {
  type.Field("items", &ResourceChanger::items);
  // The cast picks the overload for a single actor.
  type.Method("Increment", static_cast<void (ResourceChanger::*)(IActor*)>(&ResourceChanger::Increment));
}
ENGINE_TYPE(ResourceChanger)

}  // namespace Morvik
