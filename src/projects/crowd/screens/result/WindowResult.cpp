/*
 * Runs the page shown after a match: it ranks the players, shows what the local one earned and
 * pays it. AfterShow resets the flags and has UpdateTop fetch the own player's rewards and record
 * them as owed. A press of the single button, or an advert that ended well, leads to Reward, which
 * isTaken_ lets through once per showing. It pays the place first and the money second, because
 * the money step ends in Leave, at once or after the last coins have landed. rewarded_ remembers
 * the advert until the page hides.
 */
#include "projects/crowd/screens/result/WindowResult.h"

#include <algorithm>

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "data/profile/IProfileCommon.h"
#include "data/stats/Settings.h"
#include "data/values/DataLong.h"
#include "economy/rewards/OwedReward.h"
#include "economy/rewards/ReferenceRewardPlace.h"
#include "economy/rewards/ReferenceRewardStats.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "media/tweens/TweenExtensions.h"
#include "online/players/IPlayerBase.h"
#include "projects/crowd/screens/result/ItemTopRating.h"
#include "screens/pieces/SpawnCoin.h"
#include "services/ads/RequestADSType.h"
#include "ui/views/UTExtensions.h"
#include "world/events/ReferenceGameEvent.h"

namespace Morvik::UI::CROWD {

using engine::Maths;

void WindowResult::WhenCreated() {
  UTWindow::WhenCreated();
  UTExtensions::SafeSetPress(buttonSingleReward, this, [this] { Reward(1); });
  UTExtensions::SafeSetPress(buttonDoubleReward, this, &WindowResult::OnDoubleRewardClick);
}

void WindowResult::Reaction(Message message, const Params& parameters) {
  if (!onScreen) UTWindow::Reaction(message, parameters);
}

void WindowResult::AfterShow(const Params& parameters) {
  constexpr float size = 1.1f;
  constexpr float time = 0.65f;
  UTWindow::AfterShow(parameters);
  rewarded_ = isTaken_ = false;
  ExtensionMethods::SafeSetText(
      getRewardText, engine::Text::Format(ExtensionMethods::Translate("c_get_extra_reward_caption"),
                                          Maths::Round(AdvertFactor())));
  ExtensionMethods::SafeSetGOstate(buttonDoubleReward, true);
  players_ = parameters.Get<std::vector<Ref<IPlayerBase>>>();
  if (auto* battles = battlesCountData.GetData<DataLong>()) battles->Increment(1);
  UpdateTop();
  if (buttonDoubleReward) {
    // The button outlives a showing, so an earlier pulse has to stop before a new one begins on
    // the same transform.
    TweenExtensions::StopAllTweens(buttonDoubleReward->transform);
    TweenExtensions::TweenScale(buttonDoubleReward->transform, {}, size, time, TweenMode::PingPong, -1,
                                false);
  }
  Start(ShowOK());
}

// The advert is offered alone at first.
Routine WindowResult::ShowOK() {
  constexpr float wait = 3;
  ExtensionMethods::SafeSetGOstate(buttonSingleReward, false);
  co_await Seconds(wait);
  // The reward may be taken during the wait, and without this check the button would come back
  // after Reward had hidden it.
  if (!isTaken_) ExtensionMethods::SafeSetGOstate(buttonSingleReward, true);
}

// Places are counted from the order of players_, so the caller has to pass them ranked, the first
// place first. The win itself is judged by the own player's Position(), not by this count.
void WindowResult::UpdateTop() {
  ListItem::DestroyAll(members_);
  reward_ = nullptr;
  rewardPlace_ = nullptr;
  IPlayerBase* own = nullptr;
  int32_t place = 0;
  for (IPlayerBase* player : players_) {
    place++;
    if (player->IsMine()) own = player;
    members_.push_back(ExtensionMethods::Create<ItemTopRating>(UIItemType::ItemTopRating, playersTopPlacer,
                                                               {player, place}));
  }
  // Without a local player both rewards stay null: nothing is owed or counted, and a press of the
  // single button goes through GetMoney straight to Leave.
  if (!own) return;
  reward_ = own->Reward();
  rewardPlace_ = own->RewardPlace();
  KeepRewards();
  ExtensionMethods::SafePlay(own->IsDead() ? loseSound : winSound);
  // Both counters first run up to the plain amounts. What an event or an advert adds shows later,
  // when GetPlaceReward and GetMoney count on from there.
  CountUp(rewardPlaceText, &placeCounting_, 0, rewardPlace_ ? rewardPlace_->GetAmount(Payer(), 1) : 0);
  CountUp(rewardGoldText, &goldCounting_, 0, reward_ ? reward_->GetAmount(Payer(), 1) : 0);
  CountWin(own->Position());
  const bool hasWon = own->Position() == 1;
  ExtensionMethods::SafeSetText(
      textCaption, ExtensionMethods::Color(ExtensionMethods::Translate(hasWon ? winnerTextKey : loserTextKey),
                                           hasWon ? winerColor : loserColor));
}

// A place other than the first ends the series and leaves the daily and total counts as they are.
// The first place adds one to all three, passing over a counter that isn't found.
void WindowResult::CountWin(int32_t place) {
  auto* inARow = dataWinsContinuous.GetData<DataLong>();
  if (place != 1) {
    if (inARow) inARow->Reset(Payer());
    return;
  }
  for (DataLong* wins : {GetData<DataLong>(ReferenceType::Longs, dataWinDailyId),
                         GetData<DataLong>(ReferenceType::Longs, dataWinsId), inARow}) {
    if (wins) wins->Increment(1);
  }
}

// The rewards

// Whoever is cut off on this page has earned what it shows.
void WindowResult::KeepRewards() {
  if (rewardPlace_) OwedReward::Keep(rewardPlace_->ResourceId(), Place(1)->GetAmount(Payer(), 1));
  if (reward_) OwedReward::Keep(reward_->ResourceId(), Money(1)->GetAmount(Payer(), 1));
}

// This only asks for the advert. isTaken_ stays false meanwhile, so a failed advert leaves both
// buttons usable.
void WindowResult::OnDoubleRewardClick() {
  // It calls back also when there is no advert.
  if (reward_ && !isTaken_) reward_->GetAds(Payer(), {this, &WindowResult::OnCompleteReward});
}

void WindowResult::OnCompleteReward(bool result) {
  // Set before Reward, since Leave and Close can run inside that call and read the flag.
  rewarded_ = result;
  if (!result) return ShowMessageUnavailable();
  Reward(2);
}

void WindowResult::ShowMessageUnavailable() {
  constexpr int32_t seconds = 2;
  ExtensionsBase::Reaction(StaticType::UI, Message::ShowWarning,
                           {ExtensionMethods::Translate(adsNoAvailableKey), seconds});
}

void WindowResult::Reward(int32_t count) {
  // A second click may come while the first one is still pressed, or while an advert is on.
  if (std::exchange(isTaken_, true)) return;
  ExtensionMethods::SafeSetGOstate(buttonSingleReward, false);
  ExtensionMethods::SafeSetGOstate(buttonDoubleReward, false);
  GetPlaceReward(count);
  GetMoney(count);
}

void WindowResult::GetPlaceReward(int32_t count) {
  if (!rewardPlace_) return DebugTools::Error(DebugSubject::DEV1, "OUR PLAYER IS NULL");
  ReferenceRewardPlace* paid = Place(count);
  // KeepRewards recorded this reward as owed. It is paid on the next line, so the record drops to
  // 0 and doesn't stand beside the payment.
  OwedReward::Keep(rewardPlace_->ResourceId(), 0);
  paid->Get(Payer(), {});
  CountUp(rewardPlaceText, &placeCounting_, rewardPlace_->GetAmount(Payer(), 1), paid->GetAmount(Payer(), 1));
}

void WindowResult::GetMoney(int32_t count) {
  if (!reward_) {
    // The way out stays open.
    DebugTools::Error(DebugSubject::DEV1, "OUR PLAYER IS NULL");
    return Leave();
  }
  ReferenceRewardStats* paid = Money(count);
  const double amount = paid->GetAmount(Payer(), 1);
  CountUp(rewardGoldText, &goldCounting_, reward_->GetAmount(Payer(), 1), amount);
  // With coins nothing is paid here: the record is renewed with the final amount, and each batch
  // carries its own share. Without them the whole sum is paid below, so nothing stays owed.
  OwedReward::Keep(reward_->ResourceId(), rewardWithCoins ? Maths::Round(amount) : 0);
  if (rewardWithCoins) {
    Start(RewardCoinsAnimation(Maths::Round(amount)));
  } else {
    paid->Get(Payer(), {});
    Leave();
  }
}

ReferenceRewardPlace* WindowResult::Place(int32_t count) {
  const float factor = Factor(expEventProcessor, SettingName::Count, count) * static_cast<float>(count);
  // A factor of 1 or less returns the original itself. Otherwise a clone is raised, because
  // rewardPlace_ must keep its plain amount as the start of the counter: 10 granted twice without
  // an event becomes 20 in the clone.
  if (factor <= 1) return rewardPlace_;
  ReferenceRewardPlace* raised = rewardPlace_->Clone();
  raised->SetAmount(raised->Amount() * factor);
  return raised;
}

ReferenceRewardStats* WindowResult::Money(int32_t count) {
  const float factor = Factor(rewardEventProcessor, SettingName::Earning, count) * static_cast<float>(count);
  if (factor <= 1) return reward_;
  ReferenceRewardStats* raised = reward_->Clone();
  // The parameter is only what comes on top of the plain reward: granted twice under an event of
  // 1.5, the factor is 3 and 2 is passed.
  raised->AddMultiplyParameter({"mult", factor - 1});
  return raised;
}

void WindowResult::WhenDisabled() {
  UTWindow::WhenDisabled();
  // These coins were not yet handed to SpawnCoins, so they are paid in one sum. Setting the
  // counter to 0 in the same step keeps a second call, or the coin loop, from giving them again.
  if (const auto rest = static_cast<double>(std::exchange(waitingCoins_, 0)); rest > 0)
    New<OwedReward>(reward_->ResourceId(), rest)->Pay(Payer(), {}, 1);
}

// By which the first running event raises a reward that is granted `count` times.
float WindowResult::Factor(std::vector<GameEventProcessor>& events, SettingName stat, int32_t count) {
  for (GameEventProcessor& event : events) {
    if (!event.Check()) continue;
    Settings& settings = *event.Reference()->settings;
    if (event.eventReference.ReferenceId() != lackyEventRef.ReferenceId()) return settings[stat]->current;
    // This event leaves a single grant alone. Otherwise its value is divided by the count because
    // Place and Money multiply by it again: 5 with a count of 2 gives 2.5 here and 5 in the end,
    // not 10.
    return count > 1 ? settings[SettingName::Earning]->current / static_cast<float>(count) : 1;
  }
  return 1;
}

// How many times the single reward an advert gives.
float WindowResult::AdvertFactor() {
  // An ordinary event raises both ways of taking and cancels out: at 3 this is 2 * 3 / 3 = 2. With
  // the event of lackyEventRef at 5 it is 2 * 2.5 / 1 = 5.
  return 2 * Factor(rewardEventProcessor, SettingName::Earning, 2) /
         Factor(rewardEventProcessor, SettingName::Earning, 1);
}

void WindowResult::CountUp(engine::TextGraphic* text, Routine* counting, double start, double end) {
  // An older count would otherwise go on writing to the same text in turns with the new one.
  counting->Stop();
  Start(RewardAnimation(text, start, end), counting);
}

Routine WindowResult::RewardAnimation(Ref<engine::TextGraphic> text, double start, double end) {
  double shown = start;
  ExtensionMethods::SafeSetText(text, engine::ToText(Maths::Round(shown)));
  while (shown < end) {
    co_await NextFrame();
    // The step follows the remaining distance, held between 1 and 20 a frame. From 0 to 100 with a
    // Delta() of 0.02 it begins with 4. Without the lower bound the number would slow down ever
    // more before the end, and min keeps it from passing it.
    const double step = (end - shown) * engine::Client::Current().clock.Delta() * 2;
    shown = std::min(end, shown + std::clamp(step, 1.0, 20.0));
    ExtensionMethods::SafeSetText(text, engine::ToText(Maths::Round(shown)));
  }
}

Routine WindowResult::RewardCoinsAnimation(double amount) {
  constexpr int64_t mostInOne = 15;
  const engine::Vector2 spread(256, 256);
  for (SoundInterval* interval : soundsIntervals) interval->PlayInterval(static_cast<float>(amount));
  waitingCoins_ = static_cast<int64_t>(amount);
  while (waitingCoins_ > 0) {
    const int64_t some = std::min(waitingCoins_, mostInOne);
    // Taken off before the batch is sent, so that a coin is either waiting or in flight and
    // WhenDisabled can't pay it twice. An amount of 40 goes out as 15, 15 and 10, one batch a
    // frame.
    waitingCoins_ -= some;
    SpawnCoins(some, spread, {});
    co_await NextFrame();
  }
  // The last one is empty, and tells when it has landed.
  SpawnCoins(0, spread, {this, &WindowResult::Leave});
}

void WindowResult::SpawnCoins(int64_t amount, const engine::Vector2& spread, const engine::Event<>& landed) {
  const SpawnCoin flight{.origin = As<engine::Rectangle>(rewardGoldText->transform),
                         .price = New<OwedReward>(reward_->ResourceId(), static_cast<double>(amount)),
                         .spread = spread,
                         .landed = landed,
                         .isStartSilent = true};
  ExtensionsBase::Reaction(StaticType::UI, Message::SpawnCoin, flight.Write());
}

// The way back to the hub

void WindowResult::Leave() {
  ExtensionsBase::Reaction(StaticType::UI, Message::ToHangar, {rewarded_});
  Close();
}

// A second call finds the page off screen and does nothing. rewarded_ has to be read before the
// page hides, as AfterHide clears it; whoever watched the advert to its end gets no interstitial
// on top.
void WindowResult::Close(float timeout, const Params&) {
  if (!onScreen) return;
  ExtensionsBase::Reaction(StaticType::UI, Message::ToHangar, {rewarded_});
  if (!rewarded_)
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestADS,
                             {RequestADSType::Interstitial, std::string("result")});
  UTWindow::Close(timeout);
  Show(false);
}

