/*
 * Owns the player's record collections, loads them over several frames and writes the changed ones
 * through Files. Once they are read, Loaded announces the profile and Subscribe begins to watch
 * them for changes. The timer, the end of a frame, the start of a match and calls to the backend
 * decide when SaveImmediate runs; it leaves the writing to WriteChanged and keeps the profile
 * marked as changed if that fails. Calls still to be sent to the backend are stored along with the
 * records' origin, so both are restored and written together.
 */
#include "data/profile/ProfileBase.h"

#include <algorithm>
#include <ranges>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/files/Files.h"
#include "data/files/JsonHelper.h"
#include "data/values/DataBool.h"
#include "data/values/DataLong.h"
#include "data/values/DataString.h"
#include "economy/resources/DataResources.h"
#include "engine/device/Mishaps.h"
#include "engine/objects/Text.h"
#include "engine/outside/backend/Backend.h"
#include "engine/scene/Client.h"
#include "ui/pages/IUI.h"

namespace Morvik {

namespace {

// The share of the progress bar that reading takes; writing back takes the rest.
constexpr float loadingProgressDivider = 0.5f;
// Under this key WriteChanged puts the kept calls into the origin, and Origin finds them again.
constexpr const char* callsKey = "calls";
// Coins that land one after another share saves, since each of them waits for the disk.
constexpr double secondsBetweenMany = 0.25;
// Once this many saves have each followed the last too closely, the next one has to wait.
constexpr int32_t mostQuickSaves = 3;

engine::KeptCalls& KeptCalls() { return engine::Client::Current().Of<engine::Backend>().kept; }

void ReportProgress(const Value& progress) {
  ExtensionsBase::Reaction(StaticType::UI, Message::LoadingProgress, {progress});
}

// A cooldown that began while the clock was ahead would last until the clock is there again.
void CorrectTimeStamps(DataResources* resources) {
  const double now = ExtensionsBase::CurrentTime();
  for (DataResource* resource : resources->ItemsOf<DataResource>()) {
    if (resource->ReferenceId().starts_with("resources.time") && resource->Value() > now) resource->Set(now);
  }
}

}  // namespace

ProfileBase::ProfileBase() {
  resources = Own<DataResources>("resources");
  strings = Own<DataStrings>("strings");
  bools = Own<DataBools>("bools");
  longs = Own<DataLongs>("longs");
}

void ProfileBase::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::Files, this);
  if (IStatic* ui = OptionalServices::UI()) AddSubscriber(ui);
  // Each call made to the backend leads to a save before it is sent.
  KeptCalls().made.Add(this, &ProfileBase::OnCallMade);
  ReportProgress(0);
  Start(Waiter());
  // The timer may come round while Waiter is still loading; WriteChanged passes over collections
  // that are not loaded yet.
  Start(AutoSave());
}

void ProfileBase::WhenDestroyed() {
  // The collections must not call a profile that is gone.
  for (DataCollection* collection : Collections()) collection->OnChangedCollection.RemoveAll(this);
  StaticBehaviour::WhenDestroyed();
}

void ProfileBase::Reaction(Message message, const Params& parameters) {
  // The last moment at which Files can still take the records.
  if (message == Message::DestroyStatic && parameters.Get<Morvik::StaticType>() == StaticType::Files) Save();
}

// Collections

std::vector<Ref<DataCollection>> ProfileBase::GetCollections() {
  std::vector<Ref<DataCollection>> collections;
  for (const Owned& owned : owned_) collections.push_back(owned.collection);
  return collections;
}

const std::vector<Ref<DataCollection>>& ProfileBase::Collections() {
  // Asked for once and then kept, so a collection added later would not be loaded, watched or
  // saved. An empty list is asked for again.
  if (collections_.empty()) collections_ = GetCollections();
  return collections_;
}

DataCollection* ProfileBase::DoGetDatas(ReferenceType type) {
  // Searched from the end: when two collections have the same type, the later one answers.
  for (const Owned& owned : owned_ | std::views::reverse) {
    if (owned.collection->ReferenceType() == type) return owned.collection;
  }
  return nullptr;
}

