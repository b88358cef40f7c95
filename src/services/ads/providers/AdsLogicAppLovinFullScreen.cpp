/*
 * Keeps one unit loaded by timed attempts, and lets the logics of a kind take turns at it.
 * TryToLoad takes the turn or joins the waiting list; LoadLater makes the call after a pause,
 * gives the turn back and passes it on. The turns are shared by all logics of the kind, so whoever
 * takes one must release it, or the rest wait for ever.
 */
#include "services/ads/providers/AdsLogicAppLovinFullScreen.h"

#include <array>

#include "core/routines/ICoroutines.h"
#include "core/services/BehaviourBase.h"
#include "engine/device/Device.h"
#include "engine/objects/Map.h"

namespace Morvik {

namespace {

constexpr float loadPause = 3;  // seconds
constexpr int32_t mostLoadAttempts = 10;

}  // namespace

struct AdsLogicAppLovinFullScreen::Turns {
  Link<AdsLogicAppLovinFullScreen> sentRequestForLoadAds;          // who has yet to make its call
  engine::Map<Link<AdsLogicAppLovinFullScreen>, int32_t> waiting;  // each with its attempt
};

// The kind is the index, so it has to be 0 or 1.
AdsLogicAppLovinFullScreen::Turns& AdsLogicAppLovinFullScreen::TurnsOfKind() {
  return engine::Client::Current().Of<std::array<Turns, 2>>()[static_cast<size_t>(Kind())];
}

void AdsLogicAppLovinFullScreen::Subscribe() {
  const auto hear = [this](engine::AdvertKind kind, engine::AdvertEvent event, const std::string& unit) {
    if (kind == Kind()) OnEvent(event, unit == platformId);
  };
  engine::Adverts::Current().happened.Add(this, hear);
}

bool AdsLogicAppLovinFullScreen::Ready() { return engine::Adverts::Current().IsReady(Kind(), platformId); }

void AdsLogicAppLovinFullScreen::Load(const Params&) {
  if (!engine::Client::Current().Of<engine::Device>().isEditor) TryToLoad(1);
}

void AdsLogicAppLovinFullScreen::Show(const Params&) {
  if (Ready()) return engine::Adverts::Current().Show(Kind(), platformId);
  // The request is answered with false at once; what loads now serves a later one. This first call
  // to load waits for neither the pause nor the turn.
  callback(false);
  LoadAds();
  TryToLoad(1);
}

void AdsLogicAppLovinFullScreen::LoadAds() {
  if (!Ready()) engine::Adverts::Current().Load(Kind(), platformId);
}

void AdsLogicAppLovinFullScreen::TryToLoad(int32_t attempt) {
  Turns& turns = TurnsOfKind();
  ICoroutines* routines = BehaviourBase::Coroutines();
  // Being ready or already holding the turn ends the matter, so repeated events do not pile up
  // attempts.
  if (Ready() || turns.sentRequestForLoadAds == this || !routines) return;
  if (turns.sentRequestForLoadAds) {
    // Asking again while waiting keeps one entry and replaces its attempt.
    turns.waiting.set(this, attempt);
    return;
  }
  turns.sentRequestForLoadAds = this;
  routines->StartStaticCoroutineQueued(this, LoadLater(attempt),
                                       {this, [this](Routine started) { loading_ = started; }});
}

// When no other logic holds the turn, attempt 1 loads at 3 seconds, attempt 2 at 9 and attempt 10
// at 57.
Routine AdsLogicAppLovinFullScreen::LoadLater(int32_t attempt) {
  co_await Seconds(loadPause);
  LoadAds();
  // The turn is released before the second pause, so that others can load meanwhile.
  TurnsOfKind().sentRequestForLoadAds = nullptr;
  PassTurn();
  if (attempt >= mostLoadAttempts) co_return;
  co_await Seconds(loadPause);
  TryToLoad(attempt + 1);
}

void AdsLogicAppLovinFullScreen::PassTurn() {
  Turns& turns = TurnsOfKind();
  // It loops because the next in line may be gone or already loaded, and then leaves the turn
  // free.
  while (!turns.sentRequestForLoadAds && !turns.waiting.empty()) {
    const Link<AdsLogicAppLovinFullScreen> next = (*turns.waiting.begin()).first;
    const int32_t attempt = turns.waiting[next];
    turns.waiting.erase(next);
    if (next) next->TryToLoad(attempt);
  }
}

// A turn that it has it keeps: else a unit that always fails would take every turn from the others.
void AdsLogicAppLovinFullScreen::LoadAnew() {
  Turns& turns = TurnsOfKind();
  if (loading_) {
    std::exchange(loading_, {}).Stop();
    // The stopped routine can no longer release the turn, so it is done here.
    if (turns.sentRequestForLoadAds == this) turns.sentRequestForLoadAds = nullptr;
  }
  TryToLoad(1);
  // This finds work only if TryToLoad left the turn free, as when the advert is ready.
  PassTurn();
}

}  // namespace Morvik
