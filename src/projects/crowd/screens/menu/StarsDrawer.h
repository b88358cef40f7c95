#pragma once

#include "data/references/ReferenceGetter.h"
#include "ui/pages/UIBase.h"

namespace engine {
class TextGraphic;
}  // namespace engine

namespace Morvik {

// Shows the player's stars, how many the next level takes, and what that pays.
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
