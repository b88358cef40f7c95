#pragma once

#include <string>

#include "ui/windows/Window.h"

namespace engine {
class Slider;
class TextGraphic;
}  // namespace engine

namespace Morvik {
class DataLong;
class DataResource;
enum class ReferenceType : int32_t;
}  // namespace Morvik

namespace Morvik::UI::RESQUE {

// What stands above all pages: the score, the money and the level, and in a run how far it has come.
class PanelStatesAnimal : public Window {
 public:
  Ref<engine::Rectangle> farmNamePlace;  // hidden
  Ref<engine::Rectangle> progressPlace;
  Ref<engine::TextGraphic> curPoints, bestPoints, levelCaption, starsCaption;
  Ref<engine::Slider> progressSlider;
  Ref<engine::Button> settingsButton;
  // The records that it shows. The progress is in percent.
  std::string pintsResourceId = "resources.points";
  std::string bestPpintsId = "resources.points.best";
  std::string progressLongsId = "longs.progress";
  std::string starsResourceId = "resources.stars";
  std::string levelLongsDataId = "longs.level";
  int32_t starsDigits = 3;  // longer amounts are shortened, as in "2k"

  void Init() override;
  void Reaction(Message message, const Params& parameters) override;
  void UpdateData();
  void UpdateCurrent();
  void UpdateBest();
  void UpdateStars();
  void UpdateLevel();
  void UpdateProgress();
  void OnSettingsClick();
  // For content.
  void SetPause(bool state);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  using Update = void (PanelStatesAnimal::*)();
  // Looks a record up when it is first needed, and from then on follows its changes.
  template <class T>
  T* Fetch(Link<T>& record, ReferenceType type, const std::string& id, Update update);
  DataLong* Progress();
  void ShowProgress(float share);

  Link<DataResource> pointsData_, bestPointsData_, starsData_;
  Link<DataLong> progressData_, levelData_;
};

}  // namespace Morvik::UI::RESQUE
