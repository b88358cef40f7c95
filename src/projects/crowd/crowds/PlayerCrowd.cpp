/*
 * Keeps one leader's crowd: who belongs to it, how strong it is, which bonuses run, and where
 * camera and label stand. WhenStarted sets this up. A unit comes in through Add, may have to catch
 * up first, and counts in Power once AddApproved has listed him. Remove takes him out again, also
 * when his controller dies, and lets a member from farther out move up. SetDead releases all
 * members at once as neutral units. EachFrame moves the camera point, then the label above the
 * leader.
 */
#include "projects/crowd/crowds/PlayerCrowd.h"

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/values/DataLong.h"
#include "data/values/DataString.h"
#include "engine/content/Layers.h"
#include "engine/content/Resources.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Texture.h"
#include "engine/graphics/renderers/SkinnedRenderer.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/physics/Body.h"
#include "engine/physics/SphereCollider.h"
#include "media/effects/IEffects.h"
#include "media/transparency/TransparenterDetail.h"
#include "online/players/PlayerNames.h"
#include "projects/crowd/bots/AIBrask.h"
#include "projects/crowd/crowds/Attacker.h"
#include "projects/crowd/crowds/ColliderInfo.h"
#include "projects/crowd/crowds/CustomizerCrowd.h"
#include "projects/crowd/crowds/Recruiter.h"
#include "projects/crowd/crowds/TopDownPController.h"
#include "projects/crowd/data/objects/DataUnitCrowd.h"
#include "projects/crowd/data/objects/ReferenceUnitCrowd.h"
#include "projects/crowd/match/GradeModel.h"
#include "ui/pages/IUI.h"
#include "units/animation/crowds/AnimationCloner.h"
#include "units/bots/AIBehaviourName.h"
#include "units/bots/IAIDispacther.h"
#include "units/bots/IActionsFactory.h"
#include "world/cameras/IMainCamera.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

using engine::Vector3;

namespace {

// Metres above the leader at which the label stands.
constexpr float labelHeight = 4;
// A new member counts once he is nearer to the leader than this.
constexpr float approvalDistance = 20;
// Keeps the narrowing of the stored int64_t to int32_t in WhenStarted within range.
constexpr int64_t mostGradesAtStart = 1000;

// A value that is not there reads as 0, which the callers take as no bonus and no grade.
int64_t ValueOfLong(const std::string& id) {
  auto* data = ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, id);
  return data ? data->Value() : 0;
}

}  // namespace

// Who it is

int32_t PlayerCrowd::Team() { return Controller() ? controller_->Team() : -1; }

// The product is cut to a whole number: grade 1 with 5 approved members gives 1.5 * 5 = 7.5, so 7.
// Without approved members it is 0 at any grade. Recruiter::Steal compares these numbers.
int32_t PlayerCrowd::Power() {
  return static_cast<int32_t>((static_cast<float>(grade_) * 0.5f + 1) *
                              static_cast<float>(approvedControllers_.size()));
}

// Looked up once and then kept; a failed lookup is tried again at the next call. Code that uses
// controller_ directly relies on an earlier call of this method.
IUnitController* PlayerCrowd::Controller() {
  if (!controller_) controller_ = object->Get<IUnitController>();
  return controller_;
}

// Inside the class this name hides the type, which is why the type is written with Morvik:: in
// front.
ColliderInfo* PlayerCrowd::ColliderInfo() {
  if (!colliderInfo_) colliderInfo_ = object->Get<Morvik::ColliderInfo>();
  return colliderInfo_;
}

Recruiter* PlayerCrowd::Recruiter() {
  if (!recruiter_) recruiter_ = object->GetBelow<Morvik::Recruiter>();
  return recruiter_;
}

DataUnitsCrowd* PlayerCrowd::Units() {
  if (!units_) units_ = ExtensionsBase::GetDatas<DataUnitsCrowd>(ReferenceType::Units);
  return units_;
}

void PlayerCrowd::SetId(const std::string& id) { object->name = id; }

