/*
 * Loads the option assets, keeps their values and passes changes on as messages. The list holds
 * each loaded option, for loading and saving; the dictionary holds the first of each type, by
 * which messages find them. An edit stores the number, shows it and announces it. Leaving the page
 * applies the groups and then asks for the save; cancelling first puts back the numbers reserved
 * when the page was opened.
 */
#include "data/options/Options.h"

#include <set>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/options/OptionEntity.h"
#include "data/saves/Saves.h"
#include "engine/content/Resources.h"
#include "engine/device/Device.h"
#include "engine/device/Screen.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "screens/options/IItemOption.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik {

void Options::WhenCreated() {
  PlainService::WhenCreated();
  // The root is what gets kept, so a change of scene does not take the service with it.
  transform->Root()->object->KeepAcrossScenes();
}

void Options::WhenStarted() {
  // Init already refreshes, but before the UI has been subscribed; RefreshAll below repeats it for
  // the UI.
  Init();
  if (IStatic* ui = OptionalServices::UI()) AddSubscriber(ui);
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  // Reserved at once, so that a cancel before the page was ever opened goes back to the loaded
  // values.
  ReserveParameters();
  RefreshAll();
}

void Options::Init() {
  for (IOptionEntity* option : engine::Resources::LoadAll<OptionEntity>(optionEntitiesPath)) {
    // FillValues sets the number to 0, so it must come before Load.
    option->FillValues();
    option->Load();
    options_.push_back(option);
  }
  // Goes through the list, and so works before the dictionary is filled.
  RequestOptions(OptionsGroupType::Sound);
  FillContainerDictionary();
  // Must wait until each option has loaded, since Load takes 0 here for the first start. Without
  // assets it writes 0, and the next start counts as the first again.
  Saves::Set(SaveKey::IsFirstLoading, static_cast<int32_t>(options_.size()));
  RefreshAll();
}

void Options::FillContainerDictionary() {
  for (IOptionEntity* option : options_) {
    const OptionType type = option->Type();
    // An option without a type, or with one already taken, stays in the list and is saved, but
    // cannot be found by type.
    if (type != OptionType::None && !optionDictionary_.contains(type)) optionDictionary_.set(type, option);
  }
}

void Options::Reaction(Message message, const Params& parameters) {
  switch (message) {
    case Message::ToSettings:
      // Read before reserving, so that a cancel goes back to the screen as it was when the page
      // opened.
      ReadScreen();
      ReserveParameters();
      return RefreshAll();
    case Message::InitOptions:
      return RefreshOptions();
    case Message::OptionChanged:
      SetOptionEntityValue(parameters.Get<OptionType>(), parameters.Get<float>());
      return;
    case Message::OptionSave: {
      auto* item = parameters.Get<IItemOption>();
      IOptionEntity* option =
          item ? SetOptionEntityValue(item->OptionItemType(), item->GetOptionValue()) : nullptr;
      // SetOptionEntityValue has applied it by its own group; this goes by the group that the item
      // names.
      if (option) ApplyOne(option, item->GroupType());
      return;
    }
    case Message::OptionApply:
      if (parameters.Get<OptionsGroupType>() == OptionsGroupType::Video)
        SetVideoOptions(parameters.Get<OptionMap>());
      return;
    // Cancelling the settings page reverts and then goes the way of a confirmation, so that what
    // was applied during editing is undone and the old numbers are saved.
    case Message::CancelPage:
      if (parameters.Get<Page>() != Page::Settings) return;
      [[fallthrough]];
    case Message::OptionCancel:
      RevertOptionValues();
      [[fallthrough]];
    case Message::StartLogIn:
    case Message::OptionOk:
      return ApplyAll();
    case Message::SettingsSave:
      return SaveOptions();
    default:
      return;
  }
}

float Options::GetValue(OptionType type) {
  const Ref<IOptionEntity>* option = optionDictionary_.find(type);
  // For a choice this is its index, not the choice itself.
  return option ? (*option)->Value()->current : 0;
}

OptionMap Options::GetOptionsGroup(OptionsGroupType group) {
  OptionMap map;
  for (auto [type, option] : optionDictionary_) {
    if (option->GroupType() == group) map.set(type, option);
  }
  return map;
}

// Messages

void Options::RequestOptions(OptionsGroupType group) {
  for (IOptionEntity* option : options_) {
    if (option->GroupType() == group) Event(Message::OptionApply, {option->Type(), option->Value()->current});
  }
}

void Options::RefreshOptionUIElements(OptionsGroupType group) {
  Event(Message::OptionSet, {group, GetOptionsGroup(group)});
}

void Options::RefreshOptions() { Event(Message::SettingsInit, {options_}); }

// The group Empty goes with the whole dictionary.
void Options::RefreshAll() { Event(Message::OptionSet, {OptionsGroupType::Empty, optionDictionary_}); }

void Options::ApplySettings(OptionsGroupType group) {
  Event(Message::OptionApply, {group, GetOptionsGroup(group)});
}

