/*
 * Draws the marker that follows a context object across the screen and shows its owner and
 * progress. Initialize binds it to the events of one context, and Detach unbinds it again. After
 * that the context drives fills, colours and visibility through those events, while EachFrame
 * moves the marker. Visibility is shared through visible_: OnSetVisible stores it, and
 * OnViewComplete turns it into opacity once an animation ends.
 */
#include "projects/crowd/corvandel/ItemContextCorvandel.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/IDestroyObject.h"
#include "core/messages/IUpdateObject.h"
#include "core/messages/Message.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/canvas/Image.h"
#include "projects/crowd/screens/hud/CoinDrop.h"
#include "ui/views/UTExtensions.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik::UI::CORVANDEL {

void ItemContextCorvandel::Initialize(const Params& parameters) {
  // The item may be given another context; without this it would go on hearing the old one as
  // well.
  Detach();
  context_ = parameters.Get<IContextObjectBase>();
  if (!context_) return;
  context_->OnSetVisible().Add(this, &ItemContextCorvandel::OnSetVisible);
  context_->OnSetProgressLabel().Add(this, &ItemContextCorvandel::SetProgressLabel);
  context_->OnTriggered().Add(this, &ItemContextCorvandel::OnTrigger);
  if (auto* updated = As<IUpdateObject>(context_.Get()))
    updated->OnUpdate().Add(this, &ItemContextCorvandel::UpdateState);
  if (auto* destroyed = As<IDestroyObject>(context_.Get()))
    destroyed->OnDestroyObject().Add(this, &ItemContextCorvandel::DestroySelf);
  // The pointer passes through until the context reports itself visible.
  if (alpha) alpha->blocksPointer = false;
  ShowColors();
  ExtensionMethods::SafeSetFill(bgImage, 1);
  ExtensionMethods::SafeSetFill(fillingImage, 0);
}

// Undoes each subscription of Initialize. Whatever is added there has to be removed here too.
// Clearing context_ makes a second call do nothing.
void ItemContextCorvandel::Detach() {
  if (!context_) return;
  context_->OnSetVisible().RemoveAll(this);
  context_->OnSetProgressLabel().RemoveAll(this);
  context_->OnTriggered().RemoveAll(this);
  if (auto* updated = As<IUpdateObject>(context_.Get())) updated->OnUpdate().RemoveAll(this);
  if (auto* destroyed = As<IDestroyObject>(context_.Get())) destroyed->OnDestroyObject().RemoveAll(this);
  context_ = nullptr;
}

void ItemContextCorvandel::EachFrame() {
  constexpr float below = 148;
  auto* screen = As<engine::Rectangle>(transform->Parent());
  if (!context_ || !visible_ || !context_->Point() || !screen || !MainCamera()) return;
  const engine::Vector2 seen = ExtensionMethods::From3DToUI(context_->Point()->Position(), MainCamera());
  const engine::Vector2 size = screen->Size();
  // The projected point is a share of the parent's size, moved down by the offset: 0.5, 0.5 on a
  // parent of 1000 by 800 gives 500, 252.
  rectTransform->SetAnchoredPosition({seen.x * size.x, seen.y * size.y - below});
}

// The barracks

void ItemContextCorvandel::OnSetVisible(bool state) {
  // Takes or frees the pointer at once, but leaves the opacity to OnViewComplete. While hidden,
  // the marker is not moved either.
  visible_ = state;
  if (alpha) alpha->blocksPointer = state;
}

void ItemContextCorvandel::UpdateState(float value) {
  // The fill runs down as the value rises: 0.25 leaves 0.75 of the picture.
  ExtensionMethods::SafeSetFill(bgImage, 1 - value);
  ShowColors();
}

// Runs backwards too: progress 0 fills the picture and 1 empties it.
void ItemContextCorvandel::SetProgressLabel(float progress) {
  ExtensionMethods::SafeSetFill(fillingImage, 1 - progress);
}

// Triggers with another id are ignored. A catch by team 0 also drops a coin from the marker; for
// each team the owner's colour is taken over and both fills return to where Initialize put them.
void ItemContextCorvandel::OnTrigger(int32_t team, const std::string& id) {
  if (id != triggerCatchedId) return;
  if (team == 0) DropCoin(rectTransform, softResId);
  ExtensionMethods::SafeSetColor(ownerBGImage, context_->OwnerColor());
  ExtensionMethods::SafeSetColor(bgImage, context_->OwnerColor());
  ExtensionMethods::SafeSetFill(bgImage, 1);
  ExtensionMethods::SafeSetFill(fillingImage, 0);
}

// Needs a context. Initialize calls it after its null check, and UpdateState is subscribed only
// while there is one.
void ItemContextCorvandel::ShowColors() {
  ExtensionMethods::SafeSetColor(bgImage, context_->FillColor());
  ExtensionMethods::SafeSetColor(ownerBGImage, context_->OwnerColor());
}

// The animations

void ItemContextCorvandel::WhenStarted() {
  UTExtensions::SafeSetComplete(view, this, &ItemContextCorvandel::OnViewComplete);
}

void ItemContextCorvandel::WhenEnabled() { UTExtensions::SafeAnimate(view, UIAnimationEvent::Open); }

// Opening and closing end alike: the opacity goes by visible_ and not by which animation has
// finished, so a change during the animation still counts.
void ItemContextCorvandel::OnViewComplete(UTView* completed, UIAnimationEvent event) {
  if (completed != view || !alpha || (event != UIAnimationEvent::Open && event != UIAnimationEvent::Close))
    return;
  alpha->blocksPointer = visible_;
  alpha->alpha = visible_ ? 1 : 0;
}

void ItemContextCorvandel::Describe(engine::Type& type) {
  type.Field("ownerBGImage", &ItemContextCorvandel::ownerBGImage);
  type.Field("fillingImage", &ItemContextCorvandel::fillingImage);
  type.Field("bgImage", &ItemContextCorvandel::bgImage);
  type.Field("alpha", &ItemContextCorvandel::alpha);
  type.Field("triggerCatchedId", &ItemContextCorvandel::triggerCatchedId);
  type.Field("softResId", &ItemContextCorvandel::softResId);
  type.Field("view", &ItemContextCorvandel::view);
}
ENGINE_TYPE(ItemContextCorvandel)

}  // namespace Morvik::UI::CORVANDEL
