#pragma once

#include <string>
#include <vector>

#include "core/messages/Message.h"
#include "ui/controls/UIButtonBase.h"
#include "world/events/GameEventProcessor.h"

namespace engine {
class TextGraphic;
}  // namespace engine

namespace Morvik {

class MessageBoxParams;
class ReferenceActionBase;

// Gives the reward of an action for watching a video.
class UIButtonADS : public UIButtonBase {
 public:
  std::string actionId = "actions.getfreepeoples";
  std::string strKeyOnFail = "caption_ads_no_available";  // empty: no warning
  bool showWindow = true;
  bool showNotification = true;
  std::vector<GameEventProcessor> additionalBonus;  // each that runs multiplies the reward
  Ref<engine::TextGraphic> amountText;
  bool amountWithPlus = true;
  bool oneTimeUse = false;
  Message messageOnComplete = Message{-1};  // published with the action's id; -1: none
  Ref<MessageBoxParams> warningParams;

  void OnClick() override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  class Viewing;

  Link<ReferenceActionBase> referenceAction_;
};

}  // namespace Morvik
