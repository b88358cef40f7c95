/*
 * Turns page messages into calls of Play with the placement listed for the page.
 */
#include "media/music/MusicControllerSetPage.h"

#include "core/messages/Message.h"
#include "engine/objects/Type.h"
#include "ui/pages/Page.h"

namespace Morvik {

void MusicControllerSetPage::Reaction(Message message, const Params& parameters) {
  // The base class needs ProfileLoaded to run Init; without this call the music option would not
  // be applied.
  MusicController::Reaction(message, parameters);
  if (message != Message::SetPage) return;
  // Only the page is compared; an entry's id plays no part.
  auto entry = std::ranges::find(settingsPages.rbegin(), settingsPages.rend(), parameters.Get<Page>(),
                                 &PageMusicSettings::page);
  if (entry != settingsPages.rend()) Play(entry->music);
}

void MusicControllerSetPage::Describe(engine::Type& type) {
  type.Field("settingsPages", &MusicControllerSetPage::settingsPages);
}
ENGINE_TYPE(MusicControllerSetPage)

}  // namespace Morvik
