#pragma once

#include <string>
#include <vector>

#include "core/messages/Message.h"
#include "data/levels/MapType.h"
#include "projects/skelvane/screens/frame/WindowSkelvane.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataQuest;
class DataQuestWithDifficulties;
class DataSceneSkelvane;
class ItemQuestSkelvane;

// The banner that announces completed tasks one after the other, in the hub and in a match. No task is
// announced twice.
class WindowQuestsAlertSkelvane : public WindowSkelvane {
 public:
  // A banner shows for as long as its view takes for Open and Close.
  Ref<UTView> viewHangar, viewBattle;
  Ref<ItemQuestSkelvane> questItem;  // in the hub
  Ref<engine::Image> battleIcon;     // in a match
  Ref<engine::TextGraphic> battleText;
  Ref<engine::Button> button;  // opens the tasks

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void Initialize() override;
  void AfterShow(const Params& parameters) override;

 private:
  UTView* View() const { return map_ == MapType::Hangar ? viewHangar : viewBattle; }
  void OnLevelLoaded(DataSceneSkelvane* scene);
  void CheckQueue();
  void Enqueue(DataQuest* task);
  Routine ShowQuests();
  void ShowQuest(DataQuestWithDifficulties* task);
  void OnBannerClick();
  void OnViewEnds(UTView* ended, UIAnimationEvent event);

  std::vector<std::string> shown_, queue_;  // ids of tasks
  MapType map_ = MapType::Hangar;
  bool proceed_ = true;  // no banner is on screen
};

}  // namespace Morvik
