#pragma once

#include <string>
#include <vector>

#include "core/services/StaticBehaviour.h"
#include "media/music/IMusic.h"

namespace Morvik {

class DataBool;
class MusicSetting;

// Music from clips: the old one fades out while the new one fades in. The player's switch turns its sources
// off, and on again from the beginning.
class MusicController : public StaticBehaviour, public virtual IMusic {
 public:
  std::vector<Ref<MusicSetting>> settings;
  std::string dataBoolId = "bools.settings.music";

  Morvik::StaticType StaticType() override { return StaticType::Music; }
  void Reaction(Message message, const Params& parameters) override;

  // When the profile has loaded; that may be told more than once.
  virtual void Init();
  // What plays already goes on.
  void Play(const std::string& placement) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void ApplyOption();

  Link<MusicSetting> current_;
  Link<DataBool> option_;
};

}  // namespace Morvik
