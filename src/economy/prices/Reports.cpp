/*
 * Passes economy events to analytics and script calls to the backend, both looked up anew at each
 * call. SendCurrency builds its values and goes through SendEvent, so the test for a missing
 * service stands there alone.
 */
#include "economy/prices/Reports.h"

#include "core/services/OptionalServices.h"
#include "economy/ranks/IRank.h"
#include "economy/ranks/IRankSystem.h"
#include "engine/maths/Maths.h"
#include "online/backend/IServer.h"
#include "services/analytics/IAnalytics.h"

namespace Morvik {

void Reports::SendEvent(const std::string& name, Dictionary values) {
  if (IAnalytics* analytics = OptionalServices::Analytics())
    analytics->SendEvent(name, New<Dictionary>(std::move(values)));
}

void Reports::SendCurrency(const std::string& name, const std::string& category, const std::string& item,
                           double value) {
  // The category "shop" with the item "gems" gives the item_id "shop/gems". The value is sent as a
  // 32-bit integer, so a fraction doesn't survive.
  SendEvent(name, {{"category", category},
                   {"item_id", category + "/" + item},
                   {"value", engine::Maths::ToInt32(value)},
                   {"account_level", AccountLevel()}});
}

int64_t Reports::AccountLevel() {
  IRankSystem* ranks = OptionalServices::RankSystem();
  // A rank system without a current rank gives -1 as well.
  return ranks && ranks->Current() ? ranks->Current()->Level() : -1;
}

void Reports::RunScript(const std::string& name, Dictionary payload) {
  if (IServer* server = OptionalServices::Server())
    server->RunScript(name, {New<Dictionary>(std::move(payload))});
}

}  // namespace Morvik
