#pragma once

#include "data/stats/SettingName.h"
#include "ui/pages/UIBase.h"

namespace engine {
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataBonusSummary;

// The factor of all bonuses for one stat: "x1.25". Without any it stays as it is.
class PanelBuff : public UIBase {
 public:
  Ref<engine::TextGraphic> value;
  SettingName settingName = SettingName::Speed;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDestroyed() override;

 private:
  void Show();

  Link<DataBonusSummary> summary_;
};

}  // namespace Morvik
