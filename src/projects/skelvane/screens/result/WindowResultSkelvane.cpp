/*
 * Fills and runs the page shown after a match. WhenStarted connects the buttons, tabs and
 * animations; AfterShow then takes the result and the players from the parameters, resets the
 * claim and fills the header, achievements, ranking and energy, while the points start counting
 * up. Later steps are driven by animations, whose ends arrive in OnViewEnds: it chains the energy
 * effects and leaves the page once the closing one is over. Most methods read currentResult_, so
 * it has to be set before UpdateData runs.
 */
#include "projects/skelvane/screens/result/WindowResultSkelvane.h"

#include <string>
#include <vector>

#include "core/debug/DebugSubject.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "core/values/Clamper.h"
#include "data/references/ReferenceGetter.h"
#include "data/references/ReferenceType.h"
#include "economy/prices/IPrice.h"
#include "economy/prices/ReferencePriceAds.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/content/Resources.h"
#include "engine/graphics/Texture.h"
#include "engine/maths/Color.h"
#include "engine/maths/Vector2.h"
#include "engine/objects/Object.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Transform.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/ScrollView.h"
#include "online/players/IPlayer.h"
#include "online/players/IResult.h"
#include "projects/skelvane/data/characters/DataUnitSkelvane.h"
#include "projects/skelvane/data/characters/DataUnitsSkelvane.h"
#include "projects/skelvane/data/characters/ReferenceUnitSkelvane.h"
#include "projects/skelvane/match/GameResult.h"
#include "projects/skelvane/screens/boxes/LootBoxesReward.h"
#include "projects/skelvane/screens/characters/EnergyCells.h"
#include "projects/skelvane/screens/frame/ReusedItems.h"
#include "projects/skelvane/screens/frame/WindowSkelvane.h"
#include "projects/skelvane/screens/result/ItemLootRewardInfo.h"
#include "projects/skelvane/screens/result/ItemTopSkelvane.h"
#include "projects/skelvane/screens/result/ResultOptions.h"
#include "projects/skelvane/screens/result/StripPaging.h"
#include "screens/hud/BattleResult.h"
#include "screens/rewards/ItemPrice.h"
#include "screens/start/UserSteps.h"
#include "services/ads/RequestADSType.h"
#include "ui/lists/UIItemType.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"
#include "ui/views/UTView.h"
#include "ui/windows/EscapeKey.h"
#include "ui/windows/TabNavigator.h"
#include "units/controllers/IUnitController.h"
#include "world/flow/IGameManager.h"
#include "world/levels/IScenesManager.h"

