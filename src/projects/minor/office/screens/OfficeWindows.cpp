/*
 * Registers the pages of the office and runs the two buttons of the store. Showing the store picks
 * one button by the requested page and attaches both handlers; destroying it detaches them.
 */
#include "projects/minor/office/screens/OfficeWindows.h"

#include "engine/objects/Type.h"
#include "engine/ui/widgets/Button.h"

namespace Morvik {

ENGINE_TYPE(WindowWorkers)
ENGINE_TYPE(WindowPR)
ENGINE_TYPE(WindowOrders)
ENGINE_TYPE(WindowOrder)
ENGINE_TYPE(WindowComputer)

void WindowStore::AfterShow(const Params& parameters) {
  const bool isForOrder = parameters.Get<Page>() == Page::Order;
  if (autoButton) autoButton->object->SetActive(isForOrder);
  if (cancelButton) cancelButton->object->SetActive(!isForOrder);
  Subscribe();
  Window::AfterShow(parameters);
}

void WindowStore::WhenDestroyed() {
  // The buttons hold handlers bound to this page, which must not outlast it.
  UnSubscribe();
  Window::WhenDestroyed();
}

void WindowStore::Subscribe() {
  // The page can be shown again without being destroyed, so the old handlers go first and a click
  // is answered once.
  UnSubscribe();
  if (autoButton) autoButton->clicked.Add(this, &WindowStore::OnAutoButtonClick);
  if (cancelButton) cancelButton->clicked.Add(this, &WindowStore::OnCancelClick);
}

void WindowStore::UnSubscribe() {
  if (autoButton) autoButton->clicked.Remove(this, &WindowStore::OnAutoButtonClick);
  if (cancelButton) cancelButton->clicked.Remove(this, &WindowStore::OnCancelClick);
}

void WindowStore::Describe(engine::Type& type) {
  type.Field("autoButton", &WindowStore::autoButton);
  type.Field("cancelButton", &WindowStore::cancelButton);
}
ENGINE_TYPE(WindowStore)

}  // namespace Morvik
