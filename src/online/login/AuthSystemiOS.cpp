/*
 * Reports the local user's state and id as sign-in data, and leaves the rest to the base class.
 */
#include "online/login/AuthSystemiOS.h"

#include "engine/outside/signin/SignIn.h"

namespace Morvik {

Dictionary* AuthSystemiOS::GetAuthData() {
  authData->Set("success", LocalUser().IsAuthenticated());
  authData->Set("playerId", LocalUser().UserId());
  return authData;
}

ENGINE_TYPE(AuthSystemiOS)

}  // namespace Morvik
