/*
 * Sells the next grade of a bonus and finds the plot that it is attached to.
 */
#include "projects/farm/data/bonuses/DataBonusFarm.h"

#include "core/services/ExtensionsBase.h"
#include "engine/maths/Maths.h"
#include "projects/farm/data/plots/DataSlotFarm.h"

namespace Morvik {

DataSlotFarm* DataBonusFarm::Plot() {
  ReferenceBonusFarm* reference = Reference();
  if (!reference || !reference->SlotAttachment()) return nullptr;
  // Slot group 3 leads to the data with the id slot.3.
  return ExtensionsBase::GetData<DataSlotFarm>(ReferenceType::Slots,
                                               "slot." + std::to_string(reference->slotGroup));
}

bool DataBonusFarm::Buy(IPayer* payer) {
  ReferenceBonusGrade* next = NextGrade();
  // Payment comes first, so a missing next grade or a refused payment leaves the grade as it was.
  if (!next || !next->price->Pay(payer, {}, 1)) return false;
  SetGrade(Grade() + 1);
  if (ReferenceId().find("slot.delivery") != std::string::npos) {
    if (DataSlotFarm* plot = Plot())
      plot->AddSeeds(engine::Maths::ToInt64(GetBonus(SettingName::Count)), payer, true);
  }
  Send();
  return true;
}

void DataBonusFarm::Reset(IPayer* payer) {
  SetGrade(0);
  DataPermanentBonus::Reset(payer);
}

}  // namespace Morvik
