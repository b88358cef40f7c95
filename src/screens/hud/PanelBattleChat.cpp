/*
 * Turns battle messages into lines that live for a limited time and in a limited number. Reaction
 * unpacks a message, one AddNewItem loads the picture and creates the line, and the other stores
 * it and starts Expire. A line leaves by age or by being pushed out, and both ways take it from
 * `items_` before destroying it.
 */
#include "screens/hud/PanelBattleChat.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/routines/ICoroutines.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "ui/lists/UIItemType.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik {

void PanelBattleChat::WhenStarted() {
  if (!root) root = transform;
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
}

void PanelBattleChat::Reaction(Message message, const Params& parameters) {
  if (message != Message::BattleMessageRequest) return;
  const auto text = [&](int32_t n) { return parameters.Get<std::string>(n); };
  engine::Log::Info(engine::Text::Format("{0}: {1} {2}", Description(), text(0), text(2)), this);
  AddNewItem(text(0), text(1), text(2), parameters.Get<int32_t>(), parameters.Get<bool>(), text(3));
}

void PanelBattleChat::AddNewItem(const std::string& performer, const std::string& victim,
                                 const std::string& action, int32_t team, bool headshot,
                                 const std::string& sprite) {
  // The rules begin their path with a slash, for the root of the content.
  auto* weapon = ResourcesLoader()->Load<engine::Sprite>(sprite.starts_with('/') ? sprite.substr(1) : sprite);
  // The order of the values is the one that ItemBattleChat::Initialize lists.
  AddNewItem(ExtensionMethods::Create(UIItemType::ItemBattleChat, root,
                                      {performer, victim, action, team, weapon, headshot}));
}

void PanelBattleChat::AddNewItem(IUIItem* item) {
  if (!item) return;
  // Dead entries would count towards `maxItems`, and one at the back would be null when it is told
  // to destroy itself.
  std::erase_if(items_, [](const Ref<IUIItem>& line) { return !line; });  // destroyed by somebody else
  items_.insert(items_.begin(), item);
  if (auto* line = As<engine::Component>(item)) line->transform->SetSiblingIndex(0);
  // Lines grow old while the panel is hidden too.
  Coroutines()->StartStaticCoroutine(item->AsObject(), Expire(item));
  // One line came in, so one going out is enough: with a limit of 4, the fifth pushes out the
  // first.
  if (std::ssize(items_) <= maxItems) return;
  IUIItem* oldest = items_.back();
  items_.pop_back();
  oldest->DestroySelf();
}

Routine PanelBattleChat::Expire(Ref<IUIItem> item) {
  co_await Seconds(lifeTime);
  // An erased count of 0 means that the line was already pushed out, so it is not destroyed twice.
  if (item && std::erase(items_, item) > 0) item->DestroySelf();
}

void PanelBattleChat::Describe(engine::Type& type) {
  type.Field("maxItems", &PanelBattleChat::maxItems);
  type.Field("lifeTime", &PanelBattleChat::lifeTime);
  type.Field("root", &PanelBattleChat::root);
}
ENGINE_TYPE(PanelBattleChat)

}  // namespace Morvik
