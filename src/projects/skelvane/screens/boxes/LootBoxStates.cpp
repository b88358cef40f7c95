/*
 * Answers questions about loot boxes straight from their counters and timers, and keeps no state
 * of its own. The tests on a single box expect a valid pointer. The search for a box in process
 * reads the player's boxes and sends a UI message for the first one found.
 */
#include "projects/skelvane/screens/boxes/LootBoxStates.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/references/ReferenceType.h"
#include "economy/boxes/DataLootBoxUniversal.h"
#include "ui/windows/PanelType.h"

namespace Morvik {

// The order of the tests decides: a box with Opened() 1 is Ready even if Amount() is 0, and one
// without a timer is BuyOnly whatever its Amount().
LootBoxState LootBoxStates::Of(DataLootBoxUniversal* box) {
  if (box->Opened() > 0) return LootBoxState::Ready;
  if (box->InProcess()) return LootBoxState::Unlocking;
  if (IsBuyOnly(box)) return LootBoxState::BuyOnly;
  return box->Amount() > 0 ? LootBoxState::Locked : LootBoxState::Missing;
}

bool LootBoxStates::IsHeld(DataLootBoxUniversal* box) { return box->Amount() > 0 || box->Opened() > 0; }

bool LootBoxStates::IsBuyOnly(DataLootBoxUniversal* box) { return box->SpeedUpTime() == 0; }

bool LootBoxStates::ShowUnlockingBox() {
  auto* boxes = ExtensionsBase::GetDatas<DataLootBoxesUniversal>(ReferenceType::LootBoxes);
  if (!boxes || !boxes->Reference()->uniqBoxUnlock) return false;
  for (DataLootBoxUniversal* box : boxes->ItemsOf<DataLootBoxUniversal>()) {
    if (!box->InProcess()) continue;
    ExtensionsBase::Reaction(StaticType::UI, Message::ShowPanel, {PanelType::LootboxInfo, box});
    return true;
  }
  return false;
}

// A time that has run past its end, such as -0.5, reads as zero.
std::string LootBoxStates::Clock(double seconds) {
  return ExtensionMethods::GetDigitTimeString(std::max(seconds, 0.0), {.periodsCount = 3, .showZeros = true});
}

}  // namespace Morvik
