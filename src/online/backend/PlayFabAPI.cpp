/*
 * Brings the player into an account on the backend and keeps the session alive. A loaded device
 * profile leads either straight to TryLogin or to the login page; a successful login hands over to
 * StartRequests, while a failed one is repeated or returns the player to that page. Picking
 * another account while one is in use stores the choice and asks for a restart, after which the
 * start-up logs in anew. A session that has ended is renewed by a routine that repeats until it
 * succeeds. The remaining methods pass scripts, containers, leaderboards and mirrored collections
 * on to their own requests.
 */
#include "online/backend/PlayFabAPI.h"

#include <algorithm>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/profile/IProfileCommon.h"
#include "data/values/DataBool.h"
#include "data/values/DataLong.h"
#include "economy/prices/IPrice.h"
#include "engine/device/Device.h"
#include "engine/objects/NotImplemented.h"
#include "engine/scene/Client.h"
#include "engine/scene/Restart.h"
#include "online/backend/BackendBoxes.h"
#include "online/backend/PlayFabRunScriptRequest.h"
#include "online/backend/cloud/CloudFunctions.h"
#include "online/backend/items/PlayFabOpenContainerRequest.h"
#include "online/leaderboards/PlayfabGetTopsRequest.h"
#include "online/login/binding/PlayFabBindRequestSwitcher.h"
#include "online/login/binding/PlayFabUnBindRequestSwitcher.h"
#include "online/login/requests/ChooseAccountRequest.h"
#include "online/login/requests/PlayFabLoginRequest.h"
#include "online/login/requests/RenewSessionRequest.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik {

namespace {

constexpr float secondsBetweenLogins = 2;
constexpr float secondsBetweenRenewals = 5;
constexpr int32_t triesBetweenWarnings = 6;

}  // namespace

void PlayFabAPI::WhenCreated() {
  StaticBehaviour::WhenCreated();
  CloudFunctions::Register(PlayFabRequestBase::Backend());
  PlayFabRequestBase::Backend().kept.refused.Add(this, &PlayFabAPI::OnCallRefused);
  PlayFabRequestBase::Backend().sessionEnded.Add(this, &PlayFabAPI::OnSessionEnded);
}

void PlayFabAPI::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

// A desktop doesn't pause an application before it ends it.
void PlayFabAPI::WhenQuitting() {
  // Only collections that have changed are sent here, whereas a pause goes through SaveToServer
  // and sends them all.
  ReferenceSender::SendChanged(senders);
  if (topsRequest_) topsRequest_->StopSending();
}

// Sign-in messages carry the chosen system in their parameters. AuthLogin may change the account,
// so it goes through ChooseAccount; binding and unbinding go directly to their own requests. Other
// messages are ignored.
void PlayFabAPI::Reaction(Message message, const Params& parameters) {
  switch (message) {
    case Message::ProfileLocalLoaded:
      return OnProfileLocalLoaded();
    case Message::AuthLogin:
      return ChooseAccount(parameters.Get<Morvik::StaticType>());
    case Message::AuthBind:
      return New<PlayFabBindRequestSwitcher>(parameters.Get<Morvik::StaticType>())->Do();
    case Message::AuthUnbind:
      return New<PlayFabUnBindRequestSwitcher>(parameters.Get<Morvik::StaticType>())->Do();
    case Message::FriendsAction:
      return OnFriendsAction(parameters);
    default:
      return;
  }
}

void PlayFabAPI::RunScript(const std::string& functionName, const Params& parameters) {
  RunScript(functionName, {}, parameters);
}

void PlayFabAPI::RunScript(const std::string& functionName, const engine::Event<bool, Dictionary*>& result,
                           const Params& parameters) {
  // Unlike the other operations here, this makes no request object and doesn't call Do: the static
  // Keep takes over the call together with its result event.
  PlayFabRunScriptRequest::Keep(functionName, result, parameters.Get<Dictionary>());
}

void PlayFabAPI::OpenContainer(const engine::Event<bool, std::vector<Ref<IPrice>>>& callback,
                               const Params& parameters) {
  New<PlayFabOpenContainerRequest>(listRewards, parameters.Get<std::string>(), callback)->Do();
}

void PlayFabAPI::GetTops() { NewTopsRequest()->Do(); }

