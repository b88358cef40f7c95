/*
 * Keeps the run's display in step with the game: a gold counter, one item for each weapon of the
 * current skin, and a progress slider. UpdateData fills it at the start and at each showing, while
 * the game's own event moves the slider in between. Showing and closing share two routines,
 * fading_ and closing_, and each side stops what the other left running before it starts its own.
 * The gold counter's rectangle goes to the game controller as the target for coins.
 */
#include "projects/hero/screens/run/PanelStates.h"

#include "core/helpers/ExtensionMethods.h"
#include "economy/resources/DataResource.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/Slider.h"
#include "projects/hero/data/skins/DataUnitHero.h"
#include "projects/hero/data/stages/DataStageHero.h"
#include "projects/hero/screens/HeroScreens.h"
#include "projects/hero/screens/run/ItemWeaponHero.h"
#include "projects/hero/world/IGameController.h"
#include "screens/wallet/ItemResource.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UTExtensions.h"
#include "ui/windows/EscapeKey.h"

namespace Morvik {

void PanelStates::WhenStarted() {
  Window::WhenStarted();
  if (IGameController* game = HeroScreens::GameController())
    game->OnChangedStageProgress().Add(this, &PanelStates::UpdateProgress);
  UTExtensions::SafeSetPress(settingsButton, this, &PanelStates::OnSettings);
  UpdateData();
}

void PanelStates::EachFrame() {
  Window::EachFrame();
  if (!EscapeKey::IsReleased() || UI()->CurrentPage() != Page::GameMode) return;
  // Take comes last, so the key is used up only when the settings button is there to answer it.
  if (settingsButton && settingsButton->object->IsActive() && EscapeKey::Take(Page::GameMode)) OnSettings();
}

void PanelStates::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  if (message == Message::PlayerDie) UpdateButtonsState(false);
}

void PanelStates::UpdateData() {
  // MakeCounter fills items_ before its first wait, and that keeps a later call from making a
  // second counter.
  if (object->IsActive() && items_.empty()) Start(MakeCounter());
  UpdateWeapons();
}

Routine PanelStates::MakeCounter() {
  Ref<DataResource> gold = goldResource.GetData<DataResource>();
  if (!gold) co_return;
  const Params parameters(std::initializer_list<Value>{gold, 0, 5});
  Ref<ItemResource> item =
      ExtensionMethods::Create<ItemResource>(UIItemType::ItemResource, resourceItemsPlacer, parameters);
  items_.set(gold->Id(), item);
  // targetRect_ stays empty until the frame ends. If the window is off screen by then, the next
  // AfterShow hands the rectangle to the game.
  co_await FrameEnd();
  targetRect_ = item->rectTransform.Get();
  if (IGameController* game = HeroScreens::GameController(); game && onScreen)
    game->SetCoinHolderTransform(targetRect_);
}

// Reuses items by position. With three items and a skin of five weapons, three are initialised
// again and two created; going back to two weapons destroys the last three. Without a current skin
// the items stay as they are.
void PanelStates::UpdateWeapons() {
  DataUnitsHero* units = HeroScreens::Units();
  DataUnitHero* skin = units ? units->Current() : nullptr;
  if (!skin) return;
  const DataCollection::Records weapons = skin->Weapons()->ItemsSorted();
  for (size_t i = 0; i < weapons.size(); i++) {
    const Params parameters{weapons[i].Get(), false};
    if (i < weapons_.size()) {
      UpdateWeapon(weapons_[i], parameters);
    } else {
      weapons_.push_back(
          ExtensionMethods::Create<ItemWeaponHero>(UIItemType::ItemWeaponHero, inventoryPlacer, parameters));
    }
  }
  for (; weapons_.size() > weapons.size(); weapons_.pop_back()) weapons_.back()->DestroySelf();
}

void PanelStates::UpdateWeapon(ItemWeaponHero* item, const Params& parameters) {
  item->Initialize(parameters);
}

// The argument is ignored and the progress read from the game, so AfterShow can pass 0.
void PanelStates::UpdateProgress(float) {
  if (IGameController* game = HeroScreens::GameController())
    ExtensionMethods::SafeSetValue(progressSlider, game->StageProgress());
}

void PanelStates::UpdateButtonsState(bool state) {
  for (ItemWeaponHero* weapon : weapons_) weapon->SetActive(state);
  UTExtensions::SafeSetState(settingsButton, state);
}

void PanelStates::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  // A fade-out still under way would otherwise hide the window again when it ends.
  closing_.Stop();
  UpdateData();
  UpdateProgress(0);
  // Comes after UpdateData, so that newly made weapon items are switched too.
  UpdateButtonsState(true);
  fading_.Stop();
  Start(HeroScreens::Fade(alphaWindow, true, elementsShowTime), &fading_);
  if (IGameController* game = HeroScreens::GameController()) game->SetCoinHolderTransform(targetRect_);
}

// Until firstHideComplete is set, the base class does the closing. After that FastMenu hides the
// window at once and other pages fade it out, except on the first stage (CurrentStage 0), where it
// stays for them.
void PanelStates::ProcessClose(const Params& parameters) {
  if (!firstHideComplete) return Window::ProcessClose(parameters);
  const Page next = parameters.Get<Page>();
  DataStagesHero* stages = HeroScreens::Stages();
  // On the first stage a new player keeps it in view.
  const bool stays = stages && stages->CurrentStage() < 1 && next != Page::FastMenu;
  if (!object->IsActive() || stays) return;
  // A second close during a fade replaces the first, so AfterHide does not run for both.
  closing_.Stop();
  UpdateButtonsState(false);
  if (next != Page::FastMenu) {
    Start(FadeOut(parameters), &closing_);
    return;
  }
  fading_.Stop();
  alphaWindow->alpha = 0;
  object->SetActive(false);
  AfterHide(parameters);
}

Routine PanelStates::FadeOut(Params parameters) {
  fading_.Stop();
  Routine fade = HeroScreens::Fade(alphaWindow, false, elementsHideTime);
  co_await fade;
  // The object goes inactive only after the fade, since it has to be visible until then.
  object->SetActive(false);
  AfterHide(parameters);
}

void PanelStates::OnSettings() {
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::FastMenu, Page::GameMode});
}

void PanelStates::SendLastPage() {
  ExtensionsBase::Reaction(StaticType::UI, Message::LastPage, {UI()->CurrentPage()});
}

void PanelStates::Describe(engine::Type& type) {
  type.Field("settingsButton", &PanelStates::settingsButton);
  type.Field("alphaWindow", &PanelStates::alphaWindow);
  type.Field("resourceItemsPlacer", &PanelStates::resourceItemsPlacer);
  type.Field("progressSlider", &PanelStates::progressSlider);
  type.Field("inventoryPlacer", &PanelStates::inventoryPlacer);
  type.Field("goldResource", &PanelStates::goldResource);
  type.Field("elementsShowTime", &PanelStates::elementsShowTime);
  type.Field("elementsHideTime", &PanelStates::elementsHideTime);
  type.Method("SendLastPage", &PanelStates::SendLastPage);
}
ENGINE_TYPE(PanelStates)

}  // namespace Morvik
