/*
 * Fetches the account's entries, writes a few of them into the records at once, and then uploads
 * the device's records, loads the backend's copy, keeps both as they are or asks the player. The
 * constructor notes beforehand what the device has played, since the reply alters the records. Do
 * leads through OnResult to ProcessUserData, which picks the way, and an open question is answered
 * later through Reaction. Only Finish reports success, after it has tied the records to the
 * account and saved them.
 */
#include "online/backend/data/PlayFabGetUserDataRequest.h"

#include <algorithm>

#include "core/debug/DebugTools.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/files/JsonHelper.h"
#include "data/profile/ProfileBase.h"
#include "data/records/DataCollection.h"
#include "data/values/DataLong.h"
#include "data/values/DataString.h"
#include "economy/resources/DataResource.h"
#include "economy/tutorials/DataTutorial.h"
#include "engine/device/Mishaps.h"
#include "engine/scene/Client.h"
#include "online/backend/BackendJson.h"
#include "online/backend/PlayFabAPI.h"
#include "online/backend/data/DeviceMark.h"
#include "online/backend/data/PlayedRecords.h"
#include "online/backend/data/ProgressSummary.h"
#include "online/backend/items/PlayfabGetUserInventoryRequest.h"
#include "online/login/DeviceLogin.h"
#include "online/login/requests/ChooseAccountRequest.h"
#include "online/players/IPlayer.h"
#include "online/players/IPlayersGroup.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik {

namespace {

constexpr const char* workshopPresent = "resources.time.present.workshop";
constexpr const char* shopPresent = "resources.time.present.shop";

// None, without a word, in a game that has no such record.
template <class T>
T* RecordIfAny(ReferenceType type, std::string_view id) {
  auto* collection = ExtensionsBase::GetDatas<DataCollection>(type);
  return collection ? As<T>(collection->Find(id)) : nullptr;
}

void ApplyUpgrades(Dictionary* entries, ReferenceType type) {
  if (!entries) return;
  for (const auto& [id, data] : *entries) {
    Data* record = RecordIfAny<Data>(type, id);
    if (!record || data.IsNone()) continue;
    // The entry is written into the very dictionary that ItemsData refers to, so whoever reads
    // that item later finds it there too. A record without such an item is set to an empty Value.
    const Ref<Dictionary>* item = PlayFabRequestBase::ItemsData().find(id);
    if (item) (*item)->Set("inventoryData", data);
    record->Set({item ? Value(*item) : Value()});
  }
}

bool HasBattles(const engine::TextMap& account) {
  // The reply holds each collection as a text, while ProgressSummary wants a dictionary of
  // collections, so one with nothing but "longs" is built for it. If the counters are absent or no
  // object, it stays empty.
  const std::string* counters = account.find("longs");
  Dictionary* copy = New<Dictionary>();
  if (Dictionary* records = counters ? BackendJson::ObjectIn(*counters) : nullptr)
    copy->Set("longs", records);
  return ProgressSummary::HasBattles(copy);
}

// What the copy lacks, loading it doesn't change.
void RemoveFrom(Dictionary* copy, const std::vector<ReferenceGetter>& records) {
  const auto isListed = [&](const Value& item) {
    auto* record = As<Dictionary>(item.Get<engine::Object>());
    return record &&
           std::ranges::count(records, Data::ReferenceIdOf(record), &ReferenceGetter::referenceId) > 0;
  };
  // Only items inside the lists are erased and no key of the copy itself, so the loop over the
  // copy stays valid.
  for (const auto& [key, collection] : *copy) {
    if (engine::List* items = BackendJson::List(As<Dictionary>(collection.Get<engine::Object>()), "items"))
      std::erase_if(items->values, isListed);
  }
}

}  // namespace

