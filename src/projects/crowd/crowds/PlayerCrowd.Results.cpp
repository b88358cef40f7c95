/*
 * Turns what a crowd has done in a match into a rank, a place and a reward, and for the local
 * player also into lasting counters and an analytics event. The named statistics in stats_ are the
 * shared state: IncrementStat adds to them, Reward adds place and multiplier and hands them to a
 * copy of the authored reward, and Final reads them at the end. Rank and reward are kept once they
 * are found.
 */
#include "projects/crowd/crowds/PlayerCrowd.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/profile/IPayer.h"
#include "data/profile/IProfileCommon.h"
#include "data/values/DataLong.h"
#include "economy/ranks/IRank.h"
#include "economy/ranks/IRankSystem.h"
#include "economy/resources/DataResource.h"
#include "economy/rewards/ReferenceRewardPlace.h"
#include "economy/rewards/ReferenceRewardPlaceContainer.h"
#include "economy/rewards/ReferenceRewardStats.h"
#include "engine/objects/Dictionary.h"
#include "engine/objects/NotImplemented.h"
#include "engine/scene/Client.h"
#include "projects/crowd/data/objects/DataUnitCrowd.h"
#include "services/analytics/IAnalytics.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

using engine::NotImplemented;

// Statistics, and what the crowd has earned by them

void PlayerCrowd::IncrementStat(const std::string& key, double value) { stats_[key] += value; }

// Bots are ranked around the player.
IRank* PlayerCrowd::Rank() {
  // The rank system is asked for only while no rank is kept. Null therefore means either that the
  // rank is known or that there is no system, and in both cases rank_ is returned as it is.
  IRankSystem* ranks = rank_ ? nullptr : OptionalServices::RankSystem();
  if (!ranks) return rank_;
  if (isMine_) {
    rank_ = ranks->Current();
  } else {
    auto* experience =
        ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.experience");
    // With 1000 experience a bot is ranked somewhere between 750 and 1750. The rank found is kept,
    // so the factor is not drawn anew at each call.
    const float factor = engine::Client::Current().random.Float(0.75f, 1.75f);
    rank_ = ranks->GetRank((experience ? experience->Value() : 0) * factor);
  }
  return rank_;
}

// Until the final place is set, the place comes live from the game manager, whose index 0 reads as
// place 1.
int32_t PlayerCrowd::Position() {
  return HasFinalPosition() ? position_ : 1 + GameManager()->GetPosition(this);
}

ReferenceRewardPlace* PlayerCrowd::RewardPlace() {
  auto* table = ExtensionsBase::GetRef<ReferenceRewardPlaceContainer>(ReferenceType::RewardsPlace,
                                                                      "rewards.place.session");
  // A dead crowd is looked up under -1, whatever place it reached.
  return table ? table->Rewards()->GetByPlace(isDead_ ? -1 : Position()) : nullptr;
}

// The first call fixes the result, including the place that goes into it, so it should come when
// the place is settled.
ReferenceRewardStats* PlayerCrowd::Reward() {
  if (reward_) return reward_;
  auto* authored = ExtensionsBase::GetRef<ReferenceRewardStats>(ReferenceType::Rewards, "rewards.result");
  if (!authored) return nullptr;
  // The statistics of this match go into a clone, which keeps the authored reward as it was for
  // later matches.
  reward_ = authored->Clone();
  // A better place counts for more: the first gives 9, the third 7 and the tenth 0. It has to be
  // entered before the statistics are handed to the reward.
  SetStat("place", 10 - Position());
  SetStat("mult", 1);
  reward_->SetDictionary(stats_);
  return reward_;
}

void PlayerCrowd::AddTo(const std::string& counter, double value) {
  auto* data = ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, counter);
  // The fraction is cut off, so 2.9 adds 2. A counter that doesn't exist is passed over.
  if (data) data->Increment(static_cast<int64_t>(value));
}

// The counters grow with each call, so this must run once in a match. The crowds of bots leave no
// trace, and the argument plays no part.
void PlayerCrowd::Final(bool) {
  if (!isMine_) return;
  auto* best = ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.peoples.max");
  // The record only ever rises: with 120 stored, a crowd of 90 changes nothing and one of 150
  // becomes the new record.
  if (best && best->Value() < Power()) best->Set(Power());
  auto* kills = ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.kills.session");
  const int64_t killed = kills ? kills->Value() : 0;
  AddTo("longs.kills.tournament", static_cast<double>(killed));
  // The field is read directly, here and for the event, so the final place must be set before. A
  // live place from Position() would not count as a win.
  if (position_ == 1) AddTo("longs.wins.tournament", 1);
  constexpr std::pair<const char*, const char*> counters[] = {{"recruit", "longs.recruits.tournament"},
                                                              {"statuette", "longs.statuette.all"},
                                                              {"bonus", "longs.bonuses.all"},
                                                              {"car", "longs.crash.cars"}};
  for (const auto& [stat, counter] : counters) {
    // Looking the key up with find adds no entry for something that never happened; such an entry
    // would also turn up in the event below.
    if (const double* value = stats_.find(stat)) AddTo(counter, *value);
  }

  IAnalytics* analytics = OptionalServices::Analytics();
  // The counters are already updated here, so without analytics only the event is dropped.
  if (!analytics) return;
  IPayer* payer = Payer();
  DataUnitCrowd* look = Units() ? units_->Current() : nullptr;
  ReferenceRewardPlace* placeReward = RewardPlace();
  auto* event = New<engine::Dictionary>();
  // Victory means that the crowd was still alive, whatever its place: fourth and alive is reported
  // as a victory.
  event->Set("finish_reason", isDead_ ? "defeat" : "victory");
  event->Set("player_result", Power());
  event->Set("player_place", position_);
  event->Set("kills", killed);
  event->Set("big_start", bigStart_);
  event->Set("skin_name", look ? look->ReferenceId() : "");
  event->Set("experience", placeReward ? placeReward->GetAmount(payer, 1) : 0.0);
  // Reward() fills reward_, so it has to be called before the field is read. If the authored
  // reward is missing, 0 is sent.
  event->Set("reward", Reward() ? reward_->GetAmount(payer, 1) : 0.0);
  // This comes after Reward(), which has put its own entries into the statistics, so they are sent
  // too, as stat_place and stat_mult. A count of 12 under recruit goes out as stat_recruit.
  for (const auto& [key, value] : stats_) event->Set("stat_" + key, value);
  analytics->SendEvent("level_finish", event);
  analytics->SendBuffer();
}

