/*
 * Opens or closes the window by the page that a SetPage message names, and ignores other messages.
 * On opening it also notes the page for closing: the message's second one, or the default if that
 * is None.
 */
#include "ui/windows/WindowOfPage.h"

#include "core/messages/Message.h"
#include "engine/objects/Type.h"

namespace Morvik {

void WindowOfPage::Reaction(Message message, const Params& parameters) {
  if (message != Message::SetPage || permanent) return;
  const bool show = CheckPage(parameters.Get<Page>());
  if (show) {
    const Page back = parameters.Get<Page>(1);
    pageOnClose = back != Page::None ? back : defaultPageOnClose;
  }
  Show(show, parameters);
}

void WindowOfPage::Describe(engine::Type& type) { type.Field("permanent", &WindowOfPage::permanent); }
ENGINE_TYPE(WindowOfPage)

}  // namespace Morvik
