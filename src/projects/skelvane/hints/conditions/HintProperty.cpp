/*
 * Answers the questions that the concrete conditions share: which hint record one names, what
 * state an object is in for an actor, and what value a bool member has that is known only by its
 * name. AllCompleted applies the static Check to a list, and ProvisoCheck compares what ReadFlag
 * finds.
 */
#include "projects/skelvane/hints/conditions/HintProperty.h"

#include <algorithm>

#include "combat/interaction/IActor.h"
#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/skelvane/hints/ExtensionsSkelvane.h"
#include "projects/skelvane/hints/ReferenceHint.h"

namespace Morvik {

bool HintProperty::GetHintRef(ReferenceHint*& hint) {
  Reference* record = nullptr;
  // True only says that a hint is named. The record may still be null, so callers have to test
  // both.
  if (!ExtensionsSkelvane::GetRefNotNull(&refGetter, record)) return false;
  hint = As<ReferenceHint>(record);
  return true;
}

bool HintProperty::Check(IActor* actor, InteractiveSimpleBehaviour* interactable,
                         HintInteractiveState state) {
  using enum HintInteractiveState;
  if (!interactable) return false;
  // A negative team is open to both sides. For an object of team 1, an actor of team 0 gets true
  // for Unavailable and false for every other state, even if the object is completed.
  if (interactable->team >= 0 && interactable->team != actor->Team()) return state == Unavailable;
  const auto isOffered = [&] {
    return interactable->object->IsActive() && interactable->Available() && interactable->GetAvailable(actor);
  };
  switch (state) {
    case Active:
      return isOffered() && !interactable->Completed();
    case Inactive:
      // A completed object is neither Active nor Inactive, and one that this actor is using isn't
      // Inactive either.
      return !isOffered() && !interactable->Completed() && !interactable->IsBeingUsed(actor);
    case Ongoing:
      return interactable->IsBeingUsed(actor);
    case TeammateNeedHelp:
      return interactable->IsBeingUsed(nullptr) && !interactable->IsBeingUsed(actor) &&
             interactable->MinActors() >= 2;
    case Competed:
      return interactable->Completed();
    default:
      return false;
  }
}

bool HintProperty::AllCompleted(IActor* actor, const Interactives& list) {
  return !list.empty() && std::ranges::all_of(list, [&](InteractiveSimpleBehaviour* each) {
    // An object that is gone counts as done, but one of another team fails Check and keeps the
    // list from being completed.
    return !each || Check(actor, each, HintInteractiveState::Competed);
  });
}

std::optional<bool> HintProperty::ReadFlag(engine::Component* target, const std::string& valueName) {
  const engine::Type& table = target->ObjectType();
  // The type is compared before the cast to bool. A field of that name with another type isn't
  // read, and the search goes on among the properties.
  if (const engine::Field* field = table.FindField(valueName); field && *field->kind->type == typeid(bool)) {
    return *static_cast<const bool*>(field->In(static_cast<engine::Object*>(target)));
  }
  const engine::Property* property = table.FindProperty(valueName);
  const Value value = property ? property->read(target) : Value();
  return value.Counts<bool>() ? std::optional(value.Get<bool>()) : std::nullopt;
}

bool HintProperty::ProvisoCheck(engine::Component* target, const std::string& valueName, bool meaning) {
  // An empty optional equals neither true nor false, so a missing member fails even when meaning
  // is false.
  return target && ReadFlag(target, valueName) == meaning;
}

void HintProperty::Describe(engine::Type& type) {
  type.Field("priority", &HintProperty::priority);
  type.Field("refGetter", &HintProperty::refGetter);
}
ENGINE_TYPE(HintProperty)

}  // namespace Morvik
