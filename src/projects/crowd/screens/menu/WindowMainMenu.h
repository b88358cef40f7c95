#pragma once

#include <string>

#include "projects/crowd/match/RateUsHelperBrasklin.h"
#include "ui/windows/UTWindow.h"

namespace engine {
class Button;
}

namespace Morvik {
class DataBool;
class DataEffectsCrowd;
class DataGameEvents;
class DataUnitsCrowd;
class ItemEventCrowd;
}  // namespace Morvik

namespace Morvik::CROWD {

// The hub of the crowd game, over the map on which the player's crowd stands. It shows what can be bought and
// what is new, the boosts for the next match, and the event that runs.
class WindowMainMenu : public UTWindow {
 public:
  // Without its button the markers of a kind stay hidden.
  Ref<engine::Rectangle> skinsButtonPlace;
  Ref<engine::Rectangle> effectsButtonPlace;
  Ref<engine::Rectangle> peoplesBonusPlacer;  // holds the next two
  Ref<engine::Rectangle> peoplesBonusButton;
  Ref<engine::Rectangle> weaponBonusButton;
  Ref<engine::Button> editUserNicknameButton;
  ReferenceGetter peoplesBonus{ReferenceType::Longs, "longs.peoples.bonus"};
  ReferenceGetter weaponBonus{ReferenceType::Longs, "longs.weapon"};
  Ref<RateUsHelperBrasklin> rateUsHelper = New<RateUsHelperBrasklin>();
  std::string instagramOpenId = "bools.instagramOpen";  // set once the player has seen that page
  Ref<engine::SceneObject> instagramButton;
  Ref<engine::SceneObject> googlePlayButton;  // until the player has rated the game
  ReferenceGetter featureInstagramm;
  Ref<engine::Rectangle> eventButtonPlacer;
  ReferenceGetter battlesLong{ReferenceType::Longs, "longs.battles"};
  ReferenceGetter sessionsLong{ReferenceType::Longs, "longs.sessions"};
  // Each comes with a notice, when it appears.
  Ref<engine::Rectangle> availableSkinsMarker;
  Ref<engine::Rectangle> newAvailableSkinsMarker;
  Ref<engine::Rectangle> availableEffectsMarker;
  Ref<engine::Rectangle> newAvailableEffectsMarker;
  std::string availableSkinsMarkerIcon, availableSkinsMarkerMessage;
  std::string newAvailableSkinsMarkerIcon, newAvailableSkinsMarkerMessage;
  std::string availableEffectsMarkerIcon, availableEffectsMarkerMessage;
  std::string newAvailableEffectsMarkerIcon, newAvailableEffectsMarkerMessage;

  void OnEditUserNameClick();
  void OnTweenEditUsername();

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;

 private:
  struct Markers {
    bool canBuy = false;
    bool isNew = false;
  };

  // Each watches its collection from the first time on.
  DataUnitsCrowd* UnitsData();
  DataEffectsCrowd* EffectsData();
  DataGameEvents* Events();
  void CatchUpBattles();
  void UpdateData();
  void UpdateEvents();
  Routine TellEvent();
  void CheckAvailablePurchases();
  Markers CheckSkins();
  Markers CheckEffects();
  void Mark(engine::Rectangle* marker, bool show, const std::string& icon, const std::string& message);

  Link<DataUnitsCrowd> unitsData_;
  Link<DataEffectsCrowd> effectsData_;
  Link<DataGameEvents> dataEvents_;
  Link<DataBool> dataInstagram_;
  Ref<ItemEventCrowd> eventButtonItem_;
  Routine telling_;
};

}  // namespace Morvik::CROWD
