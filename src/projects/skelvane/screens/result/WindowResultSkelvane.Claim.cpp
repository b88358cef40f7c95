/*
 * Pays for the match on the page and offers the extra reward for an advert. A claim, by the button
 * or by quitting, pays money and experience locally and then reports the match to the backend. The
 * extra path sets extra_, which a later claim passes on in both places, and counts the shown
 * totals up to the raised amounts. The flags claimed_ and extra_ guard the two paths, so the extra
 * has to be taken before the claim.
 */
#include "projects/skelvane/screens/result/WindowResultSkelvane.h"

#include <cmath>
#include <utility>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "core/services/StaticType.h"
#include "data/levels/IMapEntity.h"
#include "data/profile/IProfileCommon.h"
#include "data/references/ReferenceType.h"
#include "data/values/DataLong.h"
#include "economy/prices/IPrice.h"
#include "economy/prices/ReferencePriceAds.h"
#include "economy/prices/Reports.h"
#include "economy/quests/ITaskDispatcher.h"
#include "economy/resources/DataResource.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "economy/tutorials/ITutorial.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Dictionary.h"
#include "engine/objects/Text.h"
#include "engine/scene/Restart.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "online/backend/IServer.h"
#include "online/backend/PlayFabRequestBase.h"
#include "online/backend/data/DeviceMark.h"
#include "projects/skelvane/data/characters/DataUnitSkelvane.h"
#include "projects/skelvane/data/characters/DataUnitsSkelvane.h"
#include "projects/skelvane/match/GameResult.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/match/MatchPay.h"
#include "projects/skelvane/match/UnpaidMatch.h"
#include "screens/start/UserSteps.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"
#include "ui/views/UTView.h"
#include "world/levels/IScenesManager.h"

namespace Morvik {

// The claim

void WindowResultSkelvane::OnGetRewardSimpleClick() {
  // The exchange sets claimed_ in the same step that tests it, so a second press or a quit after
  // the press pays nothing more. Without a result the test stops earlier and leaves the flag
  // alone.
  if (!currentResult_ || std::exchange(claimed_, true)) return;
  // Before the page is left, which makes the hangar the current map.
  Dictionary finish = FinishReport();
  currentResult_->GetReward(Payer(), {}, 1, extra_);
  UnpaidMatch::End();
  // When the closing animation plays, OnViewEnds calls OnComplete at its end. Without one the page
  // has to be left from here.
  if (!UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate)) OnComplete();
  Reports::SendEvent("level_finish", std::move(finish));
  UserSteps::Send(11, "click_on_get_reward");

  for (IPrice* reward : {currentResult_->Expa(), currentResult_->Money()}) {
    if (reward) reward->Pay(Payer(), {}, 1);
  }
  // The backend keeps whole coins and rounds up.
  auto* coins = GetData<DataResource>(ReferenceType::Resources, "resources.soft");
  // Comes after the payment, so that the new sum is rounded: 10.2 coins and a reward of 5.5 make
  // 15.7, which becomes 16.
  coins->Set(std::ceil(coins->Value()));
  IServer* server = OptionalServices::Server();
  if (!server) return;
  // Read before the backend has counted the match, the leaderboard would lack it.
  server->RunScript("BattleResult", {this, [server](bool, Dictionary*) { server->GetTops(); }},
                    {New<Dictionary>(BattleReport())});
}

// The match is over: whoever closes the game on this page has earned what it shows. If he may have played on
// another device since, he is paid on top of that, when UnpaidMatch shows the page again.
void WindowResultSkelvane::WhenQuitting() {
  // Nothing is claimed for a page out of sight, or a second time after the button was pressed.
  if (!onScreen || claimed_) return;
  const bool startsAnew = engine::Client::Current().Of<engine::Restart>().IsRequested();
  // A quit for a requested restart, or while PlayFabRequestBase counts as absent, leaves the match
  // unclaimed.
  if (!startsAnew && !PlayFabRequestBase::IsAbsent()) OnGetRewardSimpleClick();
}

// Collects the fields of the level_finish event. Kills are added for a hunter, escape and exempt
// for a survivor, and missing objects are replaced by marks such as -1 or "defaultID", so that
// those keys are still sent.
Dictionary WindowResultSkelvane::FinishReport() {
  GameResult* result = currentResult_;
  DataUnitSkelvane* character = Character();
  IMapEntity* map = ScenesManager()->Current();
  const bool isHunter = Units()->Team() != HuntTeams::survivors;
  Dictionary report{{"role", isHunter ? "maniac" : "survivor"},
                    {"unitId", character ? character->ReferenceId() : "defaultID"},
                    {"hero_level", character ? character->Level : -1},
                    {"map_name", map ? map->Name() : "default"},
                    {"time", result->Time()},
                    {"points", result->GetPoints(Payer())}};
  if (isHunter) {
    report.Set("kills", result->Kills());
  } else {
    report.Set("escape", result->Escape());
    report.Set("exempt", result->Exempt());
  }
  auto* battles = battlesCountLong.GetData<DataLong>();
  report.Set("result", engine::ToText(result->Result()));
  report.Set("reason", result->Reason().empty() ? "noReason" : result->Reason());
  report.Set("battle_count", battles ? battles->Value() : -1);
  report.Set("account_level", Reports::AccountLevel());
  report.Set("extraReward", extra_);
  // Names the first advert reward alone, even if the result holds several.
  report.Set("extraRewardId",
             result->RewardsOnADS().empty() ? "NULL" : result->RewardsOnADS().front()->ResourceId());
  report.Set("mapId", map ? map->Name() : "scene-null");
  return report;
}

