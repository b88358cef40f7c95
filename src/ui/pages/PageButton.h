#pragma once

#include "engine/scene/Component.h"
#include "ui/pages/Page.h"

namespace Morvik {

// Makes the button on its object ask for a page, at once and without a sound.
class PageButton : public engine::Component {
 public:
  Page page = Page::None;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik
