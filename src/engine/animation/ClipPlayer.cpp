/*
 * Runs one Playback per layer, from the lowest number up, so that higher layers write over lower
 * ones. Play puts a clip into its layer and Queue lines others up behind it; Advance moves and
 * shows them, goes on to queued clips, drops what has ended, and makes the due calls last.
 */
#include "engine/animation/ClipPlayer.h"

#include <algorithm>

#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace engine {

AnimationClip* ClipPlayer::Find(std::string_view name) const {
  for (AnimationClip* clip : clips) {
    if (clip && clip->name == name) return clip;
  }
  return nullptr;
}

bool ClipPlayer::Play(const std::string& name, float blend) {
  AnimationClip* clip = Find(name);
  if (!clip) return false;
  if (IsPlaying(name)) return true;
  auto layer = std::make_shared<Layer>();
  layer->playback.Begin(clip, transform, blend);
  // The layer's old clip goes together with its queue.
  layers_[layerOf_[name]] = std::move(layer);
  return true;
}

void ClipPlayer::Queue(const std::string& name) {
  const auto layer = layers_.find(layerOf_[name]);
  if (layer == layers_.end()) {
    Play(name);
  } else if (AnimationClip* clip = Find(name)) {
    layer->second->queue.push_back(clip);
  }
}

bool ClipPlayer::IsPlaying(std::string_view name) const {
  return std::any_of(layers_.begin(), layers_.end(),
                     [&](const auto& layer) { return layer.second->playback.Clip()->name == name; });
}

void ClipPlayer::Seek(std::string_view name, float part) {
  // Goes through a copy, since Show may start or stop clips and so change layers_.
  for (const auto& [number, layer] : std::map(layers_)) {
    if (layer->playback.Clip()->name != name) continue;
    layer->playback.Seek(part);
    layer->playback.Show();
  }
}

void ClipPlayer::Advance(float seconds) {
  Playback::Calls calls;
  const bool isMixed = layers_.size() > 1;
  // Each is looked up anew: the one before may have stopped it.
  for (auto place = layers_.begin(); place != layers_.end();) {
    // This copy of the pointer keeps the layer alive if Show removes it from the map.
    const auto [number, layer] = *place;
    Playback& playback = layer->playback;
    playback.Advance(seconds, 1, calls);
    if (ShowsPose(playback.HasEnded() || !calls.empty())) playback.Show();
    // Another layer may have written the same fields, so even a pose that stands still must be
    // written again next time.
    if (isMixed) playback.Forget();
    place = layers_.lower_bound(number);
    // Play may have put a new layer under the same number; that one must not be advanced or erased
    // here.
    const bool isStillThere = place != layers_.end() && place->second == layer;
    // A looping clip counts as ended after its first round, so a queued one takes over then.
    if (isStillThere && playback.HasEnded() && !layer->queue.empty()) {
      playback.Begin(layer->queue.front(), transform, 0);
      layer->queue.pop_front();
    } else if (isStillThere && playback.HasEnded() && !playback.Clip()->loop) {
      layers_.erase(place);
    }
    place = layers_.upper_bound(number);
  }
  for (const AnimationClip::Call* call : calls) {
    if (IsOn() && !IsDestroyed()) Call(*call);
  }
}

void ClipPlayer::WhenStarted() {
  if (playsAtStart && !IsPlaying() && !clips.empty() && clips[0]) Play(clips[0]->name);
}

void ClipPlayer::WhenDisabled() {
  Animated::WhenDisabled();
  if (!object->IsActive()) Stop();
}

void ClipPlayer::Describe(engine::Type& type) {
  type.Field("clips", &ClipPlayer::clips);
  type.Field("playsAtStart", &ClipPlayer::playsAtStart);
  type.Method("Stop", &ClipPlayer::Stop);
}
ENGINE_TYPE(ClipPlayer)

}  // namespace engine