PlayFabRequestBase* PlayFabAPI::NewTopsRequest() {
  // The earlier request has to be stopped before the field is overwritten, because afterwards
  // nothing here could reach it to do so.
  if (topsRequest_) topsRequest_->StopSending();
  topsRequest_ = New<PlayfabGetTopsRequest>(timer, requestLeaderBoardsAfterSend, topResultsCount);
  return topsRequest_;
}

void PlayFabAPI::SaveToServer() {
  // A pause can come before any login, so without this check the collections would be sent with no
  // account to receive them.
  if (loginRequestSended_) ReferenceSender::Send(senders);
}

// Login

bool PlayFabAPI::ProfileWaits() { return Profile() && Profile()->ServerLoginRequired(); }

void PlayFabAPI::AskForLogin() {
  Params request = {Page::Login, true};
  // The marker is added only while the player is locked out, so that the page can tell this case
  // from an ordinary request to log in.
  if (isLockedOut_) request.Add("login_locked_out");
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, request);
}

// Picks the first login of a run. A profile that doesn't wait for the server, or no profile at
// all, gives a guest login in the background of play. Otherwise the player is asked, unless
// automatic login is switched on; a missing setting counts as off.
void PlayFabAPI::OnProfileLocalLoaded() {
  using enum Morvik::StaticType;
  if (!ProfileWaits()) return TryLogin(AuthSystemGuest);
  auto* isAutomatic = autoLogin.GetData<DataBool>();
  if (!isAutomatic || !isAutomatic->Value()) return AskForLogin();

  const auto& device = engine::Client::Current().Of<engine::Device>();
  if (device.isEditor) return TryLogin(AuthSystemGuest);
  auto* last = autoLoginValue.GetData<DataLong>();
  // The stored number is compared with the four known sign-ins instead of being cast, so a number
  // that matches none of them, such as one never set, falls through to the platform's default
  // below.
  for (auto type : {AuthSystemAndroid, AuthSystemiOS, AuthSystemFacebook, AuthSystemGuest}) {
    if (last && last->Value() == static_cast<int64_t>(type)) return TryLogin(type);
  }
  // Every platform other than Android takes the iOS sign-in here.
  TryLogin(device.platform == engine::Platform::Android ? AuthSystemAndroid : AuthSystemiOS);
}

void PlayFabAPI::TryLogin(Morvik::StaticType loginType) {
  // Must come before the request is made, while the session in force is still that of the account
  // the changes belong to.
  ReferenceSender::SendChanged(senders);  // nobody does once the account has changed
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::LoadingScreen});
  auto* request = New<PlayFabLoginRequest>(loginType);
  // The handler stays on the request, so each repeat through DoDelayed ends in OnCompleteLogin
  // again.
  request->OnComplete.Add(
      this, [this, request, loginType](bool result) { OnCompleteLogin(request, result, loginType); });
  request->Do();
}

// Decides what follows a login attempt. Success stores the sign-in for the next automatic login
// and begins the start-up. A failure is repeated without limit if the profile doesn't wait for the
// server or the backend can't be reached; any other failure needs a new choice by the player.
void PlayFabAPI::OnCompleteLogin(PlayFabLoginRequest* request, bool result, Morvik::StaticType loginType) {
  if (result) {
    if (auto* last = autoLoginValue.GetData<DataLong>()) last->Set(static_cast<int64_t>(loginType));
    StartRequests();
  } else if (!ProfileWaits()) {
    request->DoDelayed(secondsBetweenLogins);  // for as long as it takes: he plays in the meantime
  } else if (request->IsUnreachable()) {
    ShowWait();
    // The count may pass below zero, where multiples of 6 still leave a remainder of 0. From a
    // start of 10 it reaches 6, 0 and -6, so the warning appears at the 4th, 10th and 16th
    // failure, while the attempts go on in between.
    if (--request->RequestTries % triesBetweenWarnings == 0)
      BackendBoxes::Warn("message.server.failed.title", "message.server.failed.text");
    request->DoDelayed(secondsBetweenLogins);
  } else {
    AskForLogin();
    // This request is finished with: the next choice on the page makes a new one, and a late
    // answer to this one must not be handled as a login.
    request->OnComplete.Clear();
  }
}

// An earlier session may be told of when there is a new one already.
void PlayFabAPI::OnSessionEnded(const engine::BackendSession& session) {
  // The session must be the current one and belong to a named player. The last condition keeps a
  // second report from starting another renewal beside the running one.
  if (session == MyAuthenticationContext() && !session.playerId.empty() && !renewal_.IsRunning())
    Start(RenewSession(), &renewal_);
}