PlayFabGetUserDataRequest::PlayFabGetUserDataRequest(std::vector<Ref<ReferenceSender>> senders)
    : senders_(std::move(senders)) {
  for (ReferenceSender* sender : senders_) keys_.push_back(sender->Id());
  for (const char* key : {"Workshop", "squadId", "Tutorial", workshopPresent, shopPresent, DeviceMark::key,
                          engine::ChangeCounts::key}) {
    // A sender may already have one of these ids, and then it isn't asked for a second time.
    if (std::ranges::count(keys_, key) == 0) keys_.emplace_back(key);
  }
  // Taken now, because OnResult writes backend entries into the records before AskPlayer shows
  // this as the device's side. Two copies of one account are summed up later instead, with the
  // balances.
  if (!AreOfOneAccount()) summary_ = ProgressSummary::Of(DeviceProfile()->Serialize());
  if (Shared().isNewAccount) return;
  const RecordsOrigin& origin = DeviceProfile()->Origin();
  for (DataCollection* collection : DeviceProfile()->Collections()) {
    // Records of another account are looked into in every collection. Those of this account are
    // trusted except for the types in origin.defaults: if that holds only Units, progress is
    // sought in Units alone.
    const bool isApart = !AreOfOneAccount() || origin.defaults.contains(collection->ReferenceType());
    if (isApart && PlayedRecords::AreIn(collection)) played_.insert(collection->ReferenceType());
  }
}

std::string PlayFabGetUserDataRequest::ToString() {
  return PlayFabRequestBase::ToString() + ": " + (res_ ? std::to_string(res_->size()) : "NULL");
}

void PlayFabGetUserDataRequest::SetDescription(const std::string&) {
  DebugTools::Error(DebugSubject::DEV1, "PlayFabGetUserDataRequest");
}

void PlayFabGetUserDataRequest::Do() {
  PlayFabRequestBase::Do();
  Backend().GetUserData(MyAuthenticationContext(), MyPlayFabId(), keys_,
                        {this, &PlayFabGetUserDataRequest::OnResult}, Failure());
}

void PlayFabGetUserDataRequest::OnResult(const engine::TextMap& data) {
  res_ = data;
  ProcessUserData(data);
}

bool PlayFabGetUserDataRequest::ProcessUserData(const engine::TextMap& dict) {
  changes_ = engine::ChangeCounts::In(dict);
  // Comes before the decision, so that these entries are applied whichever copy is kept in the
  // end.
  Impose([this, dict] { engine::Log::Guard(this, [&] { ApplyBackendEntries(dict); }); });
  if (Shared().isRecovered) {
    for (ReferenceSender* sender : senders_) sender->SetChanged();
  }
  // Without progress in the reply there is nothing to choose between. The request succeeds without
  // waiting for the upload, but the senders are attached only when the upload has succeeded.
  if (!HoldsProgress(dict)) {
    UpdateFull();
    Finish();
    return true;
  }

  for (const auto& [key, text] : dict) {
    Dictionary* object = BackendJson::ObjectIn(text);
    profile_->Set(key, object ? Value(object) : Value(text));
  }
  if (AreOfOneAccount()) {
    // From here on the records are those of another account, or of none. The question is put only
    // if they hold something to lose and the player hasn't already chosen this account; otherwise
    // the server's copy replaces them.
    ReturnToAccount(dict);
  } else if (HasPlayed() && !ChooseAccountRequest::HasChosen(MyPlayFabId())) {
    AskPlayer();
  } else {
    GetServer();
  }
  return true;
}

bool PlayFabGetUserDataRequest::HasPlayed() const {
  auto* battles = RecordIfAny<DataLong>(ReferenceType::Longs, "longs.battles");
  // Records that were deleted on purpose neither come back nor replace the account's unasked.
  return (battles && battles->Value() != 0) || !played_.empty() || DeviceProfile()->Origin().isCleared;
}

