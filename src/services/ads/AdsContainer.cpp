/*
 * Passes requests for adverts to a list of providers and shares the shows out among them. Loading
 * the local profile runs Init, which prepares the providers and sorts them. Requests by message
 * must first pass the game's interstitial checker, while direct calls of ShowAds and AdAvailable
 * don't. The turn is the index current_, moved by PassTurn; ShowAds and AdAvailable both move it,
 * and each provider's Current counts the shows it has left.
 */
#include "services/ads/AdsContainer.h"

#include <algorithm>
#include <set>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/profile/IProfileCommon.h"
#include "engine/objects/NotImplemented.h"
#include "engine/objects/Text.h"
#include "services/ads/AdsMediationSettings.h"
#include "services/ads/interstitials/IInterstitialChecker.h"
#include "services/ads/interstitials/InterstitialAdsHelper.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

namespace {

// By which a rewarded video puts the next interstitial off.
constexpr double rewardedPause = 40;

// A game manager raises an error for what its game doesn't have.
template <class T>
T AskGameManager(T (IGameManager::*question)()) {
  auto* manager = OptionalServices::GameManager();
  try {
    return manager ? (manager->*question)() : T();
  } catch (const engine::NotImplemented&) {
    return T();
  }
}

// Where this is false, no provider is asked: ShowAds and AdAvailable answer with
// adsEditorAvailable.
bool ShowsRealAdverts() {
  const auto& device = engine::Client::Current().Of<engine::Device>();
  return !device.isEditor && device.IsMobile() && !AdsContainer::IsCheatBuild();
}

}  // namespace

IInterstitialChecker* AdsContainer::InterstitialChecker() {
  return AskGameManager(&IGameManager::InterstitialChecker);
}

bool AdsContainer::IsCheatBuild() { return AskGameManager(&IGameManager::CheatBuild); }

void AdsContainer::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

void AdsContainer::Reaction(Message message, const Params& parameters) {
  if (message == Message::RequestADS) {
    OnRequest(parameters.Get<std::string>(), parameters.Get<RequestADSType>(), parameters.Get<bool>());
  } else if (message == Message::ResetADSTimer) {
    interstitialHelper->IncrementTimer(rewardedPause);
  } else if (message == Message::ProfileLocalLoaded) {
    Init();
  }
}

void AdsContainer::OnRequest(const std::string& placement, RequestADSType kind, bool show) {
  IInterstitialChecker* checker = InterstitialChecker();
  // A game without a checker gets no adverts by message at all.
  if (!checker || !checker->Check(Payer())) return;
  if (kind == RequestADSType::Interstitial) {
    engine::Log::Warning(engine::Text::Format("RequestADS! {0}", placement));
    interstitialHelper->ShowADS(placement);
  } else if (show && !interstitialHelper->BannerEnabled()) {
    StopAds(placement);
  } else if (show && AdAvailable(placement)) {
    ShowAds(placement, {});
  }
}

void AdsContainer::Init() {
  // Goes through a copy, because OnChangeOrder sorts the list itself and would upset the loop if a
  // provider raised it meanwhile.
  for (AdsMediationSettings* entry : std::vector(advertisements)) {
    entry->Init();
    // Init runs again with each loaded profile; without the removal a provider would be subscribed
    // twice.
    entry->OnChangeOrder.RemoveAll(this);
    entry->OnChangeOrder.Add(this, &AdsContainer::OnChangeOrder);
  }
  OnChangeOrder();
}

void AdsContainer::OnChangeOrder() {
  // Stable, so providers with the same order keep their places.
  std::ranges::stable_sort(advertisements, {}, [](AdsMediationSettings* entry) { return entry->Order(); });
}

void AdsContainer::ShowAds(const std::string& placementId, const engine::Event<bool>& action) {
  if (!ShowsRealAdverts()) return action(adsEditorAvailable);
  if (advertisements.empty()) return action(false);
  // A single provider has nobody to take turns with, so its budget isn't touched.
  if (advertisements.size() == 1) return advertisements[0]->ShowAds(placementId, action);

  SkipSpent();
  // Called for its effect on the turn: it moves on to a provider that has an advert. If none has
  // one, the turn comes back to where it was, and that provider is asked to show all the same.
  AdAvailable(placementId);
  AdsMediationSettings* entry = advertisements[current_];
  entry->ShowAds(placementId, action);
  // Each call counts, whatever the provider reports to the action. With a count of 3, Current goes
  // 2, 1, 0; at 0 it is set back to 3 and the turn passes.
  if (--entry->Current > 0) return;
  entry->Current = entry->count;
  PassTurn();
}

void AdsContainer::SkipSpent() {
  const size_t first = current_;
  while (advertisements[current_]->Current <= 0) {
    // Refilled while being passed over, so that it is ready when its turn comes round again.
    advertisements[current_]->Current = advertisements[current_]->count;
    PassTurn();
    // Ends after one full round. If every count were zero, refilling would change nothing and the
    // loop would never end.
    if (current_ == first) return engine::Log::Error("All ads counts is ZERO");
  }
}

bool AdsContainer::AdAvailable(const std::string& placementId) {
  if (!ShowsRealAdverts()) return adsEditorAvailable;
  // Asks each provider once at most, from the current one on. With three and the turn at 1 it asks
  // 1, 2, 0, and after three refusals the turn is at 1 again. An empty list skips the loop, and
  // with it PassTurn, which would divide by zero.
  for (size_t asked = 0; asked < advertisements.size(); asked++) {
    if (advertisements[current_]->AdAvailable(placementId)) return true;
    PassTurn();
  }
  return false;
}

// The banner may be that of a provider whose turn is long over.
void AdsContainer::StopAds(const std::string& placementId) {
  for (AdsMediationSettings* entry : advertisements) entry->StopAds(placementId);
}

std::string AdsContainer::GetId(const std::string& name, engine::Platform platform) const {
  // Of several settings with the same name the first one counts.
  const auto found = std::ranges::find(ids, name, &IdSetting::name);
  return found == ids.end() ? "" : found->GetId(platform);
}

void AdsContainer::Check(engine::Faults& faults) {
  // One set takes both ids of all providers, so an id is also refused when it serves as both
  // counters of one provider.
  std::set<std::string> counters;
  for (AdsMediationSettings* entry : advertisements) {
    if (!entry || !counters.insert(entry->dataLongId).second ||
        !counters.insert(entry->dataLongOrderId).second) {
      faults.push_back("Each provider needs two counters of its own");
    }
  }
}

void AdsContainer::Describe(engine::Type& type) {
  type.Field("advertisements", &AdsContainer::advertisements);
  type.Field("ids", &AdsContainer::ids);
  type.Field("adsEditorAvailable", &AdsContainer::adsEditorAvailable);
  type.Field("interstitialHelper", &AdsContainer::interstitialHelper);
  type.Rule<&AdsContainer::Check>();
}
ENGINE_TYPE(AdsContainer)

}  // namespace Morvik
