/*
 * Runs the start-up against the backend and then keeps the data fresh. StartRequests fills three
 * lists: requests_ go out one by one in their order, parallelRequests_ together after them, and
 * periodicRequests_ begin to repeat once loading is finished. The coroutine Queue drives the first
 * two, repeats what fails, and calls FinishLoading when the parallel list is empty.
 * numberOfRequest_ against stepCount_ gives the progress. Calls that the backend refuses are
 * noted, and what the player owns is read again to undo them.
 */
#include "online/backend/PlayFabAPI.h"

#include <algorithm>

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/records/Data.h"
#include "engine/scene/Client.h"
#include "online/backend/BackendBoxes.h"
#include "online/backend/PlayFabRunScriptRequest.h"
#include "online/backend/data/PlayFabGetUserDataRequest.h"
#include "online/backend/data/PlayFabPeriodicRequest.h"
#include "online/backend/data/PlayfabGetAccountInfoRequest.h"
#include "online/backend/data/PlayfabStartRequestData.h"
#include "online/backend/data/ReadHoldingsRequest.h"
#include "online/backend/data/RecoverAccountRequest.h"
#include "online/backend/items/PlayfabGetCatalogItemsRequest.h"
#include "online/backend/items/PlayfabGetUserCharactersInfoRequest.h"
#include "online/backend/items/PlayfabGetUserInventoryRequest.h"
#include "online/friends/requests/PlayFabGetFriendsRequest.h"
#include "online/friends/requests/PlayFabGetSquadInfoRequest.h"
#include "online/leaderboards/PlayfabGetTopsRequest.h"
#include "online/players/IPlayer.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik {

namespace {

constexpr float progressPerSecond = 2;
constexpr float secondsBetweenTries = 1;
constexpr float secondsBetweenLateTries = 10;
constexpr float secondsBetweenTopsTries = 30;

void NumberRequests(const std::vector<Ref<PlayFabRequestBase>>& requests) {
  int32_t index = 0;
  for (PlayFabRequestBase* request : requests) request->SetIndex(index++);
}

}  // namespace

void PlayFabAPI::StartRequests() {
  requests_.push_back(New<PlayfabStartRequestData>());
  if (fullRequest) {
    requests_.push_back(
        New<PlayFabRunScriptRequest>("StartRequest", engine::Event<bool, Dictionary*>(), New<Dictionary>()));
    requests_.push_back(New<PlayfabGetCatalogItemsRequest>());
  }
  AddParallelRequests();
  if (fullRequest) AddPeriodicRequests();
  NumberRequests(requests_);
  // A running queue finds new entries of requests_ by itself, and a second one would compete with
  // it for the same list.
  if (!queue_.IsRunning()) Start(Queue(), &queue_);
}

void PlayFabAPI::AddParallelRequests() {
  parallelRequests_.push_back(New<PlayfabGetAccountInfoRequest>());
  parallelRequests_.push_back(New<PlayFabGetUserDataRequest>(senders));
  if (fullRequest) {
    parallelRequests_.push_back(New<PlayfabGetUserInventoryRequest>(true));
    parallelRequests_.push_back(New<PlayfabGetUserCharactersInfoRequest>());
  }
  parallelRequests_.push_back(NewTopsRequest());
  if (IPlayer* player = fullRequest ? PlayFabRequestBase::MyPlayer() : nullptr) {
    parallelRequests_.push_back(NewUserInfoWrite());
    // Removed first, so that a second start-up doesn't leave two subscriptions that would each
    // write the record.
    player->OnSendInfoRequest().Remove(this, &PlayFabAPI::OnSendData);
    player->OnSendInfoRequest().Add(this, &PlayFabAPI::OnSendData);
  }
  NumberRequests(parallelRequests_);
}

void PlayFabAPI::AddPeriodicRequests() {
  const auto add = [this](PlayFabRequestBase* request, float seconds) {
    request->RequestTime = seconds;
    periodicRequests_.push_back(request);
  };
  add(New<PlayFabGetFriendsRequest>(), 120);
  add(New<PlayFabPeriodicRequest>(), 20);
  add(New<PlayFabGetSquadInfoRequest>(), 5);
}

