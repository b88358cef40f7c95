/*
 * Hands one request over to the link request of its platform: Android leads to Google, iOS to Game
 * Center, Facebook to Facebook. With another value, such as the guest, Do returns after the base's
 * Do and links nothing.
 */
#include "online/login/binding/PlayFabBindRequestSwitcher.h"

#include "online/login/binding/PlayFabBindFacebookAccountRequest.h"
#include "online/login/binding/PlayFabBindGameCenterAccountRequest.h"
#include "online/login/binding/PlayFabBindGoogleAccountRequest.h"

namespace Morvik {

void PlayFabBindRequestSwitcher::Do() {
  PlayFabRequestBase::Do();
  switch (authSystem) {
    case StaticType::AuthSystemAndroid:
      return New<PlayFabBindGoogleAccountRequest>(authSystem)->Do();
    case StaticType::AuthSystemiOS:
      return New<PlayFabBindGameCenterAccountRequest>(authSystem)->Do();
    case StaticType::AuthSystemFacebook:
      return New<PlayFabBindFacebookAccountRequest>(authSystem)->Do();
    default:
      return;
  }
}

}  // namespace Morvik
