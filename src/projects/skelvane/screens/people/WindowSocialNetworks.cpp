/*
 * Shows the social network records as rows and passes the window's opening and closing animations
 * on to them. AfterShow updates the rows before animating them, so that rows made during this
 * opening take part too. Rows belong to positions in the sorted list and not to particular
 * records, so a row may be given another record when the order changes.
 */
#include "projects/skelvane/screens/people/WindowSocialNetworks.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "data/records/DataCollection.h"
#include "data/references/ReferenceType.h"
#include "engine/objects/Type.h"
#include "engine/ui/layout/Rectangle.h"
#include "online/backend/items/DataSocialNetwork.h"
#include "projects/skelvane/screens/people/ItemSocialNetwork.h"
#include "ui/views/UIAnimationEvent.h"

namespace Morvik {

void WindowSocialNetworks::AfterShow(const Params& parameters) {
  WindowSkelvane::AfterShow(parameters);
  UpdateData();
  AnimateRows(UIAnimationEvent::Delay);
}

void WindowSocialNetworks::AfterHide(const Params& parameters) {
  WindowSkelvane::AfterHide(parameters);
  AnimateRows(UIAnimationEvent::Close);
}

void WindowSocialNetworks::ProcessClose(const Params& parameters) {
  if (view) {
    AnimateRows(UIAnimationEvent::Actuate);
    view->PlayAnimation(UIAnimationEvent::Actuate);
  }
  WindowSkelvane::ProcessClose(parameters);
}

void WindowSocialNetworks::UpdateData() {
  auto* socials = GetDatas<DataSocialNetworks>(ReferenceType::SocialNetworks);
  if (!socials) return;
  const DataCollection::Records& records = socials->ItemsSorted();
  // The list only grows. With 5 rows and 3 records it stays at 5, and the rows at indexes 3 and 4
  // get a null record and are hidden below.
  items_.resize(std::max(items_.size(), records.size()));
  for (int32_t i = 0; i < std::ssize(items_); i++) {
    auto* record = i < std::ssize(records) ? As<DataSocialNetwork>(records[i].Get()) : nullptr;
    if (record && !items_[i]) {
      items_[i] = ExtensionMethods::Create<ItemSocialNetwork>(UIItemType::ItemSocialNetwork, itemsPlacer,
                                                              {record, i});
    } else if (record) {
      items_[i]->UpdateData(record);
    }
    // A record without draw still gets its row, only hidden, which keeps the indexes of rows and
    // records equal.
    ExtensionMethods::SafeSetGOstate(items_[i], record && record->Reference()->draw);
  }
}

void WindowSocialNetworks::AnimateRows(UIAnimationEvent event) {
  for (ItemSocialNetwork* row : items_) {
    if (row) row->SetAnimationState(event);
  }
}

void WindowSocialNetworks::Describe(engine::Type& type) {
  type.Field("itemsPlacer", &WindowSocialNetworks::itemsPlacer);
}
ENGINE_TYPE(WindowSocialNetworks)

}  // namespace Morvik
