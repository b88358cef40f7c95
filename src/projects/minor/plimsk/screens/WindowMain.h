#pragma once

#include "data/references/ReferenceGetter.h"
#include "ui/windows/Window.h"

namespace engine {
class Button;
class SceneObject;
class TextGraphic;
}  // namespace engine

namespace Morvik::UI::PLIMSK {

// The menu over the next board.
class WindowMain : public Window {
 public:
  Ref<engine::TextGraphic> textLevel;
  Ref<engine::Button> btnSelect;  // the skins
  Ref<engine::Button> btnChest;   // the daily present
  Ref<engine::Button> btnCC;
  Ref<engine::Button> btnScores;
  ReferenceGetter dataCheat;
  Ref<engine::SceneObject> buttonCheat;  // seen by developers only

  void Init() override;
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void AfterShow(const Params& parameters) override;

 private:
  void ShowLevel();
  void ToSkins();
  void ToChest();
};

}  // namespace Morvik::UI::PLIMSK
