#pragma once

#include <string>

#include "ui/windows/Window.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {
class IPlayerBase;
}

namespace Morvik::CROWD {

// A short notice over the match: who has killed whom. A new one takes the place of the one on show.
class WindowInformer : public Window {
 public:
  Ref<engine::Image> informerIcon;
  Ref<engine::TextGraphic> informerTopText;
  Ref<engine::TextGraphic> informerBottomText;
  int32_t showTimeByDefault = 2;  // seconds

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void AfterShow(const Params& parameters) override;

 private:
  struct Line {
    std::string text;
    engine::Color color{1, 1, 1, 1};
  };

  static void Write(engine::TextGraphic* label, const Line& line);
  void ShowKill(IPlayerBase* victim, IPlayerBase* killer);
};

}  // namespace Morvik::CROWD
