/*
 * Uploads changed collections of the player at intervals. A change sets a flag; a coroutine for
 * each attached sender looks at its own flag and, if it is set, sends all flagged senders of the
 * list together. Send writes the device's profile first and then uploads the records along with
 * the marks of the changes. If the upload fails, the flags are set again, so that a later round
 * repeats it.
 */
#include "online/backend/data/ReferenceSender.h"

#include <algorithm>

#include "core/debug/DebugTools.h"
#include "core/routines/ICoroutines.h"
#include "core/services/ExtensionsBase.h"
#include "data/files/JsonHelper.h"
#include "data/profile/ProfileBase.h"
#include "data/records/DataCollection.h"
#include "online/backend/BackendBoxes.h"
#include "online/backend/PlayFabRequestBase.h"
#include "online/backend/data/DeviceMark.h"

namespace Morvik {

void ReferenceSender::Watch() {
  auto* collection = ExtensionsBase::GetDatas<DataCollection>(type);
  if (!collection) return;
  // Attach calls Watch again, so the handler is removed first to keep it from being registered
  // twice.
  collection->OnChangedCollection.Remove(this, &ReferenceSender::OnChange);
  collection->OnChangedCollection.Add(this, &ReferenceSender::OnChange);
}

void ReferenceSender::OnChange() {
  SetChanged();
  // Changes made while the player isn't acting are uploaded too, but don't count among the
  // device's changes.
  if (PlayFabRequestBase::IsPlayerActing())
    PlayFabRequestBase::DeviceProfile()->Origin().changes.Add(DeviceMark::Own());
}

void ReferenceSender::Attach(const Senders& all) {
  collection_ = ExtensionsBase::GetDatas<DataCollection>(type);
  if (!collection_) return;
  playerId_ = PlayFabRequestBase::MyPlayFabId();
  Watch();
  if (ICoroutines* runner = BehaviourBase::Coroutines()) runner->StartStaticCoroutine(this, SendChanges(all));
}

// The list is taken by value, because the coroutine outlives the call that started it.
Routine ReferenceSender::SendChanges(Senders all) {
  while (true) {
    co_await Seconds(saveTimer);
    // With two senders changed, the first timer to run out sends both; the second then finds its
    // flag cleared and sends nothing.
    if (IsChanged()) SendChanged(all);
  }
}

void ReferenceSender::SendChanged(const Senders& senders) {
  Senders changed;
  std::ranges::copy_if(senders, std::back_inserter(changed), &ReferenceSender::IsChanged);
  Send(changed);
}

void ReferenceSender::Send(const Senders& senders) {
  Senders sent;
  engine::TextMap entries;
  for (ReferenceSender* sender : senders) {
    // After a login to another account, this device's records would overwrite that one's progress.
    if (!sender->collection_ || sender->playerId_ != PlayFabRequestBase::MyPlayFabId()) continue;
    engine::Log::Guard(sender, [&] {  // a faulty one must not stop the others
      sender->OnChangeCollection(entries);
      sent.emplace_back(sender);
    });
  }
  if (sent.empty()) return;
  ProfileBase* profile = PlayFabRequestBase::DeviceProfile();
  // The save has to come before the entries are built, since its failure adds a mark that must go
  // along with this upload.
  if (profile->AllowSave()) profile->SaveImmediate();
  // Without these, the next run would count up to the same number again.
  if (profile->HasSaveFailed()) profile->Origin().changes.Add(DeviceMark::OfRun());
  for (const auto& [key, value] : DeviceMark::Entries(profile->Origin().changes)) entries.set(key, value);
  const auto onError = [sent](const engine::BackendError& error) {
    // Captured by value, the references keep the senders alive until the answer comes.
    for (ReferenceSender* sender : sent) sender->changed_ = true;
    if (error.message == engine::BackendError::lacksChanges) return BackendBoxes::TellOfOtherDevice();
    DebugTools::Error(DebugSubject::DEV1, "Here's some debug information:");
    DebugTools::Error(DebugSubject::DEV1, "{0}", error.Report());
  };
  PlayFabRequestBase::Backend().UpdateUserData(PlayFabRequestBase::MyAuthenticationContext(), entries, {},
                                               engine::DataPermission::Private, {},
                                               {sent.front().Get(), onError});
}

// Looks the collections up by type, so it works before Attach, and leaves the flags alone.
engine::TextMap ReferenceSender::RecordsOf(const Senders& senders) {
  engine::TextMap records;
  for (ReferenceSender* sender : senders) {
    if (auto* collection = ExtensionsBase::GetDatas<DataCollection>(sender->type))
      records.set(sender->id, JsonHelper::ToJSON(collection->Serialize()));
  }
  return records;
}

void ReferenceSender::OnChangeCollection(engine::TextMap& upload) {
  // Cleared when the records are taken, not when the answer arrives: a change made during the
  // upload sets it again and is sent next time.
  changed_ = false;
  upload.set(id, JsonHelper::ToJSON(collection_->Serialize()));
}

void ReferenceSender::Describe(engine::Type& type) {
  type.Field("id", &ReferenceSender::id);
  type.Field("type", &ReferenceSender::type);
  type.Field("saveTimer", &ReferenceSender::saveTimer);
}
ENGINE_TYPE(ReferenceSender)

}  // namespace Morvik
