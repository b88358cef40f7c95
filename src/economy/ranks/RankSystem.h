#pragma once

#include <string>
#include <vector>

#include "core/services/StaticBehaviour.h"
#include "data/references/ReferenceGetter.h"
#include "economy/ranks/IRankSystem.h"
#include "ui/pages/Page.h"

namespace Morvik {

class DataResource;
class ReferenceRank;
class ReferenceRanks;

// Follows the player's experience. At each change of rank it rewards the ranks that were passed, and tells
// the backend, the UI, the daily tasks and analytics.
class RankSystem : public StaticBehaviour, public virtual IRankSystem {
 public:
  std::string expResourceId = "resources.experience";
  // None: no page.
  Page callPageOnLevelUp = Page::LevelUp;
  // Otherwise the page waits for ShowNewRank.
  bool showRankOnGot = true;
  // A resource that keeps the level up to which the ranks are rewarded, for a table that doesn't reward at
  // once. What was still owed when the game closed brings the page back with the next main page.
  std::string rewardedResourceId;
  // A long record of the last rank that the page has paid. With it, a page that was still open when the game
  // closed comes back. It begins below zero on a device that is new to the account: whatever the player has
  // reached there is taken as paid.
  ReferenceGetter lastPaidRank;

  Morvik::StaticType StaticType() override { return StaticType::RankSystem; }
  void Reaction(Message message, const Params& parameters) override;

  IRank* Current() override;
  // Both are none without a table of ranks.
  IRank* GetRank(int32_t index) override;
  IRank* GetRank(double experience) override;
  void ShowNewRank() override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDestroyed() override;

 private:
  void Watch();
  void OnExperienceUpdate();
  void Evaluate();
  // The rank of the player's experience, with its Expa filled in.
  ReferenceRank* RankInit();
  // -1 without a table.
  int32_t PlaceOf(double experience) const;
  int32_t Count() const;
  void RewardPassed(int64_t fromLevel, int64_t toLevel);
  using Ranks = std::vector<Ref<ReferenceRank>>;

  // Hands out what waits.
  void Pay(const Ranks& passed);
  // Takes up what an earlier run has left.
  void FindOwed();
  void FindUnpaid();
  void Announce(ReferenceRank* rank);

  Link<DataResource> resource_;
  Link<ReferenceRanks> ranks_;
  Link<ReferenceRank> current_;
  Link<ReferenceRank> rankToShow_;
  Ranks ranksToReward_;  // of all level-ups since the last LevelUpReward
  bool isEvaluating_ = false;
  bool isOutdated_ = false;
};

}  // namespace Morvik
