#pragma once

#include <string>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/values/DataBool.h"
#include "data/values/DataLong.h"
#include "data/values/DataString.h"
#include "economy/resources/DataResource.h"
#include "engine/objects/Text.h"
#include "online/backend/PlayFabAPI.h"
#include "tests/support/BackendGame.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/MessageRecorder.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

// Short ways to the records of the current client, and to its UI.
namespace Morvik::OnlineRecords {

using engine::ExpectedError;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using Call = BackendClient::Call;
using Trouble = BackendClient::Trouble;

inline DataResource* Amount(const std::string& name) {
  return ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources." + name);
}
inline DataLong* Counter(const std::string& name) {
  return ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs." + name);
}
inline DataBool* Flag(const std::string& name) {
  return ExtensionsBase::GetData<DataBool>(ReferenceType::Bools, "bools." + name);
}
inline DataString* Words(const std::string& name) {
  return ExtensionsBase::GetData<DataString>(ReferenceType::Strings, "strings." + name);
}
inline Page CurrentPage() { return BehaviourBase::UI()->CurrentPage(); }
inline void Tell(Message message, const Params& parameters = {}) {
  ExtensionsBase::Reaction(StaticType::UI, message, parameters);
}

// The next so many calls of that name fail.
inline std::function<Trouble(const Call&)> Failing(std::string name, int32_t times = INT32_MAX) {
  return [=](const Call& call) mutable { return Trouble{.fails = call.name == name && times-- > 0}; };
}

// Runs a new client, which doesn't log in by itself, until its profile is loaded and the sign-in page asks.
inline void StopAtLogin(BackendClient& client) {
  client.Server()->autoLogin = {ReferenceType::Bools, "bools.auth.google"};  // it is off
  while (CurrentPage() != Page::Login && client.clock.Now() < 2) client.driver.Frame();
  client.TakeCalls();
}

}  // namespace Morvik::OnlineRecords
