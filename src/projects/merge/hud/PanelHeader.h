#pragma once

#include <string>

#include "ui/pages/Page.h"
#include "ui/pages/UIBase.h"

namespace Morvik {

class ItemHeader;

// Makes the header of a window.
class PanelHeader : public UIBase {
 public:
  Ref<engine::Transform> root;
  std::string key = "window_shop_title";
  Morvik::Page page = Morvik::Page::Main;  // where its button leads

  // Made when it is first asked for.
  ItemHeader* Header();
  engine::SceneObject* GetButtonObject();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  Ref<ItemHeader> header_;
};

}  // namespace Morvik
