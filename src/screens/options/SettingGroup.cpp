/*
 * Fills one tab of the settings with rows and keeps them up to date. SettingsInit brings the
 * options; Collect keeps those of its own type in entries_, and BuildRows makes a row for each in
 * rows_, under the same key. Later messages work on these two maps: OptionSet writes values into
 * the rows, the Settings page and a change of language make the rows anew from entries_, and
 * OptionRefresh clears the changed marks of the options.
 */
#include "screens/options/SettingGroup.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/values/Clamper.h"
#include "engine/device/Screen.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "screens/options/ItemOption.h"
#include "screens/options/ItemOptionDropdown.h"
#include "screens/options/ItemOptionSlider.h"
#include "screens/options/ItemOptionToggle.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik {

namespace {

// As the player reads them.
std::vector<Value> ChoicesOf(IOptionEntity* option) {
  // One text is made for each value, in the same order, so a position among the texts is also the
  // position in Values().
  std::vector<Value> texts;
  for (const Value& choice : option->Values()) {
    if (choice.Counts<engine::Screen::Resolution>()) {
      const auto size = choice.Get<engine::Screen::Resolution>();
      // A size of 1920 by 1080 reads "1920 × 1080" and needs no translation.
      texts.push_back(engine::Text::Format("{0} × {1}", size.width, size.height));
    } else if (option->Type() == OptionType::Quality) {
      // The key is put in lower case as a whole: a choice that reads "High" is looked up as
      // "quality_high".
      texts.push_back(ExtensionMethods::Translate(engine::Text::ToLower("quality_" + choice.ToText())));
    } else {
      texts.push_back(ExtensionMethods::Translate(choice.ToText()));
    }
  }
  return texts;
}

// The data of the option choose the widget. A list of values gives a dropdown, whatever the range
// is; without one, a range of exactly 0 to 1 gives a toggle, and any other range a slider. So an
// option from 0 to 10 is a slider, while a level from 0 to 1 can't be one.
IItemOptionElement* CreateElement(IOptionEntity* option, engine::Transform* place) {
  constexpr UIItemType kind = UIItemType::ItemOptionElement;
  const Clamper& value = *option->Value();
  if (!option->Values().empty()) {
    return ExtensionMethods::Create<ItemOptionDropdown>(
        kind, place, {place, ChoicesOf(option), engine::Maths::ToInt32(value.current), option->Type()});
  }
  if (value.min == 0 && value.max == 1)
    return ExtensionMethods::Create<ItemOptionToggle>(kind, place,
                                                      {place, value.current != 0, option->Type()});
  return ExtensionMethods::Create<ItemOptionSlider>(
      kind, place, {place, value.min, value.max, value.current, option->Type()});
}

}  // namespace

void SettingGroup::WhenStarted() {
  if (IUI* ui = UI()) AddSubscriber(ui);
  // Both subscriptions come before InitOptions is sent, because an answer given during that event
  // would otherwise find this group not yet listening.
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  if (IsPlaying()) Event(Message::InitOptions, {true});
}

void SettingGroup::Click() { Event(Message::SettingsGroupClick, {this}); }

void SettingGroup::Reaction(Message message, const Params& parameters) {
  switch (message) {
    case Message::SettingsInit: {
      using OptionList = std::vector<Ref<IOptionEntity>>;
      // A SettingsInit without a list is passed over, and so is a further one once the rows have
      // been built.
      const bool hasList = std::ranges::any_of(parameters, &Value::Counts<OptionList>);
      if (hasList && !itemsInited_) Collect(parameters.Get<OptionList>());
      return;
    }
    case Message::SetPage:
      if (parameters.Get<Page>() == Page::Settings) Rebuild();
      return;
    case Message::TranslateAll:  // the language may be chosen on this very page
      if (itemsInited_) Rebuild();
      return;
    case Message::OptionSet: {
      const auto group = parameters.Get<OptionsGroupType>();
      // A message with the group Empty is meant for every tab; with another group only the tab of
      // that type takes the values.
      if (group == OptionsGroupType::Empty || group == type) ShowValues(parameters.Get<OptionMap>());
      return;
    }
    case Message::OptionRefresh:
      for (auto [optionType, option] : entries_) option->SetIsChanged(false);
      return;
    default:
      return;
  }
}

void SettingGroup::Collect(const std::vector<Ref<IOptionEntity>>& options) {
  for (IOptionEntity* option : options) {
    if (option->GroupType() == type && !entries_.contains(option->Type()))
      entries_.set(option->Type(), option);
  }
  BuildRows();
  Show(type == OptionsGroupType::Game);
}

void SettingGroup::Rebuild() {
  // The rows are destroyed while the map still refers to them. Clearing it is needed too:
  // BuildRows skips each type that is still in the map, so no row would come back.
  for (auto [optionType, row] : rows_) {
    if (row) row->DestroySelf();
  }
  rows_.clear();
  BuildRows();
}

void SettingGroup::BuildRows() {
  // Without a container itemsInited_ stays false, so a later SettingsInit is still accepted.
  if (!itemContainer) return;
  for (auto [optionType, option] : entries_) {
    // The count of rows so far is the index of the next one: the first gets 0, the third gets 2.
    if (!rows_.contains(optionType))
      rows_.set(optionType, CreateRow(option, static_cast<int32_t>(rows_.size())));
  }
  itemsInited_ = true;
}

IItemOption* SettingGroup::CreateRow(IOptionEntity* option, int32_t index) {
  auto* row = ExtensionMethods::Create<ItemOption>(UIItemType::ItemOption, itemContainer->transform,
                                                   {index, option->ID(), option->Name(), option->Icon(),
                                                    ExtensionMethods::Translate(option->Title()), option});
  // A row that couldn't be made is still stored under its type, as null, which is why Rebuild and
  // ShowValues test each row before they use it.
  if (!row) return nullptr;
  row->SetName(engine::ToText(option->Type()));
  // An element that the row already has is kept. A new one goes to elementPlace or, if the row has
  // none, onto the row itself.
  if (!row->element)
    row->element = CreateElement(option, row->elementPlace ? row->elementPlace.Get() : row->transform);
  return row;
}

void SettingGroup::ShowValues(const OptionMap& options) {
  for (auto [optionType, option] : options) {
    // An option without a row here is skipped.
    const Ref<IItemOption>* row = rows_.find(option->Type());
    if (row && *row) (*row)->SetOptionValue(option->Value()->current);
  }
}

void SettingGroup::Describe(engine::Type& type) {
  type.Field("type", &SettingGroup::type);
  type.Field("itemContainer", &SettingGroup::itemContainer);
  type.Method("Click", &SettingGroup::Click);
}
ENGINE_TYPE(SettingGroup)

}  // namespace Morvik
