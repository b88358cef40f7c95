/*
 * Declares the service behind IGameInformer, which keeps its notices in memory, grouped by type.
 */
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/services/StaticBehaviour.h"
#include "engine/objects/Map.h"
#include "screens/messages/IGameInformer.h"

namespace Morvik {

class GameNotification;

class GameInformer : public StaticBehaviour, public virtual IGameInformer {
 public:
  Morvik::StaticType StaticType() override { return StaticType::GameInformer; }

  bool HasNext(const std::string& type) override;
  GameNotification* GetNext(const std::string& type) override;
  void Create(const std::string& type, int32_t priority, const Params& paramters) override;
  void ClearQueue() override;

 private:
  // Each vector is in order of arrival, not of priority. It stays in the map when its last notice
  // is taken, so a key alone does not mean that something waits.
  engine::Map<std::string, std::vector<Ref<GameNotification>>> dict_;
};

}  // namespace Morvik
