#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/services/StaticBehaviour.h"
#include "data/references/ReferenceGetter.h"
#include "engine/objects/Type.h"
#include "media/sound/SoundGetter.h"
#include "online/backend/IServer.h"
#include "online/backend/PlayFabRequestBase.h"
#include "online/backend/PlayFabRequestsFactory.h"
#include "online/backend/data/ReferenceSender.h"
#include "online/backend/data/RefusedCalls.h"
#include "services/analytics/IAnalytics.h"

namespace Morvik {

class ChooseAccountRequest;
class PlayFabLoginRequest;
class PlayfabGetTopsRequest;

// The one way to the backend. It logs in when the device's profile is loaded, runs the requests of the
// start-up, and then those that repeat.
class PlayFabAPI : public StaticBehaviour, public virtual IServer, public virtual IAnalytics {
 public:
  // For the leaderboards: seconds between two sends of a score, whether a read follows each, and its rows.
  float timer = 120;
  bool requestLeaderBoardsAfterSend = false;
  int32_t topResultsCount = 10;
  bool debug = false;
  // Of the yes in the questions about the squad.
  Ref<SoundGetter> positiveButtonSound;
  // The collections that are mirrored. What has no sender is lost with the device.
  std::vector<Ref<ReferenceSender>> senders;
  // They say something of the device, not of the player: the copy of another one's records leaves them alone.
  std::vector<ReferenceGetter> deviceRecords;
  // What a container may bring. They stand at 0 until the inventory has come: name only what the backend
  // keeps.
  std::vector<ReferenceGetter> listRewards;
  // Else the start-up reads only the title, the account, its data and the leaderboards, and nothing repeats.
  bool fullRequest = true;
  // Every login completes the main tutorial. With this, it waits until the account has a battle behind it:
  // for a game whose tutorial is played online.
  bool keepsFirstTutorial = false;
  // Whether to log in without asking, and the sign-in that was used last.
  ReferenceGetter autoLogin{ReferenceType::Bools, "bools.settings.autologin"};
  ReferenceGetter autoLoginValue{ReferenceType::Longs, "longs.autologin"};

  Morvik::StaticType StaticType() override { return StaticType::Server; }
  void Reaction(Message message, const Params& parameters) override;

  bool SendPeriodic() override { return sendPeriodic_; }
  void SetSendPeriodic(bool send) override { sendPeriodic_ = send; }
  bool DebugEnabled() override { return debug; }
  IServerRequestFactory* ServerRequestFactory() override { return factory_; }
  const engine::BackendSession& MyAuthenticationContext() {
    return PlayFabRequestBase::MyAuthenticationContext();
  }
  void RunScript(const std::string& functionName, const Params& parameters) override;
  void RunScript(const std::string& functionName, const engine::Event<bool, Dictionary*>& result,
                 const Params& parameters) override;
  void OpenContainer(const engine::Event<bool, std::vector<Ref<IPrice>>>& callback,
                     const Params& parameters) override;
  void GetTops() override;

  // It may stand among the providers of analytics, and keeps nothing.
  void SendEvent(const std::string&, Dictionary*) override {}
  void SendADS(const std::string&, Dictionary*) override {}
  void SendBuffer() override {}

  // With one of the sign-ins, or as a guest: by the id of the device. Either leads to the account that the
  // device has played last.
  void TryLogin(Morvik::StaticType loginType);
  // The player has picked a way to sign in. Where that leads to another account, the program starts anew.
  void ChooseAccount(Morvik::StaticType loginType);
  // After each login.
  void StartRequests();
  // Every request of the start-up has completed.
  bool IsLoaded() const { return loaded_; }
  // Writes what other players see of this one.
  void OnSendData();
  // Every mirrored collection, changed or not.
  void SaveToServer();

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;
  void WhenPaused(bool) override {
    PlayFabRequestBase::NoteAbsence();
    SaveToServer();
  }
  void WhenQuitting() override;

 private:
  using Requests = std::vector<Ref<PlayFabRequestBase>>;

  // Login
  static bool ProfileWaits();
  void AskForLogin();
  void OnProfileLocalLoaded();
  void OnAccountChosen(ChooseAccountRequest* request, bool result);
  void OnCompleteLogin(PlayFabLoginRequest* request, bool result, Morvik::StaticType loginType);
  void OnSessionEnded(const engine::BackendSession& session);
  Routine RenewSession();

  // Start-up
  PlayFabRequestBase* NewTopsRequest();
  void AddParallelRequests();
  void AddPeriodicRequests();
  Routine Queue();
  static bool AreCallsWaiting();
  Routine SendUntilDone(Ref<PlayFabRequestBase> request);
  void SendParallelRequests();
  void OnParallelComplete(PlayFabRequestBase* request, bool result);
  Routine ReadTopsAgain();
  void FinishLoading();
  // The share of the start-up that is done; the login counts as one request.
  float Completed() const;
  void ShowProgress(float progress);
  void ShowWait();
  Routine PeriodicRequest(Ref<PlayFabRequestBase> request);
  void OnCallRefused(const engine::BackendError& error);
  Routine UndoRefusedCalls();

  // Friends and squad
  static PlayFabRequestBase* NewUserInfoWrite();
  void OnFriendsAction(const Params& parameters);
  Routine AddPlayerCoroutine(std::string playerId);
  void Confirm(const std::string& title, std::function<void()> action);
  void LeaveGroup();
  static void RemoveFromGroup(const std::string& memberId);

  void Check(engine::Faults& faults);

  Ref<PlayFabRequestsFactory> factory_ = New<PlayFabRequestsFactory>();
  Requests requests_;          // one after the other; those that the queue hasn't taken yet
  Requests parallelRequests_;  // side by side; those that haven't completed yet
  Requests periodicRequests_;
  Ref<PlayfabGetTopsRequest> topsRequest_;  // the last one, which sends the scores
  Ref<RefusedCalls> refusedCalls_ = New<RefusedCalls>();
  Routine queue_, topsRepeat_, undoing_, renewal_;
  int32_t numberOfRequest_ = 0;  // completed
  int32_t stepCount_ = 1;
  float shownProgress_ = 0;
  bool loginRequestSended_ = false;
  bool isLockedOut_ = false;  // until the player has chosen how to go on
  bool loaded_ = false;
  bool sendPeriodic_ = true;
};

}  // namespace Morvik