namespace Morvik {

void WindowResultSkelvane::WhenStarted() {
  // Records the chosen tab, which EachFrame compares with the default one when Escape is released.
  resultTabs->OnSelect.Add(this, [this](const std::string& id) { resultTabs->SetLastTab(id); });
  resultTabs->Init(UI());
  WindowSkelvane::WhenStarted();
  UTExtensions::SafeSetPress(simpleRewardButton, this, &WindowResultSkelvane::OnGetRewardSimpleClick);
  UTExtensions::SafeSetPress(extraRewardButton, this, &WindowResultSkelvane::OnGetExtraRewardClick);
  UTExtensions::SafeSetPress(preResult, this, &WindowResultSkelvane::OnPreClick);
  UTExtensions::SafeSetPress(nextResult, this, &WindowResultSkelvane::OnNextClick);
  // These four views alone report their end to OnViewEnds, and its last branch relies on that.
  for (UTView* own : {view, viewEnergy, viewRewardEnergy, viewExtraReward})
    UTExtensions::SafeSetComplete(own, this, &WindowResultSkelvane::OnViewEnds);
  int32_t index = 0;
  for (UTView* counter : {viewSoft, viewExp, viewCards}) {
    if (counter) counter->index = index;
    // Counts on past a missing counter, so viewCards gets 2 even if viewExp is absent.
    index++;
  }
}

void WindowResultSkelvane::EachFrame() {
  WindowSkelvane::EachFrame();
  // Asked again in each frame, so the arrows follow the strip when its width changes.
  for (engine::Button* turn : {preResult, nextResult})
    ExtensionMethods::SafeSetGOstate(turn, StripPaging::IsNeeded(scroll));
  // Escape leads from another tab back to the default one; on the default tab there is nothing to
  // do here.
  if (!EscapeKey::IsReleased() || resultTabs->LastTab() == defaultTabID) return;
  DebugTools::Log(DebugSubject::DEV1, "Result Go To default tab");
  resultTabs->OnSelect(defaultTabID);
}

void WindowResultSkelvane::WhenDisabled() {
  WindowSkelvane::WhenDisabled();
  // The page's own view is not in this list, because the end of its Actuate makes OnViewEnds call
  // OnComplete.
  for (UTView* own : {viewExtraReward, viewReward, viewRewardCard, viewCards, viewExp, viewSoft, viewEnergy,
                      viewRewardEnergy})
    UTExtensions::SafeAnimate(own, UIAnimationEvent::Actuate);
  // Both start hidden at the next showing: CountPoints decides on the extra button, and
  // ShowClaimButton brings back the other when the count is over.
  ExtensionMethods::SafeSetGOstate(completeButtonPlace, false);
  ExtensionMethods::SafeSetGOstate(extraButtonGO, false);
}

void WindowResultSkelvane::AfterShow(const Params& parameters) {
  // Both flags belong to one showing. Left set, claimed_ would block the payment of the next
  // match, and extra_ would grant it an extra nobody has taken.
  extra_ = claimed_ = false;
  if (ExtensionMethods::GetRnd(3) == 0) Character()->IncrementBiographyCount();
  // Each showing costs the character 0.25 of rest. The extra reward gives the same amount back,
  // and so does the energy bonus in FinishCount.
  Character()->IncrementRest(-0.25f);
  resultTabs->OnSelect(defaultTabID);
  WindowSkelvane::AfterShow(parameters);
  ExtensionMethods::SafeSetSprite(characterIcon, Character()->Reference()->GetIcon());
  // Starts with -1, for no box, until FinishCount passes the index that was earned.
  if (Rewards()) Rewards()->SetReward(-1);

  currentResult_ = parameters.Get<GameResult>();
  // UpdateResults, called in here, switches noAchieveMessage on for an empty strip, so hiding the
  // message for a match without players has to come later.
  UpdateData();
  const auto players = parameters.Get<std::vector<Ref<IPlayer>>>();
  UpdateTopItems(players);
  // Of a match that an earlier run has left behind, only the points are known.
  if (players.empty()) ExtensionMethods::SafeSetGOstate(noAchieveMessage, false);
  ExtensionMethods::SafeSetGOstate(tabs, !players.empty());
  // If the animation plays, the cells are redrawn at its end by OnViewEnds; if not, they are drawn
  // at once.
  if (!UTExtensions::SafeAnimate(viewEnergy, UIAnimationEvent::Click)) UpdateEnergy();
  UserSteps::Send(10, "show_results");
}

void WindowResultSkelvane::AfterHide(const Params& parameters) {
  WindowSkelvane::AfterHide(parameters);
  // The count would otherwise go on and reach FinishCount after the page is gone.
  counting_.Stop();
  if (rewards_) engine::Scenes::Destroy(rewards_->object);
}

// Looked up at the first call and kept for the later ones.
DataUnitsSkelvane* WindowResultSkelvane::Units() {
  if (!units_) units_ = GetDatas<DataUnitsSkelvane>(ReferenceType::Units);
  return units_;
}

DataUnitSkelvane* WindowResultSkelvane::Character() { return Units()->GetCurrent(-1); }

// The prefab is loaded and instantiated when first needed. Callers check the returned pointer
// before using it.
LootBoxesReward* WindowResultSkelvane::Rewards() {
  if (!rewards_)
    rewards_ = Instantiate(engine::Resources::Load<LootBoxesReward>("Prefabs/LootBoxes/lootboxes.rewards"));
  return rewards_;
}

void WindowResultSkelvane::UpdateData() {
  // Without a result the page keeps what it shows, and no count starts.
  if (!currentResult_) return;
  UpdateHeader();
  UpdateResults();
  UpdateRewards();
  PlaySound();
  // Has to come before the count, whose milestones compare the points with the costs of these
  // items.
  UpdateLootRewardsInfo();
  UpdateResultPoints();
}

void WindowResultSkelvane::UpdateHeader() {
  // The kills are handed to the translated text as its first argument, so a line may include them
  // through {0}.
  ExtensionMethods::SafeSetText(headerCaption, engine::Text::Format(ExtensionMethods::Translate(OutcomeKey()),
                                                                    currentResult_->Kills()));
  ExtensionMethods::SafeSetText(battleTimeText, ExtensionMethods::ToTime(currentResult_->Time()));
  ResultOptions* option = options->GetOption(currentResult_->Result());
  // An outcome without an option of its own or a default one leaves the colours and the font as
  // they are.
  if (!option) return;
  for (engine::Image* plate : headerBG) plate->color = option->color;
  for (engine::Image* plate : secondaryHeaderBG) plate->color = option->captionColor;
  if (headerCaption) headerCaption->SetFont(option->captionFont);
}

// One of the character's own lines. His unit may be gone by now.
std::string WindowResultSkelvane::OutcomeKey() {
  const std::string caption = engine::Text::ToLower(currentResult_->Caption());
  // A draw uses its plain caption and never asks for a character's line.
  if (currentResult_->Result() == BattleResult::Draw) return caption;
  IUnitController* unit = GameManager()->Mine();
  auto* record = unit ? As<DataUnitSkelvane>(unit->Data()) : nullptr;
  // The unit from the match is preferred, as it tells who was really played; the currently chosen
  // character stands in when it is gone.
  ReferenceUnitSkelvane* character = (record ? record : Character())->Reference();
  const bool hasVictoryLine =
      currentResult_->Result() == BattleResult::Victory && character->endGameCountWin >= 1;
  const int32_t lines = hasVictoryLine ? character->endGameCountWin : character->endGameCountLose;
  // A caption of "win", a labelHelper of "fox" and a random 1 give the key "win_fox_1". A
  // character without lines falls back to the caption alone.
  return lines >= 1 ? engine::Text::Format("{0}_{1}_{2}", caption, character->labelHelper,
                                           ExtensionMethods::GetRnd(lines))
                    : caption;
}

void WindowResultSkelvane::UpdateResults() {
  size_t count = 0;
  for (IPrice* achievement : currentResult_->Achievements())
    resultItems_.Show(count++, resultsPlace, {achievement});
  // Items from an earlier match with more achievements would stay in sight without this.
  resultItems_.HideFrom(count);
  for (engine::Rectangle* part : noAchievesDisables) ExtensionMethods::SafeSetGOstate(part, count > 0);
  ExtensionMethods::SafeSetGOstate(noAchieveMessage, count == 0);
  // Position 1 is the right end of the strip, 0 the left.
  if (scroll) scroll->SetHorizontalPosition(1);
}

// Ranks the players in the order they arrive in; nothing is sorted here, so the caller has to pass
// the best one first.
void WindowResultSkelvane::UpdateTopItems(const std::vector<Ref<IPlayer>>& players) {
  for (int32_t i = 0; i < std::ssize(players); i++) {
    // Positions start from 1 and indexes from 0: the first player gets position 1 and row 0. The
    // position is set before the row is shown, so the row can already read it.
    if (IResult* result = players[i]->Result()) result->SetPosition(i + 1);
    topItems_.Show(i, itemsTopPlace, {players[i], i});
  }
  topItems_.HideFrom(players.size());
}

void WindowResultSkelvane::UpdateEnergy() {
  // Divides the character's rest among as many cells as the page has, so their number can change
  // without touching this code.
  const EnergyCells cells(Character()->Rest()->Percent(), energyItems.size());
  const engine::Color color = cells.Color(energyColorPrefix, energyVoidColor);
  for (size_t i = 0; i < energyItems.size(); i++) {
    ExtensionMethods::SafeSetSprite(energyItems[i], cells.IsFull(i) ? spriteFillEnergy : spriteVoidEnergy);
    ExtensionMethods::SafeSetColor(energyItems[i], cells.IsFull(i) ? color : energyVoidColor);
    // An empty cell keeps its glow in place with an alpha of 0. The glows are matched to the cells
    // by index, and a list that is too short would make at() throw.
    ExtensionMethods::SafeSetColor(energyGlowItems.at(i), color.WithAlpha(cells.IsFull(i) ? 1 : 0));
  }
}

void WindowResultSkelvane::PlaySound() {
  // An outcome without any option stays silent.
  if (ResultOptions* option = options->GetOption(currentResult_->Result()))
    ExtensionMethods::SafePlay(option->sound, {transform, transform->Position()});
}

// Both arrows share one step size. Turn keeps the position between 0 and 1, so a press at the end
// of the strip has no effect.
void WindowResultSkelvane::OnPreClick() { StripPaging::Turn(scroll, -1, offsetCoef); }

void WindowResultSkelvane::OnNextClick() { StripPaging::Turn(scroll, 1, offsetCoef); }

// Decides what follows when an animation ends. For the energy, Custom1 or Delay leads to Click,
// and the end of Click redraws the cells and settles in Hold, which isn't handled here and so ends
// the chain.
void WindowResultSkelvane::OnViewEnds(UTView* ended, UIAnimationEvent event) {
  if (ended == view) {
    // The closing animation was started by the claim, and the page is left only when it has played
    // out.
    if (event == UIAnimationEvent::Actuate) OnComplete();
  } else if (ended == viewEnergy) {
    if (event == UIAnimationEvent::Custom1 || event == UIAnimationEvent::Delay)
      ended->PlayAnimation(UIAnimationEvent::Click);
    if (event != UIAnimationEvent::Click) return;
    UpdateEnergy();
    ended->PlayAnimation(UIAnimationEvent::Hold);
  } else if (ended == viewRewardEnergy) {
    if (event != UIAnimationEvent::Click) return;
    // The bonus was credited before this animation began, so the cells can show it now. Custom1
    // then sends viewEnergy through its own chain.
    UpdateEnergy();
    UTExtensions::SafeAnimate(viewEnergy, UIAnimationEvent::Custom1);
  } else if (event == UIAnimationEvent::Open || event == UIAnimationEvent::Click) {
    // Only viewExtraReward can get here, since the other three views that report are handled
    // above. After opening or a click it rests in Hold.
    viewExtraReward->PlayAnimation(UIAnimationEvent::Hold);
  }
}

void WindowResultSkelvane::OnComplete() {
  // Outside a battle, as with a match left behind by an earlier run, there is no map to leave: the
  // base page is requested, and no advert follows.
  if (!ScenesManager()->InBattle())
    return ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Base});
  ExtensionsBase::Reaction(StaticType::UI, Message::ToHangar);
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestADS, {RequestADSType::Interstitial, "result"});
}

