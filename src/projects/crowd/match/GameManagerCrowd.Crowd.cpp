/*
 * Builds the crowd that stands in the hub, turns objects into fighting members of a team or
 * neutral people, and puts gifts on the map. SetCurrent drives the hub part: it compares the
 * wanted unit, weapon grade and size with what is shown, and if they differ it destroys the old
 * crowd, builds a new one and draws the effect on its leader, who is first in currentObjects_. Hub
 * and match share one camera, so LookAt saves the original field of view in battleView_ and
 * PrepareToBattle puts it back.
 */
#include <cmath>

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "data/profile/IProfileCommon.h"
#include "data/stats/SettingsContainer.h"
#include "data/values/DataLong.h"
#include "engine/content/Layers.h"
#include "engine/content/Resources.h"
#include "engine/device/Screen.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/renderers/MeshRenderer.h"
#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "engine/physics/SphereCollider.h"
#include "engine/scene/Client.h"
#include "engine/scene/Instantiate.h"
#include "media/colors/IColorScheme.h"
#include "media/effects/IEffects.h"
#include "media/materials/SimpleColorRandomizer.h"
#include "media/sound/SoundGetter.h"
#include "online/sync/SingleNetPlayer.h"
#include "projects/crowd/crowds/Attacker.h"
#include "projects/crowd/crowds/ColliderInfo.h"
#include "projects/crowd/crowds/CustomizerCrowd.h"
#include "projects/crowd/crowds/PlayerCrowd.h"
#include "projects/crowd/crowds/PlayerCrowdSimple.h"
#include "projects/crowd/crowds/Recruiter.h"
#include "projects/crowd/crowds/TopDownPController.h"
#include "projects/crowd/data/grades/DataObjectGrade.h"
#include "projects/crowd/data/objects/DataEffectCrowd.h"
#include "projects/crowd/data/objects/DataUnitCrowd.h"
#include "projects/crowd/data/objects/ReferenceEffectCrowd.h"
#include "projects/crowd/data/objects/ReferenceUnitCrowd.h"
#include "projects/crowd/map/BonusesController.h"
#include "projects/crowd/map/UnitGift.h"
#include "projects/crowd/match/GameManagerCrowd.h"
#include "projects/crowd/match/GradeModel.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "units/spawning/IRespawnController.h"
#include "world/cameras/CameraWidth.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik {

using engine::Vector3;

namespace {

// The leader is not included, so at most 251 people stand in the hub.
constexpr int32_t mostFollowers = 250;
// Metres from the middle of a person's attack sphere to its edge.
constexpr float attackRadius = 2;

// The entry of a team, or the first one.
template <class T>
const T& OfTeam(const std::vector<T>& table, int32_t team) {
  // Team -1, the neutral one, and teams beyond the table get entry 0: with three entries, team 5
  // does too. An empty table makes at() throw.
  return table.at(team >= 0 && team < std::ssize(table) ? team : 0);
}

bool IsBlocked(const Vector3& place) {
  constexpr float room = 0.5f;
  const int32_t things = engine::Layers::Mask({"House", "Obstacle", "Quay", "Water"});
  // The centre is one metre up, so the sphere covers heights from 0.5 to 1.5 and does not reach
  // down to the place itself.
  return engine::Physics::CheckSphere(place + Vector3::Up(), room, things);
}

bool IsShopOpen() {
  IUI* ui = OptionalServices::UI();
  return ui && ui->CurrentPage() == Page::Shop;
}

}  // namespace

GameManagerCrowd::GameManagerCrowd() = default;

// The crowd on show

Routine GameManagerCrowd::CreateUnits() {
  co_await FrameEnd();
  UpdateUnit();
  OpenMenu();
}

// Works out the crowd behind the leader from the upgrade and the boost. With grade 2 and no boost
// it is 3; with a boost of boostOfStart + 5 it is 3 * 2 + 5 = 11.
int32_t GameManagerCrowd::FollowersCount() {
  auto* upgrade = crowdSettings.GetData<DataObjectGrade>();
  auto* data = peoplesBonus.GetData<DataLong>();
  // Capped before the sum, so that a huge stored value can't overflow it; the final clamp then
  // makes the cast to 32 bits fit.
  const int64_t boost = data ? std::min<int64_t>(data->Value(), boostOfStart + mostFollowers) : 0;
  // The boost of the session doubles the crowd. What a video adds to it are people.
  const int64_t count =
      (upgrade ? upgrade->Grade() + 1 : 1) * (boost > 0 ? 2 : 1) + std::max<int64_t>(boost - boostOfStart, 0);
  return static_cast<int32_t>(std::clamp<int64_t>(count, 0, mostFollowers));
}

