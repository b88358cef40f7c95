#pragma once

#include <vector>

#include "engine/objects/Map.h"
#include "services/analytics/AnalyticsBase.h"

namespace Morvik {

// Hands every event to its providers, in their order. On a desktop it has none.
class Analytics : public AnalyticsBase {
 public:
  std::vector<Morvik::StaticType> eventsAnalitycs = {StaticType::AnalyticsAppMetrica};

  // Looked up once; one that is missing is logged and stays none.
  IAnalytics* GetAnalytics(Morvik::StaticType type);

  // Writes "life_time" and "client_version" into the sender's own dictionary.
  void SendEvent(const std::string& eventName, engine::Dictionary* data) override;
  void SendADS(const std::string& eventName, engine::Dictionary* data) override;
  void SendBuffer() override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  template <class Function>
  void ForEachProvider(Function function);

  std::vector<Link<IAnalytics>> eventsAnalyticsInstances_;
  engine::Map<Morvik::StaticType, Link<IAnalytics>> dicts_;
};

}  // namespace Morvik
