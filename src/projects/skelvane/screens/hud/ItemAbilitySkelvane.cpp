/*
 * Draws an ability as a button and keeps it in step with the local unit. Unless the ability is
 * suspended, the item subscribes to the unit's availability, counter and usages, and to the
 * cooldown of its time bonus. Two flags, isAvailable_ and isCooldown_, decide whether the button
 * can be pressed. A short press runs a scale tween, whose end sends the Use message and locks the
 * button; the end of the cooldown unlocks it, or OnTweenComplete does so itself if the ability is
 * still available after the request.
 */
#include "projects/skelvane/screens/hud/ItemAbilitySkelvane.h"

#include <utility>

#include "combat/interaction/LocalUnit.h"
#include "core/debug/DebugSubject.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/routines/ICoroutines.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "core/values/Clamper.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "economy/bonuses/IBonusApplier.h"
#include "economy/bonuses/TimeBonusLogic.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "media/tweens/TweenExtensions.h"
#include "projects/skelvane/data/abilities/AbilityType.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/data/characters/DataUnitSkelvane.h"
#include "projects/skelvane/screens/hud/MatchScreens.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

void ItemAbilitySkelvane::Initialize(const Params& parameters) {
  // A negative id leaves the present ID as it is.
  if (const auto id = parameters.Get<int32_t>(); id >= 0) SetID(id);
  Coroutines()->StartStaticCoroutine(this, SetUp(parameters));
}

// Copies the parameters, since the wait for the unit can outlast the caller's. A suspended ability
// gets no subscriptions at all, so no later event of the unit can unlock its button.
Routine ItemAbilitySkelvane::SetUp(Params parameters) {
  while (!LocalUnit::Current()) co_await FrameEnd();
  current_ = LocalUnit::Current();
  ability_ = parameters.Get<ReferenceAbility>();
  dataUnit_ = parameters.Get<DataUnitSkelvane>();
  ShowAbility();
  if (dataUnit_ && dataUnit_->IsSuspended(ability_)) {
    ShowSuspended();
  } else {
    FollowUnit();
    ExtensionMethods::SafeSetGOstate(dirtyPlace, parameters.Get<bool>());
  }
}

void ItemAbilitySkelvane::ShowAbility() {
  ExtensionMethods::SafeSetSprite(icon, ability_->GetIcon());
  ExtensionMethods::SafeSetSprite(iconFill, ability_->GetIcon({"disabled"}));
  ExtensionMethods::SafeSetGOstate(icon, true);
  ExtensionMethods::SafeSetGOstate(activeFillBG, true);
  // The fill is shown only if a disabled picture was found for this ability.
  ExtensionMethods::SafeSetGOstate(iconFill, iconFill && iconFill->Sprite());
  // Zero progress means a fill of 1 - 0 = 1, the look of an ability that isn't cooling down.
  OnCooldown(0);
  button->SetEnabled(true);
  ExtensionMethods::SafeSetGOstate(level, false);
  ExtensionMethods::SafeSetText(textCounter, "");
  SetDescriptorId(ability_->Id());
  ExtensionMethods::SafeSetText(descriptorText, ExtensionMethods::Translate(ability_->GetString({"name"})));
}

void ItemAbilitySkelvane::ShowSuspended() {
  DebugTools::Log(this, DebugSubject::DEV2, "Ability {0} is suspended", ability_->Id());
  ExtensionMethods::SafeSetGOstate(stateLockedImage, true);
  ExtensionMethods::SafeSetColor(stateLockedImage, MatchScreens::EnergyColor(energyColorPrefix, dataUnit_));
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Disable);
  button->interactable = false;
}

// Swaps the ability for the unit's own instance, if it has one, and then subscribes. The swap has
// to come first, because the counter and the logic below are read from ability_. The two updates
// at the end set the initial state, as the callbacks report only later changes.
void ItemAbilitySkelvane::FollowUnit() {
  ReferenceAbility* inBattle = nullptr;
  isAvailable_ = current_->AbilityIsAvailable(ability_->Id(), inBattle);
  if (inBattle) ability_ = inBattle;
  if (!isAvailable_)
    DebugTools::Log(this, DebugSubject::DEV2, "Ability {0} isn't available on start", ability_->Id());
  ExtensionMethods::SafeSetGOstate(textCounter, ability_->HasCounter());
  button->clicked.Add(this, &ItemAbilitySkelvane::OnClickButtonAbility);

  timeBonus_ = current_->BonusApplier()->GetLogic(ability_->logic, true);
  // Without a time bonus there are no cooldown events to follow.
  if (timeBonus_) {
    timeBonus_->OnCooldown().Add(this, &ItemAbilitySkelvane::OnCooldown);
    timeBonus_->OnCooldownComplete().Add(this, &ItemAbilitySkelvane::OnCooldownComplete);
  }
  current_->OnAbilityAvailabilityChanged().Add(this, &ItemAbilitySkelvane::OnAvailabilityChanged);
  UTExtensions::SafeAnimate(view, isAvailable_ ? UIAnimationEvent::Enable : UIAnimationEvent::Disable);
  if (ability_->HasCounter())
    current_->OnAbilityCounterChangedCallback().Add(this, &ItemAbilitySkelvane::OnAbilityCounterChanged);
  current_->OnAbilityUsagesChangedCallback().Add(this, &ItemAbilitySkelvane::OnAbilityUsagesChanged);
  UpdateButtonState();
  UpdateUsages();
}

