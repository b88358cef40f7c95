#pragma once

#include <string>
#include <vector>

#include "core/messages/Subscriber.h"
#include "projects/crowd/corvandel/CellDirection.h"
#include "ui/pages/UIBase.h"

namespace Morvik::UI::CORVANDEL {

// The kill feed: a line for each BattleMessage.
class PanelBattleChatCorvandel : public UIBase, public Subscriber {
 public:
  Ref<engine::Rectangle> itemsRoot;
  int32_t maxChatItems = 4;
  CellDirection direction = CellDirection::Down;

  void Reaction(Message message, const Params& parameters) override;
  std::string Description() override { return description_; }
  void SetDescription(const std::string& description) override { description_ = description; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

 private:
  void AddLine(const Params& parameters);

  std::vector<Ref<IUIItem>> items_;  // the oldest first; some may have gone by themselves
  std::string description_;
};

}  // namespace Morvik::UI::CORVANDEL
