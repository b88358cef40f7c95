#pragma once

#include "data/references/ReferenceGetter.h"
#include "ui/pages/UIBase.h"

namespace engine {
class TextGraphic;
}  // namespace engine

namespace Morvik {

// Shows the stars that the player has got since his last level, how many the next one takes, and what that
// pays.
class StarsDrawer : public UIBase {
 public:
  ReferenceGetter getter;
  Ref<engine::TextGraphic> text;
  Ref<engine::TextGraphic> reward;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void Redraw();
};

}  // namespace Morvik
