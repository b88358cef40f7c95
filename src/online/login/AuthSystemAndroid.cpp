/*
 * Configures the game services and reports their state as sign-in data. The sign-in itself runs in
 * the base class, whose answer comes from GetAuthData here.
 */
#include "online/login/AuthSystemAndroid.h"

#include "engine/outside/signin/GameServices.h"
#include "engine/scene/Client.h"

namespace Morvik {

namespace {

engine::GameServices& PlatformGameServices() { return engine::Client::Current().Of<engine::GameServices>(); }

}  // namespace

void AuthSystemAndroid::Init() {
  engine::Log::Warning("INIT GPG");
  engine::GameServices& services = PlatformGameServices();
  // The server code asked for here is what GetAuthData passes on.
  services.configuration = {.requestServerAuthCode = true, .forceRefresh = false, .scopes = {"profile"}};
  services.debugLog = true;
  services.Activate();
}

void AuthSystemAndroid::SetAuthentificated(bool value) {
  AuthSystemBase::SetAuthentificated(value);
  if (!value && PlatformGameServices().IsAuthenticated()) PlatformGameServices().SignOut();
}

Dictionary* AuthSystemAndroid::GetAuthData() {
  // Replaces the value that OnLoginSuccess stored with the current state of the game services.
  authData->Set("success", PlatformGameServices().IsAuthenticated());
  authData->Set("serverAuthCode", PlatformGameServices().ServerAuthCode());
  return authData;
}

ENGINE_TYPE(AuthSystemAndroid)

}  // namespace Morvik
