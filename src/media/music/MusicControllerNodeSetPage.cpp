/*
 * Answers a page request by collecting that page's entries into a map from id to placement and
 * playing one of them.
 */
#include "media/music/MusicControllerNodeSetPage.h"

#include "core/debug/DebugTools.h"
#include "core/messages/Message.h"
#include "engine/objects/Type.h"
#include "ui/pages/Page.h"

namespace Morvik {

void MusicControllerNodeSetPage::Reaction(Message message, const Params& parameters) {
  if (message != Message::SetPage) return;
  Page page = parameters.Get<Page>();
  engine::Map<std::string, std::string> musicById;
  for (const PageMusicSettings& entry : settingsPages) {
    if (entry.page == page) musicById.set(entry.id, entry.music);
  }
  // A page without entries changes neither the music nor currentPage_.
  if (musicById.empty()) return;
  currentPage_ = page;

  std::string id = parameters.Get<std::string>();
  if (id.empty()) {
    // The draw is among distinct ids: two entries that share one count once, and those without an
    // id share the empty one.
    int32_t drawn = engine::Client::Current().random.Int(0, static_cast<int32_t>(musicById.size()));
    Play((*std::next(musicById.begin(), drawn)).second);
  } else if (const std::string* music = musicById.find(id)) {
    Play(*music);
  } else {
    // The old music goes on here, though currentPage_ already names the new page.
    DebugTools::ErrorTo(this, DebugSubject::SOUND, DebugSubject::DEV1, "Не найдена музыка {0}", id);
  }
}

void MusicControllerNodeSetPage::Describe(engine::Type& type) {
  type.Field("settingsPages", &MusicControllerNodeSetPage::settingsPages);
}
ENGINE_TYPE(MusicControllerNodeSetPage)

}  // namespace Morvik
