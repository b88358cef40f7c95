/*
 * Finds events by id and plays live copies of them, which stay in the setting's playing so that
 * later requests, updates and stops reach them. Find fills a map from settingsList at the first
 * lookup. A container made by MakeOwn begins empty and takes over settings from original_ when
 * they are asked for, so owners share the events but not the copies that play.
 */
#include "media/sound/nodes/SoundNodesContainer.h"

#include "core/debug/DebugTools.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

HeldSources SoundNodesContainer::Play(std::vector<std::string>& ids, const Params& parameters) {
  // The path needs at least one id, as at() throws on an empty list.
  std::string id = ids.at(0);
  if (ids.size() == 1) return Play(id, parameters);
  // The path "a", "b" leaves "b" for the copy of "a"; it is the caller's own list that gets
  // shorter.
  ids.erase(ids.begin());
  SoundNodeBase* event = ToPlay(id, parameters);
  return event ? event->Play(ids, parameters) : HeldSources();
}

HeldSources SoundNodesContainer::Play(const std::string& id, const Params& parameters) {
  SoundNodeBase* event = ToPlay(id, parameters);
  return event ? event->Play(parameters) : HeldSources();
}

void SoundNodesContainer::UpdateParameter(const std::string& id, const Params& parameters) {
  // An event that has no copy isn't given one for the sake of an update.
  if (SoundNodeBase* event = Playing(id)) event->UpdateParameter(parameters);
}

void SoundNodesContainer::Stop(const std::string& id, const Params& parameters) {
  if (SoundNodeBase* event = Playing(id)) event->Discard(parameters);
}

void SoundNodesContainer::Stop(const Params& parameters) {
  // The map is enough, since a setting gets its copy only after Find has returned it from there.
  for (auto [id, setting] : settings_) {
    if (setting->playing) setting->playing->Discard(parameters);
  }
}

SoundNodeBase* SoundNodesContainer::MakeOwn(engine::Transform* parent) {
  // The new object gets just a container, not the nodes below the original.
  auto* own = engine::SceneObject::Create(object->name + "(Clone)", parent)->Add<SoundNodesContainer>();
  own->original_ = this;
  return own;
}

// Makes a new copy at each call, even where one is playing; from then on playing refers to the
// newest.
SoundNodeBase* SoundNodesContainer::GetNode(const std::string& id, const Params& parameters) {
  SoundNodeSetting* setting = Find(id);
  SoundNodeBase* event = setting ? Renew(setting, parameters) : nullptr;
  if (event) event->transform->SetLocalPosition({});
  return event;
}

SoundNodeSetting* SoundNodesContainer::Find(const std::string& id) {
  // Once the map has an entry, later changes to settingsList go unseen.
  if (settings_.empty()) {
    for (SoundNodeSetting* setting : settingsList) {
      if (setting) settings_.set(setting->id, setting);
    }
  }
  if (const Ref<SoundNodeSetting>* known = settings_.find(id)) return *known;
  // Goes on up the line if the original was itself made by MakeOwn.
  const SoundNodeSetting* original = original_ ? original_->Find(id) : nullptr;
  if (!original) return nullptr;
  // A setting of its own keeps playing apart, so that one owner's stop doesn't end the sound of
  // another.
  auto* own = New<SoundNodeSetting>();
  own->id = id;
  own->soundEvent = original->soundEvent;
  settings_.set(id, own);
  return own;
}

SoundNodeBase* SoundNodesContainer::Playing(const std::string& id) {
  if (SoundNodeSetting* setting = Find(id)) return setting->playing;
  engine::Log::Error(engine::Text::Format("{0} event '{1}' is not found!", object->name, id), this);
  return nullptr;
}

SoundNodeBase* SoundNodesContainer::ToPlay(const std::string& id, const Params& parameters) {
  // A copy that is there is used again, which lets its root notice a running loop. It stays where
  // it was made: the Transform among the parameters only places a new one.
  if (SoundNodeSetting* setting = Find(id))
    return setting->playing ? setting->playing.Get() : Renew(setting, parameters);
  ComplainInColor(engine::Text::Format("{0} событие с таким ID '{1}' не найдено!", object->name, id));
  return nullptr;
}

SoundNodeBase* SoundNodesContainer::Renew(SoundNodeSetting* setting, const Params& parameters) {
  if (!setting->soundEvent) {
    DebugTools::ErrorTo(this, DebugSubject::DEV1, DebugSubject::SOUND, "SOUND IN {0} IS NULL!!!",
                        setting->id);
    return nullptr;
  }
  // Leaves any earlier copy alone and just points playing at the new one.
  setting->playing = setting->soundEvent->MakeLiveCopy("(SoundContainer)", parameters);
  return setting->playing;
}

// Leaves out playing, which Renew sets at run time.
void SoundNodeSetting::Describe(engine::Type& type) {
  type.Field("id", &SoundNodeSetting::id);
  type.Field("soundEvent", &SoundNodeSetting::soundEvent);
}
ENGINE_TYPE(SoundNodeSetting)

void SoundNodesContainer::Describe(engine::Type& type) {
  type.Field("settingsList", &SoundNodesContainer::settingsList);
}
ENGINE_TYPE(SoundNodesContainer)

}  // namespace Morvik
