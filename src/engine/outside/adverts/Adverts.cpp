/*
 * Holds one adverts client for each engine client and passes its reports on as posted calls, so
 * listeners never run inside the method that reports.
 */
#include "engine/outside/adverts/Adverts.h"

#include "engine/outside/adverts/StandInAdverts.h"
#include "engine/scene/Client.h"

namespace engine {

namespace {

struct AdvertsInUse {
  Ref<Adverts> adverts;
};

}  // namespace

Adverts& Adverts::Current() {
  Ref<Adverts>& adverts = Client::Current().Of<AdvertsInUse>().adverts;
  // Also replaces a null given to Use.
  if (!adverts) adverts = New<StandInAdverts>();
  return *adverts;
}

void Adverts::Use(Adverts* adverts) { Client::Current().Of<AdvertsInUse>().adverts = adverts; }

void Adverts::ReportInitialised(bool needsConsent) {
  // The link lets the posted call find out whether the adverts still exist by then.
  Client::Current().Post([self = Link<Adverts>(this), needsConsent] {
    if (self) self->initialised.CallGuarded(needsConsent);
  });
}

void Adverts::Report(AdvertKind kind, AdvertEvent event, const std::string& unit) {
  Client::Current().Post([self = Link<Adverts>(this), kind, event, unit] {
    if (self) self->happened.CallGuarded(kind, event, unit);
  });
}

}  // namespace engine
