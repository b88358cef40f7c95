#pragma once

#include <vector>

#include "core/messages/Subscriber.h"
#include "engine/scene/Component.h"

namespace engine {
class Rectangle;
}  // namespace engine

namespace Morvik {

class IWeaponBehaviour;

// A card for each weapon that the player has held in this match.
class PanelWeapons : public engine::Component, public Subscriber {
 public:
  Ref<engine::Rectangle> parent;  // of the cards

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void Add(IWeaponBehaviour* weapon);

  std::vector<Link<IWeaponBehaviour>> weapons_;
};

}  // namespace Morvik
