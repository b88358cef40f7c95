/*
 * Packs the device's records into one offer, sends it to the "RecoverAccount" script and acts on
 * the verdict. There are two ways in: the request itself, for which IsDue tells whether it is
 * needed and which leaves its result in Shared() and isLockedOut_, and CatchUp, which merely fires
 * an event when something was recovered. Both build the offer with HoldingsOf from the profile as
 * it is at that moment.
 */
#include "online/backend/data/RecoverAccountRequest.h"

#include <algorithm>

#include "data/profile/ProfileBase.h"
#include "data/records/DataCollection.h"
#include "data/records/IServerState.h"
#include "engine/device/Mishaps.h"
#include "online/backend/PlayFabRunScriptRequest.h"
#include "online/backend/data/DeviceMark.h"
#include "online/backend/data/PlayedRecords.h"
#include "online/login/requests/ChooseAccountRequest.h"

namespace Morvik {

namespace {

// Collections whose type is among the origin's defaults are left out. Units go to the characters,
// everything else to the items. A resource with a short code is listed twice: among the items by
// its id, and among the currencies by that code.
Dictionary* HoldingsOf(ProfileBase& profile) {
  auto* currencies = New<Dictionary>();
  auto* items = New<Dictionary>();
  auto* characters = New<Dictionary>();
  auto* states = New<Dictionary>();
  for (DataCollection* collection : profile.Collections()) {
    const ReferenceType type = collection->ReferenceType();
    if (profile.Origin().defaults.contains(type)) continue;
    for (Data* record : collection->Items()) {
      // Only records that implement IServerState and return a state get an entry here.
      auto* kept = As<IServerState>(record);
      if (Dictionary* state = kept ? kept->ServerState() : nullptr) states->Set(record->ReferenceId(), state);
      (type == ReferenceType::Units ? characters : items)
          ->Set(record->ReferenceId(), PlayedRecords::AmountOf(record));
      const std::string code = record->Reference() ? record->Reference()->ShortCode() : "";
      if (type == ReferenceType::Resources && !code.empty()) currencies->Set(code, record->AmountValue());
    }
  }
  return New<Dictionary>(Dictionary{{"Former", profile.Origin().account},
                                    {"Device", DeviceMark::Own()},
                                    {"Changes", profile.Origin().changes.Text()},
                                    {"Currencies", currencies},
                                    {"Items", items},
                                    {"Characters", characters},
                                    {"States", states}});
}

}  // namespace

bool RecoverAccountRequest::IsDue() {
  const std::string& former = DeviceProfile()->Origin().account;
  // Records that belong to no account yet have nothing to recover.
  if (former.empty()) return false;
  // For the same account the offer is due if the backend's data is outdated. For another one it is
  // due until a choice has been made for the account now logged in.
  return former == MyPlayFabId() ? Shared().isOutdated : !ChooseAccountRequest::HasChosen(MyPlayFabId());
}

void RecoverAccountRequest::CatchUp(const engine::Event<>& recovered) {
  if (DeviceProfile()->Origin().account != MyPlayFabId()) return;  // the start-up hasn't come that far
  const auto onAnswer = [recovered](bool result, Dictionary* answer) {
    // A failed call, a missing answer and a refusal all end quietly, without the event.
    if (!result || !answer || !answer->Get<bool>("Recovered")) return;
    engine::Mishaps::Report(engine::Mishap::BackendRestored);
    recovered();
  };
  PlayFabRunScriptRequest::Keep("RecoverAccount", {New<engine::Object>(), onAnswer},
                                HoldingsOf(*DeviceProfile()));
}

void RecoverAccountRequest::Do() {
  PlayFabRequestBase::Do();
  New<PlayFabRunScriptRequest>(RequestName(),
                               engine::Event<bool, Dictionary*>(this, &RecoverAccountRequest::OnResult),
                               HoldingsOf(*DeviceProfile()))
      ->Do();
}

void RecoverAccountRequest::OnResult(bool result, Dictionary* answer) {
  if (!result || !answer) return OnFailure(nullptr);
  Shared().isRecovered = answer->Get<bool>("Recovered");
  // All four conditions must hold. If the former account exists and wasn't recovered, but the
  // records are all still fresh, there is no progress to lose and the player isn't locked out. The
  // search through the collections comes last, so it runs only if the others hold.
  isLockedOut_ = answer->Get<bool>("FormerExists") && !Shared().isRecovered &&
                 DeviceProfile()->Origin().account != MyPlayFabId() &&
                 std::ranges::any_of(DeviceProfile()->Collections(), &PlayedRecords::AreIn);
  // What they have changed has come with the device's holdings.
  if (const std::string& former = DeviceProfile()->Origin().account;
      Shared().isRecovered && former != MyPlayFabId())
    Backend().kept.Forget(former);
  // A store in memory is new at each start.
  if (Shared().isRecovered && Backend().line.IsLasting())
    engine::Mishaps::Report(Shared().isOutdated ? engine::Mishap::BackendRestored
                                                : engine::Mishap::BackendNew);
  // Reported also when nothing was recovered or the player is locked out, so the caller has to ask
  // IsLockedOut afterwards.
  OnSuccess();
}

}  // namespace Morvik