// Its start

void PlayerCrowd::InitRoot() {
  // A second call finds root_ and does nothing. The camera point has no parent, so it does not
  // move with the leader: EachFrame has to move it and WhenDestroyed has to destroy it.
  if (root_ || !ColliderInfo()) return;
  cameraPoint_ = engine::SceneObject::Create(object->name + "_CameraPoint")->transform;
  root_ = engine::SceneObject::Create(object->name + "_SUI_Point", cameraPoint_)->transform;
  root_->SetLocalPosition({0, labelHeight, 0});
  cameraPoint_->SetPosition(colliderInfo_->Model()->transform->Position());
}

// The order matters. The colour must be known before DressLeader outlines with it, the effects
// must be found before StartBonus switches them, and the points must exist before ClearSight hangs
// another below them. Until inited_ is set, Recruiter::Kill turns away from this crowd.
void PlayerCrowd::WhenStarted() {
  if (!ColliderInfo() || !Controller()) return;
  InitRoot();
  color_ = GameManager()->GetColor(Team());
  isMine_ = controller_->IsMine();
  if (isMine_) {
    auto* login = ExtensionsBase::GetData<DataString>(ReferenceType::Strings, "strings.login");
    nick_ = login ? PlayerNames::Shown(login->Value()) : "";
    bigStart_ = ValueOfLong("longs.peoples.bonus") > 0;
  }
  UI()->Reaction(Message::Connected, {this});
  GameManager()->AddPlayer(object);
  if (auto* kills = isMine_ ? ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.kills.session")
                            : nullptr) {
    kills->Set(0);
  }

  const engine::Transform* model = colliderInfo_->Model()->transform;
  if (engine::Transform* effect = model->FindBelow("BonusEffect")) effectBonus_ = effect->object;
  if (engine::Transform* effects = model->FindBelow("VFX")) rootBonusEffect_ = effects->object;
  StartBonus("shield",
             {3.0f, engine::Resources::Load<engine::Sprite>("UI/Icons/Bonuses/bonuses.shield.icon"), -1});
  DressLeader();
  inited_ = true;
  if (AnimationCloner* cloner = colliderInfo_->Cloner()) cloner->SetMain();
  if (auto* body = object->Get<engine::Body>()) body->SetMass(250);
  if (const int64_t weapon = ValueOfLong("longs.weapon"); weapon > 0)
    GradeUp(static_cast<int32_t>(std::min(weapon, mostGradesAtStart)));
  controller_->OnDeath().Add(this, &PlayerCrowd::OnControllerDeath);
  if (!isMine_) return;
  engine::Log::Error("SET TARGET!!!", this);
  if (IMainCamera* camera = OptionalServices::MainCamera()) {
    camera->SetTarget(cameraPoint_);
    ClearSight(camera->Camera());
  }
}

// The camera looks at a point ahead of him. What fades is what stands before him.
void PlayerCrowd::ClearSight(engine::Camera* camera) {
  auto* fader = camera ? camera->object->Get<TransparenterDetail>() : nullptr;
  if (!fader) return;
  engine::Transform* sight = engine::SceneObject::Create("Sight", root_)->transform;
  // The label point is 4 above the leader, so 1 - 4 = -3 leads down to 1 above him. From there the
  // sight goes 6 back, against the direction of the camera.
  const Vector3 chest = Vector3::Up() * (1 - labelHeight);
  // Comes before the position, which reads Forward from it.
  sight->SetRotation(camera->transform->Rotation());
  sight->SetLocalPosition(chest - sight->Forward() * 6);
  fader->origin = sight;
}

