/*
 * Presents a newly reached kind of unit and, when the window hides, may count the closing in a
 * resource. AfterShow keeps the kind in newUnit_, because AfterHide needs its level later. In
 * between, UpdateInfo fills in the name and icons and leaves the earning row to UpdateCharacters.
 */
#include "projects/merge/screens/gains/WindowNewResearchDunmarrow.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "economy/resources/DataResource.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/merge/data/units/DataUnitMerge.h"
#include "projects/merge/screens/pieces/EarningLine.h"
#include "ui/lists/ListItem.h"

namespace Morvik {

void WindowNewResearchDunmarrow::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  newUnit_ = parameters.Get<ReferenceUnit>();
  if (newUnit_) UpdateInfo(newUnit_);
}

void WindowNewResearchDunmarrow::UpdateInfo(ReferenceUnit* unit) {
  ExtensionMethods::SafeSetText(txtNewUnitName, ExtensionMethods::Translate(unit->Name()));
  ExtensionMethods::SafeSetSprite(imgNewUnitIcon, unit->GetSprite({"slot"}));
  if (imgNexUnitHiddenIcon) {
    ReferenceUnit* next = unit->NextUnit();
    // The parent is switched both ways, so a kind with a successor brings it back after the last
    // kind has hidden it.
    imgNexUnitHiddenIcon->transform->Parent()->object->SetActive(next != nullptr);
    if (next) ExtensionMethods::SafeSetSprite(imgNexUnitHiddenIcon, next->GetSprite({"hidden"}));
  }
  UpdateCharacters(unit);
}

void WindowNewResearchDunmarrow::UpdateCharacters(ReferenceUnit* unit) {
  // Rows of an earlier showing go before the lookup, so a kind without a record shows no earnings
  // instead of another kind's.
  ListItem::DestroyAll(charDescriptors_);
  auto* record = GetData<DataUnitMerge>(ReferenceType::Units, unit->Id());
  if (!record) return;
  charDescriptors_.push_back(
      ExtensionMethods::Create(UIItemType::ItemEarningView, cntCharacterPlacer, EarningLine(record)));
}

void WindowNewResearchDunmarrow::AfterHide(const Params& parameters) {
  Window::AfterHide(parameters);
  // newUnit_ is empty if the window hides before it has been given a kind. With the default list,
  // closing level 5 is counted and closing level 6 isn't.
  if (!newUnit_ || std::ranges::count(freeLevels, newUnit_->level) > 0) return;
  if (auto* counter = GetData<DataResource>(ReferenceType::Resources, dataResourceCloseCounterId))
    counter->Increment(1);
}

void WindowNewResearchDunmarrow::Describe(engine::Type& type) {
  type.Field("txtNewUnitName", &WindowNewResearchDunmarrow::txtNewUnitName);
  type.Field("imgNewUnitIcon", &WindowNewResearchDunmarrow::imgNewUnitIcon);
  type.Field("imgNexUnitHiddenIcon", &WindowNewResearchDunmarrow::imgNexUnitHiddenIcon);
  type.Field("cntCharacterPlacer", &WindowNewResearchDunmarrow::cntCharacterPlacer);
  type.Field("dataResourceCloseCounterId", &WindowNewResearchDunmarrow::dataResourceCloseCounterId);
  type.Field("freeLevels", &WindowNewResearchDunmarrow::freeLevels);
}
ENGINE_TYPE(WindowNewResearchDunmarrow)

}  // namespace Morvik
