/*
 * Fills a match with people and crowds run by brains, and takes them away again. Messages drive
 * it: a loaded profile sizes the numbers, the game phase starts BotsRoutine, the result stops the
 * brains and the base page destroys them. BotsRoutine fills the pool, puts some neutral people on
 * the streets, spawns one crowd after another and then tops up the streets from the pool. SetBot
 * is where a person gets his brain and enters bots_ and teams_; the brains report a change of side
 * through SetOwner, and the refill goes by the count in teams_.
 */
#include "projects/crowd/bots/AIDispatcherSingle.h"

#include <algorithm>
#include <limits>

#include "core/debug/IDevelopmentInfo.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/files/JsonHelper.h"
#include "data/values/DataLong.h"
#include "data/values/DataString.h"
#include "economy/ranks/IRank.h"
#include "economy/resources/DataResource.h"
#include "engine/content/Layers.h"
#include "engine/device/Device.h"
#include "engine/maths/Maths.h"
#include "engine/objects/NotImplemented.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"
#include "projects/crowd/bots/AIBrask.h"
#include "projects/crowd/crowds/ColliderInfo.h"
#include "projects/crowd/crowds/CustomizerCrowd.h"
#include "projects/crowd/crowds/PlayerCrowd.h"
#include "projects/crowd/crowds/Recruiter.h"
#include "projects/crowd/crowds/TopDownPController.h"
#include "projects/crowd/data/grades/DataObjectGrade.h"
#include "projects/crowd/data/objects/DataUnitCrowd.h"
#include "projects/crowd/data/objects/ReferenceUnitCrowd.h"
#include "ui/pages/Page.h"
#include "units/bots/AIBehaviourName.h"
#include "units/bots/IActionsFactory.h"
#include "units/spawning/IRespawnController.h"
#include "world/flow/IGameManager.h"
#include "world/levels/IResourcesLoader.h"
#include "world/rules/GamePhase.h"

namespace Morvik {

using engine::Maths;
using engine::Vector3;

namespace {

constexpr int32_t largestCrowd = 250;

// 1500 of 3000 gives 0.5, and 4000 of 3000 still gives 1.
float Share(float value, int32_t reference) { return Maths::Clamp01(value / static_cast<float>(reference)); }

engine::Random& Dice() { return engine::Client::Current().random; }

}  // namespace

void AIDispatcherSingle::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

void AIDispatcherSingle::Reaction(Message message, const Params& parameters) {
  StaticBehaviour::Reaction(message, parameters);
  if (message == Message::ProfileLoaded) {
    OnProfileLoaded();
  } else if (message == Message::GamePhase) {
    const auto phase = parameters.Get<Morvik::GamePhase>();
    if (phase == GamePhase::Game) StartGame();
    if (phase == GamePhase::Result) EndGame();
  } else if (message == Message::SetPage) {
    const Page page = parameters.Get<Page>();
    // Both this page and the result phase end a match; whichever comes second finds started_ false
    // and changes nothing.
    if (page == Page::Respawn) EndGame();
    if (page == Page::Base) DestroyBots();
  }
}

void AIDispatcherSingle::OnProfileLoaded() {
  dataUnits_ = ExtensionsBase::GetDatas<DataUnitsCrowd>(ReferenceType::Units);
  dataPerfomance_ = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, dataPerfomanceId);
  if (dataPerfomance_) SizeByPerformance(static_cast<float>(dataPerfomance_->Value()));
}

void AIDispatcherSingle::SizeByPerformance(float share) {
  for (Clamper* count : {maxNeutralsCount.Get(), maxNeutralsOnScene.Get()}) {
    count->current = count->GetPercent(share);
  }
}

std::vector<Ref<IPlayer>>& AIDispatcherSingle::Players() {
  throw engine::NotImplemented("AIDispatcherSingle::Players");
}
void AIDispatcherSingle::AddBot(IPlayer*) { throw engine::NotImplemented("AIDispatcherSingle::AddBot"); }

