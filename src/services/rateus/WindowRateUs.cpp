/*
 * Runs the rating window from its opening to the saved answer. A star click goes through the
 * animator, or straight to ShowStars where there is none. The active filled stars are themselves
 * the rating: OkButtonClick counts them, and no number is kept elsewhere. With a view, closing can
 * take two steps: ProcessClose plays the animation, and OnViewComplete then finishes the close.
 */
#include "services/rateus/WindowRateUs.h"

#include <algorithm>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/values/DataBool.h"
#include "economy/ranks/IRank.h"
#include "economy/ranks/IRankSystem.h"
#include "engine/animation/Animator.h"
#include "engine/device/Device.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/widgets/Button.h"
#include "services/analytics/AnalyticsBase.h"
#include "ui/views/UTExtensions.h"
#include "ui/views/UTView.h"

namespace Morvik {

using RUDevuz::UIAnimationEvent;
using RUDevuz::UTView;

namespace {

void PauseGame(bool paused) {
  ExtensionsBase::Reaction(StaticType::UI, Message::PauseGame, {paused, paused});
}

}  // namespace

void WindowRateUs::WhenCreated() {
  Window::WhenCreated();
  UTExtensions::SafeSetPress(okButton, this, &WindowRateUs::OkButtonClick);
  UTExtensions::SafeSetPress(cancelButton, this, &WindowRateUs::OnCancelClick);
  if (cancelButtonScreen) cancelButtonScreen->clicked.Add(this, &WindowRateUs::OnCancelClick);
  // Positions count from 0 and ratings from 1, so the first button passes 1 and the fifth passes
  // 5. Each handler holds its own copy of i.
  for (int32_t i = 0; i < std::ssize(stars); i++) {
    if (stars[i]) stars[i]->clicked.Add(this, [this, i] { AnimateStarClick(i + 1); });
  }
  if (view) view->OnAnimationCompleted.Add(this, &WindowRateUs::OnViewComplete);
}

void WindowRateUs::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  analyticDictionary_ = parameters.Get<Dictionary>();
  ShowStars(0);
  PauseGame(true);
  // Locked until a star is chosen; AnimateStarClick and AnimationActivateStars unlock it.
  if (okButton) okButton->interactable = false;
  if (view) view->PlayAnimation(UIAnimationEvent::Open);
}

void WindowRateUs::AfterHide(const Params& parameters) {
  Window::AfterHide(parameters);
  PauseGame(false);
}

void WindowRateUs::ProcessClose(const Params& parameters) {
  // Without a view, or before firstHideComplete is set, the base class closes at once and no
  // animation plays.
  if (!view || !firstHideComplete) return Window::ProcessClose(parameters);
  savedParams_ = parameters;
  view->PlayAnimation(UIAnimationEvent::Close);
}

void WindowRateUs::OnViewComplete(UTView* completed, UIAnimationEvent event) {
  if (completed != view) return;
  // Goes on with the close only if the window isn't on screen again by now. The exchange leaves
  // savedParams_ empty for the next close.
  if (event == UIAnimationEvent::Close && !onScreen) Window::ProcessClose(std::exchange(savedParams_, {}));
  if (event == UIAnimationEvent::Open && onScreen) view->PlayAnimation(UIAnimationEvent::Hold);
}

void WindowRateUs::AnimationClose() {
  if (canvasGroup) canvasGroup->alpha = 0;
  // Lifts the pause itself, as this method makes no call to AfterHide.
  PauseGame(false);
  object->SetActive(false);
}

void WindowRateUs::AnimateStarClick(int32_t index) {
  if (okButton) okButton->interactable = true;
  // With an animator the stars don't change here, but when its animation calls
  // AnimationActivateStars.
  animator ? animator->SetInt("index", index) : ShowStars(index);
}

void WindowRateUs::AnimationActivateStars(int32_t count) {
  if (okButton && count > 0) okButton->interactable = true;
  // Back to 0, so that choosing the same star again is a change for the animator.
  if (animator) animator->SetInt("index", 0);
  ShowStars(count);
}

void WindowRateUs::ShowStars(int32_t count) {
  // For a count of 3 the tests see 3, 2, 1, 0 and -1, so the first three stars show. An empty
  // entry still uses up its place.
  for (engine::Image* star : rateStars) {
    if (star) star->object->SetActive(count > 0);
    count--;
  }
}

void WindowRateUs::OnCancelClick() {
  if (!onScreen) return;
  Event(Message::CancelPage, {true});
  // Tested again because a listener of CancelPage may have closed the window already.
  if (onScreen) Close();
}

void WindowRateUs::OkButtonClick() {
  const auto isShown = [](engine::Image* star) { return star && star->object->IsActiveSelf(); };
  const auto rating = static_cast<int32_t>(std::ranges::count_if(rateStars, isShown));
  // No stars, or a press after the window has left the screen, gives no rating.
  if (rating < 1 || !onScreen) return;

  auto& device = engine::Client::Current().Of<engine::Device>();
  // Platforms other than Android all take iTunesUrl.
  const std::string& store = device.platform == engine::Platform::Android ? playGoogleUrl : iTunesUrl;
  if (!store.empty()) device.OpenAddress(store);
  PlaySound(soundOnButtonClick);
  // By default this is the same record that RateUsHelperBase reads. If one key is changed, the
  // other must follow, or the offers go on after a rating.
  if (auto* hasRated = ExtensionsBase::GetData<DataBool>(ReferenceType::Bools, rateUsId)) hasRated->Set(true);
  Event(Message::Rate, {rating});
  PlaySound(soundOnButtonClick);

  // The dictionary given at the opening is filled in place, so the report carries its entries
  // together with the rating.
  Dictionary* data = analyticDictionary_ ? analyticDictionary_.Get() : New<Dictionary>();
  data->Set("rate_result", rating);
  auto* ranks = OptionalServices::RankSystem();
  if (IRank* rank = ranks ? ranks->Current() : nullptr) data->Set("account_level", rank->Level());
  AnalyticsBase::Report("rateUs", data);
  Close();
}

void WindowRateUs::Describe(engine::Type& type) {
  type.Field("rateStars", &WindowRateUs::rateStars);
  type.Field("stars", &WindowRateUs::stars);
  type.Field("okButton", &WindowRateUs::okButton);
  type.Field("cancelButton", &WindowRateUs::cancelButton);
  type.Field("cancelButtonScreen", &WindowRateUs::cancelButtonScreen);
  type.Field("soundOnButtonClick", &WindowRateUs::soundOnButtonClick);
  type.Field("rateUsId", &WindowRateUs::rateUsId);
  type.Field("playGoogleUrl", &WindowRateUs::playGoogleUrl);
  type.Field("iTunesUrl", &WindowRateUs::iTunesUrl);
  type.Field("view", &WindowRateUs::view);
  type.Method("AnimationActivateStars", &WindowRateUs::AnimationActivateStars);
}
ENGINE_TYPE(WindowRateUs)

}  // namespace Morvik
