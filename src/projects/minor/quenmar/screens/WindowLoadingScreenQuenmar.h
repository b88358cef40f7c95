#pragma once

#include "engine/scene/Routine.h"
#include "screens/start/WindowLoadingScreen.h"

namespace RUDevuz {
class UTView;
}

namespace Morvik::UI::QUENMAR {

// Leads to the main page, and from there on to another start page, if somebody asks for one.
class WindowLoadingScreenQuenmar : public COMMON::WindowLoadingScreen {
 public:
  Ref<engine::Image> progressBar;
  std::string localized = "caption_loading";  // the text before the per cent
  Ref<RUDevuz::UTView> viewProgress;          // the third item of its set Open takes its width

  void Init() override;
  void Reaction(Message message, const Params& parameters) override;
  void LoadingProgress(float progress) override;
  void ToNext(bool afterAgree) override;

  static void Describe(engine::Type& type);

 private:
  static Routine GoOn(Page page);
};

}  // namespace Morvik::UI::QUENMAR