// Rebuilds the crowd only when something about it has changed, so it can be called freely. A null
// unit clears the crowd and leaves none on show.
void GameManagerCrowd::SetCurrent(DataUnitCrowd* unit) {
  auto* weapon = weaponBonus.GetData<DataLong>();
  const double grade = weapon ? weapon->AmountValue() : 0;
  const int32_t followers = FollowersCount();
  // A map that was loaded anew has taken the old crowd with it.
  std::erase(currentObjects_, nullptr);
  const bool isShown = !currentObjects_.empty();
  // The extra one is the leader. A crowd that came out too small for lack of room fails this test,
  // and so is built again on the next call.
  if (grade == lastWeapon_ && isShown && std::ssize(currentObjects_) == followers + 1 && unit == current_)
    return;

  DebugTools::Log(this, DebugSubject::DEV1, "Objects before: {0}", currentObjects_.size());
  lastWeapon_ = grade;
  // Read before DestroyCurrent, so that a change of look leaves the leader where he stood. The
  // zero vector means that no place is known, and then a spawn point is asked for; failing that,
  // the crowd is built at the origin.
  Vector3 place = isShown && current_ ? currentObjects_.front()->transform->Position() : Vector3();
  DestroyCurrent();
  if (place == Vector3()) {
    IRespawnController* spawns = OptionalServices::RespawnController();
    if (engine::Transform* point = spawns ? spawns->GetPoint(0, 2) : nullptr) place = point->Position();
  }
  current_ = unit;
  if (!unit) return engine::Log::Error("SKIN IS NULL!!!", this);
  BuildCrowd(unit, place, followers);
  ColorBackdrop(unit);
  DebugTools::Log(this, DebugSubject::DEV1, "Objects after: {0}", currentObjects_.size());
  DrawCurrentEffect();
}

void GameManagerCrowd::DestroyCurrent() {
  // The member is emptied before the first object is destroyed, so code that runs meanwhile finds
  // no half-destroyed crowd in it.
  for (engine::SceneObject* object : std::exchange(currentObjects_, {})) {
    if (object) engine::Scenes::Destroy(object);
  }
}

// Makes one person with the look of the unit, or returns null if the prefab can't be loaded;
// callers have to check for that.
ColliderInfo* GameManagerCrowd::InstantiateUnit(DataUnitCrowd* unit) {
  ReferenceUnitCrowd* look = unit->Reference();
  auto* original = engine::Resources::Load<ColliderInfo>(look->Prefab());
  if (!original) {
    engine::Log::Error("There is no unit at " + look->Prefab(), this);
    return nullptr;
  }
  ColliderInfo* info = engine::Instantiate(original);
  info->object->name = unit->ReferenceId();
  if (CustomizerCrowd* customizer = info->Customizer()) {
    // A neutral look takes the material of team 0 in place of its own.
    customizer->SetData(unit, look->IsNeutral() ? GetMaterial(0) : look->Material(), info->PController());
  }
  return info;
}

// The leader, and behind him rows of six. Nobody stands in a cart or in the water.
void GameManagerCrowd::BuildCrowd(DataUnitCrowd* unit, Vector3 place, int32_t followers) {
  const auto heading = engine::Quaternion::Euler(0, hubHeading, 0);
  const auto add = [&](const Vector3& position) -> ColliderInfo* {
    ColliderInfo* info = InstantiateUnit(unit);
    if (!info) return nullptr;
    // Root and model are both placed, so the two share one position and heading whatever offset
    // the prefab gave the model.
    for (engine::Transform* part : {info->transform, info->Model()->transform}) {
      part->SetPosition(position);
      part->SetRotation(heading);
    }
    if (GradeModel* medals = info->GradeModel()) medals->Set(engine::Maths::ToInt32(lastWeapon_));
    currentObjects_.push_back(info->object);
    return info;
  };
  ColliderInfo* leader = add(place);
  if (!leader) return;
  // Bounds the search to 1000 places, so that it ends even where nearly everything around is
  // blocked. The crowd is then smaller than asked for.
  constexpr int32_t places = 4 * mostFollowers;
  // The leader is already in the list, hence <=: with 3 followers it stops at 4 objects.
  for (int32_t i = 0; i < places && std::ssize(currentObjects_) <= followers; i++) {
    const auto row = static_cast<float>(i / 6 + 1);
    // Columns run from -2.5 to 2.5, which keeps each row centred on the leader, with two metres
    // between neighbours. For i = 7 the row is 2 and the column -1.5: four metres behind him and
    // three to his left.
    const float column = static_cast<float>(i % 6) - 2.5f;
    const engine::Transform* from = leader->transform;
    const Vector3 position = place - from->Forward() * (2 * row) + from->Right() * (2 * column);
    // A blocked place is passed over without costing a follower, while a failed prefab ends the
    // building, as it would fail for the others too.
    if (!IsBlocked(position) && !add(position)) return;
  }
  // A crowd rebuilt while the shop is open must not bring the followers back into view.
  ShowFollowers(!IsShopOpen());
}

