#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/messages/Subscriber.h"
#include "ui/pages/UIBase.h"

namespace Morvik {

// The kill feed: a line for each BattleMessageRequest, the newest on top.
class PanelBattleChat : public UIBase, public Subscriber {
 public:
  int32_t maxItems = 4;
  float lifeTime = 6;           // of a line, in seconds
  Ref<engine::Transform> root;  // lays the lines out; none: its own

  void Reaction(Message message, const Params& parameters) override;
  std::string Description() override { return "[CapturingPanel] " + object->name; }

  // `team` is the performer's, `sprite` the path of the weapon's picture.
  void AddNewItem(const std::string& performer, const std::string& victim, const std::string& action,
                  int32_t team, bool headshot, const std::string& sprite);
  // It owns the line from now on.
  void AddNewItem(IUIItem* item);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  Routine Expire(Ref<IUIItem> item);

  std::vector<Ref<IUIItem>> items_;  // the newest first
};

}  // namespace Morvik