int64_t ProfileBase::GetDependence(ReferenceType type, const std::string& referenceId) {
  DataCollection* collection = DoGetDatas(type);
  Data* record = collection ? collection->Find(referenceId) : nullptr;
  // 0 both for a type without a collection and for a record that isn't there.
  return record ? record->PriceDependenceValue() : 0;
}

double ProfileBase::LifeTime() {
  Data* date = registrationDate.IsEmpty() ? nullptr : registrationDate.Data();
  // An amount of 0 means that the date hasn't been set yet, and gives a lifetime of 0 rather than
  // the whole clock.
  return date && date->AmountValue() != 0 ? ExtensionsBase::CurrentTime() - date->AmountValue() : 0;
}

// Loading

Routine ProfileBase::Waiter() {
  co_await engine::FrameEnd();
  co_await engine::Seconds(preLoadingInterval);
  Routine loading = LoadingRoutine();
  co_await loading;
  // Watching starts after loading; the save that follows takes in what changed before anybody
  // watched.
  Subscribe();
  Save();
}

Routine ProfileBase::LoadingRoutine() {
  // A copy, as the routine pauses between frames while it goes through the list.
  const std::vector<Ref<DataCollection>> collections = Collections();
  const auto done = [count = collections.size()](size_t i) {
    return static_cast<float>(i + 1) / static_cast<float>(count);
  };
  ReportProgress(0);
  for (size_t i = 0; i < collections.size(); i++) {
    // One that fails must not keep the player from the others.
    engine::Log::Guard(this, [&] {
      LoadCollection(collections[i]);
      collections[i]->AfterLoad();
    });
    // With 4 collections the first brings the bar to 0.5 * 0.25 = 0.125 and the last to 0.5.
    ReportProgress(loadingProgressDivider * done(i));
    co_await engine::FrameEnd();
  }
  // In one save, since loading one collection may have changed another.
  ProfileBase::SaveImmediate();
  // The save is over by now; this loop just moves the bar through its second half. With 4
  // collections its first step shows 0.5 + 0.25 * 0.5 = 0.625.
  for (size_t i = 0; i < collections.size(); i++) {
    ReportProgress(loadingProgressDivider + done(i) * (1 - loadingProgressDivider));
    co_await engine::FrameEnd();
  }
  ReportProgress(1.0f);
  // Lets a frame pass with the full bar before listeners hear of the profile.
  co_await engine::FrameEnd();
  // Whatever a listener does, changes must be saved from here on.
  engine::Log::Guard(this, [&] { Loaded(); });
}

void ProfileBase::Load() {
  // Reads everything within one call, where LoadingRoutine spreads it over frames.
  for (DataCollection* collection : Collections()) LoadCollection(collection);
  Loaded();
}

void ProfileBase::LoadCollection(DataCollection* collection) {
  collection->Load();
  // Types for which nothing was stored are noted in the origin, which goes to disk with the next
  // write.
  if (!collection->WasStored()) Origin().defaults.insert(collection->ReferenceType());
}

RecordsOrigin& ProfileBase::Origin() {
  // Read once. The calls are restored on that first reading alone, so later questions can't put
  // back calls that have been sent since.
  if (origin_) return *origin_;
  Dictionary* stored = Files() ? Files()->GetOrigin() : nullptr;
  if (stored) KeptCalls().Restore(stored->Get<std::string>(callsKey));
  // Without a stored origin it is made from the preferences.
  return origin_.emplace(stored ? RecordsOrigin::From(stored) : RecordsOrigin::FromPreferences());
}

void ProfileBase::Load(DataCollection* collection, Dictionary* dictionary) {
  collection->Load("", dictionary);
  Watch(collection);
}

void ProfileBase::Loaded() {
  // The exchange returns the old flag, so the messages go out once even if Loaded runs again.
  if (!std::exchange(isAnnounced_, true)) {
    // Before the messages, so that listeners already see the corrected times.
    CorrectTimeStamps(resources);
    Event(Message::ProfileLocalLoaded, {});
    if (!waitForServer) Event(Message::ProfileLoaded, {});
  }
  Data* date = registrationDate.IsEmpty() ? nullptr : registrationDate.Data();
  // Just a date still at 0 is set, which keeps the player's first start through later ones.
  if (date && date->AmountValue() == 0) date->Set({ExtensionsBase::CurrentTime()});
}