// A match

void AIDispatcherSingle::StartGame() {
  started_ = true;
  // A routine left from an earlier match would go on spawning beside the new one.
  botsRoutine_.Stop();
  teams_.clear();
  // -1 stands for neutral people, 0 for the player's team, and bots are numbered from 1.
  for (int32_t team = -1; team < 10; team++) teams_[team] = 0;
  if (auto* device = OptionalServices::DevelopmentInfo()) device->StartAVG();
  number_ = 0;
  Start(BotsRoutine(), &botsRoutine_);
}

void AIDispatcherSingle::EndGame() {
  if (!started_) return;
  CalculatePerfomance();
  started_ = false;
  // The people stay in the scene, but neither brain nor controller runs on; DestroyBots takes them
  // away later.
  for (IAI* bot : bots_) {
    bot->SetEnabled(false);
    auto* brain = As<BOTS::AIBrask>(bot);
    if (brain && brain->PController()) brain->PController()->SetEnabled(false);
  }
}

// The weakest part of the device decides.
void AIDispatcherSingle::CalculatePerfomance() {
  const auto& device = engine::Client::Current().Of<engine::Device>();
  auto* info = OptionalServices::DevelopmentInfo();
  const float frames = info ? info->AvgFPS() : 0;
  if (info) info->EndAVG();
  float least = 1;
  const auto measure = [&](const char* what, auto value, int32_t reference) {
    const float share = Share(static_cast<float>(value), reference);
    // Shares of 1, 0.8, 0.5 and 0.9 leave 0.5.
    least = std::min(least, share);
    engine::Log::Error(engine::Text::Format("{0}: {1} / {2} = {3}", what, value, reference, share), this);
  };
  measure("RAM", device.memoryMegabytes, referenceMemoryMax);
  measure("CPU", device.processorMegahertz, referenceFrequencyCPU);
  measure("GPU", device.graphicsMegabytes, referenceMemoryGPU);
  measure("FPS", frames, referenceFPS);
  if (dataPerfomance_) dataPerfomance_->Set(least);
  SizeByPerformance(least);
}

void AIDispatcherSingle::DestroyBots() {
  // Stopped first, so it can't add people to lists that are being emptied.
  botsRoutine_.Stop();
  // The player's crowd may outlive its members.
  IGameManager* game = OptionalServices::GameManager();
  if (auto* crowd = game ? As<PlayerCrowd>(game->GetPlayer(0)) : nullptr) crowd->RemoveAll();
  // The exchange empties bots_ before the first object goes, so a change to bots_ meanwhile can't
  // upset the loop.
  for (IAI* bot : std::exchange(bots_, {})) {
    if (engine::SceneObject* object = bot->GameObject()) engine::Scenes::Destroy(object);
  }
  for (ColliderInfo* waiting : std::exchange(pool_, {})) {
    if (waiting) engine::Scenes::Destroy(waiting->object);
  }
}

// People

