#include "projects/skelvane/screens/boxes/LootBoxStates.h"

#include <algorithm>
#include <vector>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/references/ReferenceType.h"
#include "data/requirements/RequirementTimeResource.h"
#include "economy/boxes/DataLootBoxUniversal.h"
#include "ui/windows/PanelType.h"

namespace Morvik {

LootBoxState LootBoxStates::Of(DataLootBoxUniversal* box) {
  if (box->Opened() > 0) return LootBoxState::Ready;
  if (box->InProcess()) return LootBoxState::Unlocking;
  if (IsBuyOnly(box)) return LootBoxState::BuyOnly;
  return box->Amount() > 0 ? LootBoxState::Locked : LootBoxState::Missing;
}

bool LootBoxStates::IsHeld(DataLootBoxUniversal* box) { return box->Amount() > 0 || box->Opened() > 0; }

bool LootBoxStates::IsBuyOnly(DataLootBoxUniversal* box) { return box->SpeedUpTime() == 0; }

DataLootBoxUniversal* LootBoxStates::Unlocking() {
  auto* boxes = ExtensionsBase::GetDatas<DataLootBoxesUniversal>(ReferenceType::LootBoxes);
  if (!boxes || !boxes->Reference()->uniqBoxUnlock) return nullptr;
  for (DataLootBoxUniversal* box : boxes->ItemsOf<DataLootBoxUniversal>()) {
    if (box->InProcess()) return box;
  }
  return nullptr;
}

DataLootBoxUniversal* LootBoxStates::QuickestChoice() {
  auto* boxes = ExtensionsBase::GetDatas<DataLootBoxesUniversal>(ReferenceType::LootBoxes);
  if (!boxes || !boxes->Reference()->uniqBoxUnlock || Unlocking()) return nullptr;
  std::vector<Ref<DataLootBoxUniversal>> locked = boxes->ItemsOf<DataLootBoxUniversal>();
  std::erase_if(locked, [](DataLootBoxUniversal* box) { return Of(box) != LootBoxState::Locked; });
  if (locked.size() < 2) return nullptr;
  return *std::ranges::min_element(
      locked, {}, [](DataLootBoxUniversal* box) { return box->Reference()->Timer()->seconds; });
}

bool LootBoxStates::ShowUnlockingBox() {
  DataLootBoxUniversal* box = Unlocking();
  if (box) ExtensionsBase::Reaction(StaticType::UI, Message::ShowPanel, {PanelType::LootboxInfo, box});
  return box;
}

std::string LootBoxStates::Clock(double seconds) {
  return ExtensionMethods::GetDigitTimeString(std::max(seconds, 0.0), {.periodsCount = 3, .showZeros = true});
}

}  // namespace Morvik
