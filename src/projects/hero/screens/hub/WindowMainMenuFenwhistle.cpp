/*
 * Runs the page between two stages: it fades in and out, keeps the star bar over the tower and
 * leads on to the next stage. When shown, it compares the stars held with the number last seen. If
 * they differ, a star flies, and its arrival plays an effect, runs the bar up and sends
 * TowerBuild. Anything that takes time is a routine held in a field of its own, and the old one is
 * stopped before a new one starts. The start button locks the page, waits a second, lets the tower
 * finish and sends ToBattle.
 */
#include "projects/hero/screens/hub/WindowMainMenuFenwhistle.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "data/profile/IProfileCommon.h"
#include "data/values/DataLong.h"
#include "economy/resources/DataResource.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/Slider.h"
#include "media/effects/IEffects.h"
#include "media/sound/SoundGetter.h"
#include "media/sound/players/SoundEventsContainerMono.h"
#include "projects/hero/data/skins/DataUnitHero.h"
#include "projects/hero/data/stages/DataStageHero.h"
#include "projects/hero/data/towers/DataTowerHero.h"
#include "projects/hero/screens/HeroScreens.h"
#include "projects/hero/screens/hub/ObjectToObjectMover.h"
#include "projects/hero/world/IGameController.h"
#include "projects/hero/world/Tower.h"
#include "screens/wallet/ItemResource.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UTExtensions.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik {

void WindowMainMenuFenwhistle::WhenStarted() {
  Window::WhenStarted();
  // A TowerBuild that changes the tower's record comes back through this subscription and starts
  // the bar anew for the next block.
  ExtensionMethods::SafeSubscribe(towerData, this, &WindowMainMenuFenwhistle::UpdateStarsProgress);
  UTExtensions::SafeSetPress(startNextStageButton, this, &WindowMainMenuFenwhistle::OnStartNextStage);
  UTExtensions::SafeSetPress(inventoryButton, this, &WindowMainMenuFenwhistle::OnInventory);
  UTExtensions::SafeSetPress(settingsButton, this, &WindowMainMenuFenwhistle::OnSettings);
  UTExtensions::SafeSetPress(chestButton, this, &WindowMainMenuFenwhistle::OnChest);
  lockElements_ = {startNextStageButton, inventoryButton, settingsButton, chestButton};

  // A page that is already active opens from here and doesn't wait for AfterShow. Should that
  // follow, Open runs again and stops the first fade before it starts another.
  if (object->IsActive()) {
    CreateResourceItem(goldResource, 3);
    Open();
  }
  UpdateStarsProgress();
  UpdateNextLevelNumber();
  UpdateNextGradeAmount();
}

// A resource without a record gets no counter. The others are filed under the id of the record,
// not under the reference passed in.
void WindowMainMenuFenwhistle::CreateResourceItem(const ReferenceGetter& resource, int32_t index) {
  auto* data = GetData<DataResource>(ReferenceType::Resources, resource.referenceId);
  if (!data) return;
  items_.set(data->Id(), ExtensionMethods::Create<ItemResource>(UIItemType::ItemResource, resourceItemsPlacer,
                                                                {data, index}));
}

void WindowMainMenuFenwhistle::EachFrame() {
  Window::EachFrame();
  auto* camera = OptionalServices::MainCamera();
  if (!camera || !camera->Camera()) return;
  // Comes before the search for the tower, so the skin is fitted even when there is no tower to
  // hang the bar on.
  FitSkin(camera->Camera());
  engine::Transform* point = TowerPoint();
  if (!point || !nextGradeParent) return;
  constexpr float halfWidth = 180;  // of the bar and its star, with some room
  engine::Vector2 place =
      ExtensionMethods::From3DToUI(point->Position(), camera).Scaled(rectTransform->Size());
  // A projected x of 120 becomes 180, and from 180 upwards x stays as it is.
  place.x = std::max(place.x, halfWidth);  // a narrow screen cuts off the second tower
  nextGradeParent->SetAnchoredPosition(place);
}

// The tower is searched for when it is first needed and then kept in tower_. While that link is
// empty each call searches again, so a tower that appears later is still found.
engine::Transform* WindowMainMenuFenwhistle::TowerPoint() {
  if (!tower_) tower_ = engine::Client::Current().scenes.First<Morvik::Tower>();
  return tower_ ? tower_->MenuPoint() : nullptr;
}

bool WindowMainMenuFenwhistle::IsFirstStage() { return HeroScreens::Stages()->CurrentStage() == 0; }

// Opening and closing

