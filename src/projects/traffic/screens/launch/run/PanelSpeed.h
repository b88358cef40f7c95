/*
 * Declares a panel for a car's gauges that is driven through IUICarControl: UpdateData hands it
 * the car, and UpdateGamePhase shows or hides it.
 */
#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"
#include "projects/traffic/screens/launch/run/IUICarControl.h"

namespace engine {
class Image;
class Rectangle;
class Sprite;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// Speed, turns of the engine and nitro.
class PanelSpeed : public BehaviourBase, public virtual IUICarControl {
 public:
  Ref<engine::TextGraphic> textSpeed;
  Ref<engine::Rectangle> rectNitroPlaces;
  Ref<engine::SceneObject> goImage;  // a nitro cell
  Ref<engine::Sprite> spriteNitroOff, spriteNitroOn;
  // Lit from the front; their number sets how finely the tachometer is divided.
  std::vector<Ref<engine::Image>> imagesTachos;
  Ref<engine::Sprite> spriteTachoOn, spriteTachoOff;

  void UpdateData(ICarStatistics* statistics) override;
  void UpdateGamePhase(GamePhase phase) override;

  static void Describe(engine::Type& type);

 private:
  void UpdateSpeed();
  void UpdateTacho();
  void UpdateNitro();

  Ref<ICarStatistics> statistics_;
  // Made from goImage under rectNitroPlaces, and grown or cut to match the nitro maximum.
  std::vector<Ref<engine::Image>> imagesNitro_;
};

}  // namespace Morvik
