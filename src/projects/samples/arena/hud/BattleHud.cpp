/*
 * Turns the messages of a battle into what the screen shows: the weapon, the clock, the countdown
 * to the start, and one result window that serves for scores, death and the end. It listens on the
 * UI and Awards channels, and Reaction passes each message to the method for it. At the end
 * OnResult sets up the window, and ShowStatistics fills it when the awards send their rows. It
 * also holds the world still while the player is in a menu.
 */
#include "projects/samples/arena/hud/BattleHud.h"

#include <algorithm>

#include "combat/health/HitPointsSystem.h"
#include "combat/weapons/IWeaponBehaviour.h"
#include "combat/weapons/IWeaponData.h"
#include "combat/weapons/firing/WeaponBehavior.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/statistics/Awards.h"
#include "economy/offers/ItemShopType.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "projects/samples/arena/lobby/ProfileArena.h"
#include "projects/samples/arena/match/MatchArena.h"
#include "screens/hud/BattleInfo.h"
#include "screens/hud/ItemResult.h"
#include "screens/hud/WindowCountDown.h"
#include "screens/hud/WindowResult.h"
#include "screens/shop/IItemShop.h"
#include "world/flow/IGameStateHandler.h"
#include "world/flow/ResultContext.h"
#include "world/flow/WorldPause.h"
#include "world/rules/GameRules.h"

namespace Morvik::Samples {

namespace {

std::string WithSeconds(const std::string& key, int32_t seconds) {
  return ExtensionMethods::Translate(key) + " (" + std::to_string(seconds) + ")";
}

}  // namespace

void BattleHud::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  ExtensionsBase::AddSubscriber(StaticType::Awards, this);
  // The result window gets the clock's messages too.
  clock->AddSubscriber(result);
  // The level at the start of the battle, against which ShowStatistics later tells whether it has
  // risen.
  if (ProfileArena* profile = ProfileArena::Current()) level_ = profile->Level();
}

void BattleHud::Reaction(Message message, const Params& parameters) {
  switch (message) {
    case Message::WeaponChase:
      return ShowWeapon(parameters.Get<IWeaponBehaviour>());
    case Message::TranslateAll:
      // The key is kept from ShowWeapon, so the name can change its language without a new weapon
      // message.
      return weaponName->SetText(ExtensionMethods::Translate(weaponKey_));
    case Message::GamePhase:
      return OnPhase(parameters.Get<GamePhase>(), parameters.Get<float>());
    case Message::Timer:
      // A menu has ended the countdown, or the phase began before the HUD was there.
      if (parameters.Get<GamePhase>() == GamePhase::WaitingForStart && !countdown->OnScreen())
        CountDown(static_cast<float>(parameters.Get<int32_t>()));
      if (parameters.Get<GamePhase>() == GamePhase::Result) ShowTimeToLeave(parameters.Get<int32_t>());
      return;
    case Message::Start:
      return countdown->Show(false);
    case Message::Result:
      // From the awards, once the rules have opened the window.
      if (parameters.Count<Awards::Rows>() > 0)
        return ShowStatistics(parameters.Get<BattleResult>(), parameters.Get<Awards::Rows>());
      // A Result without rows comes with a bool; when that is false the window is not being opened
      // and nothing changes.
      if (parameters.Get<bool>()) OnResult(parameters.Get<ResultContext>());
      return;
    case Message::SetTeamScore:
      // A death opens the window before the room has counted it.
      if (result->OnScreen()) result->InitPlayers(*MatchArena::Current()->rules->Teams());
      return;
    case Message::SetPage:
      return StandStill(parameters.Get<Page>());
    case Message::Disconnect:  // which takes its time
      return StandStill(Page::None);
    case Message::LockCursor:
      // The answer carries false, so it fails this test when it arrives here and doesn't call
      // forth another.
      if (parameters.Get<bool>() && ShowsButtons())
        ExtensionsBase::Reaction(StaticType::UI, Message::LockCursor, {false});
      return;
    default:
      return;
  }
}

