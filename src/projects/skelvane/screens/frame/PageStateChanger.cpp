/*
 * Compares the page in each SetPage message with pageState and switches a sprite and, if asked to,
 * a selection image to match. Starting only subscribes, so the look changes when a message arrives
 * or UpdateComponentColor is called directly.
 */
#include "projects/skelvane/screens/frame/PageStateChanger.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"

namespace Morvik {

void PageStateChanger::Reaction(Message message, const Params& parameters) {
  if (message == Message::SetPage) UpdateComponentColor(parameters.Get<Page>());
}

void PageStateChanger::UpdateComponentColor(Page page) {
  // With isSelectionImage off, the selection image keeps the state it already has, even if one is
  // assigned.
  if (isSelectionImage) ExtensionMethods::SafeSetGOstate(selectionImage, page == pageState);
  ExtensionMethods::SafeSetSprite(thisImage,
                                  page == pageState ? pageEqualSprite.Get() : pageNonEqualSprite.Get());
}

void PageStateChanger::Describe(engine::Type& type) {
  type.Field("thisImage", &PageStateChanger::thisImage);
  type.Field("pageState", &PageStateChanger::pageState);
  type.Field("pageEqualSprite", &PageStateChanger::pageEqualSprite);
  type.Field("pageNonEqualSprite", &PageStateChanger::pageNonEqualSprite);
  type.Field("isSelectionImage", &PageStateChanger::isSelectionImage);
  type.Field("selectionImage", &PageStateChanger::selectionImage);
}
ENGINE_TYPE(PageStateChanger)

}  // namespace Morvik
