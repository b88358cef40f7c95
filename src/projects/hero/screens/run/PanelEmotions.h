#pragma once

#include <vector>

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"
#include "ui/lists/IUIItem.h"
#include "ui/pages/Page.h"

namespace engine {
class Canvas;
}

namespace Morvik {

// Speech bubbles over the figures of a run. It answers ShowEmotion.
class PanelEmotions : public BehaviourBase, public Subscriber {
 public:
  float showTime = 2;  // seconds
  Ref<engine::Canvas> canvas;
  // Until a run has been paid they lie above the coins, which would hide the words. Elsewhere pages lie above
  // them.
  int32_t orderInRun = 0;

  std::string Description() override { return "[PanelEmotions] " + object->name; }
  // The key of a text or a sprite, the figure and the seconds (0: the usual time); or true, to end them all.
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void SetOrder(Page page);
  Routine Show(UIItemType type, Params parameters, float time);
  void EndAll();

  std::vector<Ref<IUIItem>> bubbles_;
  int32_t usualOrder_ = 0;
};

}  // namespace Morvik
