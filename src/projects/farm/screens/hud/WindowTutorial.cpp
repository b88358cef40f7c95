#include "projects/farm/screens/hud/WindowTutorial.h"

#include <utility>

#include "core/helpers/ExtensionMethods.h"
#include "economy/bonuses/DataPermanentBonus.h"
#include "economy/resources/DataResource.h"
#include "economy/tutorials/DataTutorial.h"
#include "engine/device/Screen.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/farm/data/plots/DataSlotsFarm.h"
#include "projects/farm/data/season/DataFarm.h"
#include "ui/pages/IUI.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik {

namespace {

constexpr float pause = 1.4f;

// Only a harvest shows these two.
constexpr int64_t stepOfHarvest = 16, stepOfNextHarvest = 17;

constexpr int64_t lastStepInShop = 9;

}  // namespace

void WindowTutorial::WhenStarted() {
  WindowFarm::WhenStarted();
  if (!IsPlaying()) return;
  if (Step() > lastStepInShop) std::erase(pages, Page::Shop);
  Farm()->Slots()->ItemsOf<DataSlotFarm>().at(0)->OnSeedsAdded.Add(this, &WindowTutorial::OnSeedsAdded);
  Show(false);
  CallRepeatedly("Launch", 2, 0.2f);
  CallRepeatedly("WatchGoal", 2, 0.2f);
}

int64_t WindowTutorial::Step() { return Farm()->Tutorial()->Step(); }

void WindowTutorial::Show(bool show, const Params& parameters) {
  const bool hasText = drawnStep_ == Step() && (active_ || Step() != stepOfNextHarvest);
  WindowFarm::Show(show && hasText, parameters);
  rectTransform->SetAnchoredPosition(Place());
}

// On a lying screen the usual place is under the shop, and over the lowest plot. Left of this plot there is
// room only as long as no button for the count of seeds is there.
engine::Vector2 WindowTutorial::Place() {
  if (!engine::Client::Current().Of<engine::Screen>().IsLying()) return anchoredPosition;
  const Page page = UI()->CurrentPage();
  if (page == Page::Shop) return placeInShop;
  return page == Page::Plant ? placeAtSeeds : placeAtPlots;
}

void WindowTutorial::Reaction(Message message, const Params& parameters) {
  WindowFarm::Reaction(message, parameters);
  switch (message) {
    case Message::TranslateAll:
      if (!firstTask_) DrawText();
      break;
    case Message::SetPage:
      if (parameters.Get<Page>() == Page::Base) firstMarket_ = false;
      if (active_) DrawText();
      break;
    case Message::TutorialStepComplete:
      if (parameters.Get<int64_t>() >= lastStepInShop) std::erase(pages, Page::Shop);
      if (!CheckPage(UI()->CurrentPage())) Show(false);
      if (active_) Rearm();
      break;
    case Message::NextSeason:
      return DelayedAction(0, {this, &WindowTutorial::LeaveHarvest});
    default:
      break;
  }
}

// Showing

void WindowTutorial::Launch() {
  if (launched_ || active_) return;
  const Page page = UI()->CurrentPage();
  const int64_t step = Step();
  if ((step == 5 || step == 10) && page != Page::Base) return;
  if (step == stepOfHarvest) firstMarket_ = page == Page::Harvest;
  if ((step == stepOfHarvest || step == stepOfNextHarvest) && page != Page::Harvest) return;
  if (step == stepOfNextHarvest && firstMarket_) return;
  launched_ = true;
  DelayedAction(firstTask_ ? 0 : pause, {this, &WindowTutorial::ShowStep});
}

void WindowTutorial::ShowStep() {
  firstTask_ = false;
  image->SetOverrideSprite(ResourcesLoader()->Load<engine::Sprite>("UI/Icons/Elements/icon_sickle"));
  active_ = true;
  DrawText();
  Show(CheckPage(UI()->CurrentPage()));
}

void WindowTutorial::DrawText() {
  const ReferenceTutorialStep* step = Farm()->Tutorial()->CurrentStep();
  if (!step) return;
  // The market opens also for who has passed over earlier steps. Then he has to know first how to harvest.
  if (Step() < stepOfHarvest && UI()->CurrentPage() == Page::Harvest)
    step = Farm()->Tutorial()->Reference()->steps->items.at(stepOfHarvest);
  drawnStep_ = Step();
  std::string message = ExtensionMethods::Translate(step->id);
  if (step->count >= 1)
    message = engine::Text::Format(message,
                                   ExtensionMethods::ToFormatNumberFarm(static_cast<double>(step->count), 3));
  text->SetText(message);
  textSize->SetText(message);
}

// A restart ends the harvest too, without the messages that its steps wait for.
void WindowTutorial::LeaveHarvest() {
  while (Step() == stepOfHarvest || Step() == stepOfNextHarvest) Farm()->Tutorial()->IncrementStep();
}

void WindowTutorial::Rearm() { active_ = launched_ = false; }

// Goals

bool WindowTutorial::HasGold(int64_t amount) {
  return Farm()->Gold()->Value() >= static_cast<double>(amount);
}

void WindowTutorial::OnSeedsAdded() {
  if (Step() == 3) WatchGoal();
}

void WindowTutorial::WatchGoal() {
  if (!active_ || !Farm()->Tutorial()->CurrentStep()) return;
  if (IsGoalReached()) {
    // No message tells of gold, plots, seeds or purchases, so such a step is completed here.
    Farm()->Tutorial()->IncrementStep();
    Rearm();
  } else if (IsSetBack()) {
    Rearm();
  }
}

bool WindowTutorial::IsGoalReached() {
  Morvik::DataTutorial* tutorial = Farm()->Tutorial();
  const int64_t count = tutorial->CurrentStep()->count;
  const int64_t plots = Farm()->OpenedSlots();
  switch (tutorial->Step()) {
    case 0:
    case 6:
    case 14:
      return plots >= count;
    case 1:
    case 7:
      return HasGold(count);
    // The gold is for the fourth and the fifth plot. Who has passed over other steps may have planted them.
    case 11:
      return plots >= 4 || HasGold(count);
    case 13:
      return plots >= 5 || HasGold(count);
    case 3:
      return Farm()->Slots()->ItemsOf<DataSlotFarm>().at(0)->SeedsCount() >= count;
    case 5:
      return plots >= tutorial->NextStep()->count || HasGold(count);
    case 9:
      return GetData<DataPermanentBonus>(ReferenceType::PermatentBonuses, "pBonus.automation.0")->Grade() > 0;
    default:
      return false;  // these wait for their page
  }
}

// The gold that the player was told to earn is spent.
bool WindowTutorial::IsSetBack() {
  const int64_t step = Step();
  return (step == 6 || step == 8) && !HasGold(Farm()->Tutorial()->PreviousStep()->count);
}

void WindowTutorial::Describe(engine::Type& type) {
  type.Field("image", &WindowTutorial::image);
  type.Field("text", &WindowTutorial::text);
  type.Field("textSize", &WindowTutorial::textSize);
  type.Field("placeInShop", &WindowTutorial::placeInShop);
  type.Field("placeAtSeeds", &WindowTutorial::placeAtSeeds);
  type.Field("placeAtPlots", &WindowTutorial::placeAtPlots);
  type.Method("Launch", &WindowTutorial::Launch);
  type.Method("WatchGoal", &WindowTutorial::WatchGoal);
}
ENGINE_TYPE(WindowTutorial)

}  // namespace Morvik
