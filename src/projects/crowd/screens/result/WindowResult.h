#pragma once

#include <string>
#include <vector>

#include "media/sound/SoundGetter.h"
#include "projects/crowd/screens/hud/SoundInterval.h"
#include "ui/windows/UTWindow.h"
#include "world/events/GameEventProcessor.h"

namespace engine {
class Button;
class TextGraphic;
}  // namespace engine

namespace Morvik {
class IPlayerBase;
class ItemTopRating;
class ReferenceRewardPlace;
class ReferenceRewardStats;
enum class SettingName : int32_t;
}  // namespace Morvik

namespace Morvik::UI::CROWD {

// The end of a match: the ranking, and the player's two rewards, one for his place and one for his deeds. He
// takes them as they are, or several times for an advert, and returns to the hub.
class WindowResult : public UTWindow {
 public:
  std::string adsNoAvailableKey = "warning_text_no_video";
  Ref<engine::TextGraphic> textCaption;
  std::string winnerTextKey = "caption_win";
  engine::Color winerColor = engine::Color::White();
  std::string loserTextKey = "caption_lose";
  engine::Color loserColor = engine::Color::Red();
  Ref<engine::Rectangle> playersTopPlacer;
  Ref<engine::Button> buttonSingleReward;
  Ref<engine::Button> buttonDoubleReward;
  Ref<engine::TextGraphic> getRewardText;
  bool rewardWithCoins = false;  // the money flies to its counter, and is paid as it lands
  Ref<SoundGetter> winSound;
  Ref<SoundGetter> loseSound;
  std::string dataWinDailyId = "longs.wins.daily";
  std::string dataWinsId = "longs.wins";
  ReferenceGetter dataWinsContinuous;  // wins in a row
  ReferenceGetter battlesCountData;
  // They raise the reward for the place, and that in money. The first one that runs counts.
  std::vector<GameEventProcessor> expEventProcessor;
  std::vector<GameEventProcessor> rewardEventProcessor;
  ReferenceGetter lackyEventRef;  // this one only raises what an advert gives
  std::vector<Ref<SoundInterval>> soundsIntervals;
  Ref<engine::TextGraphic> rewardPlaceText;
  Ref<engine::TextGraphic> rewardGoldText;

  // It reads no messages while it is open: the page changes under it while coins still fly.
  void Reaction(Message message, const Params& parameters) override;
  void Close(float timeout = -1, const Params& parameters = {}) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;
  void WhenDisabled() override;

 private:
  Routine ShowOK();
  void UpdateTop();
  void CountWin(int32_t place);
  void OnDoubleRewardClick();
  void OnCompleteReward(bool result);
  void Reward(int32_t count);
  void KeepRewards();
  void GetPlaceReward(int32_t count);
  void GetMoney(int32_t count);
  // Granted `count` times, and raised by an event.
  ReferenceRewardPlace* Place(int32_t count);
  ReferenceRewardStats* Money(int32_t count);
  float Factor(std::vector<GameEventProcessor>& events, SettingName stat, int32_t count);
  float AdvertFactor();
  void ShowMessageUnavailable();
  void CountUp(engine::TextGraphic* text, Routine* counting, double start, double end);
  static Routine RewardAnimation(Ref<engine::TextGraphic> text, double start, double end);
  Routine RewardCoinsAnimation(double amount);
  void SpawnCoins(int64_t amount, const engine::Vector2& spread, const engine::Event<>& landed);
  void Leave();

  std::vector<Ref<ItemTopRating>> members_;
  std::vector<Ref<IPlayerBase>> players_;
  Ref<ReferenceRewardStats> reward_;
  Ref<ReferenceRewardPlace> rewardPlace_;
  Routine placeCounting_, goldCounting_;
  bool rewarded_ = false;  // an advert was watched to its end
  bool isTaken_ = false;
  int64_t waitingCoins_ = 0;  // that are about to fly
};

}  // namespace Morvik::UI::CROWD
