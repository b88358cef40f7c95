#include "projects/crowd/match/BattleNotice.h"

#include "core/services/OptionalServices.h"
#include "engine/objects/Text.h"
#include "projects/crowd/bots/AIDispatcherSingle.h"
#include "projects/crowd/crowds/PlayerCrowd.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik {

bool BattleNotice::MayShow() {
  IUI* ui = OptionalServices::UI();
  const Page page = ui ? ui->CurrentPage() : Page::None;
  return page != Page::Respawn && page != Page::Result && page != Page::ApplyExit;
}

// In a fight people fall one for one. So their number decides, and not the strength that medals raise. Prey
// is a crowd so small that the player's stays the stronger one until it has run down the last of them, and
// that costs him at most half of what it brings, or little more: meanwhile he would gather people, too, and
// some may get away. Any other one that is no stronger would take most of his people along.
BattleNotice::Stakes BattleNotice::StakesOf(PlayerCrowd* own, PlayerCrowd* other, bool wasPrey) {
  const int32_t ours = own->People(), theirs = other->People();
  if (theirs > ours) return Stakes::Danger;
  // What was prey stays so only a little longer, or two crowds of one size would have different signs.
  const bool isSmall = wasPrey ? 5 * theirs <= 3 * ours : 2 * theirs <= ours;
  const int32_t bearable = ours / 20 + (wasPrey ? 3 : 0);
  return isSmall && theirs - Gain() / 2 <= bearable ? Stakes::Prey : Stakes::Costly;
}

int32_t BattleNotice::Gain() {
  auto* bots = As<AIDispatcherSingle>(OptionalServices::AIDispacther());
  return bots ? bots->killBonus : 0;
}

std::string BattleNotice::GainText() { return "+" + engine::ToText(Gain()); }

}  // namespace Morvik
