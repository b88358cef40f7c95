/*
 * Gathers the sign-in services for the running platform and passes a sign-in on to each of them.
 * WhenCreated adds the platform's type to the list before WhenStarted calls Init, which fills
 * authDict_; Authentification reaches the services through that map.
 */
#include "online/login/AuthSystem.h"

#include "core/services/OptionalServices.h"
#include "engine/device/Device.h"
#include "engine/scene/Client.h"

namespace Morvik {

void AuthSystem::WhenCreated() {
  AuthSystemBase::WhenCreated();
  const engine::Platform platform = engine::Client::Current().Of<engine::Device>().platform;
  if (platform == engine::Platform::Android) authSystems.push_back(StaticType::AuthSystemAndroid);
  if (platform == engine::Platform::IOS) authSystems.push_back(StaticType::AuthSystemiOS);
}

void AuthSystem::Init() {
  for (Morvik::StaticType type : authSystems) {
    auto* service = OptionalServices::ByKey<IAuth>(type);
    // Makes Init repeatable: a service is set up once, and one that was not found can be added by
    // a later call.
    if (!service || authDict_.contains(type)) continue;
    authDict_.set(type, service);
    service->Init();
  }
}

void AuthSystem::Authentification(const engine::Event<Dictionary*>& onResult) {
  AuthSystemBase::Authentification(onResult);
  for (auto [type, service] : authDict_) {
    if (service) service->Authentification(onResult);
  }
}

void AuthSystem::Describe(engine::Type& type) { type.Field("authSystems", &AuthSystem::authSystems); }
ENGINE_TYPE(AuthSystem)

}  // namespace Morvik