void ProfileBase::Subscribe() {
  for (DataCollection* collection : Collections()) Watch(collection);
}

void ProfileBase::Watch(DataCollection* collection) {
  // Removed first, so that watching a collection twice doesn't report each change twice.
  collection->OnChangedCollection.Remove(this, &ProfileBase::OnChanged);
  collection->OnChangedCollection.Add(this, &ProfileBase::OnChanged);
}

// Saving

Routine ProfileBase::AutoSave() {
  while (true) {
    co_await engine::Seconds(autoSaveInterval);
    // The calls are compared as text, because they can change without any record changing.
    if (allowSave_ && (changed_ || savedCalls_ != KeptCalls().Text()))
      engine::Log::Guard(this, [&] { SaveImmediate(); });
  }
}

// A match may last for minutes: what the player has earned or bought just before must not wait for its end.
void ProfileBase::SetAllowSave(bool allow) {
  if (!allow && changed_) SaveImmediate();
  // The routine looks at allowSave_ at the end of the frame, when the line below has already set
  // it.
  if (allow && changed_) SaveSoon();
  allowSave_ = allow;
}

void ProfileBase::SaveSoon() {
  // Further requests join the routine that is already waiting, so many changes in a frame make one
  // save.
  if (!saving_.IsRunning()) Start(SaveAtFrameEnd(), &saving_);
}

void ProfileBase::SaveCurrentSoon() {
  // Does nothing when there is no profile of this kind.
  if (auto* profile = OptionalServices::Profile<ProfileBase>()) profile->SaveSoon();
}

Routine ProfileBase::SaveAtFrameEnd() {
  // Below the limit it is due at once. After three quick saves in a row, the last of them at 10.0
  // seconds, the next waits until 10.25, and by then counts as a slow one.
  const double due = quickSaves_ < mostQuickSaves ? 0 : lastSave_ + secondsBetweenMany;
  co_await engine::FrameEnd();
  while (engine::Client::Current().clock.RealNowExact() < due) co_await engine::FrameEnd();
  // Asked after the wait, since a match may have begun or another save may have written everything
  // meanwhile.
  if (allowSave_ && changed_) SaveImmediate();
}

void ProfileBase::SaveImmediate() {
  const double now = engine::Client::Current().clock.RealNowExact();
  // Counts saves that follow the last within the interval; one that comes later starts again from
  // 0.
  quickSaves_ = now < lastSave_ + secondsBetweenMany ? quickSaves_ + 1 : 0;
  lastSave_ = now;
  changed_ = false;
  // Assumed to have failed until WriteChanged returns: if it throws, the assignment below never
  // happens and the failure still stands.
  hasSaveFailed_ = true;
  engine::Log::Guard(this, [&] { hasSaveFailed_ = !WriteChanged(); });
  if (!hasSaveFailed_) return;
  // Marked again, so that AutoSave tries once more at its next turn, if saving is allowed.
  changed_ = true;
  engine::Mishaps::Report(engine::Mishap::NotSaved);
}

bool ProfileBase::WriteChanged() {
  // A profile that ends before it has read anything leaves the folder alone.
  if (std::ranges::none_of(Collections(), [](DataCollection* one) { return one->IsLoaded(); }) || !Files())
    return true;
  std::vector<DataCollection*> changed;
  IFiles::Collections contents;
  for (DataCollection* collection : Collections()) {
    // A collection that was never read must not replace what is stored of it.
    if (!collection->IsLoaded() || !collection->Changed()) continue;
    changed.push_back(collection);
    contents.emplace_back(collection->ReferenceType(), collection->Serialize());
  }
  // Must come before the calls are read as text: its first use restores the stored ones, which
  // would otherwise be missing from what is written.
  Dictionary* origin = Origin().Serialize();
  std::string calls = KeptCalls().Text();
  origin->Set(callsKey, calls);
  // Records, origin and calls go in one request. If it fails, the collections keep their marks and
  // are all tried again.
  if (!Files()->PutIntoFiles(contents, origin)) return false;
  // What AutoSave compares with to see whether the calls have changed.
  savedCalls_ = std::move(calls);
  for (DataCollection* collection : changed) collection->SetChanged(false);
  return true;
}