// What belongs to online matches

bool PlayerCrowd::AI() { throw NotImplemented("PlayerCrowd::AI"); }
// The members from here to the end throw instead of giving a default. A crowd must not be passed
// to code that asks a player for his group, his friends or his network state.
void PlayerCrowd::SetAI(bool) { throw NotImplemented("PlayerCrowd::SetAI"); }
bool PlayerCrowd::Connected() { throw NotImplemented("PlayerCrowd::Connected"); }
bool PlayerCrowd::Ready() { throw NotImplemented("PlayerCrowd::Ready"); }
IResult* PlayerCrowd::Result() { throw NotImplemented("PlayerCrowd::Result"); }
void PlayerCrowd::SetResult(IResult*) { throw NotImplemented("PlayerCrowd::SetResult"); }
IPlayersGroup* PlayerCrowd::Group() { throw NotImplemented("PlayerCrowd::Group"); }
// This returns a reference, which would need a real map behind it; by throwing, the crowd need not
// hold one.
engine::Map<std::string, Ref<IInvite>>& PlayerCrowd::Invites() {
  throw NotImplemented("PlayerCrowd::Invites");
}
engine::Map<std::string, Ref<IPlayer>>& PlayerCrowd::Friends() {
  throw NotImplemented("PlayerCrowd::Friends");
}
void PlayerCrowd::SetFriends(const engine::Map<std::string, Ref<IPlayer>>&) {
  throw NotImplemented("PlayerCrowd::SetFriends");
}
PlayerNetworkState PlayerCrowd::NetworkState() { throw NotImplemented("PlayerCrowd::NetworkState"); }
bool PlayerCrowd::IsComplete() { throw NotImplemented("PlayerCrowd::IsComplete"); }
std::string PlayerCrowd::RefId() { throw NotImplemented("PlayerCrowd::RefId"); }
void PlayerCrowd::SetRefId(const std::string&) { throw NotImplemented("PlayerCrowd::SetRefId"); }
int64_t PlayerCrowd::AccountLevel() { throw NotImplemented("PlayerCrowd::AccountLevel"); }
void PlayerCrowd::SetAccountLevel(int64_t) { throw NotImplemented("PlayerCrowd::SetAccountLevel"); }
bool PlayerCrowd::Loaded() { throw NotImplemented("PlayerCrowd::Loaded"); }
engine::Event<PlayerNetworkState>& PlayerCrowd::OnUpdateNetworkState() {
  throw NotImplemented("PlayerCrowd::OnUpdateNetworkState");
}
engine::Event<>& PlayerCrowd::OnSendInfoRequest() { throw NotImplemented("PlayerCrowd::OnSendInfoRequest"); }
float PlayerCrowd::Progress() { throw NotImplemented("PlayerCrowd::Progress"); }
bool PlayerCrowd::Master() { throw NotImplemented("PlayerCrowd::Master"); }
bool PlayerCrowd::Invited() { throw NotImplemented("PlayerCrowd::Invited"); }
void PlayerCrowd::SetInvited(bool) { throw NotImplemented("PlayerCrowd::SetInvited"); }
void PlayerCrowd::SetState(PlayerState) { throw NotImplemented("PlayerCrowd::SetState"); }
void PlayerCrowd::SetNetworkState(PlayerNetworkState) {
  throw NotImplemented("PlayerCrowd::SetNetworkState");
}
void PlayerCrowd::SetLoaded(bool) { throw NotImplemented("PlayerCrowd::SetLoaded"); }
void PlayerCrowd::SetReady(bool) { throw NotImplemented("PlayerCrowd::SetReady"); }
void PlayerCrowd::SetConnected(bool) { throw NotImplemented("PlayerCrowd::SetConnected"); }
void PlayerCrowd::SetMaster(bool) { throw NotImplemented("PlayerCrowd::SetMaster"); }
engine::Dictionary* PlayerCrowd::Serialize() { throw NotImplemented("PlayerCrowd::Serialize"); }
int64_t PlayerCrowd::GetFreeSpaceCount(int32_t) { throw NotImplemented("PlayerCrowd::GetFreeSpaceCount"); }
int64_t PlayerCrowd::GetSpaceCount(int32_t) { throw NotImplemented("PlayerCrowd::GetSpaceCount"); }
engine::Dictionary* PlayerCrowd::GetInfo() { throw NotImplemented("PlayerCrowd::GetInfo"); }
void PlayerCrowd::SetInfo(engine::Dictionary*) { throw NotImplemented("PlayerCrowd::SetInfo"); }

}  // namespace Morvik