// He is taller than the others, has an outline in the colour of his team, and carries no baggage: somebody
// else does that for him.
void PlayerCrowd::DressLeader() {
  engine::SceneObject* model = colliderInfo_->Model();
  model->transform->SetLocalScale(Vector3::One() * leaderSize);
  auto* body = model->GetBelow<engine::SkinnedRenderer>();
  if (body) Outline(body);
  bool hasBaggage = false;
  for (auto* renderer : model->GetAllBelow<engine::MeshRenderer>()) {
    // Without this the body itself would be hidden along with the baggage.
    if (As<engine::SkinnedRenderer>(renderer)) continue;
    renderer->SetEnabled(false);
    hasBaggage = true;
  }
  IAIDispacther* bots = hasBaggage ? AIDispacther() : nullptr;
  if (bots) bots->SpawnBots(transform->Position(), Team(), 1);
  GradeModel* grades = body ? colliderInfo_->GradeModel() : nullptr;
  if (!grades) return;
  for (engine::Renderer* renderer : grades->Models()) Outline(renderer);
}

void PlayerCrowd::Outline(engine::Renderer* renderer) const {
  engine::Material* material = renderer ? renderer->OwnMaterial() : nullptr;
  if (!material) return;
  material->shader = "Tavren/DiffuseOutLine";
  material->SetColor("_OutlineColor", color_);
  material->SetFloat("_OutWidth", 0.07f);
}

// Members

void PlayerCrowd::Add(BOTS::AIBrask* ai, bool steal) {
  auto* unit = ai->GetComponent<Morvik::ColliderInfo>();
  // With countRecruit_ at 3 a recruit brings two more, spawned where he stands. Stolen units bring
  // nobody, nor do those that report Spawned, or each newcomer would bring others in turn.
  if (!steal && !unit->Spawned()) {
    for (int32_t i = 1; i < countRecruit_; i++) {
      AIDispacther()->SpawnBots(unit->transform->Position(), Team(), 1);
    }
  }
  // Must come before the wait, since WaitForApprove gives up on anyone who is not in this list.
  controllers_.push_back(ai);
  if (needToApproveByDistance_) {
    Start(WaitForApprove(ai));
  } else {
    AddApproved(ai);
  }
  SendZoom();
  steal ? IncrementStat("steal", 1) : SetStat("recruit", Power());
  AnimationCloner* ours = colliderInfo_->Cloner();
  if (AnimationCloner* cloner = ours ? unit->Cloner() : nullptr) cloner->Receive(ours->Bones());
  if (GradeModel* medals = unit->GradeModel()) medals->Set(grade_);
  unit->PController()->OnDeath().Add(this, &PlayerCrowd::OnDeath);
  // EachFrame leaves the camera point alone while nobody is approved, so it is put on the first
  // one at once instead of gliding there.
  if (approvedControllers_.size() == 1) {
    cameraPoint_->SetPosition(approvedControllers_.front()->PController()->Interpolator()->Position());
  }
}

// Whoever leaves meanwhile has got his speed back with his new owner.
Routine PlayerCrowd::WaitForApprove(Ref<BOTS::AIBrask> ai) {
  const Ref<Clamper> speed = ai->PController()->SpeedClamper();
  const float usual = speed ? speed->current : 0;
  if (speed) speed->current = usual * 2;
  // Starting at the limit makes the loop run at least once, so approval takes a second or more. At
  // a distance of 25 he runs on for another second, at 19 he is let in.
  float distance = approvalDistance;
  while (distance >= approvalDistance) {
    co_await Seconds(1);
    // During the second he may have been approved, removed or stolen, and must then not be added.
    const bool isWaiting = !ai->Approved && std::ranges::find(controllers_, ai) != controllers_.end();
    if (!isWaiting || !ai->PController() || ai->PController()->Dead) co_return;
    distance = transform->Position().DistanceTo(ai->PController()->transform->Position());
  }
  if (speed) speed->current = usual;
  AddApproved(ai);
}

// MainTarget must be set, as Recruiter::SendTo does, because his model is hung on it. Nothing
// checks for duplicates: a second call would list him twice and raise Power.
void PlayerCrowd::AddApproved(BOTS::AIBrask* ai) {
  ai->PController()->Interpolator()->SetParent(ai->MainTarget);
  ai->Approved = true;
  approvedControllers_.push_back(ai);
  OnChange();
  OnChangeCollection();
}

