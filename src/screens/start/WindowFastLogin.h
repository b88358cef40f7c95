#pragma once

#include <string>

#include "data/references/ReferenceGetter.h"
#include "ui/views/UTView.h"
#include "ui/windows/Window.h"

namespace engine {
class Button;
class Image;
}  // namespace engine

namespace Morvik {

// Lets the player give his consent and choose how to sign in; the backend hears that as AuthLogin. A request
// with true asks him to bind his account, or for the reason whose text key it brings. Without, he has come by
// himself and may close the page.
class WindowFastLogin : public Window {
 public:
  Ref<engine::Button> buttonFacebook;
  Ref<engine::Button> buttonGooglePlay;  // on Android
  Ref<engine::Button> buttonGameCenter;  // everywhere else
  Ref<engine::Button> buttonGuest;
  Ref<engine::Button> buttonUrl;
  Ref<engine::Button> acceptPrivacyButton;
  Ref<engine::Image> acceptImage;  // its tick
  Ref<engine::SceneObject> messageBindAccountPlace;
  Ref<engine::SceneObject> warningIcon;
  Ref<engine::SceneObject> loginCaption;
  std::string url;  // of the privacy policy; an empty one opens nothing
  ReferenceGetter dataPrivacyBool{ReferenceType::Bools, "bools.privacyPolicy"};
  Ref<UTView> view;  // carried for others to read

  void Reaction(Message message, const Params& parameters) override;
  void Show(bool show, const Params& parameters = {}) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenDestroyed() override { onScreen = false; }
  void AfterShow(const Params& parameters) override;

 private:
  void Offer(engine::Button* button, StaticType method);
  void ShowReason();
  void ToggleConsent();
  void UpdateState();
  void AllowSignIn(bool allow);
  void SignIn();

  std::string reason_ = "login_bind";  // a text key
  StaticType loginType_ = StaticType::AuthSystemGuest;
};

}  // namespace Morvik
