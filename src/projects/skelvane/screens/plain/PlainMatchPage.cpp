/*
 * Writes the text for each stage of a match, choosing by FirstPage(). AfterShow takes the
 * countdown or the result from its parameters, while EachFrame rebuilds the lobby, the quest list
 * and the countdown as they change. The lobby and the countdown share secondsLeft_, but only the
 * countdown lowers it by frame time. ShowResult stores the result and Leave pays it, so rewards
 * are given on leaving and not on showing.
 */
#include "projects/skelvane/screens/plain/PlainMatchPage.h"

#include <cmath>

#include "combat/quests/IQuestDispatcher.h"
#include "combat/quests/Quest.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "data/profile/IPayer.h"
#include "data/profile/IProfileCommon.h"
#include "economy/prices/IPrice.h"
#include "engine/objects/Dictionary.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "online/backend/IServer.h"
#include "online/connector/IConnector.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/match/GameResult.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

namespace {

// The second part is a translation: a RefId of "hero" looks up the key "hero.name".
std::string LineOf(IPlayer* player) {
  return player->Name() + " – " + ExtensionMethods::Translate(player->RefId() + ".name");
}

}  // namespace

void PlainMatchPage::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  // In the lobby the time moves only with these messages; nothing lowers it between them.
  if (message == Message::Timer && FirstPage() == Page::Connection) secondsLeft_ = parameters.Get<float>();
}

void PlainMatchPage::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  secondsLeft_ = static_cast<float>(parameters.Get<int64_t>());
  if (FirstPage() == Page::StartBattle)
    ExtensionMethods::SafeSetText(lines, ExtensionMethods::Translate(parameters.Get<std::string>()));
  if (FirstPage() == Page::Result) ShowResult(parameters);
}

void PlainMatchPage::EachFrame() {
  Window::EachFrame();
  if (!OnScreen()) return;
  if (FirstPage() == Page::Connection) ShowLobby();
  if (FirstPage() == Page::GameMode) ShowMatch();
  if (FirstPage() != Page::StartBattle) return;
  secondsLeft_ -= engine::Client::Current().clock.Delta();
  // Rounded up and held at 1 or more: 2.1 reads 3, 0.4 reads 1, and a countdown that has run out
  // goes on showing 1 until the page changes.
  ExtensionMethods::SafeSetText(headline, engine::Text::Fixed(std::max(1.0f, std::ceil(secondsLeft_)), 0));
}

void PlainMatchPage::ShowLobby() {
  std::string title = ExtensionMethods::Translate("plain_searching"), text;
  // The number is left out once no time remains. With 4.2 seconds left the title ends in 5.
  if (secondsLeft_ > 0) title += " " + engine::Text::Fixed(std::ceil(secondsLeft_), 0);
  for (auto [id, player] : Connector()->Players()) text += LineOf(player) + "\n";
  ExtensionMethods::SafeSetText(headline, title);
  ExtensionMethods::SafeSetText(lines, text);
}

void PlainMatchPage::ShowMatch() {
  std::string text;
  for (Quest* quest : QuestDispatcher()->Quests()) {
    if (!quest->Active() || !quest->showInUI || quest->team != GameManager()->MyPlayer()->Team()) continue;
    text += ExtensionMethods::Translate(quest->id);
    // Progress is added only to quests that need more than one step: 3 of 5 reads "3/5", while a
    // quest with a goal of 1 shows just its name.
    if (quest->amountToComplete > 1)
      text += engine::Text::Format(" {0}/{1}", quest->CompletedCount(), quest->amountToComplete);
    text += "\n";
  }
  ExtensionMethods::SafeSetText(lines, text);
}

void PlainMatchPage::ShowResult(const Params& parameters) {
  result_ = parameters.Get<GameResult>();
  std::string text;
  for (IPlayer* player : parameters.Get<std::vector<Ref<IPlayer>>>())
    text += LineOf(player) + ": " + engine::Text::Fixed(player->Result()->GetPoints(Payer()), 0) + "\n";
  ExtensionMethods::SafeSetText(headline, ExtensionMethods::Translate(result_->Caption()));
  ExtensionMethods::SafeSetText(lines, text);
}

// The result is dropped after it is paid, so a second call before the page changes pays nothing
// and only asks for the hub again.
void PlainMatchPage::Leave() {
  if (result_) PayResult();
  result_ = nullptr;
  UI()->Reaction(Message::ToHangar, {});
}

// Needs result_ to be set, which Leave checks. The payments to Payer() come first, then the server
// script gets the points with the player's team and character. Scores is the value of GetPoints as
// it is, whereas ShowResult prints points without decimals.
void PlainMatchPage::PayResult() {
  result_->GetReward(Payer(), {}, 1, false);
  result_->Expa()->Pay(Payer(), {}, 1);
  result_->Money()->Pay(Payer(), {}, 1);
  IPlayer* me = GameManager()->MyPlayer();
  Server()->RunScript("BattleResult", {New<Dictionary>(Dictionary{{"Scores", result_->GetPoints(Payer())},
                                                                  {"Team", int64_t{me->Team()}},
                                                                  {"CharacterId", me->RefId()},
                                                                  {"AddCard", true},
                                                                  {"ResourcesRewards", true}})});
}

void PlainMatchPage::Describe(engine::Type& type) {
  type.Field("headline", &PlainMatchPage::headline);
  type.Field("lines", &PlainMatchPage::lines);
  type.Method("Leave", &PlainMatchPage::Leave);
}
ENGINE_TYPE(PlainMatchPage)

}  // namespace Morvik
