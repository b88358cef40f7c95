#pragma once

#include <string>

#include "core/messages/Subscriber.h"
#include "engine/maths/Color.h"
#include "ui/pages/UIBase.h"

namespace engine {
class Graphic;
}  // namespace engine

namespace Morvik {

class ColorGetter;

// Tints a graphic with the colour of the side that the player has chosen.
class ComponentColorizer : public UIBase, public Subscriber {
 public:
  bool enabled = true;  // else only SetColorByTeam changes the colour
  Ref<ColorGetter> maniakColorGID, survivorColorGID, neutralColorGID;
  engine::Color defaultColor = engine::Color::White();  // where the scheme lacks the colour
  float alpha = 1;
  bool applyOnAwake = true;
  Ref<engine::Graphic> graphic;  // none: the one on its object

  // For the current scheme.
  engine::Color Color();
  engine::Color DefaultColor() const { return defaultColor; }
  engine::Graphic* Graphic();
  // -1 is neutral, 0 the survivors, anything else the hunter.
  void SetColorByTeam(int64_t team);

  void Reaction(Message message, const Params& parameters) override;
  std::string Description() override { return "[ComponentColorizer]" + object->name; }

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;

 private:
  engine::Color ColorOf(int64_t team);
};

}  // namespace Morvik