void AIDispatcherSingle::SetBot(IColliderInfo* bot, int32_t team, Data* data) {
  auto* info = As<ColliderInfo>(bot);
  engine::SceneObject* object = info->object;
  const bool isNeutral = team == -1;
  // The layer matters to the brains: AIBrask looks for people to recruit in the layer Neutral.
  object->SetLayer(engine::Layers::Find(isNeutral ? "Neutral" : "Player_" + std::to_string(team)));
  auto* controller =
      As<TopDownPController>(GameManager()->PrepareToBattle(object, data->ReferenceId(), false, team));
  auto* brain = AI::Create<BOTS::AIBrask>(object);
  controller->SetAI(brain);
  brain->AgressionCount = static_cast<int32_t>(Dice().Float(agression->min, agression->max));
  brain->SetAttackDistance(isNeutral ? 3 : 7);
  brain->SetNeutral(isNeutral);
  if (auto near = RespawnController()->GetNear(-1, object->transform->Position(), 30, 3)) {
    brain->Spawns = std::move(*near);
  }
  // The search will read the neutral flag and Spawns, so both are set before it is queued.
  brain->AddAction(AIBehaviourName::Calmness, ActionsFactory()->CreateSearch(false, 0.01f, brain), false);
  if (!isNeutral) SetLeader(brain, object->Get<PlayerCrowd>());
  teams_[team]++;
  bots_.push_back(brain);
  controller->OnDeath().Add(this, &AIDispatcherSingle::OnDeath);

  const std::string clone = "(Clone)";
  // "Man(Clone)" becomes "Man]" here and "Bot[Man]" with the next step.
  if (const size_t at = object->name.find(clone); at != std::string::npos) {
    object->name.replace(at, clone.size(), "]");
  }
  object->name = "Bot[" + object->name;
  if (!isNeutral) {
    object->name += engine::Text::Format("; Team: {0}; Number: {1}; Agression:{2}; Spawns: {3}", team,
                                         number_, brain->AgressionCount, brain->Spawns.size());
  }
  info->Init();
  number_++;
}

// Against a beginner bots are slower to attack, and every third battle is a fierce one.
void AIDispatcherSingle::SetLeader(BOTS::AIBrask* brain, PlayerCrowd* player) {
  brain->SetMain(true);
  IRank* rank = player ? player->Rank() : nullptr;
  const int64_t level = rank ? rank->Level() : 0;
  // A greater AgressionCount means a later hunt, since AIBrask::EndAction compares it with the
  // power of the crowd. A drawn 30 becomes 90 up to level 2 and 60 up to level 5; without a rank
  // the level is 0.
  if (level <= 2) {
    brain->AgressionCount *= 3;
    brain->SetSearchDistance(70);
  } else if (level <= 5) {
    brain->AgressionCount *= 2;
    brain->SetSearchDistance(40);
  }
  // True after 3, 6 or 9 battles: at level 1 the 90 falls back to 30, and the search distance of
  // 70 to 35.
  if (Battles() >= 3 && Battles() % 3 == 0) {
    brain->AgressionCount /= 3;
    brain->SetSearchDistance(brain->SearchDistance() / 2);
  }
}

int64_t AIDispatcherSingle::Battles() {
  auto* battles = dataBattles.GetData<DataLong>();
  // Without the stored value the count is 0, which also keeps ExtraUnits at 0 and the fierce
  // battle away.
  return battles ? battles->Value() : 0;
}

// The one farthest from the other crowds, of some that are drawn.
engine::Transform* AIDispatcherSingle::StartOfCrowd() {
  constexpr int32_t draws = 40;
  engine::Transform* start = nullptr;
  // Equal to the mark of a draw that gave no place, so such a draw can't win. Null comes back just
  // when all 40 draws gave none.
  float farthest = -1;
  for (int32_t i = 0; i < draws; i++) {
    engine::Transform* place = RespawnController()->GetPoint(-1, 2);
    const float distance = place ? DistanceToCrowds(place->Position()) : -1;
    if (distance <= farthest) continue;
    farthest = distance;
    start = place;
  }
  return start;
}

float AIDispatcherSingle::DistanceToCrowds(const Vector3& place) {
  // If no crowd stands yet, the largest float comes back, and StartOfCrowd keeps its first place.
  float nearest = std::numeric_limits<float>::max();
  for (int32_t team = 0; team <= botsCount; team++) {
    auto* crowd = As<PlayerCrowd>(GameManager()->GetPlayer(team));
    if (crowd) nearest = std::min(nearest, crowd->transform->Position().DistanceTo(place));
  }
  return nearest;
}

