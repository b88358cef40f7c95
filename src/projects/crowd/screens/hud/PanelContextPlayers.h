#pragma once

#include "core/messages/Subscriber.h"
#include "engine/objects/Map.h"
#include "ui/pages/UIBase.h"

namespace Morvik {

// Puts a label over each crowd, and for the player's one a pointer to the nearest bonus.
class PanelContextPlayers : public UIBase, public Subscriber {
 public:
  Ref<engine::Transform> root;
  bool withBonuses = true;

  void Reaction(Message message, const Params& parameters) override;
  std::string Description() override { return "PanelContextPlayers"; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

 private:
  void RaiseOwnLabel();

  engine::Map<int32_t, Ref<IUIItem>> items_;  // by team
  Ref<IUIItem> nearBonus_;
};

}  // namespace Morvik
