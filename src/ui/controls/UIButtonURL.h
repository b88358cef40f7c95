#pragma once

#include <string>

#include "ui/controls/UIButtonBase.h"

namespace Morvik {

// Opens a page of the web in the device's browser.
class UIButtonURL : public UIButtonBase {
 public:
  std::string url;  // an empty one opens nothing

  void OnTweenComplete() override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
