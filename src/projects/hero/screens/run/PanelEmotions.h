#pragma once

#include <vector>

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"
#include "ui/lists/IUIItem.h"

namespace Morvik {

// Speech bubbles over the figures of a run. It answers ShowEmotion.
class PanelEmotions : public BehaviourBase, public Subscriber {
 public:
  float showTime = 2;  // seconds

  std::string Description() override { return "[PanelEmotions] " + object->name; }
  // The key of a text or a sprite, the figure and the seconds (0: the usual time); or true, to end them all.
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  Routine Show(UIItemType type, Params parameters, float time);
  void EndAll();

  std::vector<Ref<IUIItem>> bubbles_;
};

}  // namespace Morvik
