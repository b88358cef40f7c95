#pragma once

#include "core/services/StaticBehaviour.h"
#include "core/services/StaticType.h"
#include "ui/framework/pages/IUI.h"
#include "ui/framework/pages/Page.h"
#include "ui/framework/windows/PanelType.h"

namespace Morvik {

// A UI service without a screen: what reaches it goes on to all its subscribers.
class TestUI : public StaticBehaviour, public virtual IUI {
 public:
  Morvik::StaticType StaticType() override { return StaticType::UI; }
  void Reaction(Message message, const Params& parameters) override { Event(message, parameters); }

  Page LastPage() override { return Page::None; }
  PanelType CurrentPanel() override { return PanelType::None; }
  engine::Transform* Root() override { return transform; }
  Page CurrentPage() override { return Page::Base; }
  float K() override { return 1; }
  UTResolutionParams* ResolutionParameters() override { return nullptr; }
};

}  // namespace Morvik