// A later login brings more requests, and starts it again.
Routine PlayFabAPI::Queue() {
  while (AreCallsWaiting()) co_await FrameEnd();
  // The exchange gives the old value, so this block is passed over as long as the flag stays set.
  if (!std::exchange(loginRequestSended_, true)) {
    // The one step more belongs to the + 1 in Completed: 3 and 6 requests make 10 steps, so the
    // bar begins at 1/10 and is full after the ninth request.
    stepCount_ = static_cast<int32_t>(requests_.size() + parallelRequests_.size()) + 1;
    // Where all records stay on the device, the backend has nothing that could take their place.
    const bool keepsRecords = fullRequest || !senders.empty();
    if (keepsRecords && RecoverAccountRequest::IsDue()) {
      const Ref<RecoverAccountRequest> recovery = New<RecoverAccountRequest>();
      Routine recovering = SendUntilDone(recovery);
      co_await recovering;
      isLockedOut_ = recovery->IsLockedOut();
      // Nothing of the lists is sent until isLockedOut_ has been cleared.
      if (isLockedOut_) AskForLogin();
      while (isLockedOut_) co_await FrameEnd();
    }
    // Set to 0 before the first of requests_ goes out, so that this can't overwrite what an answer
    // brings.
    for (ReferenceGetter& reward : listRewards) {
      if (Data* record = reward.Data()) record->Set({0});
    }
  }
  // Until loading is done the loop goes on with an empty list too, since it also drives the
  // parallel requests.
  while (!loaded_ || !requests_.empty()) {
    while (AreCallsWaiting()) co_await FrameEnd();
    if (!requests_.empty()) {
      // The coroutine holds the request in a Ref of its own, so the entry can leave the list
      // before it is answered.
      Routine sending = SendUntilDone(requests_.front());
      requests_.erase(requests_.begin());
      co_await sending;
      numberOfRequest_++;
    }
    // The bar moves by at most 2 a second, so a whole one takes half a second, and the next
    // request waits until it has caught up.
    while (shownProgress_ < Completed()) {
      ShowProgress(std::min(shownProgress_ + progressPerSecond * engine::Client::Current().clock.Delta(),
                            Completed()));
      co_await FrameEnd();
    }
    co_await FrameEnd();
    if (loaded_ || !requests_.empty()) continue;
    // Called again in each round, which is how parallel requests that failed are repeated; those
    // that are done have left the list.
    SendParallelRequests();
    co_await FrameEnd();
    if (parallelRequests_.empty()) FinishLoading();
  }
}

// Until they are answered, the backend doesn't have all that the player owns.
bool PlayFabAPI::AreCallsWaiting() {
  return PlayFabRequestBase::Backend().kept.AreWaiting(PlayFabRequestBase::MyPlayFabId());
}

// Ends only on success, however many tries that takes. The Ref by value keeps the request alive
// through the waits.
Routine PlayFabAPI::SendUntilDone(Ref<PlayFabRequestBase> request) {
  while (true) {
    DebugTools::Log(DebugSubject::DEV1, "Now {0} send request", request->ToString());
    request->Do();
    while (request->InProcess) co_await FrameEnd();
    if (!request->IsError) co_return;

    DebugTools::Error(DebugSubject::DEV1, "Error on {0} try to repeat!", request->ToString());
    ShowWait();
    // A player whose version is too old has been told so already.
    if (--request->RequestTries == -1 && UI() && UI()->CurrentPage() != Page::NewUpdate) {
      BackendBoxes::Warn("message.server.failed.title", "message.server.failed.text");
    }
    // If RequestTries begins at 2, two failures are followed by pauses of 1 second each. The third
    // brings it to -1, the one value that shows the warning, and from then on the pauses last 10
    // seconds.
    const float pause = request->RequestTries < 0 ? secondsBetweenLateTries : secondsBetweenTries;
    co_await Seconds(pause);
  }
}

