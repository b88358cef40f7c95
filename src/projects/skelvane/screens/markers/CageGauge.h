#pragma once

#include "core/services/BehaviourBase.h"
#include "engine/objects/Type.h"

namespace engine {
class Rectangle;
}  // namespace engine

namespace Morvik {

class Cage;
class IPlayer;

// Two bars for a prisoner: the life that the cage takes from him, and what is left of its lock. The one that
// runs out first decides whether he dies or gets free.
class CageGauge : public BehaviourBase {
 public:
  Ref<engine::Rectangle> life;  // as wide as the rectangle around it when it is full; optional
  Ref<engine::Rectangle> lock;  // the same

  // Shows the cage of this player until it is told otherwise; without one it hides.
  void Watch(IPlayer* prisoner);

  static void Describe(engine::Type& type);

 private:
  void EachFrame() override;
  void FindCage();

  Link<IPlayer> prisoner_;
  Link<Cage> cage_;
};

}  // namespace Morvik
