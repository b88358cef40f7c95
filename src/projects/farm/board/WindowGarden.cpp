/*
 * Builds one item slot for each plot and keeps them in the order of ItemsSorted. Messages about
 * the garden mode and the plant count are then handed on to these slots. A slot made elsewhere
 * would miss both, since the loops run over the kept list alone.
 */
#include "projects/farm/board/WindowGarden.h"

#include <string>

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "projects/farm/board/BoardScale.h"
#include "projects/farm/board/PlantCountMode.h"
#include "projects/farm/data/plots/DataSlotsFarm.h"
#include "ui/lists/UIItemType.h"
#include "ui/pages/UprightPlace.h"

namespace Morvik {

void WindowGarden::WhenStarted() {
  Window::WhenStarted();
  if (!IsPlaying()) return;
  BoardScale::Apply(rectTransform);
  for (Data* plot : GetDatas(ReferenceType::Slots)->ItemsSorted()) {
    auto* slot = ExtensionMethods::Create<IItemSlot>(UIItemType::ItemSlot, slotsParent, {plot});
    // The count before the slot is added serves as its index, so the first is Slot_0.
    slot->Rect()->object->name = "Slot_" + std::to_string(slots_.size());
    const auto* reference = As<DataSlotFarm>(plot)->Reference();
    slot->Rect()->SetAnchoredPosition(reference->position);
    slot->Rect()->object->Add<UprightPlace>()->position = engine::Vector3::From(reference->uprightPosition);
    slots_.push_back(slot);
  }
}

void WindowGarden::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  if (message == Message::GardenModeChanged) {
    const auto mode = parameters.Get<GardenMode>();
    for (IItemSlot* slot : slots_) slot->ChangeMode(mode);
    // The background follows the same message as the slots, so the two change together.
    plantBgr->object->SetActive(mode == GardenMode::AddPlants);
  }
  if (message == Message::GardenPCMModeChanged) {
    for (IItemSlot* slot : slots_) slot->ChangePCMMode(parameters.Get<PlantCountMode>());
  }
}

void WindowGarden::Describe(engine::Type& type) {
  type.Field("slotsParent", &WindowGarden::slotsParent);
  type.Field("plantBgr", &WindowGarden::plantBgr);
}
ENGINE_TYPE(WindowGarden)

}  // namespace Morvik
