/*
 * Keeps the parts of one region and the index of the one that shows. Next, Randomize and Load all
 * end in Set, which swaps the parts and saves the choice.
 */
#include "units/looks/CustomizationSlot.h"

#include "core/services/OptionalServices.h"
#include "data/profile/IProfile.h"
#include "engine/objects/Text.h"
#include "engine/scene/Client.h"

namespace Morvik {

ICustomizationItem* CustomizationSlot::CurrentItem() {
  return currentIndex_ < 0 ? nullptr : items_.at(currentIndex_).Get();
}

void CustomizationSlot::Add(ICustomizationItem* item, bool current) {
  // Taken before the item is added, so the count is the index it will get: 2 for the third.
  if (current) currentIndex_ = Count();
  items_.emplace_back(item);
}

void CustomizationSlot::Set(int32_t index) {
  if (items_.empty())
    return engine::Log::Error(engine::Text::Format("Items count with parameter {0} is 0!", Name()));
  if (index == currentIndex_) return;
  // Hidden before the index changes, as CurrentItem goes by the index.
  if (ICustomizationItem* shown = CurrentItem()) shown->Activate(false);
  // With four items, 4 becomes 0 and -1 becomes 3.
  currentIndex_ = index >= Count() ? 0 : index < 0 ? Count() - 1 : index;
  CurrentItem()->Activate(true);
  engine::Log::Info(engine::Text::Format("{0} set item {1}", Name(), currentIndex_));
  auto* profile = OptionalServices::ShooterProfile();
  if (isMine_ && profile) profile->SetItemIdToSlot(parameter_, currentIndex_);
}

void CustomizationSlot::Randomize() { Set(engine::Client::Current().random.Int(0, Count())); }

void CustomizationSlot::Load() {
  if (auto* profile = OptionalServices::ShooterProfile()) Set(profile->GetItemIdInSlot(parameter_));
}

}  // namespace Morvik
