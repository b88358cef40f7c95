/*
 * Turns an option into a number with bounds and, for a choice, a list in which that number is the
 * index. FillValues builds list and bounds from the device and sets the number to 0, so Load has
 * to follow it. Save keeps the number, not the choice it stands for.
 */
#include "data/options/OptionEntity.h"

#include <algorithm>

#include "core/services/BehaviourBase.h"
#include "data/saves/SaveFloat.h"
#include "data/saves/SaveInt.h"
#include "data/saves/Saves.h"
#include "engine/device/Device.h"
#include "engine/device/Screen.h"
#include "ui/lists/UIItemType.h"
#include "ui/texts/DeviceLanguage.h"
#include "ui/texts/ILocalization.h"

namespace Morvik {

namespace {

// What the device offers for an option that is a choice.
std::vector<Value> ChoicesFor(OptionType type) {
  engine::Client& client = engine::Client::Current();
  std::vector<Value> choices;
  if (type == OptionType::Quality) {
    for (const std::string& level : client.Of<engine::Device>().qualityLevels) choices.push_back(level);
  } else if (type == OptionType::Resolution) {
    const auto& screen = client.Of<engine::Screen>();
    for (const Value resolution : screen.resolutions) {
      // A resolution that the screen lists twice is offered once, at its first place.
      if (std::ranges::count(choices, resolution) == 0) choices.push_back(resolution);
    }
    // With nothing listed, the present size becomes the one choice, so index 0 still names a
    // resolution.
    if (choices.empty()) choices.push_back(engine::Screen::Resolution{screen.width, screen.height, 0});
  } else if (ILocalization* localization = BehaviourBase::Localizator()) {
    for (DeviceLanguage language : localization->GetAvailableLanguages())
      choices.push_back(engine::ToText(language));
  }
  return choices;
}

}  // namespace

OptionEntity::OptionEntity() : itemType(UIItemType::ItemOption) {}

void OptionEntity::NewOption(int32_t id, OptionType type, OptionsGroupType groupType,
                             const std::vector<engine::Value>& values, Clamper* value) {
  this->id = id;
  this->type = type;
  this->groupType = groupType;
  values_ = values;
  // Null becomes a zero value, since the other methods use it without a check.
  SetValue(value ? value : Clamper::Zero());
}

void OptionEntity::SetValue(Clamper* bounded) {
  value = bounded;
  isChanged_ = true;
}

void OptionEntity::FillValues() {
  if (!value) SetValue(Clamper::Zero());
  value->current = 0;
  switch (type) {
    case OptionType::Language:
    case OptionType::Resolution:
    case OptionType::Quality:
      values_ = ChoicesFor(type);
      // With 3 choices the upper bound is 3, while the indexes run from 0 to 2.
      return value->Set(0, 0, static_cast<float>(values_.size()));
    case OptionType::Subtitles:
    case OptionType::FullScreen:
      return value->Set(0, 0, 1);
    case OptionType::SpeechSound:
    case OptionType::MusicSound:
    case OptionType::CommonSound:
    case OptionType::BattleSound:
    case OptionType::Gamma:
    case OptionType::Contrast:
    case OptionType::Brightness:
      return value->Set(0, 0, 100);
    case OptionType::About:
      values_ = {"About Text"};
      return;
    // Other types keep the bounds they had; just their number has become 0.
    default:
      return;
  }
}

// Load and Save both build their parameter here, so they agree on where the number lies: under the
// option's id.
SaveParameter* OptionEntity::ParameterWith(float number) const {
  auto* parameter = New<SaveInt>(SaveKey::ItemOption, id);
  parameter->SetDepth(New<SaveFloat>(SaveKey::OptionValue, number));
  return parameter;
}

void OptionEntity::Load() {
  // 0 means that no start has been completed; Options writes the number of options there after
  // loading them.
  if (Saves::Get(SaveKey::IsFirstLoading, 0) == 0) {
    // A copy, or the player's changes would alter the default too.
    value = defaultValue->Clone();
  } else {
    // Takes the number alone; the bounds stay as FillValues set them.
    value->current = Saves::Get(ParameterWith(defaultValue->current)).Get<float>();
  }
}

void OptionEntity::Save() { Saves::Set(ParameterWith(value->current)); }

Value OptionEntity::GetValue() {
  // The cast drops the fraction: with 3 choices 1.7 gives the second one. A 3 lies past the end,
  // so the clamped number itself is returned, as it is for an option without choices.
  if (value->current >= 0 && value->current < static_cast<float>(values_.size())) {
    return values_[static_cast<size_t>(value->current)];
  }
  value->Clamp();
  return value->current;
}

void OptionEntity::Describe(engine::Type& type) {
  type.Field("id", &OptionEntity::id);
  type.Field("title", &OptionEntity::title);
  type.Field("icon", &OptionEntity::icon);
  type.Field("description", &OptionEntity::description);
  type.Field("type", &OptionEntity::type);
  type.Field("itemType", &OptionEntity::itemType);
  type.Field("defaultValue", &OptionEntity::defaultValue);
  type.Field("groupType", &OptionEntity::groupType);
  type.Field("value", &OptionEntity::value);
}
ENGINE_TYPE(OptionEntity)

}  // namespace Morvik
