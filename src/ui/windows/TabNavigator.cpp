/*
 * Joins the tabs through one select event and makes the first choice by a click on the front tab.
 */
#include "ui/windows/TabNavigator.h"

#include "engine/objects/Type.h"

namespace Morvik {

void TabNavigator::Init(IUI* ui) {
  for (TabItem* tab : tabs) tab->Init(this, ui);
  lastTab_ = defaultTabID;
  // The tabs must all be wired by now, or some would miss this selection.
  if (!tabs.empty()) tabs.front()->OnPageClick();
}

void TabNavigator::Describe(engine::Type& type) {
  type.Field("tabs", &TabNavigator::tabs);
  type.Field("defaultTabID", &TabNavigator::defaultTabID);
}
ENGINE_TYPE(TabNavigator)

}  // namespace Morvik
