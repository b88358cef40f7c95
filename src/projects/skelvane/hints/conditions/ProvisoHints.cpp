/*
 * Conditions that mostly depend on a bool member looked up by name at run time, joined with a test
 * of team, ability, item or completed objects. Those derived from HintProvisoProperty use its
 * ProvisoCheck without arguments, which logs a name it can't find. HintWithoutObject needs no flag
 * and only tests that its target is gone.
 */
#include "projects/skelvane/hints/conditions/ProvisoHints.h"

#include "combat/interaction/IActor.h"
#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/skelvane/hints/ReferenceHint.h"
#include "projects/skelvane/map/MapUnits.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "units/controllers/IAbilitiesController.h"

namespace Morvik {

bool HintProvisoByTeam::Check(IActor* actor) {
  // This class derives straight from HintProperty, so the static ProvisoCheck is called, which
  // logs nothing when the name isn't found.
  return ProvisoCheck(target, targetValueName, targetMeaning) && (team < 0 || actor->Team() == team);
}

void HintProvisoByTeam::Describe(engine::Type& type) {
  type.Field("target", &HintProvisoByTeam::target);
  type.Field("targetValueName", &HintProvisoByTeam::targetValueName);
  type.Field("targetMeaning", &HintProvisoByTeam::targetMeaning);
  type.Field("team", &HintProvisoByTeam::team);
}
ENGINE_TYPE(HintProvisoByTeam)

bool HintWithoutObject::Check(IActor* actor) { return !target && actor->Team() == HuntTeams::survivors; }

void HintWithoutObject::Describe(engine::Type& type) { type.Field("target", &HintWithoutObject::target); }
ENGINE_TYPE(HintWithoutObject)

bool HintProvisoProperty::ProvisoCheck() {
  // An unset target or name fails without a log entry.
  if (!target || targetValueName.empty()) return false;
  const std::optional<bool> flag = ReadFlag(target, targetValueName);
  if (!flag)
    DebugTools::Log(this, DebugSubject::DEV2, ExtensionMethods::Color("No variable like this:{0}", "yellow"),
                    targetValueName);
  // A missing flag equals neither value, so it fails for a targetMeaning of false too.
  return flag == targetMeaning;
}

// The derived conditions register only what they add to these three fields.
void HintProvisoProperty::Describe(engine::Type& type) {
  type.Field("target", &HintProvisoProperty::target);
  type.Field("targetValueName", &HintProvisoProperty::targetValueName);
  type.Field("targetMeaning", &HintProvisoProperty::targetMeaning);
}
ENGINE_TYPE(HintProvisoProperty)

bool HintProvisoAbility::Check(IActor* actor) {
  // The team comes first, so an actor of another team neither reads the flag nor causes a log
  // entry. An actor without Abilities fails even when targetAbilityMeaning is false and the
  // ability should be lacking.
  return (team < 0 || actor->Team() == team) && ProvisoCheck() && actor->Abilities() &&
         actor->Abilities()->HasAbilityInBattle(abilityName) == targetAbilityMeaning;
}

void HintProvisoAbility::Describe(engine::Type& type) {
  type.Field("abilityName", &HintProvisoAbility::abilityName);
  type.Field("targetAbilityMeaning", &HintProvisoAbility::targetAbilityMeaning);
  type.Field("team", &HintProvisoAbility::team);
}
ENGINE_TYPE(HintProvisoAbility)

bool HintProvisoAllyItem::Check(IActor* actor) {
  // An actor without a unit counts as lacking the item. AnyHolds goes through the whole team, the
  // actor included, but he has just been ruled out, so a holder found there is somebody else.
  return ProvisoCheck() && !MapUnits::Holds(MapUnits::UnitOf(actor), item) &&
         MapUnits::AnyHolds(actor->Team(), item);
}

void HintProvisoAllyItem::Describe(engine::Type& type) { type.Field("item", &HintProvisoAllyItem::item); }
ENGINE_TYPE(HintProvisoAllyItem)

bool HintProvisoCompleteInteractives::Check(IActor* actor) {
  // The flag is read, and a missing one logged, only once all the objects are completed.
  if (!AllCompleted(actor, Interactables)) return false;
  const bool holds = ProvisoCheck();
  // The hint only supplies text for the log and has no influence on the result. GetHintRef can
  // return true with a null record, hence the second test.
  if (ReferenceHint* hint = nullptr; GetHintRef(hint) && hint) {
    const char* line = "{0} All interactives in ProvisoCompletedInteractives completed, proviso check: {1}";
    DebugTools::Log(this, DebugSubject::DEV2, ExtensionMethods::Color(line, "blue"),
                    ExtensionMethods::Translate(hint->textKey), holds);
  }
  return holds;
}

void HintProvisoCompleteInteractives::Describe(engine::Type& type) {
  type.Field("Interactables", &HintProvisoCompleteInteractives::Interactables);
}
ENGINE_TYPE(HintProvisoCompleteInteractives)

}  // namespace Morvik
