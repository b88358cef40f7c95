#pragma once

#include "ui/framework/lists/IUIItem.h"
#include "ui/framework/lists/UIItemType.h"
#include "ui/framework/pages/UIBase.h"

namespace Morvik {

// Base of the items of lists. A class overrides Initialize, and the other two where it differs.
class ListItem : public UIBase, public virtual IUIItem {
 public:
  void Initialize(const Params&) override {}
  void DestroySelf() override { engine::Scenes::Destroy(object); }
  UIItemType ItemType() override { return UIItemType::None; }

 protected:
  // A number that no other item of this client has.
  int32_t InstanceId();

 private:
  int32_t instanceId_ = 0;
};

}  // namespace Morvik
