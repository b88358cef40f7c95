/*
 * Handles the corner with the market button, the switch between collecting and planting, and the
 * choice of how many plants to add at once. The page decides the mode: a click only requests a
 * page, the SetPage message then calls SetMode, and SetMode announces the change. Reaction
 * restyles the buttons on GardenModeChanged. Buttons that the tutorial has not reached stay
 * hidden, and a check each second decides whether the mode button calls for attention.
 */
#include "projects/farm/board/WindowBotLeft.h"

#include <utility>

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "economy/tutorials/DataTutorial.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/farm/board/FarmPages.h"
#include "projects/farm/data/season/DataFarm.h"
#include "ui/pages/IUI.h"
#include "ui/views/UTExtensions.h"
#include "ui/windows/EscapeKey.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik {

// Shows what the tutorial has unlocked so far. The borders match those in Reaction: completing
// step 10 brings the market button, and a later start finds a step above 10.
void WindowBotLeft::WhenStarted() {
  WindowFarm::WhenStarted();
  if (!IsPlaying()) return;
  ShowMarketQuestion();
  const int64_t step = Farm()->Tutorial()->Step();
  btnMarket->object->SetActive(step > 10);
  modeButton->object->SetActive(step > 1);
  UTExtensions::SafeSetPress(btnMarket, this, &WindowBotLeft::OnMarketClick);
  UTExtensions::SafeSetPress(modeButton, this, &WindowBotLeft::OnChangeMode);
  UTExtensions::SafeSetPress(pcmModeButton, this, &WindowBotLeft::OnChangePCMMode);
  // Begins after one second and repeats each second. The name has to match the one in Describe.
  CallRepeatedly("CheckButtonAnimation", 1, 1);
}

void WindowBotLeft::Reaction(Message message, const Params& parameters) {
  WindowFarm::Reaction(message, parameters);
  if (message == Message::SetPage) {
    const bool addsPlants = parameters.Get<Page>() == Page::Plant;
    // Plays on each page change, even between two pages that share a mode; SetMode itself skips
    // those.
    btnMarketView->PlayAnimation(addsPlants ? UIAnimationEvent::Disable : UIAnimationEvent::Enable);
    SetMode(addsPlants ? GardenMode::AddPlants : GardenMode::Income);
  }
  if (message == Message::TutorialStepComplete) {
    const auto step = parameters.Get<int64_t>();
    // A button unlocked during play appears with a delay, unlike at the start, where it is there
    // at once.
    if (step == 10) ShowLater(btnMarket);
    if (step == 1) ShowLater(modeButton);
  }
  if (message == Message::GardenModeChanged) {
    // Collecting hides the choice of amount and turns the background yellow; planting brings the
    // choice back and turns it green.
    const bool collects = parameters.Get<GardenMode>() == GardenMode::Income;
    pcmModeButtonView->PlayAnimation(collects ? UIAnimationEvent::Disable : UIAnimationEvent::Enable);
    const std::string path =
        std::string("UI/Icons/Elements/button_square_") + (collects ? "yellow" : "green");
    modeBgr->SetSprite(ResourcesLoader()->Load<engine::Sprite>(path));
  }
  if (message == Message::SlotOpened) ShowMarketQuestion();
  // One of the labels is a translated word, so it has to be set again when the language changes.
  if (message == Message::TranslateAll) ShowPlantCount();
}

void WindowBotLeft::EachFrame() {
  WindowFarm::EachFrame();
  // Take comes last, so the key is claimed only when it was released on the planting page. The
  // mode is AddPlants there, which makes OnChangeMode request the base page.
  if (UI()->CurrentPage() == Page::Plant && EscapeKey::IsReleased() && EscapeKey::Take(Page::Plant))
    OnChangeMode();
}

void WindowBotLeft::ShowMarketQuestion() {
  // The mark goes away as soon as the number is reached: with marketOpensAt at 5 it shows for 4
  // opened slots and is gone for 5.
  marketQuestion->object->SetActive(Farm()->OpenedSlots() < Farm()->Reference()->marketOpensAt);
}

