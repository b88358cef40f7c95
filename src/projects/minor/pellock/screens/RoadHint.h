#pragma once

#include <string>

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"

namespace engine {
class TextGraphic;
}

namespace Morvik::UI::PELLOCK {

// Says on its label what is special about the current road.
//
// A player who has won enough roads of this kind needs no reminder, until he crashes on one.
class RoadHint : public BehaviourBase, public Subscriber {
 public:
  Ref<engine::TextGraphic> text;
  int32_t enough = 0;  // won roads; 0: the label always says it

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void Show();
  bool IsKnown(const std::string& hint) const;
};

}  // namespace Morvik::UI::PELLOCK
