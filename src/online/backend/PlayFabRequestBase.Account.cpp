/*
 * Takes over what the backend says of the title and the account. ProcessTitleData compares the
 * build with the versions accepted for the platform and ends the request if it isn't among them.
 * ProcessAccountInfo marks the linked sign-ins and brings the player's name into agreement on both
 * sides, then listens for later changes. From then on OnLoginChanged sends a new name, with
 * displayName as the last name known or sent.
 */
#include "online/backend/PlayFabRequestBase.h"

#include <algorithm>

#include "core/debug/DebugTools.h"
#include "core/debug/IDevelopmentInfo.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/references/ReferenceType.h"
#include "data/values/DataString.h"
#include "engine/device/Device.h"
#include "engine/scene/Client.h"
#include "online/backend/BackendBoxes.h"
#include "online/backend/BackendJson.h"
#include "online/login/IAuth.h"
#include "ui/pages/Page.h"

namespace Morvik {

namespace {

// None where the title names none for this platform.
engine::List* AcceptedVersions(const engine::TextMap& titleData) {
  // For {"android": {"versions": ["1.2", "1.3"]}} an Android device gets the list of two. Every
  // other platform looks under "ios".
  const std::string* text = titleData.find("startData");
  const bool isAndroid = engine::Client::Current().Of<engine::Device>().platform == engine::Platform::Android;
  Dictionary* platforms = text ? BackendJson::ObjectIn(*text) : nullptr;
  return BackendJson::List(BackendJson::Inner(platforms, isAndroid ? "android" : "ios"), "versions");
}

void MarkLinked(StaticType signIn, bool isLinked) {
  if (auto* auth = OptionalServices::ByKey<IAuth>(signIn)) auth->SetAuthentificated(isLinked);
}

}  // namespace

// False means that the request has already ended in OnFailure, so the caller must not go on or
// complete it again. With no list, or no build information to compare, the version passes.
bool PlayFabRequestBase::ProcessTitleData(const engine::TextMap& data) {
  engine::List* accepted = AcceptedVersions(data);
  IDevelopmentInfo* build = accepted ? BehaviourBase::DevelopmentInfo() : nullptr;
  if (!build) return true;
  const std::vector<Value>& versions = accepted->values;
  if (IsDebug()) {
    for (const Value& version : versions) DebugTools::Warning(DebugSubject::DEV1, "Vers: {0}", version);
  }
  // Versions must be equal; there is no order among them. With "1.2" and "1.3" accepted, "1.4" is
  // turned away as well. A list that is present but empty turns away every build.
  if (std::ranges::count(versions, Value(build->Version())) > 0) return true;

  DebugTools::Error(DebugSubject::DEV1, "NEW REQUIRED VERSION AVAILABLE: {0}",
                    versions.empty() ? "NULL" : versions[0].ToText());
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::NewUpdate});
  OnFailure(nullptr);
  return false;
}

bool PlayFabRequestBase::ProcessAccountInfo(const engine::AccountInfo& account) {
  // The account is captured by value because Impose may run this once more after the copy has
  // loaded, when the caller's reference may be gone.
  Impose([account] {
    MarkLinked(StaticType::AuthSystemAndroid, account.hasGoogle);
    MarkLinked(StaticType::AuthSystemFacebook, account.hasFacebook);
    MarkLinked(StaticType::AuthSystemiOS, account.hasGameCenter);
  });
  Shared().titleId = account.titleAccountId;
  displayName = account.displayName;
  dataLogin = ExtensionsBase::GetData<DataString>(ReferenceType::Strings, "strings.login");
  // A game without this record still counts as processed; only the name is left out.
  if (!dataLogin) return true;

  // A name on the backend wins over the device's. If the backend has none, OnLoginChanged offers
  // it the device's name instead.
  Impose([this] { displayName.empty() ? OnLoginChanged() : dataLogin->Set(displayName); });
  dataLogin->OnChangedItem.Add(this, &PlayFabRequestBase::OnLoginChanged);
  return true;
}

void PlayFabRequestBase::OnLoginChanged() {
  // The default is no name the player chose, so it isn't sent. The second test stops a name that
  // was just taken from the backend from being sent back to it.
  if (dataLogin->IsDefault() || dataLogin->Value() == displayName) return;
  // Set before the answer, so a further change event with the same name doesn't send it twice.
  displayName = dataLogin->Value();
  Backend().SetDisplayName(MyAuthenticationContext(), displayName,
                           {this, &PlayFabRequestBase::OnSetNameSuccess},
                           {this, &PlayFabRequestBase::OnFailureChangeLogin});
}

void PlayFabRequestBase::OnFailureChangeLogin(const engine::BackendError& error) {
  displayName.clear();  // so that the same name can be tried again
  BackendBoxes::Warn("message.setname.failed.title", "message.setname.failed.text");
  OnFailure(&error);
}

}  // namespace Morvik