Routine PlayFabAPI::RenewSession() {
  // The routine holds the reference across its waits, so the same request is still there to be
  // sent again.
  const Ref<RenewSessionRequest> request = New<RenewSessionRequest>();
  request->OnRecovered.Add(this, &PlayFabAPI::SaveToServer);
  request->Do();
  while (request->InProcess) co_await FrameEnd();
  // Do clears IsError, so the loop ends after the first attempt that doesn't fail. The pause lies
  // between an answer and the next send, not between two sends.
  while (request->IsError) {
    co_await Seconds(secondsBetweenRenewals);
    request->Do();
    while (request->InProcess) co_await FrameEnd();
  }
}

void PlayFabAPI::ChooseAccount(Morvik::StaticType loginType) {
  // Without a player id there is no game to go back to yet, so the loading screen covers the wait.
  // Otherwise the current page stays.
  if (PlayFabRequestBase::MyPlayFabId().empty())
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::LoadingScreen});
  auto* request = New<ChooseAccountRequest>(loginType, senders);
  request->OnComplete.Add(this, [this, request](bool result) { OnAccountChosen(request, result); });
  request->Do();
}

void PlayFabAPI::OnAccountChosen(ChooseAccountRequest* request, bool result) {
  // No player id means that no login has succeeded yet. This is read when the answer comes, not
  // when the player made his choice.
  const bool isFirst = PlayFabRequestBase::MyPlayFabId().empty();
  const bool isOnPage = UI() && UI()->CurrentPage() == Page::Login;
  if (!result) {
    // The loading screen is still up, so the attempt is repeated quietly. With an account in use,
    // the failure is left for the player to try again.
    if (isFirst && request->IsUnreachable()) return request->DoDelayed(secondsBetweenLogins);
    if (isFirst || isOnPage) AskForLogin();  // its buttons work again from the next showing on
    return;
  }
  if (isFirst) return TryLogin(request->LoginType());
  // The choice led to the account already in use: nothing needs reloading, and the lock is lifted.
  // The page is left only if it is still showing, for the player may have moved on.
  if (request->IsCurrent()) {
    isLockedOut_ = false;
    if (isOnPage)
      ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage,
                               {loaded_ ? Page::Base : Page::LoadingScreen});
    return;
  }
  // Stored before the restart, so that an automatic login then takes the newly chosen sign-in.
  if (auto* last = autoLoginValue.GetData<DataLong>()) last->Set(static_cast<int64_t>(request->LoginType()));
  engine::Client::Current().Of<engine::Restart>().Request();
}

// An empty list passes, and so does one that has "tutorials" anywhere in it; a list with other
// senders only adds one fault.
void PlayFabAPI::Check(engine::Faults& faults) {
  // Without any, the game only takes part in the leaderboards.
  if (!senders.empty() &&
      std::ranges::none_of(senders, [](ReferenceSender* sender) { return sender->Id() == "tutorials"; })) {
    faults.push_back("One of the senders must be \"tutorials\": by it an account with progress is known");
  }
}

// Names the settings for the engine and ties Check to the type as a rule. A new setting needs its
// own line here.
void PlayFabAPI::Describe(engine::Type& type) {
  type.Field("timer", &PlayFabAPI::timer);
  type.Field("requestLeaderBoardsAfterSend", &PlayFabAPI::requestLeaderBoardsAfterSend);
  type.Field("topResultsCount", &PlayFabAPI::topResultsCount);
  type.Field("debug", &PlayFabAPI::debug);
  type.Field("positiveButtonSound", &PlayFabAPI::positiveButtonSound);
  type.Field("senders", &PlayFabAPI::senders);
  type.Field("deviceRecords", &PlayFabAPI::deviceRecords);
  type.Field("listRewards", &PlayFabAPI::listRewards);
  type.Field("keepsFirstTutorial", &PlayFabAPI::keepsFirstTutorial);
  type.Field("fullRequest", &PlayFabAPI::fullRequest);
  type.Field("autoLogin", &PlayFabAPI::autoLogin);
  type.Field("autoLoginValue", &PlayFabAPI::autoLoginValue);
  type.Rule<&PlayFabAPI::Check>();
}
ENGINE_TYPE(PlayFabAPI)

}  // namespace Morvik
