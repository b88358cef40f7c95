#pragma once

#include "data/references/ReferenceGetter.h"
#include "ui/pages/UIBase.h"

namespace engine {
class TextGraphic;
}  // namespace engine

namespace Morvik {

// Shows the player's stars, and how many the next level takes.
class StarsDrawer : public UIBase {
 public:
  ReferenceGetter getter;
  Ref<engine::TextGraphic> text;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void Redraw();
};

}  // namespace Morvik
