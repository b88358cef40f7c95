/*
 * Shows the window when SignIn or SetPage names the page Base, and hides it at ToBattle or
 * ToGameMode. A SetPage to another page changes nothing, so the window stays as it was.
 */
#include "screens/panels/DelPageSwitcher.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"

namespace Morvik {

void DelPageSwitcher::WhenStarted() {
  Window::WhenStarted();
  ExtensionsBase::AddSubscriber(StaticType::UI, this);  // whatever its senders
}

void DelPageSwitcher::Reaction(Message message, const Params& parameters) {
  if ((message == Message::SignIn || message == Message::SetPage) && parameters.Get<Page>() == Page::Base)
    Show(true);
  if (message == Message::ToBattle || message == Message::ToGameMode) Show(false);
}

ENGINE_TYPE(DelPageSwitcher)

}  // namespace Morvik
