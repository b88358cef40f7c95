/*
 * Turns page changes into RequestPage messages for the UI service; a button set up here sends the
 * same message when pressed, with a way back if one is given.
 */
#include "projects/farm/board/FarmPages.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void FarmPages::Request(const Params& parameters) {
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, parameters);
}

void FarmPages::Open(engine::Button* button, Page page, Page back) {
  UTExtensions::SafeSetPress(button, button, [page, back] {
    if (back == Page::None) return Request({page});
    Request({page, back});
  });
}

}  // namespace Morvik
