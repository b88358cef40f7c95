/*
 * Moves the picture of a unit round a closed way and pays its slot at certain points. Initialize
 * places it near the first point, EachFrame carries it towards the current one, and Reach chooses
 * the next, starting again after the last. The track panel supplies the factor K, which goes into
 * both the speed and the earnings. Drops and acceleration are passed on to the panel, while a
 * return only changes the state of the slot.
 */
#include "projects/merge/track/ItemUnitSpawnDunmarrows.h"

#include <algorithm>
#include "engine/objects/Type.h"

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/OptionalServices.h"
#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/objects/Text.h"
#include "engine/scene/Clock.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "media/effects/IEffects.h"
#include "projects/merge/data/board/DataSlot.h"
#include "projects/merge/data/units/DataUnitMerge.h"
#include "projects/merge/track/PanelTrack.h"
#include "units/navigation/Way.h"
#include "units/navigation/Waypoint.h"
#include "world/input/IDragAndDropController.h"

namespace Morvik {

using engine::Vector3;

void ItemUnitSpawnDunmarrows::Initialize(const Params& parameters) {
  way_ = parameters.Get<Morvik::Way>();
  panel_ = parameters.Get<PanelTrack>();
  dataSlot_ = parameters.Get<Morvik::DataSlot>();
  ReferenceUnit* unit = dataSlot_->DataUnit()->Reference();
  object->name = engine::Text::Format("ItemUnitDunmarrows [{0}_{1}]", unit->Id(), dataSlot_->Id());
  level->SetText(std::to_string(unit->level));
  // Without a sprite for the track, the icon keeps the picture it has.
  if (engine::Sprite* sprite = unit->GetSprite({"track"})) icon->SetSprite(sprite);

  // The way needs at least two points: the unit starts at the first and heads for the second.
  const std::vector<Ref<Waypoint>>& points = way_->Waypoints();
  const Vector3 start = points[0]->transform->LocalPosition();
  // Half a picture to the right of the point: with a start at x = -300 and a width of 80 it stands
  // at -260. This has to come before GoTo, because Swap compares this position with that of the
  // next point.
  transform->SetLocalPosition({start.x + HalfWidth(), start.y, 0});
  GoTo(points[1]);
  MakeEffects(!parameters.Get<bool>());
}

float ItemUnitSpawnDunmarrows::HalfWidth() const { return icon->rectangle->Width() / 2; }

// Only the first effect depends on isPutOn. The ones for earning and for the trail are attached in
// either case.
void ItemUnitSpawnDunmarrows::MakeEffects(bool isPutOn) {
  IEffects* effects = OptionalServices::Effects();
  if (!effects) return;
  const auto play = [&](int32_t id) { return effects->Play(id, transform->Position(), {}); };
  if (isPutOn) play(effectPutUnitToWay);
  // The particles are fetched once, stopped and kept, so that GetEarning can play them again at
  // each payment.
  if (engine::Transform* earning = play(effectGetEarningOnWay)) {
    getEarningParticles_ = earning->object->Get<engine::ParticleSystem>();
    earning->SetParent(transform);
    if (getEarningParticles_) getEarningParticles_->Stop();
  }
  if (engine::Transform* trail = play(effectTrail)) trail->SetParent(transform);
}

// Movement

void ItemUnitSpawnDunmarrows::EachFrame() {
  const float delta = engine::Client::Current().clock.Delta();
  DataUnitMerge* unit = dataSlot_ ? dataSlot_->DataUnit() : nullptr;
  // Without a unit in the slot the item stands still where it is.
  if (!unit || !currentWaypoint_) return;
  // The frame that uses up the delay does not move the unit either. With 0.15 and frames of 0.06
  // seconds it stands for three frames and moves in the fourth.
  if (delayMovement > 0) {
    delayMovement -= delta;
    return;
  }
  const Vector3 position = transform->LocalPosition();
  Vector3 way = currentWaypoint_->transform->LocalPosition() - position;
  // Depth must not count, or it would lengthen the distance and slow the movement in the plane.
  way.z = 0;
  const float distance = way.Length();
  // Not beyond the point, or a fast unit would swing about it for ever.
  const float step = std::min(unit->CurrentSpeed() * speed * panel_->K() * delta, distance);
  // At a distance of 50 and a step of 5 this adds a tenth of the way. The check keeps a unit that
  // is exactly on the point from dividing by zero.
  const Vector3 next = distance > 0 ? position + way * (step / distance) : position;
  // With a half width of 40, a distance of 45 and a step of 5 leave 40, which is not yet enough;
  // the next such step leaves 35 and reaches the point. The new position is set only afterwards,
  // so the payment and the turn still use the old one.
  if (distance - step < HalfWidth()) Reach(currentWaypoint_);
  transform->SetLocalPosition({next.x, next.y, 0});
}

void ItemUnitSpawnDunmarrows::Reach(Waypoint* waypoint) {
  if (waypoint->type == WaypointType::Finish || waypoint->type == WaypointType::Start) GetEarning();
  const std::vector<Ref<Waypoint>>& points = way_->Waypoints();
  // Relies on index being the place of the point in this list. With four points, index 3 leads
  // back to 0, which closes the lap.
  GoTo(points[(waypoint->index + 1) % points.size()]);
}

void ItemUnitSpawnDunmarrows::GoTo(Waypoint* waypoint) {
  currentWaypoint_ = waypoint;
  Swap();
}

void ItemUnitSpawnDunmarrows::Swap() {
  const bool isRight = currentWaypoint_->transform->LocalPosition().x >= transform->LocalPosition().x;
  // The picture looks to the left, so a scale of -1 mirrors it for the way to the right. A point
  // straight above or below counts as right.
  icon->transform->SetLocalScale({isRight ? -1.0f : 1.0f, 1, 1});
  ExtensionMethods::SafeSetGOstate(cargo, isRight);
}

void ItemUnitSpawnDunmarrows::GetEarning() {
  dataSlot_->Earning(panel_->K());
  PlaySound(soundGetEarningOnWay);
  if (getEarningParticles_) {
    // It stays where it is played.
    engine::Transform* place = getEarningParticles_->transform;
    // Under the unit the particles would travel along with it, so they move to the panel first and
    // are then put where the unit is now.
    place->SetParent(panel_->transform);
    place->SetPosition(transform->Position());
    getEarningParticles_->Play();
  }
  ExtensionsBase::Reaction(StaticType::UI, Message::Earnings, {});
}

// Pointers

void ItemUnitSpawnDunmarrows::OnAccelerate() { panel_->OnAccelerate(); }

void ItemUnitSpawnDunmarrows::OnDrop() { DragAndDrop()->DropObject(this); }

void ItemUnitSpawnDunmarrows::OnDropObject(IDraggableObject* draggableObject) {
  panel_->OnDropObject(draggableObject);
}

// Only the state of the slot changes here; the item does not remove itself.
void ItemUnitSpawnDunmarrows::OnReturnClick() { dataSlot_->SetState(UnitState::Normal); }

// Like the next two methods, it only writes to the log and changes nothing.
void ItemUnitSpawnDunmarrows::OnPointerClick() {
  DebugTools::Log(this, DebugSubject::DEV1, "{0} OnPointerClick!", object->name);
}

void ItemUnitSpawnDunmarrows::OnPointerDown() {
  DebugTools::Log(this, DebugSubject::DEV1, "{0} on mouse click!", object->name);
}

void ItemUnitSpawnDunmarrows::OnPointerUp() {
  DebugTools::Log(this, DebugSubject::DEV1, "{0} OnPointerUp!", object->name);
}

// After the first payment the particles hang under the panel and no longer under the unit, so they
// have to be given back to the pool here.
void ItemUnitSpawnDunmarrows::WhenDestroyed() {
  IEffects* effects = OptionalServices::Effects();
  if (effects && getEarningParticles_) effects->PutIntoPool(effectGetEarningOnWay, getEarningParticles_);
}

void ItemUnitSpawnDunmarrows::Describe(engine::Type& type) {
  using Item = ItemUnitSpawnDunmarrows;
  type.Field("icon", &Item::icon);
  type.Field("level", &Item::level);
  type.Field("speed", &Item::speed);
  type.Field("soundGetEarningOnWay", &Item::soundGetEarningOnWay);
  type.Field("effectGetEarningOnWay", &Item::effectGetEarningOnWay);
  type.Field("effectTrail", &Item::effectTrail);
  type.Field("effectPutUnitToWay", &Item::effectPutUnitToWay);
  type.Field("delayMovement", &Item::delayMovement);
  type.Field("cargo", &Item::cargo);
  type.Method("OnAccelerate", &Item::OnAccelerate);
  type.Method("OnDrop", &Item::OnDrop);
  type.Method("OnReturnClick", &Item::OnReturnClick);
  type.Method("OnPointerClick", &Item::OnPointerClick);
  type.Method("OnPointerDown", &Item::OnPointerDown);
  type.Method("OnPointerUp", &Item::OnPointerUp);
}
ENGINE_TYPE(ItemUnitSpawnDunmarrows)

}  // namespace Morvik
