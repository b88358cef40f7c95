#pragma once

#include <string>
#include <vector>

#include "core/messages/Subscriber.h"
#include "ui/pages/UIBase.h"

namespace Morvik {

class TimeBonusLogic;

// The countdowns of the bonuses that the player's crowd has.
class PanelBonuses : public UIBase, public Subscriber {
 public:
  Ref<engine::Rectangle> root;

  void Reaction(Message message, const Params& parameters) override;
  std::string Description() override { return description_; }
  void SetDescription(const std::string& description) override { description_ = description; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

 private:
  struct Timer {
    Ref<TimeBonusLogic> bonus;
    Ref<IUIItem> item;
  };

  void Clear();

  std::vector<Timer> items_;  // one for each bonus of the match, which serves all its runs
  std::string description_;
};

}  // namespace Morvik
