/*
 * When the press has played, sends a `RequestPage` message to the UI. On the page already shown it
 * stops before the base class gets its turn; on an ignored page it stops after it.
 */
#include "ui/controls/UIButtonSetPage.h"

#include <algorithm>

#include "core/messages/Message.h"
#include "engine/objects/Type.h"
#include "ui/pages/IUI.h"

namespace Morvik {

void UIButtonSetPage::OnTweenComplete() {
  IUI* ui = UI();
  if (!ui || ui->CurrentPage() == page) return;
  UIButtonBase::OnTweenComplete();
  if (std::ranges::count(ignorPages, ui->CurrentPage())) return;

  // The order is page, return page if there is one, then request type, so the list has two or
  // three entries.
  Params request = {page};
  if (sendLastPage) {
    request.Add(ui->CurrentPage());
  } else if (returningPage != Page::None) {
    request.Add(returningPage);
  }
  request.Add(requestType);
  ui->Reaction(Message::RequestPage, request);
}

void UIButtonSetPage::Describe(engine::Type& type) {
  type.Field("page", &UIButtonSetPage::page);
  type.Field("sendLastPage", &UIButtonSetPage::sendLastPage);
  type.Field("returningPage", &UIButtonSetPage::returningPage);
  type.Field("ignorPages", &UIButtonSetPage::ignorPages);
  type.Field("requestType", &UIButtonSetPage::requestType);
}
ENGINE_TYPE(UIButtonSetPage)

}  // namespace Morvik
