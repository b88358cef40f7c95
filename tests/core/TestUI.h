#pragma once

#include "core/StaticBehaviour.h"
#include "core/StaticType.h"
#include "ui/framework/IUI.h"
#include "ui/framework/Page.h"
#include "ui/framework/PanelType.h"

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
