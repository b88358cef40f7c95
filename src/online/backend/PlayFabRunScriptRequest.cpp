/*
 * Sends one call of a cloud function to the backend and hands its outcome to a callback. Run and
 * Keep build a request and start it with Do, which picks the backend's plain or kept call. The
 * backend then answers through OnResult, where the function itself may still report an error, or
 * through OnError. Both tell the callback first and end the request afterwards.
 */
#include "online/backend/PlayFabRunScriptRequest.h"

#include "core/debug/DebugTools.h"
#include "data/files/JsonHelper.h"
#include "data/profile/ProfileBase.h"
#include "engine/files/Json.h"
#include "engine/objects/Text.h"

namespace Morvik {

namespace {

constexpr size_t longestError = 200;  // in the log

// An empty answer gives null without a warning, a number or a list gives null with one. So the
// callback can hear true together with a null dictionary.
Dictionary* ObjectAnswered(const std::string& json) {
  const Value answer = json.empty() ? Value() : JsonHelper::Deserealize(json);
  auto* object = As<Dictionary>(answer.Get<engine::Object>());
  if (!object && !answer.IsNone())
    DebugTools::Warning(DebugSubject::DEV1, "Type of Result function: {0}", answer.TypeName());
  return object;
}

}  // namespace

void PlayFabRunScriptRequest::Run(const std::string& functionName, Dictionary data) {
  // The empty event is what OnResult tests for, to skip reading an answer that has no listener.
  New<PlayFabRunScriptRequest>(functionName, engine::Event<bool, Dictionary*>(),
                               New<Dictionary>(std::move(data)))
      ->Do();
}

void PlayFabRunScriptRequest::Keep(const std::string& functionName, engine::Event<bool, Dictionary*> callback,
                                   Dictionary* data) {
  auto* request = New<PlayFabRunScriptRequest>(functionName, std::move(callback), data);
  // Must be set before Do, which reads it both for the player id and for the choice of the
  // backend's function.
  request->isKept_ = true;
  request->Do();
}

void PlayFabRunScriptRequest::Do() {
  PlayFabRequestBase::Do();
  // A copy of its own: the account filled in below counts for this call only. A call that isn't
  // kept goes out with an empty id if there is no login yet.
  engine::BackendSession session = MyAuthenticationContext();
  // Before the login, he plays for the account that the device had last.
  if (session.playerId.empty() && isKept_ && DeviceProfile())
    session.playerId = DeviceProfile()->Origin().account;
  const auto run = isKept_ ? &engine::Backend::KeepFunction : &engine::Backend::RunFunction;
  (Backend().*run)(session, functionName_, dict_ ? engine::Json::Write(dict_, engine::Json::Compact) : "",
                   {this, &PlayFabRunScriptRequest::OnResult}, {this, &PlayFabRunScriptRequest::OnError});
}

void PlayFabRunScriptRequest::OnResult(const engine::FunctionResult& result) {
  // An error here comes from the function, so the request as such still ends with OnSuccess below.
  if (result.error.empty()) {
    if (IsDebug()) {
      DebugTools::Warning(DebugSubject::DEV1, "ExecuteCloudScript Success: {0} ===> {1}", functionName_,
                          JsonHelper::ToJSON(dict_));
    }
    if (!callback_.IsEmpty()) callback_.CallGuarded(true, ObjectAnswered(result.json));
  } else {
    DebugTools::Error(DebugSubject::DEV1, "{0} Failure! ===>>>{1}", ToString(),
                      engine::Text::Left(result.error, longestError));
    callback_.CallGuarded(false, nullptr);
  }
  // Also after a function that has failed: the start-up doesn't wait for an answer that nobody reads.
  OnSuccess();
}

void PlayFabRunScriptRequest::OnError(const engine::BackendError& error) {
  callback_.CallGuarded(false, nullptr);
  OnFailure(&error);
}

}  // namespace Morvik
