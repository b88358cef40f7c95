#pragma once

#include "data/references/ReferenceGetter.h"
#include "ui/controls/UIButtonBase.h"

namespace engine {
class TextGraphic;
}

namespace Morvik {

// Opens the surprise boxes that the player has found and left. It is hidden while there are none.
class UIButtonSurprise : public UIButtonBase {
 public:
  ReferenceGetter box;
  Ref<engine::TextGraphic> count;

  void OnTweenComplete() override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void UpdateState();
};

}  // namespace Morvik
