#pragma once

#include <string>

#include "online/backend/PlayFabRequestBase.h"

namespace Morvik {

// Calls a cloud function. The callback hears whether it went well, and the answer if that is an object.
class PlayFabRunScriptRequest : public PlayFabRequestBase {
 public:
  // Without data the function gets no arguments.
  PlayFabRunScriptRequest(std::string functionName, engine::Event<bool, Dictionary*> callback,
                          Dictionary* data)
      : functionName_(std::move(functionName)), dict_(data), callback_(std::move(callback)) {}

  // For a function whose answer nobody waits for.
  static void Run(const std::string& functionName, Dictionary data);
  // For one that changes what the player owns: the call is kept until the backend has answered it, be it
  // after a restart, when there is no callback any more.
  static void Keep(const std::string& functionName, engine::Event<bool, Dictionary*> callback,
                   Dictionary* data);

  std::string RequestName() override { return "RunScript (" + functionName_ + ")"; }
  void Do() override;

 private:
  void OnResult(const engine::FunctionResult& result);
  void OnError(const engine::BackendError& error);

  const std::string functionName_;
  const Ref<Dictionary> dict_;
  const engine::Event<bool, Dictionary*> callback_;
  bool isKept_ = false;
};

}  // namespace Morvik
