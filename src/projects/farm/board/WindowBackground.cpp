/*
 * Runs the farm's background: the tractor and cart at the end of a season, the silo, the doghouse,
 * the rain sound and the checks made each second. Messages reach Reaction, which starts the steps,
 * and finished view animations carry the sequence on in OnViewAnimationCompleted. A harvest goes
 * from StartHarvest over landing plants to the last emptied slot, which sends the cart away;
 * BringSeeds later runs a second trip. Both trips end with the same Custom2 animation, so
 * firstAnimation_ tells them apart. The tractor's parent changes with the trips and also decides
 * whether it may call for the chain.
 */
#include "projects/farm/board/WindowBackground.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "economy/bonuses/DataTimeBonus.h"
#include "economy/resources/DataResource.h"
#include "economy/resources/DataResources.h"
#include "economy/rewards/claims/DataRewardCounter.h"
#include "economy/tutorials/DataTutorial.h"
#include "engine/device/Device.h"
#include "engine/objects/Type.h"
#include "engine/sound/SoundSource.h"
#include "engine/ui/canvas/Image.h"
#include "media/sound/ISounds.h"
#include "media/tweens/ITweenAnimation.h"
#include "projects/farm/board/BoardScale.h"
#include "projects/farm/board/FarmPages.h"
#include "projects/farm/board/Flight.h"
#include "projects/farm/board/PlantPair.h"
#include "projects/farm/data/season/DataFarm.h"
#include "projects/farm/data/silos/DataSilos.h"
#include "ui/pages/IUI.h"
#include "ui/views/UTExtensions.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik {

namespace {

// Measured inside cartParent, so it holds only once the tractor has been moved there.
constexpr engine::Vector2 besideCart{-310, -600};
// The chain has all its steps: its last reward waits.
constexpr int32_t fullChain = 6;

// A view that has no set for the event counts as not playing.
bool IsPlayed(UTView* view, UIAnimationEvent event) {
  const UTAnimation* set = view->GetSet(event);
  return set && set->isPlaying;
}

}  // namespace

// Nothing below runs unless the game is playing. The state is read from the farm first, and the
// handlers then keep it up to date, so each part has to be set once by hand as well.
void WindowBackground::WhenStarted() {
  WindowFarm::WhenStarted();
  if (!IsPlaying()) return;
  // The method is called by its name, which has to match the one registered in Describe.
  CallRepeatedly("Update1s", 0, 1);
  engine::Client::Current().Of<engine::Device>().SetNeverSleep(true);

  const float scale = BoardScale::Factor();
  BoardScale::Apply(rectTransform);
  // The inverse scale cancels that of the board: a factor of 1.25 gives 0.8, and both together 1.
  // The parent is checked when the delay is over.
  DelayedAction(0.5f, {this, [this, scale] {
                         if (rainbowParent) rainbowParent->SetLocalScale({1 / scale, 1 / scale, 1});
                       }});

  silos_ = Farm()->Silos();
  const bool hasSilo = silos_->SiloReceived();
  for (engine::Rectangle* hidden : toHide) hidden->object->SetActive(!hasSilo);

  // A window that starts during a harvest counts the first departure as done. The next one then
  // releases the tractor instead of asking for the next season.
  firstAnimation_ = !Farm()->HarvestModeEnabled();
  // Has to be read before HitchTractor, which sets the scale to 1.
  tractorScale_ = tractor->LocalScale();
  if (Farm()->HarvestModeEnabled()) HitchTractor();

  // The same border as in Reaction: completing step 12 unlocks the button, and a window started
  // after that finds a step above 12.
  btnChain->interactable = Farm()->Tutorial()->Step() > 12;
  btnChain->clicked.Add(this, &WindowBackground::OnChainClicked);

  siloIcon->transform->SetLocalScale(hasSilo ? engine::Vector3::One() : engine::Vector3{0.7f, 0.7f, 1});
  // Until the silo is received, its button waits at a height of 1900 instead of -940, with the
  // icon at 70 percent.
  As<engine::Rectangle>(btnSilo->transform)->SetAnchoredPosition({708, hasSilo ? -940.f : 1900.f});
  btnSilo->clicked.Add(this, &WindowBackground::SiloClicked);
  silos_->OnIdle.Add(this, &WindowBackground::ShowSiloMoney);
  silos_->OnCollected.Add(this, &WindowBackground::HideSiloMoney);
  if (silos_->IdleProfit() > 0) ShowSiloMoney();  // earned before this window was there
  silos_->OnLevelBought.Add(this, &WindowBackground::UpdateSiloIcon);
  UpdateSiloIcon();

  view->OnAnimationCompleted.Add(this, &WindowBackground::OnViewAnimationCompleted);
  btnSiloView->OnAnimationCompleted.Add(this, &WindowBackground::OnViewAnimationCompleted);
  viewTractor->PlayAnimation(UIAnimationEvent::Open);

  bonusRain_ = GetData<DataTimeBonus>(ReferenceType::TimeBonuses, "timeBonuses.rain");
  bonusRain_->OnChangedItem.Add(this, &WindowBackground::CheckRainBonus);
  // The event reports changes only, so this first call picks the sound to start with.
  CheckRainBonus();

  for (UTView* decoration : {viewToilet.Get(), viewCat.Get(), viewDoghouse.Get()})
    UTExtensions::SafeAnimate(decoration, UIAnimationEvent::Open);
  btnDoghouse->clicked.Add(this, &WindowBackground::OnDoghouseClicked);
}

