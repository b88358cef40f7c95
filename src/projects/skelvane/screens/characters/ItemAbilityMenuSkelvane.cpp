/*
 * Shows one ability of a character as locked, available or suspended, and sends its description
 * when tapped. Initialize stores the binding, the ability and the character, then follows the
 * character's record, so that each change of it runs UpdateUnitState again. A tap first plays a
 * scale tween, and the request goes out when that tween ends. Whether the ability is available is
 * worked out afresh from the character's level at each use, not stored.
 */
#include "projects/skelvane/screens/characters/ItemAbilityMenuSkelvane.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/values/Clamper.h"
#include "data/references/ReferenceIcon.h"
#include "engine/graphics/Texture.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "media/colors/IColorScheme.h"
#include "media/tweens/TweenExtensions.h"
#include "projects/skelvane/data/abilities/DataAbilityBindingBase.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/data/characters/DataUnitSkelvane.h"
#include "projects/skelvane/screens/characters/DescriptionRequest.h"
#include "projects/skelvane/screens/frame/LevelText.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"
#include "ui/views/UTView.h"

namespace Morvik {

void ItemAbilityMenuSkelvane::WhenCreated() {
  ListItem::WhenCreated();
  UTExtensions::SafeSetComplete(button, this, &ItemAbilityMenuSkelvane::OnClickButtonAbility);
  UTExtensions::SafeSetComplete(view, this, &ItemAbilityMenuSkelvane::OnViewEnds);
}

void ItemAbilityMenuSkelvane::WhenEnabled() { UTExtensions::SafeAnimate(view, UIAnimationEvent::Open); }

void ItemAbilityMenuSkelvane::WhenDisabled() { UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate); }

void ItemAbilityMenuSkelvane::Initialize(const Params& parameters) {
  // A negative index leaves the ID as it was. The ID matters later, because its parity picks the
  // background sprite.
  if (const auto index = parameters.Get<int32_t>(); index >= 0) SetID(index);
  // The old character must be left before dataUnit_ is replaced. Otherwise his record would go on
  // calling this item, and initializing twice with the same character would add the handler twice.
  if (dataUnit_) dataUnit_->OnChangedItem.Remove(this, &ItemAbilityMenuSkelvane::UpdateUnitState);
  dataAbility_ = parameters.Get<DataAbilityBindingBase>();
  ability_ = dataAbility_ ? dataAbility_->Ability() : nullptr;
  dataUnit_ = parameters.Get<DataUnitSkelvane>();
  if (dataUnit_) dataUnit_->OnChangedItem.Add(this, &ItemAbilityMenuSkelvane::UpdateUnitState);
  // Comes last because it reads the ability, the character and the ID set above.
  UpdateUnitState();
}

void ItemAbilityMenuSkelvane::SetState(bool shown) { object->SetActive(shown); }

// False as well while the binding or the character is missing, so callers need no null checks of
// their own.
bool ItemAbilityMenuSkelvane::IsAvailable() {
  return dataAbility_ && dataUnit_ && dataAbility_->GetAvailable(dataUnit_->Level);
}

// IsAvailable goes first: it guards the two links used after it, and it keeps a locked ability
// from counting as suspended.
bool ItemAbilityMenuSkelvane::IsSuspended() { return IsAvailable() && dataAbility_->IsSuspended(dataUnit_); }

// Levels are stored from zero but shown from one, so a stored 4 reads as 5. The binding is not
// checked here; both callers first check ability_, which Initialize sets only from a binding.
int64_t ItemAbilityMenuSkelvane::ShownUnlockLevel() { return dataAbility_->Reference()->level + 1; }

