/*
 * Plays out a roll whose numbers are already in the request; nothing is drawn at random here.
 * AfterShow resets the bar, places the mark and plays Open, the end of which starts Roll. Roll
 * fills the bar and plays Close, and the end of that hides the window.
 */
#include "projects/skelvane/screens/lobby/WindowEscapeChance.h"

#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "media/tweens/Ease.h"
#include "media/tweens/ITweenAnimation.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowEscapeChance::Initialize() {
  Window::Initialize();
  UTExtensions::SafeSetComplete(viewPanel, this, [this](UTView*, UIAnimationEvent event) {
    // The window may have been hidden before Open ended.
    if (event == UIAnimationEvent::Open && onScreen) Start(Roll());
    if (event == UIAnimationEvent::Close) Show(false);
  });
}

void WindowEscapeChance::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  chance_ = parameters.Get<int32_t>();
  rnd_ = parameters.Get<int32_t>(1);
  fill->SetFillAmount(0);
  val->SetText(std::to_string(chance_) + "%");
  viewPanel->PlayAnimation(UIAnimationEvent::Open);

  // The mark is measured from the far end: on a bar 400 wide, a chance of 30 puts it at 280.
  const float length = As<engine::Rectangle>(fillBgr->transform)->Width();
  target->SetAnchoredPosition(
      {length * static_cast<float>(100 - chance_) / 100, target->AnchoredPosition().y});
  // Near an end of the bar the label moves inwards.
  auto* label = As<engine::Rectangle>(val->transform);
  // A high chance puts the mark near the start, so the label moves by 50; a low one by -50. At
  // exactly 90 or 10 it stays centred.
  label->SetAnchoredPosition({chance_ > 90   ? 50.0f
                              : chance_ < 10 ? -50.0f
                                             : 0.0f,
                              label->AnchoredPosition().y});
}

Routine WindowEscapeChance::Roll() {
  co_await Seconds(0.8f);
  engine::Log::Info(engine::Text::Format("Chance: {0} >= {1}; result: {2}", chance_, rnd_,
                                         chance_ < rnd_ ? "DEATH" : "VICTORY"),
                    this);
  // The bar fills to 100 less the roll, as the mark stands at 100 less the chance. Chance 30 and
  // roll 20 give 0.8 against a mark at 0.7, a victory; equal numbers also win.
  const int32_t filling = TweenEngine()->To(
      this, [this] { return fill->FillAmount(); }, [this](float amount) { fill->SetFillAmount(amount); },
      static_cast<float>(100 - rnd_) / 100, 2);
  TweenEngine()->SetEase(filling, Ease::OutCubic);
  co_await Seconds(3.2f);
  viewPanel->PlayAnimation(UIAnimationEvent::Close);
}

void WindowEscapeChance::Describe(engine::Type& type) {
  type.Field("viewPanel", &WindowEscapeChance::viewPanel);
  type.Field("fillBgr", &WindowEscapeChance::fillBgr);
  type.Field("fill", &WindowEscapeChance::fill);
  type.Field("val", &WindowEscapeChance::val);
  type.Field("target", &WindowEscapeChance::target);
}
ENGINE_TYPE(WindowEscapeChance)

}  // namespace Morvik
