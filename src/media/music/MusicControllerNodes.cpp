/*
 * Plays one MusicSettingNode at a time, found by its placement, and keeps it in current_ to tell a
 * repeated request from a new one.
 */
#include "media/music/MusicControllerNodes.h"

#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"
#include "media/music/MusicSettingNode.h"
#include "media/music/Placements.h"

namespace Morvik {

void MusicControllerNodes::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

void MusicControllerNodes::Play(const std::string& placement) {
  MusicSettingNode* next = FindPlacement(settings, placement);
  // Checked before Stop, so that an unknown placement leaves the current music playing.
  if (!next || next == current_) return;
  if (current_) current_->Stop();
  current_ = next;
  next->Play(transform);
}

void MusicControllerNodes::Describe(engine::Type& type) {
  type.Field("settings", &MusicControllerNodes::settings);
  type.Method("Play", &MusicControllerNodes::Play);
}
ENGINE_TYPE(MusicControllerNodes)

}  // namespace Morvik
