/*
 * Gives a developer shortcuts past the economy: one button marks the cars as bought, the other
 * supplies the keys for the first loot box and opens it. Both work directly on the shared data
 * collections and do nothing when the collection they need is absent.
 */
#include "projects/traffic/screens/hub/WindowDevelopmentTraffic.h"

#include "core/messages/Message.h"
#include "data/profile/IProfileCommon.h"
#include "data/values/DataLong.h"
#include "economy/boxes/DataLootBoxUniversal.h"
#include "economy/boxes/PriceBase.h"
#include "engine/objects/Type.h"
#include "projects/traffic/data/cars/DataUnitTraffic.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowDevelopmentTraffic::WhenStarted() {
  WindowCollection::WhenStarted();
  UTExtensions::SafeSetPress(openAllVehicles, this, &WindowDevelopmentTraffic::OnOpenAllClick);
  UTExtensions::SafeSetComplete(openLootbox, this, &WindowDevelopmentTraffic::OpenLootbox);
}

void WindowDevelopmentTraffic::AfterShow(const Params& parameters) {
  WindowCollection::AfterShow(parameters);
  UpdateAll();
}

void WindowDevelopmentTraffic::OnOpenAllClick() {
  auto* cars = GetDatas<DataUnitsTraffic>(ReferenceType::Units);
  if (!cars) return;
  // Goes through SetBought for each car, also for those that are owned already, and takes no
  // payment.
  for (DataUnitTraffic* car : cars->ItemsOf<DataUnitTraffic>()) car->SetBought(true);
}

void WindowDevelopmentTraffic::OpenLootbox() {
  auto* boxes = GetDatas<DataLootBoxesUniversal>(ReferenceType::LootBoxes);
  if (!boxes || boxes->Items().empty()) return;
  auto* box = As<DataLootBoxUniversal>(boxes->Items().front().Get());
  IPrice* price = box->GetPrice(false);
  // Set replaces the balance and doesn't add to it: at a price of 5 the player holds exactly 5
  // afterwards, whether they had 0 or 100. Without a price, or without a DataLong behind it, the
  // balance stays as it was and the page is still requested.
  if (auto* keys = price ? GetData<DataLong>(price->ResourceType(), price->ResourceId()) : nullptr)
    keys->Set(static_cast<int64_t>(price->GetAmount(Payer(), 1)));
  // Comes after the keys are set, since the page is asked to open this box with Keys as the price.
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage,
                           {Page::LootBoxProcessing, box, true, PriceBase::Keys});
}

void WindowDevelopmentTraffic::Describe(engine::Type& type) {
  type.Field("openAllVehicles", &WindowDevelopmentTraffic::openAllVehicles);
  type.Field("openLootbox", &WindowDevelopmentTraffic::openLootbox);
}
ENGINE_TYPE(WindowDevelopmentTraffic)

}  // namespace Morvik
