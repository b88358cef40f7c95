#include "screens/shop/ItemStackElement.h"

#include "combat/weapons/IWeaponEntity.h"
#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Toggle.h"
#include "screens/shop/ShopEntries.h"

namespace Morvik {

void ItemStackElement::Initialize(const Params& parameters) {
  weapon_ = parameters.Get<IWeaponEntity>();
  if (weapon_) ExtensionMethods::SafeSetSprite(icon, ShopEntries::Picture(weapon_->Icon()));
  On(false);
  ExtensionMethods::SafeSetText(number, parameters.Get<std::string>());
  ExtensionMethods::SafeSetFill(charge, parameters.Get<float>());
}

int32_t ItemStackElement::ID() { return weapon_ ? weapon_->ID() : ShopEntries::nothing; }

void ItemStackElement::On(bool value) {
  if (toggle) toggle->SetValue(value);
}

void ItemStackElement::Describe(engine::Type& type) {
  type.Field("toggle", &ItemStackElement::toggle);
  type.Field("icon", &ItemStackElement::icon);
  type.Field("number", &ItemStackElement::number);
  type.Field("charge", &ItemStackElement::charge);
}
ENGINE_TYPE(ItemStackElement)

}  // namespace Morvik
