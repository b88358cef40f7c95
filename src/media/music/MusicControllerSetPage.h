#pragma once

#include "media/music/MusicController.h"
#include "media/music/PageMusicSettings.h"

namespace Morvik {

// Music from clips that follows the page. Pages without an entry leave it as it is.
class MusicControllerSetPage : public MusicController {
 public:
  std::vector<PageMusicSettings> settingsPages;  // of two for one page the later counts

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
