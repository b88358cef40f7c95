#include "screens/shop/ItemShopController.h"

#include <algorithm>

#include "combat/weapons/IStackController.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/messages/MessageType.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/profile/IProfile.h"
#include "economy/offers/IShopEntity.h"
#include "economy/offers/ItemShopType.h"
#include "economy/offers/WeaponSlot.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "screens/messages/ItemOperationType.h"
#include "screens/messages/ShopOperation.h"
#include "screens/messages/WarningMsg.h"
#include "screens/shop/ShopEntries.h"
#include "screens/shop/ShopPayloads.h"
#include "ui/pages/IUI.h"

namespace Morvik {

void ItemShopController::WhenCreated() {
  transform->Root()->object->KeepAcrossScenes();
  PlainService::WhenCreated();
}

void ItemShopController::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  if (IStatic* ui = OptionalServices::UI()) AddSubscriber(ui);
}

void ItemShopController::SetDetailedEntity(IShopEntity* entry) { detailedEntity_ = entry; }

void ItemShopController::Reaction(Message message, const Params& parameters) {
  switch (message) {
    case Message::EntitiesInited:
      return TakeEntries(parameters);
    case Message::AddToStackNew:
      if (parameters.Get<bool>() || !detailedEntity_) return;
      return Event(message, ShopPayloads::StackGets(detailedEntity_));
    case Message::ItemShopOperation:
      if (const auto answer = ShopOperation::Read(parameters); answer.isAccepted)
        ItemOperation(answer.entry, answer.operation);
      return;
    case Message::RefreshShopItemStats:
      if (parameters.Get<MessageType>() == MessageType::Request) Refresh();
      return;
    default:
      return;
  }
}

void ItemShopController::TakeEntries(const Params& parameters) {
  using Entries = std::vector<Ref<IShopEntity>>;
  if (!parameters.Count<Entries>())
    return engine::Log::Info("[ItemShopController] no Items come to shop window!", this);
  shopEntities_ = parameters.Get<Entries>();
  detailedEntity_ = shopEntities_.empty() ? nullptr : shopEntities_.front().Get();
  entityID_ = ShopEntries::IdOf(detailedEntity_);
  engine::Log::Info(engine::Text::Format("[ItemShopController] entries: {0}", shopEntities_.size()), this);
}

bool ItemShopController::ItemOperation(IShopEntity* entry, ItemOperationType operation) {
  if (!entry) {
    engine::Log::Info("[ItemShopController] item is empty for Buy process!", this);
    return false;
  }
  // A copy: who hears of the operation may bring another list.
  for (IShopEntity* own : std::vector(shopEntities_)) {
    if (ShopEntries::IdOf(own) == ShopEntries::IdOf(entry)) Apply(own, operation);
  }
  ReselectEntities(entry->Slot());
  Event(Message::RefreshShopItemStats, {MessageType::Answer});
  return false;
}

void ItemShopController::Apply(IShopEntity* entry, ItemOperationType operation) {
  detailedEntity_ = entry;
  entityID_ = ShopEntries::IdOf(entry);
  switch (operation) {
    case ItemOperationType::Buy:
      entry->Buy();
      return Event(Message::SelectItem, ShopPayloads::SlotGets(entry));
    case ItemOperationType::Sell:
      entry->Sell();
      return Event(Message::EntitySell, {entityID_});
    case ItemOperationType::Set:
      return entry->Select();
    case ItemOperationType::Unlock:
      return entry->Unlock();
  }
}

void ItemShopController::ReselectEntities(WeaponSlot slot) {
  IProfile* profile = OptionalServices::ShooterProfile();
  IStackController* stack = OptionalServices::StackController();
  for (IShopEntity* entry : shopEntities_) {
    const int32_t id = ShopEntries::IdOf(entry);
    const bool hasPlace = slot != WeaponSlot::Primary || (stack && stack->GetSlotID(id) >= 0);
    if (!profile || !profile->ItemUsed(id) || !hasPlace) entry->Deselect();
  }
}

void ItemShopController::Refresh() {
  for (IShopEntity* entry : shopEntities_) entry->SetEntityStatus();
  if (std::ranges::none_of(shopEntities_, [](IShopEntity* entry) { return entry->IsNew(); })) return;
  Event(Message::Warning,
        {New<WarningMsg>(ExtensionMethods::Translate("iComgratulates"),
                         ExtensionMethods::Translate("iCongratulateMessage"), "Congratulates", 2.0f, "")});
}

ENGINE_TYPE(ItemShopController)

}  // namespace Morvik
