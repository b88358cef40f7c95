#include "online/backend/data/ReferenceSender.h"

#include "core/debug/DebugTools.h"
#include "core/routines/ICoroutines.h"
#include "core/services/ExtensionsBase.h"
#include "data/files/JsonHelper.h"
#include "data/profile/ProfileBase.h"
#include "data/records/DataCollection.h"
#include "online/backend/PlayFabRequestBase.h"
#include "online/backend/data/UnsavedMark.h"

namespace Morvik {

void ReferenceSender::Watch() {
  auto* collection = ExtensionsBase::GetDatas<DataCollection>(type);
  if (!collection) return;
  collection->OnChangedCollection.Remove(this, &ReferenceSender::SetChanged);
  collection->OnChangedCollection.Add(this, &ReferenceSender::SetChanged);
}

void ReferenceSender::Attach() {
  collection_ = ExtensionsBase::GetDatas<DataCollection>(type);
  if (!collection_) return;
  playerId_ = PlayFabRequestBase::MyPlayFabId();
  Watch();
  if (ICoroutines* runner = BehaviourBase::Coroutines()) runner->StartStaticCoroutine(this, SendChanges());
}

bool ReferenceSender::IsChanged() const {
  ProfileBase* profile = PlayFabRequestBase::DeviceProfile();
  return changed_ || (!isMarked_ && profile && profile->HasSaveFailed());
}

Routine ReferenceSender::SendChanges() {
  while (true) {
    co_await Seconds(saveTimer);
    if (IsChanged()) Send();
  }
}

// After a login to another account, this device's records would overwrite that one's progress.
void ReferenceSender::Send() {
  if (playerId_ == PlayFabRequestBase::MyPlayFabId()) OnChangeCollection(id, collection_);
}

void ReferenceSender::OnChangeCollection(const std::string& key, DataCollection* collection) {
  if (!collection) return;
  changed_ = false;
  engine::TextMap entries{{key, JsonHelper::ToJSON(collection->Serialize())}};
  engine::Backend::Keys removed;
  ProfileBase* profile = PlayFabRequestBase::DeviceProfile();
  isMarked_ = profile && profile->HasSaveFailed();
  if (isMarked_) {
    entries.set(UnsavedMark::key, UnsavedMark::For(++profile->Origin().unsavedUploads));
  } else {
    removed.emplace_back(UnsavedMark::key);
  }
  PlayFabRequestBase::Backend().UpdateUserData(PlayFabRequestBase::MyAuthenticationContext(), entries,
                                               removed, engine::DataPermission::Private, {},
                                               {this, &ReferenceSender::OnError});
}

void ReferenceSender::OnError(const engine::BackendError& error) {
  DebugTools::Error(DebugSubject::DEV1, "Here's some debug information:");
  DebugTools::Error(DebugSubject::DEV1, "{0}", error.Report());
  changed_ = true;
}

void ReferenceSender::Describe(engine::Type& type) {
  type.Field("id", &ReferenceSender::id);
  type.Field("type", &ReferenceSender::type);
  type.Field("saveTimer", &ReferenceSender::saveTimer);
}
ENGINE_TYPE(ReferenceSender)

}  // namespace Morvik
