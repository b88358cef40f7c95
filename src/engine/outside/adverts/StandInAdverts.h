#pragma once

#include <set>
#include <string>
#include <utility>

#include "engine/objects/Map.h"
#include "engine/outside/adverts/Adverts.h"

namespace engine {

class Notice;

// Adverts without a service behind them: a sheet over everything, and a strip for a banner. It takes any key,
// and every unit has an advert as soon as it is asked for.
class StandInAdverts : public Adverts {
 public:
  void Initialise(const std::string&) override { ReportInitialised(true); }
  void SetConsent(bool given) override { hasConsent_ = given; }
  void ShowDebugger() override;

  void Load(AdvertKind kind, const std::string& unit) override;
  bool IsReady(AdvertKind kind, const std::string& unit) override;
  void Show(AdvertKind kind, const std::string& unit) override;
  bool IsOverGame() override { return sheet_ != nullptr; }

  void CreateBanner(const std::string& unit, const std::string& placement, const Color& background) override;
  void ShowBanner(const std::string& unit, bool shown) override;

 private:
  struct Banner {
    std::string placement;
    Color background;
    Link<Notice> strip;
  };

  std::set<std::pair<AdvertKind, std::string>> loaded_;
  Map<std::string, Banner> banners_;
  Link<Notice> sheet_;
  bool hasConsent_ = false;
};

}  // namespace engine
