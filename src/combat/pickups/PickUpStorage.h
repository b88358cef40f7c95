#pragma once

#include <string>
#include <vector>

#include "combat/pickups/IPickUpStorage.h"
#include "core/services/PlainService.h"
#include "engine/objects/Map.h"

namespace Morvik {

class IPickUpSettings;
class PickUpSettings;

// Reads what bonuses do from their files, each once.
class PickUpStorage : public PlainService, public virtual IPickUpStorage {
 public:
  std::vector<Ref<PickUpSettings>> settings;
  bool createSettings = true;  // its start writes those to their files

  Morvik::StaticType StaticType() override { return StaticType::PickUpStorage; }
  IPickUpSettings* GetSettings(const std::string& name) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;

 private:
  engine::Map<std::string, Ref<PickUpSettings>> dictionary_;
};

}  // namespace Morvik
