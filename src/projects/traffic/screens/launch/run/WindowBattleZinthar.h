#pragma once

#include "ui/windows/UTWindow.h"

namespace engine {
class TextGraphic;
}

namespace Morvik {
class DataChallengesVelkarro;
class ICarStatistics;
class IStatisticData;
class IUICarControl;
enum class GamePhase : int32_t;
}  // namespace Morvik

namespace Morvik::UI::ZINTHAR {

// The HUD of a launch: the task, the score, and the controls that the player has chosen.
class WindowBattleZinthar : public UTWindow {
 public:
  // A way to drive, by its number.
  struct VariantPair {
    int64_t id = -1;
    Ref<engine::Rectangle> rect;

    static void Describe(engine::Type& type);
  };

  Ref<engine::Rectangle> rectFlyStick;
  std::vector<int64_t> stickModes;  // ways to drive in which the stick is there all the time
  Ref<engine::TextGraphic> textTryCounter;
  Ref<engine::TextGraphic> textScore;
  Ref<engine::TextGraphic> textScoreCaption;
  Ref<engine::TextGraphic> textTaskDescription;
  Ref<engine::Rectangle> rectTaskCompleteIcon;
  Ref<engine::TextGraphic> textSubTaskDescription;
  Ref<engine::Rectangle> rectSubTaskCompleteIcon;
  std::string stringAdditionalTaskKey = "label_additional_task";
  ReferenceGetter longsControlVariant;  // the chosen number, for the variants
  std::vector<VariantPair> variants;
  Ref<engine::Rectangle> defaultVariant;
  ReferenceGetter longUIVariant;  // and for the stick

  void Reaction(Message message, const Params& parameters) override;
  // A launch isn't left without a question: this opens the pause menu.
  void Close(float timeout = -1, const Params& parameters = {}) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;
  void WhenEnabled() override;
  void WhenDestroyed() override;
  void AfterShow(const Params& parameters) override;

 private:
  const std::vector<IUICarControl*>& Controls();
  void Follow(IStatisticData* statistics);
  void Unfollow();
  void UpdateData();
  void UpdateAttempts(float value);
  void UpdateScore(float);
  void UpdateTarget();
  void UpdateState(GamePhase phase);
  void UpdateVariant();
  bool CheckStick();

  GamePhase phase_;
  Ref<IStatisticData> statistics_;
  Ref<ICarStatistics> carStatistics_;
  std::vector<IUICarControl*> controls_;
  Link<DataChallengesVelkarro> dataLevels_;
};

}  // namespace Morvik::UI::ZINTHAR