void WindowMainMenuFenwhistle::AfterShow(const Params& parameters) {
  // SetDarkBG may have left this on, if the page was last closed by another way than the start
  // button.
  ExtensionMethods::SafeSetGOstate(bgDark, false);
  Window::AfterShow(parameters);
  // Closing the page or starting a stage locked the buttons, and nothing else unlocks them.
  LockButtons(false);
  Open();
  if (auto* day = playDayLong.GetData<DataLong>())
    day->Set(static_cast<int64_t>(engine::Client::Current().clock.Local().dayOfYear));
  UpdateNextLevelNumber();
  // Has to come before the check below, because this is what enables starMover. The other way
  // round the bar would run up before the star has arrived.
  UpdateNextGradeAmount();
  // A new star counts when it has arrived.
  if (!starMover || !starMover->IsEnabled()) UpdateStarsProgress();
}

// Opening and closing share fading_, so whichever comes last stops the other and they don't both
// write the alpha.
void WindowMainMenuFenwhistle::Open() {
  fading_.Stop();
  if (!IsFirstStage()) {
    Start(StartUI(), &fading_);
    return;
  }
  // A new player is in the middle of it at once. His hero stands in the world.
  alphaCanvas->alpha = 1;
  SetSkin(false);
}

// Stops a reveal that is still under way, or it could show the skin in the middle of the fade. The
// skin comes with its effect once the page is fully there.
Routine WindowMainMenuFenwhistle::StartUI() {
  showSkinPlay_.Stop();
  SetSkin(false);
  Routine fade = HeroScreens::Fade(alphaCanvas, true, openTime);
  co_await fade;
  UpdateUnitIcon(true);
}

void WindowMainMenuFenwhistle::ProcessClose(const Params& parameters) {
  // Locked at once and not after the fade, so that a press on a vanishing page starts nothing.
  LockButtons(true);
  fading_.Stop();
  Start(StopUI(parameters), &fading_);
}

// Takes the parameters by value, since the routine goes on after its caller has returned and a
// reference might no longer hold after the wait.
Routine WindowMainMenuFenwhistle::StopUI(Params parameters) {
  // A page that is already invisible doesn't wait for hideTime.
  if (alphaCanvas->alpha != 0) {
    Routine fade = HeroScreens::Fade(alphaCanvas, false, hideTime);
    co_await fade;
  }
  // Comes before AfterHide, so that UpdateStarsProgress finds the page inactive there and sets the
  // bar directly, without a routine.
  object->SetActive(false);
  AfterHide(parameters);
}

void WindowMainMenuFenwhistle::AfterHide(const Params& parameters) {
  Window::AfterHide(parameters);
  UpdateStarsProgress();
  auto* effects = OptionalServices::Effects();
  if (!nextStageEffect_ || !effects) return;
  nextStageEffect_->Stop();
  // The effect belongs to the pool again after this. The pointer is cleared so that this page
  // doesn't touch it any more and SetDarkBG can play a new one.
  effects->PutIntoPool(nextStageButtonEffectId, nextStageEffect_);
  nextStageEffect_ = nullptr;
}

void WindowMainMenuFenwhistle::LockButtons(bool locked) {
  for (engine::Button* button : lockElements_) UTExtensions::SafeSetState(button, !locked);
  if (alphaCanvas) alphaCanvas->blocksPointer = !locked;  // the other buttons
}

// WindowSettingsFenwhistle keeps the page sent here as the one to return to.
void WindowMainMenuFenwhistle::SendLastPage() {
  ExtensionsBase::Reaction(StaticType::UI, Message::LastPage, {UI()->CurrentPage()});
}

void WindowMainMenuFenwhistle::UpdateData() {
  UpdateNextLevelNumber();
  UpdateNextGradeAmount();
}

void WindowMainMenuFenwhistle::UpdateNextLevelNumber() {
  // Stages count from 0, so stage 0 is shown as 1.
  ExtensionMethods::SafeSetText(nextLevelNumber, std::to_string(HeroScreens::Stages()->CurrentStage() + 1));
}

// The stars

double WindowMainMenuFenwhistle::Stars() {
  auto* stars = starsResource.GetData<DataResource>();
  return stars ? stars->Value() : 0;
}

// Gives 0.75 for 3 stars at a price of 4, and 1 for a finished tower, whatever the stars. Without
// a grade or with a price of 0 it gives 0, which also avoids the division. The share isn't cut at
// 1: 6 stars at that price give 1.5.
float WindowMainMenuFenwhistle::StarsShare() {
  auto* tower = towerData.GetData<DataTowerHero>();
  if (tower && tower->Max()) return 1;
  ReferenceTowerGradeHero* grade = tower ? tower->CurrentGrade() : nullptr;
  const double price = grade ? grade->Price()->GetAmount(Payer(), 1) : 0;
  return price > 0 ? static_cast<float>(Stars() / price) : 0;
}

