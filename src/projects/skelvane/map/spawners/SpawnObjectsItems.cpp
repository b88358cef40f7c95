/*
 * Turns the common template into a particular item after it has been placed. SetUp looks up the
 * item by the spawner's type and passes its data to the parts found below the thing: the button,
 * its sounds and the processor that deals with the inventory. Each part is optional and is skipped
 * if the template lacks it.
 */
#include "projects/skelvane/map/spawners/SpawnObjectsItems.h"

#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "media/sound/players/SoundEventsContainerMono.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/data/characters/DataUnitsSkelvane.h"
#include "projects/skelvane/map/processors/InteractiveSimpleProcessorInventoryItem.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "units/spawning/Spawn.h"

namespace Morvik {

namespace {

// Falls back to the survivors while there is no unit data.
int64_t PlayersSide() {
  auto* characters = ExtensionsBase::GetDatas<DataUnitsSkelvane>(ReferenceType::Units);
  return characters ? characters->Team() : HuntTeams::survivors;
}

// The side for which the item's button is coloured.
int64_t SideOf(ReferenceAbility* item) {
  const bool isForOne = item->team == HuntTeams::survivors || item->team == HuntTeams::hunter;
  return isForOne ? item->team : PlayersSide();
}

}  // namespace

void SpawnObjectsItems::SetUp(engine::SceneObject* thing, Morvik::Spawn* point) {
  point->object->name = engine::ToText(type);
  auto* abilities = ExtensionsBase::GetRefs<ReferenceAbilities>(ReferenceType::Abilities);
  ReferenceAbility* item = abilities ? abilities->GetItemReference(type) : nullptr;
  // The thing stays on its point, but with the template's own settings.
  if (!item) return engine::Log::Error("No item has the spawn type " + point->object->name, this);

  if (auto* interactive = thing->GetBelow<InteractiveSimpleBehaviour>(true)) {
    SetUpButton(interactive, item);
    SetUpSound(interactive, item);
  }
  if (auto* processor = thing->GetBelow<InteractiveSimpleProcessorInventoryItem>(true)) {
    processor->SetSingle(item->singleInInventory);
    processor->SetBaseTime(item->useTime);
    processor->SetItem(item->Id());
  }
}

void SpawnObjectsItems::SetUpButton(InteractiveSimpleBehaviour* interactive, ReferenceAbility* item) {
  // An item for neither side in particular takes the colour of the local player's side, so its
  // border may differ between clients.
  const std::string color = SideOf(item) == HuntTeams::survivors ? "green" : "red";
  interactive->textKey = "actions." + item->logic + ".pick.label";
  interactive->SetIconBorder("UI/Icons/Actions/icon_action_border_" + color);
  // Values below 2 stay as they are and the others drop by 3: 2 becomes -1, 3 becomes 0 and 4
  // becomes 1.
  interactive->team = static_cast<int32_t>(item->team < 2 ? item->team : item->team - 3);
  interactive->useOnPickup = item->UseOnPickup();
  interactive->animationType = item->useType;
}

void SpawnObjectsItems::SetUpSound(InteractiveSimpleBehaviour* interactive, ReferenceAbility* item) {
  SoundEventsContainerMono* sounds = interactive->sounds;
  if (!sounds) return;
  constexpr std::string_view prefix = "items.";
  std::string sound = item->Id();
  // Sounds are named without the prefix: "items.lamp" plays "lamp". An id without it is used
  // whole.
  if (sound.starts_with(prefix)) sound.erase(0, prefix.size());
  // The callbacks hold their own copy of the name, since they run long after this method has
  // returned.
  interactive->onStartInteract.Add(sounds, [sounds, sound](IActor*) { sounds->Play(sound); });
  interactive->onCompleteStop.Add(sounds, [sounds, sound] { sounds->Stop(sound); });
}

void SpawnObjectsItems::Describe(engine::Type& type) { type.Field("team", &SpawnObjectsItems::team); }
ENGINE_TYPE(SpawnObjectsItems)

}  // namespace Morvik
