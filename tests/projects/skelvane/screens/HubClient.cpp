/*
 * Taps, page changes and gifts are wrapped here for tests that start on the main page. The methods
 * enter the client's scope before they touch its services, and most of them run some frames
 * afterwards so that the interface can follow. Possessions are read from the device and from the
 * backend into maps with the same kind of keys, so that a test can compare the two directly.
 */
#include "tests/projects/skelvane/screens/HubClient.h"

#include "core/helpers/ExtensionMethods.h"
#include "economy/boxes/DataLootBoxUniversal.h"
#include "economy/resources/DataResources.h"
#include "engine/outside/backend/store/Inventories.h"
#include "ui/texts/DeviceLanguage.h"
#include "ui/texts/ILocalization.h"

namespace Morvik {

HubClient::HubClient(const HuntSetup& setup) : HuntClient(setup) {
  // Without a login there is no main page to wait for, and the client stays as it was built.
  if (!setup.logsIn) return;
  Run(0.3);
  if (CurrentPage() == Page::UpdateInfo) Open(Page::Base);
}

void HubClient::Tap(std::string_view path) {
  Scope scope(*this);
  driver.Click(path);
  Run(0.6);
}

void HubClient::DoubleTap(std::string_view path) {
  Scope scope(*this);
  // No time passes between the two clicks here. The wait comes with the second.
  driver.Click(path);
  Tap(path);
}

void HubClient::Open(Page page, const Value& payload) {
  Scope scope(*this);
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {page, payload});
  Run(0.4);
}

Page HubClient::CurrentPage() {
  Scope scope(*this);
  return BehaviourBase::UI()->CurrentPage();
}

void HubClient::TakePictures(const std::string& name) {
  Scope scope(*this);
  // English comes last, so the client is left in English for the rest of the test.
  for (const DeviceLanguage language : {DeviceLanguage::Russian, DeviceLanguage::English}) {
    ExtensionMethods::Localization()->SetSystemLanguage(language);
    Run(0.1);
    Picture(language == DeviceLanguage::English ? name : name + "-ru");
  }
}

DataLootBoxUniversal* HubClient::GiveBoxes(const std::string& id, int32_t count) {
  Scope scope(*this);
  auto* box = ExtensionsBase::GetData<DataLootBoxUniversal>(ReferenceType::LootBoxes, id);
  // The device and the backend are credited separately. With one of them left out, the two lists
  // of possessions would differ.
  box->TestReward(count);
  OnServer([&](engine::store::Transaction& call) {
    engine::store::Inventories::Grant(call, call.caller, id, count);
  });
  driver.Frame();
  return box;
}

void HubClient::FillMainPage() {
  GiveBoxes("lootboxes.0", 2);
  GiveBoxes("lootboxes.1", 1);
  GiveBoxes("lootboxes.2", 1)->TryStartAction(Profile());
  // The main page is left and opened again, now that the boxes are there.
  Open(Page::Settings);
  Open(Page::Base);
}

std::map<std::string, int64_t> HubClient::OwnedHere() {
  std::map<std::string, int64_t> owned;
  for (DataResource* resource : Profile()->resources->ItemsOf<DataResource>()) {
    // Currencies go by their short code, as in the balances of the backend. Of the resources
    // without a code only cards are listed, under their full id.
    const std::string code = resource->Reference()->ShortCode();
    if (!code.empty() || resource->ReferenceId().starts_with("resources.cards."))
      owned[code.empty() ? resource->ReferenceId() : code] = static_cast<int64_t>(resource->Value());
  }
  for (DataLootBoxUniversal* box : Profile()->lootBoxes->ItemsOf<DataLootBoxUniversal>())
    owned[box->ReferenceId()] = static_cast<int64_t>(box->Amount() + box->Opened());
  // Something used up may remain as a zero on one side and be absent on the other. Dropping zeros
  // makes both maps equal.
  std::erase_if(owned, [](const auto& entry) { return entry.second == 0; });
  return owned;
}

std::map<std::string, int64_t> HubClient::OwnedOnServer() {
  std::map<std::string, int64_t> owned;
  OnServer([&](engine::store::Transaction& call) {
    const engine::InventoryResult inventory = engine::store::Inventories::Read(call, call.caller);
    for (const auto& [code, amount] : inventory.balances) owned[code] = amount;
    for (const engine::ItemInstance& item : inventory.items) {
      if (item.itemId.starts_with("resources.cards.") || item.itemId.starts_with("lootboxes."))
        owned[item.itemId] = item.remainingUses.value_or(0);
    }
  });
  std::erase_if(owned, [](const auto& entry) { return entry.second == 0; });
  return owned;
}

}  // namespace Morvik
