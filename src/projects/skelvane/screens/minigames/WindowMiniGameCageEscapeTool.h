#pragma once

#include <vector>

#include "engine/maths/Color.h"
#include "projects/skelvane/screens/minigames/WindowManagedAction.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
class Image;
class Rectangle;
class SceneObject;
}  // namespace engine

namespace Morvik {

class ICage;
class SoundGetter;

// The prisoner's rhythm game. Marks of two colours scroll through a zone, where he hits them with the button
// of their colour. Some hits open a lock, and each lock takes two seconds off his rescue.
class WindowMiniGameCageEscapeTool : public WindowManagedAction {
 public:
  Ref<engine::Rectangle> itemsRoot;  // of the locks
  Ref<UTView> viewPanelMain, viewButton1, viewButton2;
  Ref<engine::Button> button1, button2, buttonClose;
  Ref<SoundGetter> soundArrowSuccess;  // for each hit
  Ref<engine::Rectangle> itemsParent;  // the strip; its parent is 1000 wide, and both count from the left
  Ref<engine::Rectangle> target;       // the zone, in the middle of the strip's parent
  Ref<engine::Rectangle> streakTapRect, streakChainRect;
  Ref<engine::Rectangle> lockTemplate;  // with a view in or below it
  Ref<engine::Image>
      markTemplate;  // with a Group; child 0 is the arrow, and child 1 is shown on a mark that needs two hits
  engine::Color color1 = engine::Color::White();
  engine::Color color2 = engine::Color::White();

  void OnClick1() { Press(color1, viewButton1); }
  void OnClick2() { Press(color2, viewButton2); }
  // Enough hits in a row for a bonus step; and enough of them without a mark left out to earn it sooner.
  bool IsStreakTap() const { return streakTap >= HitsPerBonus(); }
  bool IsStreakChain() const { return streakChain > 7; }
  int32_t LockCount() const { return static_cast<int32_t>(locks.size()); }
  // The first mark of that colour in the zone, or none.
  engine::Image* MarkInZone(const engine::Color& color) const;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;
  void OnLeftKey() override { OnClick1(); }
  void OnRightKey() override { OnClick2(); }
  // One hit, and one press that hit nothing. The thing hears of a success only when a lock opens.
  void Success() override;
  void Failure() override;
  void Simulate(const Params&) override { Success(); }
  void CloseWindow() override;
  void Clear() override;
  void UpdateUI() override;

 private:
  ICage* MyCage();
  void AddLocksUpTo(int32_t count);
  UTView* CurrentLock() const { return successes < LockCount() ? locks[successes].Get() : nullptr; }
  void OnCageUpgraded();
  int32_t HitsPerBonus() const { return IsStreakChain() ? 5 : 8; }
  int32_t StepsPerLock();

  void Move();
  void Spawn();
  void ReplaceMoving(engine::Image* image);
  float PlaceOf(engine::Image* mark) const;
  void Press(const engine::Color& color, UTView* view);
  // No mark before that index has passed untouched.
  bool PreviousClicked(int32_t index) const;
  void Hit(engine::Image* mark);
  void ResizeZone(float width);

  std::vector<Ref<engine::Image>> moving;  // the marks, from left to right
  std::vector<Ref<UTView>> locks;
  float targetSizeMax = 180;
  int32_t streakTap = 0;
  int32_t streakChain = 0;
  int32_t parameter = 0;    // the prisoner's fortitude
  int32_t stepCounter = 0;  // towards the current lock
  int32_t lastPos = 0;      // of the next mark on the strip
  int32_t itemColor = 0;    // of the next mark
  int32_t level = 4;
  int32_t tween = -1;
  int32_t tweenTarget = -1;
  std::vector<int32_t> disappearTweens;  // the oldest first
  std::vector<Ref<engine::SceneObject>> lockIcons_;
};

}  // namespace Morvik
