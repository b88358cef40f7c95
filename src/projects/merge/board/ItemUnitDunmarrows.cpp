/*
 * Shows the unit of one DataSlot, either in a box that falls and is opened by a click, or as an
 * icon that can be dragged. The slot's state decides what is allowed: Hidden can be opened, Normal
 * can be dragged or dropped on, Busy can only be called back. Drops end in Swap or Merge, which
 * write to the slots. A merge takes the dragged unit out of its slot at once and stores the result
 * in nextUnit_ until CompleteMerge places it. That method therefore also runs before a save and
 * when the view is disabled.
 */
#include "projects/merge/board/ItemUnitDunmarrows.h"

#include <utility>

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/IEventsQueue.h"
#include "core/messages/Message.h"
#include "core/services/OptionalServices.h"
#include "data/profile/IProfileCommon.h"
#include "economy/tutorials/DataTutorials.h"
#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "media/effects/IEffects.h"
#include "media/tweens/TweenExtensions.h"
#include "projects/merge/board/RateUsHelperDunmarrows.h"
#include "projects/merge/data/board/DataSlots.h"
#include "projects/merge/data/profile/ProfileDunmarrows.h"
#include "projects/merge/data/units/DataUnitMerge.h"
#include "projects/merge/hud/HarbourEffect.h"
#include "services/analytics/IAnalytics.h"
#include "ui/pages/Page.h"
#include "world/input/IDragAndDropController.h"

