#pragma once

#include "online/players/IResult.h"
#include "screens/hud/BattleResult.h"

namespace Morvik {

// How an attempt ended, and what it pays.
class GameResultVelkarro : public engine::Object, public virtual IResult {
 public:
  static constexpr const char* player = "player";  // under which its statistics are counted

  double ADSCoeff = 1;
  std::vector<Ref<IPrice>> RewardsOnADS;
  bool SubTaskComplete = false;
  float Multiplier = 1;  // the score contains it

  // Counts the result, which its rewards depend on. The cycle is how often all challenges were passed.
  GameResultVelkarro(BattleResult result, int64_t cycle, const std::string& challengeId);

  int64_t StarsCount() override { return 0; }
  void SetStarsCount(int64_t) override {}
  int64_t Position() override { return 0; }
  void SetPosition(int64_t) override {}
  std::vector<Ref<IPrice>>& Achievements() override { return achievements_; }
  std::vector<Ref<IPrice>>& Rewards() override { return rewards_; }
  bool AdsAvailable() override { return true; }
  std::string Caption() override { return ""; }
  BattleResult Result() override { return result_; }
  double Time() override { return 0; }
  double GetPoints(IPayer*) override { return 0; }
  // Each of both rewards only once.
  void GetReward(IPayer* payer, const engine::Event<bool>& callback, int64_t count, bool isADS) override;

 private:
  BattleResult result_;
  std::vector<Ref<IPrice>> achievements_;
  std::vector<Ref<IPrice>> rewards_;
  bool isPaid_ = false, isAdvertPaid_ = false;
};

}  // namespace Morvik