// The window of the shop covers the right half of the picture, or the lower one, so there the camera looks
// past him.
void GameManagerCrowd::LookAt(ColliderInfo* leader, bool inShop) {
  IMainCamera* camera = OptionalServices::MainCamera();
  if (!camera) return;
  engine::Transform* place = leader->Model()->transform;
  if (inShop) {
    const bool isLying = engine::Client::Current().Of<engine::Screen>().IsLying();
    // The helper point is created once under the model and found again on later calls; only its
    // offset is renewed.
    engine::Transform* view = place->Find("ShopView");
    place = view ? view : engine::SceneObject::Create("ShopView", place)->transform;
    // On a lying screen the shift grows with the width of the picture: at an aspect of 2 it is
    // -1.56. On an upright one it is the same for all aspects.
    place->SetLocalPosition(isLying ? Vector3{-0.78f * camera->Camera()->Aspect(), 0.9f, 0}
                                    : Vector3{0, -0.6f, 0});
  }
  camera->SetTarget(place);
  // Has to be saved before SetView overwrites it for the first time. Zero means not saved yet, so
  // later calls don't take the hub's own value for it.
  if (battleView_ == 0) battleView_ = camera->Camera()->fieldOfView;
  SetView(camera, inShop ? battleView_ : hubView, inShop);
}

void GameManagerCrowd::OnScreenTurned() {
  // Only the offset of the shop depends on how the screen is held; in the hub the target is the
  // model itself.
  if (IsShopOpen()) ShowShop();
}

// An upright screen shows the hub from as near as a lying one. In a match it needs more of the streets, and
// in the shop the leader must fit above the window.
void GameManagerCrowd::SetView(IMainCamera* camera, float fieldOfView, bool keepsWidth) {
  camera->Camera()->fieldOfView = fieldOfView;
  if (auto* width = camera->Camera()->object->Get<CameraWidth>()) width->SetEnabled(keepsWidth);
}

void GameManagerCrowd::ColorBackdrop(DataUnitCrowd* unit) {
  // Without a backdrop there is nothing to colour, so the scheme isn't even asked for.
  IColorScheme* scheme = backMesh ? ColorScheme() : nullptr;
  if (!scheme) return;
  const std::string& kind = unit->Reference()->TypeObject();
  // The key is the type plus "_mat", so a unit without a type uses "label_stock_mat". Grey is
  // handed over as the default.
  const engine::Color color =
      scheme->GetColor((kind.empty() ? "label_stock" : kind) + "_mat", engine::Color{0.5f, 0.5f, 0.5f, 1});
  backMesh->OwnMaterial()->SetColor(color);
}

// Plays an effect at the leader, and keeps hold of it only if it is a permanent one. With no
// crowd, effect or effects service, whatever is running stays.
void GameManagerCrowd::DrawEffect(DataEffectCrowd* effect) {
  engine::SceneObject* first = currentObjects_.empty() ? nullptr : currentObjects_.front().Get();
  auto* leader = first ? first->Get<ColliderInfo>() : nullptr;
  IEffects* effects = effect && leader ? Effects() : nullptr;
  if (!effects) return;
  engine::Transform* model = leader->Model()->transform;
  const int32_t id = effect->Reference()->EffectId();
  engine::Transform* played = effects->Play(id, model->Position(), model->Rotation());
  // Comes after Play, and for passing effects too: trying one of those on also ends the permanent
  // one.
  RemoveEffect();
  if (!played || effect->Reference()->ObjectGroup() != ObjectGroup::Permanent) return;
  currentEffect_ = played;
  // The id is kept with the effect because the pool needs it when RemoveEffect hands the effect
  // back.
  currentEffectId_ = id;
  ExtensionMethods::SetParentEmpty(played, model);
}

void GameManagerCrowd::DrawCurrentEffect() {
  if (!dataEffects_) return;
  DataEffectCrowd* effect = dataEffects_->GetCurrent(ObjectGroup::Permanent);
  if (effect) return DrawEffect(effect);
  RemoveEffect();  // it was only tried on
}