void PlayFabGetUserDataRequest::ReturnToAccount(const engine::TextMap& dict) {
  const RecordsOrigin& origin = DeviceProfile()->Origin();
  // The mirror of DeviceMark::IsBehind: the device has changes that the server's copy doesn't
  // know. Both can be true at once, when two devices have been played apart, and then neither copy
  // may replace the other unasked.
  const bool isAhead = !changes_.Know(origin.changes);
  if (DeviceMark::IsBehind(dict)) {
    // A game that doesn't wait for its login may have been played since its start.
    if (isAhead || !played_.empty() || !DeviceProfile()->ServerLoginRequired()) return AskPlayer();
    // The copy can count more changes of this very device than its own records do. With 7 in the
    // copy and 5 here, the device has uploaded two changes that it no longer holds, which is
    // reported as a mishap.
    if (changes_.Of(DeviceMark::Own()) > origin.changes.Of(DeviceMark::Own()))
      engine::Mishaps::Report(engine::Mishap::CopyLoaded);
    return GetServer();
  }
  // Here the copy has nothing new, so the device's records stay, and the senders are told that
  // they have something to send.
  if (isAhead) {
    for (ReferenceSender* sender : senders_) sender->SetChanged();
  }

  // Gathers the collections that the copy has and for which the device has only defaults. If one
  // of them has been played since, both sides hold something and the player is asked. Otherwise
  // profile_ is cut down to the gathered ones, so that LoadCopy leaves the other collections
  // alone: with Units and Longs at their defaults and only the units in the reply, only the units
  // are loaded.
  auto* lacking = New<Dictionary>();
  for (ReferenceSender* sender : senders_) {
    if (!dict.contains(sender->Id()) || !origin.defaults.contains(sender->type)) continue;
    if (played_.contains(sender->type)) return AskPlayer();
    lacking->Set(sender->Id(), profile_->Get<Value>(sender->Id()));
  }
  if (lacking->Count() == 0) {
    Attach();
    return Finish();
  }
  for (const auto& [key, collection] : *lacking)
    engine::Log::Warning("The device has not kept \"" + key + "\": the backend's copy is loaded");
  engine::Mishaps::Report(engine::Mishap::CopyLoaded);
  profile_ = lacking;
  GetServer();
}

void PlayFabGetUserDataRequest::ApplyBackendEntries(const engine::TextMap& dict) {
  CheckAndSetRes(workshopPresent, dict);
  CheckAndSetRes(shopPresent, dict);
  const std::string* squadId = dict.find("squadId");
  if (squadId && MyPlayer() && MyPlayer()->Group()) MyPlayer()->Group()->SetId(*squadId);
  auto* server = As<PlayFabAPI>(OptionalServices::Server());
  // Battles are sought in the reply and not in the device's records, so progress made under
  // another account doesn't count as this account's.
  const bool keepsTutorial = server && server->keepsFirstTutorial && !HasBattles(dict);
  auto* tutorial = RecordIfAny<DataTutorial>(ReferenceType::Tutorials, "tutorials.main");
  if (tutorial && !keepsTutorial) tutorial->SetCompleted();
  ApplyWorkshop(dict);
}

void PlayFabGetUserDataRequest::ApplyWorkshop(const engine::TextMap& dict) {
  const std::string* text = dict.find("Workshop");
  if (!text) return;
  Dictionary* workshop = JsonHelper::FromJSON(*text);
  ApplyUpgrades(BackendJson::Inner(workshop, "Items"), ReferenceType::Abilities);
  ApplyUpgrades(BackendJson::Inner(workshop, "Slots"), ReferenceType::Workshop);
}

void PlayFabGetUserDataRequest::CheckAndSetRes(const std::string& refId, const engine::TextMap& dict) {
  const std::string* text = dict.find(refId);
  auto* resource = RecordIfAny<DataResource>(ReferenceType::Resources, refId);
  // A text that is no number sets the resource to 0, while a missing entry leaves it as it is.
  if (text && resource) resource->Set(engine::Text::ParseDouble(*text).value_or(0));
}

bool PlayFabGetUserDataRequest::HoldsProgress(const engine::TextMap& dict) const {
  // Where tutorials exist, their entry alone decides: a reply with other collections but without
  // "tutorials" counts as one without progress.
  if (ExtensionsBase::GetDatas<DataCollection>(ReferenceType::Tutorials)) return dict.contains("tutorials");
  // A game without tutorials never writes that entry.
  return std::ranges::any_of(senders_, [&](ReferenceSender* sender) { return dict.contains(sender->Id()); });
}

// The player's choice

bool PlayFabGetUserDataRequest::AreOfOneAccount() const {
  return DeviceProfile()->Origin().account == MyPlayFabId();
}

