/*
 * Sends the device's id as the proof of a login, under the kind that the subclass's Kind returns,
 * and passes both callbacks on.
 */
#include "online/login/requests/PlayFabLoginDevice.h"

#include "engine/device/Device.h"
#include "engine/scene/Client.h"

namespace Morvik {

void PlayFabLoginDevice::Do(engine::Backend::OnResult<engine::LoginResult> onSuccess,
                            engine::Backend::OnError onError) {
  PlayFabRequestBase::Do();
  Backend().LogIn(Kind(), engine::Client::Current().Of<engine::Device>().Id(), std::move(onSuccess),
                  std::move(onError));
}

}  // namespace Morvik