// The pause is the world's and not the HUD's, so it has to end here if the battle is left from a
// menu.
void BattleHud::WhenDestroyed() { StandStill(Page::None); }

// Nobody else waits for the player: this client runs all his opponents, and the rules count its time.
void BattleHud::StandStill(Page page) {
  const bool isInMenu = page == Page::ExitMenu || page == Page::Settings || page == Page::ApplyExit;
  // Acts only on a change: going from ExitMenu to Settings keeps the one pause, with no second
  // Begin, and a page outside the menus ends it once.
  if (isInMenu != WorldPause::IsOn()) isInMenu ? WorldPause::Begin() : WorldPause::End();
}

// The scoreboard key, a respawn and the begin of the game all lock the cursor, whatever is on the screen.
bool BattleHud::ShowsButtons() {
  auto* state = OptionalServices::GameStateHandler();
  return result->ShowsResult() || state->CurrentPage() != Page::Battle;
}

void BattleHud::ShowWeapon(IWeaponBehaviour* weapon) {
  IWeaponData* data = weapon ? weapon->WeaponData() : nullptr;
  // Without data the panel goes on showing the last weapon, and weaponKey_ keeps its key.
  if (!data) return;
  weaponKey_ = data->Name();
  weaponName->SetText(ExtensionMethods::Translate(weaponKey_));
  ExtensionMethods::SafeSetSprite(weaponIcon, data->Icon());
  auto* behavior = As<WeaponBehavior>(weapon);
  // Only a weapon known to be Melee hides the rounds; one that is no WeaponBehavior keeps them.
  for (engine::SceneObject* part : rounds) part->SetActive(!behavior || behavior->type != WeaponType::Melee);
}

void BattleHud::OnPhase(GamePhase phase, float seconds) {
  // The rules tell the time only after its first second.
  clock->Reaction(Message::Timer, {engine::Maths::ToInt32(seconds), phase});
  // The same countdown can also be begun by a Timer message, if it is not on the screen then.
  if (phase == GamePhase::WaitingForStart) CountDown(seconds);
  if (phase == GamePhase::Result) ShowTimeToLeave(engine::Maths::ToInt32(seconds));
}

void BattleHud::ShowTimeToLeave(int32_t seconds) {
  leaveCaption->SetText(WithSeconds("arena_leave", seconds));
}

// With 5 seconds the caption goes from 5 to 1, a second each, and the button can be pressed from 4
// on. It only counts and unlocks the button; the respawn itself is not started here.
Routine BattleHud::CountDownToRespawn() {
  const int32_t all = engine::Maths::ToInt32(HitPointsSystem::respawnSeconds);
  for (int32_t left = all; left > 0; left--) {
    // The cursor comes back where it was, often on the button: the player's last shots must not press it.
    result->respawnButton->interactable = left < all;
    respawnCaption->SetText(WithSeconds("result_respawn", left));
    co_await Seconds(1);
  }
}

void BattleHud::CountDown(float seconds) {
  // Less than a second is no countdown; the window stays as it is.
  if (seconds < 1) return;
  // The count that may still run is stopped first, or two would write to the same window.
  countdown->countdownPlay.Stop();
  countdown->time = seconds;
  countdown->Show(true);
  // The window runs the routine itself, and its handle is kept there, so that the next call can
  // stop it.
  countdown->Start(countdown->StartCountdown(seconds), &countdown->countdownPlay);
}

