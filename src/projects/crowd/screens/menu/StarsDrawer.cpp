#include "projects/crowd/screens/menu/StarsDrawer.h"

#include <string>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "economy/ranks/IRank.h"
#include "economy/ranks/IRankSystem.h"
#include "economy/resources/DataResource.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik {

void StarsDrawer::WhenStarted() {
  ExtensionMethods::SafeSubscribe(getter, this, &StarsDrawer::Redraw);
  Redraw();
}

void StarsDrawer::Redraw() {
  auto* stars = getter.GetData<DataResource>();
  if (!stars) return;
  std::string shown = engine::ToText(static_cast<int64_t>(stars->Value()));
  // The system's current rank may hear of the change only after this.
  IRankSystem* ranks = OptionalServices::RankSystem();
  IRank* rank = ranks ? ranks->GetRank(stars->Value()) : nullptr;
  IRank* next = rank ? ranks->GetRank(static_cast<int32_t>(rank->Level())) : nullptr;
  if (next && next->Cost() > stars->Value())
    shown += "/" + engine::ToText(static_cast<int64_t>(next->Cost()));
  ExtensionMethods::SafeSetText(text, shown);
}

void StarsDrawer::Describe(engine::Type& type) {
  type.Field("getter", &StarsDrawer::getter);
  type.Field("text", &StarsDrawer::text);
}
ENGINE_TYPE(StarsDrawer)

}  // namespace Morvik