// Each group is guarded separately: both links are null if the unit never came, and a suspended
// ability has a unit but no time bonus.
void ItemAbilitySkelvane::DestroySelf() {
  if (current_) {
    current_->OnAbilityAvailabilityChanged().RemoveAll(this);
    current_->OnAbilityCounterChangedCallback().RemoveAll(this);
    current_->OnAbilityUsagesChangedCallback().RemoveAll(this);
  }
  if (timeBonus_) {
    timeBonus_->OnCooldown().RemoveAll(this);
    timeBonus_->OnCooldownComplete().RemoveAll(this);
  }
  ItemWithDescriptor::DestroySelf();
}

void ItemAbilitySkelvane::SetKeyName(const std::string& name) {
  if (!keyText) return;
  keyText->SetText(name);
  // The badge is the parent of the text, so its background goes with it.
  ExtensionMethods::SafeSetGOstate(keyText->transform->Parent(), !name.empty());
}

// Taps and long presses

void ItemAbilitySkelvane::OnMouseDown() {
  clickTime_ = engine::Client::Current().clock.Now();
  // Ends the watch of an earlier press, so that only one can open the descriptor. An inactive item
  // starts no watch, but its press still counts for a click.
  pressCheck_.Stop();
  if (object->IsActive()) Start(WatchPress(), &pressCheck_);
}

// Checks twice a second, so the descriptor appears at the first check after the delay has passed,
// up to about half a second late. A release clears clickTime_, which ends the loop without showing
// anything.
Routine ItemAbilitySkelvane::WatchPress() {
  while (clickTime_ && engine::Client::Current().clock.Now() - *clickTime_ < pressDelayTime)
    co_await Seconds(0.5f);
  // Clearing the time here also makes the click that follows the long press count for nothing.
  if (std::exchange(clickTime_, std::nullopt)) ShowDescriptor();
}

void ItemAbilitySkelvane::Tap() {
  if (!ability_ || !button->interactable) return;
  // The order matters: the click is accepted only while clickTime_ is set, and it comes right
  // after the press, well inside pressDelayTime. Releasing earlier would discard it.
  OnMouseDown();
  ForceClick();
  OnMouseUp();
}

// Accepts a click only during a short press. With a delay of 2, a press of 1.5 seconds counts and
// one of 2 seconds doesn't. The ability is used when the tween ends, not here.
void ItemAbilitySkelvane::OnClickButtonAbility() {
  if (!clickTime_ || engine::Client::Current().clock.Now() - *clickTime_ >= pressDelayTime) return;
  TweenExtensions::TweenScale(button->transform, {this, &ItemAbilitySkelvane::OnTweenComplete});
}

void ItemAbilitySkelvane::OnTweenComplete() {
  IUnitController* unit = LocalUnit::Current();
  // The button stays pressable during the tween, so a second click may end up here after the first
  // has set isCooldown_. It is dropped.
  if (!unit || isCooldown_) return;
  ExtensionMethods::SafePlay(ability_->soundOnStart, {unit->Transform(), unit->Transform()->Position()});
  // Availability is asked anew, as it may have changed while the tween ran.
  if (ReferenceAbility* inBattle = nullptr; !unit->AbilityIsAvailable(ability_->Id(), inBattle)) return;
  // Before the request, since an ability without a cooldown may end inside it.
  isCooldown_ = true;
  UpdateButtonState();
  ExtensionsBase::Reaction(StaticType::UI, Message::Use, {ability_->Id()});
  // The use may have come to nothing: nobody can frighten a sedated survivor.
  if (ReferenceAbility* inBattle = nullptr; !unit->AbilityIsAvailable(ability_->Id(), inBattle)) return;
  // Nothing was used, so the lock is taken back here rather than left for OnCooldownComplete.
  isCooldown_ = false;
  UpdateButtonState();
}

// Following the ability

void ItemAbilitySkelvane::OnAvailabilityChanged(std::string id, bool available) {
  // A repeated report is ignored, so it doesn't restart the animation.
  if (id != ability_->Id() || available == isAvailable_) return;
  isAvailable_ = available;
  // Open is kept for the moment the ability becomes fully ready. If it turns available during a
  // cooldown, Enable plays now and OnCooldownComplete plays Open later.
  UTExtensions::SafeAnimate(view, !available    ? UIAnimationEvent::Disable
                                  : isCooldown_ ? UIAnimationEvent::Enable
                                                : UIAnimationEvent::Open);
  UpdateButtonState();
  UpdateUsages();
}

