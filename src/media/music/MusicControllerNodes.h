#pragma once

#include <string>
#include <vector>

#include "core/services/StaticBehaviour.h"
#include "media/music/IMusic.h"

namespace Morvik {

class MusicSettingNode;

// Music from sound events, which may follow parameters of the game.
class MusicControllerNodes : public StaticBehaviour, public virtual IMusic {
 public:
  std::vector<Ref<MusicSettingNode>> settings;

  Morvik::StaticType StaticType() override { return StaticType::Music; }
  // What plays already goes on; another one is stopped at once.
  void Play(const std::string& placement) override;
  // The last one that was played.
  MusicSettingNode* Current() const { return current_; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  Link<MusicSettingNode> current_;
};

}  // namespace Morvik