// Brings the seen number, the label, the bar and the tower in line with the stars. If 5 were seen
// and the tower leaves 2, the seen number falls to 2, so a third star differs from it and flies.
// It is never raised here; ShowEffectNewStar does that.
void WindowMainMenuFenwhistle::UpdateStarsProgress() {
  // Stars that the tower has taken no longer count as seen, or the next ones would be taken for them.
  if (auto* seen = lastProcessedStarsLong.GetData<DataLong>())
    seen->Set(std::min(seen->Value(), static_cast<int64_t>(Stars())));
  auto* tower = towerData.GetData<DataTowerHero>();
  if (ReferenceTowerGradeHero* grade = tower ? tower->CurrentGrade() : nullptr) {
    // At the last level there is no next price, so the label shows the stars alone.
    const std::string price = tower->Max() ? "" : "/" + grade->Price()->GetAmountString(Payer());
    ExtensionMethods::SafeSetText(nextGradeLabel, engine::ToText(Stars()) + price);
  }
  progressPlay_.Stop();
  // Both ways end in TowerBuild, so the tower is also told while the page is hidden; just the run
  // of the bar is left out.
  if (object->IsActive()) {
    Start(ProgressUp(), &progressPlay_);
    return;
  }
  ExtensionMethods::SafeSetValue(nextGradeAmount, StarsShare());
  ExtensionsBase::Reaction(StaticType::UI, Message::TowerBuild);
}

// The tower builds its next block, if the stars pay for it; that changes its record, and so the bar fills
// again.
Routine WindowMainMenuFenwhistle::ProgressUp() {
  if (nextGradeAmount) {
    constexpr double length = 0.3;
    // Starts from what the bar shows now, so a restart halfway goes on without a jump. The target
    // is read once; if the stars change, UpdateStarsProgress has to start a new run.
    const float from = nextGradeAmount->Value(), to = StarsShare();
    const double start = engine::Client::Current().clock.NowExact();
    for (double share = 0; share < 1;) {
      co_await NextFrame();
      // Goes by the clock, not by frames: after 0.15 seconds the share is 0.5. The cut at 1 keeps
      // a late frame from overshooting and ends the loop.
      share = std::min((engine::Client::Current().clock.NowExact() - start) / length, 1.0);
      nextGradeAmount->SetValue(from + (to - from) * static_cast<float>(share));
    }
  }
  // Has to stay the last step. The message can change the tower's record, and then
  // UpdateStarsProgress stops this very routine.
  ExtensionsBase::Reaction(StaticType::UI, Message::TowerBuild);
}

// Decides whether a star flies; the bar itself isn't touched. At least one battle must have ended,
// and there must be stars.
void WindowMainMenuFenwhistle::UpdateNextGradeAmount() {
  IGameController* game = HeroScreens::GameController();
  auto* processed = lastProcessedStarsLong.GetData<DataLong>();
  if (!game || game->EndBattleCount() <= 0 || Stars() <= 0 || !processed) return;
  // The stars are cut to a whole number, as they are when the seen number is written, so 3.7
  // matches a stored 3.
  if (processed->Value() != static_cast<int64_t>(Stars())) StarMove();
}

void WindowMainMenuFenwhistle::StarMove() {
  if (!starMover) return;
  // Removing first keeps a single subscription, even if a flight is started again before the last
  // one has ended. Otherwise the arrival would be handled twice.
  starMover->onEndMovement.Remove(this, &WindowMainMenuFenwhistle::PlayNewStarEffect);
  starMover->onEndMovement.Add(this, &WindowMainMenuFenwhistle::PlayNewStarEffect);
  // Being enabled is also how AfterShow knows that a star is under way.
  starMover->SetEnabled(true);
  if (soundsContainer) soundsContainer->Play("StarAppearance", HeroScreens::AtHero());
}

// Ends what StarMove began: the subscription goes and the mover is disabled, so the next AfterShow
// may fill the bar directly again.
void WindowMainMenuFenwhistle::PlayNewStarEffect(bool) {
  newStarPlay_.Stop();
  Start(ShowEffectNewStar(), &newStarPlay_);
  if (!starMover) return;
  starMover->onEndMovement.Remove(this, &WindowMainMenuFenwhistle::PlayNewStarEffect);
  starMover->SetEnabled(false);
}

