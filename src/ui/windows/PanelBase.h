#pragma once

#include <string>
#include <vector>

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/ClickFilter.h"
#include "ui/views/UTView.h"
#include "ui/windows/PanelType.h"

namespace engine {
class Button;
class Group;
}  // namespace engine

namespace Morvik {

class SoundGetter;

// Lies over the page without changing it, from a ShowPanel with its type until it is closed: by its button,
// by a click beside it, by Escape. Derived classes fill UpdateData and AfterShow.
class PanelBase : public BehaviourBase, public Subscriber, public engine::ClickFilter {
 public:
  PanelType panelType = PanelType::None;
  Ref<engine::Button> missClickArea;  // covers the screen behind the panel
  Ref<engine::Button> buttonClose;
  Ref<engine::Group> canvasAlpha;
  bool closeOnAnotherPanel = true;  // a ShowPanel with None closes it
  bool hideOnStart = true;
  bool hideOnMissClick = true;
  Ref<UTView> viewPanel;                  // the panel hides when this one has played Close
  std::vector<Ref<UTView>> managedViews;  // they play along with it
  Ref<SoundGetter> soundOnShow;
  Ref<SoundGetter> soundOnHide;

  void Reaction(Message message, const Params& parameters) override;
  std::string Description() override { return "[PanelBase] " + object->name; }

  virtual void Show(bool state);
  // Before each opening.
  virtual void UpdateData() {}
  virtual void OnCloseClick() { Show(false); }
  virtual void OnMissClick();

  bool TakesClicks() const override { return true; }
  bool HasClosedSince(int64_t frame) const override { return !staysOpen_ && closedIn_ > frame; }

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;
  void EachFrame() override;
  void WhenDisabled() override;

  // After an opening by a message, with its parameters.
  virtual void AfterShow(const Params&) {}
  virtual void OnViewEnds(UTView* view, UIAnimationEvent event);
  // Begins to close after so many seconds, in the next frame at the earliest.
  void CloseDelay(float time);
  // On the main view and the managed ones; nothing without a main view.
  void PlayViews(UIAnimationEvent event);

 private:
  Routine CloseAfter(float time);

  Routine closing_;
  bool staysOpen_ = false;  // from an opening until the next close begins
  int64_t closedIn_ = -1;   // a frame
};

}  // namespace Morvik
