/*
 * Runs the button over a thing that can be used: its icon, progress, workers, loud marks, chance
 * of success and the taps that speed a use up. The thing's context object tells of each change
 * through events, and the label passes clicks back to it. Visibility goes in two steps: a change
 * starts an opening or closing animation, and only its end settles the alpha and switches the
 * object off. A tutorial marker, once added, keeps the object on even while the button is hidden.
 */
#include "projects/skelvane/screens/markers/ItemContextSkelvane.h"

#include <algorithm>
#include <cmath>

#include "combat/interaction/IActor.h"
#include "combat/interaction/IContextObject.h"
#include "combat/interaction/LocalUnit.h"
#include "core/debug/DebugSubject.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "core/services/StaticType.h"
#include "economy/tutorials/ITutorial.h"
#include "economy/tutorials/ItemTutorial.h"
#include "engine/content/Resources.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "media/colors/ColorGetter.h"
#include "media/sound/SoundGetter.h"
#include "projects/skelvane/hints/ExtensionsSkelvane.h"
#include "projects/skelvane/map/cages/Cage.h"
#include "projects/skelvane/map/cages/InteractiveProcessorMGCageEscapeTool.h"
#include "projects/skelvane/map/cages/InteractiveSimpleProcessorCageHelpAlly.h"
#include "projects/skelvane/screens/frame/ComponentColorizer.h"
#include "projects/skelvane/screens/hud/MatchScreens.h"
#include "ui/views/UTExtensions.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

void ItemContextSkelvane::Initialize(const Params& parameters) {
  // Must come before context_ changes, since it takes the handlers from the old one.
  Unsubscribe();
  context_ = parameters.Get<IContextObject>();
  if (context_) {
    Subscribe();
    alpha->blocksPointer = false;
    // A thing that hides at the start has an alpha of 0, and its object is off too unless a
    // tutorial marker needs it.
    alpha->alpha = context_->HideOnStart() ? 0 : 1;
    ExtensionMethods::SafeSetGOstate(cagelevel, IsCage());
    object->name = context_->Name();
    object->SetActive(alpha->alpha > 0 || tutorialMarker_);
    // After the object is switched, because a thing with a tutorial id switches it on again.
    OnSetAsTutorial();
    // Dresses the button as unavailable until the thing says otherwise.
    OnActivate(false);
  }
  // Also without a context, or in a mode that OnActivate passes over.
  activateButton->interactable = false;
}

void ItemContextSkelvane::Subscribe() {
  activateButton->clicked.Add(this, &ItemContextSkelvane::OnClickContext);
  miniGameView->OnAnimationCompleted.Add(this, &ItemContextSkelvane::OnViewAnimationComplete);
  context_->OnSetAsTutorial().Add(this, [this](const std::string&) { OnSetAsTutorial(); });
  context_->OnInteractable().Add(this, &ItemContextSkelvane::OnActivate);
  context_->OnSetVisible().Add(this, &ItemContextSkelvane::OnSetVisible);
  context_->OnDestroyObject().Add(this, &ItemContextSkelvane::DestroySelf);
  context_->OnProcessorMiniGameInteract().Add(this, &ItemContextSkelvane::MiniGameInteract);
  context_->OnProcessorMiniGameInterval().Add(this, &ItemContextSkelvane::MiniGameInterval);
  context_->OnStartInteract().Add(this, &ItemContextSkelvane::StartInteract);
  context_->OnStopInteract().Add(this, &ItemContextSkelvane::StopInteract);
  context_->OnCompleteStop().Add(this, &ItemContextSkelvane::OnCompleteStop);
  context_->OnChanceChange().Add(this, &ItemContextSkelvane::SetProgressLabel);
  // If the label was on before it had a context, WhenEnabled found nothing to listen to then, so
  // it is made up for here.
  if (IsOn()) WhenEnabled();
}

void ItemContextSkelvane::Unsubscribe() {
  // The button and the view belong to the label, so they are cleared even without a context.
  activateButton->clicked.RemoveAll(this);
  miniGameView->OnAnimationCompleted.RemoveAll(this);
  if (!context_) return;
  for (engine::EventBase* event : std::initializer_list<engine::EventBase*>{
           &context_->OnSetAsTutorial(), &context_->OnInteractable(), &context_->OnSetVisible(),
           &context_->OnUpdate(), &context_->OnDestroyObject(), &context_->OnProcessorMiniGameInteract(),
           &context_->OnProcessorMiniGameInterval(), &context_->OnStartInteract(),
           &context_->OnStopInteract(), &context_->OnCompleteStop(), &context_->OnChanceChange()})
    event->RemoveAll(this);
}

