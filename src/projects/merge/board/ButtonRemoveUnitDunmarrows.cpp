/*
 * Shows a drop target while a unit is dragged, and empties the slot of a unit that lands on it. UI
 * messages drive its size: the start of a drag sets isOffered_ and grows it, the end clears the
 * flag and shrinks it. Pointer events only change the highlight in between. A drop closes the
 * target first, then goes through the drag and drop service, and OnDropObject does the removal.
 */
#include "projects/merge/board/ButtonRemoveUnitDunmarrows.h"

#include "core/helpers/ExtensionMethods.h"
#include "economy/tutorials/DataTutorial.h"
#include "engine/device/Input.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Outline.h"
#include "media/tweens/TweenExtensions.h"
#include "projects/merge/board/ItemUnitDunmarrows.h"
#include "projects/merge/data/board/DataSlot.h"
#include "projects/merge/hud/HarbourEffect.h"
#include "world/input/IDragAndDropController.h"

namespace Morvik {

namespace {

// Width and height go to zero, while depth keeps its scale of 1.
constexpr engine::Vector3 hidden = {0, 0, 1};

}  // namespace

void ButtonRemoveUnitDunmarrows::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  SetOutline(false);
  if (scalingEffectPlace) scalingEffectPlace->SetLocalScale(hidden);
}

// The end of a drag is handled at any step, the start only after step 14: at 14 nothing grows, at
// 15 it does. Without tutorial data it isn't offered.
void ButtonRemoveUnitDunmarrows::Reaction(Message message, const Params&) {
  constexpr int64_t lastStepWithout = 14;
  const Morvik::DataTutorial* tutorial = DataTutorial();
  if (message == Message::DragUnitEnd) {
    DragUnitEnd();
  } else if (message == Message::DragUnitStart && tutorial && tutorial->Step() > lastStepWithout) {
    DragUnitStart();
  }
}

void ButtonRemoveUnitDunmarrows::DragUnitStart() {
  isOffered_ = true;
  Scale(engine::Vector3::One(), growUpTime, growUpWait);
}

void ButtonRemoveUnitDunmarrows::DragUnitEnd() {
  isOffered_ = false;
  SetOutline(false);
  Scale(hidden, hideTime, hideWait);
}

// Starts from the present scale, so a drag that ends at half size shrinks from 0.5 without a jump.
// Older tweens are stopped first, or two would write the same scale.
void ButtonRemoveUnitDunmarrows::Scale(const engine::Vector3& target, float time, float delay) {
  if (!scalingEffectPlace) return;
  TweenExtensions::StopAllTweens(scalingEffectPlace);
  TweenExtensions::Tween(scalingEffectPlace, {}, TweenParameter::Scale, scalingEffectPlace->LocalScale(),
                         target, time, delay, TweenMode::OneWay, 1, true);
}

void ButtonRemoveUnitDunmarrows::SetOutline(bool isOn) {
  if (outline) outline->SetEnabled(isOn);
  ExtensionMethods::SafeSetGOstate(warning, isOn);
}

// The pointer can pass here without a drag, so both the flag and a held key are needed before it
// lights up.
void ButtonRemoveUnitDunmarrows::OnBeginDrag() {
  const auto& input = engine::Client::Current().Of<engine::Input>();
  if (!isOffered_ || (!input.IsHeld(engine::Key::Primary) && !input.IsHeld(engine::Key::Secondary))) return;
  SetOutline(true);
  if (scalingEffectPlace) scalingEffectPlace->SetLocalScale({1.2f, 1.2f, 1.2f});
}

// The pointer also leaves it when it shrinks away after the drag.
void ButtonRemoveUnitDunmarrows::OnEndDrag() {
  SetOutline(false);
  if (isOffered_ && scalingEffectPlace) scalingEffectPlace->SetLocalScale(engine::Vector3::One());
}

// The order matters: OnEndDrag restores scale 1 only while isOffered_ is set, and DragUnitEnd
// clears it. So the shrinking begins at 1, not at the highlighted 1.2.
void ButtonRemoveUnitDunmarrows::OnDrop() {
  OnEndDrag();
  DragUnitEnd();
  if (auto* service = DragAndDrop()) service->DropObject(this);
}

// Other kinds of draggable objects are ignored. The view isn't touched here; only its slot
// changes.
void ButtonRemoveUnitDunmarrows::OnDropObject(IDraggableObject* draggableObject) {
  auto* dragged = As<ItemUnitDunmarrows>(draggableObject);
  if (!dragged || draggableObject->Type() != DraggableObjectType::Unit) return;
  dragged->DataSlot()->SetUnit("", UnitAction::Removed);
  ExtensionsBase::Reaction(StaticType::UI, Message::UnitTrashed, {});
  PlaySound(soundRemoveUnit);
  HarbourEffect::Play(effectRemoveUnit, transform);
}

void ButtonRemoveUnitDunmarrows::Describe(engine::Type& type) {
  type.Field("outline", &ButtonRemoveUnitDunmarrows::outline);
  type.Field("warning", &ButtonRemoveUnitDunmarrows::warning);
  type.Field("scalingEffectPlace", &ButtonRemoveUnitDunmarrows::scalingEffectPlace);
  type.Field("growUpWait", &ButtonRemoveUnitDunmarrows::growUpWait);
  type.Field("growUpTime", &ButtonRemoveUnitDunmarrows::growUpTime);
  type.Field("hideWait", &ButtonRemoveUnitDunmarrows::hideWait);
  type.Field("hideTime", &ButtonRemoveUnitDunmarrows::hideTime);
  type.Field("soundRemoveUnit", &ButtonRemoveUnitDunmarrows::soundRemoveUnit);
  type.Field("effectRemoveUnit", &ButtonRemoveUnitDunmarrows::effectRemoveUnit);
  type.Method("OnBeginDrag", &ButtonRemoveUnitDunmarrows::OnBeginDrag);
  type.Method("OnEndDrag", &ButtonRemoveUnitDunmarrows::OnEndDrag);
  type.Method("OnDrop", &ButtonRemoveUnitDunmarrows::OnDrop);
}
ENGINE_TYPE(ButtonRemoveUnitDunmarrows)

}  // namespace Morvik