void GameManagerCrowd::RemoveEffect() {
  IEffects* effects = currentEffect_ ? Effects() : nullptr;
  if (effects) effects->PutIntoPool(currentEffectId_, currentEffect_->object->Get<engine::ParticleSystem>());
  // Forgotten even when there is no service to take it, so that a second call does nothing.
  currentEffect_ = nullptr;
}

// Members of crowds

IUnitController* GameManagerCrowd::PrepareToBattle(engine::SceneObject* object, const std::string& dataUnitId,
                                                   bool isMe, int32_t team) {
  // Team -1 makes a neutral person, who gets an attack sphere but neither a recruiting sphere nor
  // a PlayerCrowd. The object must already carry a ColliderInfo, as it is used below without a
  // check.
  object->Add<SingleNetPlayer>()->SetTeamID(team);
  auto* controller = object->Add<TopDownPController>();
  controller->SetIsMine(isMe);
  controller->SetControlled(isMe);
  // battleView_ is above zero only once LookAt has saved it; before that the camera is left as it
  // is, target included.
  IMainCamera* camera = isMe && battleView_ > 0 ? OptionalServices::MainCamera() : nullptr;
  auto* info = object->Get<ColliderInfo>();
  if (camera) {
    camera->SetTarget(info->Model()->transform);
    SetView(camera, battleView_, true);
  }
  if (team != -1) {
    controller->canStop = canStop;
    SetActionSphere(object, dataUnitId, team, actionRadius);
    // The character controller moves this body, so forces of the physics must not move it as well.
    if (controller->ControllerType() == PhysicsControllerType::CharacterController)
      controller->Rigidbody()->SetKinematic(true);
    auto* player = ExtensionMethods::GetOrAdd<PlayerCrowd>(object);
    info->SetPlayer(player);
    player->SetNeedToApproveByDistance(needToApproveByDistance);
    player->InitRoot();
  }
  Attacker* attacker = SetAttackSphere(object, team, attackRadius);
  info->SetAttacker(attacker);
  // What others find as the collider of this person is the attack sphere, not the one that
  // recruits.
  info->SetCollider(attacker->Collider());
  info->SetPController(controller);
  info->SetSettingsContainer(object->Get<Morvik::SettingsContainer>());

  // The body and its attack sphere go to separate layers: for team 2 these are "Player" and
  // "Player_2", for a neutral person "NeutralUnit" and "Neutral".
  object->SetLayer(engine::Layers::Find(team == -1 ? "NeutralUnit" : "Player"));
  attacker->object->SetLayer(engine::Layers::Find(team == -1 ? "Neutral" : "Player_" + std::to_string(team)));
  // Both Init calls come last, when the player, attacker, collider, controller and settings have
  // all been handed over.
  info->Init();
  controller->Init();
  return controller;
}

void GameManagerCrowd::SetActionSphere(engine::SceneObject* object, const std::string& dataUnitId,
                                       int32_t team, float radius) {
  // A sphere prepared under the manager is moved to the person, not copied, so it serves one call;
  // afterwards, spheres are created from scratch. GetOrAdd below copes with both kinds.
  engine::Transform* authored = transform->Find("ActionSphere");
  engine::SceneObject* sphere = authored ? authored->object : engine::SceneObject::Create("ActionSphere");
  auto* collider = ExtensionMethods::GetOrAdd<engine::SphereCollider>(sphere);
  collider->SetTrigger(true);
  collider->SetRadius(radius);
  sphere->transform->SetParent(object->transform, false);
  sphere->SetLayer(engine::Layers::Find("ActionSphere"));
  auto* recruiter = ExtensionMethods::GetOrAdd<Recruiter>(sphere);
  recruiter->SetData(dataUnits_ ? dataUnits_->GetItem<DataUnitCrowd>(dataUnitId) : nullptr,
                     GetMaterial(team));
  recruiter->Init();
}

Attacker* GameManagerCrowd::SetAttackSphere(engine::SceneObject* object, int32_t, float radius) {
  engine::SceneObject* sphere = engine::SceneObject::Create("AttackSphere", object->transform);
  auto* collider = sphere->Add<engine::SphereCollider>();
  collider->SetTrigger(true);
  collider->SetRadius(radius);
  // Raised by half the radius: with 2 metres the centre is at height 1, and the sphere reaches
  // from -1 to 3.
  collider->SetCenter({0, radius / 2, 0});
  auto* attacker = sphere->Add<Attacker>();
  attacker->SetCollider(collider);
  return attacker;
}

