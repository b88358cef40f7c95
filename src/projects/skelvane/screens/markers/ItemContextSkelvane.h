#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/maths/Color.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
class Group;
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class ColorGetter;
class IActor;
class IContextObject;
class ItemTutorial;
class SoundGetter;

// The button over a thing to use. It knows no rules: it shows what its object reports, and hands a tap back
// to it. While nothing of it can be seen its object is inactive, so the things of a large map cost nothing.
class ItemContextSkelvane : public ListItem {
 public:
  Ref<engine::Image> fillingImage;  // the ring of progress
  Ref<engine::Image> bgImage, icon;
  Ref<engine::TextGraphic> caption, captionSize;  // the second holds the first, and is the one that is hidden
  Ref<engine::Image> miniGameIcon, miniGameCircle, miniGameBgr;  // the moment for a tap, and its countdown
  Ref<engine::Image> cagelevel;                                  // the badge of a cage
  Ref<engine::TextGraphic> cagelevelText;
  std::vector<Ref<engine::Image>> counters;  // the pips of a cage's counter
  std::vector<Ref<engine::Image>> actors;    // a place for each user; its first child is its fill
  Ref<engine::Button> activateButton;
  Ref<engine::Group> alpha;
  Ref<UTView> miniGameView;
  Ref<UTView> loudL, loudR;  // they show that its use makes noise
  Ref<ColorGetter> miniGameActive, miniGameInactive;
  Ref<SoundGetter> soundMGSuccess, soundMGFailure;
  engine::Color disabledColor = engine::Color::White();  // for an icon without a "_disabled" variant
  int32_t mode = 2;  // 0 changes icon and ring, 1 fills the icon itself, 2 changes the background too

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemContext; }
  IContextObject* Context() { return context_; }

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
  void WhenDisabled() override;
  void EachFrame() override;
  void WhenDestroyed() override { Unsubscribe(); }

 private:
  void Subscribe();
  void Unsubscribe();
  void ShowProgress(float progress);
  void OnClickContext();
  void OnActivate(bool state);
  void ShowIconAndRing(bool state);
  void ShowColors(bool state);
  void OnSetVisible(bool visible);
  void OnViewAnimationComplete(UTView* source, UIAnimationEvent event);
  bool IsCage();
  void UpdateCageBadge();
  void OnSetAsTutorial();
  void StartInteract(IActor* actor);
  void StopInteract(IActor* actor);
  void OnCompleteStop();
  void BeatIfSeen();
  void ShowActors(bool show);
  void SetProgressLabel(float chance);
  void SetCaptions(const std::string& text);
  void MiniGameInterval(IActor* actor, bool active, float time);
  Routine CountDown(float time);
  void MiniGameInteract(IActor* actor, bool success);

  Link<IContextObject> context_;
  Link<ItemTutorial> tutorialMarker_;
  float chance_ = 0;  // of success, as last reported
  bool visible_ = false;
  Routine countdown_;
};

}  // namespace Morvik
