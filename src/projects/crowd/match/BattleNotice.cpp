/*
 * Blocks notices on the respawn, result and exit pages; without a UI the page is None, so they are
 * allowed.
 */
#include "projects/crowd/match/BattleNotice.h"

#include "core/services/OptionalServices.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik {

bool BattleNotice::MayShow() {
  IUI* ui = OptionalServices::UI();
  const Page page = ui ? ui->CurrentPage() : Page::None;
  return page != Page::Respawn && page != Page::Result && page != Page::ApplyExit;
}

}  // namespace Morvik
