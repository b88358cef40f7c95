#pragma once

#include "projects/minor/plimsk/screens/ItemSkinPlimsk.h"
#include "ui/windows/Window.h"

namespace Morvik::UI {

// The notice of a new skin. It leads back to the page that its request names.
class WindowSkinUnlockedPlimsk : public Window {
 public:
  Ref<engine::Button> btnClose;
  Ref<ItemSkinPlimsk> item;

  void Init() override;

  static void Describe(engine::Type& type);

 protected:
  void AfterShow(const Params& parameters) override;

 private:
  void ToBack();

  Page backTo_ = Page::None;
};

}  // namespace Morvik::UI
