#pragma once

#include "data/references/ReferenceGetter.h"
#include "ui/pages/UIBase.h"

namespace engine {
class TextGraphic;
}  // namespace engine

namespace Morvik {

// Shows the player's name, and follows its changes.
class PlayerNameDrawer : public UIBase {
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
