#pragma once

#include "core/messages/Subscriber.h"
#include "ui/pages/UIBase.h"

namespace engine {
class Image;
}

namespace Morvik {

class DataSlots;
class PanelSlots;
class PanelTrack;
class ReferenceSettingsLevelHelper;

// Shows a player who hasn't touched the screen for a while what he could do next.
class PanelIdle : public UIBase, public Subscriber {
 public:
  Ref<engine::Image> hand;
  int32_t effectTutorialAttention = 1;

  void Reaction(Message, const Params&) override {}
  // Looks for the next useful move and shows it.
  void Check();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;

 private:
  bool MayShow();
  bool ShowMerge();
  bool ShowTrack();
  bool ShowFastBuy();
  void ShowAt(const engine::Vector3& place);
  void Slide(const engine::Vector3& from, const engine::Vector3& to);
  void OnEndTweenHand();

  Link<PanelTrack> panelTrack_;
  Link<PanelSlots> panelSlots_;
  Link<DataSlots> dataSlots_;
  Link<engine::Transform> buttonFastBuy_;
  Ref<ReferenceSettingsLevelHelper> settingsLevelHelper_;
  bool active_ = false;
  float idleTimer_ = 0;
};

}  // namespace Morvik