void PlayerCrowd::SendZoom() {
  zoomConstraints_->current = static_cast<float>(Count());
  zoomConstraints_->Clamp();
  // Counts divisible by ten are sent, 0 included: 40 is, 41 is not.
  if (isMine_ && Count() % 10 == 0) UI()->Reaction(Message::Zoom, {zoomConstraints_->Percent()});
}

void PlayerCrowd::OnDeath(IUnitController* controller, IPerformer*) {
  Remove(As<BOTS::AIBrask>(controller->AI()));
}

// He is not made neutral here: his owner, team and actions are left to the caller. MainTarget must
// still be his place in this crowd, so Recruiter::SetMine has him removed before SendTo gives him
// a new one. That place is freed before RepairRing looks for the first free one.
void PlayerCrowd::Remove(BOTS::AIBrask* ai) {
  if (!ai) return;
  const Ref<BOTS::AIBrask> leaving = ai;  // it may be held by these lists alone
  ai->Approved = false;
  std::erase(controllers_, ai);
  std::erase(approvedControllers_, ai);
  SendZoom();
  engine::Transform* place = ai->MainTarget;
  if (place && Recruiter()) recruiter_->Remove(place);
  OnChange();
  auto* unit = ai->GetComponent<Morvik::ColliderInfo>();
  if (AnimationCloner* cloner = unit ? unit->Cloner() : nullptr) cloner->Clear();
  if (TopDownPController* controller = ai->PController()) {
    controller->OnDeath().Remove(this, &PlayerCrowd::OnDeath);
  }
  if (place && Recruiter()) RepairRing(place->LocalPosition().LengthSquared());
}

void PlayerCrowd::RemoveAll() {
  // Runs over a copy, because Remove erases from controllers_.
  for (BOTS::AIBrask* member : std::vector(controllers_)) Remove(member);
}

// The first member who stands farther out than the one that has left moves up.
void PlayerCrowd::RepairRing(float emptied) {
  // Both sides are squared distances from the centre. With rings at 2 and 4, an emptied place
  // gives 4, and a member at 16 may move in. Remove has checked recruiter_ before it calls this.
  for (BOTS::AIBrask* member : approvedControllers_) {
    if (!member->MainTarget || member->MainTarget->LocalPosition().LengthSquared() <= emptied) continue;
    // His own place is freed first, yet NextPosition returns the inner one, which stands earlier
    // in its list.
    recruiter_->Remove(member->MainTarget);
    engine::Transform* place = recruiter_->NextPosition();
    member->ClearActions();
    member->AddAction(AIBehaviourName::Calmness, ActionsFactory()->CreateFollow(place, member, -1, 1), true);
    member->MainTarget = place;
    member->PController()->Interpolator()->SetParent(place);
    // One member moves for each one who leaves. The gap he makes farther out waits for the next
    // who needs a place.
    return;
  }
}

// Death

void PlayerCrowd::OnControllerDeath(IUnitController*, IPerformer* performer) {
  SetDead(performer ? performer->GameObject()->Get<PlayerCrowd>() : nullptr);
}

// Recruiter::Kill calls this directly or lets the controller die, which leads here through
// OnControllerDeath. The exchange lets the first call through alone, so the members are released
// and the messages sent once.
void PlayerCrowd::SetDead(PlayerCrowd* performer) {
  if (std::exchange(isDead_, true)) return;
  if (performer && performer->IsMine()) OnDeadByPlayer();
  object->name += " (Dead)";
  SendZoom();
  OnChange();
  if (Recruiter()) recruiter_->object->SetActive(false);
  UI()->Reaction(Message::Disconnected, {Team()});
  if (isMine_) UI()->Reaction(Message::PlayerDie, {});
  for (BOTS::AIBrask* member : std::exchange(controllers_, {})) SetNeutral(member);
  approvedControllers_.clear();
  DebugTools::Error(this, DebugSubject::DEV1, "DEATH: {0}", object->name);
}

