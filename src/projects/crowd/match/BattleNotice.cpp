#include "projects/crowd/match/BattleNotice.h"

#include "core/services/OptionalServices.h"
#include "engine/objects/Text.h"
#include "projects/crowd/bots/AIDispatcherSingle.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik {

bool BattleNotice::MayShow() {
  IUI* ui = OptionalServices::UI();
  const Page page = ui ? ui->CurrentPage() : Page::None;
  return page != Page::Respawn && page != Page::Result && page != Page::ApplyExit;
}

int32_t BattleNotice::Gain() {
  auto* bots = As<AIDispatcherSingle>(OptionalServices::AIDispacther());
  return bots ? bots->killBonus : 0;
}

std::string BattleNotice::GainText() { return "+" + engine::ToText(Gain()); }

}  // namespace Morvik
