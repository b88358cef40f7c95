#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/messages/Subscriber.h"
#include "engine/ui/canvas/ClickFilter.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "ui/pages/UIBase.h"
#include "ui/windows/WindowType.h"

namespace engine {
class Animator;
class Button;
class Group;
}  // namespace engine

namespace Morvik {

class SoundGetter;

// A screen of the game. It opens when one of its pages is set and closes when another one is. Most windows
// only override AfterShow, which gets the payload of the request; each override calls its base first.
class Window : public UIBase, public SenderAndSubscriber, public engine::ClickFilter {
 public:
  WindowType type = WindowType::None;
  std::vector<Page> pages;          // the first is its own; none: Base
  std::vector<StaticType> senders;  // whose messages it hears; none: those of the UI service
  bool hideOnStart = true;
  engine::Vector2 anchoredPosition;  // restored at each opening
  bool alignToScreenSize = false;    // stretched over its parent at each opening
  Page pageOnClose = Page::Base;  // asked for by Close, unless the request named another; None: it only hides
  // What a request has named counts until the player is back there, also after pages that this window opens.
  bool keepsWayBack = false;
  Ref<engine::Button> closeWindowButton;
  int32_t soundShow = -1;  // these two count where the getters are empty
  int32_t soundHide = -1;
  Ref<SoundGetter> soundShowGetter;
  Ref<SoundGetter> soundHideGetter;
  Ref<engine::Animator> animator;  // with the triggers "Open" and "Close"
  Ref<engine::Group> canvasGroup;  // none: the one on its object, if there is one
  bool enableEsc = true;

  void Reaction(Message message, const Params& parameters) override;
  std::string Description() override { return "[Window] " + object->name; }

  // Opens or hides it without a change of the page. One that is open already ignores the parameters.
  virtual void Show(bool show, const Params& parameters = {});
  // Goes back to `pageOnClose`, now or after so many seconds.
  virtual void Close(float timeout = -1, const Params& parameters = {});
  virtual void OnCloseWindowClick();
  bool CheckPage(Page page) const;
  // False as soon as it begins to close.
  bool OnScreen() const { return onScreen; }
  // A second quick click does nothing while it closes.
  bool TakesClicks() const override { return !isClosing_; }
  bool HasClosedSince(int64_t frame) const override { return !onScreen && closedIn_ > frame; }

  // For the animator, at the ends of its two animations.
  virtual void AnimationOpen();
  virtual void AnimationClose();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;
  void WhenDisabled() override { onScreen = isClosing_ = false; }

  // The first hide, at the start.
  virtual void Initialize();
  virtual void ProcessOpen(const Params& parameters);
  virtual void ProcessClose(const Params& parameters);
  virtual void AfterShow(const Params& parameters);
  virtual void AfterHide(const Params& parameters);

  Page FirstPage() const { return pages.empty() ? Page::Base : pages.front(); }

  bool onScreen = true;
  bool firstStart = true;          // the next hide is done without the animator
  bool firstHideComplete = false;  // hides are silent until then
  bool lastIsClose = true;         // of the animator's triggers
  Page defaultPageOnClose = Page::Base;

 private:
  void OnSetPage(const Params& parameters);
  void CloseNow(const Params& parameters);
  Routine CloseLater(float timeout, Params parameters);
  void SetAlpha(float alpha);

  Routine closing_;
  bool isClosing_ = false;
  int64_t openedIn_ = -1;  // a frame
  int64_t closedIn_ = -1;
};

}  // namespace Morvik
