/*
 * Opens and closes a panel on ShowPanel messages, clicks and Escape. Opening goes through
 * Show(true), which refreshes the data, activates the object and plays Open on the views. Closing
 * goes through Show(false) and CloseDelay to the CloseAfter routine; with a main view the object
 * is deactivated in OnViewEnds, once Close has played. All of these steps share staysOpen_, which
 * holds what was asked for last, so the late end of an old Close can't hide a panel that has been
 * reopened.
 */
#include "ui/windows/PanelBase.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/widgets/Button.h"
#include "media/sound/SoundGetter.h"
#include "ui/views/UTExtensions.h"
#include "ui/windows/EscapeKey.h"

namespace Morvik {

void PanelBase::WhenCreated() {
  UTExtensions::SafeSetComplete(missClickArea, this, &PanelBase::OnMissClick);
  UTExtensions::SafeSetComplete(buttonClose, this, &PanelBase::OnCloseClick);
  UTExtensions::SafeSetComplete(viewPanel, this, &PanelBase::OnViewEnds);
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
}

void PanelBase::WhenStarted() {
  // It hears messages from its creation on, and may have been opened already.
  if (hideOnStart && !staysOpen_) object->SetActive(false);
}

void PanelBase::EachFrame() {
  if (!EscapeKey::IsReleased()) return;
  Show(false);
  ExtensionsBase::Reaction(StaticType::UI, Message::ClosePanel, {panelType});
}

void PanelBase::WhenDisabled() {
  PlayViews(UIAnimationEvent::Actuate);
  ExtensionsBase::Reaction(StaticType::UI, Message::ClosePanel, {panelType});
}

// For a panel of type Map, a ShowPanel with Map opens it, one with Workshop leaves it as it is,
// and one with None closes it if closeOnAnotherPanel is set. AfterShow runs after Show, so it
// finds the data updated and the object active.
void PanelBase::Reaction(Message message, const Params& parameters) {
  if (message != Message::ShowPanel) return;
  const PanelType wanted = parameters.Get<PanelType>();
  if (wanted == PanelType::None && closeOnAnotherPanel) {
    if (object->IsActive()) Show(false);
  } else if (wanted == panelType) {
    Show(true);
    AfterShow(parameters);
  }
}

void PanelBase::Show(bool state) {
  if (missClickArea) missClickArea->object->SetActive(state);
  if (state) {
    // A close still waiting in CloseAfter would otherwise go on and hide the panel just opened.
    closing_.Stop();
    staysOpen_ = true;
    UpdateData();
    object->SetActive(true);
    if (canvasAlpha) canvasAlpha->alpha = 1;
    if (viewPanel) {
      viewPanel->KillAnimations();
      for (UTView* view : managedViews) UTExtensions::SafeKillAnimations(view);
    }
    PlayViews(UIAnimationEvent::Open);
  } else {
    // A repeated close leaves the frame alone, so HasClosedSince goes by the moment when the panel
    // really began to close.
    if (staysOpen_) closedIn_ = engine::Client::Current().clock.Frame();
    ExtensionsBase::Reaction(StaticType::UI, Message::PanelHidden, {panelType});
    CloseDelay(0);
  }
  ExtensionMethods::SafePlay(state ? soundOnShow : soundOnHide, {});
}

void PanelBase::OnMissClick() {
  if (hideOnMissClick) Show(false);
}

void PanelBase::CloseDelay(float time) {
  closing_.Stop();
  staysOpen_ = false;
  // An inactive panel has nothing left to hide, so clearing staysOpen_ is enough for it.
  if (object->IsActive()) Start(CloseAfter(time), &closing_);
}

Routine PanelBase::CloseAfter(float time) {
  co_await Seconds(time);
  if (viewPanel) {
    PlayViews(UIAnimationEvent::Close);
  } else {
    if (canvasAlpha) canvasAlpha->alpha = 0;
    object->SetActive(false);
  }
}

void PanelBase::OnViewEnds(UTView* view, UIAnimationEvent event) {
  if (view != viewPanel) return;
  if (event == UIAnimationEvent::Delay) view->PlayAnimation(UIAnimationEvent::Open);
  if (event == UIAnimationEvent::Close && !staysOpen_) object->SetActive(false);
}

void PanelBase::PlayViews(UIAnimationEvent event) {
  if (UTExtensions::SafeAnimate(viewPanel, event)) UTExtensions::SafeAnimate(managedViews, event);
}

void PanelBase::Describe(engine::Type& type) {
  type.Field("panelType", &PanelBase::panelType);
  type.Field("missClickArea", &PanelBase::missClickArea);
  type.Field("buttonClose", &PanelBase::buttonClose);
  type.Field("canvasAlpha", &PanelBase::canvasAlpha);
  type.Field("closeOnAnotherPanel", &PanelBase::closeOnAnotherPanel);
  type.Field("hideOnStart", &PanelBase::hideOnStart);
  type.Field("hideOnMissClick", &PanelBase::hideOnMissClick);
  type.Field("viewPanel", &PanelBase::viewPanel);
  type.Field("managedViews", &PanelBase::managedViews);
  type.Field("soundOnShow", &PanelBase::soundOnShow);
  type.Field("soundOnHide", &PanelBase::soundOnHide);
  type.Method("Show", &PanelBase::Show);
}
ENGINE_TYPE(PanelBase)

}  // namespace Morvik
