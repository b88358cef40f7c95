/*
 * Fills a boost's icon from a parameter list whose values are fetched by type. Its id is -1 from
 * construction until Initialize replaces it with the number passed in.
 */
#include "projects/merge/hud/ItemBoostIconDunmarrows.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"

namespace Morvik {

void ItemBoostIconDunmarrows::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

void ItemBoostIconDunmarrows::Initialize(const Params& parameters) {
  iconString = parameters.Get<std::string>();
  ExtensionMethods::SafeSetSprite(icon, iconString);
  // The two strings share a type, so their order tells them apart: the first names the sprite, and
  // the one at index 1 is a key that gets translated.
  ExtensionMethods::SafeSetText(boostInfoText, ExtensionMethods::Translate(parameters.Get<std::string>(1)));
  SetID(parameters.Get<int32_t>());
  type = parameters.Get<BoostIconType>();
}

void ItemBoostIconDunmarrows::Describe(engine::Type& type) {
  type.Field("type", &ItemBoostIconDunmarrows::type);
  type.Field("iconString", &ItemBoostIconDunmarrows::iconString);
  type.Field("boostInfoText", &ItemBoostIconDunmarrows::boostInfoText);
  type.Field("icon", &ItemBoostIconDunmarrows::icon);
  type.Field("button", &ItemBoostIconDunmarrows::button);
}
ENGINE_TYPE(ItemBoostIconDunmarrows)

}  // namespace Morvik