// Reports settings that would break the page. The sizes matter because UpdateEnergy and
// UpdateMultiplierBadge reach into these lists with at(), which throws beyond the end.
void WindowResultSkelvane::Check(engine::Faults& faults) {
  if (enableEsc) faults.push_back("Escape would leave the result unpaid: switch enableEsc off");
  // Spare glows are allowed: with 5 cells, 6 glows pass and 4 are reported.
  if (energyGlowItems.size() < energyItems.size()) faults.push_back("Each energy cell needs a glow");
  if (battleCoeffSprites.size() != 3) faults.push_back("The multiplier's badge needs three sprites");
  CheckActuate(faults);
}

// Ties the ID of a loot box to an index; GetIndex searches these pairs in order.
void LootBoxIndex::Describe(engine::Type& type) {
  type.Field("index", &LootBoxIndex::index);
  type.Field("lootboxID", &LootBoxIndex::lootboxID);
}
ENGINE_TYPE(LootBoxIndex)

void WindowResultSkelvane::Describe(engine::Type& type) {
  type.Field("options", &WindowResultSkelvane::options);
  type.Field("resultTabs", &WindowResultSkelvane::resultTabs);
  type.Field("tabs", &WindowResultSkelvane::tabs);
  // Opened at each showing, and the tab to which Escape returns.
  type.Field("defaultTabID", &WindowResultSkelvane::defaultTabID);
  type.Field("headerCaption", &WindowResultSkelvane::headerCaption);
  type.Field("battleTimeText", &WindowResultSkelvane::battleTimeText);
  type.Field("headerBG", &WindowResultSkelvane::headerBG);
  type.Field("secondaryHeaderBG", &WindowResultSkelvane::secondaryHeaderBG);
  type.Field("characterIcon", &WindowResultSkelvane::characterIcon);
  type.Field("itemsTopPlace", &WindowResultSkelvane::itemsTopPlace);
  type.Field("resultsPlace", &WindowResultSkelvane::resultsPlace);
  type.Field("scroll", &WindowResultSkelvane::scroll);
  type.Field("preResult", &WindowResultSkelvane::preResult);
  type.Field("nextResult", &WindowResultSkelvane::nextResult);
  // Divides the step of both arrows, so a larger value scrolls less at each press.
  type.Field("offsetCoef", &WindowResultSkelvane::offsetCoef);
  // Visible only when the match brought at least one achievement; noAchieveMessage takes the
  // opposite state.
  type.Field("noAchievesDisables", &WindowResultSkelvane::noAchievesDisables);
  type.Field("noAchieveMessage", &WindowResultSkelvane::noAchieveMessage);
  type.Field("energyItems", &WindowResultSkelvane::energyItems);
  // Goes with energyItems index by index, and must hold at least as many entries.
  type.Field("energyGlowItems", &WindowResultSkelvane::energyGlowItems);
  type.Field("spriteFillEnergy", &WindowResultSkelvane::spriteFillEnergy);
  type.Field("spriteVoidEnergy", &WindowResultSkelvane::spriteVoidEnergy);
  type.Field("energyVoidColor", &WindowResultSkelvane::energyVoidColor);
  type.Field("energyColorPrefix", &WindowResultSkelvane::energyColorPrefix);
  type.Field("viewEnergy", &WindowResultSkelvane::viewEnergy);
  type.Field("resultPoints", &WindowResultSkelvane::resultPoints);
  type.Field("resultMoney", &WindowResultSkelvane::resultMoney);
  type.Field("resultExpa", &WindowResultSkelvane::resultExpa);
  type.Field("plusCardsText", &WindowResultSkelvane::plusCardsText);
  type.Field("battleCoeffImage", &WindowResultSkelvane::battleCoeffImage);
  type.Field("battleCoeffIcon", &WindowResultSkelvane::battleCoeffIcon);
  type.Field("battleCoeffSprites", &WindowResultSkelvane::battleCoeffSprites);
  type.Field("resultBonusValue", &WindowResultSkelvane::resultBonusValue);
  type.Field("pointsPlace", &WindowResultSkelvane::pointsPlace);
  // The place of the points when a box was earned; noRewardsPos is used when there is none.
  type.Field("rewardsPos", &WindowResultSkelvane::rewardsPos);
  type.Field("noRewardsPos", &WindowResultSkelvane::noRewardsPos);
  // Hidden when the count starts, and shown at its end only if a milestone was passed.
  type.Field("noResultDisables", &WindowResultSkelvane::noResultDisables);
  // The order counts: counter_ is an index into this list, and the boxes are filled into it from
  // the last sorted one backwards.
  type.Field("lootInfoItems", &WindowResultSkelvane::lootInfoItems);
  type.Field("lootBoxesIndexes", &WindowResultSkelvane::lootBoxesIndexes);
  type.Field("viewSoft", &WindowResultSkelvane::viewSoft);
  type.Field("viewExp", &WindowResultSkelvane::viewExp);
  type.Field("viewCards", &WindowResultSkelvane::viewCards);
  type.Field("viewReward", &WindowResultSkelvane::viewReward);
  type.Field("viewRewardCard", &WindowResultSkelvane::viewRewardCard);
  type.Field("viewRewardEnergy", &WindowResultSkelvane::viewRewardEnergy);
  type.Field("simpleRewardButton", &WindowResultSkelvane::simpleRewardButton);
  type.Field("claimCaption", &WindowResultSkelvane::claimCaption);
  type.Field("completeButtonPlace", &WindowResultSkelvane::completeButtonPlace);
  // Used while the extra reward is on offer. Once it is taken, or if there was none, the button
  // stands at noButtonPlacePos.
  type.Field("buttonPlacePos", &WindowResultSkelvane::buttonPlacePos);
  type.Field("noButtonPlacePos", &WindowResultSkelvane::noButtonPlacePos);
  type.Field("extraRewardButton", &WindowResultSkelvane::extraRewardButton);
  type.Field("extraButtonGO", &WindowResultSkelvane::extraButtonGO);
  type.Field("extraRewardImage", &WindowResultSkelvane::extraRewardImage);
  type.Field("viewExtraReward", &WindowResultSkelvane::viewExtraReward);
  // The price of the extra reward, paid when the tutorial is complete; its answer decides whether
  // the extra is granted.
  type.Field("doubleRewardADS", &WindowResultSkelvane::doubleRewardADS);
  // Read only for the battle_count of the finish report, which says -1 if there is no such record.
  type.Field("battlesCountLong", &WindowResultSkelvane::battlesCountLong);
  type.Rule<&WindowResultSkelvane::Check>();
}
ENGINE_TYPE(WindowResultSkelvane)

}  // namespace Morvik