// Puts nothing into the pool itself: FillPool does that, while InstantiateBot uses the person at
// once. Null means that the prefab couldn't be loaded.
ColliderInfo* AIDispatcherSingle::InstantiateBotToPool(int32_t team, DataUnitCrowd* dataUnit) {
  ReferenceUnitCrowd* look = dataUnit->Reference();
  auto* original = ResourcesLoader()->Load<ColliderInfo>(look->Prefab());
  if (!original) {
    engine::Log::Error("There is no unit at " + look->Prefab(), this);
    return nullptr;
  }
  engine::Transform* place = team == -1 ? RespawnController()->GetPoint(-1, 2) : StartOfCrowd();
  const Vector3 position = place ? place->Position() : Vector3();
  const engine::Quaternion rotation = place ? place->Rotation() : engine::Quaternion::Identity();
  ColliderInfo* info = engine::Instantiate(original, position, rotation);
  if (CustomizerCrowd* customizer = info->Customizer()) {
    // A leader with the neutral look gets the material of his team; others keep that of the look.
    const bool isOfTeam = look->IsNeutral() && team != -1;
    customizer->SetData(dataUnit, isOfTeam ? GameManager()->GetMaterial(team) : look->Material(),
                        info->PController());
  }
  return info;
}

ColliderInfo* AIDispatcherSingle::InstantiateBot(int32_t team, DataUnitCrowd* dataUnit) {
  ColliderInfo* info = InstantiateBotToPool(team, dataUnit);
  if (info) SetBot(info, team, dataUnit);
  return info;
}

ColliderInfo* AIDispatcherSingle::GetBotFromPool(int32_t team, DataUnitCrowd* dataUnit) {
  if (pool_.empty()) return nullptr;
  const Ref<ColliderInfo> info = pool_.front();
  pool_.pop_front();
  // The link has been taken out even if its person is gone, so the next call doesn't meet it
  // again.
  if (!info) return nullptr;
  info->transform->SetParent(nullptr);
  // FillPool hung the model up apart from the person, so both are taken down.
  info->Model()->transform->SetParent(nullptr);
  SetBot(info, team, dataUnit);
  return info;
}

// Extra people appear around a position, and with a team from 0 on they are handed to its crowd. A
// count of -1 stands for killBonus; 0 and other negative numbers spawn nobody.
void AIDispatcherSingle::SpawnBots(const Vector3& position, int32_t team, int32_t count) {
  if (!started_ || !dataUnits_) return;
  auto* player = team < 0 ? nullptr : As<PlayerCrowd>(GameManager()->GetPlayer(team));
  for (int32_t i = count == -1 ? killBonus : count; i > 0; i--) {
    // Made new instead of drawn from the pool, which BotsRoutine needs for the streets.
    ColliderInfo* info = InstantiateBot(-1, dataUnits_->Neutral());
    if (!info) return;
    info->SetSpawned(true);
    info->PController()->PutAt(position + Dice().InsideUnitSphere().Scaled({2, 0, 2}));
    Recruiter* ring = player ? player->Recruiter() : nullptr;
    if (ring) ring->SetMine(info, false);
  }
}

// If a neutral person joins team 2, teams_[-1] falls by one and teams_[2] rises by one, so the sum
// stays. That is how BotsRoutine sees the gap in the streets.
void AIDispatcherSingle::SetOwner(int32_t oldTeam, int32_t newTeam, IAI*) {
  teams_[oldTeam]--;
  teams_[newTeam]++;
}

int32_t AIDispatcherSingle::CountOf(int32_t team) { return teams_[team]; }

void AIDispatcherSingle::OnDeath(IUnitController* controller, IPerformer*) {
  controller->OnDeath().Remove(this, &AIDispatcherSingle::OnDeath);
  IAI* brain = controller->AI();
  const auto place = std::ranges::find(bots_, brain, [](const Ref<IAI>& bot) { return bot.Get(); });
  if (place == bots_.end()) return;
  *place = std::move(bots_.back());
  bots_.pop_back();
}

// The routine of a match

