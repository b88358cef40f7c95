/*
 * Keeps the sound and music levels of the master mixer in step with the player's records.
 * FollowOptions subscribes a handler to each record it finds and runs it at once, so stored values
 * count before the first change; LeaveOptions undoes the subscriptions.
 */
#include <cmath>

#include "data/values/DataBool.h"
#include "economy/resources/DataResource.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "engine/sound/Mixer.h"
#include "media/sound/Sounds.h"

namespace Morvik {

namespace {

// Stands in for zero, which has no logarithm: switched off, the sounds get 20 * log10(0.0001) =
// -80 dB.
constexpr float quietest = 0.0001f;

}  // namespace

void Sounds::FollowOptions() {
  // Both profile messages lead here, and a record followed twice could call its handler twice.
  LeaveOptions();
  // Lifts the -80 dB of WhenStarted, also where there is no record to follow.
  SetLevels(0);
  if (!Follow(dataSoundVolume, &Sounds::SetSoundsVolume)) Follow(dataSoundBool, &Sounds::SetSounds);
  Follow(dataMusicVolume, &Sounds::SetMusicVolume);
}

bool Sounds::Follow(ReferenceGetter& option, void (Sounds::*apply)()) {
  Data* record = option.Data();
  if (!record) return false;
  record->OnChangedItem.Add(this, apply);
  followed_.push_back(record);
  (this->*apply)();
  return true;
}

void Sounds::LeaveOptions() {
  for (Data* record : std::exchange(followed_, {})) {
    if (record) record->OnChangedItem.RemoveAll(this);
  }
}

void Sounds::SetSounds() {
  auto* on = dataSoundBool.GetData<DataBool>();
  if (!on) return;
  float level = 20 * std::log10(on->Value() ? 1 : quietest);
  engine::Log::Warning("Set sounds volume to: " + engine::ToText(level), this);
  SetLevel("SoundVolume", level);
}

void Sounds::SetVolume(std::string_view parameter, ReferenceGetter& option) {
  auto* volume = option.GetData<DataResource>();
  if (!volume) return;
  // The natural logarithm: half way along the slider is much less than half the amplitude.
  SetLevel(parameter,
           20 * std::log(engine::Maths::Clamp(static_cast<float>(volume->Value()), quietest, 1.f)));
}

void Sounds::SetLevels(float decibels) {
  if (!master) return;
  for (const char* parameter : {"SoundVolume", "MusicVolume"}) master->Set(parameter, decibels);
}

void Sounds::SetLevel(std::string_view parameter, float decibels) {
  if (!master)
    return engine::Log::Error("The volume can't be changed: the sound service has no master mixer", this);
  master->Set(parameter, decibels);
}

}  // namespace Morvik