void PlayFabAPI::SendParallelRequests() {
  // Goes through a copy, since a request that completes at once erases itself from
  // parallelRequests_.
  for (PlayFabRequestBase* request : Requests(parallelRequests_)) {
    if (request->InProcess) continue;
    // A request that has failed still has its handler from the first try, and another would report
    // the same result twice.
    if (!request->IsError)
      request->OnComplete.Add(this, [this, request](bool result) { OnParallelComplete(request, result); });
    request->Do();
  }
}

void PlayFabAPI::OnParallelComplete(PlayFabRequestBase* request, bool result) {
  // The game starts without leaderboards that can't be read.
  const bool mayFail = request == topsRequest_;
  if (!result && !mayFail && request->IsBackendsFault) ShowWait();
  // The flow goes on from here, so failed leaderboards count as done for the start-up, while one
  // coroutine at a time tries them again later.
  if (!result && mayFail && !topsRepeat_.IsRunning()) Start(ReadTopsAgain(), &topsRepeat_);
  // A request may report again and again, as that of the leaderboards does for each of them.
  if ((!result && !mayFail) || std::erase(parallelRequests_, request) == 0) return;
  // Reached once for each request, since a later report finds nothing left to erase and returns
  // above.
  numberOfRequest_++;
  ShowProgress(Completed());
}

Routine PlayFabAPI::ReadTopsAgain() {
  const Ref<PlayfabGetTopsRequest> failed = topsRequest_;
  co_await Seconds(secondsBetweenTopsTries);
  // If topsRequest_ has been replaced during the wait, this try is dropped.
  if (failed == topsRequest_) topsRequest_->Do();
}

void PlayFabAPI::FinishLoading() {
  if (ProfileWaits()) ExtensionsBase::Reaction(StaticType::UI, Message::ProfileLoaded);
  // Ends the loop in Queue, and from here on OnCallRefused may start UndoRefusedCalls.
  loaded_ = true;
  PlayFabRequestBase::StartCountingChanges();
  // Refusals during loading were only noted, so they are told now.
  refusedCalls_->Tell();
  for (PlayFabRequestBase* request : periodicRequests_) Start(PeriodicRequest(request));
}

float PlayFabAPI::Completed() const {
  // The limit of 1 holds when later requests raise the count beyond stepCount_.
  return std::min(static_cast<float>(numberOfRequest_ + 1) / static_cast<float>(stepCount_), 1.0f);
}

void PlayFabAPI::ShowProgress(float progress) {
  shownProgress_ = progress;
  ExtensionsBase::Reaction(StaticType::UI, Message::LoadingProgress, {progress, true});
}

// A warning can be closed, and then only the loading page is left to tell why nothing moves. The next
// progress clears the line.
void PlayFabAPI::ShowWait() {
  if (loaded_ || !ProfileWaits()) return;
  // Sends the progress that is already shown, so that the bar stays where it is and only the text
  // is new.
  ExtensionsBase::Reaction(StaticType::UI, Message::LoadingProgress,
                           {shownProgress_, true, ExtensionMethods::Translate("message.server.wait")});
}

// Only with the full start-up does the device own what the backend does.
void PlayFabAPI::OnCallRefused(const engine::BackendError& error) {
  DebugTools::Warning(DebugSubject::DEV1, "Refused: {0}", error.Report());
  if (!fullRequest) return;
  refusedCalls_->Note();
  // While one undoing runs, further refusals are noted but start no second one.
  if (loaded_ && !undoing_.IsRunning()) Start(UndoRefusedCalls(), &undoing_);
}

Routine PlayFabAPI::UndoRefusedCalls() {
  while (AreCallsWaiting()) co_await FrameEnd();
  // Read only when no calls are waiting, or the answer would be without their effect.
  Routine reading = SendUntilDone(New<ReadHoldingsRequest>());
  co_await reading;
  refusedCalls_->Tell();
}

Routine PlayFabAPI::PeriodicRequest(Ref<PlayFabRequestBase> request) {
  while (true) {
    // While sending is switched off or the last send is still under way, this turn is left out,
    // and the next check comes after RequestTime seconds.
    if (sendPeriodic_ && !request->InProcess) request->Do();
    co_await Seconds(request->RequestTime);
  }
}

}  // namespace Morvik
