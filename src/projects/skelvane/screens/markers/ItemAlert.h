#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/maths/Rect.h"
#include "engine/maths/Vector2.h"
#include "engine/maths/Vector3.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Pointer.h"
#include "projects/skelvane/screens/markers/WayAhead.h"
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
class IInteractive;
class IUnitController;
class ObjectivePointer;
class SignRoom;
class SoundGetter;

// An arrow around the middle of the screen that points to a noise, or the hunter's heartbeat as a survivor
// feels it. An arrow that can be answered takes a press at once, and also where it was a moment ago, since it
// turns with whoever runs past. It still does so for half a second after it has gone, since nobody reaches
// for it faster, and a press counts as soon as the player has his hands free.
class ItemAlert : public ListItem, public engine::HandlesPointerDown, public engine::PointerFilter {
 public:
  Ref<engine::Image> alertIcon;
  std::vector<Ref<engine::Image>> directionalArrows;  // they take the icon's colour
  Ref<engine::Rectangle> rotator;
  float add = 0;  // degrees by which the camera is turned
  Ref<engine::Group> alpha;
  Ref<engine::Button> button;
  Ref<engine::SceneObject> tapArea;  // all places to which the button may turn
  Ref<engine::SceneObject> key;      // that answers the nearest one
  Ref<engine::Image> timeLeft;       // a ring on the button, which runs out
  Ref<engine::TextGraphic> crier;    // who cries, or that a door keeps a hunter from him
  Ref<UTView> view;                  // Open is a heartbeat, Custom1 the flashing of a noise
  Ref<engine::TextGraphic> value;    // the distance to the hunter
  Ref<engine::Image> valueBg;
  Ref<engine::SceneObject> senseGO;  // the mark of a heartbeat
  Ref<ColorGetter> messageShowColor;
  Ref<ColorGetter> positiveColor, negativeColor;  // of an alert that a survivor, or the hunter, can answer
  Ref<SoundGetter> soundSurvivorClick, soundManiacClick;

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemAlert; }
  bool IsHeart() const;
  // The noise to which it points now, or none.
  IAlertPoint* ShownNoise() const;
  // Who makes the noise; none for a thing.
  IUnitController* Crier() const;
  // It says who cries, say.
  bool IsNameShown() const;
  // The player can tap it now.
  bool IsButton() const;
  // The nearest cry of those that can be answered, which is the one that shows the key.
  static ItemAlert* Nearest(const std::vector<ItemAlert*>& signs);
  // The one that a press of the key means: that one, or else one whose sign has just gone or that he can
  // answer as soon as he has his hands free.
  static ItemAlert* Meant(const std::vector<ItemAlert*>& signs);
  // As by a tap.
  void OnClickAlert();
  void WhenPressed(const engine::Pointer& pointer) override;
  bool CatchesPointer(const engine::Vector2& screen) override;

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;
  void WhenDestroyed() override;

 private:
  enum class Answerable { No, BehindDoor, Yes };

  void OnAlert(bool interact);
  void OnAlertStop();
  void ShowHeartbeat(IUnitController* unit);
  IInteractive* NoisyThing();
  bool IsOwnWork(IUnitController* unit);
  bool IsWayOut();
  bool IsHeardBy(IUnitController* unit);
  static ItemAlert* NearestOf(const std::vector<ItemAlert*>& signs, bool (ItemAlert::*counts)() const);
  bool CanAnswer(IUnitController* unit) const;
  Answerable AnswerNow(IUnitController* unit);
  bool WasOffered() const;
  bool TakesPress() const;
  Routine AnswerWhenFree();
  void Answer(IUnitController* unit);
  void ShowNoise(IUnitController* unit);
  void ReplaceOlderCry();
  void ShowAsButton(IUnitController* unit);
  std::string Words(IUnitController* unit);
  bool IsPrisoners() const;
  bool IsAtHisFeet() const;
  void ShowKey();
  float ShowTimeFor(IUnitController* unit);
  Routine HideAfter(float time);
  void SetShown(bool shown);
  void Rest();
  void BringToFront();
  void AdjustPace();
  float DistanceTo(IUnitController* unit);
  float AngleTo(const engine::Vector3& noise, IUnitController* unit);
  void LookAhead();
  void TurnTowards(float angle);
  void Turn(float angle);
  void ShowDistance(IUnitController* unit, bool isAside);
  void PlaceName(const engine::Vector2& sign, float outside);
  float WayToEdge() const;
  bool IsSourceSeen() const;
  std::vector<engine::Rect> Areas() const;
  bool IsUnderOther() const;
  bool IsBeside(IUnitController* unit);
  void LeaveTrail();
  void OnViewAnimationComplete(UTView* source, UIAnimationEvent event);

  // Where the button was, from the middle of the screen.
  struct Mark {
    engine::Vector2 place;
    float time;
  };

  Link<IAlertPoint> alert_;
  bool isAfterWail_ = false;  // the cry that is shown
  Link<ObjectivePointer> pointer_;
  Link<SignRoom> room_;
  float radius_ = 0;  // from the middle of the screen to the sign
  Routine showing_;
  bool isPointing_ = false;                 // at its alert, in each frame
  bool interact_ = false;                   // the player may answer the last alert
  bool isAnswered_ = false;                 // he has
  Answerable answerable_ = Answerable::No;  // as it shows
  std::optional<float> offeredAt_;          // when he last could
  Routine answer_;                          // to which he waits until he has his hands free
  std::optional<float> angle_;              // of the rotator
  WayAhead way_;
  engine::Vector3 source_;  // of the noise, on the ground
  engine::Vector3 corner_;  // on the way there
  bool isShut_ = false;     // a few steps on
  float nextSearch_ = 0;
  std::vector<Mark> trail_;
  float size_ = 1;
  float wayToEdge_ = 0;    // of the screen, as it shows
  float followedAt_ = 0;   // when the way of a new hunter last led to whoever is heard, or needn't
  int32_t alertSkip_ = 0;  // heartbeats so far: every other one pulses, unless the hunter is near
};

}  // namespace Morvik