void PlayFabGetUserDataRequest::AskPlayer() {
  if (!AreOfOneAccount()) return ShowChoice(ProgressSummary::Of(profile_), summary_, "serverdata_text");
  // What the backend keeps of an account is the same for both copies, whatever they say.
  auto* inventory = New<PlayfabGetUserInventoryRequest>(false);
  inventory->OnComplete.Add(this, [this, inventory](bool isRead) {
    // The page isn't shown until the balances have been read, as both summaries are made with
    // them; a failed read is tried again after a delay.
    if (!isRead) return inventory->DoDelayed(1);
    const auto& balances = inventory->result->balances;
    ShowChoice(ProgressSummary::OfCopy(profile_, balances),
               ProgressSummary::OfCopy(DeviceProfile()->Serialize(), balances), "serverdata_copies");
  });
  inventory->Do();
}

void PlayFabGetUserDataRequest::ShowChoice(Dictionary* server, Dictionary* device, const std::string& text) {
  // Set before the page is requested, so that an answer given during the request already counts.
  isAsking_ = true;
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  const Page back = BehaviourBase::UI() ? BehaviourBase::UI()->CurrentPage() : Page::None;
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage,
                           {Page::ServerData, back, server, device, text});
}

// It stays subscribed: to leave the list now would make the next subscriber miss the message.
void PlayFabGetUserDataRequest::Reaction(Message message, const Params&) {
  if (message != Message::ServerClick && message != Message::LocalClick) return;
  // The first answer closes the question. A second click, or one that comes while nothing is
  // asked, has no effect.
  if (!std::exchange(isAsking_, false)) return;
  // Two copies of one account need no further account: the one left is simply given up. Between
  // two accounts, what the player leaves is stored first. That is the device's records after
  // ServerClick, and after LocalClick the reply's entries, taken as unparsed texts from res_ and
  // limited to the senders' ids.
  if (AreOfOneAccount()) return message == Message::ServerClick ? GetServer() : KeepOwnRecords();
  if (message == Message::ServerClick)
    return KeepBeside(ReferenceSender::RecordsOf(senders_), {this, &PlayFabGetUserDataRequest::GetServer});

  engine::TextMap copy;
  for (ReferenceSender* sender : senders_) {
    if (const std::string* text = res_->find(sender->Id())) copy.set(sender->Id(), *text);
  }
  KeepBeside(copy, {this, &PlayFabGetUserDataRequest::KeepOwnRecords});
}

// The steps stand in reverse order. AddAccount makes the account, onMade writes the records into
// its session, onWritten makes this request's account the current one again, and only then does
// done run. An error in any of them puts the question again, and until done runs neither copy has
// been replaced.
void PlayFabGetUserDataRequest::KeepBeside(const engine::TextMap& records, const engine::Event<>& done) {
  const engine::Backend::OnError onError(this, [this](const engine::BackendError&) { AskPlayer(); });
  const auto onWritten = [this, done, onError](const engine::Done&) {
    DeviceLogin::MakeCurrent(MyAuthenticationContext(), {this, [done](const engine::Done&) { done(); }},
                             onError);
  };
  const auto onMade = [this, records, onWritten, onError](const engine::LoginResult& beside) {
    Backend().UpdateUserData(beside.session, records, {}, engine::DataPermission::Private, {this, onWritten},
                             onError);
  };
  DeviceLogin::AddAccount({this, onMade}, onError);
}

void PlayFabGetUserDataRequest::KeepOwnRecords() {
  // The upload leaves some collections out, whose copies would remain those of the other device.
  const engine::TextMap uploaded = BehaviourBase::Profile()->GetJSONValues();
  for (ReferenceSender* sender : senders_) {
    if (!uploaded.contains(sender->Id())) sender->SetChanged();
  }
  // The choice itself counts as a change by this device. The uploaded counts thereby go beyond
  // those of the copy given up, and a device that knows only that copy will find itself behind.
  changes_.Add(DeviceMark::Own());
  GetLocal();
}

// The device's records

