/*
 * Reads the leaderboards around the player into their records and uploads his scores at a limited
 * rate. Do starts one read per leaderboard and listens to the records whose score the client sends
 * itself. A change goes to SendScoreToTop, which uploads it or leaves it to UploadLater until
 * timer_ seconds have passed since the last upload; Upload notes time, value and tournament end
 * for the next decision. OnGetTopSuccess handles a normal read, OnGetTopSuccessLastVersion the
 * extra one for a finished version, and currentVersions_ links the two.
 */
#include "online/leaderboards/PlayfabGetTopsRequest.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "core/services/StaticType.h"
#include "data/references/ReferenceType.h"
#include "engine/objects/Dictionary.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/scene/Client.h"
#include "online/leaderboards/DataMember.h"
#include "online/leaderboards/DataTop.h"
#include "services/notifications/INotifications.h"

namespace Morvik {

namespace {

// Keeps three decimals of the mantissa: 3.456 is sent as 3456.
constexpr double mantissaScale = 1000;

// Casting a double that doesn't fit is undefined in C++, so values are clamped first: 5e9 becomes
// 2147483647. Fractions are cut off.
int32_t ToInt32(double value) {
  using Limits = std::numeric_limits<int32_t>;
  if (std::isnan(value)) return 0;
  if (std::isinf(value)) return Limits::min();
  return static_cast<int32_t>(std::clamp<double>(value, Limits::min(), Limits::max()));
}

// With a power of 6, the score 1234567 is sent as 6 and, from 1.234567, as 1234. Without the split
// the whole score goes into the one statistic.
engine::Map<std::string, int32_t> StatisticsFor(const std::string& topId, double value, bool splitByPow) {
  if (!splitByPow) return {{topId, ToInt32(value)}};
  const int32_t power = ExtensionMethods::GetPow(value);
  return {{topId, power},
          {ReferenceTop::MantissaOf(topId), ToInt32(value / std::pow(10.0, power) * mantissaScale)}};
}

// Finite, whatever another player has sent.
double ScoreOf(const engine::LeaderboardEntry& entry, DataTop* top) {
  if (!top->Reference()->SplitByPow()) return entry.value;
  const int32_t* mantissa = entry.statistics.find(ReferenceTop::MantissaOf(top->ReferenceId()));
  // An entry that lacks the second statistic counts as 0.
  if (!mantissa) return 0;
  constexpr int32_t highestPower = 290;
  // Reverses StatisticsFor: power 6 and mantissa 1234 give 1234000. The cap on the power keeps
  // even the largest mantissa near 2e299, below the limit of a double at about 1.8e308.
  return std::pow(10.0, std::min(entry.value, highestPower)) * *mantissa / mantissaScale;
}

// Records without a reference are left out, so callers may use Reference() on the result without a
// check.
std::vector<Ref<DataTop>> AllTops() {
  auto* tops = ExtensionsBase::GetDatas<DataTops>(ReferenceType::Tops);
  std::vector<Ref<DataTop>> all = tops ? tops->ItemsOf<DataTop>() : std::vector<Ref<DataTop>>();
  std::erase_if(all, [](DataTop* top) { return !top->Reference(); });
  return all;
}

DataTop* FindTop(const std::string& statistic) {
  for (DataTop* top : AllTops()) {
    if (top->ReferenceId() == statistic) return top;
  }
  return nullptr;
}

double EndOf(const std::string& statistic) {
  const DataTop* top = FindTop(statistic);
  return top ? top->End : 0;
}

}  // namespace

void PlayfabGetTopsRequest::Do() {
  PlayFabRequestBase::Do();
  const std::vector<Ref<DataTop>> tops = AllTops();
  // With no leaderboard to read, no answer would come to end the request.
  if (tops.empty()) return OnSuccess();
  // Without this, a repeated Do would add a second listener to each record.
  StopSending();  // of an attempt that has failed
  for (DataTop* top : tops) {
    // Zero lets the first change go out at once if the game clock is already past timer_.
    lastUpdates_.set(top->ReferenceId(), 0);
    // Starting from the present score keeps a mere report of the record from counting as a new
    // score during the wait.
    lastScores_.set(top->ReferenceId(), top->Score());
    GetTopRequest(top->ReferenceId());
    if (!top->Reference()->SendManually()) continue;
    top->OnChangedItem.Add(this, [this, top] {
      SendScoreToTop(top->ReferenceId(), top->Score(), top->Reference()->SplitByPow());
    });
  }
}

void PlayfabGetTopsRequest::StopSending() {
  for (DataTop* top : AllTops()) {
    top->OnChangedItem.RemoveAll(this);
    // Taking the id out of waiting_ also tells UploadLater, when it wakes, that there is nothing
    // left to send.
    if (waiting_.erase(top->ReferenceId()) > 0)
      Upload(top->ReferenceId(), top->Score(), top->Reference()->SplitByPow());
  }
}

void PlayfabGetTopsRequest::GetTopRequest(const std::string& name) {
  Backend().GetLeaderboardAroundPlayer(MyAuthenticationContext(), name, topResultsCount_, std::nullopt,
                                       {this, &PlayfabGetTopsRequest::OnGetTopSuccess}, Failure());
}

void PlayfabGetTopsRequest::SendScoreToTop(const std::string& topId, double value, bool splitByPow) {
  // With a timer of 30, a last upload at 100 and the clock at 110, there are 20 seconds to wait.
  const float wait = timer_ - (engine::Client::Current().clock.Now() - lastUpdates_[topId]);
  // Each read of a leaderboard reports a change too, and must not cause the next upload.
  if (wait <= 0) {
    const SentScore* sent = sent_.find(topId);
    // The end of the tournament is part of the comparison, so an unchanged score is sent again
    // once a reset has moved it.
    if (!sent || *sent != SentScore(value, EndOf(topId))) Upload(topId, value, splitByPow);
    return;
  }
  // The insertion succeeds only for the first change of a wait, so later ones start no second
  // routine.
  if (value != lastScores_[topId] && waiting_.insert(topId).second)
    StartRoutine(FindTop(topId), UploadLater(topId, wait));
  // While an upload waits, each call hands over its value, even one that equals the last score
  // sent.
  if (waiting_.contains(topId))
    Backend().PlanStatistics(MyAuthenticationContext(), StatisticsFor(topId, value, splitByPow));
}

// The id is taken by value because the routine outlives the caller's string; a reference could
// dangle after the wait.
Routine PlayfabGetTopsRequest::UploadLater(std::string topId, float seconds) {
  co_await Seconds(seconds);
  DataTop* top = waiting_.erase(topId) > 0 ? FindTop(topId) : nullptr;
  // The score is read now, not at the start of the wait, so all changes in between go out as one
  // upload.
  if (top) Upload(topId, top->Score(), top->Reference()->SplitByPow());
}

void PlayfabGetTopsRequest::Upload(const std::string& topId, double value, bool splitByPow) {
  // Time and value are noted at sending, not at the answer, so changes in between are already held
  // back.
  lastUpdates_.set(topId, engine::Client::Current().clock.Now());
  lastScores_.set(topId, value);
  sent_.set(topId, {value, EndOf(topId)});
  const engine::Map<std::string, int32_t> values = StatisticsFor(topId, value, splitByPow);
  // Without the split there is no such entry, and the log shows 1 with the whole score as the
  // power.
  const int32_t* mantissa = values.find(ReferenceTop::MantissaOf(topId));
  DebugTools::Warning(
      DebugSubject::DEV1, "Send top: {0}, value: {1} in pow {2}", ExtensionMethods::Color(topId, "green"),
      ExtensionMethods::Color(engine::ToText(mantissa ? *mantissa : 1), "cyan"), *values.find(topId));
  Backend().UpdateStatistics(MyAuthenticationContext(), values,
                             {this, &PlayfabGetTopsRequest::OnSetTopSuccess}, Failure());
  if (requestLeaderBoardsAfterSend_) GetTopRequest(topId);
}

// Whichever statistic was sent, all leaderboards marked updateOnChange are read again.
void PlayfabGetTopsRequest::OnSetTopSuccess(const engine::Done&) {
  for (DataTop* top : AllTops()) {
    if (top->Reference()->UpdateOnChange()) GetTopRequest(top->ReferenceId());
  }
}

void PlayfabGetTopsRequest::OnGetTopSuccess(const engine::LeaderboardResult& result) {
  DataTop* top = FindTop(result.statistic);
  if (!top) return;
  if (top->RewardedVersion == -1) top->RewardedVersion = result.version;
  // The finished version stays in the record until its place does, so a quit in between loses nothing.
  if (top->RewardedVersion != result.version) {
    // If the record has version 4 and the answer 5, version 4 is asked for with a single entry,
    // and 5 is kept here until that answer arrives.
    currentVersions_.set(result.statistic, result.version);
    Backend().GetLeaderboardAroundPlayer(MyAuthenticationContext(), result.statistic, 1, top->RewardedVersion,
                                         {this, &PlayfabGetTopsRequest::OnGetTopSuccessLastVersion},
                                         Failure());
  }
  // A view that fails must not hold up the start.
  engine::Log::Guard(this, [&] {
    // The new end must be set before Send, whose listeners may reach SendScoreToTop and compare
    // against it.
    if (result.nextReset) {
      top->End = *result.nextReset;
      Remind(top);
    }
    top->Send();
    FillTop(top, result.entries);
  });
  OnSuccess();
}

// One reminder is planned per request object, for the first leaderboard found with time left.
// Rounding up turns 90 seconds into 2 minutes.
void PlayfabGetTopsRequest::Remind(DataTop* dataTop) {
  if (sheduled_ || dataTop->Left() <= 0 || !OptionalServices::Notifications()) return;
  BehaviourBase::Notifications()->Shedule("notifications_tournament",
                                          ExtensionMethods::Translate("notifications_tournament_title"),
                                          ExtensionMethods::Translate("notifications_tournament_text"),
                                          ToInt32(std::ceil(dataTop->Left() / 60)));  // not before it
  sheduled_ = true;
}

// Sorts the entries by their full scores and numbers them anew from the smallest position
// received: positions 5, 6 and 7 are dealt out again in the order of the scores. Equal scores keep
// the backend's order.
void PlayfabGetTopsRequest::FillTop(DataTop* dataTop, const std::vector<engine::LeaderboardEntry>& entries) {
  std::vector<std::pair<double, const engine::LeaderboardEntry*>> byScore;
  int64_t firstPlace = std::numeric_limits<int32_t>::max();
  for (const engine::LeaderboardEntry& entry : entries) {
    byScore.emplace_back(ScoreOf(entry, dataTop), &entry);
    firstPlace = std::min<int64_t>(firstPlace, entry.position);
  }
  // The backend may have ordered them by their powers alone.
  std::stable_sort(byScore.begin(), byScore.end(),
                   [](const auto& a, const auto& b) { return a.first > b.first; });

  auto* rows = New<engine::List>();
  for (const auto& [score, entry] : byScore) {
    // The index serves as the row's id and as its distance from the first place.
    const auto index = static_cast<int64_t>(rows->values.size());
    rows->values.emplace_back(New<Dictionary>(
        Dictionary{{"id", engine::ToText(index)},
                   {"nick", entry->displayName.empty() ? entry->playerId : entry->displayName},
                   {"score", score},
                   {"isMe", entry->playerId == MyPlayFabId()},
                   {"refId", "members.usual"},
                   {"type", static_cast<int64_t>(ReferenceType::Members)},
                   {"place", firstPlace + index},
                   {"isDead", false},
                   {"level", int64_t{0}}}));
  }
  // Rows beyond the new count are cut before the load; an empty answer clears the table.
  dataTop->Members()->KeepFirst(entries.size());
  // The load of no rows would make one up.
  if (!entries.empty()) dataTop->Members()->Load(New<Dictionary>(Dictionary{{"items", rows}}));
  dataTop->Send();
}

void PlayfabGetTopsRequest::OnGetTopSuccessLastVersion(const engine::LeaderboardResult& result) {
  DataTop* top = FindTop(result.statistic);
  const int64_t* current = currentVersions_.find(result.statistic);
  // Two reads may have asked for the same version, and the first one's reward may be paid by now.
  if (!top || !current || top->RewardedVersion != result.version) return;
  // An empty answer means there is no place to reward, and the version still moves on.
  if (!result.entries.empty()) {
    // The record has room for one reward: a later read asks for this one again.
    if (top->RewardPlace > 0) return;
    // Positions count from 0 and reward places from 1, so that 0 can mean no reward: position 0
    // becomes place 1.
    top->RewardPlace = int64_t{result.entries.front().position} + 1;
  }
  // This ends the requests for the finished version, so it must not happen before the place is
  // stored.
  top->RewardedVersion = *current;
  top->Send();
}

}  // namespace Morvik
