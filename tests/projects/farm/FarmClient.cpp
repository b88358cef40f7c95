/*
 * Starts the farm project and runs it until a page is shown, then gives tests short ways to plant,
 * open pages and finish the tutorial. Planting goes through the farm's data and its payer, pages
 * through messages to the UI.
 */
#include "tests/projects/farm/FarmClient.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/profile/IProfileCommon.h"
#include "data/values/DataBool.h"
#include "economy/tutorials/DataTutorial.h"

namespace Morvik {

namespace {

TestSetup WithFarm(TestSetup setup, AdsRecorder*& ads) {
  setup.project = "farm";
  setup.files["System/Adverts.json"] = "{}";
  // Keeps the caller's own preparation and runs it first. The pointer is bound before the member
  // ads is initialized, so ads must have no initial value in its declaration, which could
  // overwrite the recorder.
  setup.prepare = [&ads, prepare = std::move(setup.prepare)](engine::Client& client) {
    if (prepare) prepare(client);
    ads = ServiceRecorder::Add<AdsRecorder>();
  };
  return setup;
}

}  // namespace

FarmClient::FarmClient(TestSetup setup) : TestClient(WithFarm(std::move(setup), ads)) {
  Pass(0);  // from here on the calendar follows the frames
  RunUntil(*this, "the board is there", [] { return BehaviourBase::UI()->CurrentPage() != Page::None; });
  driver.Wait(0.5);
  farm = ExtensionsBase::GetDatas<DataFarm>(ReferenceType::Farm);
  // Otherwise the request for a rating would come between.
  ExtensionsBase::GetData<DataBool>(ReferenceType::Bools, "bools.rateUs")->Set(true);
}

DataResource* FarmClient::Resource(const std::string& id) {
  return ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, id);
}

void FarmClient::Plant(int32_t plot, const std::string& plantId) {
  auto* plant = ExtensionsBase::GetData<DataPlant>(ReferenceType::Plants, plantId);
  if (!plant->Unlocked()) plant->ForceUnlock();
  IPayer* payer = BehaviourBase::Payer();
  // Adds just the price of one seed, which SetPlant then takes, so the gold a test has set stays
  // usable.
  farm->Gold()->Increment(Plot(plot)->AddSeedsPrice(payer, 1));
  Plot(plot)->SetPlant(plantId, payer);
}

void FarmClient::PlantPlots(int32_t count) {
  // Throws if count exceeds the nine crops.
  for (int32_t plot = 0; plot < count; plot++) Plant(plot, crops.at(plot));
}

void FarmClient::Open(const Params& page) {
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, page);
  driver.Wait(0.5);
}

void FarmClient::SkipTutorial() {
  while (farm->Tutorial()->CurrentStep()) farm->Tutorial()->IncrementStep();
  driver.Wait(2);
}

}  // namespace Morvik