// The fill is the complement of the progress: 0.25 gives 0.75.
void ItemAbilitySkelvane::OnCooldown(float progress) {
  ExtensionMethods::SafeSetFill(bgFill, 1 - progress);
  ExtensionMethods::SafeSetFill(iconFill, 1 - progress);
}

void ItemAbilitySkelvane::OnCooldownComplete() {
  // Has to be cleared before UpdateButtonState, which reads it.
  isCooldown_ = false;
  if (isAvailable_) UTExtensions::SafeAnimate(view, UIAnimationEvent::Open);
  UpdateButtonState();
  UpdateUsages();
}

// A value of 3 with a coefficient of 2 shows "6". A result below 1 leaves the text empty, but the
// animation plays all the same.
void ItemAbilitySkelvane::OnAbilityCounterChanged(std::string id, int32_t value) {
  if (id != ability_->Id()) return;
  const int32_t shown =
      value * static_cast<int32_t>(ability_->Settings()->Get(SettingName::Coefficient)->current);
  ExtensionMethods::SafeSetText(textCounter, shown < 1 ? "" : std::to_string(shown));
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Custom1);
}

void ItemAbilitySkelvane::OnAbilityUsagesChanged(std::string id, int32_t) {
  if (id == ability_->Id()) UpdateUsages();
}

void ItemAbilitySkelvane::UpdateButtonState() { button->interactable = isAvailable_ && !isCooldown_; }

// Redraws the usage markers from the unit's settings for this ability. Without settings, the
// usages count as zero.
void ItemAbilitySkelvane::UpdateUsages() {
  if (!ability_->Record() || !current_) return;
  Settings* settings = current_->GetAbilitySettings(ability_->Id());
  const Clamper* usages = settings ? settings->Get(SettingName::Usages) : Clamper::Zero();
  const bool isItem = ability_->abilityType == AbilityType::Item;
  // An item with no usages left removes itself, and the return keeps the lines below from touching
  // it afterwards.
  if (isItem && usages->Minimum()) return DestroySelf();
  // A single usage needs no markers, so the place shows only for items with more than one.
  ExtensionMethods::SafeSetGOstate(usageCounterPlace, isItem && usages->max > 1);
  // With a maximum of 3 and 2 left, the first three markers are shown: 0 and 1 as unused, and 2 as
  // used. Markers beyond the maximum are hidden.
  for (int32_t i = 0; i < std::ssize(usagesCounter); i++) {
    ExtensionMethods::SafeSetGOstate(usagesCounter[i], i < static_cast<int32_t>(usages->max));
    ExtensionMethods::SafeSetSprite(usagesCounter[i],
                                    usages->current > static_cast<float>(i) ? unusedSprite : usedSprite);
  }
}

void ItemAbilitySkelvane::Describe(engine::Type& type) {
  type.Field("icon", &ItemAbilitySkelvane::icon);
  type.Field("iconFill", &ItemAbilitySkelvane::iconFill);
  type.Field("bgFill", &ItemAbilitySkelvane::bgFill);
  type.Field("activeFillBG", &ItemAbilitySkelvane::activeFillBG);
  type.Field("level", &ItemAbilitySkelvane::level);
  type.Field("textCounter", &ItemAbilitySkelvane::textCounter);
  type.Field("keyText", &ItemAbilitySkelvane::keyText);
  type.Field("button", &ItemAbilitySkelvane::button);
  type.Field("stateLockedImage", &ItemAbilitySkelvane::stateLockedImage);
  type.Field("energyColorPrefix", &ItemAbilitySkelvane::energyColorPrefix);
  type.Field("view", &ItemAbilitySkelvane::view);
  type.Field("pressDelayTime", &ItemAbilitySkelvane::pressDelayTime);
  type.Field("usagesCounter", &ItemAbilitySkelvane::usagesCounter);
  type.Field("usedSprite", &ItemAbilitySkelvane::usedSprite);
  type.Field("unusedSprite", &ItemAbilitySkelvane::unusedSprite);
  type.Field("usageCounterPlace", &ItemAbilitySkelvane::usageCounterPlace);
  type.Field("dirtyPlace", &ItemAbilitySkelvane::dirtyPlace);
  // Within this class only Tap calls the two mouse methods, so real presses have to reach them
  // from outside.
  type.Method("OnMouseDown", &ItemAbilitySkelvane::OnMouseDown);
  type.Method("OnMouseUp", &ItemAbilitySkelvane::OnMouseUp);
  type.Method("ForceClick", &ItemAbilitySkelvane::ForceClick);
}
ENGINE_TYPE(ItemAbilitySkelvane)

}  // namespace Morvik
