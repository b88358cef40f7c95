#pragma once

#include <cstdint>
#include <string>

#include "engine/maths/Color.h"
#include "engine/objects/Enum.h"
#include "engine/objects/Event.h"

namespace engine {

ENGINE_ENUM(AdvertKind, int32_t, Interstitial, Rewarded)
ENGINE_ENUM(AdvertEvent, int32_t, Loaded, LoadFailed, Displayed, DisplayFailed, Clicked, RevenuePaid,
            Rewarded, Hidden)

// The client of the service that brings adverts. A unit is the id under which it knows one place for them.
// Whatever it reports comes at the start of a later frame.
class Adverts : public Object {
 public:
  // With whether the law asks for this player's consent.
  Event<bool> initialised;
  // With the unit that it concerns. A video that is watched to its end is Rewarded before it is Hidden.
  Event<AdvertKind, AdvertEvent, std::string> happened;

  // That of the current client: a StandInAdverts, unless another one is put to use.
  static Adverts& Current();
  static void Use(Adverts* adverts);

  virtual void Initialise(const std::string& key) = 0;
  virtual void SetConsent(bool given) = 0;
  virtual void ShowDebugger() = 0;

  virtual void Load(AdvertKind kind, const std::string& unit) = 0;
  virtual bool IsReady(AdvertKind kind, const std::string& unit) = 0;
  virtual void Show(AdvertKind kind, const std::string& unit) = 0;
  // Whether one lies over the game in the game's own window, where keys reach both.
  virtual bool IsOverGame() { return false; }

  // Hidden, at the bottom centre of the screen.
  virtual void CreateBanner(const std::string& unit, const std::string& placement,
                            const Color& background) = 0;
  virtual void ShowBanner(const std::string& unit, bool shown) = 0;

 protected:
  void ReportInitialised(bool needsConsent);
  void Report(AdvertKind kind, AdvertEvent event, const std::string& unit);
};

}  // namespace engine
