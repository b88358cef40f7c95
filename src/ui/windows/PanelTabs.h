#pragma once

#include <string>

#include "core/services/BehaviourBase.h"
#include "ui/windows/TabNavigator.h"

namespace Morvik {

// Runs tabs for a panel or window that has no code for them.
class PanelTabs : public BehaviourBase {
 public:
  Ref<TabNavigator> tabNavigator;
  std::string defaultTabID;  // selected at each opening; none: the last choice stays

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenEnabled() override;
};

}  // namespace Morvik
