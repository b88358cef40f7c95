/*
 * Shows how many places of the track are taken, as a row of lights and as a text such as 2/5.
 * Initial subscribes to changes of the slots and draws the first state; after that each change
 * calls UpdateSpawns.
 */
#include "projects/merge/track/PanelSpawns.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/merge/data/board/DataSlots.h"
#include "projects/merge/track/ItemSpawnDunmarrows.h"

namespace Morvik {

void PanelSpawns::Initial() {
  dataSlots_ = GetDatas<DataSlots>(ReferenceType::Slots);
  if (!dataSlots_) return;
  dataSlots_->OnChangedCollection.Add(this, &PanelSpawns::UpdateSpawns);
  UpdateSpawns();
}

void PanelSpawns::UpdateSpawns() {
  const int64_t used = dataSlots_->Running();
  const int64_t places = dataSlots_->Spawns;
  // Lights are only added, up to the number of places. If one can't be created, the update ends
  // and the next change tries again.
  while (std::ssize(spawns_) < places) {
    auto* light = ExtensionMethods::Create<ItemSpawnDunmarrows>(UIItemType::ItemSpawn, spawnsRoot, {false});
    if (!light) return;
    spawns_.push_back(light);
  }
  // With 2 units running, lights 0 and 1 are on and the rest off.
  for (int64_t i = 0; i < std::ssize(spawns_); i++) spawns_[i]->SetActive(i < used);

  // The text and its colour are set only when one of the two numbers has changed.
  if (used == lastBusy_ && places == lastMax_) return;
  lastBusy_ = used;
  lastMax_ = places;
  info->SetText(engine::Text::Format("{0}/{1}", used, places));
  info->color = used == places ? colorNotAvailable : colorAvailable;
}

void PanelSpawns::Describe(engine::Type& type) {
  type.Field("info", &PanelSpawns::info);
  type.Field("spawnsRoot", &PanelSpawns::spawnsRoot);
  type.Field("colorAvailable", &PanelSpawns::colorAvailable);
  type.Field("colorNotAvailable", &PanelSpawns::colorNotAvailable);
}
ENGINE_TYPE(PanelSpawns)

}  // namespace Morvik
