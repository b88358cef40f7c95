/*
 * Hands one request over to the unlink request of its platform: Android leads to Google, iOS to
 * Game Center, Facebook to Facebook. With another value, such as the guest, Do returns after the
 * base's Do and unlinks nothing.
 */
#include "online/login/binding/PlayFabUnBindRequestSwitcher.h"

#include "online/login/binding/PlayFabUnBindFacebookAccountRequest.h"
#include "online/login/binding/PlayFabUnBindGameCenterAccountRequest.h"
#include "online/login/binding/PlayFabUnBindGoogleAccountRequest.h"

namespace Morvik {

void PlayFabUnBindRequestSwitcher::Do() {
  PlayFabRequestBase::Do();
  switch (authSystem) {
    case StaticType::AuthSystemAndroid:
      return New<PlayFabUnBindGoogleAccountRequest>(authSystem)->Do();
    case StaticType::AuthSystemiOS:
      return New<PlayFabUnBindGameCenterAccountRequest>(authSystem)->Do();
    case StaticType::AuthSystemFacebook:
      return New<PlayFabUnBindFacebookAccountRequest>(authSystem)->Do();
    default:
      return;
  }
}

}  // namespace Morvik
