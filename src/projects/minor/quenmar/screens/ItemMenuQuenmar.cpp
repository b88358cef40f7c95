/*
 * Fills and lays out one menu tile, whose entry gives both the caption and the icon. Initialize
 * lets the base set index and size and then calls Resize, which may be called again whenever the
 * size changes.
 */
#include "projects/minor/quenmar/screens/ItemMenuQuenmar.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/minor/quenmar/screens/QuenmarMenu.h"

namespace Morvik::UI::QUENMAR {

using engine::Vector2;

void ItemMenuQuenmar::Initialize(const Params& parameters) {
  ItemQuenmar::Initialize(parameters);
  Resize(parameters.Get<Vector2>());
  // For Training the text key is menu_item_training, while the sprite's path keeps the capital
  // letter.
  const std::string name = engine::ToText(parameters.Get<QuenmarMenu>());
  text->SetText(ExtensionMethods::Translate("menu_item_" + engine::Text::ToLower(name)));
  ExtensionMethods::SafeSetSprite(icon, "UI/Icons/Menu/" + name);
}

void ItemMenuQuenmar::Resize(const Vector2& size) {
  constexpr float largestIcon = 190, line = 72, margin = 44;
  rectTransform->SetSizeDelta(size);
  if (!icon) return;
  // Below 190 + 72 + 44 = 306 the tile is low. At a height of 200 the icon's side is 156 and its
  // middle is at x = 122.
  const bool isLow = size.y < largestIcon + line + margin;
  const float side = isLow ? std::min(largestIcon, size.y - margin) : largestIcon;
  const Vector2 anchor = isLow ? Vector2{0, 0.5f} : Vector2{0.5f, 0.5f};
  icon->rectangle->SetAnchors(anchor, anchor);
  icon->rectangle->SetAnchoredPosition(isLow ? Vector2{margin + side / 2, 0} : Vector2{0, line / 2});
  icon->rectangle->SetSizeDelta({side, side});
  // At that height the text starts at 2 * 44 + 156 = 244 and ends 22 before the right edge, so it
  // is 266 narrower than the tile.
  const float left = isLow ? 2 * margin + side : margin / 2;
  text->rectangle->SetAnchors({0, isLow ? 0.5f : 0}, {1, isLow ? 0.5f : 0});
  text->rectangle->SetAnchoredPosition({(left - margin / 2) / 2, isLow ? 0 : line / 2 + margin / 2});
  text->rectangle->SetSizeDelta({-left - margin / 2, line});
}

void ItemMenuQuenmar::Describe(engine::Type& type) {
  type.Field("text", &ItemMenuQuenmar::text);
  type.Field("icon", &ItemMenuQuenmar::icon);
}
ENGINE_TYPE(ItemMenuQuenmar)

}  // namespace Morvik::UI::QUENMAR
