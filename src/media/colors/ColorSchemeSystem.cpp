/*
 * Finds colours by name, whatever the case of the letters, and hands out groups of them. The first
 * lookup builds a dictionary from the system's own colours and those of the groups, and later ones
 * read it. GetGroup() works on the lists themselves instead.
 */
#include "media/colors/ColorSchemeSystem.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"

namespace Morvik {

void ColorSchemeSystem::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

void ColorSchemeSystem::Reaction(Message message, const Params& parameters) {
  if (message == Message::ColorSchemeChange) scheme_ = parameters.Get<int64_t>();
}

engine::Color ColorSchemeSystem::GetColor(const std::string& id, const engine::Color& defaultColor) {
  // The keys are stored in lower case, so the name has to be lowered too.
  const Ref<ColorSchemeItem>* item = id.empty() ? nullptr : Items().find(engine::Text::ToLower(id));
  return item ? (*item)->color : defaultColor;
}

const engine::Map<std::string, Ref<ColorSchemeItem>>& ColorSchemeSystem::Items() {
  // Built once: colours added to the lists after the first lookup aren't found by it.
  if (itemsDict_) return *itemsDict_;
  itemsDict_.emplace();
  auto add = [&](const std::string& prefix, const std::vector<Ref<ColorSchemeItem>>& items) {
    for (ColorSchemeItem* item : items) {
      if (item) itemsDict_->set(engine::Text::ToLower(prefix + item->id), item);
    }
  };
  add(defaultGroupName + ".", colors);
  // The system's own colours also answer to their bare names; those of a group need its prefix, as
  // in "squad.positive".
  add("", colors);
  for (ColorSchemeGroup* group : colorGroups) {
    if (group) add(group->id + ".", group->colors);
  }
  return *itemsDict_;
}

ColorSchemeGroup* ColorSchemeSystem::GetGroup(const std::string& id) {
  if (id.empty() || engine::Text::EqualsIgnoringCase(id, defaultGroupName)) return DefaultGroup();
  for (ColorSchemeGroup* group : colorGroups) {
    if (group && engine::Text::EqualsIgnoringCase(group->id, id)) return group;
  }
  // An unknown name gets the default group, so the caller always has one.
  return DefaultGroup();
}

ColorSchemeGroup* ColorSchemeSystem::DefaultGroup() {
  if (!defaultGroup_ || defaultGroup_->colors.size() < colors.size()) {
    defaultGroup_ = New<ColorSchemeGroup>(defaultGroupName);
    // The new group already holds the built-in colours; the system's own come behind them.
    defaultGroup_->colors.insert(defaultGroup_->colors.end(), colors.begin(), colors.end());
  }
  return defaultGroup_;
}

std::vector<std::string> ColorSchemeSystem::ColorGroupsIds() const {
  // The default group comes first and is listed even when there are no others.
  std::vector<std::string> ids{defaultGroupName};
  for (ColorSchemeGroup* group : colorGroups) {
    if (group) ids.push_back(group->id);
  }
  return ids;
}

void ColorSchemeSystem::Describe(engine::Type& type) {
  type.Field("colorGroups", &ColorSchemeSystem::colorGroups);
  type.Field("defaultGroupName", &ColorSchemeSystem::defaultGroupName);
  type.Field("colors", &ColorSchemeSystem::colors);
}
ENGINE_TYPE(ColorSchemeSystem)

}  // namespace Morvik