void ItemAbilityMenuSkelvane::UpdateUnitState() {
  if (!ability_ || !dataUnit_) return;
  const bool available = IsAvailable();
  // The ability's own icon is replaced only when it is locked and hideLockedDescriptor is set.
  // Otherwise a locked ability keeps its icon, just fainter.
  ExtensionMethods::SafeSetSprite(icon, available || !hideLockedDescriptor
                                            ? ReferenceIcon::Load<engine::Sprite>(ability_->GetIcon())
                                            : unavailableIcon.Get());
  ExtensionMethods::SafeSetAlpha(icon, available ? 1 : 0.7f);

  ExtensionMethods::SafeSetGOstate(unavailableImg, !available);
  ExtensionMethods::SafeSetGOstate(levelBGImg, !available);
  ExtensionMethods::SafeSetGOstate(level, !available);
  ExtensionMethods::SafeSetText(level, LevelText(levelKey, ShownUnlockLevel()));
  ExtensionMethods::SafeSetGOstate(availableImg, available);
  ExtensionMethods::SafeSetAlpha(availableImg, available ? 1 : 0.5f);
  ExtensionMethods::SafeSetSprite(availableImg, ID() % 2 == 0 ? evenBGSprite : oddBGSprite);

  // Only the energy colour is left to do, and it needs this image, so a template without it stops
  // here.
  if (!stateLockedImage) return;
  ExtensionMethods::SafeSetGOstate(stateLockedImage, IsSuspended());
  // Picks one of four colours: 0.5 gives 2, while full energy gives 4 and is clamped to 3, the
  // last index.
  const int32_t quarter = std::clamp(engine::Maths::ToInt32(dataUnit_->Rest()->Percent() * 4), 0, 3);
  stateLockedImage->color =
      ColorScheme()->GetColor(energyColorPrefix + engine::ToText(quarter), {1, 0, 0, 1});
}

void ItemAbilityMenuSkelvane::OnClickButtonAbility() {
  TweenExtensions::TweenScale(transform, {this, &ItemAbilityMenuSkelvane::OnTweenComlete});
}

// Builds the request in steps. Availability is filled in only for a locked ability.
void ItemAbilityMenuSkelvane::OnTweenComlete() {
  if (!ability_) return;
  DescriptionRequest request{.kind = UIItemType::ItemAbilityMenu,
                             .anchor = rectTransform,
                             .text = ability_->GetString({"description"}),
                             .name = ability_->GetString({"name"}),
                             .abilityId = ability_->Id()};
  if (!IsAvailable())
    request.availability =
        engine::Text::Format(ExtensionMethods::Translate(availableMessageKey), ShownUnlockLevel());
  // With hidden descriptions the unlock message takes the place of the text and the pop-up becomes
  // an alert, so the description is not sent.
  if (!IsAvailable() && hideLockedDescriptor) {
    request.kind = UIItemType::ItemAlert;
    request.text = request.availability;
  }
  // Measured after the text has its final value, and on the translated words, since the length of
  // a key says nothing about the reading time.
  request.seconds = DescriptionRequest::ReadingTime(ExtensionMethods::Translate(request.text));
  request.Send();
}

// The object is switched off only once Close has played to its end. A suspended ability goes on
// from Open to its own animation, Custom1.
void ItemAbilityMenuSkelvane::OnViewEnds(UTView* ended, UIAnimationEvent event) {
  if (event == UIAnimationEvent::Close) SetState(false);
  if (event == UIAnimationEvent::Open && IsSuspended()) ended->PlayAnimation(UIAnimationEvent::Custom1);
}

void ItemAbilityMenuSkelvane::Describe(engine::Type& type) {
  type.Field("icon", &ItemAbilityMenuSkelvane::icon);
  type.Field("unavailableIcon", &ItemAbilityMenuSkelvane::unavailableIcon);
  type.Field("unavailableImg", &ItemAbilityMenuSkelvane::unavailableImg);
  type.Field("levelBGImg", &ItemAbilityMenuSkelvane::levelBGImg);
  type.Field("level", &ItemAbilityMenuSkelvane::level);
  type.Field("availableImg", &ItemAbilityMenuSkelvane::availableImg);
  type.Field("evenBGSprite", &ItemAbilityMenuSkelvane::evenBGSprite);
  type.Field("oddBGSprite", &ItemAbilityMenuSkelvane::oddBGSprite);
  type.Field("stateLockedImage", &ItemAbilityMenuSkelvane::stateLockedImage);
  type.Field("levelKey", &ItemAbilityMenuSkelvane::levelKey);
  type.Field("availableMessageKey", &ItemAbilityMenuSkelvane::availableMessageKey);
  type.Field("energyColorPrefix", &ItemAbilityMenuSkelvane::energyColorPrefix);
  type.Field("hideLockedDescriptor", &ItemAbilityMenuSkelvane::hideLockedDescriptor);
  type.Field("button", &ItemAbilityMenuSkelvane::button);
  type.Field("view", &ItemAbilityMenuSkelvane::view);
}
ENGINE_TYPE(ItemAbilityMenuSkelvane)

}  // namespace Morvik