// Takes back what Recruiter::SetMine gave him. Without an owner he can be recruited again, and
// that counts as a recruit, not as a steal.
void PlayerCrowd::SetNeutral(BOTS::AIBrask* ai) {
  TopDownPController* controller = ai->PController();
  auto* unit = ai->GetComponent<Morvik::ColliderInfo>();
  if (!controller || !unit) return;
  ai->Approved = false;
  ai->SetOwner(nullptr);
  ai->ClearActions();
  ai->MainTarget = nullptr;
  controller->SetTeam(-1);
  DataUnitCrowd* neutral = Units() ? units_->Neutral() : nullptr;
  if (CustomizerCrowd* customizer = neutral ? unit->Customizer() : nullptr) {
    customizer->SetData(neutral, neutral->Reference()->Material(), controller);
  }
  const int32_t layer = engine::Layers::Find("Neutral");
  unit->object->SetLayer(layer);
  if (Attacker* attacker = unit->Attacker()) {
    attacker->SetRecruiter(nullptr);
    attacker->SetOwner(nullptr);
    attacker->object->SetLayer(layer);
  }
  unit->transform->SetParent(nullptr);
  // His place goes with the leader, and would take his model along.
  controller->Interpolator()->SetParent(nullptr);
  if (AnimationCloner* cloner = unit->Cloner()) cloner->Clear();
  // Otherwise his death under another owner would still call this crowd.
  controller->OnDeath().Remove(this, &PlayerCrowd::OnDeath);
}

// Bonuses

void PlayerCrowd::StartBonus(const std::string& bonus, const Params& parameters) {
  bonusApplier_->SetBonusActor(ColliderInfo());
  TimeBonusLogic* running = bonusApplier_->StartBonus(bonus, parameters);
  const int32_t effectId = parameters.Get<int32_t>();
  // An id of -1 means no effect of its own. Otherwise one effect is kept for each bonus name and
  // shown again when that bonus returns.
  if (effectId != -1 && rootBonusEffect_) {
    Ref<engine::Transform>& effect = bonusEffects_[bonus];
    if (!effect) {
      IEffects* effects = Effects();
      if (effects) effect = effects->Play(effectId, Vector3(), engine::Quaternion::Identity());
      if (effect) ExtensionMethods::SetParentEmpty(effect, rootBonusEffect_->transform);
    }
    ExtensionMethods::SafeSetGOstate(effect, true);
  }
  IncrementStat("bonus", 1);
  ExtensionMethods::SafeSetGOstate(effectBonus_, true);
  if (isMine_) UI()->Reaction(Message::BattleInformation, {running});
}

// A bonus begun with -1, like the shield at the start, has no entry to hide. The effect common to
// all bonuses stays while the applier is still active.
void PlayerCrowd::EndBonus(const std::string& type) {
  if (Ref<engine::Transform>* effect = bonusEffects_.find(type))
    ExtensionMethods::SafeSetGOstate(*effect, false);
  if (!bonusApplier_->IsActive()) ExtensionMethods::SafeSetGOstate(effectBonus_, false);
}

void PlayerCrowd::SetSpeed(float speed) {
  if (Controller()) controller_->SetSpeed(speed);
  for (BOTS::AIBrask* member : controllers_) member->PController()->SetSpeed(speed);
}

void PlayerCrowd::SetRadius(float radius) {
  engine::SphereCollider* sphere = !IsDestroyed() && Recruiter() ? recruiter_->Collider() : nullptr;
  if (sphere) sphere->SetRadius(radius);
}

// The medals get the total, not the delta. Without a GradeModel on the leader nothing changes,
// Power included. From grade 0, a delta of 2 takes ten approved members from a power of 10 to 20.
void PlayerCrowd::GradeUp(int32_t delta) {
  GradeModel* ours = ColliderInfo() ? colliderInfo_->GradeModel() : nullptr;
  if (!ours) return;
  grade_ += delta;
  ours->Set(grade_);
  for (BOTS::AIBrask* member : controllers_) {
    auto* unit = member->GetComponent<Morvik::ColliderInfo>();
    if (GradeModel* medals = unit ? unit->GradeModel() : nullptr) medals->Set(grade_);
  }
  OnChange();
}

