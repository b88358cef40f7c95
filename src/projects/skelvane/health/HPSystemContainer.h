#pragma once

#include <string>
#include <unordered_map>

#include "combat/health/IHPSystemDispatcher.h"
#include "core/services/StaticBehaviour.h"

namespace Morvik {

enum class NetEvent : uint8_t;
class IDamageActor;
class IDamageProcessor;

// Nobody arbitrates here: the client that runs the attacker announces what he has broken, and the others
// follow.
class HPSystemContainer : public StaticBehaviour, public virtual IHPSystemDispatcher {
 public:
  Morvik::StaticType StaticType() override { return StaticType::DispatcherHPSystem; }

  void AddHPSystem(IDamageProcessor* processor) override;
  void RemoveHPSystem(IDamageProcessor* processor) override;
  void Damage(IDamageActor* actor, IDamageProcessor* processor, float damage) override;
  void DamageRecieve(IDamageActor* actor, IDamageProcessor* processor, float damage) override;
  void Destroy(IDamageActor* actor, IDamageProcessor* processor) override;
  void DestroyReceive(IDamageActor* actor, const std::string& id) override;
  IDamageProcessor* GetProcessor(const std::string& id) override;

  // For authors: gives all doors and all hit points in the scene new ids.
  void InitSystems();

  static void Describe(engine::Type& type);

 private:
  static void TellOthers(NetEvent netEvent, IDamageActor* actor, IDamageProcessor* processor);

  std::unordered_map<std::string, Link<IDamageProcessor>> processors_;
};

}  // namespace Morvik
