#pragma once

#include <string>

#include "engine/objects/Event.h"
#include "engine/scene/Component.h"

namespace engine {

class Graphic;
class Label;

// What the device or an outside service lays over the game: an advert, a notification. It stays across
// scenes and counts real seconds.
class Notice : public Component {
 public:
  Ref<Label> title, text;
  Ref<Label> count;  // the seconds that are left; with one, it stays until it is closed
  Ref<Graphic> ground;
  // With whether its time was over.
  Event<bool> closed;

  // A copy of the template; none when there is none. Without seconds it stays until it is closed.
  static Notice* Show(const std::string& path, const std::string& title, const std::string& text,
                      float seconds);
  void Close();

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;

 private:
  float left_ = 0;
};

}  // namespace engine
