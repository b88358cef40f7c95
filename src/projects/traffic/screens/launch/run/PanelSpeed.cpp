/*
 * Draws a car's speed, tachometer and nitro gauges. UpdateData takes the statistics to follow,
 * subscribes to the three gauges and draws them once; after that a change of a gauge redraws its
 * own part. The redrawing methods read statistics_ without a check, so they may run only while it
 * is set. UpdateGamePhase hides the whole panel in the Fly phase.
 */
#include "projects/traffic/screens/launch/run/PanelSpeed.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/values/Clamper.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "projects/traffic/launch/vehicle/ICarStatistics.h"
#include "world/rules/GamePhase.h"

namespace Morvik {

void PanelSpeed::UpdateData(ICarStatistics* statistics) {
  if (statistics_) {
    // The old gauges must let go of this panel before statistics_ is replaced, or they would go on
    // redrawing it.
    for (Clamper* gauge : {statistics_->Speed(), statistics_->Tachometer(), statistics_->Nitro()})
      gauge->OnChangeCurrent.RemoveAll(this);
  }
  statistics_ = statistics;
  if (statistics_) {
    statistics_->Speed()->OnChangeCurrent.Add(this, [this](float) { UpdateSpeed(); });
    statistics_->Tachometer()->OnChangeCurrent.Add(this, [this](float) { UpdateTacho(); });
    statistics_->Nitro()->OnChangeCurrent.Add(this, [this](float) { UpdateNitro(); });
    UpdateSpeed();
    UpdateTacho();
    UpdateNitro();
  }
  // Shows the panel whatever phase it was told before, so a caller that knows the real phase has
  // to pass it after UpdateData.
  UpdateGamePhase(GamePhase::Moving);
}

void PanelSpeed::UpdateGamePhase(GamePhase phase) { object->SetActive(phase != GamePhase::Fly); }

void PanelSpeed::UpdateSpeed() {
  const auto speed = static_cast<int32_t>(engine::Maths::Round(statistics_->Speed()->current));
  ExtensionMethods::SafeSetText(textSpeed, std::to_string(speed));
}

void PanelSpeed::UpdateTacho() {
  // The cast drops the fraction: with 10 images, 0.57 gives 5, and images 0 to 5 are lit.
  const auto lit =
      static_cast<size_t>(statistics_->Tachometer()->Percent() * static_cast<float>(imagesTachos.size()));
  for (size_t i = 0; i < imagesTachos.size(); i++)
    ExtensionMethods::SafeSetSprite(imagesTachos[i], i <= lit ? spriteTachoOn : spriteTachoOff);
}

void PanelSpeed::UpdateNitro() {
  const Clamper* nitro = statistics_->Nitro();
  const auto count = static_cast<size_t>(nitro->max);
  // Without goImage no cell can be made, and the check keeps the loop from running forever.
  while (goImage && imagesNitro_.size() < count)
    imagesNitro_.emplace_back(engine::Instantiate(goImage, rectNitroPlaces)->GetBelow<engine::Image>(true));
  while (imagesNitro_.size() > count) {
    if (imagesNitro_.back()) engine::Scenes::Destroy(imagesNitro_.back()->object);
    imagesNitro_.pop_back();
  }
  // A part of a charge lights a whole cell: at a current value of 1.5, cells 0 and 1 are on.
  for (size_t i = 0; i < imagesNitro_.size(); i++)
    ExtensionMethods::SafeSetSprite(imagesNitro_[i],
                                    static_cast<float>(i) < nitro->current ? spriteNitroOn : spriteNitroOff);
}

void PanelSpeed::Describe(engine::Type& type) {
  type.Field("textSpeed", &PanelSpeed::textSpeed);
  type.Field("rectNitroPlaces", &PanelSpeed::rectNitroPlaces);
  type.Field("goImage", &PanelSpeed::goImage);
  type.Field("spriteNitroOff", &PanelSpeed::spriteNitroOff);
  type.Field("spriteNitroOn", &PanelSpeed::spriteNitroOn);
  type.Field("imagesTachos", &PanelSpeed::imagesTachos);
  type.Field("spriteTachoOn", &PanelSpeed::spriteTachoOn);
  type.Field("spriteTachoOff", &PanelSpeed::spriteTachoOff);
}
ENGINE_TYPE(PanelSpeed)

}  // namespace Morvik
