/*
 * Turns a shell request into a shell in flight. Reaction unpacks the message, the longer Create
 * instantiates the resource with that id, and the shorter Create builds the flight object that
 * will work on the copy's body. The shell's type comes from the ShellBehavior on the copy, not
 * from the request. WhenStarted subscribes the container to Master.
 */
#include "combat/shells/Shells.h"

#include "combat/shells/Grenade.h"
#include "combat/shells/Missile.h"
#include "combat/shells/PhysicsGrenade.h"
#include "combat/shells/Shell.h"
#include "combat/shells/ShellBehavior.h"
#include "core/debug/ColoredDebug.h"
#include "core/helpers/RichColor.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/stats/Settings.h"
#include "engine/objects/Log.h"
#include "engine/objects/Type.h"
#include "engine/physics/Body.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "media/resources/IResource.h"

namespace Morvik {

using engine::Vector3;

namespace {

// Held through Client::Of and not in a static variable, so the cached container belongs to the
// current client.
struct TheShells {
  Link<Shells> instance;
};

Shell* NewFlight(ShellType type) {
  switch (type) {
    case ShellType::Missile:
      return New<Missile>();
    case ShellType::Grenade:
      return New<Grenade>();
    case ShellType::PhysicsGrenade:
      return New<PhysicsGrenade>();
    default:
      return nullptr;
  }
}

}  // namespace

Shells* Shells::Instance() {
  engine::Client& client = engine::Client::Current();
  Link<Shells>& instance = client.Of<TheShells>().instance;
  // An empty link is searched for again on the next call, so asking before the container is in the
  // scene doesn't prevent finding it later.
  if (!instance) instance = client.scenes.First<Shells>();
  return instance;
}

void Shells::WhenStarted() {
  ResourcesContainer::WhenStarted();
  ExtensionsBase::AddSubscriber(StaticType::Master, this);
}

std::vector<Ref<IResource>> Shells::GetResources() { return {shells.begin(), shells.end()}; }

std::string Shells::Description() { return object->name; }

void Shells::Reaction(Message message, const Params& parameters) {
  if (message != Message::ShellRequest) return;
  // Each index counts within its own type, not over the whole list: position is Vector3 0 although
  // ints come before it.
  Create(parameters.Get<int32_t>(0), parameters.Get<int32_t>(1), parameters.Get<Vector3>(0),
         parameters.Get<engine::Quaternion>(), parameters.Get<engine::Transform>(),
         parameters.Get<Vector3>(1), parameters.Get<std::vector<Vector3>>(), parameters.Get<Settings>(),
         parameters.Get<int32_t>(2));
}

ShellBehavior* Shells::Create(int32_t id, int32_t performerId, const Vector3& position,
                              const engine::Quaternion& rotation, engine::Transform* target,
                              const Vector3& point, const std::vector<Vector3>& trajectory,
                              Settings* settings, int32_t team) {
  const std::string name = "Shell [" + std::to_string(id) + "]";
  engine::SceneObject* copy = InstantiateResource(id, position, rotation);
  if (!copy) {
    ColoredDebug::Log(name + " does not exist!", this, RichColor::Red);
    return nullptr;
  }
  ColoredDebug::Log(name + " exists!", this, RichColor::Green);

  auto* shell = copy->Get<ShellBehavior>();
  // These can be checked only on the finished copy, so a failure has to destroy it, or it would
  // stay in the scene without a flight.
  if (!shell || !shell->Rig() || !settings) {
    engine::Log::Error(name + " needs a ShellBehavior, its rigidbody and stats", this);
    engine::Scenes::Destroy(copy);
    return nullptr;
  }
  // For None and Bullet the flight is null and Init still gets it. Team and performer follow, so
  // Init runs before they are set.
  shell->Init(settings, Create(shell->Type(), shell->Rig(), target, point, trajectory, settings));
  shell->SetTeam(team);
  shell->SetPerformerId(performerId);
  return shell;
}

Shell* Shells::Create(ShellType type, engine::Body* rigidbody, engine::Transform* target,
                      const Vector3& point, const std::vector<Vector3>& trajectory, Settings* settings) {
  Shell* flight = NewFlight(type);
  if (flight) flight->Init(rigidbody, target, point, trajectory, settings);
  return flight;
}

void Shells::Describe(engine::Type& type) { type.Field("shells", &Shells::shells); }
ENGINE_TYPE(Shells)
ENGINE_TYPE(ShellResource)

}  // namespace Morvik