void AIDispatcherSingle::FillPool(DataUnitCrowd* neutral) {
  // A current of 2.5 gives three people, for i of 0, 1 and 2.
  for (int32_t i = 0; static_cast<float>(i) < maxNeutralsCount->current; i++) {
    ColliderInfo* info = InstantiateBotToPool(-1, neutral);
    if (!info) return;
    info->transform->SetParent(poolParent);
    info->Model()->transform->SetParent(poolParent);
    pool_.push_back(info);
  }
}

void AIDispatcherSingle::ReadNicks() {
  if (!nicks.empty() || nicksJson.empty()) return;
  auto* names = ExtensionsBase::Extract<engine::List>(JsonHelper::FromJSON(nicksJson), "nicks");
  if (!names) return;
  for (const Value& nick : names->values) nicks.push_back(nick.ToText());
}

// The ranking and the notices tell the crowds apart by their names. So nobody is called like the player.
std::vector<std::string> AIDispatcherSingle::DrawNames() {
  std::vector<std::string> unused = nicks;
  auto* login = ExtensionsBase::GetData<DataString>(ReferenceType::Strings, "strings.login");
  // A lone nick stays even if it is the player's, as the list would be empty otherwise.
  if (login && unused.size() > 1) std::erase(unused, login->Value());
  return ExtensionMethods::GetRandomElements(unused, botsCount);
}

int32_t AIDispatcherSingle::ExtraUnits() {
  if (Battles() < 3) return 0;
  int32_t count = 0;
  if (auto* upgrade = crowdSettings.GetData<DataObjectGrade>()) {
    const auto grade = static_cast<int32_t>(upgrade->Grade());
    // Grade 5 draws between 2 and 8. Grade 1 may draw -2, and the loop in SpawnCrowd then adds
    // nobody.
    count += Dice().Int(grade - 3, grade + 3);
  }
  if (Dice().Float(0, 1) < bonusProbability) count *= 2;
  return std::min(count, largestCrowd);
}

void AIDispatcherSingle::Arm(PlayerCrowd* player) {
  IRank* rank = player->Rank();
  if (!spawnNeutrals || !rank || rank->Level() <= 2) return;
  if (Dice().Float(0, 1) < weaponProbability) player->GradeUp(Dice().Int(1, 3));
}

Routine AIDispatcherSingle::BotsRoutine() {
  co_await FrameEnd();
  const Ref<DataUnitCrowd> neutral = dataUnits_ ? dataUnits_->Neutral() : nullptr;
  if (!neutral) co_return;
  if (spawnNeutrals) {
    FillPool(neutral);
    // A tenth of the wanted number comes before the crowds, the rest through the loop below: of
    // 200, 20.
    Routine first = PlaceNeutrals(static_cast<int32_t>(maxNeutralsOnScene->current * 0.1f), neutral);
    co_await first;
  }

  ReadNicks();
  const std::vector<std::string> names = DrawNames();
  for (int32_t team = 1; team <= botsCount; team++) {
    // Teams count from 1 here and names from 0. One crowd is finished before the next begins, so
    // StartOfCrowd can keep away from those already placed.
    Routine crowd = SpawnCrowd(team, names.empty() ? "" : names[team - 1], neutral);
    co_await crowd;
  }

  // The loop takes from the pool and puts nothing back, so it ends when the pool runs dry or the
  // match is over.
  while (spawnNeutrals && started_ && !pool_.empty()) {
    co_await Seconds(timer);
    const float missing = maxNeutralsOnScene->current - static_cast<float>(teams_[-1]);
    if (missing <= 0) continue;
    // A gap of 45 brings 4 people; a gap of 5 would bring 0, so at least one comes.
    Routine more = PlaceNeutrals(std::max(1, static_cast<int32_t>(missing * 0.1f)), neutral);
    co_await more;
  }
}