// Others work at many things at once, and each tells its progress in every frame.
void ItemContextSkelvane::WhenEnabled() {
  if (!context_) return;
  // What happened while the label was off has been missed, so the ring first takes the present
  // value.
  ShowProgress(context_->Progress());
  context_->OnUpdate().Add(this, &ItemContextSkelvane::ShowProgress);
}

void ItemContextSkelvane::WhenDisabled() {
  if (context_) context_->OnUpdate().RemoveAll(this);
}

void ItemContextSkelvane::ShowProgress(float progress) {
  ExtensionMethods::SafeSetFill(fillingImage, progress);
}

void ItemContextSkelvane::EachFrame() {
  // A hidden label isn't moved, unless its tutorial marker has to stay over the thing.
  if (!context_ || (!visible_ && !tutorialMarker_)) return;
  MatchScreens::Follow(transform, context_->Point(), 0);
}

void ItemContextSkelvane::OnClickContext() {
  if (context_) context_->OnClick();
}

// Availability

void ItemContextSkelvane::OnActivate(bool state) {
  // In mode 1 the icon itself fills up over a backdrop, whatever the state. Modes 0 and 2 have a
  // ring around the icon, and mode 2 also changes the background and the loud marks.
  if (mode < 0 || mode > 2) return;
  activateButton->interactable = state;
  if (mode == 1) {
    ExtensionMethods::SafeSetSprite(icon, context_->Icon() + "_back");
    ExtensionMethods::SafeSetSprite(fillingImage, context_->Icon());
    return;
  }
  ShowIconAndRing(state);
  if (mode == 2) ShowColors(state);
}

void ItemContextSkelvane::ShowIconAndRing(bool state) {
  // Few icons have a variant, and the loader would report each one that is missing.
  engine::Sprite* variant =
      state ? nullptr : engine::Resources::Load<engine::Sprite>(context_->Icon() + "_disabled");
  // With no variant, an unavailable button in mode 0 keeps the icon it has, while mode 2 sets the
  // usual one and tints it below.
  if (variant) {
    ExtensionMethods::SafeSetSprite(icon, variant);
  } else if (state || mode == 2) {
    ExtensionMethods::SafeSetSprite(icon, context_->Icon());
  }
  // A variant already looks unavailable, so it stays white; the tint is only for the usual icon.
  if (mode == 2)
    ExtensionMethods::SafeSetColor(icon, state || variant ? engine::Color::White() : disabledColor);
  ExtensionMethods::SafeSetSprite(
      fillingImage, state ? context_->IconBorder() : "UI/Icons/Actions/icon_action_border_disabled");
}

void ItemContextSkelvane::ShowColors(bool state) {
  ExtensionMethods::SafeSetSprite(bgImage,
                                  state ? context_->IconBG() : "UI/Icons/Actions/icon_action_bg_disabled");
  // Marks without a colorizer keep their colour.
  for (UTView* marks : {loudL.Get(), loudR.Get()}) {
    for (engine::Transform* mark : marks->transform->Children()) {
      if (auto* colors = mark->object->Get<ComponentColorizer>())
        ExtensionMethods::SafeSetColor(colors->Graphic(), state ? colors->Color() : colors->DefaultColor());
    }
  }
}

// Visibility

void ItemContextSkelvane::OnSetVisible(bool visible) {
  visible_ = visible;
  // Changes at once, not at the end of the animation, so a closing button no longer takes the
  // pointer.
  alpha->blocksPointer = visible;
  // What is already off has nothing to close, and going on would switch it on for that.
  if (!visible && !object->IsActiveSelf()) return;
  // Needed for closing as well, since the object must be on to play it.
  object->SetActive(true);
  BeatIfSeen();
  UpdateCageBadge();
  // The label did not follow while hidden, so it gets its place before it opens. This relies on
  // visible_ being set above.
  EachFrame();
  miniGameView->PlayAnimation(visible ? UIAnimationEvent::Open : UIAnimationEvent::Close);
}

void ItemContextSkelvane::OnViewAnimationComplete(UTView*, UIAnimationEvent event) {
  // The same view also plays the answers to taps, and their end must not touch the visibility.
  if (event != UIAnimationEvent::Open && event != UIAnimationEvent::Close) return;
  // The last wish counts, not the animation that ended: if the thing was shown again while
  // closing, the end of the closing leaves it on.
  alpha->alpha = visible_ ? 1 : 0;
  UpdateCageBadge();
  object->SetActive(visible_ || tutorialMarker_);
  // After the switch, so that marks which have just gone off stop beating.
  BeatIfSeen();
}

