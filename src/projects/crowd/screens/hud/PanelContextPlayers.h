#pragma once

#include <vector>

#include "core/messages/Subscriber.h"
#include "engine/objects/Map.h"
#include "ui/pages/UIBase.h"

namespace Morvik {

class PlayerCrowd;
class ScreenPointer;

// Puts a label over each crowd, and for the player's one a pointer to the nearest bonus.
class PanelContextPlayers : public UIBase, public Subscriber {
 public:
  Ref<engine::Transform> root;
  bool withBonuses = true;
  std::vector<Ref<engine::Rectangle>> avoided;  // panels beside which the labels stay
  Ref<engine::Transform> avoidedMarks;          // likewise, but each of its children

  // In the order in which they take their places: the player's first.
  const std::vector<Ref<ScreenPointer>>& Pointers() const { return pointers_; }

  void Reaction(Message message, const Params& parameters) override;
  std::string Description() override { return "PanelContextPlayers"; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

 private:
  IUIItem* Create(UIItemType type, PlayerCrowd* player);
  void RaiseOwnLabel();

  engine::Map<int32_t, Ref<IUIItem>> items_;  // by team
  Ref<IUIItem> nearBonus_;
  std::vector<Ref<ScreenPointer>> pointers_;
};

}  // namespace Morvik
