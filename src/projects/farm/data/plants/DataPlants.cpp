/*
 * Computes the two factors that apply to the income of all plots: one for earnings, from seeds and
 * bonuses, and one for the interval, from bonuses. Init subscribes to messages, and ProfileLoaded
 * starts the listening and the first computation. From then on changes of the sources trigger the
 * updates, which raise their events only when a factor has changed.
 */
#include "projects/farm/data/plants/DataPlants.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/stats/SettingName.h"
#include "economy/bonuses/DataBonusSummary.h"
#include "economy/bonuses/ISummaryInfo.h"
#include "economy/resources/DataResource.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"

namespace Morvik {

namespace {

double SummaryOf(SettingName name) {
  ISummaryInfo* info = OptionalServices::SummaryInfo();
  DataBonusSummary* summary = info ? info->GetSummary(name) : nullptr;
  // 1 leaves a product unchanged when the service or the summary isn't there.
  return summary ? summary->Bonus() : 1;
}

}  // namespace

void DataPlants::UpdateProfitGlobalMod() {
  if (!isListening_) return;
  auto* seeds = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.seeds");
  const double owned = seeds ? seeds->Value() : 0;
  const double weight = SummaryOf(SettingName::Weight);
  const double earning = SummaryOf(SettingName::Earning);
  // With 200 seeds, a weight of 2 and an earning of 3 this is (200 * 2 / 100 + 1) * 3 = 15. The 1
  // keeps the earning bonus in force without any seeds.
  const double total = (owned * weight / 100 + 1) * earning;
  if (total == incomeProfitGlobalMod_) return;

  const auto text = [](double number) { return ExtensionMethods::ToFormatNumberFarm(number, 3); };
  engine::Log::Info(ExtensionMethods::Color(
      engine::Text::Format("WeightBonus {0}*{1}={2}(+1); EarningBonus: {3}; total {4}", text(owned),
                           text(weight), text(owned * weight / 100), text(earning), text(total)),
      "green"));
  incomeProfitGlobalMod_ = total;
  OnProfitGlobalModChanged();
}

void DataPlants::UpdateIntervalGlobalMod() {
  if (!isListening_) return;
  const double interval = SummaryOf(SettingName::Accelerate);
  if (interval == incomeIntervalGlobalMod_) return;
  incomeIntervalGlobalMod_ = interval;
  OnIntervalGlobalModChanged();
}

void DataPlants::ProfileLoaded() {
  // Has to come first, because both updates return at once until it has set isListening_.
  Listen();
  UpdateProfitGlobalMod();
  UpdateIntervalGlobalMod();
}

void DataPlants::Init() {
  DataCollection::Init();
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
}

// The bonuses load later than the plants, so nothing is computed before all are there.
void DataPlants::Listen() {
  // A second ProfileLoaded must not add the handlers again; it only computes the factors anew.
  if (std::exchange(isListening_, true)) return;
  if (auto* boosts = ExtensionsBase::GetDatas<DataCollection>(ReferenceType::TimeBonuses))
    boosts->OnChangedCollection.Add(this, &DataPlants::UpdateProfitGlobalMod);
  if (auto* bonuses = ExtensionsBase::GetDatas<DataCollection>(ReferenceType::PermatentBonuses)) {
    // Permanent bonuses can change both factors; time bonuses and seeds update only the one for
    // earnings.
    bonuses->OnChangedCollection.Add(this, &DataPlants::UpdateIntervalGlobalMod);
    bonuses->OnChangedCollection.Add(this, &DataPlants::UpdateProfitGlobalMod);
  }
  if (auto* seeds = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.seeds"))
    seeds->OnChangedItem.Add(this, &DataPlants::UpdateProfitGlobalMod);
}

void DataPlants::Reaction(Message message, const Params&) {
  if (message == Message::ProfileLoaded) ProfileLoaded();
}

}  // namespace Morvik
