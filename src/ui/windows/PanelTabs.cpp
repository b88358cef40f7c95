#include "ui/windows/PanelTabs.h"

#include "engine/objects/Type.h"
#include "ui/pages/IUI.h"

namespace Morvik {

void PanelTabs::WhenStarted() {
  if (!tabNavigator) return;
  tabNavigator->Init(UI());
  // At the first opening it was switched on before the tabs were wired.
  if (!tabNavigator->tabs.empty() && tabNavigator->tabs.front()->id != defaultTabID) WhenEnabled();
}

void PanelTabs::WhenEnabled() {
  if (tabNavigator && !defaultTabID.empty()) tabNavigator->OnSelect(defaultTabID);
}

void PanelTabs::Describe(engine::Type& type) {
  type.Field("tabNavigator", &PanelTabs::tabNavigator);
  type.Field("defaultTabID", &PanelTabs::defaultTabID);
}
ENGINE_TYPE(PanelTabs)

}  // namespace Morvik
