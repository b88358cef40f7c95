/*
 * Shows a character's card with his name, icon, energy light, lock and upgrade marker, and lets
 * the player select him. Changes of his record arrive through UpdateState, while changes of
 * language and selection arrive as UI messages in Reaction. A tap does not select the card
 * directly: it sends ItemClick with the character's id, and the cards that receive it select or
 * deselect themselves.
 */
#include "projects/skelvane/screens/characters/ItemUnitInfoSkelvane.h"

#include <algorithm>
#include <string>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "core/values/Clamper.h"
#include "data/profile/IProfileCommon.h"
#include "engine/maths/Color.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "projects/skelvane/data/characters/DataUnitSkelvane.h"
#include "projects/skelvane/data/characters/ReferenceUnitGradeSkelvane.h"
#include "projects/skelvane/screens/characters/ItemUnitInRing.h"
#include "ui/controls/ObjectState.h"
#include "ui/displays/ImageColorSwitcher.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTAnimation.h"
#include "ui/views/UTExtensions.h"
#include "ui/views/UTView.h"

namespace Morvik {

void ItemUnitInfoSkelvane::WhenCreated() {
  ItemUnitInRing::WhenCreated();
  // Without this subscription the card would hear neither TranslateAll nor ItemClick, not even the
  // click it sends itself.
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  UTExtensions::SafeSetComplete(button, this, &ItemUnitInfoSkelvane::OnClickItem);
  for (UTView* own : {view, viewState, viewUpgradeWarning})
    UTExtensions::SafeSetComplete(own, this, &ItemUnitInfoSkelvane::OnViewEnds);
}

void ItemUnitInfoSkelvane::WhenEnabled() {
  UTExtensions::SafeAnimate(viewState, UIAnimationEvent::Open);
  UpdateState();  // the marker is hidden whenever another tab opens
}

void ItemUnitInfoSkelvane::WhenDisabled() {
  UTExtensions::SafeAnimate(viewState, UIAnimationEvent::Actuate);
  UTExtensions::SafeAnimate(viewUpgradeWarning, UIAnimationEvent::Actuate);
  // Hiding the marker also resets it: when the card is enabled again, UpdateWarning finds it
  // inactive and plays its opening anew.
  ExtensionMethods::SafeSetGOstate(warningPlace, false);
}

void ItemUnitInfoSkelvane::Initialize(const Params& parameters) {
  UpdateItem(parameters.Get<DataUnitSkelvane>());
  // The target colours must be set before Select, which starts the animation that runs to them.
  SetTargetColor(UIAnimationEvent::Select, selectedColor);
  SetTargetColor(UIAnimationEvent::Deselect, unselectedColor);
  Select(parameters.Get<bool>());
}

void ItemUnitInfoSkelvane::SetTargetColor(UIAnimationEvent event, const engine::Color& color) {
  UTAnimation* set = view ? view->GetSet(event) : nullptr;
  // Touches at most the first two items and accepts a shorter set. Without a view or a set the
  // loop does not run.
  for (int32_t i = 0; set && i < std::min(set->Count(), 2); i++)
    set->SetValueForItem(i, UTAnimation::Item::ParseV4(color));
}

void ItemUnitInfoSkelvane::Reaction(Message message, const Params& parameters) {
  if (message == Message::TranslateAll) SetText();
  // The message carries the id of the tapped character, so his card selects itself and a card with
  // another id deselects.
  if (message == Message::ItemClick) Select(parameters.Get<std::string>() == RefID());
}

// Null makes the card stop following its character but leaves the last icon in place.
void ItemUnitInfoSkelvane::UpdateItem(DataUnitSkelvane* unit) {
  Bind(unit);
  if (unit) ExtensionMethods::SafeSetSprite(icon, unit->Reference()->GetIcon());
}

void ItemUnitInfoSkelvane::UpdateState() {
  if (!Data()) return;
  // The lock and the energy light exclude each other. A template without lockedRect leaves
  // stateRoot as it is.
  if (lockedRect) {
    ExtensionMethods::SafeSetGOstate(lockedRect, !Data()->Available(Payer()));
    ExtensionMethods::SafeSetGOstate(stateRoot, Data()->Available(Payer()));
  }
  SetText();
  UpdateWarning();
  if (!stateImage) return;
  // Uses four cells, so half energy takes the colour energy_1 and full energy energy_3. Green is
  // the fallback.
  stateImage->color = EnergyCells(Data()->Rest()->Percent(), 4).Color(energyColorPrefix, {0, 1, 0, 1});
  ExtensionMethods::SafeSetColor(stateGlow, stateImage->color);
}

void ItemUnitInfoSkelvane::SetText() {
  if (Data())
    ExtensionMethods::SafeSetText(title,
                                  ExtensionMethods::Translate(Data()->Reference()->GetString({"name"})));
}

// Reached only from UpdateState, which has already made sure that there is a character.
void ItemUnitInfoSkelvane::UpdateWarning() {
  if (!warningPlace) return;
  ReferenceUnitGradeSkelvane* next = Data()->NextGrade();
  // The marker needs a next grade, enough for both its price and its cards, and a level below the
  // character's maximum.
  const bool affordable = next && next->price->Check(Payer(), 1) && next->priceCards->Check(Payer(), 1) &&
                          Data()->Level < Data()->Reference()->MaxLevel();
  // Must be read before the next line activates the marker. The opening then plays only when the
  // marker appears, not at each change of the record while it stays visible.
  const bool appears = affordable && !warningPlace->object->IsActiveSelf();
  ExtensionMethods::SafeSetGOstate(warningPlace, affordable);
  if (appears) UTExtensions::SafeAnimate(viewUpgradeWarning, UIAnimationEvent::Open);
}

void ItemUnitInfoSkelvane::Select(bool state) {
  selected_ = state;
  UTExtensions::SafeAnimate(view, state ? UIAnimationEvent::Select : UIAnimationEvent::Deselect);
  if (chainColorSwitcher)
    chainColorSwitcher->SetState(state ? ObjectState::Selected : ObjectState::Unselected);
}

// A tap on the selected card sends nothing, so its animation does not start again.
void ItemUnitInfoSkelvane::OnClickItem() {
  if (!selected_) ExtensionsBase::Reaction(StaticType::UI, Message::ItemClick, {RefID()});
}

// The main view goes from Select to Actuate, while the state light and the marker go from Open to
// Hold.
void ItemUnitInfoSkelvane::OnViewEnds(UTView* ended, UIAnimationEvent event) {
  if (ended == view && event == UIAnimationEvent::Select) ended->PlayAnimation(UIAnimationEvent::Actuate);
  if (ended != view && event == UIAnimationEvent::Open) ended->PlayAnimation(UIAnimationEvent::Hold);
}

void ItemUnitInfoSkelvane::Describe(engine::Type& type) {
  type.Field("title", &ItemUnitInfoSkelvane::title);
  type.Field("icon", &ItemUnitInfoSkelvane::icon);
  type.Field("stateImage", &ItemUnitInfoSkelvane::stateImage);
  type.Field("stateGlow", &ItemUnitInfoSkelvane::stateGlow);
  type.Field("stateRoot", &ItemUnitInfoSkelvane::stateRoot);
  type.Field("lockedRect", &ItemUnitInfoSkelvane::lockedRect);
  type.Field("warningPlace", &ItemUnitInfoSkelvane::warningPlace);
  type.Field("viewUpgradeWarning", &ItemUnitInfoSkelvane::viewUpgradeWarning);
  type.Field("viewState", &ItemUnitInfoSkelvane::viewState);
  type.Field("chainColorSwitcher", &ItemUnitInfoSkelvane::chainColorSwitcher);
  type.Field("button", &ItemUnitInfoSkelvane::button);
  type.Field("selectedColor", &ItemUnitInfoSkelvane::selectedColor);
  type.Field("unselectedColor", &ItemUnitInfoSkelvane::unselectedColor);
  type.Field("energyColorPrefix", &ItemUnitInfoSkelvane::energyColorPrefix);
}
ENGINE_TYPE(ItemUnitInfoSkelvane)

}  // namespace Morvik
