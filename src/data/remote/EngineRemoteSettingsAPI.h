#pragma once

#include <string>
#include <vector>

#include "core/services/StaticBehaviour.h"
#include "data/remote/IRemoteSettings.h"

namespace Morvik {

// Copies the engine's remote settings into the player's records: when the profile has loaded, and whenever
// new ones come. The key of each value is the id of its record.
class EngineRemoteSettingsAPI : public StaticBehaviour, public virtual IRemoteSettings {
 public:
  // Counters. One for which there is no remote value is set back to its default.
  std::vector<std::string> longKeys;
  bool debug = false;
  // Tests with variants; the value is the index of one.
  std::vector<std::string> testsKeys;

  Morvik::StaticType StaticType() override { return StaticType::RemoteSettings; }
  void Reaction(Message message, const Params& parameters) override;
  void Init();
  void RemoteSettingsUpdated();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void Report(const std::string& id, int32_t value);
};

}  // namespace Morvik
