/*
 * Records which looks and effects the player owns, and which one of each group he wears. Buying
 * and rewards meet in TakeAndWear, which marks the record as bought, makes it current through its
 * collection and then sends the change.
 */
#include "projects/crowd/data/objects/DataObjectCrowd.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"

namespace Morvik {

void DataObjectCrowd::SetShow(bool show) {
  show_ = show;
  Send();
}

bool DataObjectCrowd::Buy(IPayer* payer) {
  ReferenceObjectCrowd* reference = Reference();
  // A missing price counts as not for sale, not as free. Nothing is marked before Pay has
  // succeeded.
  if (!reference || !reference->priceResource || !reference->priceResource->Pay(payer, {}, 1)) return false;
  TakeAndWear();
  return true;
}

// The count is ignored, since a look is owned once or not at all; the base is told 1.
bool DataObjectCrowd::Reward(IPrice* price, IPayer* payer, int64_t) {
  TakeAndWear();
  return DataSelectableObject::Reward(price, payer, 1);
}

void DataObjectCrowd::TakeAndWear() {
  bought_ = true;
  // Outside such a collection the record is still bought, but doesn't become current.
  if (auto* others = As<DataObjectsCrowd>(DataCollection())) others->SetCurrent(this);
  Send();
}

// The order decides: what is bought stays available, then a quest alone has the say, and without
// one only things that can't be bought are free to wear.
bool DataObjectCrowd::Available(IPayer* payer) {
  if (bought_) return true;
  ReferenceObjectCrowd* reference = Reference();
  if (!reference) return false;
  if (RequirementQuestComplete* quest = reference->requirement; quest && !quest->IsNull())
    return quest->Check(payer);
  return !reference->CanBuy();
}

bool DataObjectCrowd::Visible(IPayer* payer) {
  ReferenceObjectCrowd* reference = Reference();
  // Something the reference keeps out of the shop still appears once the player may wear it.
  return (reference && reference->available) || Available(payer);
}

void DataObjectCrowd::Keys(RecordKeys& keys) {
  DataSelectableObject::Keys(keys);
  keys("show", show_);
  keys("bought", bought_);
}

// The collection

std::vector<Ref<DataObjectCrowd>> DataObjectsCrowd::GetItems(ObjectGroup group) {
  std::vector<Ref<DataObjectCrowd>> members = ItemsOf<DataObjectCrowd>();
  // Records without a reference go too, so callers may use the reference of those that remain.
  std::erase_if(members, [group](const Ref<DataObjectCrowd>& record) {
    return !record->Reference() || record->Reference()->objectGroup != group;
  });
  std::reverse(members.begin(), members.end());
  return members;
}

DataObjectCrowd* DataObjectsCrowd::GetRandom(ObjectGroup group) {
  return ExtensionMethods::RandomElement(GetItems(group));
}

DataObjectCrowd* DataObjectsCrowd::GetCurrent(ObjectGroup group) {
  // Searches in stored order, not in the reversed order of GetItems.
  for (Data* item : Items()) {
    auto* record = As<DataObjectCrowd>(item);
    if (record && record->IsCurrent() && record->Reference() && record->Reference()->objectGroup == group)
      return record;
  }
  return nullptr;
}

void DataObjectsCrowd::SetCurrent(DataObjectCrowd* value) {
  if (!value || !value->Reference()) return;
  // Choose is given the records of this group alone, which keeps the choice in other groups
  // untouched.
  const std::vector<Ref<DataObjectCrowd>> group = GetItems(value->Reference()->objectGroup);
  Choose(value, {group.begin(), group.end()});
}

}  // namespace Morvik
