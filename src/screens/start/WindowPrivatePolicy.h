#pragma once

#include <string>
#include <vector>

#include "data/references/ReferenceGetter.h"
#include "ui/pages/Page.h"
#include "ui/views/UTView.h"
#include "ui/windows/Window.h"

namespace engine {
class Button;
}  // namespace engine

namespace Morvik {

// Asks for the player's consent. Only its button gives that; the loading screen records it. As a page of the
// start it has `enableEsc` off, or the key would lead past it.
class WindowPrivatePolicy : public Window {
 public:
  Ref<engine::Button> buttonAgree;
  Ref<engine::Button> buttonUrl;
  bool onlyClose = false;  // the button only leads back
  std::string url;  // of the policy. Without one there is nothing to agree to, and the page only welcomes
  // One of the two is shown.
  std::vector<Ref<engine::SceneObject>> consentParts;
  std::vector<Ref<engine::SceneObject>> welcomeParts;
  // Carried for others to read.
  ReferenceGetter dataPrivacyBool{ReferenceType::Bools, "bools.privacyPolicy"};
  Ref<UTView> view;

  void AnimationClose() override;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenDestroyed() override { onScreen = false; }
  void AfterShow(const Params& parameters) override;

 private:
  void OnAgree();
  void ProcessAgreement();

  Page nextPage_ = Page::None;
  bool isAgreeing_ = false;  // the button was pressed, and the closing animation plays
};

}  // namespace Morvik