// Frames and the end

// The first member, unless he has fallen behind or is caught somewhere: the view must not stay with him.
TopDownPController* PlayerCrowd::Guide() {
  constexpr float farthest = 10;
  for (BOTS::AIBrask* member : approvedControllers_) {
    TopDownPController* guide = member->PController();
    // If the first member is 12 away and the second 4, the second one guides.
    if (guide->transform->Position().DistanceTo(transform->Position()) < farthest) return guide;
  }
  return As<TopDownPController>(Controller());
}

void PlayerCrowd::EachFrame() {
  if (!cameraPoint_) return;
  if (!approvedControllers_.empty()) {
    // While the leader stands, the members go to their places and turn about. The view must not follow that.
    const bool isMoving = Controller()->GetAxis() != Vector3::Zero();
    TopDownPController* guide = isMoving ? Guide() : As<TopDownPController>(Controller());
    // Kept between frames, so the view holds its lead when the leader stops.
    if (isMoving) ahead_ = guide->Model()->transform->Forward() * 7;
    const Vector3 ahead = guide->Interpolator()->Position() + ahead_;
    // A share of the way that is left: a frame of 0.02 seconds covers 0.06 of it, so the view
    // slows down as it arrives.
    const float share = engine::Client::Current().clock.Delta() * 3;
    const Vector3 view = engine::Maths::Lerp(cameraPoint_->Position(), ahead, share);
    // The guide may be ahead of the leader, who would then be at the edge of an upright screen.
    constexpr float farthest = 5;
    const Vector3 leader = As<TopDownPController>(Controller())->Interpolator()->Position();
    const float distance = view.DistanceTo(leader);
    // Too far a view is pulled back along the line to the leader: at 8 the factor 5 / 8 leaves it
    // 5 away. The label hangs below the camera point and is carried along, so its own position has
    // to be set after this.
    cameraPoint_->SetPosition(distance > farthest ? leader + (view - leader) * (farthest / distance) : view);
  }
  // The name and the crown are the leader's. Over a member they would show somebody else as him.
  root_->SetPosition(As<TopDownPController>(Controller())->Interpolator()->Position() +
                     Vector3::Up() * labelHeight);
  CustomizerCrowd* customizer = colliderInfo_->Customizer();
  if (!customizer) return;
  if (customizer->CrownRoot()) customizer->CrownRoot()->SetPosition(root_->Position());
  // Here, since the first place may change hands by what happens to others.
  customizer->EnableCrown(Position() == 1, isMine_);
}

// The services may be gone by now, so they are asked for as optional ones. Members can outlive the
// crowd, and their OnDeath must not call into it any more. After SetDead the list is empty and the
// loop has nothing to do.
void PlayerCrowd::WhenDestroyed() {
  if (IUI* ui = OptionalServices::UI()) ui->Reaction(Message::Disconnected, {Team()});
  if (IGameManager* game = OptionalServices::GameManager()) game->RemovePlayer(object);
  bonusApplier_->Stop();
  bonusApplier_->Destroy();
  for (BOTS::AIBrask* member : controllers_) {
    if (TopDownPController* controller = member->PController()) {
      controller->OnDeath().Remove(this, &PlayerCrowd::OnDeath);
    }
    auto* unit = member->GameObject() ? member->GetComponent<Morvik::ColliderInfo>() : nullptr;
    if (AnimationCloner* cloner = unit ? unit->Cloner() : nullptr) cloner->Clear();
  }
  // The label point and the sight hang below it and go with it.
  if (cameraPoint_) engine::Scenes::Destroy(cameraPoint_->object);
}

ENGINE_TYPE(PlayerCrowd)

}  // namespace Morvik