// The base class hears each message first. Several cases return the call of a void method, which
// just ends the switch.
void WindowBackground::Reaction(Message message, const Params& parameters) {
  WindowFarm::Reaction(message, parameters);
  switch (message) {
    case Message::SetPage:
      // Later, since all windows have to hear of this page before the next one.
      if (parameters.Get<Page>() == Page::Base && Farm()->HarvestModeEnabled())
        DelayedAction(0, {this, &WindowBackground::ReturnToHarvest});
      break;
    case Message::TutorialStepComplete:
      if (parameters.Get<int64_t>() == 12) btnChain->interactable = true;
      break;
    case Message::NextSeason:
      return BringSeeds();
    case Message::ToHarvest:
      return StartHarvest();
    case Message::HarvestAnimation:
      return HarvestAnimation(parameters.Get<PlantPair>());
    case Message::SlotHarvested:
      return OnSlotHarvested(parameters.Get<bool>());
    case Message::SiloReceived:
      // The silo opens half a second after the message, and its sound waits with it.
      return DelayedAction(0.5f, {this, [this] {
                                    btnSiloView->PlayAnimation(UIAnimationEvent::Custom2);
                                    PlaySound(soundSiloBoxOpen);
                                  }});
    case Message::SiloOffer:
      PlaySound(soundSiloFall);
      return btnSiloView->PlayAnimation(UIAnimationEvent::Enable);
    default:
      break;
  }
}

// Each second

void WindowBackground::Update1s() {
  // Runs once a second by way of CallRepeatedly. The time played is counted only if totalTime
  // leads to a resource.
  Farm()->UpdateNonIdleTimeStamp();
  Farm()->ChainAdsCheck();
  Farm()->QuestsCheck(Payer());
  if (auto* seconds = totalTime.GetData<DataResource>()) seconds->Increment(1);
  CheckTractorAlert();
}

// The tractor calls while the chain is full, but not while it is hitched to the cart. The call
// starts only if it isn't running, or it would begin anew each second. Once the chain is no longer
// full, the tractor goes back to its idle animation.
void WindowBackground::CheckTractorAlert() {
  const bool isFull = Farm()->Chain()->Counter() == fullChain;
  const bool calls = IsPlayed(viewTractor, UIAnimationEvent::Custom1);
  if (isFull && !calls && tractor->Parent() != cartParent) {
    viewTractor->PlayAnimation(UIAnimationEvent::Custom1);
  } else if (!isFull && calls) {
    viewTractor->StopCyclicAnimations();
    viewTractor->PlayAnimation(UIAnimationEvent::Open);
  }
  // With a full chain the idle scale goes to 0.98 instead of 0.99, twice as far from 1. A tractor
  // without that set is left alone.
  if (UTAnimation* idle = viewTractor->GetSet(UIAnimationEvent::Open))
    idle->SetValueForFirst(UTAnimation::Type::Scale, {1, isFull ? 0.98f : 0.99f, 0, 0});
}

// Swaps between the rain and the ambient sound. The two references choose which source is stopped
// and which one is filled, so the rest needs no second branch.
void WindowBackground::CheckRainBonus() {
  const bool rains = bonusRain_->Left()->current > 0;
  Ref<engine::SoundSource>& ended = rains ? sourceMain_ : sourceRain_;
  Ref<engine::SoundSource>& heard = rains ? sourceRain_ : sourceMain_;
  if (ended) ended->Stop();
  // The bonus can change while it keeps raining; the sound that already plays then goes on without
  // a restart.
  if (heard && heard->IsPlaying()) return;
  const int32_t sound = rains ? soundRain : soundAmbient;
  // A negative number means that no sound is set. The other one has been stopped by then, so it
  // stays quiet.
  if (sound >= 0) heard = Sounds()->Play(sound, {true});
}

