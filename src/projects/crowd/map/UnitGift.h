#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"
#include "world/events/GameEventProcessor.h"

namespace engine {
class MeshRenderer;
}

namespace Morvik {

class DataLong;
class DataUnitCrowd;
class DataUnitGift;
class PlayerCrowd;

// A statue on the map of a look that the player doesn't own yet. Each one that he picks up counts towards it.
class UnitGift : public BehaviourBase {
 public:
  std::vector<Ref<engine::SceneObject>> variants;  // one of them is shown where there is no renderer
  Ref<engine::MeshRenderer> renderer;
  int32_t getEffect = -1;  // -1: none
  int32_t getSound = -1;
  GameEventProcessor eventProcessor;  // its setting Count is what one gift counts

  void Init(DataUnitGift* gift);
  void Get(bool isMine, PlayerCrowd* player);

  static void Describe(engine::Type& type);

 private:
  Ref<DataLong> dataLong_;
  Ref<DataUnitCrowd> dataUnit_;
};

}  // namespace Morvik
