/*
 * Turns battle messages into lines under itemsRoot and keeps their number within a limit. Reaction
 * receives the messages once the panel has subscribed at its start, and AddLine creates the line
 * and makes room for it in items_.
 */
#include "projects/crowd/corvandel/PanelBattleChatCorvandel.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "engine/objects/Type.h"
#include "online/players/IPlayerBase.h"
#include "ui/lists/ListItem.h"

namespace Morvik::UI::CORVANDEL {

void PanelBattleChatCorvandel::Reaction(Message message, const Params& parameters) {
  if (message == Message::BattleMessage) AddLine(parameters);
  if (message == Message::ClearContexts) ListItem::DestroyAll(items_);
}

void PanelBattleChatCorvandel::AddLine(const Params& parameters) {
  auto* line = ExtensionMethods::Create<ListItem>(
      UIItemType::ItemBattleChat, itemsRoot,
      {parameters.Get<IPlayerBase>(0), parameters.Get<IPlayerBase>(1), parameters.Get<std::string>(0),
       parameters.Get<std::string>(1), parameters.Get<bool>(), parameters.Get<float>()});
  if (!line) return;
  if (direction == CellDirection::Up || direction == CellDirection::Left)
    line->transform->SetSiblingIndex(INT32_MAX);

  // Empty references must go first. Otherwise they would count towards the limit, and front()
  // below could be one of them.
  std::erase_if(items_, [](const Ref<IUIItem>& item) { return !item; });
  // With a limit of 4 and 4 lines left, the oldest goes before the new one is added. Zero or less
  // means no limit.
  if (maxChatItems > 0 && std::ssize(items_) >= maxChatItems) {
    items_.front()->DestroySelf();
    items_.erase(items_.begin());
  }
  items_.push_back(line);
}

void PanelBattleChatCorvandel::Describe(engine::Type& type) {
  type.Field("itemsRoot", &PanelBattleChatCorvandel::itemsRoot);
  type.Field("maxChatItems", &PanelBattleChatCorvandel::maxChatItems);
  type.Field("direction", &PanelBattleChatCorvandel::direction);
}
ENGINE_TYPE(PanelBattleChatCorvandel)

}  // namespace Morvik::UI::CORVANDEL
