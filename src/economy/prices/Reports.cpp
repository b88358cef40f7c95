#include "economy/prices/Reports.h"

#include "core/services/OptionalServices.h"
#include "online/backend/IServer.h"
#include "services/analytics/IAnalytics.h"

namespace Morvik {

void Reports::SendEvent(const std::string& name, Dictionary values) {
  if (IAnalytics* analytics = OptionalServices::Analytics())
    analytics->SendEvent(name, New<Dictionary>(std::move(values)));
}

void Reports::RunScript(const std::string& name, Dictionary payload) {
  if (IServer* server = OptionalServices::Server())
    server->RunScript(name, {New<Dictionary>(std::move(payload))});
}

}  // namespace Morvik
