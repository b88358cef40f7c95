/*
 * Chooses which MusicSetting plays and switches the sound sources with a boolean option. The
 * option is fetched when ProfileLoaded arrives through Reaction; Init then subscribes to it and
 * applies it at once. Play looks up the setting for a placement and compares it with current_,
 * which carries the choice from call to call.
 */
#include "media/music/MusicController.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/references/ReferenceType.h"
#include "data/values/DataBool.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/sound/SoundSource.h"
#include "media/music/MusicSetting.h"
#include "media/music/Placements.h"

namespace Morvik {

void MusicController::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::ProfileCommon, this);
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
}

void MusicController::Reaction(Message message, const Params&) {
  if (message == Message::ProfileLoaded) Init();
}

void MusicController::Init() {
  // A repeated Init may find another option, so the handler is first taken off the old one.
  if (option_) option_->OnChangedItem.Remove(this, &MusicController::ApplyOption);
  option_ = ExtensionsBase::GetData<DataBool>(ReferenceType::Bools, dataBoolId);
  if (!option_) return;
  option_->OnChangedItem.Add(this, &MusicController::ApplyOption);
  ApplyOption();
}

void MusicController::ApplyOption() {
  for (MusicSetting* setting : settings) {
    if (!setting || !setting->source) continue;
    // The flag has to be in place before SetActive, so that a source starts when its object comes
    // on.
    setting->source->playOnEnable = true;
    setting->source->object->SetActive(option_->Value());
  }
}

void MusicController::Play(const std::string& placement) {
  constexpr float fadeOut = 2, fadeIn = 0.5f;
  MusicSetting* next = FindPlacement(settings, placement);
  // This stands before Stop, so an unknown placement does not silence the current music.
  if (!next || next == current_) return;
  // Stop only begins a fade, so the old setting still sounds while the next one rises.
  if (current_) current_->Stop(fadeOut);
  current_ = next;
  next->Play(fadeIn);
}

void MusicController::Describe(engine::Type& type) {
  type.Field("settings", &MusicController::settings);
  type.Field("dataBoolId", &MusicController::dataBoolId);
  type.Method("Play", &MusicController::Play);
}
ENGINE_TYPE(MusicController)

}  // namespace Morvik