Routine WindowMainMenuFenwhistle::ShowEffectNewStar() {
  if (starPosition) {
    if (soundsContainer) soundsContainer->Play("StarAdded", HeroScreens::AtHero());
    if (auto* effects = OptionalServices::Effects())
      effects->Play(newStarEffectId, starPosition->Position(), engine::Quaternion::Identity());
    co_await Seconds(0.1f);
    UpdateStarsProgress();
    // UpdateStarsProgress can only lower the seen number, so the new one is written here. Without
    // it the same star would fly again at the next opening.
    if (auto* processed = lastProcessedStarsLong.GetData<DataLong>())
      processed->Set(static_cast<int64_t>(Stars()));
  }
  // Stands outside the condition, so the hint at the next stage comes even without a place for the
  // star effect.
  NextStageChecker();
}

// The next stage

void WindowMainMenuFenwhistle::NextStageChecker() {
  if (HeroScreens::Stages()->CurrentStage() != 1 || !onScreen || !nextStageButtonPlace) return;
  constexpr float size = 1.05f, time = 0.6f;
  // A pulse that still runs is stopped first, so that two tweens don't work on the same scale.
  TweenExtensions::StopAllTweens(nextStageButtonPlace);
  TweenExtensions::TweenScale(nextStageButtonPlace, {this, &WindowMainMenuFenwhistle::SetDarkBG},
                              engine::Vector3::One(), engine::Vector3::One() * size, time,
                              TweenMode::PingPong, -1);
}

void WindowMainMenuFenwhistle::SetDarkBG() {
  if (HeroScreens::Stages()->CurrentStage() != 1) return;
  ExtensionMethods::SafeSetGOstate(bgDark, true);
  auto* effects = OptionalServices::Effects();
  // While the effect plays, a further call from the tween starts no second one.
  if (!onScreen || !effects || (nextStageEffect_ && nextStageEffect_->IsPlaying())) return;
  engine::Transform* effect = effects->Play(nextStageButtonEffectId, nextStageButtonPlace->Position(),
                                            engine::Quaternion::Identity());
  // Kept for the check above and for AfterHide, which stops it and gives it back.
  nextStageEffect_ = effect ? effect->object->Get<engine::ParticleSystem>() : nullptr;
}

void WindowMainMenuFenwhistle::OnStartNextStage() {
  UpdateUnitIcon(false);
  if (nextStageButtonPlace) {
    TweenExtensions::StopAllTweens(nextStageButtonPlace);
    // The pulse may have been stopped at any size up to 1.05, so the scale is set back by hand.
    nextStageButtonPlace->SetLocalScale(engine::Vector3::One());
  }
  ExtensionMethods::SafeSetGOstate(bgDark, false);
  startStagePlay_.Stop();
  Start(StartStageEffects(), &startStagePlay_);
  // Holds during the wait in StartStageEffects, where another press would start the second over
  // again.
  LockButtons(true);
}

Routine WindowMainMenuFenwhistle::StartStageEffects() {
  // Longer than the half second after which RevealUnitIcon is done with the skin.
  co_await Seconds(1);
  FinishTower();
  ExtensionsBase::Reaction(StaticType::UI, Message::ToBattle);
}

// The run that begins has the weapons of all blocks that the stars pay for.
void WindowMainMenuFenwhistle::FinishTower() {
  // Sends TowerBuild for as long as the level rises. From level 2 with stars for two blocks it
  // goes to 3, then to 4, and a third message that leaves it at 4 ends the loop. Starting at -1
  // lets level 0 have its first message too. This relies on the level changing before the message
  // returns.
  auto* tower = towerData.GetData<DataTowerHero>();
  for (int64_t before = -1; tower && tower->Level() > before;) {
    before = tower->Level();
    ExtensionsBase::Reaction(StaticType::UI, Message::TowerBuild);
  }
}

void WindowMainMenuFenwhistle::OnInventory() {
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Inventory});
}

void WindowMainMenuFenwhistle::OnSettings() {
  // The settings read the second page as the one to go back to.
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Settings, Page::Base});
}

void WindowMainMenuFenwhistle::OnChest() {
  if (IGameController* game = HeroScreens::GameController()) game->OpenChest();
}

// The skin

void WindowMainMenuFenwhistle::UpdateUnitIcon(bool state) {
  showSkinPlay_.Stop();
  Start(RevealUnitIcon(state), &showSkinPlay_);
}

