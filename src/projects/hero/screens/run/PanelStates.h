#pragma once

#include <string>
#include <vector>

#include "data/references/ReferenceGetter.h"
#include "engine/objects/Map.h"
#include "ui/windows/Window.h"

namespace engine {
class Slider;
}

namespace Morvik {

class ItemResource;
class ItemWeaponHero;

// What the player sees during a run: his gold, the weapons of his skin and how far he has come.
class PanelStates : public Window {
 public:
  Ref<engine::Button> settingsButton;
  Ref<engine::Group> alphaWindow;  // what is faded
  Ref<engine::Rectangle> resourceItemsPlacer;
  Ref<engine::Slider> progressSlider;
  Ref<engine::Rectangle> inventoryPlacer;
  ReferenceGetter goldResource{ReferenceType::Resources, "resources.gold"};
  float elementsShowTime = 0.5f;  // seconds
  float elementsHideTime = 0.5f;

  void Reaction(Message message, const Params& parameters) override;
  void UpdateData();
  void UpdateProgress(float value);
  void UpdateButtonsState(bool state);
  void UpdateWeapon(ItemWeaponHero* item, const Params& parameters);
  void SendLastPage();
  // The counter to which coins fly; none before it is made.
  engine::Rectangle* TargetRect() const { return targetRect_; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;
  void ProcessClose(const Params& parameters) override;
  void AfterShow(const Params& parameters) override;

 private:
  Routine MakeCounter();
  void UpdateWeapons();
  Routine FadeOut(Params parameters);
  void OnSettings();

  engine::Map<std::string, Ref<ItemResource>> items_;  // by the ids of their records
  std::vector<Ref<ItemWeaponHero>> weapons_;
  Ref<engine::Rectangle> targetRect_;
  Routine fading_;
  Routine closing_;
};

}  // namespace Morvik
