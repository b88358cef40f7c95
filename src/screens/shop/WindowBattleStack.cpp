#include "screens/shop/WindowBattleStack.h"

#include "combat/weapons/IStackController.h"
#include "combat/weapons/IWeaponEntity.h"
#include "combat/weapons/inventory/StackItem.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "engine/objects/Type.h"
#include "screens/shop/IItemStackElement.h"
#include "screens/shop/ShopEntries.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"
#include "world/flow/IEntitiesContainer.h"
#include "world/levels/IScenesManager.h"

namespace Morvik {

void WindowBattleStack::WhenStarted() {
  Window::WhenStarted();
  onScreen = false;  // or one that doesn't hide at its start would never be filled
  Show(true);
}

void WindowBattleStack::AfterShow(const Params&) {
  if (IStackController* stack = OptionalServices::StackController(); stack && !wasFilled_)
    Fill(stack->NormaliseStack(), false);
}

void WindowBattleStack::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  if (message != Message::StackWeaponTaken) return;
  auto* scenes = OptionalServices::ScenesManager();
  if (scenes && scenes->InBattle()) Fill(parameters.Get<std::vector<Ref<StackItem>>>(), true);
}

void WindowBattleStack::Fill(const std::vector<Ref<StackItem>>& items, bool showsCharge) {
  ListItem::DestroyAll(elements_);
  wasFilled_ = true;
  IEntitiesContainer* catalogue = OptionalServices::Entities();
  for (StackItem* item : items) {
    if (!catalogue || item->weaponId == ShopEntries::nothing) break;
    elements_.push_back(ExtensionMethods::Create<IItemStackElement>(
        UIItemType::ItemStackElement, elementsParent,
        {catalogue->GetWeaponByID(item->weaponId), std::to_string(elements_.size() + 1),
         showsCharge ? item->weaponCharge : 1.0f}));
  }
  current_ = elements_.empty() ? nullptr : elements_.front().Get();
  if (current_) current_->On(true);
}

void WindowBattleStack::Describe(engine::Type& type) {
  type.Field("elementsParent", &WindowBattleStack::elementsParent);
}
ENGINE_TYPE(WindowBattleStack)

}  // namespace Morvik
