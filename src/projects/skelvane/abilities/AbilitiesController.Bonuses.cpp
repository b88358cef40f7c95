// What the beginning and the end of a logic do to the unit that uses it. This runs on every client.

#include "projects/skelvane/abilities/AbilitiesController.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "economy/bonuses/TimeBonusSettings.h"
#include "engine/navigation/Navigation.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "media/effects/EffectsHelper.h"
#include "media/effects/ObjectControllerType.h"
#include "projects/skelvane/abilities/AbilityAnimationType.h"
#include "projects/skelvane/abilities/AbilityFeedback.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/abilities/effects/IObjectsContainer.h"
#include "projects/skelvane/camera/CameraAnimation.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/map/traps/TrapController.h"
#include "projects/skelvane/map/traps/TrapLogicType.h"
#include "projects/skelvane/units/UnitControllerSkelvane.h"
#include "ui/pages/Page.h"
#include "units/controllers/UnitCondition.h"

namespace Morvik {

// A logic begins either as a coroutine, kept under its type so that it can be stopped by that
// name, or as a single step. The message about it goes out last, after the unit has changed.
void AbilitiesController::BeginBonus(const std::string& type, const Params& parameters) {
  DebugTools::Log(this, DebugSubject::DEV2, ExtensionMethods::Color("{0} BeginBonus: {1}", "green"),
                  object->name, type);
  // The framework's pickup bonuses come without stats, and mean nothing to a unit of the hunt.
  Settings* given = parameters.Get<Settings>();
  if (!given) return;
  // The steps and the listeners share this copy, so whatever they do to it leaves the sender's
  // stats alone.
  Settings* settings = given->Clone();
  if (Routine routine = UserCoroutine(type, settings)) {
    AddAbilityCoroutine(type, routine);
  } else {
    TakeUserStep(type, settings);
  }
  // Everybody has to know that the hunter may now be anywhere.
  if (IsMine() || type == LogicId::teleport)
    AbilityFeedback::Publish(Message::AbilityBegin, {type, settings});
}

// Gives null for a logic that has no coroutine of its own here, which sends BeginBonus on to
// TakeUserStep. Monkery is such a case: its coroutine is added within its step, next to the pose
// and the buff.
Routine AbilitiesController::UserCoroutine(const std::string& type, Settings* settings) {
  if (type == ItemId::nomadrenaline) return AbilityCoroutineAdrenaline(settings);
  if (type == ItemId::sedative) return AbilityCoroutineSedative(settings);
  if (type == ItemId::club) return AbilityCoroutineClub(settings);
  if (type == ItemId::painkiller) return AbilityCoroutinePainkiller(settings, false);
  if (type == ItemId::trap) return AbilityCoroutineTrap(settings);
  if (type == LogicId::eavesdrop) return AbilityCoroutineEavesdrop(settings);
  if (type == LogicId::drink) return AbilityCoroutineBeer(settings);
  return nullptr;
}

// A type that isn't named here changes nothing on the unit, but BeginBonus still announces it.
void AbilitiesController::TakeUserStep(const std::string& type, Settings* settings) {
  if (type == LogicId::concentration) {
    UpdateUseMultiplier(settings->Get(SettingName::Mastery)->current);
  } else if (type == LogicId::fromTheCorner) {
    StopSprint();
    StopBonus(LogicId::lastManStanding);
    StopBonus(LogicId::alert);
  } else if (type == LogicId::fear) {
    AddCondition(UnitCondition::ActionFull);
    Pose(AbilityAnimationType::Fear);
  } else if (type == LogicId::vomit) {
    BeginVomit();
  } else if (type == LogicId::ram) {
    unitController_->Stun(1);
  } else if (type == LogicId::sprint) {
    unitController_->StartSprint();
  } else if (type == ItemId::lockpicks) {
    // The step runs on every client, so without this check the page would open for the other
    // players as well.
    if (IsMine()) AbilityFeedback::Publish(Message::RequestPage, {Page::MGLockpicks});
  } else if (type == LogicId::woodCutter) {
    if (IsMine()) AbilityFeedback::AnimateCamera(CameraAnimation::DoorCutThrough);
  } else if (type == LogicId::headStrike) {
    Fatality();
  } else if (type == LogicId::frighten) {
    BeginFrighten();
  } else if (type == LogicId::monkery) {
    BeginMonkery(settings);
  }
}

void AbilitiesController::BeginVomit() {
  PlaySound("voice,ability");
  Pose(AbilityAnimationType::Vomit);
  AddCondition(UnitCondition::ActionFull);
  // Only one client may spawn the object; otherwise each would add its own. The pose lasts until
  // EndBonus takes it back.
  if (IsLocal()) SpawnInFront(ObjectControllerType::Vomit);
}

void AbilitiesController::BeginFrighten() {
  // There may be no such unit, and then he frightens in the direction he already faces.
  if (IUnitController* target = LastInteractedUnit()) unitController_->RotateTo(target->Transform(), 0);
  AddCondition(UnitCondition::ActionFull);
  Pose(AbilityAnimationType::Frighten);
  PlaySound("voice,ability");
}

// Needs Spending for the length of the buff and HP for the coroutine. All that is begun here is
// undone in EndMonkery, so an addition to one belongs in the other too.
void AbilitiesController::BeginMonkery(Settings* settings) {
  SetCustomBlocker(0.4f);
  unitController_->buffs.ActivateBuff("buffs.monkery", settings->Get(SettingName::Spending)->current, false,
                                      false);
  AddAbilityCoroutine(LogicId::monkery, AbilityCoroutineMonkery(settings->Get(SettingName::HP)->current));
  Pose(AbilityAnimationType::Monkery);
}

// Undoes what lasts beyond the beginning. Only vomit and monkery have their poses taken back here.
void AbilitiesController::EndBonus(const std::string& type, const Params& parameters) {
  DebugTools::Log(this, DebugSubject::DEV2, ExtensionMethods::Color("{0} EndBonus: {1}", "green"),
                  object->name, type);
  // A destroyed unit has nothing left to undo, and its end isn't announced either.
  if (IsDestroyed()) return;
  std::erase(channelingAbilities_, type);
  StopMyEffect(type);
  if (type == LogicId::vomit) Pose(AbilityAnimationType::None);
  if (type == LogicId::monkery) EndMonkery();
  if (IsMine()) AbilityFeedback::Publish(Message::AbilityEnd, {type, parameters.Get<Settings>()});
}

void AbilitiesController::EndMonkery() {
  // This has to come before WithdrawAura. Withdrawing makes the units reached check their auras,
  // which can lead back to this one, and an id still listed would be spread to them again.
  std::erase(aurasFromMe_, AbilityId::monkery);
  SetCustomBlocker(0.5f);
  StopAbilityCoroutine(LogicId::monkery);
  Pose(AbilityAnimationType::None);
  WithdrawAura(AbilityId::monkery);
  ActivateBuff("buffs.monkery", false, false);
}

// What the unit leaves on the map

void AbilitiesController::SpawnInFront(ObjectControllerType type) {
  // Without effects or without that point, the object appears where the unit itself stands.
  EffectsHelper* points = unitController_->EffectsHelper();
  engine::Transform* point = points ? points->GetEffectPoint(ObjectControllerType::Vomit) : nullptr;
  engine::Vector3 place = (point ? point : transform)->Position();
  // Inside a wall or a generator, nobody would see a trap or step on it.
  if (type == ObjectControllerType::Trap) {
    // The ray starts at the unit, which stands on walkable ground, and its result replaces the
    // point in front. The height is kept from that point: if it lies at 0.5 and the ray ends at 0,
    // the trap still appears at 0.5. Without a result the point stays as it was.
    const float height = place.y;
    place = engine::Navigation::CastRay(transform->Position(), place).value_or(place);
    place.y = height;
  }
  ObjectsContainer()->SpawnHost(type, place, 0, unitController_);
}

// Every client does this for its own copy of the object, since the victim's client decides what a trap does.
void AbilitiesController::ArmEffectObject(ObjectController* effect) {
  // Objects that aren't traps need no arming, and a null effect ends here as well.
  auto* trap = As<TrapController>(effect);
  if (!trap) return;
  // Each stat is cloned, so that a trap keeps its own values when the unit's settings change
  // later. If the logic has no settings, the trap keeps the damage it came with.
  if (trap->type == ObjectControllerType::Trap) {
    // The item may be used up by now; its logic still has the stats of the last use.
    if (Settings* used = As<TimeBonusSettings>(Logic(ItemId::trap))->Settings())
      trap->SetSetting(SettingName::Damage, used->Get(SettingName::Damage)->Clone());
  } else if (ReferenceAbility* toxicity = Available(AbilityId::toxicity)) {
    // Only a unit with toxicity available gives the object a penalty; for others it stays as it
    // was spawned.
    trap->AddLogicType(TrapLogicType::CharactersPenalty);
    trap->SetSetting(SettingName::Penalty, toxicity->Settings()->Get(SettingName::Penalty)->Clone());
  }
}

}  // namespace Morvik
