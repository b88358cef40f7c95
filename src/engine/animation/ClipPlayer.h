#pragma once

#include <cstdint>
#include <deque>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/Animated.h"
#include "engine/animation/Playback.h"
#include "engine/objects/Map.h"

namespace engine {

// Plays clips by their names, without states. Each layer plays one clip at a time, and higher layers lie over
// lower ones. A name that it lacks does nothing.
class ClipPlayer : public Animated {
 public:
  std::vector<Ref<AnimationClip>> clips;
  bool playsAtStart = false;  // the first one

  AnimationClip* Find(std::string_view name) const;
  // In place of what its layer plays; one that is playing goes on. Within `blend` seconds the pose goes over.
  bool Play(const std::string& name, float blend = 0);
  // When what its layer plays and has queued has ended.
  void Queue(const std::string& name);
  // The pose stays as it is.
  void Stop() { layers_.clear(); }
  bool IsPlaying() const { return !layers_.empty(); }
  bool IsPlaying(std::string_view name) const;
  void SetLayer(const std::string& name, int32_t layer) { layerOf_.set(name, layer); }
  // Puts a clip that is playing at a part of its length, 0 to 1, and shows that pose at once.
  void Seek(std::string_view name, float part);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDisabled() override;
  void Advance(float seconds) override;

 private:
  struct Layer {
    Playback playback;
    std::deque<Ref<AnimationClip>> queue;
  };

  Map<std::string, int32_t> layerOf_;                 // 0 unless set
  std::map<int32_t, std::shared_ptr<Layer>> layers_;  // that play; what a pose switches may stop them
};

}  // namespace engine
