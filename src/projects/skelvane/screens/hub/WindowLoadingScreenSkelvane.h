#pragma once

#include <string>
#include <vector>

#include "engine/objects/Type.h"
#include "screens/start/WindowLoadingScreen.h"
#include "ui/views/UTView.h"

namespace engine {
class TextGraphic;
}  // namespace engine

namespace Morvik {

// The first page. Its bar shows the device's files and then the backend as one climb, above changing tips.
class WindowLoadingScreenSkelvane : public COMMON::WindowLoadingScreen {
 public:
  Ref<engine::TextGraphic> loadingProgressText;  // the text that comes with the progress, if any
  Ref<engine::TextGraphic> helperMessage;        // the tip
  std::vector<std::string> helperMessageKeys;
  Ref<engine::TextGraphic> mapName;
  Ref<UTView> view;           // the next page opens when it has played Actuate
  float firstPercent = 0.3f;  // the share of the bar that the device's files take

  void Reaction(Message message, const Params& parameters) override;
  void ToNext(bool afterAgree) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;

 private:
  void OnViewEventEnd(UTView* completed, UIAnimationEvent event);
  void OnNext();
  void RestartTips();
  // No tip comes again before all have been shown.
  std::string DrawTip();
  Routine RotateTips();

  std::vector<std::string> fullKeys_;  // the tips not yet shown
  Routine helperPlay_;
  bool isLanguageKnown_ = false;
};

}  // namespace Morvik
