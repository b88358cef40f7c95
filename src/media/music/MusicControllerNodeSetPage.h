#pragma once

#include "media/music/MusicControllerNodes.h"
#include "media/music/PageMusicSettings.h"

namespace Morvik {

// Music from sound events that follows the page. A text in the page request chooses among the page's entries;
// without one, chance does.
class MusicControllerNodeSetPage : public MusicControllerNodes {
 public:
  std::vector<PageMusicSettings> settingsPages;  // of two with one page and id the later counts

  void Reaction(Message message, const Params& parameters) override;
  // The last one that had music.
  Page CurrentPage() const { return currentPage_; }

  static void Describe(engine::Type& type);

 private:
  Page currentPage_{};
};

}  // namespace Morvik
