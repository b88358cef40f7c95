/*
 * Adds a weapon class and movable parts to a model, and on its destruction also removes parts that
 * hang outside its own hierarchy.
 */
#pragma once

#include "combat/weapons/IWeaponModel.h"
#include "combat/weapons/ModulesController.h"
#include "combat/weapons/WeaponClass.h"
#include "units/models/Model.h"

namespace Morvik {

class ModelWeapon : public Model, public virtual IWeaponModel {
 public:
  WeaponClass weaponClass = WeaponClass::None;
  Ref<Morvik::ModulesController> modulesController = New<Morvik::ModulesController>();

  ModelType Type() override { return ModelType::Weapon; }
  engine::Animator* Animator() override;
  IModulesController* ModulesController() override { return modulesController; }

  static void Describe(engine::Type& type);

 protected:
  void WhenDestroyed() override;

 private:
  // Filled by Animator() on demand; while it is empty, each call looks again.
  Link<engine::Animator> animator_;
};

}  // namespace Morvik
