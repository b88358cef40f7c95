/*
 * Changes the stock and the blueprint of an ability or item, and exchanges both with the backend
 * and the saved form. LevelUp takes the payment and starts the upgrade, which InstantUpgrade
 * completes in the same call and TimeOutAtOnce completes for a further payment. The stock is a
 * float in a Clamper, but amounts from rewards, the backend and saved records come in as whole
 * numbers.
 */
#include "projects/skelvane/data/abilities/DataAbilityBase.h"

#include <cmath>

#include "core/services/ExtensionsBase.h"
#include "economy/prices/Reports.h"
#include "economy/resources/InventoryItem.h"
#include "engine/maths/Maths.h"
#include "projects/skelvane/data/workshop/MissingResourceBox.h"

namespace Morvik {

DataAbilityBase* DataAbilityBase::Find(const std::string& id, Link<DataAbilityBase>& cache) {
  if (id.empty()) return nullptr;
  if (!cache || cache->ReferenceId() != id)
    cache = ExtensionsBase::GetData<DataAbilityBase>(ReferenceType::Abilities, id);
  return cache;
}

// The stock

void DataAbilityBase::Increment(int64_t delta) {
  Amount->current += static_cast<float>(delta);
  // Only losses are reported, as a positive number: a delta of -3 sends an Amount of 3.
  if (delta < 0) Reports::RunScript("ConsumeInventoryItem", {{"ItemId", ReferenceId()}, {"Amount", -delta}});
  Send();
}

bool DataAbilityBase::Reward(IPrice* price, IPayer* payer, int64_t) {
  Amount->current += static_cast<float>(std::trunc(price->GetAmount(payer, 1)));
  return true;
}

// The blueprint

bool DataAbilityBase::LevelUp(IPayer* payer) {
  ReferenceAbilityGrade* grade = NextGrade();
  // Both checks come before either payment, so that cards aren't spent when the money is missing.
  // Missing cards fail without a message.
  if (!grade->priceCards->Check(payer, 1)) return false;
  if (!grade->price->Check(payer, 1)) {
    MissingResourceBox::ShowForMoney(grade->price, payer);
    return false;
  }
  grade->priceCards->Pay(payer, {}, 1);
  grade->price->Pay(payer, {}, 1);
  StartUpgrade(payer);
  return true;
}

bool DataAbilityBase::InstantUpgrade(IPayer* payer) {
  if (!LevelUp(payer)) return false;
  OnGradeUp();
  return true;
}

bool DataAbilityBase::TimeOutAtOnce(IPayer* payer) {
  const std::optional<double> paid = PayForTime(payer);
  if (!paid) return false;
  ReportCompletion(*paid);
  // The argument false selects the inherited overload and not this method, so there is no second
  // payment.
  TimeOutAtOnce(false);
  return true;
}

void DataAbilityBase::OnTimeOut() {
  if (LevelUpProcess) DataUpgradable::OnTimeOut();
}

// The backend, and the saved form

void DataAbilityBase::Set(const Params& parameters) {
  SetAmountValue(std::trunc(parameters.Get<double>()));
  const InventoryItem item(parameters);
  if (!item.Exists() || !Reference()) return;
  for (ReferenceAbilityGrade* grade : Reference()->Grades()->items) {
    Dictionary* terms = TermsOf(grade, item);
    if (!terms) continue;
    grade->priceCards->amount = ExtensionsBase::ExtractNumber(terms, "cards");
    ApplyTerms(grade, terms);
  }
  // Where the item carries this number, it replaces the stock set at the top.
  if (const std::optional<double> uses = item.Number("RemainingUses")) Set({*uses});
  ApplyState(item.Inner("inventoryData"));
}

void DataAbilityBase::Keys(RecordKeys& keys) {
  DataUpgradable::Keys(keys);
  int64_t amount = engine::Maths::ToInt64(Amount->current);
  keys("amount", amount);
  keys("unlocked", Unlocked);
  // The stock passes through a local variable, so a value that was read has to be put back into
  // the Clamper.
  if (keys.IsReading()) Amount->Set(0, static_cast<float>(amount), static_cast<float>(amount));
}

std::vector<Ref<DataAbilityBase>> DataAbilitiesBase::GetByTeamAndType(AbilityType type, int64_t team) {
  constexpr int64_t eitherTeam = -1, bothTeams = 2;
  std::vector<Ref<DataAbilityBase>> found;
  for (Data* item : ItemsSorted()) {
    auto* record = As<DataAbilityBase>(item);
    ReferenceAbility* ability = record->Reference();
    if (!ability || ability->abilityType != type) continue;
    // Team 1 gets the abilities marked 1, -1 or 2.
    if (ability->team == team || ability->team == eitherTeam || ability->team == bothTeams)
      found.push_back(record);
  }
  return found;
}

}  // namespace Morvik
