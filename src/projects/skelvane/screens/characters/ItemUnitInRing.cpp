/*
 * Ties an item to a character's record, so that a change of the record calls the UpdateState of
 * the derived class.
 */
#include "projects/skelvane/screens/characters/ItemUnitInRing.h"

#include <string>

#include "core/messages/Subscriber.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/skelvane/data/characters/DataUnitSkelvane.h"
#include "screens/wallet/ItemSkelvane.h"

namespace Morvik {

DataUnitSkelvane* ItemUnitInRing::Data() const { return dataUnit_; }

std::string ItemUnitInRing::Description() { return "[ItemUnitInfo] " + object->name; }

void ItemUnitInRing::Bind(DataUnitSkelvane* unit) {
  // Leaves the old record first, so that it no longer calls this item. A null unit empties the id
  // but keeps the neighbours and the object's name.
  if (dataUnit_) dataUnit_->OnChangedItem.Remove(this, &ItemUnitInRing::UpdateState);
  dataUnit_ = unit;
  refId_ = unit ? unit->ReferenceId() : "";
  if (!unit) return;
  PreUnitID = NextUnitID = refId_;
  object->name = "ItemUnitInfo [" + refId_ + "]";
  unit->OnChangedItem.Add(this, &ItemUnitInRing::UpdateState);
  UpdateState();
}

ENGINE_TYPE(ItemUnitInRing)

}  // namespace Morvik
