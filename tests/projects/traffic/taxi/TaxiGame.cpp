/*
 * Plays the taxi game as a player would, with messages for the menu and the space key for driving.
 * The constructor leads to the base page, GoTo builds a level and Start begins the run. Drive and
 * DriveFromHalts then decide before each frame whether the key is held, until input is off or the
 * time is over. They judge by the lanes and vehicles of the scene and by what the camera shows, so
 * that apart from trains they react to what is on the screen.
 */
#include "tests/projects/traffic/taxi/TaxiGame.h"

#include <algorithm>
#include <cmath>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/levels/DataLevels.h"
#include "economy/resources/DataResource.h"
#include "engine/device/Input.h"
#include "engine/physics/Body.h"
#include "engine/physics/MeshCollider.h"
#include "engine/scene/Scenes.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundSource.h"
#include "projects/traffic/taxi/level/LevelTraffic.h"
#include "projects/traffic/taxi/level/SpawnTraffic.h"
#include "projects/traffic/taxi/run/GameControllerTraffic.h"
#include "projects/traffic/taxi/vehicle/VehicleTraffic.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "units/navigation/Way.h"
#include "units/navigation/Waypoint.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik {

TaxiGame::TaxiGame(int64_t level, uint64_t seed, const std::string& dataFolder)
    : client({.project = "taxi", .dataFolder = dataFolder, .seed = seed}) {
  Levels()->SetCurrent(level);
  client.Run(2);
  ExtensionsBase::Reaction(StaticType::UI, Message::PrivatePolicyAgreed);
  client.Run(2);
  if (BehaviourBase::UI()->CurrentPage() == Page::Base) return;
  // Some levels unlock a car, which is shown first.
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Base});
  client.Run(1);
}

GameControllerTraffic* TaxiGame::Game() {
  // The scene is searched only while the link is empty.
  if (!game_) game_ = client.scenes.First<GameControllerTraffic>();
  return game_;
}
LevelTraffic* TaxiGame::Level() {
  if (!level_) level_ = client.scenes.First<LevelTraffic>();
  return level_;
}
VehicleTraffic* TaxiGame::Taxi() { return Game()->CurrentTransform()->object->Get<VehicleTraffic>(); }
DataLevels* TaxiGame::Levels() { return ExtensionsBase::GetDatas<DataLevels>(ReferenceType::Scenes); }
double TaxiGame::Money() {
  return ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.money")->Value();
}

bool TaxiGame::IsHeard(std::string_view clip) {
  return std::ranges::any_of(client.scenes.All<engine::SoundSource>(), [&](engine::SoundSource* source) {
    return source->IsPlaying() && source->Clip()->name.ends_with(clip);
  });
}

void TaxiGame::GoTo(int64_t level) {
  Levels()->SetCurrent(level);
  ExtensionsBase::Reaction(StaticType::UI, Message::ToHangar, {Page::Base});
  client.Run(1);
}

void TaxiGame::Start() {
  ExtensionsBase::Reaction(StaticType::UI, Message::ToBattle);
  client.Run(0.1);
}

// Presses or releases only on a change, so a caller may repeat the same wish each frame without
// making new key events.
void TaxiGame::Hold(bool held) {
  auto& input = client.Of<engine::Input>();
  if (input.IsHeld(engine::Key::Space) != held)
    held ? input.Press(engine::Key::Space) : input.Release(engine::Key::Space);
}

// A run that is still going when the time is over counts as not arrived, because InputOn is then
// still true.
bool TaxiGame::Drive(double seconds) {
  for (double time = 0; time < seconds && Taxi()->InputOn; time += 0.06) {
    Hold(!MustBrake());
    client.Frame(0.06);
  }
  Hold(false);
  return !Taxi()->InputOn && !Taxi()->IsCrashed;
}

bool TaxiGame::Win() {
  // No level is set here, so each new attempt is on the same one. After a lost attempt the menu
  // has to come back before Start can begin the next.
  for (int32_t attempt = 0; attempt < 10; attempt++) {
    Start();
    if (Drive(150)) return true;
    ExtensionsBase::Reaction(StaticType::UI, Message::ToHangar, {Page::Base});
    client.Run(1);
  }
  return false;
}

bool TaxiGame::DriveFromHalts(double seconds, float before) {
  constexpr float braking = 28, frame = 0.06f, clear = 0.5f, reaction = 0.25f, hesitation = 1.3f, island = 9,
                  beside = 5.5f;
  // All z values lie along the way. While z is below `goal` he is crossing a road and holds the
  // key whatever comes; `empty` is how long he has seen nobody, and `pause` how long he waits for
  // that.
  float empty = 0, goal = 0, pause = reaction;
  for (double time = 0; time < seconds && Taxi()->InputOn; time += frame) {
    const float speed = Taxi()->CurrentSpeed(), z = Taxi()->transform->Position().z;
    const auto road = NextRoad();
    // Room is what is left to the halting point. Just behind a crossed road the shorter distance
    // `beside` applies, as he may stand between two roads there.
    const float room = road.first - (z > goal - 1 && z < goal + island ? beside : before) - z;
    if (z > goal && speed < 0.1f && room < 1) {
      // Anybody in sight sets the wait back to zero and draws a new hesitation. With the first
      // pause of 0.25 he goes in the fifth empty frame, at 0.30 seconds.
      empty = SeesSomebodyCome(road) ? 0 : empty + frame;
      if (empty == 0) pause = client.random.Float(reaction, hesitation);
      if (empty > pause) goal = road.second + clear;
    }
    // The key is let go once the braking distance no longer fits. At speed 14 that is 196 / 56 +
    // 1.4, or 4.9 metres.
    Hold(z < goal || room > speed * speed / (2 * braking) + speed * 0.1f);
    client.Frame(frame);
  }
  Hold(false);
  return !Taxi()->InputOn && !Taxi()->IsCrashed;
}