// The marks of loud work beat for as long as it goes on, but for nobody when its button is hidden.
void ItemContextSkelvane::BeatIfSeen() {
  for (UTView* marks : {loudL.Get(), loudR.Get()}) {
    if (!marks) continue;
    if (!marks->object->IsActive()) {
      // Marks can be off through any object above them, which is why this is asked again after
      // each change of visibility.
      marks->StopCyclicAnimations();
    } else if (marks->CyclicStarted().empty()) {
      // Only when no beat is running, or each call would start it over.
      marks->PlayAnimation(UIAnimationEvent::Open);
    }
  }
}

// Either of two components on the thing makes it a cage; without a context it is none.
bool ItemContextSkelvane::IsCage() {
  engine::Transform* thing = context_ ? context_->Transform() : nullptr;
  return thing && (thing->object->Get<InteractiveSimpleProcessorCageHelpAlly>() ||
                   thing->object->Get<InteractiveProcessorMGCageEscapeTool>());
}

// Read when the label opens, closes or finishes doing so, not in each frame.
void ItemContextSkelvane::UpdateCageBadge() {
  if (!IsCage()) return;
  engine::Transform* parent = context_->Transform()->Parent();
  if (auto* cage = parent ? parent->object->Get<Cage>() : nullptr)
    ExtensionMethods::SafeSetText(cagelevelText, ExtensionMethods::GetNumberRim(cage->CageLevel()));
  // With a Counter of 2 and three marks, the first two are on and the third is off.
  for (int32_t i = 0; i < std::ssize(counters); i++)
    ExtensionMethods::SafeSetGOstate(counters[i], i < context_->Counter());
}

void ItemContextSkelvane::OnSetAsTutorial() {
  const std::string id = context_->TutorialObjectId();
  // The first id stays: later calls end here, so the label never gets a second marker.
  if (id.empty() || tutorialMarker_) return;
  DebugTools::Warning(this, DebugSubject::DEV1, "{0} Set Tutorial Object: {1}", object->name, id);
  engine::SceneObject* holder = engine::SceneObject::Create<engine::Rectangle>("ItemTutorial", transform);
  holder->SetActive(false);  // it registers under its id as soon as it is active
  tutorialMarker_ = holder->Add<ItemTutorial>();
  tutorialMarker_->id = id;
  tutorialMarker_->RectTransform()->SetAnchoredPosition({-100, 0});
  holder->SetActive(true);
  object->SetActive(true);
  // Told only now that the marker has its id and is active.
  if (ITutorial* tutorial = OptionalServices::Tutorial()) tutorial->AddTutorialItem(tutorialMarker_);
  ExtensionsBase::Reaction(StaticType::UI, Message::InteractiveActivated);
}

// Use

void ItemContextSkelvane::StartInteract(IActor* actor) {
  // Marks go on for anybody's loud work, but the caption below only for the player's own.
  if (context_->Loud()) {
    ExtensionMethods::SafeSetGOstate(loudL, true);
    ExtensionMethods::SafeSetGOstate(loudR, true);
    BeatIfSeen();
  }
  ShowActors(true);
  // An empty label stands for somebody else's work, or for a thing without words, and both leave
  // the caption alone.
  const std::string label = actor && actor->IsMine() ? ExtensionMethods::Translate(context_->TextKey()) : "";
  if (label.empty()) return;
  // The chance is cut to a whole number: 0.257 adds 25% after the words.
  SetCaptions(chance_ > 0 ? engine::Text::Format("{0}   {1}%", label, static_cast<int32_t>(chance_ * 100))
                          : label);
  ExtensionMethods::SafeSetGOstate(captionSize, true);
  transform->SetSiblingIndex(transform->Parent()->ChildCount());
}

void ItemContextSkelvane::StopInteract(IActor* actor) {
  // Somebody else may still be at work, and then the row of workers stays.
  ShowActors(context_->ActorsCount() > 0);
  if (!actor || !actor->IsMine()) return;
  // The words go with the player, but a known chance stays to be read, now without them.
  ExtensionMethods::SafeSetGOstate(captionSize, chance_ > 0);
  ExtensionMethods::SafeSetGOstate(miniGameBgr, false);
  if (chance_ > 0) SetCaptions(engine::ToText(chance_ * 100) + "%");
}

// The marks outlast a single worker who stops and go only when the work as a whole ends.
void ItemContextSkelvane::OnCompleteStop() {
  if (!context_->Loud()) return;
  for (UTView* marks : {loudL.Get(), loudR.Get()}) {
    marks->StopCyclicAnimations();
    marks->object->SetActive(false);
  }
}

