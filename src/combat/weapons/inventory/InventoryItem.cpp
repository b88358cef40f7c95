/*
 * Makes a scene object an inventory item that can be dropped. The object's name doubles as its
 * description, so SetDescription renames the object itself.
 */
#include "combat/weapons/inventory/InventoryItem.h"

#include "core/messages/Message.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik::WEAPONS {

void InventoryItem::Drop() {
  // Detached before the event, so that subscribers see the item already without a parent.
  transform->SetParent(nullptr);
  Event(Message::ItemDropped, {});
}

std::string InventoryItem::Description() { return "[InventoryItem] " + object->name; }

void InventoryItem::SetDescription(const std::string& description) { object->name = description; }

std::string InventoryItem::ToString() {
  return engine::Text::Format("{0}=>[Type: {1}; Weight: {2}]", object->name, itemType, weight);
}

void InventoryItem::Describe(engine::Type& type) {
  type.Field("id", &InventoryItem::id);
  type.Field("weight", &InventoryItem::weight);
  type.Field("itemType", &InventoryItem::itemType);
}
ENGINE_TYPE(InventoryItem)

}  // namespace Morvik::WEAPONS
