/*
 * Follows the experience record and turns its value into a rank of the table. A loaded profile
 * starts the watching, and each change then runs an evaluation that finds the rank, rewards the
 * ones passed and announces the new one. A table with instantReward pays at once; otherwise the
 * ranks wait in ranksToReward_ until LevelUpReward arrives. rankToShow_ holds the rank whose page
 * is still to be requested. The first evaluation only sets current_, so loading a profile isn't
 * taken for a level-up.
 */
#include "economy/ranks/RankSystem.h"

#include <algorithm>

#include "core/messages/IEventsQueue.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/profile/IProfileCommon.h"
#include "data/values/DataLong.h"
#include "economy/prices/Reports.h"
#include "economy/quests/ITaskDispatcher.h"
#include "economy/ranks/ReferenceRanks.h"
#include "economy/resources/DataResource.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"

namespace Morvik {

void RankSystem::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  ranks_ = ExtensionsBase::GetRefs<ReferenceRanks>(ReferenceType::Ranks);
  if (ranks_) ranks_->Extend();
}

void RankSystem::WhenDestroyed() {
  if (resource_) resource_->OnChangedItem.RemoveAll(this);
  StaticBehaviour::WhenDestroyed();
}

void RankSystem::Reaction(Message message, const Params& parameters) {
  if (message == Message::ProfileLoaded) Watch();
  // With no current rank, the next evaluation sets one without rewards or an announcement.
  if (message == Message::ServerClick) current_ = nullptr;
  // The list is emptied before paying, so ranks passed during the payment gather in a new list and
  // wait for the next message.
  if (message == Message::LevelUpReward) Pay(std::exchange(ranksToReward_, {}));
  if (message == Message::SetPage && parameters.Get<Page>() == Page::Main && showRankOnGot) ShowNewRank();
}

// Whoever grants them may cause the next level-up.
void RankSystem::Pay(const Ranks& passed) {
  if (!ranks_ || ranks_->instantReward) return;
  for (ReferenceRank* rank : passed) {
    auto* rewarded = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, rewardedResourceId);
    // The mark never goes down here: at 4, a rank of level 3 leaves it and one of level 5 raises
    // it to 5.
    if (rewarded) rewarded->Set(std::max(rewarded->Value(), static_cast<double>(rank->level)));
    ExtensionsBase::Reaction(StaticType::UI, Message::AnimateResources, {rank});
  }
}

void RankSystem::FindOwed() {
  if (rewardedResourceId.empty() || !ranks_ || ranks_->instantReward || !current_) return;
  auto* rewarded = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, rewardedResourceId);
  // Nobody has to reach the first rank.
  const auto level = std::max(rewarded ? static_cast<int64_t>(rewarded->Value()) : current_->level,
                              ranks_->items.front()->level);
  // Ranks already waiting would be queued twice if the profile is announced again.
  if (level >= current_->level || !ranksToReward_.empty()) return;
  // With a mark of 2 and a current level of 5, places 2, 3 and 4 are queued.
  RewardPassed(level, current_->level);
  rankToShow_ = current_;
}

void RankSystem::FindUnpaid() {
  auto* paid = lastPaidRank.IsEmpty() ? nullptr : lastPaidRank.GetData<DataLong>();
  if (!paid || !current_) return;
  // Must come before the comparison, or a negative mark would bring up a page for the current
  // rank.
  if (paid->Value() < 0) paid->Set(current_->level);
  if (paid->Value() < current_->level) rankToShow_ = current_;
}

// The table

IRank* RankSystem::Current() { return current_; }

int32_t RankSystem::Count() const { return ranks_ ? static_cast<int32_t>(ranks_->items.size()) : 0; }

IRank* RankSystem::GetRank(int32_t index) {
  // Out of range gives the nearest end: -1 the first rank, a place past the end the last.
  return Count() > 0 ? ranks_->items[std::clamp(index, 0, Count() - 1)].Get() : nullptr;
}

IRank* RankSystem::GetRank(double experience) { return GetRank(PlaceOf(experience)); }

// Counts on costs that rise along the table. With costs 0, 100 and 250, an experience of 99 gives
// place 0, 100 gives 1 and 300 gives 2. Less than the first cost still gives place 0.
int32_t RankSystem::PlaceOf(double experience) const {
  for (int32_t place = 1; place < Count(); place++) {
    if (ranks_->items[place]->exp > experience) return place - 1;
  }
  return Count() - 1;
}

