/*
 * Keeps a button over a piece of equipment and turns its pointer events into UI messages.
 * Initialize binds it to a transform and a slot, and looks up which weapon the profile has there.
 * Click works from that stored id, while the hover methods send the slot itself with true or
 * false.
 */
#include "screens/plates/ButtonContext.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/messages/MessageType.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/profile/IProfile.h"
#include "economy/offers/IShopEntity.h"
#include "economy/offers/ItemShopType.h"
#include "economy/offers/WeaponSlot.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "screens/shop/ShopEntries.h"
#include "screens/shop/ShopPayloads.h"
#include "world/flow/IEntitiesContainer.h"

namespace Morvik {

void ButtonContext::Initialize(const Params& parameters) {
  SetTarget(parameters.Get<engine::Transform>());
  // The target has to be set first, since the jump goes to it.
  JumpToTarget();
  ExtensionMethods::SafeSetSprite(image, parameters.Get<engine::Sprite>());
  itemType = parameters.Get<ItemShopType>();
  slot = parameters.Get<WeaponSlot>();
  // The id is taken at this moment: a later change of weapon in the slot does not alter itemId by
  // itself. Without a profile it becomes ShopEntries::nothing.
  IProfile* profile = OptionalServices::ShooterProfile();
  itemId = profile ? profile->GetWeaponIdInSlot(slot) : ShopEntries::nothing;
}

void ButtonContext::Click() {
  // The entity is looked up by id at each click; without a container no message goes out.
  IEntitiesContainer* entities = OptionalServices::Entities();
  if (!entities) return;
  ExtensionsBase::Reaction(StaticType::UI, Message::SelectItem,
                           ShopPayloads::SlotAsks(itemType, 0, true, entities->GetShopEntityByID(itemId)));
}

void ButtonContext::OnHover() {
  ExtensionsBase::Reaction(StaticType::UI, Message::HighlightItem, {slot, true});
}

void ButtonContext::OffHover() {
  ExtensionsBase::Reaction(StaticType::UI, Message::HighlightItem, {slot, false});
}

void ButtonContext::Describe(engine::Type& type) {
  type.Field("image", &ButtonContext::image);
  type.Field("itemType", &ButtonContext::itemType);
  type.Field("slot", &ButtonContext::slot);
  type.Field("itemId", &ButtonContext::itemId);
  type.Method("Click", &ButtonContext::Click);
  type.Method("OnHover", &ButtonContext::OnHover);
  type.Method("OffHover", &ButtonContext::OffHover);
}
ENGINE_TYPE(ButtonContext)

}  // namespace Morvik