void PlayFabGetUserDataRequest::UpdateFull() {
  for (ReferenceSender* sender : senders_) sender->Watch();
  engine::TextMap records = BehaviourBase::Profile()->GetJSONValues();
  // Mark and counts travel in the same call as the records they describe, so the backend doesn't
  // get one without the other.
  for (const auto& [key, value] : DeviceMark::Entries(KnownChanges())) records.set(key, value);
  Backend().UpdateUserData(MyAuthenticationContext(), records, {}, engine::DataPermission::Private,
                           {this, &PlayFabGetUserDataRequest::OnUpdateFullSuccess},
                           {this, &PlayFabGetUserDataRequest::OnUpdateFullError});
}

void PlayFabGetUserDataRequest::OnUpdateFullSuccess(const engine::Done&) {
  Attach();
  Finish();
}

void PlayFabGetUserDataRequest::OnUpdateFullError(const engine::BackendError& error) {
  // Starting over with Do reads the newer copy and decides anew, where repeating the same upload
  // would be refused again.
  if (error.message == engine::BackendError::lacksChanges) return Do();  // he has played elsewhere meanwhile
  // Not OnFailure: the start-up would read the data again, and ask the player again.
  DebugTools::Error(DebugSubject::DEV1, "{0} Failure! ===>>>{1}", ToString(), error.Report());
  StartRoutine(this, UpdateFullLater());
}

Routine PlayFabGetUserDataRequest::UpdateFullLater() {
  // Remembered across the wait: if another account is logged in by then, the retry is dropped, or
  // these records would be written into that one.
  const std::string playerId = MyPlayFabId();
  const float interval = senders_.empty() ? ReferenceSender().saveTimer : senders_.front()->saveTimer;
  co_await Seconds(interval);
  if (playerId == MyPlayFabId()) UpdateFull();
}

// The server's copy

void PlayFabGetUserDataRequest::GetServer() {
  if (BehaviourBase::Profile()->ServerLoginRequired())
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::LoadingScreen});
  StartRoutine(this, LoadCopy());
}

Routine PlayFabGetUserDataRequest::LoadCopy() {
  co_await FrameEnd();
  auto* server = As<PlayFabAPI>(OptionalServices::Server());
  // Loading leaves alone what the copy lacks, so taking these records out of it keeps the device's
  // own values.
  if (server) RemoveFrom(profile_, server->deviceRecords);
  BehaviourBase::Profile()->Deserealize(profile_);
  // Must follow Deserealize, so that the listeners find the loaded records, and precede Finish,
  // which clears their list.
  Shared().copyLoaded.CallGuarded();
  // The start-up has shown the others the name and the character of the device's old records.
  if (server && server->fullRequest) server->OnSendData();
  Attach();
  Finish();
}

engine::ChangeCounts PlayFabGetUserDataRequest::KnownChanges() const {
  engine::ChangeCounts known = changes_;
  const RecordsOrigin& origin = DeviceProfile()->Origin();
  // Counts kept for another account say nothing about this one and are left out. For the same
  // account both sides are joined, including the side that was given up, so that its changes
  // aren't taken for unknown ones at the next start.
  if (origin.account == MyPlayFabId()) known.Join(origin.changes);
  return known;
}

void PlayFabGetUserDataRequest::Attach() {
  for (ReferenceSender* sender : senders_) sender->Attach(senders_);
}

void PlayFabGetUserDataRequest::Finish() {
  // Can be reached twice: ProcessUserData calls it right after starting an upload, whose success
  // calls it again. Only the first call saves and reports.
  if (std::exchange(isFinished_, true)) return;
  Shared().mayLoadCopy = false;
  Shared().copyLoaded.Clear();
  // In one save with the records, so that the device never claims the account with any others.
  ProfileBase* profile = DeviceProfile();
  profile->Origin().Adopt(MyPlayFabId(), KnownChanges());
  profile->SaveImmediate();
  // Noted only after a save that held, so that the preferences don't speak of records that were
  // never stored.
  if (!profile->HasSaveFailed()) profile->Origin().NoteInPreferences();
  OnSuccess();
}

}  // namespace Morvik