void WindowResult::AfterHide(const Params& parameters) {
  UTWindow::AfterHide(parameters);
  rewarded_ = false;
}

void WindowResult::Describe(engine::Type& type) {
  type.Field("adsNoAvailableKey", &WindowResult::adsNoAvailableKey);
  type.Field("textCaption", &WindowResult::textCaption);
  type.Field("winnerTextKey", &WindowResult::winnerTextKey);
  type.Field("winerColor", &WindowResult::winerColor);
  type.Field("loserTextKey", &WindowResult::loserTextKey);
  type.Field("loserColor", &WindowResult::loserColor);
  type.Field("playersTopPlacer", &WindowResult::playersTopPlacer);
  type.Field("buttonSingleReward", &WindowResult::buttonSingleReward);
  type.Field("buttonDoubleReward", &WindowResult::buttonDoubleReward);
  type.Field("getRewardText", &WindowResult::getRewardText);
  type.Field("rewardWithCoins", &WindowResult::rewardWithCoins);
  type.Field("winSound", &WindowResult::winSound);
  type.Field("loseSound", &WindowResult::loseSound);
  type.Field("dataWinDailyId", &WindowResult::dataWinDailyId);
  type.Field("dataWinsId", &WindowResult::dataWinsId);
  type.Field("dataWinsContinuous", &WindowResult::dataWinsContinuous);
  type.Field("battlesCountData", &WindowResult::battlesCountData);
  type.Field("expEventProcessor", &WindowResult::expEventProcessor);
  type.Field("rewardEventProcessor", &WindowResult::rewardEventProcessor);
  type.Field("lackyEventRef", &WindowResult::lackyEventRef);
  type.Field("soundsIntervals", &WindowResult::soundsIntervals);
  type.Field("rewardPlaceText", &WindowResult::rewardPlaceText);
  type.Field("rewardGoldText", &WindowResult::rewardGoldText);
}
ENGINE_TYPE(WindowResult)

}  // namespace Morvik::UI::CROWD
