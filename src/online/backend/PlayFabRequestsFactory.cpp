/*
 * Makes the login request for a given type; casting it to the caller's class is left to the
 * template in the header.
 */
#include "online/backend/PlayFabRequestsFactory.h"

#include "online/login/requests/PlayFabLoginEditorDevice.h"

namespace Morvik {

engine::Object* PlayFabRequestsFactory::DoCreate(ServerRequestType type) {
  return type == ServerRequestType::LoginEditor ? New<PlayFabLoginEditorDevice>() : nullptr;
}

}  // namespace Morvik