// The silo, the doghouse and the tractor

void WindowBackground::UpdateSiloIcon() {
  const int64_t grade = silos_->CurrentGrade();
  const std::string path = silos_->Reference()->SiloIconsPath() + "_" + std::to_string(grade + 1);
  siloIcon->SetOverrideSprite(ResourcesLoader()->Load<engine::Sprite>(path));
  // The button grows with the grade: 0.6 at grade 0 and 1 at grade 10, since 10 / 25 + 0.6 = 1.
  // Without the cast the division would drop the fraction. The picture's number is one above the
  // grade.
  const float size = static_cast<float>(grade) / 25 + 0.6f;
  btnSilo->transform->SetLocalScale({size, size, 1});
}

// The icon is more than a picture: SiloClicked reads whether it is active to choose between
// collecting and the silo's own page.
void WindowBackground::ShowSiloMoney() { siloMoneyIcon->object->SetActive(true); }

void WindowBackground::HideSiloMoney() { siloMoneyIcon->object->SetActive(false); }

// Clicks count only on the base page. A silo not yet received comes first, then gold that waits,
// and the plain silo page is what remains.
void WindowBackground::SiloClicked() {
  if (UI()->CurrentPage() != Page::Base) return;
  if (!silos_->SiloReceived()) return FarmPages::Request({Page::SiloReceived});
  if (siloMoneyIcon->object->IsActiveSelf()) return FarmPages::Request({Page::SiloCollect, btnSilo.Get()});
  FarmPages::Request({Page::Silo});
}

void WindowBackground::OnDoghouseClicked() {
  // Clicks during the animation are dropped, so they add nothing to the count either.
  if (IsPlayed(viewDoghouse, UIAnimationEvent::Custom1)) return;
  PlaySound(soundDoghouse);
  viewDoghouse->PlayAnimation(UIAnimationEvent::Custom1);
  GetData<DataResource>(ReferenceType::Resources, "resources.doghouse")->Increment(1);
}

void WindowBackground::OnChainClicked() {
  if (!Farm()->IsBonusSunActive()) FarmPages::Request({Page::Chain});
}

// The harvest

void WindowBackground::SetCart(const std::string& load) {
  // The load completes the sprite's path; "Empty", "Full" and "Seeds" are in use here.
  cartIcon->SetSprite(ResourcesLoader()->Load<engine::Sprite>("UI/Icons/Elements/Cart_" + load));
}

// The parent has to change first, since the position is meant within cartParent.
// OnViewAnimationCompleted undoes the parent and the scale.
void WindowBackground::HitchTractor() {
  tractor->SetParent(cartParent);
  tractor->SetAnchoredPosition(besideCart);
  tractor->SetLocalScale(engine::Vector3::One());  // both grow with the lane of an upright screen
}

// What was opened over the harvest closes to the board, from where the season could not be ended.
void WindowBackground::ReturnToHarvest() {
  // The page is checked again because another one may have opened since the message. Before the
  // first departure the harvest page returns, after it the one for the next season.
  if (UI()->CurrentPage() == Page::Base)
    FarmPages::Request({firstAnimation_ ? Page::Harvest : Page::NextSeason});
}

// Puts the flags and the slot count back for a new season. They have to be reset before plants
// land or slots report.
void WindowBackground::StartHarvest() {
  firstAnimation_ = true;
  firstHarvestAnimation_ = true;
  PlaySound(cartArrival);
  view->PlayAnimation(UIAnimationEvent::Open);
  harvestedSlots_ = 0;
  viewTractor->StopCyclicAnimations();
  // The tractor's running animations are finished before it is hitched, so that their end values
  // don't replace the position and scale set there.
  viewTractor->CompleteAnimations();
  viewTractor->PlayAnimation(UIAnimationEvent::Open);
  HitchTractor();
  SetCart("Empty");
}

void WindowBackground::HarvestAnimation(PlantPair* pair) {
  Flight::Board(pair->Rect(), cartParent);
  const engine::Vector2 load{60, static_cast<float>(ExtensionMethods::GetRnd(80))};
  const int32_t flight =
      Flight::To(pair->Rect(), load, 0.5f + ExtensionMethods::GetRndF(0.2f), Ease::OutCubic);
  TweenEngine()->OnComplete(flight, {this, [this, pair = Ref<PlantPair>(pair)] { OnPlantLanded(pair); }});
}