void ItemContextSkelvane::ShowActors(bool show) {
  // Bounded by the places and by the pictures there are. With four places, three pictures and two
  // workers, three are shown, two of them white and the third dark.
  for (int32_t i = 0; i < std::min<int64_t>(context_->ActorsCountMax(), std::ssize(actors)); i++) {
    actors[i]->object->SetActive(show);
    ExtensionMethods::SafeSetColor(
        actors[i]->transform->Child(0)->object->Get<engine::Image>(),
        i < context_->ActorsCount() ? engine::Color::White() : engine::Color{0, 0, 0, 0.8f});
  }
}

void ItemContextSkelvane::SetProgressLabel(float chance) {
  // Kept for the captions at the next start and stop; zero means that there is none to show.
  chance_ = chance;
  // Rounded here: 0.257 reads as 26%.
  SetCaptions(std::to_string(std::lround(chance * 100)) + "%");
  ExtensionMethods::SafeSetGOstate(captionSize, true);
}

void ItemContextSkelvane::SetCaptions(const std::string& text) {
  ExtensionMethods::SafeSetText(caption, text);
  ExtensionMethods::SafeSetText(captionSize, text);
}

// The taps that speed a use up

void ItemContextSkelvane::MiniGameInterval(IActor* actor, bool active, float time) {
  // The icon's colour changes for any worker, but the circle and its background are only for the
  // player's own taps.
  const bool isMine = actor && actor->IsMine();
  ExtensionMethods::SafeSetColor(miniGameIcon, active ? miniGameActive : miniGameInactive);
  ExtensionMethods::SafeSetGOstate(miniGameCircle, active && isMine);
  ExtensionMethods::SafeSetGOstate(miniGameBgr, isMine);
  if (!active) return;
  // A new interval ends the countdown of the last, or both would fill the circle in turn. Nothing
  // is started while the label is off.
  countdown_.Stop();
  if (object->IsActive()) Start(CountDown(time), &countdown_);
}

Routine ItemContextSkelvane::CountDown(float time) {
  // The time passed is taken off before the circle is drawn: half a second into an interval of 2
  // it is at 0.75. A time of zero or less skips the loop, so nothing is divided by it.
  for (float left = time; left > 0;) {
    left -= engine::Client::Current().clock.Delta();
    ExtensionMethods::SafeSetFill(miniGameCircle, left / time);
    co_await NextFrame();
  }
}

// Only the player's own taps are heard and seen.
void ItemContextSkelvane::MiniGameInteract(IActor* actor, bool success) {
  if (!actor || !actor->IsMine()) return;
  ExtensionMethods::SafePlay(success ? soundMGSuccess : soundMGFailure);
  miniGameView->PlayAnimation(success ? UIAnimationEvent::Select : UIAnimationEvent::Deselect);
}

void ItemContextSkelvane::Describe(engine::Type& type) {
  type.Field("fillingImage", &ItemContextSkelvane::fillingImage);
  type.Field("bgImage", &ItemContextSkelvane::bgImage);
  type.Field("icon", &ItemContextSkelvane::icon);
  type.Field("caption", &ItemContextSkelvane::caption);
  type.Field("captionSize", &ItemContextSkelvane::captionSize);
  type.Field("miniGameIcon", &ItemContextSkelvane::miniGameIcon);
  type.Field("miniGameCircle", &ItemContextSkelvane::miniGameCircle);
  type.Field("miniGameBgr", &ItemContextSkelvane::miniGameBgr);
  type.Field("cagelevel", &ItemContextSkelvane::cagelevel);
  type.Field("cagelevelText", &ItemContextSkelvane::cagelevelText);
  type.Field("counters", &ItemContextSkelvane::counters);
  type.Field("actors", &ItemContextSkelvane::actors);
  type.Field("activateButton", &ItemContextSkelvane::activateButton);
  type.Field("alpha", &ItemContextSkelvane::alpha);
  type.Field("miniGameView", &ItemContextSkelvane::miniGameView);
  type.Field("loudL", &ItemContextSkelvane::loudL);
  type.Field("loudR", &ItemContextSkelvane::loudR);
  type.Field("miniGameActive", &ItemContextSkelvane::miniGameActive);
  type.Field("miniGameInactive", &ItemContextSkelvane::miniGameInactive);
  type.Field("soundMGSuccess", &ItemContextSkelvane::soundMGSuccess);
  type.Field("soundMGFailure", &ItemContextSkelvane::soundMGFailure);
  type.Field("disabledColor", &ItemContextSkelvane::disabledColor);
  type.Field("mode", &ItemContextSkelvane::mode);
}
ENGINE_TYPE(ItemContextSkelvane)

}  // namespace Morvik
