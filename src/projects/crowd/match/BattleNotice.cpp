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

BattleNotice::Stakes BattleNotice::StakesOf(PlayerCrowd* own, PlayerCrowd* other, bool wasPrey) {
  return StakesOf(own->People(), other->People(), wasPrey);
}

// In a fight people fall one for one. So their number decides, and not the strength that medals raise. Prey
// is a crowd so small that the player's stays the stronger one until it has run down the last of them, and
// that brings more people than it costs. Over a larger one he wins if he has a fifth more: both gather people
// on the way to each other, so of two that are nearly equal either one may be the larger by then.
BattleNotice::Stakes BattleNotice::StakesOf(int32_t ours, int32_t theirs, bool wasPrey) {
  constexpr int32_t leastLead = 4;
  if (theirs > ours) return Stakes::Danger;
  // What was prey stays so only a little longer, or two crowds of one size would have different signs.
  const bool isSmall = wasPrey ? 5 * theirs <= 3 * ours : 2 * theirs <= ours;
  if (isSmall && theirs < Gain() + (wasPrey ? 3 : 0)) return Stakes::Prey;
  const bool isSafe = 5 * theirs <= 4 * ours && theirs + leastLead <= ours;
  return isSafe ? Stakes::Costly : Stakes::Even;
}

int32_t BattleNotice::Gain() {
  auto* bots = As<AIDispatcherSingle>(OptionalServices::AIDispacther());
  return bots ? bots->killBonus : 0;
}

std::string BattleNotice::GainText() { return "+" + engine::ToText(Gain()); }

}  // namespace Morvik
