/*
 * Keeps the hub, the stage and the hero's figure in the hub in step with the messages of the UI.
 * When the profile is loaded or the game reloads, the hub goes back to its first place, the
 * current stage is built anew and the hero and camera follow. Entering battle hides the figure,
 * and choosing a season switches the scenery. The file also pays out collected coins, either by
 * letting them fly to the counter or directly, and plays effects. The hub's starting place must be
 * recorded before the first return, as later shifts are measured from it.
 */
#include "projects/hero/world/LevelControllerHero.h"

#include <cmath>

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "core/values/Clamper.h"
#include "economy/resources/DataResource.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Texture.h"
#include "engine/graphics/renderers/SpriteRenderer.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/layout/Rectangle.h"
#include "media/effects/IEffects.h"
#include "projects/hero/data/seasons/DataSeason.h"
#include "projects/hero/data/skins/DataUnitHero.h"
#include "projects/hero/data/stages/DataStageHero.h"
#include "projects/hero/player/PlayerHero.h"
#include "projects/hero/screens/run/PanelCoins.h"
#include "projects/hero/world/ICameraController.h"
#include "projects/hero/world/IGameController.h"
#include "projects/hero/world/StageController.h"
#include "projects/hero/world/UnitFakeHero.h"
#include "ui/lists/IUIItem.h"
#include "ui/lists/UIItemType.h"
#include "ui/pages/Page.h"
#include "units/spawning/Spawn.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik {

using engine::Client;
using engine::Scenes;
using engine::Vector3;

DataSeasons* LevelControllerHero::Seasons() {
  return ExtensionsBase::GetDatas<DataSeasons>(ReferenceType::Seasons);
}

DataStagesHero* LevelControllerHero::Stages() {
  return ExtensionsBase::GetDatas<DataStagesHero>(ReferenceType::Stages);
}

void LevelControllerHero::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  // Recorded once, before anything moves the hub; ReturnToHub() and MoveMenuToEnd() rely on it.
  hubPlace_ = hub->Position();
}

void LevelControllerHero::Reaction(Message message, const Params& parameters) {
  switch (message) {
    case Message::ProfileLoaded:
      if (Seasons()) ShowSeason(Seasons()->Current());
      ReturnToHub();
      if (auto* skins = ExtensionsBase::GetDatas<DataUnitsHero>(ReferenceType::Units))
        skins->OnChangedCollection.Add(this, &LevelControllerHero::UpdateMenuHero);
      break;
    case Message::Reload:
      ReturnToHub();
      break;
    case Message::ToBattle:
      ShowMenuHero(false);
      break;
    case Message::SelectItem:
      // The message serves several kinds of item, so the kind is checked before the number is read
      // as a season's id.
      if (parameters.Get<ReferenceType>() == ReferenceType::Seasons && Seasons())
        ShowSeason(Seasons()->GetById(static_cast<int32_t>(parameters.Get<int64_t>())));
      break;
    default:
      break;
  }
}

void LevelControllerHero::ReturnToHub() {
  // Must be taken before MoveMenuToEnd(false), which puts the hub back and would make the shift
  // zero.
  const Vector3 shift = hub->Position() - hubPlace_;
  MoveMenuToEnd(false);
  Build();
  ShowMenuHero(true);
  // Moves the hero as far as the hub went, so he keeps his place beside it. If the hub went from x
  // 0 to 322 and he stands at 320, he ends at -2.
  if (shift.x != 0) hero->transform->Move(-shift);
  auto* camera = OptionalServices::MainCamera<ICameraController>();
  camera->CameraMove(menuHeroPoint->transform->Position(), 0, camera->CalculatedOrtographicSize(), false);
}

void LevelControllerHero::Build() {
  // The old stage goes and both references are cleared before the early returns below, so a failed
  // build leaves no reference to a destroyed stage.
  Scenes::Destroy(stage_);
  stage_ = nullptr;
  stageController_ = nullptr;
  DataStageHero* current = Stages() ? Stages()->Current() : nullptr;
  ReferenceStageHero* reference = current ? current->Reference() : nullptr;
  if (!reference) return;
  auto* stage = ResourcesLoader()->Load<engine::SceneObject>(reference->Prefab());
  if (!stage)
    return DebugTools::Error(this, DebugSubject::PROG, "There is no stage {0}", reference->Prefab());
  stage_ = engine::Instantiate(stage);
  stageController_ = stage_->GetBelow<Morvik::StageController>();
  if (!stageController_) return;
  // The two are linked both ways: the stage needs the hero, and he needs the controller of the new
  // stage in place of the old one.
  stageController_->SetPlayer(hero);
  hero->SetStageController(stageController_);
  if (background) background->sprite = ReferenceIcon::Load<engine::Sprite>(reference->backgroundImagePath);
  if (smoke) smoke->sprite = ReferenceIcon::Load<engine::Sprite>(reference->backgroundSmokeImagePath);
}

// The hub

void LevelControllerHero::MoveMenuToEnd(bool nextLevel) {
  // Without a built stage there is no end to move to, so the hub goes to its first place in that
  // case too.
  if (!nextLevel || !stageController_) return hub->SetPosition(hubPlace_);
  const Vector3 end = stageController_->transform->Position();
  // With the stage's controller at x 300 and a hubDistance of 22 the hub stands at 322. It takes
  // the height of that end but keeps its own depth.
  hub->SetPosition({end.x + hubDistance, end.y, hubPlace_.z});
}

