#pragma once

#include "ui/controls/UIButtonBase.h"

namespace Morvik::UI::RESQUE {

// Leads from a won level to the menu, which then offers the next one.
class UIButtonNextLevel : public UIButtonBase {
 public:
  void OnTweenComplete() override;
};

}  // namespace Morvik::UI::RESQUE
