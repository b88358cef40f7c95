/*
 * Implements what costs and rewards have in common: finding the record they act on, computing the
 * discounted amount, and paying. Pay checks, reports to analytics, performs through Do and then
 * asks the profile to save. When the resource id names another price, RewardResult follows the
 * names to the last one, which turns into a plain reward with a fixed amount. The discount bonus
 * is kept once found, until its id is set or the price is read again.
 */
#include "economy/prices/ReferencePrice.h"

#include <set>

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "data/profile/ProfileBase.h"
#include "data/records/DataCollection.h"
#include "data/references/IReferencesContainer.h"
#include "data/references/ReferenceCollection.h"
#include "data/stats/SettingName.h"
#include "economy/bonuses/DataPermanentBonus.h"
#include "economy/prices/Reports.h"
#include "economy/rewards/ReferenceRewardUniversal.h"

namespace Morvik {

namespace {

// None for what is no currency.
const char* CurrencyEvent(std::string_view resourceId) {
  // Analitycs and CheckContent both ask here, so a currency added to this list also comes to need
  // a category.
  if (resourceId == "resources.gold") return "soft_currency";
  if (resourceId == "resources.gems") return "hard_currency";
  if (resourceId == "resources.premium") return "upgrade_point_currency";
  return nullptr;
}

}  // namespace

// The resource

ReferenceGetter& ReferencePrice::Resource() {
  // A resource without a type becomes one of Resources with an empty id. This happens on access,
  // so the other methods come through here before they use the field itself.
  if (resource.referenceType == ReferenceType::None) resource = {ReferenceType::Resources, ""};
  return resource;
}

void ReferencePrice::SetResourceType(ReferenceType value) { resource = {value, ResourceId()}; }

void ReferencePrice::SetResourceId(const std::string& value) { resource = {ResourceType(), value}; }

ReferenceName* ReferencePrice::ReferenceResource() {
  return Resource().referenceId.empty() ? nullptr : resource.GetRef<ReferenceName>();
}

ReferencePrice* ReferencePrice::NamedPrice() {
  IReferencesContainer* container = BehaviourBase::ReferencesContainer();
  ReferenceCollection* references = container ? container->DoGetRefs(ResourceType()) : nullptr;
  // The cast gives none when the id names an ordinary record and not a price.
  return references ? As<ReferencePrice>(references->Find(resource.referenceId)) : nullptr;
}

Data* ReferencePrice::GetData(IPayer* payer) {
  // Asks the virtual variants that take the payer, so a kind can choose another record for each
  // payer. A missing payer ends in the same logged error as a missing record.
  const std::string resourceId = GetResourceId(payer);
  DataCollection* records = payer ? payer->DoGetDatas(GetResourceType(payer)) : nullptr;
  Morvik::Data* record = records ? records->Find(resourceId) : nullptr;
  if (!record) DebugTools::Error(DebugSubject::DEV1, "Resource ID: {0} was not found!", resourceId);
  return record;
}

double ReferencePrice::Balance() {
  // Found through the reference and not through a payer. Without a reference or record the balance
  // is 0, and GetDelta is then the whole amount.
  ReferenceName* reference = ReferenceResource();
  Morvik::Data* record = reference ? reference->Data() : nullptr;
  return record ? record->AmountValue() : 0;
}

// Its look

std::string ReferencePrice::Icon() {
  ReferenceName* reference = icon.empty() ? ReferenceResource() : nullptr;
  return reference ? reference->Icon() : icon;
}

std::string ReferencePrice::GetIcon(const std::vector<std::string>& additionals) {
  ReferenceName* reference = icon.empty() ? ReferenceResource() : nullptr;
  return reference ? reference->GetIcon(additionals) : ReferenceName::GetIcon(additionals);
}

engine::Sprite* ReferencePrice::GetSprite(const std::vector<std::string>& additionals) {
  if (!icon.empty() || spriteFromAtlas.IsSet()) {
    // When its own picture can't be had, that of the resource takes its place.
    if (engine::Sprite* own = ReferenceName::GetSprite(additionals)) return own;
  }
  ReferenceName* reference = ReferenceResource();
  return reference ? reference->GetSprite(additionals) : nullptr;
}

std::string ReferencePrice::GetString(const std::vector<std::string>& additionals) {
  ReferenceName* reference = ReferenceResource();
  return reference ? reference->GetString(additionals) : ReferenceName::GetString(additionals);
}

std::string ReferencePrice::GetAmountString(IPayer* payer) {
  return ExtensionMethods::ToFormatNumber(GetAmount(payer, 1));
}

// Amounts

void ReferencePrice::SetDiscountId(const std::string& value) {
  discountId = value;
  discount_ = nullptr;
}

DataPermanentBonus* ReferencePrice::Discount() {
  // A lookup that finds nothing is repeated at the next call.
  if (!discount_ && !discountId.empty())
    discount_ = ExtensionsBase::GetData<DataPermanentBonus>(ReferenceType::PermatentBonuses, discountId);
  return discount_;
}

double ReferencePrice::GetAmount(IPayer*, int64_t) {
  DataPermanentBonus* discount = Discount();
  // The bonus is a share: 0.2 on an amount of 250 leaves 250 * 0.8 = 200.
  const float share = discount ? 1 - discount->GetBonus(SettingName::Discount) : 1;
  return ExtensionMethods::Round(amount * share, round);
}

double ReferencePrice::GetDelta(IPayer* payer) { return GetAmount(payer, 1) - Balance(); }

// Paying

bool ReferencePrice::Pay(IPayer* payer, const engine::Event<bool>& callback, int64_t count) {
  // Leaves before anything is reported or changed.
  if (!Check(payer, count)) return false;
  Analitycs(payer);
  Do(payer, callback, count);
  // Another kind of payer pays all the same, only without this request to save.
  if (auto* profile = As<ProfileBase>(payer)) profile->SaveSoon();
  return true;
}

void ReferencePrice::Do(IPayer* payer, const engine::Event<bool>& callback, int64_t count) {
  if (ReferencePrice* named = NamedPrice()) {
    named->RewardResult(payer, callback, count);
  } else {
    callback(true);
  }
  // An advert or a card needn't name a record.
  if (GetResourceId(payer).empty()) return;
  if (Morvik::Data* record = GetData(payer)) record->Pay(this, payer, count);
}

std::vector<Ref<IPrice>> ReferencePrice::RewardResult(IPayer* payer, const engine::Event<bool>& callback,
                                                      int64_t count) {
  // An empty list tells the caller that it can't be paid.
  if (!Check(payer, count)) return {};
  // The amount of this price doesn't enter the result; the named one supplies its own.
  if (ReferencePrice* named = NamedPrice()) return named->RewardResult(payer, callback, count);
  return {Settled(payer, count)};
}

ReferenceRewardUniversal* ReferencePrice::Settled(IPayer* payer, int64_t count) {
  // The discount is already in this amount and its id isn't copied, so it can't be taken off
  // twice.
  auto* result = New<ReferenceRewardUniversal>(ResourceType(), ResourceId(), GetAmount(payer, count));
  result->round = round;
  // Needed when the result is paid in turn, because Analitycs reports no currency without a
  // category.
  result->category = category;
  return result;
}

void ReferencePrice::Analitycs(IPayer* payer) {
  const char* event = CurrencyEvent(Resource().referenceId);
  if (!event) return;
  // Only the report is dropped; Pay carries on.
  if (category.empty()) return DebugTools::Error(DebugSubject::DEV1, "Price '{0}' needs a category!", Id());
  Reports::SendEvent(event, {{"category", category}, {"item_id", Id()}, {"value", GetAmount(payer, 1)}});
}

// The stored form, and content

void ReferencePrice::Keys(RecordKeys& keys) {
  ReferenceName::Keys(keys);
  // Read into copies, because the accessors return values and the setters build a new getter from
  // type and id.
  ReferenceType resourceType = ResourceType();
  std::string resourceId = ResourceId();
  keys("resourceType", resourceType);
  keys("resourceId", resourceId);
  keys.Write("priceType", PriceType());
  if (!keys.IsReading()) return;
  SetResourceType(resourceType);
  SetResourceId(resourceId);
  // The record may have brought another discountId, so the bonus found for the old one is
  // forgotten.
  discount_ = nullptr;
}

void ReferencePrice::CheckContent(engine::Faults& faults) {
  if (CurrencyEvent(ResourceId()) && category.empty())
    faults.emplace_back("A price or reward in " + ResourceId() + " needs a category");
  std::set<ReferencePrice*> passed;
  // Walks from price to price until one names no other. If A names B and B names A, the third step
  // meets A again and reports the circle, in which RewardResult would call itself without end.
  for (ReferencePrice* price = this; price; price = price->NamedPrice()) {
    if (!passed.insert(price).second)
      return faults.push_back("Prices name each other in a circle: " + price->Id());
  }
}

void ReferencePrice::Describe(engine::Type& type) {
  type.Field("resource", &ReferencePrice::resource);
  type.Stored("amount", &ReferencePrice::amount);
  type.Field("textLeft", &ReferencePrice::textLeft);
  type.Field("textRight", &ReferencePrice::textRight);
  type.Field("color", &ReferencePrice::color);
  type.Stored("category", &ReferencePrice::category);
  type.Stored("discountId", &ReferencePrice::discountId);
  type.Field("level", &ReferencePrice::level);
  type.Field("round", &ReferencePrice::round);
  type.Field("hidden", &ReferencePrice::hidden);
  type.Rule<&ReferencePrice::CheckContent>();
}
ENGINE_TYPE(ReferencePrice)

}  // namespace Morvik
