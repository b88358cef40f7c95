/*
 * Fills the item views with skins at each showing, in the order of the collection. The items
 * handle clicks and check marks themselves.
 */
#include "projects/minor/plimsk/screens/WindowSkinSelection.h"

#include <algorithm>

#include "engine/objects/Type.h"
#include "projects/minor/plimsk/data/DataUnitPlimsk.h"

namespace Morvik::UI {

void WindowSkinSelection::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  if (!IsPlaying()) return;
  constexpr size_t most = 6;
  const DataCollection::Records& skins = Units()->Items();
  // The smallest of the three keeps both indexes in range: 8 skins and 5 items fill 5, while 8 and
  // 9 fill 6. Items beyond that are left untouched.
  const size_t count = std::min({skins.size(), items.size(), most});
  for (size_t i = 0; i < count; i++) items[i]->Initialize({skins[i]});
}

DataUnitsPlimsk* WindowSkinSelection::Units() {
  if (!units_) units_ = GetDatas<DataUnitsPlimsk>(ReferenceType::Units);
  return units_;
}

void WindowSkinSelection::Describe(engine::Type& type) {
  type.Field("itemsParent", &WindowSkinSelection::itemsParent);
  type.Field("items", &WindowSkinSelection::items);
  type.Field("selected", &WindowSkinSelection::selected);
}
ENGINE_TYPE(WindowSkinSelection)

}  // namespace Morvik::UI
