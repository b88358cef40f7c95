/*
 * Gives a garage page its title and its colour, both chosen from the way its cars are unlocked, in
 * a single pass when the page is initialized.
 */
#include "projects/traffic/screens/garage/ItemGridTraffic.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/traffic/data/cars/DataUnitTraffic.h"

namespace Morvik {

void ItemGridTraffic::Initialize(const Params& parameters) {
  const auto kind = parameters.Get<PageUnlock>();
  auto* car = parameters.Get<DataUnitTraffic>();
  const bool isPaidWithParts = car && car->IsLegendary();
  // A legendary car decides the title whatever the kind is. Otherwise the key is the kind's name
  // in lower case after "label_".
  ExtensionMethods::SafeSetText(
      title, ExtensionMethods::Translate(
                 isPaidWithParts ? "label_parts" : engine::Text::ToLower("label_" + engine::ToText(kind))));
  if (pagesColor.empty()) return;
  const auto place = static_cast<size_t>(kind);
  // With three colours, kinds 0 to 2 take their own and kind 3 takes colour 0, which exists
  // because an empty list has returned above.
  const engine::Color& color = pagesColor[place < pagesColor.size() ? place : 0];
  for (engine::Image* image : images) ExtensionMethods::SafeSetColor(image, color);
  ExtensionMethods::SafeSetColor(title, color);
}

void ItemGridTraffic::Describe(engine::Type& type) {
  type.Field("title", &ItemGridTraffic::title);
  type.Field("images", &ItemGridTraffic::images);
  type.Field("pagesColor", &ItemGridTraffic::pagesColor);
}
ENGINE_TYPE(ItemGridTraffic)

}  // namespace Morvik