// Sets up the window for one of its uses. The slots are settled before the early return, since
// they must also go when the scores key is pressed over a result; headline and leave button stay
// untouched in that case.
void BattleHud::OnResult(ResultContext context) {
  const ProfileArena* profile = ProfileArena::Current();
  // With the pistol alone the loadout has a size of 1 and there is nothing to choose.
  const bool hasSlots = profile && profile->Loadout().size() > 1;  // the pistol is in none of them
  slots->SetActive(context == ResultContext::TabPressed && !result->ShowsResult() && hasSlots);
  // An empty slot can only be filled in the lobby.
  for (IItemShop* card : slots->GetAllBelow<IItemShop>(true))
    card->Active(card->ItemShopType() != ItemShopType::ItemEmpty);
  if (context == ResultContext::TabPressed && result->ShowsResult()) return;
  if (context == ResultContext::PlayerDead) {
    // A new death starts the count from the top and ends the one before, which would otherwise
    // write its own numbers between.
    respawn_.Stop();
    Start(CountDownToRespawn(), &respawn_);
  }
  const bool isOver = context == ResultContext::CalculatedResult;
  leaveButton->SetActive(isOver);
  ExtensionMethods::SafeSetGOstate(result->battleTimer, !isOver);  // the button has the time then
  // The match is asked for its outcome only once it is over. Until then PlayerDead stands in, and
  // for the scores key the headline doesn't use it.
  const BattleResult outcome = isOver ? MatchArena::Current()->Outcome() : BattleResult::PlayerDead;
  const std::string key =
      context == ResultContext::TabPressed ? "result_scores" : "i" + engine::ToText(outcome);
  headline->SetText(ExtensionMethods::Translate(key));
}

// Lays what the player earned beside his statistics. Places go by index: earnings[i] belongs to
// result->stats[i], so there must be at least as many stats as earnings.
void BattleHud::ShowStatistics(BattleResult outcome, const Awards::Rows& rows) {
  // Comes first, because the loop below writes over some of the texts in these stats.
  result->InitStats(outcome, rows);
  result->playerResultTable->SetActive(true);
  const auto* awards = OptionalServices::ByKey<Awards>(StaticType::Awards);
  for (size_t i = 0; i < earnings.size(); i++) {
    const StatisticParameter parameter = result->stats[i]->Parameter();
    const auto row =
        std::ranges::find_if(rows, [&](StatisticItem* one) { return one->Parameter() == parameter; });
    // A parameter without a row counts as zero units, and its stat is set to "0" so that no older
    // text remains.
    const int32_t units = row == rows.end() ? 0 : engine::Maths::ToInt32((*row)->Value());
    if (row == rows.end()) result->stats[i]->Set("0");
    // With its decimals it would be smaller than the other numbers.
    if (parameter == StatisticParameter::Accuracy) result->stats[i]->Set(std::to_string(units) + "%");
    const AwardParameter* award = awards->Find(parameter);
    // Credits are worth themselves, one each; for others the award tells the price, and without an
    // award it is 0.
    const int32_t each = parameter == StatisticParameter::Credits ? 1 : award ? award->credits : 0;
    // Three units at 50 credits give "+150". A price of 0 leaves the place empty, while no units
    // at a price still show "+0".
    earnings[i]->SetText(each > 0 ? "+" + std::to_string(each * units) : "");
    ProfileArena* profile = ProfileArena::Current();
    // Replaces the earnings just written: if the level is higher than at the start, the experience
    // line names the new level instead. Without a profile the earnings stay.
    if (parameter == StatisticParameter::Experience && profile && profile->Level() > level_)
      earnings[i]->SetText(
          engine::Text::Format(ExtensionMethods::Translate("result_level"), profile->Level()));
  }
}

void BattleHud::Describe(engine::Type& type) {
  type.Field("weaponName", &BattleHud::weaponName);
  type.Field("weaponIcon", &BattleHud::weaponIcon);
  type.Field("rounds", &BattleHud::rounds);
  type.Field("clock", &BattleHud::clock);
  type.Field("countdown", &BattleHud::countdown);
  type.Field("result", &BattleHud::result);
  type.Field("headline", &BattleHud::headline);
  type.Field("earnings", &BattleHud::earnings);
  type.Field("leaveButton", &BattleHud::leaveButton);
  type.Field("leaveCaption", &BattleHud::leaveCaption);
  type.Field("respawnCaption", &BattleHud::respawnCaption);
  type.Field("slots", &BattleHud::slots);
}
ENGINE_TYPE(BattleHud)

}  // namespace Morvik::Samples
