/*
 * Shows what a won stage has earned and pays it out once, either as it is or four times over.
 * AfterShow resets rewardGot_, the texts, the alphas and the buttons; a press leads through
 * TakeReward to the routine GetReward, which sets rewardGot_ and so shuts out further presses.
 * Meanwhile, changes of the session's coins and of the gold resource animate the counter and the
 * coin icon. After a wait that grows with the multiple, the routine announces the victory and
 * reports the win.
 */
#include "projects/hero/screens/run/WindowResultHero.h"

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "economy/boxes/ReferenceLootBox.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "media/tweens/TweenExtensions.h"
#include "projects/hero/data/stages/DataStageHero.h"
#include "projects/hero/player/IPlayerHero.h"
#include "projects/hero/screens/HeroScreens.h"
#include "projects/hero/world/IGameController.h"
#include "screens/hud/BattleResult.h"
#include "services/ads/RequestADSType.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

namespace {

// Gives the element's group, adding one if there is none, so that its alpha can be faded. A
// missing element gives null, which HideElement skips.
engine::Group* GroupOf(engine::Component* element) {
  return element ? ExtensionMethods::GetOrAdd<engine::Group>(element->object) : nullptr;
}

}  // namespace

void WindowResultHero::WhenStarted() {
  Window::WhenStarted();
  UTExtensions::SafeSetPress(continueButton, this, &WindowResultHero::OnPlayClick);
  UTExtensions::SafeSetPress(getX4Button, this, &WindowResultHero::OnX4ButtonClick);
  alphaButtonx4_ = GroupOf(getX4Button);
  alphaButtonContinue_ = GroupOf(continueButton);
  alphaCaption_ = GroupOf(captionMessage);
  alphaResource_ = GroupOf(coinsGetPlacer);
  if (IGameController* game = HeroScreens::GameController())
    game->OnChangedSessionCoins().Add(this, &WindowResultHero::TweenCoinsAmount);
  ExtensionMethods::SafeSubscribe(goldResource, this, &WindowResultHero::TweenCoinIcon);
}

void WindowResultHero::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  IGameController* game = HeroScreens::GameController();
  if (message == Message::BossDie && coinsGetPlacer && game) game->SetCoinHolderTransform(coinIcon);
}

void WindowResultHero::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  // Must come before UpdateSpawnedAmount, which writes the x4 amount only while rewardGot_ is
  // false.
  rewardGot_ = false;
  UpdateSpawnedAmount();
  UpdateStars(1);
  UpdateCaption();
  // The GetReward of an earlier show has faded these out.
  for (engine::Group* group :
       {alphaButtonx4_.Get(), alphaButtonContinue_.Get(), alphaCaption_.Get(), alphaResource_.Get()})
    ExtensionMethods::SafeSetAlpha(group, 1);
  UTExtensions::SafeSetState(getX4Button, true);
  UTExtensions::SafeSetState(continueButton, true);
}

void WindowResultHero::UpdateSpawnedAmount() {
  IGameController* game = HeroScreens::GameController();
  if (!game) return;
  constexpr int32_t digits = 4;
  const auto coins = static_cast<double>(game->SessionSpawnedCoins());
  ExtensionMethods::SafeSetText(coinsSpawnedAmount, ExtensionMethods::ToFormatNumber(coins, digits));
  // Once a reward is taken, the x4 amount stays frozen while the counter goes on; 250 coins had
  // shown 1000 there.
  if (!rewardGot_)
    ExtensionMethods::SafeSetText(x4EarningAmount, ExtensionMethods::ToFormatNumber(coins * 4, digits));
}

// The multiple changes just the plain text: with 5 stars, a call with 4 writes +20 there, while
// the x4 text is 20 whatever the multiple. Without a saved reward both texts stay as they are.
void WindowResultHero::UpdateStars(int64_t times) {
  ReferenceLootBox* box = HeroScreens::Stages()->SavedReward();
  if (!box || !box->rewards) return;
  for (ReferenceRewardWeight* reward : box->rewards->items) {
    if (reward->ResourceId() != starsResource.referenceId) continue;
    ExtensionMethods::SafeSetText(starsAmount, "+" + engine::ToText(reward->Amount() * times));
    ExtensionMethods::SafeSetText(x4StarsAmount, engine::ToText(reward->Amount() * 4));
  }
}

void WindowResultHero::UpdateCaption() {
  if (captionVariants.empty()) return;
  const std::string key = ExtensionMethods::RandomElement(captionVariants);
  ExtensionMethods::SafeSetText(captionMessage, ExtensionMethods::Translate(key));
}