ReferenceRank* RankSystem::RankInit() {
  if (!resource_ || Count() == 0) return nullptr;
  const double experience = resource_->Value();
  const int32_t place = PlaceOf(experience);
  ReferenceRank* rank = ranks_->items[place];
  if (place + 1 < Count()) {
    rank->SetExpa(New<Clamper>(static_cast<float>(rank->exp), static_cast<float>(experience),
                               static_cast<float>(ranks_->items[place + 1]->exp)));
  } else {
    // Nothing is left to reach: full.
    rank->SetExpa(New<Clamper>(std::max(static_cast<float>(rank->exp), 1.0f)));
  }
  engine::Log::Info(engine::Text::Format("Expa: {0}; Level: {1}; Clamper: {2}", experience, rank->level,
                                         rank->Expa()->Info()));
  return rank;
}

// Following the experience

void RankSystem::Watch() {
  // The profile may be announced more than once.
  if (resource_) resource_->OnChangedItem.RemoveAll(this);
  resource_ = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, expResourceId);
  if (resource_) resource_->OnChangedItem.Add(this, &RankSystem::OnExperienceUpdate);
  // Goes first, because the two steps after it compare their marks with current_.
  OnExperienceUpdate();
  FindOwed();
  FindUnpaid();
}

// The reward of a rank may be experience. That change waits until the level-up is done, or the same ranks
// would be rewarded over and over.
void RankSystem::OnExperienceUpdate() {
  isOutdated_ = true;
  // A change made during an evaluation only raises isOutdated_ and returns; the loop of the outer
  // call then runs once more with the new value.
  if (std::exchange(isEvaluating_, true)) return;
  while (std::exchange(isOutdated_, false)) engine::Log::Guard(this, [&] { Evaluate(); });
  isEvaluating_ = false;
}

void RankSystem::Evaluate() {
  ReferenceRank* rank = RankInit();
  ReferenceRank* old = current_;
  if (!rank) return;
  // The rank is the same, but RankInit has given it a new Expa, so its listeners are told.
  if (rank == old) return rank->OnUpdate()();
  // Done before current_ moves on, since the old level is where the rewards begin. A fall in level
  // gives an empty range and no rewards.
  if (old) RewardPassed(old->level, rank->level);
  current_ = rank;
  if (old) Announce(rank);
}

void RankSystem::RewardPassed(int64_t fromLevel, int64_t toLevel) {
  // Levels bound the range, but the entries are taken by place. In a table numbered from 1 without
  // gaps, going from level 1 to 3 takes places 1 and 2, which are levels 2 and 3.
  for (int64_t place = std::max<int64_t>(fromLevel, 0); place < std::min<int64_t>(toLevel, Count());
       place++) {
    ReferenceRank* passed = ranks_->items[place];
    if (passed->level == 0) continue;
    if (!ranks_->instantReward) {
      ranksToReward_.push_back(passed);
      continue;
    }
    passed->Reward(Payer());
    Reports::RunScript("GetLevelUpReward", {{"Level", passed->level}});
  }
}

void RankSystem::Announce(ReferenceRank* rank) {
  ExtensionsBase::Reaction(StaticType::UI, Message::RankUp, {rank});
  rankToShow_ = rank;
  // Before the subscribers queue pages for what the new rank opens.
  if (showRankOnGot) ShowNewRank();
  Event(Message::RankUp, {rank});
  if (ITaskDispatcher* tasks = OptionalServices::TaskDispatcher())
    tasks->Increment("tasks.levelUpAccount", 1);
  Reports::SendEvent("level_unlock", {{"level_id", rank->level}});
}

void RankSystem::ShowNewRank() {
  if (callPageOnLevelUp == Page::None || !rankToShow_) return;
  // Taken out first, so that one rank doesn't request its page twice.
  ReferenceRank* rank = std::exchange(rankToShow_, nullptr);
  if (IEventsQueue* queue = EventsQueue())
    queue->AddToQueue(StaticType::UI, Message::RequestPage, true, {callPageOnLevelUp, rank});
}

void RankSystem::Describe(engine::Type& type) {
  type.Field("expResourceId", &RankSystem::expResourceId);
  type.Field("callPageOnLevelUp", &RankSystem::callPageOnLevelUp);
  type.Field("showRankOnGot", &RankSystem::showRankOnGot);
  type.Field("rewardedResourceId", &RankSystem::rewardedResourceId);
  type.Field("lastPaidRank", &RankSystem::lastPaidRank);
  type.Method("ShowNewRank", &RankSystem::ShowNewRank);
}

ENGINE_TYPE(RankSystem)

}  // namespace Morvik
