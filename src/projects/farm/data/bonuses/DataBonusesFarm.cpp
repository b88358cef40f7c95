/*
 * Keeps the grades of the bonuses and the shop's offers in step with the farm. Init subscribes to
 * the resources, the plots and the messages. Send or a new plant leads to GenerateGrades, which
 * rebuilds the grades first, then the bag of seeds, then the list of offers, which is made from
 * those grades. A change of resources only asks the present offers whether they have become
 * affordable. At the next season the grades are reset and everything is built once more.
 */
#include "projects/farm/data/bonuses/DataBonusesFarm.h"

#include <algorithm>

#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "data/profile/IProfileCommon.h"
#include "economy/offers/DataAction.h"
#include "economy/resources/DataResource.h"
#include "projects/farm/data/bonuses/GradeLadder.h"
#include "projects/farm/data/bonuses/ShopItemData.h"
#include "projects/farm/data/plots/DataSlotsFarm.h"
#include "projects/farm/data/season/DataFarm.h"

namespace Morvik {

namespace {

// These fall back with each season, beside those of the plots.
constexpr const char* seasonBonuses[] = {"pBonus.acceleration", "pBonus.profits", "pBonus.seeds",
                                         "pBonus.seeds.percent", "pBonus.seeds.profits"};

std::vector<Ref<DataSlotFarm>> Plots() {
  auto* plots = ExtensionsBase::GetDatas<DataSlotsFarm>(ReferenceType::Slots);
  return plots ? plots->ItemsOf<DataSlotFarm>() : std::vector<Ref<DataSlotFarm>>();
}

bool IsFilled(DataSlotFarm* plot) { return plot && plot->IsFilled(); }

}  // namespace

DataResource* DataBonusesFarm::Gold() {
  if (!gold_) gold_ = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.gold");
  return gold_;
}

void DataBonusesFarm::Init() {
  DataCollection::Init();
  if (auto* resources = ExtensionsBase::GetDatas<DataCollection>(ReferenceType::Resources)) {
    // Removed first, so that a second Init does not leave the handler subscribed twice.
    resources->OnChangedCollection.Remove(this, &DataBonusesFarm::OnResourcesChanged);
    resources->OnChangedCollection.Add(this, &DataBonusesFarm::OnResourcesChanged);
  }
  for (DataSlotFarm* plot : Plots()) {
    plot->OnPlantAdded.Remove(this, &DataBonusesFarm::OnPlantAdded);
    plot->OnPlantAdded.Add(this, &DataBonusesFarm::OnPlantAdded);
  }
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  GenerateGrades(true);
}

void DataBonusesFarm::Send() {
  if (ignoresSend_) return;
  GenerateGrades(false);
  DataCollection::Send();
}

// Grades and offers

void DataBonusesFarm::GenerateGrades(bool init) {
  if (!Reference()) return;
  BuildGrades(init);
  UpdateQuickSeeds();
  BuildShopList();
}

void DataBonusesFarm::BuildGrades(bool init) {
  for (const std::string& id : GradeLadder::BonusIds()) {
    DataBonusFarm* bonus = Bonus(id);
    if (!bonus || !bonus->Reference()) continue;
    // The plots' numbers count from 0, so 2 means the third plot. Without init, an empty plot or
    // one beyond the list keeps the grades it has.
    if (const int32_t plot = GradeLadder::PlotOf(id); plot >= 0 && !init) {
      const std::vector<Ref<DataSlotFarm>> plots = Plots();
      if (plot >= std::ssize(plots) || !IsFilled(plots[plot])) continue;
    }
    const int64_t* last = lastGrades_.find(id);
    // The ladder follows from the bonus's grade and the settings, so an unchanged grade needs no
    // new one.
    if (last && *last == bonus->Grade()) continue;
    lastGrades_.set(id, bonus->Grade());
    const std::vector<Ref<ReferenceBonusGrade>> grades =
        GradeLadder::Grades(id, bonus->Grade(), *Reference());
    bonus->Reference()->grades->Save({grades.begin(), grades.end()});
  }
}

void DataBonusesFarm::UpdateQuickSeeds() {
  auto* actions = ExtensionsBase::GetDatas<DataActions>(ReferenceType::Actions);
  auto* farm = ExtensionsBase::GetDatas<DataFarm>(ReferenceType::Farm);
  auto* seeds = actions ? As<DataAction>(actions->Find("actions.quickseeds")) : nullptr;
  if (seeds && farm && seeds->Reference() && seeds->Reference()->Reward())
    seeds->Reference()->Reward()->SetAmount(std::floor(farm->CalculateSeeds()));
}

void DataBonusesFarm::BuildShopList() {
  // The old offers are kept until the end, to tell which of the new ones were not there before.
  const std::vector<Ref<IShopItemData>> previous = std::exchange(shopList_, {});
  std::vector<Ref<IShopItemData>> offers;
  for (DataBonusFarm* bonus : ItemsOf<DataBonusFarm>()) {
    ReferenceBonusFarm* reference = bonus->Reference();
    if (!reference || (reference->SlotAttachment() && !IsFilled(bonus->Plot()))) continue;
    const std::vector<Ref<ReferenceBonusGrade>>& grades = reference->grades->items;
    // Without dynamic, the last index is taken for the highest grade: with 4 entries, a bonus of
    // grade 3 offers nothing more.
    if (!reference->dynamic && bonus->Grade() >= std::ssize(grades) - 1) continue;
    // The first entry is passed over; in the computed ladders it is grade 0 or the grade already
    // held.
    for (size_t i = 1; i < grades.size(); i++) {
      if (grades[i]->level > bonus->Grade()) offers.push_back(New<ShopItemData>(bonus, grades[i]));
    }
  }
  // Only the amounts are compared, whatever the currency; offers of equal amount stay in the order
  // of the bonuses.
  std::ranges::stable_sort(offers, {}, [](IShopItemData* offer) { return offer->Price()->Amount(); });
  shopList_ = offers;

  // The list before the first one is empty, so each affordable offer counts as new then.
  const bool hasNew = std::ranges::any_of(offers, [&](IShopItemData* offer) {
    return offer->EnoughMoney() &&
           std::ranges::none_of(previous, [&](IShopItemData* other) { return other->ID() == offer->ID(); });
  });
  if (hasNew) ExtensionsBase::Reaction(StaticType::UI, Message::ShopNotification);
}

void DataBonusesFarm::OnResourcesChanged() {
  // Each offer is asked, since each remembers the answer.
  const auto affordable =
      std::ranges::count_if(shopList_, [](IShopItemData* offer) { return offer->JustGotMoney(); });
  if (affordable > 0) ExtensionsBase::Reaction(StaticType::UI, Message::ShopNotification);
}

// The end of a season

void DataBonusesFarm::Reaction(Message message, const Params&) {
  if (message == Message::NextSeason) ResetBonuses();
}

void DataBonusesFarm::ResetBonuses() {
  // Collected now and sent later, so that whoever hears of one bonus finds the others reset as
  // well.
  std::vector<Ref<DataBonusFarm>> reset;
  const auto add = [&](const std::string& id) {
    DataBonusFarm* bonus = Bonus(id);
    if (!bonus) return;
    bonus->SetGrade(0);
    reset.push_back(bonus);
  };
  for (DataSlotFarm* plot : Plots()) {
    ReferenceSlotFarm* reference = plot->Reference();
    for (const std::string& id : {reference->automationBonusID, reference->profitsBonusID,
                                  reference->profitsSeedsBonusID, reference->prices20BonusID})
      add(id);
  }
  for (const char* id : seasonBonuses) add(id);
  // With false, the ladders of the empty plots would be passed over and still start at the grades
  // of the last season.
  GenerateGrades(true);  // the plots are empty by now

  // While this is set, the collection's own Send returns at once, so the offers are rebuilt by the
  // single Send after the loop and not for each bonus.
  ignoresSend_ = true;
  for (DataBonusFarm* bonus : reset) engine::Log::Guard(this, [&] { bonus->Data::Send(); });
  ignoresSend_ = false;
  Send();
}

// The stored form

void DataBonusesFarm::Extract(engine::Dictionary* fullData) {
  if (fullData) {
    BonusLevelAcceleration = ExtensionsBase::Extract<int64_t>(fullData, "bonusLevelAcceleration");
    BonusLevelProfits = ExtensionsBase::Extract<int64_t>(fullData, "bonusLevelProfits");
  }
  DataCollection::Extract(fullData);
}

engine::Dictionary* DataBonusesFarm::Serialize() {
  engine::Dictionary* stored = DataCollection::Serialize();
  stored->Set("bonusLevelAcceleration", BonusLevelAcceleration);
  stored->Set("bonusLevelProfits", BonusLevelProfits);
  return stored;
}

}  // namespace Morvik