Routine WindowMainMenuFenwhistle::RevealUnitIcon(bool state) {
  SetSkin(false);
  engine::Transform* root = HeroScreens::IsLandscape() ? effectRootLandscape : effectRootPortrait;
  auto* effects = OptionalServices::Effects();
  engine::Transform* effect =
      effects && skinIcon
          ? effects->Play(showSkinEffectId, skinIcon->transform->Position(), engine::Quaternion::Identity())
          : nullptr;
  if (effect && root) {
    constexpr int32_t layerOfUI = 5;
    // The parent is set first, because the local scale below counts relative to it.
    effect->SetParent(root);
    effect->SetPosition(skinIcon->transform->Position());
    effect->SetLocalScale(root->LocalScale());
    ExtensionMethods::SetLayer(effect->object, layerOfUI);
  }
  ExtensionMethods::SafePlay(soundShinobi, {transform, transform->Position()});
  // If the routine is stopped during this wait, the skin stays hidden, as the last step doesn't
  // come.
  co_await Seconds(0.5f);
  SetSkin(state);
}

// The sprites are fetched at each showing, so a skin that was changed in the meantime appears the
// next time.
void WindowMainMenuFenwhistle::SetSkin(bool visible) {
  DataUnitsHero* units = HeroScreens::Units();
  DataUnitHero* skin = units ? units->Current() : nullptr;
  if (visible && skin && skin->Reference()) {
    ExtensionMethods::SafeSetSprite(skinIcon, skin->Reference()->GetIcon({""}));
    ExtensionMethods::SafeSetSprite(skinOutlineImage, skin->Reference()->GetIcon({"outline"}));
  }
  if (skinIcon) skinIcon->SetEnabled(visible);
  if (skinOutlineImage) skinOutlineImage->SetEnabled(visible);
}

// As large as the heroes who stand in the world behind the page.
void WindowMainMenuFenwhistle::FitSkin(const engine::Camera* camera) {
  constexpr float usualHeight = 1080, usualView = 14;  // of the page, and in metres
  engine::Transform* place = skinIcon ? skinIcon->transform->Parent() : nullptr;
  if (!place) return;
  // The orthographic size is half the height of the view. On a page 1080 high a size of 7 gives a
  // view of 14 and a scale of 1, and a size of 10 gives a view of 20 and a scale of 0.7.
  const float view = 2 * camera->orthographicSize;
  place->SetLocalScale(engine::Vector3::One() * (rectTransform->Size().y / usualHeight * usualView / view));
}

// State that is built while the page runs, such as items_ and the routines, isn't registered.
void WindowMainMenuFenwhistle::Describe(engine::Type& type) {
  using Menu = WindowMainMenuFenwhistle;
  type.Field("openTime", &Menu::openTime);
  type.Field("hideTime", &Menu::hideTime);
  type.Field("alphaCanvas", &Menu::alphaCanvas);
  type.Field("resourceItemsPlacer", &Menu::resourceItemsPlacer);
  type.Field("skinIcon", &Menu::skinIcon);
  type.Field("skinOutlineImage", &Menu::skinOutlineImage);
  type.Field("effectRootLandscape", &Menu::effectRootLandscape);
  type.Field("effectRootPortrait", &Menu::effectRootPortrait);
  type.Field("nextLevelNumber", &Menu::nextLevelNumber);
  type.Field("nextGradeParent", &Menu::nextGradeParent);
  type.Field("nextGradeAmount", &Menu::nextGradeAmount);
  type.Field("nextGradeLabel", &Menu::nextGradeLabel);
  type.Field("starPosition", &Menu::starPosition);
  type.Field("newStarEffectId", &Menu::newStarEffectId);
  type.Field("showSkinEffectId", &Menu::showSkinEffectId);
  type.Field("nextStageButtonEffectId", &Menu::nextStageButtonEffectId);
  type.Field("starMover", &Menu::starMover);
  type.Field("soundsContainer", &Menu::soundsContainer);
  type.Field("soundShinobi", &Menu::soundShinobi);
  type.Field("towerData", &Menu::towerData);
  type.Field("goldResource", &Menu::goldResource);
  type.Field("starsResource", &Menu::starsResource);
  type.Field("playDayLong", &Menu::playDayLong);
  type.Field("lastProcessedStarsLong", &Menu::lastProcessedStarsLong);
  type.Field("startNextStageButton", &Menu::startNextStageButton);
  type.Field("inventoryButton", &Menu::inventoryButton);
  type.Field("settingsButton", &Menu::settingsButton);
  type.Field("chestButton", &Menu::chestButton);
  type.Field("nextStageButtonPlace", &Menu::nextStageButtonPlace);
  type.Field("bgDark", &Menu::bgDark);
  type.Method("SendLastPage", &Menu::SendLastPage);
}
ENGINE_TYPE(WindowMainMenuFenwhistle)

}  // namespace Morvik
