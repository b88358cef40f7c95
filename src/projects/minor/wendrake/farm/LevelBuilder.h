#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/messages/Subscriber.h"
#include "data/references/ReferenceGetter.h"
#include "engine/scene/Component.h"

namespace Morvik::WENDRAKE {

// What a level of the farm brings, or takes away with `enable` off.
struct LevelBuilding {
  std::string name;
  bool enable = true;
  std::vector<Ref<engine::SceneObject>> objects;
  int32_t level = 0;

  void Set() const;

  static void Describe(engine::Type& type);
};

// Shows the buildings of all levels that the farm has reached. The others stay as the scene has them.
class LevelBuilder : public engine::Component, public Subscriber {
 public:
  std::vector<LevelBuilding> levels;  // of two with one level the later counts
  ReferenceGetter dataFarm;

  void Reaction(Message message, const Params& parameters) override;
  void Init();
  void OnChangeFarm();
  // What the farm can build next, or null when it has everything.
  const LevelBuilding* Next();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  std::map<int64_t, LevelBuilding> byLevel_;
};

}  // namespace Morvik::WENDRAKE
