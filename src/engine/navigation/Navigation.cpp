/*
 * Keeps one navigation mesh for each client and answers questions about it. The static questions
 * go through CurrentMesh, which first brings the mesh up to date: it compares the versions kept
 * here with those of the physics and the clock, hands over changed ground and obstacles, and then
 * has the outdated tiles built. Components report what the physics can't know by resetting those
 * versions.
 */
#include "engine/navigation/Navigation.h"

#include <algorithm>

#include "engine/content/Resources.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/navigation/NavigationArea.h"
#include "engine/navigation/NavigationMesh.h"
#include "engine/navigation/NavigationObstacle.h"
#include "engine/navigation/NavigationSettings.h"
#include "engine/objects/Prefetch.h"
#include "engine/objects/Text.h"
#include "engine/physics/CharacterController.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"

namespace engine {

namespace {

// The nearest one above that is on.
template <class T>
T* Ruling(const Component* component) {
  // Begins at the component's own object. One that is off is passed over, so that one further up
  // can still rule.
  for (const Transform* place = component->transform; place; place = place->Parent()) {
    if (T* found = place->object->Get<T>(); found && found->IsOn()) return found;
  }
  return nullptr;
}

}  // namespace

Navigation::Navigation() = default;
// Defined here, where NavigationMesh is a complete type; the header only declares it, and
// unique_ptr couldn't delete it there.
Navigation::~Navigation() = default;

const NavigationSettings& Navigation::Settings() {
  Ref<NavigationSettings>& settings = Client::Current().Of<Navigation>().settings_;
  if (!settings) {
    settings = As<NavigationSettings>(
        Client::Current().Of<Resources>().Find("navigation", typeid(NavigationSettings)));
  }
  // Without a resource the defaults serve. They are kept as well, so the resource isn't looked for
  // again.
  if (!settings) settings = New<NavigationSettings>();
  return *settings;
}

int32_t Navigation::FindArea(std::string_view name) {
  if (name == "Walkable") return walkable;
  if (name == "Not Walkable") return notWalkable;
  const std::vector<std::string>& areas = Settings().areas;
  const auto found = std::find(areas.begin(), areas.end(), name);
  // Named areas follow the two built-in ones: the first in the list is 2, the third is 4. Of two
  // with the same name the first counts, and numbers from areaCount on are refused.
  const auto number = static_cast<int32_t>(found - areas.begin()) + 2;
  return found != areas.end() && number < detail::TileBuilder::areaCount ? number : -1;
}

bool Navigation::FindPath(const Vector3& from, const Vector3& to, NavigationPath& path, int32_t areas) {
  CurrentMesh().FindPath(from, to, areas, path);
  // A partial path counts as found too.
  return path.status != PathStatus::None;
}

std::optional<Vector3> Navigation::CastRay(const Vector3& from, const Vector3& to, int32_t areas) {
  return CurrentMesh().CastRay(from, to, areas);
}

std::optional<Vector3> Navigation::NearestPoint(const Vector3& point, float radius, int32_t areas) {
  return CurrentMesh().NearestPoint(point, radius, areas);
}

uint32_t Navigation::Version() { return CurrentMesh().Version(); }

void Navigation::Add(NavigationObstacle* obstacle) {
  obstacles_.push_back(obstacle);
  // Colliders under an obstacle are no ground, so the ground has to be taken anew as well as the
  // holes.
  SceneryChanged();
  obstaclesFrame_.reset();
}

void Navigation::Remove(NavigationObstacle* obstacle) {
  // The list holds bare pointers, so an obstacle must be removed before it is destroyed.
  std::erase(obstacles_, obstacle);
  SceneryChanged();
  obstaclesFrame_.reset();
}

detail::NavigationMesh& Navigation::CurrentMesh() {
  Client& client = Client::Current();
  auto& self = client.Of<Navigation>();
  if (!self.mesh_) self.mesh_ = std::make_unique<detail::NavigationMesh>(Settings());
  auto& physics = client.Of<Physics>();
  const uint32_t version = physics.SceneryVersion(), moves = physics.SceneryMoves();
  // Recorded on each call, also when the version alone already decides. The costly look at the
  // ground is needed only after moves.
  const bool hasMoves = std::exchange(self.sceneryMoves_, moves) != moves;
  if (std::exchange(self.sceneryVersion_, version) != version || (hasMoves && self.HasGroundMoved()))
    self.TakeScenery();
  // Obstacles are looked at once a frame, however many questions come, unless Add or Remove has
  // reset the frame.
  if (std::exchange(self.obstaclesFrame_, client.clock.Frame()) != client.clock.Frame()) self.TakeObstacles();
  self.mesh_->Build();
  return *self.mesh_;
}

// Doors and lifts move too, and don't count.
bool Navigation::HasGroundMoved() {
  constexpr size_t ahead = 8;
  for (size_t i = 0; i < ground_.size(); i++) {
    // Fetches a transform some rounds early, since the versions lie scattered in memory.
    if (i + ahead < ground_.size()) Prefetch(ground_[i + ahead].place);
    Ground& ground = ground_[i];
    const uint32_t version = ground.place->Version();
    // The cheap comparison of versions comes first. A transform that changed but left the shape as
    // it was doesn't count. The first real move is enough, as TakeScenery then renews the whole
    // list.
    if (std::exchange(ground.version, version) != version && !(ground.collider->WorldShape() == ground.shape))
      return true;
  }
  return false;
}

void Navigation::TakeScenery() {
  ground_.clear();
  std::vector<detail::Solid> solids;
  for (const Collider3D* collider : Client::Current().Of<Physics>().Scenery()) {
    // One bit for each layer: layer 3 counts if the bit worth 8 is set.
    const bool counts = static_cast<uint32_t>(settings_->layers) >> (collider->object->Layer() & 31) & 1;
    const bool walks = Ruling<CharacterController>(collider) || Ruling<NavigationAgent>(collider);
    // Whoever walks isn't ground for others, and obstacles cut holes instead.
    if (!counts || walks || Ruling<NavigationObstacle>(collider)) continue;
    NavigationArea* mark = Ruling<NavigationArea>(collider);
    const int32_t area = mark ? FindArea(mark->Area()) : walkable;
    if (area < 0) {
      Log::Error(Text::Format("There is no navigation area \"{0}\"", mark->Area()), mark);
      mark->SetEnabled(false);  // said once
    }
    ground_.push_back(
        {collider, collider->transform, collider->transform->Version(), collider->WorldShape()});
    // An unknown area is -1 and becomes walkable here, so the collider stays in the mesh.
    solids.push_back({collider->Number(), ground_.back().shape, std::max(area, walkable)});
  }
  mesh_->SetSolids(std::move(solids));
}

void Navigation::TakeObstacles() {
  std::vector<Shape> holes;
  for (NavigationObstacle* obstacle : obstacles_) {
    // An obstacle may have no hole at present and is then left out.
    if (const std::optional<Shape> hole = obstacle->Hole()) holes.push_back(*hole);
  }
  mesh_->SetHoles(std::move(holes));
}

}  // namespace engine