void LevelControllerHero::MoveHeroToMenu() {
  const Vector3& place = menuHeroPoint->transform->Position();
  // Takes just x and y from the point; the hero himself belongs at depth 0.
  hero->transform->SetPosition({place.x, place.y, 0});
  ShowMenuHero(true);
}

void LevelControllerHero::ShowMenuHero(bool isShown) {
  isInHub_ = isShown;
  // The figure is made the first time it is needed and then reused; if loading fails, the next
  // showing tries again.
  if (isShown && !menuHero_) {
    auto* figure = ResourcesLoader()->Load<UnitFakeHero>("Prefabs/Units/units.fake");
    if (figure) menuHero_ = engine::Instantiate(figure);
  }
  // Also needed when hiding, since it is UpdateMenuHero() that switches the figure on or off.
  UpdateMenuHero();
}

void LevelControllerHero::UpdateMenuHero() {
  auto* skins = ExtensionsBase::GetDatas<DataUnitsHero>(ReferenceType::Units);
  DataUnitHero* skin = skins ? skins->Current() : nullptr;
  if (!menuHero_) return;
  // Later the page of the hub shows him.
  menuHero_->object->SetActive(isInHub_ && skin && Stages()->CurrentStage() < 1);
  // A hidden figure is not dressed. A skin chosen meanwhile is caught up with at the next showing,
  // because the figure still holds the old one.
  if (!menuHero_->object->IsActive() || menuHero_->Unit() == skin) return;
  menuHero_->SetUnit(skin);
  menuHero_->SetSpawn(menuHeroPoint);
  menuHero_->Init();
}

// Seasons

int32_t LevelControllerHero::SeasonId() {
  DataSeason* season = Seasons() ? Seasons()->Current() : nullptr;
  return season && season->Reference() ? static_cast<int32_t>(season->Reference()->galleryId) : 0;
}

void LevelControllerHero::ShowSeason(DataSeason* season) {
  const int64_t number = season && season->Reference() ? season->Reference()->galleryId : 0;
  // The position in the list is the gallery number. A missing season counts as 0 and shows the
  // first entry; a number beyond the list switches every entry off.
  for (int64_t i = 0; i < std::ssize(seasons); i++) ExtensionMethods::SafeSetGOstate(seasons[i], i == number);
}

// What comes to lie in the world

void LevelControllerHero::SpawnCollectedCoins(const std::string& coinResourceId, const Vector3& position,
                                              int32_t count) {
  auto* resource = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, coinResourceId);
  auto* game = OptionalServices::GameManager<IGameController>();
  auto* panel = Client::Current().scenes.First<PanelCoins>();
  if (!resource || count <= 0) return;
  if (!panel || !game->CoinHolderTransform()) {  // nobody would see them fly
    resource->Increment(count);
    // Other resources are paid as well, but just gold counts towards the coins of the run.
    if (coinResourceId != hero->goldRefId) return;
    return game->SetSessionSpawnedCoins(game->SessionSpawnedCoins() + count);
  }
  const engine::Camera* camera = OptionalServices::MainCamera<ICameraController>()->Camera();
  // The coins are drawn in a panel of the UI, so the place in the world is turned into a share of
  // the camera's view.
  const Vector3 share = camera->WorldToViewport(position);
  const GameSettingsHero* settings = game->GameSettings();
  for (int32_t i = 0; i < count; i++) {
    constexpr float lag = 0.01f;  // seconds from one coin to the next
    // The coins leave one after another: of 10, the last starts 0.09 seconds after the first.
    const float wait = settings->timeBeforeCollectEffect + lag * static_cast<float>(i);
    ExtensionMethods::Create(UIItemType::ItemCoin, panel->transform,
                             {resource, game->CoinHolderTransform(), wait, share});
  }
}

void LevelControllerHero::SpawnCollectedCoins(const Vector3& position, const Clamper& count,
                                              float probability, bool enemy) {
  // A probability of 0 always ends here. A lost draw also leaves out the slobber, not just the
  // coins.
  if (Client::Current().random.Fraction() >= probability) return;
  // Rounds to the nearest whole coin, halves upwards: 2.5 gives 3. A result of 0 pays nothing, as
  // the other overload returns on it.
  SpawnCollectedCoins(hero->goldRefId, position, static_cast<int32_t>(std::lround(count.RandomValue())));
  if (enemy) SpawnSlobber(position);
}

void LevelControllerHero::PlayEffect(int32_t id, const Vector3& position) {
  // An id of 0, the default of both effects, means that none is set.
  if (id > 0) Effects()->Play(id, position, engine::Quaternion::Identity());
}

void LevelControllerHero::SpawnBlood(const Vector3& position) { PlayEffect(bloodEffectId, position); }
void LevelControllerHero::SpawnSlobber(const Vector3& position) { PlayEffect(slobberEffectId, position); }

void LevelControllerHero::Describe(engine::Type& type) {
  type.Field("hero", &LevelControllerHero::hero);
  type.Field("hub", &LevelControllerHero::hub);
  type.Field("menuHeroPoint", &LevelControllerHero::menuHeroPoint);
  type.Field("background", &LevelControllerHero::background);
  type.Field("smoke", &LevelControllerHero::smoke);
  type.Field("seasons", &LevelControllerHero::seasons);
  type.Field("hubDistance", &LevelControllerHero::hubDistance);
  type.Field("bloodEffectId", &LevelControllerHero::bloodEffectId);
  type.Field("slobberEffectId", &LevelControllerHero::slobberEffectId);
}
ENGINE_TYPE(LevelControllerHero)

}  // namespace Morvik
