#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "engine/maths/Color.h"
#include "engine/maths/Rect.h"
#include "engine/maths/Vector2.h"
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
class ITerms;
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
  Ref<engine::Image> cagelevel;                                  // on a cage whose lock is reinforced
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
  bool IsShown() const;
  // It is a sign now that says what its thing costs, say.
  bool ShowsTerms() const;
  // Of the plate with its words, from the lower left corner of the screen; also while it is hidden.
  engine::Rect CaptionArea() const;
  // What it covers of the screen: its button, and its words and the sign for a tap while they show. Who asks
  // for longer than this moment counts hidden words too.
  std::vector<engine::Rect> Areas(bool withHiddenWords = false) const;

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
  void WhenDisabled() override;
  void EachFrame() override;
  void WhenDestroyed() override { Unsubscribe(); }

 private:
  // How far above its thing it must hang to leave the player's own figure in sight.
  float LiftOverPlayer() const;
  bool HasMiniGame() const;
  void Subscribe();
  void Unsubscribe();
  void ShowProgress(float progress);
  Routine RunOut();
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
  void ShowWhetherTaken(IActor* actor, bool begins);
  // What the player does here, or else why he can't, or what a press would do. Nothing without any of these.
  void ShowWords();
  void SetProgressLabel(float chance);
  void SetCaptions(const std::string& text);
  // What it costs, say, for whoever stands before it and has his hands free, also if he can't use it yet.
  void ShowTerms();
  // What a press would do, where the icon alone doesn't say it.
  void ShowOffer();
  // The hunter would be there before it is done.
  bool IsTooLate() const;
  // The one that leads a survivor away from the hunter, and gives way to nothing.
  bool IsCaptionUnderArrow() const;
  // The words are wide, and would lie under the lists of the screen, or over the next sign.
  void StepAside(float share);
  // Above the words, or beside the button where a panel lies over that.
  void PlaceMoment();
  // For the player's own work, at its present pace, but without his bursts of speed: they end before it does.
  void ShowTimeLeft();
  // How many times as fast as usual all who work here are, while the player hurries.
  float Hurry();
  void MiniGameInterval(IActor* actor, bool active, float time);
  Routine CountDown(float time);
  void MiniGameInteract(IActor* actor, bool success);

  Link<IContextObject> context_;
  Link<ItemTutorial> tutorialMarker_;
  Link<ITerms> terms_;
  std::string offer_;  // mostly empty
  bool isOffering_ = false;
  bool isTaken_ = false;    // by an ally who leaves no room
  bool isTooLate_ = false;  // to do it before the hunter comes
  float nextLookForHunter_ = 0;
  float lift_ = 0;
  engine::Vector2 aside_;
  float momentHeight_ = 0;  // of the sign for a tap, over the button
  float chance_ = 0;        // of success, as last reported
  float progress_ = 0;
  bool visible_ = false;
  std::string work_;  // what the player is doing here; empty while he isn't
  std::string timeLeft_;
  float share_ = 0;  // of the work that was left at the last look
  float lastLook_ = 0, lastFrame_ = 0;
  float usualTime_ = 0;  // what was done since the last look would have taken so long at the usual speed
  std::array<float, 5> paces_{};  // what was done in a second, at the last looks
  int32_t looks_ = 0;
  float usualSpeed_ = 1;    // of the player's work
  float remarkUntil_ = 0;   // then the caption tells the time that is left again
  bool isTapOpen_ = false;  // a tap would speed up the player's work
  float lateUntil_ = 0;     // until then a tap comes too late, and from then on too early
  Routine runOut_, countdown_;
};

}  // namespace Morvik