namespace Morvik {

namespace {

// Goes to the UI subscribers; the remove button, for one, grows and shrinks by the drag messages
// sent this way.
void Tell(Message message, const Params& parameters = {}) {
  ExtensionsBase::Reaction(StaticType::UI, message, parameters);
}

}  // namespace

// False for every state while there is no slot, so callers needn't check for one.
bool ItemUnitDunmarrows::IsIn(UnitState state) const { return dataSlot_ && dataSlot_->State == state; }

// Null without a slot or when the slot has no unit data.
ReferenceUnit* ItemUnitDunmarrows::Unit() const {
  DataUnitMerge* unit = dataSlot_ ? dataSlot_->DataUnit() : nullptr;
  return unit ? unit->Reference() : nullptr;
}

// What it shows

void ItemUnitDunmarrows::Initialize(const Params& parameters) {
  // Both buttons lead to OnReturnClick, which ignores them unless the unit is Busy. So a click on
  // the unit itself calls it back as well.
  caseLayer_ = parameters.Get<int32_t>();
  dataSlot_ = parameters.Get<Morvik::DataSlot>();
  for (engine::Button* button : {returnButton.Get(), mainButton.Get()}) {
    if (button) button->clicked.Add(this, &ItemUnitDunmarrows::OnReturnClick);
  }
  object->name = "ItemUnitDunmarrows";
  MakeHighlighter();
  UpdateInfo();
  // UpdateInfo has just switched icon1 on for an open unit. One icon is enough until a merge needs
  // the second.
  ExtensionMethods::SafeSetGOstate(icon1, false);
  if (auto* service = DragAndDrop()) service->OnSetDraggable().Add(this, &ItemUnitDunmarrows::OnSetDraggable);
}

// Copies the slot's present unit and state into the view. The stored unitId_ is what the slot's
// view compares to choose between a refresh and a new item, and what CompleteMerge uses to see
// whether the slot still holds this unit.
void ItemUnitDunmarrows::UpdateInfo() {
  unitId_ = dataSlot_->UnitId;
  ReferenceUnit* unit = Unit();
  if (!unit) return;
  if (unit->level != currentLevel_) {
    currentLevel_ = unit->level;
    ExtensionMethods::SafeSetText(level, engine::ToText(currentLevel_));
  }
  const bool isHidden = IsIn(UnitState::Hidden), isBusy = IsIn(UnitState::Busy);
  ExtensionMethods::SafeSetGOstate(caseImage, isHidden);
  ExtensionMethods::SafeSetGOstate(caseShade, isHidden);
  ExtensionMethods::SafeSetGOstate(icon0, !isHidden);
  ExtensionMethods::SafeSetGOstate(icon1, !isHidden);
  // Gold and Shop boxes have their own pictures, and any other type gets the usual one. The shade
  // uses the same picture, so its outline fits the box above it.
  const UnitBoxType box = dataSlot_->BoxType;
  engine::Sprite* picture = box == UnitBoxType::Gold   ? caseGold
                            : box == UnitBoxType::Shop ? caseShop
                                                       : caseUsual;
  for (engine::Image* part : {caseImage.Get(), caseShade.Get()})
    ExtensionMethods::SafeSetSprite(part, picture);
  // Both icons carry the same picture, so that a merge looks like two equal units meeting.
  for (engine::Image* icon : {icon0.Get(), icon1.Get()}) ExtensionMethods::SafeSetSprite(icon, Sprite());
  ExtensionMethods::SafeSetAlpha(group, isBusy ? 0.3f : 1);
  ExtensionMethods::SafeSetGOstate(returnButton, isBusy);
  ExtensionMethods::SafeSetGOstate(levelHolder, !isHidden && currentLevel_ >= 0);
  if (isHidden) Fall();
}

std::string ItemUnitDunmarrows::Icon() { return Unit() ? Unit()->icon : ""; }

engine::Sprite* ItemUnitDunmarrows::Sprite() { return Unit() ? Unit()->GetSprite({"slot", "hr"}) : nullptr; }

// The box

void ItemUnitDunmarrows::Fall() {
  constexpr engine::Vector3 place = {5, -2, 0};
  if (!caseImage) return;
  TweenExtensions::StopAllTweens(caseImage->transform);
  TweenExtensions::TweenPosition(caseImage->transform, {this, &ItemUnitDunmarrows::OnLanding}, place + fall,
                                 place, 1, TweenMode::OneWay, 1, 0);
}

// Before landing the layer is only remembered, because the falling box must stay in front of the
// rows. OnLanding applies it.
void ItemUnitDunmarrows::SetLayer(int32_t layer) {
  caseLayer_ = layer;
  if (caseCanvas && landed_) caseCanvas->sortingOrder = layer;
}

void ItemUnitDunmarrows::OnLanding() {
  // Has to be set before SetLayer, which would otherwise only store the layer and leave the box in
  // front.
  landed_ = true;
  ExtensionMethods::SafeSetGOstate(caseShade, false);
  SetLayer(caseLayer_);
  Tell(Message::LandingBox);
  PlaySound(soundLandingCase);
  HarbourEffect::Play(effectLandingCase, transform);
}

// A box in the air can't be opened. Since only OnLanding sets landed_, a unit that came without a
// box ignores this click too.
void ItemUnitDunmarrows::OnPointerClick(int32_t) {
  if (!landed_) return;
  if (IsIn(UnitState::Hidden)) {
    dataSlot_->SetState(UnitState::Normal);
    PlaySound(soundOpenCase);
    HarbourEffect::Play(effectOpenCase, transform);
    Tell(Message::OpenBox);
  }
  // An opened unit may have both icons on after UpdateInfo. During a merge icon1 must stay
  // visible, as it is one of the two moving parts.
  if (!isMerging_) ExtensionMethods::SafeSetGOstate(icon1, false);
}

void ItemUnitDunmarrows::OnPointerDown(int32_t) {
  DebugTools::Log(this, DebugSubject::PROG, object->name + " on mouse click!");
}

void ItemUnitDunmarrows::OnPointerUp(int32_t) {
  DebugTools::Log(this, DebugSubject::PROG, object->name + " OnPointerUp!");
}

// The track

void ItemUnitDunmarrows::PutIntoWay() {
  // The state changes before the message goes out, so listeners already find the unit Busy.
  dataSlot_->SetState(UnitState::Busy);
  PlaySound(soundPutUnitToWay);
  Tell(Message::PutUnitToWay);
}

void ItemUnitDunmarrows::OnReturnClick() {
  // Clicks of mainButton arrive here in every state, and only a Busy unit has somewhere to return
  // from.
  if (!IsIn(UnitState::Busy)) return;
  PlaySound(soundReturnUnit);
  dataSlot_->SetState(UnitState::Normal);
  Tell(Message::ReturnUnit);
}

// Dragging it

void ItemUnitDunmarrows::OnStartDrag() {
  // A closed box and a unit on the track stay where they are.
  if (IsIn(UnitState::Normal)) OnStartDragObject();
}

// A merging unit can't be picked up: its slot is about to receive the result, and this view will
// be replaced.
void ItemUnitDunmarrows::OnStartDragObject() {
  auto* service = DragAndDrop();
  if (isMerging_ || !service) return;
  Tell(Message::DragUnitStart);
  PlaySound(soundStartUnitDrag);
  service->StartDragObject(this);
  ExtensionMethods::SafeSetAlpha(group, 0.5f);
}

void ItemUnitDunmarrows::OnEndDrag() {
  // Sent whatever the state is, so that listeners such as the remove button close even when the
  // unit is no longer Normal.
  Tell(Message::DragUnitEnd);
  if (!IsIn(UnitState::Normal)) return;
  OnEndDragObject();
  if (auto* service = DragAndDrop()) service->EndDragObject(this);
}

void ItemUnitDunmarrows::OnEndDragObject() { ExtensionMethods::SafeSetAlpha(group, 1); }

// Takes the effect once and keeps it switched off under effectParent, so that each drag only has
// to toggle it. WhenDestroyed gives it back to the pool. Without a parent, the service or a
// particle system there is no highlighter, and OnSetDraggable does nothing.
void ItemUnitDunmarrows::MakeHighlighter() {
  IEffects* effects = effectParent ? Effects() : nullptr;
  engine::Transform* effect = effects ? effects->Play(effectMergeHighlighter, effectParent->Position(),
                                                      engine::Quaternion::Identity())
                                      : nullptr;
  highlighter_ = effect ? effect->object->Get<engine::ParticleSystem>() : nullptr;
  if (!highlighter_) return;
  effect->object->SetActive(false);
  effect->SetParent(effectParent, false);
  effect->SetLocalPosition({0, 0, -5});
}

// Null means that nothing is dragged any more, and the glow goes out. Otherwise it marks the units
// of equal level: while a unit of level 3 is dragged, the other Normal ones of level 3 light up
// and one of level 4 doesn't.
void ItemUnitDunmarrows::OnSetDraggable(IDraggableObject* draggableObject) {
  if (!highlighter_ || !IsIn(UnitState::Normal)) return;
  if (!draggableObject) return highlighter_->object->SetActive(false);
  auto* dragged = As<ItemUnitDunmarrows>(draggableObject);
  if (!dragged || dragged == this || draggableObject->Type() != DraggableObjectType::Unit) return;
  const bool isEqual = dragged->currentLevel_ == currentLevel_;
  highlighter_->object->SetActive(isEqual);
  if (isEqual) highlighter_->Play();
}

// Dropping another one on it

void ItemUnitDunmarrows::OnDrop() {
  // It must come home first.
  if (IsIn(UnitState::Busy) && returnButton)
    TweenExtensions::TweenScale(returnButton->transform, {}, engine::Vector3::One(), {1.7f, 1.7f, 1}, 0.2f,
                                TweenMode::PingPong, 3);
  // A closed box takes no drop, and neither does a Busy unit, which only makes its return button
  // pulse.
  if (!IsIn(UnitState::Normal)) return;
  if (auto* service = DragAndDrop()) service->DropObject(this);
}

// Equal levels merge and different ones change places: a 3 on a 3 merges, a 3 on a 4 swaps.
// Nothing happens while a merge is running or when either side has no unit.
void ItemUnitDunmarrows::OnDropObject(IDraggableObject* draggableObject) {
  auto* tutorials = GetDatas<DataTutorials>(ReferenceType::Tutorials);
  // Matches any tutorial id that contains this text. During such a tutorial units neither merge
  // nor swap.
  if (tutorials && tutorials->CurrentTutorialID().find("deleteShip") != std::string::npos) return;
  auto* dragged = As<ItemUnitDunmarrows>(draggableObject);
  if (isMerging_ || !dragged || draggableObject->Type() != DraggableObjectType::Unit) return;
  if (!Unit() || !dragged->Unit()) return;
  if (dragged->Unit()->level != Unit()->level) return Swap(dragged->DataSlot());
  Merge(dragged->DataSlot());
}

void ItemUnitDunmarrows::Swap(Morvik::DataSlot* other) {
  // Slots and ids are copied before the first change, because SetUnit overwrites an id and makes
  // the slot replace its view. With X in from and Y in to, from becomes Y and to becomes X;
  // reading from again instead would put Y into both.
  const Ref<Morvik::DataSlot> from = other, to = dataSlot_;
  const std::string dragged = from->UnitId, own = to->UnitId;
  from->SetUnit(own, UnitAction::Moved);
  to->SetUnit(dragged, UnitAction::Moved);
  PlaySound(soundSwapUnits);
}

// Level 49 is the last that may merge, and there must be a next unit. Otherwise it returns before
// anything has changed, and the dragged unit keeps its slot.
void ItemUnitDunmarrows::Merge(Morvik::DataSlot* other) {
  constexpr int64_t highestMerged = 49;
  ReferenceUnit* next = Unit()->level <= highestMerged ? Unit()->NextUnit() : nullptr;
  if (!next) return;
  // All this is recorded before the other slot is cleared. From then on the dragged unit is in no
  // slot, so a save in the middle of the animation would lose it; the BeforeSave handler finishes
  // the merge first.
  isMerging_ = true;
  nextUnit_ = next;
  merged_ = other->UnitId;
  if (auto* profile = As<ProfileDunmarrows>(Profile()))
    profile->BeforeSave.Add(this, &ItemUnitDunmarrows::CompleteMerge);
  other->SetUnit("", UnitAction::Removed);

  ExtensionMethods::SafeSetGOstate(icon1, true);
  // Each icon moves sideways by three quarters of its width and comes back. With a width of 100,
  // icon0 goes 75 to the left and icon1 75 to the right.
  const auto part = [](engine::Image* icon, float widths, const engine::Event<>& callback) {
    const engine::Vector3 target =
        icon->transform->LocalPosition() + engine::Vector3{icon->rectangle->Width() * widths, 0, 0};
    TweenExtensions::TweenPosition(icon->transform, callback, target, 0.15f, TweenMode::PingPong);
  };
  part(icon0, -0.75f, {this, &ItemUnitDunmarrows::CompleteMerge});
  part(icon1, 0.75f, {this, &ItemUnitDunmarrows::OnMergeAnimated});
}

// Lets the view be dragged and dropped on again, both of which isMerging_ blocks.
void ItemUnitDunmarrows::OnMergeAnimated() {
  ExtensionMethods::SafeSetGOstate(icon1, false);
  isMerging_ = false;
}

// May be called by the animation, a save or the disabling of the view, in any order. Taking
// nextUnit_ out at the start makes the first call do the work and later ones return. This also
// covers a nested call, when the change of the slot ends this very view.
void ItemUnitDunmarrows::CompleteMerge() {
  const Ref<ReferenceUnit> next = std::exchange(nextUnit_, nullptr);
  if (!next) return;
  if (auto* profile = As<ProfileDunmarrows>(OptionalServices::Profile()))
    profile->BeforeSave.Remove(this, &ItemUnitDunmarrows::CompleteMerge);
  // This view goes as soon as its slot changes, and a tween would miss its target.
  for (engine::Image* icon : {icon0.Get(), icon1.Get()}) {
    if (icon) TweenExtensions::StopAllTweens(icon->transform);
  }
  // Still the same kind, so the merge goes ahead. If the slot has changed meanwhile, the dragged
  // unit goes back to the board in a free slot under the id kept in merged_.
  if (dataSlot_->UnitId == unitId_) return OnMerge(next);
  // The slot holds something else by now, so there is nothing left to merge with.
  auto* slots = GetDatas<DataSlots>(ReferenceType::Slots);
  if (Morvik::DataSlot* free = slots ? slots->GetFree() : nullptr) free->SetUnit(merged_, UnitAction::Moved);
}

// The slot's view puts another item in the place of this one as soon as the slot changes.
void ItemUnitDunmarrows::OnMerge(ReferenceUnit* nextUnit) {
  DebugTools::Warning(this, DebugSubject::PROG, "NextUnit != null: {0}", nextUnit->Id());
  // Comes before the rest, since the unit data read next must be that of the new unit.
  dataSlot_->SetUnit(nextUnit->Id(), UnitAction::Merged);
  // The new ship comes before the new level that it may bring.
  DataUnitMerge* unit = dataSlot_->DataUnit();
  // Only a unit whose OwnNumber is 1 is announced; further ones of its kind just bring the reward.
  if (unit && unit->OwnNumber() == 1) Announce(nextUnit);
  if (auto* payer = OptionalServices::Profile()) nextUnit->rewardOnCreate->Pay(payer, {}, 1);
  HarbourEffect::Play(effectMerge, transform);
  PlaySound(soundMerge);
  Tell(Message::MergeUnit, {transform, nextUnit->level});
}

// Queues the page of the new unit, may ask for a rating, and reports the unlock. Each part depends
// on its own service or helper, so a missing one doesn't stop the others. The rating starts with
// level 6, as 5 is still excluded.
void ItemUnitDunmarrows::Announce(ReferenceUnit* nextUnit) {
  constexpr int32_t priority = 5;
  constexpr int64_t lastLevelWithoutRating = 5;
  if (IEventsQueue* queue = OptionalServices::EventsQueue())
    queue->AddToQueue(StaticType::UI, Message::RequestPage, true, priority, {Page::NewResearch, nextUnit});
  if (rateUsHelper && nextUnit->level > lastLevelWithoutRating) rateUsHelper->Init(Payer(), nullptr);
  if (IAnalytics* analytics = OptionalServices::Analytics()) {
    auto* data = New<engine::Dictionary>();
    data->Set("ship_id", nextUnit->Id());
    data->Set("ship_rank", nextUnit->level);
    analytics->SendEvent("ship_unlock", data);
  }
}

// Its end

void ItemUnitDunmarrows::WhenDisabled() { CompleteMerge(); }

// Tweens are stopped while their targets still exist; the base class ends the item after that.
void ItemUnitDunmarrows::DestroySelf() {
  StopTweens();
  ListItem::DestroySelf();
}

// Icons, box and return button are moved through transforms of their own, so stopping the tweens
// of the root alone wouldn't reach them. A merge cut short here is completed by WhenDisabled.
void ItemUnitDunmarrows::StopTweens() {
  TweenExtensions::StopAllTweens(transform);
  for (engine::Image* image : {icon0.Get(), icon1.Get(), caseImage.Get()}) {
    if (image) TweenExtensions::StopAllTweens(image->transform);
  }
  if (returnButton) TweenExtensions::StopAllTweens(returnButton->transform);
}

// The drag ends here too, so that the service doesn't go on with a view that is gone. Services are
// looked up as optional ones, and each step is skipped when its service is absent.
void ItemUnitDunmarrows::WhenDestroyed() {
  StopTweens();
  if (auto* service = As<IDragAndDropController>(OptionalServices::ByKey(StaticType::DragAndDropController)))
    service->EndDragObject(this);
  if (IEffects* effects = OptionalServices::Effects(); effects && highlighter_)
    effects->PutIntoPool(effectMergeHighlighter, highlighter_);
}

// The names are plain strings, so renaming a member in C++ leaves the registered name as it was.
// The methods listed are the handlers for the template's events.
void ItemUnitDunmarrows::Describe(engine::Type& type) {
  type.Field("caseImage", &ItemUnitDunmarrows::caseImage);
  type.Field("caseShade", &ItemUnitDunmarrows::caseShade);
  type.Field("icon0", &ItemUnitDunmarrows::icon0);
  type.Field("icon1", &ItemUnitDunmarrows::icon1);
  type.Field("level", &ItemUnitDunmarrows::level);
  type.Field("levelHolder", &ItemUnitDunmarrows::levelHolder);
  type.Field("mainButton", &ItemUnitDunmarrows::mainButton);
  type.Field("returnButton", &ItemUnitDunmarrows::returnButton);
  type.Field("group", &ItemUnitDunmarrows::group);
  type.Field("caseUsual", &ItemUnitDunmarrows::caseUsual);
  type.Field("caseShop", &ItemUnitDunmarrows::caseShop);
  type.Field("caseGold", &ItemUnitDunmarrows::caseGold);
  type.Field("caseCanvas", &ItemUnitDunmarrows::caseCanvas);
  type.Field("effectParent", &ItemUnitDunmarrows::effectParent);
  type.Field("rateUsHelper", &ItemUnitDunmarrows::rateUsHelper);
  type.Field("soundMerge", &ItemUnitDunmarrows::soundMerge);
  type.Field("effectMerge", &ItemUnitDunmarrows::effectMerge);
  type.Field("effectMergeHighlighter", &ItemUnitDunmarrows::effectMergeHighlighter);
  type.Field("soundOpenCase", &ItemUnitDunmarrows::soundOpenCase);
  type.Field("effectOpenCase", &ItemUnitDunmarrows::effectOpenCase);
  type.Field("soundLandingCase", &ItemUnitDunmarrows::soundLandingCase);
  type.Field("effectLandingCase", &ItemUnitDunmarrows::effectLandingCase);
  type.Field("soundReturnUnit", &ItemUnitDunmarrows::soundReturnUnit);
  type.Field("soundPutUnitToWay", &ItemUnitDunmarrows::soundPutUnitToWay);
  type.Field("soundStartUnitDrag", &ItemUnitDunmarrows::soundStartUnitDrag);
  type.Field("soundSwapUnits", &ItemUnitDunmarrows::soundSwapUnits);
  type.Method("OnStartDrag", &ItemUnitDunmarrows::OnStartDrag);
  type.Method("OnEndDrag", &ItemUnitDunmarrows::OnEndDrag);
  type.Method("OnDrop", &ItemUnitDunmarrows::OnDrop);
  type.Method("OnPointerClick", &ItemUnitDunmarrows::OnPointerClick);
  type.Method("OnPointerDown", &ItemUnitDunmarrows::OnPointerDown);
  type.Method("OnPointerUp", &ItemUnitDunmarrows::OnPointerUp);
  type.Method("OnReturnClick", &ItemUnitDunmarrows::OnReturnClick);
}
ENGINE_TYPE(ItemUnitDunmarrows)

}  // namespace Morvik
