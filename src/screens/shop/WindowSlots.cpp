#include "screens/shop/WindowSlots.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "economy/offers/IShopEntity.h"
#include "engine/objects/Type.h"
#include "screens/shop/IItemShop.h"
#include "ui/lists/UIItemType.h"
#include "world/flow/IEntitiesContainer.h"
#include "world/flow/ResultContext.h"

namespace Morvik {

void WindowSlots::WhenStarted() {
  Window::WhenStarted();
  Event(Message::SetStackElements, {});
}

void WindowSlots::WhenDestroyed() {
  engine::Log::Info(Description() + " destroyed", this);
  Window::WhenDestroyed();
}

void WindowSlots::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  if (message == Message::SetStackElements && parameters.Get<bool>()) {
    Fill(parameters.Get<std::vector<int32_t>>());
  } else if (message == Message::Result) {
    const bool show = parameters.Get<bool>();
    if (!show || parameters.Get<ResultContext>() == ResultContext::TabPressed) Show(show);
  }
}

void WindowSlots::Fill(const std::vector<int32_t>& weaponIds) {
  for (IItemShop* item : object->GetAllBelow<IItemShop>(true)) item->DestroySelf();
  IEntitiesContainer* catalogue = OptionalServices::Entities();
  engine::Transform* parent = contentContainer ? contentContainer->transform : transform;
  for (int32_t i = 0; catalogue && i < std::ssize(weaponIds); i++) {
    auto* item = ExtensionMethods::Create<IItemShop>(UIItemType::ItemShopBattle, parent,
                                                     {i, catalogue->GetShopEntityByID(weaponIds[i])});
    if (!item) continue;
    item->SetIsScroolItem(true);
    item->ResetIcons();
  }
}

void WindowSlots::Describe(engine::Type& type) {
  type.Field("contentContainer", &WindowSlots::contentContainer);
}
ENGINE_TYPE(WindowSlots)

}  // namespace Morvik
