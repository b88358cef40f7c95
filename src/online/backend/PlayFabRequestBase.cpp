/*
 * Carries a request from Do to its end and answers what all requests need to know of the client.
 * Do marks the request as running and notes the number of kept calls; OnSuccess or OnFailure
 * clears the mark and tells the listeners of OnComplete, who may send the same object again. The
 * session, catalogue and time stamps lie in one state per client. From those stamps and the last
 * input, IsPlayerActing tells the player's own changes from those that merely happen to him.
 */
#include "online/backend/PlayFabRequestBase.h"

#include "core/debug/DebugTools.h"
#include "core/routines/ICoroutines.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/profile/ProfileBase.h"
#include "engine/device/Input.h"
#include "engine/scene/Client.h"
#include "online/backend/BackendBoxes.h"
#include "online/backend/IServer.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "world/flow/IGameManager.h"
#include "world/levels/IScenesManager.h"

namespace Morvik {

namespace {

// Somebody who watches an advert plays on.
constexpr float longestRest = 120;  // seconds

bool IsOnResultPage() {
  IUI* ui = OptionalServices::UI();
  return ui && ui->CurrentPage() == Page::Result;
}

// Real time.
double LastTouch() {
  // The input gives the time since the last touch, not its moment: at 1000 with a rest of 30, the
  // touch was at 970.
  engine::Client& client = engine::Client::Current();
  return client.clock.RealNowExact() - client.Of<engine::Input>().Rest();
}

}  // namespace

std::string PlayFabRequestBase::ToString() {
  return engine::Text::Format("[{0}] {1}", Index(), RequestName());
}

// The request is its own key, so a second delay replaces one still waiting and the request isn't
// sent twice. InProcess isn't set until the wait is over.
void PlayFabRequestBase::DoDelayed(float seconds) { StartRoutine(this, DoAfter(seconds)); }

Routine PlayFabRequestBase::DoAfter(float seconds) {
  co_await Seconds(seconds);
  Do();
}

void PlayFabRequestBase::Do() {
  InProcess = true;
  IsError = false;
  // Taken before the derived class sends its operation, so that a call made while the answer is
  // under way shows up in IsUpToDate.
  callNumber_ = Backend().kept.Number();
}

bool PlayFabRequestBase::IsUpToDate() const {
  const engine::KeptCalls& kept = Backend().kept;
  // If the number was 7 at Do and is 8 now, the answer is too old. It is also refused at 7 while a
  // call of this player still waits.
  return kept.Number() == callNumber_ && !kept.AreWaiting(MyPlayFabId());
}

void PlayFabRequestBase::OnSuccess() {
  if (IsDebug()) DebugTools::Warning(DebugSubject::DEV1, "{0} ===>>> Success", ToString());
  InProcess = false;
  // Comes last because a listener may start the request again, and a flag written afterwards would
  // spoil the new run.
  OnComplete(true);
}

void PlayFabRequestBase::OnFailure(const engine::BackendError* error) {
  if (error) DebugTools::Error(DebugSubject::DEV1, "{0} Failure! ===>>>{1}", ToString(), error->Report());
  InProcess = false;
  IsError = true;
  IsBackendsFault = error != nullptr;
  OnComplete(false);
}

// With the device at 1000 and 40 seconds ahead, the backend's time is 960.
double PlayFabRequestBase::BackendTime() { return ExtensionsBase::CurrentTime() - Shared().clockAhead; }

engine::Backend& PlayFabRequestBase::Backend() { return engine::Client::Current().Of<engine::Backend>(); }

IPlayer* PlayFabRequestBase::MyPlayer() {
  auto* game = OptionalServices::GameManager();
  return game ? game->MyPlayer() : nullptr;
}

ProfileBase* PlayFabRequestBase::DeviceProfile() { return OptionalServices::Profile<ProfileBase>(); }

bool PlayFabRequestBase::IsInMatch() {
  auto* scenes = OptionalServices::ScenesManager();
  return scenes && scenes->InBattle() && !IsOnResultPage();
}

bool PlayFabRequestBase::IsPlayerActing() {
  const SharedState& shared = Shared();
  // These rule out the player before his input is looked at, so a touch during an imposed write
  // doesn't make that write his.
  if (!shared.loadedAt || shared.isImposing || IsAbsent()) return false;
  // There he may have nothing to press for minutes.
  if (IsInMatch() || IsOnResultPage()) return true;
  // The touch must be recent and later than the end of loading. If loading ended at 500 and the
  // last touch was at 490, a change at 550 isn't his, although the rest is only 60 seconds.
  return engine::Client::Current().Of<engine::Input>().Rest() < longestRest && LastTouch() > *shared.loadedAt;
}

void PlayFabRequestBase::StartCountingChanges() {
  Shared().loadedAt = engine::Client::Current().clock.RealNowExact();
}

void PlayFabRequestBase::NoteAbsence() {
  // Called on leaving and on coming back, so the later stamp replaces the earlier one and only
  // input after the return ends the absence.
  Shared().absentUntil = engine::Client::Current().clock.RealNowExact();
}

bool PlayFabRequestBase::IsAbsent() {
  // The window may release a key after it was minimised.
  if (engine::Client::Current().IsPaused() || BackendBoxes::IsTellingOfOtherDevice()) return true;
  // Where the mouse lies over the window, it moves in the frame in which the game comes back.
  constexpr double rounding = 0.001;  // seconds
  // With a stamp of 800, a touch at 800.0005 still counts as absence and one at 800.5 ends it. The
  // stamp is never cleared; later input simply outdates it.
  return Shared().absentUntil && LastTouch() <= *Shared().absentUntil + rounding;
}

PlayFabRequestBase::SharedState& PlayFabRequestBase::Shared() {
  return engine::Client::Current().Of<SharedState>();
}

engine::Backend::OnResult<engine::Done> PlayFabRequestBase::Success() {
  return {this, [this](const engine::Done&) { OnSuccess(); }};
}

engine::Backend::OnError PlayFabRequestBase::Failure() {
  // Passes an error on every time, so a failure that comes this way is marked as the backend's
  // fault.
  return {this, [this](const engine::BackendError& error) { OnFailure(&error); }};
}

bool PlayFabRequestBase::IsDebug() {
  auto* server = OptionalServices::Server();
  return server && server->DebugEnabled();
}

void PlayFabRequestBase::StartRoutine(engine::Object* key, Routine routine) {
  // Without a runner the routine is dropped, and a delayed request is then not sent.
  if (ICoroutines* runner = BehaviourBase::Coroutines())
    runner->StartStaticCoroutine(key, std::move(routine));
}

}  // namespace Morvik
