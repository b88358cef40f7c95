#pragma once

#include <cstdint>
#include <vector>

#include "core/messages/Subscriber.h"
#include "engine/maths/Color.h"
#include "engine/scene/SceneObject.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
class Image;
class Rectangle;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class ColorGetter;
class IQuest;
class Quest;
class SoundGetter;

// One objective in the HUD's list, with a point for each of its parts. It announces the objective's
// completion. It is initialised with the objective and its place in the list.
class ItemQuestView : public ListItem, public Subscriber {
 public:
  Ref<engine::Image> questIcon, readyIcon;
  Ref<engine::TextGraphic> caption;                      // the objective's name
  engine::Color readyColor = engine::Color::White();     // of the icon, once it is complete
  Ref<engine::Image> readyColorIndicator;                // neutral while it is open, then good or bad news
  std::vector<Ref<engine::SceneObject>> readyDisablers;  // shown only while it is open
  Ref<engine::Image> pointTemplate;                      // its first child is the mark of a part that is done
  Ref<engine::Rectangle> pointsParent;
  Ref<engine::TextGraphic> value;    // the objective's custom text, in place of the points
  Ref<engine::Image> fill, fillBgr;  // the extra time after its completion
  std::vector<Ref<engine::Image>> situateColoredImages;  // they take the colour of the player's side
  Ref<ColorGetter> survivorColor, maniacColor;
  Ref<SoundGetter> soundOnShow;
  Ref<UTView> viewMain, viewPanel;
  Ref<engine::Button> button;  // without an action

  void Initialize(const Params& parameters) override;
  void Reaction(Message message, const Params& parameters) override;
  // Closes, and goes half a second later.
  void DestroySelf() override;
  UIItemType ItemType() override { return UIItemType::ItemQuestView; }
  int32_t ID() override { return 0; }

  // A negative index keeps its place.
  void UpdateItem(IQuest* quest, int32_t index);

  static void Describe(engine::Type& type);

 protected:
  void WhenDisabled() override;

 private:
  void ShowName();
  void TellHunter();
  void Subscribe();
  void Unsubscribe();
  void OnChange(Quest* quest);
  bool IsDone();
  IQuest* WayOut();
  void UpdateFields();
  void ShowOpen();
  void ShowComplete();
  void ShowReadyMark();
  Routine RunExtraTime(float extraTime);
  void OnViewAnimationComplete(UTView* source, UIAnimationEvent event);
  Routine DestroyLater();
  void TearDown();

  Link<IQuest> quest_;
  std::vector<Ref<engine::Image>> points_;
  bool isComplete_ = false;  // and announced as such
};

}  // namespace Morvik
