/*
 * Holds the record of one bonus: which impact it makes, which interactor receives it, and with
 * what stats.
 */
#pragma once

#include <string>

#include "combat/impacts/ImpactType.h"
#include "combat/pickups/BuffInteractorType.h"
#include "combat/pickups/IPickUpSettings.h"
#include "engine/objects/Object.h"
#include "engine/objects/Ref.h"

namespace Morvik {

class Settings;

class PickUpSettings : public engine::Object, public virtual IPickUpSettings {
 public:
  std::string name;
  // Not None, which in PickUpBonus means that the type is still to be looked up.
  ImpactType type = ImpactType::Permanent;
  BuffInteractorType interactor = BuffInteractorType::None;
  // Qualified, because the method Settings() hides the class name inside this class.
  Ref<Morvik::Settings> settings;

  std::string Name() override { return name; }
  ImpactType Type() override { return type; }
  BuffInteractorType InteractorType() override { return interactor; }
  Morvik::Settings* Settings() override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
