#pragma once

#include <string>

#include "ui/lists/UIItemType.h"
#include "ui/pages/UIBase.h"

namespace engine {
class SceneObject;
class TextGraphic;
class Type;
}  // namespace engine

namespace Morvik {

class DataTimeBonus;

// Shows how long a timed bonus still runs; while it doesn't, the translation of the label's authored text.
class UIBonusTimer : public UIBase {
 public:
  std::string bonusId = "timeBonuses.speedboost";
  Ref<engine::TextGraphic> textTimer;
  Ref<engine::SceneObject> running;  // shown only as long as the bonus runs

  UIItemType ItemType() const { return UIItemType::InteractiveTimer; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  double Left();
  void Update();
  Routine CountDown();

  std::string label_;
  Link<DataTimeBonus> dataTimeBonus_;
  Routine timerRoutine_;
};

}  // namespace Morvik
