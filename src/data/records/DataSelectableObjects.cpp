/*
 * Keeps one record of a collection marked as the player's choice. Load ends by checking that
 * choice and, where it is missing or has lost its reference, picks a default through SetCurrent,
 * which leads to Choose. Current scans the flags anew and refreshes the neighbours that Pre and
 * Next hand out.
 */
#include "data/records/DataSelectableObjects.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"

namespace Morvik {

DataSelectableObject* DataSelectableObjects::Current() {
  const Records& records = Items();
  const size_t count = records.size();
  const auto at = [&](size_t place) {
    // An empty list answers before the modulo, so neither a division by zero nor the wrapped count
    // - 1 below matters.
    return count ? As<DataSelectableObject>(records[place % count].Get()) : nullptr;
  };
  for (size_t i = 0; i < count; i++) {
    if (!at(i) || !at(i)->IsCurrent()) continue;
    // With three records and the choice at 0, this is place 2 and the next is 1. A lone record is
    // its own neighbour.
    pre_ = at(i + count - 1);
    next_ = at(i + 1);
    return at(i);
  }
  pre_ = at(count - 1);
  next_ = at(0);
  return nullptr;
}

void DataSelectableObjects::SetCurrent(DataSelectableObject* chosen) {
  Choose(chosen, ItemsOf<DataSelectableObject>());
}

void DataSelectableObjects::Choose(DataSelectableObject* chosen,
                                   std::vector<Ref<DataSelectableObject>> among) {
  // Marks the whole list before anyone is told and keeps those whose flag flipped.
  std::erase_if(among, [&](const auto& record) { return !record->Mark(record == chosen); });
  for (DataSelectableObject* changed : among) changed->Send();
  Send();
}

DataSelectableObject* DataSelectableObjects::GetRandom(
    const std::vector<Ref<DataSelectableObject>>& inScene) {
  std::vector<Ref<DataSelectableObject>> others = ItemsOf<DataSelectableObject>();
  std::erase_if(others, [&](const auto& record) {
    return std::find(inScene.begin(), inScene.end(), record) != inScene.end();
  });
  return ExtensionMethods::RandomElement(others);
}

void DataSelectableObjects::Load(engine::Dictionary* dictionary) {
  DataCollection::Load(dictionary);
  if (DataSelectableObject* current = Current(); current && current->Reference()) return;
  for (DataSelectableObject* record : ItemsOf<DataSelectableObject>()) {
    ReferenceSelectableObject* reference = record->Reference();
    if (reference && reference->isDefault) return SetCurrent(record);
  }
}

}  // namespace Morvik
