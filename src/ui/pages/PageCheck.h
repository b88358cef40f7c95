#pragma once

#include <string>
#include <vector>

#include "engine/scene/Routine.h"
#include "ui/pages/Page.h"

namespace Morvik {

// For development builds: warns of the mistakes in a project's windows that would otherwise leave a screen
// empty without a word. Each check waits until the windows that the request brings have started.
class PageCheck {
 public:
  // Whether a window is expected for the page: on some there is nothing to see but the world and the main
  // page.
  static bool NeedsWindow(Page page);
  // Whether a window, or an object that follows the pages, shows something on that page. Those of the main
  // page also list the pages that they stay behind, and show nothing of these.
  static bool Shows(const std::vector<Page>& pages, Page page);

  // Some window must show the page that was asked for. A project without any windows needs no main page.
  static Routine OfRequest(Page page, std::string pathToBase);
  // Once the profile is loaded, a window of the loading part must ask for the first page.
  static Routine OfStart(std::string pathToLoading, std::string pathToBase);
};

}  // namespace Morvik
