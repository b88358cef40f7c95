/*
 * Offers an item on the map and hands it to the first actor once the timer completes. GetAvailable
 * checks what that actor already holds, and TimerComplete tells the listeners before the pick-up.
 * With resetOnComplete the same object is then moved away and brought back instead of being
 * replaced.
 */
#include "projects/skelvane/map/processors/InteractiveSimpleProcessorInventoryItem.h"

#include "combat/interaction/IActor.h"
#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "core/values/Clamper.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/skelvane/abilities/inventory/UnitInventory.h"
#include "projects/skelvane/map/MapUnits.h"
#include "units/controllers/IUnitController.h"
#include "units/models/items/ItemModelLoader.h"

namespace Morvik {

namespace {

// Gives null when the actor has no unit or its inventory is of another kind; GetAvailable then
// allows the item, and TimerComplete skips the pick-up.
UnitInventory* InventoryOf(IActor* actor) {
  IUnitController* unit = MapUnits::UnitOf(actor);
  return unit ? As<UnitInventory>(unit->Inventory()) : nullptr;
}

}  // namespace

void InteractiveSimpleProcessorInventoryItem::WhenStarted() {
  InteractiveSimpleProcessorTimer::WhenStarted();
  if (modelLoader && !modelLoader->ModelTransform()) LoadModel();
}

void InteractiveSimpleProcessorInventoryItem::SetItem(const std::string& itemId) {
  if (itemId == inventoryItem.referenceId) return;
  inventoryItem = {ReferenceType::Abilities, itemId};
  LoadModel();
}

// With an empty item the loader is left as it is.
void InteractiveSimpleProcessorInventoryItem::LoadModel() {
  if (modelLoader && !inventoryItem.IsEmpty()) modelLoader->Init(inventoryItem.Data());
}

// An actor who already holds the item may take more unless `single` is set or its usages have
// peaked. A maximum of 0 or less means no limit.
bool InteractiveSimpleProcessorInventoryItem::GetAvailable(IActor* actor) {
  UnitInventory* inventory = InventoryOf(actor);
  if (!inventory || !inventory->Items().contains(inventoryItem.referenceId)) return true;
  if (single) return false;
  Settings* held = actor->Owner()->GetAbilitySettings(inventoryItem.referenceId);
  if (!held) return true;
  const Clamper* usages = held->Get(SettingName::Usages);
  return usages->max <= 0 || !usages->Peaked();
}

// The actors and the inventory are read before ClearCoroutines, as both are needed after it. A
// completion from the net is not sent on, but the pick-up still happens.
void InteractiveSimpleProcessorInventoryItem::TimerComplete(bool net) {
  OnUpdate()(0);
  if (!net) onCompleteSender();
  const std::vector<Ref<IActor>> tookPart = actors;
  const Link<UnitInventory> inventory = InventoryOf(FirstActor());
  ClearCoroutines();
  onComplete(tookPart);
  if (inventory) inventory->PickUp(inventoryItem);
  if (resetOnComplete) Start(Respawn());
}

Routine InteractiveSimpleProcessorInventoryItem::Respawn() {
  // Far away, so that it leaves the reach of everybody near and enters it anew.
  transform->SetLocalPosition({10000, 10000, 10000});
  SetAvailable(false);
  if (auto* interactive = As<InteractiveSimpleBehaviour>(behaviour.Get())) {
    interactive->StopInteractions();
    interactive->SetVisible(false);
  }
  co_await Seconds(1);
  ResetTimer();
  // The resting place is the parent's origin, so a local offset given to this object would be lost
  // at the first respawn.
  transform->SetLocalPosition(engine::Vector3::Zero());
  SetAvailable(true);
}

void InteractiveSimpleProcessorInventoryItem::Describe(engine::Type& type) {
  using Self = InteractiveSimpleProcessorInventoryItem;
  type.Field("inventoryItem", &Self::inventoryItem);
  type.Field("modelLoader", &Self::modelLoader);
  type.Field("single", &Self::single);
}
ENGINE_TYPE(InteractiveSimpleProcessorInventoryItem)

}  // namespace Morvik
