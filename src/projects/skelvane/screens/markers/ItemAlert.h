#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Pointer.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
class Group;
class Image;
class Rectangle;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class ColorGetter;
class IAlertPoint;
class IUnitController;
class SoundGetter;

// An arrow around the middle of the screen that points to a noise, or the hunter's heartbeat as a survivor
// feels it. It takes a press at once, since it turns away from the finger with whoever makes the noise.
class ItemAlert : public ListItem, public engine::HandlesPointerDown {
 public:
  Ref<engine::Image> alertIcon;
  std::vector<Ref<engine::Image>> directionalArrows;  // they take the icon's colour
  Ref<engine::Rectangle> rotator;
  float add = 0;  // degrees by which the camera is turned
  Ref<engine::Group> alpha;
  Ref<engine::Button> button;
  Ref<UTView> view;                // Open is a heartbeat, Custom1 the flashing of a noise
  Ref<engine::TextGraphic> value;  // the distance to the hunter
  Ref<engine::Image> valueBg;
  Ref<engine::SceneObject> senseGO;  // the mark of a heartbeat
  Ref<ColorGetter> messageShowColor;
  Ref<ColorGetter> positiveColor, negativeColor;  // of an alert that a survivor, or the hunter, can answer
  Ref<SoundGetter> soundSurvivorClick, soundManiacClick;

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemAlert; }
  bool IsHeart();
  void WhenPressed(const engine::Pointer& pointer) override;

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;
  void WhenDestroyed() override;

 private:
  void OnAlert(bool interact);
  void OnAlertStop();
  void ShowHeartbeat(IUnitController* unit);
  bool IsHeardBy(IUnitController* unit);
  bool IsOwnWork(IUnitController* unit);
  void ShowNoise(IUnitController* unit);
  float ShowTimeFor(IUnitController* unit);
  Routine HideAfter(float time);
  void SetShown(bool shown);
  void AdjustPace();
  float DistanceTo(IUnitController* unit);
  void Turn(float angle);
  void OnViewAnimationComplete(UTView* source, UIAnimationEvent event);

  Link<IAlertPoint> alert_;
  Routine showing_;
  bool isPointing_ = false;  // at its alert, in each frame
  bool first_ = true;
  bool interact_ = false;       // the player may answer the last alert
  std::optional<float> angle_;  // of the rotator
  int32_t alertSkip_ = 0;       // heartbeats so far: every other one pulses, unless the hunter is near
};

}  // namespace Morvik