// In a match too: nobody plays now who could notice the delay. A phone ends an application in the background
// without another word.
void ProfileBase::WhenSaving() {
  SaveImmediate();
  KeptCalls().Send();
}

void ProfileBase::OnCallMade() {
  // Calls made while the routine waits for the end of the frame share its save and are sent
  // together.
  if (!sendingCalls_.IsRunning()) Start(SaveAndSendCalls(), &sendingCalls_);
}

// What he was paid or has bought in this frame is on the disk before he sees it, and before the backend hears
// of it: whenever the game is killed, he has it once.
Routine ProfileBase::SaveAndSendCalls() {
  co_await engine::FrameEnd();
  if (allowSave_) SaveImmediate();
  KeptCalls().Send();
}

// The backend's copy

Dictionary* ProfileBase::Serialize() {
  auto* copy = New<Dictionary>();
  // Takes every owned collection, changed or not, under the key by which Deserealize looks for it.
  for (const Owned& owned : owned_) copy->Set(owned.key, owned.collection->Serialize());
  return copy;
}

void ProfileBase::Deserealize(Dictionary* dictionary) {
  for (const Owned& owned : owned_) owned.collection->Load(owned.key, dictionary);
  // The copy may bring in times from a clock that was ahead.
  CorrectTimeStamps(resources);
  Save();  // merging tells nobody, and would stay unwritten until the next change
}

std::string ProfileBase::GetJSON() {
  return Files() ? Files()->ToJSON(Serialize()) : JsonHelper::ToJSON(Serialize());
}

engine::Map<std::string, std::string> ProfileBase::GetJSONValues() {
  engine::Map<std::string, std::string> texts;
  for (const auto& [key, value] : *Serialize()) {
    // The ignored keys are left out here alone; GetJSON still contains them.
    if (std::ranges::count(ignoreKeys, key) == 0) texts.set(key, JsonHelper::ToJSON(value.Get<Dictionary>()));
  }
  return texts;
}

Dictionary* ProfileBase::GetControlData() {
  // One dictionary is filled again at each call, so a caller that holds it sees later amounts, and
  // a record that can't be found any more keeps its last one.
  if (!controlData_) controlData_ = New<Dictionary>();
  for (ReferenceGetter& getter : controlRefs) {
    Data* record = getter.Data();
    if (!record) continue;
    IReference* reference = record->Reference();
    const std::string code = reference ? reference->ShortCode() : "";
    // Goes by the short code, or by the reference id when there is none. Of two records with the
    // same code the later one remains.
    controlData_->Set(code.empty() ? getter.referenceId : code, record->AmountValue());
  }
  return controlData_;
}

void ProfileBase::Check(engine::Faults& faults) {
  // Just this class can tell which types have a file; with any other service nothing is checked.
  auto* files = As<Morvik::Files>(Files());
  if (!files) return;
  // Asks GetCollections directly, which leaves the kept list unfilled.
  for (DataCollection* collection : GetCollections()) {
    if (files->Binding(collection->ReferenceType())) continue;
    faults.push_back(
        engine::Text::Format("The records of {0} would never be saved: Files has no file for them",
                             engine::ToText(collection->ReferenceType())));
  }
}

void ProfileBase::Describe(engine::Type& type) {
  type.Field("registrationDate", &ProfileBase::registrationDate);
  type.Field("autoSaveInterval", &ProfileBase::autoSaveInterval);
  type.Field("waitForServer", &ProfileBase::waitForServer);
  type.Field("ignoreKeys", &ProfileBase::ignoreKeys);
  type.Field("controlRefs", &ProfileBase::controlRefs);
  type.Field("preLoadingInterval", &ProfileBase::preLoadingInterval);
  type.Rule<&ProfileBase::Check>();
}
ENGINE_TYPE(ProfileBase)

}  // namespace Morvik
