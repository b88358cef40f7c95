#pragma once

#include "data/references/ReferenceGetter.h"
#include "online/players/IResult.h"
#include "screens/hud/BattleResult.h"

namespace Morvik {

// How a hunt ended for one participant. The local player's result also holds what the match pays.
class GameResult : public engine::Object, public virtual IResult {
 public:
  // While it isn't complete, every match gives the same points.
  ReferenceGetter tutorial{ReferenceType::Tutorials, "tutorials.main"};

  std::string Caption() override { return caption_; }
  void SetCaption(const std::string& caption) { caption_ = caption; }
  BattleResult Result() override { return result_; }
  void SetResult(BattleResult result) { result_ = result; }
  // Victory, Defeat, or Draw where nobody has won, with its caption.
  void SetOutcome(BattleResult outcome);
  bool AdsAvailable() override { return adsAvailable_; }
  void SetAdsAvailable(bool available) { adsAvailable_ = available; }
  double Time() override { return time_; }
  void SetTime(double seconds) { time_ = seconds; }
  int64_t Position() override { return position_; }
  void SetPosition(int64_t position) override { position_ = position; }
  // The survivors who were caught, and those who got away.
  int64_t Kills() const { return kills_; }
  void SetKills(int64_t count) { kills_ = count; }
  int64_t Escape() const { return escape_; }
  void SetEscape(int64_t count) { escape_ = count; }
  // The player's own escape and those of his allies that counted for him.
  int64_t Exempt() const { return exempt_; }
  void SetExempt(int64_t count) { exempt_ = count; }
  // Why the match ended, for analytics; empty for an ordinary end.
  const std::string& Reason() const { return reason_; }
  void SetReason(const std::string& reason) { reason_ = reason; }
  std::vector<Ref<IPrice>>& Achievements() override { return achievements_; }
  // The points as the statistics give them, and after the cap.
  IPrice* Scores();
  void SetScores(IPrice* scores);
  IPrice* ScoresVisual();

  // Character cards and a loot box; and what an advert adds.
  std::vector<Ref<IPrice>>& Rewards() override { return rewards_; }
  std::vector<Ref<IPrice>>& RewardsOnADS() { return rewardsOnADS_; }
  // The cards among the rewards; none when the match earned no cards.
  IPrice* Cards();
  // Soft currency and experience. They aren't among the rewards: the result page pays them itself.
  IPrice* Money();
  IPrice* Expa();

  // By which the points are multiplied, and when that was worked out: seconds since 1970, UTC.
  // CalculateResult does it, unless they are set.
  double Modifier() const { return modifier_; }
  double PayTime() const { return payTime_; }
  void SetModifier(double modifier, double payTime) {
    modifier_ = modifier;
    payTime_ = payTime;
  }

  // Caps the points, and returns them.
  double CalculateResultScores(IPayer* payer);
  // The points and all rewards, for a match played with this character.
  void CalculateResult(IPayer* payer, const std::string& unitId);
  double GetPoints(IPayer* payer) override;
  void GetReward(IPayer* payer, const engine::Event<bool>& callback, int64_t count, bool isADS) override;

  // A hunt has no stars. These raise NotImplemented.
  int64_t StarsCount() override;
  void SetStarsCount(int64_t count) override;

 private:
  void AddBoxAndCards(double points, const std::string& cardsId);

  std::string caption_, reason_;
  BattleResult result_{};
  bool adsAvailable_ = false;
  double time_ = 0, modifier_ = 0, payTime_ = 0;
  int64_t position_ = 0, kills_ = 0, escape_ = 0, exempt_ = 0;
  std::vector<Ref<IPrice>> achievements_, rewards_, rewardsOnADS_;
  Ref<IPrice> scores_, scoresVisual_, cards_, money_, expa_;
};

}  // namespace Morvik