void Options::ApplyAll() {
  using enum OptionsGroupType;
  for (OptionsGroupType group : {About, Game, Sound, Video}) ApplySettings(group);
  // Sent after the groups; Reaction answers it with SaveOptions.
  Event(Message::SettingsSave, {});
}

void Options::ApplyOne(IOptionEntity* option, OptionsGroupType group) {
  const OptionMap map = {{option->Type(), option}};
  // Sound also carries its type and number, so a listener needs no look into the map. Video
  // carries a map of one, from which SetVideoOptions takes the quality at once, while a resolution
  // waits for the others. Other groups send nothing.
  if (group == OptionsGroupType::Sound) {
    Event(Message::OptionApply, {group, map, option->Type(), option->GetValue().Get<float>()});
  } else if (group == OptionsGroupType::Video) {
    Event(Message::OptionApply, {group, map});
  }
}

// Values

IOptionEntity* Options::SetOptionEntityValue(OptionType type, float value) {
  const Ref<IOptionEntity>* found = optionDictionary_.find(type);
  if (!found) return nullptr;
  IOptionEntity* option = *found;
  // Stored as it comes, without a check against the bounds; GetValue clamps it when it is read.
  option->Value()->current = value;
  option->SetIsChanged(true);
  Event(Message::OptionSet, {option->GroupType(), OptionMap{{type, option}}});
  ApplyOne(option, option->GroupType());
  return option;
}

// The player may have pressed a key for the full screen since.
void Options::ReadScreen() {
  const Ref<IOptionEntity>* fullScreen = optionDictionary_.find(OptionType::FullScreen);
  if (!fullScreen) return;
  (*fullScreen)->Value()->current = engine::Client::Current().Of<engine::Screen>().fullScreen ? 1 : 0;
  // Called for what it records, not for its answer: the screen already has this value, so leaving
  // the page unchanged does not set it again.
  IsNewToScreen(*fullScreen);
}

bool Options::IsNewToScreen(IOptionEntity* option) {
  const float value = option->Value()->current;
  // A type not yet recorded counts as new. Asking records the value, so a second question about
  // the same value gets false: ask once for each change.
  const float* taken = screenOptions_.find(option->Type());
  if (taken && *taken == value) return false;
  screenOptions_.set(option->Type(), value);
  return true;
}

// The screen changes only when all three come together, which is when the page is left, and only in what the
// player has chosen there: he may have resized the window by hand.
void Options::SetVideoOptions(const OptionMap& map) {
  engine::Client& client = engine::Client::Current();
  const Ref<IOptionEntity>* quality = map.find(OptionType::Quality);
  // A map that holds just a resolution or the full screen ends here.
  if (!quality) return;
  client.Of<engine::Device>().SetQuality(engine::Maths::ToInt32((*quality)->Value()->current));

  const Ref<IOptionEntity>* resolution = map.find(OptionType::Resolution);
  const Ref<IOptionEntity>* fullScreen = map.find(OptionType::FullScreen);
  if (!resolution || !fullScreen) return;
  auto& screen = client.Of<engine::Screen>();
  if (IsNewToScreen(*fullScreen)) screen.fullScreen = (*fullScreen)->GetValue().Get<float>() != 0;
  // A value beyond the list chooses none: the screen keeps its size.
  const Value chosen = (*resolution)->GetValue();
  // IsNewToScreen stands first so that the number is recorded even when it names no resolution.
  if (!IsNewToScreen(*resolution) || !chosen.Counts<engine::Screen::Resolution>()) return;
  screen.width = chosen.Get<engine::Screen::Resolution>().width;
  screen.height = chosen.Get<engine::Screen::Resolution>().height;
}

void Options::ReserveParameters() {
  for (auto [type, option] : optionDictionary_) reserveOptions_.set(type, option->Value()->current);
}

void Options::RevertOptionValues() {
  // The reserved types came from the dictionary, from which nothing is removed, so each lookup
  // finds its option.
  for (auto [type, value] : reserveOptions_) optionDictionary_[type]->Value()->current = value;
}

void Options::SaveOptions() {
  // Writes each option, changed or not.
  for (IOptionEntity* option : options_) option->Save();
}

void Options::Check(engine::Faults& faults) {
  std::set<int32_t> ids;
  // Reads the assets afresh, so the check doesn't depend on Init. With ids 3, 5 and 3 the third
  // asset is reported.
  for (OptionEntity* option : engine::Resources::LoadAll<OptionEntity>(optionEntitiesPath)) {
    if (ids.insert(option->id).second) continue;
    faults.push_back(
        engine::Text::Format("{0} has the id of another option, and would share its value", option->path));
  }
}

void Options::Describe(engine::Type& type) {
  type.Field("optionEntitiesPath", &Options::optionEntitiesPath);
  type.Method("RefreshOptionUIElements", &Options::RefreshOptionUIElements);
  type.Method("ApplySettings", &Options::ApplySettings);
  type.Rule<&Options::Check>();
}
ENGINE_TYPE(Options)

}  // namespace Morvik
