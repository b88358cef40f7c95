#pragma once

#include <string>

#include "core/messages/Subscriber.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "ui/pages/Page.h"
#include "ui/pages/UIBase.h"

namespace engine {
class Image;
class Sprite;
}  // namespace engine

namespace Morvik {

// Marks the button of the current page.
class PageStateChanger : public UIBase, public Subscriber {
 public:
  Ref<engine::Image> thisImage;
  Page pageState = Page::None;                              // the page that it stands for
  Ref<engine::Sprite> pageEqualSprite, pageNonEqualSprite;  // a missing one leaves the image as it is
  bool isSelectionImage = false;
  Ref<engine::Image> selectionImage;  // shown only on its page

  void UpdateComponentColor(Page page);

  void Reaction(Message message, const Params& parameters) override;
  std::string Description() override { return "[PageStateChanger]" + object->name; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override { ExtensionsBase::AddSubscriber(StaticType::UI, this); }
};

}  // namespace Morvik
