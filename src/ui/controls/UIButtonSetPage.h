#pragma once

#include <vector>

#include "ui/controls/UIButtonBase.h"
#include "ui/pages/Page.h"
#include "ui/pages/WindowRequestType.h"

namespace Morvik {

// Asks for a page, unless that is the current one.
class UIButtonSetPage : public UIButtonBase {
 public:
  Morvik::Page page = Page::None;
  // Where the page leads back to: to the one on which the button was pressed, else to this, else to its own.
  bool sendLastPage = false;
  Morvik::Page returningPage = Page::None;
  std::vector<Morvik::Page> ignorPages;  // on these it only sounds
  WindowRequestType requestType = WindowRequestType::None;

  Morvik::Page Page() const { return page; }
  void SetPage(Morvik::Page value) { page = value; }
  void OnTweenComplete() override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
