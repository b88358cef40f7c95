/*
 * Plays the part of an advert service with notices. Load marks a unit as ready, Show spends that
 * mark and opens a sheet, and closing the sheet brings the last reports. The debugger shares the
 * one sheet with the adverts, so while either is open Show fails.
 */
#include "engine/outside/adverts/StandInAdverts.h"

#include "engine/objects/Text.h"
#include "engine/outside/notices/Notice.h"
#include "engine/scene/Client.h"
#include "engine/ui/canvas/Graphic.h"

namespace engine {

namespace {

constexpr float advertSeconds = 5;

}  // namespace

void StandInAdverts::ShowDebugger() {
  if (sheet_) return;
  const std::string state = Text::Format("Consent: {0}\nLoaded: {1}\nBanners: {2}",
                                         hasConsent_ ? "given" : "none", loaded_.size(), banners_.size());
  sheet_ = Notice::Show("Outside/Advert", "Adverts", state, 0);
}

void StandInAdverts::Load(AdvertKind kind, const std::string& unit) {
  loaded_.insert({kind, unit});
  Report(kind, AdvertEvent::Loaded, unit);
}

bool StandInAdverts::IsReady(AdvertKind kind, const std::string& unit) {
  return loaded_.contains({kind, unit});
}

void StandInAdverts::Show(AdvertKind kind, const std::string& unit) {
  // The open sheet is tested first, so a refused Show leaves the unit loaded. Otherwise the mark
  // is spent, and the next Show needs another Load.
  const bool canShow = !sheet_ && loaded_.erase({kind, unit});
  Notice* sheet = canShow ? Notice::Show("Outside/Advert", "Advert", unit, advertSeconds) : nullptr;
  if (!sheet) return Report(kind, AdvertEvent::DisplayFailed, unit);
  sheet_ = sheet;
  Report(kind, AdvertEvent::Displayed, unit);
  sheet->closed.Add(this, [this, kind, unit](bool isCountOver) {
    // The reward depends on the countdown having run out, and is posted ahead of Hidden to keep
    // the promised order.
    if (isCountOver && kind == AdvertKind::Rewarded) Report(kind, AdvertEvent::Rewarded, unit);
    Report(kind, AdvertEvent::Hidden, unit);
  });
}

void StandInAdverts::CreateBanner(const std::string& unit, const std::string& placement,
                                  const Color& background) {
  Banner& banner = banners_[unit];
  banner.placement = placement;
  banner.background = background;
}

void StandInAdverts::ShowBanner(const std::string& unit, bool shown) {
  Banner* banner = banners_.find(unit);
  // Unknown units and banners already in the wanted state are left alone, so a second strip never
  // opens over the first.
  if (!banner || shown == (banner->strip != nullptr)) return;
  if (!shown) return banner->strip->Close();
  banner->strip = Notice::Show("Outside/Banner", "Advert", banner->placement + " · " + unit, 0);
  if (banner->strip && banner->strip->ground) banner->strip->ground->color = banner->background;
}

}  // namespace engine
