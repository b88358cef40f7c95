#pragma once

#include <string>

#include "engine/scene/Routine.h"
#include "ui/pages/Page.h"

namespace Morvik {

// For development builds: warns of the mistakes in a project's windows that would otherwise leave a screen
// empty without a word. Each check waits until the windows that the request brings have started.
class PageCheck {
 public:
  // Some window must list the page that was asked for. A project without any windows needs no main page.
  static Routine OfRequest(Page page, std::string pathToBase);
  // Once the profile is loaded, a window of the loading part must ask for the first page.
  static Routine OfStart(std::string pathToLoading, std::string pathToBase);
};

}  // namespace Morvik
