/*
 * Gathers the setting groups below the window and shows the one whose tab is clicked. At the start
 * they go into groups_, used to hide them all, and groupByType_, used to find the one to show.
 * SettingsGroupClick then leads through ShowSettingsGroup, which closes every tab before it opens
 * one.
 */
#include "screens/options/WindowSettings.h"

#include "engine/objects/Type.h"
#include "screens/options/SettingGroup.h"

namespace Morvik::UI {

void WindowSettings::WhenStarted() {
  Window::WhenStarted();
  ExtensionsBase::AddSubscriber(StaticType::UI, this);  // whatever its senders
  FillSettingGroupsDictionary();
}

void WindowSettings::FillSettingGroupsDictionary() {
  for (SettingGroup* group : object->GetAllBelow<SettingGroup>(true)) {
    groups_.push_back(group);
    // A group of the type Empty, or of a type already taken, is left out of this map but stays in
    // groups_, so it can be hidden but not opened by its type.
    if (group->type != OptionsGroupType::Empty && !groupByType_.contains(group->type))
      groupByType_.set(group->type, group);
  }
}

void WindowSettings::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  if (message != Message::SettingsGroupClick) return;
  if (auto* clicked = parameters.Get<ISettingGroup>()) ShowSettingsGroup(clicked->Type());
}

void WindowSettings::Show(bool show, const Params& parameters) {
  Window::Show(show, parameters);
  transform->SetSiblingIndex(INT32_MAX);  // on top
}

void WindowSettings::ShowSettingsGroup(OptionsGroupType group) {
  CloseAllTabs();
  // For a type without a group all tabs stay closed.
  if (const Ref<ISettingGroup>* found = groupByType_.find(group); found && *found) (*found)->Show(true);
}

void WindowSettings::CloseAllTabs() {
  for (ISettingGroup* group : groups_) {
    if (group) group->Show(false);
  }
}

ENGINE_TYPE(WindowSettings)

}  // namespace Morvik::UI
