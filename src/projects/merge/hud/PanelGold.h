#pragma once

#include <vector>

#include "core/messages/Subscriber.h"
#include "data/stats/SettingName.h"
#include "ui/pages/UIBase.h"

namespace engine {
class TextGraphic;
}

namespace Morvik {

class DataBonusSummary;
class DataResource;
class DataSlots;
class PanelTrack;

// The player's gold and what the track earns in a second. Each text changes ten times a second at most.
class PanelGold : public UIBase, public Subscriber {
 public:
  Ref<engine::TextGraphic> value;
  Ref<engine::TextGraphic> delta;
  Ref<engine::Transform> valueTransform;  // pulses with each change
  Ref<PanelTrack> panelTrack;             // its boost multiplies the earnings
  std::vector<SettingName> settingNames = {SettingName::Speed, SettingName::Earning};
  float step = 0.1f;  // seconds

  void Reaction(Message message, const Params& parameters) override;
  void UpdateEarnings();
  void UpdateGold();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDestroyed() override;

 private:
  void OnUpdate();
  Routine FollowBoosts();
  bool IsDue(double& last) const;

  std::vector<Link<DataBonusSummary>> summaries_;
  Link<DataSlots> dataSlots_;
  Link<DataResource> dataGold_;
  double lastTimeUpdateGold_ = -1;
  double lastTimeUpdateEarning_ = -1;
};

}  // namespace Morvik
