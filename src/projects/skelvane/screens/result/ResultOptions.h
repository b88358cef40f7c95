#pragma once

#include <string>
#include <vector>

#include "engine/maths/Color.h"
#include "engine/objects/Object.h"
#include "engine/objects/Ref.h"
#include "engine/objects/Type.h"
#include "screens/hud/BattleResult.h"

namespace engine {
class Font;
class Sprite;
}  // namespace engine

namespace Morvik {

class SoundGetter;

// The look and the sound of the result page for one outcome of a match.
class ResultOptions : public engine::Object {
 public:
  std::string name;  // for authors only, like the sprite
  Ref<engine::Sprite> sprite;
  BattleResult resultType = BattleResult::Draw;
  engine::Color color = engine::Color::White();         // of the header
  engine::Color captionColor = engine::Color::White();  // of its secondary plates
  Ref<engine::Font> captionFont;
  Ref<SoundGetter> sound;

  static void Describe(engine::Type& type);
};

// The options of all outcomes.
class ResultOptionsContainer : public engine::Object {
 public:
  Ref<ResultOptions> defaultOption;
  std::vector<Ref<ResultOptions>> options;

  // The default one for an outcome without its own; that may be null.
  ResultOptions* GetOption(BattleResult result) const;

  static void Describe(engine::Type& type);

 private:
  void Check(engine::Faults& faults);
};

}  // namespace Morvik