// Slow pictures must not keep the streets empty for longer.
Routine AIDispatcherSingle::PlaceNeutrals(int32_t count, Ref<DataUnitCrowd> neutral) {
  constexpr float perSecond = 60;
  while (count > 0) {
    co_await FrameEnd();
    const float due = engine::Client::Current().clock.Delta() * perSecond;
    // At 0.1 seconds a frame 6 people are due, at 0.005 seconds 0.3, which is raised to 1. The
    // count falls even if the pool gives nobody, so the routine ends.
    for (int32_t i = std::max(1, Maths::ToInt32(due)); i > 0 && count > 0; i--, count--) {
      GetBotFromPool(-1, neutral);
    }
  }
}

// The name and the data come by value: the routine goes on over many frames, and a reference might
// not last that long.
Routine AIDispatcherSingle::SpawnCrowd(int32_t team, std::string name, Ref<DataUnitCrowd> neutral) {
  const Ref<ColliderInfo> leader = InstantiateBot(team, neutral);
  const Ref<PlayerCrowd> player = leader ? leader->Player() : nullptr;
  if (!player) co_return;
  if (!name.empty()) player->SetName(name);
  co_await FrameEnd();
  // The crowd may be destroyed during a wait, so the loop asks the link again after it.
  while (player && !player->IsDead() && !player->Recruiter()) {
    engine::Log::Error("Waiting for recruiter!" + player->object->name, player);
    co_await FrameEnd();
  }
  const Ref<Recruiter> ring = player ? player->Recruiter() : nullptr;
  if (!ring || player->IsDead()) co_return;
  for (int32_t i = ExtraUnits(); i > 0 && ring; i--) {
    ColliderInfo* info = InstantiateBot(-1, neutral);
    // He stands by the leader first, and there he stays if the ring gives him no place.
    if (info) info->PController()->PutAt(player->transform->Position());
    engine::Transform* place = info ? ring->SetMine(info, false) : nullptr;
    if (place) info->PController()->PutAt(place->Position());
    co_await FrameEnd();
  }
  if (player) Arm(player);
}

// Settings are registered here; what belongs to a running match, such as teams_, bots_ and pool_,
// isn't.
void AIDispatcherSingle::Describe(engine::Type& type) {
  type.Field("maxNeutralsCount", &AIDispatcherSingle::maxNeutralsCount);
  type.Field("maxNeutralsOnScene", &AIDispatcherSingle::maxNeutralsOnScene);
  type.Field("botsCount", &AIDispatcherSingle::botsCount);
  type.Field("timer", &AIDispatcherSingle::timer);
  type.Field("referenceMemoryMax", &AIDispatcherSingle::referenceMemoryMax);
  type.Field("referenceFrequencyCPU", &AIDispatcherSingle::referenceFrequencyCPU);
  type.Field("referenceMemoryGPU", &AIDispatcherSingle::referenceMemoryGPU);
  type.Field("referenceFPS", &AIDispatcherSingle::referenceFPS);
  type.Field("agression", &AIDispatcherSingle::agression);
  type.Field("killBonus", &AIDispatcherSingle::killBonus);
  type.Field("dataBattles", &AIDispatcherSingle::dataBattles);
  type.Field("nicks", &AIDispatcherSingle::nicks);
  type.Field("nicksJson", &AIDispatcherSingle::nicksJson);
  type.Field("bonusProbability", &AIDispatcherSingle::bonusProbability);
  type.Field("weaponProbability", &AIDispatcherSingle::weaponProbability);
  type.Field("dataPerfomanceId", &AIDispatcherSingle::dataPerfomanceId);
  type.Field("crowdSettings", &AIDispatcherSingle::crowdSettings);
  type.Field("poolParent", &AIDispatcherSingle::poolParent);
  type.Field("spawnNeutrals", &AIDispatcherSingle::spawnNeutrals);
}
ENGINE_TYPE(AIDispatcherSingle)

}  // namespace Morvik
