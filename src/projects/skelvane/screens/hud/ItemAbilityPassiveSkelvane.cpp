/*
 * Waits for the local unit, then draws the ability and listens to that unit for its uses and its
 * counter. A use starts a sweep over the icon when the settings hold a cooldown, and a counter
 * change rewrites the number. A click shows the descriptor and, for a toggle ability, flips the
 * Auto value in the shared settings. The callbacks filter by the ability's id, because the unit
 * reports its other abilities through them too.
 */
#include "projects/skelvane/screens/hud/ItemAbilityPassiveSkelvane.h"

#include "combat/interaction/LocalUnit.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/routines/ICoroutines.h"
#include "core/values/Clamper.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "media/colors/ColorGetter.h"
#include "projects/skelvane/data/abilities/AbilityType.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/data/characters/DataUnitSkelvane.h"
#include "projects/skelvane/screens/hud/MatchScreens.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTAnimation.h"
#include "ui/views/UTExtensions.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

void ItemAbilityPassiveSkelvane::WhenCreated() {
  ItemWithDescriptor::WhenCreated();
  UTExtensions::SafeSetComplete(button, this, &ItemAbilityPassiveSkelvane::OnClick);
}

// The position among the siblings becomes both the item's ID and the panel's animation index. When
// the flag asks for an immediate appearance, the delays of the Open animation are cleared, which
// has to happen before it is played at the end.
void ItemAbilityPassiveSkelvane::Initialize(const Params& parameters) {
  SetID(transform->SiblingIndex());
  viewPanel->index = ID();
  if (UTAnimation* entry = viewPanel->GetSet(UIAnimationEvent::Open); entry && parameters.Get<bool>()) {
    entry->delay = 0;
    entry->SetIBDDelay(0);
  }
  Coroutines()->StartStaticCoroutine(this, SetUp(parameters));
  viewPanel->PlayAnimation(UIAnimationEvent::Open);
}

// The parameters are taken by value because the coroutine may resume frames later, when the
// caller's own are gone.
Routine ItemAbilityPassiveSkelvane::SetUp(Params parameters) {
  while (!LocalUnit::Current()) co_await FrameEnd();
  // The unit is remembered so that DestroySelf unsubscribes from the same one, even if the local
  // unit has changed since.
  current_ = LocalUnit::Current();
  ability_ = parameters.Get<ReferenceAbility>();
  settings_ = parameters.Get<Settings>();
  ShowAbility();
  current_->OnAbilityUsedCallback().Add(this, &ItemAbilityPassiveSkelvane::OnAbilityUsed);
  if (ability_->HasCounter())
    current_->OnAbilityCounterChangedCallback().Add(this,
                                                    &ItemAbilityPassiveSkelvane::OnAbilityCounterChanged);
  if (auto* character = parameters.Get<DataUnitSkelvane>(); character && character->IsSuspended(ability_)) {
    ExtensionMethods::SafeSetGOstate(stateLockedImage, true);
    ExtensionMethods::SafeSetColor(stateLockedImage, MatchScreens::EnergyColor(energyColorPrefix, character));
    UTExtensions::SafeAnimate(view, UIAnimationEvent::Disable);
  }
  // Runs the click handler once during the set-up. Where the settings hold no Auto yet, it is
  // created at 0 and flipped to 1, so the toggle starts switched on.
  if (ability_->IsToggle()) OnClick();
}

void ItemAbilityPassiveSkelvane::ShowAbility() {
  // Items have a separate passive picture. The icon and the sweep share one sprite, so the sweep
  // covers the icon exactly.
  const std::string picture =
      ability_->abilityType == AbilityType::Item ? ability_->GetIcon({"passive"}) : ability_->GetIcon();
  ExtensionMethods::SafeSetSprite(icon, picture);
  ExtensionMethods::SafeSetSprite(progress, picture);
  // Money is recognised by its id alone. Its counter moves 25 units to the left, beside the coin.
  const bool isMoney = engine::Text::Contains(ability_->Id(), "money");
  ExtensionMethods::SafeSetGOstate(counterIcon, isMoney);
  ExtensionMethods::SafeSetGOstate(textCounter, ability_->HasCounter());
  ExtensionMethods::SafeSetAnchoredPosition(textCounter, {isMoney ? -25.0f : 0.0f, 0, 0});
  // Stays blank until the unit first reports a counter.
  ExtensionMethods::SafeSetText(textCounter, "");
  SetDescriptorId(ability_->Id());
  ExtensionMethods::SafeSetText(descriptorText, ExtensionMethods::Translate(ability_->GetString({"name"})));
  ExtensionMethods::SafeSetText(explanationText, ability_->DescriptionFor(MatchScreens::LocalTeam()));
  MatchScreens::TintBySide(situateColoredImages, MatchScreens::LocalTeam(), survivorColor, maniacColor);
}

