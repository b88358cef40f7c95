/*
 * Connects one tab to the select event of its navigator. A click doesn't change the tab directly:
 * it raises the event with the tab's id, and the tabs listening there compare that id with their
 * own and switch themselves on or off. Selection from code takes the same path. Init has to come
 * first, since a click without a parent does nothing.
 */
#include "ui/windows/TabItem.h"

#include "core/messages/Message.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "ui/displays/ImageColorSwitcher.h"
#include "ui/pages/IUI.h"
#include "ui/views/UTExtensions.h"
#include "ui/windows/TabNavigator.h"

namespace Morvik {

void TabItem::Init(TabNavigator* parent, IUI* ui) {
  parent_ = parent;
  ui_ = ui;
  parent->OnSelect.Add(this, &TabItem::OnSelectOwn);
  UTExtensions::SafeSetComplete(buttonSelector, this, &TabItem::OnPageClick);
}

void TabItem::OnPageClick() {
  if (!parent_ || parent_->OnSelect.IsEmpty()) return;
  parent_->OnSelect(id);
  Announce();
}

// With tabs "a" and "b", selecting "b" turns "a" off and "b" on; an id that no tab has turns them
// all off.
void TabItem::OnSelectOwn(const std::string& selected) {
  const bool isOwn = selected == id;
  // This ShowTab goes out before pagePlace is switched on. The second one of a click, from
  // OnPageClick, follows when the event has been raised.
  if (isOwn) Announce();
  if (selectorView) selectorView->SetActive(isOwn);
  if (pagePlace) pagePlace->SetActive(isOwn);
  if (changeTextColor && buttonCaption)
    buttonCaption->color = isOwn ? selectedTextColor : unselectedTextColor;
  if (disabler) disabler->SetActive(!isOwn);
  for (ImageColorSwitcher* switcher : colorSwitches) {
    if (switcher) switcher->SetState(isOwn ? onState : offState);
  }
}

void TabItem::Announce() {
  if (sendEvent && ui_) ui_->Reaction(Message::ShowTab, {tabItemID});
}

void TabItem::Describe(engine::Type& type) {
  type.Field("id", &TabItem::id);
  type.Field("buttonSelector", &TabItem::buttonSelector);
  type.Field("pagePlace", &TabItem::pagePlace);
  type.Field("selectorView", &TabItem::selectorView);
  type.Field("disabler", &TabItem::disabler);
  type.Field("changeTextColor", &TabItem::changeTextColor);
  type.Field("buttonCaption", &TabItem::buttonCaption);
  type.Field("selectedTextColor", &TabItem::selectedTextColor);
  type.Field("unselectedTextColor", &TabItem::unselectedTextColor);
  type.Field("colorSwitches", &TabItem::colorSwitches);
  type.Field("onState", &TabItem::onState);
  type.Field("offState", &TabItem::offState);
  type.Field("sendEvent", &TabItem::sendEvent);
  type.Field("tabItemID", &TabItem::tabItemID);
}
ENGINE_TYPE(TabItem)

}  // namespace Morvik