// Lanes less than five metres apart form one road. Lanes at 20, 23, 26 and 34 give 20 and 26,
// since 34 is not below 26 + 5.
std::pair<float, float> TaxiGame::NextRoad() {
  constexpr float widest = 5, beside = 1;
  std::vector<float> lanes;
  for (const SpawnTraffic* lane : client.scenes.All<SpawnTraffic>()) {
    const float z = lane->transform->Position().z;
    if (lane->team == 1 && z > Taxi()->transform->Position().z + beside) lanes.push_back(z);
  }
  std::ranges::sort(lanes);
  // With no lane ahead the road is put far away, so that nothing calls for a halt.
  if (lanes.empty()) return {1000, 1000};
  float last = lanes.front();
  for (const float lane : lanes) {
    if (lane < last + widest) last = lane;
  }
  return {lanes.front(), last};
}

bool TaxiGame::SeesSomebodyCome(std::pair<float, float> road) {
  constexpr float beside = 1, noticed = 0.5f;
  return std::ranges::any_of(client.scenes.All<VehicleTraffic>(), [&](VehicleTraffic* car) {
    const engine::Vector3 place = car->transform->Position();
    if (car == Taxi() || place.z < road.first - beside || place.z > road.second + beside) return false;
    // Cars cross along x, and the sign makes one test serve both directions. A car with way 1 and
    // half length 2 has passed when its middle is more than 3 metres beyond the taxi's way.
    const float way = car->transform->Forward().x > 0 ? 1 : -1;
    const float half = car->object->GetBelow<engine::MeshCollider>()->Bounds().Size().x / 2;
    if ((place.x - Across(place.z)) * way - half > beside) return false;  // it has passed
    const engine::Vector3 nose = place + engine::Vector3::Right() * (way * (half - noticed));
    const engine::Vector2 seen = ExtensionMethods::From3DToUI(nose, OptionalServices::MainCamera());
    return std::abs(seen.x - 0.5f) < 0.5f;
  });
}

int32_t TaxiGame::Count(Page page) const {
  return static_cast<int32_t>(std::ranges::count_if(messages.Entries(), [&](const auto& entry) {
    return entry.message == Message::RequestPage && entry.parameters.template Get<Page>() == page;
  }));
}

// Interpolates x between the two waypoints around z: from x 0 at z 10 to x 4 at z 20, z 15 gives
// 2. Behind the last point its x is kept. The way needs at least one waypoint.
float TaxiGame::Across(float z) {
  const engine::Vector3* last = nullptr;
  for (Waypoint* point : Level()->PlayerSpawn()->Way()->Waypoints()) {
    const engine::Vector3& next = point->Position();
    if (last && next.z > z) return last->x + (next.x - last->x) * (z - last->z) / (next.z - last->z);
    last = &next;
  }
  return last->x;
}

// Looks only when braking is due, then plays the next 2.4 seconds through as if he held the key
// and each car kept its velocity.
bool TaxiGame::MustBrake() {
  constexpr float mostSpeed = 17, acceleration = 10, braking = 28, lookout = 2.4f, frame = 0.06f;
  const engine::Vector3 taxi = Taxi()->transform->Position();
  const float speed = Taxi()->CurrentSpeed();
  float nearest = 100;
  for (const SpawnTraffic* lane : client.scenes.All<SpawnTraffic>()) {
    const float away = lane->transform->Position().z - taxi.z;
    if (lane->team == 0) continue;
    if (std::abs(away) < 3.3f) return false;  // it is too late to stop
    if (away > 0) nearest = std::min(nearest, away);
  }
  // There is still time to look.
  if (nearest - 8 > speed * speed / (2 * braking) + speed * 0.15f) return false;
  for (VehicleTraffic* car : client.scenes.All<VehicleTraffic>()) {
    const engine::Vector3 place = car->transform->Position(), velocity = car->rigidbody->Velocity();
    const float away = place.z - taxi.z, middle = Across(place.z), length = car->IsTrain ? 32.0f : 4.2f;
    // Cars behind the taxi, or well beyond the nearest lane, cannot matter to this decision.
    if (car == Taxi() || away < 0 || away > nearest + 17) continue;
    const engine::Vector2 seen = ExtensionMethods::From3DToUI(place, OptionalServices::MainCamera());
    const bool isSeen = std::max(std::abs(seen.x - 0.5f), std::abs(seen.y - 0.5f)) < 0.54f;
    if (!isSeen && !car->IsTrain) continue;  // a signal tells of a train
    float driven = 0;
    // A car at x 12 with velocity -10 is within 4.2 of a way at x 0 from about 0.8 to 1.6 seconds.
    // It counts as a hit only if the taxi is within 4 metres of its z at such a moment.
    for (float time = 0; time < lookout; time += frame) {
      driven += std::min(speed + acceleration * time, mostSpeed) * frame;
      if (std::abs(away - driven) < 4 && std::abs(place.x + velocity.x * time - middle) < length) return true;
    }
  }
  return false;
}

}  // namespace Morvik