// The new value is ignored: UpdateSpawnedAmount, handed to the tween as its callback, reads the
// count afresh.
void WindowResultHero::TweenCoinsAmount(float) {
  if (coinsSpawnedAmount)
    TweenExtensions::TweenScale(coinsSpawnedAmount->transform,
                                {this, &WindowResultHero::UpdateSpawnedAmount});
}

void WindowResultHero::TweenCoinIcon() {
  if (!coinIcon) return;
  constexpr float size = 1.1f, time = 0.1f;
  // Gold may change again before the tween ends; without the stop, several would pull at the same
  // scale.
  TweenExtensions::StopAllTweens(coinIcon);
  TweenExtensions::TweenScale(coinIcon, {}, engine::Vector3::One(), engine::Vector3::One() * size, time,
                              TweenMode::PingPong, 1);
}

// The reward

void WindowResultHero::OnPlayClick() {
  if (!rewardGot_) TakeReward(1);
}

// Pay decides at once: true takes the reward fourfold, false leaves rewardGot_ unset and shows a
// warning if there is a key for it.
void WindowResultHero::OnX4ButtonClick() {
  if (rewardGot_) return;
  if (x4RewardADS->Pay(Payer(), {}, 1)) {
    TakeReward(4);
  } else if (!strKeyOnFail.empty()) {
    ExtensionsBase::Reaction(StaticType::UI, Message::ShowWarning, {strKeyOnFail});
  }
}

void WindowResultHero::TakeReward(int64_t times) {
  UTExtensions::SafeSetState(continueButton, false);
  UTExtensions::SafeSetState(getX4Button, false);
  rewardRoutine_.Stop();
  Start(GetReward(times), &rewardRoutine_);
}

// The ready message carries times - 1, the part still owed: 0 for a plain reward, 3 for a fourfold
// one. rewardGot_ is set before the first wait, so a second press finds it true.
Routine WindowResultHero::GetReward(int64_t times) {
  rewardGot_ = true;
  UpdateStars(times);
  HideElement(alphaButtonx4_);
  HideElement(alphaButtonContinue_);
  if (IPlayerHero* player = HeroScreens::Player()) player->SetCameraCanMove(false);
  // The rescue has paid it once.
  ExtensionsBase::Reaction(StaticType::UI, Message::ChainRewardReady, {times - 1, true, true});
  // One second for the plain reward, four for the fourfold one.
  co_await Seconds(static_cast<float>(times));
  ExtensionsBase::Reaction(StaticType::UI, Message::Result, {BattleResult::Victory});
  HideElement(alphaCaption_);
  HideElement(alphaResource_);
  HeroScreens::ReportFinish("win", 100, times == 4);
  // Whoever took four times the reward has already paid with an advert.
  if (times == 1)
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestADS, {RequestADSType::Interstitial});
}

// Starts the fade as a routine of its own and doesn't wait for it, so several elements fade
// together while GetReward goes on.
void WindowResultHero::HideElement(engine::Group* element) {
  if (element) Start(HeroScreens::Fade(element, false, hideTime));
}

void WindowResultHero::Describe(engine::Type& type) {
  type.Field("coinIcon", &WindowResultHero::coinIcon);
  type.Field("hideTime", &WindowResultHero::hideTime);
  type.Field("coinsGetPlacer", &WindowResultHero::coinsGetPlacer);
  type.Field("continueButton", &WindowResultHero::continueButton);
  type.Field("getX4Button", &WindowResultHero::getX4Button);
  type.Field("captionMessage", &WindowResultHero::captionMessage);
  type.Field("captionVariants", &WindowResultHero::captionVariants);
  type.Field("x4EarningAmount", &WindowResultHero::x4EarningAmount);
  type.Field("coinsSpawnedAmount", &WindowResultHero::coinsSpawnedAmount);
  type.Field("starsAmount", &WindowResultHero::starsAmount);
  type.Field("x4StarsAmount", &WindowResultHero::x4StarsAmount);
  type.Field("x4RewardADS", &WindowResultHero::x4RewardADS);
  type.Field("strKeyOnFail", &WindowResultHero::strKeyOnFail);
  type.Field("goldResource", &WindowResultHero::goldResource);
  type.Field("starsResource", &WindowResultHero::starsResource);
}
ENGINE_TYPE(WindowResultHero)

}  // namespace Morvik
