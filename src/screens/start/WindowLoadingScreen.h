#pragma once

#include <string>

#include "ui/pages/Page.h"
#include "ui/windows/Window.h"

namespace engine {
class Image;
class Slider;
class TextGraphic;
}  // namespace engine

namespace Morvik {
class DataBool;
}  // namespace Morvik

namespace Morvik::COMMON {

// The first page of every game. It shows how far the profile has loaded, and then leads to the page of
// consent or, where that is given or not asked for, to the start page. LoadingScreenFinalized tells which.
class WindowLoadingScreen : public Window {
 public:
  Ref<engine::Slider> loadingProgressSlider;
  Ref<engine::Image> fillImage;
  Ref<engine::TextGraphic> percentText;
  std::string dataPrivacyBoolId = "bools.privacyPolicy";  // without such a record nobody is asked
  Page startPage = Page::Base;
  Ref<engine::Image> backImage;
  bool setPageOnNext = true;  // else that is left to who hears LoadingScreenFinalized

  void Reaction(Message message, const Params& parameters) override;
  // From 0 to 1.
  virtual void LoadingProgress(float progress);
  virtual void ToNext(bool afterAgree);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDestroyed() override;
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;

  Link<DataBool> dataPrivacyPolicy;  // as the last ToNext found it

 private:
  void Appear();
};

}  // namespace Morvik::COMMON
