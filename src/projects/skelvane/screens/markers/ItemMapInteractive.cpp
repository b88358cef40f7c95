/*
 * Turns an object's place in the world into one on the plan of the map and keeps a marker there.
 * Initialize binds the marker to its object and picks the look of one that moves or one that is
 * static. A static one is placed then and whenever it is enabled, a moving one also in each frame
 * while there is a local unit. The marker goes when its object is destroyed.
 */
#include "projects/skelvane/screens/markers/ItemMapInteractive.h"

#include "combat/interaction/LocalUnit.h"
#include "core/helpers/ExtensionMethods.h"
#include "data/levels/IMapEntity.h"
#include "engine/maths/Vector3.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/layout/Rectangle.h"
#include "ui/displays/ImageColorSwitcher.h"
#include "units/controllers/IUnitController.h"
#include "world/levels/IScenesManager.h"
#include "world/maps/IMapObject.h"

namespace Morvik {

void ItemMapInteractive::Initialize(const Params& parameters) {
  mapObject_ = parameters.Get<IMapObject>();
  // All that follows in this method reads the object.
  if (!mapObject_) return DestroySelf();
  mapObject_->OnDestroyObject().Add(this, &ItemMapInteractive::DestroySelf);
  if (const std::string picture = mapObject_->MapIcon(); !picture.empty())
    ExtensionMethods::SafeSetSprite(alertIcon, picture);
  if (alpha) alpha->blocksPointer = false;
  rotator->SetLocalEulerAngles({0, 0, -180});
  const bool isStatic = mapObject_->IsMapStatic();
  ExtensionMethods::SafeSetGOstate(staticBGPlace, isStatic);
  ExtensionMethods::SafeSetGOstate(arrowBGPlace, !isStatic);
  ExtensionMethods::SafeSetGOstate(directionalArrow, !isStatic && mapObject_->IsMyPoint());
  // The first sibling is drawn first, so markers that move lie over static ones.
  if (isStatic) transform->SetSiblingIndex(0);
  UpdatePosition();
}

// The switches have their colours only once the map has been open.
void ItemMapInteractive::WhenStarted() {
  if (mapObject_) TeamState::Paint(colorSwitches, teamStates, mapObject_->Team());
}

void ItemMapInteractive::WhenDestroyed() {
  // Takes back what Initialize added, or the object would later call a marker that is gone.
  if (mapObject_) mapObject_->OnDestroyObject().RemoveAll(this);
}

void ItemMapInteractive::ShowLevel(int32_t level) {
  object->SetActive(mapObject_ && mapObject_->ShowOnMap() && mapObject_->MapLevel() == level);
}

void ItemMapInteractive::EachFrame() {
  if (mapObject_ && !mapObject_->IsMapStatic() && LocalUnit::Current()) UpdatePosition();
}

void ItemMapInteractive::UpdatePosition() {
  IMapEntity* map = mapObject_ && mapObject_->MapPoint() ? ScenesManager()->Current() : nullptr;
  if (!map) return;
  const engine::Vector3 extent = map->RightBottomPoint() - map->LeftTopPoint();
  // Both are divisors below.
  if (extent.x == 0 || extent.z == 0) return;
  const engine::Vector3 place = mapObject_->MapPoint()->Position() - map->LeftTopPoint();
  auto* own = As<engine::Rectangle>(transform);
  const engine::Rectangle* plan = own->Outer();
  // Place and extent are measured from the same corner, so their quotient is the share of the way
  // across. With an extent of 200 in x and -100 in z, a place at (50, -25) is a quarter along
  // both; on a plan of 1000 by 800 that gives (250, -200). The minus leads down from the upper
  // edge.
  own->SetAnchoredPosition({plan->Width() * place.x / extent.x, -plan->Height() * place.z / extent.z});
  // Undoes the zoom: on a plan scaled by 2 the marker gets 0.5.
  own->SetLocalScale(engine::Vector3::One() / plan->LocalScale().x);
  if (!mapObject_->IsMapStatic() && mapObject_->IsMyPoint())
    rotator->SetLocalEulerAngles({0, 0, mapObject_->Angle()});
  // Comes after the turn of the rotator, so that the icon stays upright at any angle.
  alertIcon->transform->SetEulerAngles({});
}

void ItemMapInteractive::Describe(engine::Type& type) {
  type.Field("alertIcon", &ItemMapInteractive::alertIcon);
  type.Field("rotator", &ItemMapInteractive::rotator);
  type.Field("directionalArrow", &ItemMapInteractive::directionalArrow);
  type.Field("arrowBGPlace", &ItemMapInteractive::arrowBGPlace);
  type.Field("staticBGPlace", &ItemMapInteractive::staticBGPlace);
  type.Field("alpha", &ItemMapInteractive::alpha);
  type.Field("colorSwitches", &ItemMapInteractive::colorSwitches);
  type.Field("teamStates", &ItemMapInteractive::teamStates);
  type.Field("view", &ItemMapInteractive::view);
}
ENGINE_TYPE(ItemMapInteractive)

}  // namespace Morvik