// Built at the moment of the claim, since ShownFor is the time passed since PayTime and
// ExtraResources depends on extra_. Without the extra that key is left out, not sent as false.
Dictionary WindowResultSkelvane::BattleReport() {
  Dictionary report{{"Scores", currentResult_->GetPoints(Payer())},
                    {"Team", Units()->Team()},
                    {"CharacterId", Character()->ReferenceId()},
                    {"AddCard", true},
                    {"ResourcesRewards", true},
                    // He gets what the page has shown, though a new day of tasks may have begun since.
                    {"Modifier", currentResult_->Modifier()},
                    {"ShownFor", ExtensionsBase::CurrentTime() - currentResult_->PayTime()},
                    {"Device", DeviceMark::Own()}};
  if (extra_) report.Set("ExtraResources", true);
  return report;
}

// The extra reward

void WindowResultSkelvane::UpdateRewards() {
  if (!currentResult_->RewardsOnADS().empty())
    ExtensionMethods::SafeSetSprite(extraRewardImage, currentResult_->RewardsOnADS().front()->GetIcon({}));
}

// Asked at the click and again after the advert, because the page may have been closed or claimed
// while it ran.
bool WindowResultSkelvane::CanTakeExtra() const { return onScreen && currentResult_ && !extra_ && !claimed_; }

void WindowResultSkelvane::OnGetExtraRewardClick() {
  if (!CanTakeExtra()) return;
  // Until the tutorial is complete, the extra is granted at once and no advert is asked for.
  if (!Tutorial()->IsComplete()) {
    ExtensionsBase::Reaction(StaticType::UI, Message::ExtraRewardGot);
    return AfterPayAds(true);
  }
  // Remembers which result the advert was started for. If the page shows another match when the
  // answer comes, the comparison fails and that match gets no extra.
  const auto afterPay = [this, offered = Link<GameResult>(currentResult_.Get())](bool watched) {
    if (offered == currentResult_.Get() && CanTakeExtra()) AfterPayAds(watched);
  };
  doubleRewardADS->Pay(Payer(), {this, afterPay}, 1);
}

void WindowResultSkelvane::AfterPayAds(bool success) {
  // A failed advert leaves extra_ false and the button in place, so the player can try again.
  if (!success) return ExtensionsBase::Reaction(StaticType::UI, Message::Warning);
  ExtensionMethods::SafeSetGOstate(extraButtonGO, false);
  if (completeButtonPlace) completeButtonPlace->SetAnchoredPosition(noButtonPlacePos);
  ExtensionsBase::Reaction(StaticType::UI, Message::Reward, {true});
  // Set before the routine starts: a count that is still running reads it in FinishCount and
  // already adds the extra cards.
  extra_ = true;
  Start(ShowExtraReward());
  TaskDispatcher()->Increment("tasks.adsBattleResult", 1);
  TaskDispatcher()->Increment("tasks.adsAny", 1);
}

// Sums the advert rewards of the same resource onto the plain one. With 100 coins, extras of 50
// coins and 5 of something else give 150.
float WindowResultSkelvane::WithExtra(IPrice* reward) {
  double total = reward->Amount();
  for (IPrice* extra : currentResult_->RewardsOnADS()) {
    if (extra->ResourceId() == reward->ResourceId()) total += extra->Amount();
  }
  return static_cast<float>(total);
}

Routine WindowResultSkelvane::ShowExtraReward() {
  UTExtensions::SafeAnimate(viewExtraReward, UIAnimationEvent::Click);
  Character()->IncrementRest(0.25f);
  // It would end by showing the rewards without the extra.
  while (counting_.IsRunning()) co_await NextFrame();
  const float money = WithExtra(currentResult_->Money()), experience = WithExtra(currentResult_->Expa());
  auto shownMoney = static_cast<float>(currentResult_->Money()->Amount());
  auto shownExperience = static_cast<float>(currentResult_->Expa()->Amount());
  // CountTowards rises by at least 1 unless the target is nearer, and stops at the target, so the
  // loop ends. It runs once even if there is nothing to add.
  do {
    ShowCount(resultMoney, shownMoney = CountTowards(shownMoney, money));
    ShowCount(resultExpa, shownExperience = CountTowards(shownExperience, experience));
    co_await NextFrame();
  } while (shownMoney < money || shownExperience < experience);

  ShowCount(resultMoney, engine::Maths::Round(money));
  ShowCount(resultExpa, engine::Maths::Round(experience));
  for (UTView* counter : {viewSoft, viewExp, viewCards, viewRewardCard})
    UTExtensions::SafeAnimate(counter, UIAnimationEvent::Click);
  UpdateEnergy();
  // When Custom1 ends, OnViewEnds plays Click, redraws the cells and goes on to Hold.
  UTExtensions::SafeAnimate(viewEnergy, UIAnimationEvent::Custom1);
  ShowCards(MatchPay::cardsForAdvert);
  ShowClaimButton();
}

}  // namespace Morvik