void WindowBotLeft::ShowLater(engine::Button* button) {
  // The button is kept as a Ref until the delay is over, and is switched on without another look
  // at the tutorial.
  DelayedAction(1.8f, {this, [shown = Ref<engine::Button>(button)] { shown->object->SetActive(true); }});
}

// The mode button calls once the tutorial is past step 6, while crops can be added and the player
// is still collecting. If one of these fails, the call stops.
void WindowBotLeft::CheckButtonAnimation() {
  const bool calls =
      Farm()->Tutorial()->Step() > 6 && mode_ == GardenMode::Income && Farm()->CanAddCrops(Payer());
  const UTAnimation* call = modeButtonView->GetSet(UIAnimationEvent::Open);
  if (!calls) return modeButtonView->StopCyclicAnimations();
  // Starting it again each second would cut the animation short, so one that is playing is left to
  // run.
  if (call && !call->isPlaying) modeButtonView->PlayAnimation(UIAnimationEvent::Open);
}

void WindowBotLeft::OnChangePCMMode() {
  // Goes from 1 to 10 to the maximum and back to 1.
  pcmMode_ = pcmMode_ == PlantCountMode::PCM_1    ? PlantCountMode::PCM_10
             : pcmMode_ == PlantCountMode::PCM_10 ? PlantCountMode::PCM_Max
                                                  : PlantCountMode::PCM_1;
  // The new amount is sent along with the message, and the label follows.
  ExtensionsBase::Event(StaticType::UI, Message::GardenPCMModeChanged, {pcmMode_});
  ShowPlantCount();
}

void WindowBotLeft::ShowPlantCount() {
  pcmModeButtonText->SetText(pcmMode_ == PlantCountMode::PCM_1    ? "1x"
                             : pcmMode_ == PlantCountMode::PCM_10 ? "10x"
                                                                  : ExtensionMethods::Translate("stuff_max"));
}

void WindowBotLeft::OnChangeMode() {
  // mode_ is not touched here. It changes when the requested page is announced, so a page opened
  // in another way sets it too.
  FarmPages::Request({mode_ == GardenMode::AddPlants ? Page::Base : Page::Plant});  // which changes the mode
}

void WindowBotLeft::SetMode(GardenMode mode) {
  // The exchange stores the new mode and returns the old one. If they are equal, the farmer
  // doesn't move and no message is sent; otherwise mode_ is already up to date when the message
  // goes out.
  if (std::exchange(mode_, mode) == mode) return;
  const bool addsPlants = mode == GardenMode::AddPlants;
  UTExtensions::SafeAnimate(farmer, addsPlants ? UIAnimationEvent::Enable : UIAnimationEvent::Disable);
  ExtensionsBase::Event(StaticType::UI, Message::GardenModeChanged, {mode});
}

void WindowBotLeft::OnMarketClick() { FarmPages::Request({Page::Market, true}); }

// The chosen mode and amount are not registered. CheckButtonAnimation is, as it is called by name.
void WindowBotLeft::Describe(engine::Type& type) {
  type.Field("btnMarket", &WindowBotLeft::btnMarket);
  type.Field("btnMarketView", &WindowBotLeft::btnMarketView);
  type.Field("farmer", &WindowBotLeft::farmer);
  type.Field("modeButton", &WindowBotLeft::modeButton);
  type.Field("modeBgr", &WindowBotLeft::modeBgr);
  type.Field("marketQuestion", &WindowBotLeft::marketQuestion);
  type.Field("pcmModeButton", &WindowBotLeft::pcmModeButton);
  type.Field("modeButtonView", &WindowBotLeft::modeButtonView);
  type.Field("pcmModeButtonText", &WindowBotLeft::pcmModeButtonText);
  type.Field("pcmModeButtonView", &WindowBotLeft::pcmModeButtonView);
  type.Method("CheckButtonAnimation", &WindowBotLeft::CheckButtonAnimation);
}
ENGINE_TYPE(WindowBotLeft)

}  // namespace Morvik