void WindowBackground::OnPlantLanded(PlantPair* pair) {
  // The exchange lets only the first plant of a harvest swap the cart's sprite; later ones just
  // play the landing.
  if (std::exchange(firstHarvestAnimation_, false)) SetCart("Full");
  engine::Scenes::Destroy(pair->object);
  view->PlayAnimation(UIAnimationEvent::Custom1);
  PlaySound(cartReached);
}

void WindowBackground::OnSlotHarvested(bool isEmpty) {
  // A slot counts once it is empty; the others stop at the first test and leave the counter alone.
  // With 4 opened slots the fourth empty one sends the cart off, and a fifth report would no
  // longer match.
  if (!isEmpty || ++harvestedSlots_ != Farm()->OpenedSlots()) return;
  ExtensionsBase::Event(StaticType::UI, Message::AllSlotsHarvested);
  view->PlayAnimation(UIAnimationEvent::Custom2);
  PlaySound(cartDeparture);
}

// The cart arrives with seeds, hands them out after 2 seconds and leaves after 4. Both delays
// count from here, not from each other. The seeds animation gets cartParent as its starting
// argument.
void WindowBackground::BringSeeds() {
  SetCart("Seeds");
  view->PlayAnimation(UIAnimationEvent::Open);
  DelayedAction(2, {this, [this] {
                      ExtensionsBase::Reaction(StaticType::UI, Message::SeedsAnimation, {cartParent.Get()});
                    }});
  DelayedAction(4, {this, [this] { view->PlayAnimation(UIAnimationEvent::Custom2); }});
}

// Serves both the main view and that of the silo, so each branch checks which one has finished.
void WindowBackground::OnViewAnimationCompleted(UTView* completed, UIAnimationEvent event) {
  if (completed == view && event == UIAnimationEvent::Custom2) {
    // The first departure clears the flag and asks for the next season. The second, with the seeds
    // gone, takes the other branch and sets the tractor free.
    if (std::exchange(firstAnimation_, false)) {
      FarmPages::Request({Page::NextSeason, true});
      view->PlayAnimation(UIAnimationEvent::Custom3);
    } else {
      // From here on CheckTractorAlert may let the tractor call again.
      tractor->SetParent(rectTransform);
      tractor->SetLocalScale(tractorScale_);
      viewTractor->PlayAnimation(UIAnimationEvent::Custom2);
    }
  }
  // The silo has finished its fall, so it bounces.
  if (completed == btnSiloView && event == UIAnimationEvent::Enable) {
    PlaySound(soundSiloBounce);
    btnSiloView->PlayAnimation(UIAnimationEvent::Custom1);
  }
}

// Fields are registered by name. State that is built up while playing, such as the flags, the slot
// count and the sound sources, is left out.
void WindowBackground::Describe(engine::Type& type) {
  type.Field("cartParent", &WindowBackground::cartParent);
  type.Field("tractor", &WindowBackground::tractor);
  type.Field("viewTractor", &WindowBackground::viewTractor);
  type.Field("view", &WindowBackground::view);
  type.Field("cartIcon", &WindowBackground::cartIcon);
  type.Field("btnSilo", &WindowBackground::btnSilo);
  type.Field("btnSiloView", &WindowBackground::btnSiloView);
  type.Field("siloIcon", &WindowBackground::siloIcon);
  type.Field("siloMoneyIcon", &WindowBackground::siloMoneyIcon);
  type.Field("btnDoghouse", &WindowBackground::btnDoghouse);
  type.Field("viewDoghouse", &WindowBackground::viewDoghouse);
  type.Field("viewToilet", &WindowBackground::viewToilet);
  type.Field("viewCat", &WindowBackground::viewCat);
  type.Field("btnChain", &WindowBackground::btnChain);
  type.Field("rainbowParent", &WindowBackground::rainbowParent);
  type.Field("toHide", &WindowBackground::toHide);
  type.Field("totalTime", &WindowBackground::totalTime);
  type.Field("cartReached", &WindowBackground::cartReached);
  type.Field("cartDeparture", &WindowBackground::cartDeparture);
  type.Field("cartArrival", &WindowBackground::cartArrival);
  type.Field("soundDoghouse", &WindowBackground::soundDoghouse);
  type.Field("soundRain", &WindowBackground::soundRain);
  type.Field("soundAmbient", &WindowBackground::soundAmbient);
  type.Field("soundSiloFall", &WindowBackground::soundSiloFall);
  type.Field("soundSiloBounce", &WindowBackground::soundSiloBounce);
  type.Field("soundSiloBoxOpen", &WindowBackground::soundSiloBoxOpen);
  type.Method("Update1s", &WindowBackground::Update1s);
}
ENGINE_TYPE(WindowBackground)

}  // namespace Morvik