// Looks of teams

engine::Color GameManagerCrowd::GetColor(int32_t team) { return OfTeam(colors, team); }

engine::Material* GameManagerCrowd::GetMaterial(int32_t team) { return OfTeam(materials, team); }

int32_t GameManagerCrowd::GetEffect(int32_t team) {
  // Only team 0 can have a chosen recruiting effect; without one it falls back to the table like
  // the other teams.
  DataEffectCrowd* chosen =
      team == 0 && dataEffects_ ? dataEffects_->GetCurrent(ObjectGroup::Recruit) : nullptr;
  return chosen && chosen->Reference() ? chosen->Reference()->EffectId() : OfTeam(effects, team);
}

// Gifts

Routine GameManagerCrowd::CreateGifts() {
  std::vector<Ref<DataUnitGift>> candidates;
  for (DataUnitGift* gift : dataUnitGifts) {
    // Looks that are already available are left out, and if none remain no gifts appear at all.
    if (gift->DataUnit() && !gift->DataUnit()->Available(Payer())) candidates.emplace_back(gift);
  }
  if (candidates.empty()) co_return;
  // The random value is cut to a whole number, so 3.7 gives 3 tries.
  for (auto count = static_cast<int32_t>(giftsCount->RandomValue()); count > 0; count--) {
    auto* original = engine::Resources::Load<UnitGift>("Prefabs/Gifts/unit_gift");
    engine::Transform* place = RespawnController()->GetPoint(-1, 2);
    if (!original || !place) co_return;
    // An occupied place uses up a try, so fewer gifts than drawn may appear, but the loop is sure
    // to end.
    if (!BonusesController::IsFree(place->Position())) continue;
    UnitGift* gift = engine::Instantiate(original, place->Position(), place->Rotation());
    // The chosen candidate stays in the list, so several statues may have the same look.
    gift->Init(ExtensionMethods::RandomWeightElement(candidates));
    gifts_.emplace_back(gift);
    // Spreads the work over time, with at most one new gift in a frame.
    co_await FrameEnd();
  }
}

void GameManagerCrowd::Describe(engine::Type& type) {
  type.Field("actionRadius", &GameManagerCrowd::actionRadius);
  type.Field("materials", &GameManagerCrowd::materials);
  type.Field("colors", &GameManagerCrowd::colors);
  type.Field("effects", &GameManagerCrowd::effects);
  type.Field("timer", &GameManagerCrowd::timer);
  type.Field("canStop", &GameManagerCrowd::canStop);
  type.Field("dataUnitGifts", &GameManagerCrowd::dataUnitGifts);
  type.Field("giftsCount", &GameManagerCrowd::giftsCount);
  type.Field("timeSounds", &GameManagerCrowd::timeSounds);
  type.Field("battlesGetter", &GameManagerCrowd::battlesGetter);
  type.Field("timeEventProcessor", &GameManagerCrowd::timeEventProcessor);
  type.Field("magnetEventProcessor", &GameManagerCrowd::magnetEventProcessor);
  type.Field("eventsScoreLongData", &GameManagerCrowd::eventsScoreLongData);
  type.Field("lastPlayDayLongData", &GameManagerCrowd::lastPlayDayLongData);
  type.Field("bonusesController", &GameManagerCrowd::bonusesController);
  type.Field("colorRandomizer", &GameManagerCrowd::colorRandomizer);
  type.Field("weaponBonus", &GameManagerCrowd::weaponBonus);
  type.Field("backMesh", &GameManagerCrowd::backMesh);
  type.Field("crowdSettings", &GameManagerCrowd::crowdSettings);
  type.Field("bonusesEnable", &GameManagerCrowd::bonusesEnable);
  type.Field("peoplesBonus", &GameManagerCrowd::peoplesBonus);
  type.Field("timerSetting", &GameManagerCrowd::timerSetting);
  type.Field("createUnitsByLevelLoaded", &GameManagerCrowd::createUnitsByLevelLoaded);
  type.Field("soundStart", &GameManagerCrowd::soundStart);
  type.Field("timerDown", &GameManagerCrowd::timerDown);
  type.Field("useGifts", &GameManagerCrowd::useGifts);
  type.Field("needToApproveByDistance", &GameManagerCrowd::needToApproveByDistance);
  type.Field("hubView", &GameManagerCrowd::hubView);
  type.Field("hubHeading", &GameManagerCrowd::hubHeading);
  type.Field("offersRevive", &GameManagerCrowd::offersRevive);
}
ENGINE_TYPE(GameManagerCrowd)

}  // namespace Morvik