void ItemAbilityPassiveSkelvane::DestroySelf() {
  // The unit is still null when the item is destroyed before SetUp has found one.
  if (current_) {
    current_->OnAbilityUsedCallback().RemoveAll(this);
    current_->OnAbilityCounterChangedCallback().RemoveAll(this);
  }
  ItemWithDescriptor::DestroySelf();
}

void ItemAbilityPassiveSkelvane::OnClick() {
  // A click can arrive while SetUp is still waiting for the unit, before there is an ability.
  if (!ability_) return;
  ShowDescriptor();
  if (!ability_->IsToggle() || !settings_) return;
  if (!settings_->Contains(SettingName::Auto))
    settings_->Set(SettingName::Auto, New<Clamper>(0.0f, 0.0f, 1.0f));
  Clamper* automatic = settings_->Get(SettingName::Auto);
  // Swaps 0 and 1, so the value must hold nothing in between for the test below to work.
  automatic->current = 1 - automatic->current;
  const bool isOn = automatic->current == 1;
  ExtensionMethods::SafeSetGOstate(autoMark, isOn);
  if (isOn) {
    UTExtensions::SafeAnimate(autoMark, UIAnimationEvent::Open);
  } else if (autoMark) {
    autoMark->StopCyclicAnimations();
  }
}

void ItemAbilityPassiveSkelvane::OnAbilityUsed(std::string id, ReferenceAbility*) {
  if (id != ability_->Id() || !settings_ || !settings_->Contains(SettingName::Cooldown) ||
      !object->IsActive())
    return;
  // The fraction is dropped, so a cooldown of 7.5 seconds sweeps for 7.
  Start(Sweep(std::trunc(settings_->Get(SettingName::Cooldown)->max)));
}

// Dims the icon and fills the progress image as time runs out: with 4 of 10 seconds left, the fill
// is 1 - 0.4 = 0.6. A time of zero skips the loop, and with it the division.
Routine ItemAbilityPassiveSkelvane::Sweep(float time) {
  ExtensionMethods::SafeSetAlpha(icon, 0.2f);
  ExtensionMethods::SafeSetGOstate(progress, true);
  for (float left = time; left > 0; left -= engine::Client::Current().clock.Delta()) {
    ExtensionMethods::SafeSetFill(progress, 1 - left / time);
    co_await NextFrame();
  }
  ExtensionMethods::SafeSetFill(progress, 0);
  ExtensionMethods::SafeSetGOstate(progress, false);
  viewPanel->PlayAnimation(UIAnimationEvent::Custom1);  // which lights the icon again
}

// Shows the counter multiplied by the ability's coefficient, or by 1 if there is none. A
// coefficient below 1 is shown as a percentage: 3 at 0.25 gives 3 * 25, so "75%", while 3 at 2
// gives "6". A result below 1 empties the text.
void ItemAbilityPassiveSkelvane::OnAbilityCounterChanged(std::string id, int32_t value) {
  if (id != ability_->Id()) return;
  const bool hasFactor = settings_ && settings_->Contains(SettingName::Coefficient);
  const float factor = hasFactor ? settings_->Get(SettingName::Coefficient)->current : 1;
  const bool isPercent = factor < 1;
  const int32_t shown = value * static_cast<int32_t>(isPercent ? factor * 100 : factor);
  ExtensionMethods::SafeSetText(textCounter, shown < 1 ? "" : std::to_string(shown) + (isPercent ? "%" : ""));
  viewPanel->PlayAnimation(UIAnimationEvent::Custom1);
}

void ItemAbilityPassiveSkelvane::Describe(engine::Type& type) {
  using Self = ItemAbilityPassiveSkelvane;
  type.Field("icon", &Self::icon);
  type.Field("progress", &Self::progress);
  type.Field("textCounter", &Self::textCounter);
  type.Field("counterIcon", &Self::counterIcon);
  type.Field("viewPanel", &Self::viewPanel);
  type.Field("view", &Self::view);
  // The registered name differs from the field's because auto is a C++ keyword.
  type.Field("auto", &Self::autoMark);
  type.Field("button", &Self::button);
  type.Field("stateLockedImage", &Self::stateLockedImage);
  type.Field("energyColorPrefix", &Self::energyColorPrefix);
  type.Field("maniacColor", &Self::maniacColor);
  type.Field("survivorColor", &Self::survivorColor);
  type.Field("situateColoredImages", &Self::situateColoredImages);
}
ENGINE_TYPE(ItemAbilityPassiveSkelvane)

}  // namespace Morvik
