#pragma once

#include <vector>

#include "core/messages/Subscriber.h"
#include "engine/maths/Vector3.h"
#include "engine/scene/Component.h"

namespace Morvik {
class Unit;
}

namespace Morvik::Samples {

// The hero in the lobby, beside his CustomizationToon. He puts on the skin that the player chose, and tells
// his looks at each SignIn and in each new language: the equipment window may be younger than he is. In the
// pictures of the hero list, all heroes wear what he wears.
class HeroArena : public engine::Component, public Subscriber {
 public:
  std::vector<engine::Vector3> builds;  // his scale as each hero, by its id

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void Become(Unit* hero);
  void DressPictures();
};

}  // namespace Morvik::Samples
